/*
 * Keeps, for one step of the path, the base page's name and the records of pop and tip pages
 * opened over it. RecordPage and DeRecordPage choose the record through RecordFor and then change
 * it under its lock. The newest page is in front, and a name stands in a record only once.
 */
#include "ui/page_path_point.hpp"

#include <algorithm>

#include "platform/data/json.hpp"

namespace Dorrik {

namespace {

// Takes no lock itself; Remove and Add hold it when they call this.
void Erase(std::vector<PathInfo>& pages, const std::string& pageName) {
    std::erase_if(pages, [&](const PathInfo& page) { return page.PageName == pageName; });
}

void Remove(PageRecord& record, const std::string& pageName) {
    const std::lock_guard lock(record.Lock);
    Erase(record.Pages, pageName);
}

void Add(PageRecord& record, const std::string& pageName) {
    const std::lock_guard lock(record.Lock);
    auto& pages = record.Pages;
    // The page in front gives way even if the new one is in the record already.
    const auto excess = std::clamp<std::ptrdiff_t>(std::ssize(pages) + 1 - PagePathPoint::StackCapacity, 0, std::ssize(pages));
    // With a capacity of 3 and the pages C, B, A, the excess is 3 + 1 - 3 = 1, so C goes:
    // recording D gives D, B, A, and recording A gives A, B. Below the capacity nothing is
    // dropped.
    pages.erase(pages.begin(), pages.begin() + excess);
    // A page recorded again moves to the front instead of standing there twice.
    Erase(pages, pageName);
    pages.insert(pages.begin(), {pageName});
}

// From the page recorded first to the one recorded last.
std::string Text(const PageRecord& record) {
    return "个数" + std::to_string(record.Pages.size()) + ", 内容" +
           platform::ToJson(std::vector(record.Pages.rbegin(), record.Pages.rend()));
}

}  // namespace

// Null means that the page isn't recorded, and the callers then do nothing. That holds for an
// empty name and for kinds other than pop and tip pages.
PageRecord* PagePathPoint::RecordFor(const std::string& pageName, PageType pageType) {
    if (pageName.empty()) return nullptr;
    if (pageType == PageType::PopPage) return &returnablePageNameRecord;
    return pageType == PageType::TipPage ? &otherPageNameRecord : nullptr;
}

void PagePathPoint::RecordPage(const std::string& pageName, PageType pageType) {
    if (PageRecord* record = RecordFor(pageName, pageType)) Add(*record, pageName);
}

void PagePathPoint::DeRecordPage(const std::string& pageName, PageType pageType) {
    if (PageRecord* record = RecordFor(pageName, pageType)) Remove(*record, pageName);
}

void PagePathPoint::RemoveReturnablePageRecord(const std::string& pageName) { Remove(returnablePageNameRecord, pageName); }

// BasePageName stays, so the point still leads back to its base page, only without pages over it.
void PagePathPoint::ClearRecord() {
    returnablePageNameRecord.Pages.clear();
    otherPageNameRecord.Pages.clear();
}

std::string PagePathPoint::ToString() const {
    return "BasePage: " + BasePageName + ", PopPages: " + Text(returnablePageNameRecord) +
           ", OtherPages: " + Text(otherPageNameRecord);
}

}  // namespace Dorrik
