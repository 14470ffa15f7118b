/*
 * Tests the life of a page on one page named Shop: it is shown, refreshed, hidden, returned to,
 * broken off or destroyed. Its steps, events and the hooks for all pages write to one list, which
 * Heard hands over and empties, so the tests check both what happens and in which order. FailsIn
 * makes a named step throw, WhenHeard runs code in the middle of a step, and Animate turns on
 * fades that need frames to finish.
 */
#include "ui/abstract_page.hpp"

#include "pages_test.hpp"

using namespace Dorrik;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class AbstractPageTest : public PagesTest {
protected:
    void Show(const PageParamPtr& param = nullptr) { Shop.Show("Shop", PageType::PopPage, param); }
    // Half a second in, and out.
    PageAlphaTweener& Animate() {
        PageAlphaTweener& tweener = Shop.Owner().Add<PageAlphaTweener>();
        tweener.Reset();
        tweener.Duration = 0.5f;
        // Without these fades a show or a hide runs to its finish within the call, as ComesAndGoes
        // expects.
        Shop.AllowTweenOnBring = Shop.AllowTweenOnDismiss = true;
        return tweener;
    }
    float Alpha() { return Shop.Owner().Get<platform::CanvasGroup>()->Alpha; }

    TestPage& Shop = Page("Shop");
};

}  // namespace

TEST_F(AbstractPageTest, ComesAndGoes) {
    const auto hear = [](const char* what) { return [what](AbstractPage& page) { heard.push_back(page.PageName + what); }; };
    Shop.BringInEvent.Add(hear(" event: in"));
    Shop.FinishBringInEvent.Add(hear(" event: is in"));
    Shop.DissmissEvent.Add(hear(" event: out"));
    Shop.FinishDissmissEvent.Add(hear(" event: is out"));
    AbstractPage::BringInAction = hear(" for all: in");
    AbstractPage::DismissAction = [](const std::string& name) { heard.push_back(name + " for all: out"); };
    Shop.Hide(true);
    EXPECT_THAT(Heard(), ElementsAre());
    // Starts inactive, so that the show has to activate the object itself.
    Shop.Owner().SetActive(false);

    Show(PageParam::Hash("a", 1, "b", 1));
    EXPECT_THAT(Heard(), ElementsAre("Shop create", "Shop prepare", "Shop bring in", "Shop for all: in", "Shop event: in",
                                     "Shop finish bring in", "Shop event: is in"));
    EXPECT_TRUE(Shop.Shown() && Shop.IsFinishedBringIn() && !Shop.BringIning() && Shop.Owner().IsActive());

    // A page that is already shown is only refreshed, and the new parameters are merged into the
    // old: a stays 1, b goes from 1 to 2.
    Show(PageParam::Hash("b", 2));
    EXPECT_THAT(Heard(), ElementsAre("Shop refresh"));
    EXPECT_EQ(Shop.Param->ToString(), R"({"a":1,"b":2})");

    Shop.Hide(false);
    EXPECT_THAT(Heard(),
                ElementsAre("Shop dismiss", "Shop for all: out", "Shop event: out", "Shop finish dismiss", "Shop event: is out"));
    // IsFinishedBringIn stays true after a hide, so it doesn't tell whether the page is there;
    // Shown does.
    EXPECT_TRUE(!Shop.Shown() && Shop.IsFinishedBringIn() && !Shop.Dismissing() && !Shop.Owner().IsActive());

    Show();
    EXPECT_THAT(Heard(), testing::Contains("Shop bring in"));
    // Destroying a shown page counts as a dismissal: the hooks and events still come, and in the
    // same order.
    World.DestroyNow(Shop.Owner());
    EXPECT_THAT(Heard(), ElementsAre("Shop dismiss destroyed", "Shop for all: out", "Shop event: out",
                                     "Shop finish dismiss destroyed", "Shop event: is out"));
}

TEST_F(AbstractPageTest, PlaysItsTransitions) {
    Animate();
    Show();
    EXPECT_EQ(Alpha(), 0);
    EXPECT_THAT(Heard(), ElementsAre("Shop create", "Shop prepare", "Shop bring in"));
    EXPECT_TRUE(Shop.Shown() && Shop.BringIning());
    RunFrames(6);
    EXPECT_EQ(Alpha(), 1);
    EXPECT_THAT(Heard(), testing::Contains("Shop finish bring in"));

    Shop.Hide(false);
    // Until the fade has ended, the page still counts as shown and its object stays active.
    EXPECT_TRUE(Shop.Shown() && Shop.Dismissing() && Shop.Owner().IsActive());
    RunFrames(6);
    EXPECT_EQ(Alpha(), 0);
    EXPECT_FALSE(Shop.Shown() || Shop.Owner().IsActive());
}

TEST_F(AbstractPageTest, AnInterruptedTransitionIsFinishedFirst) {
    Animate();
    Show();
    Heard();
    // Hiding halfway in first completes the way in, so each start has its finish before the
    // opposite begins; showing halfway out does the same. The page is not created again.
    Shop.Hide(false);
    EXPECT_THAT(Heard(), ElementsAre("Shop finish bring in", "Shop dismiss"));
    Show();
    EXPECT_THAT(Heard(), ElementsAre("Shop finish dismiss", "Shop prepare", "Shop bring in"));
    EXPECT_TRUE(Shop.Shown() && Shop.BringIning());
    Shop.ImmediatelyFinishBringTween();
    EXPECT_EQ(Alpha(), 1);

    // HideNow needs no frame even with the fade allowed, and the flag must be true afterwards,
    // also when the dismissal throws.
    Shop.HideNow(false);
    EXPECT_FALSE(Shop.Owner().IsActive());
    EXPECT_TRUE(Shop.AllowTweenOnDismiss);
    Show();
    Shop.FailsIn = "dismiss";
    EXPECT_THROW(Shop.HideNow(false), platform::InvalidOperationError);
    EXPECT_TRUE(Shop.AllowTweenOnDismiss);
}

TEST_F(AbstractPageTest, APageLoadedAheadIsAnimatedTooButNotWhatIsOffInIt) {
    Animate();
    platform::SceneObject& off = World.Create("off", &Shop.Owner());
    off.SetActive(false);
    // Were this inactive child's 5 seconds waited for, the page would still be coming in after the
    // six frames below.
    off.Add<PageAlphaTweener>().Duration = 5;
    Shop.Owner().SetActive(false);
    Show();
    EXPECT_TRUE(Shop.BringIning());
    RunFrames(6);
    EXPECT_FALSE(Shop.BringIning());
}

TEST_F(AbstractPageTest, DestroyedWhileItComesInItIsLeftAlone) {
    Animate();
    Show();
    Heard();
    World.DestroyNow(Shop.Owner());
    // Shows whether anything, such as the broken-off fade, still holds the page after the cache
    // has let go.
    const std::weak_ptr<platform::Object> memory = Shop.weak_from_this();
    RunFrames(7);
    EXPECT_THAT(Heard(), ElementsAre("Shop dismiss destroyed", "Shop finish dismiss destroyed"));
    PageCache::Inst()->Unload();
    EXPECT_TRUE(memory.expired());
}

TEST_F(AbstractPageTest, TransitionsCanIgnoreTheTimeScale) {
    Animate();
    World.Clock.TimeScale = 0;
    Show();
    RunFrames(6);
    EXPECT_TRUE(Shop.BringIning());
    Shop.HideNow(false);
    Shop.IgnoreTimeScale = true;
    Show();
    RunFrames(6);
    EXPECT_FALSE(Shop.BringIning());
}

TEST_F(AbstractPageTest, AReturnKeepsNameKindAndParameters) {
    Show(PageParam::Hash("a", 1));
    Shop.Hide(false);
    bool returning = false;
    // IsReturning is true only while the return is under way, so it has to be read from inside the
    // bring-in step.
    Shop.WhenHeard = [&](const std::string& what) {
        if (what == "bring in") returning = Shop.IsReturning;
    };
    Shop.ShowByReturn();
    EXPECT_TRUE(returning);
    EXPECT_FALSE(Shop.IsReturning);
    Shop.Hide(false);

    // One that fails doesn't turn the next show into a return.
    Shop.FailsIn = "bring in";
    EXPECT_THROW(Shop.ShowByReturn(), platform::InvalidOperationError);
    Shop.FailsIn = "";
    Shop.Show("Other", PageType::TipPage, PageParam::Hash("a", 2));
    // A return would have kept Shop, PopPage and a = 1, so each of the three tells a fresh show
    // from it.
    EXPECT_EQ(Shop.PageName, "Other");
    EXPECT_EQ(Shop.PageType, PageType::TipPage);
    EXPECT_EQ(Shop.Param->Get("a", 0), 2);
}

TEST_F(AbstractPageTest, AFailedPreparationCancelsTheShow) {
    Shop.FailsIn = "create";
    EXPECT_THROW(Show(), platform::InvalidOperationError);
    // An error in create only reaches the caller; one in prepare, below, is logged as well.
    EXPECT_THAT(TakeTexts(), ElementsAre());
    EXPECT_FALSE(Shop.Shown() || Shop.Owner().IsActive());
    Shop.FailsIn = "prepare";
    Heard();
    EXPECT_THROW(Show(), platform::InvalidOperationError);
    EXPECT_THAT(Heard(), ElementsAre("Shop create", "Shop prepare"));  // created again, since that had failed
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("broken prepare")));
    EXPECT_FALSE(Shop.Shown() || Shop.Owner().IsActive());
}

TEST_F(AbstractPageTest, AFailedShowLeavesThePageHidden) {
    Shop.FailsIn = "bring in";
    EXPECT_THROW(Show(), platform::InvalidOperationError);
    EXPECT_FALSE(Shop.Shown() || Shop.BringIning() || Shop.Owner().IsActive());
    // After a failed bring-in the page goes through a dismissal, which takes it back to hidden;
    // the bring-in never gets its finish.
    EXPECT_THAT(Heard(), ElementsAre("Shop create", "Shop prepare", "Shop bring in", "Shop dismiss", "Shop finish dismiss"));

    Shop.FailsIn = "";
    Show();
    EXPECT_TRUE(Shop.Shown() && Shop.Owner().IsActive());
    Shop.FailsIn = "dismiss";
    EXPECT_THROW(Shop.Hide(false), platform::InvalidOperationError);
    EXPECT_FALSE(Shop.Shown() || Shop.Dismissing() || Shop.Owner().IsActive());

    // Both at once: the first error counts.
    Shop.BringInEvent.Add([](AbstractPage&) { throw platform::FormatError("broken listener"); });
    // FailsIn is still "dismiss", so the dismissal that clears up after the listener fails too.
    // Its error is only logged, and the caller gets the listener's.
    EXPECT_THROW(Show(), platform::FormatError);
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("broken dismiss")));
    EXPECT_FALSE(Shop.Shown() || Shop.Owner().IsActive());
}

TEST_F(AbstractPageTest, ShowsOneTabPageAtATime) {
    Shop.ChildrenPageParent = World.Create("tabs", &Shop.Owner()).Get<platform::UiRectangle>();
    Show();
    AbstractPage* const weapons = Shop.ShowTabPage("Weapons", PageParam::Hash("a", 1));
    ASSERT_TRUE(weapons);
    EXPECT_EQ(weapons->Owner().Parent()->Name, "tabs");
    EXPECT_EQ(weapons->PageType, PageType::TabPage);
    EXPECT_EQ(weapons->ParentPage, &Shop);
    AbstractPage* const arms = Shop.ShowTabPage("Arms", nullptr);
    EXPECT_FALSE(weapons->Shown());
    // A page that can't be found gives null, yet the current tab page is hidden all the same.
    EXPECT_EQ(Shop.ShowTabPage("Missing", nullptr), nullptr);
    EXPECT_FALSE(arms->Shown());

    Shop.ShowTabPage("Weapons", nullptr);
    Shop.Hide(false);
    EXPECT_FALSE(weapons->Shown());
    // The tab page is hidden along with its page but stays noted as the current one.
    EXPECT_EQ(Shop.CurrentShownTabPage, weapons);

    // While the page returns, a tab page that was there returns as well.
    Shop.WhenHeard = [&](const std::string& what) {
        if (what == "bring in") Shop.ShowTabPage("Weapons", PageParam::Hash("a", 2));
    };
    Shop.ShowByReturn();
    EXPECT_TRUE(weapons->Shown());
    // The 2 offered during the return is ignored. The 1 dates from the first showing and has
    // outlived the show without parameters.
    EXPECT_EQ(weapons->Param->Get("a", 0), 1);

    // One that was only loaded ahead has nothing to return to.
    Shop.Hide(false);
    PageMgr::PreLoadPage("Ships");
    Shop.WhenHeard = [&](const std::string& what) {
        if (what == "bring in") Shop.ShowTabPage("Ships", PageParam::Hash("a", 3));
    };
    Shop.ShowByReturn();
    EXPECT_EQ(Shop.CurrentShownTabPage->PageName, "Ships");
    EXPECT_EQ(Shop.CurrentShownTabPage->PageType, PageType::TabPage);
    EXPECT_EQ(Shop.CurrentShownTabPage->Param->Get("a", 0), 3);
}

TEST_F(AbstractPageTest, TellsWhatItDoes) {
    AbstractPage::ShowLog = true;
    Animate();
    Show();
    Shop.Hide(false);
    Show();
    Shop.HideNow(false);
    Shop.ShowByReturn();
    // Each interrupted transition adds a line after that of the call: the Chinese texts say that
    // the page was closed while coming in, or entered again while closing. The final return has no
    // such line, since HideNow had already finished.
    EXPECT_THAT(TakeTexts(),
                ElementsAre("ShowPage [PopPage]: Shop", "HidePage : Shop", "正在进入界面时关闭 [PopPage]: Shop",
                            "ShowPage [PopPage]: Shop", "正在关闭界面时又重新进入 [PopPage]: Shop", "HidePage : Shop",
                            "正在进入界面时关闭 [PopPage]: Shop", "Return Page [PopPage]: Shop", "ShowPage [PopPage]: Shop"));
}
