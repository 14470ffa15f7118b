/*
 * Takes a page through its life. Show and ShowByReturn both go to ShowAs, which prepares the page
 * once, switches its object on and brings it in; Hide goes through Dismiss to FinishDismiss, which
 * switches the object off again. Either way may play an animation, and then the finishing step
 * waits for the animation's end instead of running at once. The flags _shown, _bringIning,
 * _dismissing and _comingIn tell the steps where the page stands, so their order relative to the
 * hooks matters: a hook may itself show or hide the page.
 */
#include "ui/abstract_page.hpp"

#include <utility>

#include "platform/basics/console.hpp"
#include "platform/basics/flag_scope.hpp"
#include "ui/page_cache.hpp"
#include "ui/page_mgr.hpp"

namespace Dorrik {

namespace {

void Log(const char* what, PageType pageType, const std::string& pageName) {
    if (!AbstractPage::ShowLog) return;
    platform::Console::Info(std::string(what) + " [" + platform::EnumText(pageType) + "]: " + pageName);
}

// The sequence is only watched, not owned, so one that is already gone is passed over. The lock
// keeps it alive during the call.
void Complete(const std::weak_ptr<platform::Sequence>& playing) {
    if (const auto sequence = playing.lock()) sequence->Complete();
}

void Kill(const std::weak_ptr<platform::Sequence>& playing) {
    if (const auto sequence = playing.lock()) sequence->Kill();
}

}  // namespace

void AbstractPage::ImmediatelyFinishBringTween() { Complete(_bringInSequence); }
void AbstractPage::ImmediatelyFinishDismissTween() { Complete(_dismissSequence); }

void AbstractPage::Show(const std::string& pageName, ::Dorrik::PageType pageType, const PageParamPtr& param) {
    IsReturning = false;
    ShowAs(pageName, pageType, param);
}

void AbstractPage::ShowByReturn() {
    Log("Return Page", PageType, PageName);
    IsReturning = true;
    try {
        ShowAs(PageName, PageType, Param);
    } catch (...) {
        IsReturning = false;  // the next show would drop its parameters
        throw;
    }
}

void AbstractPage::ShowAs(const std::string& pageName, ::Dorrik::PageType pageType, const PageParamPtr& param) {
    Log("ShowPage", pageType, pageName);
    // Once FinishDismiss has run, _shown is false, so the page comes in afresh below instead of
    // only being refreshed.
    if (_dismissing) {
        ImmediatelyFinishDismissTween();
        Log("正在关闭界面时又重新进入", pageType, pageName);
    }
    // A return passes the page's own name, type and Param, so there is nothing to take over.
    if (!IsReturning) {
        Param->MergeStringKeys(param);
        PageName = pageName;
        PageType = pageType;
    }
    if (_shown) {
        OnRefresh();
        // FinishBringIn isn't reached on this way, so the flag is cleared here.
        IsReturning = false;
        return;
    }
    // Holds until ShowAs ends. A Hide called from a hook in that time finds _shown still false and
    // does nothing but leave its mark in _closedMeanwhile, which is acted on at the end.
    const platform::FlagScope comingIn(_comingIn);
    _closedMeanwhile = false;
    try {
        Prepare();
    } catch (...) {
        Owner().SetActive(false);  // a page that isn't prepared can't be hidden
        throw;
    }
    try {
        OnPrepareBringIn();
    } catch (...) {
        platform::Console::Exception(std::current_exception(), this);
        Owner().SetActive(false);
        throw;
    }
    Owner().SetActive(true);
    try {
        BringIn();
    } catch (...) {
        GiveUpBringIn();
        throw;
    }
    _shown = true;
    if (_closedMeanwhile) HideNow(false);  // nobody has seen it yet
}

// Whoever heard that the page comes in hears that it goes.
void AbstractPage::GiveUpBringIn() {
    // Hide turns away a page that isn't shown, so it has to count as shown here. With _bringIning
    // cleared, Hide doesn't try to complete the broken bring-in, and its finishing hooks stay
    // silent. A second error is only logged, so the caller gets the first one.
    _shown = true;
    _bringIning = false;
    try {
        HideNow(false);
    } catch (...) { platform::Console::Exception(std::current_exception(), this); }
}

void AbstractPage::Prepare() {
    if (_inited) return;
    // When OnCreate throws, _inited stays false and the next show comes through here again;
    // without this the tweeners would be collected twice.
    _tweens.clear();
    CollectTweens(Owner());
    if (AllowTweenOnBring)
        for (const auto& tween : _tweens)
            if (tween->ForwardTweener()) tween->InitOnCreate();
    OnCreate();
    _inited = true;
}

// Those on objects that are switched off stay out. The page itself may be off: it was loaded ahead.
void AbstractPage::CollectTweens(const platform::SceneObject& object) {
    for (const auto& component : object.Components())
        if (auto* tween = platform::CastTo<PageTweener>(component.get())) _tweens.emplace_back(tween);
    // A child that is off cuts off its whole branch, even objects in it that are on. As this runs
    // only while preparing, objects switched on later don't join the animations.
    for (const auto& child : object.Children())
        if (child->ActiveSelf()) CollectTweens(*child);
}

// The member pointer chooses between the forward and the reverse animation. Tweeners that are gone
// or give no animation are left out: of three, one destroyed and one without a tween, a single
// tween is played.
void AbstractPage::Play(SequencePtr& sequence, std::optional<platform::Tween> (PageTweener::*tween)(),
                        void (*finish)(AbstractPage&)) {
    std::vector<platform::Tween> tweens;
    for (const auto& each : _tweens)
        if (each)
            if (auto made = (each.Get()->*tween)()) tweens.push_back(std::move(*made));
    // The sequence can outlast the page, so the callback holds a handle and does nothing once the
    // page is gone.
    const auto finished = [page = platform::Handle<AbstractPage>(this), finish] {
        if (page) finish(*page);
    };
    Kill(sequence);
    sequence = platform::Sequence::Play(std::move(tweens), finished,
                                        IgnoreTimeScale ? platform::Sequence::Time::Real : platform::Sequence::Time::Game);
}

void AbstractPage::BringIn() {
    _bringIning = true;
    _isFinishedBringIn = false;
    AddEvtListener();
    OnBringIn();
    if (BringInAction) BringInAction(*this);
    BringInEvent(*this);
    // Without an animation FinishBringIn runs right here, so its hooks come before ShowAs has set
    // _shown.
    if (AllowTweenOnBring && !_tweens.empty())
        Play(_bringInSequence, &PageTweener::ForwardTweener, [](AbstractPage& page) { page.FinishBringIn(); });
    else FinishBringIn();
}

void AbstractPage::FinishBringIn() {
    // Lets the finishing hooks run once for each bring-in. The flag falls before they are called,
    // so a hook that hides the page goes straight to its dismissal.
    if (_bringIning) {
        Kill(_bringInSequence);
        _bringIning = false;
        _isFinishedBringIn = true;
        OnFinishBringIn();
        FinishBringInEvent(*this);
    }
    // Kept up to here so that a ShowTabPage called from a hook of the bring-in still sees the
    // return and can show the tab with its old parameters.
    IsReturning = false;
}

void AbstractPage::Hide(bool eraseOnPathPoint) {
    if (ShowLog) platform::Console::Info("HidePage : " + PageName);
    // Ending the bring-in first lets its finishing hooks come before those of the dismissal.
    if (_bringIning) {
        ImmediatelyFinishBringTween();
        Log("正在进入界面时关闭", PageType, PageName);
    }
    // Done before the checks below, so a page that isn't shown is erased as well.
    if (eraseOnPathPoint && PageCache::Exist()) PageCache::Inst()->CurrentPathPoint->DeRecordPage(PageName, PageType);
    if (_comingIn) _closedMeanwhile = true;
    if (!_inited || !_shown) return;
    if (CurrentShownTabPage) CurrentShownTabPage->Hide(false);
    if (!_dismissing) Dismiss(false);
}

void AbstractPage::HideNow(bool eraseOnPathPoint) {
    // Allowed is bound first, then Before takes the old value and leaves false. A page with true
    // thus has false during Hide and true again afterwards, also when a hook throws. A tab page
    // goes by its own flag.
    struct Suppressed {
        bool& Allowed;
        bool Before = std::exchange(Allowed, false);
        ~Suppressed() { Allowed = Before; }
    } const suppressed{AllowTweenOnDismiss};
    Hide(eraseOnPathPoint);
}

void AbstractPage::Dismiss(bool destroyed) {
    // Set before the hooks, because FinishDismiss does nothing without it and a Hide from a hook
    // must not start a second dismissal.
    _dismissing = true;
    try {
        OnDismiss(destroyed);
        if (DismissAction) DismissAction(PageName);
        RemoveEvtListener();
        DissmissEvent(*this);
    } catch (...) {
        FinishDismiss(destroyed);  // or nothing could close the page any more
        throw;
    }
    if (!destroyed && AllowTweenOnDismiss && !_tweens.empty())
        Play(_dismissSequence, &PageTweener::ReverseTweener, [](AbstractPage& page) { page.FinishDismiss(false); });
    else FinishDismiss(destroyed);
}

void AbstractPage::FinishDismiss(bool destroyed) {
    if (!_dismissing) return;
    Kill(_dismissSequence);
    // Both flags are down before the hooks run, so a page that is shown again from one of them
    // gets a full bring-in.
    _dismissing = false;
    Owner().SetActive(false);
    _shown = false;
    OnFinishDismiss(destroyed);
    FinishDissmissEvent(*this);
}

void AbstractPage::WhenDestroyed() {
    Kill(_bringInSequence);
    // Not through Hide: the hooks must hear that the page is destroyed, no animation may start,
    // and the path point keeps its record.
    if (_inited && _shown) Dismiss(true);
    // These two refer to each other, and would keep both in memory.
    ParentPage = nullptr;
    CurrentShownTabPage = nullptr;
}

AbstractPage* AbstractPage::ShowTabPage(const std::string& pageName, const PageParamPtr& param) {
    if (CurrentShownTabPage && CurrentShownTabPage->PageName != pageName) {
        CurrentShownTabPage->Hide(false);
        CurrentShownTabPage = nullptr;
    }
    // Asked before GetPage, since afterwards a new page could no longer be told from an old one.
    const bool existed = PageMgr::GetExistedPage(pageName) != nullptr;
    AbstractPage* const page = PageMgr::GetPage(pageName, ChildrenPageParent.Get(), true);
    if (!page) return nullptr;
    // Linked before the show, so the tab page's hooks can already reach its parent.
    page->ParentPage = this;
    CurrentShownTabPage = page;
    if (IsReturning && existed && !page->PageName.empty()) page->ShowByReturn();
    else page->Show(pageName, ::Dorrik::PageType::TabPage, param);
    // Read again from the handle, as the hooks may have put another tab page in its place or
    // destroyed this one.
    return CurrentShownTabPage.Get();
}

void AbstractPage::Tick(float deltaTime) {
    PageUpdate(deltaTime);
    OnPageUpdate(deltaTime);
}

void AbstractPage::TickPerSec() {
    PageUpdatePerSec();
    OnPageUpdatePerSec();
}

}  // namespace Dorrik
