#include "core/scene/transform_helper.hpp"

#include <algorithm>
#include <cmath>

#include "core/values/math_util.hpp"
#include "platform/basics/approximately.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

using platform::Approximately;
using platform::Axis;
using platform::Quaternion;
using platform::SceneObject;
using platform::Transform;
using platform::Vec3;

namespace {

SceneObject* FindBelow(const SceneObject& object, std::string_view name) {
    if (SceneObject* found = object.FindChild(name)) return found;
    for (const auto& child : object.Children())
        if (SceneObject* found = FindBelow(*child, name)) return found;
    return nullptr;
}

}  // namespace

Transform* TransformHelper::FindChild(const Transform& parentTF, std::string_view childName) {
    SceneObject* const found = FindBelow(parentTF.Owner(), childName);
    return found ? &found->Transform() : nullptr;
}

void TransformHelper::LookAtTarget(Transform* transform, Vec3 targetDir, float rotationSpeed) {
    if (IsMissing(transform) || Dot(targetDir, targetDir) < 9.9999994e-11f) return;
    transform->SetRotation(
        Lerp(transform->Rotation(), Quaternion::LookingAlong(targetDir), std::clamp(rotationSpeed, 0.0f, 1.0f)));
}

std::string TransformHelper::GetHierarchy(const Transform* trans) {
    if (IsMissing(trans)) return {};
    std::string path = trans->Owner().Name;
    for (const SceneObject* above = trans->Owner().Parent(); above; above = above->Parent()) path = above->Name + "/" + path;
    return path;
}

std::vector<Transform*> TransformHelper::WalkTransform(Transform& root) {
    std::vector<Transform*> visited, waiting{&root};
    while (!waiting.empty()) {
        Transform* const next = waiting.back();
        waiting.pop_back();
        visited.push_back(next);
        for (const auto& child : next->Owner().Children()) waiting.push_back(&child->Transform());
    }
    return visited;
}

void TransformExtend::SmoothLookAt(Transform& trans, Vec3 lookDir, Axis axis, float speed) {
    const Vec3 target = WrapEulerForRotate(Quaternion::LookingAlong(lookDir).ToEuler());
    const Vec3 current = WrapEulerForRotate(trans.EulerAngles());
    speed = std::clamp(speed, 0.0f, 1.0f);
    if (axis == Axis::Y) trans.Turn({0, speed * MathUtil::CalcIncludedAngle(current.y, target.y), 0});
    if (axis == Axis::X) trans.Turn({speed * MathUtil::CalcIncludedAngle(current.x, target.x), 0, 0});
}

Vec3 TransformExtend::WrapEulerForRotate(Vec3 euler) {
    float x = MathUtil::PruneAngleTo_0_360(euler.x), y = MathUtil::PruneAngleTo_0_360(euler.y);
    const float z = MathUtil::PruneAngleTo_0_360(euler.z);
    if (90 < x && x < 270) {  // past the vertical: the same view from the other side
        x = 180 - x;
        y = MathUtil::PruneAngleTo_0_360(y + 180);
    } else if (x >= 270) {
        x -= 360;
    }
    return {x, WrapAngle180(y), Approximately(std::abs(x), 90) ? 0 : WrapAngle180(z)};
}

float TransformExtend::WrapAngle180(float angle) {
    return -180 < angle && angle <= 180 ? angle : angle - std::floor((angle + 180) / 360) * 360;
}

float RotateObject::GetLapUseTime() const { return Speed == 0 ? std::numeric_limits<float>::max() : 360 / Speed; }

void RotateObject::WhenEnabled() { Owner().Transform().SetLocalRotation(Quaternion::FromEuler({0, 0, -90})); }

void RotateObject::EachFrame() {
    Owner().Transform().Turn(Forward * (Speed * static_cast<float>(platform::World::Current().Clock.DeltaTime)));
}

static const platform::RegisterComponents<RotateObject> registered;

}  // namespace Dorrik
