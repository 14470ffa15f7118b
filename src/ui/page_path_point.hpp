// The way back: what was open over a base page, so that returning to it can open that again.
#pragma once

#include <cstdint>
#include <mutex>
#include <string>
#include <vector>

#include "enums/PageType.hpp"

namespace Dorrik {

struct PathInfo {
    std::string PageName;
    static void Members(auto& self, auto&& v) { v("PageName", self.PageName); }
};

// Each page once, the one recorded last at the front. Whoever reads one on another thread takes its lock.
struct PageRecord {
    std::vector<PathInfo> Pages;
    mutable std::mutex Lock;
};

class PagePathPoint {
public:
    PagePathPoint() = default;
    explicit PagePathPoint(std::string basePageName) : BasePageName(std::move(basePageName)) {}

    static inline std::int32_t StackCapacity = 5;  // a record holds so many pages
    // The home page. Showing it begins the way anew, and going back from the beginning leads to it.
    static inline std::string DefaultBasePageName;

    std::string BasePageName;
    PageRecord returnablePageNameRecord;  // pop pages
    PageRecord otherPageNameRecord;       // tip pages

    // Other kinds of pages are not recorded. A full record forgets the page that it had recorded last.
    void RecordPage(const std::string& pageName, PageType pageType);
    void DeRecordPage(const std::string& pageName, PageType pageType);
    void RemoveReturnablePageRecord(const std::string& pageName);
    void ClearRecord();
    std::string ToString() const;

private:
    PageRecord* RecordFor(const std::string& pageName, PageType pageType);
};

}  // namespace Dorrik
