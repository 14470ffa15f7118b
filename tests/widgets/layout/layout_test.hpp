// Groups with children whose sizes are given.
#pragma once

#include <vector>

#include "platform/ui/layout.hpp"
#include "support/game_test.hpp"

// From the upper or left edge of the parent.
struct Span {
    float Start, Size;
    bool operator==(const Span&) const = default;
};
inline void PrintTo(const Span& span, std::ostream* out) { *out << span.Start << " + " << span.Size; }

class LayoutTest : public GameTest {
protected:
    using Axis = platform::LayoutAxis;

    template <class Group>
    Group& Add(platform::Vec2 size) {
        Group& group = World.Create("group").Add<Group>();
        group.Rectangle().SetSize(size);
        return group;
    }
    // Wants that much, and is as large by itself.
    platform::UiRectangle& AddChild(platform::LayoutGroup& group, platform::Vec2 size, float minShare = 1) {
        platform::SceneObject& object = World.Create("child", &group.Owner());
        auto& element = object.Add<platform::LayoutElement>();
        auto& rectangle = object.Add<platform::UiRectangle>();
        rectangle.SetSize(size);
        // minShare lowers the first value below the wanted size: a width of 100 with a share of
        // 0.5 gives 50 and 100. With the default of 1 the two are equal.
        element.Width = {size.x * minShare, size.x, -1};
        element.Height = {size.y * minShare, size.y, -1};
        return rectangle;
    }
    // Marks the group and runs one frame first, because the places are stale until a layout has
    // run. The spans come in the order of the children.
    std::vector<Span> Places(const platform::LayoutGroup& group, Axis axis) {
        platform::MarkForLayout(group.Owner());
        RunFrames(1);
        const platform::Rect around = group.Rectangle().Area();
        std::vector<Span> places;
        for (const auto& object : group.Owner().Children()) {
            // The cast is unchecked: the children must have a UiRectangle as their transform, as
            // those made by AddChild do.
            const auto& child = static_cast<const platform::UiRectangle&>(object->Transform());
            const platform::Rect area = child.Area();
            const platform::Vec3 at = child.LocalPosition();
            // The position is that of the pivot and the area lies around it, so their sum is an
            // edge. Upwards is positive, but Span counts down from the upper edge: with the
            // parent's upper edge at 200 and the child's at 119, Start is 81.
            if (axis == Axis::Horizontal) places.push_back({at.x + area.x - around.x, area.width});
            else places.push_back({around.y + around.height - (at.y + area.y + area.height), area.height});
        }
        return places;
    }
};
