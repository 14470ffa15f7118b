/*
 * Draws a text in which quad tags are replaced by sprites. SetText and WhenEnabled lead to
 * parseText, which gives each valid tag an entry in m_spriteList with the number of its quad.
 * FillMesh lets the label make the letters and then puts the sprites over the quads of their tags.
 * ShowMesh passes the result to the canvas, to a renderer of its own or to the RichTextRender
 * above. Entries are reused by their order and stay in the list, where an empty name marks one
 * that is not in use.
 */
#include "widgets/text/rich_text.hpp"

#include <algorithm>
#include <cmath>

#include "platform/basics/text.hpp"
#include "platform/scene/component_registry.hpp"
#include "widgets/text/image_text.hpp"
#include "widgets/text/rich_text_render.hpp"

using platform::ImageKind;
using platform::IsWhite;
using platform::UiVertex;
using platform::Vec2;

namespace {

// Bytes from 0x80 up belong to longer UTF-8 characters, so names in other scripts stay whole. The
// cast is needed because char may be signed.
bool IsWord(char unit) {
    return (unit >= '0' && unit <= '9') || (unit >= 'a' && unit <= 'z') || (unit >= 'A' && unit <= 'Z') || unit == '_' ||
           static_cast<unsigned char>(unit) >= 0x80;
}

// n=gold w="24" and so on; none at all when anything in between is something else.
std::vector<std::pair<std::string, std::string>> ReadKeyValues(std::string_view text) {
    std::vector<std::pair<std::string, std::string>> found;
    const auto skipWhite = [&] {
        const bool isThere = !text.empty() && IsWhite(text[0]);
        while (!text.empty() && IsWhite(text[0])) text.remove_prefix(1);
        return isThere;
    };
    // Takes the longest beginning whose characters all belong, which may be empty; the callers
    // check for that.
    const auto take = [&](const auto& belongs) {
        const auto length = static_cast<std::size_t>(std::ranges::find_if_not(text, belongs) - text.begin());
        const std::string_view taken = text.substr(0, length);
        text.remove_prefix(length);
        return taken;
    };
    // White space must stand before every pair. In " w=24h=24" the value is read as 24h, the loop
    // ends at the second equals sign, and the rest makes the whole result empty.
    while (skipWhite() && !text.empty()) {
        const std::string_view key = take(IsWord);
        skipWhite();
        if (key.empty() || !text.starts_with('=')) return {};
        text.remove_prefix(1);
        skipWhite();
        // Without a quote this is empty, and the check for the closing one below then passes by
        // itself. Otherwise the value must end with the same quote.
        const std::string_view quote = text.starts_with('"') || text.starts_with('\'') ? text.substr(0, 1) : "";
        text.remove_prefix(quote.size());
        // A point or a minus sign does not belong to a value, so w=1.5 discards the whole tag.
        const std::string_view value = take([](char unit) { return IsWord(unit) || unit == '/'; });
        if (value.empty() || !text.starts_with(quote)) return {};
        text.remove_prefix(quote.size());
        found.emplace_back(key, value);
    }
    return text.empty() ? found : decltype(found)();
}

// Texts come from other players too.
float ReadLength(const std::string& value) {
    constexpr double largest = 4096;
    // What is no number becomes 0, also NaN, since fmax then returns its other operand. A length
    // of 9999 becomes 4096.
    return static_cast<float>(std::fmin(std::fmax(platform::ParseNumber(value).value_or(0), 0), largest));
}

}  // namespace

// A tag counts only if it ends in "/>", has no other angle bracket inside and holds at least one
// pair. Begin counts UTF-16 units, not bytes.
std::vector<RichTextSprite::Match> RichTextSprite::GetMatches(std::u16string_view strText) {
    std::vector<Match> matches;
    constexpr std::u16string_view opening = u"<quad ";
    for (std::size_t begin = 0; (begin = strText.find(opening, begin)) != strText.npos;) {
        // This points at the space after "quad", which ReadKeyValues needs before the first key.
        // For "<quad n=gold />" inside is 5 and end is 14, so " n=gold " is read.
        const std::size_t inside = begin + opening.size() - 1, end = strText.find_first_of(u"<>", inside);
        if (end != strText.npos && strText[end] == '>' && strText[end - 1] == '/') {
            Match match{static_cast<std::int32_t>(begin),
                        ReadKeyValues(platform::ToUtf8(strText.substr(inside, end - 1 - inside)))};
            if (!match.KeyValues.empty()) matches.push_back(std::move(match));
        }
        // The search goes on at the bracket itself, because a '<' there may open the next tag.
        // Without any bracket it goes to the end of the text, where nothing more is found.
        begin = std::min(end, strText.size());
    }
    return matches;
}

RichTextSprite::RichTextSprite(RichText* richText) : m_richText(richText) {
    if (!richText) throw platform::ArgumentNullError("RichText is null.");
}

// Pairs are applied in order, so the last of two equal keys wins. The sprite is looked up after
// them, when the name is settled; without a loader or a name it is null and FillMesh leaves it
// out.
void RichTextSprite::SetValue(const Match& match, std::int32_t quad) {
    m_vertexIndex = quad;
    for (const auto& [key, value] : match.KeyValues) CheckSetValue(key, value);
    const auto& load = Dorrik::CustomUI::ImageText::SpriteLoader;
    m_sprite = load && !m_name.empty() ? load(m_name) : nullptr;
}

void RichTextSprite::CheckSetValue(std::string_view key, const std::string& value) {
    if (key == "n") m_name = value;
    else if (key == "w") m_size.x = ReadLength(value);
    else if (key == "h") m_size.y = ReadLength(value);
    else if (key == "t" && value == "s") m_type = ImageKind::Sliced;
}

void RichTextSprite::SetFillAmount(float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    // The comparison is with the last amount accepted, so small steps are not lost: from 0.5, a
    // change to 0.5005 is ignored and one to 0.502 is drawn.
    if (std::abs(amount - m_fillAmount) <= 0.001f) return;
    m_fillAmount = amount;
    m_richText->MarkVertices();
}

// The empty name takes the entry out of drawing and searching. Size and fill amount remain for the
// next tag that uses it.
void RichTextSprite::Reset() {
    m_name.clear();
    m_type = ImageKind::Simple;
}

void RichText::SetText(std::string text) {
    if (text == Text()) return;
    Label::SetText(std::move(text));
    parseText();
}

void RichText::parseText() {
    const std::u16string text = platform::ToUtf16(Text());
    const std::vector<RichTextSprite::Match> matches = RichTextSprite::GetMatches(text);
    // The result is indexed by UTF-16 units like Begin, so both must come from the same converted
    // text.
    const auto quadsBefore = matches.empty() ? std::vector<std::int32_t>() : platform::QuadsBefore(text);
    std::int32_t count = 0;
    for (const RichTextSprite::Match& match : matches)
        getRichSprite(count++)->SetValue(match, quadsBefore[static_cast<std::size_t>(match.Begin)]);
    for (auto rest = static_cast<std::size_t>(count); rest < m_spriteList.size(); ++rest) m_spriteList[rest]->Reset();
}

// Each entry is allocated on its own and not removed when the text gets shorter, so a pointer from
// here outlives new texts and growth of the list, up to the end of this RichText.
RichTextSprite* RichText::getRichSprite(std::int32_t index) {
    if (index < 0) return nullptr;
    const auto place = static_cast<std::size_t>(index);
    while (m_spriteList.size() <= place) m_spriteList.push_back(std::make_unique<RichTextSprite>(this));
    return m_spriteList[place].get();
}

void RichText::SetSpriteFillAmount(std::string_view name, float amount) {
    // An empty name would otherwise find an entry that was reset.
    if (name.empty()) return;
    const auto found = std::ranges::find(m_spriteList, name, [](const auto& sprite) { return sprite->GetName(); });
    if (found != m_spriteList.end()) (*found)->SetFillAmount(amount);
}

void RichText::WhenEnabled() {
    SetRichText(true);
    // A text that did not come through SetText gets its sprites here.
    parseText();
    Label::WhenEnabled();
}

void RichText::WhenDisabled() {
    if (m_UiMode == ERichTextMode::ERTM_MergeText) RichTextRender::MarkAbove(*this);
    Label::WhenDisabled();
}

void RichText::EachFrameLate() {
    // Texts that share a material are all drawn out of the font's newest texture.
    const bool isOutdated = BindsTextures() && DrawnTexture != MainTexture();
    // HasMoved stands first so that it is asked, and remembers the pose, in every frame.
    if (_pose.HasMoved(Rectangle(), m_UiMode) || isOutdated) MarkVertices();
}

void RichText::FillMesh(platform::MeshBuilder& mesh) {
    Label::FillMesh(mesh);
    // Counted before any sprite is drawn, as sliced ones add quads at the end. A tag whose quad
    // was not laid out lies at or beyond this number and is skipped.
    const std::size_t letters = mesh.Vertices.size();
    for (const auto& sprite : m_spriteList) {
        const auto first = static_cast<std::size_t>(sprite->GetVertexIndex()) * 4;
        const bool isShown = !sprite->GetName().empty() && sprite->GetSprite() && first < letters;
        // The material has room for one atlas only, so a sprite from another texture would show
        // the wrong picture.
        if (isShown && m_AtlasTexture && sprite->GetSprite()->Texture == m_AtlasTexture) DrawSprite(*sprite, mesh);
    }
}

// In place of the empty quad that the tag has made, from its lower left corner.
void RichText::DrawSprite(const RichTextSprite& sprite, platform::MeshBuilder& mesh) const {
    const platform::Sprite& picture = *sprite.GetSprite();
    const auto first = mesh.Vertices.begin() + sprite.GetVertexIndex() * 4;
    // A copy, because this vertex is about to be overwritten. It hands on the colour and whatever
    // else SetSpriteVertex does not set.
    const UiVertex like = first[3];
    const Vec2 corner{like.Position.x, like.Position.y}, size = sprite.GetSize();
    if (sprite.GetImageType() == ImageKind::Simple) {
        const platform::Rect uv = picture.OuterUv();
        const float fill = sprite.GetFillAmount();
        std::ranges::copy(RichTextMesh::SimpleSprite(like, {corner, {uv.x, uv.y}},
                                                     {corner + size * Vec2{fill, 1}, {uv.x + uv.width * fill, uv.y + uv.height}}),
                          first);
        return;
    }
    const auto uv = RichTextMesh::SlicedUv(picture);
    const platform::Sides& border = picture.Border;
    const auto slices = RichTextMesh::SlicedSprite(like, {{{corner, uv[0]},
                                                           {corner + Vec2{border.Left, border.Bottom}, uv[1]},
                                                           {corner + size - Vec2{border.Right, border.Top}, uv[2]},
                                                           {corner + size, uv[3]}}});
    // The tag has one quad, so the first slice takes it and the other eight go to the end. AddQuad
    // may move the vertices in memory, after which the iterator must not be used.
    std::ranges::copy(slices[0], first);
    for (std::size_t i = 1; i < slices.size(); ++i) mesh.AddQuad(slices[i]);
}

void RichText::ShowMesh(const platform::MeshBuilder& mesh) {
    BindTextures();
    if (m_UiMode == ERichTextMode::ERTM_UI) {
        // Without a mesh the text is passed over when a RichTextRender merges.
        m_mesh = nullptr;
        return Label::ShowMesh(mesh);
    }
    DrawnMesh = nullptr;  // nothing for the canvas
    if (!m_mesh) m_mesh = std::make_shared<platform::Mesh>();
    mesh.Fill(*m_mesh);
    // The render above draws the mesh; a renderer here is only for a text that stands alone.
    if (m_UiMode == ERichTextMode::ERTM_MergeText) return RichTextRender::MarkAbove(*this);
    auto& renderer = RichTextCommon::GetOrAddComponent<platform::MeshRenderer>(Owner());
    renderer.Mesh = m_mesh;
    renderer.Material = Material();
}

void RichText::BindTextures() {
    if (!BindsTextures()) return;
    Material()->Set("_MainTex", MainTexture());
    if (m_AtlasTexture) Material()->Set("_SpriteTex", m_AtlasTexture);
}

static const platform::RegisterComponents<RichText> registered;
