// A window onto content that is larger than itself.
#pragma once

#include "platform/ui/rectangle.hpp"

namespace platform {

class ScrollView : public Component {
public:
    using Needs = UiRectangle;

    Handle<UiRectangle> Content;
    Vec2 Velocity;                     // of the content, a second; it glides on until it slows down or comes to its edge
    float DecelerationRate = 0.135f;  // the share of the velocity that is left after a second

    void StopMovement() { Velocity = {}; }

    void EachFrameLate() override;

    static void Members(auto& self, auto&& v) { v("Content", self.Content), v("DecelerationRate", self.DecelerationRate); }
};

}  // namespace platform
