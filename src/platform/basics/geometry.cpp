/*
 * Converts rotations between Euler angles, quaternions and matrix columns, and combines and
 * inverts transforms. Affine::Of writes the scaled and turned axes into the first three columns
 * and the position into the fourth; Scale and Rotation read them back from there. Vectors are
 * columns, so in every product the right factor acts first.
 */
#include "platform/basics/geometry.hpp"

#include "platform/basics/text.hpp"
#include "platform/basics/value.hpp"

namespace platform {

namespace {
// Radians in one degree: multiply to get radians, divide to get degrees.
constexpr float degree = std::numbers::pi_v<float> / 180;
}

std::string Rect::ToString() const { return Format("(x:{0:F2}, y:{1:F2}, width:{2:F2}, height:{3:F2})", {x, y, width, height}); }

Quaternion Quaternion::FromEuler(Vec3 degrees) {
    // A quaternion holds the sine and cosine of half the angle: 90 degrees about y alone gives (0,
    // 0.707, 0, 0.707).
    const auto about = [](float angle) { return std::pair{std::sin(angle * degree / 2), std::cos(angle * degree / 2)}; };
    const auto [sx, cx] = about(degrees.x);
    const auto [sy, cy] = about(degrees.y);
    const auto [sz, cz] = about(degrees.z);
    return Quaternion{0, sy, 0, cy} * Quaternion{sx, 0, 0, cx} * Quaternion{0, 0, sz, cz};
}

Quaternion Quaternion::LookingAlong(Vec3 direction) {
    // Negated because a positive turn about x moves +z towards -y. Straight up, (0, 1, 0), gives a
    // pitch of -90 degrees and a y angle of 0.
    const float pitch = -std::atan2(direction.y, std::hypot(direction.x, direction.z));
    return FromEuler(Vec3{pitch, std::atan2(direction.x, direction.z), 0} * (1 / degree));
}

Quaternion Normalized(Quaternion q) {
    const float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return length == 0 ? Quaternion::Identity() : Quaternion{q.x / length, q.y / length, q.z / length, q.w / length};
}

// q and -q are the same rotation. A negative cosine means that the other sign of `to` is nearer,
// so its share is negated. The blend is linear and has to be brought back to length 1.
Quaternion Lerp(Quaternion from, Quaternion to, float share) {
    const float cosine = from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w;
    const float a = 1 - share, b = cosine < 0 ? -share : share;
    return Normalized({from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b, from.w * a + to.w * b});
}

Vec3 Quaternion::ToEuler() const {
    // Expects a quaternion of length 1. Rounding can push this sine slightly past 1, where asin
    // gives NaN; the first branch catches that too.
    const float sinX = 2 * (w * x - y * z);
    Vec3 radians;
    if (std::abs(sinX) > 0.999999f) {  // looking straight up or down: y and z turn about the same axis
        radians = {std::copysign(std::numbers::pi_v<float> / 2, sinX), 2 * std::atan2(y, w), 0};
    } else {
        radians = {std::asin(sinX), std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)),
                   std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z))};
    }
    const auto turn = [](float angle) {
        const float degrees = angle / degree;
        // -90 becomes 270. A tiny negative angle rounds to exactly 360 when 360 is added, so the
        // next line makes it 0.
        const float positive = degrees < 0 ? degrees + 360 : degrees;
        return positive >= 360 ? 0 : positive;
    };
    return {turn(radians.x), turn(radians.y), turn(radians.z)};
}

Affine Affine::Of(Vec3 position, Quaternion rotation, Vec3 scale) {
    const Vec3 x = rotation * Vec3{scale.x, 0, 0};
    const Vec3 y = rotation * Vec3{0, scale.y, 0};
    const Vec3 z = rotation * Vec3{0, 0, scale.z};
    return {{{x.x, y.x, z.x, position.x}, {x.y, y.y, z.y, position.y}, {x.z, y.z, z.z, position.z}}};
}

Vec3 Affine::Scale() const {
    const Vec3 x{m[0][0], m[1][0], m[2][0]}, y{m[0][1], m[1][1], m[2][1]}, z{m[0][2], m[1][2], m[2][2]};
    // The sign of the determinant goes to x: a transform made with scale (2, -3, 4) reads as (-2,
    // 3, 4), and Rotation differs to match.
    return {std::copysign(Length(x), Dot(x, Cross(y, z))), Length(y), Length(z)};
}

Quaternion Affine::Rotation() const {
    const Vec3 scale = Scale();
    // Dividing x by its signed length undoes a mirroring, which a quaternion could not express.
    const auto axis = [&](int i, float length) { return Vec3{m[0][i], m[1][i], m[2][i]} * (length == 0 ? 0 : 1 / length); };
    Vec3 x = axis(0, scale.x), y = axis(1, scale.y), z = axis(2, scale.z);
    // A flat axis follows from the other two.
    if (scale.x == 0) x = Cross(y, z);
    else if (scale.y == 0) y = Cross(z, x);
    else if (scale.z == 0) z = Cross(x, y);

    // By the largest component: dividing by a small one would lose all digits.
    const float squares[] = {1 + x.x + y.y + z.z, 1 + x.x - y.y - z.z, 1 - x.x + y.y - z.z, 1 - x.x - y.y + z.z};
    // For unit axes these are four times the squares of w, x, y and z. They add up to 4, so the
    // largest is at least 1. Each case yields the quaternion times one common factor, which
    // Normalized removes.
    switch (std::ranges::max_element(squares) - squares) {
        case 0: return Normalized({y.z - z.y, z.x - x.z, x.y - y.x, squares[0]});
        case 1: return Normalized({squares[1], y.x + x.y, z.x + x.z, y.z - z.y});
        case 2: return Normalized({y.x + x.y, squares[2], z.y + y.z, z.x - x.z});
        default: return Normalized({z.x + x.z, z.y + y.z, squares[3], x.y - y.x});
    }
}

// Leaves out the translation, but scale still applies.
Vec3 Affine::Direction(Vec3 d) const {
    const auto row = [&](int i) { return m[i][0] * d.x + m[i][1] * d.y + m[i][2] * d.z; };
    return {row(0), row(1), row(2)};
}

Vec3 Affine::Point(Vec3 p) const { return Direction(p) + Vec3{m[0][3], m[1][3], m[2][3]}; }

// The fourth row that Affine doesn't store counts as 0, 0, 0, 1, so the translation of `a` enters
// only the last column.
Affine operator*(const Affine& a, const Affine& b) {
    Affine result;
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 4; ++j)
            result.m[i][j] = a.m[i][0] * b.m[0][j] + a.m[i][1] * b.m[1][j] + a.m[i][2] * b.m[2][j] + (j == 3 ? a.m[i][3] : 0);
    return result;
}

Affine Affine::Inverse() const {
    const Vec3 x{m[0][0], m[1][0], m[2][0]}, y{m[0][1], m[1][1], m[2][1]}, z{m[0][2], m[1][2], m[2][2]};
    const float volume = Dot(x, Cross(y, z));
    // Without volume there is no inverse; the factor 0 makes the whole result zero instead of
    // infinite.
    const float scale = volume == 0 ? 0 : 1 / volume;
    const Vec3 a = Cross(y, z) * scale, b = Cross(z, x) * scale, c = Cross(x, y) * scale;
    Affine result{{{a.x, a.y, a.z, 0}, {b.x, b.y, b.z, 0}, {c.x, c.y, c.z, 0}}};
    // Needs the three rows above to be in place. With scale 2 and position (4, 0, 0) the rows hold
    // 0.5, and the translation becomes -2 along x.
    const Vec3 back = -result.Direction({m[0][3], m[1][3], m[2][3]});
    result.m[0][3] = back.x, result.m[1][3] = back.y, result.m[2][3] = back.z;
    return result;
}

// All four rows of `a` are computed, since the last row of a projection need not be 0, 0, 0, 1.
Matrix4 operator*(const Matrix4& a, const Affine& b) {
    Matrix4 result;
    for (int i = 0; i < 4; ++i)
        for (int j = 0; j < 4; ++j)
            result.m[i][j] = a.m[i][0] * b.m[0][j] + a.m[i][1] * b.m[1][j] + a.m[i][2] * b.m[2][j] + (j == 3 ? a.m[i][3] : 0);
    return result;
}

}  // namespace platform
