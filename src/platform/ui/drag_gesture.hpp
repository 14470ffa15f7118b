// A finger that drags something which is no widget, such as the map.
#pragma once

#include "platform/basics/delegate.hpp"
#include "platform/scene/scene.hpp"

namespace platform {

enum class GesturePhase { None, Started, Updated, Ended };

// Follows the first finger on the screen while it is enabled.
class DragGesture : public Component {
public:
    // Called when the finger comes down, in each frame while it stays there, also when it rests, and when it is gone.
    Event<const DragGesture&> Changed;

    GesturePhase Phase() const { return _phase; }
    // Since the last call, in pixels of the screen.
    Vec2 Movement() const { return _movement; }

    void EachFrame() override;
    void WhenDisabled() override;

private:
    bool IsDragging() const { return _phase == GesturePhase::Started || _phase == GesturePhase::Updated; }
    void Tell(GesturePhase phase, Vec2 movement);

    GesturePhase _phase = GesturePhase::None;
    Vec2 _position, _movement;
};

}  // namespace platform
