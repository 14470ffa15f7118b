/*
 * Turns experience into a battle grade, looks grades up by level or level of command, and finds
 * daily rewards by rank. The walks over experience rely on the order of the rows, while the
 * look-ups by level clamp to the maxima that SerializeUnionMap has stored.
 */
#include "config/military/battle_grades.hpp"

#include "config/core/row_search.hpp"
#include "config/core/tables.hpp"

namespace Dorrik {

std::int32_t BattleGradeCfgData::GetLevel(std::int32_t exp) const {
    std::int32_t level = 1;
    for (const BattleGrade* grade : DataList()) {
        if (grade->Exp > exp) break;
        level = grade->Level;
    }
    return level;
}

std::int32_t BattleGradeCfgData::GetExpProgress(std::int32_t exp, std::int32_t& curLvUpLimit) const {
    curLvUpLimit = 0;
    for (const BattleGrade* grade : DataList()) {
        curLvUpLimit = grade->Exp;
        // The first grade not yet reached ends the walk, and the level is the one below it. If
        // level 2 starts at 100 and level 3 at 300, 150 gives level 2 and a limit of 300. From 300
        // on, with no further grade, it is MaxLevel and the limit stays 300.
        if (exp < grade->Exp) return grade->Level - 1;
    }
    return exp < curLvUpLimit ? 1 : MaxLevel;  // below the limit only where there are no grades
}

std::int32_t BattleGradeCfgData::GetNextEstablishmentCntExp(std::int32_t maxSingleTroopPopu,
                                                            std::int32_t& nextMaxSingleTroopPopu) const {
    nextMaxSingleTroopPopu = 0;
    std::int32_t exp = 0;
    for (const BattleGrade* grade : DataList()) {
        nextMaxSingleTroopPopu = grade->MaxSingleTroopPopu;
        exp = grade->Exp;
        // Both results are taken before this test, so they come from the same grade, also when
        // none is larger. With populations 10, 10 and 20 from experience 0, 100 and 300, asking
        // for 10 gives 300 and 20.
        if (nextMaxSingleTroopPopu > maxSingleTroopPopu) break;
    }
    return exp;
}

BattleGrade& BattleGradeCfgData::GetBattleGrade(std::int32_t level) const {
    CheckIsCopy();
    // The key is battle and level together, which is why the table must belong to a battle.
    return NeedRow(Get(BattleCfgId(), ClampLevel(level, MaxLevel)));
}

BattleGrade* BattleGradeCfgData::GetBattleGradeByCmdLv(std::int32_t cmdLv) const {
    CheckIsCopy();
    const std::int32_t wanted = ClampLevel(cmdLv, MaxCmdLevel);
    return FirstRow(DataList(), [&](const BattleGrade& grade) { return grade.CmdLv == wanted; });
}

void BattleGradeCfgData::SerializeUnionMap() {
    MaxLevel = Highest(DataList(), &BattleGrade::Level);
    MaxCmdLevel = Highest(DataList(), &BattleGrade::CmdLv);
}

void BattleGradeCfgData::CheckIsCopy() const {
    if (BattleCfgId() == 0) throw platform::InvalidOperationError("Grades belong to a battle; the whole table has none.");
}

DailyRankRwdCfgItem* DailyRankRwdCfgData::GetRwdItem(std::int32_t rank) const {
    // Both ends of the range are inside. The battle isn't compared here, unlike in GetRewardList.
    return FirstRow(DataList(), [&](const DailyRankRwdCfgItem& row) { return row.MinRank <= rank && rank <= row.MaxRank; });
}

std::vector<DailyRankRwdCfgItem*> DailyRankRwdCfgData::GetRewardList(std::int32_t battleId) const {
    return AllRows(DataList(), [&](const DailyRankRwdCfgItem& row) { return row.BattleId == battleId; });
}

}  // namespace Dorrik
