#include "records/battle_stats.hpp"

#include <cmath>

#include "platform/basics/text.hpp"
#include "records/members_of_both.hpp"

namespace Dorrik {

using Stats = std::shared_ptr<GameModelStatsData>;

std::int32_t GameModelStatsData::AveKill() const {
    // MaxKillCnt serves as a total here: 7 over 2 battles is 3.5 and gives 3.
    return platform::SaturatedInt32(std::floor(Average(static_cast<float>(MaxKillCnt))));
}
std::int32_t GameModelStatsData::AveLose() const {
    return platform::SaturatedInt32(std::floor(Average(static_cast<float>(LoseCnt))));
}

void GameModelStatsData::AddUseCountryCount(BattleCountry country) {
    switch (country) {
        case BattleCountry::DG: ++UseCountryDGCnt; break;
        case BattleCountry::MG: ++UseCountryMGCnt; break;
        case BattleCountry::SL: ++UseCountrySLCnt; break;
        default: break;
    }
}

BattleCountry GameModelStatsData::GetMostUsedCountry() const {
    const std::int32_t dg = UseCountryDGCnt, mg = UseCountryMGCnt, sl = UseCountrySLCnt;
    // Each comparison is strict, so 3, 3 and 1 give None, as do three zeros.
    if (dg > mg && dg > sl) return BattleCountry::DG;
    if (mg > dg && mg > sl) return BattleCountry::MG;
    if (sl > dg && sl > mg) return BattleCountry::SL;
    return BattleCountry::None;
}

GameModelStatsData GameModelStatsData::operator+(const GameModelStatsData& other) const {
    GameModelStatsData sum = *this;
    // The sum walks the member list, so a new numeric member is added once Members names it.
    // GameMode is no number, so it is skipped and then cleared.
    ForEachMemberOfBoth(sum, other, []<class M>(std::string_view, M& total, const M& value) {
        if constexpr (std::is_arithmetic_v<M>) total += value;
    });
    sum.GameMode = {};
    return sum;
}

Stats BattleStats::Find(GameMode gameMode) const {
    if (GameModeStatsDatas)
        for (const Stats& stats : *GameModeStatsDatas)
            if (stats && stats->GameMode == gameMode) return stats;
    return nullptr;
}

template <class Wanted>
Stats BattleStats::Sum(const Wanted& isWanted) const {
    // A single match is returned as it is. From the second on, each addition makes a new record,
    // so stored ones keep their values: a, then a + b, then that sum + c.
    Stats sum;
    if (GameModeStatsDatas)
        for (const Stats& stats : *GameModeStatsDatas)
            if (stats && isWanted(stats->GameMode)) sum = sum ? std::make_shared<GameModelStatsData>(*sum + *stats) : stats;
    return sum ? sum : EmptyStatsData();
}

Stats BattleStats::GetOrCreateStatsData(GameMode gameMode) {
    if (Stats found = Find(gameMode)) return found;
    const Stats added = EmptyStatsData();
    added->GameMode = gameMode;
    // The list starts present but can be absent later, so it is made again before the record is
    // added.
    if (!GameModeStatsDatas) GameModeStatsDatas.emplace();
    GameModeStatsDatas->push_back(added);
    return added;
}

Stats BattleStats::GetRegularStatsData() const {
    return Sum(
        [](GameMode mode) { return mode == GameMode::常规新手 || mode == GameMode::常规普通 || mode == GameMode::常规精英; });
}

Stats BattleStats::GetLadderStatsData() const {
    const Stats found = Find(GameMode::天梯);
    return found ? found : EmptyStatsData();
}

Stats BattleStats::GetLegionLeagueStatsData() const {
    const Stats found = Find(GameMode::军团联赛);
    return found ? found : EmptyStatsData();
}

Stats BattleStats::GetAllStatsData() const {
    return Sum([](GameMode) { return true; });
}

}  // namespace Dorrik
