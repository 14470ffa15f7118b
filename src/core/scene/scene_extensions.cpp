/*
 * Short calls for changing transforms, searching the hierarchy and playing a clip to its end. The
 * setters for one coordinate share helpers that read all three values, replace one and write them
 * back; they return the transform so that calls can be chained. The functions that change a
 * transform throw if it is already destroyed, before they write anything. Play is a coroutine that
 * goes on frame by frame until the animation is over.
 */
#include "core/scene/scene_extensions.hpp"

#include <algorithm>

#include "core/scene/yielders.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/pattern.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik::Extensions {

using platform::Quaternion, platform::Transform, platform::Vec3;

namespace {

// A destroyed object can still be in memory, so having a reference to it proves nothing. The
// object is handed through, which lets the check stand inside a larger expression; T may be const.
template <class T>
T& Living(T& object) {
    if (object.IsDestroyed()) throw platform::NullReferenceError("The object was destroyed.");
    return object;
}

// Getter and setter are template arguments, so each property gets its own function. At (1, 2, 3),
// the value 5 for y writes (1, 5, 3).
template <Vec3 (Transform::*get)() const, void (Transform::*set)(Vec3)>
Transform& Set(Transform& transform, float Vec3::*component, float value) {
    Vec3 vector = (Living(transform).*get)();
    vector.*component = value;
    (transform.*set)(vector);
    return transform;
}

constexpr auto SetLocalPosition = Set<&Transform::LocalPosition, &Transform::SetLocalPosition>;
constexpr auto SetPosition = Set<&Transform::Position, &Transform::SetPosition>;
constexpr auto SetEulerAngles = Set<&Transform::EulerAngles, &Transform::SetEulerAngles>;
constexpr auto SetLocalScale = Set<&Transform::LocalScale, &Transform::SetLocalScale>;

// This goes by way of the rotation, so the other two angles are those that ToEuler finds. They can
// differ from the ones set earlier, since one rotation has many triples of angles.
Transform& SetLocalEulerAngles(Transform& transform, float Vec3::*component, float value) {
    Vec3 angles = Living(transform).LocalRotation().ToEuler();
    angles.*component = value;
    transform.SetLocalRotation(Quaternion::FromEuler(angles));
    return transform;
}

}  // namespace

Transform& LocalPositionX(Transform& transform, float value) { return SetLocalPosition(transform, &Vec3::x, value); }
Transform& LocalPositionY(Transform& transform, float value) { return SetLocalPosition(transform, &Vec3::y, value); }
Transform& LocalPositionZ(Transform& transform, float value) { return SetLocalPosition(transform, &Vec3::z, value); }
Transform& PositionX(Transform& transform, float value) { return SetPosition(transform, &Vec3::x, value); }
Transform& PositionY(Transform& transform, float value) { return SetPosition(transform, &Vec3::y, value); }
Transform& PositionZ(Transform& transform, float value) { return SetPosition(transform, &Vec3::z, value); }
Transform& EulerAnglesX(Transform& transform, float value) { return SetEulerAngles(transform, &Vec3::x, value); }
Transform& EulerAnglesY(Transform& transform, float value) { return SetEulerAngles(transform, &Vec3::y, value); }
Transform& EulerAnglesZ(Transform& transform, float value) { return SetEulerAngles(transform, &Vec3::z, value); }
Transform& LocalEulerAnglesX(Transform& transform, float value) { return SetLocalEulerAngles(transform, &Vec3::x, value); }
Transform& LocalEulerAnglesY(Transform& transform, float value) { return SetLocalEulerAngles(transform, &Vec3::y, value); }
Transform& LocalEulerAnglesZ(Transform& transform, float value) { return SetLocalEulerAngles(transform, &Vec3::z, value); }
Transform& LocalScaleX(Transform& transform, float value) { return SetLocalScale(transform, &Vec3::x, value); }
Transform& LocalScaleY(Transform& transform, float value) { return SetLocalScale(transform, &Vec3::y, value); }
Transform& LocalScaleZ(Transform& transform, float value) { return SetLocalScale(transform, &Vec3::z, value); }

Transform& LocalIdentity(Transform& transform) {
    Living(transform).SetLocalPosition({});
    transform.SetLocalRotation(Quaternion::Identity());
    transform.SetLocalScale({1, 1, 1});
    return transform;
}

void CopyDataFromTrans(Transform& selfTrans, const Transform& fromTrans) {
    // Both objects are checked before the first write, so a destroyed source leaves the target as
    // it was. The values are local: under different parents the two can end up in different
    // places.
    Living(selfTrans).SetLocalPosition(Living(fromTrans).LocalPosition());
    selfTrans.SetLocalRotation(fromTrans.LocalRotation());
    selfTrans.SetLocalScale(fromTrans.LocalScale());
}

void Matrix4x4(Transform& transform, const platform::Affine& matrix4X4) {
    // The scale is set relative to the parent, but rotation and position in world space. Under a
    // parent scaled by 2, a matrix scale of 3 shows as 6.
    Living(transform).SetLocalScale(matrix4X4.Scale());
    transform.SetRotation(matrix4X4.Rotation());
    transform.SetPosition(matrix4X4.Position());
}

Vec3 GetPosition(const platform::Affine& matrix4X4) { return matrix4X4.Position(); }

Transform* FindChildByPath(const Transform& selfTrans, std::string path) {
    // Both "Body.Title" and "Body/Title" work; a name that has a dot of its own can't be reached
    // this way.
    std::ranges::replace(path, '.', '/');
    const platform::SceneObject* child = Living(selfTrans).Owner().FindChild(path);
    return child ? &child->Transform() : nullptr;
}

std::vector<Transform*> Find(const Transform& transform, std::string_view regex) {
    const platform::Pattern pattern(regex);
    std::vector<Transform*> found;
    // The search doesn't go down to the children of these.
    for (const auto& child : Living(transform).Owner().Children())
        if (pattern.IsFoundIn(child->Name)) found.push_back(&child->Transform());
    return found;
}

Transform* FindFirst(const Transform& transform, std::string_view regex) {
    const platform::Pattern pattern(regex);
    for (const auto& child : Living(transform).Owner().Children())
        if (pattern.IsFoundIn(child->Name)) return &child->Transform();
    return nullptr;
}

std::string GetDisplayHierarchy(const Transform* transform) {
    if (!transform || transform->IsDestroyed()) return "null";
    std::string names = transform->Owner().Name;
    // Each name goes in front of the others, so the topmost object comes first.
    for (const auto* above = transform->Owner().Parent(); above; above = above->Parent()) names = above->Name + '\\' + names;
    return names;
}

std::array<Vec3, 8> GetCorner(const platform::Bounds& bounds) {
    const Vec3 min = bounds.Min(), max = bounds.Max(), size = bounds.Size;
    // First come the two extremes, then the rest of the bottom, then the rest of the top. For a
    // box from (0, 0, 0) to (2, 4, 6), the third corner is (2, 0, 0) and the last is (0, 4, 0).
    return {max,
            min,
            min + Vec3{size.x, 0, 0},
            min + Vec3{0, 0, size.z},
            min + Vec3{size.x, 0, size.z},
            max - Vec3{size.x, 0, 0},
            max - Vec3{0, 0, size.z},
            max - Vec3{size.x, 0, size.z}};
}

void GetCorner(const platform::Bounds& bounds, std::span<Vec3> corners) {
    const auto all = GetCorner(bounds);
    // A short array is filled as far as it goes before the exception; in a longer one, the places
    // after the eighth stay as they were.
    std::copy_n(all.begin(), std::min(all.size(), corners.size()), corners.begin());
    if (corners.size() < all.size()) throw platform::IndexOutOfRangeError("The array has no place for eight corners.");
}

platform::Routine Play(platform::Handle<platform::AnimationPlayer> animation, std::string clipName, bool useTimeScale,
                       std::function<void()> onComplete) {
    // Whoever destroys the player ends the wait too.
    const auto player = [&]() -> platform::AnimationPlayer& {
        if (!animation) throw platform::NullReferenceError("There is no animation player.");
        return *animation;
    };
    player().Play(clipName);
    if (useTimeScale) {
        while (player().IsPlaying()) co_yield Yielders::EndOfFrame();
    } else {
        // Here the clip is moved by hand along the unscaled clock, so it doesn't depend on the
        // speed of game time.
        platform::AnimationClip* const clip = player().Find(clipName);
        if (!clip) throw platform::NullReferenceError("There is no clip named " + clipName + ".");
        // A reference, so that each pass reads the current time; with a copy, progress would stay
        // at 0.
        const double& now = platform::World::Current().Clock.UnscaledTime;
        double start = now;
        for (bool playing = true; playing;) {
            const auto progress = static_cast<float>(now - start);
            // Half a second into a clip of 2 seconds gives 0.25.
            clip->NormalizedTime = progress / clip->Length;
            player().Sample();
            if (progress >= clip->Length) {
                // A clip that loops starts over from 0 and stays in here, so onComplete isn't
                // reached. Any other was sampled at or just past its end before the loop stops.
                playing = clip->Loops;
                start = now;
            }
            co_yield Yielders::EndOfFrame();
        }
    }
    // With either clock, one more frame passes before the callback, which may be empty.
    co_yield platform::NextFrame();
    if (onComplete) onComplete();
}

}  // namespace Dorrik::Extensions
