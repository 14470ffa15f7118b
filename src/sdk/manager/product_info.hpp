// A product of the device's store.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/basics/members.hpp"
#include "platform/data/decimal.hpp"

namespace Dorrik::QuilpSDK {

class ProductInfo {
public:
    std::optional<std::string> ProductId;
    std::int32_t ProductType = 0;
    std::optional<std::string> Price;  // as the player sees it
    std::int64_t MicroPrice = 0;       // in millionths of the currency's unit
    std::optional<std::string> Currency, ProductName, ProductDesc;

    ProductInfo() = default;
    ProductInfo(std::optional<std::string> productId, std::optional<std::string> productName,
                std::optional<std::string> productDesc, std::int32_t productType, std::optional<std::string> currency,
                std::int64_t microPrice, bool updated);

    // Whether newer data was taken over.
    bool Updated() const { return _updated; }
    // Takes over everything but the id.
    void Update(const ProductInfo& productInfo);

    platform::Decimal GetDecimalPrice() const;

    bool operator==(const ProductInfo& other) const { return ProductId == other.ProductId; }

    static void Members(auto& self, auto&& v) {
        using Json = platform::JsonName;
        v("ProductId", self.ProductId, Json{"productId"}), v("ProductType", self.ProductType, Json{"productType"});
        v("Price", self.Price, Json{"price"}), v("MicroPrice", self.MicroPrice, Json{"microPrice"});
        v("Currency", self.Currency, Json{"currency"}), v("ProductName", self.ProductName, Json{"productName"});
        v("ProductDesc", self.ProductDesc, Json{"productDesc"}), v("Updated", self._updated, platform::JsonIgnored{});
    }

private:
    bool _updated = false;
};

}  // namespace Dorrik::QuilpSDK
