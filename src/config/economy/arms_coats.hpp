// Coats of troops: where they come from, what they cost and add.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/unit_attributes.hpp"
#include "config/military/attribute_addition.hpp"
#include "enums/ArmsCoatTimeLimitType.hpp"
#include "enums/ArmsQuality.hpp"
#include "platform/device/time_zones.hpp"

namespace Dorrik {

struct Weapon;

struct ArmsCoatCfgItem : Row<ArmsCoatCfgItem> {
    std::int32_t Id{};
    std::int32_t Category{};  // 1 for sale, 3 of a season, 6 of an activity
    std::string GainWay;      // "ArmsCoatLotteryObtain", "BattlePassObtain_7" with a season, or something else
    std::int32_t Quality{};
    std::string MatName;  // the material that paints it
    std::int32_t Suit{};  // the troop type that wears it
    bool Open{};
    std::vector<AttributeAddition> AttrAddition;
    std::vector<ArmsCoatTimeLimitType> TimeTypes;
    std::string PriceType;               // a resource id
    std::vector<std::int32_t> PriceArr;  // by ArmsCoatTimeLimitType, from 1
    std::int32_t Weight{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("category", self.Category), v("gainWay", self.GainWay), v("quality", self.Quality);
        v("matName", self.MatName), v("suit", self.Suit), v("open", self.Open), v("attrAddition", self.AttrAddition);
        v("timeTypes", self.TimeTypes), v("priceType", self.PriceType), v("priceArr", self.PriceArr), v("weight", self.Weight);
    }

    static constexpr std::int32_t DefaultQuality = 2;
    // For an attribute the bonus that raises it.
    static const platform::OrderedMap<AttrID, AttrAddId> AttrId2AttrAddId;

    std::int32_t SuitForSeasonId = 0;  // the season whose battle pass has it; 0 for other coats

    // Null for a time limit that is not on sale.
    const ResAmount* GetPrice(ArmsCoatTimeLimitType timeLimitType) const;

    bool IsSuitForUnit(std::int32_t unitTypeId) const { return unitTypeId == Suit; }
    bool IsSeasonCoat() const { return Category == 3; }
    bool IsActivityCoat() const { return Category == 6; }
    // `errorCategory` tells that it is no coat of a season at all.
    bool IsSuitForSeason(std::int32_t seasonId, bool& errorCategory) const;
    // Whether the lottery that is open at this time, in seconds, has it. In the installed configuration.
    bool IsSuitForActivity(std::int64_t now, platform::TimeZone timeZone) const;

    // Above 0 where it is good for the unit; 0 for what the coat doesn't raise.
    float GetAttrAddition(AttrAddId attrAddId) const;
    float GetAttrAddition(AttrID attrID) const;
    // Together with the bonus on everything of that kind.
    float GetAttrAdditionWithDependency(AttrAddId attrAddId) const;

    void PostInit();

private:
    std::vector<ResAmount> _prices;
};

struct ArmsCoatCfgData : MapTable<ArmsCoatCfgItem> {
    std::int32_t TotalProb = 0;                                       // of all weights
    platform::OrderedMap<std::int32_t, std::int32_t> RandomProbDict;  // weights by id, where there is one

    // The coats that units wear from the start are not in the table.
    bool IsDefaultCoat(std::int32_t coatId) const { return !GetOrDefault(coatId); }
    bool IsSaleCoat(std::int32_t coatId) const { return IsSaleCoatByCategory(CategoryOf(coatId)); }
    static bool IsSaleCoatByCategory(std::int32_t categoryId) { return categoryId == 1; }
    std::vector<ArmsCoatCfgItem*> GetSuitableCoatList(std::int32_t armsId) const;
    bool IsSameTypeCoat(std::int32_t coatId, std::int32_t otherCoatId) const {
        return CategoryOf(coatId) == CategoryOf(otherCoatId);
    }

    // "TZ_0_7" stands for any coat, for 7 days. The roll is below the total; anything else is a NotImplementedError.
    std::int32_t GetTotalProb(const std::string& randomCoatId) const;
    std::string GenRandomResId(const std::string& randomCoatId, std::int32_t randomProb) const;

    void PostInit();

private:
    std::int32_t CategoryOf(std::int32_t coatId) const;
};

// The same for a coat that may be null, which adds nothing.
class ArmsCoatCfgItemUtils {
public:
    static float GetAttrAdditionOrDefault(const ArmsCoatCfgItem* coatCfgItem, AttrAddId attrAddId, bool withDependency);
    static float GetAttrAdditionOrDefault(const ArmsCoatCfgItem* coatCfgItem, AttrID attrAdd);
};

// The damage of a weapon with its level, the level of the unit and its coat, as the installed configuration has them.
class AttrWrapperUtils {
public:
    // Attacks on soldiers, armour, aircraft, ships, buildings and submarines.
    static constexpr std::array DamageBonusList{AttrID::ID_030, AttrID::ID_032, AttrID::ID_035,
                                                AttrID::ID_034, AttrID::ID_033, AttrID::ID_060};

    static AttrWrapper SetDamageBonus(const AttrWrapper& attrWrapper, float rate);
    // Only what the coat adds, and `appendAdd` as a share of the damage without it.
    static AttrWrapper SetDamageBonusWithCoat(const AttrWrapper& attrWrapper, std::int32_t coatId, float appendAdd);

    // With the level that is in the weapon's id.
    static AttrWrapper SetDamageBonus(const Weapon& weapon, std::int32_t weaponId);
    // All at once: `baseWrapper` has the weapon's level, `displayWrapper` the unit's too, and `addWrapper` is what the coat adds.
    static void SetDamageBonus(const Weapon& weapon, std::int32_t weaponId, ArmsQuality quality, std::int32_t armsLev,
                               std::int32_t coatId, float appendAdd, AttrWrapper& baseWrapper, AttrWrapper& displayWrapper,
                               AttrWrapper& addWrapper);
};

}  // namespace Dorrik
