// Opens, finds and closes pages, and leads back to where the player came from.
//
//     PageMgr::ShowBasePage("CityPage");
//     PageMgr::ShowPopPage("ShopPage", PageParam::Hash("shelf", 3));
//     PageMgr::ReturnPage();
//
// Each kind of page stands under an object of its own below the root of the user interface. A page that can't be had (no name, no
// template, no page on it) is null.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/ui/canvas.hpp"
#include "ui/collection.hpp"
#include "ui/page_cache.hpp"

namespace Dorrik {

class PageMgr {
public:
    // To be filled by the game. The template's name is the page's name unless the converter says otherwise.
    static inline std::function<std::string(const std::string& pageName)> TemplateNameConverter;
    static inline std::function<std::shared_ptr<platform::SceneObject>(const std::string& templateName)> PageLoader;

    static const platform::OrderedMap<PageType, std::string> PageRootParentDic;
    static inline bool ShowLog = false;

    // Set by Init, which the game calls before it shows a page.
    static inline platform::Handle<platform::Camera> UICam;
    static inline platform::Handle<platform::Canvas> RootCanvas;
    static inline platform::Handle<platform::UiRectangle> UIParent;
    static void Init(platform::Canvas& canvas, platform::UiRectangle& uiParent);

    // The root of the user interface itself for a kind that has no object of its own; null before Init.
    static platform::Transform* GetPageRootParent(PageType pageType);

    // Closes what is open over the base page before, and then that page.
    static AbstractPage* ShowBasePage(const std::string& pageName, const PageParamPtr& param = nullptr);
    static AbstractPage* ShowPopPage(const std::string& pageName, const PageParamPtr& param = nullptr);
    static AbstractPage* ShowTipPage(const std::string& pageName, const PageParamPtr& param = nullptr);
    static AbstractPage* ShowBlockPage(const std::string& pageName, const PageParamPtr& param = nullptr);
    static AbstractPage* ShowNetPage(const std::string& pageName, const PageParamPtr& param = nullptr);
    static AbstractPage* ShowTopPage(const std::string& pageName, const PageParamPtr& param = nullptr);
    static AbstractPage* ShowSurfacePage(const std::string& pageName, const PageParamPtr& param = nullptr);
    static AbstractPage* ShowBubblePage(const std::string& pageName, const PageParamPtr& param = nullptr);

    // By the page's class. The parameters "pageName" and "pageType" have precedence over its name and the kind.
    template <class T>
    static T* Show(const PageParamPtr& param, PageType defaultPageType) {
        return PageCache::As<T>(
            ShowAs(param ? param->Get("pageType", defaultPageType) : defaultPageType, NameOf<T>(param), param));
    }
    template <class T>
    static T* ShowBasePage(const PageParamPtr& param = nullptr) {
        return PageCache::As<T>(ShowBasePage(NameOf<T>(param), param));
    }
    template <class T>
    static T* ShowPopPage(const PageParamPtr& param = nullptr) {
        return PageCache::As<T>(ShowPopPage(NameOf<T>(param), param));
    }
    template <class T>
    static T* ShowTipPage(const PageParamPtr& param = nullptr) {
        return PageCache::As<T>(ShowTipPage(NameOf<T>(param), param));
    }
    template <class T>
    static T* ShowBlockPage(const PageParamPtr& param = nullptr) {
        return PageCache::As<T>(ShowBlockPage(NameOf<T>(param), param));
    }
    template <class T>
    static T* ShowNetPage(const PageParamPtr& param = nullptr) {
        return PageCache::As<T>(ShowNetPage(NameOf<T>(param), param));
    }
    template <class T>
    static T* ShowSurfacePage(const PageParamPtr& param = nullptr) {
        return PageCache::As<T>(ShowSurfacePage(NameOf<T>(param), param));
    }
    template <class T>
    static T* ShowBubblePage(const PageParamPtr& param = nullptr) {
        return PageCache::As<T>(ShowBubblePage(NameOf<T>(param), param));
    }

    // A page and a tab page inside it, with the same parameters.
    static AbstractPage* ShowBaseTabPage(const std::string& parentPageName, const std::string& pageName,
                                         const PageParamPtr& param = nullptr);
    static AbstractPage* ShowPopTabPage(const std::string& parentPageName, const std::string& pageName,
                                        const PageParamPtr& param = nullptr);

    // These put the page where it belongs: under the object of its kind, or under the parent.
    static AbstractPage* GetPage(const std::string& pageName, PageType pageType, bool createIfNot);
    static AbstractPage* GetPage(const std::string& pageName, platform::Transform* parentTransform, bool createIfNot);
    static AbstractPage* GetTabPage(const std::string& pageName, platform::Transform* parentTransform, bool createIfNot);
    // Makes the page, switched off, so that it shows faster later.
    static void PreLoadPage(const std::string& pageName);

    // Those with "Cache" in their names look only at pages that the cache knows, the others also at the scene.
    static AbstractPage* GetExistedPage(const std::string& pageName);
    static AbstractPage* GetCacheExistedPage(const std::string& pageName);
    static bool IsPageActive(const std::string& pageName) { return IsOn(FindPage(pageName)); }
    static bool IsCachePageActive(const std::string& pageName) { return IsOn(FindCachePage(pageName)); }
    static bool IsPageExist(const std::string& pageName) { return FindPage(pageName) != nullptr; }
    static bool IsCachePageExist(const std::string& pageName) { return FindCachePage(pageName) != nullptr; }
    template <class T>
    static T* GetPageIfActive() {
        return IfOn<T>(FindPage(NameOf<T>(nullptr)));
    }
    template <class T>
    static T* GetCachePageIfActive() {
        return IfOn<T>(FindCachePage(NameOf<T>(nullptr)));
    }
    static AbstractPage* CurrentBasePage();

    static void Hide(const std::string& pageName, bool withTween, bool eraseOnPathPoint);
    static AbstractPage* HidePage(AbstractPage* page, bool withTween, bool eraseOnPathPoint);
    static void HideAllPopPage(const std::vector<std::string>& exceptPageNames = {}) { HideAllPopPage(false, exceptPageNames); }
    static void HideAllPopPage(bool eraseOnPathPoint, const std::vector<std::string>& exceptPageNames);
    static void HideAllSurfacePage();
    static void HideAllBlockPage();
    static bool AnyPopPageOn();

    // Back to the base page before, with the pop pages that were open over it.
    static PageCache::PathPointPtr ReturnPage();
    static void ClearCurrentPagePathPointRecord();
    static void RemovePageFromLastPathPoint(const std::string& pageName);
    static void RemoveLastPathPoint(int depth);
    static PageCache::PathPointPtr PeekLastPathPoint();
    static void ClearAllPathPoint();

    // Hands the page's updates on to the items of a list. The list must last as long as the page or be taken off before.
    static void AddPageUpdate(UIBinding::Collection<>* collection, AbstractPage* page);
    static void AddPageUpdatePerSec(UIBinding::Collection<>* collection, AbstractPage* page);
    static void RemovePageUpdate(UIBinding::Collection<>* collection, AbstractPage* page);
    static void RemovePageUpdatePerSec(UIBinding::Collection<>* collection, AbstractPage* page);

private:
    static AbstractPage* ShowAs(PageType pageType, const std::string& pageName, const PageParamPtr& param);
    // Null also while there is no cache.
    static AbstractPage* FindPage(const std::string& pageName);
    static AbstractPage* FindCachePage(const std::string& pageName);
    static bool IsOn(const AbstractPage* page) { return page && page->Owner().IsActive(); }

    template <class T>
    static std::string NameOf(const PageParamPtr& param) {
        const std::string name(platform::SimpleName(platform::TypeName<T>()));
        return param ? param->Get("pageName", name) : name;
    }
    template <class T>
    static T* IfOn(AbstractPage* page) {
        return IsOn(page) ? dynamic_cast<T*>(page) : nullptr;
    }
};

}  // namespace Dorrik
