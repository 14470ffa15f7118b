/*
 * Tests the packs sold for real money: their price texts, contents, store names and festival
 * sales. Currency and store names depend on the platform and channel held in GameConfig, which is
 * shared state, so these must be set before rows are prepared. The fixture therefore starts each
 * test as a Google Play installation with the channel "taptap".
 */
#include "config/economy/in_app_purchases.hpp"

#include "core/device/build_identity.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

IAPCfgItem Pack(float yuan, float dollars) {
    IAPCfgItem pack;
    pack.Price_CNY = yuan, pack.Price_USD = dollars;
    pack.PrimeCost_CNY = 60, pack.PrimeCost_USD = 9.99f;
    return pack;
}

IAPProductCfgItem Product(std::int32_t id, std::int32_t type, platform::OrderedMap<std::string, std::string> sku) {
    IAPProductCfgItem product;
    product.Id = id, product.Type = type, product.Sku = std::move(sku);
    return product;
}

IAPFestivalGiftCfgItem Sale(std::int32_t id, const std::string& start, const std::string& end, std::int32_t pack) {
    IAPFestivalGiftCfgItem sale;
    sale.Id = id, sale.Time.StartDateTime.DateTimeString = start, sale.Time.EndDateTime.DateTimeString = end;
    // Each entry holds two numbers, and the second is the id of the pack on sale.
    sale.IapList = {{5, pack}};
    return sale;
}

}  // namespace

class InAppPurchasesTest : public GameTest {
protected:
    InAppPurchasesTest() {
        SellThrough(Platform::GooglePlay, "taptap");
        TakeLines();  // the build identity may have been read just now
    }
    static void SellThrough(Platform platform, const std::string& channel) {
        GameConfig::SetPlatform(platform);
        GameConfig::SetChannelId(channel);
    }
};

TEST_F(InAppPurchasesTest, PricesAreInTheCurrencyOfTheInstallation) {
    // Only the App Store looks at the channel, and in exact case: the same name in small letters
    // is sold in dollars. MicroPrice is the price times a million, so 6.99 becomes 6990000.
    const struct {
        Platform SoldFor;
        const char *Channel, *Code, *Price, *PrimePrice;
        std::int64_t Micro;
    } cases[] = {
        {Platform::Official, "taptap", "CNY", "￥30", "￥60", 30000000},
        {Platform::China, "taptap", "CNY", "￥30", "￥60", 30000000},
        {Platform::AppStore, "AppStore_Dorrik_China", "CNY", "￥30", "￥60", 30000000},
        {Platform::AppStore, "appstore_dorrik_china", "USD", "$6.99", "$9.99", 6990000},
        {Platform::GooglePlay, "taptap", "USD", "$6.99", "$9.99", 6990000},
    };
    for (const auto& each : cases) {
        SellThrough(each.SoldFor, each.Channel);
        IAPCfgItem pack = Pack(30, 6.99f);
        // PostInit picks the currency, so it has to come after SellThrough.
        pack.PostInit();
        EXPECT_EQ(pack.CurrencyCode, each.Code);
        EXPECT_EQ(pack.DisplayPrice, each.Price);
        EXPECT_EQ(pack.DisplayPrimePrice, each.PrimePrice);
        EXPECT_EQ(pack.MicroPrice, each.Micro);
    }
}

// In single precision 64.99 is 64.9899978.
TEST_F(InAppPurchasesTest, PricesAreExact) {
    // Multiplying the stored single would give 64989998 for 64.99. The expected values need the
    // short decimal that the single stands for.
    for (const auto& [price, micro] : {std::pair(64.99f, 64990000L), {4.99f, 4990000}, {0.01f, 10000}, {6498.99f, 6498990000}}) {
        IAPCfgItem pack = Pack(0, price);
        pack.PostInit();
        EXPECT_EQ(pack.MicroPrice, micro);
    }
    // True asks for yuan and false for dollars, whatever the installation is.
    EXPECT_EQ(Pack(6.99f, 0).Price(true).ToString(), "6.99");
    EXPECT_EQ(Pack(6.99f, 64.99f).Price(false).ToString(), "64.99");
}

TEST_F(InAppPurchasesTest, PacksKnowWhatIsInThem) {
    IAPCfgItem pack = Pack(0, 1);
    pack.Id = 800, pack.IapType = IAPType::MonthlyCard, pack.LimitCnt = 3;
    // The last diamond entry wins, so the pack has 50 and not 150. "Gold" in capitals is not the
    // resource gold and leaves that count at 0.
    pack.Rewards = {{"diamond", 100}, {"ticket", 7}, {"Gold", 9}, {"diamond", 50}};
    // The untouched row has id 0 and no price, which makes it the free pack.
    IAPCfgItem free;
    TestTables().With(&Tables::IAPCfgData, pack, free).Install();

    const IAPCfgData& packs = *CfgProvider::GetIAPCfgData();
    const IAPCfgItem& row = *packs.GetById(800);
    EXPECT_EQ(std::tuple(row.Diamond, row.Gold, row.Ticket), std::tuple(50, 0, 7));
    EXPECT_FALSE(row.IsFree());
    EXPECT_FALSE(row.IsAvailableFirstCharge());
    EXPECT_TRUE(packs.GetById(0)->IsFree());
    EXPECT_TRUE(packs.GetById(0)->IsAvailableFirstCharge());
    // The list points at the table's own rows. A type without packs has no list at all, so callers
    // must check for null.
    EXPECT_THAT(*packs.GetList(IAPType::MonthlyCard), ElementsAre(&row));
    EXPECT_EQ(packs.GetList(IAPType::Ticket), nullptr);

    const StoreGoodsInfo& goods = row.StoreGoodsInfo;
    // The goods point at the rewards of the row in the table and not at those of the local pack it
    // was copied from, so they live as long as the table.
    EXPECT_EQ(goods.Rewards, &row.Rewards);
    EXPECT_EQ(goods.DisplayPrice, "$1");
    EXPECT_EQ(goods.DisplayPrimePrice, "$9.99");
    EXPECT_EQ(goods.GetTotalLimitCnt(), 3);
    EXPECT_TRUE(goods.IsIap && goods.IsMonthlyCard() && goods.IsReached({}));
    EXPECT_FALSE(goods.IsTicketGoods || goods.IsFree);

    // The amounts are wide, but the derived diamond count has 32 bits, so three billion must
    // throw.
    pack.Rewards = {{"diamond", 3000000000}};
    EXPECT_THROW(pack.PostInit(), platform::OverflowError);
}

TEST_F(InAppPurchasesTest, ProductsGoByTheNamesOfTheStore) {
    TestTables()
        .With(&Tables::IAPProductCfgData, Product(11, 1, {{"default", "a"}, {"taptap", "A"}}), Product(12, 2, {{"default", "c"}}),
              Product(13, 1, {{"default", "b\""}}))
        .Install();
    IAPProductCfgData& products = *CfgProvider::GetIAPProductCfgData();
    // A name given for the channel, here "taptap", goes before the default one.
    EXPECT_EQ(products.GetSkuByProductId(11), "A");
    EXPECT_EQ(products.GetSkuByProductId(12), "c");
    EXPECT_EQ(products.GetSkuByProductId(14), std::nullopt);
    EXPECT_EQ(products.GetProductIdBySku("A"), 11);
    // The default name of product 11 is not in use on this channel, so looking it up gives 0.
    EXPECT_EQ(products.GetProductIdBySku("a"), 0);

    const auto& parameters = products.GetRequestProductParam();
    // The names are grouped by product type as JSON arrays, which is why the quote in the third
    // name is escaped.
    EXPECT_THAT(parameters, ElementsAre(Pair("1", R"(["A","b\""])"), Pair("2", R"(["c"])")));
    // Once made, the parameters stay: another channel changes neither the object nor the names in
    // it.
    SellThrough(Platform::GooglePlay, "other");
    EXPECT_EQ(&products.GetRequestProductParam(), &parameters);
    EXPECT_EQ(parameters.at("1"), R"(["A","b\""])");
}

TEST_F(InAppPurchasesTest, ProductsNeedNamesOfTheirOwn) {
    // Neither the channel nor a default gives this product a name. The error already comes while
    // the table is built, before Install.
    EXPECT_THROW(TestTables().With(&Tables::IAPProductCfgData, Product(11, 1, {{"other", "a"}})), platform::KeyNotFoundError);
    // The names differ by key, but on this channel both products end up as "a", which would make
    // the lookup by name ambiguous.
    EXPECT_THROW(
        TestTables().With(&Tables::IAPProductCfgData, Product(11, 1, {{"default", "a"}}), Product(12, 1, {{"taptap", "a"}})),
        platform::DuplicateKeyError);
}

// The first sale is by the clocks there, which are an hour ahead of UTC.
TEST_F(InAppPurchasesTest, FestivalsSellTheirPacksForAWhile) {
    TestTables()
        .With(&Tables::IAPFestivalGiftCfgData, Sale(1, "1970-01-01T02:00:00", "1970-01-01T03:00:00", 1001),
              Sale(2, "1970-01-01T01:30:00+00:00", "1970-01-01T03:00:00+00:00", 1001),
              Sale(3, "1970-01-01T01:30:00+00:00", "2999-01-01T00:00:00+00:00", 1002))
        .Install();
    const IAPFestivalGiftCfgData& festivals = *CfgProvider::GetIAPFestivalGiftCfgData();
    const auto zone = platform::TimeZone::Fixed(std::chrono::hours(1));
    const struct {
        std::int64_t Time;
        int Festival;
        bool CanBuy;
        int LeftTime;
    } cases[] = {{3599, 0, false, 0},   {3600, 1, true, 3600}, {7200, 1, true, 0},
                 {7201, 2, true, 3599}, {10800, 2, true, 0},   {10801, 3, false, 0}};
    for (const auto& [time, festival, canBuy, leftTime] : cases) {
        const IAPFestivalGiftCfgItem* open = festivals.GetOrDefault(time, zone);
        EXPECT_EQ(open ? open->Id : 0, festival) << time;
        EXPECT_EQ(festivals.CanBuy(1001, time, zone), canBuy) << time;
        EXPECT_EQ(festivals.LeftTime(1001, time, zone), leftTime) << time;
    }
    // 5 is the first number of each entry and not the id of a pack.
    EXPECT_FALSE(festivals.CanBuy(5, 3600, zone));
    // Sale 3 is found for its pack although sales 1 and 2 are open before it. Its end is centuries
    // away, so the seconds left are held at the largest 32-bit number.
    EXPECT_EQ(festivals.LeftTime(1002, 7200, zone), 2147483647);
    EXPECT_EQ(festivals.GetOrDefault(2)->Id, 2);
}

TEST_F(InAppPurchasesTest, RewardsHaveAHighestTier) {
    const auto highest = [](const auto&... rows) {
        TestTables().With(&Tables::DistributionRwdCfgData, rows...).Install();
        return CfgProvider::GetDistributionRwdCfgData()->MaxAmt;
    };
    DistributionRwdCfgItem low, high;
    low.Id = 1, low.Amt = -5, high.Id = 2, high.Amt = 9;
    EXPECT_EQ(highest(high, low), 9);
    // The highest tier starts from 0, so a table with only negative amounts gives the same as an
    // empty one.
    EXPECT_EQ(highest(low), 0);
    EXPECT_EQ(highest(), 0);
}

}  // namespace Dorrik
