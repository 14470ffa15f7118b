// Groups of units that appear together, and the power that a region of the map asks for.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

struct BattleUnitTemplateCfgItem : BattleRow<BattleUnitTemplateCfgItem> {
    std::int32_t BattleId{};
    std::int32_t Template{};  // the template that the unit belongs to
    std::int32_t Order{};     // of its battle only, over all templates
    std::string TemplateName;
    std::int32_t Type{};
    std::string TypeName;
    platform::Vec3 Pos;
    platform::Vec3 Rot;
    std::int32_t Lv{};
    std::int32_t Amt{};
    std::int32_t ResDrop{};
    std::int32_t Revive{};
    std::int32_t Tech{};
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("template", self.Template), v("order", self.Order), v("templateName", self.TemplateName);
        v("type", self.Type), v("typeName", self.TypeName), v("pos", self.Pos), v("rot", self.Rot), v("lv", self.Lv);
        v("amt", self.Amt), v("resDrop", self.ResDrop), v("revive", self.Revive), v("tech", self.Tech);
    }
};

// Only the copy of a battle knows its templates.
struct BattleUnitTemplateCfgData : BattleTable<BattleUnitTemplateCfgItem, &BattleUnitTemplateCfgItem::Order> {
    // The units in the order of the rows; false and null for an unknown template.
    bool GetTemplateList(std::int32_t templateId, const std::vector<BattleUnitTemplateCfgItem*>*& result) const;
    bool IsValidTemplate(std::int32_t templateId) const { return _templateMap.contains(templateId); }

protected:
    void SerializeUnionMap() override;

private:
    platform::OrderedMap<std::int32_t, std::vector<BattleUnitTemplateCfgItem*>> _templateMap;
};

struct NpcRegionPowerCfgItem : BattleRow<NpcRegionPowerCfgItem> {
    std::int32_t Id{};  // of its battle only
    std::int32_t BattleId{};
    std::int32_t TargetType{};  // the kind of region, as the table names them
    std::int32_t MinLevel{};
    std::int32_t MaxLevel{};  // inside
    std::int32_t NeedPower{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("battleId", self.BattleId), v("targetType", self.TargetType), v("minLevel", self.MinLevel);
        v("maxLevel", self.MaxLevel), v("needPower", self.NeedPower);
    }
};

struct NpcRegionPowerCfgData : BattleTable<NpcRegionPowerCfgItem, &NpcRegionPowerCfgItem::Id> {
    static constexpr std::int32_t RegionTypeWild = 1;
    static constexpr std::int32_t RegionTypeResCity = 2;
    static constexpr std::int32_t RegionTypeSeaportCity = 3;

    // By the first row for this type and level; 0 where there is none.
    std::int32_t GetRegionPower(std::int32_t regionType, std::int32_t level) const;
};

}  // namespace Dorrik
