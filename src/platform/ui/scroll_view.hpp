// A window onto content that is larger than itself. The content follows the finger. On the axes on which it may move, the window is
// full in every frame, whatever changed places or sizes; content that fits stands at the side of its pivot.
#pragma once

#include "platform/ui/handlers.hpp"
#include "platform/ui/rectangle.hpp"
#include "platform/ui/ui.hpp"

namespace platform {

class ScrollView : public Component, public DragHandler, public Rebuildable {
public:
    using Needs = UiRectangle;

    Handle<UiRectangle> Content;
    Handle<UiRectangle> Viewport;             // the window; without one, the view's own rectangle
    bool Horizontal = true, Vertical = true;  // whether the finger moves the content on that axis
    Vec2 Velocity;                            // of the content, a second; it glides on until it slows down or comes to its edge
    float DecelerationRate = 0.135f;          // the share of the velocity that is left after a second

    void StopMovement() { Velocity = {}; }

    // Which part of the content is seen: from 0 at its left or lower edge to 1 at the opposite one.
    float HorizontalPosition() const { return Position(&Vec2::x); }
    void SetHorizontalPosition(float position) { MoveTo(&Vec2::x, position); }
    float VerticalPosition() const { return Position(&Vec2::y); }
    void SetVerticalPosition(float position) { MoveTo(&Vec2::y, position); }

    UiRectangle& ViewRectangle() const { return Viewport ? *Viewport : static_cast<UiRectangle&>(Owner().Transform()); }

    void WhenDragBegins(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnds(const PointerEvent&) override { _follows = false; }
    void WhenEnabled() override { Ui::Current().Ask(*this, RebuildStage::Vertices); }
    void WhenDisabled() override { _follows = false; }
    void EachFrameLate() override;

    static void Members(auto& self, auto&& v) {
        v("Content", self.Content), v("Viewport", self.Viewport), v("Horizontal", self.Horizontal);
        v("Vertical", self.Vertical), v("DecelerationRate", self.DecelerationRate);
    }

private:
    // How the content lies in the window on one axis.
    struct Fit {
        float Hidden;  // how much longer than the window it is; not above 0 when it fits
        float Passed;  // how much of it lies before the window
    };
    Fit FitOn(float Vec2::*axis) const;
    Vec2 PointOf(const PointerEvent& event) const;
    // How far its edges let it go.
    float Limited(float Vec2::*axis, float way) const;
    Vec2 MoveBy(Vec2 way);  // as far as it may; returns how far it went
    float Position(float Vec2::*axis) const;
    void MoveTo(float Vec2::*axis, float position);

    // Holds the content in its place, once the layouts have run.
    void Rebuild(RebuildStage) override;

    bool _heldX = false, _heldY = false;  // in the frame before; an axis that was switched off since is held once more
    bool _follows = false;                // the finger
    Vec2 _grabbedAt, _placedAt;           // the finger and the content when the drag began
    Vec2 _placeBefore;                    // of the content, in the frame before
};

}  // namespace platform
