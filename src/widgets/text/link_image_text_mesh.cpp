// How a chat text is drawn: its letters, its emoji in their places, its links with the boxes that can be clicked.
#include <algorithm>
#include <utility>

#include "platform/basics/color_bytes.hpp"
#include "platform/basics/html_color.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/hits.hpp"
#include "widgets/text/link_image_text.hpp"

namespace Dorrik::CustomUI {

using platform::Rect;
using platform::UiQuad;
using platform::UiVertex;
using platform::Vec2;

namespace {

// PlaceEmoji moves items without a drawn emoji here instead of switching them off.
constexpr Vec2 InvisiblePosition{-5000, -5000};

}  // namespace

// Quad n of the text has to land at vertices 4n to 4n + 3, since PlaceEmoji and DrawLinks find
// letters that way. So the mesh must be empty at the start, and underlines may only be added
// behind the letters.
void LinkImageText::FillMesh(platform::MeshBuilder& mesh) {
    platform::TextSettings settings = GetEllipsisGenerationSettings(OutputSettings(Rectangle().Size()), _markup.Output);
    // Also lines below the rectangle have links and emoji.
    if (settings.Horizontal == platform::HorizontalOverflow::Wrap) settings.Vertical = platform::VerticalOverflow::Overflow;
    if (!_markup.Links.empty()) settings.Beside += U'_';
    Placement place = Lay(_markup.Output, settings);
    // An emoji of which the dots would leave a part goes whole.
    for (const ChatEmoji& emoji : _markup.Emoji) {
        const auto first = static_cast<std::size_t>(emoji.FirstQuad);
        // If 12 quads fit, an emoji of quads 10 to 12 begins inside and ends outside, so the text
        // is cut to 10 quads.
        if (first < place.Quads && first + static_cast<std::size_t>(emoji.Quads) > place.Quads) place.Quads = first;
    }
    for (std::size_t quad = 0; quad < place.Quads; ++quad) mesh.AddQuad(place(Layout(), quad));
    // The corner from which the dots go on; the emoji's own quads are flattened below.
    const platform::Vec3 last = mesh.Vertices.empty() ? platform::Vec3() : mesh.Vertices[mesh.Vertices.size() - 2].Position;
    PlaceEmoji(place, mesh);
    if (place.HasEllipsis && place.Quads > 0) PopulateEllipsis(last, mesh);
    DrawLinks(place, mesh);
}

// Item n belongs to emoji n of the markup. The first emoji that does not fit ends the loop, and
// its item and those after it are moved out of sight.
void LinkImageText::PlaceEmoji(const Placement& place, platform::MeshBuilder& mesh) {
    std::size_t shown = 0;
    for (; shown < _markup.Emoji.size() && shown < _items.size(); ++shown) {
        const ChatEmoji& emoji = _markup.Emoji[shown];
        const auto begin = static_cast<std::size_t>(emoji.FirstQuad) * 4, end = begin + static_cast<std::size_t>(emoji.Quads) * 4;
        if (end > place.Quads * 4) break;
        // The first vertex and the third of the last quad are opposite corners. An emoji of 2
        // quads from quad 3 has vertices 12 to 19, so its middle lies between 12 and 18.
        const platform::Vec3 from = mesh.Vertices[begin].Position, to = mesh.Vertices[end - 2].Position;
        const Vec2 middle{(from.x + to.x) / 2, (from.y + to.y) / 2}, pivot = Rectangle().Pivot();
        const Vec2 offset{0, emoji.IsAnimated ? aniEmojiOffsetY : EmojiOffsetY};
        // The middle counts from the pivot, the item's place from the centre. With pivot (0, 1)
        // and size 200 by 100, the point (20, -10) becomes (-80, 40) before the offset.
        if (_items[shown]) _items[shown]->SetAnchorPos(middle + (pivot - Vec2{0.5f, 0.5f}) * Rectangle().Size() + offset);
        std::fill(mesh.Vertices.begin() + static_cast<std::ptrdiff_t>(begin),
                  mesh.Vertices.begin() + static_cast<std::ptrdiff_t>(end), UiVertex(mesh.Vertices[begin]));
    }
    for (; shown < _items.size(); ++shown)
        if (_items[shown]) _items[shown]->SetAnchorPos(InvisiblePosition);
}

// Each line that a link touches gets its own box. For quads 8 to 13 with a line break before 11,
// there is one box for 8 to 10 and one for 11 to 13. A link wholly behind the cut gets none and
// cannot be clicked.
void LinkImageText::DrawLinks(const Placement& place, platform::MeshBuilder& mesh) {
    const std::vector<std::int32_t>& lines = Layout().LineOfQuad();
    for (HrefInfo& link : _markup.Links) {
        link.boxes.clear();
        const std::size_t end = std::min(static_cast<std::size_t>(link.endIndex), place.Quads);
        for (auto quad = static_cast<std::size_t>(link.startIndex); quad < end;) {
            const std::int32_t line = lines[quad];
            const platform::Vec3 corner = mesh.Vertices[quad * 4].Position;
            // Starting from a real corner keeps the origin out of the box.
            Vec2 min{corner.x, corner.y}, max = min;
            for (; quad < end && lines[quad] == line; ++quad)
                for (std::size_t i = quad * 4; i < quad * 4 + 4; ++i) {
                    const platform::Vec3 point = mesh.Vertices[i].Position;
                    min = {std::min(min.x, point.x), std::min(min.y, point.y)};
                    max = {std::max(max.x, point.x), std::max(max.y, point.y)};
                }
            link.boxes.push_back({min.x, min.y, max.x - min.x, max.y - min.y});
            AddUnderline(mesh, link.boxes.back(), link.color);
        }
    }
}

// The glyph has a layout of its own, so the text's layout stays as it is. That one must be done
// first, because its final font size is used here; with best fit on, the underscore could get
// another size.
const std::vector<UiVertex>& LinkImageText::Underscore() {
    platform::TextSettings settings = Settings(Rectangle().Size());
    settings.BestFit = false;
    settings.FontSize = Layout().FontSize();  // that of the letters
    _underscore.Update(u"_", settings);
    return _underscore.Vertices();
}

// The solid middle of an underscore, drawn out to the width of the box.
void LinkImageText::AddUnderline(platform::MeshBuilder& mesh, const Rect& box, std::string_view linkColor) {
    const std::vector<UiVertex>& glyph = Underscore();
    // The box is already stored by now, so the link can be clicked even without a line.
    if (glyph.empty()) return;
    platform::Color color = platform::ParseHtmlColor(linkColor).value_or(Color());
    color.a *= Color().a;  // it fades with its letters
    constexpr float thickness = 2;
    UiQuad bar{glyph[0], glyph[1], glyph[2], glyph[3]};
    for (UiVertex& vertex : bar) {
        vertex.Color = platform::ToColor32(color);
        // All four corners take the same point in the middle of the glyph, so the bar has one even
        // tone at any width and the glyph's soft edges are not stretched.
        vertex.Uv0 = {(glyph[0].Uv0.x + glyph[2].Uv0.x) / 2, (glyph[0].Uv0.y + glyph[2].Uv0.y) / 2, 0, 0};
    }
    // The bar hangs below the box: with the lower edge at y = -30 it reaches from -30 to -32.
    bar[0].Position = {box.x, box.y, 0};
    bar[1].Position = {box.x + box.width, box.y, 0};
    bar[2].Position = {box.x + box.width, box.y - thickness, 0};
    bar[3].Position = {box.x, box.y - thickness, 0};
    mesh.AddQuad(bar);
}

void LinkImageText::WhenClicked(const platform::PointerEvent& event) {
    const Vec2 point = Rectangle().FromScreen(event.Position, event.Camera.Get());
    platform::Ui& ui = platform::Ui::Current();
    // The text itself is selected first, which remains so if no link is hit; a hit selects the
    // bubble instead.
    ui.Select(&Owner());
    for (const HrefInfo& link : _markup.Links)
        for (const Rect& box : link.boxes) {
            if (!Contains(box, point)) continue;
            platform::World& world = platform::World::Current();
            // At most one bubble is kept, that of the last link clicked.
            if (_bubbleRectObj) world.Destroy(*_bubbleRectObj);
            platform::SceneObject& bubble = world.Create("bubbleRect", &Owner());
            _bubbleRectObj = &bubble;
            auto& area = static_cast<platform::UiRectangle&>(bubble.Transform());
            area.SetAnchorMin({0, 1});
            area.SetAnchorMax({0, 1});
            area.SetSizeDelta({box.width, box.height});
            // This is the middle of the box: from x = 10 with width 40 it is 30.
            area.SetAnchoredPosition({box.x + box.width / 2, box.y + box.height / 2});
            // Listeners may change the text.
            const std::string name = link.name, target = link.url.empty() ? link.text : link.url;
            ui.Select(&bubble);
            // Afterwards the links and boxes of these loops may be gone, so nothing may be read
            // from them and the method returns at once.
            onHrefClick(name, target);
            return;
        }
}

}  // namespace Dorrik::CustomUI
