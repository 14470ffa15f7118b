/*
 * Keeps one current language and one table of texts for the whole game. Detect settles the
 * language, from the saved choice first and from the device second, and runs at construction,
 * after each Initialize and after Reset. It loads no texts; those come in through LoadLanguage or
 * SwitchLanguage, which passes through Choose first. The language and the table are static, so
 * lookups need no instance, while the settings that guide Detect belong to the component.
 */
#include "core/texts/language_manager.hpp"

#include <algorithm>

#include "core/device/android.hpp"
#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/device.hpp"
#include "platform/device/preferences.hpp"

namespace Dorrik {

using enum LanguageId;
using platform::Console;
using platform::EnumText;
using platform::Preferences;

namespace {

LanguageId DeviceLanguage() {
    // Several codes may lead to one language: "he" and "iw" both give Hebrew, and "no", "nb" and
    // "nn" give Norwegian. The whole code has to match, so "zh-Hant" finds ChineseTraditional and
    // not the plain "zh".
    static constexpr std::pair<std::string_view, LanguageId> codes[] = {
        {"af", Afrikaans},
        {"ar", Arabic},
        {"eu", Basque},
        {"be", Belarusian},
        {"bg", Bulgarian},
        {"ca", Catalan},
        {"zh", Chinese},
        {"cs", Czech},
        {"da", Danish},
        {"nl", Dutch},
        {"en", English},
        {"et", Estonian},
        {"fo", Faroese},
        {"fi", Finnish},
        {"fr", French},
        {"de", German},
        {"el", Greek},
        {"he", Hebrew},
        {"iw", Hebrew},
        {"hu", Hungarian},
        {"is", Icelandic},
        {"id", Indonesian},
        {"in", Indonesian},
        {"it", Italian},
        {"ja", Japanese},
        {"ko", Korean},
        {"lv", Latvian},
        {"lt", Lithuanian},
        {"no", Norwegian},
        {"nb", Norwegian},
        {"nn", Norwegian},
        {"pl", Polish},
        {"pt", Portuguese},
        {"ro", Romanian},
        {"ru", Russian},
        {"sh", SerboCroatian},
        {"sr", SerboCroatian},
        {"hr", SerboCroatian},
        {"bs", SerboCroatian},
        {"sk", Slovak},
        {"sl", Slovenian},
        {"es", Spanish},
        {"sv", Swedish},
        {"th", Thai},
        {"tr", Turkish},
        {"uk", Ukrainian},
        {"vi", Vietnamese},
        {"zh-Hans", ChineseSimplified},
        {"zh-Hant", ChineseTraditional},
    };
    const auto found =
        std::ranges::find(codes, platform::Device::Current().Language, &std::pair<std::string_view, LanguageId>::first);
    return found == std::end(codes) ? Unknown : found->second;
}

// A blank text gives way to the key, unless the key is blank as well; then the text comes back
// unchanged.
std::string TextOrKey(const std::string& key, std::string text) {
    return platform::IsBlank(text) && !platform::IsBlank(key) ? key : text;
}

}  // namespace

const platform::OrderedMap<LanguageId, std::string> LanguageMgr::LanguageNames = {
    {English, "English"},
    {German, "Deutsch"},
    {Spanish, "Español"},
    {French, "Français"},
    {Italian, "Italiano"},
    {ChineseSimplified, "简体中文"},
    {ChineseTraditional, "繁體中文"},
    {Japanese, "日本語"},
    {Portuguese, "Português"},
    {Russian, "Русский"},
    {Korean, "한국어"},
    {Vietnamese, "Tiếng Việt"},
    {Turkish, "Türkçe"},
    {Indonesian, "Bahasa Indonesia"},
    {Arabic, "العربية"},
    {Basque, "Euskara"},
    {Bulgarian, "Български"},
    {Catalan, "Català"},
    {Czech, "Čeština"},
    {Danish, "Dansk"},
    {Dutch, "Nederlands"},
    {Estonian, "Eesti"},
    {Finnish, "Suomi"},
    {Greek, "Ελληνικά"},
    {Hebrew, "עברית"},
    {Hungarian, "Magyar"},
    {Icelandic, "Íslenska"},
    {Latvian, "Latviešu"},
    {Lithuanian, "Lietuvių"},
    {Norwegian, "Norsk"},
    {Polish, "Polski"},
    {Romanian, "Română"},
    {SerboCroatian, "Srpskohrvatski"},
    {Slovak, "Slovenčina"},
    {Slovenian, "Slovenščina"},
    {Swedish, "Svenska"},
    {Thai, "ไทย"},
    {Ukrainian, "Українська"},
    {Afrikaans, "Afrikaans"},
    {Belarusian, "Беларуская"},
};

void LanguageMgr::Construct() {
    Owner().KeepAcrossScenes();
    Owner().Name = platform::TypeName<LanguageMgr>();
    Detect();
}

// The current language may be missing from the new list, so it is determined again.
void LanguageMgr::Initialize(std::vector<LanguageId> supportedLanguages) {
    SupportLanguages = std::move(supportedLanguages);
    Detect();
}

void LanguageMgr::Initialize(const std::vector<std::string>& supportLanguages) {
    SupportLanguages.clear();
    // Unknown names are dropped. If none is left, the list stays empty, which IsSupported takes as
    // no limit.
    for (const std::string& name : supportLanguages)
        if (const auto language = platform::ParseEnum<LanguageId>(name)) SupportLanguages.push_back(*language);
    Detect();
}

void LanguageMgr::Reset() {
    // Detect asks the device only while this is on, and only when no saved choice stops it
    // earlier, so both are cleared before the call.
    AutoDetect = true;
    Preferences::Current().DeleteKey(LanguageKey);
    Detect();
}

bool LanguageMgr::IsSupported(LanguageId language) {
    return SupportLanguages.empty() || std::ranges::count(SupportLanguages, language) > 0;
}

void LanguageMgr::Detect() {
    Preferences& preferences = Preferences::Current();
    if (preferences.HasKey(LanguageKey)) {
        if (const auto chosen = platform::ParseEnum<LanguageId>(preferences.GetString(LanguageKey))) {
            // A choice that can be read but isn't supported keeps its preference. A later
            // Initialize whose list contains it brings it back.
            _currentLanguage = IsSupported(*chosen) ? *chosen : defaultLanguage;
            return;
        }
        // The saved name is no language, so it is removed. The default set here lasts only with
        // AutoDetect off; otherwise the device's language replaces it below.
        _currentLanguage = defaultLanguage;
        preferences.DeleteKey(LanguageKey);
        preferences.Save();
    }
    // With neither a saved choice nor detection, the current language stays as it was.
    if (!AutoDetect) return;

    LanguageId language = DeviceLanguage();
    // The bare code "zh" doesn't tell the script, so the country decides: "tw" becomes "TW" and
    // gives ChineseTraditional, while "CN" or an empty country gives ChineseSimplified.
    if (language == Chinese) {
        const std::string country = platform::ToUpper(Android::GetCountry());
        language = country == "TW" || country == "HK" ? ChineseTraditional : ChineseSimplified;
    }
    _currentLanguage = IsSupported(language) ? language : defaultLanguage;
}

// Plain Chinese is included because only the device's language is resolved to a script; a saved or
// chosen one is taken as it is.
bool LanguageMgr::IsChinese() {
    return _currentLanguage == ChineseSimplified || _currentLanguage == ChineseTraditional || _currentLanguage == Chinese;
}

// Decides what WordSeparators returns: a space for true, nothing for false.
bool LanguageMgr::IsSpaceSeparatedLanguage() {
    switch (_currentLanguage) {
        case Japanese:
        case Korean:
        case Thai:
        case ChineseSimplified:
        case ChineseTraditional: return false;
        default: return true;
    }
}

void LanguageMgr::LoadLanguage(const Language* language) {
    if (language) _i18N.LoadLanguage(language->Dict);
}

void LanguageMgr::LoadLanguage(std::optional<std::string_view> json) {
    if (json) _i18N.LoadLanguage(*json);
}

void LanguageMgr::Choose(LanguageId language) {
    // Thrown before anything changes, so the language, the preference and, in SwitchLanguage, the
    // table all stay as they were.
    if (!IsSupported(language)) throw platform::NotSupportedError("当前语言(" + EnumText(language) + ")不支持");
    _currentLanguage = language;
    // Stored as the enumerator's text, which Detect turns back with ParseEnum. Renaming an
    // enumerator would therefore make saved choices unreadable.
    Preferences::Current().SetString(LanguageKey, EnumText(language));
    Preferences::Current().Save();
}

void LanguageMgr::SwitchLanguage(LanguageId systemLanguage, const Language* language) {
    Choose(systemLanguage);
    LoadLanguage(language);
}

void LanguageMgr::SwitchLanguage(LanguageId systemLanguage, std::optional<std::string_view> json) {
    Choose(systemLanguage);
    LoadLanguage(json);
}

std::string LanguageMgr::GetValue(const std::string& key) { return TextOrKey(key, _i18N.GetValue(key)); }

// Both handlers report the failure and then reach the return of the key below, so a text with
// wrong holes never throws at the caller.
std::string LanguageMgr::GetValue(const std::string& key, const platform::ValueList& values) {
    try {
        return TextOrKey(key, _i18N.GetValue(key, values));
    } catch (const platform::FormatError&) {
        Console::Error("FormatException: " + key + ", ArgumentCount:" + std::to_string(values.size()));
    } catch (...) { Console::Exception(std::current_exception()); }
    return key;
}

std::string LanguageMgr::GetValue(const std::string& key, std::span<const std::string> values) {
    return values.empty() ? GetValue(key) : GetValue(key, platform::ValueList(values.begin(), values.end()));
}

std::string LanguageMgr::GetAddColonValue(const std::string& key, ColonAppendPos pos) {
    // The colon is itself a text under the key ":", so a language can bring its own; without one
    // the key serves as the colon. If "name" has the text "Nom", Rear then gives "Nom:".
    const std::string colon = GetLanguageColon();
    switch (pos) {
        case ColonAppendPos::Both: return colon + GetValue(key) + colon;
        case ColonAppendPos::Rear: return GetValue(key) + colon;
        default: return colon + GetValue(key);
    }
}

std::string LanguageMgr::GetLanguageName(LanguageId language) {
    const auto name = LanguageNames.find(language);
    // Languages without an entry, such as Faroese or plain Chinese, show the enumerator's text.
    return name == LanguageNames.end() ? EnumText(language) : name->second;
}

}  // namespace Dorrik
