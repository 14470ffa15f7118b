// Two tables of the interface: which marks (new content, pending counts) belong to which others, and where links to pages lead.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "enums/ConstMark.hpp"
#include "enums/PageNo.hpp"

namespace Dorrik {

struct MarkMiscCfgItem : Row<MarkMiscCfgItem> {
    // Found by the table from all its rows.
    std::vector<std::int32_t> TotalChild;      // the marks without children that are reached from this one, or itself
    std::vector<std::int32_t> TotalParent;     // the marks above this one, once for each way to them
    std::vector<std::int32_t> TotalReference;  // all of them, each once

    ConstMark MarkId{};
    std::vector<ConstMark> ReferenceId;  // its children
    static void Members(auto& self, auto&& v) { v("markId", self.MarkId), v("referenceId", self.ReferenceId); }
};

struct MarkMiscCfgData : MapTable<MarkMiscCfgItem, &MarkMiscCfgItem::MarkId> {
    const std::vector<std::int32_t> EmptyList;

    // The row's TotalReference, or EmptyList.
    const std::vector<std::int32_t>& GetAllReferenceId(std::int32_t markId) const;
    // Always empty: the rows have these lists.
    std::vector<std::int32_t> GetAllParentId(std::int32_t) const { return {}; }
    std::vector<std::int32_t> GetAllChildId(std::int32_t) const { return {}; }

    void PostInit();
};

struct RedirectPageCfgItem : Row<RedirectPageCfgItem> {
    PageNo Id{};
    std::vector<std::string> RedirectPage;  // where the link leads, then pairs of parameter and value
    bool IsBattlePage{};

    // Adds the parameters. One that begins with '@' is a note; the values of "index" and of those with a '#' are numbers.
    // A parameter that is there already is an error, as is one without a value.
    void FillPageParams(platform::ValueMap& dictionary) const;

    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("redirectPage", self.RedirectPage), v("isBattlePage", self.IsBattlePage);
    }
};

struct RedirectPageCfgData : MapTable<RedirectPageCfgItem> {
    RedirectPageCfgItem* GetRedirectPageCfgItem(PageNo id) const;
    // The type of the facility that the page shows. A NotImplementedError for any other page.
    static std::int32_t GetRelatedTypeId(std::int32_t pageId);
};

}  // namespace Dorrik
