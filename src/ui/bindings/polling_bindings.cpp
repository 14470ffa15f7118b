/*
 * Reads and writes the position, rotation and scale of the binding's own object, in local or world
 * space. The polling base calls GetValue to notice a change, and once more after
 * ApplyNewPollingValue, so that the next frame is compared with what the transform really holds.
 * IsMoved decides which differences count as a change.
 */
#include "ui/bindings/polling_bindings.hpp"

#include "platform/scene/component_registry.hpp"

namespace Dorrik::UIBinding {

using platform::Vec2;
using platform::Vec3;

namespace detail {

// Squared, so that IsMoved needs no root: a way of (3e-6, 4e-6) is 5e-6 long, its square 2.5e-11
// lies below 1e-10, and the value counts as unchanged.
static constexpr float nearSquare = 1e-5f * 1e-5f;

bool IsMoved(Vec2 from, Vec2 to) {
    const Vec2 way = from - to;
    // Negated rather than written with >=, so that a NaN, which fails the comparison, counts as
    // moved.
    return !(way.x * way.x + way.y * way.y < nearSquare);
}
bool IsMoved(Vec3 from, Vec3 to) { return !(Dot(from - to, from - to) < nearSquare); }

}  // namespace detail

static Vec3 Scaled(Vec3 value, Vec3 scale) { return {value.x * scale.x, value.y * scale.y, value.z * scale.z}; }

Vec3 PositionBinding::GetValue() {
    const platform::Transform& transform = Owner().Transform();
    return Space == ::Dorrik::UIBinding::Space::Self ? transform.LocalPosition() : transform.Position();
}

void PositionBinding::ApplyNewPollingValue(Vec3 value) {
    // Scale comes before Offset: a coordinate of 2 with Scale 3 and Offset 1 becomes 7, not 9.
    const Vec3 position = Scaled(value, Scale) + Offset;
    if (Space == ::Dorrik::UIBinding::Space::Self) Owner().Transform().SetLocalPosition(position);
    else Owner().Transform().SetPosition(position);
}

void LocalPositionBinding::ApplyNewPollingValue(Vec3 value) {
    Owner().Transform().SetLocalPosition(Scaled(value, Scale) + Offset);
}

Vec3 RotationBinding::GetValue() {
    const platform::Transform& transform = Owner().Transform();
    return Space == ::Dorrik::UIBinding::Space::Self ? transform.LocalRotation().ToEuler() : transform.EulerAngles();
}

// One rotation can be written as several sets of angles, so GetValue may return others than those
// set here. The base reads them back after this call and doesn't take that difference for a
// change.
void RotationBinding::ApplyNewPollingValue(Vec3 value) {
    if (Space == ::Dorrik::UIBinding::Space::Self) Owner().Transform().SetLocalRotation(platform::Quaternion::FromEuler(value));
    else Owner().Transform().SetEulerAngles(value);
}

void ScaleBinding::ApplyNewPollingValue(Vec3 value) { Owner().Transform().SetLocalScale(Scaled(value, Scale)); }

static const platform::RegisterComponents<PositionBinding, LocalPositionBinding, RotationBinding, LocalRotationBinding,
                                          ScaleBinding>
    registered;

}  // namespace Dorrik::UIBinding
