#include "platform/basics/word_search.hpp"

#include <gtest/gtest.h>

#include <chrono>

using platform::WordSearch;

TEST(WordSearch, MasksEveryWord) {
    WordSearch search;
    const std::string_view words[] = {"bad", "ad word", "w", "坏人", "a b", "--", "", "Ёж", "\xE5\x9D", "😀"};
    search.SetWords(words);
    search.SetSkipped(" .-，");
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"bat ba d", "bat ** *"},
        {"bad word", "********"},  // overlapping words
        {"b.a-D", "*.*-*"},        // what interrupts a word stays
        {"ＢＡd", "***"},
        {"ёЖ", "**"},
        {"a. .b a-b ab", "*.*.* a-b ab"},  // a word's own blank must be there
        {"好人坏，人", "好人*，*"},
        {"---", "***"},
        {"坏\xE4人", "坏\xE4人"},  // a broken character interrupts, and comes back as it was
        {"😀\xF0\x9F", "*\xF0\x9F"},
        {"\x98\x80 bad \xC3", "\x98\x80 *** \xC3"},
    };
    for (const auto& [text, masked] : cases) {
        EXPECT_EQ(search.Replace(text, '*'), masked) << text;
        EXPECT_EQ(search.IsAnyIn(text), std::string_view(text) != masked) << text;
    }
}

TEST(WordSearch, WordsOfSkippedCharactersTakeNoLonger) {
    const std::string word = std::string(2000, '-') + 'x', text(100'000, '-');
    WordSearch search;
    const std::string_view words[] = {word};
    search.SetWords(words);
    search.SetSkipped("-");
    const auto begin = std::chrono::steady_clock::now();
    EXPECT_FALSE(search.IsAnyIn(text));
    EXPECT_TRUE(search.IsAnyIn(text + "x"));
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(5));  // it took minutes when every beginning counted
}
