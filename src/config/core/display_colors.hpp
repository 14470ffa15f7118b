// The colours in which resources are shown, and the named colours of the interface.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "enums/ResType.hpp"

namespace Dorrik {

struct ResTypeCfgItem : Row<ResTypeCfgItem> {
    ResType Id{};
    std::int32_t DisplayColor{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("displayColor", self.DisplayColor); }
};

struct ResTypeCfgData : MapTable<ResTypeCfgItem> {
    // An error for a type without a row.
    std::int32_t GetDisplayColor(ResType resType) const;
    // Of any resource id; one with a time limit has the colour of its item. 1 for what is no resource.
    std::int32_t GetDisplayColor(const std::string& resId) const;
};

struct StandardsColorCfgItem : Row<StandardsColorCfgItem> {
    std::int32_t Id{};
    std::string Desc;
    std::string HtmlRGBA;
    std::string GroupDesc;
    std::int32_t GroupId{};
    std::vector<std::int32_t> FontSize;
    std::string FieldName;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("Desc", self.Desc), v("HtmlRGBA", self.HtmlRGBA), v("groupDesc", self.GroupDesc);
        v("groupId", self.GroupId), v("fontSize", self.FontSize), v("fieldName", self.FieldName);
    }
};

struct StandardsColorCfgData : MapTable<StandardsColorCfgItem> {};

}  // namespace Dorrik
