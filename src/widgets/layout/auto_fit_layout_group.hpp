// Stacks its children in one direction, each at the size it prefers.
#pragma once

#include <vector>

#include "platform/ui/layout.hpp"

namespace Dorrik::CustomUI {

class AutoFitLayoutGroup : public platform::LayoutGroup {
public:
    // The container keeps its size, and who comes last gets what is left; or it grows to fit all.
    enum class AutoFitType { ContainerFixed, ContainerExpand };

    float spacing() const { return m_Spacing; }
    void SetSpacing(float spacing) { Change(m_Spacing, spacing); }
    platform::LayoutAxis Direction() const { return m_Direction; }
    void SetDirection(platform::LayoutAxis direction) { Change(m_Direction, direction); }
    AutoFitType ContainerStyle() const { return m_ContainerStyle; }
    void SetContainerStyle(AutoFitType style) { Change(m_ContainerStyle, style); }
    // Whether the group sizes its children across the direction too, and stretches them to its own size there.
    bool ControlChildOtherAxisSize() const { return m_ControlChildOtherAxisSize; }
    void SetControlChildOtherAxisSize(bool controls) { Change(m_ControlChildOtherAxisSize, controls); }
    bool ExpandChildOtherAxisSize() const { return m_ExpandChildOtherAxisSize; }
    void SetExpandChildOtherAxisSize(bool expands) { Change(m_ExpandChildOtherAxisSize, expands); }
    // In a fixed container the last child fills what is left.
    bool LastChildForceExpand() const { return m_LastChildForceExpand; }
    void SetLastChildForceExpand(bool expands) { Change(m_LastChildForceExpand, expands); }

    // They keep their size in the direction. Who changes the list later calls MarkForLayout.
    std::vector<platform::Handle<platform::UiRectangle>> IgnoreControlAlongAxisChildren;

    static void Members(auto& self, auto&& v) {
        LayoutGroup::Members(self, v);
        v("m_Spacing", self.m_Spacing), v("m_Direction", self.m_Direction), v("m_ContainerStyle", self.m_ContainerStyle);
        v("m_ControlChildOtherAxisSize", self.m_ControlChildOtherAxisSize);
        v("m_ExpandChildOtherAxisSize", self.m_ExpandChildOtherAxisSize);
        v("IgnoreControlAlongAxisChildren", self.IgnoreControlAlongAxisChildren);
        v("m_LastChildForceExpand", self.m_LastChildForceExpand);
    }

protected:
    platform::WantedSize Measure(platform::LayoutAxis axis) override;
    void Place(platform::LayoutAxis axis) override;

private:
    bool Controls(const platform::UiRectangle& child, platform::LayoutAxis axis) const;
    void PlaceAcross(platform::LayoutAxis axis);
    void PlaceAlong(platform::LayoutAxis axis);
    void PutChild(platform::UiRectangle& child, platform::LayoutAxis axis, float place, float size) const;

    float m_Spacing = 15;
    platform::LayoutAxis m_Direction = platform::LayoutAxis::Vertical;
    AutoFitType m_ContainerStyle = AutoFitType::ContainerFixed;
    bool m_ControlChildOtherAxisSize = false;
    bool m_ExpandChildOtherAxisSize = false;
    bool m_LastChildForceExpand = false;
};

}  // namespace Dorrik::CustomUI

template <>
struct platform::EnumInfo<Dorrik::CustomUI::AutoFitLayoutGroup::AutoFitType>
    : platform::PlainEnumInfo<Dorrik::CustomUI::AutoFitLayoutGroup::AutoFitType> {};
