// How troops look and sound: effects, scales, parades, and their formations by size.
#pragma once

#include <cstdint>
#include <string>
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

struct AttackEfxCfgData : MapTable<AttackEfxCfgItem> {};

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

struct EfxTroopViewScaleCfgData : MapTable<EfxTroopViewScaleCfgItem> {};

struct TroopBattleParadeCfgItem : Row<TroopBattleParadeCfgItem> {
    std::int32_t Id{};  // an arms type
    std::int32_t Priority{};
    std::int32_t Category{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("priority", self.Priority), v("category", self.Category); }
};

struct TroopBattleParadeCfgData : MapTable<TroopBattleParadeCfgItem> {};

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

struct TroopMiscCfgData : MapTable<TroopMiscCfgItem> {};

struct UiTroopParadeCfgItem : Row<UiTroopParadeCfgItem> {
    std::int32_t Id{};  // a troop type
    std::int32_t Category{};
    std::int32_t Priority{};
    std::string Formation;
    std::int32_t GapHoriz{};
    std::int32_t GapVert{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("category", self.Category), v("priority", self.Priority), v("formation", self.Formation);
        v("gapHoriz", self.GapHoriz), v("gapVert", self.GapVert);
    }
};

struct UiTroopParadeCfgData : MapTable<UiTroopParadeCfgItem> {};

struct MiniMapColorCfgItem : Row<MiniMapColorCfgItem> {
    std::int32_t Id{};
    std::string Color;  // "FF8800"
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("color", self.Color); }
};

struct MiniMapColorCfgData : MapTable<MiniMapColorCfgItem> {};

struct TroopFormationCfgItem : BattleRow<TroopFormationCfgItem> {
    std::int32_t BattleId{};
    std::int32_t Grade{};
    TroopFormation Name{};
    std::int32_t Popu{};  // up to which the formation holds
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("grade", self.Grade), v("name", self.Name), v("popu", self.Popu);
    }
};

struct TroopFormationCfgData : BattleTable<TroopFormationCfgItem, &TroopFormationCfgItem::Grade> {};

}  // namespace Dorrik
