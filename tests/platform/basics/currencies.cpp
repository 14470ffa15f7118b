/*
 * Checks that currency codes give their symbols, and that empty, lower-case or unlisted codes give
 * no value.
 */
#include "platform/basics/currencies.hpp"

#include <gtest/gtest.h>

TEST(Currencies, HaveSymbols) {
    EXPECT_EQ(platform::CurrencySymbol("USD"), "$");
    EXPECT_EQ(platform::CurrencySymbol("EUR"), "€");
    EXPECT_EQ(platform::CurrencySymbol("ZMW"), "K");
    for (const char* none : {"", "usd", "XXX", "ZZZ"}) EXPECT_EQ(platform::CurrencySymbol(none), std::nullopt) << none;
}
