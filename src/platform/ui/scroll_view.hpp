// A window onto content that is larger than itself.
#pragma once

#include "platform/ui/rectangle.hpp"

namespace platform {

class ScrollView : public Component {
public:
    using Needs = UiRectangle;

    Handle<UiRectangle> Content;
    Vec2 Velocity;                    // of the content, a second; it glides on until it slows down or comes to its edge
    float DecelerationRate = 0.135f;  // the share of the velocity that is left after a second

    void StopMovement() { Velocity = {}; }

    // Which part of the content is seen: from 0 at its left or lower edge to 1 at the opposite one.
    float HorizontalPosition() const { return Position(&Vec2::x); }
    void SetHorizontalPosition(float position) { MoveTo(&Vec2::x, position); }
    float VerticalPosition() const { return Position(&Vec2::y); }
    void SetVerticalPosition(float position) { MoveTo(&Vec2::y, position); }

    void EachFrameLate() override;

    static void Members(auto& self, auto&& v) { v("Content", self.Content), v("DecelerationRate", self.DecelerationRate); }

private:
    struct Area {
        Vec2 Min, Max;
    };
    // Both in the space of the view.
    Area ViewArea() const;
    Area ContentArea() const;
    float Position(float Vec2::*axis) const;
    void MoveTo(float Vec2::*axis, float position);
};

}  // namespace platform
