/*
 * Tests how battles roll their resource drops and how a random resource id is replaced by one of
 * its weighted candidates. The fixture installs both tables before each test, because a drop whose
 * resource is a random id needs the candidate table to settle on a real one. Rolls take a seed, so
 * exact results can be expected. The remaining tests cover malformed rows, which fail either on
 * loading or on rolling.
 */
#include "config/economy/resource_drops.hpp"

#include "platform/basics/random.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// The three parts of the id are drop table, group within the table and option within the group.
// They read as one number with two digits for each of the last two parts: {1, 3, 1} is found as
// 10301.
ResDropItem Drop(std::int32_t battle, std::array<std::int32_t, 3> id, float prob, std::string resId, std::int32_t min,
                 std::int32_t max) {
    ResDropItem item;
    item.BattleId = battle, item.T1 = id[0], item.T2 = id[1], item.T3 = id[2];
    item.Prob = prob, item.ResId = std::move(resId), item.MinAmount = min, item.MaxAmount = max;
    return item;
}

RandomResProbCfgItem Candidate(std::string id, platform::OrderedMap<std::string, std::int32_t> weights) {
    RandomResProbCfgItem item;
    item.Id = std::move(id), item.GenResProb = std::move(weights);
    return item;
}

}  // namespace

class ResourceDropsTest : public GameTest {
protected:
    // In battle 4, table 1 has groups 1 and 3 but no group 2, table 2 has a minimum above its
    // maximum, and table 3 has an option 2 without an option 1. Candidate weights are summed per
    // random id, so "K" has 3 + 7 and "B" has 2 + 1 + 4.
    void SetUp() override {
        TestTables()
            .With(&Tables::RandomResProbCfgData, Candidate("BP_1001", {{"K", 3}}), Candidate("WP_110111", {{"K", 7}, {"off", 0}}),
                  Candidate("BK_2101", {{"B", 2}}), Candidate("BK_3101", {{"B", 1}}), Candidate("gold", {{"B", 4}}))
            .With(&Tables::ResDropCfgData, Drop(4, {1, 1, 1}, 0.5f, "gold", 5, 5), Drop(4, {1, 1, 2}, 0.5f, "oil", 1, 3),
                  Drop(4, {1, 3, 1}, 1, "K", 10, 20), Drop(4, {2, 1, 1}, 1, "gold", 9, 3), Drop(4, {3, 1, 2}, 1, "gold", 1, 1),
                  Drop(5, {1, 1, 1}, 0, "food", 1, 1))
            .Install();
    }
    static std::vector<std::string> Roll(std::int32_t tableId, std::int32_t seed) {
        std::vector<std::string> drops;
        for (const ResAmount& drop : CfgProvider::GetResDropCfgData(4)->GenRandomRes(tableId, seed))
            drops.push_back(drop.ToConfigString());
        return drops;
    }
};

TEST_F(ResourceDropsTest, BattlesKnowTheirDropTables) {
    const ResDropCfgData& drops = *CfgProvider::GetResDropCfgData(4);
    EXPECT_THAT(drops.TableIdList(), ElementsAre(1, 2, 3));
    // The count is the highest group number, not the number of groups present: groups 1 and 3 give
    // 3, and the gap at 2 has no options.
    EXPECT_EQ(drops.GetShareItemCount(1), 3);
    EXPECT_EQ(drops.GetShareItemCount(9), 0);
    EXPECT_EQ(drops.GetMutexItemCount(1, 1), 2);
    EXPECT_EQ(drops.GetMutexItemCount(1, 2), 0);
    EXPECT_EQ(drops.GetResDropItem(10301)->ResId, "K");
    EXPECT_EQ(drops.GetResDropItem(10302), nullptr);
    // A table fetched for one battle refuses lookups that name a battle, and the whole table
    // refuses those that leave it out. In the whole table the battle comes first, so (1, 5, 1, 1)
    // finds nothing.
    EXPECT_THROW(drops.Get(4, 1, 1, 1), platform::InvalidOperationError);

    const ResDropCfgData& whole = *CfgProvider::Installed().ResDropCfgData;
    EXPECT_EQ(whole.Get(5, 1, 1, 1)->ResId, "food");
    EXPECT_EQ(whole.Get(1, 5, 1, 1), nullptr);
    EXPECT_THROW(whole.GetShareItemCount(1), platform::InvalidOperationError);
}

// The generator gives 0.248, 0.110, 0.467, 0.771, 0.657, 0.432 for seed 1 and 0.771, 0.404, 0.165, 0.985, 0.109, 0.306 for seed
// 2: the first group's roll and amount, the empty group's roll, then roll, resource and amount of the third.
TEST_F(ResourceDropsTest, TheSeedDecidesWhatDrops) {
    // Seed 1: 0.248 is below 0.5 and picks gold, and 0.657 of the total 10 is past the first 3, so
    // WP_110111. The amount is 10 + 0.432 * 10, cut to 14.
    EXPECT_THAT(Roll(1, 1), ElementsAre("gold:5", "WP_110111:14"));
    // Seed 2: 0.771 falls in the second half, oil. Its amount 1 + 0.404 * 2 is cut to 1, so the
    // maximum 3 is not reached by the range.
    EXPECT_THAT(Roll(1, 2), ElementsAre("oil:1", "BP_1001:13"));
    EXPECT_THAT(Roll(9, 1), IsEmpty());
}

TEST_F(ResourceDropsTest, BadRowsAreErrors) {
    EXPECT_THAT([] { Roll(2, 1); }, ThrowsMessage<platform::Exception>("20101中的min:9>max:3"));
    // Table 3 lacks option 1 of its group, and the gap throws instead of being skipped.
    EXPECT_THROW(Roll(3, 1), platform::KeyNotFoundError);
}

TEST_F(ResourceDropsTest, RandomIdsStandForTheirCandidates) {
    const RandomResProbCfgData& random = *CfgProvider::GetRandomResProbCfgData();
    EXPECT_EQ(random.GetTotalProb("K"), 10);
    EXPECT_EQ(random.GetTotalProb("K", BattleCountry::DG), 10);  // of country 1 are both
    EXPECT_EQ(random.GetTotalProb("K", BattleCountry::MG), 3);
    EXPECT_EQ(random.GetTotalProb("K", BattleCountry::None), 10);
    EXPECT_EQ(random.GetTotalProb("B"), 7);
    EXPECT_EQ(random.GetTotalProb("B", BattleCountry::MG), 2);
    EXPECT_FALSE(random.IsRandomRes("gold"));
    EXPECT_FALSE(random.IsRandomRes("off"));
    // BK_2101 and BK_3101 share the ending 101 and so one key. The digits 2 and 3 before it set
    // bits 2 and 3.
    EXPECT_THAT(random.BKCountryDict, ElementsAre(Pair("SJBKDJ_101", 0b1100)));

    // Rolls 0 to 2 belong to the weight 3 of BP_1001 and rolls 3 to 9 to the weight 7 of
    // WP_110111. A roll of 10 equals the total and picks nothing.
    EXPECT_EQ(random.GenRandomResId("K", 2), "BP_1001");
    EXPECT_EQ(random.GenRandomResId("K", 3), "WP_110111");
    EXPECT_EQ(random.GenRandomResId("K", 10), std::nullopt);
    EXPECT_EQ(random.GenRandomResId("B", 0, BattleCountry::SL), "BK_3101");
    EXPECT_EQ(random.GenRandomResId("gold"), std::nullopt);
    EXPECT_THAT(random.GenRandomResId("K"), AnyOf("BP_1001", "WP_110111"));
}

TEST_F(ResourceDropsTest, CandidatesNeedTheirNumbers) {
    // Nothing is installed here: the errors come from filling the table. WP and BK ids must carry
    // a number, BP ids need none.
    const auto load = [](const RandomResProbCfgItem& row) { TestTables().With(&Tables::RandomResProbCfgData, row); };
    EXPECT_THROW(load(Candidate("WP", {{"K", 1}})), platform::IndexOutOfRangeError);
    EXPECT_THROW(load(Candidate("BK_x", {{"K", 1}})), platform::FormatError);
    EXPECT_NO_THROW(load(Candidate("BP_x", {{"K", 1}})));
    // Each weight fits in 32 bits, but the sum of the two does not, and it must throw rather than
    // wrap around.
    const platform::OrderedMap<std::string, std::int32_t> most{{"K", 2147483647}};
    EXPECT_THROW(TestTables().With(&Tables::RandomResProbCfgData, Candidate("a", most), Candidate("b", most)),
                 platform::OverflowError);
}

}  // namespace Dorrik
