#include "core/texts/language_manager.hpp"

#include "platform/device/java_scripted.hpp"
#include "support/game_test.hpp"

using namespace testing;
using platform::Preferences;

namespace Dorrik {

class LanguageMgrTest : public GameTest {
protected:
    ~LanguageMgrTest() override {
        platform::Java::Use(nullptr);
        LanguageMgr::SupportLanguages.clear();
        LanguageMgr::I18N() = {};
    }

    // As after a start of the game on such a device.
    LanguageId Detected(const std::string& device, std::vector<LanguageId> supported = {}) {
        Device->Language = device;
        LanguageMgr::Inst()->Initialize(std::move(supported));
        return LanguageMgr::CurrentLanguage();
    }
    static void Choose(const char* language) { Preferences::Current().SetString("Language", language); }
};

TEST_F(LanguageMgrTest, IsThereWhenAsked) {
    Device->Language = "fr";
    const platform::SceneObject& carrier = LanguageMgr::Inst()->Owner();
    EXPECT_EQ(LanguageMgr::CurrentLanguage(), LanguageId::French);
    EXPECT_EQ(carrier.Name, "Dorrik.LanguageMgr");
    World.LoadScene("Next");
    EXPECT_TRUE(LanguageMgr::Exist());
}

TEST_F(LanguageMgrTest, TheDeviceDecidesWithoutAChoice) {
    EXPECT_EQ(Detected("ja"), LanguageId::Japanese);
    EXPECT_EQ(Detected("ja", {LanguageId::English, LanguageId::German}), LanguageId::English);
    EXPECT_EQ(Detected("xx"), LanguageId::Unknown);
    EXPECT_EQ(Detected("zh"), LanguageId::ChineseSimplified);
    EXPECT_EQ(Detected("zh-Hant"), LanguageId::ChineseTraditional);

    const auto java = std::make_shared<platform::ScriptedJava>();
    platform::Java::Use(java);
    Device->Kind = platform::DeviceKind::Android;
    for (const auto& [country, language] : {std::pair{"tw", LanguageId::ChineseTraditional},
                                            {"HK", LanguageId::ChineseTraditional},
                                            {"CN", LanguageId::ChineseSimplified}}) {
        java->Answer("java.util.Locale.getDefault().getCountry", country);
        EXPECT_EQ(Detected("zh"), language) << country;
    }
}

TEST_F(LanguageMgrTest, TheChoiceHoldsWhereItIsSupported) {
    Choose("German");
    EXPECT_EQ(Detected("ja"), LanguageId::German);
    EXPECT_EQ(Detected("ja", {LanguageId::English, LanguageId::Japanese}), LanguageId::English);
    EXPECT_EQ(Preferences::Current().GetString("Language"), "German");

    LanguageMgr::Inst()->AutoDetect = false;
    LanguageMgr::Inst()->Reset();
    EXPECT_FALSE(Preferences::Current().HasKey("Language"));
    EXPECT_EQ(LanguageMgr::CurrentLanguage(), LanguageId::Japanese);
}

TEST_F(LanguageMgrTest, AChoiceThatIsNoLanguageIsForgotten) {
    Choose("german");
    EXPECT_EQ(Detected("ja"), LanguageId::Japanese);
    EXPECT_FALSE(Preferences::Current().HasKey("Language"));

    LanguageMgr::Inst()->AutoDetect = false;
    EXPECT_EQ(Detected("de"), LanguageId::Japanese);
    Choose("german");
    EXPECT_EQ(Detected("de"), LanguageId::English);
}

TEST_F(LanguageMgrTest, UnknownNamesAreNotSupported) {
    LanguageMgr::Inst()->Initialize(std::vector<std::string>{"English", "Klingon", "Japanese"});
    EXPECT_THAT(LanguageMgr::SupportLanguages, ElementsAre(LanguageId::English, LanguageId::Japanese));
}

TEST_F(LanguageMgrTest, SwitchesAndKeepsTheChoice) {
    Detected("en", {LanguageId::English, LanguageId::German});
    LanguageMgr::LoadLanguage(R"({"k": "key", "hello": "Hello"})");
    LanguageMgr::SwitchLanguage(LanguageId::German, R"({"hello": "Hallo"})");
    EXPECT_EQ(LanguageMgr::CurrentLanguage(), LanguageId::German);
    EXPECT_EQ(Preferences::Current().GetString("Language"), "German");
    EXPECT_EQ(LanguageMgr::GetValue("hello"), "Hallo");
    EXPECT_EQ(LanguageMgr::GetValue("k"), "key");

    try {
        LanguageMgr::SwitchLanguage(LanguageId::French, R"({"k": "clé"})");
        FAIL();
    } catch (const platform::NotSupportedError& error) { EXPECT_EQ(error.Message(), "当前语言(French)不支持"); }
    EXPECT_EQ(LanguageMgr::CurrentLanguage(), LanguageId::German);
    EXPECT_EQ(LanguageMgr::GetValue("k"), "key");

    const Language english{{{"hello", "Hello again"}}};
    LanguageMgr::SwitchLanguage(LanguageId::English, &english);
    LanguageMgr::SwitchLanguage(LanguageId::English, nullptr);
    EXPECT_EQ(LanguageMgr::GetValue("hello"), "Hello again");
}

TEST_F(LanguageMgrTest, ALookUpNeverFails) {
    LanguageMgr::LoadLanguage(R"({"blank": "   ", "two": "{0}\\n{1}", ":": "："})");
    EXPECT_EQ(LanguageMgr::GetValue("blank"), "blank");
    EXPECT_EQ(LanguageMgr::GetValue("blank", 1), "blank");
    EXPECT_EQ(LanguageMgr::GetValue(""), "");
    EXPECT_EQ(LanguageMgr::GetValue("two", "a", LanguageId::Thai), "a\nThai");
    EXPECT_TRUE(TakeLines().empty());
    EXPECT_EQ(LanguageMgr::GetValue("two", 1), "two");
    EXPECT_THAT(TakeTexts(), ElementsAre("FormatException: two, ArgumentCount:1"));

    using Texts = std::vector<std::string>;
    EXPECT_EQ(LanguageMgr::GetValue("two", Texts()), "{0}\\n{1}");
    EXPECT_EQ(LanguageMgr::GetValue("two", Texts{"a", "b", "c", "d"}), "a\nb");

    using enum LanguageMgr::ColonAppendPos;
    EXPECT_EQ(LanguageMgr::GetAddColonValue("k", Front), "：k");
    EXPECT_EQ(LanguageMgr::GetAddColonValue("k", Rear), "k：");
    EXPECT_EQ(LanguageMgr::GetAddColonValue("k", Both), "：k：");
}

TEST_F(LanguageMgrTest, LanguagesDiffer) {
    struct Case {
        const char* Device;
        bool IsChinese;
        const char* Separator;
    };
    for (const auto& [device, isChinese, separator] : {Case{"en", false, " "},
                                                       {"zh-Hans", true, ""},
                                                       {"zh-Hant", true, ""},
                                                       {"th", false, ""},
                                                       {"ja", false, ""},
                                                       {"ko", false, ""}}) {
        Detected(device);
        EXPECT_EQ(LanguageMgr::IsChinese(), isChinese) << device;
        EXPECT_EQ(LanguageMgr::IsChineseSimplified(), std::string_view(device) == "zh-Hans") << device;
        EXPECT_EQ(LanguageMgr::WordSeparators(), separator) << device;
    }
    EXPECT_EQ(LanguageMgr::GetLanguageName(LanguageId::Vietnamese), "Tiếng Việt");
    EXPECT_EQ(LanguageMgr::GetLanguageName(LanguageId::Chinese), "Chinese");
    EXPECT_EQ(LanguageMgr::LanguageNames.size(), 40u);
}

}  // namespace Dorrik
