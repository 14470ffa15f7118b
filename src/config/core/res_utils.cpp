/*
 * Takes resource ids apart, merges, scales and converts lists of amounts, and works out what
 * speed-ups, purchases and training cost. Ids are cut at '_', either step by step through
 * TakePrefix and Parse or at once with Split. Sums by id go through Add, which throws when a total
 * leaves 32 bits. Lists are built with the checking constructors of ResAmount, so a negative
 * amount throws there, while the maps take any number. Prices, time scales and unit data are read
 * from CfgProvider::Installed() at the moment of the call, so the configuration must be installed
 * before the cost functions are used.
 */
#include "config/core/res_utils.hpp"

#include <fmt/format.h>

#include <cmath>

#include "config/core/cfg_provider.hpp"
#include "config/core/repository.hpp"
#include "config/core/row_search.hpp"
#include "config/core/world_constants.hpp"
#include "config/economy/exchanges.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"

namespace Dorrik {

namespace {

bool Parse(std::string_view text, std::int32_t& number) {
    const auto parsed = platform::ParseInteger<std::int32_t>(text);
    // Text that is no number leaves 0 here, so callers that pass on their own out parameter never
    // hand back an old value.
    number = parsed.value_or(0);
    return parsed.has_value();
}

// The number behind this prefix, whatever follows it.
std::optional<std::int32_t> NumberAfter(std::string_view prefix, std::string_view resId) {
    const auto pieces = platform::Split(resId, '_');
    // The size is tested first because pieces[1] is read below. The whole first piece must match:
    // "YBB_101" and "YBB_101_7" both give 101 for "YBB", and "YBBX_101" gives nothing.
    if (pieces.size() < 2 || pieces[0] != prefix) return std::nullopt;
    return platform::ParseInteger<std::int32_t>(pieces[1]);
}

// Two checks work together: Amount() throws when the single amount is beyond 32 bits, and the
// builtin notices when the sum is, as with 2000000000 twice.
void Add(std::int32_t& total, const ResAmount& amount) {
    if (__builtin_add_overflow(total, amount.Amount(), &total))
        throw platform::OverflowError("There is too much " + amount.ResId.value_or("") + " to count.");
}

// One amount for each id, in the order in which they first occur.
std::vector<ResAmount> Merged(const std::vector<ResAmount>& list) {
    platform::OrderedMap<std::optional<std::string>, std::int32_t> totals;
    // gold:5, oil:3, gold:2 becomes gold:7, oil:3. The key is optional, so amounts without an id
    // are summed under a key of their own, where ConvertRes leaves them out.
    for (const ResAmount& amount : list) Add(totals[amount.ResId], amount);
    std::vector<ResAmount> merged;
    // The constructor refuses a total below 0.
    for (const auto& [resId, total] : totals) merged.emplace_back(resId, total);
    return merged;
}

void Write(std::string& text, std::string_view resId, std::int32_t amount, char unitSplit, char resSplit) {
    // The separator goes in front of each entry but the first, which is recognised by the text
    // still being empty.
    if (!text.empty()) text += unitSplit;
    text.append(resId) += resSplit;
    text += std::to_string(amount);
}

// For troops that are no reservists.
platform::OrderedMap<ResType, std::int32_t> TrainingCost(const ArmsMiscCfgItem& arms, std::int32_t count) {
    // Population is not in the row itself but is looked up in the battle attributes by the unit's
    // id.
    const std::int32_t popu = CfgProvider::Installed().ArmsBattleAttrCfgData->GetTroopPopu(arms.Id);
    return {{ResType::money, count * arms.FormationCash},
            {ResType::steel, count * arms.FormationSteel},
            {ResType::oil, count * arms.FormationOil},
            {ResType::popu, count * popu}};
}

std::string ReservistResId(const ArmsMiscCfgItem& arms) {
    // The country is dropped from the unit type: 3101 gives 3101 % 1000 = 101 and so "YBB_101".
    return fmt::format("YBB_{}", ReservistUtils::TypeIdToReservistId(arms.Id));
}

// What follows the prefix; none without one.
std::optional<std::string_view> TakePrefix(std::optional<std::string_view> resId, std::optional<std::string>& majorKey) {
    // Cleared first, so that a prefix from an earlier call can't pass for one of this id.
    majorKey.reset();
    const auto end = resId ? resId->find('_') : std::string_view::npos;
    if (end == std::string_view::npos) return std::nullopt;
    majorKey = resId->substr(0, end);
    // This is a view into the caller's text and must not outlive it.
    return resId->substr(end + 1);
}

}  // namespace

bool ResUtils::ParseResId(std::optional<std::string_view> resId, std::optional<std::string>& majorKey, std::int32_t& id,
                          std::int32_t& limitTime) {
    // Both numbers are set before the first return, so they are 0 wherever parsing stops early.
    // LimitTime in ResAmount relies on this.
    id = limitTime = 0;
    const auto rest = TakePrefix(resId, majorKey);
    if (!rest) return false;
    const auto end = rest->find('_');
    if (end == std::string_view::npos) return Parse(*rest, id);
    // The time is read only when the id was a number. "WP_12_x" gives false, but leaves "WP" and
    // 12 behind for the caller.
    return Parse(rest->substr(0, end), id) && Parse(rest->substr(end + 1), limitTime);
}

// Everything after the first '_' is taken as one number here; no time limit is split off.
bool ResUtils::ParseResId(std::optional<std::string_view> resId, std::optional<std::string>& majorKey, std::int32_t& id) {
    id = 0;
    const auto rest = TakePrefix(resId, majorKey);
    return rest && Parse(*rest, id);
}

std::int32_t ResUtils::NumberInResId(std::string_view resId, std::size_t part) {
    const auto parts = platform::Split(resId, '_');
    // Part 0 is the prefix. A part beyond the end is treated like one that is no number, and both
    // end in the FormatError.
    const auto number = part < parts.size() ? platform::ParseInteger<std::int32_t>(parts[part]) : std::nullopt;
    if (number) return *number;
    throw platform::FormatError(fmt::format("'{}' has no number in part {}.", resId, part));
}

std::optional<std::string> ResUtils::Correct2CfgId(const std::optional<std::string>& resId, std::int32_t& limitTime) {
    std::optional<std::string> prefix;
    std::int32_t id;
    // Ids from 100001 to 999998 are already those of the configuration: "WP_110111" stays, and
    // "WP_110111005" becomes "WP_110111". The new id carries no time limit, but limitTime has it,
    // also when the id is returned unchanged.
    if (!ParseResId(resId, prefix, id, limitTime) || prefix != "WP" || (id > 100000 && id < 999999)) return resId;
    return fmt::format("WP_{}", id / 1000);
}

std::string ResUtils::GetDisplayResId(const std::string& resId) {
    constexpr std::string_view hidden = "WXJSK_", shown = "JSK_";
    std::string id = resId;
    if (!id.starts_with(hidden)) return id;
    // Once the id starts with the hidden prefix, later occurrences are replaced too. The search
    // goes on behind the text just put in, so that is not looked at again.
    for (std::size_t at = 0; (at = id.find(hidden, at)) != id.npos; at += shown.size()) id.replace(at, hidden.size(), shown);
    return id;
}

std::int32_t ResUtils::GetReservistIdFromResId(std::string_view resId) { return NumberAfter("YBB", resId).value_or(0); }

bool ResUtils::IsCombatTroopRes(std::string_view resId, std::int32_t& unitSubTypeId) {
    const auto id = NumberAfter("DW", resId);
    // For any other id the caller gets 0 along with false.
    unitSubTypeId = id.value_or(0);
    return id.has_value();
}

std::string ResUtils::GetMiniGameStrategyResId(std::int32_t strategyId) {
    return fmt::format("{}_{}", MiniGameStrategyResIdPrefix, strategyId);
}

// Any character may stand between the prefix and the number.
bool ResUtils::IsMiniGameStrategyResId(std::string_view resId, std::int32_t& strategyId) {
    constexpr std::size_t length = MiniGameStrategyResIdPrefix.size();
    strategyId = 0;
    // The id must be longer than the prefix, because substr(length + 1) on the bare prefix would
    // throw std::out_of_range. Of "MiniGameStrategy_12", 16 characters and the separator are
    // skipped and 12 is read.
    return resId.size() > length && resId.starts_with(MiniGameStrategyResIdPrefix) && Parse(resId.substr(length + 1), strategyId);
}

bool ResUtils::IsBattleRes(std::string_view resType) {
    // A text that is no ResType counts as no battle resource and is not an error.
    const auto parsed = platform::ParseEnum<ResType>(resType);
    return parsed && IsBattleRes(*parsed);
}

std::vector<ResAmount> ResUtils::Multiply(const std::vector<ResAmount>& list, std::int32_t rate) {
    std::vector<ResAmount> result;
    // The product passes the constructor's check, so one below 0 throws.
    for (const ResAmount& amount : list) result.emplace_back(amount.ResId, amount.Amount() * rate);
    return result;
}

std::int32_t ResUtils::ScaleRes(std::int32_t amount, float scale) {
    // An amount of 10 at scale 0.25 is 2.5 and becomes 3. A plain cast of a float outside the
    // 32-bit range is undefined in C++, hence SaturatedInt32.
    return platform::SaturatedInt32(std::ceil(static_cast<float>(amount) * scale));
}

platform::OrderedMap<std::string, std::int32_t> ResUtils::ScaleRes(const platform::OrderedMap<std::string, std::int32_t>& resArr,
                                                                   float scale) {
    platform::OrderedMap<std::string, std::int32_t> result;
    for (const auto& [resId, amount] : resArr) result[resId] = ScaleRes(amount, scale);
    return result;
}

std::vector<ResAmount> ResUtils::ScaleRes(const std::vector<ResAmount>& resArr, float scale) {
    std::vector<ResAmount> result;
    // Each entry is rounded up by itself, so the order of scaling and merging matters: gold:1
    // twice at 0.5 stays gold:1 twice, which sums to 2, while merging first gives 1.
    for (const ResAmount& amount : resArr) result.emplace_back(amount.ResId, ScaleRes(amount.Amount(), scale));
    return result;
}

platform::OrderedMap<std::string, std::int32_t> ResUtils::ConvertRes(const std::vector<ResAmount>& resArr) {
    platform::OrderedMap<std::string, std::int32_t> totals;
    for (const ResAmount& amount : resArr)
        if (amount.ResId && !amount.ResId->empty()) Add(totals[*amount.ResId], amount);
    return totals;
}

std::vector<ResAmount> ResUtils::ConvertRes(const platform::OrderedMap<std::string, std::int32_t>& resDic) {
    std::vector<ResAmount> list;
    // A negative number is fine in the map but throws here.
    for (const auto& [resId, amount] : resDic) list.emplace_back(resId, amount);
    return list;
}

std::vector<ResAmount> ResUtils::ConvertRes(const platform::OrderedMap<ResType, std::int32_t>& resDic) {
    std::vector<ResAmount> list;
    // The id becomes the ToDisplayFast text of the type, whereas Serialize2String writes the
    // ToStringFast text.
    for (const auto& [resType, amount] : resDic) list.emplace_back(resType, amount);
    return list;
}

void ResUtils::PruneEmpty(std::vector<ResAmount>& list) {
    // The size is tested once, before anything is removed: two amounts of 0 leave an empty list,
    // but a single 0 stays.
    if (list.size() > 1) std::erase_if(list, [](const ResAmount& amount) { return amount.Num <= 0; });
}

std::vector<ResAmount> ResUtils::ResUnique(std::vector<ResAmount>& list) {
    // Pruning comes before summing, so a negative amount is dropped and not subtracted: gold:5 and
    // gold:-2 give gold:5.
    PruneEmpty(list);
    return Merged(list);
}

// The merged list is complete before it is assigned, so the given one is unchanged if a sum
// throws.
void ResUtils::MergeResAmountList(std::vector<ResAmount>& resAmounts) { resAmounts = Merged(resAmounts); }

std::string ResUtils::Serialize2String(const platform::OrderedMap<ResType, std::int32_t>& resDict, char unitSplit,
                                       char resSplit) {
    std::string text;
    for (const auto& [resType, amount] : resDict)
        Write(text, ResTypeExtensions::ToStringFast(resType), amount, unitSplit, resSplit);
    return text;
}

std::string ResUtils::Serialize2String(const std::vector<ResAmount>& resAmounts, char unitSplit, char resSplit) {
    std::string text;
    // An amount without an id is written with an empty name, as ":5".
    for (const ResAmount& amount : resAmounts) Write(text, amount.ResId.value_or(""), amount.Amount(), unitSplit, resSplit);
    return text;
}

std::vector<ResAmount> ResUtils::Parse2ResList(std::string_view rawText, char unitSplit, char resSplit) {
    std::vector<ResAmount> list;
    for (const std::string_view unit : platform::Split(rawText, unitSplit)) {
        const auto parts = platform::Split(unit, resSplit);
        // Only units of exactly two parts count; with ':' both "money" and "money:1:2" are dropped
        // without an error.
        if (parts.size() != 2) continue;
        const std::int32_t amount = platform::ParseInteger<std::int32_t>(parts[1]).value_or(0);
        // A count that can't be read became 0 above and is dropped by the same test as a real 0.
        // Repeated ids stay separate entries.
        if (amount > 0 && ResTypeExtensions::IsDefinedFast(parts[0])) list.emplace_back(std::string(parts[0]), amount);
    }
    return list;
}

ResAmount ResUtils::GetAccelCost(float leftTime, bool allowFreeAccTime) {
    // The limit itself is not free: if FreeAccTime were 300, a time of 299.5 would cost 0 and one
    // of 300 would cost 300.
    if (allowFreeAccTime && leftTime < static_cast<float>(CfgProvider::Installed().MiscCfgData->FreeAccTime))
        return {ResType::accelTime, 0};
    // A started unit counts in full, 12.2 as 13. A time of -1 or less throws in the constructor.
    return {ResType::accelTime, platform::SaturatedInt32(std::ceil(leftTime))};
}

// All kinds take the same speed-up; only its price in diamonds differs.
ResAmount ResUtils::GetAccelCost(float leftTime, AccOpType, bool allowFreeAccTime) {
    return GetAccelCost(leftTime, allowFreeAccTime);
}

float ResUtils::GetAccOpPriceScale(AccOpType accOpType) {
    const auto& misc = CfgProvider::Installed().MiscCfgData;
    switch (accOpType) {
        case AccOpType::Build: return static_cast<float>(misc->BuildAccPriceScale);
        case AccOpType::Train: return static_cast<float>(misc->TrainAccPriceScale);
        case AccOpType::Rebuild: return static_cast<float>(misc->RebuildAccPriceScale);
        // Other kinds keep the plain price.
        default: return 1;
    }
}

std::int32_t ResUtils::GetAccNeedDiamond(float leftTime, AccOpType accOpType) {
    // The scale applies to the time, before rounding and before the exchange: 11 at a scale of 1.5
    // is 16.5, so the price is asked for 17 accelTime.
    const std::int64_t time = platform::SaturatedInt64(std::ceil(GetAccOpPriceScale(accOpType) * leftTime));
    std::optional<ResAmount> price;
    if (CfgProvider::Installed().ResExchangeCfgData->TryGetExchangeAmt(ResType::accelTime, time, price)) return price->Amount();
    throw platform::KeyNotFoundError("Nothing buys accelTime.");
}

std::optional<ResAmount> ResUtils::CalcBuyResNeedDeduction(const std::string& resId, std::int64_t amount) {
    std::optional<ResAmount> price;
    if (amount < 1) return price;
    // Diamonds stand for themselves one to one, without a look at the exchange table.
    if (resId == "diamond") return ResAmount(resId, amount);
    CfgProvider::Installed().ResExchangeCfgData->TryGetExchangeAmt(resId, amount, price);
    return price;
}

std::int32_t ResUtils::CalcBuyResNeedDiamond(const std::string& resId, std::int64_t amount) {
    // This must come first: CalcBuyResNeedDeduction also returns nothing for such amounts, which
    // would turn into -1 below.
    if (amount < 1) return 0;
    const auto price = CalcBuyResNeedDeduction(resId, amount);
    // A price in some other resource counts as not for sale here and gives -1 as well.
    return price && price->ResId == "diamond" ? price->Amount() : -1;
}

std::vector<ResAmount> ResUtils::GetTrainTroopRes(const ArmsMiscCfgItem& armsCfg, std::int32_t totalAmount,
                                                  std::int32_t containsReservistCnt) {
    // Of 10 troops with 4 reservists, 6 are paid for in full and the other 4 are added below as
    // their own resource.
    std::vector<ResAmount> cost = ConvertRes(TrainingCost(armsCfg, totalAmount - containsReservistCnt));
    if (containsReservistCnt > 0) cost.emplace_back(ReservistResId(armsCfg), containsReservistCnt);
    // With reservists only, the four costs are 0 and go, which leaves just the reservists. With no
    // troops at all the list ends up empty.
    PruneEmpty(cost);
    return cost;
}

platform::OrderedMap<ResType, std::int32_t> ResUtils::GetTrainTroopResDic(const ArmsMiscCfgItem& armsCfg,
                                                                          std::int32_t totalAmount,
                                                                          std::int32_t containsReservistCnt) {
    auto cost = TrainingCost(armsCfg, totalAmount - containsReservistCnt);
    // The map is keyed by ResType, so reservists appear in it only if their id is itself a
    // ResType. Amounts of 0 stay, unlike in GetTrainTroopRes.
    const auto reservists = platform::ParseEnum<ResType>(ReservistResId(armsCfg));
    if (containsReservistCnt > 0 && reservists) cost[*reservists] = containsReservistCnt;
    return cost;
}

std::string ArmsCoatUtils::ToCoatCfgResId(const std::string& resId) {
    if (!resId.starts_with("TZ_") || CfgProvider::Installed().RepositoryCfgData->IsValidRes(resId)) return resId;
    // The search starts at 3 to pass the '_' of "TZ_": in "TZ_110111_7" it finds position 9 and
    // keeps "TZ_110111". Without a second '_' the whole id comes back.
    return resId.substr(0, resId.find('_', 3));
}

// This and CoatTimeTypeToDay are inverses, so a new time limit needs a case in both.
ArmsCoatTimeLimitType ArmsCoatUtils::DayToCoatTimeType(std::int32_t suffix) {
    switch (suffix) {
        case 0: return ArmsCoatTimeLimitType::Permanent;
        case 1: return ArmsCoatTimeLimitType::OneDay;
        case 7: return ArmsCoatTimeLimitType::SevenDay;
        case 30: return ArmsCoatTimeLimitType::ThirtyDay;
        case 90: return ArmsCoatTimeLimitType::NinetyDay;
        default: throw platform::ArgumentOutOfRangeError("suffix", suffix);
    }
}

std::int32_t ArmsCoatUtils::CoatTimeTypeToDay(ArmsCoatTimeLimitType coatTimeType) {
    switch (coatTimeType) {
        case ArmsCoatTimeLimitType::Permanent: return 0;
        case ArmsCoatTimeLimitType::OneDay: return 1;
        case ArmsCoatTimeLimitType::SevenDay: return 7;
        case ArmsCoatTimeLimitType::ThirtyDay: return 30;
        case ArmsCoatTimeLimitType::NinetyDay: return 90;
    }
    // Reached only by a value that is none of the cases above, such as a number cast to the enum.
    throw platform::ArgumentOutOfRangeError("coatTimeType", coatTimeType);
}

std::int64_t ArmsCoatUtils::GetArmsCoatBuySeconds(ArmsCoatTimeLimitType timeType) {
    // SevenDay gives 7 * 86400 = 604800. Permanent gives 0, which callers must not take for a
    // limit that has run out.
    return std::int64_t{CoatTimeTypeToDay(timeType)} * 86400;
}

std::int64_t ClientTryPayResult::GetOriginPayAmount(const std::string& resId) const { return ValueOr0(OriginCost, resId); }
std::int64_t ClientTryPayResult::GetRealPayAmount(const std::string& resId) const { return ValueOr0(RealPay, resId); }

std::string ClientTryPayResult::ToString() const {
    std::string text = fmt::format("是否可支付成功: {}\n原始价格:", Success ? "True" : "False");
    // Each entry is followed by a comma and a space, the last one too: "goldx5, oilx3, ".
    for (const auto& [resId, amount] : OriginCost) text += fmt::format("{}x{}, ", resId, amount);
    text += "\n实际支付:";
    for (const auto& [resId, amount] : RealPay) text += fmt::format("{}x{}, ", resId, amount);
    return text;
}

}  // namespace Dorrik
