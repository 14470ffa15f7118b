// Keeps every page by its name, updates those on the screen, and knows the way back. PageMgr is the way to use it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/services/singletons.hpp"
#include "ui/abstract_page.hpp"
#include "ui/page_path_point.hpp"

namespace Dorrik {

class PageCache : public ComponentSingleton<PageCache> {
public:
    using PathPointPtr = std::shared_ptr<PagePathPoint>;

    static inline float PageUpdateInterval = 0.1f;  // more real seconds than this lie between two updates

    // The base page on the screen, and what was opened over it.
    PathPointPtr CurrentPathPoint = std::make_shared<PagePathPoint>();

    // Null where there is no living page of that name. GetPage also takes in a page that stands active in the scene; that one is
    // updated once another page has come or gone.
    AbstractPage* GetPage(const std::string& pageName) { return GetPage<AbstractPage>(pageName); }
    template <class T>
    T* GetPage(const std::string& pageName);
    AbstractPage* GetCachePage(const std::string& pageName) const { return Cached(pageName, "GetCachePage: "); }

    // A living page of that name stays, and the new one is not taken in.
    void Add(const std::string& pageName, AbstractPage& page);
    bool Remove(const std::string& pageName);
    void DestroyPage(AbstractPage* page);
    // Destroys all pages and forgets the way back, but for the name of the current base page.
    void Unload();

    // Pop pages and tip pages; each of the others hides only its own kind.
    void HideAllPopPage(bool eraseOnPathPoint, const std::vector<std::string>& exceptPageNames);
    void HideAllPopPage(const std::vector<std::string>& exceptPageNames = {}) { HideAllPopPage(false, exceptPageNames); }
    // Those whose own hooks are running. HideAllPopPage leaves them: it may be one of them that clears its way.
    void HidePopPagesComingIn();
    void HideAllSurfacePage();
    void HideAllBlockPage();
    bool AnyPopPageOn() const;
    static bool IsPopPage(const AbstractPage& page);
    // The page as what it is; another class is an error.
    template <class T>
    static T* As(AbstractPage* page);

    void ForwardPathPoint(const std::string& basePageName);
    // Takes the point before the current one off the stack, and leaves the current one. Without any, a point for the home page.
    PathPointPtr BackwardPathPoint();
    void RemoveLastPathPoint();
    PathPointPtr PeekLastPathPoint() const { return _pathPointsStack.empty() ? nullptr : _pathPointsStack.back(); }
    void RemovePageFromLastPathPoint(const std::string& pageName);
    void ClearPath() { _pathPointsStack.clear(); }
    // Whether the way back leads over it.
    bool CachedBasePage(const std::string& basePageName) const;

    void Construct() override { Owner().Name = "PageCache"; }
    void Release() override { platform::Console::Info("PageCache Release"); }
    void EachFrame() override;

private:
    using Page = platform::Handle<AbstractPage>;
    static constexpr int PerSecMod = 10;

    // Reports one that was destroyed without the cache.
    AbstractPage* Cached(const std::string& pageName, const char* caller) const;
    void TakeSnapshot();
    void Tick(float deltaTime);
    template <class F>
    void HideAll(bool eraseOnPathPoint, const F& counts);

    platform::OrderedMap<std::string, Page> _caches;
    // What is updated and hidden. It is replaced, never changed, since pages come and go while it is walked.
    std::shared_ptr<const std::vector<Page>> _pages;
    double _lastUpdateTime = 0;
    int _updateCount = 0;
    std::vector<PathPointPtr> _pathPointsStack;
};

template <class T>
T* PageCache::As(AbstractPage* page) {
    T* const found = dynamic_cast<T*>(page);
    if (page && !found)
        throw platform::InvalidCastError("The page " + page->Owner().Name + " is no " + std::string(platform::TypeName<T>()) +
                                         ".");
    return found;
}

template <class T>
T* PageCache::GetPage(const std::string& pageName) {
    if (!_caches.contains(pageName)) {
        platform::SceneObject* const object = platform::World::Current().Find(pageName);
        T* const adopted = object ? object->Get<T>() : nullptr;
        if (adopted) _caches[pageName] = adopted;
        return adopted;
    }
    return As<T>(Cached(pageName, ""));
}

}  // namespace Dorrik
