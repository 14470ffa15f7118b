// Which language the game shows, and its texts. The player's choice is kept in the preference "Language"; without one the device
// decides. Looking up a text never fails: what is missing, blank or doesn't fit its arguments shows the key.
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/services/singletons.hpp"
#include "core/texts/i18n.hpp"
#include "enums/LanguageId.hpp"

namespace Dorrik {

class LanguageMgr : public ComponentSingletonAC<LanguageMgr> {
public:
    enum class ColonAppendPos : std::int32_t { Front, Rear, Both };

    static constexpr const char* LanguageKey = "Language";

    // Without any, every language is accepted.
    static inline std::vector<LanguageId> SupportLanguages;
    // Each in its own language.
    static const platform::OrderedMap<LanguageId, std::string> LanguageNames;

    bool AutoDetect = true;
    LanguageId defaultLanguage = LanguageId::English;
    static void Members(auto& self, auto&& v) { v("AutoDetect", self.AutoDetect), v("defaultLanguage", self.defaultLanguage); }

    // The languages that the game has texts for. Names that are no language are left out.
    void Initialize(std::vector<LanguageId> supportedLanguages);
    void Initialize(const std::vector<std::string>& supportLanguages);
    // Forgets the player's choice.
    void Reset();

    static ::Dorrik::I18N& I18N() { return _i18N; }
    static LanguageId CurrentLanguage() { return _currentLanguage; }
    static auto AllKeys() { return _i18N.AllKeys(); }

    static bool IsChinese();
    static bool IsChineseSimplified() { return _currentLanguage == LanguageId::ChineseSimplified; }
    static bool IsSpaceSeparatedLanguage();
    static std::string WordSeparators() { return IsSpaceSeparatedLanguage() ? " " : ""; }

    // Both add to the texts that are there; null changes nothing.
    static void LoadLanguage(const Language* language);
    static void LoadLanguage(std::optional<std::string_view> json);
    // Remembers the choice. Keys that the new texts lack keep those of the language before. An unsupported language is a
    // NotSupportedError.
    static void SwitchLanguage(LanguageId systemLanguage, const Language* language);
    static void SwitchLanguage(LanguageId systemLanguage, std::optional<std::string_view> json);

    static bool ContainsKey(const std::string& key) { return _i18N.ContainsKey(key); }
    static std::string GetValue(const std::string& key);
    // Fills the text's holes, as I18N does.
    static std::string GetValue(const std::string& key, const platform::ValueList& values);
    template <class... A>
        requires(sizeof...(A) > 0 && (std::constructible_from<platform::Value, const A&> && ...))
    static std::string GetValue(const std::string& key, const A&... arguments) {
        return GetValue(key, platform::ValueList{platform::Value(arguments)...});
    }
    // Without any item this is the plain text, \n and all.
    static std::string GetValue(const std::string& key, std::span<const std::string> values);

    static std::string GetLanguageColon() { return GetValue(":"); }
    static std::string GetAddColonValue(const std::string& key, ColonAppendPos pos);
    static std::string GetLanguageName(LanguageId language);

    void Construct() override;
    void Release() override {}

private:
    static bool IsSupported(LanguageId language);
    static void Choose(LanguageId language);
    void Detect();

    static inline ::Dorrik::I18N _i18N;
    static inline LanguageId _currentLanguage = LanguageId::English;
};

}  // namespace Dorrik
