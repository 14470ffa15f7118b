/*
 * Checks the masking of listed words in a text. The tests set the words and the skipped characters
 * first; then Replace puts one sign over each character of a word it finds, and IsAnyIn tells
 * whether there is one. Skipped characters may interrupt a word without hiding it, and stay as
 * they are. The last test limits the time that words made of skipped characters may take.
 */
#include "platform/basics/word_search.hpp"

#include <gtest/gtest.h>

#include <chrono>
#include <random>

using platform::WordSearch;

TEST(WordSearch, MasksEveryWord) {
    WordSearch search;
    // "\xE5\x9D" is the beginning of 坏 and must not match inside it; neither it nor the empty word
    // may mask anything.
    const std::string_view words[] = {"bad", "ad word", "w", "坏人", "a b", "--", "", "Ёж", "\xE5\x9D", "😀"};
    search.SetWords(words);
    search.SetSkipped(" .-，");
    // In "bad word" the word "bad" covers the first three characters and "ad word" the second to
    // the last, so all eight are masked. In "a. .b" the blank belongs to the word "a b" and is
    // masked, while the dots are skipped.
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
        // IsAnyIn must agree with Replace: it is true just when masking changes the text.
        EXPECT_EQ(search.IsAnyIn(text), std::string_view(text) != masked) << text;
    }
}

TEST(WordSearch, ListsMayHaveTheSameWordWithManySigns) {
    WordSearch search;
    // Only "a.d" ends in a letter that the text has. Its a, dot and d are masked, and the eleven
    // signs between them are skipped.
    const std::string_view words[] = {"a.d", "a-b", "a*b", "a_b", "a!b", "a+b", "a=b", "a~b", "a b", "a/b", "a?b", "a@b"};
    search.SetWords(words);
    search.SetSkipped(".-*_!+=~ /?@");
    EXPECT_EQ(search.Replace("a.-*_!+=~ /?@d", '#'), "##-*_!+=~ /?@#");
}

TEST(WordSearch, WordsOfSkippedCharactersTakeNoLonger) {
    const std::string_view signs = "-=.+*/!?";
    std::mt19937 random(1);
    const auto drawSigns = [&](std::size_t count) {
        std::string text;
        while (text.size() < count) text += signs[random() % signs.size()];
        return text;
    };
    std::vector<std::string> many;
    // Every word ends in x, which the text of signs lacks, so a search meets many beginnings and
    // no end.
    for (int i = 0; i < 2000; ++i) many.push_back(drawSigns(6) + 'x');
    const std::pair<std::vector<std::string>, std::string> cases[] = {{{std::string(2000, '-') + 'x'}, std::string(100'000, '-')},
                                                                      {many, drawSigns(5'000)}};
    for (const auto& [words, text] : cases) {
        WordSearch search;
        search.SetWords(std::vector<std::string_view>(words.begin(), words.end()));
        search.SetSkipped(signs);
        const auto begin = std::chrono::steady_clock::now();
        EXPECT_FALSE(search.IsAnyIn(text));
        const std::string masked = search.Replace(text + words.back() + text, '#');
        // Only the planted word's own place is checked, as signs before it may belong to matches
        // too.
        EXPECT_EQ(masked.substr(text.size(), words.back().size()), std::string(words.back().size(), '#'));
        // It takes minutes when every beginning or every reading counts.
        EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(20));
    }
}
