#include "platform/ui/scroll_view.hpp"

#include <algorithm>
#include <cmath>

#include "platform/world.hpp"

namespace platform {

namespace {

// How far the content may go on one axis: neither of its edges comes inside the view. Content that fits doesn't move.
float Limited(float way, float viewMin, float viewMax, float contentMin, float contentMax) {
    if (contentMax - contentMin <= viewMax - viewMin) return 0;
    return std::clamp(way, std::min(viewMax - contentMax, 0.0f), std::max(viewMin - contentMin, 0.0f));
}

}  // namespace

void ScrollView::EachFrameLate() {
    if (Velocity == Vec2{} || !Content) return;
    const auto seconds = static_cast<float>(World::Current().Clock.UnscaledDeltaTime);
    const auto& view = static_cast<const UiRectangle&>(Owner().Transform());
    const auto corners = Content->WorldCorners();
    const Vec3 contentMin = view.ToLocal(corners[0]), contentMax = view.ToLocal(corners[2]);
    const Vec2 min = Vec2{} - view.Size() * view.Pivot(), max = min + view.Size(), way = Velocity * seconds;
    const Vec2 moved{Limited(way.x, min.x, max.x, contentMin.x, contentMax.x),
                     Limited(way.y, min.y, max.y, contentMin.y, contentMax.y)};
    Content->SetAnchoredPosition(Content->AnchoredPosition() + moved);

    const float left = std::pow(DecelerationRate, seconds);
    const auto slowed = [&](float velocity, bool free) { return free && std::abs(velocity * left) >= 1 ? velocity * left : 0; };
    Velocity = {slowed(Velocity.x, moved.x == way.x), slowed(Velocity.y, moved.y == way.y)};
}

}  // namespace platform
