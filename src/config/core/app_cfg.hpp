// How the map shows things: scales, distances and camera settings, from the file "appCfg". Many lists have a value for each
// camera tilt; their getters take any tilt and keep to the ends of the list.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/texts/text_configuration.hpp"
#include "enums/TerrainName.hpp"
#include "enums/TroopFormation.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// The settings are public and may be read directly, but the getters add the checks, the clamping
// and the shared lists. LoadConfig must have run first: until then lists are none, plain numbers
// are 0 and the camera tilts are empty.
class AppCfg : public TextCfgData {
public:
    // A list or map that the file does not have is none; using it is a NullReferenceError.
    using Floats = std::optional<std::vector<float>>;
    // One list per key, a terrain, a type or a name, with the same rule that an absent map is
    // none.
    template <class Key>
    using FloatsBy = std::optional<platform::OrderedMap<Key, std::vector<float>>>;

    // Plain numbers and flags start at zero or false, so one that the file lacks cannot be told
    // from a real zero; only the optional settings can show that they are missing.
    float DefaultViewAngle{};
    float FaciUnifyScale{};
    // Each text is one tilt as a pair "x,y". Changing this field alone has no effect on the
    // getters, which use the pairs parsed by LoadConfig.
    std::optional<platform::OrderedMap<TerrainName, std::vector<std::string>>> CameraTiltArgs;
    std::optional<std::string> DebugWorldName;
    Floats FaciIconViewScale;
    // The keys are the plain names 营, 团, 旅, 师 and 军; a 加强 formation looks under its plain form, so
    // a key of its own would not be found.
    FloatsBy<std::string> ChipViewScale;
    // Type 0 should have a list, as it serves every type that has none.
    FloatsBy<std::int32_t> HudScreenOffset;
    float BfCameraFOV{};
    FloatsBy<TerrainName> BfCameraFarPlane;
    FloatsBy<TerrainName> BfCameraNearPlane;
    // Four numbers for a terrain, handed out in this order as x, y, z and w. Fewer throw when the
    // range is asked for, not while loading.
    FloatsBy<TerrainName> BfCameraMoveRange;
    bool IgnoreViewRange{};
    Floats MoveDest3DScaleParams;
    Floats MoveDestCircleScales;
    Floats ChipCombineDis;
    Floats ChipViewDis;
    Floats BombScales;
    Floats BulletScales;
    Floats PieceBulletScales;
    float ArrowStartOffset{};
    float ArrowStartOffsetMinDis{};
    // A pair as text, "x,y". LoadConfig throws if it has never been given, so it is optional in
    // type only.
    std::optional<std::string> ArrowScales;
    float ArrowExtraScaleInAir{};
    Floats EfxExplodeScales;
    Floats FireRecoilFactors;
    Floats StereoArrowWidths;
    Floats MusterScales;
    float MovePathDelay{};
    std::int32_t WhiteBoundaryHideCamTilt{};
    float WhiteBoundaryUpdateDelay{};
    Floats WhiteBoundaryShowDistance;
    float CameraMoveMinValidOffset{};
    // Not among the Members, so a key of this name in the file is not read. It changes only with
    // LoadConfig.
    platform::Vec2 ArrowScalesVec;  // from ArrowScales
    float DragCameraMoveSpeedScale{};
    float RegionNameScaleInTopView{};
    Floats SelectTroopCombineDis;
    float ArmyExplodeRandomRange{};
    float NavyExplodeRandomRange{};
    float AirExplodeRandomRange{};
    // The four lists of rates have no getter here; whoever reads them must deal with a missing
    // list and with the index alone.
    Floats InfantryExplodeRandomRangeRate;
    Floats ArmyExplodeRandomRangeRate;
    Floats NavyExplodeRandomRangeRate;
    Floats AirExplodeRandomRangeRate;
    float StraightFireThreshold{};
    // These too are read without a getter, so neither clamping nor the check for none is done for
    // the reader.
    Floats InfantryFireEffectScales;
    Floats FieldPieceFireEffectScales;
    Floats TankFireEffectScales;
    Floats ShipFireEffectScales;
    float DefaultShadowDistance{};
    float ExhibitionShadowDistance{};
    Floats BattleFieldShadowDistance;
    Floats CityIconIndividuationScales;
    // In the same unit as the argument of GetTroopRuntimeLodIndex. A list of n shares makes n + 1
    // levels, from 0 to n.
    Floats TroopRuntimeLodPercentage;
    Floats LandMarkScales;

    std::optional<std::string> ConfigFileName() const override { return "appCfg"; }
    // Keys that the text does not have keep their values.
    void LoadConfig(const std::optional<std::string>& cfgDataContent) override;

    // These three take the settings of 新手场景 for a terrain that has none of its own.
    const std::vector<platform::Vec2>& GetCameraTiltArgs(TerrainName terrain) const;
    // The whole list is returned, not the value for a tilt, so the caller has to keep its index
    // within the size. The reference points into this object and should not be kept across a
    // LoadConfig.
    const std::vector<float>& BfCameraFarPlanes(TerrainName terrain) const;
    const std::vector<float>& BfCameraNearPlanes(TerrainName terrain) const;

    // Counts the tilts of 新手场景 for a terrain without its own, just as the getters below choose
    // them, so indexes below this count fit them.
    std::int32_t CameraTiltArgsCount(TerrainName terrain) const;
    // The pair of a tilt as x and y, with z at 0. The index is clamped, so -1 gives the first
    // tilt; the y is what GetNearestCameraTiltIndex compares with its offset.
    platform::Vec3 GetCameraTiltCfg(std::int32_t cameraParamIndex, TerrainName terrainName) const;
    // The tilt whose offset is nearest, the lower one of two.
    std::int32_t GetNearestCameraTiltIndex(float offset, TerrainName terrainName) const;
    // False and zeros for a terrain without a range.
    bool TryGetBattlefieldCameraMoveRange(TerrainName terrainName, platform::Vec4& result) const;

    // Unlike terrains and types, formations share no list: one whose name is missing is a
    // KeyNotFoundError.
    float GetChipViewScale(std::int32_t cameraTilt, TroopFormation tfor) const;
    // Types without a list share that of type 0.
    float GetHudScreenOffset(std::int32_t typeId, std::int32_t cameraTilt) const;
    // 0 for the finest level of detail, which troops have that cover much of the screen.
    std::int32_t GetTroopRuntimeLodIndex(float screenPercent) const;

    // This getter and those after it work alike. With the values 1, 2 and 4, tilt 1 gives 2 and
    // tilt 9 gives 4. A missing list is a NullReferenceError, an empty one an
    // IndexOutOfRangeError.
    float GetFaciIconViewScale(std::int32_t tilt) const { return ByTilt(FaciIconViewScale, tilt); }
    float GetEfxExplodeScale(std::int32_t tilt) const { return ByTilt(EfxExplodeScales, tilt); }
    float GetFireRecoilFactor(std::int32_t tilt) const { return ByTilt(FireRecoilFactors, tilt); }
    float GetStereoArrowWidth(std::int32_t tilt) const { return ByTilt(StereoArrowWidths, tilt); }
    float GetMusterScale(std::int32_t tilt) const { return ByTilt(MusterScales, tilt); }
    float GetWhiteBoundaryShowDistance(std::int32_t tilt) const { return ByTilt(WhiteBoundaryShowDistance, tilt); }
    float GetBombScale(std::int32_t tilt) const { return ByTilt(BombScales, tilt); }
    float GetMoveDest3DScale(std::int32_t tilt) const { return ByTilt(MoveDest3DScaleParams, tilt); }
    float GetMoveDestCircleScale(std::int32_t tilt) const { return ByTilt(MoveDestCircleScales, tilt); }
    float GetChipCombineDis(std::int32_t tilt) const { return ByTilt(ChipCombineDis, tilt); }
    float GetChipViewDis(std::int32_t tilt) const { return ByTilt(ChipViewDis, tilt); }
    float GetBulletScale(std::int32_t tilt) const { return ByTilt(BulletScales, tilt); }
    float GetPieceBulletScale(std::int32_t tilt) const { return ByTilt(PieceBulletScales, tilt); }
    float GetSelectTroopCombineDis(std::int32_t tilt) const { return ByTilt(SelectTroopCombineDis, tilt); }
    float GetLandMarkScale(std::int32_t tilt) const { return ByTilt(LandMarkScales, tilt); }

    // The texts are the keys in the file, and loading goes through this list: a new field that is
    // not added here keeps its initial value without any error. The two parsed results,
    // ArrowScalesVec and _cameraTiltArgs, are left out on purpose, since LoadConfig derives them
    // from other fields.
    static void Members(auto& self, auto&& v) {
        v("DefaultViewAngle", self.DefaultViewAngle), v("FaciUnifyScale", self.FaciUnifyScale);
        v("CameraTiltArgs", self.CameraTiltArgs), v("DebugWorldName", self.DebugWorldName);
        v("FaciIconViewScale", self.FaciIconViewScale), v("ChipViewScale", self.ChipViewScale);
        v("HudScreenOffset", self.HudScreenOffset), v("BfCameraFOV", self.BfCameraFOV);
        v("BfCameraFarPlane", self.BfCameraFarPlane), v("BfCameraNearPlane", self.BfCameraNearPlane);
        v("BfCameraMoveRange", self.BfCameraMoveRange), v("IgnoreViewRange", self.IgnoreViewRange);
        v("MoveDest3DScaleParams", self.MoveDest3DScaleParams), v("MoveDestCircleScales", self.MoveDestCircleScales);
        v("ChipCombineDis", self.ChipCombineDis), v("ChipViewDis", self.ChipViewDis), v("BombScales", self.BombScales);
        v("BulletScales", self.BulletScales), v("PieceBulletScales", self.PieceBulletScales);
        v("ArrowStartOffset", self.ArrowStartOffset), v("ArrowStartOffsetMinDis", self.ArrowStartOffsetMinDis);
        v("ArrowScales", self.ArrowScales), v("ArrowExtraScaleInAir", self.ArrowExtraScaleInAir);
        v("EfxExplodeScales", self.EfxExplodeScales), v("FireRecoilFactors", self.FireRecoilFactors);
        v("StereoArrowWidths", self.StereoArrowWidths), v("MusterScales", self.MusterScales);
        v("MovePathDelay", self.MovePathDelay), v("WhiteBoundaryHideCamTilt", self.WhiteBoundaryHideCamTilt);
        v("WhiteBoundaryUpdateDelay", self.WhiteBoundaryUpdateDelay);
        v("WhiteBoundaryShowDistance", self.WhiteBoundaryShowDistance);
        v("CameraMoveMinValidOffset", self.CameraMoveMinValidOffset);
        v("DragCameraMoveSpeedScale", self.DragCameraMoveSpeedScale);
        v("RegionNameScaleInTopView", self.RegionNameScaleInTopView), v("SelectTroopCombineDis", self.SelectTroopCombineDis);
        v("ArmyExplodeRandomRange", self.ArmyExplodeRandomRange), v("NavyExplodeRandomRange", self.NavyExplodeRandomRange);
        v("AirExplodeRandomRange", self.AirExplodeRandomRange);
        v("InfantryExplodeRandomRangeRate", self.InfantryExplodeRandomRangeRate);
        v("ArmyExplodeRandomRangeRate", self.ArmyExplodeRandomRangeRate);
        v("NavyExplodeRandomRangeRate", self.NavyExplodeRandomRangeRate);
        v("AirExplodeRandomRangeRate", self.AirExplodeRandomRangeRate);
        v("StraightFireThreshold", self.StraightFireThreshold), v("InfantryFireEffectScales", self.InfantryFireEffectScales);
        v("FieldPieceFireEffectScales", self.FieldPieceFireEffectScales);
        v("TankFireEffectScales", self.TankFireEffectScales), v("ShipFireEffectScales", self.ShipFireEffectScales);
        v("DefaultShadowDistance", self.DefaultShadowDistance), v("ExhibitionShadowDistance", self.ExhibitionShadowDistance);
        v("BattleFieldShadowDistance", self.BattleFieldShadowDistance);
        v("CityIconIndividuationScales", self.CityIconIndividuationScales);
        v("TroopRuntimeLodPercentage", self.TroopRuntimeLodPercentage), v("LandMarkScales", self.LandMarkScales);
    }

protected:
    // Empty, because LoadConfig is overridden as a whole and fills the fields through Members.
    void Load(const platform::Value&) override {}

private:
    // Takes the optional itself, so that the check for a missing list is made in one place for all
    // the getters above.
    static float ByTilt(const Floats& list, std::int32_t tilt);
    static platform::Vec2 ParseVector2(const std::string& str);

    // Built anew by each LoadConfig. A terrain listed without texts gets an empty entry here,
    // which counts as its own: it does not fall back to 新手场景, and asking for one of its tilts
    // throws.
    platform::OrderedMap<TerrainName, std::vector<platform::Vec2>> _cameraTiltArgs;
};

}  // namespace Dorrik
