/*
 * Tests how one resource is turned into another: prices by batch, chains that lead back to
 * diamonds, time-limited items that become amounts, and the contents of chests. Rows are written
 * as "resource:amount" texts and mostly read back from an installed table. Many lookups return a
 * flag and fill an output, so the tests also check what the output holds after a refusal.
 */
#include "config/economy/exchanges.hpp"

#include <chrono>

#include "platform/basics/random.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// The first text is what the player gets, the second what it costs.
ResExchangeCfgItem Exchange(const char* dest, const char* price) {
    ResExchangeCfgItem row;
    row.DestRes = ResAmount(dest), row.ExchangeRes = ResAmount(price);
    return row;
}

ChestCfgItem Chest(std::int32_t special, std::initializer_list<const char*> rewards) {
    ChestCfgItem chest;
    chest.Special = special;
    for (const char* reward : rewards) chest.RwdList.emplace_back().ResId = reward;
    return chest;
}

}  // namespace

class ExchangesTest : public GameTest {
protected:
    template <class... Rows>
    static const ResExchangeCfgData& Install(const Rows&... rows) {
        TestTables().With(&Tables::ResExchangeCfgData, rows...).Install();
        return *CfgProvider::GetResExchangeCfgData();
    }
};

TEST_F(ExchangesTest, DiamondsBuyByWayOfOtherResources) {
    // x leads to diamonds through y. z ends at w, a and b only lead to each other, and c yields 0,
    // which also cuts off d behind it.
    const auto& exchanges =
        Install(Exchange("x:1", "y:1"), Exchange("y:1", "diamond:1"), Exchange("z:1", "w:1"), Exchange("a:1", "b:1"),
                Exchange("b:1", "a:1"), Exchange("c:0", "diamond:1"), Exchange("d:1", "c:1"));
    EXPECT_THAT(exchanges.ExchangeTopRes, ElementsAre(Pair("x", "diamond"), Pair("y", "diamond")));
}

TEST_F(ExchangesTest, ALongCircleTakesNoLonger) {
    std::vector<ResExchangeCfgItem> rows;
    // The remainder closes the circle: the last row buys 2999 with 0. No row leads to diamonds, so
    // a search that did not remember its visits would never end.
    const auto amount = [](int i) { return std::to_string(i % 3000) + ":1"; };
    for (int i = 0; i < 3000; ++i) rows.push_back(Exchange(amount(i).c_str(), amount(i + 1).c_str()));
    const auto begin = std::chrono::steady_clock::now();
    EXPECT_THAT(Install(rows).ExchangeTopRes, IsEmpty());
    // The limit is generous so that a slow machine passes, while work that grows too fast with the
    // length of the chain does not.
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(20));
}

TEST_F(ExchangesTest, PricesAreForWholeBatches) {
    const ResExchangeCfgItem row = Exchange("x:60", "y:3");
    // Batches are rounded up: 61 needs two batches of 60 and costs 2 * 3 = 6, and a single piece
    // costs a full batch.
    for (const auto& [amount, price] : {std::pair(0, 0), {1, 3}, {60, 3}, {61, 6}, {120, 6}})
        EXPECT_EQ(row.NeedExchangeAmount(amount), price) << amount;
    // The count passes through single precision, which can't hold 2^24 + 1 and gives 2^24.
    EXPECT_EQ(Exchange("x:1", "y:1").NeedExchangeAmount(16777217), 16777216);

    // One batch costs exactly the largest 32-bit number. Two batches must throw instead of
    // wrapping around.
    EXPECT_EQ(Exchange("x:1", "y:2147483647").NeedExchangeAmount(1), 2147483647);
    EXPECT_THROW(Exchange("x:1", "y:2147483647").NeedExchangeAmount(2), platform::OverflowError);
    EXPECT_THROW(Exchange("x:1", "y:1").NeedExchangeAmount(1L << 32), platform::OverflowError);
    // The batch size itself has to fit in 32 bits, even though the price would be just 1.
    EXPECT_THROW(Exchange("x:3000000000", "y:1").NeedExchangeAmount(1), platform::OverflowError);
}

TEST_F(ExchangesTest, TheFirstExchangeThatYieldsSomethingCounts) {
    // The first row yields no gold and is passed over. The second decides: 11 gold are two batches
    // of 10, so 4 diamonds. The oil offer behind it is never reached.
    const auto& exchanges = Install(Exchange("gold:0", "oil:1"), Exchange("gold:10", "diamond:2"), Exchange("gold:10", "oil:1"),
                                    Exchange("food:0", "oil:1"));
    std::optional<std::string> resId;
    std::int32_t amount;
    EXPECT_TRUE(exchanges.TryGetExchangeAmt("gold", 11, resId, amount));
    EXPECT_EQ(std::pair(resId.value(), amount), std::pair(std::string("diamond"), 4));
    // Food has only a row that yields 0, and names are case-sensitive, so "Gold" is unknown.
    for (const char* unknown : {"food", "Gold"}) {
        EXPECT_FALSE(exchanges.CanExchange(unknown));
        EXPECT_FALSE(exchanges.TryGetExchangeAmt(unknown, 11, resId, amount));
        // A refusal clears both outputs, so nothing is left over from the successful call before.
        EXPECT_EQ(std::pair(resId, amount), std::pair(std::optional<std::string>(), 0));
    }

    std::optional<ResAmount> price;
    EXPECT_TRUE(exchanges.TryGetExchangeAmt(ResType::gold, 10, price));
    EXPECT_EQ(price->ToConfigString(), "diamond:2");
    EXPECT_THROW(exchanges.TryGetExchangeAmt("gold", -10, price), platform::ArgumentOutOfRangeError);
    EXPECT_FALSE(exchanges.TryGetExchangeAmt(ResType::oil, 10, price));
    EXPECT_EQ(price, std::nullopt);
}

TEST_F(ExchangesTest, ItemsWithATimeLimitTurnIntoAmounts) {
    // The amounts are by position, from permanent as the first to one day as the fourth. Ninety
    // days has no place among them and gives 0.
    TimeLimitTypeResExchangeCfgItem coat;
    coat.ResId = "TZ_1", coat.ToResType = "gold", coat.ToResAmount = {100, 30, 7, 1};
    TestTables().With(&Tables::TimeLimitTypeResExchangeCfgData, coat).Install();
    const TimeLimitTypeResExchangeCfgData& table = *CfgProvider::GetTimeLimitTypeResExchangeCfgData();

    using enum ArmsCoatTimeLimitType;
    for (const auto& [limit, expected] : {std::pair(Permanent, 100), {OneDay, 1}, {NinetyDay, 0}, {ArmsCoatTimeLimitType{}, 0}}) {
        // Starting from -1 shows that the amount is written even when the answer is no.
        std::int32_t amount = -1;
        EXPECT_EQ(coat.GetAmount(limit, amount), expected != 0);
        EXPECT_EQ(amount, expected);
        std::optional<ResAmount> exchanged;
        // The table says yes to each known item, even if it is worth gold:0. Only an unknown item
        // is refused, and that empties the result.
        EXPECT_TRUE(table.GetExchangeResAmount("TZ_1", limit, exchanged));
        EXPECT_EQ(exchanged->ToConfigString(), "gold:" + std::to_string(expected));
        EXPECT_FALSE(table.GetExchangeResAmount("TZ_2", limit, exchanged));
        EXPECT_EQ(exchanged, std::nullopt);
    }
}

TEST_F(ExchangesTest, ChestsHoldAmountsBetweenTwoEnds) {
    // The ends may come in either order, one number stands for both ends, and a third number is
    // ignored.
    const std::pair<std::vector<std::int32_t>, const char*> ranges[] = {
        {{}, "0"}, {{5}, "5"}, {{10, 3}, "3~10"}, {{1, 2, 9}, "1~2"}};
    for (const auto& [amounts, shown] : ranges) EXPECT_EQ(ChestRwdThreshold(amounts).ToDisplayString(), shown);

    ProbRewardCfgItem reward;
    reward.Amounts = {5, 3};
    reward.PostInit();
    std::set<std::int32_t> drawn;
    // The seed makes the run repeatable. A hundred draws from three values are plenty to see each
    // of them, both ends included.
    platform::Random::Seed(1);
    for (int i = 0; i < 100; ++i) drawn.insert(reward.Threshold.GetRandomValue());
    EXPECT_THAT(drawn, ElementsAre(3, 4, 5));
}

TEST_F(ExchangesTest, ChestsOfArmsHaveAQualityAndACountry) {
    // The chest is taken by value, so PostInit works on a copy.
    const auto kind = [](ChestCfgItem chest) {
        chest.PostInit();
        return std::pair(static_cast<int>(chest.ArmsQuality), chest.BattleCountry);
    };
    // Quality and country come from the first BKZ reward: "BKZ_5_2" gives quality 5 and MG, and
    // "BKZ_4_1" is not looked at.
    EXPECT_EQ(kind(Chest(2, {"gold", "BKZ_5_2", "BKZ_4_1"})), std::pair(5, BattleCountry::MG));
    EXPECT_EQ(kind(Chest(2, {"gold"})), std::pair(0, BattleCountry::None));
    // Chests with a Special other than 2 do not have their rewards read, so both values stay at
    // none.
    EXPECT_EQ(kind(Chest(1, {"BKZ_5_2"})), std::pair(0, BattleCountry::None));
    for (const char* bad : {"BKZ_5", "BKZ_x_1"}) EXPECT_THROW(kind(Chest(2, {bad})), platform::FormatError);

    // Only the exact prefix BOX with a number behind it gives an id. Everything else gives 0 and
    // does not throw.
    for (const auto& [resId, id] : {std::pair("BOX_101", 101), {"BOX_x", 0}, {"BOX", 0}, {"box_101", 0}, {"TZ_101", 0}})
        EXPECT_EQ(ChestCfgData::GetBoxId(resId), id) << resId;
}

TEST_F(ExchangesTest, CoatsAreOfferedInGroups) {
    const auto offer = [](std::int32_t id, std::int32_t group) {
        CoatExchangeCfgItem row;
        row.Id = id, row.Group = group;
        return row;
    };
    TestTables().With(&Tables::CoatExchangeCfgData, offer(1, 0), offer(9, 2), offer(3, 2), offer(4, 5)).Install();
    const CoatExchangeCfgData& offers = *CfgProvider::GetCoatExchangeCfgData();
    // The groups are 0, 2 and 5. Within a group the order of the table is kept, so 9 stays before
    // 3.
    EXPECT_EQ(offers.GroupCnt, 3);
    EXPECT_THAT(offers.GroupDict.at(2), ElementsAre(9, 3));

    CoatExchangeCfgItem* row;
    // A coat of group 0 is on offer whatever group is asked for, here 7. Others need their own
    // group.
    for (const auto& [id, group, isAvailable] : {std::tuple(1, 7, true), {9, 2, true}, {9, 5, false}, {8, 2, false}}) {
        EXPECT_EQ(offers.IsAvailableCfgId(id, group, row), isAvailable);
        // The row is handed out even when it is not available, so callers must go by the return
        // value.
        EXPECT_EQ(row, offers.GetById(id));
    }
}

}  // namespace Dorrik
