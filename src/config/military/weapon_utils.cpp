/*
 * Builds the ids of owned weapons from configured ones, draws weapons, levels and qualities at
 * random, and turns slots of weapons into chat text and back. The draws fit together by their
 * values: a drawn quality can select a configured weapon, and GenRandomCraftWeaponId adds a level
 * of that quality to it. Tables are fetched from CfgProvider::Installed() at each call, so nothing
 * from them is kept here.
 */
#include "config/military/weapon_utils.hpp"

#include <fmt/format.h>

#include <algorithm>

#include "config/core/cfg_provider.hpp"
#include "config/core/random_utils.hpp"
#include "config/military/weapon_crafting.hpp"
#include "config/military/weapons.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik {

WeaponUtils::Slots WeaponUtils::GenDefaultWeapons(const Slots& weaponCfgIdDic) {
    // Quality 1 and degree 1, so configured weapon 100001 becomes 100001110, unlocked.
    constexpr std::int32_t lowestLevel = 11;
    Slots weapons;
    weapons.reserve(weaponCfgIdDic.size());
    for (const auto& [slot, cfgId] : weaponCfgIdDic) weapons[slot] = cfgId < 1 ? cfgId : ToWeaponId(cfgId, lowestLevel);
    return weapons;
}

std::int32_t WeaponUtils::GenRandomOutputWeaponCfgId(BattleCountry country, const std::vector<std::int32_t>& unitVarieties,
                                                     std::int32_t quality) {
    const WeaponCfgData& weapons = *CfgProvider::Installed().WeaponCfgData;
    // A variety that is listed twice enters its weapons twice.
    std::vector<std::int32_t> ids;
    for (const std::int32_t variety : unitVarieties)
        for (const Weapon* weapon : weapons.GetWeapons(country, static_cast<UnitVariety>(variety)))
            if (weapon->Suit > 0 && weapon->Category == quality) ids.push_back(weapon->WeaponId);
    // The fallback ignores country, variety and quality.
    return ids.empty() ? NeedRow(weapons.GetDefaultWeapon()).WeaponId : RandomUtils::AvgRandomChoose(ids);
}
std::int32_t WeaponUtils::GenRandomOutputWeaponCfgId(BattleCountry country, UnitVariety unitVariety, std::int32_t quality) {
    // The braces make a list holding this one value, not a vector of that length.
    return GenRandomOutputWeaponCfgId(country, std::vector{static_cast<std::int32_t>(unitVariety)}, quality);
}

std::int32_t WeaponUtils::GenRandomCraftWeaponId(std::int32_t weaponCfgId, std::int32_t quality) {
    std::vector<std::int32_t> levels;
    std::vector<float> weights;
    // Levels and weights are filled in step, because the draw matches them by position.
    for (const auto& [level, weight] : CfgProvider::Installed().WeaponLevelAttrCfgData->GetCraftRandomFactor(quality)) {
        levels.push_back(level);
        weights.push_back(static_cast<float>(weight));
    }
    const auto chosen = RandomUtils::RandomChoose(levels, std::move(weights), 1, true);
    if (chosen.empty()) throw platform::Exception(fmt::format("武器:{}, 品质:{} 无法随机制造武器", weaponCfgId, quality));
    // Weapon 100001 with a drawn level of 32 gives 100001320.
    return ToWeaponId(weaponCfgId, chosen[0]);
}

std::int32_t WeaponUtils::GenGeneralWeaponRandomQuality(std::int32_t quality) {
    const GeneralWeaponCraftProbCfgData& table = *CfgProvider::Installed().GeneralWeaponCraftProbCfgData;
    const GeneralWeaponCraftProbCfgItem* row = table.GetOrDefault(quality);
    // A quality without a row comes back unchanged, with no draw.
    if (!row) return quality;
    // The weight at a position in Probs belongs to the quality of the table row at that position,
    // not to the quality of that number.
    const auto chosen = RandomUtils::RandomChoose(table.Qualities(), row->Probs, 1, true);
    return chosen.empty() ? 1 : std::max(chosen[0], 1);
}

std::string WeaponUtils::EncodeWeaponToChatHrefInfo(const std::optional<Slots>& weapons) {
    // No map gives "null" and an empty map gives empty text; both decode to an empty map, as
    // neither holds an '@'.
    if (!weapons) return "null";
    std::string text;
    for (const auto& [slot, weapon] : *weapons) text += fmt::format("{}{}@{}", text.empty() ? "" : "|", slot, weapon);
    return text;
}

WeaponUtils::Slots WeaponUtils::DecodeWeaponChatHrefInfo(std::string_view chatInfo) {
    Slots weapons;
    for (const std::string_view entry : platform::Split(chatInfo, '|')) {
        const auto parts = platform::Split(entry, '@');
        // Parts after the second are ignored.
        if (parts.size() < 2) continue;
        const auto slot = platform::ParseInteger<std::int32_t>(parts[0]);
        const auto weapon = platform::ParseInteger<std::int32_t>(parts[1]);
        // Tests whether both numbers could be read, not their values, so slot 0 passes. A repeated
        // slot keeps its last weapon.
        if (slot && weapon) weapons[*slot] = *weapon;
    }
    return weapons;
}

}  // namespace Dorrik
