// A page: a screen or a panel. The game derives each of its pages from this and fills the hooks.
//
//     class ShopPage : public AbstractPage {
//         void OnCreate() override { ... }    // once, before it is first shown
//         void OnBringIn() override { ... }   // each time it comes in
//     };
//     static const platform::RegisterComponents<ShopPage> registered;
//
// Pages are opened and closed through PageMgr, and PageCache keeps them and calls their updates.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "enums/PageType.hpp"
#include "platform/basics/delegate.hpp"
#include "platform/scene/tween.hpp"
#include "platform/ui/rectangle.hpp"
#include "ui/contexts.hpp"
#include "ui/page_param.hpp"
#include "ui/page_tweener.hpp"

namespace Dorrik {

class AbstractPage : public UIBinding::ComponentContext {
public:
    using PageEvent = platform::Event<AbstractPage&>;

    // How it was last shown.
    ::Dorrik::PageType PageType = ::Dorrik::PageType::BasePage;
    std::string PageName;

    std::string BirthSceneName;
    // The page's own for as long as it lives. What each show hands over is added to it.
    const PageParamPtr Param = std::make_shared<PageParam>();

    platform::Handle<platform::UiRectangle> ChildrenPageParent;  // where tab pages stand
    platform::Handle<AbstractPage> ParentPage;                   // the page that showed this tab page
    platform::Handle<AbstractPage> CurrentShownTabPage;

    bool AllowTweenOnBring = false;
    bool AllowTweenOnDismiss = false;
    bool IgnoreTimeScale = false;  // of the animations
    bool IsReturning = false;      // it is being shown again as it was

    platform::Event<float> OnPageUpdate;  // with the real seconds since the one before
    platform::Event<> OnPageUpdatePerSec;
    PageEvent DissmissEvent, FinishDissmissEvent, BringInEvent, FinishBringInEvent;

    // Called for every page of the game.
    static inline std::function<void(AbstractPage&)> BringInAction;
    static inline std::function<void(const std::string& pageName)> DismissAction;
    static inline bool ShowLog = false;

    // Up to the end of its dismissal.
    bool Shown() const { return _shown; }
    bool BringIning() const { return _bringIning; }
    // Up to the next time it comes in, also while it is hidden.
    bool IsFinishedBringIn() const { return _isFinishedBringIn; }
    bool Dismissing() const { return _dismissing; }
    void SetDismissing(bool dismissing) { _dismissing = dismissing; }

    // Shows a hidden page, refreshes a shown one. After an error in one of its hooks it is hidden.
    void Show(const std::string& pageName, ::Dorrik::PageType pageType, const PageParamPtr& param);
    // As it was last shown, with the parameters it has. One that never was has no name yet, and needs Show.
    void ShowByReturn();
    // In the place of the tab page that is shown in this one; null when there is no such page.
    virtual AbstractPage* ShowTabPage(const std::string& pageName, const PageParamPtr& param);
    // Erased on the path point, the page isn't opened again by a return.
    void Hide(bool eraseOnPathPoint);
    void HideNow(bool eraseOnPathPoint);  // without its animation
    void ImmediatelyFinishBringTween();
    void ImmediatelyFinishDismissTween();

    // A page that overrides this calls it too.
    void WhenDestroyed() override;

    static void Members(auto& self, auto&& v) {
        v("ChildrenPageParent", self.ChildrenPageParent), v("AllowTweenOnBring", self.AllowTweenOnBring);
        v("AllowTweenOnDismiss", self.AllowTweenOnDismiss), v("IgnoreTimeScale", self.IgnoreTimeScale);
    }

protected:
    virtual void OnRefresh() {}  // shown while it is shown
    virtual void OnCreate() = 0;
    virtual void OnBringIn() = 0;
    virtual void OnFinishBringIn() {}
    virtual void OnDismiss(bool /*destroyed*/) {}
    virtual void OnFinishDismiss(bool /*destroyed*/) {}
    virtual void OnPrepareBringIn() {}  // while its object is still off; an error here cancels the show
    virtual void AddEvtListener() {}
    virtual void RemoveEvtListener() {}
    // Only while it is shown and neither coming in nor going out.
    virtual void PageUpdate(float /*deltaTime*/) {}  // ten times a second at most
    virtual void PageUpdatePerSec() {}

private:
    friend class PageCache;
    void Tick(float deltaTime);
    void TickPerSec();

    void ShowAs(const std::string& pageName, ::Dorrik::PageType pageType, const PageParamPtr& param);
    void Prepare();
    void CollectTweens(const platform::SceneObject& object);
    void BringIn();
    void GiveUpBringIn();
    void FinishBringIn();
    void Dismiss(bool destroyed);
    void FinishDismiss(bool destroyed);

    using SequencePtr = std::weak_ptr<platform::Sequence>;
    // One animation of each transition, all together.
    void Play(SequencePtr& sequence, std::optional<platform::Tween> (PageTweener::*tween)(), void (*finish)(AbstractPage&));

    std::vector<platform::Handle<PageTweener>> _tweens;
    SequencePtr _bringInSequence, _dismissSequence;
    bool _inited = false;
    bool _comingIn = false;         // its hooks run, and it can't be hidden before they are done
    bool _closedMeanwhile = false;  // so it goes then
    bool _shown = false;
    bool _bringIning = false;
    bool _isFinishedBringIn = false;
    bool _dismissing = false;
};

}  // namespace Dorrik
