// What the pointer hits: from a point on the screen to the object there.
#pragma once

#include "platform/ui/handlers.hpp"

namespace platform {

// A component that is this too is asked for each point on its object and on everything below that: it can refuse the hit.
class HitFilter {
public:
    virtual ~HitFilter() = default;
    // The camera is that of the canvas, which may have none.
    virtual bool AcceptsHit(Vec2 screenPoint, const Camera* camera) const = 0;
};

// The lower and left border belong to the area.
constexpr bool Contains(const Rect& area, Vec2 point) {
    return area.x <= point.x && point.x < area.x + area.width && area.y <= point.y && point.y < area.y + area.height;
}

struct Hit {
    SceneObject* Object = nullptr;  // null beside everything
    platform::Camera* Camera = nullptr;
};
// The topmost drawn graphic that takes hits, has the point in its rectangle and is refused by nothing.
Hit HitAt(Vec2 screenPoint);

// Ui::Press and Ui::Release with what is there.
void PressAt(Vec2 screenPoint, PointerButton button = PointerButton::Left, int finger = 0);
void ReleaseAt(Vec2 screenPoint, PointerButton button = PointerButton::Left, int finger = 0);

}  // namespace platform
