// Areas of a battle, and the officers that a player appoints in one.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

// The area list starts absent, not empty, so test it before reading.
struct AreaList {
    std::optional<std::vector<std::int32_t>> Area;
    std::int32_t CfgId{};
    std::int32_t PlayersCnt{};
    std::int32_t GameTime{};
    static void Members(auto& self, auto&& v) {
        v("Area", self.Area), v("CfgId", self.CfgId), v("PlayersCnt", self.PlayersCnt), v("GameTime", self.GameTime);
    }
};

// Appointments for one battle and preset. BattleId may be absent, while the numbers start at 0.
struct AppointInfo {
    std::int32_t CfgId{};
    std::optional<std::string> BattleId;
    std::int32_t PresetId{};
    // Present and empty from the start, so officers can be added at once. Being optional, it can
    // still become absent later.
    std::optional<platform::OrderedMap<std::int32_t, std::int32_t>> Officers{std::in_place};
    static void Members(auto& self, auto&& v) {
        v("CfgId", self.CfgId), v("BattleId", self.BattleId), v("PresetId", self.PresetId), v("Officers", self.Officers);
    }
};

}  // namespace Dorrik
