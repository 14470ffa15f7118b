// Resource ids, lists of amounts, and what things cost. An id is a plain name ("diamond"), or a prefix and a number
// ("WP_110111"), or these and a time limit ("TZ_110111_7").
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "config/core/res_amount.hpp"
#include "enums/AccOpType.hpp"
#include "enums/ArmsCoatTimeLimitType.hpp"
#include "enums/BattleCountry.hpp"
#include "enums/ResType.hpp"

namespace Dorrik {

struct ArmsMiscCfgItem;

class ResUtils {
public:
    static constexpr std::string_view MiniGameStrategyResIdPrefix = "MiniGameStrategy";
    static constexpr std::array BattleResSet{ResType::strategyPoint, ResType::popu, ResType::money,
                                             ResType::steel,         ResType::oil,  ResType::food};

    // Takes an id apart as far as it goes: the prefix is there also when a later part is no number, which gives false.
    static bool ParseResId(std::optional<std::string_view> resId, std::optional<std::string>& majorKey, std::int32_t& id,
                           std::int32_t& limitTime);
    // For ids without a time limit.
    static bool ParseResId(std::optional<std::string_view> resId, std::optional<std::string>& majorKey, std::int32_t& id);

    // The number in one of the parts, 7 in part 2 of "TZ_110111_7". A FormatError where there is none.
    static std::int32_t NumberInResId(std::string_view resId, std::size_t part);

    // The id in the configuration for that of a single weapon, which has three more digits. Other ids stay as they are.
    static std::optional<std::string> Correct2CfgId(const std::optional<std::string>& resId, std::int32_t& limitTime);
    // The id that players see: "JSK_600" for "WXJSK_600".
    static std::string GetDisplayResId(const std::string& resId);

    static bool IsReservistRes(std::string_view resId) { return resId.starts_with("YBB_"); }
    // 0 for what is no reservist.
    static std::int32_t GetReservistIdFromResId(std::string_view resId);
    static bool IsCombatTroopRes(std::string_view resId, std::int32_t& unitSubTypeId);
    static bool IsCoatReward(std::optional<std::string_view> resId) { return resId && resId->starts_with("TZ_"); }
    static bool IsLuckyGoodsSpecialReward(std::optional<std::string_view> resId) { return resId == "TZDHQ"; }
    static std::string GetMiniGameStrategyResId(std::int32_t strategyId);
    static bool IsMiniGameStrategyResId(std::string_view resId, std::int32_t& strategyId);
    static bool IsBattleRes(ResType resType) { return std::ranges::find(BattleResSet, resType) != BattleResSet.end(); }
    static bool IsBattleRes(std::string_view resType);
    static bool IsNeedScaleRewardRes(ResType resType) { return resType != ResType::strategyPoint; }

    static std::vector<ResAmount> Multiply(const std::vector<ResAmount>& list, std::int32_t rate);
    // Fractions are rounded up.
    static std::int32_t ScaleRes(std::int32_t amount, float scale);
    static platform::OrderedMap<std::string, std::int32_t> ScaleRes(const platform::OrderedMap<std::string, std::int32_t>& resArr,
                                                                    float scale);
    static std::vector<ResAmount> ScaleRes(const std::vector<ResAmount>& resArr, float scale);

    // Sums by id, without the amounts that have none.
    static platform::OrderedMap<std::string, std::int32_t> ConvertRes(const std::vector<ResAmount>& resArr);
    static std::vector<ResAmount> ConvertRes(const platform::OrderedMap<std::string, std::int32_t>& resDic);
    static std::vector<ResAmount> ConvertRes(const platform::OrderedMap<ResType, std::int32_t>& resDic);

    // Removes amounts of 0 and less. A single amount stays, whatever it is.
    static void PruneEmpty(std::vector<ResAmount>& list);
    // One amount for each id. The first also prunes the given list.
    static std::vector<ResAmount> ResUnique(std::vector<ResAmount>& list);
    static void MergeResAmountList(std::vector<ResAmount>& resAmounts);

    // "gold:5,oil:3" with ',' and ':'.
    static std::string Serialize2String(const platform::OrderedMap<ResType, std::int32_t>& resDict, char unitSplit,
                                        char resSplit);
    static std::string Serialize2String(const std::vector<ResAmount>& resAmounts, char unitSplit, char resSplit);
    // Skips what is no positive amount of a known resource.
    static std::vector<ResAmount> Parse2ResList(std::string_view rawText, char unitSplit, char resSplit);

    // The speed-up that a remaining time takes. Short times can be free.
    static ResAmount GetAccelCost(float leftTime, bool allowFreeAccTime);
    static ResAmount GetAccelCost(float leftTime, AccOpType accOpType, bool allowFreeAccTime);
    // By how much the price in diamonds of a speed-up is raised.
    static float GetAccOpPriceScale(AccOpType accOpType);
    // What the speed-up for a remaining time costs in diamonds. A KeyNotFoundError where it is not on sale.
    static std::int32_t GetAccNeedDiamond(float leftTime, AccOpType accOpType);

    // The price of a missing amount; none for nothing to buy, and for what is not on sale.
    static std::optional<ResAmount> CalcBuyResNeedDeduction(const std::string& resId, std::int64_t amount);
    // 0 for nothing to buy, -1 for what diamonds don't buy.
    static std::int32_t CalcBuyResNeedDiamond(const std::string& resId, std::int64_t amount);
    static bool CanUseDiamond(const std::string& costType) { return CalcBuyResNeedDiamond(costType, 1) > 0; }

    // What training costs. Reservists are spent themselves, in place of money, steel, oil and population. More reservists than
    // troops are an ArgumentOutOfRangeError for the first; the second has all four amounts, whatever they are.
    static std::vector<ResAmount> GetTrainTroopRes(const ArmsMiscCfgItem& armsCfg, std::int32_t totalAmount,
                                                   std::int32_t containsReservistCnt);
    static platform::OrderedMap<ResType, std::int32_t> GetTrainTroopResDic(const ArmsMiscCfgItem& armsCfg,
                                                                           std::int32_t totalAmount,
                                                                           std::int32_t containsReservistCnt);
};

// Reservists are the same troops in every country: their id is the unit type without its country.
class ReservistUtils {
public:
    static std::int32_t TypeIdToReservistId(std::int32_t typeId) { return typeId % 1000; }
    static std::int32_t GetReservistToTroopType(BattleCountry country, std::int32_t reservistId) {
        return reservistId + static_cast<std::int32_t>(country) * 1000;
    }
};

class ArmsCoatUtils {
public:
    // A coat with a time limit is configured under the id without it, unless the item table has a row of its own.
    static std::string ToCoatCfgResId(const std::string& resId);
    // 7 is SevenDay, 0 Permanent. An ArgumentOutOfRangeError for what coats don't have, also below.
    static ArmsCoatTimeLimitType DayToCoatTimeType(std::int32_t suffix);
    static std::int32_t CoatTimeTypeToDay(ArmsCoatTimeLimitType coatTimeType);
    static std::int64_t GetArmsCoatBuySeconds(ArmsCoatTimeLimitType timeType);
};

// What came of an attempt to pay: the price that was asked, and what is really paid.
struct ClientTryPayResult {
    bool Success = false;
    platform::OrderedMap<std::string, std::int64_t> OriginCost;
    platform::OrderedMap<std::string, std::int64_t> RealPay;

    // 0 for what is not in the price.
    std::int64_t GetOriginPayAmount(const std::string& resId) const;
    std::int64_t GetRealPayAmount(const std::string& resId) const;
    std::string ToString() const;
};

}  // namespace Dorrik
