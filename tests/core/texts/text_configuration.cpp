/*
 * Checks how LoadConfig parts a table's JSON text into a head line, whose names and places go to
 * HeadLineIdxDic, and the rest, which goes to the virtual Load. Cities plays the table: it records
 * what reaches Load, can be told to fail there, and shows the index as a list of pairs.
 */
#include "core/texts/text_configuration.hpp"

#include "platform/data/json.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

namespace {

class Cities : public TextCfgData {
public:
    std::vector<std::string> Loads;
    bool Fails = false;
    std::optional<std::string> ConfigFileName() const override { return "cities"; }
    std::vector<std::pair<std::string, int>> Columns() const { return {HeadLineIdxDic.begin(), HeadLineIdxDic.end()}; }

protected:
    void Load(const platform::Value& data) override {
        Loads.push_back(platform::ToJson(data));
        if (Fails) throw platform::InvalidOperationError();
    }
};

}  // namespace

class TextCfgDataTest : public GameTest {
protected:
    Cities Config;
    using Loads = std::vector<std::string>;
};

TEST_F(TextCfgDataTest, TakesTheHeadLineOff) {
    // The 5 is no text and gets no column, but it still counts as a place, so name lies at 2.
    Config.LoadConfig(R"([["id", 5, "name"], [1, "a"], [2, "b"]])");
    EXPECT_THAT(Config.Columns(), ElementsAre(Pair("id", 0), Pair("name", 2)));
    Config.LoadConfig(R"({"x": 1, "headLine": ["key"], "y": 2})");
    EXPECT_THAT(Config.Columns(), ElementsAre(Pair("key", 0)));
    // An object without headLine leaves the earlier columns standing. An array gives up its first
    // element even if that is no list: from [1, 2] the 1 goes and the columns are emptied.
    Config.LoadConfig(R"({"x": 1})");
    EXPECT_THAT(Config.Columns(), ElementsAre(Pair("key", 0)));
    Config.LoadConfig("[1, 2]");
    EXPECT_TRUE(Config.Columns().empty());
    EXPECT_EQ(Config.Loads, (Loads{R"([[1,"a"],[2,"b"]])", R"({"x":1,"y":2})", R"({"x":1})", "[2]"}));
}

TEST_F(TextCfgDataTest, TheSameTextLoadsOnce) {
    Config.LoadConfig("[[]]");
    Config.LoadConfig("[[]]");
    EXPECT_EQ(Config.Loads.size(), 1u);
}

TEST_F(TextCfgDataTest, AFailedTextFailsAgain) {
    for (int i = 0; i < 2; ++i) {
        EXPECT_THROW(Config.LoadConfig("[]"), platform::IndexOutOfRangeError);
        EXPECT_THROW(Config.LoadConfig(R"([["a", "a"]])"), platform::DuplicateKeyError);
    }
    Config.Fails = true;
    // Had the failed text been remembered as loaded, the second call would return quietly.
    for (int i = 0; i < 2; ++i) EXPECT_THROW(Config.LoadConfig("[[]]"), platform::InvalidOperationError);
}

TEST_F(TextCfgDataTest, WhatIsNoTableIsLoggedAndLoaded) {
    // No text and the broken { both reach Load as null, while 5 is valid JSON and arrives as it
    // is.
    for (const std::optional<std::string>& text : {std::optional<std::string>(), {"5"}, {"{"}}) {
        Config.LoadConfig(text);
        EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("配置文件错误 cities")));
    }
    EXPECT_EQ(Config.Loads, (Loads{"null", "5", "null"}));
}

TEST_F(TextCfgDataTest, FindsColumnsAndItsFile) {
    Config.LoadConfig(R"([["id", "name"]])");
    EXPECT_EQ(Config.GetHeadKeyIndex("name"), 1);
    // Case matters, and a missing name gives 0, which is also the place of id; only the log tells
    // the two apart.
    EXPECT_EQ(Config.GetHeadKeyIndex("Name"), 0);
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("Name 不存在,请检查配置文件")));
    EXPECT_TRUE(Config.IsRelativeToFile("cities"));
    EXPECT_FALSE(Config.IsRelativeToFile("Cities"));
}

}  // namespace Dorrik
