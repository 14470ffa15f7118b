// Resource ids. An id is a plain name ("diamond"), or a prefix and a number ("WP_110111"), or these and a time limit
// ("TZ_110111_7").
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "enums/ArmsCoatTimeLimitType.hpp"

namespace Dorrik {

class ResUtils {
public:
    // Takes an id apart as far as it goes: the prefix is there also when a later part is no number, which gives false.
    static bool ParseResId(std::optional<std::string_view> resId, std::optional<std::string>& majorKey, std::int32_t& id,
                           std::int32_t& limitTime);
    // For ids without a time limit.
    static bool ParseResId(std::optional<std::string_view> resId, std::optional<std::string>& majorKey, std::int32_t& id);

    // The id that players see: "JSK_600" for "WXJSK_600".
    static std::string GetDisplayResId(const std::string& resId);
};

class ArmsCoatUtils {
public:
    // A coat with a time limit is configured under the id without it, unless the item table has a row of its own.
    static std::string ToCoatCfgResId(const std::string& resId);
    // 7 is SevenDay, 0 Permanent. An ArgumentOutOfRangeError for a number of days that coats don't have.
    static ArmsCoatTimeLimitType DayToCoatTimeType(std::int32_t suffix);
};

}  // namespace Dorrik
