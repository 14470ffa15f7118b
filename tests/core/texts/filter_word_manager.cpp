#include "core/texts/filter_word_manager.hpp"

#include <gtest/gtest.h>

namespace {

std::string Filtered(const std::string& text) {
    bool changed;
    std::string masked = FilterWordManager::LuaFilter(text, changed);
    EXPECT_EQ(changed, masked != text);
    return masked;
}

}  // namespace

// One test, since the manager has no way back to where it began.
TEST(FilterWordManager, MasksListedWords) {
    using Manager = FilterWordManager;
    EXPECT_FALSE(Manager::Initialized());
    EXPECT_FALSE(Manager::Contain("bad"));
    EXPECT_EQ(Filtered("bad"), "bad");
    EXPECT_EQ(Manager::Filter("   "), "   ");

    Manager::Init("bad\r\n\r\n 坏人\nworse", "");
    EXPECT_TRUE(Manager::Initialized());
    EXPECT_EQ(Filtered("a bad one"), "a *** one");
    EXPECT_EQ(Filtered("a good one"), "a good one");
    EXPECT_EQ(Filtered("   "), "   ");
    EXPECT_EQ(Manager::Filter("   "), "");
    EXPECT_EQ(Manager::Filter("worse"), "*****");
    EXPECT_EQ(Filtered("坏人 坏人"), "坏人***");
    EXPECT_FALSE(Manager::Contain("b,a.d"));
    EXPECT_FALSE(Manager::Contain("b。a★d"));

    Manager::Init("bad");
    EXPECT_EQ(Filtered("b。a\"★\td"), "*。*\"★\t*");
    EXPECT_FALSE(Manager::Contain("worse"));
    Manager::SetSkipWords("x");
    EXPECT_TRUE(Manager::Contain("bxxad"));
    EXPECT_FALSE(Manager::Contain("b。ad"));
}

TEST(FilterWordManager, KnowsArabicLetters) {
    EXPECT_TRUE(FilterWordManager::ContainsArabicCharacters("abc\u0627"));
    EXPECT_TRUE(FilterWordManager::ContainsArabicCharacters("\uFEFB"));
    EXPECT_FALSE(FilterWordManager::ContainsArabicCharacters("abc 中文\u0700"));
}
