// What players find: drop tables by battle, and the random resource ids that stand for one of several resources.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "config/core/battle_tables.hpp"
#include "config/core/res_amount.hpp"
#include "enums/BattleCountry.hpp"

namespace Dorrik {

// One of the things that share group T2 of drop table T1 may drop. Groups and the items in them are numbered from 1.
struct ResDropItem : BattleRow<ResDropItem> {
    std::int32_t BattleId{};
    std::int32_t T1{};
    std::int32_t T2{};
    std::int32_t T3{};
    float Prob{};  // 0.25 is a quarter
    std::string ResId;
    std::int32_t MinAmount{};
    std::int32_t MaxAmount{};  // not dropped itself, unless it equals the minimum

    std::int32_t CfgId() const;
    static void Members(auto& self, auto&& v) {
        v("battleId", self.BattleId), v("t1", self.T1), v("t2", self.T2), v("t3", self.T3), v("prob", self.Prob);
        v("resId", self.ResId), v("minAmount", self.MinAmount), v("maxAmount", self.MaxAmount);
    }
};

// The whole table answers `Get`, the copy for a battle all the rest.
struct ResDropCfgData : BattleTable<ResDropItem, &ResDropItem::T1, &ResDropItem::T2, &ResDropItem::T3> {
    static constexpr bool CopiesFindByKey = false;

    // The id of one item, and what it begins with for all items of a group.
    static std::int32_t GetUniqueId(std::int32_t tableId, std::int32_t shareId, std::int32_t mutexId);
    static std::int32_t GetMutexPrefix(std::int32_t tableId, std::int32_t shareId);

    const std::vector<std::int32_t>& TableIdList() const;
    // The largest numbers in use; 0 where there is nothing.
    std::int32_t GetShareItemCount(std::int32_t tableId) const;
    std::int32_t GetMutexItemCount(std::int32_t tableId, std::int32_t shareId) const;
    // Null for an unknown id.
    ResDropItem* GetResDropItem(std::int32_t uniqueId) const;

    // Each share group drops one of its items or nothing. Whoever has the same tables and the same seed gets the same drops.
    std::vector<ResAmount> GenRandomRes(std::int32_t tableId, std::int32_t randomSeed) const;

protected:
    void SerializeUnionMap() override;

private:
    void CheckIsCopy() const;

    std::vector<std::int32_t> _tableIdList;
    platform::OrderedMap<std::int32_t, std::int32_t> _shareItemDict;
    platform::OrderedMap<std::int32_t, std::int32_t> _mutexItemDict;
};

// A resource, and its weight in each random resource id that may stand for it.
struct RandomResProbCfgItem : Row<RandomResProbCfgItem> {
    std::string Id;
    platform::OrderedMap<std::string, std::int32_t> GenResProb;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("genResProb", self.GenResProb); }
};

// Where a country is given, only the resources of that country are chosen from.
struct RandomResProbCfgData : MapTable<RandomResProbCfgItem> {
    // The weights of the resources by random id, and by random id and country: "SJBP", "SJBP_2".
    platform::OrderedMap<std::string, platform::OrderedMap<std::string, std::int32_t>> ProbDict;
    // For "SJBKDJ_101" the countries, as bits, that have a resource "BK" of code 101.
    platform::OrderedMap<std::string, std::int32_t> BKCountryDict;

    // 0 for what is no random id.
    std::int32_t GetTotalProb(const std::string& resId) const;
    std::int32_t GetTotalProb(const std::string& resId, std::optional<BattleCountry> country) const;
    bool IsRandomRes(const std::string& resId) const { return GetTotalProb(resId) > 0; }
    // None for what is no random id, and for a roll that is not below the total.
    std::optional<std::string> GenRandomResId(const std::string& resId, std::int32_t randomProb) const;
    std::optional<std::string> GenRandomResId(const std::string& resId, std::int32_t randomProb,
                                              std::optional<BattleCountry> country) const;
    std::optional<std::string> GenRandomResId(const std::string& resId) const;

    void PostInit();

private:
    void Set2ProbDict(const std::string& key, const std::string& resId, std::int32_t weight);

    platform::OrderedMap<std::string, std::int32_t> _totalProbDict;
};

}  // namespace Dorrik
