/*
 * Tests the shop tables: quartermaster goods, timed discounts, black market, lucky goods and
 * gifts. The random lists draw with replacement, so the tests either leave a single candidate,
 * which makes the result exact, or check only the size and the allowed ids. Each test installs its
 * own tables and then reads them through CfgProvider. Gift rows are the exception and are
 * initialised by hand.
 */
#include "config/economy/shops.hpp"

#include "config/economy/in_app_purchases.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// The weight 5 makes the goods eligible for the ordinary random lists. A row with weight 0 is not
// drawn there.
QuartermasterCfgItem Goods(std::int32_t id, QuartermasterType type, const char* price, std::int32_t scoreLimit) {
    QuartermasterCfgItem goods;
    goods.Id = id, goods.TypeIndex = type, goods.Price = ResAmount(price), goods.ScoreLimit = scoreLimit;
    goods.Weight = 5;
    return goods;
}

DiscountPriceCfgItem Discount(std::int32_t id, const std::string& start, const std::string& end, float rate) {
    DiscountPriceCfgItem discount;
    discount.Id = id, discount.DiscountPriceType = QuartermasterType::Strategy, discount.Rate = rate;
    discount.Time.StartDateTime.DateTimeString = start, discount.Time.EndDateTime.DateTimeString = end;
    return discount;
}

LuckyGoodsCfgItem Lucky(std::int32_t id, std::int32_t group, std::int32_t weight) {
    LuckyGoodsCfgItem goods;
    goods.Id = id, goods.Group = group, goods.Weight = weight;
    return goods;
}

// Keeps order and repetitions, which the checks on draws with replacement rely on.
template <class R>
std::vector<std::int32_t> Ids(const std::vector<R*>& rows) {
    std::vector<std::int32_t> ids;
    for (const R* row : rows) ids.push_back(row->Id);
    return ids;
}

}  // namespace

class ShopsTest : public GameTest {};

TEST_F(ShopsTest, TheQuartermasterOffersMoreForHigherScores) {
    using enum QuartermasterType;
    // With weight 0 and discount weight 1 this row is left out of the ordinary draws and is the
    // only one in the discount draw.
    QuartermasterCfgItem rare = Goods(6, ArmsCard, "gold:1", 0);
    rare.Weight = 0, rare.DiscountWeight = 1;
    TestTables()
        .With(&Tables::QuartermasterCfgData, Goods(1, ArmsCard, "diamond:1", 500), Goods(2, Strategy, "gold:1", 0),
              Goods(3, Drawing, "diamond:1", 0), Goods(4, ArmsCard, "gold:1", 1000), Goods(5, Strategy, "gold:1", 1000), rare)
        .Install();
    const QuartermasterCfgData& shop = *CfgProvider::GetQuartermasterCfgData();
    // The stages are the distinct score limits in ascending order. A score has the index of the
    // highest limit it reaches: 499 gives 0, 500 gives 1, and -1 reaches none and gives -1.
    EXPECT_THAT(shop.UnlockLimitsStage, ElementsAre(0, 500, 1000));
    for (const auto& [score, stage] : {std::pair(-1, -1), {499, 0}, {500, 1}, {999, 1}, {5000, 2}})
        EXPECT_EQ(shop.GetUnlockStage(score), stage);

    // The flag asks for goods priced in diamonds, and without it for the others. At score 500 only
    // goods 1 qualifies, so three draws repeat it.
    EXPECT_THAT(Ids(shop.GetRandomList(ArmsCard, true, 3, 500)), ElementsAre(1, 1, 1));
    EXPECT_THAT(Ids(shop.GetRandomList(ArmsCard, false, 1, 1000)), ElementsAre(4));
    // Goods 5 needs a score of 1000, so at 999 only goods 2 is left.
    EXPECT_THAT(Ids(shop.GetRandomList(Strategy, false, 2, 999)), ElementsAre(2, 2));
    EXPECT_THAT(Ids(shop.GetRandomList(Drawing, 1, 0)), ElementsAre(3));
    EXPECT_THAT(Ids(shop.GetDiscountRandomList(shop.DataList(), 2)), ElementsAre(6, 6));

    EXPECT_THAT(shop.GetRandomList(ArmsCard, true, 3, 499), IsEmpty());
    // Goods 3 costs diamonds and is unlocked, yet is not found here: Drawing is served by the
    // overload without the flag, and Strategy only by the one with it.
    EXPECT_THAT(shop.GetRandomList(Drawing, true, 3, 0), IsEmpty());
    EXPECT_THAT(shop.GetRandomList(Strategy, 3, 0), IsEmpty());
    // A score below every limit has no stage and throws, unlike an unlocked stage without matching
    // goods, which gives an empty list.
    EXPECT_THROW(shop.GetRandomList(Strategy, false, 3, -1), platform::IndexOutOfRangeError);
    EXPECT_THROW(shop.GetRandomList(Drawing, 3, -1), platform::IndexOutOfRangeError);
}

TEST_F(ShopsTest, DiscountsHoldForATime) {
    TestTables()
        .With(&Tables::DiscountPriceCfgData, Discount(1, "1970-01-01T01:00:00", "1970-01-01T02:00:00", 0.8f),
              Discount(2, "1970-01-01T02:00:00", "1970-01-01T03:00:00", 0.5f))
        .Install();
    const DiscountPriceCfgData& discounts = *CfgProvider::GetDiscountPriceCfgData();
    const auto zone = platform::TimeZone::Fixed({});
    // First is the id of the row expected, 0 for none. Row 1 runs from 3600 to 7200 seconds and
    // row 2 from 7200 to 10800, both ends included. At 7200 both hold: the rate comes from the
    // last row, 0.5, while the first row is still 1. Outside them the rate is 1, the full price.
    const struct {
        std::int64_t Time;
        float LastRate;
        int First;
    } cases[] = {{3599, 1, 0}, {3600, 0.8f, 1}, {7200, 0.5f, 1}, {7201, 0.5f, 2}, {10801, 1, 0}};
    for (const auto& [time, rate, first] : cases) {
        EXPECT_EQ(discounts.GetDiscountRate(time, zone, QuartermasterType::Strategy), rate) << time;
        const DiscountPriceCfgItem* row = discounts.GetFirstDiscountOrDefault(time, zone, QuartermasterType::Strategy);
        EXPECT_EQ(row ? row->Id : 0, first) << time;
    }
    // Both rows are for Strategy, so another type pays the full price at the same moment.
    EXPECT_EQ(discounts.GetDiscountRate(3600, zone, QuartermasterType::Prop), 1);
}

TEST_F(ShopsTest, TheBlackMarketOffersAnything) {
    BlackMarketGoodsItem one, two;
    one.Id = 1, two.Id = 2;
    TestTables().With(&Tables::BlackMarketGoodsCfgData, one, two).Install();
    const BlackMarketGoodsCfgData& market = *CfgProvider::GetBlackMarketGoodsCfgData();
    EXPECT_THAT(Ids(market.GetRandomGoods(5)), AllOf(SizeIs(5), Each(AnyOf(1, 2))));
    EXPECT_THAT(market.GetRandomGoods(0), IsEmpty());
    EXPECT_THAT(market.GetRandomGoods(-1), IsEmpty());

    TestTables().With(&Tables::BlackMarketGoodsCfgData).Install();
    // With no rows to draw from, a draw throws. An empty list is the answer only to a count of
    // zero or less.
    EXPECT_THROW(CfgProvider::GetBlackMarketGoodsCfgData()->GetRandomGoods(1), platform::IndexOutOfRangeError);
}

TEST_F(ShopsTest, LuckyGoodsHaveTheirChanceInEachGroup) {
    // Goods of group 0 take part in every positive group, listed after the group's own. Group -1
    // gets none of them, and group 0 has no list of its own.
    TestTables().With(&Tables::LuckyGoodsCfgData, Lucky(1, 0, 10), Lucky(2, 1, 10), Lucky(3, 2, 30), Lucky(4, -1, 0)).Install();
    const LuckyGoodsCfgData& goods = *CfgProvider::GetLuckyGoodsCfgData();
    EXPECT_EQ(goods.GroupCnt, 3);
    EXPECT_THAT(Ids(*goods.GetGroupList(2)), ElementsAre(3, 1));
    EXPECT_THAT(Ids(*goods.GetGroupList(1)), ElementsAre(2, 1));
    EXPECT_THAT(Ids(*goods.GetGroupList(-1)), ElementsAre(4));
    EXPECT_EQ(goods.GetGroupList(0), nullptr);

    // The chance is the weight over the sum of the group: 10 / (30 + 10) is 0.25 in group 2 and 10
    // / (10 + 10) is 0.5 in group 1. In a group it does not belong to, it is 0.
    const LuckyGoodsCfgItem& everywhere = *goods.DataList()[0];
    EXPECT_EQ(everywhere.GetProbability(2), 0.25f);
    EXPECT_EQ(everywhere.GetProbability(1), 0.5f);
    EXPECT_EQ(everywhere.GetProbability(-1), 0);
    EXPECT_EQ(goods.DataList()[2]->GetProbability(2), 0.75f);
    EXPECT_EQ(goods.DataList()[3]->GetProbability(-1), 0);  // where nothing has any weight

    EXPECT_THAT(Ids(goods.GetRandomList(1, 3).value()), AllOf(SizeIs(3), Each(AnyOf(1, 2))));
    EXPECT_EQ(goods.GetRandomList(0, 3), std::nullopt);
}

TEST_F(ShopsTest, GiftsNameTheirProduct) {
    const auto gift = [](const char* resId) {
        StoreGiveCfgItem row;
        row.ResId = resId;
        // The row does not go through a table, so the step that reads the product out of the
        // resource id has to be called here.
        row.PostInit();
        return row;
    };
    IAPCfgItem pack;
    pack.Id = 1001;
    TestTables().With(&Tables::IAPCfgData, pack).Install();
    TakeLines();  // the build identity may have been read just now

    const StoreGiveCfgItem forMoney = gift("IAP_1001"), forTickets = gift("Ticket_20");
    EXPECT_TRUE(forMoney.IsIap && !forMoney.IsTicketGoods);
    EXPECT_EQ(forMoney.IAPCfgItem(), CfgProvider::GetIAPCfgData()->GetById(1001));
    EXPECT_TRUE(forTickets.IsTicketGoods && !forTickets.IsIap);
    EXPECT_EQ(forTickets.TicketProductId(), 20);
    EXPECT_EQ(forTickets.IAPCfgItem(), nullptr);
    // An id without a known prefix, one without a number after it and an empty one all fail alike.
    for (const char* bad : {"gold", "IAP_x", ""}) EXPECT_THROW(gift(bad), platform::FormatError);
}

}  // namespace Dorrik
