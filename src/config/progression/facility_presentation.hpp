// What higher facilities allow in addition, how facilities are shown, and what decorates a city.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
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
};

struct AmendFacilityMiscCfgData
    : UnionTable<AmendFacilityMiscCfgItem, &AmendFacilityMiscCfgItem::Id, &AmendFacilityMiscCfgItem::Level> {};

struct FacilityHudMiscCfgItem : Row<FacilityHudMiscCfgItem> {
    std::int32_t Id{};
    std::int32_t Level{};
    platform::Vec3 ResIconOffset;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("level", self.Level), v("resIconOffset", self.ResIconOffset);
    }
};

struct FacilityHudMiscCfgData : UnionTable<FacilityHudMiscCfgItem, &FacilityHudMiscCfgItem::Id, &FacilityHudMiscCfgItem::Level> {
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
};

struct FacilityDetailCameraCfgData : MapTable<FacilityDetailCameraCfgItem> {};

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
};

struct BuildIconCfgData : MapTable<BuildIconCfgItem> {};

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
};

struct DecorationCfgData : MapTable<DecorationCfgItem> {};

}  // namespace Dorrik
