// Vectors, rotations, colours and transforms, in single precision as the renderer wants them.
#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

namespace platform {

// Members hands each field with its name to v. As self is deduced, the same list serves for
// reading a const vector and for filling another. A new field has to be added there too.
struct Vec2 {
    float x{}, y{};
    bool operator==(const Vec2&) const = default;
    static void Members(auto& self, auto&& v) { v("x", self.x), v("y", self.y); }
    static constexpr bool IsValueStructure = true;
};

struct Vec3 {
    float x{}, y{}, z{};
    bool operator==(const Vec3&) const = default;
    static void Members(auto& self, auto&& v) { v("x", self.x), v("y", self.y), v("z", self.z); }
    static constexpr bool IsValueStructure = true;
};

struct Vec4 {
    float x{}, y{}, z{}, w{};
    bool operator==(const Vec4&) const = default;
    static void Members(auto& self, auto&& v) { v("x", self.x), v("y", self.y), v("z", self.z), v("w", self.w); }
    static constexpr bool IsValueStructure = true;
};

constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
// Field by field, not a dot product: (2, 3) * (4, 5) is (8, 15).
constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
constexpr Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }

constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
constexpr Vec3 operator*(Vec3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// The order matters: x cross y is (0, 0, 1), and y cross x is (0, 0, -1).
constexpr Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Length(Vec3 a) { return std::sqrt(Dot(a, a)); }

struct Color {
    // Without values the alpha is 0 as well.
    float r{}, g{}, b{}, a{};
    bool operator==(const Color&) const = default;
    static void Members(auto& self, auto&& v) { v("r", self.r), v("g", self.g), v("b", self.b), v("a", self.a); }
    static constexpr bool IsValueStructure = true;
    static constexpr Color White() { return {1, 1, 1, 1}; }
};

// A rotation. Angles are in degrees and turn about z first, then x, then y.
struct Quaternion {
    // A default one is all zeros and not the identity: a product with it is all zeros too. Start
    // from Identity instead.
    float x{}, y{}, z{}, w{};
    bool operator==(const Quaternion&) const = default;
    static void Members(auto& self, auto&& v) { v("x", self.x), v("y", self.y), v("z", self.z), v("w", self.w); }
    static constexpr bool IsValueStructure = true;
    static constexpr Quaternion Identity() { return {0, 0, 0, 1}; }
    static Quaternion FromEuler(Vec3 degrees);
    Vec3 ToEuler() const;  // each angle from 0 up to 360
};

// The right one turns first: for rotations of length 1, (a * b) * v is a * (b * v).
constexpr Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}
// Turns v without building a matrix, and holds only for a q of length 1. A quarter turn about z is
// (0, 0, 0.707, 0.707); for v (1, 0, 0) twice is (0, 1.414, 0), twice * q.w is (0, 1, 0), and the
// last cross product is (-1, 0, 0), which adds up to (0, 1, 0).
constexpr Vec3 operator*(Quaternion q, Vec3 v) {
    const Vec3 axis{q.x, q.y, q.z};
    const Vec3 twice = Cross(axis, v) * 2;
    return v + twice * q.w + Cross(axis, twice);
}
// Only the axis is negated, which undoes q only when its length is 1; there is no division by the
// length.
constexpr Quaternion Inverse(Quaternion q) { return {-q.x, -q.y, -q.z, q.w}; }

// An affine transform: three rows of four, the last column the translation.
struct Affine {
    // Starts as the identity. The translation is in m[0][3], m[1][3] and m[2][3]; the fourth row
    // of a full matrix would be 0, 0, 0, 1 and isn't stored.
    float m[3][4]{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}};
    static Affine Of(Vec3 position, Quaternion rotation, Vec3 scale);
    Vec3 Point(Vec3 p) const;
    Vec3 Direction(Vec3 d) const;
    // Flattened axes (scale 0) stay flat, so the result is always finite.
    Affine Inverse() const;
};
Affine operator*(const Affine& a, const Affine& b);

}  // namespace platform
