// Small questions about game modes, the stages of the legion league and the kinds of cities.
#pragma once

#include <array>
#include <cstdint>

#include "enums/CityTag.hpp"
#include "enums/GameMode.hpp"
#include "enums/LegionLeagueBattleStage.hpp"

namespace Dorrik {

// Battles are numbered like their modes.
class GameModeHelper {
public:
    static constexpr bool IsNewbieMode(GameMode mode) { return mode == GameMode::常规新手; }
    static constexpr bool IsRegularNormalMode(GameMode mode) { return mode == GameMode::常规普通; }
    static constexpr bool IsRegularEliteMode(GameMode mode) { return mode == GameMode::常规精英; }
    static constexpr bool IsLadderMode(GameMode mode) { return mode == GameMode::天梯; }
    static constexpr bool IsLegionLeagueMode(GameMode mode) { return mode == GameMode::军团联赛; }
    static constexpr bool IsRegularMode(GameMode mode) {
        return IsNewbieMode(mode) || IsRegularNormalMode(mode) || IsRegularEliteMode(mode);
    }
    static constexpr bool IsPlayerCanRebornAfterExile(GameMode mode) { return IsRegularMode(mode) || IsLegionLeagueMode(mode); }

    static constexpr bool IsRegularMode(std::int32_t battleCfgId) { return IsRegularMode(GameMode{battleCfgId}); }
    static constexpr bool IsLadderMode(std::int32_t battleCfgId) { return IsLadderMode(GameMode{battleCfgId}); }
    static constexpr bool IsLegionLeagueMode(std::int32_t battleCfgId) { return IsLegionLeagueMode(GameMode{battleCfgId}); }
};

// The league's knockout: sixteen legions in the groups A to D play two matches each and then one more, whose winners meet in the
// finals. Stages are tested by the range of their numbers.
class LegionLeagueBattleStageHelper {
    using Stage = LegionLeagueBattleStage;

public:
    static constexpr std::array GroupFirstStageList{Stage::GroupCompetition16To8AFirst,  Stage::GroupCompetition16To8BFirst,
                                                    Stage::GroupCompetition16To8CFirst,  Stage::GroupCompetition16To8DFirst,
                                                    Stage::GroupCompetition16To8ASecond, Stage::GroupCompetition16To8BSecond,
                                                    Stage::GroupCompetition16To8CSecond, Stage::GroupCompetition16To8DSecond};
    static constexpr std::array GroupSecondStageList{Stage::GroupCompetition8To4A, Stage::GroupCompetition8To4B,
                                                     Stage::GroupCompetition8To4C, Stage::GroupCompetition8To4D};
    static constexpr std::array FinalsFirstStageList{Stage::FinalsCompetition4To2A, Stage::FinalsCompetition4To2B};
    static constexpr std::array FinalsSecondStageList{Stage::FinalsCompetition2To1A, Stage::FinalsCompetition2To1B};

    static constexpr bool IsGroupCompetition(Stage stage) {
        return Between(stage, Stage::GroupCompetition8To4A, Stage::GroupCompetition16To8DSecond);
    }
    static constexpr bool IsFirstGroupCompetition(Stage stage) {
        return Between(stage, Stage::GroupCompetition16To8AFirst, Stage::GroupCompetition16To8DSecond);
    }
    static constexpr bool IsSecondGroupCompetition(Stage stage) {
        return Between(stage, Stage::GroupCompetition8To4A, Stage::GroupCompetition8To4D);
    }
    static constexpr bool IsFinalsCompetition(Stage stage) {
        return Between(stage, Stage::FinalsCompetition2To1A, Stage::FinalsCompetition4To2B);
    }
    static constexpr bool IsFirstFinalsCompetition(Stage stage) {
        return Between(stage, Stage::FinalsCompetition4To2A, Stage::FinalsCompetition4To2B);
    }
    static constexpr bool IsSecondFinalsCompetition(Stage stage) { return IsChampionshipBattle(stage) || IsBronzeBattle(stage); }
    static constexpr bool IsChampionshipBattle(Stage stage) { return stage == Stage::FinalsCompetition2To1A; }
    static constexpr bool IsBronzeBattle(Stage stage) { return stage == Stage::FinalsCompetition2To1B; }
    static constexpr bool IsQualifying(Stage stage) { return stage == Stage::QualifyingCompetition; }

    // Where the winner or the loser plays next; false and 0 for those whose league is over.
    static bool TryGetNextWinStage(Stage currentStage, Stage& nextStage);
    static bool TryGetNextLossStage(Stage currentStage, Stage& nextStage);
    // 1 to 4 for the groups A to D, 0 outside them.
    static std::int32_t GetGroupCompetitionIndex(Stage stage);

private:
    static constexpr bool Between(Stage stage, Stage first, Stage last) { return first <= stage && stage <= last; }
};

class CityTagUtils {
public:
    // By the technology that a city is configured with.
    static constexpr CityTag GetCityTag(std::int32_t cfgTech) {
        return cfgTech == 1 ? CityTag::Fortress : cfgTech == 2 ? CityTag::Seaport : CityTag::Resource;
    }
};

}  // namespace Dorrik
