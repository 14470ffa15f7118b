// Coats of buildings, and what they add to units.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"
#include "enums/AttrAddId.hpp"

namespace Dorrik {

// One bonus: an attribute, its value and the unit types that it suits.
struct CoatAddition : Row<CoatAddition> {
    std::vector<std::int32_t> SuitUnitList;  // unit types
    AttrAddId AddAttrId{};
    float AddValue{};
    // A new field needs an entry here too, or the visitor never gets to it.
    static void Members(auto& self, auto&& v) {
        v("suitUnitList", self.SuitUnitList), v("addAttrId", self.AddAttrId), v("addValue", self.AddValue);
    }
};

// The additions are held by value, so they live as long as their coat's row.
struct BuildCoatCfgItem : Row<BuildCoatCfgItem> {
    std::int32_t CoatId{};
    std::int32_t Quality{};
    std::vector<CoatAddition> AdditionList;
    static void Members(auto& self, auto&& v) {
        v("coatId", self.CoatId), v("quality", self.Quality), v("additionList", self.AdditionList);
    }
};

// The key is CoatId, named here because these rows have no Id.
struct BuildCoatCfgData : MapTable<BuildCoatCfgItem, &BuildCoatCfgItem::CoatId> {};

}  // namespace Dorrik
