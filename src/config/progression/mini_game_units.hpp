// The units of the mini-game: attributes, prices and upgrades. Their ids are a UnitCode and a country, "E1_1".
#pragma once

#include <cstdint>
#include <string>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "enums/BO/UnitAttrType.hpp"

namespace Dorrik {

struct MiniGameArmsAttrCfgItem : Row<MiniGameArmsAttrCfgItem> {
    std::string Id;
    std::int32_t DeploymentPrice{};
    float DeploymentTime{};
    std::int32_t DeploymentGap{};
    std::int32_t UnitCnt{};
    std::int32_t Blood{};      // hit points
    std::int32_t DisDamage{};  // of one attack
    std::int32_t Damage{};
    std::int32_t AtkType{};
    std::int32_t Deep{};  // the armour that it gets through
    std::int32_t Armor{};
    std::int32_t AtkTimesPer{};  // attacks in a volley
    float AtkGapPer{};
    std::int32_t SputterRange{};  // around the target
    std::int32_t DamageLimit{};   // targets at once
    float AtkGap{};
    std::int32_t MinAtkDistance{};
    std::int32_t MaxAtkDistance{};
    std::int32_t MoveSpeed{};
    std::int32_t RotationSpeed{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("deploymentPrice", self.DeploymentPrice), v("deploymentTime", self.DeploymentTime);
        v("deploymentGap", self.DeploymentGap), v("unitCnt", self.UnitCnt), v("blood", self.Blood);
        v("disDamage", self.DisDamage), v("damage", self.Damage), v("atkType", self.AtkType), v("deep", self.Deep);
        v("armor", self.Armor), v("atkTimesPer", self.AtkTimesPer), v("atkGapPer", self.AtkGapPer);
        v("sputterRange", self.SputterRange), v("damageLimit", self.DamageLimit), v("atkGap", self.AtkGap);
        v("minAtkDistance", self.MinAtkDistance), v("maxAtkDistance", self.MaxAtkDistance), v("moveSpeed", self.MoveSpeed);
        v("rotationSpeed", self.RotationSpeed);
    }
};

// A unit at a level. Questions about one without a row are errors, except for UnitAttrType::Null, which is always 0.
class MiniGameUnitCombineAttr {
public:
    // Above the first level the upgrade comes from the installed configuration.
    MiniGameUnitCombineAttr(const std::string& cfgId, const MiniGameArmsAttrCfgItem* attrItem, std::int32_t level);

    std::int32_t GetUnitCount() const;
    float GetAttrValue(BO::UnitAttrType attrType) const;
    // Armour that the unit doesn't get through takes a part of the damage.
    float GetDamageToTarget(float otherUnitArmor) const;

private:
    const MiniGameArmsAttrCfgItem* _attrItem;
    float _addHp = 0;  // shares
    float _addDamage = 0;
};

struct MiniGameArmsAttrCfgData : MapTable<MiniGameArmsAttrCfgItem> {
    // 0 for a unit without a row.
    std::int32_t GetDeployPrice(const std::string& cfgId) const;
    MiniGameUnitCombineAttr GetUnitCombineAttr(const std::string& cfgId, std::int32_t level) const {
        return {cfgId, GetOrDefault(cfgId), level};
    }
};

struct MiniGameArmsCfgItem : Row<MiniGameArmsCfgItem> {
    std::string Id;
    std::int32_t Unlocked{};
    ResAmount Price;
    ResAmount Advance;  // the price of its promotion
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("unlocked", self.Unlocked), v("price", self.Price), v("advance", self.Advance);
    }
};

struct MiniGameArmsCfgData : MapTable<MiniGameArmsCfgItem> {};

struct MiniGameArmsUpgradeCfgItem : Row<MiniGameArmsUpgradeCfgItem> {
    std::string Id;
    std::int32_t MaxLv{};
    std::int32_t Price{};
    float DamageBonus{};  // for each level above 1, like the next
    float LifeBonus{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("maxLv", self.MaxLv), v("price", self.Price), v("damageBonus", self.DamageBonus);
        v("lifeBonus", self.LifeBonus);
    }
};

struct MiniGameArmsUpgradeCfgData : MapTable<MiniGameArmsUpgradeCfgItem> {
    // 1 for a unit without a row.
    std::int32_t GetMaxLevel(const std::string& id) const;
    // What the step to a level costs. It rises steeply: an OverflowError for one beyond 32 bits.
    static std::int32_t GetUpgradeCoin(std::int32_t level, std::int32_t baseCoin);
};

}  // namespace Dorrik
