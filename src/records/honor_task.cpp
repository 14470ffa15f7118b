/*
 * Looks up and changes a player's medals and reward levels. Medals holds shared pointers, so a
 * medal handed out is the stored one, and null entries are passed over. Rewards are single bits of
 * ReceiveMask.
 */
#include "records/honor_task.hpp"

#include "platform/basics/errors.hpp"

namespace Dorrik::Profile {

namespace {

// Shifting a 64-bit value by a negative count or by 64 and more is undefined.
constexpr bool HasBit(std::int32_t level) { return level >= 0 && level < 64; }

}  // namespace

bool HonorTask::IsMedalShown(std::int32_t cfgId, std::int32_t quality) const {
    if (!Shown) return false;
    const auto found = Shown->find(cfgId);
    return found != Shown->end() && (quality == 0 || quality == found->second);
}

std::shared_ptr<HonorMedalInfo> HonorTask::GetMedalInfo(std::int32_t medalId) const {
    if (Medals)
        for (const auto& medal : *Medals)
            if (medal && medal->Id == medalId) return medal;
    return nullptr;
}

std::shared_ptr<HonorMedalInfo> HonorTask::GetOrCreateMedalInfo(std::int32_t medalId) {
    if (auto found = GetMedalInfo(medalId)) return found;
    // An absent list must exist before emplace_back.
    if (!Medals) Medals.emplace();
    return Medals->emplace_back(std::make_shared<HonorMedalInfo>(medalId, 0));
}

std::vector<std::shared_ptr<HonorMedalInfo>> HonorTask::GetShowedMedalWall() const {
    std::vector<std::shared_ptr<HonorMedalInfo>> wall;
    if (Medals)
        for (const auto& medal : *Medals)
            if (medal && IsMedalShown(medal->Id, 0)) wall.push_back(medal);
    return wall;
}

// A level out of range reads as not received here, while setting one throws. With a mask of 5,
// levels 0 and 2 are received.
bool HonorTask::IsHonorRewardReceived(std::int32_t level) const { return HasBit(level) && (ReceiveMask >> level & 1) != 0; }

void HonorTask::SetHonorRewardReceived(std::int32_t level) {
    if (!HasBit(level)) throw platform::ArgumentOutOfRangeError("level", level);
    ReceiveMask |= std::int64_t{1} << level;
}

}  // namespace Dorrik::Profile
