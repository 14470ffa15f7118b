// An object's body: how it moves under forces.
#pragma once

#include <cstdint>

#include "platform/basics/enums.hpp"
#include "platform/scene/scene.hpp"

namespace platform {

// What is shown between two fixed steps.
enum class BodyInterpolation : std::int32_t { None, Interpolate, Extrapolate };
template <>
struct EnumInfo<BodyInterpolation> : PlainEnumInfo<BodyInterpolation> {};

// Along which axes it doesn't move or turn: one bit each.
enum class BodyConstraints : std::int32_t { None = 0, Position = 0b000111, Rotation = 0b111000, All = 0b111111 };
template <>
struct EnumInfo<BodyConstraints> : PlainEnumInfo<BodyConstraints> {};

enum class CollisionDetection : std::int32_t { Discrete, Continuous };
template <>
struct EnumInfo<CollisionDetection> : PlainEnumInfo<CollisionDetection> {};

class PhysicsBody : public Component {
public:
    float Mass = 1;
    float Drag = 0;
    float AngularDrag = 0.05f;
    Vec3 Velocity;             // a second
    Vec3 AngularVelocity;      // in radians a second
    Vec3 CenterOfMass;         // in the object's own space
    bool IsKinematic = false;  // moved by code, not by forces
    bool UseGravity = true;
    bool DetectCollisions = true;
    BodyInterpolation Interpolation{};
    BodyConstraints Constraints{};
    CollisionDetection CollisionDetectionMode{};

    bool FreezeRotation() const {
        return (static_cast<std::int32_t>(Constraints) & static_cast<std::int32_t>(BodyConstraints::Rotation)) ==
               static_cast<std::int32_t>(BodyConstraints::Rotation);
    }
    Vec3 WorldCenterOfMass() const { return Owner().Transform().ToWorld(CenterOfMass); }

    static void Members(auto& self, auto&& v) {
        v("Mass", self.Mass), v("Drag", self.Drag), v("AngularDrag", self.AngularDrag), v("Velocity", self.Velocity);
        v("AngularVelocity", self.AngularVelocity), v("CenterOfMass", self.CenterOfMass), v("IsKinematic", self.IsKinematic);
        v("UseGravity", self.UseGravity), v("DetectCollisions", self.DetectCollisions), v("Interpolation", self.Interpolation);
        v("Constraints", self.Constraints), v("CollisionDetectionMode", self.CollisionDetectionMode);
    }
};

}  // namespace platform
