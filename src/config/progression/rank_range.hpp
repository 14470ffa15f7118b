// Rewards for a range of ranks.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "config/core/res_amount.hpp"

namespace Dorrik {

struct RankRewardItem : Row<RankRewardItem> {
    std::int32_t L{};
    std::int32_t R{};  // inside; 0 for no end
    std::vector<ResAmount> Rewards;
    static void Members(auto& self, auto&& v) { v("l", self.L), v("r", self.R), v("rewards", self.Rewards); }
};

// A row with the rewards for a range of ranks, both ends inside.
class IRankRwdItem {
public:
    virtual ~IRankRwdItem() = default;
    virtual std::int32_t CfgMinRank() const = 0;
    virtual std::int32_t CfgMaxRank() const = 0;
    virtual const std::vector<ResAmount>& GetRewards() const = 0;
};

// One of a battle, with the members MinRank, MaxRank and Rewards.
template <class T>
struct RankRwdRow : BattleRow<T>, IRankRwdItem {
    std::int32_t CfgMinRank() const override { return static_cast<const T&>(*this).MinRank; }
    std::int32_t CfgMaxRank() const override { return static_cast<const T&>(*this).MaxRank; }
    const std::vector<ResAmount>& GetRewards() const override { return static_cast<const T&>(*this).Rewards; }
};

}  // namespace Dorrik
