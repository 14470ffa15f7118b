/*
 * Checks the way from an enumeration's value to its name and back, once with a table written by
 * hand and once with the one that PlainEnumInfo supplies.
 */
#include "platform/basics/enums.hpp"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

// Renewed and Monthly share a value to show which name wins, and Gift would turn negative if it
// were read as a signed byte.
enum class ProductKind : std::uint8_t { Single = 1, Renewed = 2, Monthly = 2, Gift = 200 };

struct Lamp {
    enum class Parts : std::int8_t { Switch = 1, Wire2, Bulb = 63 };
};

}  // namespace

template <>
struct platform::EnumInfo<ProductKind> {
    static constexpr EnumMember Members[] = {
        {"Single", 1, "Single"}, {"Renewed", 2, "Renewed"}, {"Monthly", 2, "Monthly"}, {"Gift", 200, "Gift"}};
    static constexpr EnumTable Table{"ProductKind", Members};
};
template <>
struct platform::EnumInfo<Lamp::Parts> : platform::PlainEnumInfo<Lamp::Parts> {};

namespace {

TEST(Enums, TextIsTheFirstNameOfAValueOrItsDigits) {
    // Both names stand for 2, and the earlier row of the table decides.
    EXPECT_EQ(platform::EnumText(ProductKind::Monthly), "Renewed");
    EXPECT_EQ(platform::EnumText(ProductKind::Gift), "Gift");
    EXPECT_EQ(platform::EnumText(ProductKind{3}), "3");
    EXPECT_EQ(platform::EnumText(platform::EnumInfo<ProductKind>::Table, -7), "-7");
}

TEST(Enums, ParsesExactNamesOnly) {
    EXPECT_EQ(platform::ParseEnum<ProductKind>("Monthly"), ProductKind::Monthly);
    // Digits are refused too, so the "3" that EnumText gives for a nameless value can't be parsed
    // back.
    for (auto text : {"", "monthly", "Monthly ", "2"}) EXPECT_EQ(platform::ParseEnum<ProductKind>(text), std::nullopt) << text;
}

TEST(Enums, ThePlainTableHasTheMembersOfTheEnumeration) {
    std::string members;
    for (const auto& [name, value, display] : platform::EnumInfo<Lamp::Parts>::Table.Members) {
        members += fmt::format("{}={}={} ", name, value, display);
    }
    EXPECT_EQ(members, "Switch=1=Switch Wire2=2=Wire2 Bulb=63=Bulb ");
}

}  // namespace
