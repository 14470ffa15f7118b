// A flat shape on an object that the pointer can hit.
#pragma once

#include <vector>

#include "platform/scene/scene.hpp"

namespace platform {

class PolygonCollider : public Component {
public:
    std::vector<Vec2> Points;  // its corners in order, in the object's own space

    // Where its outline crosses itself, what is enclosed twice lies outside.
    bool Contains(Vec2 point) const {
        bool inside = false;
        for (std::size_t i = 0, before = Points.size() - 1; i < Points.size(); before = i++) {
            const Vec2 a = Points[i], b = Points[before];
            if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x))
                inside = !inside;
        }
        return inside;
    }

    static void Members(auto& self, auto&& v) { v("Points", self.Points); }
};

}  // namespace platform
