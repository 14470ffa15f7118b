/*
 * Makes amounts of one resource from text, an id or a ResType, and does the arithmetic on them.
 * The operators return through the constructor that takes an id and a count, so a difference below
 * 0 throws there.
 */
#include "config/core/res_amount.hpp"

#include <fmt/format.h>

#include <cmath>

#include "config/core/res_utils.hpp"

namespace Dorrik {

ResAmount::ResAmount(const std::optional<std::string>& text) : ResId("none") {
    const auto colon = text ? text->find(':') : std::string::npos;
    if (colon == std::string::npos) return;
    ResId = text->substr(0, colon);
    // This path sets Num directly and doesn't pass the range check of the constructor below.
    Num = platform::ParseInteger<std::int64_t>(std::string_view(*text).substr(colon + 1)).value_or(0);
}

ResAmount::ResAmount(std::optional<std::string> resId, std::int64_t num) : ResId(std::move(resId)), Num(num) {
    if (num < 0) throw platform::ArgumentOutOfRangeError("num", num);
}

ResAmount::ResAmount(ResType resType, std::int64_t num)
    : ResAmount(std::string(ResTypeExtensions::ToDisplayFast(resType)), num) {}

std::int32_t ResAmount::Amount() const {
    // The narrowed value is compared with the full one: 3000000000 becomes -1294967296, differs
    // from Num and throws.
    const auto amount = static_cast<std::int32_t>(Num);
    if (amount == Num) return amount;
    throw platform::OverflowError(fmt::format("ResId:{} intNum:{} Num:{} 超过了 int 型上限", ResId.value_or(""), amount, Num));
}

std::int32_t ResAmount::LimitTime() const {
    std::optional<std::string> prefix;
    std::int32_t id, limitTime;
    // The result can be ignored, since ParseResId sets limitTime to 0 before it reads anything.
    ResUtils::ParseResId(ResId, prefix, id, limitTime);
    return limitTime;
}

std::string ResAmount::ToConfigString() const { return fmt::format("{}:{}", ResId.value_or(""), Num); }

ResAmount ResAmount::operator*(float rate) const {
    // Num 5 at rate 1.5 is 7.5 and becomes 8.
    return {ResId, platform::SaturatedInt32(std::ceil(static_cast<float>(Num) * rate))};
}

void ResAmount::CheckSameResource(const ResAmount& other) const {
    if (ResId != other.ResId)
        throw platform::Exception(fmt::format("{} 与 {} 类型不一致", ResId.value_or(""), other.ResId.value_or("")));
}

ResAmount ResAmount::operator+(const ResAmount& other) const {
    CheckSameResource(other);
    return {ResId, Num + other.Num};
}

ResAmount ResAmount::operator-(const ResAmount& other) const {
    CheckSameResource(other);
    return {ResId, Num - other.Num};
}

}  // namespace Dorrik
