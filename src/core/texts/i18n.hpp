// The texts of one language by key. A key without a text stands for itself.
#pragma once

#include <concepts>
#include <cstddef>
#include <ranges>
#include <span>
#include <string>
#include <string_view>

#include "platform/basics/value.hpp"

namespace Dorrik {

using LanguageDictionary = platform::OrderedMap<std::string, std::string>;

// A language as an asset.
struct Language {
    LanguageDictionary Dict;
    static void Members(auto& self, auto&& v) { v("Dict", self.Dict); }
};

class I18N {
public:
    // Stays in step with the table.
    auto AllKeys() const { return std::views::keys(_languageDict); }

    // The text as it stands.
    std::string GetValue(const std::string& key) const;
    // With arguments the text's holes "{0}", "{1:N0}" are filled, and then the two characters \n become a line break. A text
    // that doesn't fit its arguments is a FormatError; no arguments at all leave its braces alone.
    std::string GetValue(const std::string& key, const platform::ValueList& values) const;
    template <class... A>
        requires(sizeof...(A) > 0 && (std::constructible_from<platform::Value, const A&> && ...))
    std::string GetValue(const std::string& key, const A&... arguments)
    const { return GetValue(key, platform::ValueList{platform::Value(arguments)...}); }

    // A JSON object with a text for each key. Like a dictionary it is added to the table and replaces what it has in common.
    void LoadLanguage(std::string_view json);
    void LoadLanguage(const LanguageDictionary& dict);
    // Replaces the table by a binary one: the number of entries in four bytes, then keys and texts in turn, each behind its length.
    // Where the data breaks off, the entries before stay.
    void LoadLanguage(std::span<const std::byte> bytes);

    void AddKV(const std::string& key, std::string value) { _languageDict[key] = std::move(value); }
    bool ContainsKey(const std::string& key) const { return _languageDict.contains(key); }
    // False also for a blank text, which `value` then is.
    bool TryGetValue(const std::string& key, std::string& value) const;

private:
    LanguageDictionary _languageDict;
};

}  // namespace Dorrik
