/*
 * Shows, finds and hides pages by name, and keeps the path that leads back. The Show methods go
 * through CoreShow, which has GetPage take the page from PageCache or make it from a template, and
 * then calls the page's own Show; Place sets its order among its siblings afterwards. ShowBasePage
 * and ShowPopPage also write the name to the path through RecordPath, and ReturnPage reads that
 * path to open an earlier base page and its pop pages again. All state is static: Init has to set
 * UIParent and the game has to set PageLoader before new pages can be made in their places.
 */
#include "ui/page_mgr.hpp"

#include <limits>

#include "platform/basics/console.hpp"

namespace Dorrik {

namespace {

// Places among the siblings: 0 puts a base page behind the others, and the largest int stands for
// the end, where a page lies on top.
constexpr int first = 0, last = std::numeric_limits<int>::max();

// Hands the page back, null included, so that a Show method can wrap it around CoreShow. It runs
// after the page was shown, so pages that opened others in the meantime still get their own place.
AbstractPage* Place(AbstractPage* page, int siblingIndex) {
    if (page) page->Owner().SetSiblingIndex(siblingIndex);
    return page;
}

void Log(const char* what, const std::string& pageName) {
    if (PageMgr::ShowLog) platform::Console::Info(what + pageName);
}

// For work that makes sense only if there are pages already. The callers take null as nothing to
// do instead of reaching for InstAC.
PageCache* ExistingCache() { return PageCache::Exist() ? PageCache::Inst() : nullptr; }

// An object from the page's template; the page on it is in the cache then. Null without a template.
platform::SceneObject* Make(const std::string& pageName, platform::Transform* parent) {
    // Until the game has set a loader, only pages that exist already can be shown; for others
    // CoreShow gives null.
    if (!PageMgr::PageLoader) return nullptr;
    // The converter changes only the name that the loader gets. The object and the cache entry
    // below keep the page's name, as later lookups by GetPage use that one.
    const auto original =
        PageMgr::PageLoader(PageMgr::TemplateNameConverter ? PageMgr::TemplateNameConverter(pageName) : pageName);
    if (!original) return nullptr;
    platform::World& world = platform::World::Current();
    platform::SceneObject& object = world.Instantiate(*original, parent ? &parent->Owner() : nullptr);
    object.Name = pageName;
    if (auto* page = object.Get<AbstractPage>()) {
        page->BirthSceneName = world.ActiveScene();
        PageCache::InstAC()->Add(pageName, *page);
    }
    return &object;
}

AbstractPage* Create(const std::string& pageName, platform::Transform* parent) {
    const platform::SceneObject* const object = Make(pageName, parent);
    return object ? object->Get<AbstractPage>() : nullptr;
}

AbstractPage* CoreShow(const std::string& pageName, PageType pageType, const PageParamPtr& param) {
    // The page is put under the object of its kind before its Show runs, so its hooks find it in
    // its final parent.
    AbstractPage* const page = PageMgr::GetPage(pageName, pageType, true);
    if (page) page->Show(pageName, pageType, param);
    return page;
}

// As it was last shown. One that was only loaded ahead is shown like any new page.
AbstractPage* ShowAgain(const std::string& pageName, PageType pageType) {
    // Nothing is made here: a page that can't be found any more gives null, and ReturnPage goes on
    // without it.
    AbstractPage* const page = PageMgr::GetExistedPage(pageName);
    if (page && page->PageName.empty()) return CoreShow(pageName, pageType, nullptr);
    if (page) page->ShowByReturn();
    return page;
}

// A page that is shown may close itself in its hooks.
bool IsOpen(const AbstractPage& page) { return page.Shown() && !page.Dismissing(); }

// The parent may have closed itself while it was shown, or not have been had at all; the tab page
// is then left out and the result is null, though the parent's own show has taken place.
AbstractPage* ShowTabIn(AbstractPage* parent, const std::string& pageName, const PageParamPtr& param) {
    return parent && IsOpen(*parent) ? parent->ShowTabPage(pageName, param) : nullptr;
}

// The default base page starts the path afresh, whatever its kind. Another base page goes forward
// to a point of its own, and a page of another kind is recorded on the current point.
void RecordPath(const std::string& pageName, PageType pageType) {
    PageCache& cache = *PageCache::InstAC();
    if (!pageName.empty() && pageName == PagePathPoint::DefaultBasePageName) {
        cache.ClearPath();
        cache.CurrentPathPoint->BasePageName = pageName;
        // The point is filled by hand here, without ForwardPathPoint, so records of earlier pages
        // have to be taken off it too.
        cache.CurrentPathPoint->ClearRecord();
    } else if (pageType == PageType::BasePage) {
        cache.ForwardPathPoint(pageName);
    } else {
        cache.CurrentPathPoint->RecordPage(pageName, pageType);
    }
}

}  // namespace

// Names of the objects looked up below UIParent; they have to match those in the scene. A kind
// that isn't listed, such as TabPage, gets UIParent itself, and so does one whose object isn't
// found.
const platform::OrderedMap<PageType, std::string> PageMgr::PageRootParentDic{
    {PageType::BasePage, "BaseParent"},     {PageType::PopPage, "PopParent"},         {PageType::TipPage, "TipsParent"},
    {PageType::BubblePage, "BubbleParent"}, {PageType::SurfacePage, "SurfaceParent"}, {PageType::BlockPage, "BlockParent"},
    {PageType::NetPage, "NetParent"},       {PageType::TopPage, "TopParent"}};

// Before this, GetPageRootParent gives null: new pages are then made without a parent, and
// existing ones stay where they are.
void PageMgr::Init(platform::Canvas& canvas, platform::UiRectangle& uiParent) {
    UICam = canvas.Camera;
    RootCanvas = &canvas;
    UIParent = &uiParent;
}

platform::Transform* PageMgr::GetPageRootParent(PageType pageType) {
    const auto name = PageRootParentDic.find(pageType);
    if (!UIParent || name == PageRootParentDic.end()) return UIParent.Get();
    const platform::SceneObject* const root = UIParent->Owner().FindChild(name->second);
    return root ? &root->Transform() : UIParent.Get();
}

AbstractPage* PageMgr::ShowBasePage(const std::string& pageName, const PageParamPtr& param) {
    Log("ShowBasePage : ", pageName);
    // This overload passes false for eraseOnPathPoint: the pages close, but ReturnPage needs their
    // names on the path to open them again.
    HideAllPopPage();
    PageCache::InstAC()->HidePopPagesComingIn();
    // A copy, since RecordPath changes the current point.
    const std::string current = PageCache::InstAC()->CurrentPathPoint->BasePageName;
    // A base page that is shown again isn't hidden first; it only gets the new parameters.
    if (current != pageName) Hide(current, true, false);
    // Recorded before the page is shown, so that a pop page which it opens from its hooks is
    // recorded after this step and not on the point that is being left.
    RecordPath(pageName, PageType::BasePage);
    return Place(CoreShow(pageName, PageType::BasePage, param), first);
}

AbstractPage* PageMgr::ShowPopPage(const std::string& pageName, const PageParamPtr& param) {
    Log("ShowPopPage : ", pageName);
    AbstractPage* const page = CoreShow(pageName, PageType::PopPage, param);
    // A page that closed itself while it was shown isn't recorded, or ReturnPage would open it
    // again. Recording after the show also keeps the order right: a pop page opened from this
    // one's hooks is recorded and placed first, and this one ends in front of it in both.
    if (!page || IsOpen(*page)) RecordPath(pageName, PageType::PopPage);
    return Place(page, last);
}

// Not written to the path here, like the kinds below. ReturnPage brings back only base pages and
// pop pages.
AbstractPage* PageMgr::ShowTipPage(const std::string& pageName, const PageParamPtr& param) {
    return Place(CoreShow(pageName, PageType::TipPage, param), last);
}

AbstractPage* PageMgr::ShowBlockPage(const std::string& pageName, const PageParamPtr& param) {
    Log("ShowBlockPage : ", pageName);
    return Place(CoreShow(pageName, PageType::BlockPage, param), last);
}

AbstractPage* PageMgr::ShowNetPage(const std::string& pageName, const PageParamPtr& param) {
    Log("ShowNetPage : ", pageName);
    return Place(CoreShow(pageName, PageType::NetPage, param), last);
}

AbstractPage* PageMgr::ShowTopPage(const std::string& pageName, const PageParamPtr& param) {
    Log("ShowTopPage : ", pageName);
    return Place(CoreShow(pageName, PageType::TopPage, param), last);
}

AbstractPage* PageMgr::ShowSurfacePage(const std::string& pageName, const PageParamPtr& param) {
    return Place(CoreShow(pageName, PageType::SurfacePage, param), last);
}

AbstractPage* PageMgr::ShowBubblePage(const std::string& pageName, const PageParamPtr& param) {
    Log("ShowBubblePage : ", pageName);
    return Place(CoreShow(pageName, PageType::BubblePage, param), last);
}

// Sends a kind known only at run time through the same steps as a direct call, so that Show by
// class records and places alike. A kind without a method of its own, such as TabPage, is just
// shown: no path, no order among siblings.
AbstractPage* PageMgr::ShowAs(PageType pageType, const std::string& pageName, const PageParamPtr& param) {
    switch (pageType) {
        case PageType::BasePage: return ShowBasePage(pageName, param);
        case PageType::PopPage: return ShowPopPage(pageName, param);
        case PageType::TipPage: return ShowTipPage(pageName, param);
        case PageType::BlockPage: return ShowBlockPage(pageName, param);
        case PageType::SurfacePage: return ShowSurfacePage(pageName, param);
        case PageType::BubblePage: return ShowBubblePage(pageName, param);
        case PageType::NetPage: return ShowNetPage(pageName, param);
        case PageType::TopPage: return ShowTopPage(pageName, param);
        default: return CoreShow(pageName, pageType, param);
    }
}

AbstractPage* PageMgr::ShowBaseTabPage(const std::string& parentPageName, const std::string& pageName,
                                       const PageParamPtr& param) {
    // Both pages get the same parameter object, so what the parent takes out with PopGet is gone
    // for the tab page.
    return ShowTabIn(ShowBasePage(parentPageName, param), pageName, param);
}

AbstractPage* PageMgr::ShowPopTabPage(const std::string& parentPageName, const std::string& pageName, const PageParamPtr& param) {
    return ShowTabIn(ShowPopPage(parentPageName, param), pageName, param);
}

AbstractPage* PageMgr::GetPage(const std::string& pageName, PageType pageType, bool createIfNot) {
    if (pageName.empty()) return nullptr;
    if (AbstractPage* const page = PageCache::InstAC()->GetPage(pageName)) {
        // An existing tab page stays under the page that holds it; moving it to the root would
        // tear it out. A new one has no such place yet and is made under UIParent.
        platform::Transform* const root = pageType == PageType::TabPage ? nullptr : GetPageRootParent(pageType);
        if (root) page->Owner().SetParent(&root->Owner());
        return page;
    }
    return createIfNot ? Create(pageName, GetPageRootParent(pageType)) : nullptr;
}

AbstractPage* PageMgr::GetPage(const std::string& pageName, platform::Transform* parentTransform, bool createIfNot) {
    if (pageName.empty()) return nullptr;
    if (AbstractPage* const page = PageCache::InstAC()->GetPage(pageName)) {
        // Without a parent given, the page goes back under the object of its own kind, but a tab
        // page stays where it is. A new page has no kind to go by and is made without a parent
        // then.
        if (!parentTransform && page->PageType != PageType::TabPage) parentTransform = GetPageRootParent(page->PageType);
        if (parentTransform) page->Owner().SetParent(&parentTransform->Owner(), platform::KeepPose::Local);
        return page;
    }
    return createIfNot ? Create(pageName, parentTransform) : nullptr;
}

// Unlike GetPage, this has no root to fall back on: without a parent an existing page isn't moved,
// and a new one is made with none.
AbstractPage* PageMgr::GetTabPage(const std::string& pageName, platform::Transform* parentTransform, bool createIfNot) {
    if (pageName.empty()) return nullptr;
    if (AbstractPage* const page = PageCache::InstAC()->GetPage(pageName)) {
        if (parentTransform) page->Owner().SetParent(&parentTransform->Owner());
        return page;
    }
    return createIfNot ? Create(pageName, parentTransform) : nullptr;
}

void PageMgr::PreLoadPage(const std::string& pageName) {
    if (pageName.empty() || PageCache::InstAC()->GetPage(pageName)) return;
    // The kind isn't known yet, so the page waits under UIParent; GetPage moves it when it is
    // shown. Its PageName is still empty, by which ShowAgain tells it from a page that was shown
    // before.
    if (platform::SceneObject* const object = Make(pageName, UIParent.Get())) object->SetActive(false);
}

AbstractPage* PageMgr::GetExistedPage(const std::string& pageName) {
    return pageName.empty() ? nullptr : PageCache::InstAC()->GetPage(pageName);
}

AbstractPage* PageMgr::GetCacheExistedPage(const std::string& pageName) {
    return pageName.empty() ? nullptr : PageCache::InstAC()->GetCachePage(pageName);
}

// Asks Exist first, so that a mere question such as IsPageActive doesn't call InstAC.
AbstractPage* PageMgr::FindPage(const std::string& pageName) { return PageCache::Exist() ? GetExistedPage(pageName) : nullptr; }

AbstractPage* PageMgr::FindCachePage(const std::string& pageName) {
    return PageCache::Exist() ? GetCacheExistedPage(pageName) : nullptr;
}

AbstractPage* PageMgr::CurrentBasePage() {
    const PageCache* const cache = ExistingCache();
    return cache ? GetExistedPage(cache->CurrentPathPoint->BasePageName) : nullptr;
}

void PageMgr::Hide(const std::string& pageName, bool withTween, bool eraseOnPathPoint) {
    HidePage(GetExistedPage(pageName), withTween, eraseOnPathPoint);
}

AbstractPage* PageMgr::HidePage(AbstractPage* page, bool withTween, bool eraseOnPathPoint) {
    // A missing page is handed back as it came, so callers may pass on the result of a lookup
    // unchecked.
    if (platform::IsMissing(page)) return page;
    if (withTween) page->Hide(eraseOnPathPoint);
    else page->HideNow(eraseOnPathPoint);
    return page;
}

void PageMgr::HideAllPopPage(bool eraseOnPathPoint, const std::vector<std::string>& exceptPageNames) {
    if (auto* cache = ExistingCache()) cache->HideAllPopPage(eraseOnPathPoint, exceptPageNames);
}

void PageMgr::HideAllSurfacePage() {
    if (auto* cache = ExistingCache()) cache->HideAllSurfacePage();
}

void PageMgr::HideAllBlockPage() {
    if (auto* cache = ExistingCache()) cache->HideAllBlockPage();
}

bool PageMgr::AnyPopPageOn() {
    const auto* cache = ExistingCache();
    return cache && cache->AnyPopPageOn();
}

PageCache::PathPointPtr PageMgr::ReturnPage() {
    PageCache* const cache = ExistingCache();
    if (!cache) return nullptr;
    const auto point = cache->BackwardPathPoint();
    // Copies, because the current point is replaced below and the hooks of the pages may change
    // the points.
    const std::string current = cache->CurrentPathPoint->BasePageName, basePage = point->BasePageName;
    if (current != basePage) Hide(current, true, false);
    // Set directly, since RecordPath would add a step forward instead of going back. It comes
    // before the pages are shown, so that what they open is recorded on this point.
    cache->CurrentPathPoint = point;
    Place(ShowAgain(basePage, PageType::BasePage), first);
    // An exception from a pop page is logged and ends the loop: the remaining ones stay closed,
    // but the caller still gets the point. One from the base page above goes through to the
    // caller.
    try {
        // The one opened first comes first, and the last one ends on top. Pages may change the record while they are shown, or lead on
        // to another base page.
        const auto popPages = point->returnablePageNameRecord.Pages;
        // The record has the newest in front: A opened before B is stored as B, A. Walked from the
        // back, A is placed last and then B after it, so B is on top again.
        for (auto info = popPages.rbegin(); info != popPages.rend() && cache->CurrentPathPoint->BasePageName == basePage; ++info)
            Place(ShowAgain(info->PageName, PageType::PopPage), last);
    } catch (...) { platform::Console::Error(platform::FullText(std::current_exception())); }
    return point;
}

void PageMgr::ClearCurrentPagePathPointRecord() {
    if (auto* cache = ExistingCache()) cache->CurrentPathPoint->ClearRecord();
}

void PageMgr::RemovePageFromLastPathPoint(const std::string& pageName) {
    if (auto* cache = ExistingCache()) cache->RemovePageFromLastPathPoint(pageName);
}

void PageMgr::RemoveLastPathPoint(int depth) {
    auto* cache = ExistingCache();
    // Stops as soon as there is no earlier point, so depth may be larger than the path is long;
    // zero or less removes nothing.
    for (; cache && depth > 0 && cache->PeekLastPathPoint(); --depth) cache->RemoveLastPathPoint();
}

PageCache::PathPointPtr PageMgr::PeekLastPathPoint() {
    const auto* cache = ExistingCache();
    return cache ? cache->PeekLastPathPoint() : nullptr;
}

void PageMgr::ClearAllPathPoint() {
    if (auto* cache = ExistingCache()) cache->ClearPath();
}

void PageMgr::AddPageUpdate(UIBinding::Collection<>* collection, AbstractPage* page) {
    // Taken off first, so that adding the same list twice doesn't make it run twice for each
    // update.
    RemovePageUpdate(collection, page);
    if (collection && page) page->OnPageUpdate.Add({collection, &UIBinding::Collection<>::PageUpdate});
}

void PageMgr::AddPageUpdatePerSec(UIBinding::Collection<>* collection, AbstractPage* page) {
    RemovePageUpdatePerSec(collection, page);
    if (collection && page) page->OnPageUpdatePerSec.Add({collection, &UIBinding::Collection<>::PageUpdatePerSec});
}

// The entry is found by the pair of list and method, so this pair has to stay the same as in
// AddPageUpdate.
void PageMgr::RemovePageUpdate(UIBinding::Collection<>* collection, AbstractPage* page) {
    if (collection && page) page->OnPageUpdate.Remove({collection, &UIBinding::Collection<>::PageUpdate});
}

void PageMgr::RemovePageUpdatePerSec(UIBinding::Collection<>* collection, AbstractPage* page) {
    if (collection && page) page->OnPageUpdatePerSec.Remove({collection, &UIBinding::Collection<>::PageUpdatePerSec});
}

}  // namespace Dorrik
