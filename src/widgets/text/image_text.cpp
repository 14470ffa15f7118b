/*
 * Shows pictures between letters by leaving a gap in the text and laying separate Image objects
 * over it. When the text is marked, ReadTags swaps each sprite tag for an empty quad and notes
 * which quad it is, and ShowPictures gets an Image with the right sprite for each. Their places
 * are known only after the layout, so FillMesh moves and sizes them from the finished mesh.
 * `_pictures` and `_images` go by the same index.
 */
#include "widgets/text/image_text.hpp"

#include <algorithm>

#include "platform/basics/text.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik::CustomUI {

using platform::IsWhite;
using platform::Vec2;

namespace {

// The name in <sprite name=gold />, when that is what begins here and ends before this place; else empty.
std::u16string_view SpriteName(std::u16string_view text, std::size_t begin, std::size_t end) {
    std::u16string_view tag = text.substr(begin, end - begin);
    constexpr std::u16string_view opening = u"<sprite", key = u"name=", closing = u"/>";
    if (tag.size() <= opening.size() || !tag.starts_with(opening) || !IsWhite(tag[opening.size()])) return {};
    tag.remove_prefix(opening.size() + 1);
    if (!tag.starts_with(key) || !tag.ends_with(closing)) return {};
    // The key and the closing share no letter, so a tag that has both is long enough for this
    // subtraction.
    tag = tag.substr(key.size(), tag.size() - key.size() - closing.size());
    // White space must follow the name, so `<sprite name=gold/>` stays text. It also stops the
    // loop below, which has no other bound.
    if (tag.empty() || !IsWhite(tag.back())) return {};
    std::size_t length = 0;
    while (!IsWhite(tag[length])) ++length;
    return tag.substr(0, length);
}

}  // namespace

void ImageText::MarkVertices() {
    if (!Label::RichText()) return SetRichText(true);  // marks them too
    CustomText::MarkVertices();                        // first, so that the pictures are drawn after they got their places
    ReadTags();
    ShowPictures();
}

void ImageText::ReadTags() {
    const std::u16string text = platform::ToUtf16(Text());
    const std::u16string quad = platform::ToUtf16("<quad width=" + platform::NumberText(QuadScale) + " />");
    _output.clear();
    _pictures.clear();
    std::vector<std::size_t> places;
    for (std::size_t at = 0; at < text.size();) {
        // Each piece is at least one letter long, so the loop ends. "a<b <sprite name=gold />" is
        // read as "a", "<b " and the whole tag.
        std::size_t next = std::min(text.find_first_of(u"<>", at + 1), text.size());  // a tag ends before another begins
        if (text[at] == '<' && next < text.size() && text[next] == '>') ++next;
        const std::u16string_view name = SpriteName(text, at, next);
        if (name.empty()) {
            _output.append(text, at, next - at);
        } else {
            places.push_back(_output.size());
            _pictures.push_back({platform::ToUtf8(name)});
            _output += quad;
        }
        at = next;
    }
    if (places.empty()) return;
    // Turns places in the string into counts of the quads before them, by which FillMesh finds the
    // vertices.
    const std::vector<std::int32_t> quadsBefore = platform::QuadsBefore(_output);
    for (std::size_t i = 0; i < places.size(); ++i) _pictures[i].Quad = quadsBefore[places[i]];
}

void ImageText::ShowPictures() {
    for (std::size_t i = 0; i < _pictures.size(); ++i) {
        platform::Image& image = GetImage(i);
        const auto sprite = GetSprite(_pictures[i].Name);
        image.SetSprite(sprite);
        image.SetEnabled(sprite != nullptr);
        image.SetTakesHits(false);
        platform::UiRectangle& rectangle = image.Rectangle();
        rectangle.SetPivot({0.5f, 0.5f});
        // With both anchors on the text's pivot, and the picture's own pivot in its middle,
        // FillMesh can use the centre of a quad as the position without converting it.
        rectangle.SetAnchorMin(Rectangle().Pivot());
        rectangle.SetAnchorMax(Rectangle().Pivot());
    }
    for (std::size_t i = _pictures.size(); i < _images.size(); ++i)
        if (_images[i]) _images[i]->SetEnabled(false);
}

platform::Image& ImageText::GetImage(std::size_t index) {
    if (index >= _images.size()) _images.resize(index + 1);
    if (!_images[index]) {
        platform::SceneObject& object =
            platform::World::Current().Create("Icon_" + std::to_string(Owner().Children().size()), &Owner());
        object.Layer = Owner().Layer;
        _images[index] = &object.Add<CustomImage>();
        _images[index]->Rectangle().SetSizeDelta({});
    }
    return *_images[index];
}

std::shared_ptr<platform::Sprite> ImageText::GetSprite(const std::string& name) {
    if (const auto found = _sprites.find(name); found != _sprites.end()) return found->second;
    const auto sprite = SpriteLoader ? SpriteLoader(name) : nullptr;
    // Only sprites that were found are kept; a missing one is asked for again the next time.
    if (sprite) _sprites.emplace(name, sprite);
    return sprite;
}

// Measures `_output`, where the pictures have their room, and not Text(). LimitPreferredWidth has
// no effect here.
float ImageText::PreferredWidth() const { return platform::MeasureText(_output, Settings({})).x / PixelsPerUnit(); }
float ImageText::PreferredHeight() const {
    return platform::MeasureText(_output, Settings({Rectangle().Size().x, 0})).y / PixelsPerUnit();
}

void ImageText::FillMesh(platform::MeshBuilder& mesh) {
    if (!Layout().Update(_output, Settings(Rectangle().Size()))) return;
    AddText(Layout(), mesh);
    const float unit = 1 / PixelsPerUnit();
    for (std::size_t i = 0; i < _pictures.size() && i < _images.size(); ++i) {
        const platform::Handle<platform::Image> image = _images[i];
        if (!image) continue;
        const std::size_t first = static_cast<std::size_t>(_pictures[i].Quad) * 4;
        if (first + 3 >= mesh.Vertices.size()) {  // in a line that isn't drawn
            image->Rectangle().SetSizeDelta({});
            continue;
        }
        const platform::Vec3 from = mesh.Vertices[first].Position, to = mesh.Vertices[first + 2].Position;
        // For a quad 30 units wide, a SpacingX of 4 pixels and 2 pixels to the unit, the width is
        // 28; a sprite of 100 by 50 is then 14 high.
        const float width = to.x - from.x - SpacingX * unit;
        const Vec2 size = image->Sprite() ? image->Sprite()->Size() : Vec2{};
        image->Rectangle().SetSizeDelta({width, size.x > 0 ? width * size.y / size.x : 0});
        image->Rectangle().SetAnchoredPosition({(from.x + to.x) / 2, (from.y + to.y) / 2 + OffsetY * unit});
        // All corners fall together, so the quad shows nothing under the picture. It isn't
        // removed, because the quad numbers of later pictures would no longer be right.
        for (std::size_t corner = 1; corner < 4; ++corner) mesh.Vertices[first + corner] = mesh.Vertices[first];
    }
}

static const platform::RegisterComponents<ImageText> registered;

}  // namespace Dorrik::CustomUI
