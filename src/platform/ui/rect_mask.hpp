// Hides what its object's children show outside of its rectangle, and keeps the pointer from it.
#pragma once

#include "platform/ui/hits.hpp"
#include "platform/ui/rectangle.hpp"

namespace platform {

class RectMask : public Component, public HitFilter {
public:
    using Needs = UiRectangle;

    Vec4 Padding;  // how much smaller than the rectangle the window is: left, bottom, right, top

    // In the space of its object.
    Rect Window() const {
        const Rect area = static_cast<const UiRectangle&>(Owner().Transform()).Area();
        return {area.x + Padding.x, area.y + Padding.y, area.width - Padding.x - Padding.z, area.height - Padding.y - Padding.w};
    }

    bool AcceptsHit(Vec2 screenPoint, const Camera* camera) const override {
        return Contains(Window(), static_cast<const UiRectangle&>(Owner().Transform()).FromScreen(screenPoint, camera));
    }

    static void Members(auto& self, auto&& v) { v("Padding", self.Padding); }
};

}  // namespace platform
