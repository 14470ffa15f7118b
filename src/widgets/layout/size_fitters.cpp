/*
 * Works out sizes during layout, one axis at a time, through overrides of Place and, for the grid,
 * of Measure. One fitter sizes its object by what the content wants and then passes that result on
 * to the parent. Another lets the platform's fitter size the content first and then decides
 * whether the scroll view may scroll. The grid sets its cell size before the platform's grid
 * measures or places.
 */
#include "widgets/layout/size_fitters.hpp"

#include <algorithm>

#include "platform/scene/component_registry.hpp"

namespace Dorrik::CustomUI {

using platform::Along;
using platform::FitMode;
using platform::GridConstraint;
using platform::LayoutAxis;

void ParentSizeFitter::HandleSelfFittingAlongAxis(LayoutAxis axis) {
    const bool wide = axis == LayoutAxis::Horizontal;
    const FitMode fit = wide ? m_HorizontalFit : m_VerticalFit;
    // Unconstrained leaves the parent alone on this axis too, even when its fit flag is set.
    if (fit == FitMode::Unconstrained) return;
    const platform::WantedSize wanted = WantedSizeOf(Owner(), axis);
    float size = fit == FitMode::MinSize ? wanted.Min : wanted.Preferred;
    // The minimum goes first so that the maximum has the last word: a wanted 50 with the limits
    // 100 and 80 becomes 100, then 80.
    if (const float min = m_MinSize.*Along(axis); min > 1) size = std::max(size, min);
    if (const float max = m_MaxSize.*Along(axis); max > 1) size = std::min(size, max);
    ResizeSelf(axis, size);
    wide ? HandleParentFittingHorizontal(size) : HandleParentFittingVertical(size);
}

void ParentSizeFitter::HandleParentFittingHorizontal(float selfSize) {
    const auto [left, right, top, bottom] = m_PaddingToParent;
    if (m_FitParentHorizontal) ResizeParent(LayoutAxis::Horizontal, static_cast<float>(left + right) + selfSize);
}

void ParentSizeFitter::HandleParentFittingVertical(float selfSize) {
    const auto [left, right, top, bottom] = m_PaddingToParent;
    if (m_FitParentVertical) ResizeParent(LayoutAxis::Vertical, static_cast<float>(top + bottom) + selfSize);
}

void CustomContentSizeFitter::WhenEnabled() {
    // Looked up anew on each enabling, so a scroll view set before is replaced. With none above,
    // the scroll control does nothing.
    scroll = Owner().GetHereOrAbove<platform::ScrollView>();
    ContentSizeFitter::WhenEnabled();
}

void CustomContentSizeFitter::Place(LayoutAxis axis) {
    // The content must have its new size before it is compared with the view.
    ContentSizeFitter::Place(axis);
    ControlScrollInteractable(axis);
}

void CustomContentSizeFitter::ControlScrollInteractable(LayoutAxis axis) {
    if (!controlInteractable || axis != controlAxis || !scroll || !scroll->Content) return;
    const bool wide = axis == LayoutAxis::Horizontal;
    // Strictly larger: content exactly as large as the view doesn't scroll.
    const bool scrolls = scroll->Content->Size().*Along(axis) > scroll->ViewRectangle().Size().*Along(axis);
    if (resetScrollPositionWhenContentInView && !scrolls)
        wide ? scroll->SetHorizontalPosition(0) : scroll->SetVerticalPosition(0);
    (wide ? scroll->Horizontal : scroll->Vertical) = scrolls;
}

void GridLayoutGroupEx::FitCells(LayoutAxis axis) {
    const bool wide = axis == LayoutAxis::Horizontal;
    const bool expands = wide ? childForceExpandWidth : childForceExpandHeight;
    const GridConstraint needed = wide ? GridConstraint::FixedColumnCount : GridConstraint::FixedRowCount;
    if (!expands || Constraint() != needed || ConstraintCount() < 1) return;
    const auto count = static_cast<float>(ConstraintCount());
    platform::Vec2 cell = CellSize();
    // The cells share what spacing and padding leave: a length of 400 with 3 columns, spacing 10
    // and padding 20 gives (400 - (10 * 2 + 20)) / 3 = 120.
    cell.*Along(axis) = (Length(axis) - (Spacing().*Along(axis) * (count - 1) + PaddingOf(axis))) / count;
    SetCellSize(cell);
}

platform::WantedSize GridLayoutGroupEx::Measure(LayoutAxis axis) {
    FitCells(axis);
    return GridLayoutGroup::Measure(axis);
}

void GridLayoutGroupEx::Place(LayoutAxis axis) {
    FitCells(axis);  // a group above may just have resized it
    GridLayoutGroup::Place(axis);
}

static const platform::RegisterComponents<ParentSizeFitter, CustomContentSizeFitter, GridLayoutGroupEx> registered;

}  // namespace Dorrik::CustomUI
