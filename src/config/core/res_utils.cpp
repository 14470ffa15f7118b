#include "config/core/res_utils.hpp"

#include "config/core/cfg_provider.hpp"
#include "config/core/repository.hpp"

namespace Dorrik {

namespace {

bool Parse(std::string_view text, std::int32_t& number) {
    const auto parsed = platform::ParseInteger<std::int32_t>(text);
    number = parsed.value_or(0);
    return parsed.has_value();
}

// What follows the prefix; none without one.
std::optional<std::string_view> TakePrefix(std::optional<std::string_view> resId, std::optional<std::string>& majorKey) {
    majorKey.reset();
    const auto end = resId ? resId->find('_') : std::string_view::npos;
    if (end == std::string_view::npos) return std::nullopt;
    majorKey = resId->substr(0, end);
    return resId->substr(end + 1);
}

}  // namespace

bool ResUtils::ParseResId(std::optional<std::string_view> resId, std::optional<std::string>& majorKey, std::int32_t& id,
                          std::int32_t& limitTime) {
    id = limitTime = 0;
    const auto rest = TakePrefix(resId, majorKey);
    if (!rest) return false;
    const auto end = rest->find('_');
    if (end == std::string_view::npos) return Parse(*rest, id);
    return Parse(rest->substr(0, end), id) && Parse(rest->substr(end + 1), limitTime);
}

bool ResUtils::ParseResId(std::optional<std::string_view> resId, std::optional<std::string>& majorKey, std::int32_t& id) {
    id = 0;
    const auto rest = TakePrefix(resId, majorKey);
    return rest && Parse(*rest, id);
}

std::string ResUtils::GetDisplayResId(const std::string& resId) {
    constexpr std::string_view hidden = "WXJSK_", shown = "JSK_";
    std::string id = resId;
    if (!id.starts_with(hidden)) return id;
    for (std::size_t at = 0; (at = id.find(hidden, at)) != id.npos; at += shown.size()) id.replace(at, hidden.size(), shown);
    return id;
}

std::string ArmsCoatUtils::ToCoatCfgResId(const std::string& resId) {
    if (!resId.starts_with("TZ_") || CfgProvider::Installed().RepositoryCfgData->IsValidRes(resId)) return resId;
    return resId.substr(0, resId.find('_', 3));
}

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

}  // namespace Dorrik
