#include "platform/basics/word_search.hpp"

#include <cstdlib>
#include <vector>

namespace {

constexpr std::string_view skipped = ".-";

// The same search, character by character and word by word. `masked` gets the places of the word's characters.
bool IsAt(std::string_view text, std::string_view word, std::vector<bool>& masked) {
    std::vector<std::size_t> places;
    std::size_t at = text.size();
    for (std::size_t left = word.size(); left > 0;) {
        if (at-- == 0) return false;
        if (text[at] == word[left - 1]) places.push_back(at), --left;
        else if (places.empty() || skipped.find(text[at]) == skipped.npos) return false;
    }
    for (const std::size_t place : places) masked[place] = true;
    return true;
}

}  // namespace

// Lines of words, an empty line, and the text. Letters are taken from a few, so that words meet.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    constexpr std::string_view letters = "ab.-c";
    std::vector<std::string> words{""};
    std::size_t at = 0;
    for (; at < size && data[at] != '\0'; ++at) {
        if (data[at] == '\n') words.emplace_back();
        else words.back() += letters[static_cast<unsigned char>(data[at]) % letters.size()];
    }
    std::string text;
    for (; at < size; ++at) text += letters[static_cast<unsigned char>(data[at]) % letters.size()];

    platform::WordSearch search;
    const std::vector<std::string_view> list(words.begin(), words.end());
    search.SetWords(list);
    search.SetSkipped(skipped);

    // Lists with many skipped characters may cost a word that has some itself, where others interrupt it.
    const auto hasSkipped = [](std::string_view word) { return word.find_first_of(skipped) != word.npos; };
    std::size_t own = 0;
    for (const std::string_view word : list) own += hasSkipped(word) ? word.size() : 0;
    std::vector<bool> possible(text.size()), certain(text.size());
    for (std::size_t end = 1; end <= text.size(); ++end) {
        const std::string_view before = std::string_view(text).substr(0, end);
        for (const std::string_view word : list) {
            if (word.empty() || !IsAt(before, word, possible)) continue;
            if (own <= 30 || !hasSkipped(word) || before.ends_with(word)) IsAt(before, word, certain);
        }
    }
    const std::string replaced = search.Replace(text, '*');
    for (std::size_t i = 0; i < text.size(); ++i)
        if (replaced[i] == '*' ? !possible[i] : certain[i] || replaced[i] != text[i]) std::abort();
    if (search.IsAnyIn(text) != (replaced != text)) std::abort();
    search.Replace({data, size}, '*');
    return 0;
}
