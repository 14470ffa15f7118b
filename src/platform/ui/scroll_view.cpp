/*
 * Moves the content by dragging, gliding or on request, and holds it within the view. The methods
 * build on FitOn, which tells how much longer the content is than the view and how far the
 * content's lower end lies before the view's. A drag notes where finger and content began, and
 * EachFrameLate takes the velocity from the content's movement, to glide on with it once the drag
 * is over. It also asks for Rebuild, which brings back content that is out of range. FitOn needs
 * Content, so its callers check that first.
 */
#include "platform/ui/scroll_view.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/scene/world.hpp"

namespace platform {

ScrollView::Fit ScrollView::FitOn(float Vec2::*axis) const {
    // In the space of the view, from there down: while a page opens, what is above may have no size yet.
    const auto span = [&](const UiRectangle& rectangle) {
        Affine toView;
        for (const SceneObject* object = &rectangle.Owner(); object && object != &Owner(); object = object->Parent()) {
            const Transform& place = object->Transform();
            toView = Affine::Of(place.LocalPosition(), place.LocalRotation(), place.LocalScale()) * toView;
        }
        const Rect area = rectangle.Area();
        const Vec3 a = toView.Point({area.x, area.y, 0}), b = toView.Point({area.x + area.width, area.y + area.height, 0});
        // The braces make minmax return values; with two plain arguments it would return
        // references to temporaries.
        return std::minmax({Vec2{a.x, a.y}.*axis, Vec2{b.x, b.y}.*axis});
    };
    const auto [viewMin, viewMax] = span(ViewRectangle());
    const auto [min, max] = span(*Content);
    // A view from -50 to 50 and content from -100 to 200 give 200 hidden and 50 passed, which is
    // position 0.25.
    return {(max - min) - (viewMax - viewMin), viewMin - min};
}

float ScrollView::Position(float Vec2::*axis) const {
    if (!Content) return 0;
    const auto [hidden, passed] = FitOn(axis);
    return hidden > 0 ? passed / hidden : passed > 0 ? 1.0f : 0.0f;
}

void ScrollView::MoveTo(float Vec2::*axis, float position) {
    if (!Content) return;
    const auto [hidden, passed] = FitOn(axis);
    Vec2 anchored = Content->AnchoredPosition();
    // Moving the content up by some way lowers passed by as much. Content that fits has no
    // position to scroll to, so its pivot decides where it rests.
    anchored.*axis += passed - (hidden > 0 ? position : Content->Pivot().*axis) * hidden;
    Content->SetAnchoredPosition(anchored);
}

Vec2 ScrollView::PointOf(const PointerEvent& event) const {
    return static_cast<const UiRectangle&>(Owner().Transform()).FromScreen(event.Position, event.Camera.Get());
}

float ScrollView::Limited(float Vec2::*axis, float way) const {
    const auto [hidden, passed] = FitOn(axis);
    // Keeps passed between 0 and hidden: with 200 hidden and 50 passed, the way may be from -150
    // to 50. Content that fits ignores the way and goes to its resting place.
    return hidden > 0 ? std::clamp(way, passed - hidden, passed) : passed - Content->Pivot().*axis * hidden;
}

Vec2 ScrollView::MoveBy(Vec2 way) {
    const Vec2 moved{Horizontal ? Limited(&Vec2::x, way.x) : 0, Vertical ? Limited(&Vec2::y, way.y) : 0};
    Content->SetAnchoredPosition(Content->AnchoredPosition() + moved);
    return moved;
}

void ScrollView::Rebuild(RebuildStage) {
    // An axis that was just switched off is held once more, as the exchange still returns its old
    // setting.
    const bool holdsX = std::exchange(_heldX, Horizontal) || Horizontal, holdsY = std::exchange(_heldY, Vertical) || Vertical;
    if (!Content) return;
    const Vec2 moved{holdsX ? Limited(&Vec2::x, 0) : 0, holdsY ? Limited(&Vec2::y, 0) : 0};
    Content->SetAnchoredPosition(Content->AnchoredPosition() + moved);
    // This is no movement of the finger's.
    _placedAt = _placedAt + moved;
    _placeBefore = _placeBefore + moved;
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
    // Counts from where the drag began, so a finger that went past the end must come back as far
    // before the content follows.
    MoveBy(_placedAt + PointOf(event) - _grabbedAt - Content->AnchoredPosition());
}

void ScrollView::EachFrameLate() {
    Ui::Current().Ask(*this, RebuildStage::Vertices);
    if (!Content || (!_follows && Velocity == Vec2{})) return;
    const auto seconds = static_cast<float>(World::Current().Clock.UnscaledDeltaTime);
    if (_follows) {  // it glides on as fast as the finger was when it let go
        const Vec2 place = Content->AnchoredPosition();
        if (seconds > 0) Velocity = (place - _placeBefore) * (1 / seconds);
        _placeBefore = place;
        return;
    }
    const Vec2 way = Velocity * seconds, moved = MoveBy(way);
    // The rate is the share of velocity left after a second, whatever the frame rate: 0.25 leaves
    // half after 0.5 seconds.
    const float left = std::pow(DecelerationRate, seconds);
    const auto slowed = [&](float velocity, bool free) { return free && std::abs(velocity * left) >= 1 ? velocity * left : 0; };
    // An axis whose movement was cut short has reached its end or is locked, so it stops; so does
    // one slower than 1 unit per second.
    Velocity = {slowed(Velocity.x, moved.x == way.x), slowed(Velocity.y, moved.y == way.y)};
}

}  // namespace platform
