/*
 * Checks rotations mostly by where they take a vector, since a quaternion and its negative are the
 * same rotation, and takes transforms apart into the position, rotation and scale they were made
 * of.
 */
#include "platform/basics/geometry.hpp"

#include "support/near.hpp"

namespace platform {

TEST(Quaternion, LooksAlongADirection) {
    const Vec3 forward{0, 0, 1};
    // The directions have length 1 and are passed seven times as long, so length must not matter.
    // Straight up and straight down are among them.
    for (const Vec3 direction : {Vec3{1, 0, 0}, {0, 0, -1}, {0, 1, 0}, {0, -1, 0}, {0.6f, 0, 0.8f}, {0.48f, -0.6f, 0.64f}})
        EXPECT_THAT(Quaternion::LookingAlong(direction * 7) * forward, Near(direction));
    EXPECT_THAT(Quaternion::LookingAlong({5, 0, 5}) * (Vec3{0, 1, 0}), Near(Vec3{0, 1, 0}));
    EXPECT_THAT(Quaternion::LookingAlong({}) * forward, Near(forward));
}

TEST(Quaternion, InterpolatesTheShorterWay) {
    // From 350 to 10 degrees the short way is 20 degrees, with 0 in its middle; the long way would
    // look backwards there.
    const Quaternion from = Quaternion::FromEuler({0, 350, 0}), to = Quaternion::FromEuler({0, 10, 0});
    EXPECT_THAT(Lerp(from, to, 0.5f) * (Vec3{0, 0, 1}), Near(Vec3{0, 0, 1}));
    EXPECT_THAT(Lerp(from, to, 1) * (Vec3{0, 0, 1}), Near(Vec3{0.173648f, 0, 0.984808f}));
}

TEST(Affine, ComesApartAgain) {
    for (const Vec3 angles : {Vec3{0, 0, 0}, {10, 20, 30}, {0, 180, 0}, {0, 0, 180}, {350, 170, 180}}) {
        const Quaternion rotation = Quaternion::FromEuler(angles);
        // A zero flattens one axis, and the rotation must still come back from the other two.
        for (const Vec3 scale : {Vec3{2, 3, 0.5f}, {-1, 2, 3}, {1, 0, 3}, {0, 1, 1}}) {
            const Affine whole = Affine::Of({1, 2, 3}, rotation, scale);
            EXPECT_EQ(whole.Position(), (Vec3{1, 2, 3}));
            EXPECT_THAT(whole.Scale(), Near(scale));
            EXPECT_THAT(whole.Rotation() * (Vec3{1, 2, 3}), Near(rotation * Vec3{1, 2, 3}));
        }
    }
    EXPECT_EQ(Affine::Of({}, Quaternion::Identity(), {}).Rotation(), Quaternion::Identity());
}

}  // namespace platform
