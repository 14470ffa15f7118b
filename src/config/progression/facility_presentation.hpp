// What higher facilities allow in addition, how facilities are shown, and what decorates a city.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/progression/facilities.hpp"
#include "enums/FamousCityType.hpp"
#include "enums/TerrainName.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// One more of these facilities in a city, from this level of a facility on.
struct AmendFacilityMiscCfgItem : Row<AmendFacilityMiscCfgItem> {
    std::int32_t Id{};
    std::int32_t Level{};
    std::vector<std::int32_t> AddTypeId1;  // for CityTag::Resource
    std::vector<std::int32_t> AddTypeId2;  // for CityTag::Fortress
    std::vector<std::int32_t> AddTypeId3;  // for CityTag::Seaport
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("level", self.Level), v("addTypeId1", self.AddTypeId1), v("addTypeId2", self.AddTypeId2);
        v("addTypeId3", self.AddTypeId3);
    }

    PrecondFaci PreCond() const { return {Id, Level}; }
    // An ArgumentOutOfRangeError for a tag that is none.
    const std::vector<std::int32_t>& operator[](CityTag cityTag) const;
};

struct AmendFacilityMiscCfgData
    : UnionTable<AmendFacilityMiscCfgItem, &AmendFacilityMiscCfgItem::Id, &AmendFacilityMiscCfgItem::Level> {
    void PostInit();

    // What allows one facility of the type each.
    const std::vector<PrecondFaci>& GetAmendFacility(CityTag cityTag, std::int32_t targetTypeId) const {
        return Find(_dataDict, cityTag, targetTypeId);
    }
    std::int32_t GetTotalFacilityCnt(CityTag cityTag, std::int32_t targetTypeId) const;
    // How many facilities of a type a city may have while another facility stands at this level. Computer players get one type
    // from each row only.
    std::int32_t GetUnlockFacilityLimit(PrecondFaci preCond, CityTag cityTag, std::int32_t typeId) const;
    std::int32_t GetUnlockFacilityLimitForAi(PrecondFaci preCond, CityTag cityTag, std::int32_t typeId) const;

private:
    using Amendments = std::map<std::pair<CityTag, std::int32_t>, std::vector<PrecondFaci>>;
    static const std::vector<PrecondFaci>& Find(const Amendments& amendments, CityTag cityTag, std::int32_t typeId);

    Amendments _dataDict;
    Amendments _aiDataDict;
};

struct FacilityHudMiscCfgItem : Row<FacilityHudMiscCfgItem> {
    std::int32_t Id{};
    std::int32_t Level{};
    platform::Vec3 ResIconOffset;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("level", self.Level), v("resIconOffset", self.ResIconOffset);
    }
};

struct FacilityHudMiscCfgData : UnionTable<FacilityHudMiscCfgItem, &FacilityHudMiscCfgItem::Id, &FacilityHudMiscCfgItem::Level> {
    // Zero for a level without a row.
    platform::Vec3 GetHudResTypeIconOffset(std::int32_t unitTypeId, std::int32_t level) const;
};

struct FacilityDetailCameraCfgItem : Row<FacilityDetailCameraCfgItem> {
    std::int32_t Id{};
    platform::Vec3 Position;  // on long screens
    platform::Vec3 Angles;
    float DepthStart{};
    platform::Vec3 Position2;  // on nearly square ones
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("position", self.Position), v("angles", self.Angles), v("depthStart", self.DepthStart);
        v("position2", self.Position2);
    }

    // Between the two positions by the width of the screen for its height.
    platform::Vec3 GetStartPosition(float aspectRatio) const;
};

struct FacilityDetailCameraCfgData : MapTable<FacilityDetailCameraCfgItem> {
    // Null where there is none.
    FacilityDetailCameraCfgItem* GetFamousCityPosAndRot(std::int32_t typeId, FamousCityType cityType,
                                                        TerrainName terrainName) const;
};

struct BuildIconCfgItem : Row<BuildIconCfgItem> {
    std::int32_t Id{};
    std::int32_t Quality{};
    std::int32_t Type{};  // 0 for the usual icon of a city
    std::int32_t UI{};
    DkDateTimeDuration Time;
    std::string Unlock;
    static void Members(auto& self, auto&& v) {
        v("Id", self.Id), v("Quality", self.Quality), v("Type", self.Type), v("UI", self.UI), v("Time", self.Time);
        v("Unlock", self.Unlock);
    }

    bool IsActive(std::int64_t nowTime, platform::TimeZone zone) const { return Time.Between(nowTime, zone); }
};

struct BuildIconCfgData : MapTable<BuildIconCfgItem> {
    // The first of type 0 in the table that was read last. A table without one is an error.
    static inline std::int32_t DefaultCityIcon = 101;
    void PostInit();
};

struct DecorationCfgItem : Row<DecorationCfgItem> {
    std::int32_t Id{};
    std::int32_t DType{};  // 0 for a free one
    std::int32_t LimitCnt{};
    std::int32_t TrailDuration{};
    std::optional<ResAmount> TrialCost;
    std::optional<ResAmount> Cost;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("dType", self.DType), v("limitCnt", self.LimitCnt), v("trailDuration", self.TrailDuration);
        v("trialCost", self.TrialCost), v("cost", self.Cost);
    }

    const std::optional<ResAmount>& GetCost(bool trail) const { return trail ? TrialCost : Cost; }
    bool IsFree() const { return DType == 0; }
};

struct DecorationCfgData : MapTable<DecorationCfgItem> {};

}  // namespace Dorrik
