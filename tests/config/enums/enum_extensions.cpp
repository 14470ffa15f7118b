/*
 * Tests the functions that go with the config enums: parsing, checks for defined values, texts,
 * listings, flags, comparers and aliases. The functions work on enums of different widths and with
 * gaps between their numbers, so the samples sit at the edges of ranges and in the upper bits.
 * Chinese member names and display texts are part of the expected data. The tests need no config
 * tables and can run in any order.
 */
#include "config/enums/enum_extensions.hpp"

#include <gtest/gtest.h>

#include <unordered_map>

#include "enums/BO/StrategyType.hpp"
#include "enums/BfCmd.hpp"
#include "enums/BfCmdOrder.hpp"
#include "enums/CachePlayerInfoFlag.hpp"
#include "enums/CampDiplomacy.hpp"
#include "enums/GameMode.hpp"
#include "enums/GuidePoint.hpp"
#include "enums/LegionLeagueBattleStage.hpp"
#include "enums/LogicErrorCode.hpp"
#include "enums/PageNo.hpp"
#include "enums/PlayerBattleStatus.hpp"
#include "enums/QuilpSDK/ChannelId.hpp"
#include "enums/ResType.hpp"
#include "enums/StrategyId.hpp"
#include "enums/TD.hpp"
#include "enums/UnitCategory.hpp"
#include "platform/basics/value.hpp"

using namespace Dorrik;
using namespace std::string_literals;
using namespace std::string_view_literals;

namespace {

TEST(EnumExtensions, ParseGivesTheMemberOrZero) {
    ResType resource{};
    EXPECT_TRUE(ResTypeExtensions::TryParse("TZ_230411_30", resource));
    EXPECT_EQ(resource, ResType::TZ_230411_30);
    EXPECT_EQ(static_cast<int>(resource), 1027);

    // No mode has the value 0.
    auto mode = GameMode::天梯;
    // The mode starts as a real member to show that a failed parse overwrites it with 0. For this
    // enum that result is itself undefined, so callers must look at the returned bool.
    EXPECT_FALSE(GameModeExtensions::TryParse("天梯场景", mode));
    EXPECT_EQ(mode, GameMode{});
    EXPECT_FALSE(GameModeExtensions::IsDefinedFast(mode));

    BO::StrategyType strategy{};
    EXPECT_TRUE(StrategyTypeExtensions::TryParse("NormalMoveSpdAdd"s, strategy));
    EXPECT_EQ(strategy, BO::StrategyType::NormalMoveSpdAdd);
}

TEST(EnumExtensions, NoTextNamesNoMember) {
    ResType resource;
    // The last text is five characters long, with a zero character at its end. The whole length is
    // compared, so it is not "gold".
    for (std::optional<std::string_view> text : std::vector<std::optional<std::string_view>>{std::nullopt, "", "gold\0"sv}) {
        // Set again on each pass, otherwise the none left by the previous one would hide a parse
        // that does not write its result.
        resource = ResType::gold;
        EXPECT_FALSE(ResTypeExtensions::TryParse(text, resource));
        EXPECT_EQ(resource, ResType::none);
        EXPECT_FALSE(ResTypeExtensions::IsDefinedFast(text));
    }
    // A string_view must not be built from a null pointer, so null has to be caught before the
    // conversion and treated as no text.
    const char* missing = nullptr;
    EXPECT_FALSE(ResTypeExtensions::TryParse(missing, resource));
    EXPECT_FALSE(ResTypeExtensions::IsDefinedFast(missing));
}

TEST(EnumExtensions, OnlyMembersAreDefined) {
    using Code = LogicErrorCode;
    // Values on both sides of an edge: -200999 and -200633 are members, while their outer
    // neighbours -201000 and -200632 are not. The guide points have two such runs, 0 to 79 and
    // 1000 to 1014.
    for (int value : {-200999, -200633, -900000}) EXPECT_TRUE(LogicErrorCodeExtensions::IsDefinedFast(Code{value})) << value;
    for (int value : {-201000, -200632, 0}) EXPECT_FALSE(LogicErrorCodeExtensions::IsDefinedFast(Code{value})) << value;
    for (int value : {0, 79, 1000, 1014}) EXPECT_TRUE(GuidePointExtensions::IsDefinedFast(GuidePoint{value})) << value;
    for (int value : {-1, 80, 999, 1015}) EXPECT_FALSE(GuidePointExtensions::IsDefinedFast(GuidePoint{value})) << value;
    for (int value : {10158, 50505, 50612, 80202}) EXPECT_TRUE(TDExtensions::IsDefinedFast(TD{value})) << value;
    // The numbers of TD have gaps, so lying between two members does not make a value defined.
    for (int value : {1, 30212, 50119, 50504, -10101}) EXPECT_FALSE(TDExtensions::IsDefinedFast(TD{value})) << value;
    // Far outside the members, where a lookup by position would leave its table without a range
    // check.
    EXPECT_FALSE(ResTypeExtensions::IsDefinedFast(ResType{INT32_MIN}));
    EXPECT_FALSE(ResTypeExtensions::IsDefinedFast(ResType{3597}));
}

TEST(EnumExtensions, TextsOfAMember) {
    EXPECT_EQ(CampDiplomacyExtensions::ToStringFast(CampDiplomacy::Self), "Self");
    EXPECT_EQ(CampDiplomacyExtensions::ToDisplayFast(CampDiplomacy::Self), "自己");
    // Display text and description are separate. Self has only the former, so its description
    // falls back to the member name.
    EXPECT_EQ(CampDiplomacyExtensions::ToDescriptionFast(CampDiplomacy::Self), "Self");
    EXPECT_EQ(LogicErrorCodeExtensions::ToDisplayFast(LogicErrorCode::MoneyNotEnough), "钱不够");
    // A member without a display text gives its name.
    EXPECT_EQ(LogicErrorCodeExtensions::ToDisplayFast(LogicErrorCode::AvatarCfgIdError), "AvatarCfgIdError");
    EXPECT_EQ(LegionLeagueBattleStageExtensions::ToDisplayFast(LegionLeagueBattleStage{162842}), "16进8 D组场2");
    EXPECT_EQ(ChannelIdExtensions::ToDisplayFast(QuilpSDK::ChannelId::qihoo), "360");
    // The default is for undefined values only. A member keeps its own text even when a default is
    // passed.
    EXPECT_EQ(ResTypeExtensions::ToStringFast(ResType::none, "other"), "none");
}

TEST(EnumExtensions, DefaultTextComesBackUnchanged) {
    const std::string kept = "one of the caller's";
    std::string_view view = ResTypeExtensions::ToStringFast(ResType{3597}, kept);
    // Comparing the pointers shows that the view refers to the caller's characters and not to a
    // copy, so it is valid only as long as they are.
    EXPECT_EQ(view.data(), kept.data());
    EXPECT_EQ(ResTypeExtensions::ToDisplayFast(ResType{-1}, ""), "");
    EXPECT_EQ(ResTypeExtensions::ToDescriptionFast(ResType{-1}, "a\0b"sv), "a\0b"sv);
    // A view of this temporary would dangle.
    std::string owned = ResTypeExtensions::ToStringFast(ResType{-1}, "a text too long to be kept in place"s);
    EXPECT_EQ(owned, "a text too long to be kept in place");
}

TEST(EnumExtensions, UndefinedValueWithoutDefaultFails) {
    const char* none = nullptr;
    // 3 has two bits set and is not a member, so it has no text of its own.
    auto both = BfCmd{3};
    // The plus turns each lambda into a plain function pointer, which gives the list a single
    // element type. The first one calls without a default and the others pass a null one, which
    // must count as no default.
    for (auto call : {+[](BfCmd value, const char*) { return BfCmdExtensions::ToStringFast(value); },
                      +[](BfCmd value, const char*text) { return BfCmdExtensions::ToDisplayFast(value, text); },
                      +[](BfCmd value, const char*text) { return BfCmdExtensions::ToDescriptionFast(value, text); }}) {
        try {
            call(both, none);
            FAIL() << "no error";
        } catch (const platform::ArgumentOutOfRangeError& error) {
            EXPECT_EQ(error.Parameter(), "states");
            // The error carries the value with its enum type, so the handler can get back the
            // exact command.
            EXPECT_EQ(error.ActualValue().TryGet<BfCmd>(), both);
        }
    }
}

TEST(EnumExtensions, ListsFollowTheDeclaration) {
    // The order is that of the declaration and not of the numbers: 050612 is directly followed by
    // 050101. Code that needs sorted values must sort them itself.
    auto tasks = TDExtensions::GetValuesFast();
    EXPECT_EQ(TDExtensions::GetLengthFast(), 526);
    ASSERT_EQ(tasks.size(), 526u);
    EXPECT_EQ(tasks[337], TD::TD_050612);
    EXPECT_EQ(tasks[338], TD::TD_050101);
    auto pages = PageNoExtensions::GetNamesFast();
    ASSERT_EQ(pages.size(), 205u);
    // The same holds for names, where 1190120 comes before 1190110.
    EXPECT_EQ(pages[96], "UI_1190120");
    EXPECT_EQ(pages[97], "UI_1190110");
}

TEST(EnumExtensions, DictionariesMapEveryMemberInOrder) {
    const auto& names = LegionLeagueBattleStageExtensions::DisplayNamesDictionary;
    const auto& descriptions = LegionLeagueBattleStageExtensions::DisplayDescriptionsDictionary;
    EXPECT_EQ(names.size(), 17u);
    EXPECT_EQ((*names.begin()).second, "预选赛");
    EXPECT_EQ((*names.find(LegionLeagueBattleStage{2212})).second, "季军赛");
    EXPECT_EQ((*descriptions.find(LegionLeagueBattleStage{2212})).second, "FinalsCompetition2To1B");
    // An unknown stage is not found, and looking for it does not throw.
    EXPECT_EQ(names.find(LegionLeagueBattleStage{0}), names.end());
    std::vector<LegionLeagueBattleStage> keys;
    // Walking the dictionary must give the same order as the list of values, so the two can be
    // used side by side.
    for (auto [stage, text] : descriptions) keys.push_back(stage);
    EXPECT_EQ(keys, LegionLeagueBattleStageExtensions::GetValuesFast());
}

TEST(EnumExtensions, FlagIsSetWhenAllItsBitsAre) {
    // 83886080 is 67108864 + 16777216, two bits. It contains all bits of the single category, but
    // the category lacks one of the two, so the reverse fails. A flag of 0 has no bits to miss and
    // is always contained.
    auto turrets = UnitCategory{83886080};
    EXPECT_TRUE(UnitCategoryExtensions::HasFlagFast(turrets, UnitCategory::炮塔));
    EXPECT_FALSE(UnitCategoryExtensions::HasFlagFast(UnitCategory::炮塔, turrets));
    EXPECT_TRUE(UnitCategoryExtensions::HasFlagFast(UnitCategory::None, UnitCategory::None));
    // Beyond 32 bits, in the sign bit and in one byte.
    EXPECT_FALSE(BfCmdExtensions::HasFlagFast(BfCmd::确定, BfCmd::轰炸));
    EXPECT_FALSE(CachePlayerInfoFlagExtensions::HasFlagFast(CachePlayerInfoFlag::All, CachePlayerInfoFlag::OnlineState));
    EXPECT_TRUE(PlayerBattleStatusExtensions::HasFlagFast(PlayerBattleStatus{5}, PlayerBattleStatus::Surrender));
}

TEST(EnumComparer, HashesTheNumber) {
    // The hash is a signed 32-bit number, so it can be negative although commands are handled as
    // 64-bit values. Smaller enums hash to their own number, as 255 and -5 do.
    EXPECT_EQ(BfCmdComparer::GetHashCode(BfCmd::攻击), INT32_MIN);
    EXPECT_EQ(BfCmdComparer::GetHashCode(BfCmd::轰炸), 1);
    EXPECT_EQ(BfCmdComparer::GetHashCode(BfCmd::跟随), 1 << 30);
    EXPECT_EQ(CampDiplomacyComparer::GetHashCode(CampDiplomacy{255}), 255);
    EXPECT_EQ(TDComparer::GetHashCode(TD{-5}), -5);

    // The comparer serves as both hash and equality, so it has to work as either parameter of the
    // map.
    std::unordered_map<TD, int, TDComparer, TDComparer> amounts{{TD::TD_010101, 7}};
    EXPECT_EQ(amounts.at(TD::TD_010101), 7);
}

// Checked by the compiler: a wrong alias stops the build, and nothing is left to do at run time.
TEST(EnumAlias, NamesTheMember) { static_assert(StrategyIdAlias::区域_兵临城下 == StrategyId::ID_1423); }

TEST(EnumText, NumbersTheCommands) {
    // Bit numbers of the commands of the same name.
    for (const auto& order : platform::EnumInfo<BfCmdOrder>::Table.Members) {
        auto command = platform::ParseEnum<BfCmd>(order.Name);
        // Stops before the next line reads an empty result, and names the order that has no
        // command.
        ASSERT_TRUE(command) << order.Name;
        // The shift is done in 64 bits because order numbers can go past 31, where shifting an int
        // would fail.
        EXPECT_EQ(static_cast<std::int64_t>(*command), std::int64_t{1} << order.Value);
    }
    EXPECT_EQ(platform::EnumText(BfCmdOrder::跟随), "跟随");
    // A value without a member gives its number as text instead of an error.
    EXPECT_EQ(platform::EnumText(BfCmdOrder{63}), "63");
}

}  // namespace
