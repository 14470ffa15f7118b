/*
 * Checks curves and timed changes of a value. A tween has a getter, a setter, an end and a
 * duration; Sequence::Play runs a list of them together in the frame loop and calls back once when
 * it completes. The fixture's tweens read and write Value, so a test can change it between frames
 * and see which start was taken. A frame counts as 0.1 seconds in the numbers here.
 */
#include "platform/scene/tween.hpp"

#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;
using testing::FloatEq;
using testing::HasSubstr;

namespace {

class TweenTest : public GameTest {
protected:
    // `Value` to the end in 0.4 seconds.
    Tween To(float end) {
        return TweenTo<float>([this] { return Value; }, [this](float value) { Value = value; }, end, 0.4f);
    }
    float Value = 0;
    int Completed = 0;
    std::function<void()> Count = [this] { ++Completed; };
};

}  // namespace

TEST(AnimationCurve, IsSmoothBetweenItsKeys) {
    // A key holds time, value, incoming slope and outgoing slope. Outside the keys the curve keeps
    // the value of the nearest one.
    const AnimationCurve curve{{0, 0, 2, 2}, {1, 1, 0, 0}, {3, 5, 2, 0}};
    EXPECT_EQ(curve.ValueAt(-1), 0);
    EXPECT_EQ(curve.ValueAt(0.5f), 0.75f);  // 2t - t²
    EXPECT_EQ(curve.ValueAt(1), 1);
    EXPECT_EQ(curve.ValueAt(2), 2.5f);  // halfway, less an eighth of the slope of 2 over 2 seconds
    EXPECT_EQ(curve.ValueAt(7), 5);
    EXPECT_EQ(AnimationCurve().ValueAt(1), 0);
}

TEST_F(TweenTest, GoesFromWhereTheValueIsWhenItStarts) {
    Tween late = To(3);
    late.Delay = 0.2f;
    late.Ease = {{0, 0, 2, 2}, {1, 1, 0, 0}};
    const auto sequence = Sequence::Play({late}, Count);
    Value = 1;
    RunFrames(1);
    EXPECT_EQ(Value, 1);
    Value = 2;
    // 0.4 seconds have passed, 0.2 of them as delay, so the tween is halfway and the ease gives
    // 0.75 of the way from 2 to 3. The start is read after the delay, hence 2 and not 1.
    RunFrames(3);
    EXPECT_THAT(Value, FloatEq(2.75f));
    EXPECT_TRUE(sequence->IsPlaying());
    RunFrames(3);
    EXPECT_EQ(Value, 3);
    EXPECT_EQ(Completed, 1);
    EXPECT_FALSE(sequence->IsPlaying());
}

TEST_F(TweenTest, WholeNumbersAndVectors) {
    int number = 0;
    Vec2 vector{1, 1};
    Sequence::Play({TweenTo<int>([&] { return number; }, [&](int value) { number = value; }, 7, 0.2f),
                    TweenTo<Vec2>([&] { return vector; }, [&](Vec2 value) { vector = value; }, {3, 0}, 0.2f)},
                   Count);
    RunFrames(1);
    // Halfway from 0 to 7 is 3.5, which is rounded, not cut off to 3.
    EXPECT_EQ(number, 4);
    EXPECT_EQ(vector, (Vec2{2, 0.5f}));
    RunFrames(2);
    EXPECT_EQ(number, 7);
    EXPECT_EQ(vector, (Vec2{3, 0}));
}

TEST_F(TweenTest, CanBeEndedEarly) {
    const auto completed = Sequence::Play({To(4)}, Count);
    completed->Complete();
    completed->Complete();
    EXPECT_EQ(Value, 4);
    EXPECT_EQ(Completed, 1);

    const auto killed = Sequence::Play({To(0)}, Count);
    RunFrames(1);
    // A quarter of the way from 4 to 0 leaves 3, where Kill stops it without the callback.
    killed->Kill();
    killed->Complete();
    RunFrames(5);
    EXPECT_THAT(Value, FloatEq(3));
    EXPECT_EQ(Completed, 1);
}

TEST_F(TweenTest, FollowsTheTimeScaleUnlessToldNotTo) {
    World.Clock.TimeScale = 0;
    float other = 0;
    Sequence::Play({To(4)}, Count);
    Sequence::Play({TweenTo<float>([&] { return other; }, [&](float value) { other = value; }, 4, 0.4f)}, Count,
                   Sequence::Time::Real);
    RunFrames(2);
    EXPECT_EQ(Value, 0);
    EXPECT_THAT(other, FloatEq(2));
}

TEST_F(TweenTest, EndsWithItsTargetAndSurvivesErrors) {
    SceneObject& target = World.Create("target");
    Tween bound = To(4);
    bound.Target = &target;
    Tween failing = To(4);
    failing.Apply = [](float) { throw InvalidOperationError("broken"); };
    Sequence::Play({bound, failing}, Count);
    World.DestroyNow(target);
    RunFrames(5);
    EXPECT_EQ(Value, 0);
    EXPECT_EQ(Completed, 1);
    // Five frames leave a single error, so the throwing tween isn't tried again, and the sequence
    // completes all the same.
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("broken")));
}

TEST_F(TweenTest, WhatItCallsMayEndIt) {
    std::shared_ptr<Sequence> sequence;
    Tween ending = To(0);
    // Complete is called from inside the sequence's own update; the other tween must still reach
    // 4, with one callback.
    ending.Apply = [&](float) { sequence->Complete(); };
    sequence = Sequence::Play({ending, To(4)}, Count);
    RunFrames(2);
    EXPECT_EQ(Value, 4);
    EXPECT_EQ(Completed, 1);
}

TEST_F(TweenTest, RepeatsWithoutItsDelayUntilItIsKilled) {
    Tween tween = To(4);
    tween.Delay = 0.25f;
    tween.Repeats = true;
    const auto sequence = Sequence::Play({tween}, Count);
    std::vector<int> values;
    // The values run 0.5, 1.5, 2.5, 3.5 once the delay is over, so the cast stays far from a
    // rounding edge. Four frames make a round.
    for (int i = 0; i < 12; ++i) RunFrames(1), values.push_back(static_cast<int>(Value));
    EXPECT_THAT(values, ElementsAre(0, 0, 0, 1, 2, 3, 0, 1, 2, 3, 0, 1));
    sequence->Kill();
    RunFrames(1);
    EXPECT_EQ(static_cast<int>(Value), 1);
    EXPECT_EQ(Completed, 0);
}
