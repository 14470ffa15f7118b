/*
 * Merges a newly sent brief into the kept one and tells when to ask for it again. Update resets
 * the age, use count and mark that Dirty judges by; callers raise HitCount. Lookups give 0 or
 * false where nothing was sent.
 */
#include "records/cached_briefs.hpp"

#include <algorithm>

#include "core/time/time.hpp"
#include "records/members_of_both.hpp"

namespace Dorrik {

template <class T, std::int32_t Limit>
void CachedInfo<T, Limit>::Update(const T& info) {
    bool sent = true;  // members without a flag always are
    ForEachMemberOfBoth(static_cast<T&>(*this), info, [&]<class M>(std::string_view name, M& kept, const M& news) {
        if constexpr (std::is_same_v<M, bool>) {
            // Governs just the next member visited, so in Members each flag must directly precede
            // its own. Once true, the kept flag stays true.
            if (name.ends_with("Assigned")) {
                sent = news;
                kept = kept || news;
                return;
            }
        }
        if (sent) kept = news;
        sent = true;
    });
    _updateTime = TimeEngine::UnixTimeSeconds();
    _dirty = false;
    HitCount = 0;
}

template <class T, std::int32_t Limit>
bool CachedInfo<T, Limit>::Dirty() {
    if (_dirty) return true;
    const std::int64_t age = TimeEngine::UnixTimeSeconds() - _updateTime;
    // With a Limit of 5, a fifth use at an age of one second sets the count back to 4.
    if (HitCount >= Limit) {
        if (age < 2) HitCount = Limit - 1;
        else _dirty = true;
    }
    // Against 0 the age would be the whole Unix time, far above 600.
    if (_updateTime == 0) return false;
    if (age > 600) _dirty = true;
    return _dirty;
}

template class CachedInfo<CachedPlayerInfo, CachedPlayerInfo::HitCountLimit>;
template class CachedInfo<CachedLegionInfo, CachedLegionInfo::HitCountLimit>;
template class CachedInfo<CachedConvInfo, CachedConvInfo::HitCountLimit>;

std::int32_t CachedPlayerInfo::GetCombatPower(BattleCountry country) const {
    if (!CombatPower) return 0;
    const auto found = CombatPower->find(country);
    return found == CombatPower->end() ? 0 : found->second;
}

void CachedLegionInfo::OnDeserialized() {
    // A sent list overrides a sent count.
    if (!MemberIdListAssigned || !MemberIdList) return;
    MemberCountAssigned = true;
    MemberCount = static_cast<std::int32_t>(MemberIdList->size());
}

bool CachedConvInfo::Contains(std::int64_t playerId) const {
    return MemberInfoList && std::ranges::count(*MemberInfoList, playerId, &ConvMemberInfo::UserId) > 0;
}

}  // namespace Dorrik
