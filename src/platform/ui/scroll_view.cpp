#include "platform/ui/scroll_view.hpp"

#include <algorithm>
#include <cmath>

#include "platform/scene/world.hpp"

namespace platform {

namespace {

// How far the content may go on one axis: neither of its edges comes inside the view. Content that fits doesn't move.
float Limited(float way, float viewMin, float viewMax, float contentMin, float contentMax) {
    if (contentMax - contentMin <= viewMax - viewMin) return 0;
    return std::clamp(way, std::min(viewMax - contentMax, 0.0f), std::max(viewMin - contentMin, 0.0f));
}

}  // namespace

ScrollView::Area ScrollView::AreaOf(const UiRectangle& rectangle) const {
    const auto corners = rectangle.WorldCorners();
    const Vec3 min = Owner().Transform().ToLocal(corners[0]), max = Owner().Transform().ToLocal(corners[2]);
    return {{min.x, min.y}, {max.x, max.y}};
}

float ScrollView::Position(float Vec2::*axis) const {
    if (!Content) return 0;
    const Area view = ViewArea(), content = ContentArea();
    const float hidden = (content.Max - content.Min).*axis - (view.Max - view.Min).*axis, passed = (view.Min - content.Min).*axis;
    return hidden > 0 ? passed / hidden : passed > 0 ? 1.0f : 0.0f;
}

void ScrollView::MoveTo(float Vec2::*axis, float position) {
    if (!Content) return;
    const Area view = ViewArea(), content = ContentArea();
    const float hidden = (content.Max - content.Min).*axis - (view.Max - view.Min).*axis;
    Vec2 anchored = Content->AnchoredPosition();
    anchored.*axis += (view.Min - content.Min).*axis - (hidden > 0 ? position : Content->Pivot().*axis) * hidden;
    Content->SetAnchoredPosition(anchored);
}

Vec2 ScrollView::PointOf(const PointerEvent& event) const {
    return static_cast<const UiRectangle&>(Owner().Transform()).FromScreen(event.Position, event.Camera.Get());
}

Vec2 ScrollView::MoveBy(Vec2 way) {
    const Area view = ViewArea(), content = ContentArea();
    const Vec2 moved{Limited(way.x, view.Min.x, view.Max.x, content.Min.x, content.Max.x),
                     Limited(way.y, view.Min.y, view.Max.y, content.Min.y, content.Max.y)};
    Content->SetAnchoredPosition(Content->AnchoredPosition() + moved);
    return moved;
}

void ScrollView::WhenDragBegins(const PointerEvent& event) {
    if (event.Button != PointerButton::Left || !Content) return;
    StopMovement();
    _follows = true;
    _grabbedAt = PointOf(event);
    _placedAt = _placeBefore = Content->AnchoredPosition();
}

void ScrollView::WhenDragged(const PointerEvent& event) {
    if (!_follows || !Content) return;
    const Vec2 way = _placedAt + PointOf(event) - _grabbedAt - Content->AnchoredPosition();
    MoveBy({Horizontal ? way.x : 0, Vertical ? way.y : 0});
}

void ScrollView::EachFrameLate() {
    if (!Content || (!_follows && Velocity == Vec2{})) return;
    const auto seconds = static_cast<float>(World::Current().Clock.UnscaledDeltaTime);
    if (_follows) {  // it glides on as fast as the finger was when it let go
        const Vec2 place = Content->AnchoredPosition();
        if (seconds > 0) Velocity = (place - _placeBefore) * (1 / seconds);
        _placeBefore = place;
        return;
    }
    const Vec2 way = Velocity * seconds, moved = MoveBy(way);
    const float left = std::pow(DecelerationRate, seconds);
    const auto slowed = [&](float velocity, bool free) { return free && std::abs(velocity * left) >= 1 ? velocity * left : 0; };
    Velocity = {slowed(Velocity.x, moved.x == way.x), slowed(Velocity.y, moved.y == way.y)};
}

}  // namespace platform
