// Briefs of other players, of legions and of conversations, which the client keeps for a while (see CachedInfoPool).
//
// A server sends of a player or legion what it was asked for: whether it did stands before each such member, in a flag of the same
// name with "Assigned". Setting a member and setting its flag are two things.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "enums/BattleCountry.hpp"
#include "enums/OnlineState.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"
#include "platform/data/ulid.hpp"

namespace Dorrik {

// What briefs have in common: they take over later answers, and grow stale by age and use, on the device's clock.
template <class T, std::int32_t Limit>
class CachedInfo {
public:
    static constexpr std::int32_t HitCountLimit = Limit;

    // Uses since the last Update. Those who use the brief count them.
    std::int32_t HitCount = 0;

    // Takes over what the other carries, and is fresh again.
    void Update(const T& info);

    // Whether to ask the server again. One that was never updated doesn't age, and tells one query late that its uses ran out.
    bool Dirty();
    void SetDirty() { _dirty = true; }

private:
    std::int64_t _updateTime = 0;
    bool _dirty = false;
};

struct CachedPlayerInfo : CachedInfo<CachedPlayerInfo, 5> {
    std::int64_t PlayerId{};
    std::optional<std::string> UserAlias;
    std::optional<std::string> UserAvatar;
    ::Dorrik::OnlineState OnlineState{};
    bool LegionIdAssigned{};
    std::int64_t LegionId{};
    bool LegionTitleAssigned{};
    std::int32_t LegionTitle{};
    bool LegionNameAssigned{};
    std::optional<std::string> LegionName;
    bool LegionAvatarAssigned{};
    std::int32_t LegionAvatar{};
    bool SeasonContributionHonorAssigned{};
    std::int32_t SeasonContributionHonor{};
    bool TotalContributionHonorAssigned{};
    std::int32_t TotalContributionHonor{};
    bool CombatPowerAssigned{};
    std::optional<platform::OrderedMap<BattleCountry, std::int32_t>> CombatPower;
    bool LadderSeasonScoreAssigned{};
    std::int32_t LadderSeasonScore{};
    bool RegularSeasonScoreAssigned{};
    std::int32_t RegularSeasonScore{};
    bool RegularTotalScoreAssigned{};
    std::int32_t RegularTotalScore{};
    bool WarOrderScoreAssigned{};
    std::int32_t WarOrderScore{};
    bool MiniExpAssigned{};
    std::int32_t MiniExp{};

    // 0 for a country without one.
    std::int32_t GetCombatPower(BattleCountry country) const;
    // That of the player as a whole.
    std::int32_t DisplayCombatPower() const { return GetCombatPower(BattleCountry::None); }

    static void Members(auto& self, auto&& v) {
        v("PlayerId", self.PlayerId), v("UserAlias", self.UserAlias), v("UserAvatar", self.UserAvatar);
        v("OnlineState", self.OnlineState);
        v("LegionIdAssigned", self.LegionIdAssigned), v("LegionId", self.LegionId);
        v("LegionTitleAssigned", self.LegionTitleAssigned), v("LegionTitle", self.LegionTitle);
        v("LegionNameAssigned", self.LegionNameAssigned), v("LegionName", self.LegionName);
        v("LegionAvatarAssigned", self.LegionAvatarAssigned), v("LegionAvatar", self.LegionAvatar);
        v("SeasonContributionHonorAssigned", self.SeasonContributionHonorAssigned);
        v("SeasonContributionHonor", self.SeasonContributionHonor);
        v("TotalContributionHonorAssigned", self.TotalContributionHonorAssigned);
        v("TotalContributionHonor", self.TotalContributionHonor);
        v("CombatPowerAssigned", self.CombatPowerAssigned), v("CombatPower", self.CombatPower);
        v("LadderSeasonScoreAssigned", self.LadderSeasonScoreAssigned), v("LadderSeasonScore", self.LadderSeasonScore);
        v("RegularSeasonScoreAssigned", self.RegularSeasonScoreAssigned), v("RegularSeasonScore", self.RegularSeasonScore);
        v("RegularTotalScoreAssigned", self.RegularTotalScoreAssigned), v("RegularTotalScore", self.RegularTotalScore);
        v("WarOrderScoreAssigned", self.WarOrderScoreAssigned), v("WarOrderScore", self.WarOrderScore);
        v("MiniExpAssigned", self.MiniExpAssigned), v("MiniExp", self.MiniExp);
    }
};

class CachedLegionInfo : public CachedInfo<CachedLegionInfo, 5> {
public:
    std::int64_t LegionId{};
    std::optional<std::string> Name;
    std::int32_t Avatar{};
    bool Deleted{};
    bool DescAssigned{};
    std::optional<std::string> Desc;
    bool MemberCountAssigned{};
    std::int32_t MemberCount{};  // as long as the list of members, where that was sent
    bool TotalHonorAssigned{};
    std::int32_t TotalHonor{};
    bool SeasonHonorAssigned{};
    std::int32_t SeasonHonor{};
    bool JoinLimitAssigned{};
    std::int32_t JoinLimit{};
    bool JoinRankLimitAssigned{};
    std::int32_t JoinRankLimit{};
    bool CommanderIdAssigned{};
    std::int64_t CommanderId{};
    bool CommanderNameAssigned{};
    std::optional<std::string> CommanderName;
    bool MemberIdListAssigned{};
    std::optional<std::vector<std::int64_t>> MemberIdList;
    bool LeagueScoreAssigned{};
    std::int32_t LeagueScore{};
    bool LeaguePointAssigned{};
    std::int32_t LeaguePoint{};
    bool LeagueRankAssigned{};
    std::int32_t LeagueRank{};
    bool LegionRankAssigned{};
    std::int32_t LegionRank{};
    bool TotalWarOrderScoreAssigned{};
    std::int32_t TotalWarOrderScore{};

    static void Members(auto& self, auto&& v) {
        v("LegionId", self.LegionId), v("Name", self.Name), v("Avatar", self.Avatar), v("Deleted", self.Deleted);
        v("DescAssigned", self.DescAssigned), v("Desc", self.Desc);
        v("MemberCountAssigned", self.MemberCountAssigned), v("MemberCount", self.MemberCount);
        v("TotalHonorAssigned", self.TotalHonorAssigned), v("TotalHonor", self.TotalHonor);
        v("SeasonHonorAssigned", self.SeasonHonorAssigned), v("SeasonHonor", self.SeasonHonor);
        v("JoinLimitAssigned", self.JoinLimitAssigned), v("JoinLimit", self.JoinLimit);
        v("JoinRankLimitAssigned", self.JoinRankLimitAssigned), v("JoinRankLimit", self.JoinRankLimit);
        v("CommanderIdAssigned", self.CommanderIdAssigned), v("CommanderId", self.CommanderId);
        v("CommanderNameAssigned", self.CommanderNameAssigned), v("CommanderName", self.CommanderName);
        v("MemberIdListAssigned", self.MemberIdListAssigned), v("MemberIdList", self.MemberIdList);
        v("LeagueScoreAssigned", self.LeagueScoreAssigned), v("LeagueScore", self.LeagueScore);
        v("LeaguePointAssigned", self.LeaguePointAssigned), v("LeaguePoint", self.LeaguePoint);
        v("LeagueRankAssigned", self.LeagueRankAssigned), v("LeagueRank", self.LeagueRank);
        v("LegionRankAssigned", self.LegionRankAssigned), v("LegionRank", self.LegionRank);
        v("TotalWarOrderScoreAssigned", self.TotalWarOrderScoreAssigned), v("TotalWarOrderScore", self.TotalWarOrderScore);
    }

private:
    friend platform::MemberAccess;
    void OnDeserialized();
};

struct ConvMemberInfo {
    std::int64_t UserId{};
    std::int64_t JoinTime{};
    static constexpr bool IsValueStructure = true;
    static void Members(auto& self, auto&& v) { v("UserId", self.UserId), v("JoinTime", self.JoinTime); }
};

// A conversation is always sent whole.
struct CachedConvInfo : CachedInfo<CachedConvInfo, 10> {
    platform::Ulid ConvId;
    std::int64_t OwnerId{};
    std::optional<std::string> Name;
    std::optional<std::vector<ConvMemberInfo>> MemberInfoList;

    // In Unix seconds, as the id says.
    std::int64_t CreateAt() const { return ConvId.UnixMilliseconds() / 1000; }
    bool Contains(std::int64_t playerId) const;

    static void Members(auto& self, auto&& v) {
        v("ConvId", self.ConvId), v("OwnerId", self.OwnerId), v("Name", self.Name);
        v("CreateAt", self.CreateAt(), platform::NotLogged{}), v("MemberInfoList", self.MemberInfoList);
    }
};

}  // namespace Dorrik
