// The combat attributes of a unit, a facility or a weapon, and the rules of the bonuses that raise them.
#pragma once

#include <bit>
#include <cstdint>
#include <string>
#include <vector>

#include "enums/AttrAddId.hpp"
#include "enums/AttrID.hpp"
#include "enums/SkillAttrAddId.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

// What kind of unit it is: the number of its bit in masks of kinds.
struct UnitTag {
    static constexpr std::int32_t CityBase = 1;
    static constexpr std::int32_t DefenceFacility = 2;
    static constexpr std::int32_t ProductionFacility = 3;
    static constexpr std::int32_t ResourceFacility = 4;
    static constexpr std::int32_t OtherFacility = 5;
    static constexpr std::int32_t Infantry = 10;
    static constexpr std::int32_t ScoutCar = 11;
    static constexpr std::int32_t Tank = 12;
    static constexpr std::int32_t AntiTank = 13;
    static constexpr std::int32_t SiegeArtillery = 14;
    static constexpr std::int32_t Artillery = 15;
    static constexpr std::int32_t MaxTag = 32;  // tags are below

    static constexpr std::int32_t MaskAllFacility = 62;
    static constexpr std::int32_t MaskAll = -1;
};

// One number for each AttrID, 0 unless set.
class AttrWrapper {
public:
    using AttrMap = platform::OrderedMap<AttrID, float>;

    // In the order of the AttrID values, and nothing else: the class is worked on as one array.
    float ID_001{}, ID_002{}, ID_003{}, ID_004{}, ID_005{}, ID_006{}, ID_007{}, ID_008{}, ID_009{}, ID_010{}, ID_011{};
    float ID_012{}, ID_013{}, ID_014{}, ID_015{}, ID_016{}, ID_017{}, ID_018{}, ID_019{}, ID_020{}, ID_021{}, ID_022{};
    float ID_023{}, ID_024{}, ID_025{}, ID_026{}, ID_027{}, ID_028{}, ID_029{}, ID_030{}, ID_031{}, ID_032{}, ID_033{};
    float ID_034{}, ID_035{}, ID_036{}, ID_037{}, ID_038{}, ID_039{}, ID_040{}, ID_041{}, ID_042{}, ID_043{}, ID_044{};
    float ID_045{}, ID_046{}, ID_047{}, ID_048{}, ID_049{}, ID_050{}, ID_051{}, ID_052{}, ID_053{}, ID_054{}, ID_055{};
    float ID_056{}, ID_057{}, ID_058{}, ID_059{}, ID_060{};
    float ID_201{}, ID_202{}, ID_203{}, ID_204{}, ID_061{}, ID_062{}, ID_063{};

    AttrWrapper() = default;
    explicit AttrWrapper(const AttrMap& attrDic) { UpdateAttrByAttrDic(attrDic); }

    // Ids that don't exist are skipped here; for the next two they are an ArgumentOutOfRangeError.
    void UpdateAttrByAttrDic(const AttrMap& newAttr);
    void UpdateSpecifyAttr(AttrID attrID, float attrVal);
    float GetAttrVal(AttrID attrID) const;
    void UpdateAttr(const AttrWrapper& oriAttr) { *this = oriAttr; }
    AttrWrapper Clone() const { return *this; }

    // Attribute by attribute, tags and weapons too.
    AttrWrapper operator+(const AttrWrapper& other) const;
    AttrWrapper operator-(const AttrWrapper& other) const;
    AttrWrapper operator*(float factor) const;

    // An error where the unit tag is too large for masks.
    void Verify() const;

    float ViewRangeSqr() const { return ID_041 * ID_041; }
    // The number of weapon slots that are not closed by a negative id.
    std::int32_t WeaponMaximum() const;

    std::int32_t UnitTag() const { return Whole(ID_001); }
    float HP() const { return ID_004; }
    float Armor() const { return ID_005; }
    std::int32_t ArmorType() const { return Whole(ID_006); }
    std::int32_t NaviType() const { return Whole(ID_007); }
    float MoveSpeed() const { return ID_010; }
    float PlanePatrolSpeed() const { return ID_015; }
    float AttackPrepareTime() const { return ID_019; }
    float FireTimesPerAttack() const { return ID_021; }
    float FireInterval() const { return ID_022; }
    float BulletCntPerFire() const { return ID_023; }
    float BulletGravity() const { return ID_024; }
    float BulletAccuracyError() const { return ID_025; }
    float StationaryHitRate() const { return ID_026; }
    float MovingHitRate() const { return ID_027; }
    float Penetration() const { return ID_029; }
    float DamageToSoldier() const { return ID_030; }
    float DamageToTank() const { return ID_032; }
    float DamageToBuilding() const { return ID_033; }
    float DamageToShip() const { return ID_034; }
    float DamageToPlane() const { return ID_035; }
    float AtkRange() const { return ID_036; }
    float AttackRange() const { return ID_036; }
    float DamageRange() const { return ID_037; }
    float BulletMoveSpeed() const { return ID_038; }
    float ViewRange() const { return ID_041; }
    float FoodStorage() const { return ID_042; }
    float AmmoStorage() const { return ID_043; }
    float OilStorage() const { return ID_044; }
    float FoodConsume() const { return ID_045; }
    float AmmoConsume() const { return ID_046; }
    float OilConsume() const { return ID_047; }
    std::int32_t Weight() const { return Whole(ID_048); }
    std::int32_t CarryWeight() const { return Whole(ID_049); }
    std::int32_t CarryType() const { return Whole(ID_050); }
    std::int32_t NeedPopu() const { return Whole(ID_051); }
    std::int32_t ProvidePopu() const { return Whole(ID_052); }
    float ScoutRange() const { return ID_053; }
    float SonarRange() const { return ID_054; }
    float OxygenStorage() const { return ID_058; }
    float OxygenConsume() const { return ID_059; }
    float DamageToDeepWater() const { return ID_060; }
    float DamageToSubmarine() const { return ID_060; }
    std::int32_t MajorWeaponId() const { return Whole(ID_201); }
    std::int32_t MinorWeapon1() const { return Whole(ID_202); }
    std::int32_t MinorWeapon2() const { return Whole(ID_203); }
    std::int32_t MinorWeapon3() const { return Whole(ID_204); }
    float CityTerritoryAtkRangeAdd() const { return ID_061; }
    float CityTerritoryDamageAdd() const { return ID_062; }
    float CityTerritoryHpAdd() const { return ID_063; }

    std::string ToString() const;  // "ID_001 = 10,ID_002 = 0," and so on

private:
    static std::int32_t Whole(float value) { return platform::SaturatedInt32(value); }
};

// The bonuses by their names, and what they do.
class AttrAddIdAlias {
public:
    static constexpr AttrAddId DamageToAll = AttrAddId::ID_301;
    static constexpr AttrAddId DamageToSoldier = AttrAddId::ID_302;
    static constexpr AttrAddId DamageToArmor = AttrAddId::ID_303;
    static constexpr AttrAddId DamageToAircraft = AttrAddId::ID_304;
    static constexpr AttrAddId DamageToShip = AttrAddId::ID_305;
    static constexpr AttrAddId DamageToBuilding = AttrAddId::ID_306;
    static constexpr AttrAddId Penetration = AttrAddId::ID_307;
    static constexpr AttrAddId AreaDamage = AttrAddId::ID_308;
    static constexpr AttrAddId Hp = AttrAddId::ID_309;
    static constexpr AttrAddId DamageReduceAll = AttrAddId::ID_310;
    static constexpr AttrAddId DamageReduceSoldier = AttrAddId::ID_311;
    static constexpr AttrAddId DamageReduceArmor = AttrAddId::ID_312;
    static constexpr AttrAddId DamageReduceAircraft = AttrAddId::ID_313;
    static constexpr AttrAddId DamageReduceShip = AttrAddId::ID_314;
    static constexpr AttrAddId DamageReduceBuilding = AttrAddId::ID_315;
    static constexpr AttrAddId 移动速度 = AttrAddId::ID_316;
    static constexpr AttrAddId 所有移动速度提高比例 = AttrAddId::ID_316;
    static constexpr AttrAddId 脱离战斗移动速度提高比例 = AttrAddId::ID_317;
    static constexpr AttrAddId 战斗时移动速度提高比例 = AttrAddId::ID_318;
    static constexpr AttrAddId 视野提高比例 = AttrAddId::ID_319;
    static constexpr AttrAddId 射程提高比例 = AttrAddId::ID_320;
    static constexpr AttrAddId 所有补给消耗加成比例 = AttrAddId::ID_321;
    static constexpr AttrAddId 食物补给消耗加成比例 = AttrAddId::ID_322;
    static constexpr AttrAddId 弹药补给消耗加成比例 = AttrAddId::ID_323;
    static constexpr AttrAddId 燃油补给消耗加成比例 = AttrAddId::ID_324;
    static constexpr AttrAddId 所有补给上限加成比例 = AttrAddId::ID_325;
    static constexpr AttrAddId 食物补给上限加成比例 = AttrAddId::ID_326;
    static constexpr AttrAddId 弹药补给上限加成比例 = AttrAddId::ID_327;
    static constexpr AttrAddId 燃油补给上限加成比例 = AttrAddId::ID_328;
    static constexpr AttrAddId 载重提高比例 = AttrAddId::ID_329;
    static constexpr AttrAddId 士气立即提升 = AttrAddId::ID_330;
    static constexpr AttrAddId 装甲值提高比例 = AttrAddId::ID_331;
    static constexpr AttrAddId 占领速度提高 = AttrAddId::ID_332;
    static constexpr AttrAddId 提高对敌人战斗状态减速效果 = AttrAddId::ID_334;
    static constexpr AttrAddId 获取敌方单位一定比例补给 = AttrAddId::ID_335;
    static constexpr AttrAddId 军阶提高速度 = AttrAddId::ID_336;
    static constexpr AttrAddId 攻击状态准备时间减少比例 = AttrAddId::ID_337;
    static constexpr AttrAddId 氧气补给消耗加成比例 = AttrAddId::ID_338;
    static constexpr AttrAddId 氧气补给上限加成比例 = AttrAddId::ID_339;
    static constexpr AttrAddId 道路速度提高比例 = AttrAddId::ID_341;
    static constexpr AttrAddId 声呐探测范围提高比例 = AttrAddId::ID_342;
    static constexpr AttrAddId 舰载机作战时间提高 = AttrAddId::ID_343;
    static constexpr AttrAddId 被雷达探测出的概率减少比例 = AttrAddId::ID_344;
    static constexpr AttrAddId 潜艇预警范围 = AttrAddId::ID_345;
    static constexpr AttrAddId 升级和修理防御工事时间减少比例 = AttrAddId::ID_346;
    static constexpr AttrAddId 舰载机准备时间减少比例 = AttrAddId::ID_347;
    static constexpr AttrAddId 舰载机的数量增加 = AttrAddId::ID_348;
    static constexpr AttrAddId 对士兵攻击加成 = AttrAddId::ID_349;
    static constexpr AttrAddId 对装甲攻击加成 = AttrAddId::ID_350;
    static constexpr AttrAddId 对建筑攻击加成 = AttrAddId::ID_351;
    static constexpr AttrAddId 对舰船攻击加成 = AttrAddId::ID_352;
    static constexpr AttrAddId 对飞机攻击加成 = AttrAddId::ID_353;
    static constexpr AttrAddId 对潜艇攻击加成 = AttrAddId::ID_354;
    static constexpr AttrAddId 所有攻击加成 = AttrAddId::ID_355;
    static constexpr AttrAddId AtkAddToAll = AttrAddId::ID_355;
    static constexpr AttrAddId 射程提高固定值 = AttrAddId::ID_356;

    // For a bonus on something special the one on everything of that kind, which counts towards it too.
    static const platform::OrderedMap<AttrAddId, AttrAddId> DependencyDict;

    // Whether the bonus is a whole number to be added; the others are ratios.
    static bool IsIntAddValue(AttrAddId attrAddId);
    // Whether more of it is better for the unit.
    static bool IsPositiveSign(AttrAddId attrAddId);
    // The value, above 0 where it is good for the unit.
    static float SetPositiveSign(float value, AttrAddId attrAddId) { return IsPositiveSign(attrAddId) ? value : -value; }
    static bool IsPositiveValue(AttrAddId attrAddId, float value) { return SetPositiveSign(value, attrAddId) > 0; }
    // The attributes that the bonus raises: so far only the one on load capacity tells.
    static bool GetAttrAddIdRelatedAttrID(AttrAddId attrAddId, std::vector<AttrID>& attrID);

    // The same for a single bonus of an officer's skill.
    static bool IsIntAddValue(SkillAttrAddId attrAddId) { return IsIntAddValue(ToAttrAddId(attrAddId)); }
    static bool IsPositiveSign(SkillAttrAddId attrAddId) { return IsPositiveSign(ToAttrAddId(attrAddId)); }
    static float SetPositiveSign(float value, SkillAttrAddId attrAddId) { return SetPositiveSign(value, ToAttrAddId(attrAddId)); }

private:
    static AttrAddId ToAttrAddId(SkillAttrAddId flag) {
        if (flag == SkillAttrAddId::None) return AttrAddId::None;
        return static_cast<AttrAddId>(301 + std::countr_zero(static_cast<std::uint64_t>(flag)));
    }
};

}  // namespace Dorrik
