// How prices are written.
#pragma once

#include <optional>
#include <string_view>

namespace platform {

// The symbol in a country that pays with the currency: "$" for "USD". None for what is no currency code in capital letters.
std::optional<std::string_view> CurrencySymbol(std::string_view isoCode);

}  // namespace platform
