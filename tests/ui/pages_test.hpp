// A user interface with a page for every name that a test shows. Pages write down what happens to them.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "support/game_test.hpp"
#include "ui/page_mgr.hpp"

// "Shop create", "Shop bring in" ...
inline std::vector<std::string> heard;

// Every overridden hook ends in Hear, which makes the order of the calls testable as a list of
// strings. The two dismissal hooks put their flag into the text.
class TestPage : public Dorrik::AbstractPage {
public:
    // Compared with the whole text passed to Hear, so a hook with the flag set is named as
    // "dismiss destroyed".
    std::string FailsIn;  // the hook that throws
    std::function<void(const std::string& what)> WhenHeard;

    // Static, because pages can be torn down after the test body has ended, when the locals
    // captured by WhenHeard are gone.
    static inline bool TestIsOver = false;  // and with it, what it left in the functions above

    void Hear(const std::string& what) {
        if (TestIsOver) return;
        // The line is written before the callback and the exception, so a hook that fails still
        // shows up in heard.
        heard.push_back(Owner().Name + " " + what);
        if (WhenHeard) WhenHeard(what);
        if (what == FailsIn) throw platform::InvalidOperationError("broken " + what);
    }

protected:
    void OnRefresh() override { Hear("refresh"); }
    void OnCreate() override { Hear("create"); }
    void OnPrepareBringIn() override { Hear("prepare"); }
    void OnBringIn() override { Hear("bring in"); }
    void OnFinishBringIn() override { Hear("finish bring in"); }
    void OnDismiss(bool destroyed) override { Hear(destroyed ? "dismiss destroyed" : "dismiss"); }
    void OnFinishDismiss(bool destroyed) override { Hear(destroyed ? "finish dismiss destroyed" : "finish dismiss"); }
    void PageUpdate(float) override { Hear("update"); }
    void PageUpdatePerSec() override { Hear("second"); }
};

class PagesTest : public GameTest {
protected:
    PagesTest() {
        // The list is global and would otherwise begin with the lines of the previous test.
        heard.clear();
        TestPage::TestIsOver = false;
        Canvas.SetScaleFactor(1);
        Dorrik::PageMgr::Init(Canvas, *Canvas.Owner().Get<platform::UiRectangle>());
        Dorrik::PageMgr::PageLoader = [this](const std::string& name) {
            Loaded.push_back(name);
            const auto found = Templates.find(name);
            // A template registered by the test comes first, then "Missing" stands for a page that
            // cannot be loaded, and any other name gets the common template kept under the empty
            // name.
            return found != Templates.end() ? found->second : name == "Missing" ? nullptr : Templates[""];
        };
        // Gives the canvas one child for each page root, which Root later finds by its name.
        for (const auto& [kind, name] : Dorrik::PageMgr::PageRootParentDic) World.Create(name, &Canvas.Owner());
        Templates[""] = World.CreateTemplate("page");
        Templates[""]->Add<platform::UiRectangle>();
        Templates[""]->Add<TestPage>();
        Dorrik::PageCache::InstAC();
        TakeLines();
    }
    ~PagesTest() override {
        using namespace Dorrik;
        // Has to come before the cache is destroyed below, since that can still call hooks of the
        // pages.
        TestPage::TestIsOver = true;
        // These are static and outlive the fixture. The loader captures this, so leaving it set
        // would let a later call reach a destroyed object.
        PageMgr::PageLoader = nullptr;
        PageMgr::TemplateNameConverter = nullptr;
        PageMgr::ShowLog = AbstractPage::ShowLog = false;
        AbstractPage::BringInAction = nullptr;
        AbstractPage::DismissAction = nullptr;
        PagePathPoint::DefaultBasePageName.clear();
        if (PageCache::Exist()) World.DestroyNow(PageCache::Inst()->Owner());
    }

    // Made, but not shown.
    TestPage& Page(const std::string& name) {
        // Needs a template that has a TestPage; the cast to a reference throws for any other page.
        return dynamic_cast<TestPage&>(*Dorrik::PageMgr::GetPage(name, Dorrik::PageType::PopPage, true));
    }
    // Hands over the lines and leaves the list empty, so each check sees just what happened since
    // the previous one.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
    platform::SceneObject& Root(const std::string& name) { return *Canvas.Owner().FindChild(name); }
    static std::vector<std::string> NamesIn(const platform::SceneObject& parent) {
        std::vector<std::string> names;
        for (const auto& child : parent.Children()) names.push_back(child->Name);
        return names;
    }

    // Member initialisers run before the constructor body, which already needs the canvas.
    platform::Canvas& Canvas = World.Create("UI").Add<platform::Canvas>();
    std::map<std::string, std::shared_ptr<platform::SceneObject>> Templates;
    std::vector<std::string> Loaded;
};
