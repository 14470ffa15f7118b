// Texts that the game servers and the client send each other: the key of a localised text with its parameters, one text in three
// languages, or plain text. The first two travel as JSON.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "enums/LanguageId.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

class IMsgText {
public:
    virtual ~IMsgText() = default;
};

struct MsgText : IMsgText {
    std::string Text;

    MsgText(std::string text) : Text(std::move(text)) {}
};

struct KeyParamMsgText : IMsgText {
    std::optional<std::string> Key;
    std::optional<platform::ValueList> Params;

    KeyParamMsgText() = default;
    KeyParamMsgText(std::optional<std::string> key, std::optional<platform::ValueList> params)
        : Key(std::move(key)), Params(std::move(params)) {}
    static void Members(auto& self, auto&& v) {
        v("Key", self.Key, platform::JsonOmittedWhenEmpty{}), v("Params", self.Params, platform::JsonOmittedWhenEmpty{});
    }
};

struct I18NMsgText : IMsgText {
    std::optional<std::string> ChineseSimplified;
    std::optional<std::string> ChineseTraditional;
    std::optional<std::string> English;

    // A NotSupportedError for any other language.
    I18NMsgText& Set(LanguageId language, std::optional<std::string> text);
    // English for every other language.
    const std::optional<std::string>& Get(LanguageId language) const;

    static void Members(auto& self, auto&& v) {
        using platform::JsonName, platform::JsonOmittedWhenEmpty;
        v("ChineseSimplified", self.ChineseSimplified, JsonName{"zh-cn"}, JsonOmittedWhenEmpty{});
        v("ChineseTraditional", self.ChineseTraditional, JsonName{"zh-hk-tw"}, JsonOmittedWhenEmpty{});
        v("English", self.English, JsonName{"en"}, JsonOmittedWhenEmpty{});
    }
};

struct MsgTextUtils {
    static const std::shared_ptr<IMsgText> EmptyMsgText;

    // What is no such JSON is plain text. None for a blank text and "null".
    static std::shared_ptr<IMsgText> GetText(const std::optional<std::string>& text);
    static std::optional<std::string> ToString(const IMsgText* text);
};

}  // namespace Dorrik
