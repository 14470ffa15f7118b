// How things in the user interface get their sizes and places from each other: groups place their children, fitters size their
// own object.
//
// When something changes what an object wants (layout_sizes.hpp), the layouts that count on it run before the frame is drawn,
// beginning with the topmost group: first the widths wanted, from the leaves up, then the horizontal places, from the top down, and
// then the same vertically. So a text that wraps is as high as it must be at the width it got. A size that a layout changed behind
// the back of a group above it makes that group run again, a few times in a frame at most.
#pragma once

#include <array>
#include <vector>

#include "platform/rendering/text_layout.hpp"
#include "platform/rendering/texture.hpp"
#include "platform/ui/layout_sizes.hpp"
#include "platform/ui/ui.hpp"

namespace platform {

enum class LayoutAxis { Horizontal, Vertical };
template <>
struct EnumInfo<LayoutAxis> : PlainEnumInfo<LayoutAxis> {};

constexpr float Vec2::*Along(LayoutAxis axis) { return axis == LayoutAxis::Horizontal ? &Vec2::x : &Vec2::y; }

struct WantedSize {
    float Min = 0, Preferred = 0;  // the preferred size is never below the minimum
    float Flexible = 0;            // its share of what room is left
};
// What the components of an object want together.
WantedSize WantedSizeOf(const SceneObject& object, LayoutAxis axis);

// Whether layouts are running right now: sizes that change meanwhile are their work.
bool LayoutsRun();

// The base of all that sizes or places rectangles.
class LayoutController : public Component, public Rebuildable {
public:
    using Needs = UiRectangle;

    UiRectangle& Rectangle() const { return static_cast<UiRectangle&>(Owner().Transform()); }
    // Null when the parent has none.
    UiRectangle* ParentRectangle() const;

    void WhenEnabled() override { MarkForLayout(Owner()); }
    void WhenDisabled() override { MarkForLayout(Owner()); }
    void WhenResized() override;

protected:
    // Sets sizes and places on this axis.
    virtual void Place(LayoutAxis axis) = 0;

    // The anchors stay. Groups that counted on the size before run again.
    void ResizeSelf(LayoutAxis axis, float size);
    void ResizeParent(LayoutAxis axis, float size);

    // Stores a setting; a new value lays out again.
    template <class T>
    void Change(T& member, T value) {
        if (member == value) return;
        member = std::move(value);
        MarkForLayout(Owner());
    }

private:
    friend class LayoutPass;
    void Rebuild(RebuildStage stage) override;

    Vec2 _sizeBefore, _parentSizeBefore;  // when the running layouts measured
};

// Places those children of its object that are active and don't ignore layouts.
class LayoutGroup : public LayoutController, public LayoutSizes {
public:
    const Sides& Padding() const { return _padding; }
    void SetPadding(const Sides& padding) { Change(_padding, padding); }
    // Where the children stand when there is more room than they need.
    TextAnchor ChildAlignment() const { return _childAlignment; }
    void SetChildAlignment(TextAnchor alignment) { Change(_childAlignment, alignment); }

    void MeasureHorizontally() final;
    void MeasureVertically() final { _wanted[1] = Measure(LayoutAxis::Vertical); }
    float MinWidth() const override { return _wanted[0].Min; }
    float PreferredWidth() const override { return _wanted[0].Preferred; }
    float FlexibleWidth() const override { return _wanted[0].Flexible; }
    float MinHeight() const override { return _wanted[1].Min; }
    float PreferredHeight() const override { return _wanted[1].Preferred; }
    float FlexibleHeight() const override { return _wanted[1].Flexible; }

    void WhenChildrenChanged() override { MarkForLayout(Owner()); }
    void WhenDisabled() override;

    static void Members(auto& self, auto&& v) { v("Padding", self._padding), v("ChildAlignment", self._childAlignment); }

protected:
    struct Child {
        UiRectangle* Rectangle;
        WantedSize Size;  // on the axis at hand; for the group's own use
    };
    // Valid from Measure to the end of Place.
    std::vector<Child>& Children() { return _children; }

    // What the group itself wants, padding included.
    virtual WantedSize Measure(LayoutAxis axis) = 0;
    const WantedSize& Wanted(LayoutAxis axis) const { return _wanted[static_cast<std::size_t>(axis)]; }
    // That for children one after another, or side by side, by the sizes in Children.
    WantedSize InLine(LayoutAxis axis, float spacing) const;
    WantedSize SideBySide(LayoutAxis axis) const;

    // Places count from the left and from the top.
    float Length(LayoutAxis axis) const { return Rectangle().Size().*Along(axis); }
    float PaddingBefore(LayoutAxis axis) const { return axis == LayoutAxis::Horizontal ? _padding.Left : _padding.Top; }
    float PaddingOf(LayoutAxis axis) const;  // of both sides
    float Alignment(LayoutAxis axis) const;  // 0, 0.5 or 1
    // Where a block of this length begins.
    float StartOffset(LayoutAxis axis, float block) const;
    // The same for the children of InLine in a group of this length: they are aligned only if none of them is flexible.
    float LineStart(LayoutAxis axis, float length) const;

    void PlaceChild(UiRectangle& child, LayoutAxis axis, float place) const;
    // A child without room gets the size 0.
    void PlaceChild(UiRectangle& child, LayoutAxis axis, float place, float size) const;

private:
    Sides _padding;
    TextAnchor _childAlignment = TextAnchor::UpperLeft;
    std::vector<Child> _children;
    std::array<WantedSize, 2> _wanted;
};

}  // namespace platform
