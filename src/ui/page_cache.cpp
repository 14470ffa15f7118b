/*
 * Holds the pages in a map by name and, beside it, a snapshot list that the hiding and updating
 * loops walk. Add and Remove change the map and then replace the snapshot, so a loop that holds
 * the old list can go on while pages come and go. The stack of path points is the way back; the
 * current point is kept apart from it. EachFrame spaces out the updates, and Tick passes them to
 * pages that have finished coming in.
 */
#include "ui/page_cache.hpp"

#include <algorithm>

#include "platform/scene/component_registry.hpp"

namespace Dorrik {

AbstractPage* PageCache::Cached(const std::string& pageName, const char* caller) const {
    const auto found = _caches.find(pageName);
    if (found == _caches.end()) return nullptr;
    if (!found->second) platform::Console::Error(caller + pageName + " In Cache But Destroyed");
    return found->second.Get();
}

void PageCache::TakeSnapshot() {
    auto pages = std::make_shared<std::vector<Page>>();
    for (const auto& [name, page] : _caches) pages->push_back(page);
    _pages = std::move(pages);
}

void PageCache::Add(const std::string& pageName, AbstractPage& page) {
    // A new name gets an empty entry here; that one and an entry whose page was destroyed are both
    // filled below.
    Page& place = _caches[pageName];
    if (place) return;
    place = &page;
    TakeSnapshot();
}

bool PageCache::Remove(const std::string& pageName) {
    if (_caches.erase(pageName) == 0) return false;
    TakeSnapshot();
    return true;
}

void PageCache::DestroyPage(AbstractPage* page) {
    if (platform::IsMissing(page)) return;
    platform::World::Current().Destroy(page->Owner());
    // Its PageName may be another one, or none while it was never shown.
    const auto entry = std::ranges::find_if(_caches, [&](const auto& cached) { return cached.second == page; });
    // The name is copied because Remove erases the entry that holds it.
    if (entry != _caches.end()) Remove(std::string(entry->first));
}

void PageCache::Unload() {
    // The local pointer keeps this list alive if destroying a page leads to Remove, which replaces
    // _pages.
    if (const auto pages = _pages) {
        for (const Page& page : *pages)
            if (page) platform::World::Current().DestroyNow(page->Owner());
        _pages = std::make_shared<std::vector<Page>>();
    }
    _caches.clear();
    _pathPointsStack.clear();
    CurrentPathPoint->ClearRecord();
}

// Passes over pages that aren't shown or are already dismissing. Each handle is tested at its
// turn, as hiding one page may destroy another.
template <class F>
void PageCache::HideAll(bool eraseOnPathPoint, const F& counts) {
    const auto pages = _pages;
    if (!pages) return;
    for (const Page& page : *pages)
        if (page && page->Shown() && !page->Dismissing() && counts(*page)) page->Hide(eraseOnPathPoint);
}

void PageCache::HideAllPopPage(bool eraseOnPathPoint, const std::vector<std::string>& exceptPageNames) {
    HideAll(eraseOnPathPoint, [&](const AbstractPage& page) {
        return IsPopPage(page) && std::ranges::find(exceptPageNames, page.PageName) == exceptPageNames.end();
    });
}

void PageCache::HidePopPagesComingIn() {
    const auto pages = _pages;
    if (!pages) return;
    for (const Page& page : *pages)
        if (page && page->_comingIn && IsPopPage(*page)) page->Hide(false);
}

void PageCache::HideAllSurfacePage() {
    HideAll(false, [](const AbstractPage& page) { return page.PageType == PageType::SurfacePage; });
}

void PageCache::HideAllBlockPage() {
    HideAll(false, [](const AbstractPage& page) { return page.PageType == PageType::BlockPage; });
}

bool PageCache::AnyPopPageOn() const {
    return _pages && std::ranges::any_of(*_pages, [](const Page& page) { return page && IsPopPage(*page) && page->IsActive(); });
}

bool PageCache::IsPopPage(const AbstractPage& page) {
    return page.PageType == PageType::PopPage || page.PageType == PageType::TipPage;
}

// From base page A, going to B pushes A and makes B current. Going to B again changes nothing, so
// B isn't stacked under itself. A current point without a name is replaced, not pushed.
void PageCache::ForwardPathPoint(const std::string& basePageName) {
    if (CurrentPathPoint->BasePageName == basePageName) return;
    if (!CurrentPathPoint->BasePageName.empty()) _pathPointsStack.push_back(CurrentPathPoint);
    CurrentPathPoint = std::make_shared<PagePathPoint>(basePageName);
}

PageCache::PathPointPtr PageCache::BackwardPathPoint() {
    const PathPointPtr last = PeekLastPathPoint();
    RemoveLastPathPoint();
    if (last && !last->BasePageName.empty()) return last;
    return std::make_shared<PagePathPoint>(PagePathPoint::DefaultBasePageName);
}

void PageCache::RemoveLastPathPoint() {
    if (!_pathPointsStack.empty()) _pathPointsStack.pop_back();
}

void PageCache::RemovePageFromLastPathPoint(const std::string& pageName) {
    if (const PathPointPtr last = PeekLastPathPoint()) last->RemoveReturnablePageRecord(pageName);
}

bool PageCache::CachedBasePage(const std::string& basePageName) const {
    return !basePageName.empty() && std::ranges::find(_pathPointsStack, basePageName, [](const PathPointPtr& point) {
                                        return point->BasePageName;
                                    }) != _pathPointsStack.end();
}

void PageCache::EachFrame() {
    if (!_pages) return;
    const double now = platform::World::Current().Clock.UnscaledTime;
    const auto delta = static_cast<float>(now - _lastUpdateTime);
    // With the last update at 2.00, a frame at 2.08 does nothing and one at 2.13 updates with a
    // delta of 0.13.
    if (!(delta > PageUpdateInterval)) return;
    // Time and count move on before Tick, so after a page throws, the next try waits for the
    // interval again.
    _lastUpdateTime = now;
    ++_updateCount;
    try {
        Tick(delta);
    } catch (...) { platform::Console::Exception(std::current_exception(), this); }
}

// A page that takes others away ends the tick for those behind it; they miss this one only.
void PageCache::Tick(float deltaTime) {
    // The count is fixed at the start, but the list is read anew for each index. If the first of
    // two pages removes itself, one is left and index 1 throws.
    const std::size_t count = _pages->size();
    for (std::size_t i = 0; i < count; ++i) {
        if (i >= _pages->size()) throw platform::IndexOutOfRangeError("Pages went away while they were updated.");
        // This is a copy, since the page's Tick may replace _pages and free the list that the
        // handle came from.
        const Page page = (*_pages)[i];
        if (!page || !page->Owner().IsActive() || !page->Shown() || !page->IsFinishedBringIn() || page->Dismissing()) continue;
        page->Tick(deltaTime);
        // EachFrame has already raised the count, so this comes on updates 10, 20 and so on, at
        // least a second apart with the default interval.
        if (_updateCount % PerSecMod == 0) page->TickPerSec();
    }
}

static const platform::RegisterComponents<PageCache> registered;

}  // namespace Dorrik
