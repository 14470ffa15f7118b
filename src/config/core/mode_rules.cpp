/*
 * Finds where a legion plays next from the number of its current stage.
 */
#include "config/core/mode_rules.hpp"

namespace Dorrik {

// The group is the last digit but one of a first match, 162831, and the last digit of a second one, 8243.
std::int32_t LegionLeagueBattleStageHelper::GetGroupCompetitionIndex(Stage stage) {
    // 162831 / 10 = 16283, whose last digit gives group 3; 8243 gives 3 directly.
    const auto number = static_cast<std::int32_t>(stage);
    if (IsFirstGroupCompetition(stage)) return number / 10 % 10;
    return IsSecondGroupCompetition(stage) ? number % 10 : 0;
}

bool LegionLeagueBattleStageHelper::TryGetNextWinStage(Stage currentStage, Stage& nextStage) {
    const std::int32_t group = GetGroupCompetitionIndex(currentStage);
    if (IsFirstGroupCompetition(currentStage)) {
        // Relies on the four stages being numbered in sequence: group 3 leads to the first one
        // plus 2.
        nextStage = Stage{static_cast<std::int32_t>(Stage::GroupCompetition8To4A) + group - 1};
    } else if (IsSecondGroupCompetition(currentStage)) {
        // Winners of A and B meet in one match, those of C and D in the other.
        nextStage = group <= 2 ? Stage::FinalsCompetition4To2A : Stage::FinalsCompetition4To2B;
    } else {
        nextStage = IsFirstFinalsCompetition(currentStage) ? Stage::FinalsCompetition2To1A : Stage{};
    }
    return nextStage != Stage{};
}

bool LegionLeagueBattleStageHelper::TryGetNextLossStage(Stage currentStage, Stage& nextStage) {
    // Only losers of the first finals play on. Otherwise nextStage is overwritten with 0.
    nextStage = IsFirstFinalsCompetition(currentStage) ? Stage::FinalsCompetition2To1B : Stage{};
    return nextStage != Stage{};
}

}  // namespace Dorrik
