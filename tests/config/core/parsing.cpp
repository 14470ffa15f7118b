#include "config/core/parsing.hpp"

#include "enums/FunctionUnLockType.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

using platform::Value;
using platform::ValueList;
using platform::ValueMap;
using platform::Vec2;
using platform::Vec3;

class ParsingTest : public GameTest {
protected:
    const ValueMap Map{{"int", 7},
                       {"text", "12"},
                       {"half", "1.5"},
                       {"long", std::int64_t{5}},
                       {"float", 0.5f},
                       {"none", Value()},
                       {"big", "3000000000"},
                       {"pair", "(1,2)"},
                       {"triple", "1,2,3"},
                       {"member", "lEGion"},
                       {"number", 9},
                       {"list", ValueList{1, "2", Value(), "x", 5}},
                       {"map", ValueMap{{"a", 1}}}};
};

TEST_F(ParsingTest, ListsKeepTheirPlaces) {
    EXPECT_THAT(DataUtil::ParseIntList("1,,x,4", ','), ElementsAre(1, 0, 0, 4));
    EXPECT_THAT(DataUtil::ParseIntList("", ','), IsEmpty());
    EXPECT_THAT(DataUtil::ParseIntList(std::nullopt, ','), IsEmpty());
    EXPECT_THAT(DataUtil::ParseFloatList("1.5|x|-2", '|'), ElementsAre(1.5f, 0, -2));
    EXPECT_THAT(DataUtil::ParseStringList("a,,b", ','), ElementsAre("a", "", "b"));
    EXPECT_EQ(DataUtil::CombineList(ValueList{1, Value(), "b"}, ','), "1,,b");
    EXPECT_EQ(DataUtil::CombineList(std::vector{1.5f, 2.0f}, ';'), "1.5;2");
    EXPECT_EQ(DataUtil::Max(3, std::int64_t{5}), 5);
    EXPECT_EQ(DataUtil::Min(0.5, 2), 0.5);
}

TEST_F(ParsingTest, LooseValuesAreReadByTheirText) {
    for (const auto& [key, expected] :
         {std::pair("int", 7), {"text", 12}, {"half", -1}, {"long", 5}, {"none", -1}, {"big", -1}, {"?", -1}})
        EXPECT_EQ(DataUtil::TryGetInt(&Map, key, -1), expected) << key;
    EXPECT_EQ(DataUtil::TryGetLong(&Map, "big", -1), 3000000000);
    EXPECT_EQ(DataUtil::TryGetFloat(&Map, "half", -1), 1.5f);
    EXPECT_EQ(DataUtil::TryGetDouble(&Map, "float", -1), 0.5);
    EXPECT_EQ(DataUtil::TryGetString(&Map, "int", ""), "7");
    EXPECT_EQ(DataUtil::TryGetString(&Map, "none", "default"), "default");
    EXPECT_EQ(DataUtil::TryGetVector3(&Map, "triple", {}), (Vec3{1, 2, 3}));
    EXPECT_EQ(DataUtil::TryGetVector2(&Map, "pair", {}), (Vec3{1, 2, 0}));
    EXPECT_EQ(DataUtil::TryGetVector2(&Map, "?", {3, 4}), (Vec3{3, 4, 0}));

    EXPECT_EQ(DataUtil::TryGetInt(DataUtil::TryGetDictionary(&Map, "map"), "a", -1), 1);
    EXPECT_EQ(DataUtil::TryGetInt(DataUtil::TryGetDictionary(&Map, "list"), "a", -1), -1);
    EXPECT_EQ(DataUtil::TryGetList(&Map, "map"), nullptr);
    EXPECT_THAT(DataUtil::TryGetIntList(&Map, "list"), ElementsAre(1, 2, 0));
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("TryGetIntList error")));
}

TEST_F(ParsingTest, MembersAreFoundInAnyLetterCase) {
    EXPECT_EQ(DataUtil::TryGetEnum<FunctionUnLockType>(&Map, "member"), FunctionUnLockType::Legion);
    EXPECT_EQ(DataUtil::TryGetEnum<FunctionUnLockType>(&Map, "number"), FunctionUnLockType::StoreGive);
    EXPECT_EQ(DataUtil::TryGetEnum<FunctionUnLockType>(&Map, "?"), FunctionUnLockType::None);
    EXPECT_THAT(TakeTexts(), IsEmpty());
    for (const char* key : {"half", "big"})
        EXPECT_EQ(DataUtil::TryGetEnum<FunctionUnLockType>(&Map, key), FunctionUnLockType::None);
    EXPECT_THAT(TakeTexts(), ElementsAre("TryGetEnum error", "TryGetEnum error"));
}

TEST_F(ParsingTest, VectorsComeWithOrWithoutParentheses) {
    EXPECT_EQ(DataUtil::ParseVector3("((1, 2.5,3,4)"), (Vec3{1, 2.5f, 3}));
    EXPECT_EQ(DataUtil::ParseVector3("(1,2)"), Vec3());
    EXPECT_EQ(DataUtil::ParseVector2("1,2,x"), (Vec2{1, 2}));
    EXPECT_THAT(TakeTexts(), IsEmpty());
    for (const char* text : {"(1,x,3)", "", "1,2,3)"}) EXPECT_EQ(DataUtil::ParseVector3(text), Vec3()) << text;
    EXPECT_THAT(TakeTexts(), ElementsAre("ParseVector3 error", "ParseVector3 error", "ParseVector3 error"));
    for (const char* text : {"(1)", "x,1"}) EXPECT_EQ(DataUtil::ParseVector2(text), Vec2()) << text;
    EXPECT_THAT(TakeTexts(), ElementsAre("ParseVector2 error", "ParseVector2 error"));

    EXPECT_EQ(ConfUtil::ToVector3("(1,x,3)"), (Vec3{1, 0, 3}));
    EXPECT_EQ(ConfUtil::ToVector3("1,2,3,4"), Vec3());
    EXPECT_EQ(ConfUtil::ParseVector3("1,2,3,4"), (Vec3{1, 2, 3}));
    EXPECT_EQ(ConfUtil::ParseVector3(std::nullopt), Vec3());
    EXPECT_THROW(ConfUtil::ParseVector3("1,x,3"), platform::FormatError);
    EXPECT_EQ(ConfUtil::FormatVector3ToStr({1.5f, 2, 0.333f}), "(1.5,2,0.33)");
    EXPECT_EQ(ConfUtil::Vector3ToStr({1.5f, 2, 0.333f}), "(1.5,2,0.333)");
}

TEST_F(ParsingTest, NearlyWholeNumbersSnap) {
    EXPECT_EQ(DataUtil::SnapToIntIfClose(2.9999, 0.001), 3);
    EXPECT_EQ(DataUtil::SnapToIntIfClose(2.5, 0.6), 2);
    EXPECT_EQ(DataUtil::SnapToIntIfClose(2.4f, 0.1), 2.4f);
    EXPECT_TRUE(std::isnan(DataUtil::SnapToIntIfClose(std::nan(""), 1)));
}

TEST_F(ParsingTest, EntriesUnderNumbersAreConverted) {
    platform::OrderedMap<std::int32_t, std::int32_t> numbers{{1, 9}};
    const ValueMap raw{{"x", "skipped"}, {"1", "5"}, {"2", 2.5}, {"3", Value()}, {"4", 4}};
    EXPECT_THROW(DataUtil::ParserIntIntDic(&raw, &numbers), platform::NullReferenceError);
    EXPECT_THAT(numbers, ElementsAre(Pair(1, 5), Pair(2, 2)));

    const ValueMap texts{{"1", "(1,2,3)"}};
    platform::OrderedMap<std::int32_t, Vec3> vectors;
    DataUtil::ParserIntVector3Dic(&texts, &vectors);
    EXPECT_THAT(vectors, ElementsAre(Pair(1, Vec3{1, 2, 3})));
    platform::OrderedMap<std::int32_t, std::string> strings;
    DataUtil::ParseIntStringDic(&texts, &strings);
    EXPECT_THAT(strings, ElementsAre(Pair(1, "(1,2,3)")));
    platform::OrderedMap<std::int32_t, float> floats;
    EXPECT_THROW(DataUtil::ParseIntFloatDic(&texts, &floats), platform::FormatError);
    DataUtil::ParseIntFloatDic(nullptr, &floats);
    EXPECT_THAT(TakeTexts(), ElementsAre("参数不能为空!"));
}

TEST_F(ParsingTest, RowsAreNamedByTheirHead) {
    const ValueList head{"id", Value(), "id", "more"};
    EXPECT_EQ(ConfUtil::Convert2StringList(nullptr), std::nullopt);
    const ValueMap row = ConfUtil::CombineRow2Dic(*ConfUtil::Convert2StringList(&head), {1, "", "x"});
    EXPECT_THAT(row, ElementsAre(Pair("id", Value("x")), Pair("", Value(""))));
    EXPECT_EQ(ConfUtil::TryGetInt(row, "", 3), 3);
    EXPECT_EQ(ConfUtil::TryGetInt(row, "more", 3), 3);
    EXPECT_THROW(ConfUtil::TryGetInt(row, "id", 3), platform::FormatError);
    EXPECT_THROW(ConfUtil::TryGetInt(Map, "big", 3), platform::OverflowError);
    EXPECT_EQ(ConfUtil::TryGetInt(Map, "none", 3), 0);
}

TEST_F(ParsingTest, RewardsAreAddedUpByResource) {
    const auto texts = [](const std::vector<ResAmount>& rewards) {
        std::vector<std::string> texts;
        for (const ResAmount& reward : rewards) texts.push_back(reward.ToConfigString());
        return texts;
    };
    EXPECT_THAT(texts(CfgDataUtils::ParseReward("gold:5,wood:0,iron:x,gold:3,oil,tin:1:2,tin:-1")), ElementsAre("gold:8"));
    EXPECT_THAT(texts(CfgDataUtils::ParseReward(std::nullopt)), IsEmpty());
    EXPECT_THAT(texts(CfgDataUtils::ParseReward({"a:1,b:2", "", "a:2147483647"})), ElementsAre("a:2147483648", "b:2"));
}

}  // namespace Dorrik
