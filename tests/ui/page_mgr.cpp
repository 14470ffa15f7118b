/*
 * Checks how PageMgr's static calls load pages, put them under the root of their kind, and open
 * and close them on the way from one base page to the next. PageCache keeps a path point for a
 * base page, with a record of the pop pages opened over it: ShowBasePage closes what is open and
 * moves on, and ReturnPage goes back a point and reopens what it records. Several tests call
 * PageMgr from hooks in the midst of a page's own showing, where the page led to last has to be
 * the one left.
 */
#include "ui/page_mgr.hpp"

#include "pages_test.hpp"

using namespace Dorrik;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class PageMgrTest : public PagesTest {
protected:
    // The result follows the order of the names given, not the order in the scene.
    static std::vector<std::string> Shown(std::initializer_list<const char*> names) {
        std::vector<std::string> shown;
        for (const char* name : names)
            if (const AbstractPage* page = PageMgr::GetCacheExistedPage(name); page && page->Shown()) shown.push_back(name);
        return shown;
    }
};

}  // namespace

TEST_F(PageMgrTest, MakesAPageFromItsTemplate) {
    // Only the loader sees the converted name; the page keeps "Shop", so the second call finds it
    // and loads nothing.
    PageMgr::TemplateNameConverter = [](const std::string& name) { return "pages/" + name; };
    AbstractPage* const page = PageMgr::ShowPopPage("Shop");
    EXPECT_THAT(Loaded, ElementsAre("pages/Shop"));
    EXPECT_EQ(page->Owner().Name, "Shop");
    EXPECT_EQ(page->BirthSceneName, "Test");
    EXPECT_EQ(PageMgr::ShowPopPage("Shop"), page);
    EXPECT_EQ(Loaded.size(), 1u);

    PageMgr::TemplateNameConverter = nullptr;
    Templates["Bare"] = World.CreateTemplate("bare");
    // Null comes back for an empty name, a name the loader does not know, a template without a
    // page on it and, below, when there is no loader.
    for (const char* name : {"", "Missing", "Bare"}) EXPECT_EQ(PageMgr::ShowTipPage(name), nullptr) << name;
    PageMgr::PageLoader = nullptr;
    EXPECT_EQ(PageMgr::ShowTipPage("Other"), nullptr);
}

TEST_F(PageMgrTest, EachKindHasItsPlace) {
    PageMgr::ShowLog = true;
    const auto show = [&](AbstractPage* (*showPage)(const std::string&, const PageParamPtr&), const char* root, PageType kind,
                          bool first = false) {
        // The other child shows which end the page goes to: index 1 is behind it, index 0 before
        // it. The same page A moves from root to root.
        World.Create("other", &Root(root));
        AbstractPage* const page = showPage("A", nullptr);
        EXPECT_EQ(page->Owner().Parent()->Name, root);
        EXPECT_EQ(page->Owner().SiblingIndex(), first ? 0 : 1) << root;
        EXPECT_EQ(page->PageType, kind);
    };
    show(PageMgr::ShowPopPage, "PopParent", PageType::PopPage);
    show(PageMgr::ShowTipPage, "TipsParent", PageType::TipPage);
    show(PageMgr::ShowBlockPage, "BlockParent", PageType::BlockPage);
    show(PageMgr::ShowNetPage, "NetParent", PageType::NetPage);
    show(PageMgr::ShowTopPage, "TopParent", PageType::TopPage);
    show(PageMgr::ShowSurfacePage, "SurfaceParent", PageType::SurfacePage);
    show(PageMgr::ShowBubblePage, "BubbleParent", PageType::BubblePage);
    show(PageMgr::ShowBasePage, "BaseParent", PageType::BasePage, true);
    EXPECT_THAT(TakeTexts(), ElementsAre("ShowPopPage : A", "ShowBlockPage : A", "ShowNetPage : A", "ShowTopPage : A",
                                         "ShowBubblePage : A", "ShowBasePage : A"));
    // Without its root a pop page goes straight under the canvas.
    World.DestroyNow(Root("PopParent"));
    EXPECT_EQ(PageMgr::ShowPopPage("A")->Owner().Parent(), &Canvas.Owner());
}

TEST_F(PageMgrTest, ShowsByClassAndParameters) {
    TestPage* const page = PageMgr::Show<TestPage>(nullptr, PageType::TopPage);
    // Without parameters the class name serves as the page name. Below, pageName and pageType in
    // the parameters win over the class name and the TopPage argument.
    EXPECT_EQ(page->PageName, "TestPage");
    EXPECT_EQ(page->PageType, PageType::TopPage);
    const auto param = PageParam::Hash("pageName", "Tab", "pageType", PageType::TabPage);
    TestPage* const tab = PageMgr::Show<TestPage>(param, PageType::TopPage);
    EXPECT_EQ(tab->PageName, "Tab");
    EXPECT_EQ(tab->Owner().Parent(), &Canvas.Owner());
    EXPECT_EQ(PageMgr::ShowPopPage<TestPage>(PageParam::Hash("pageName", nullptr)), nullptr);
    EXPECT_THROW(PageMgr::ShowPopPage<TestPage>(PageParam::Hash("pageName", 5)), platform::InvalidCastError);

    class OtherPage : public TestPage {};
    // The page is made under the class name before the cast fails, so it stays behind.
    EXPECT_THROW(PageMgr::ShowTipPage<OtherPage>(), platform::InvalidCastError);
    EXPECT_EQ(PageMgr::GetPageIfActive<TestPage>(), page);
    EXPECT_EQ(PageMgr::GetCachePageIfActive<OtherPage>(), nullptr);  // there is one, but of another class
}

TEST_F(PageMgrTest, MovesPagesToTheirParents) {
    platform::SceneObject& place = World.Create("place", &Canvas.Owner());
    // The last argument says whether a missing page is made: B gives null with false and a page
    // with true.
    AbstractPage* const page = PageMgr::GetTabPage("A", &place.Transform(), true);
    EXPECT_EQ(page->Owner().Parent(), &place);
    // Tab pages have no root of their own, so without a parent given the page stays where it is.
    // Once its type is TipPage, a call without a parent moves it to TipsParent, while a given
    // parent wins over the type.
    EXPECT_EQ(PageMgr::GetPage("A", PageType::TabPage, false)->Owner().Parent(), &place);
    EXPECT_EQ(PageMgr::GetTabPage("A", nullptr, false)->Owner().Parent(), &place);
    page->PageType = PageType::TipPage;
    EXPECT_EQ(PageMgr::GetPage("A", nullptr, false)->Owner().Parent(), &Root("TipsParent"));
    EXPECT_EQ(PageMgr::GetPage("A", &place.Transform(), false)->Owner().Parent(), &place);
    EXPECT_EQ(PageMgr::GetPage("B", &place.Transform(), false), nullptr);
    EXPECT_EQ(PageMgr::GetPage("B", nullptr, true)->Owner().Parent(), nullptr);
}

TEST_F(PageMgrTest, APageLoadedAheadWaitsSwitchedOff) {
    // The second call finds A and loads nothing. The empty name does not reach the loader, while
    // "Missing" does.
    PageMgr::PreLoadPage("A");
    PageMgr::PreLoadPage("A");
    PageMgr::PreLoadPage("");
    PageMgr::PreLoadPage("Missing");
    EXPECT_THAT(Loaded, ElementsAre("A", "Missing"));
    const AbstractPage* const page = PageMgr::GetExistedPage("A");
    EXPECT_EQ(page->Owner().Parent(), &Canvas.Owner());
    EXPECT_TRUE(PageMgr::IsPageExist("A") && PageMgr::IsCachePageExist("A"));
    EXPECT_FALSE(PageMgr::IsPageActive("A") || PageMgr::IsCachePageActive("A"));
    EXPECT_EQ(PageMgr::ShowPopPage("A"), page);
    EXPECT_EQ(page->Owner().Parent(), &Root("PopParent"));
    EXPECT_TRUE(PageMgr::IsPageActive("A") && PageMgr::IsCachePageActive("A"));
}

TEST_F(PageMgrTest, ABasePageClosesWhatWasOpen) {
    PageMgr::ShowBasePage("City");
    PageMgr::ShowPopPage("Shop");
    PageMgr::ShowTipPage("Tip");
    EXPECT_EQ(PageMgr::CurrentBasePage()->PageName, "City");
    Heard();
    // Showing the base page that is already there refreshes it and still closes the pop and tip
    // pages.
    PageMgr::ShowBasePage("City");
    EXPECT_THAT(Heard(), testing::Contains("City refresh"));
    EXPECT_THAT(Shown({"City", "Shop", "Tip"}), ElementsAre("City"));
    PageMgr::ShowPopPage("Shop");
    PageMgr::ShowBasePage("Map");
    EXPECT_THAT(Shown({"City", "Shop", "Map"}), ElementsAre("Map"));
    EXPECT_EQ(PageMgr::PeekLastPathPoint()->BasePageName, "City");
}

TEST_F(PageMgrTest, ReturnsToWhatWasOpen) {
    PageMgr::ShowBasePage("City");
    PageMgr::ShowPopPage("Shop", PageParam::Hash("shelf", 3));
    PageMgr::ShowPopPage("Offer");
    PageMgr::ShowTipPage("Tip");
    PageMgr::ShowPopPage("Closed");
    // Hiding the page this way takes it out of the record, so Closed does not come back with City.
    PageMgr::Hide("Closed", true, true);
    PageMgr::ShowBasePage("Map");
    PageMgr::ShowBasePage("Battle");
    World.Create("other", &Root("BaseParent")).SetSiblingIndex(0);

    // The way behind Battle is City, then Map. Dropping one point leaves City, so ReturnPage
    // passes over Map.
    PageMgr::RemoveLastPathPoint(1);
    const auto point = PageMgr::ReturnPage();
    EXPECT_EQ(point->BasePageName, "City");
    EXPECT_EQ(point, PageCache::Inst()->CurrentPathPoint);
    // Pop pages come back in the order they were opened, with their parameters; the tip page does
    // not come back.
    EXPECT_THAT(Shown({"City", "Shop", "Offer", "Tip", "Closed", "Map", "Battle"}), ElementsAre("City", "Shop", "Offer"));
    EXPECT_EQ(NamesIn(Root("BaseParent")).front(), "City");
    EXPECT_THAT(NamesIn(Root("PopParent")), ElementsAre("Closed", "Shop", "Offer"));
    EXPECT_EQ(PageMgr::GetExistedPage("Shop")->Param->Get("shelf", 0), 3);

    // Nothing lies before it, and there is no home page.
    EXPECT_EQ(PageMgr::ReturnPage()->BasePageName, "");
    EXPECT_THAT(Shown({"City"}), ElementsAre());
}

TEST_F(PageMgrTest, APageMayCloseItselfOrLeadOnWhileItComesIn) {
    PageMgr::ShowBasePage("City");
    for (const char* hook : {"prepare", "bring in", "finish bring in"}) {
        TestPage& offer = Page("Offer");
        // Closes the page from within one of three steps of its own showing; the steps still to
        // come must not bring it back.
        offer.WhenHeard = [&](const std::string& what) {
            if (what == hook) PageMgr::Hide("Offer", true, true);
        };
        PageMgr::ShowPopPage("Offer");
        EXPECT_THAT(Shown({"City", "Offer"}), ElementsAre("City")) << hook;
        EXPECT_FALSE(offer.Owner().IsActive());

        offer.WhenHeard = [&](const std::string& what) {
            if (what == hook) PageMgr::ShowBasePage("Map");
        };
        PageMgr::ShowPopPage("Offer");
        EXPECT_THAT(Shown({"City", "Offer", "Map"}), ElementsAre("Map")) << hook;
        // From City to Map to Battle and back twice ends at City. Offer must not come along, as
        // its hook would lead to Map again.
        PageMgr::ShowBasePage("Battle");
        PageMgr::ReturnPage();
        PageMgr::ReturnPage();
        EXPECT_THAT(Shown({"City", "Offer", "Map"}), ElementsAre("City")) << hook;
    }
    TestPage& gate = Page("Gate");
    gate.WhenHeard = [](const std::string& what) {
        if (what == "bring in") PageMgr::ShowBasePage("Map");
    };
    PageMgr::ShowBasePage("Gate");
    EXPECT_THAT(Shown({"City", "Gate", "Map"}), ElementsAre("Map"));
    // Gate leads to Map before its own showing is done, so there is no open Gate for the tab page
    // to stand in, and the call gives null.
    EXPECT_EQ(PageMgr::ShowBaseTabPage("Gate", "Tab"), nullptr);
    EXPECT_THAT(Shown({"Gate", "Map"}), ElementsAre("Map"));

    // One that clears its way stays.
    Page("Offer").WhenHeard = [](const std::string& what) {
        if (what == "bring in") PageMgr::HideAllPopPage();
    };
    PageMgr::ShowPopPage("Shop");
    PageMgr::ShowPopPage("Offer");
    EXPECT_THAT(Shown({"Shop", "Offer"}), ElementsAre("Offer"));
}

TEST_F(PageMgrTest, APageReturnedToMayLeadOn) {
    PagePathPoint::DefaultBasePageName = "Main";
    for (const char* leading : {"City", "Offer"})
        for (const char* next : {"Battle", "Main"}) {
            PageMgr::ShowBasePage("City");
            PageMgr::ShowPopPage("Offer");
            PageMgr::ShowPopPage("Shop");
            PageMgr::ShowBasePage("Map");
            TestPage& page = dynamic_cast<TestPage&>(*PageMgr::GetExistedPage(leading));
            // Returning to City would bring up Offer and then Shop. When City leads on, neither
            // may follow; when Offer does, Shop may not. So only the page led to is left.
            page.WhenHeard = [&](const std::string& what) {
                if (what == "bring in") PageMgr::ShowBasePage(next);
            };
            PageMgr::ReturnPage();
            EXPECT_THAT(Shown({"City", "Offer", "Shop", "Map", "Battle", "Main"}), ElementsAre(next)) << leading;
            // The page stays in the cache for the next round, where the hook would fire at its
            // first showing.
            page.WhenHeard = nullptr;
        }
}

TEST_F(PageMgrTest, APopPageThatFailsToReturnIsReported) {
    PageMgr::ShowBasePage("City");
    auto* const shop = dynamic_cast<TestPage*>(PageMgr::ShowPopPage("Shop"));
    PageMgr::ShowPopPage("Offer");
    PageMgr::ShowBasePage("Map");
    // Shop fails on the way back. The error is written instead of thrown and ReturnPage still
    // gives City, but Offer, next in line, is not opened.
    shop->FailsIn = "bring in";
    EXPECT_EQ(PageMgr::ReturnPage()->BasePageName, "City");
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("broken bring in")));
    EXPECT_THAT(Shown({"City", "Offer"}), ElementsAre("City"));
}

TEST_F(PageMgrTest, TheHomePageBeginsTheWayAnew) {
    PagePathPoint::DefaultBasePageName = "Main";
    PageMgr::ShowBasePage("Main");
    PageMgr::ShowPopPage("Shop");
    PageMgr::ShowBasePage("City");
    // Main is the default page, so showing it empties the way and also its own record of Shop;
    // going back then leads to Main itself.
    PageMgr::ShowBasePage("Main");
    EXPECT_EQ(PageMgr::PeekLastPathPoint(), nullptr);
    EXPECT_TRUE(PageCache::Inst()->CurrentPathPoint->returnablePageNameRecord.Pages.empty());
    EXPECT_EQ(PageMgr::ReturnPage()->BasePageName, "Main");
    EXPECT_THAT(Shown({"Main"}), ElementsAre("Main"));
}

TEST_F(PageMgrTest, AHomePageLoadedAheadCanBeReturnedTo) {
    PagePathPoint::DefaultBasePageName = "Main";
    PageMgr::PreLoadPage("Main");
    PageMgr::ShowBasePage("City");
    // City is the first point, so nothing lies behind it and the default page is used. That page
    // waits under the canvas and has to be moved to BaseParent.
    PageMgr::ReturnPage();
    EXPECT_EQ(PageMgr::CurrentBasePage()->PageName, "Main");
    EXPECT_EQ(NamesIn(Root("BaseParent")).front(), "Main");
    EXPECT_THAT(Shown({"Main", "City"}), ElementsAre("Main"));
}

TEST_F(PageMgrTest, WithoutACacheNothingIsOpen) {
    World.DestroyNow(PageCache::Inst()->Owner());
    TakeLines();
    EXPECT_EQ(PageMgr::ReturnPage(), nullptr);
    EXPECT_EQ(PageMgr::CurrentBasePage(), nullptr);
    EXPECT_EQ(PageMgr::PeekLastPathPoint(), nullptr);
    EXPECT_FALSE(PageMgr::AnyPopPageOn() || PageMgr::IsPageExist("A"));
    // These calls return without making a cache, as Exist shows below; GetExistedPage does make
    // one.
    PageMgr::HideAllPopPage();
    PageMgr::RemoveLastPathPoint(3);
    PageMgr::ClearAllPathPoint();
    EXPECT_FALSE(PageCache::Exist());
    EXPECT_THAT(TakeTexts(), ElementsAre());
    EXPECT_EQ(PageMgr::GetExistedPage("A"), nullptr);
    EXPECT_TRUE(PageCache::Exist());
}

TEST_F(PageMgrTest, TabPagesStandInTheirPage) {
    // The parameters reach both the base page and the tab page.
    AbstractPage* const tab = PageMgr::ShowBaseTabPage("City", "Tab", PageParam::Hash("a", 1));
    AbstractPage* const city = PageMgr::GetExistedPage("City");
    EXPECT_EQ(tab->ParentPage, city);
    EXPECT_EQ(tab->Param->ToString() + city->Param->ToString(), R"({"a":1}{"a":1})");
    EXPECT_EQ(PageMgr::ShowPopTabPage("Missing", "Tab"), nullptr);
}

TEST_F(PageMgrTest, ListsFollowTheUpdatesOfAPage) {
    struct Row : UIBinding::ItemContext {
        int Updates = 0, Seconds = 0;
        void PageUpdate(float) override { ++Updates; }
        void PageUpdatePerSec() override { ++Seconds; }
    };
    UIBinding::Collection<Row> rows;
    const auto row = std::make_shared<Row>();
    rows.Add(row);
    AbstractPage* const page = PageMgr::ShowPopPage("A");
    // Adding the list twice must not double its updates, and one removal ends them. A null list or
    // page is accepted.
    for (int i = 0; i < 2; ++i) PageMgr::AddPageUpdate(&rows, page), PageMgr::AddPageUpdatePerSec(&rows, page);
    PageMgr::AddPageUpdate(nullptr, page);
    PageMgr::AddPageUpdate(&rows, nullptr);
    for (int i = 0; i < 10; ++i) World.Frame(0.2);
    // At 0.2 seconds a frame all ten frames tick, and the tenth brings the one PageUpdatePerSec.
    // After the removal ten more frames leave the sum at 10 + 1 = 11.
    EXPECT_EQ(row->Updates, 10);
    EXPECT_EQ(row->Seconds, 1);
    PageMgr::RemovePageUpdate(&rows, page);
    PageMgr::RemovePageUpdatePerSec(&rows, page);
    for (int i = 0; i < 10; ++i) World.Frame(0.2);
    EXPECT_EQ(row->Updates + row->Seconds, 11);
}
