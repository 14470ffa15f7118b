#include "platform/basics/word_search.hpp"

#include <locale.h>
#include <wctype.h>

#include <algorithm>
#include <bit>

namespace platform {

namespace {

constexpr std::uint32_t skipped = 1u << 31;
constexpr std::uint32_t letterOf = skipped - 1;
constexpr char32_t broken = 0xFFFFFFFF;

bool Continues(char byte) { return (byte & 0xC0) == 0x80; }

// Takes one character off the text; a byte that begins none is a broken one of its own. Nothing else is checked: what is no real
// character is in no word.
char32_t TakeCharacter(const char*& at, const char* end) {
    const auto first = static_cast<unsigned char>(*at++);
    if (first < 0x80) return first;
    // Nearly all text beyond the Latin letters: three bytes a character.
    if (first >= 0xE0 && first < 0xF0 && end - at >= 2 && Continues(at[0]) && Continues(at[1])) {
        at += 2;
        return char32_t(first & 0x0F) << 12 | (at[-2] & 0x3F) << 6 | (at[-1] & 0x3F);
    }
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    if (more == 0 || end - at < more || !std::all_of(at, at + more, Continues)) return broken;
    char32_t character = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) character = character << 6 | (*at++ & 0x3F);
    return character;
}

// The wide forms of "!" to "~" lie in the same order.
constexpr char32_t toWide = 0xFF01 - '!';

locale_t PlainLocale() {
    static const locale_t plain = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return plain;
}

char32_t Folded(char32_t character) {
    if (character >= '!' + toWide && character <= '~' + toWide) character -= toWide;
    return static_cast<char32_t>(towlower_l(character, PlainLocale()));
}

std::uint64_t Hash(std::uint32_t node, std::uint32_t letter) {
    const std::uint64_t hash = (std::uint64_t{node} << 32 | letter) * 0x9E3779B97F4A7C15;
    return hash ^ hash >> 32;
}

}  // namespace

std::uint32_t& WordSearch::EntryToChange(char32_t character) {
    if (character >= _letters.size()) _letters.resize(character + 1);
    return _letters[character];
}

std::uint32_t WordSearch::Child(std::uint32_t node, std::uint32_t letter) const {
    const std::uint64_t hash = Hash(node, letter);
    for (std::size_t place = hash;; ++place) {
        const Slot slot = _children[place & (_children.size() - 1)];
        if (slot.Child == 0) return 0;
        const Node& child = _nodes[slot.Child];
        if (slot.Mark == hash >> 32 && child.Parent == node && child.Letter == letter) return slot.Child;
    }
}

// Where the search stands after one more letter.
std::uint32_t WordSearch::Next(std::uint32_t node, std::uint32_t letter) const {
    for (; node != 0 && letter != 0; node = _nodes[node].Fallback)
        if (const std::uint32_t child = Child(node, letter)) return child;
    return letter;
}

// Whether the spelling of one node ends with that of another. Longer spellings have higher numbers.
bool WordSearch::EndsWith(std::uint32_t node, std::uint32_t end) const {
    while (node > end) node = _nodes[node].Fallback;
    return node == end;
}

std::uint32_t WordSearch::AddChild(std::uint32_t node, std::uint32_t letter) {
    if (const std::uint32_t child = Child(node, letter)) return child;
    const auto added = static_cast<std::uint32_t>(_nodes.size());
    const std::uint32_t fallback = Next(_nodes[node].Fallback, letter);
    _nodes.push_back({node, letter, fallback, _nodes[fallback].Word});
    const std::uint64_t hash = Hash(node, letter);
    std::size_t place = hash;
    while (_children[place & (_children.size() - 1)].Child != 0) ++place;
    _children[place & (_children.size() - 1)] = {added, static_cast<std::uint32_t>(hash >> 32)};
    return added;
}

void WordSearch::SetWords(std::span<const std::string_view> words) {
    struct Spelled {
        std::size_t At, End;
        std::uint32_t Node;
    };
    std::vector<Spelled> rest;
    std::vector<char32_t> spelling;
    for (const std::string_view word : words) {
        const std::size_t begin = spelling.size();
        for (const char *at = word.data(), *end = at + word.size(); at != end;) {
            const char32_t character = TakeCharacter(at, end);
            spelling.push_back(character > 0x10FFFF ? broken : Folded(character));
        }
        if (std::find(spelling.begin() + begin, spelling.end(), broken) != spelling.end()) spelling.resize(begin);
        if (spelling.size() > begin) rest.push_back({begin, spelling.size(), 0});
    }

    for (std::uint32_t& entry : _letters) entry &= skipped;
    _nodes.assign(1, Node{});
    _nodes.reserve(spelling.size() + 1);
    for (char32_t& character : spelling) {
        if ((Entry(character) & letterOf) == 0) {
            const auto letter = static_cast<std::uint32_t>(_nodes.size());
            _nodes.push_back({0, letter, 0, 0});
            const auto capital = static_cast<char32_t>(towupper_l(character, PlainLocale()));
            for (const char32_t form : std::initializer_list<char32_t>{character, capital, character + toWide, capital + toWide})
                if (Folded(form) == character) EntryToChange(form) |= letter;
        }
        character = Entry(character) & letterOf;
    }

    // All words grow by one letter at a time, so that what a new spelling falls back to is there already.
    _children.assign(std::bit_ceil(2 * spelling.size() + 1), Slot{});
    while (!rest.empty()) {
        for (Spelled& word : rest) {
            const std::uint32_t letter = spelling[word.At++];
            word.Node = word.Node == 0 ? letter : AddChild(word.Node, letter);
        }
        for (const Spelled& word : rest)
            if (word.At == word.End) _nodes[word.Node].Word = word.Node;
        std::erase_if(rest, [](const Spelled& word) { return word.At == word.End; });
    }
}

void WordSearch::SetSkipped(std::string_view characters) {
    for (std::uint32_t& entry : _letters) entry &= letterOf;
    for (const char *at = characters.data(), *end = at + characters.size(); at != end;) {
        const char32_t character = TakeCharacter(at, end);
        if (character <= 0x10FFFF) EntryToChange(character) |= skipped;
    }
}

template <class F>
void WordSearch::Scan(std::string_view text, F found) const {
    // The first reading passes over skipped characters; the others take some of them, which words may have too.
    std::vector<std::uint32_t> readings{0};
    constexpr std::size_t mostReadings = 32;  // long lists of phrases, addresses and masked words need up to 20
    bool areTooMany = false;
    const char* const end = text.data() + text.size();
    for (const char* at = text.data(); at != end;) {
        const std::uint32_t entry = Entry(TakeCharacter(at, end));
        const std::uint32_t letter = entry & letterOf;
        if (entry & skipped && letter == 0) continue;
        for (std::size_t i = readings.size(); i-- > 0;) {
            const std::uint32_t next = Next(readings[i], letter);
            if (_nodes[next].Word != 0 && found(_nodes[next].Word, at)) return;
            // What the old place can still become, the new one can too where it ends with the same letters.
            if (!(entry & skipped) || EndsWith(next, readings[i])) readings[i] = next;
            else readings.push_back(next);
        }
        if (readings.size() == 1) continue;
        const auto others = readings.begin() + 1;
        std::sort(others, readings.end(), std::greater());
        auto kept = std::unique(others, readings.end());
        kept = std::remove_if(others, kept, [&](std::uint32_t reading) { return EndsWith(readings[0], reading); });
        readings.erase(kept, readings.end());
        if (readings.size() <= mostReadings) continue;
        readings.resize(mostReadings);
        areTooMany = true;
    }
    if (!areTooMany) return;
    // Whatever was left out above: nothing is missed that stands there as it is spelled.
    std::uint32_t spelled = 0;
    for (const char* at = text.data(); at != end;) {
        spelled = Next(spelled, Entry(TakeCharacter(at, end)) & letterOf);
        if (_nodes[spelled].Word != 0 && found(_nodes[spelled].Word, at)) return;
    }
}

bool WordSearch::IsAnyIn(std::string_view text) const {
    bool any = false;
    Scan(text, [&](std::uint32_t, const char*) { return any = true; });
    return any;
}

std::string WordSearch::Replace(std::string_view text, char mask) const {
    std::vector<std::uint32_t> masked;  // by the first byte of a character: the node that it was the last letter of
    Scan(text, [&](std::uint32_t word, const char* at) {
        masked.resize(text.size());
        while (word != 0) {
            const char* const end = at;
            do --at;
            while (Continues(*at));
            std::uint32_t& here = masked[static_cast<std::size_t>(at - text.data())];
            const char* character = at;
            // Either way, an earlier word may have gone on from here just as this one would.
            if ((Entry(TakeCharacter(character, end)) & letterOf) != _nodes[word].Letter) {
                if (_nodes[here].Parent == word) break;
                continue;
            }
            if (EndsWith(here, word)) break;
            here = word;
            word = _nodes[word].Parent;
        }
        return false;
    });
    if (masked.empty()) return std::string(text);

    std::string result;
    result.reserve(text.size());
    std::size_t copied = 0;
    for (std::size_t place = 0; place < masked.size(); ++place) {
        if (masked[place] == 0) continue;
        result.append(text, copied, place - copied) += mask;
        const char* behind = text.data() + place;
        TakeCharacter(behind, text.data() + text.size());
        copied = static_cast<std::size_t>(behind - text.data());
    }
    result.append(text, copied);
    return result;
}

}  // namespace platform
