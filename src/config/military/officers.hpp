// Officers, their promotion and appointment.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "config/core/table.hpp"
#include "config/military/attribute_addition.hpp"
#include "enums/ArmyType.hpp"
#include "enums/UnitFilterType.hpp"
#include "enums/UnitVariety.hpp"

namespace Dorrik {

struct OfficerSkillCfgItem;

struct OfficerCfgItem : Row<OfficerCfgItem> {
    std::int32_t Id{};
    std::string DebugName;   // for designers
    std::int32_t Quality{};  // from 3 to 5
    ArmyType SuitArmyType{};
    std::int32_t RetireExploit{};
    std::string SuitTypeName;
    std::vector<std::int32_t> SuitTroop;  // UnitVariety values up to 99, arms types from 100; only the first counts
    std::vector<AttributeAddition> AdditionList;
    std::string SkillName;
    std::int32_t SkillId{};                      // in the table of officer skills
    std::vector<std::int32_t> CooperateSkillId;  // there too
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("quality", self.Quality), v("suitArmyType", self.SuitArmyType);
        v("retireExploit", self.RetireExploit), v("suitTypeName", self.SuitTypeName), v("suitTroop", self.SuitTroop);
        v("additionList", self.AdditionList), v("skillName", self.SkillName), v("skillId", self.SkillId);
        v("cooperateSkillId", self.CooperateSkillId);
    }

    OfficerSkillCfgItem* SkillId_Ref = nullptr;
    std::vector<OfficerSkillCfgItem*> CooperateSkillId_Ref;
    std::vector<::Dorrik::UnitFilterType> UnitFilterType;  // the classes of troops that the officer suits
    void PostResolve(const Tables& tables);

    bool IsSuitFilter(::Dorrik::UnitFilterType filterType) const;
    bool IsSuitFilter(const std::vector<::Dorrik::UnitFilterType>& filterTypes) const;  // at least one of them
    bool IsTalentSkill(std::int32_t skillId) const { return skillId == SkillId; }
};

struct OfficerCfgData : MapTable<OfficerCfgItem> {
    // 0 for an unknown officer.
    std::int32_t GetOfficerQuality(std::int32_t cfgId) const;
};

struct OfficerPromoteCfgItem : Row<OfficerPromoteCfgItem> {
    std::int32_t Id{};      // the rank
    std::string DebugName;  // for designers
    float AddPercent{};
    std::int32_t NeedAmt{};  // officers that it takes
    std::int32_t NeedQuality{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("addPercent", self.AddPercent), v("needAmt", self.NeedAmt);
        v("needQuality", self.NeedQuality);
    }
};

struct OfficerPromoteCfgData : MapTable<OfficerPromoteCfgItem> {
    std::int32_t MaxRank = 0;
    void PostInit();

    // 0 for a rank that isn't there.
    float GetAddPercentByRank(std::int32_t rank) const;
    // Of the ranks that need this quality; 1 where none does.
    std::int32_t GetMaxRank(std::int32_t quality) const;

private:
    platform::OrderedMap<std::int32_t, std::int32_t> _qualityMaxRank;
};

// The rules for officers in the installed configuration.
class OfficerMiscCfgData {
public:
    std::int32_t MaxLen() const;  // how many officers a player can have
    std::int32_t MaxLv() const;

    // Null for a rank that isn't there; for the next two that is an error.
    OfficerPromoteCfgItem* GetPromoteCfgItem(std::int32_t rank) const;
    std::int32_t GetPromoteOfficerNeed(std::int32_t rank) const;
    std::int32_t GetPromoteQualityNeed(std::int32_t rank) const;

    // From 0. An IndexOutOfRangeError beyond the last bar.
    std::int32_t GetSkillBarUnlockNeed(std::int32_t index) const;
    // A reward that is missing or 0 is an error.
    std::int32_t GetRetireRwdByQuality(std::int32_t quality) const;
    std::int32_t GetRetireRwdByCfgId(std::int32_t cfgId) const;
};

class OfficerUtils {
public:
    static constexpr std::int32_t OfficerMaxLevel = 10;

    // Where an officer is appointed: an army and a slot from 0 to 9 in one number.
    static constexpr std::int32_t CombineSlot(ArmyType armyType, std::int32_t slot) {
        return static_cast<std::int32_t>(armyType) * 10 + slot;
    }
    static constexpr std::pair<ArmyType, std::int32_t> SeparateSlot(std::int32_t appointId) {
        return {static_cast<ArmyType>(appointId / 10), appointId % 10};
    }
    static constexpr std::int32_t GetBuffKey(ArmyType armyType, UnitVariety unitVariety) {
        return static_cast<std::int32_t>(armyType) * 100 + static_cast<std::int32_t>(unitVariety);
    }

    // The skills that need three of these officers or more.
    static std::vector<std::int32_t> GetCooperateSkill(const std::vector<std::int32_t>& officerCfgIdList);
};

}  // namespace Dorrik
