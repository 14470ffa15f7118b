// Masks the words that players may not write. The caller brings the list; before that, nothing is masked.
#pragma once

#include <optional>
#include <string>
#include <string_view>

class FilterWordManager {
public:
    // Whether there is a list.
    static bool Initialized();
    // One word a line, as it stands, with any spaces. Players often put signs between the letters of a word: `skipList` has the
    // characters that are passed over, by default blanks, punctuation, Greek letters, frames and the like.
    static void Init(std::string_view text, std::optional<std::string_view> skipList = {});
    // Nothing is passed over with an empty list.
    static void SetSkipWords(std::string_view skipList);

    // The text with "*" for every character of a listed word, and whether that changed it.
    static std::string Filter(const std::string& text, bool& containFilterWorld);
    static std::string LuaFilter(const std::string& text, bool& containFilterWorld) { return Filter(text, containFilterWorld); }
    // The same, but a blank text becomes the empty one.
    static std::string Filter(const std::string& words);
    static bool Contain(std::string_view text);

    static bool ContainsArabicCharacters(std::string_view input);
};
