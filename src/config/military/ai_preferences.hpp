// What AI players like to develop, and with which arms. Lists have a probability for each preference.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"
#include "enums/CityTag.hpp"

namespace Dorrik {

struct AiSelectArmPreferCfgItem : Row<AiSelectArmPreferCfgItem> {
    std::int32_t Id{};                                  // a preference for arms
    platform::OrderedMap<std::int32_t, float> ProbDic;  // by troop type
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("probDic", self.ProbDic); }
};

struct AiSelectArmPreferCfgData : MapTable<AiSelectArmPreferCfgItem> {
    std::vector<std::int32_t> AllCommonTroopTypeList;  // each once, as the rows first name them

    // 0 for an unknown preference or type.
    float GetArmProb(std::int32_t armPrefer, std::int32_t commonTroopType) const;

    void PostInit();
};

struct AiBirthCityPreferCfgItem : Row<AiBirthCityPreferCfgItem> {
    std::int32_t CityTag{};  // of the city where the player begins
    std::vector<float> DevPreferList;
    std::vector<float> ArmPreferList;
    static void Members(auto& self, auto&& v) {
        v("cityTag", self.CityTag), v("devPreferList", self.DevPreferList), v("armPreferList", self.ArmPreferList);
    }
};

// These lists are null for a tag without a row.
struct AiBirthCityPreferCfgData : MapTable<AiBirthCityPreferCfgItem, &AiBirthCityPreferCfgItem::CityTag> {
    const std::vector<float>* GetDevPreferProb(CityTag cityTag) const;
    const std::vector<float>* GetArmPreferProb(CityTag cityTag) const;
};

struct AiPlayerLevelPreferCfgItem : Row<AiPlayerLevelPreferCfgItem> {
    std::int32_t Level{};
    std::vector<float> DevPreferList;
    std::vector<float> ArmPreferList;
    static void Members(auto& self, auto&& v) {
        v("level", self.Level), v("devPreferList", self.DevPreferList), v("armPreferList", self.ArmPreferList);
    }
};

// These lists are null for a level without a row, also for one above the highest.
struct AiPlayerLevelPreferCfgData : MapTable<AiPlayerLevelPreferCfgItem, &AiPlayerLevelPreferCfgItem::Level> {
    std::int32_t MaxLevel = 0;

    const std::vector<float>* GetDevPreferProb(std::int32_t level) const;
    const std::vector<float>* GetArmPreferProb(std::int32_t level) const;

    void PostInit();
};

struct AiDevArmPreferCfgItem : Row<AiDevArmPreferCfgItem> {
    std::int32_t DevPrefer{};
    std::vector<float> ArmPrefer;
    static void Members(auto& self, auto&& v) { v("devPrefer", self.DevPrefer), v("armPrefer", self.ArmPrefer); }
};

struct AiDevArmPreferCfgData : MapTable<AiDevArmPreferCfgItem, &AiDevArmPreferCfgItem::DevPrefer> {
    std::int32_t MaxDevPrefer = 0;

    // Null where there is none.
    AiDevArmPreferCfgItem* GetAiDevArmPreferCfgItem(std::int32_t devPrefer) const { return GetOrDefault(devPrefer); }

    void PostInit();
};

// How a player with this preference for development behaves.
struct AiPreferParamCfgItem : Row<AiPreferParamCfgItem> {
    std::int32_t DevPrefer{};
    float MaintainTroopAmt{};
    float Aggressive{};
    float ResFaciPref{};
    float DefFaciPref{};
    float TurretExtMul{};
    static void Members(auto& self, auto&& v) {
        v("devPrefer", self.DevPrefer), v("maintainTroopAmt", self.MaintainTroopAmt), v("aggressive", self.Aggressive);
        v("resFaciPref", self.ResFaciPref), v("defFaciPref", self.DefFaciPref), v("turretExtMul", self.TurretExtMul);
    }
};

struct AiPreferParamCfgData : MapTable<AiPreferParamCfgItem, &AiPreferParamCfgItem::DevPrefer> {
    std::int32_t MaxDevPrefer = 0;

    // Null where there is none.
    AiPreferParamCfgItem* GetAiPreferParamCfgItem(std::int32_t devPrefer) const { return GetOrDefault(devPrefer); }

    void PostInit();
};

}  // namespace Dorrik
