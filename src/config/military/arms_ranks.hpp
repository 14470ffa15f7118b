// What troops gain by fighting and by their level, and how the exhibition shows them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "config/core/table.hpp"
#include "config/core/unit_attributes.hpp"
#include "enums/AttrAddId.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

struct ArmsMiscCfgItem;

struct ArmsRankExpCfgItem : Row<ArmsRankExpCfgItem> {
    std::int32_t Grade{};
    float KillRate{};  // killed enemies for each soldier at the beginning; the grade starts here
    static void Members(auto& self, auto&& v) { v("grade", self.Grade), v("killRate", self.KillRate); }
};

struct ArmsRankExpCfgData : MapTable<ArmsRankExpCfgItem, &ArmsRankExpCfgItem::Grade> {
    std::int32_t MaxGrade = 0;
    void PostInit();

    // 0 below the first grade. Grades stand by rising rate.
    std::int32_t GetGrade(float killRate) const;
};

struct ArmsRankAddition : Row<ArmsRankAddition> {
    AttrAddId AttrId{};
    float Addition{};
    static void Members(auto& self, auto&& v) { v("attrId", self.AttrId), v("addition", self.Addition); }
};

struct ArmsRankAdditionCfgItem : Row<ArmsRankAdditionCfgItem> {
    std::int32_t ArmsType{};                     // see ArmsBattleAttr
    std::vector<ArmsRankAddition> AdditionList;  // by grade, from 1
    static void Members(auto& self, auto&& v) { v("armsType", self.ArmsType), v("additionList", self.AdditionList); }

    // Looked for among troop types, where arms types have no row.
    ArmsMiscCfgItem* ArmsType_Ref = nullptr;
    void PostResolve(const Tables& tables);
};

struct ArmsRankAdditionCfgData : MapTable<ArmsRankAdditionCfgItem, &ArmsRankAdditionCfgItem::ArmsType> {
    // Those of all grades up to this one; none for a grade beyond the configured ones.
    std::vector<ArmsRankAddition*> GetArmsRankAddition(std::int32_t armsTypeId, std::int32_t militaryGrade) const;
};

struct ArmsLevelExtraAddCfgItem : Row<ArmsLevelExtraAddCfgItem> {
    std::int32_t Level{};
    platform::OrderedMap<std::string, float> AttrMap;  // by arms type and bonus: "101@309"
    static void Members(auto& self, auto&& v) { v("level", self.Level), v("attrMap", self.AttrMap); }
};

// Troop types count by their arms type in the installed configuration. Its bonuses have a value for each row that names them, in
// the order of the rows, and levels count these from 1; beyond the last value it stays.
struct ArmsLevelExtraAddCfgData : MapTable<ArmsLevelExtraAddCfgItem, &ArmsLevelExtraAddCfgItem::Level> {
    void PostInit();

    // By the last three digits of the troop type.
    bool IsSpecialArmsUpgraded(std::int32_t armsId) const { return _bonuses.contains(armsId % 1000); }
    // None for arms without bonuses and for levels below 1; for a single bonus that is 0.
    std::optional<platform::OrderedMap<AttrAddId, float>> GetAttrAddValue(std::int32_t armsId, std::int32_t level) const;
    float GetAttrAddValue(std::int32_t armsId, AttrAddId attrAddId, std::int32_t level) const;
    float GetCarryWeightAdd(std::int32_t armsId, std::int32_t level) const;
    // The attributes that the bonuses raise, as they are without them, and 0 for all others. None for arms without bonuses.
    std::optional<AttrWrapper> GetAttrWrapper(std::int32_t armsId) const;

private:
    using Bonuses = platform::OrderedMap<AttrAddId, std::vector<float>>;
    const Bonuses* BonusesOf(std::int32_t armsId) const;

    platform::OrderedMap<std::int32_t, Bonuses> _bonuses;  // by arms type
};

// Where a model stands.
struct ArmsExhibitionCfgItem : Row<ArmsExhibitionCfgItem> {
    std::int32_t Id{};
    platform::Vec3 Position;
    platform::Vec3 Angle;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("position", self.Position), v("angle", self.Angle); }
};

struct ArmsExhibitionCfgData : MapTable<ArmsExhibitionCfgItem> {};

}  // namespace Dorrik
