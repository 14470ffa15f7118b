/*
 * Looks up how troops are shown, and settles what happens when a type has no row. View scales fall
 * back to row 0 and fail without it, whereas parade and trajectory lookups return a fixed default.
 * Mini-map colours are parsed in PostInit, which also finds the highest index for random picks.
 * Formations are chosen by the first population limit that suffices.
 */
#include "config/military/troop_presentation.hpp"

#include <algorithm>

#include "config/core/item_at.hpp"
#include "config/core/tables.hpp"
#include "platform/basics/html_color.hpp"
#include "platform/basics/random.hpp"

namespace Dorrik {

EfxTroopViewScaleCfgItem* EfxTroopViewScaleCfgData::GetCfgItem(std::int32_t typeId) const {
    EfxTroopViewScaleCfgItem* row = GetOrDefault(typeId);
    return row ? row : GetOrDefault(0);
}

float EfxTroopViewScaleCfgData::GetTroopCameraViewScale(std::int32_t typeId, std::int32_t cameraTilt) const {
    // NeedRow turns a null row into an error, so the reference is valid from here on.
    const std::vector<float>& scales = NeedRow(GetCfgItem(typeId)).ViewScaleArgs;
    // Clamps the step to the list: with three scales, step 5 reads index 2 and step -1 reads index
    // 0.
    return ItemAt(scales, std::max(0, std::min(cameraTilt, static_cast<std::int32_t>(scales.size()) - 1)));
}
float EfxTroopViewScaleCfgData::GetSelectHighlightScale(std::int32_t typeId) const {
    return NeedRow(GetCfgItem(typeId)).SelectHighlightScale;
}
float EfxTroopViewScaleCfgData::GetPreviewStandScale(std::int32_t typeId) const {
    return NeedRow(GetCfgItem(typeId)).PreviewStandScale;
}
float EfxTroopViewScaleCfgData::GetParadeStandScale(std::int32_t typeId) const {
    return NeedRow(GetCfgItem(typeId)).ParadeStandScale;
}
platform::Vec3 EfxTroopViewScaleCfgData::GetPreviewOrbitRadius(std::int32_t typeId) const {
    return NeedRow(GetCfgItem(typeId)).PreviewOrbitRadius;
}
platform::Vec2 EfxTroopViewScaleCfgData::GetPreviewCamFocusRange(std::int32_t typeId) const {
    return NeedRow(GetCfgItem(typeId)).PreviewCamFocusRange;
}

std::int32_t TroopBattleParadeCfgData::GetPriority(std::int32_t troopSubTypeId) const {
    const TroopBattleParadeCfgItem* row = GetOrDefault(troopSubTypeId);
    return row ? row->Priority : 0;
}
std::int32_t TroopBattleParadeCfgData::GetCategory(std::int32_t troopSubTypeId) const {
    const TroopBattleParadeCfgItem* row = GetOrDefault(troopSubTypeId);
    return row ? row->Category : 0;
}

std::optional<std::string> TroopMiscCfgData::GetModelName(std::int32_t typeId) const {
    const TroopMiscCfgItem* row = GetOrDefault(typeId);
    return row ? std::optional(row->ModelName) : std::nullopt;
}
float TroopMiscCfgData::GetTrajectoryTiltRate(std::int32_t typeId) const {
    const TroopMiscCfgItem* row = GetOrDefault(typeId);
    // A rate of 1 leaves whatever it multiplies unchanged.
    return row ? row->TrajectoryTiltRate : 1;
}
float TroopMiscCfgData::GetTrajectorySpeedRate(std::int32_t typeId) const {
    const TroopMiscCfgItem* row = GetOrDefault(typeId);
    return row ? row->TrajectorySpeedRate : 1;
}

std::int32_t UiTroopParadeCfgData::GetPriority(std::int32_t typeId) const {
    const UiTroopParadeCfgItem* row = GetOrDefault(typeId);
    return row ? row->Priority : 0;
}
std::int32_t UiTroopParadeCfgData::GetCategory(std::int32_t typeId) const {
    const UiTroopParadeCfgItem* row = GetOrDefault(typeId);
    return row ? row->Category : 0;
}

// The table's text has no leading #, which the parser gets added here.
void MiniMapColorCfgItem::PostInit() { Color32 = platform::ParseHtmlColor("#" + Color).value_or(platform::Color::White()); }

void MiniMapColorCfgData::PostInit() {
    // The maximum of an empty range is undefined, so this check has to come first.
    if (DataList().empty()) throw platform::InvalidOperationError("The mini-map has no colours.");
    MaxIndex = std::ranges::max(DataList(), {}, &MiniMapColorCfgItem::Id)->Id;
}
// The upper bound is exclusive, hence the + 1: a MaxIndex of 8 gives 1 to 8.
std::int32_t MiniMapColorCfgData::RandomColorIndex() const { return platform::Random::Between(1, MaxIndex + 1); }

TroopFormation TroopFormationCfgData::GetTroopFormation(std::int32_t popu) const {
    // Receives the flag that this caller does not want.
    bool completeBattalion;
    return GetTroopFormation(popu, completeBattalion);
}
TroopFormation TroopFormationCfgData::GetTroopFormation(std::int32_t popu, bool& completeBattalion) const {
    completeBattalion = false;
    // Also guards the step back from the end below, which needs at least one row.
    if (DataList().empty()) return TroopFormation::营;
    // Relies on the rising order. With limits 100, 300 and 500, a population of 200 gets the row
    // of 300 and is incomplete, 300 gets the same row as complete, and 600 falls back to the row
    // of 500, incomplete.
    auto row = std::ranges::find_if(DataList(), [popu](const TroopFormationCfgItem* item) { return item->Popu >= popu; });
    if (row == DataList().end()) --row;
    completeBattalion = (*row)->Popu == popu;
    return (*row)->Name;
}

}  // namespace Dorrik
