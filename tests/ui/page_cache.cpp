/*
 * Checks what PageCache does with the pages it holds: it ticks them as the world's frames go by,
 * finds or adopts them by name, hides them by kind and destroys them. It also keeps the way back,
 * a row of path points behind a current one that ForwardPathPoint moves on. The fixture shows
 * pages and runs frames of a given length, while the test pages write what they are told into a
 * log that Heard reads and empties.
 */
#include "ui/page_cache.hpp"

#include "pages_test.hpp"

using namespace Dorrik;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class PageCacheTest : public PagesTest {
protected:
    TestPage& Shown(const std::string& name, PageType kind = PageType::PopPage) {
        TestPage& page = Page(name);
        page.Show(name, kind, nullptr);
        // Forgets the lines of the showing, so a test sees only what comes later.
        heard.clear();
        return page;
    }
    int Ticks(double frame, int count) {
        for (int i = 0; i < count; ++i) World.Frame(frame);
        return static_cast<int>(std::ranges::count(Heard(), "A update"));
    }
    PageCache& Cache = *PageCache::Inst();
};

}  // namespace

TEST_F(PageCacheTest, TicksAfterMoreThanATenthOfASecond) {
    float since = 0;
    Shown("A").OnPageUpdate.Add([&](float seconds) { since = seconds; });
    // A tick needs more than 0.1 seconds. At 0.05 a frame, 0.10 is not enough and 0.15 is, so
    // frames 3 and 6 tick; at 0.2 a single frame is enough.
    EXPECT_EQ(Ticks(0.05, 6), 2);
    EXPECT_EQ(Ticks(0.2, 3), 3);
    EXPECT_NEAR(since, 0.2, 1e-5);
    // "A second" comes with the tenth tick, not after a second of time: 2 + 3 + 4 = 9 ticks take
    // 1.7 seconds and do not bring it.
    for (int i = 0; i < 4; ++i) World.Frame(0.2);
    EXPECT_THAT(Heard(), testing::Not(testing::Contains("A second")));
    World.Frame(0.2);
    EXPECT_THAT(Heard(), ElementsAre("A update", "A second"));  // the tenth
}

TEST_F(PageCacheTest, TicksOnlyWhatIsFullyThere) {
    TestPage& page = Shown("A");
    EXPECT_EQ(Ticks(0.2, 1), 1);
    Root("PopParent").SetActive(false);
    EXPECT_EQ(Ticks(0.2, 1), 0);
    Root("PopParent").SetActive(true);
    page.SetDismissing(true);
    EXPECT_EQ(Ticks(0.2, 1), 0);
    page.SetDismissing(false);
    page.HideNow(false);
    // The object is active again, but the page is not shown, and a tick needs both.
    page.Owner().SetActive(true);
    EXPECT_EQ(Ticks(0.2, 1), 0);
}

TEST_F(PageCacheTest, AFailureEndsTheTick) {
    Shown("A");
    TestPage& second = Shown("B");
    Shown("C");
    second.FailsIn = "update";
    World.Frame(0.2);
    EXPECT_THAT(Heard(), ElementsAre("A update", "B update"));
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("broken update")));

    // So does a page that takes another one away.
    second.FailsIn = "";
    // Removing A shortens what the tick walks through, so the step after B runs past the end and C
    // gets no update.
    second.WhenHeard = [&](const std::string&) { Cache.Remove("A"); };
    World.Frame(0.2);
    EXPECT_THAT(Heard(), ElementsAre("A update", "B update"));
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("IndexOutOfRangeError")));
}

TEST_F(PageCacheTest, AdoptsPagesOfTheScene) {
    TestPage& page = World.Create("A").Add<TestPage>();
    // GetCachePage looks only in the cache; GetPage also finds the page in the scene and puts it
    // into the cache.
    EXPECT_EQ(Cache.GetCachePage("A"), nullptr);
    EXPECT_EQ(Cache.GetPage<TestPage>("A"), &page);
    EXPECT_EQ(Cache.GetCachePage("A"), &page);
    page.Show("A", PageType::PopPage, nullptr);
    // The adopted page is shown but gets no ticks until another page, B, comes in.
    EXPECT_EQ(Ticks(0.2, 1), 0);
    Page("B");
    EXPECT_EQ(Ticks(0.2, 1), 1);

    class OtherPage : public TestPage {};
    EXPECT_THROW(Cache.GetPage<OtherPage>("A"), platform::InvalidCastError);
}

TEST_F(PageCacheTest, ADestroyedPageGivesWayToANewOne) {
    TestPage& first = Shown("A");
    World.DestroyNow(first.Owner());
    EXPECT_EQ(Cache.GetPage("A"), nullptr);
    EXPECT_EQ(Cache.GetCachePage("A"), nullptr);
    EXPECT_THAT(TakeTexts(), ElementsAre("A In Cache But Destroyed", "GetCachePage: A In Cache But Destroyed"));

    // A destroyed page gives up its name, while a living one keeps it: the Add below changes
    // nothing.
    TestPage& second = Shown("A");
    TakeLines();
    EXPECT_EQ(Cache.GetPage("A"), &second);
    EXPECT_EQ(Ticks(0.2, 1), 1);
    Cache.Add("A", World.Create("third").Add<TestPage>());
    EXPECT_EQ(Cache.GetPage("A"), &second);
}

TEST_F(PageCacheTest, DestroysPagesAlsoThoseNeverShown) {
    TestPage& page = Page("A");
    Cache.DestroyPage(&page);
    Cache.DestroyPage(nullptr);
    EXPECT_EQ(Cache.GetPage("A"), nullptr);
    // The cache forgets the page at once, but the object lives until the frame has run.
    EXPECT_FALSE(page.IsDestroyed());
    const platform::Handle<AbstractPage> handle(&page);
    RunFrames(1);
    EXPECT_FALSE(handle);
}

TEST_F(PageCacheTest, UnloadLeavesTheNameOfTheBasePage) {
    const platform::Handle<AbstractPage> page(&Shown("A"));
    Cache.ForwardPathPoint("Main");
    Cache.ForwardPathPoint("City");
    Cache.CurrentPathPoint->RecordPage("A", PageType::PopPage);
    Cache.Unload();
    // Unlike DestroyPage, Unload destroys at once; no frame has run since.
    EXPECT_FALSE(page);
    EXPECT_EQ(Cache.GetPage("A"), nullptr);
    EXPECT_EQ(Cache.PeekLastPathPoint(), nullptr);
    EXPECT_EQ(Cache.CurrentPathPoint->BasePageName, "City");
    EXPECT_TRUE(Cache.CurrentPathPoint->returnablePageNameRecord.Pages.empty());
    RunFrames(2);
}

TEST_F(PageCacheTest, HidesByKind) {
    const TestPage &pop = Shown("Pop"), &tip = Shown("Tip", PageType::TipPage), &kept = Shown("Kept"),
                   &surface = Shown("Surface", PageType::SurfacePage), &block = Shown("Block", PageType::BlockPage);
    Cache.CurrentPathPoint->RecordPage("Pop", PageType::PopPage);
    Cache.HideAllPopPage({"Kept"});
    EXPECT_FALSE(pop.Shown() || tip.Shown());
    EXPECT_TRUE(kept.Shown() && surface.Shown() && block.Shown() && Cache.AnyPopPageOn());
    EXPECT_EQ(Cache.CurrentPathPoint->returnablePageNameRecord.Pages.size(), 1u);
    Cache.HideAllPopPage();
    EXPECT_FALSE(Cache.AnyPopPageOn());
    Cache.HideAllSurfacePage();
    EXPECT_FALSE(surface.Shown());
    EXPECT_TRUE(block.Shown());
    Cache.HideAllBlockPage();
    EXPECT_FALSE(block.Shown());
}

TEST_F(PageCacheTest, PagesMayGoWhileTheyAreHidden) {
    TestPage &first = Shown("A"), &second = Shown("B");
    first.WhenHeard = [&](const std::string& what) {
        // A is dismissed first and unloads the cache, which destroys B before its turn. B is still
        // told to dismiss, so the walk has to outlast the cache's own entries.
        if (what == "dismiss") Cache.Unload();
    };
    Cache.HideAllPopPage();
    EXPECT_THAT(Heard(), testing::Contains("B dismiss destroyed"));
    EXPECT_TRUE(second.IsDestroyed());
}

TEST_F(PageCacheTest, TheWayBack) {
    const auto last = [&] { return Cache.PeekLastPathPoint() ? Cache.PeekLastPathPoint()->BasePageName : "none"; };
    Cache.ForwardPathPoint("A");
    EXPECT_EQ(last(), "none");  // a point without a page is not kept
    const auto a = Cache.CurrentPathPoint;
    Cache.ForwardPathPoint("A");
    EXPECT_EQ(Cache.CurrentPathPoint, a);
    Cache.ForwardPathPoint("B");
    EXPECT_EQ(last(), "A");
    EXPECT_TRUE(Cache.CachedBasePage("A"));
    EXPECT_FALSE(Cache.CachedBasePage("B") || Cache.CachedBasePage(""));
    // Going back takes A off the way and returns it, but CurrentPathPoint stays at B.
    EXPECT_EQ(Cache.BackwardPathPoint(), a);
    EXPECT_EQ(Cache.CurrentPathPoint->BasePageName, "B");
    EXPECT_EQ(Cache.BackwardPathPoint()->BasePageName, "");
    PagePathPoint::DefaultBasePageName = "Main";
    EXPECT_EQ(Cache.BackwardPathPoint()->BasePageName, "Main");
    // Puts B on the way; the first removal takes it off and the second finds nothing to remove.
    Cache.ForwardPathPoint("C");
    Cache.RemoveLastPathPoint();
    Cache.RemoveLastPathPoint();
    EXPECT_EQ(last(), "none");
}
