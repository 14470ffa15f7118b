/*
 * Turns the rows of things sold for money into what the shop needs: prices and their texts in one
 * currency, store names for products in both directions, and the sale that is open at a given
 * time. The PostInit methods derive these values once from the rows, and the lookups by product or
 * store name rely on that having happened. Only the request parameters for the store are built
 * later, at the first call. The time lookups keep no state and search the rows anew.
 */
#include "config/economy/in_app_purchases.hpp"

#include <algorithm>
#include <cmath>

#include "config/core/row_search.hpp"
#include "core/device/build_identity.hpp"
#include "platform/data/json.hpp"

namespace Dorrik {

namespace {

// By way of the text, since a price is what it looks like: 64.99 is a little less in single precision.
std::int64_t Millionths(float price) {
    // Parsed directly, 64.99 in single precision would give 64989998; by way of the text "64.99"
    // it gives 64990000. Rounding removes what the multiplication in double precision leaves over.
    // A text that is no number counts as 0.
    return std::llround(platform::ParseNumber(platform::NumberText(price)).value_or(0) * 1e6);
}

}  // namespace

void IAPCfgItem::PostInit() {
    for (const ResAmount& reward : Rewards) {
        // Amounts are set, not added up, so of two rewards with the same resource the later one
        // counts.
        if (reward.ResId == "diamond") Diamond = reward.Amount();
        else if (reward.ResId == "gold") Gold = reward.Amount();
        else if (reward.ResId == "ticket") Ticket = reward.Amount();
    }
    // Decided once for code, symbol and both prices, so that they can't end up in different
    // currencies.
    const bool inYuan = GameConfigExtensions::IsChinaVersion();
    const float price = inYuan ? Price_CNY : Price_USD;
    const std::string symbol = inYuan ? "￥" : "$";
    CurrencyCode = inYuan ? "CNY" : "USD";
    MicroPrice = Millionths(price);
    DisplayPrice = symbol + platform::NumberText(price);
    DisplayPrimePrice = symbol + platform::NumberText(inYuan ? PrimeCost_CNY : PrimeCost_USD);
    // Has to come last: the conversion copies the display texts set above.
    StoreGoodsInfo = *this;
}

// The caller picks the currency here, whatever CurrencyCode says. Going through the text keeps the
// decimal at the digits of the price instead of the binary fraction behind it.
platform::Decimal IAPCfgItem::Price(bool useCNY) const {
    return platform::Decimal::Parse(platform::NumberText(useCNY ? Price_CNY : Price_USD)).value();
}

IAPCfgItem::operator ::Dorrik::StoreGoodsInfo() const {
    // Rewards is passed as a pointer into this row, so the info is usable only while the row
    // exists at the same place.
    return {.Id = Id,
            .IapType = IapType,
            .LimitCnt = LimitCnt,
            .PeriodLimitCnt = PeriodLimitCnt,
            .IsFree = IsFree(),
            .IsIap = true,
            .Scale = Scale,
            .DisplayPrimePrice = DisplayPrimePrice,
            .DisplayPrice = DisplayPrice,
            .Rewards = &Rewards};
}

// The channel's own entry wins over "default". The result refers into the Sku map of this row and
// is not a copy.
const std::string& IAPProductCfgItem::GetSku(const std::string& channelId) const {
    auto found = Sku.find(channelId);
    if (found == Sku.end()) found = Sku.find("default");
    if (found != Sku.end()) return found->second;
    throw platform::KeyNotFoundError("The store of '" + channelId + "' does not have product " + std::to_string(Id) + ".");
}

void IAPProductCfgData::PostInit() {
    const std::string channel = GameConfig::ChannelId();
    for (const IAPProductCfgItem* product : DataList()) {
        // A product without a name for this channel throws here and so ends the reading of the
        // table.
        const std::string& sku = product->GetSku(channel);
        _productIdToSkuMap.emplace(product->Id, sku);
        // Two products must not share a store name, since a purchase reported under it could not
        // be traced back to one of them.
        if (!_skuToProductIdMap.emplace(sku, product->Id).second) throw platform::DuplicateKeyError(sku);
    }
}

std::optional<std::string> IAPProductCfgData::GetSkuByProductId(std::int32_t productId) const {
    const auto found = _productIdToSkuMap.find(productId);
    return found == _productIdToSkuMap.end() ? std::nullopt : std::optional(found->second);
}

std::int32_t IAPProductCfgData::GetProductIdBySku(const std::string& sku) const {
    const auto found = _skuToProductIdMap.find(sku);
    return found == _skuToProductIdMap.end() ? 0 : found->second;
}

const platform::OrderedMap<std::string, std::string>& IAPProductCfgData::GetRequestProductParam() {
    if (!_requestProductParam) {
        const std::string channel = GameConfig::ChannelId();
        platform::OrderedMap<std::int32_t, std::vector<std::string>> skus;
        // Groups by type first: products of type 1 named "a" and "b" and one of type 2 named "c"
        // become "1" with ["a","b"] and "2" with ["c"].
        for (const IAPProductCfgItem* product : DataList()) skus[product->Type].push_back(product->GetSku(channel));
        // The cache comes into being only after the names are collected. If GetSku throws above,
        // it stays empty and the next call tries again.
        auto& param = _requestProductParam.emplace();
        for (const auto& [type, names] : skus) param[std::to_string(type)] = platform::ToJson(names);
    }
    return *_requestProductParam;
}

IAPFestivalGiftCfgItem* IAPFestivalGiftCfgData::GetOrDefault(std::int64_t timestamp, platform::TimeZone timeZone) const {
    return FirstRow(DataList(), [&](const IAPFestivalGiftCfgItem& row) { return row.Time.Between(timestamp, timeZone); });
}

IAPFestivalGiftCfgItem* IAPFestivalGiftCfgData::FindSale(std::int32_t id, std::int64_t timestamp,
                                                         platform::TimeZone timeZone) const {
    return FirstRow(DataList(), [&](const IAPFestivalGiftCfgItem& row) {
        // The pack is compared with the values of IapList, not its keys. Since the time is part of
        // the condition, a closed sale with the same pack is passed over and a later row can still
        // match.
        return std::ranges::any_of(row.IapList, [id](const auto& pack) { return pack.second == id; }) &&
               row.Time.Between(timestamp, timeZone);
    });
}

bool IAPFestivalGiftCfgData::CanBuy(std::int32_t id, std::int64_t timestamp, platform::TimeZone timeZone) const {
    return FindSale(id, timestamp, timeZone);
}

std::int32_t IAPFestivalGiftCfgData::LeftTime(std::int32_t id, std::int64_t timestamp, platform::TimeZone timeZone) const {
    const IAPFestivalGiftCfgItem* sale = FindSale(id, timestamp, timeZone);
    if (!sale) return 0;
    // With an end at 1000 and a timestamp of 940 this is 60. The difference has 64 bits, hence the
    // saturating conversion below instead of a plain cast.
    const std::int64_t left = sale->Time.EndDateTime.GetUnixTime(timeZone) - timestamp;
    return platform::SaturatedInt32(static_cast<double>(left));
}

void DistributionRwdCfgData::PostInit() { MaxAmt = Highest(DataList(), &DistributionRwdCfgItem::Amt); }

}  // namespace Dorrik
