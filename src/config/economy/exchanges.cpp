/*
 * Prices one resource in another, converts items with a time limit, and reads chests and coat
 * offers. Rows are searched in table order and the first match counts, for the price as well as
 * for the graph that PostInit builds to see what diamonds lead to. The overloads that yield a
 * ResAmount rest on those with separate results and clear their output first, so a failed lookup
 * leaves nothing old behind.
 */
#include "config/economy/exchanges.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <unordered_set>

#include "config/core/res_utils.hpp"
#include "config/core/row_search.hpp"
#include "platform/basics/random.hpp"

namespace Dorrik {

// Rounds up to whole batches: 250 wanted at 100 a batch are 3 batches, which at 20 each cost 60.
// DestRes must not be 0, as it is the divisor; FindExchange returns only rows where it is above 0.
std::int32_t ResExchangeCfgItem::NeedExchangeAmount(std::int64_t destAmount) const {
    const float batches = std::ceil(static_cast<float>(destAmount) / static_cast<float>(DestRes.Amount()));
    // The price goes through a ResAmount so that its Amount() does the narrowing from 64 to 32
    // bits.
    ResAmount price;
    price.ResId = ExchangeRes.ResId;
    price.Num = platform::SaturatedInt64(static_cast<double>(batches) * ExchangeRes.Amount());
    return price.Amount();
}

ResExchangeCfgItem* ResExchangeCfgData::FindExchange(const std::optional<std::string>& destRes) const {
    return FirstRow(DataList(),
                    [&](const ResExchangeCfgItem& row) { return row.DestRes.Num > 0 && row.DestRes.ResId == destRes; });
}

// From diamonds to what they buy, and on to what that buys. Exchanges may lead in a circle.
void ResExchangeCfgData::PostInit() {
    using ResId = std::optional<std::string>;
    // Only the first row for each resource enters the graph, the same one that FindExchange picks.
    std::unordered_set<ResId> priced;
    std::unordered_map<ResId, std::vector<ResId>> bought;
    for (const ResExchangeCfgItem* row : DataList())
        if (row->DestRes.Num > 0 && priced.insert(row->DestRes.ResId).second)
            bought[row->ExchangeRes.ResId].push_back(row->DestRes.ResId);

    // Holds what has been reached already. A resource is queued only when it is new here, which is
    // what ends the walk on a circle. If diamonds buy gold, gold buys wood and wood buys gold,
    // then gold and wood are queued once each.
    std::unordered_set<ResId> within{"diamond"};
    for (std::vector<ResId> next{"diamond"}; !next.empty();) {
        // A copy, because pop_back destroys the element.
        const ResId paid = next.back();
        next.pop_back();
        for (const ResId& resId : bought[paid])
            if (within.insert(resId).second) next.push_back(resId);
    }

    for (const ResExchangeCfgItem* row : DataList())
        if (row->DestRes.Num > 0 && within.contains(row->ExchangeRes.ResId))
            ExchangeTopRes[row->DestRes.ResId.value_or("")] = "diamond";
}

bool ResExchangeCfgData::TryGetExchangeAmt(const std::string& destStr, std::int64_t destAmt,
                                           std::optional<std::string>& exchangeRes, std::int32_t& exchangeAmt) const {
    const ResExchangeCfgItem* exchange = FindExchange(destStr);
    // On failure both outputs are overwritten too, with no resource and 0.
    exchangeRes = exchange ? exchange->ExchangeRes.ResId : std::nullopt;
    exchangeAmt = exchange ? exchange->NeedExchangeAmount(destAmt) : 0;
    return exchange;
}

bool ResExchangeCfgData::TryGetExchangeAmt(const std::string& destStr, std::int64_t destAmt,
                                           std::optional<ResAmount>& exchangeAmt) const {
    std::optional<std::string> resId;
    std::int32_t amount;
    exchangeAmt.reset();
    if (TryGetExchangeAmt(destStr, destAmt, resId, amount)) exchangeAmt.emplace(resId, amount);
    return exchangeAmt.has_value();
}

bool ResExchangeCfgData::TryGetExchangeAmt(ResType destType, std::int64_t destAmt, std::optional<ResAmount>& exchangeAmt) const {
    return TryGetExchangeAmt(std::string(ResTypeExtensions::ToDisplayFast(destType)), destAmt, exchangeAmt);
}

bool TimeLimitTypeResExchangeCfgItem::GetAmount(ArmsCoatTimeLimitType timeLimitType, std::int32_t& amount) const {
    // A time limit of 0 wraps round to the largest index and so fails the same comparison as one
    // past the end.
    const auto index = static_cast<std::size_t>(timeLimitType) - 1;
    const bool isThere = index < ToResAmount.size();
    amount = isThere ? ToResAmount[index] : 0;
    return isThere;
}

bool TimeLimitTypeResExchangeCfgData::GetExchangeResAmount(const std::string& resId, ArmsCoatTimeLimitType timeLimitType,
                                                           std::optional<std::string>& exchangeResId,
                                                           std::int32_t& exchangeResAmount) const {
    const auto* row = FirstRow(DataList(), [&](const TimeLimitTypeResExchangeCfgItem& each) { return each.ResId == resId; });
    exchangeResId.reset();
    exchangeResAmount = 0;
    if (!row) return false;
    exchangeResId = row->ToResType;
    // The result is not passed on: the amount is 0 for a missing time limit, and true only tells
    // that the resource has a row.
    row->GetAmount(timeLimitType, exchangeResAmount);
    return true;
}

bool TimeLimitTypeResExchangeCfgData::GetExchangeResAmount(const std::string& resId, ArmsCoatTimeLimitType timeLimitType,
                                                           std::optional<ResAmount>& resAmount) const {
    std::optional<std::string> exchangeResId;
    std::int32_t amount;
    resAmount.reset();
    if (GetExchangeResAmount(resId, timeLimitType, exchangeResId, amount)) resAmount.emplace(exchangeResId, amount);
    return resAmount.has_value();
}

ChestRwdThreshold::ChestRwdThreshold(const std::vector<std::int32_t>& amounts) {
    if (amounts.empty()) return;
    // The comparison serves as index 0 or 1. A single value is thus both ends, while 10 and 3
    // become 3 and 10; further values are ignored.
    std::tie(Min, Max) = std::minmax(amounts[0], amounts[amounts.size() > 1]);
}

// The 1 is added so that Max itself can come up.
std::int32_t ChestRwdThreshold::GetRandomValue() const { return platform::Random::Between(Min, Max + 1); }

std::string ChestRwdThreshold::ToDisplayString() const {
    return Min == Max ? std::to_string(Min) : fmt::format("{}~{}", Min, Max);
}

// The cards to choose from are all of one quality and country: "BKZ_5_2".
void ChestCfgItem::PostInit() {
    if (!IsOptionArmsBox()) return;
    // The first card found decides for the whole chest, and rewards of other kinds are passed
    // over. "BKZ_5_2" gives quality 5 and country 2.
    for (const ProbRewardCfgItem& reward : RwdList) {
        if (!reward.ResId.starts_with("BKZ_")) continue;
        // The type needs its full name here, because the member of the same name hides it.
        ArmsQuality = static_cast<::Dorrik::ArmsQuality>(ResUtils::NumberInResId(reward.ResId, 1));
        BattleCountry = static_cast<::Dorrik::BattleCountry>(ResUtils::NumberInResId(reward.ResId, 2));
        return;
    }
}

std::int32_t ChestCfgData::GetBoxId(std::string_view resId) {
    const auto parts = platform::Split(resId, '_');
    // "BOX_12" gives 12, while "BOX", "TZ_3" and "BOX_x" all give 0.
    return parts.size() > 1 && parts[0] == "BOX" ? platform::ParseInteger<std::int32_t>(parts[1]).value_or(0) : 0;
}

void CoatExchangeCfgData::PostInit() {
    // Offers of group 0 are listed under 0 and not repeated under the other groups.
    for (const CoatExchangeCfgItem* row : DataList()) GroupDict[row->Group].push_back(row->Id);
    GroupCnt = static_cast<std::int32_t>(GroupDict.size());
}

bool CoatExchangeCfgData::IsAvailableCfgId(std::int32_t exchangeId, std::int32_t groupId, CoatExchangeCfgItem*& cfgItem) const {
    // Set before the group is checked, so the caller gets the offer even when the answer is false
    // because it belongs to another group.
    cfgItem = GetById(exchangeId);
    return cfgItem && (cfgItem->Group == 0 || cfgItem->Group == groupId);
}

}  // namespace Dorrik
