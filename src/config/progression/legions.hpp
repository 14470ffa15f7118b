// Legions: levels, tasks, contributions, flags, their store, the rights of titles, and the calendar of their league.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "enums/LegionFlagUnlockType.hpp"
#include "enums/LegionTitle.hpp"
#include "enums/TD.hpp"

namespace Dorrik {

// One legion level, with the honour it starts from and what it grants. `LegionLevelCfgData`
// searches these rows both by level number and by honour.
struct LegionLevelCfgItem : Row<LegionLevelCfgItem> {
    std::int32_t Level{};
    // Honour equal to this value already reaches the level. The values must rise with the rows,
    // because `GetLevelItem` stops at the first match from the back.
    std::int32_t Honor{};  // from which the level holds
    std::int32_t MemberLimit{};
    // A slot listed in several rows counts as opened by the earliest of them in table order.
    std::vector<std::int32_t> StoreSlot;  // that it opens
    std::int32_t TaskMultiple{};
    // Pairs each key with its field for the visitor `v`. A new field has to be added here too, or
    // the visitor never meets it.
    static void Members(auto& self, auto&& v) {
        v("level", self.Level), v("honor", self.Honor), v("memberLimit", self.MemberLimit), v("storeSlot", self.StoreSlot);
        v("taskMultiple", self.TaskMultiple);
    }
};

// The key is `Level`, so `GetLevelItemByLevel` is a lookup by key, while the honour and slot
// queries scan the rows.
struct LegionLevelCfgData : MapTable<LegionLevelCfgItem, &LegionLevelCfgItem::Level> {
    // Stores the highest level and throws on a table without rows.
    void PostInit();

    std::int32_t MaxLevel() const { return _maxLevel; }
    // Null where there is none.
    LegionLevelCfgItem* GetLevelItemByLevel(std::int32_t level) const { return GetOrDefault(level); }
    // The last level that the honour reaches. An ArgumentOutOfRangeError below the first.
    LegionLevelCfgItem& GetLevelItem(std::int32_t honor) const;
    // The last level for a slot that none opens.
    std::int32_t GetStoreSlotUnlockLevel(std::int32_t slot) const;

private:
    // Stays 0 until `PostInit` has run, and `MaxLevel` returns it as it is.
    std::int32_t _maxLevel = 0;
};

// A task for the whole legion. `Slot`, `Mutex` and `Power` steer the random draw; `Honor`, `Coin`
// and `Gold` are the amounts that `GetTaskReward` pays out.
struct LegionTaskCfgItem : Row<LegionTaskCfgItem>, II18NKey {
    std::int32_t Id{};
    TD Td{};
    // Handed to the draw as a float, beside the weights of the other candidates for the same slot.
    // Tasks of other slots have no influence on it.
    std::int32_t Power{};  // its weight among the tasks
    // The draw knows nothing of the tasks already given out. The caller has to collect their
    // `Mutex` values and pass them as `excludeTagArr`.
    std::int32_t Mutex{};  // of tasks that share it there is one at a time
    std::int32_t Slot{};
    std::int32_t Target{};
    std::int32_t Honor{};
    std::int32_t Coin{};
    std::int32_t Gold{};
    std::string I18NKey;

    // The `II18NKey::` prefix is needed: this override hides the base's two-argument function of
    // the same name.
    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(Td, I18NKey); }
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("td", self.Td), v("power", self.Power), v("mutex", self.Mutex), v("slot", self.Slot);
        v("target", self.Target), v("honor", self.Honor), v("coin", self.Coin), v("gold", self.Gold), v("I18NKey", self.I18NKey);
    }
};

// Offers two ways to a task: by id, and by a weighted draw for a slot. The draw returns a
// reference to a row of the table, not a copy.
struct LegionTaskCfgData : MapTable<LegionTaskCfgItem> {
    // Null where there is none.
    LegionTaskCfgItem* GetCfgItemById(std::int32_t id) const { return GetOrDefault(id); }
    // Unlike `GetCfgItemById`, this needs a known id; an unknown one is a KeyNotFoundError. An
    // amount of 0 still gets its entry, so the length of the list depends on `excludeHonor` alone:
    // three entries with honour, two without.
    std::vector<ResAmount> GetTaskReward(std::int32_t id, bool excludeHonor) const;
    // Draws by weight among the slot's tasks, without those whose `Mutex` is excluded. It is an error when none is left.
    LegionTaskCfgItem& GenerateRandomTask(std::int32_t slot, const std::vector<std::int32_t>& excludeTagArr) const;
};

// A task for a single member. It has no honour field, so its reward consists of coin and gold.
struct LegionMemberTaskCfgItem : Row<LegionMemberTaskCfgItem>, II18NKey {
    std::int32_t Id{};
    TD Td{};
    std::int32_t Power{};
    std::int32_t Mutex{};
    std::int32_t LimitScore{};
    std::int32_t Slot{};
    std::int32_t Type{};
    std::int32_t Target{};
    std::int32_t Coin{};
    std::int32_t Gold{};
    std::string I18NKey;

    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(Td, I18NKey); }
    // The keys are plain text, so the compiler doesn't notice a key that differs from the table's.
    // Fields can be renamed freely as long as the key stays.
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("td", self.Td), v("power", self.Power), v("mutex", self.Mutex), v("limitScore", self.LimitScore);
        v("slot", self.Slot), v("type", self.Type), v("target", self.Target), v("coin", self.Coin), v("gold", self.Gold);
        v("I18NKey", self.I18NKey);
    }
};

struct LegionMemberTaskCfgData : MapTable<LegionMemberTaskCfgItem> {
    // Null where there is none.
    LegionMemberTaskCfgItem* GetCfgItemById(std::int32_t id) const { return GetOrDefault(id); }
    // Coin first, then gold, the same order as a legion task's reward without honour. The id must
    // exist, as there.
    std::vector<ResAmount> GetTaskReward(std::int32_t id) const;
};

// What one contribution is worth, by its number in the sequence. `OpenCnt` is the key, so two rows
// must not share a number.
struct LegionContributionCfgItem : Row<LegionContributionCfgItem> {
    std::int32_t OpenCnt{};  // the first contribution, the second, ...
    std::int32_t Honor{};
    std::int32_t Coin{};
    std::int32_t Diamond{};
    static void Members(auto& self, auto&& v) {
        v("openCnt", self.OpenCnt), v("honor", self.Honor), v("coin", self.Coin), v("diamond", self.Diamond);
    }
};

// The table ends at some count, and `GetItemByCnt` gives null beyond it, so callers must check the
// pointer before reading a row.
struct LegionContributionCfgData : MapTable<LegionContributionCfgItem, &LegionContributionCfgItem::OpenCnt> {
    // Null where there is none.
    LegionContributionCfgItem* GetItemByCnt(std::int32_t cnt) const { return GetOrDefault(cnt); }
};

// Flags and patterns share this row type. The list that holds a row tells which of the two it is.
struct LegionFlagCfgDataItem : Row<LegionFlagCfgDataItem> {
    std::int32_t Id{};
    // Selects the kind of condition, and with it the meaning of `CondVal`.
    LegionFlagUnlockType CondId{};
    std::int32_t CondVal{};  // what the condition asks for
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("condId", self.CondId), v("condVal", self.CondVal); }
};

// Both lists sit in a single row and are searched separately, so an id needs to be unique only
// within its own list.
struct LegionFlagCfgItem : Row<LegionFlagCfgItem> {
    std::vector<LegionFlagCfgDataItem> LegionPatternList;
    std::vector<LegionFlagCfgDataItem> LegionFlagList;
    static void Members(auto& self, auto&& v) {
        v("LegionPatternList", self.LegionPatternList), v("LegionFlagList", self.LegionFlagList);
    }
};

// A table of one row, whose lists are used as members of the table itself. No key is needed to
// reach them.
struct LegionFlagCfgData : OneTable<LegionFlagCfgItem> {
    // Null where there is none.
    const LegionFlagCfgDataItem* GetFlagItem(std::int32_t flagId) const;
    // Searches the patterns only; a flag's id finds nothing here unless a pattern has the same
    // one.
    const LegionFlagCfgDataItem* GetPatternItem(std::int32_t patternId) const;
};

// One step on the legion's honour track, with the reward for completing it.
struct LegionMilestoneCfgItem : Row<LegionMilestoneCfgItem> {
    std::int32_t Stage{};
    std::int32_t Target{};  // the honour that completes the stage
    std::vector<ResAmount> Reward;
    static void Members(auto& self, auto&& v) { v("stage", self.Stage), v("target", self.Target), v("reward", self.Reward); }
};

// Stages are keyed by number, while `GetStageByHonor` counts rows. The two agree if stages run 1,
// 2, 3 and so on: a result of 2 then names the last stage completed, and 0 means none is.
struct LegionMilestoneCfgData : MapTable<LegionMilestoneCfgItem, &LegionMilestoneCfgItem::Stage> {
    // Null where there is none.
    LegionMilestoneCfgItem* GetLegionMilestoneCfgItem(std::int32_t stage) const { return GetOrDefault(stage); }
    // How many stages the honour completes. They stand by rising honour.
    std::int32_t GetStageByHonor(std::int32_t honor) const;
    // The `Stage` of the last row, not a search for the largest, so the final stage must stand
    // last. An empty table is an error, and through this call also for `GetStageByHonor`.
    std::int32_t GetMaxStage() const;
};

// One article of the legion store, with its slot, price and limit.
struct LegionStoreCfgItem : Row<LegionStoreCfgItem> {
    std::int32_t Id{};
    std::string ResId;
    std::vector<std::int32_t> GroupIds;
    std::int32_t Slot{};
    std::int32_t AmountLimit{};
    std::int32_t Price{};
    // Being a weight, it has meaning only next to the others; the values need not add up to 1.
    float Prob{};  // its weight among the goods
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("resId", self.ResId), v("groupIds", self.GroupIds), v("slot", self.Slot);
        v("amountLimit", self.AmountLimit), v("price", self.Price), v("prob", self.Prob);
    }
};

struct LegionStoreCfgData : MapTable<LegionStoreCfgItem> {};

// The rights of one title, each false until the table sets it. The title's type is written with
// its full name because the member has the same name as the enum.
struct LegionTitleCfgItem : Row<LegionTitleCfgItem> {
    ::Dorrik::LegionTitle LegionTitle{};
    bool CanEditName{};
    bool CanEditAvatar{};
    bool CanEditDesc{};
    bool CanEditJoinLimit{};
    bool CanChangeTitle{};
    bool CanInvite{};
    bool CanHandleApply{};
    bool CanSendEmail{};
    bool CanKickout{};
    bool CanKickOutLeagueGroup{};
    bool CanChangeLeagueGroupMaster{};
    float RewardAddition{};
    // The keys here begin with capitals, unlike those of the task and level rows, and must keep
    // that spelling.
    static void Members(auto& self, auto&& v) {
        v("LegionTitle", self.LegionTitle), v("CanEditName", self.CanEditName), v("CanEditAvatar", self.CanEditAvatar);
        v("CanEditDesc", self.CanEditDesc), v("CanEditJoinLimit", self.CanEditJoinLimit);
        v("CanChangeTitle", self.CanChangeTitle), v("CanInvite", self.CanInvite), v("CanHandleApply", self.CanHandleApply);
        v("CanSendEmail", self.CanSendEmail), v("CanKickout", self.CanKickout);
        v("CanKickOutLeagueGroup", self.CanKickOutLeagueGroup), v("CanChangeLeagueGroupMaster", self.CanChangeLeagueGroupMaster);
        v("RewardAddition", self.RewardAddition);
    }
};

// Keyed by the enum value, so there is one set of rights for each title.
struct LegionTitleCfgData : MapTable<LegionTitleCfgItem, &LegionTitleCfgItem::LegionTitle> {};

// The league calendar of one server region. Qualifying takes lists of days and times, while the
// group stage and the finals each have a first and a second date in fields of their own. Times are
// held as text and days as numbers.
struct LegionLeagueScheduleRuleCfgItem : Row<LegionLeagueScheduleRuleCfgItem> {
    std::string ServerRegion;
    std::vector<std::int32_t> QualifyingPrepareDayOfWeek;
    std::vector<std::string> QualifyingMatchTime;
    // Stored on its own, not derived from the length of `QualifyingMatchTime`.
    std::int32_t QualifyingMatchRoundCount{};
    std::int32_t GroupFirstPrepareDayOfWeek{};
    std::string GroupFirstMatchTime;
    std::int32_t GroupSecondPrepareDayOfWeek{};
    std::string GroupSecondMatchTime;
    std::int32_t FinalsFirstPrepareDayOfWeek{};
    std::string FinalsFirstMatchTime;
    std::int32_t FinalsSecondPrepareDayOfWeek{};
    std::string FinalsSecondMatchTime;
    static void Members(auto& self, auto&& v) {
        v("ServerRegion", self.ServerRegion), v("QualifyingPrepareDayOfWeek", self.QualifyingPrepareDayOfWeek);
        v("QualifyingMatchTime", self.QualifyingMatchTime), v("QualifyingMatchRoundCount", self.QualifyingMatchRoundCount);
        v("GroupFirstPrepareDayOfWeek", self.GroupFirstPrepareDayOfWeek), v("GroupFirstMatchTime", self.GroupFirstMatchTime);
        v("GroupSecondPrepareDayOfWeek", self.GroupSecondPrepareDayOfWeek), v("GroupSecondMatchTime", self.GroupSecondMatchTime);
        v("FinalsFirstPrepareDayOfWeek", self.FinalsFirstPrepareDayOfWeek), v("FinalsFirstMatchTime", self.FinalsFirstMatchTime);
        v("FinalsSecondPrepareDayOfWeek", self.FinalsSecondPrepareDayOfWeek);
        v("FinalsSecondMatchTime", self.FinalsSecondMatchTime);
    }
};

struct LegionLeagueScheduleRuleCfgData
    : MapTable<LegionLeagueScheduleRuleCfgItem, &LegionLeagueScheduleRuleCfgItem::ServerRegion> {};

}  // namespace Dorrik
