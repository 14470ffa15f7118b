#include "config/core/res_utils.hpp"

#include "platform/text.hpp"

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

}  // namespace Dorrik
