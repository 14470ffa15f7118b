// The facilities of a city by level: what they need, cost, hold and produce.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/progression/lists_by_id.hpp"
#include "enums/CityTag.hpp"
#include "enums/FacilityBuildType.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// A facility that must stand at a level.
struct PrecondFaci {
    std::int32_t id{};
    std::int32_t level{};

    PrecondFaci() = default;
    PrecondFaci(std::int32_t id, std::int32_t level) : id(id), level(level) {}
    PrecondFaci(std::pair<std::int32_t, std::int32_t> idAndLevel) : PrecondFaci(idAndLevel.first, idAndLevel.second) {}

    bool operator==(const PrecondFaci&) const = default;
    // Levels of different facilities don't compare: <, <=, > and >= are all false.
    std::partial_ordering operator<=>(const PrecondFaci& other) const;
    std::int32_t GetHashCode() const { return id * 397 ^ level; }
    std::string ToString() const;
};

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

    FacilityMisc() = default;
    // The sums of what two levels give, or the differences. Other members stay empty.
    FacilityMisc(const FacilityMisc& misc1, const FacilityMisc& misc2, bool positive);

    // These follow from the fields. Only what is above 0 is in them.
    std::vector<::Dorrik::PrecondFaci> PrecondFaci;  // one
    platform::OrderedMap<ResType, std::int32_t> AllOutput;
    ResType OutputType{};  // the first output
    std::int32_t Output{};
    platform::OrderedMap<std::string, std::int32_t> BuildNeedRes;
    std::vector<ResAmount> FacilityBuildNeedResList;
    void PostInit();

    std::int32_t TypeId() const { return Id; }
    std::int32_t BuildRequireTime() const { return RequireTime; }
    // Of this type in the installed configuration.
    std::int32_t MaxLev() const;

    // 0 for what facilities don't need, hold or produce.
    std::int32_t GetBuildRequire(std::string_view resType) const;
    std::int32_t GetStorageLimit(ResType resType) const;
    std::int32_t GetStorageLimit(std::string_view resType) const;
    std::int32_t GetOutput(ResType outputType) const;
};

// What one level gives more than another. None for facilities of different types.
std::optional<FacilityMisc> operator-(const FacilityMisc& misc1, const FacilityMisc& misc2);

struct FacilityMiscCfgData : UnionTable<FacilityMisc, &FacilityMisc::Id, &FacilityMisc::Level> {
    std::int32_t MaxRegionStrategySlot = 0;
    void PostInit();
    void PostProviderReady();

    // Null where there is none.
    FacilityMisc* GetFacilityMisc(std::int32_t typeId, std::int32_t level = 1) const { return Get(typeId, level); }

    // 1 for a type without rows.
    std::int32_t GetMaxLevel(std::int32_t typeId) const;
    // Within the limits of a battle.
    std::int32_t GetUpgradeMaxLevel(std::int32_t typeId, std::int32_t battleCfgId) const;
    // The level of a headquarters with this prosperity.
    std::int32_t GetHeadquartersFlourishLevel(std::int32_t flourish) const;

    // The facilities of a city that become possible with a level of its headquarters; null where none does.
    const std::vector<std::int32_t>* GetHQUnlockListId(std::int32_t lev) const { return FindList(_hqUnlockDic, lev); }
    std::vector<std::int32_t> GetHqLevelByTech(std::int32_t tech) const;
    std::vector<std::int32_t> GetHQUnlockListByTech(std::int32_t tech) const;

    platform::OrderedMap<std::int32_t, FacilityMisc*> GetInnerBasicFacility() const;
    static bool IsCityAncillaryFacilityCanBeBuild(const FacilityMisc* misc, CityTag cityTag, bool isCapital);

    // 1 for the speed and 0 for all others where there is no such level.
    float GetProduceSpeedRate(std::int32_t typeId, std::int32_t level) const;
    std::int32_t GetLevelAddFlourish(std::int32_t typeId, std::int32_t level) const;  // by this level alone
    std::int32_t GetTerritoryScore(std::int32_t typeId, std::int32_t level) const;
    std::int32_t GetOccupyPoint(std::int32_t typeId, std::int32_t level) const;
    std::int32_t GetFacilityModelNum(std::int32_t typeId, std::int32_t level) const;
    // The level is brought into the range of the headquarters.
    std::int32_t GetReservistPopuLimit(std::int32_t hqLevel) const;

    // The largest number for a slot that no level opens. Known once the configuration is installed.
    std::int32_t GetRegionStrategySlotUnlockLevel(std::int32_t slot) const;

private:
    std::int32_t Field(std::int32_t typeId, std::int32_t level, std::int32_t FacilityMisc::*field) const;

    platform::OrderedMap<std::int32_t, std::int32_t> _maxLevDict;
    ListsById<std::int32_t> _hqUnlockDic;
    platform::OrderedMap<std::int32_t, std::int32_t> _regionStrategySlotUnlockLevel;
};

struct FaciSizeCfgItem : Row<FaciSizeCfgItem> {
    std::int32_t Id{};
    std::string DebugName;  // for designers
    std::int32_t Width{};
    std::int32_t Height{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("debugName", self.DebugName), v("width", self.Width), v("height", self.Height);
    }
};

struct FaciSizeCfgData : MapTable<FaciSizeCfgItem> {
    // One cell for a type without a row.
    platform::Vec2Int GetFacilitySize(std::int32_t unitType) const;
};

}  // namespace Dorrik
