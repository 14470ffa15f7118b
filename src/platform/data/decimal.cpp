#include "platform/data/decimal.hpp"

#include <algorithm>

namespace platform {

namespace {

using Integer = unsigned __int128;
constexpr Integer limit = Integer(1) << 96;
constexpr std::uint32_t mostScale = 28, signBit = 1u << 31;

}  // namespace

std::optional<Decimal> Decimal::Parse(std::string_view text) {
    const bool negative = text.starts_with('-');
    text.remove_prefix(negative);
    const auto point = text.find('.');
    const std::size_t scale = point == text.npos ? 0 : text.size() - point - 1;
    if (scale > mostScale || text.size() == (point != text.npos)) return std::nullopt;

    Integer number = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (i == point) continue;
        if (text[i] < '0' || text[i] > '9') return std::nullopt;
        number = number * 10 + static_cast<unsigned>(text[i] - '0');
        if (number >= limit) return std::nullopt;
    }
    return Decimal{static_cast<std::uint32_t>(scale) << 16 | (negative ? signBit : 0), static_cast<std::uint32_t>(number >> 64),
                   static_cast<std::uint32_t>(number), static_cast<std::uint32_t>(number >> 32)};
}

std::string Decimal::ToString() const {
    Integer number = Integer(High) << 64 | Integer(Middle) << 32 | Low;
    const std::size_t scale = Flags >> 16 & 0xFF;
    std::string digits;
    for (; number != 0 || digits.size() <= scale; number /= 10) digits += static_cast<char>('0' + static_cast<int>(number % 10));
    if (scale > 0) digits.insert(scale, 1, '.');
    if (Flags & signBit) digits += '-';
    std::ranges::reverse(digits);
    return digits;
}

}  // namespace platform
