// The facilities of a city by level: what they need, cost, hold and produce.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "config/core/table.hpp"
#include "enums/FacilityBuildType.hpp"

namespace Dorrik {

struct FacilityMisc : Row<FacilityMisc> {
    std::int32_t Id{};      // a facility type
    std::string DebugName;  // for designers
    std::int32_t Level{};
    std::optional<std::int32_t> ModelNum;
    FacilityBuildType BuildType{};
    std::int32_t PreFaci1{};  // a facility that must be there
    std::int32_t PreFaci1Lv{};
    std::int32_t RequireCapitalLevel{};
    std::int32_t RequireBattlefieldLevel{};
    std::int32_t MaxBuildInArea{};  // of this type
    std::int32_t BuildRequireType{};
    std::int32_t RequireTime{};
    std::int32_t RebuildTime{};
    std::int32_t DismantleTime{};
    std::int32_t NeedFlourish{};  // of a headquarters: from which the level holds
    std::int32_t RequireMilitaryCash{};
    std::int32_t RequireSteel{};
    std::int32_t RequireOil{};
    std::int32_t ProvideFlourish{};  // of all levels up to this one
    std::int32_t Tech{};
    std::int32_t TerritoryScoreReward{};
    float ProduceSpeed{};
    std::int32_t MaxProduceQueue{};
    std::int32_t MaxProduceCnt{};
    std::int32_t MilitaryCashOutput{};
    std::int32_t SteelOutput{};
    std::int32_t OilOutput{};
    std::int32_t PopulationOutput{};
    std::int32_t MoneyLimit{};
    std::int32_t SteelLimit{};
    std::int32_t OilLimit{};
    std::int32_t PopulationLimit{};
    std::int32_t BmSlot{};
    std::int32_t FmSlot{};
    std::int32_t FmAmtMult{};
    std::int32_t InjuredTroopCapacity{};
    float InjuredTroopPercent{};
    float InjureTroopConvertRate{};
    std::int32_t SupplyTroopsLimit{};
    std::int32_t AiBuildPriority{};
    std::int32_t SeriesType{};  // a FacilitySeriesType
    std::int32_t OccupyPoint{};
    std::int32_t PointLimit{};
    std::int32_t RegionStrategySlot{};  // that this level opens
    std::int32_t ReservistPopuLimit{};  // of headquarters
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("Level", self.Level), v("ModelNum", self.ModelNum);
        v("BuildType", self.BuildType), v("PreFaci1", self.PreFaci1), v("PreFaci1Lv", self.PreFaci1Lv);
        v("RequireCapitalLevel", self.RequireCapitalLevel), v("RequireBattlefieldLevel", self.RequireBattlefieldLevel);
        v("MaxBuildInArea", self.MaxBuildInArea), v("BuildRequireType", self.BuildRequireType);
        v("RequireTime", self.RequireTime), v("RebuildTime", self.RebuildTime), v("DismantleTime", self.DismantleTime);
        v("NeedFlourish", self.NeedFlourish), v("RequireMilitaryCash", self.RequireMilitaryCash);
        v("RequireSteel", self.RequireSteel), v("RequireOil", self.RequireOil), v("ProvideFlourish", self.ProvideFlourish);
        v("Tech", self.Tech), v("TerritoryScoreReward", self.TerritoryScoreReward), v("ProduceSpeed", self.ProduceSpeed);
        v("MaxProduceQueue", self.MaxProduceQueue), v("MaxProduceCnt", self.MaxProduceCnt);
        v("MilitaryCashOutput", self.MilitaryCashOutput), v("SteelOutput", self.SteelOutput), v("OilOutput", self.OilOutput);
        v("PopulationOutput", self.PopulationOutput), v("MoneyLimit", self.MoneyLimit), v("SteelLimit", self.SteelLimit);
        v("OilLimit", self.OilLimit), v("PopulationLimit", self.PopulationLimit), v("BmSlot", self.BmSlot);
        v("FmSlot", self.FmSlot), v("FmAmtMult", self.FmAmtMult), v("InjuredTroopCapacity", self.InjuredTroopCapacity);
        v("InjuredTroopPercent", self.InjuredTroopPercent), v("InjureTroopConvertRate", self.InjureTroopConvertRate);
        v("SupplyTroopsLimit", self.SupplyTroopsLimit), v("AiBuildPriority", self.AiBuildPriority);
        v("SeriesType", self.SeriesType), v("OccupyPoint", self.OccupyPoint), v("PointLimit", self.PointLimit);
        v("RegionStrategySlot", self.RegionStrategySlot), v("ReservistPopuLimit", self.ReservistPopuLimit);
    }
};

struct FacilityMiscCfgData : UnionTable<FacilityMisc, &FacilityMisc::Id, &FacilityMisc::Level> {};

struct FaciSizeCfgItem : Row<FaciSizeCfgItem> {
    std::int32_t Id{};
    std::string DebugName;  // for designers
    std::int32_t Width{};
    std::int32_t Height{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("width", self.Width), v("height", self.Height);
    }
};

struct FaciSizeCfgData : MapTable<FaciSizeCfgItem> {};

}  // namespace Dorrik
