/*
 * Turns message strings into IMsgText objects and back. GetText parses the string as JSON and
 * tries a keyed text first, then a translated one, and falls back to plain text, so bad JSON
 * doesn't reach the caller as an error. ToString takes the opposite way by asking for the object's
 * dynamic type.
 */
#include "records/message_texts.hpp"

#include "platform/data/json.hpp"

namespace Dorrik {

namespace {

// None where the JSON doesn't fit.
template <class T>
std::shared_ptr<T> Read(const platform::Value& json) {
    try {
        auto text = std::make_shared<T>();
        platform::ReadJson(json, *text);
        return text;
    } catch (const platform::JsonError&) { return nullptr; }
}

}  // namespace

I18NMsgText& I18NMsgText::Set(LanguageId language, std::optional<std::string> text) {
    switch (language) {
        case LanguageId::English: English = std::move(text); break;
        case LanguageId::ChineseSimplified: ChineseSimplified = std::move(text); break;
        case LanguageId::ChineseTraditional: ChineseTraditional = std::move(text); break;
        default: throw platform::NotSupportedError("Unsupported language " + platform::EnumText(language));
    }
    return *this;
}

const std::optional<std::string>& I18NMsgText::Get(LanguageId language) const {
    return language == LanguageId::ChineseTraditional  ? ChineseTraditional
           : language == LanguageId::ChineseSimplified ? ChineseSimplified
                                                       : English;
}

// GetText hands out this one object for every absent text, so a change made through one pointer
// shows in all of them.
const std::shared_ptr<IMsgText> MsgTextUtils::EmptyMsgText = std::make_shared<MsgText>("");

std::shared_ptr<IMsgText> MsgTextUtils::GetText(const std::optional<std::string>& text) {
    if (!text) return EmptyMsgText;
    if (platform::IsBlank(*text)) return nullptr;
    try {
        const platform::Value json = platform::ParseJson(*text);
        if (json.IsNone()) return nullptr;
        // Both kinds are read from the same JSON, so a result without a Key isn't taken and the
        // translated form gets its turn.
        if (auto keyed = Read<KeyParamMsgText>(json); keyed && keyed->Key) return keyed;
        if (auto translated = Read<I18NMsgText>(json)) return translated;
    } catch (const platform::JsonError&) {}
    return std::make_shared<MsgText>(*text);
}

std::optional<std::string> MsgTextUtils::ToString(const IMsgText* text) {
    if (!text) return std::nullopt;
    if (auto* plain = dynamic_cast<const MsgText*>(text)) return plain->Text;
    if (auto* translated = dynamic_cast<const I18NMsgText*>(text)) return platform::ToJson(*translated);
    if (auto* keyed = dynamic_cast<const KeyParamMsgText*>(text)) {
        // An empty list is written like an absent one, through a temporary that carries the key
        // alone.
        const bool hasParams = keyed->Params && !keyed->Params->empty();
        return platform::ToJson(hasParams ? *keyed : KeyParamMsgText(keyed->Key, std::nullopt));
    }
    // A new kind of IMsgText needs its own branch above, or it ends here.
    throw platform::NotSupportedError(platform::TypeName(typeid(*text)) + " Not Support");
}

}  // namespace Dorrik
