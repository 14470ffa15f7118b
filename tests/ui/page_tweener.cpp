/*
 * Runs the scale and alpha tweeners on a bare scene object and samples them after half the
 * duration. The easing has covered three quarters of the way by then, which gives the expected
 * numbers.
 */
#include "ui/page_tweener.hpp"

#include "support/game_test.hpp"
#include "support/near.hpp"

using namespace Dorrik;
using platform::Vec3;

namespace {

class PageTweenerTest : public GameTest {
protected:
    // Half of the standard duration.
    void Halfway(std::optional<platform::Tween> tween) {
        platform::Sequence::Play({*tween}, nullptr);
        RunFrames(1);
    }
    platform::SceneObject& Object = World.Create("page");
};

}  // namespace

TEST_F(PageTweenerTest, ScalesRelativeToTheFirstScale) {
    // A scale other than 1 shows that the tweener multiplies what it found and does not replace
    // it.
    Object.Transform().SetLocalScale({2, 2, 1});
    PageScaleTweener& tweener = Object.Add<PageScaleTweener>();
    const auto scale = [&] { return Object.Transform().LocalScale(); };
    Halfway(tweener.ForwardTweener());
    EXPECT_EQ(scale(), (Vec3{2, 2, 1}));  // it goes from 1 to 1 unless told otherwise

    tweener.Reset();
    tweener.InitOnCreate();
    // After Reset the way starts at 1.1 times the first scale: 2 * 1.1 = 2.2.
    EXPECT_THAT(scale(), Near(Vec3{2.2f, 2.2f, 1.1f}));
    Halfway(tweener.ForwardTweener());
    EXPECT_THAT(scale(), Near(Vec3{2.05f, 2.05f, 1.025f}));  // three quarters of the way
    RunFrames(2);
    EXPECT_EQ(scale(), (Vec3{2, 2, 1}));
    Halfway(tweener.ReverseTweener());
    // Backwards from 1 to 1.1, three quarters of the way is 1.075, and 2 * 1.075 = 2.15.
    EXPECT_THAT(scale(), Near(Vec3{2.15f, 2.15f, 1.075f}));
}

TEST_F(PageTweenerTest, FadesByTheThirdComponent) {
    Object.SetActive(false);  // as a page that was loaded ahead
    PageAlphaTweener& tweener = Object.Add<PageAlphaTweener>();
    tweener.From = {0, 0, 0.2f};
    tweener.To = {1, 1, 1};
    tweener.InitOnCreate();
    // The test adds no CanvasGroup itself; one has to be there by now, already at the starting
    // alpha.
    EXPECT_EQ(Object.Get<platform::CanvasGroup>()->Alpha, 0.2f);
    Halfway(tweener.ForwardTweener());
    // 0.2 + 0.75 * (1 - 0.2) = 0.8.
    EXPECT_NEAR(Object.Get<platform::CanvasGroup>()->Alpha, 0.8, 1e-5);
}
