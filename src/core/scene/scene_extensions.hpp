// Short forms for common work on scene objects.
#pragma once

#include <array>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/basics/geometry.hpp"
#include "platform/scene/animation_player.hpp"
#include "platform/scene/routine.hpp"
#include "platform/scene/scene.hpp"

namespace Dorrik::Extensions {

// These set one component and keep the other two. All give the transform back, and a destroyed one is a NullReferenceError.
platform::Transform& LocalPositionX(platform::Transform& transform, float value);
platform::Transform& LocalPositionY(platform::Transform& transform, float value);
platform::Transform& LocalPositionZ(platform::Transform& transform, float value);
platform::Transform& PositionX(platform::Transform& transform, float value);
platform::Transform& PositionY(platform::Transform& transform, float value);
platform::Transform& PositionZ(platform::Transform& transform, float value);
platform::Transform& EulerAnglesX(platform::Transform& transform, float value);
platform::Transform& EulerAnglesY(platform::Transform& transform, float value);
platform::Transform& EulerAnglesZ(platform::Transform& transform, float value);
platform::Transform& LocalEulerAnglesX(platform::Transform& transform, float value);
platform::Transform& LocalEulerAnglesY(platform::Transform& transform, float value);
platform::Transform& LocalEulerAnglesZ(platform::Transform& transform, float value);
platform::Transform& LocalScaleX(platform::Transform& transform, float value);
platform::Transform& LocalScaleY(platform::Transform& transform, float value);
platform::Transform& LocalScaleZ(platform::Transform& transform, float value);

// Onto the parent: no offset, no rotation, full size.
platform::Transform& LocalIdentity(platform::Transform& transform);
// Position, rotation and scale relative to the parents.
void CopyDataFromTrans(platform::Transform& selfTrans, const platform::Transform& fromTrans);
// Takes the place in the world that the matrix tells. Its scale becomes the local one.
void Matrix4x4(platform::Transform& transform, const platform::Affine& matrix4X4);
platform::Vec3 GetPosition(const platform::Affine& matrix4X4);

// A descendant by the names on the way to it, "Body.Title" or "Body/Title"; null when there is none.
platform::Transform* FindChildByPath(const platform::Transform& selfTrans, std::string path);
// The direct children in whose names the regular expression has a match.
std::vector<platform::Transform*> Find(const platform::Transform& transform, std::string_view regex);
platform::Transform* FindFirst(const platform::Transform& transform, std::string_view regex);
// The names from the root down, with backslashes between; "null" for none.
std::string GetDisplayHierarchy(const platform::Transform* transform);

template <class T>
T& GetOrAddComponent(platform::SceneObject& obj) {
    T* const found = obj.Get<T>();
    return found ? *found : obj.Add<T>();
}

// The maximum, the minimum, the minimum moved along x, z and both, the maximum moved back along x, z and both.
std::array<platform::Vec3, 8> GetCorner(const platform::Bounds& bounds);
// Into the caller's array. One with less than eight places gets the corners that fit, then this fails.
void GetCorner(const platform::Bounds& bounds, std::span<platform::Vec3> corners);

// Plays the clip and calls back in the frame after its end, for a clip that loops never. Without the time scale it runs on real
// time, also while the game stands still.
platform::Routine Play(platform::Handle<platform::AnimationPlayer> animation, std::string clipName, bool useTimeScale,
                       std::function<void()> onComplete);

}  // namespace Dorrik::Extensions
