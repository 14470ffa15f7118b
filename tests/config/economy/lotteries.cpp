/*
 * Tests the draws of three lotteries, each with its own rule for repeats: coats of arms have
 * limited copies, city coats force something new after enough repeats, and divine weapons have no
 * limit. Weights of 0 or of a billion make most draws predictable, and the one statistical test
 * sets a seed. The fixtures hold what the lottery updates between draws, so a second Draw goes on
 * from the first.
 */
#include "config/economy/lotteries.hpp"

#include "config/economy/activity_samples.hpp"
#include "platform/basics/random.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

std::vector<std::string> Texts(const std::vector<ResAmount>& amounts) {
    std::vector<std::string> texts;
    for (const ResAmount& amount : amounts) texts.push_back(amount.ToConfigString());
    return texts;
}

}  // namespace

class ArmsCoatLotteryTest : public GameTest {
protected:
    bool GotAll = false;
    // Says how often each reward id has been drawn. Draw hands it to the table, which both reads
    // and updates it.
    OABaseCfgData::DrawnCounts Counts;
    std::vector<std::string> Notices;
    std::vector<std::int32_t> Drawn;

    static const ArmsCoatLotteryCfgData& Load(std::vector<LotteryRewardCfgItem> dg, std::vector<LotteryRewardCfgItem> sl = {}) {
        ArmsCoatLotteryCfgItem row;
        row.ActivityList = {Activity(1)}, row.OncePrice = 100, row.TenPrice = 900;
        // The number in a list's name picks the country: 1 is DG, 2 is MG and 3 is SL.
        row.LotteryList_1 = std::move(dg), row.LotteryList_3 = std::move(sl);
        row.SumLotteryRewardList_2 = {ActivityRow<SumLotteryRewardCfgItem>(0, 7)};
        TestTables().With(&Tables::ArmsCoatLotteryCfgData, row).Install();
        return *CfgProvider::GetArmsCoatLotteryCfgData();
    }
    std::optional<std::vector<std::string>> Draw(const ArmsCoatLotteryCfgData& table, std::int32_t actId = 1) {
        const auto rewards = table.RandomLotteryRewardOnce(actId, 0, BattleCountry::DG, GotAll, Counts, Notices, Drawn);
        // Empty means that nothing is left to draw, while an empty list means that the activity
        // has no rewards.
        return rewards ? std::optional(Texts(*rewards)) : std::nullopt;
    }
};

TEST_F(ArmsCoatLotteryTest, EachCountryHasItsRewards) {
    const ArmsCoatLotteryCfgData& table =
        Load({LotteryReward(1, 1, 1, 1), LotteryReward(1, 2, 1, 2, "TZ_1203_7:1"), LotteryReward(1, 3, 1, 1, "TZ_1204:1")},
             {LotteryReward(0, 4, 1, 1, "TZ_1204:1"), LotteryReward(3, 5, 1, 1, "TZ_x:1")});
    EXPECT_THAT(table.GetLotteryList(1, BattleCountry::DG), SizeIs(3));
    EXPECT_THAT(table.GetLotteryList(2, BattleCountry::DG), IsEmpty());
    // Reward 4 has activity 0 and so serves any activity, even 9.
    EXPECT_EQ(table.GetLotteryList(9, BattleCountry::SL).at(0)->Id, 4);
    EXPECT_THAT(table.GetLotteryList(1, BattleCountry::None), IsEmpty());
    // The special rewards are those that can be drawn just once. Reward 2 has two copies and is
    // not among them.
    EXPECT_THAT(table.GetSpecialRewardIdList(1, BattleCountry::DG), ElementsAre(1, 3));
    EXPECT_EQ(table.GetSumLotteryRewardCfgItem(1, BattleCountry::MG, 7)->Id, 7);
    EXPECT_EQ(table.GetSumLotteryRewardCfgItem(1, BattleCountry::SL, 7), nullptr);

    // The first coat in the list counts. The gold is skipped, and the 7 behind 1203 is not part of
    // the id.
    EXPECT_EQ(table.GetLotteryCoatId(1, BattleCountry::DG), 1203);
    EXPECT_THROW(table.GetLotteryCoatId(1, BattleCountry::MG), platform::InvalidOperationError);
    EXPECT_THROW(table.GetLotteryCoatId(3, BattleCountry::SL), platform::FormatError);
    // 1203 carries a third part and "TZ_x" has no number, so only 1204 is listed, with the
    // activities 0 and 1 of its two rows.
    EXPECT_THAT(table.CoatActIds, ElementsAre(Pair(1204, ElementsAre(0, 1))));
    EXPECT_EQ(table.GetLotteryDiamondPrice(1), 100);
    EXPECT_EQ(table.GetLotteryDiamondPrice(2), 900);
}

// A weight of 0 is never drawn beside others.
TEST_F(ArmsCoatLotteryTest, TheLastBigRewardBringsTheRest) {
    const ArmsCoatLotteryCfgData& table =
        Load({LotteryReward(1, 1, 0, 3, "gold:1"), LotteryReward(1, 2, 1, 1, "TZ_5_7:1"), LotteryReward(1, 3, 0, 2, "oil:1")});
    // One gold is gone already, so two of its three copies are left.
    Counts = {{1, 1}};
    // Only the coat has weight and must be drawn. It is the last reward with a single copy, so
    // every remaining copy of the others comes with it: two oil and two gold.
    EXPECT_EQ(Draw(table), (std::vector<std::string>{"TZ_5_7:1", "oil:1", "oil:1", "gold:1", "gold:1"}));
    EXPECT_TRUE(GotAll);
    EXPECT_THAT(Notices, ElementsAre("TZ_5_7"));
    // Drawn names each reward once, however many copies came.
    EXPECT_THAT(Drawn, ElementsAre(3, 2, 1));
    EXPECT_THAT(Counts, UnorderedElementsAre(Pair(1, 3), Pair(2, 1), Pair(3, 2)));
    EXPECT_EQ(Draw(table), std::nullopt);
    // GotAll is set back when there is nothing left. It marks the draw that empties the lottery
    // and not the state afterwards.
    EXPECT_FALSE(GotAll);
    EXPECT_EQ(Draw(table, 5), std::vector<std::string>());
}

TEST_F(ArmsCoatLotteryTest, WhileBigRewardsAreLeftOneDrawBringsOne) {
    // The gold has a single copy and is still left, though its weight of 0 keeps it from being
    // drawn. That is enough to hold back the other three oil.
    const ArmsCoatLotteryCfgData& table = Load({LotteryReward(1, 1, 0, 1, "gold:1"), LotteryReward(1, 2, 1, 4, "oil:1")});
    EXPECT_EQ(Draw(table), std::vector<std::string>{"oil:1"});
    EXPECT_FALSE(GotAll);
    EXPECT_THAT(Drawn, ElementsAre(2));
    EXPECT_THAT(Notices, IsEmpty());
}

TEST_F(ArmsCoatLotteryTest, TheRestCountsTheDrawItself) {
    // Without any single-copy reward the first draw empties the lottery at once. The drawn copy
    // counts, so three come and not four.
    EXPECT_EQ(Draw(Load({LotteryReward(1, 1, 1, 3, "gold:1")})), (std::vector<std::string>{"gold:1", "gold:1", "gold:1"}));
}

TEST_F(ArmsCoatLotteryTest, BigRewardsGetLikelier) {
    struct Case {
        std::int32_t Draws, Scale, Left, NextScale;
    };
    // The scale rises at 30, 50 and 80 draws. Left is the way to the next step, so at 30 it is 50
    // - 30 = 20. From 80 on there is no further step, which gives -1 and a next scale of 1.
    for (const Case& c : {Case{0, 1, 30, 3}, Case{29, 1, 1, 3}, Case{30, 3, 20, 5}, Case{49, 3, 1, 5}, Case{50, 5, 30, 8},
                          Case{79, 5, 1, 8}, Case{80, 8, -1, 1}}) {
        std::int32_t next = 0;
        EXPECT_EQ(ArmsCoatLotteryCfgData::GetBigRewardLotteryScale(c.Draws), c.Scale) << c.Draws;
        EXPECT_EQ(ArmsCoatLotteryCfgData::GetBigRewardLotteryScaleTips(c.Draws, next), c.Left) << c.Draws;
        EXPECT_EQ(next, c.NextScale) << c.Draws;
    }

    platform::Random::Seed(1);
    // Reward 3 can't be drawn, but it is a single-copy reward that is always left, so no draw
    // hands out the rest and each adds exactly one id.
    const ArmsCoatLotteryCfgData& table =
        Load({LotteryReward(1, 1, 10, 1), LotteryReward(1, 2, 10, 9), LotteryReward(1, 3, 0, 1)});
    // The counts are cleared so that reward 1 can come again each time.
    for (int i = 0; i < 3000; ++i)
        Counts.clear(), table.RandomLotteryRewardOnce(1, 45, BattleCountry::DG, GotAll, Counts, Notices, Drawn);
    // At 45 draws the scale is 3, so reward 1 weighs 30 against 10 and should come in 2250 of 3000
    // draws. Without the scale it would be about 1500.
    EXPECT_THAT(std::ranges::count(Drawn, 1), AllOf(Gt(2150), Lt(2350)));
}

class CityCoatLotteryTest : public GameTest {
protected:
    static const CityCoatLotteryCfgData& Load(std::int32_t luckyCnt, std::vector<LotteryRewardCfgItem> rewards) {
        CityCoatLotteryCfgItem row;
        row.ActivityList = {Activity(1)}, row.LuckyCnt = luckyCnt, row.LotteryList = std::move(rewards);
        TestTables().With(&Tables::CityCoatLotteryCfgData, row).Install();
        return *CfgProvider::GetCityCoatLotteryCfgData();
    }
    // Counts the repeats in a row and is carried over from one Draw to the next. The luckyCnt
    // given to Load is the limit it is compared with.
    std::int32_t LuckyCnt = 0;
    std::vector<std::int32_t> Draw(const CityCoatLotteryCfgData& table, std::int32_t count,
                                   const std::vector<std::int32_t>& owned) {
        std::vector<std::int32_t> ids;
        for (const LotteryRewardCfgItem* reward : table.RandomLotteryResAmounts(1, count, owned, LuckyCnt))
            ids.push_back(reward->Id);
        return ids;
    }
};

// The second reward comes once in a billion draws if not by luck.
TEST_F(CityCoatLotteryTest, RepeatsBringSomethingNew) {
    const std::vector rewards{LotteryReward(1, 1, 1'000'000'000, 1), LotteryReward(1, 2, 1, 1)};
    const CityCoatLotteryCfgData& table = Load(3, rewards);
    // Three repeats bring the count to 3, so the fourth draw is made among new rewards only and
    // gives 2. That resets the count, and the last two draws leave it at 2.
    EXPECT_THAT(Draw(table, 6, {1}), ElementsAre(1, 1, 1, 2, 1, 1));
    EXPECT_EQ(LuckyCnt, 2);
    // Nothing is owned now, so even reward 1 is new and sets the count back to 0.
    EXPECT_THAT(Draw(table, 1, {}), ElementsAre(1));
    EXPECT_EQ(LuckyCnt, 0);
    // The luck comes when the count is exactly 3. Starting from 4 it is not met, and the count
    // just goes on to 7.
    LuckyCnt = 4;
    EXPECT_THAT(Draw(table, 3, {1}), ElementsAre(1, 1, 1));
    EXPECT_EQ(LuckyCnt, 7);
    EXPECT_THAT(Draw(table, 0, {}), IsEmpty());

    LuckyCnt = 0;
    // With a limit of 0 each draw is a lucky one. Reward 2 keeps coming because what is drawn
    // during a call does not join the owned ones.
    EXPECT_THAT(Draw(Load(0, rewards), 3, {1}), ElementsAre(2, 2, 2));
}

TEST_F(CityCoatLotteryTest, WithoutAnythingNewAllCanCome) {
    const CityCoatLotteryCfgData& table = Load(0, {LotteryReward(1, 1, 1, 1), LotteryReward(1, 2, 0, 1)});
    // Both are owned, so the draw falls back on the whole list, where only reward 1 has weight.
    EXPECT_THAT(Draw(table, 2, {1, 2}), ElementsAre(1, 1));
    // Reward 2 is new but weighs 0, so there is nothing new to draw and the whole list is used
    // again.
    EXPECT_THAT(Draw(table, 2, {1}), ElementsAre(1, 1));
    EXPECT_THROW(Draw(Load(0, {}), 1, {}), platform::IndexOutOfRangeError);
    // The empty list also leaves a message, which is taken out here and checked.
    EXPECT_THAT(TakeTexts(), ElementsAre("invalid args!"));
}

TEST_F(GameTest, DivineWeaponsAreDrawnWithRepeats) {
    HeavenlyDivineWeaponCfgItem row;
    row.ActivityList = {Activity(9)};
    // Activity 0 makes the rewards serve activity 9 as well. The single copy is no limit in this
    // lottery: gold comes three times.
    row.LotteryList = {LotteryReward(0, 1, 1, 1, "gold:1"), LotteryReward(0, 2, 0, 1, "oil:1")};
    TestTables().With(&Tables::HeavenlyDivineWeaponCfgData, row).Install();
    const auto& table = *CfgProvider::GetHeavenlyDivineWeaponCfgData();
    EXPECT_THAT(Texts(table.RandomLotteryResAmounts(9, 3)), ElementsAre("gold:1", "gold:1", "gold:1"));
    EXPECT_THAT(table.RandomLotteryResAmounts(9, 0), IsEmpty());
}

}  // namespace Dorrik
