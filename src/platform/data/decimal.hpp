// A decimal number for money: up to 28 digits behind the point, and exact.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

class JsonWriter;
class Value;

struct Decimal {
    // As in records: an integer of 96 bits, and how many of its decimal digits are behind the point.
    std::uint32_t Flags = 0;  // that number of digits in bits 16 to 23, the sign in bit 31
    std::uint32_t High = 0;
    std::uint32_t Low = 0;
    std::uint32_t Middle = 0;

    // "-12.50"; also with blanks around, a plus sign, group separators and an exponent. None for a text that is no number or has
    // more digits than fit.
    static std::optional<Decimal> Parse(std::string_view text);
    // With all digits behind the point that it was made with.
    std::string ToString() const;

    static void Members(auto& self, auto&& v) {
        v("Flags", self.Flags), v("High", self.High), v("Low", self.Low), v("Middle", self.Middle);
    }
    static constexpr bool IsValueStructure = true;
};

// A number with all its digits, at least one of them behind the point.
void WriteJsonForm(JsonWriter& json, const Decimal& value);
void ReadJsonForm(const Value& json, Decimal& value);

}  // namespace platform
