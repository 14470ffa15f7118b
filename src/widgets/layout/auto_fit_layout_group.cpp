/*
 * Lines its children up in one direction, in two passes for each axis. Measure stores a size in
 * every child and derives from these what the group itself wants; Place then reads the stored
 * sizes to set positions. A child has one Size for both axes, so Place has to follow Measure of
 * the same axis before the other one is measured. Controls decides in both passes whether the
 * group sets a child's size or just moves it.
 */
#include "widgets/layout/auto_fit_layout_group.hpp"

#include <algorithm>

#include "platform/scene/component_registry.hpp"

namespace Dorrik::CustomUI {

using platform::Along;
using platform::LayoutAxis;
using platform::UiRectangle;
using platform::WantedSize;

bool AutoFitLayoutGroup::Controls(const UiRectangle& child, LayoutAxis axis) const {
    if (axis != m_Direction) return m_ControlChildOtherAxisSize;
    return std::ranges::none_of(IgnoreControlAlongAxisChildren, [&](const auto& ignored) { return ignored.Get() == &child; });
}

WantedSize AutoFitLayoutGroup::Measure(LayoutAxis axis) {
    for (Child& child : Children()) {
        const UiRectangle& rectangle = *child.Rectangle;
        const platform::Vec3 scale = rectangle.LocalScale();
        // A child that keeps its size counts as large as it looks: 100 at a scale of 0.5 claims
        // 50.
        const float size = Controls(rectangle, axis) ? WantedSizeOf(rectangle.Owner(), axis).Preferred
                                                     : (rectangle.SizeDelta() * platform::Vec2{scale.x, scale.y}).*Along(axis);
        child.Size = {size, size, 0};
    }
    return axis == m_Direction ? InLine(axis, m_Spacing) : SideBySide(axis);
}

void AutoFitLayoutGroup::Place(LayoutAxis axis) {
    if (axis != m_Direction) return PlaceAcross(axis);
    // Comes before PlaceAlong, so the children are placed in a group that already has its final
    // size.
    if (m_ContainerStyle == AutoFitType::ContainerExpand) ResizeSelf(axis, Wanted(axis).Preferred);
    PlaceAlong(axis);
}

void AutoFitLayoutGroup::PlaceAcross(LayoutAxis axis) {
    // Stretching takes both switches; expanding alone changes nothing.
    const bool stretches = m_ControlChildOtherAxisSize && m_ExpandChildOtherAxisSize;
    for (const Child& child : Children()) {
        const float space = stretches ? Length(axis) - PaddingOf(axis) : child.Size.Preferred;
        PutChild(*child.Rectangle, axis, StartOffset(axis, space), space);
    }
}

void AutoFitLayoutGroup::PlaceAlong(LayoutAxis axis) {
    const bool isFixed = m_ContainerStyle == AutoFitType::ContainerFixed;
    const float length = isFixed ? Length(axis) : Wanted(axis).Preferred;
    float place = LineStart(axis, length);
    for (const Child& child : Children()) {
        const float room = length - place;
        // Compares addresses, so the loop has to go by reference; a copy would not be recognised
        // as the last child.
        const bool fillsRoom = isFixed && m_LastChildForceExpand && &child == &Children().back();
        // With a length of 100, a start at 0 and a spacing of 15, children of 40 and 60 get 40 and
        // 45, as the second begins at 55.
        const float size = fillsRoom ? room : std::min(child.Size.Preferred, room);
        PutChild(*child.Rectangle, axis, place, size);
        place += size + m_Spacing;
    }
}

void AutoFitLayoutGroup::PutChild(UiRectangle& child, LayoutAxis axis, float place, float size) const {
    // Moves the child within its space without resizing it: 60 in a space of 100 with an alignment
    // of 0.5 starts 20 further on.
    if (Controls(child, axis)) PlaceChild(child, axis, place, size);
    else PlaceChild(child, axis, place + Alignment(axis) * (size - child.SizeDelta().*Along(axis)));
}

static const platform::RegisterComponents<AutoFitLayoutGroup> registered;

}  // namespace Dorrik::CustomUI
