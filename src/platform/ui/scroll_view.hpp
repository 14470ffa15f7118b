// A window onto content that is larger than itself. The content follows the finger.
#pragma once

#include "platform/ui/handlers.hpp"
#include "platform/ui/rectangle.hpp"

namespace platform {

class ScrollView : public Component, public DragHandler {
public:
    using Needs = UiRectangle;

    Handle<UiRectangle> Content;
    Handle<UiRectangle> Viewport;             // the window; without one, the view's own rectangle
    bool Horizontal = true, Vertical = true;  // whether the finger moves the content on that axis
    Vec2 Velocity;                            // of the content, a second; it glides on until it slows down or comes to its edge
    float DecelerationRate = 0.135f;          // the share of the velocity that is left after a second

    void StopMovement() { Velocity = {}; }

    // Which part of the content is seen: from 0 at its left or lower edge to 1 at the opposite one. Setting it brings
    // content that fits back into view, at the side of its pivot.
    float HorizontalPosition() const { return Position(&Vec2::x); }
    void SetHorizontalPosition(float position) { MoveTo(&Vec2::x, position); }
    float VerticalPosition() const { return Position(&Vec2::y); }
    void SetVerticalPosition(float position) { MoveTo(&Vec2::y, position); }

    UiRectangle& ViewRectangle() const { return Viewport ? *Viewport : static_cast<UiRectangle&>(Owner().Transform()); }

    void WhenDragBegins(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnds(const PointerEvent&) override { _follows = false; }
    void WhenDisabled() override { _follows = false; }
    void EachFrameLate() override;

    static void Members(auto& self, auto&& v) {
        v("Content", self.Content), v("Viewport", self.Viewport), v("Horizontal", self.Horizontal);
        v("Vertical", self.Vertical), v("DecelerationRate", self.DecelerationRate);
    }

private:
    struct Area {
        Vec2 Min, Max;
    };
    // Both in the space of the view.
    Area ViewArea() const { return AreaOf(ViewRectangle()); }
    Area ContentArea() const { return AreaOf(*Content); }
    Area AreaOf(const UiRectangle& rectangle) const;
    Vec2 PointOf(const PointerEvent& event) const;
    // As far as its edges allow. Returns how far it went.
    Vec2 MoveBy(Vec2 way);
    float Position(float Vec2::*axis) const;
    void MoveTo(float Vec2::*axis, float position);

    bool _follows = false;       // the finger
    Vec2 _grabbedAt, _placedAt;  // the finger and the content when the drag began
    Vec2 _placeBefore;           // of the content, in the frame before
};

}  // namespace platform
