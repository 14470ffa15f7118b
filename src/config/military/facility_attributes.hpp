// The combat attributes of facilities by level.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "config/military/configured_attributes.hpp"
#include "enums/AttrID.hpp"
#include "enums/UnitVariety.hpp"

namespace Dorrik {

struct FacilityBattleAttr : Row<FacilityBattleAttr> {
    std::int32_t Id{};      // a facility type
    std::string DebugName;  // for designers
    std::int32_t Level{};
    UnitVariety Variety{};
    platform::OrderedMap<AttrID, float> AttrMap;
    std::int32_t KillProvideScore{};  // for whoever destroys it
    std::int32_t KillProvidePopu{};   // likewise
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("level", self.Level), v("variety", self.Variety);
        v("attrMap", self.AttrMap), v("killProvideScore", self.KillProvideScore), v("killProvidePopu", self.KillProvidePopu);
    }

    AttrWrapper Attr;
    void PostInit();

    const DefaultWeapons& GetDefaultWeapons() const { return _weapons; }
    // Whether the list has this type (above 1000) or its variety.
    bool IsSuitable(const std::vector<std::int32_t>& cfgSuitList) const;

private:
    DefaultWeapons _weapons;
};

// Null, 0 or None for a facility or a level that isn't there.
struct FacilityBattleAttrCfgData : UnionTable<FacilityBattleAttr, &FacilityBattleAttr::Id, &FacilityBattleAttr::Level> {
    void PostInit();

    AttrWrapper* GetAttrWrapper(std::int32_t unitTypeId, std::int32_t level) const;
    const DefaultWeapons* GetDefaultWeapons(std::int32_t id, std::int32_t level) const;
    std::int32_t GetKillProvideScore(std::int32_t unitTypeId, std::int32_t level) const;
    std::int32_t GetKillProvidePopu(std::int32_t unitTypeId, std::int32_t level) const;

    std::int32_t GetMaxLevel(std::int32_t unitTypeId) const { return TypeOf(unitTypeId).MaxLevel; }
    std::int32_t GetUnitTag(std::int32_t unitTypeId) const { return TypeOf(unitTypeId).UnitTag; }
    UnitVariety GetUnitVariety(std::int32_t unitTypeId) const { return TypeOf(unitTypeId).Variety; }

private:
    // What holds for all levels. Where rows differ, the last one counts.
    struct Type {
        std::int32_t MaxLevel = 0;
        std::int32_t UnitTag = 0;
        UnitVariety Variety{};
    };
    Type TypeOf(std::int32_t unitTypeId) const;

    platform::OrderedMap<std::int32_t, Type> _types;
};

}  // namespace Dorrik
