// EXPECT_THAT(point, Near(platform::Vec3{1, 0, 0})): equal but for rounding.
#pragma once

#include <gmock/gmock.h>

#include "platform/basics/geometry.hpp"

// The error holds for each coordinate by itself, not for the distance: a point that is off by
// 0.00008 on both axes passes, though it is about 0.00011 away. The field names show in a failure
// which coordinate was off.
inline auto Near(platform::Vec2 v, float error = 1e-4f) {
    using platform::Vec2;
    return testing::AllOf(testing::Field("x", &Vec2::x, testing::FloatNear(v.x, error)),
                          testing::Field("y", &Vec2::y, testing::FloatNear(v.y, error)));
}

inline auto Near(platform::Vec3 v, float error = 1e-4f) {
    using platform::Vec3;
    return testing::AllOf(testing::Field("x", &Vec3::x, testing::FloatNear(v.x, error)),
                          testing::Field("y", &Vec3::y, testing::FloatNear(v.y, error)),
                          testing::Field("z", &Vec3::z, testing::FloatNear(v.z, error)));
}
