/*
 * Checks the table of global constants, which must hold exactly one row, and the lookups built on
 * it. The tests fill a MiscItem, turn it into bytes with TableBlob and load it, so that the values
 * derived while loading are covered too. The lookups then choose a price, time or limit by server
 * region, resource, item or score.
 */
#include "config/core/world_constants.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

class WorldConstants : public GameTest {
protected:
    static std::shared_ptr<MiscCfgData> Load(const std::string& blob) {
        TableBuffer buffer(blob);
        return TableOperations<MiscCfgData>::Load(buffer);
    }
    static std::shared_ptr<MiscCfgData> Load(const MiscItem& row) { return Load(TableBlob(row)); }
};

TEST_F(WorldConstants, AreOneRow) {
    EXPECT_THROW(Load(TableBlob()), TableError);
    EXPECT_THROW(Load(TableBlob(MiscItem(), MiscItem())), TableError);

    MiscItem row;
    // The whole-number size is cut towards zero, so -1.5 becomes -1 and not -2.
    row.CityAreaSize = {12.7f, -1.5f};
    const auto misc = Load(row);
    EXPECT_EQ(misc->CityAreaSizeInt, (platform::Vec2Int{12, -1}));
    EXPECT_EQ(misc->GetTypeId(), -1157881281);
    const std::string text = misc->Data().ToString();
    EXPECT_THAT(text, StartsWith("{ ChangeAliasCost:{ resId:,num:0,},OneDiamondAccTime:0,"));
    EXPECT_THAT(text, HasSubstr(",CityAreaSize:(12.70, -1.50),CityBuilderCount:0,"));
    EXPECT_THAT(text, EndsWith(",BattlePeriodProtection:[],TopPayingPlayerThreshold:{},}"));
}

TEST_F(WorldConstants, DifferByServerRegion) {
    MiscItem row;
    row.DailyGroupMatchHourLimits = {{"Asia", "8-22"}, {"Global", " 9 - 21 "}};
    row.LadderMatchCron = {{"Asia", "0 8 * * *"}};
    row.LegionLeaguePrepareTime = {{"Asia", 60}};
    const auto misc = Load(row);
    EXPECT_EQ(misc->GetDailyGroupMatchHourLimit("Asia"), std::pair(8, 22));
    EXPECT_EQ(misc->GetDailyGroupMatchHourLimit("Global"), std::pair(9, 21));
    // Region names are matched by case, so "asia" finds no entry and gets the whole day, 0 to 23.
    // The other lookups answer a missing region with null or 0.
    EXPECT_EQ(misc->GetDailyGroupMatchHourLimit("asia"), std::pair(0, 23));
    EXPECT_EQ(misc->GetLadderMatchCron("Asia"), "0 8 * * *");
    EXPECT_EQ(misc->GetLadderMatchCron("Global"), std::nullopt);
    EXPECT_EQ(misc->GetLegionLeaguePrepareTime("Asia"), 60);
    EXPECT_EQ(misc->GetLegionLeaguePrepareTime("Global"), 0);

    // The hours are parsed while loading, so a bad text fails there and not at the first lookup.
    // Exactly two numbers around one "-" are needed; "-8-22" splits into three parts.
    for (const char* hours : {"8", "8-", "8-12-22", "-8-22", "a-b"}) {
        row.DailyGroupMatchHourLimits = {{"Asia", hours}};
        EXPECT_THROW(Load(row), platform::FormatError) << hours;
    }
}

TEST_F(WorldConstants, GivePrices) {
    MiscItem row;
    row.OfficerRecruitOnceDiamond = 1, row.OfficerRecruitOnceDiamondHalf = 2, row.OfficerRecruitFiveDiamond = 3;
    row.OfficerRecruitOnceJGDL = 4, row.OfficerRecruitFiveJGDL = 5;
    row.DisassembleSkillBook3DebrisCnt = 3, row.DisassembleSkillBook4DebrisCnt = 4, row.DisassembleSkillBook5DebrisCnt = 5;
    row.ProtectCoolTime1 = 1, row.ProtectCoolTime2 = 2, row.ProtectCoolTime3 = 3;
    const auto misc = Load(row);

    // Recruit id 1 takes the single price, 2 and 5 the price for five. The half price applies to a
    // single recruit not paid in JGDL: "gold" takes the diamond prices but keeps its own name in
    // the cost.
    const struct {
        int RecruitId;
        const char* ResId;
        bool HalfPrice;
        const char* Cost;
    } costs[] = {
        {1, "diamond", false, "diamond:1"}, {1, "gold", true, "gold:2"},  {5, "diamond", true, "diamond:3"},
        {1, "JGDL", true, "JGDL:4"},        {2, "JGDL", false, "JGDL:5"},
    };
    for (const auto& [recruitId, resId, halfPrice, cost] : costs)
        EXPECT_EQ(misc->RecruitCost(recruitId, resId, halfPrice).ToConfigString(), cost);

    for (const auto& [quality, debris] : {std::pair(2, 0), {3, 3}, {4, 4}, {5, 5}, {6, 0}})
        EXPECT_EQ(misc->RecycleRewardDebrisCnt(quality), debris);
    // BHK_1 and BHK_2 have times of their own; other items, even an empty name, get the third.
    for (const auto& [item, seconds] : {std::pair("BHK_1", 1), {"BHK_2", 2}, {"BHK_3", 3}, {"BHK_4", 3}, {"", 3}})
        EXPECT_EQ(misc->GetCityProtectPropCd(item), seconds);
}

TEST_F(WorldConstants, UnlockOfficersByTheInstalledLimits) {
    MiscItem row;
    row.RecruitRegularScoreLimit = {{ArmyType::Army, 0}, {ArmyType::Navy, 500}, {ArmyType::AirForce, 1000}};
    TestTables().With(&Tables::MiscCfgData, row).Install();
    // This object comes from an empty row, yet it answers by the installed one. The bit set is the
    // army type's own number, and a limit is met when the score equals it: 500 opens types 1 and
    // 2, 0b110.
    const auto other = Load(MiscItem());
    for (const auto& [score, mask] : {std::pair(-1, 0), {499, 0b10}, {500, 0b110}, {1000, 0b1110}})
        EXPECT_EQ(other->GetUnlockOfficerArmyTypeMask(score), mask);
}

}  // namespace Dorrik
