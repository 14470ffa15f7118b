/*
 * Decides whether a newly set value differs enough from the stored one to count as a change.
 * SetValue in the header asks IsValueDifferent first, and on false it neither stores the value nor
 * tells the handlers. The comparison is with the stored value, so small steps add up until one
 * gets through. The detail functions serve the exact comparison and the conversion to text.
 */
#include "ui/property.hpp"

#include <cmath>
#include <variant>

#include "platform/basics/approximately.hpp"

namespace Dorrik::UIBinding {

using platform::Color;
using platform::Quaternion;
using platform::Vec2;
using platform::Vec3;
using platform::Vec4;

namespace {

// Of a squared distance; one that is no number is far too.
bool IsFar(float square) { return !(square < 1e-5f * 1e-5f); }

constexpr float Square(float number) { return number * number; }

}  // namespace

bool FloatProperty::IsValueDifferent(const float& value) const { return !platform::Approximately(Value, value); }

// Both are narrowed to float first, so 16777217 set over 16777216 compares as the same number.
bool DoubleProperty::IsValueDifferent(const double& value) const {
    return !platform::Approximately(static_cast<float>(Value), static_cast<float>(value));
}

bool ColorProperty::IsValueDifferent(const Color& value) const {
    return IsFar(Square(Value.r - value.r) + Square(Value.g - value.g) + Square(Value.b - value.b) + Square(Value.a - value.a));
}

bool Vector2Property::IsValueDifferent(const Vec2& value) const {
    return IsFar(Square(Value.x - value.x) + Square(Value.y - value.y));
}

bool Vector3Property::IsValueDifferent(const Vec3& value) const {
    return IsFar(Square(Value.x - value.x) + Square(Value.y - value.y) + Square(Value.z - value.z));
}

bool Vector4Property::IsValueDifferent(const Vec4& value) const {
    return IsFar(Square(Value.x - value.x) + Square(Value.y - value.y) + Square(Value.z - value.z) + Square(Value.w - value.w));
}

// The dot product of two unit quaternions is the cosine of half the angle between them, so turns
// of less than about 0.16 degrees are ignored.
bool QuaternionProperty::IsValueDifferent(const Quaternion& value) const {
    return !(Value.x * value.x + Value.y * value.y + Value.z * value.z + Value.w * value.w > 0.999999f);
}

namespace detail {

std::optional<std::string> TextOf(const platform::Value& value) {
    return value.Is<std::string>() || value.ToDouble() ? std::optional(value.ToText()) : std::nullopt;
}

bool IsSame(Color a, Color b) { return IsSame(a.r, b.r) && IsSame(a.g, b.g) && IsSame(a.b, b.b) && IsSame(a.a, b.a); }

bool IsSame(Quaternion a, Quaternion b) { return IsSame(a.x, b.x) && IsSame(a.y, b.y) && IsSame(a.z, b.z) && IsSame(a.w, b.w); }

// The held types are compared first, since std::get<T> would throw on another one. Values held as
// different types are therefore not the same, even if they convert to equal numbers.
bool IsSame(const platform::Value& a, const platform::Value& b) {
    if (a.Held().index() != b.Held().index()) return false;
    return std::visit([&]<class T>(const T& held) { return IsSame(held, std::get<T>(b.Held())) || a == b; }, a.Held());
}

}  // namespace detail

}  // namespace Dorrik::UIBinding
