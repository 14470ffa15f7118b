// Finding objects in a tree, and turning them smoothly.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"

namespace Dorrik {

class TransformHelper {
public:
    // The first child of that name, else the first one further below; null without any. The name may be a path, "Body/Title".
    static platform::Transform* FindChild(const platform::Transform& parentTF, std::string_view childName);
    // Goes the given share of the way from where the object looks to the direction.
    static void LookAtTarget(platform::Transform* transform, platform::Vec3 targetDir, float rotationSpeed);
    // "Root/Body/Title"; empty for a missing object.
    static std::string GetHierarchy(const platform::Transform* trans);
    // The whole tree, parents first and the last child's branch before the others.
    static std::vector<platform::Transform*> WalkTransform(platform::Transform& root);
};

class TransformExtend {
public:
    // Called every frame, the object closes that share of the remaining angle each time. It turns about X or Y.
    static void SmoothLookAt(platform::Transform& trans, platform::Vec3 lookDir, platform::Axis axis, float speed);
    // Angles that interpolate well: a pitch from -90 to 90, the others from -180 to 180.
    static platform::Vec3 WrapEulerForRotate(platform::Vec3 euler);
    static float WrapAngle180(float angle);
};

// Spins its object.
class RotateObject : public platform::Component {
public:
    float Speed = 10;  // degrees a second
    platform::Vec3 Forward{0, 0, 1};

    // Seconds for a full turn.
    float GetLapUseTime() const;

    void WhenEnabled() override;
    void EachFrame() override;
    static void Members(auto& self, auto&& v) { v("Speed", self.Speed), v("Forward", self.Forward); }
};

}  // namespace Dorrik
