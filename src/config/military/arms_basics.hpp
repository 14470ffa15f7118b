// What the arms of each troop type are: quality, country, price of training, and which are there from the start.
#pragma once

#include <cstdint>
#include <string>

#include "config/core/table.hpp"
#include "enums/ArmsQuality.hpp"
#include "enums/BattleCountry.hpp"

namespace Dorrik {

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
};

struct ArmsMiscCfgData : MapTable<ArmsMiscCfgItem> {};

struct ArmsInitLevelCfgItem : Row<ArmsInitLevelCfgItem> {
    std::int32_t Id{};       // a troop type
    std::int32_t InitLev{};  // above 0 where the arms are unlocked from the start
    std::int32_t RequirePoint{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("initLev", self.InitLev), v("requirePoint", self.RequirePoint);
    }
};

struct ArmsInitLevelCfgData : MapTable<ArmsInitLevelCfgItem> {};

}  // namespace Dorrik
