/*
 * Checks the easing curves, the interpolation of angles, the punch and the reading of animation
 * curves from JSON. Easing picks a curve by its EaseType and leads from a start to an end value as
 * the progress goes from 0 to 1. The first test looks at the ends and the middle, and the table in
 * the second pins single points between and beyond them. Expected values are worked out for the
 * range 0 to 1 and then scaled to another range.
 */
#include "core/values/easing.hpp"

#include <gmock/gmock.h>

#include <cmath>

#include "platform/basics/errors.hpp"

using namespace testing;

namespace Dorrik {

using EaseType = EasingUtils::EaseType;

namespace {
std::string Name(EaseType type) { return platform::EnumText(type); }
}  // namespace

TEST(Easing, CurvesLeadFromStartToEnd) {
    for (int i = 0; i < 32; ++i) {
        const auto type = static_cast<EaseType>(i);
        // The Expo curves are off by 2^-10 of the distance at an end, and the distance here is 20.
        // The other curves only need room for rounding.
        const float miss = Name(type).ends_with("Expo") ? 20.0f / 1024 : 2e-4f;
        EXPECT_NEAR(EasingUtils::Easing(10, 30, 0, type), 10, miss) << Name(type);
        EXPECT_NEAR(EasingUtils::Easing(10, 30, 1, type), 30, miss) << Name(type);
        if (Name(type).starts_with("easeInOut")) EXPECT_NEAR(EasingUtils::Easing(10, 30, 0.5f, type), 20, 2e-4f) << Name(type);
    }
    // The distance is 1024, so the gap of 1/1024 is exactly 1. The in-out curve runs through half
    // the distance at a time, hence 2048 below.
    EXPECT_FLOAT_EQ(EasingUtils::easeInExpo(0, 1024, 0), 1);
    EXPECT_FLOAT_EQ(EasingUtils::easeOutExpo(0, 1024, 1), 1023);
    EXPECT_FLOAT_EQ(EasingUtils::easeInOutExpo(0, 2048, 0), 1);
    EXPECT_EQ(EasingUtils::easeInOutElastic(1, 3, 1), 3);
}

TEST(Easing, CurvesHaveTheirShape) {
    // Value is the progress and Expected the result on the way from 0 to 1. The in-out curves fit
    // two half-sized curves together: easeInOutQuad at 0.25 is 0.5 squared, halved, or 0.125.
    // Bounces are mirrored likewise: 1 - 0.765625 = 0.234375 for easeInBounce at 0.5, and half of
    // that for easeInOutBounce at 0.25. Beyond 0 to 1, linear and spring hold at the ends, while
    // easeInQuad follows its formula. Unknown types are treated as linear.
    const struct {
        EaseType Type;
        float Value, Expected;
    } cases[] = {
        {EaseType::easeInQuad, 0.5f, 0.25f},
        {EaseType::easeOutQuad, 0.5f, 0.75f},
        {EaseType::easeInOutQuad, 0.25f, 0.125f},
        {EaseType::easeInOutQuad, 0.75f, 0.875f},
        {EaseType::easeInCubic, 0.5f, 0.125f},
        {EaseType::easeOutCubic, 0.5f, 0.875f},
        {EaseType::easeInOutCubic, 0.25f, 0.0625f},
        {EaseType::easeInOutCubic, 0.75f, 0.9375f},
        {EaseType::easeInQuart, 0.5f, 0.0625f},
        {EaseType::easeOutQuart, 0.5f, 0.9375f},
        {EaseType::easeInOutQuart, 0.25f, 0.03125f},
        {EaseType::easeInOutQuart, 0.75f, 0.96875f},
        {EaseType::easeInQuint, 0.5f, 0.03125f},
        {EaseType::easeOutQuint, 0.5f, 0.96875f},
        {EaseType::easeInOutQuint, 0.25f, 0.015625f},
        {EaseType::easeInOutQuint, 0.75f, 0.984375f},
        {EaseType::easeInSine, 0.5f, 0.29289323f},  // 1 - sqrt(1/2)
        {EaseType::easeOutSine, 0.5f, 0.70710677f},
        {EaseType::easeInOutSine, 0.25f, 0.14644661f},
        {EaseType::easeInExpo, 0.5f, 0.03125f},
        {EaseType::easeOutExpo, 0.5f, 0.96875f},
        {EaseType::easeInOutExpo, 0.25f, 0.015625f},
        {EaseType::easeInOutExpo, 0.75f, 0.984375f},
        {EaseType::easeInCirc, 0.6f, 0.2f},  // 1 - sqrt(1 - 0.36)
        {EaseType::easeOutCirc, 0.4f, 0.8f},
        {EaseType::easeInOutCirc, 0.3f, 0.1f},
        {EaseType::easeInOutCirc, 0.7f, 0.9f},
        {EaseType::linear, 0.3f, 0.3f},
        {EaseType::linear, -1, 0},
        {EaseType::linear, 2, 1},
        {EaseType::easeInQuad, -1, 1},
        {EaseType::easeInQuad, 2, 4},
        {EaseType::spring, 0.5f, 1.051016f},  // (0.720852, the sine of 46.125 degrees, x 0.217638 + 0.5) x 1.6
        {EaseType::spring, 1.5f, 1},
        {EaseType::easeOutBounce, 0.2f, 0.3025f},
        {EaseType::easeOutBounce, 0.5f, 0.765625f},
        {EaseType::easeOutBounce, 0.8f, 0.94f},
        {EaseType::easeOutBounce, 0.95f, 0.98453125f},
        {EaseType::easeInBounce, 0.5f, 0.234375f},
        {EaseType::easeInOutBounce, 0.25f, 0.1171875f},
        {EaseType::easeInOutBounce, 0.75f, 0.8828125f},
        {EaseType::easeInBack, 0.2f, -0.04645f},
        {EaseType::easeOutBack, 0.8f, 1.04645f},
        {EaseType::easeInOutBack, 0.25f, -0.0996818f},  // (3.5949094 / 2 - 2.5949094) / 8
        {EaseType::easeInOutBack, 0.75f, 1.0996818f},
        {EaseType::easeInElastic, 0.9f, -0.25f},  // the wave is at sin(-210 degrees) = 0.5
        {EaseType::easeOutElastic, 0.1f, 1.25f},  // and here at sin(30 degrees)
        {EaseType::easeInOutElastic, 0.45f, -0.125f},
        {EaseType::easeInOutElastic, 0.55f, 1.125f},
        {static_cast<EaseType>(99), 0.3f, 0.3f},
        {static_cast<EaseType>(-1), 0.3f, 0.3f},
    };
    for (const auto& [type, value, expected] : cases) {
        EXPECT_NEAR(EasingUtils::Easing(0, 1, value, type), expected, 2e-5f) << Name(type) << " at " << value;
        // A start other than 0 shows whether the curve is scaled by the distance and not by the
        // end value. The tolerance grows with the distance.
        EXPECT_NEAR(EasingUtils::Easing(5, 25, value, type), 5 + 20 * expected, 5e-4f) << Name(type) << " at " << value;
    }
    // Past 1 the root is taken of a negative number, 1 - 4.
    EXPECT_TRUE(std::isnan(EasingUtils::easeInCirc(0, 1, 2)));
}

TEST(Easing, AnglesTakeTheShorterArc) {
    // From 350 to 10 it is 20 degrees forward, and the result isn't wrapped: halfway is 360, not
    // 0. From 10 to 350 it goes 20 degrees back.
    EXPECT_FLOAT_EQ(EasingUtils::clerp(350, 10, 0.5f), 360);
    EXPECT_FLOAT_EQ(EasingUtils::clerp(10, 350, 0.5f), 0);
    // At exactly 180 degrees both arcs are equal, and the direct way is taken.
    EXPECT_FLOAT_EQ(EasingUtils::clerp(10, 190, 0.5f), 100);
}

TEST(Easing, APunchFadesOut) {
    // Both ends are compared exactly, as a punch has to begin and finish at rest.
    EXPECT_EQ(EasingUtils::punch(8, 0), 0);
    EXPECT_EQ(EasingUtils::punch(8, 1), 0);
    EXPECT_NEAR(EasingUtils::punch(8, 0.1f), 3.4641f, 1e-4f);  // half the amplitude, at the sine of 120 degrees
}

TEST(AnimationCurve, IsReadFromJson) {
    const auto curve = AnimationCurveUtility::FromJson(
        R"([{"time":2,"value":3.5,"outTangent":-1,"inTangent":1}, null,
            {"inTangent":0,"outTangent":0,"value":7,"time":1}, {"time":2,"value":9,"outTangent":0,"inTangent":0}])");
    // The null is skipped, the keys are sorted by time, and of the two at time 2 the first one
    // stays. The tangents are found by name, so their order in the text doesn't matter; a CurveKey
    // lists the incoming one first.
    EXPECT_THAT(curve->Keys(), ElementsAre(platform::CurveKey{1, 7, 0, 0}, platform::CurveKey{2, 3.5f, 1, -1}));
    EXPECT_TRUE(AnimationCurveUtility::FromJson("[]")->Keys().empty());
    // The text null gives no curve at all, whereas an empty list gives a curve without keys.
    EXPECT_EQ(AnimationCurveUtility::FromJson("null"), nullptr);

    EXPECT_THROW(AnimationCurveUtility::FromJson("[{"), platform::JsonError);
    EXPECT_THROW(AnimationCurveUtility::FromJson(R"([{"time":"soon"}])"), platform::JsonError);
    // The outTangent is missing, and it isn't taken for 0.
    EXPECT_THROW(AnimationCurveUtility::FromJson(R"([{"time":1,"value":1,"inTangent":0}])"), platform::KeyNotFoundError);
}

}  // namespace Dorrik
