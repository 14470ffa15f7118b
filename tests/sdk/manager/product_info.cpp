#include "sdk/manager/product_info.hpp"

#include "support/game_test.hpp"

namespace Dorrik::QuilpSDK {

class ProductInfoTest : public GameTest {};

TEST_F(ProductInfoTest, ShowsItsPrice) {
    const struct {
        std::int64_t MicroPrice;
        const char* Price;
        const char* Decimal;
    } cases[] = {{6'990'000, "$6.99", "6.99"},
                 {1'000'000, "$1", "1"},
                 {1, "$0.000001", "0.000001"},
                 {1'234'567'890'123'456'789, "$1234567890123.46", "1234567890123.46"}};  // 15 digits
    for (const auto& [microPrice, price, decimal] : cases) {
        const ProductInfo product("id", "name", "", 0, "USD", microPrice, false);
        EXPECT_EQ(product.Price, price);
        EXPECT_EQ(product.GetDecimalPrice().ToString(), decimal);
    }
    EXPECT_EQ(ProductInfo("id", "", "", 0, "XQX", 1'500'000, false).Price, "$1.5");
    EXPECT_THAT(TakeTexts(), testing::ElementsAre("Currency code not found: XQX"));
}

TEST_F(ProductInfoTest, TakesOverNewerData) {
    ProductInfo product("old", "name", "", 0, "USD", 1, false);
    product.Update(ProductInfo("new", "other", "", 1, "USD", 2, false));
    EXPECT_EQ(product.ProductId, "old");
    EXPECT_EQ(product.ProductName, "other");
    EXPECT_EQ(product.MicroPrice, 2);
    EXPECT_TRUE(product.Updated());
}

}  // namespace Dorrik::QuilpSDK
