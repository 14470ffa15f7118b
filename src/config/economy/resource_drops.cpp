/*
 * Rolls the drops of a battle from a seed and turns random resource ids into real ones.
 * SerializeUnionMap notes the largest group and item numbers, which GenRandomRes then uses as loop
 * bounds while it builds each item's id and looks it up. A chosen item whose resource has a weight
 * total is replaced through RandomResProbCfgData, so PostInit there must have run first. Both
 * tables choose alike: a roll walks the candidates and loses the weight of each one it passes.
 * Weights for a country sit in the same map as the general ones, under a longer key.
 */
#include "config/economy/resource_drops.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

#include "config/core/cfg_provider.hpp"
#include "config/core/row_search.hpp"
#include "platform/basics/random.hpp"
#include "platform/basics/sequence_random.hpp"

namespace Dorrik {

namespace {

// Makes "SJBP_2" from "SJBP" and 2. PostInit writes keys with it and the lookups read with it, so
// both sides change together.
std::string OfCountry(const std::string& resId, std::int32_t country) { return fmt::format("{}_{}", resId, country); }
// Without a country, or with one below DG, the plain id is kept and the choice is among the
// resources of all countries.
std::string OfCountry(const std::string& resId, std::optional<BattleCountry> country) {
    return country && *country >= BattleCountry::DG ? OfCountry(resId, static_cast<std::int32_t>(*country)) : resId;
}

}  // namespace

std::int32_t ResDropItem::CfgId() const { return ResDropCfgData::GetUniqueId(T1, T2, T3); }

// Table 3, group 2, item 5 gives 30000 + 200 + 5 = 30205. Group and item numbers must stay below
// 100, or ids run into each other: group 1 with item 105 would give 30205 too.
std::int32_t ResDropCfgData::GetUniqueId(std::int32_t tableId, std::int32_t shareId, std::int32_t mutexId) {
    return GetMutexPrefix(tableId, shareId) + mutexId;
}
std::int32_t ResDropCfgData::GetMutexPrefix(std::int32_t tableId, std::int32_t shareId) {
    return tableId * 10000 + shareId * 100;
}

void ResDropCfgData::SerializeUnionMap() {
    // Keeps the largest number seen for a key and tells whether the key is new. Rows with 1, 3 and
    // 2 leave 3, whatever their order.
    const auto raise = [](auto& counts, std::int32_t key, std::int32_t number) {
        const bool isNew = counts.emplace(key, number).second;
        counts[key] = std::max(counts[key], number);
        return isNew;
    };
    for (const ResDropItem* row : DataList()) {
        // The id is added just when its table is first met, so the list has no repeats and follows
        // the order of the rows.
        if (raise(_shareItemDict, row->T1, row->T2)) _tableIdList.push_back(row->T1);
        raise(_mutexItemDict, GetMutexPrefix(row->T1, row->T2), row->T3);
    }
}

// An empty id list is the sign that SerializeUnionMap has collected nothing. A table without rows
// therefore throws as well.
void ResDropCfgData::CheckIsCopy() const {
    if (_tableIdList.empty()) throw platform::InvalidOperationError("Drops belong to a battle; the whole table has none.");
}

// The check comes first in the comma expression, so the reference is not handed out when it
// throws.
const std::vector<std::int32_t>& ResDropCfgData::TableIdList() const { return CheckIsCopy(), _tableIdList; }

std::int32_t ResDropCfgData::GetShareItemCount(std::int32_t tableId) const {
    CheckIsCopy();
    return ValueOr0(_shareItemDict, tableId);
}

std::int32_t ResDropCfgData::GetMutexItemCount(std::int32_t tableId, std::int32_t shareId) const {
    CheckIsCopy();
    return ValueOr0(_mutexItemDict, GetMutexPrefix(tableId, shareId));
}

// Searches row by row and computes each id on the way, so the cost grows with the table. It does
// not call CheckIsCopy. If an id is repeated, the first row wins.
ResDropItem* ResDropCfgData::GetResDropItem(std::int32_t uniqueId) const {
    const auto found = std::ranges::find(DataList(), uniqueId, &ResDropItem::CfgId);
    return found == DataList().end() ? nullptr : *found;
}

// The order of the draws is part of the result: a group takes one even when it has no items.
std::vector<ResAmount> ResDropCfgData::GenRandomRes(std::int32_t tableId, std::int32_t randomSeed) const {
    // Throws unless this is a battle's copy. An unknown table has 0 groups and so gives no drops.
    const std::int32_t groups = GetShareItemCount(tableId);
    platform::SequenceRandom random(randomSeed);
    const auto& randomResources = CfgProvider::Installed().RandomResProbCfgData;

    // Items take their share of the roll in order of number. With Prob 0.25 and 0.5 the weights
    // are 250 and 500: a roll of 600 passes the first, leaves 350 and picks the second, while 900
    // passes both and drops nothing.
    const auto choose = [&](std::int32_t shareId) -> const ResDropItem* {
        auto roll = static_cast<float>(random.Next(0, 1000));
        const std::int32_t items = GetMutexItemCount(tableId, shareId);
        for (std::int32_t mutexId = 1; mutexId <= items; ++mutexId) {
            const std::int32_t id = GetUniqueId(tableId, shareId, mutexId);
            const ResDropItem* item = GetResDropItem(id);
            // The count is the largest number in use, not the number of rows, so a gap in the
            // numbering ends here once the walk reaches it.
            if (!item) throw platform::KeyNotFoundError(fmt::format("The drop table has no item {}.", id));
            const float weight = item->Prob * 1000;
            if (roll <= weight) return item;
            roll -= weight;
        }
        return nullptr;
    };

    std::vector<ResAmount> drops;
    for (std::int32_t shareId = 1; shareId <= groups; ++shareId) {
        const ResDropItem* item = choose(shareId);
        if (!item) continue;
        std::optional<std::string> resId = item->ResId;
        // A further draw is taken just for random ids. Giving a resource weights, or taking them
        // away, therefore shifts the later draws of the same seed. Other resources keep their own
        // id.
        if (const std::int32_t total = randomResources->GetTotalProb(item->ResId); total > 0)
            resId = randomResources->GenRandomResId(item->ResId, random.Next(0, total));
        // Checked before the amount is drawn; equal limits are allowed and give a fixed amount.
        if (item->MinAmount > item->MaxAmount)
            throw platform::Exception(fmt::format("{}中的min:{}>max:{}", item->CfgId(), item->MinAmount, item->MaxAmount));
        drops.emplace_back(std::move(resId), random.Next(item->MinAmount, item->MaxAmount));
    }
    return drops;
}

std::int32_t RandomResProbCfgData::GetTotalProb(const std::string& resId) const { return ValueOr0(_totalProbDict, resId); }
std::int32_t RandomResProbCfgData::GetTotalProb(const std::string& resId, std::optional<BattleCountry> country) const {
    return GetTotalProb(OfCountry(resId, country));
}

// With weights 30 and 70, a roll of 29 picks the first, 30 becomes 0 and picks the second, and 100
// picks none. The order of the candidates matters for a given roll.
std::optional<std::string> RandomResProbCfgData::GenRandomResId(const std::string& resId, std::int32_t randomProb) const {
    const auto found = ProbDict.find(resId);
    if (found == ProbDict.end()) return std::nullopt;
    for (const auto& [candidate, weight] : found->second) {
        if (randomProb < weight) return candidate;
        randomProb -= weight;
    }
    return std::nullopt;
}
std::optional<std::string> RandomResProbCfgData::GenRandomResId(const std::string& resId, std::int32_t randomProb,
                                                                std::optional<BattleCountry> country) const {
    return GenRandomResId(OfCountry(resId, country), randomProb);
}
std::optional<std::string> RandomResProbCfgData::GenRandomResId(const std::string& resId) const {
    return GenRandomResId(resId, platform::Random::Below(GetTotalProb(resId)));
}

// Assigns rather than adds, so setting the same pair again replaces the weight.
void RandomResProbCfgData::Set2ProbDict(const std::string& key, const std::string& resId, std::int32_t weight) {
    ProbDict[key][resId] = weight;
}

// Ids of a country tell it by their number: "BK_2101" is code 101 of country 2, "WP_210111" belongs to country 2 as well. A short
// "BP_1001" belongs to all.
void RandomResProbCfgData::PostInit() {
    for (const RandomResProbCfgItem* row : DataList()) {
        for (const auto& [key, weight] : row->GenResProb) {
            // Weights below 1 are dropped, so each stored entry can be rolled and a total of 0
            // means that the id is not random.
            if (weight < 1) continue;
            Set2ProbDict(key, row->Id, weight);

            const auto parts = platform::Split(row->Id, '_');
            const std::string_view kind = parts[0];
            // Resources of other kinds stay under the general key alone.
            if (kind != "BK" && kind != "BP" && kind != "WP") continue;
            if (parts.size() < 2) throw platform::IndexOutOfRangeError("'" + row->Id + "' has no number.");
            // Parsed on demand: a short "BP" or "WP" resource does not ask for its number, so text
            // there does not throw.
            const auto number = [&] {
                if (const auto parsed = platform::ParseInteger<std::int32_t>(parts[1])) return *parsed;
                throw platform::FormatError("'" + row->Id + "' has no number.");
            };
            // "BK_2101" gives country 2 and code 101, which sets bit 2, value 4, under
            // "SJBKDJ_101". The mask with 31 keeps the shift within the width of the integer.
            if (kind == "BK") {
                const std::int32_t country = number() / 1000;
                BKCountryDict[fmt::format("SJBKDJ_{}", number() % 1000)] |= 1 << (country & 31);
                Set2ProbDict(OfCountry(key, country), row->Id, weight);
            } else if (parts[1].size() >= 5) {
                Set2ProbDict(OfCountry(key, number() / 100000), row->Id, weight);
            } else if (kind == "BP") {
                // Entered for countries 1 to 3, so that a choice limited to one of them can still
                // find it. A short "WP" gets no entry for a country.
                for (std::int32_t country = 1; country <= 3; ++country) Set2ProbDict(OfCountry(key, country), row->Id, weight);
            }
        }
    }
    // Runs after all rows are entered, so replaced weights count once, and covers the keys with a
    // country too. The sum is 64 bits wide so that a total too large for the result is noticed
    // before it is narrowed.
    for (const auto& [key, weights] : ProbDict) {
        std::int64_t total = 0;
        for (const auto& [resId, weight] : weights) total += weight;
        if (total > std::numeric_limits<std::int32_t>::max())
            throw platform::OverflowError("The weights of '" + key + "' are too large.");
        _totalProbDict[key] = static_cast<std::int32_t>(total);
    }
}

}  // namespace Dorrik
