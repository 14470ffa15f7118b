/*
 * Prepares the single row of world constants and answers questions about it. The PostInit of the
 * row derives the whole-number city area, and the PostInit of the table parses the hour ranges.
 * The other methods pick a constant by id, quality, region or score, mostly with a fallback for
 * unknown keys. GetDailyGroupMatchHourLimit reads only the parsed ranges, so it gives the whole
 * day until the table's PostInit has run.
 */
#include "config/core/world_constants.hpp"

#include "config/core/cfg_provider.hpp"

namespace Dorrik {

void MiscItem::PostInit() {
    CityAreaSizeInt = {platform::SaturatedInt32(CityAreaSize.x), platform::SaturatedInt32(CityAreaSize.y)};
}

void MiscCfgData::PostInit() {
    for (const auto& [region, hours] : DailyGroupMatchHourLimits) {
        // "8-22" has its dash at 1, so the parts are "8" and, from position 2, "22".
        const std::size_t dash = hours.find('-');
        const auto hour = [&hours](std::size_t from, std::size_t length) {
            const auto parsed = platform::ParseInteger<std::int32_t>(std::string_view(hours).substr(from, length));
            return parsed ? *parsed : throw platform::FormatError("'" + hours + "' is no range of hours.");
        };
        // This must come before the calls of hour: without a dash, dash + 1 would wrap to 0 and a
        // plain "8" would pass as 8 to 8.
        if (dash == hours.npos) throw platform::FormatError("'" + hours + "' is no range of hours.");
        _dailyGroupMatchHours[region] = {hour(0, dash), hour(dash + 1, hours.npos)};
    }
}

ResAmount MiscCfgData::RecruitCost(std::int32_t recruitId, const std::string& resId, bool halfPrice) const {
    const bool isSingle = recruitId == 1;
    if (resId == "JGDL") return {resId, isSingle ? OfficerRecruitOnceJGDL : OfficerRecruitFiveJGDL};
    // Any resource other than JGDL is charged the diamond amounts, under the id that was passed
    // in.
    if (!isSingle) return {resId, OfficerRecruitFiveDiamond};
    return {resId, halfPrice ? OfficerRecruitOnceDiamondHalf : OfficerRecruitOnceDiamond};
}

std::int32_t MiscCfgData::RecycleRewardDebrisCnt(std::int32_t quality) const {
    switch (quality) {
        case 3: return DisassembleSkillBook3DebrisCnt;
        case 4: return DisassembleSkillBook4DebrisCnt;
        case 5: return DisassembleSkillBook5DebrisCnt;
        // Skill books of other qualities give no debris.
        default: return 0;
    }
}

std::int32_t MiscCfgData::GetCityProtectPropCd(const std::string& propId) const {
    if (propId == "BHK_1") return ProtectCoolTime1;
    if (propId == "BHK_2") return ProtectCoolTime2;
    // Any other id ends here, an unknown one too.
    return ProtectCoolTime3;
}

std::pair<std::int32_t, std::int32_t> MiscCfgData::GetDailyGroupMatchHourLimit(const std::string& serverRegion) const {
    const auto found = _dailyGroupMatchHours.find(serverRegion);
    return found == _dailyGroupMatchHours.end() ? std::pair(0, 23) : found->second;
}

std::optional<std::string> MiscCfgData::GetLadderMatchCron(const std::string& serverRegion) const {
    const auto found = LadderMatchCron.find(serverRegion);
    return found == LadderMatchCron.end() ? std::nullopt : std::optional(found->second);
}

std::int32_t MiscCfgData::GetLegionLeaguePrepareTime(const std::string& serverRegion) const {
    const auto found = LegionLeaguePrepareTime.find(serverRegion);
    return found == LegionLeaguePrepareTime.end() ? 0 : found->second;
}

std::int32_t MiscCfgData::GetUnlockOfficerArmyTypeMask(std::int32_t regularScore) const {
    std::int32_t mask = 0;
    // The limit itself is enough: with a limit of 100, a score of 100 opens army type 2 and adds 4
    // to the mask. The & 31 keeps the shift within the width of an int.
    for (const auto& [armyType, limit] : CfgProvider::Installed().MiscCfgData->RecruitRegularScoreLimit)
        if (limit <= regularScore) mask |= 1 << (static_cast<std::int32_t>(armyType) & 31);
    return mask;
}

}  // namespace Dorrik
