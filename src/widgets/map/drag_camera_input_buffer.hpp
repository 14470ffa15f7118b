// Lets the camera follow a dragging finger smoothly, and glide to a stop after it.
#pragma once

#include <cmath>
#include <cstdint>
#include <functional>

#include "platform/ui/drag_gesture.hpp"

namespace Dorrik {

class DragCameraInputBuffer {
public:
    using Vec2 = platform::Vec2;

    // The times, for each axis in seconds, are how long the camera takes to catch up with the finger and to come to rest. With the
    // last setting it stops at once under a finger that holds still.
    void Setup(Vec2 followSmoothTime, Vec2 stopSmoothTime, bool ignoreSmoothWhenTouching);

    // To be given to DragGesture::Changed.
    void OnDragGesture(const platform::DragGesture& gesture) { HandleDragInput(gesture.Phase(), gesture.Movement()); }
    void HandleDragInput(platform::GesturePhase phase, Vec2 deltaMove);
    // One step of the smoothing, towards this movement or, untouched, towards rest.
    void CacheInputDelta(bool touched, float deltaX, float deltaY);

    // Once a frame: calls the action with the smoothed movement, from the first drag on until Clear.
    void OutputBufferInput(const std::function<void(float x, float y)>& action);
    bool HasDelta(float threshold) const {
        return std::abs(_cacheSmoothDelta.x) > threshold || std::abs(_cacheSmoothDelta.y) > threshold;
    }
    void Clear();

private:
    enum FingerStatus : std::int32_t { Idle, Started, Dragging, Released };

    Vec2 _cacheSmoothDelta;
    FingerStatus _fingerStatus = Idle;
    Vec2 _currentVelocity;
    Vec2 _followSmoothTime{0.1f, 0.1f};
    Vec2 _stopSmoothTime{0.2f, 0.2f};
    bool _ignoreSmoothWhenTouching = false;
};

}  // namespace Dorrik
