// What the arms of each troop type are: quality, country, price of training, and which are there from the start.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "config/core/table.hpp"
#include "enums/ArmsQuality.hpp"
#include "enums/BattleCountry.hpp"

namespace Dorrik {

struct ArmsLevelCost;

// The arms of one troop type.
struct ArmsMiscCfgItem : Row<ArmsMiscCfgItem> {
    std::int32_t Id{};      // a troop type
    std::string DebugName;  // for designers
    ArmsQuality Quality{};
    BattleCountry Country{};
    std::int32_t Tech{};           // the tech of the headquarters that training needs
    std::int32_t FormationCash{};  // the price of training one, here and below
    std::int32_t FormationSteel{};
    std::int32_t FormationOil{};
    float FormationTime{};
    std::int32_t FormationArchId{};   // the facility that trains them; below 1 none does
    std::int32_t FormationArchLev{};  // the level which that facility needs
    float DismissReturnCash{};        // money back for each that is dismissed
    float CureCost{};
    float KillScore{};
    std::int32_t DisplayOrder{};
    std::int32_t AiTrainProb{};  // the weight with which AI players choose them
    float BaseCombatPower{};
    std::int32_t AiTrainCntLimit{};  // of one AI player
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("quality", self.Quality), v("country", self.Country);
        v("tech", self.Tech), v("formationCash", self.FormationCash), v("formationSteel", self.FormationSteel);
        v("formationOil", self.FormationOil), v("formationTime", self.FormationTime), v("formationArchId", self.FormationArchId);
        v("formationArchLev", self.FormationArchLev), v("dismissReturnCash", self.DismissReturnCash);
        v("cureCost", self.CureCost), v("killScore", self.KillScore), v("displayOrder", self.DisplayOrder);
        v("aiTrainProb", self.AiTrainProb), v("baseCombatPower", self.BaseCombatPower);
        v("aiTrainCntLimit", self.AiTrainCntLimit);
    }

    std::int32_t DisplayColor() const { return static_cast<std::int32_t>(Quality) + 1; }

    std::int32_t GetTrainNeedFacility() const { return FormationArchId; }
    std::int32_t GetTrainNeedFacilityLevel() const { return FormationArchLev; }
    float GetTrainNeedTime() const { return FormationTime; }
    std::int32_t GetTrainNeedMoney() const { return FormationCash; }
    std::int32_t GetTrainNeedOil() const { return FormationOil; }
    std::int32_t GetTrainNeedSteel() const { return FormationSteel; }
    std::int32_t GetTrainNeedHqTech() const { return Tech; }
    float GetDismissReturnCash() const { return DismissReturnCash; }
    platform::OrderedMap<std::string, std::int32_t> GetTrainNeedRes() const {
        return {{"money", FormationCash}, {"steel", FormationSteel}, {"oil", FormationOil}};
    }
};

// Lists that it returns by reference are the same at every call. Levels and their prices come from the installed configuration.
struct ArmsMiscCfgData : MapTable<ArmsMiscCfgItem> {
    void PostInit();

    // Null, none, the lowest quality and 0 for a type without arms.
    ArmsMiscCfgItem* GetArmsByArmsId(std::int32_t armsId) const { return GetOrDefault(armsId); }
    BattleCountry GetCountry(std::int32_t armsId) const;
    ArmsQuality GetArmsQuality(std::int32_t armsId) const;
    std::int32_t GetTroopTrainFacilityType(std::int32_t troopTypeId) const;

    // The first holds also for a type without arms and facility 0.
    bool IsArmyFormByFacility(std::int32_t troopTypeId, std::int32_t facilityTypeId) const;
    bool IsTroopFormByFacility(std::int32_t troopTypeId, std::int32_t facilityTypeId) const;

    std::int32_t GetArmsMaxLevel(std::int32_t armsId) const;
    // The price of a level. These need arms of that type.
    std::int32_t GetCurLevelUpgradeCard(std::int32_t armsId, std::int32_t curLevel) const;
    std::int32_t GetCurLevelUpgradeCoins(std::int32_t armsId, std::int32_t curLevel) const;
    // From this level to the highest.
    std::int32_t GetUpgradeArmsMaxLevelCardCnt(std::int32_t armsId, std::int32_t armsLev) const;
    // To the attack, at a level or at the highest below it.
    float GetArmsAddition(ArmsQuality quality, std::int32_t level) const;

    // All but the aircraft of carriers, by tech (1), quality (2), armour (3), level of the facility (4), or else by id.
    const std::vector<ArmsMiscCfgItem*>& GetAllArms(BattleCountry country, std::int32_t sortIdx);
    const std::vector<ArmsMiscCfgItem*>& GetAllArmsByCountry(BattleCountry country) { return GetAllArms(country, 0); }

    // What players can train from exactly this level of the facility on.
    std::vector<std::int32_t> GetUnlockListId(std::int32_t facilityTypeId, std::int32_t lev, BattleCountry country) const;
    const std::vector<std::int32_t>& GetUnlockListByEra(std::int32_t tech);  // by rising id
    // What a facility trains, by the level it needs.
    platform::OrderedMap<std::int32_t, std::vector<std::int32_t>> GetArmsRequireLev(std::int32_t formationArchId) const;

private:
    ArmsLevelCost* GetLevelCost(std::int32_t armsId, std::int32_t level) const;

    std::map<std::pair<std::int32_t, std::int32_t>, std::vector<ArmsMiscCfgItem*>> _unlocked;  // by facility and its level
    // These keep what was asked for. Their lists stay where they are.
    std::map<std::pair<BattleCountry, std::int32_t>, std::vector<ArmsMiscCfgItem*>> _sorted;
    std::map<std::int32_t, std::vector<std::int32_t>> _unlockedByEra;
};

struct ArmsInitLevelCfgItem : Row<ArmsInitLevelCfgItem> {
    std::int32_t Id{};       // a troop type
    std::int32_t InitLev{};  // above 0 where the arms are unlocked from the start
    std::int32_t RequirePoint{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("initLev", self.InitLev), v("requirePoint", self.RequirePoint);
    }

    ArmsMiscCfgItem* Id_Ref = nullptr;
    void PostResolve(const Tables& tables);
};

struct ArmsInitLevelCfgData : MapTable<ArmsInitLevelCfgItem> {
    bool IsDefaultUnlock(std::int32_t armsId) const;
};

}  // namespace Dorrik
