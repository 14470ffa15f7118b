// Weapons as players own them: one number that says which weapon, how good it is and whether it is locked.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "enums/BattleCountry.hpp"
#include "enums/UnitVariety.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

// A weapon id is, in decimal digits, the id of the configured weapon, the quality, the degree, and 1 for a locked weapon:
// 100001321 is weapon 100001 of quality 3 and degree 2, locked. Quality and degree together are the level, 32.
class WeaponUtils {
public:
    static constexpr bool IsCfgId(std::int32_t id) { return id > 100000 && id < 999999; }
    static constexpr std::int32_t GetCfgId(std::int32_t weaponId) { return weaponId / 1000; }
    static constexpr std::int32_t GetLevel(std::int32_t weaponId) { return weaponId % 1000 / 10; }
    static constexpr std::int32_t GetQuality(std::int32_t weaponId) { return weaponId % 1000 / 100; }
    static constexpr std::int32_t GetDegree(std::int32_t weaponId) { return weaponId % 100 / 10; }
    // The degree, but 0 below the lowest level of a weapon.
    static constexpr std::int32_t GetRomanLev(std::int32_t weaponId) { return weaponId % 1000 < 110 ? 0 : GetDegree(weaponId); }
    static constexpr bool IsLock(std::int32_t weaponId) { return weaponId % 2 == 1; }
    // The configured weapon, the quality and the degree.
    static constexpr std::tuple<std::int32_t, std::int32_t, std::int32_t> DisperseId(std::int32_t weaponId) {
        return {GetCfgId(weaponId), GetQuality(weaponId), GetDegree(weaponId)};
    }
    static constexpr std::int32_t ToWeaponId(std::int32_t weaponCfgId, std::int32_t level) {
        return weaponCfgId * 1000 + level * 10;
    }
    // By their levels alone.
    static constexpr bool IsBetterWeapon(std::int32_t weaponId, std::int32_t comparedWeaponId) {
        return GetLevel(weaponId) > GetLevel(comparedWeaponId);
    }

    using Slots = platform::OrderedMap<std::int32_t, std::int32_t>;
    // The weapon of the lowest level for each slot's configured one. What is below 1 is no weapon, and stays.
    static Slots GenDefaultWeapons(const Slots& weaponCfgIdDic);

    // These draw from the installed configuration.

    // A configured weapon of that category for troops of a country and of these UnitVariety values, as recipes list them; the first
    // of all weapons where there is none.
    static std::int32_t GenRandomOutputWeaponCfgId(BattleCountry country, const std::vector<std::int32_t>& unitVarieties,
                                                   std::int32_t quality);
    static std::int32_t GenRandomOutputWeaponCfgId(BattleCountry country, UnitVariety unitVariety, std::int32_t quality);
    // A weapon id of any degree. An error for a quality without levels.
    static std::int32_t GenRandomCraftWeaponId(std::int32_t weaponCfgId, std::int32_t quality);
    // What comes out of a general recipe where this quality is asked for.
    static std::int32_t GenGeneralWeaponRandomQuality(std::int32_t quality);

    // The weapons in a link in the chat: "0@100001110|1@100002110", "null" for none. What can't be read is left out.
    static std::string EncodeWeaponToChatHrefInfo(const std::optional<Slots>& weapons);
    static Slots DecodeWeaponChatHrefInfo(std::string_view chatInfo);
};

}  // namespace Dorrik
