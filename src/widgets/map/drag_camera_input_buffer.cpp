/*
 * Smooths the movement of a finger, not a position: a spring pulls the cached delta towards the
 * latest movement, or towards zero after release. Gesture phases set the finger's status, which
 * decides whether the output calls the action and whether it must advance the spring itself. The
 * velocity is kept for each axis between the steps.
 */
#include "widgets/map/drag_camera_input_buffer.hpp"

#include <algorithm>

#include "platform/scene/world.hpp"

namespace Dorrik {

namespace {

// A critically damped spring: there as fast as it can be without swinging.
float Spring(float current, float target, float& velocity, float smoothTime) {
    const auto dt = static_cast<float>(platform::World::Current().Clock.DeltaTime);
    // The lower bound keeps a smooth time of zero from dividing by zero.
    const float omega = 2 / std::max(smoothTime, 1e-4f);
    const float x = omega * dt;
    // Comes close to exp(-x) without calling it. From 0 to 10 with smooth time 0.1 and a frame of
    // 0.02, omega is 20, x is 0.4 and decay about 0.67, so the first step gives about 0.62.
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float change = current - target;
    const float k = (velocity + omega * change) * dt;
    velocity = (velocity - omega * k) * decay;
    const float out = (current - change) + (change + k) * decay;
    // As long as the target isn't passed, the result stands. Otherwise it lands on the target and
    // the velocity is dropped, so it can't swing back.
    if ((target - current > 0) != (out > target)) return out;
    velocity = 0;
    return target;
}

}  // namespace

void DragCameraInputBuffer::Setup(Vec2 followSmoothTime, Vec2 stopSmoothTime, bool ignoreSmoothWhenTouching) {
    _followSmoothTime = followSmoothTime;
    _stopSmoothTime = stopSmoothTime;
    _ignoreSmoothWhenTouching = ignoreSmoothWhenTouching;
}

void DragCameraInputBuffer::HandleDragInput(platform::GesturePhase phase, Vec2 deltaMove) {
    switch (phase) {
        case platform::GesturePhase::None: break;
        // Silences the output even while an earlier drag still glides; the cached delta stays as
        // the start for the next step.
        case platform::GesturePhase::Started: _fingerStatus = Started; break;
        case platform::GesturePhase::Updated:
            _fingerStatus = Dragging;
            CacheInputDelta(true, deltaMove.x, deltaMove.y);
            break;
        case platform::GesturePhase::Ended:
            // The glide starts from the last delta, without the speed at which that was changing.
            _currentVelocity = {};
            _fingerStatus = Released;
            break;
    }
}

void DragCameraInputBuffer::CacheInputDelta(bool touched, float deltaX, float deltaY) {
    // Both axes must be still; movement on one keeps the smoothing for both.
    if (touched && _ignoreSmoothWhenTouching && std::abs(deltaX) < 1e-4f && std::abs(deltaY) < 1e-4f) {
        _cacheSmoothDelta = _currentVelocity = {};
        return;
    }
    const Vec2 target = touched ? Vec2{deltaX, deltaY} : Vec2{};
    const Vec2 time = touched ? _followSmoothTime : _stopSmoothTime;
    _cacheSmoothDelta.x = Spring(_cacheSmoothDelta.x, target.x, _currentVelocity.x, time.x);
    _cacheSmoothDelta.y = Spring(_cacheSmoothDelta.y, target.y, _currentVelocity.y, time.y);
}

void DragCameraInputBuffer::OutputBufferInput(const std::function<void(float x, float y)>& action) {
    if (_fingerStatus != Dragging && _fingerStatus != Released) return;
    // While dragging, the updates advance the spring. After release none come, so it is done here.
    if (_fingerStatus == Released) CacheInputDelta(false, 0, 0);
    action(_cacheSmoothDelta.x, _cacheSmoothDelta.y);
}

void DragCameraInputBuffer::Clear() {
    _fingerStatus = Idle;
    _currentVelocity = _cacheSmoothDelta = {};
}

}  // namespace Dorrik
