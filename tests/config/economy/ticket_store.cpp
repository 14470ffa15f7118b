/*
 * Tests how a ticket store row is prepared after loading and how the table groups its rows. The
 * preparation step turns price and scale into display texts and the trigger parameters into reach
 * limits, then the table offers the rows by id and by kind. The first two tests call that step
 * directly on single rows, the last one goes through an installed table.
 */
#include "config/economy/ticket_store.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

TicketStoreCfgItem Goods(std::int32_t id, IAPType type) {
    TicketStoreCfgItem goods;
    goods.Id = id, goods.IapType = type;
    return goods;
}

TicketStoreCfgItem Triggered(std::int32_t type, std::vector<std::int32_t> parameters) {
    TicketStoreCfgItem goods;
    goods.TriggerType = type, goods.TriggerParam = std::move(parameters);
    return goods;
}

}  // namespace

class TicketStoreTest : public GameTest {};

TEST_F(TicketStoreTest, PricesAreShownRoundedUp) {
    // The price is already the discounted one, so dividing by the scale gives the original: 9.5 /
    // 0.5 is 19, and 30 / 0.7 is 42.9, shown as 43. A scale of 0 counts as no discount, which
    // avoids the division and shows 9.5 as 10 twice.
    const struct {
        float Price, Scale;
        const char *Shown, *WithoutDiscount;
    } cases[] = {{0, 1, "0", "0"}, {9.5f, 0.5f, "10", "19"}, {9.5f, 0, "10", "10"}, {30, 0.7f, "30", "43"}};
    for (const auto& [price, scale, shown, withoutDiscount] : cases) {
        TicketStoreCfgItem goods;
        goods.Price = price, goods.Scale = scale;
        goods.PostInit();
        EXPECT_EQ(goods.IsFree, price == 0);
        EXPECT_EQ(goods.DisplayPrice, shown);
        EXPECT_EQ(goods.DisplayPrimePrice, withoutDiscount);
    }
}

TEST_F(TicketStoreTest, ParametersSetTheLimitsOfTheTrigger) {
    // Takes the goods by value, since preparing them changes the row.
    const auto limits = [](TicketStoreCfgItem goods) {
        goods.PostInit();
        const TicketReachInfo& info = goods.TicketReachInfo;
        EXPECT_EQ(info.TriggerType, goods.TriggerType);
        return std::tuple(info.RegularScoreLimit, info.LadderScoreLimit, info.BattleCfgIdLimit, info.UnitTypeLimit,
                          info.Ref_ReachTD, info.ReachLevLimit);
    };
    // Without a trigger the parameters are ignored. Type 1 puts the first one in the regular score
    // limit and type 2 in the ladder score limit.
    EXPECT_EQ(limits(Triggered(0, {9})), std::tuple(0, 0, 0, 0, TD::None, 0));
    EXPECT_EQ(limits(Triggered(1, {9})), std::tuple(9, 0, 0, 0, TD::None, 0));
    EXPECT_EQ(limits(Triggered(2, {9})), std::tuple(0, 9, 0, 0, TD::None, 0));
    // Type 3 reads four parameters in order: regular score, battle, facility, level. The facility
    // number is kept and also mapped to a target. 11011 has no target and gives None, while its
    // other limits are still set.
    for (const auto& [facility, target] : {std::pair(11008, TD::TD_030209),
                                           {11009, TD::TD_030206},
                                           {11012, TD::TD_030207},
                                           {11013, TD::TD_030208},
                                           {11015, TD::TD_030216},
                                           {11011, TD::None}})
        EXPECT_EQ(limits(Triggered(3, {100, 4, facility, 7})), std::tuple(100, 0, 4, facility, target, 7));

    // A missing parameter throws, whether the last of four or the only one.
    EXPECT_THROW(limits(Triggered(3, {100, 4, 11008})), platform::IndexOutOfRangeError);
    EXPECT_THROW(limits(Triggered(1, {})), platform::IndexOutOfRangeError);
}

TEST_F(TicketStoreTest, GoodsAreFoundByTheirKind) {
    TicketStoreCfgItem offer = Goods(7, IAPType::EvtTriggerOffer);
    offer.DisplayIndex = 37, offer.Price = 9.5f, offer.Scale = 0.5f, offer.PeriodLimitCnt = 2;
    offer.TriggerType = 1, offer.TriggerParam = {5};
    offer.Rewards = {{"gold", 3}};
    TicketStoreCfgItem daily = Goods(3, IAPType::DailyOffer);
    daily.DisplayIndex = 37;
    // Goods 3 stands before goods 1 here, and the list of their kind keeps this order instead of
    // sorting by id.
    TestTables().With(&Tables::TicketStoreCfgData, daily, offer, Goods(1, IAPType::DailyOffer)).Install();

    const TicketStoreCfgData& store = *CfgProvider::GetTicketStoreCfgData();
    EXPECT_THAT(*store.GetList(IAPType::DailyOffer), ElementsAre(store.GetById(3), store.GetById(1)));
    // A kind without goods has no list at all, so callers get null and not an empty list.
    EXPECT_EQ(store.GetList(IAPType::PassOffer), nullptr);
    // Has the same display index 37 as the trigger offer, but a daily offer gets no group from it.
    EXPECT_EQ(store.GetById(3)->GroupId, 0);

    const TicketStoreCfgItem& row = *store.GetById(7);
    const StoreGoodsInfo& goods = row.StoreGoodsInfo;
    EXPECT_EQ(goods.Id, 7);
    // The info points to the rewards of its row and does not copy them, so it must not outlive the
    // row.
    EXPECT_EQ(goods.Rewards, &row.Rewards);
    EXPECT_EQ(goods.DisplayPrice, "10");
    EXPECT_EQ(goods.DisplayPrimePrice, "19");
    // No limit in all is set, so the limit of 2 for the period is the one that counts.
    EXPECT_EQ(goods.GetTotalLimitCnt(), 2);
    EXPECT_EQ(goods.EvtTriggerFreePkgDisplayIndex(), 31);
    EXPECT_EQ(goods.EvtTriggerMainPkgDisplayIndex(), 32);
    EXPECT_TRUE(goods.IsTicketGoods);
    EXPECT_FALSE(goods.IsIap);
    // The single parameter 5 became the regular score limit: 4 misses it and 5 meets it. Row and
    // info must agree on this.
    EXPECT_FALSE(goods.IsReached({0, 4}));
    EXPECT_TRUE(row.IsReached({0, 5}));
}

}  // namespace Dorrik
