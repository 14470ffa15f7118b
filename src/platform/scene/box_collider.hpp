// A box on an object that the pointer and other bodies can hit.
#pragma once

#include "platform/scene/scene.hpp"

namespace platform {

class BoxCollider : public Component {
public:
    Vec3 Center;  // both in the object's own space
    Vec3 Size{1, 1, 1};
    static void Members(auto& self, auto&& v) { v("Center", self.Center), v("Size", self.Size); }
};

}  // namespace platform
