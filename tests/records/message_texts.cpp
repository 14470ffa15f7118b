/*
 * Checks how stored text becomes message objects and how those objects are written back. GetText
 * picks one of three kinds by looking at the JSON: an object with a key and parameters, an object
 * of translations, or plain text for the rest. ToString goes the other way and leaves absent
 * members out.
 */
#include "records/message_texts.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"

using namespace Dorrik;
using namespace testing;

namespace {

// The static pointer owns the last text read for each T, so a returned reference holds only until
// the next Read of that same T. A text of another kind makes the cast throw std::bad_cast.
template <class T>
const T& Read(const std::string& text) {
    static std::shared_ptr<IMsgText> read;
    read = MsgTextUtils::GetText(text);
    return dynamic_cast<const T&>(*read);
}

}  // namespace

TEST(MessageTexts, ReadAllThreeKinds) {
    const auto& keyed = Read<KeyParamMsgText>(R"({"key": "k", "Params": [1, "b"], "other": 0})");
    EXPECT_EQ(keyed.Key, "k");
    EXPECT_THAT(keyed.Params, Optional(ElementsAre(platform::Value(std::int64_t{1}), platform::Value("b"))));
    EXPECT_EQ(Read<KeyParamMsgText>(R"({"Key": "k", "Params": null})").Params, std::nullopt);

    // An exact language wins. Traditional Chinese has no entry and gives nothing, although French
    // falls back to English.
    const auto& translated = Read<I18NMsgText>(R"({"zh-cn": "你好", "en": "Hello"})");
    EXPECT_EQ(translated.Get(LanguageId::ChineseSimplified), "你好");
    EXPECT_EQ(translated.Get(LanguageId::ChineseTraditional), std::nullopt);
    EXPECT_EQ(translated.Get(LanguageId::French), "Hello");

    // Trailing text, values of the wrong type, JSON that isn't an object and invalid UTF-8 all
    // keep the whole input as plain text.
    for (const char* plain : {"word", "[1]", "5", "\"a\"", "true", R"({"Key": "k"} more)", R"({"Key": [], "en": []})", "\xFF"})
        EXPECT_EQ(Read<MsgText>(plain).Text, plain);
    // The length 17 is 12 for the object, 1 for the zero and 4 for "more". Without it the string
    // would end at the zero and be read as a valid keyed text.
    const std::string zeroInside("{\"Key\": \"k\"}\0more", 17);
    EXPECT_EQ(Read<MsgText>(zeroInside).Text, zeroInside);
    for (const char* none : {"", " \t", "null"}) EXPECT_EQ(MsgTextUtils::GetText(none), nullptr) << none;
    EXPECT_EQ(MsgTextUtils::GetText(std::nullopt), MsgTextUtils::EmptyMsgText);
}

TEST(MessageTexts, AreWrittenWithoutWhatIsAbsent) {
    const auto written = [](const IMsgText& text) { return MsgTextUtils::ToString(&text); };
    EXPECT_EQ(written(KeyParamMsgText("k", {{1, "b"}})), R"({"Key":"k","Params":[1,"b"]})");
    EXPECT_EQ(written(KeyParamMsgText("k", platform::ValueList())), R"({"Key":"k"})");
    EXPECT_EQ(written(KeyParamMsgText()), "{}");
    I18NMsgText translated;
    // The order written is fixed and not that of the Set calls. An empty translation is still
    // written, unlike an empty parameter list.
    translated.Set(LanguageId::English, "").Set(LanguageId::ChineseTraditional, "好");
    EXPECT_EQ(written(translated), R"({"zh-hk-tw":"好","en":""})");
    EXPECT_EQ(written(MsgText("{plain")), "{plain");
    EXPECT_EQ(MsgTextUtils::ToString(nullptr), std::nullopt);
}

TEST(MessageTexts, RefuseWhatTheyDoNotKnow) {
    try {
        I18NMsgText().Set(LanguageId::French, "Salut");
        FAIL();
    } catch (const platform::NotSupportedError& error) { EXPECT_STREQ(error.what(), "Unsupported language French"); }
    struct Other : IMsgText {
    } other;
    EXPECT_THROW(MsgTextUtils::ToString(&other), platform::NotSupportedError);
}
