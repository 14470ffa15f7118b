/*
 * Draws an officer quality and lists the officers of it whose army is open at the player's score.
 * PostResolve has to link the officers first, since their army is read through that link. The
 * lists are built once for each pair of open armies and quality, then reused.
 */
#include "config/military/officer_recruitment.hpp"

#include <limits>

#include "config/core/cfg_provider.hpp"
#include "config/core/row_search.hpp"
#include "config/core/world_constants.hpp"
#include "config/military/officers.hpp"
#include "platform/basics/random.hpp"

namespace Dorrik {

void OfficerRecruitCfgItemUnit::PostResolve(const Tables& tables) { Id_Ref = FindRow(tables.OfficerCfgData, Id); }

// The type is written in full because this method's name hides it inside the struct.
ArmyType OfficerRecruitCfgItemUnit::ArmyType() const { return Id_Ref ? Id_Ref->SuitArmyType : ::Dorrik::ArmyType{}; }

float OfficerRecruitCfgData::GetQualityProp(std::int32_t quality) const { return ValueOr0(StarProbDict, quality); }
float OfficerRecruitCfgData::GetShowQualityProp(std::int32_t quality) const { return ValueOr0(ShowStarProbDict, quality); }

bool OfficerRecruitCfgData::GetNextUnlockArmyOfficer(std::int32_t regularScore, ArmyType& armyTyp) {
    armyTyp = {};
    std::int32_t least = std::numeric_limits<std::int32_t>::max();
    for (const auto& [army, limit] : CfgProvider::Installed().MiscCfgData->RecruitRegularScoreLimit) {
        // Keeps the lowest limit above the score: for score 50 and limits 30, 80 and 60 it skips
        // 30, takes 80, then 60. Of equal limits the last one wins.
        if (limit <= regularScore || limit > least) continue;
        armyTyp = army;
        least = limit;
    }
    return armyTyp > ArmyType{};
}

std::int32_t OfficerRecruitCfgData::RandomOfficerQuality() const {
    const float drawn = platform::Random::Between(0.0f, 1.0f);
    float sum = 0;
    for (const std::int32_t quality : {3, 4, 5}) {
        // The probabilities are added up until they reach the drawn number. With 0.7, 0.25 and
        // 0.05, a draw of 0.8 passes 0.7 and stops at 0.95, which is quality 4.
        sum += GetQualityProp(quality);
        if (drawn <= sum) return quality;
    }
    // Reached when the probabilities add up to less than the drawn number.
    return 3;
}

const OfficerRecruitCfgData::Officers& OfficerRecruitCfgData::RandomOnceOfficer(bool get5Star, std::int32_t regularScore) {
    const std::int32_t quality = get5Star ? 5 : RandomOfficerQuality();
    const std::int32_t openArmies = CfgProvider::Installed().MiscCfgData->GetUnlockOfficerArmyTypeMask(regularScore);
    // Scores that open the same armies share an entry. An empty result is kept too, and std::map
    // leaves returned references valid when later draws add entries.
    const auto [found, isNew] = _drawn.try_emplace({openArmies, quality});
    auto& [ids, sorts] = found->second;
    if (isNew)
        for (const OfficerRecruitCfgItemUnit& unit : RecruitList) {
            // Each army has the bit of its number: mask 6 opens armies 1 and 2. The 31 keeps the
            // shift within 32 bits.
            const bool isOpen = openArmies >> (static_cast<std::int32_t>(unit.ArmyType()) & 31) & 1;
            if (unit.Quality != quality || !isOpen) continue;
            // Both lists grow together, so an id and its Sort have the same index.
            ids.push_back(unit.Id);
            sorts.push_back(unit.Sort);
        }
    return found->second;
}

}  // namespace Dorrik
