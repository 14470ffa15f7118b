/*
 * Tests the conditions under which a store offer is reached, the purchase limit that applies and
 * which kinds of goods count as gifts. The trigger type decides which of the other limits matter.
 * Only the facility offers look up a config table, so the other tests need no fixture.
 */
#include "config/economy/store_goods.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

TEST(StoreGoods, AreReachedByScores) {
    TicketReachInfo offer{.LadderScoreLimit = 50, .RegularScoreLimit = 100};
    // Type 0 is reached by anyone, type 1 asks for a regular score of 100 and type 2 for a ladder
    // score of 50. Type 3 fails without a battle and facility levels, and type 4 is not reached
    // even with high scores.
    const struct {
        int TriggerType, LadderScore, RegularScore;
        bool IsReached;
    } cases[] = {{0, 0, 0, true},     {1, 0, 100, true},   {1, 99, 99, false}, {2, 50, 0, true},
                 {2, 49, 999, false}, {3, 99, 999, false}, {4, 99, 999, false}};
    for (const auto& [trigger, ladder, regular, isReached] : cases) {
        offer.TriggerType = trigger;
        EXPECT_EQ(offer.IsReached({ladder, regular}), isReached) << trigger;
        // The battle and the levels mean nothing to the other types, so passing them must not
        // change the result.
        if (trigger != 3) EXPECT_EQ(offer.IsReached({ladder, regular}, {}, 1), isReached) << trigger;
    }
}

class FacilityOffers : public GameTest {};

TEST_F(FacilityOffers, AreReachedInTheirBattle) {
    TaskMiscCfgItem barrack;
    barrack.Id = 30206, barrack.TagId = 1;  // the highest level counts
    TestTables().With(&Tables::TaskMiscCfgData, barrack).Install();

    const TicketReachInfo offer{
        .TriggerType = 3, .RegularScoreLimit = 100, .BattleCfgIdLimit = 4, .Ref_ReachTD = TD::TD_030206, .ReachLevLimit = 7};
    // The records 7 and 3 are of the same facility. The highest, 7, meets the limit of 7, although
    // the lower one comes last.
    const std::vector<TaskRecord> levels{{TD::TD_030206, 7}, {TD::TD_030206, 3}};
    EXPECT_TRUE(offer.IsReached({0, 100}, levels, 4));
    // Each of these misses a single condition: score 99 of 100, battle 5 instead of 4, level 6 of
    // 7.
    EXPECT_FALSE(offer.IsReached({0, 99}, levels, 4));
    EXPECT_FALSE(offer.IsReached({0, 100}, levels, 5));
    EXPECT_FALSE(offer.IsReached({0, 100}, {{TD::TD_030206, 6}}, 4));

    TicketReachInfo anywhere = offer;
    // A battle limit of 0 means any battle, so battle 5 is accepted now.
    anywhere.BattleCfgIdLimit = 0;
    EXPECT_TRUE(anywhere.IsReached({0, 100}, levels, 5));
}

TEST(StoreGoods, HaveALimitInAllOrForAPeriod) {
    // A limit in all takes precedence. If it is 0 the one for the period applies, and a negative
    // one there counts as 0.
    for (const auto& [inAll, period, limit] : {std::array{5, 2, 5}, {0, 2, 2}, {0, -1, 0}}) {
        const StoreGoodsInfo goods{.LimitCnt = inAll, .PeriodLimitCnt = period};
        EXPECT_EQ(goods.GetTotalLimitCnt(), limit);
    }
}

TEST(StoreGoods, SomeKindsAreGifts) {
    std::vector<IAPType> gifts;
    for (int kind = 0; kind <= 13; ++kind)
        if (const StoreGoodsInfo goods{.IapType = IAPType{kind}}; goods.IsGiftType()) gifts.push_back(goods.IapType);
    using enum IAPType;
    EXPECT_THAT(gifts,
                ElementsAre(NoviceOffer, DailyOffer, HolidayOffer, WeekendOffer, TeamOffer, FlashSaleOffer, BattleTriggerOffer));
}

}  // namespace Dorrik
