/*
 * Masks listed words with one word search that the whole process shares. Init builds it from a
 * list, SetSkipWords changes what it passes over, and Filter and Contain put their texts to it.
 * Until Init has run, texts come back unchanged and Contain says false.
 */
#include "core/texts/filter_word_manager.hpp"

#include <algorithm>

#include "platform/basics/text.hpp"
#include "platform/basics/word_search.hpp"

namespace {

constexpr std::string_view defaultSkipList =
    " \t\r\n"
    "~!@#$%^&*()_+-=【】、[]{}|;':\""
    "，。、《》？αβγδεζηθικλμνξοπρστυφχψωΑΒΓΔΕΖΗΘΙΚΛΜΝΞΟΠ"
    "ΡΣΤΥΦΧΨΩ。，、；：？！…—·ˉ¨‘’“”々～‖∶＂＇｀｜〃〔〕〈〉《》「」『』．〖〗"
    "【】（）［］｛｝ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩⅪⅫ⒈⒉⒊⒋⒌⒍⒎⒏⒐⒑⒒⒓⒔⒕⒖⒗⒘⒙⒚⒛㈠㈡㈢㈣㈤㈥"
    "㈦㈧㈨㈩①②③④⑤⑥⑦⑧⑨⑩⑴⑵⑶⑷⑸⑹⑺⑻⑼⑽⑾⑿⒀⒁⒂⒃⒄⒅⒆⒇≈≡≠＝≤≥＜＞≮≯∷±"
    "＋－×÷／∫∮∝∞∧∨∑∏∪∩∈∵∴⊥∥∠⌒⊙≌∽√§№☆★○●◎◇◆□℃‰€■△▲※→←↑"
    "↓〓¤°＃＆＠＼︿＿￣―♂♀┌┍┎┐┑┒┓─┄┈├┝┞┟┠┡┢┣│┆┊┬┭┮┯┰┱┲┳┼┽┾"
    "┿╀╁╂╃└┕┖┗┘┙┚┛━┅┉┤┥┦┧┨┩┪┫┃┇┋┴┵┶┷┸┹┺┻╋╊╉╈╇╆╅╄﹠";

std::optional<platform::WordSearch> wordsSearch;

}  // namespace

bool FilterWordManager::Initialized() { return wordsSearch.has_value(); }

void FilterWordManager::Init(std::string_view text, std::optional<std::string_view> skipList) {
    std::vector<std::string_view> words;
    while (!text.empty()) {
        // Without a further break the search gives npos, and min turns that into the rest of the
        // text. From "ab\r\ncd" comes ab, then an empty line between \r and \n that is skipped,
        // then cd.
        const auto end = std::min(text.find_first_of("\r\n"), text.size());
        if (end > 0) words.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    wordsSearch.emplace();
    wordsSearch->SetWords(words);
    wordsSearch->SetSkipped(skipList.value_or(defaultSkipList));
}

void FilterWordManager::SetSkipWords(std::string_view skipList) {
    // Before Init there is nothing to set, and the list is not kept for later.
    if (wordsSearch) wordsSearch->SetSkipped(skipList);
}

std::string FilterWordManager::Filter(const std::string& text, bool& containFilterWorld) {
    containFilterWorld = false;
    if (!wordsSearch || platform::IsBlank(text)) return text;
    std::string masked = wordsSearch->Replace(text, '*');
    containFilterWorld = masked != text;
    return masked;
}

std::string FilterWordManager::Filter(const std::string& words) {
    if (!wordsSearch) return words;
    return platform::IsBlank(words) ? std::string() : wordsSearch->Replace(words, '*');
}

bool FilterWordManager::Contain(std::string_view text) { return wordsSearch && wordsSearch->IsAnyIn(text); }

bool FilterWordManager::ContainsArabicCharacters(std::string_view input) {
    // Single UTF-16 units are enough: the ranges lie below U+10000, and the halves of surrogate
    // pairs, D800 to DFFF, fall into none of them.
    return std::ranges::any_of(platform::ToUtf16(input), [](char16_t c) {
        return (c >= 0x0600 && c <= 0x06FF) || (c >= 0x0750 && c <= 0x077F) || (c >= 0x08A0 && c <= 0x08FF) ||
               (c >= 0xFB50 && c <= 0xFDFF) || (c >= 0xFE70 && c <= 0xFEFF);
    });
}
