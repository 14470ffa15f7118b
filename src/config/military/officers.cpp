/*
 * Resolves which skills and troop classes belong to an officer, and answers questions about ranks,
 * limits, retirement and joint skills. PostResolve and PostInit prepare fields that the later
 * lookups merely read: the troop classes for IsSuitFilter and the highest rank by quality for
 * GetMaxRank. The rules in OfficerMiscCfgData hold no data of their own; they ask the installed
 * configuration at each call, so they follow a change of it.
 */
#include "config/military/officers.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "config/core/cfg_provider.hpp"
#include "config/core/item_at.hpp"
#include "config/core/row_search.hpp"
#include "config/core/world_constants.hpp"
#include "config/military/officer_skills.hpp"
#include "config/military/troop_establishment.hpp"

namespace Dorrik {

void OfficerCfgItem::PostResolve(const Tables& tables) {
    SkillId_Ref = FindRow(tables.OfficerSkillCfgData, SkillId);
    CooperateSkillId_Ref = FindRows(tables.OfficerSkillCfgData, CooperateSkillId);

    // An empty list is treated like a first entry of 0, which goes to the lookup by variety below.
    const std::int32_t troops = SuitTroop.empty() ? 0 : SuitTroop[0];
    // The number decides how it is read: 101 is an arms type and gives exactly one class, while 3
    // is a variety that can stand for several.
    if (troops >= 100) {
        UnitFilterType = {tables.ArmsEstablishmentCfgData->GetUnitFilterTypeByArmsType(troops)};
    } else {
        const auto& types = ArmsEstablishmentCfgItem::SuitFilterTroopsType;
        const auto found = types.find(troops);
        // A variety without an entry gets a list with None in it, so a filter for None matches
        // such an officer.
        UnitFilterType = found == types.end() ? std::vector{::Dorrik::UnitFilterType::None} : found->second;
    }
}

bool OfficerCfgItem::IsSuitFilter(::Dorrik::UnitFilterType filterType) const {
    return std::ranges::find(UnitFilterType, filterType) != UnitFilterType.end();
}
bool OfficerCfgItem::IsSuitFilter(const std::vector<::Dorrik::UnitFilterType>& filterTypes) const {
    // An empty list of filters matches no officer.
    return std::ranges::any_of(filterTypes, [this](::Dorrik::UnitFilterType type) { return IsSuitFilter(type); });
}

std::int32_t OfficerCfgData::GetOfficerQuality(std::int32_t cfgId) const {
    const OfficerCfgItem* officer = GetOrDefault(cfgId);
    return officer ? officer->Quality : 0;
}

void OfficerPromoteCfgData::PostInit() {
    MaxRank = Highest(DataList(), &OfficerPromoteCfgItem::Id);
    for (const OfficerPromoteCfgItem* row : DataList()) {
        // The first rank of a quality creates an entry of 0, which the next line raises. If ranks
        // 2 and 3 both need quality 4, the entry for 4 ends at 3, whatever the order of the rows.
        std::int32_t& maxRank = _qualityMaxRank[row->NeedQuality];
        maxRank = std::max(maxRank, row->Id);
    }
}

float OfficerPromoteCfgData::GetAddPercentByRank(std::int32_t rank) const {
    const OfficerPromoteCfgItem* row = GetOrDefault(rank);
    return row ? row->AddPercent : 0;
}
std::int32_t OfficerPromoteCfgData::GetMaxRank(std::int32_t quality) const {
    const auto found = _qualityMaxRank.find(quality);
    return found == _qualityMaxRank.end() ? 1 : found->second;
}

namespace {

const MiscCfgData& Constants() { return *CfgProvider::Installed().MiscCfgData; }

// Turns a missing rank into an exception, so that the two callers can read their field without a
// check. GetPromoteCfgItem skips this and hands the null on.
const OfficerPromoteCfgItem& NeedRank(std::int32_t rank) {
    if (const OfficerPromoteCfgItem* row = CfgProvider::Installed().OfficerPromoteCfgData->GetOrDefault(rank)) return *row;
    throw platform::Exception(fmt::format("rank:{} 没有对应的进阶数据", rank));
}

}  // namespace

std::int32_t OfficerMiscCfgData::MaxLen() const { return Constants().OfficerMaxLen + Constants().ExpandOfficerLen; }
std::int32_t OfficerMiscCfgData::MaxLv() const { return Constants().OfficerMaxLevel; }

OfficerPromoteCfgItem* OfficerMiscCfgData::GetPromoteCfgItem(std::int32_t rank) const {
    return CfgProvider::Installed().OfficerPromoteCfgData->GetOrDefault(rank);
}
std::int32_t OfficerMiscCfgData::GetPromoteOfficerNeed(std::int32_t rank) const { return NeedRank(rank).NeedAmt; }
std::int32_t OfficerMiscCfgData::GetPromoteQualityNeed(std::int32_t rank) const { return NeedRank(rank).NeedQuality; }

std::int32_t OfficerMiscCfgData::GetSkillBarUnlockNeed(std::int32_t index) const {
    return ItemAt(Constants().SkillSlotUnlock, index);
}

std::int32_t OfficerMiscCfgData::GetRetireRwdByQuality(std::int32_t quality) const {
    const auto& rewards = Constants().RetireRwd;
    const auto found = rewards.find(quality);
    // A stored 0 falls through to the same exception as a missing quality, so callers never get 0.
    if (found != rewards.end() && found->second != 0) return found->second;
    throw platform::Exception(fmt::format("quality:{} 没有对应的退役数据", quality));
}
std::int32_t OfficerMiscCfgData::GetRetireRwdByCfgId(std::int32_t cfgId) const {
    return GetRetireRwdByQuality(CfgProvider::Installed().OfficerCfgData->Get(cfgId).Quality);
}

std::vector<std::int32_t> OfficerUtils::GetCooperateSkill(const std::vector<std::int32_t>& officerCfgIdList) {
    const std::set<std::int32_t> officers(officerCfgIdList.begin(), officerCfgIdList.end());
    std::vector<std::int32_t> skills;
    for (const OfficerSkillCfgItem* skill : CfgProvider::Installed().OfficerSkillCfgData->DataList()) {
        // Sets on both sides make duplicates count once: officers 7, 7 and 8 are two officers, not
        // three.
        const std::set<std::int32_t> needed(skill->UnionOfficer.begin(), skill->UnionOfficer.end());
        // Three matches are enough even if the skill lists more: with 1, 2, 3 and 4 needed,
        // officers 2, 3 and 4 bring it in. A skill that lists fewer than three different officers
        // can't qualify. The ids come out in table order.
        if (std::ranges::count_if(needed, [&](std::int32_t id) { return officers.contains(id); }) >= 3)
            skills.push_back(skill->Id);
    }
    return skills;
}

}  // namespace Dorrik
