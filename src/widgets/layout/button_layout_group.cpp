/*
 * Shares the room of a row or column among children that have a minimum, a preferred and a
 * flexible size. Measure stores these in the children, sums them up for the group and notes
 * whether they exceed it. Place then works from the stored sizes, so it has to follow Measure of
 * the same axis. In the end PutChild either sets a child's size along with its place or just moves
 * it, as IsNeedLockTransform decides.
 */
#include "widgets/layout/button_layout_group.hpp"

#include <algorithm>
#include <cmath>

#include "platform/scene/component_registry.hpp"
#include "platform/ui/image.hpp"

namespace Dorrik::CustomUI {

using platform::Along;
using platform::LayoutAxis;
using platform::UiRectangle;
using platform::WantedSize;

// Compares class names, apart from the test for an Image in Measure, so a change to types alters
// who gets resized but not how anyone is measured. If types is empty, the group sizes all
// children.
bool ButtonLayoutGroup::IsNeedLockTransform(const UiRectangle& child) const {
    return std::ranges::none_of(child.Owner().Components(), [&](const auto& component) {
        return std::ranges::find(types, component->Type().Name) != types.end();
    });
}

float ButtonLayoutGroup::OffsetOf(std::size_t index) const {
    // The index in an entry is rounded down, so 2.7 means child 2. Of several entries for one
    // child the first counts.
    const auto found =
        std::ranges::find(offsetIdx, static_cast<float>(index), [](platform::Vec2 entry) { return std::floor(entry.x); });
    return found == offsetIdx.end() ? 0 : found->y;
}

WantedSize ButtonLayoutGroup::Measure(LayoutAxis axis) {
    for (Child& child : Children()) {
        const UiRectangle& rectangle = *child.Rectangle;
        child.Size = WantedSizeOf(rectangle.Owner(), axis);
        if (!rectangle.Owner().Get<platform::Image>()) continue;
        const platform::Vec3 scale = rectangle.LocalScale();
        // Minimum and preferred size become equal, so a lack of room doesn't shrink a picture's
        // share; its flexible part stays as it was.
        child.Size.Min = child.Size.Preferred = (rectangle.SizeDelta() * platform::Vec2{scale.x, scale.y}).*Along(axis);
    }
    const WantedSize total = IsMainAxis(axis) ? InLine(axis, m_Spacing) : SideBySide(axis);
    // A total that fits exactly is not over the limit: 320 in 300 is, 300 in 300 isn't.
    _outLimit[static_cast<std::size_t>(axis)] = Rectangle().SizeDelta().*Along(axis) < total.Preferred;
    return total;
}

void ButtonLayoutGroup::Place(LayoutAxis axis) { IsMainAxis(axis) ? PlaceAlong(axis) : PlaceAcross(axis); }

void ButtonLayoutGroup::PlaceAcross(LayoutAxis axis) {
    const float length = Length(axis), inner = length - PaddingOf(axis);
    for (std::size_t i = 0; i < Children().size(); ++i) {
        const auto& [rectangle, size] = Children()[i];
        const bool locked = controlOtherAxis && IsNeedLockTransform(*rectangle);
        const bool stretches = size.Flexible > 0 || (locked && forceOtherAxisExpand);
        // The minimum wins over the room inside the padding. With a length of 100 and a padding of
        // 20, a stretched child gets 80, one that prefers 60 gets 60, and one with a minimum of 90
        // gets 90.
        const float space = std::max(size.Min, std::min(inner, stretches ? length : size.Preferred));
        PutChild(*rectangle, axis, StartOffset(axis, space) + OffsetOf(i), space, locked);
    }
}

void ButtonLayoutGroup::PlaceAlong(LayoutAxis axis) {
    const float length = Length(axis);
    const WantedSize& total = Wanted(axis);
    // Between the minimum and the preferred sizes all shrink alike; what is beyond these goes to the flexible ones.
    const float grown =
        total.Min == total.Preferred ? 0 : std::clamp((length - total.Min) / (total.Preferred - total.Min), 0.0f, 1.0f);
    // For a total of 100 to 200, a length of 150 gives a child of 40 to 80 its half-way size, 60.
    // At 260 with a flexible sum of 2, each flexible unit gets 30.
    const float surplus = length > total.Preferred && total.Flexible > 0 ? (length - total.Preferred) / total.Flexible : 0;
    float place = LineStart(axis, length);
    for (const auto& [rectangle, size] : Children()) {
        // A child whose minimum no longer fits still gets that minimum and may stand out beyond
        // the end.
        const float given =
            size.Min >= length - place ? size.Min : size.Min + grown * (size.Preferred - size.Min) + size.Flexible * surplus;
        PutChild(*rectangle, axis, place, given, IsNeedLockTransform(*rectangle));
        place += given + m_Spacing;
    }
}

void ButtonLayoutGroup::PutChild(UiRectangle& child, LayoutAxis axis, float place, float size, bool locked) const {
    if (locked) PlaceChild(child, axis, place, size);
    else PlaceChild(child, axis, place + Alignment(axis) * (size - child.SizeDelta().*Along(axis)));
}

static const platform::RegisterComponents<ButtonLayoutGroup> registered;

}  // namespace Dorrik::CustomUI
