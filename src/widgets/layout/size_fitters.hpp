// Components that fit sizes to their content or to their container.
#pragma once

#include <array>
#include <cstdint>

#include "platform/ui/content_size_fitter.hpp"
#include "platform/ui/grid_layout_group.hpp"
#include "platform/ui/scroll_view.hpp"

namespace Dorrik::CustomUI {

// Makes its object as large as its content wants, within limits, and the parent as large as that.
class ParentSizeFitter : public platform::LayoutController {
public:
    struct Padding {
        std::int32_t Left = 0, Right = 0, Top = 0, Bottom = 0;
        static void Members(auto& self, auto&& v) {
            v("Left", self.Left), v("Right", self.Right), v("Top", self.Top), v("Bottom", self.Bottom);
        }
    };

    platform::FitMode horizontalFit() const { return m_HorizontalFit; }
    void SetHorizontalFit(platform::FitMode fit) { Change(m_HorizontalFit, fit); }
    platform::FitMode verticalFit() const { return m_VerticalFit; }
    void SetVerticalFit(platform::FitMode fit) { Change(m_VerticalFit, fit); }

    // After a change of these, call SetDirty.
    platform::Vec2 m_MinSize, m_MaxSize;  // each number counts only above 1; the maximum wins
    bool m_FitParentHorizontal = false, m_FitParentVertical = false;
    Padding m_PaddingToParent;

    platform::UiRectangle* ParentRect() const { return ParentRectangle(); }
    void SetDirty() { platform::MarkForLayout(Owner()); }

    static void Members(auto& self, auto&& v) {
        v("m_HorizontalFit", self.m_HorizontalFit), v("m_VerticalFit", self.m_VerticalFit);
        v("m_MinSize", self.m_MinSize), v("m_MaxSize", self.m_MaxSize);
        v("m_FitParentHorizontal", self.m_FitParentHorizontal), v("m_FitParentVertical", self.m_FitParentVertical);
        v("m_PaddingToParent", self.m_PaddingToParent);
    }

protected:
    void Place(platform::LayoutAxis axis) override { HandleSelfFittingAlongAxis(axis); }

private:
    void HandleSelfFittingAlongAxis(platform::LayoutAxis axis);
    void HandleParentFittingHorizontal(float selfSize);
    void HandleParentFittingVertical(float selfSize);

    platform::FitMode m_HorizontalFit = platform::FitMode::Unconstrained, m_VerticalFit = platform::FitMode::Unconstrained;
};

// For the content of a scroll view, which scrolls only when the content is larger than the view.
class CustomContentSizeFitter : public platform::ContentSizeFitter {
public:
    bool controlInteractable = false;
    platform::LayoutAxis controlAxis = platform::LayoutAxis::Horizontal;
    bool resetScrollPositionWhenContentInView = false;
    platform::Handle<platform::ScrollView> scroll;  // the nearest, found when enabled

    void ControlScrollInteractable(platform::LayoutAxis axis);

    void WhenEnabled() override;

    static void Members(auto& self, auto&& v) {
        ContentSizeFitter::Members(self, v);
        v("controlInteractable", self.controlInteractable), v("controlAxis", self.controlAxis);
        v("resetScrollPositionWhenContentInView", self.resetScrollPositionWhenContentInView), v("scroll", self.scroll);
    }

protected:
    void Place(platform::LayoutAxis axis) override;
};

// A grid whose cells can fill a fixed number of columns or rows.
class GridLayoutGroupEx : public platform::GridLayoutGroup {
public:
    // After a change of these, call MarkForLayout.
    bool childForceExpandHeight = false, childForceExpandWidth = false;

    static void Members(auto& self, auto&& v) {
        GridLayoutGroup::Members(self, v);
        v("childForceExpandHeight", self.childForceExpandHeight), v("childForceExpandWidth", self.childForceExpandWidth);
    }

protected:
    platform::WantedSize Measure(platform::LayoutAxis axis) override;
    void Place(platform::LayoutAxis axis) override;

private:
    void FitCells(platform::LayoutAxis axis);
};

}  // namespace Dorrik::CustomUI
