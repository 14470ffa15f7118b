// Vectors, rotations, colours, boxes and transforms, in single precision as the renderer wants them.
#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <string>

namespace platform {

struct Vec2 {
    float x{}, y{};
    bool operator==(const Vec2&) const = default;
    static void Members(auto& self, auto&& v) { v("x", self.x), v("y", self.y); }
    static constexpr bool IsValueStructure = true;
};

// A cell of a grid, or a size in cells.
struct Vec2Int {
    std::int32_t x{}, y{};
    bool operator==(const Vec2Int&) const = default;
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
constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
constexpr Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }

constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
constexpr Vec3 operator*(Vec3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Length(Vec3 a) { return std::sqrt(Dot(a, a)); }

enum class Axis : std::int32_t { X = 1, Y = 2, Z = 4 };

// On the screen: y grows downward for the GUI, upward for cameras.
struct Rect {
    float x{}, y{}, width{}, height{};
    bool operator==(const Rect&) const = default;
    std::string ToString() const;  // "(x:0.00, y:0.00, width:1.00, height:1.00)"
    static void Members(auto& self, auto&& v) {
        v("x", self.x), v("y", self.y), v("width", self.width), v("height", self.height);
    }
    static constexpr bool IsValueStructure = true;
};

// A box along the axes.
struct Bounds {
    Vec3 Center, Size;
    bool operator==(const Bounds&) const = default;
    constexpr Vec3 Extents() const { return Size * 0.5f; }
    constexpr Vec3 Min() const { return Center - Extents(); }
    constexpr Vec3 Max() const { return Center + Extents(); }
    constexpr std::array<Vec3, 8> Corners() const {
        const Vec3 a = Min(), b = Max();
        return {a, {a.x, a.y, b.z}, {a.x, b.y, a.z}, {a.x, b.y, b.z}, {b.x, a.y, a.z}, {b.x, a.y, b.z}, {b.x, b.y, a.z}, b};
    }
    // Borders included.
    constexpr bool Contains(Vec3 p) const {
        const Vec3 min = Min(), max = Max();
        return min.x <= p.x && p.x <= max.x && min.y <= p.y && p.y <= max.y && min.z <= p.z && p.z <= max.z;
    }
    static void Members(auto& self, auto&& v) { v("Center", self.Center), v("Size", self.Size); }
    static constexpr bool IsValueStructure = true;
};

struct Plane {
    Vec3 Normal;
    float Distance{};
    // Above zero on the side the normal points to.
    constexpr float DistanceTo(Vec3 p) const { return Dot(Normal, p) + Distance; }
};

struct Color {
    float r{}, g{}, b{}, a{};
    bool operator==(const Color&) const = default;
    static void Members(auto& self, auto&& v) { v("r", self.r), v("g", self.g), v("b", self.b), v("a", self.a); }
    static constexpr bool IsValueStructure = true;
    static constexpr Color White() { return {1, 1, 1, 1}; }
};

// A colour in four bytes, as textures have it.
struct Color32 {
    std::uint8_t r{}, g{}, b{}, a{};
    bool operator==(const Color32&) const = default;
    static void Members(auto& self, auto&& v) { v("r", self.r), v("g", self.g), v("b", self.b), v("a", self.a); }
    static constexpr bool IsValueStructure = true;
};

// A rotation. Angles are in degrees and turn about z first, then x, then y.
struct Quaternion {
    float x{}, y{}, z{}, w{};
    bool operator==(const Quaternion&) const = default;
    static void Members(auto& self, auto&& v) { v("x", self.x), v("y", self.y), v("z", self.z), v("w", self.w); }
    static constexpr bool IsValueStructure = true;
    static constexpr Quaternion Identity() { return {0, 0, 0, 1}; }
    static Quaternion FromEuler(Vec3 degrees);
    // Turns +z to the direction, of any length, and keeps y as upright as that allows.
    static Quaternion LookingAlong(Vec3 direction);
    Vec3 ToEuler() const;  // each angle from 0 up to 360
};

constexpr Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}
constexpr Vec3 operator*(Quaternion q, Vec3 v) {
    const Vec3 axis{q.x, q.y, q.z};
    const Vec3 twice = Cross(axis, v) * 2;
    return v + twice * q.w + Cross(axis, twice);
}
constexpr Quaternion Inverse(Quaternion q) { return {-q.x, -q.y, -q.z, q.w}; }
Quaternion Normalized(Quaternion q);
// A share of the shorter way from one rotation to the other.
Quaternion Lerp(Quaternion from, Quaternion to, float share);

// An affine transform: three rows of four, the last column the translation.
struct Affine {
    float m[3][4]{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}};
    static Affine Of(Vec3 position, Quaternion rotation, Vec3 scale);
    Vec3 Point(Vec3 p) const;
    Vec3 Direction(Vec3 d) const;
    // What `Of` was given, as far as the matrix tells: a mirrored one is mirrored along x, whatever was sheared is straight.
    Vec3 Position() const { return {m[0][3], m[1][3], m[2][3]}; }
    Quaternion Rotation() const;
    Vec3 Scale() const;
    // Flattened axes (scale 0) stay flat, so the result is always finite.
    Affine Inverse() const;
};
Affine operator*(const Affine& a, const Affine& b);

// Four rows of four, for projections.
struct Matrix4 {
    float m[4][4]{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};
};
Matrix4 operator*(const Matrix4& a, const Affine& b);

constexpr Vec4 operator*(const Matrix4& a, Vec4 v) {
    const auto row = [&](int i) { return a.m[i][0] * v.x + a.m[i][1] * v.y + a.m[i][2] * v.z + a.m[i][3] * v.w; };
    return {row(0), row(1), row(2), row(3)};
}

}  // namespace platform
