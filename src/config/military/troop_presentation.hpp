// How troops look and sound: effects, scales, parades, and their formations by size.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "enums/TroopFormation.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// The timing of shots.
struct AttackEfxCfgItem : Row<AttackEfxCfgItem> {
    std::int32_t Id{};
    float PrepareTime{};
    float FireInterval{};
    std::int32_t FireTimesPerAttack{};
    std::int32_t BulletCntPerFire{};
    std::int32_t BulletSpeed{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("prepareTime", self.PrepareTime), v("fireInterval", self.FireInterval);
        v("fireTimesPerAttack", self.FireTimesPerAttack), v("bulletCntPerFire", self.BulletCntPerFire);
        v("bulletSpeed", self.BulletSpeed);
    }
};

struct AttackEfxCfgData : MapTable<AttackEfxCfgItem> {
    AttackEfxCfgItem* GetCfgItem(std::int32_t id) const { return GetOrDefault(id); }
};

// Scales and cameras.
struct EfxTroopViewScaleCfgItem : Row<EfxTroopViewScaleCfgItem> {
    std::int32_t Id{};                 // a troop type; 0 for all that have no row
    std::vector<float> ViewScaleArgs;  // by the step of the camera's tilt
    float SelectHighlightScale{};
    float PreviewStandScale{};
    float ParadeStandScale{};
    platform::Vec3 PreviewOrbitRadius;
    platform::Vec2 PreviewCamFocusRange;
    float RadiusScaleMin{};
    float RadiusScaleDefault{};
    float RadiusScaleMax{};
    float InitHorizAngle{};
    float InitTiltAngle{};
    platform::Vec2 CameraMoveSpeedScale;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("viewScaleArgs", self.ViewScaleArgs), v("selectHighlightScale", self.SelectHighlightScale);
        v("previewStandScale", self.PreviewStandScale), v("paradeStandScale", self.ParadeStandScale);
        v("previewOrbitRadius", self.PreviewOrbitRadius), v("previewCamFocusRange", self.PreviewCamFocusRange);
        v("radiusScaleMin", self.RadiusScaleMin), v("radiusScaleDefault", self.RadiusScaleDefault);
        v("radiusScaleMax", self.RadiusScaleMax), v("initHorizAngle", self.InitHorizAngle);
        v("initTiltAngle", self.InitTiltAngle), v("cameraMoveSpeedScale", self.CameraMoveSpeedScale);
    }
};

struct EfxTroopViewScaleCfgData : MapTable<EfxTroopViewScaleCfgItem> {
    // The row of the type, else row 0; null without that, which is a KeyNotFoundError for the others.
    EfxTroopViewScaleCfgItem* GetCfgItem(std::int32_t typeId) const;
    // Steps of the tilt beyond the list count as its nearest.
    float GetTroopCameraViewScale(std::int32_t typeId, std::int32_t cameraTilt) const;
    float GetSelectHighlightScale(std::int32_t typeId) const;
    float GetPreviewStandScale(std::int32_t typeId) const;
    float GetParadeStandScale(std::int32_t typeId) const;
    platform::Vec3 GetPreviewOrbitRadius(std::int32_t typeId) const;
    platform::Vec2 GetPreviewCamFocusRange(std::int32_t typeId) const;
};

struct TroopBattleParadeCfgItem : Row<TroopBattleParadeCfgItem> {
    std::int32_t Id{};  // an arms type
    std::int32_t Priority{};
    std::int32_t Category{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("priority", self.Priority), v("category", self.Category); }
};

struct TroopBattleParadeCfgData : MapTable<TroopBattleParadeCfgItem> {
    // 0 for a type without a row.
    std::int32_t GetPriority(std::int32_t troopSubTypeId) const;
    std::int32_t GetCategory(std::int32_t troopSubTypeId) const;
};

struct TroopFireSoundCfgItem : Row<TroopFireSoundCfgItem> {
    std::int32_t Id{};
    std::string FireKey;
    std::string DeathKey;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("fireKey", self.FireKey), v("deathKey", self.DeathKey); }
};

struct TroopFireSoundCfgData : MapTable<TroopFireSoundCfgItem> {};

struct TroopMiscCfgItem : Row<TroopMiscCfgItem> {
    std::int32_t Id{};  // a troop type
    std::string ModelName;
    float TrajectoryTiltRate{};
    float TrajectorySpeedRate{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("modelName", self.ModelName), v("trajectoryTiltRate", self.TrajectoryTiltRate);
        v("trajectorySpeedRate", self.TrajectorySpeedRate);
    }
};

struct TroopMiscCfgData : MapTable<TroopMiscCfgItem> {
    // None and 1 for a type without a row.
    std::optional<std::string> GetModelName(std::int32_t typeId) const;
    float GetTrajectoryTiltRate(std::int32_t typeId) const;
    float GetTrajectorySpeedRate(std::int32_t typeId) const;
};

struct UiTroopParadeCfgItem : Row<UiTroopParadeCfgItem> {
    std::int32_t Id{};  // a troop type
    std::int32_t Category{};
    std::int32_t Priority{};
    std::string Formation;  // one of the table's constants
    std::int32_t GapHoriz{};
    std::int32_t GapVert{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("category", self.Category), v("priority", self.Priority), v("formation", self.Formation);
        v("gapHoriz", self.GapHoriz), v("gapVert", self.GapVert);
    }
};

struct UiTroopParadeCfgData : MapTable<UiTroopParadeCfgItem> {
    static constexpr std::string_view Formation2x2 = "2x2";
    static constexpr std::string_view Formation5x5 = "5x5";
    static constexpr std::string_view Formation2x1x4 = "2x1x4";

    // 0 for a type without a row.
    std::int32_t GetPriority(std::int32_t typeId) const;
    std::int32_t GetCategory(std::int32_t typeId) const;
};

struct MiniMapColorCfgItem : Row<MiniMapColorCfgItem> {
    std::int32_t Id{};
    std::string Color;  // "FF8800"
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("color", self.Color); }

    platform::Color Color32;  // white where the text is no colour
    void PostInit();
};

struct MiniMapColorCfgData : MapTable<MiniMapColorCfgItem> {
    std::int32_t MaxIndex = 0;
    void PostInit();

    // From 1 to MaxIndex, also numbers without a row.
    std::int32_t RandomColorIndex() const;
};

struct TroopFormationCfgItem : BattleRow<TroopFormationCfgItem> {
    std::int32_t BattleId{};
    std::int32_t Grade{};
    TroopFormation Name{};
    std::int32_t Popu{};  // up to which the formation holds
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("grade", self.Grade), v("name", self.Name), v("popu", self.Popu);
    }
};

// Rows stand by rising population.
struct TroopFormationCfgData : BattleTable<TroopFormationCfgItem, &TroopFormationCfgItem::Grade> {
    // The first formation that is large enough, else the largest; the smallest of all where there are no rows.
    TroopFormation GetTroopFormation(std::int32_t popu) const;
    // Tells also whether the formation is at its full size.
    TroopFormation GetTroopFormation(std::int32_t popu, bool& completeBattalion) const;
};

}  // namespace Dorrik
