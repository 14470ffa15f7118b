/*
 * Decides where coats are available, what they cost and add, and how weapon damage grows with
 * weapon level, unit level and coat. PostInit of a row turns its raw price and origin into members
 * for the lookups, while PostInit of the table sums the weights that GetTotalProb reports and
 * GenRandomResId walks through. Damage goes through one helper that rescales the attributes of
 * DamageBonusList, with coat bonuses found by way of the map from attribute to bonus id.
 * Lotteries, coats and level bonuses are read from the installed configuration on each call, so
 * that has to be in place first.
 */
#include "config/economy/arms_coats.hpp"

#include <fmt/format.h>

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/core/row_search.hpp"
#include "config/economy/lotteries.hpp"
#include "config/military/arms_basics.hpp"
#include "config/military/weapon_utils.hpp"
#include "config/military/weapons.hpp"

namespace Dorrik {

namespace {

// The last underscore belongs to the prefix, so cutting it off "TZ_0_7" leaves just "7".
constexpr std::string_view anyCoat = "TZ_0_";

// Takes the wrapper by value, so the caller's attributes stay as they are. The factor is asked for
// each attribute id, which lets one caller use a fixed rate and another a bonus of its own for
// each attribute.
template <class Factor>
AttrWrapper ScaleDamage(AttrWrapper attributes, Factor factorOf) {
    for (const AttrID id : AttrWrapperUtils::DamageBonusList)
        attributes.UpdateSpecifyAttr(id, attributes.GetAttrVal(id) * factorOf(id));
    return attributes;
}

}  // namespace

// An attribute without an entry here is looked up as AttrAddId::None. Each id in DamageBonusList
// needs an entry, or a coat's own bonus for that kind of attack would not reach the damage.
const platform::OrderedMap<AttrID, AttrAddId> ArmsCoatCfgItem::AttrId2AttrAddId{
    {AttrID::ID_004, AttrAddId::ID_309}, {AttrID::ID_005, AttrAddId::ID_331}, {AttrID::ID_010, AttrAddId::ID_316},
    {AttrID::ID_029, AttrAddId::ID_307}, {AttrID::ID_036, AttrAddId::ID_320}, {AttrID::ID_037, AttrAddId::ID_308},
    {AttrID::ID_041, AttrAddId::ID_319}, {AttrID::ID_042, AttrAddId::ID_326}, {AttrID::ID_043, AttrAddId::ID_327},
    {AttrID::ID_044, AttrAddId::ID_328}, {AttrID::ID_058, AttrAddId::ID_339}, {AttrID::ID_045, AttrAddId::ID_322},
    {AttrID::ID_046, AttrAddId::ID_323}, {AttrID::ID_047, AttrAddId::ID_324}, {AttrID::ID_059, AttrAddId::ID_338},
    {AttrID::ID_049, AttrAddId::ID_329}, {AttrID::ID_030, AttrAddId::ID_349}, {AttrID::ID_032, AttrAddId::ID_350},
    {AttrID::ID_033, AttrAddId::ID_351}, {AttrID::ID_034, AttrAddId::ID_352}, {AttrID::ID_035, AttrAddId::ID_353},
    {AttrID::ID_060, AttrAddId::ID_354}, {AttrID::ID_053, AttrAddId::ID_333}};

void ArmsCoatCfgItem::PostInit() {
    // "BattlePassObtain_7" gives season 7. Text that is no number gives 0, the same as for coats
    // without a season.
    if (GainWay.starts_with("BattlePassObtain_"))
        SuitForSeasonId = platform::ParseInteger<std::int32_t>(platform::Split(GainWay, '_')[1]).value_or(0);
    // Without a price type the list stays empty, and GetPrice then returns null for each time
    // limit.
    if (!PriceType.empty())
        for (const std::int32_t amount : PriceArr) _prices.emplace_back(PriceType, amount);
}

const ResAmount* ArmsCoatCfgItem::GetPrice(ArmsCoatTimeLimitType timeLimitType) const {
    // Time limits count from 1. A limit of 0 wraps round to the largest index, so the one
    // comparison below turns it away together with limits past the end. With three prices, limit 3
    // gives index 2 and limit 4 gives null.
    const auto index = static_cast<std::size_t>(timeLimitType) - 1;
    return index < _prices.size() ? &_prices[index] : nullptr;
}

bool ArmsCoatCfgItem::IsSuitForSeason(std::int32_t seasonId, bool& errorCategory) const {
    // The two answers come from different members: the flag from Category, the result from the
    // season number in GainWay.
    errorCategory = !IsSeasonCoat();
    return seasonId == SuitForSeasonId;
}

bool ArmsCoatCfgItem::IsSuitForActivity(std::int64_t now, platform::TimeZone timeZone) const {
    if (GainWay != "ArmsCoatLotteryObtain") return false;
    const auto& lottery = *CfgProvider::Installed().ArmsCoatLotteryCfgData;
    const ActivityCfgItem* open = lottery.CheckActivityCfgItem(now, timeZone);
    const auto activities = lottery.CoatActIds.find(Id);
    if (!open || activities == lottery.CoatActIds.end()) return false;
    // An entry of 0 suits whichever activity is open, but one must be open even then.
    return activities->second.contains(open->Id) || activities->second.contains(0);
}

float ArmsCoatCfgItem::GetAttrAddition(AttrAddId attrAddId) const {
    const auto found = std::ranges::find(AttrAddition, attrAddId, &AttributeAddition::Id);
    return found == AttrAddition.end() ? 0 : AttrAddIdAlias::SetPositiveSign(found->BaseAttr, attrAddId);
}

float ArmsCoatCfgItem::GetAttrAddition(AttrID attrID) const {
    const auto bonus = AttrId2AttrAddId.find(attrID);
    return GetAttrAddition(bonus == AttrId2AttrAddId.end() ? AttrAddId::None : bonus->second);
}

// Adds up each entry with the id itself or with the general id it depends on, whereas
// GetAttrAddition stops at the first match. Entries that count as 0.1 and 0.05 give 0.15. The sign
// is set by the entry's own id, not by the one asked for.
float ArmsCoatCfgItem::GetAttrAdditionWithDependency(AttrAddId attrAddId) const {
    const auto found = AttrAddIdAlias::DependencyDict.find(attrAddId);
    const AttrAddId general = found == AttrAddIdAlias::DependencyDict.end() ? AttrAddId::None : found->second;
    float sum = 0;
    for (const AttributeAddition& bonus : AttrAddition)
        if (bonus.Id == attrAddId || bonus.Id == general) sum += AttrAddIdAlias::SetPositiveSign(bonus.BaseAttr, bonus.Id);
    return sum;
}

void ArmsCoatCfgData::PostInit() {
    for (const ArmsCoatCfgItem* coat : DataList()) {
        TotalProb += coat->Weight;
        // Coats without weight stay out of the dictionary; they can't be drawn either.
        if (coat->Weight > 0) RandomProbDict[coat->Id] = coat->Weight;
    }
}

std::int32_t ArmsCoatCfgData::CategoryOf(std::int32_t coatId) const {
    const ArmsCoatCfgItem* coat = GetOrDefault(coatId);
    return coat ? coat->Category : 0;
}

std::vector<ArmsCoatCfgItem*> ArmsCoatCfgData::GetSuitableCoatList(std::int32_t armsId) const {
    return AllRows(DataList(), [armsId](const ArmsCoatCfgItem& coat) { return coat.IsSuitForUnit(armsId); });
}

std::int32_t ArmsCoatCfgData::GetTotalProb(const std::string& randomCoatId) const {
    if (randomCoatId.starts_with(anyCoat)) return TotalProb;
    throw platform::NotImplementedError(fmt::format("coatId:{} 没实现", randomCoatId));
}

// Walks the coats in table order and takes each weight off the roll until it falls within one.
// With weights 10, 0 and 30 a roll of 25 becomes 15, passes the coat of weight 0 and lands on the
// third. If that has id 3, "TZ_0_7" turns into "TZ_3_7".
std::string ArmsCoatCfgData::GenRandomResId(const std::string& randomCoatId, std::int32_t randomProb) const {
    for (const ArmsCoatCfgItem* coat : DataList()) {
        if (randomProb < coat->Weight) {
            const bool hasLimit = randomCoatId.starts_with(anyCoat);
            return fmt::format("TZ_{}{}", coat->Id, hasLimit ? "_" + randomCoatId.substr(anyCoat.size()) : "");
        }
        randomProb -= coat->Weight;
    }
    // Reached when the roll is not below the sum of the weights. The number in the message is what
    // remains after the subtractions.
    throw platform::NotImplementedError(fmt::format("randomProb:{}数值 超过所有的可用数据", randomProb));
}

float ArmsCoatCfgItemUtils::GetAttrAdditionOrDefault(const ArmsCoatCfgItem* coatCfgItem, AttrAddId attrAddId,
                                                     bool withDependency) {
    if (!coatCfgItem) return 0;
    return withDependency ? coatCfgItem->GetAttrAdditionWithDependency(attrAddId) : coatCfgItem->GetAttrAddition(attrAddId);
}
float ArmsCoatCfgItemUtils::GetAttrAdditionOrDefault(const ArmsCoatCfgItem* coatCfgItem, AttrID attrAdd) {
    return coatCfgItem ? coatCfgItem->GetAttrAddition(attrAdd) : 0;
}

AttrWrapper AttrWrapperUtils::SetDamageBonus(const AttrWrapper& attrWrapper, float rate) {
    return ScaleDamage(attrWrapper, [rate](AttrID) { return rate; });
}

AttrWrapper AttrWrapperUtils::SetDamageBonusWithCoat(const AttrWrapper& attrWrapper, std::int32_t coatId, float appendAdd) {
    const ArmsCoatCfgItem* coat = CfgProvider::Installed().ArmsCoatCfgData->GetOrDefault(coatId);
    // The bonus on everything is read once here, because the lookup for each attribute below finds
    // only that attribute's own bonus. With 0.1 on everything, 0.05 appended and 0.2 of its own,
    // the factor is 0.35. There is no 1 in it, so 100 damage gives the 35 that come on top.
    const float onAll = ArmsCoatCfgItemUtils::GetAttrAdditionOrDefault(coat, AttrAddIdAlias::AtkAddToAll, false) + appendAdd;
    return ScaleDamage(attrWrapper, [&](AttrID id) { return onAll + ArmsCoatCfgItemUtils::GetAttrAdditionOrDefault(coat, id); });
}

AttrWrapper AttrWrapperUtils::SetDamageBonus(const Weapon& weapon, std::int32_t weaponId) {
    const auto& levels = *CfgProvider::Installed().WeaponLevelAttrCfgData;
    // The 1 keeps the weapon's own damage in the result: a bonus rate of 0.2 scales by 1.2.
    return SetDamageBonus(weapon.Attr, 1 + levels.GetDamageBonusRate(WeaponUtils::GetLevel(weaponId)));
}

void AttrWrapperUtils::SetDamageBonus(const Weapon& weapon, std::int32_t weaponId, ArmsQuality quality, std::int32_t armsLev,
                                      std::int32_t coatId, float appendAdd, AttrWrapper& baseWrapper, AttrWrapper& displayWrapper,
                                      AttrWrapper& addWrapper) {
    // Has to come first, since both other results start from it. The coat's share is taken from
    // this damage and not from `displayWrapper`, so the unit's level doesn't multiply it.
    baseWrapper = SetDamageBonus(weapon, weaponId);
    const float rate = CfgProvider::Installed().ArmsMiscCfgData->GetArmsAddition(quality, armsLev);
    displayWrapper = baseWrapper + SetDamageBonus(baseWrapper, rate);
    addWrapper = SetDamageBonusWithCoat(baseWrapper, coatId, appendAdd);
}

}  // namespace Dorrik
