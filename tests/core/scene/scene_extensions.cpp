/*
 * Checks helpers that set parts of a transform, find children by path or pattern, and play
 * animation clips as routines. The fixture is a chain in which b sits under a and a under root, so
 * local and scene values differ as soon as root is moved or turned. PlayTest adds a player on a
 * and counts how often the callback of a clip runs. Its timing is followed frame by frame, in game
 * time and in real time.
 */
#include "core/scene/scene_extensions.hpp"

#include "platform/basics/errors.hpp"
#include "support/game_test.hpp"
#include "support/near.hpp"

using platform::SceneObject, platform::Transform, platform::Vec3;
using testing::ElementsAre;

namespace Dorrik {

class SceneExtensionsTest : public GameTest {
protected:
    SceneObject& Root = World.Create("root");
    SceneObject& A = World.Create("a", &Root);
    SceneObject& B = World.Create("b", &A);
};

TEST_F(SceneExtensionsTest, SetsSingleComponents) {
    Transform& root = Root.Transform();
    Transform& a = A.Transform();
    root.SetLocalPosition({10, 20, 30});

    EXPECT_EQ(&Extensions::LocalPositionX(a, 1), &a);
    Extensions::LocalPositionZ(Extensions::LocalPositionY(a, 2), 3);
    EXPECT_EQ(a.LocalPosition(), (Vec3{1, 2, 3}));
    // Under a root at x = 10, a scene position of 0 is a local position of -10.
    Extensions::PositionX(a, 0);
    EXPECT_EQ(a.LocalPosition(), (Vec3{-10, 2, 3}));
    Extensions::PositionZ(Extensions::PositionY(a, 0), 0);
    EXPECT_EQ(a.LocalPosition(), (Vec3{-10, -20, -30}));
    Extensions::LocalScaleX(Extensions::LocalScaleY(Extensions::LocalScaleZ(a, 4), 3), 2);
    EXPECT_EQ(a.LocalScale(), (Vec3{2, 3, 4}));

    Extensions::EulerAnglesY(root, 90);
    Extensions::LocalEulerAnglesX(Extensions::LocalEulerAnglesY(Extensions::LocalEulerAnglesZ(a, 30), 20), 10);
    EXPECT_THAT(a.LocalRotation().ToEuler(), Near(Vec3{10, 20, 30}, 1e-3f));
    // The 90 degrees of root add to the 20 of a, so 110 about y is left once x and z are cleared.
    Extensions::EulerAnglesX(Extensions::EulerAnglesZ(a, 0), 0);
    EXPECT_THAT(a.EulerAngles(), Near(Vec3{0, 110, 0}, 1e-3f));

    Extensions::CopyDataFromTrans(B.Transform(), a);
    // The local values are copied, not the place in the scene. As B sits under a, the offset of a
    // takes effect twice.
    EXPECT_EQ(B.Transform().LocalToWorld().Position(), a.LocalToWorld().Point(a.LocalPosition()));
    EXPECT_EQ(B.Transform().LocalScale(), (Vec3{2, 3, 4}));
    EXPECT_EQ(B.Transform().LocalRotation(), a.LocalRotation());
    Extensions::LocalIdentity(a);
    EXPECT_EQ(a.LocalPosition(), Vec3());
    EXPECT_EQ(a.LocalRotation(), platform::Quaternion::Identity());
    EXPECT_EQ(a.LocalScale(), (Vec3{1, 1, 1}));
}

TEST_F(SceneExtensionsTest, TakesThePlaceOfAMatrix) {
    Root.Transform().SetLocalPosition({5, 0, 0});
    // The half turns have a quaternion with w = 0, where a conversion that divides by w would
    // break down.
    for (const Vec3 angles : {Vec3{0, 0, 0}, {10, 200, 30}, {0, 180, 0}, {0, 0, 180}, {89, 0, 180}}) {
        const auto matrix = platform::Affine::Of({1, 2, 3}, platform::Quaternion::FromEuler(angles), {2, 3, 0.5f});
        // The matrix is meant in the scene: with root at x = 5, an x of 1 needs a local x of -4.
        Extensions::Matrix4x4(A.Transform(), matrix);
        EXPECT_THAT(A.Transform().Position(), Near(Vec3{1, 2, 3}, 1e-3f));
        EXPECT_THAT(A.Transform().LocalScale(), Near(Vec3{2, 3, 0.5f}, 1e-3f));
        // Turned vectors are compared because q and -q are the same rotation, so the quaternions
        // themselves may differ in sign.
        EXPECT_THAT(A.Transform().Rotation() * (Vec3{1, 2, 3}), Near(platform::Quaternion::FromEuler(angles) * Vec3{1, 2, 3}));
        EXPECT_EQ(Extensions::GetPosition(matrix), (Vec3{1, 2, 3}));
    }
}

TEST_F(SceneExtensionsTest, FindsChildren) {
    SceneObject& c = World.Create("c", &B);
    EXPECT_EQ(Extensions::FindChildByPath(Root.Transform(), "a.b.c"), &c.Transform());
    EXPECT_EQ(Extensions::FindChildByPath(Root.Transform(), "a/b/c"), &c.Transform());
    // A path begins at the direct children, and b is one level deeper.
    EXPECT_EQ(Extensions::FindChildByPath(Root.Transform(), "b"), nullptr);
    EXPECT_EQ(Extensions::GetDisplayHierarchy(&B.Transform()), "root\\a\\b");
    EXPECT_EQ(Extensions::GetDisplayHierarchy(nullptr), "null");

    Transform& troop1 = World.Create("Troop1", &Root).Transform();
    Transform& troop23 = World.Create("Troop23", &Root).Transform();
    Transform& chinese = World.Create("兵", &Root).Transform();
    EXPECT_THAT(Extensions::Find(Root.Transform(), R"(p\d+)"), ElementsAre(&troop1, &troop23));
    // The name 兵 must match as one letter, not as the several bytes it has in UTF-8.
    EXPECT_THAT(Extensions::Find(Root.Transform(), R"(^\w$)"), ElementsAre(&A.Transform(), &chinese));
    EXPECT_THAT(Extensions::Find(Root.Transform(), "b"), ElementsAre());
    EXPECT_EQ(Extensions::FindFirst(Root.Transform(), R"(\d\d$)"), &troop23);
    EXPECT_EQ(Extensions::FindFirst(Root.Transform(), "x"), nullptr);
    EXPECT_EQ(Extensions::FindFirst(Root.Transform(), ""), &A.Transform());
    EXPECT_THROW(Extensions::Find(Root.Transform(), "("), platform::ArgumentError);

    World.Create(std::string(50, 'a') + "!", &Root);  // takes ages by trial
    // By trial, 50 letters can be split into runs in 2^49 ways before the match is given up. The
    // search has to stop with an error instead.
    EXPECT_THROW(Extensions::Find(Root.Transform(), "(a+)+$"), platform::InvalidOperationError);
}

TEST_F(SceneExtensionsTest, ADestroyedTransformIsAnError) {
    const platform::Handle<Transform> gone(&A.Transform());
    World.DestroyNow(A);
    // Taking the reference from the handle does not throw, as the last check shows; the error
    // comes from using the transform.
    EXPECT_THROW(Extensions::LocalPositionX(*gone, 1), platform::NullReferenceError);
    EXPECT_THROW(Extensions::CopyDataFromTrans(Root.Transform(), *gone), platform::NullReferenceError);
    EXPECT_EQ(Extensions::GetDisplayHierarchy(&*gone), "null");
}

TEST_F(SceneExtensionsTest, AddsAComponentOnce) {
    auto& player = Extensions::GetOrAddComponent<platform::AnimationPlayer>(Root);
    EXPECT_EQ(&Extensions::GetOrAddComponent<platform::AnimationPlayer>(Root), &player);
}

TEST_F(SceneExtensionsTest, CornersOfABox) {
    const platform::Bounds box{{0.5f, 1, 1.5f}, {1, 2, 3}};
    // A middle of (0.5, 1, 1.5) with a size of (1, 2, 3) gives corners between 0 and (1, 2, 3).
    // The order counts: the largest corner, the smallest, then the mixed ones.
    const Vec3 expected[] = {{1, 2, 3}, {0, 0, 0}, {1, 0, 0}, {0, 0, 3}, {1, 0, 3}, {0, 2, 3}, {1, 2, 0}, {0, 2, 0}};
    EXPECT_THAT(Extensions::GetCorner(box), testing::ElementsAreArray(expected));
    Vec3 two[2];
    // The corners that fit are written before the error is thrown.
    EXPECT_THROW(Extensions::GetCorner(box, two), platform::IndexOutOfRangeError);
    EXPECT_THAT(two, ElementsAre(expected[0], expected[1]));
}

class PlayTest : public SceneExtensionsTest {
protected:
    PlayTest() {
        // The pose writes the time of the clip into x, so Pose() tells how far the clip has
        // played.
        const auto pose = [](SceneObject& object, float seconds) { object.Transform().SetLocalPosition({seconds, 0, 0}); };
        Player.Add("walk", {0.33f, false, pose});
        Player.Add("idle", {0.25f, true, pose});
    }
    void Play(const char* clip, bool useTimeScale) {
        StartRoutine(Player, Extensions::Play(&Player, clip, useTimeScale, [this] { ++Ends; }));
    }
    float Pose() const { return A.Transform().LocalPosition().x; }

    // A is a member of the base class and so exists before the player is added to it.
    platform::AnimationPlayer& Player = A.Add<platform::AnimationPlayer>();
    int Ends = 0;
};

TEST_F(PlayTest, FollowsTheTimeScale) {
    World.Clock.TimeScale = 0.5f;
    Play("walk", true);
    // A frame of 0.1 s counts half here: 0.1 after two frames and 0.35 after seven, which is held
    // at the clip's end of 0.33. The callback follows one frame later.
    RunFrames(2);
    EXPECT_NEAR(Pose(), 0.1f, 1e-5);
    RunFrames(5);
    EXPECT_NEAR(Pose(), 0.33f, 1e-5);
    EXPECT_FALSE(Player.IsPlaying());
    EXPECT_EQ(Ends, 0);
    RunFrames(1);
    EXPECT_EQ(Ends, 1);
}

TEST_F(PlayTest, RunsOnRealTime) {
    World.Clock.TimeScale = 0;
    Play("walk", false);
    RunFrames(2);
    EXPECT_NEAR(Pose(), 0.2f, 1e-5);
    // The fourth frame is past the end at 0.4 s, yet the callback has not run after the fifth; it
    // comes with the sixth.
    RunFrames(3);
    EXPECT_NEAR(Pose(), 0.33f, 1e-5);
    EXPECT_EQ(Ends, 0);
    RunFrames(1);
    EXPECT_EQ(Ends, 1);
}

TEST_F(PlayTest, ALoopNeverEnds) {
    Play("idle", false);
    // The time left over is dropped at the turn: the result is 0.1, not 0.4 - 0.25 = 0.15.
    RunFrames(4);
    EXPECT_NEAR(Pose(), 0.1f, 1e-5);  // the third frame was past the end, from where it began again
    RunFrames(20);
    EXPECT_EQ(Ends, 0);
}

TEST_F(PlayTest, WithoutAClipOrAPlayer) {
    Play("fly", true);
    EXPECT_EQ(Ends, 0);
    RunFrames(1);
    EXPECT_EQ(Ends, 1);
    // On real time a missing clip does not run the callback, whereas in game time, above, it ran
    // after one frame.
    Play("fly", false);
    StartRoutine(Player, Extensions::Play(nullptr, "walk", true, {}));
    EXPECT_THAT(TakeTexts(), testing::Each(testing::HasSubstr("NullReferenceError")));
    RunFrames(2);
    EXPECT_EQ(Ends, 1);
}

}  // namespace Dorrik
