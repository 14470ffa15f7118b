#include "sdk/manager/product_info.hpp"

#include "platform/basics/console.hpp"
#include "platform/basics/currencies.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik::QuilpSDK {

namespace {

std::string GetCurrencySymbol(const std::string& currencyCode) {
    if (const auto symbol = platform::CurrencySymbol(currencyCode)) return std::string(*symbol);
    platform::Console::Warning("Currency code not found: " + currencyCode);
    return "$";
}

platform::Decimal PriceOf(std::int64_t microPrice) {
    return platform::Decimal::Parse(platform::NumberText(static_cast<double>(microPrice) / 1e6)).value();
}

}  // namespace

ProductInfo::ProductInfo(std::optional<std::string> productId, std::optional<std::string> productName,
                         std::optional<std::string> productDesc, std::int32_t productType, std::optional<std::string> currency,
                         std::int64_t microPrice, bool updated)
    : ProductId(std::move(productId)),
      ProductType(productType),
      Price(GetCurrencySymbol(currency.value_or("")) + PriceOf(microPrice).ToString()),
      MicroPrice(microPrice),
      Currency(std::move(currency)),
      ProductName(std::move(productName)),
      ProductDesc(std::move(productDesc)),
      _updated(updated) {}

void ProductInfo::Update(const ProductInfo& productInfo) {
    std::optional<std::string> id = std::move(ProductId);
    *this = productInfo;
    ProductId = std::move(id);
    _updated = true;
}

platform::Decimal ProductInfo::GetDecimalPrice() const { return PriceOf(MicroPrice); }

}  // namespace Dorrik::QuilpSDK
