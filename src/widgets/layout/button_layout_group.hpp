// A row or a column of buttons and what stands between them: pictures keep their size, all else is sized by the group.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "platform/ui/layout.hpp"

namespace Dorrik::CustomUI {

class ButtonLayoutGroup : public platform::LayoutGroup {
public:
    float spacing() const { return m_Spacing; }
    void SetSpacing(float spacing) { Change(m_Spacing, spacing); }

    // Who changes these later calls MarkForLayout.
    bool m_IsVertical = false;
    // A child with a component of exactly one of these classes keeps its size.
    std::vector<std::string> types{"platform.Image", "Dorrik.CustomUI.AdvancedImage", "Dorrik.CustomUI.CustomImage"};
    // Across the row: whether the group sizes the other children, and stretches them to its own size.
    bool controlOtherAxis = true;
    bool forceOtherAxisExpand = true;
    // Moves single children across the row: x is the child's index, y how far.
    std::vector<platform::Vec2> offsetIdx;

    // Horizontally and vertically: whether the children want more room than the group has. Valid once it was measured.
    const std::array<bool, 2>& OutLimit() const { return _outLimit; }

    static void Members(auto& self, auto&& v) {
        LayoutGroup::Members(self, v);
        v("m_Spacing", self.m_Spacing), v("m_IsVertical", self.m_IsVertical), v("types", self.types);
        v("controlOtherAxis", self.controlOtherAxis), v("forceOtherAxisExpand", self.forceOtherAxisExpand);
        v("offsetIdx", self.offsetIdx);
    }

protected:
    platform::WantedSize Measure(platform::LayoutAxis axis) override;
    void Place(platform::LayoutAxis axis) override;

private:
    bool IsMainAxis(platform::LayoutAxis axis) const { return (axis == platform::LayoutAxis::Vertical) == m_IsVertical; }
    // Whether the group sizes the child.
    bool IsNeedLockTransform(const platform::UiRectangle& child) const;
    float OffsetOf(std::size_t index) const;
    void PlaceAcross(platform::LayoutAxis axis);
    void PlaceAlong(platform::LayoutAxis axis);
    void PutChild(platform::UiRectangle& child, platform::LayoutAxis axis, float place, float size, bool locked) const;

    float m_Spacing = 15;
    std::array<bool, 2> _outLimit{};
};

}  // namespace Dorrik::CustomUI
