// Finds the words of a long list in one pass over a text, however long the list is.
//
// Letter case makes no difference, nor do the full-width forms of Latin letters and signs. Characters that are set as skipped may
// stand inside a word: with "." skipped, "b.a.d" holds "bad". A word that has such a character itself is found as well. (Where a
// text could be the beginning of very many words of this kind, some of them are found only as they are spelled.)
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

class WordSearch {
public:
    // Replaces the list. Empty words and words of broken UTF-8 are left out.
    void SetWords(std::span<const std::string_view> words);
    void SetSkipped(std::string_view characters);

    bool IsAnyIn(std::string_view text) const;
    // The text with the mask in place of every character of every word found; characters skipped within a word stay.
    std::string Replace(std::string_view text, char mask) const;

private:
    // A place in the tree of words, reached by spelling them letter by letter. A letter's number is also that of the node for
    // words that begin with it; 0 is the root, and the letter of every character that is in no word.
    struct Node {
        std::uint32_t Parent;
        std::uint32_t Letter;
        std::uint32_t Fallback;  // the longest end of this spelling that is in the tree too
        std::uint32_t Word;      // the longest word that this spelling ends with, as its node; 0 where there is none
    };
    struct Slot {
        std::uint32_t Child;  // 0 where the slot is free
        std::uint32_t Mark;   // more of the hash, so that few others are looked at
    };

    std::uint32_t Child(std::uint32_t node, std::uint32_t letter) const;
    std::uint32_t Next(std::uint32_t node, std::uint32_t letter) const;
    bool EndsWith(std::uint32_t node, std::uint32_t end) const;
    std::uint32_t AddChild(std::uint32_t node, std::uint32_t letter);
    std::uint32_t Entry(char32_t character) const { return character < _letters.size() ? _letters[character] : 0; }
    std::uint32_t& EntryToChange(char32_t character);
    // Calls found(word, end) for the longest word at every place where one ends, until that returns true.
    template <class F>
    void Scan(std::string_view text, F found) const;

    std::vector<std::uint32_t> _letters;  // by character: the letter, and a bit for skipped ones
    std::vector<Node> _nodes{Node{}};
    std::vector<Slot> _children{Slot{}};  // hash table of the nodes below the first letters, by parent and letter
};

}  // namespace platform
