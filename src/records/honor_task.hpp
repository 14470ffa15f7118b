// A player's honours: points with the rewards collected for them, and medals with those that hang on the wall.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik::Profile {

struct HonorMedalInfo {
    std::int32_t Id{};
    std::int32_t Cnt{};

    HonorMedalInfo() = default;
    HonorMedalInfo(std::int32_t id, std::int32_t cnt) : Id(id), Cnt(cnt) {}
    static void Members(auto& self, auto&& v) { v("Id", self.Id), v("Cnt", self.Cnt); }
};

struct HonorTask {
    std::optional<platform::OrderedMap<std::int32_t, std::int32_t>> Task{std::in_place};  // progress of each task
    std::optional<std::vector<std::shared_ptr<HonorMedalInfo>>> Medals{std::in_place};
    std::int32_t Honor{};
    std::int64_t ReceiveMask{};                                                            // a bit for each reward level
    std::optional<platform::OrderedMap<std::int32_t, std::int32_t>> Shown{std::in_place};  // medal on the wall -> its quality

    // In that quality; 0 is any.
    bool IsMedalShown(std::int32_t cfgId, std::int32_t quality) const;
    bool ExistMedal(std::int32_t medalId) const { return GetMedalInfo(medalId) != nullptr; }
    // The stored medal itself, or null.
    std::shared_ptr<HonorMedalInfo> GetMedalInfo(std::int32_t medalId) const;
    std::shared_ptr<HonorMedalInfo> GetOrCreateMedalInfo(std::int32_t medalId);
    // Those that the player has, in the order of Medals.
    std::vector<std::shared_ptr<HonorMedalInfo>> GetShowedMedalWall() const;

    bool IsHonorRewardReceived(std::int32_t level) const;
    // Levels are 0 to 63; any other is an ArgumentOutOfRangeError.
    void SetHonorRewardReceived(std::int32_t level);
    void AddPoint(std::int32_t honorPoint) { Honor += honorPoint; }

    static void Members(auto& self, auto&& v) {
        v("Task", self.Task), v("Medals", self.Medals), v("Honor", self.Honor), v("ReceiveMask", self.ReceiveMask);
        v("Shown", self.Shown);
    }
};

}  // namespace Dorrik::Profile
