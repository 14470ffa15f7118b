/*
 * Draws a label that can search for its font size and end in three dots. FillMesh leads:
 * GetEllipsisGenerationSettings settles the size, Lay fills Layout() and works out how many quads
 * stay and how far they move, then those quads go into the mesh. PopulateEllipsis comes last, as
 * it needs both the last drawn letter and the `_dots` laid out during Lay. Vertices come in fours,
 * clockwise from the upper left, and are in pixels until a Placement turns them into units.
 */
#include "widgets/text/custom_text.hpp"

#include <algorithm>
#include <cmath>

#include "platform/basics/text.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik::CustomUI {

using platform::TextLayout;
using platform::TextSettings;
using platform::UiQuad;
using platform::UiVertex;
using platform::Vec2;

namespace {

constexpr float tolerance = 0.01f;  // in pixels

// From the left edge of the first quad to the right edge of the last.
float WidthOf(const std::vector<UiVertex>& vertices) {
    return vertices.size() < 4 ? 0 : vertices[vertices.size() - 2].Position.x - vertices[0].Position.x;
}

// Of the first dot, in pixels.
Vec2 DotSize(const std::vector<UiVertex>& dots) {
    return {std::abs(dots[2].Position.x - dots[0].Position.x), std::abs(dots[2].Position.y - dots[0].Position.y)};
}

// Best fit is off so that just this size is measured. The extents are in units and the measure in
// pixels, hence the scale factor.
bool FitsAt(std::int32_t size, TextSettings settings, std::u16string_view text) {
    settings.BestFit = false;
    settings.FontSize = size;
    const Vec2 wanted = platform::MeasureText(text, settings), room = settings.Extents * settings.ScaleFactor;
    return wanted.x <= room.x + tolerance && wanted.y <= room.y + tolerance;
}

}  // namespace

float CustomText::PreferredWidth() const {
    const float width = Label::PreferredWidth();
    return LimitPreferredWidth ? std::min(MaxPreferredWidth, width) : width;
}

// With sizes from 10 to 40 and a start at 40 that doesn't fit, 25 is next. If that fits, 26, 27
// and so on follow, up to 32 at most, as the climb ends once half the way to 40 is made; 33 to 39
// are then not tried.
std::int32_t CustomText::CalcBestFitMin(const TextSettings& settings, std::u16string_view text, std::int32_t tempSize) {
    while (settings.MinSize + 1 < tempSize) {
        if (!FitsAt(tempSize, settings, text)) {
            tempSize = (tempSize + settings.MinSize) / 2;
            continue;
        }
        const std::int32_t above = settings.MaxSize - tempSize;
        std::int32_t steps = 0;
        if (above >= 2) do {
                if (!FitsAt(tempSize + steps + 1, settings, text)) break;
                ++steps;
            } while (steps + 1 < above - steps);
        return tempSize + steps;
    }
    // Returned without being measured, so the text may still be too large for the room.
    return settings.MinSize;
}

TextSettings CustomText::GetEllipsisGenerationSettings(TextSettings settings, std::u16string_view text) {
    if (settings.BestFit && settings.Font) {
        TextSettings asked = settings;
        asked.Color = {};  // changes no size
        // The search measures the text many times, so its result is kept until the text or a
        // setting other than the colour changes.
        if (_fitted.Text != text || _fitted.Settings != asked)
            _fitted = {std::u16string(text), asked, CalcBestFitMin(settings, text, settings.MaxSize)};
        settings.BestFit = false;
        settings.FontSize = _fitted.Size;
    }
    if (UseEllipsis) {
        settings.Horizontal = platform::HorizontalOverflow::Overflow;
        settings.Beside += U'.';
    }
    return settings;
}

bool CustomText::IsOverEdge(const TextLayout& layout) {
    if (layout.Vertices().empty()) return false;
    // Letters are painted at whole sizes and may lean a little out of the room that they take.
    const float taken = layout.Lines()[static_cast<std::size_t>(layout.LineOfQuad().back())].Width;
    // Both widths must be over the edge: in a room of 100, a line that takes 100.005 and is
    // painted 101 wide still fits, as 99.995 is the smaller.
    return std::min(taken - tolerance, WidthOf(layout.Vertices())) > layout.Extents().x;
}

Vec2 CustomText::GetEllipsisOffPos(const TextLayout& layout, const TextSettings& settings) {
    const auto last = static_cast<std::size_t>(layout.LineOfQuad().back());
    const float over = layout.Lines()[last].Width - layout.Extents().x;
    return {platform::PivotOf(settings.Anchor).x * std::max(over, 0.0f), 0};
}

std::size_t CustomText::UseEllipsisReplaceCharacterCount(const TextLayout& layout, const TextSettings& settings,
                                                         Vec2& offsetPos) {
    offsetPos = {};
    if (!UseEllipsis || !IsOverEdge(layout)) return 0;
    _dots.Update(Ellipsis, settings);
    const std::vector<UiVertex>&dots = _dots.Vertices(), &vertices = layout.Vertices();
    if (dots.empty()) return 0;

    // Quads go from the end until the last one leaves room for the dots. In a room of 100 with
    // dots 12 wide the limit is 88, so of quads that end at 80, 92 and 104 two are dropped. If
    // even the first is too wide, none is kept.
    const float limit = layout.Extents().x - WidthOf(dots), begin = vertices[0].Position.x;
    std::size_t kept = vertices.size() / 4;
    while (kept > 0 && vertices[kept * 4 - 2].Position.x - begin > limit) --kept;
    const std::size_t dropped = vertices.size() / 4 - kept;
    if (dropped > 0) offsetPos = GetEllipsisOffPos(layout, settings);
    return dropped;
}

void CustomText::PopulateEllipsis(platform::Vec3 start, platform::MeshBuilder& toFill) const {
    const std::vector<UiVertex>& dots = _dots.Vertices();
    const float unit = 1 / PixelsPerUnit();
    const Vec2 dot = DotSize(dots), size = dot * unit;
    // The dots keep their laid-out spacing: a width of 14 with dots of 2 leaves two gaps of 4.
    const float gap = std::max((WidthOf(dots) - 3 * dot.x) * 0.5f, 0.0f) * unit;
    for (int i = 0; i < 3; ++i) {
        const float left = start.x + (gap + size.x) * static_cast<float>(i), right = left + size.x;
        const float bottom = start.y, top = bottom + size.y, z = start.z;
        UiQuad quad{dots[0], dots[1], dots[2], dots[3]};
        quad[0].Position = {left, top, z};
        quad[1].Position = {right, top, z};
        quad[2].Position = {right, bottom, z};
        quad[3].Position = {left, bottom, z};
        toFill.AddQuad(quad);
    }
}

UiVertex CustomText::Placement::operator()(UiVertex vertex) const {
    vertex.Position = vertex.Position * Unit + platform::Vec3{Moved.x, Moved.y, 0};
    return vertex;
}

UiQuad CustomText::Placement::operator()(const TextLayout& layout, std::size_t quad) const {
    const UiVertex* const first = &layout.Vertices()[quad * 4];
    return {(*this)(first[0]), (*this)(first[1]), (*this)(first[2]), (*this)(first[3])};
}

CustomText::Placement CustomText::Lay(std::u16string_view text, const TextSettings& settings) {
    TextLayout& layout = Layout();
    if (!layout.Update(text, settings) || layout.Vertices().empty()) return {};
    Vec2 shift;
    const std::size_t dropped = UseEllipsisReplaceCharacterCount(layout, settings, shift);
    const float unit = 1 / PixelsPerUnit();
    const Vec2 first = Vec2{layout.Vertices()[0].Position.x, layout.Vertices()[0].Position.y} * unit;
    // One movement for the whole text, worked out on its first letter, so that the distances
    // between letters stay.
    return {layout.Vertices().size() / 4 - dropped, dropped > 0, unit, Snapped(first + shift * unit) - first};
}

void CustomText::FillMesh(platform::MeshBuilder& mesh) {
    const std::u16string text = platform::ToUtf16(Text());
    const Placement place = Lay(text, GetEllipsisGenerationSettings(Settings(Rectangle().Size()), text));
    for (std::size_t quad = 0; quad < place.Quads; ++quad) mesh.AddQuad(place(Layout(), quad));
    // The second vertex from the end is the lower right corner of the last kept letter. Without a
    // kept letter there is no such corner, and no dots.
    if (place.HasEllipsis && place.Quads > 0) PopulateEllipsis(mesh.Vertices[mesh.Vertices.size() - 2].Position, mesh);
}

static const platform::RegisterComponents<CustomText> registered;

}  // namespace Dorrik::CustomUI
