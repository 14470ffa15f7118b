/*
 * Draws goods for several shops and finds the discounts that apply at a time. The PostInit methods
 * prepare what later calls read: the score steps of the quartermaster, the groups and chances of
 * the lucky goods, and the number inside a store resource id. Both kinds of quartermaster list go
 * through Draw, which filters by score and type before choosing by weight. The discount lookups go
 * by type and time, while the black market needs no preparation.
 */
#include "config/economy/shops.hpp"

#include <algorithm>
#include <numeric>

#include "config/core/cfg_provider.hpp"
#include "config/core/random_utils.hpp"
#include "config/core/res_utils.hpp"
#include "config/core/row_search.hpp"
#include "config/economy/in_app_purchases.hpp"

namespace Dorrik {

namespace {

// The member pointer says which column counts as the weight, so ordinary and discount draws share
// this code. Weights are collected in the order of the goods, because the two lists are matched by
// position.
QuartermasterCfgData::Goods ChooseByWeight(const QuartermasterCfgData::Goods& goods, std::int32_t QuartermasterCfgItem::*weight,
                                           std::int32_t chooseCnt) {
    std::vector<float> weights;
    for (const QuartermasterCfgItem* item : goods) weights.push_back(static_cast<float>(item->*weight));
    return RandomUtils::RandomChoose(goods, std::move(weights), chooseCnt, true);
}

}  // namespace

// Limits 500, 0, 200 and 500 become 0, 200, 500, and the position of each is its stage. Sorting
// has to come first: unique removes just neighbouring repeats, and GetUnlockStage searches a
// sorted list.
void QuartermasterCfgData::PostInit() {
    for (const QuartermasterCfgItem* item : DataList()) UnlockLimitsStage.push_back(item->ScoreLimit);
    std::ranges::sort(UnlockLimitsStage);
    const auto repeated = std::ranges::unique(UnlockLimitsStage);
    UnlockLimitsStage.erase(repeated.begin(), repeated.end());
}

// Finds the first limit above the score and steps back one. With limits 0, 200 and 500, a score of
// 200 gives stage 1, 499 also 1, and -5 gives -1.
std::int32_t QuartermasterCfgData::GetUnlockStage(std::int32_t regularScore) const {
    const auto above = std::ranges::upper_bound(UnlockLimitsStage, regularScore);
    return static_cast<std::int32_t>(above - UnlockLimitsStage.begin()) - 1;
}

// A score below each limit throws, while a score that is high enough but matches no goods gives an
// empty list. The weighted choice is not asked to pick from nothing.
template <class Matches>
QuartermasterCfgData::Goods QuartermasterCfgData::Draw(std::int32_t chooseCnt, std::int32_t regularScore, Matches matches) const {
    if (GetUnlockStage(regularScore) < 0) throw platform::IndexOutOfRangeError("The quartermaster has nothing for this score.");
    const Goods goods =
        AllRows(DataList(), [&](const QuartermasterCfgItem& item) { return item.ScoreLimit <= regularScore && matches(item); });
    return goods.empty() ? goods : ChooseByWeight(goods, &QuartermasterCfgItem::Weight, chooseCnt);
}

// Asking for Drawing here gives an empty list, since the type must match and must not be Drawing.
QuartermasterCfgData::Goods QuartermasterCfgData::GetRandomList(QuartermasterType quartermasterType, bool useDiamond,
                                                                std::int32_t chooseCnt, std::int32_t regularScore) const {
    return Draw(chooseCnt, regularScore, [&](const QuartermasterCfgItem& item) {
        return item.TypeIndex == quartermasterType && item.TypeIndex != QuartermasterType::Drawing &&
               (item.Price.ResId == "diamond") == useDiamond;
    });
}

// The reverse of the overload above: any type but Drawing gives an empty list.
QuartermasterCfgData::Goods QuartermasterCfgData::GetRandomList(QuartermasterType quartermasterType, std::int32_t chooseCnt,
                                                                std::int32_t regularScore) const {
    return Draw(chooseCnt, regularScore, [&](const QuartermasterCfgItem& item) {
        return item.TypeIndex == quartermasterType && item.TypeIndex == QuartermasterType::Drawing;
    });
}

// Takes the list as given, without looking at scores or types again, and weighs it by
// DiscountWeight instead of Weight.
QuartermasterCfgData::Goods QuartermasterCfgData::GetDiscountRandomList(const Goods& list, std::int32_t chooseCnt) const {
    return ChooseByWeight(list, &QuartermasterCfgItem::DiscountWeight, chooseCnt);
}

float DiscountPriceCfgData::GetDiscountRate(std::int64_t unix, platform::TimeZone timeZone,
                                            QuartermasterType quartermasterType) const {
    float rate = 1;
    for (const DiscountPriceCfgItem* discount : CfgProvider::Installed().DiscountPriceCfgData->DataList())
        if (discount->DiscountPriceType == quartermasterType && discount->Time.Between(unix, timeZone)) rate = discount->Rate;
    return rate;
}

// Reads the rows of this very table, whereas GetDiscountRate reads the installed one. When
// discounts overlap, the two can answer from different rows.
DiscountPriceCfgItem* DiscountPriceCfgData::GetFirstDiscountOrDefault(std::int64_t unix, platform::TimeZone timeZone,
                                                                      QuartermasterType type) const {
    return FirstRow(DataList(), [&](const DiscountPriceCfgItem& discount) {
        return discount.DiscountPriceType == type && discount.Time.Between(unix, timeZone);
    });
}

// A count of 0 or less gives an empty list.
std::vector<BlackMarketGoodsItem*> BlackMarketGoodsCfgData::GetRandomGoods(std::int32_t count) const {
    std::vector<BlackMarketGoodsItem*> goods;
    for (std::int32_t i = 0; i < count; ++i) goods.push_back(RandomUtils::AvgRandomChoose(DataList()));
    return goods;
}

// Goods that are not in the group have a chance of 0 rather than an error.
float LuckyGoodsCfgItem::GetProbability(std::int32_t groupIndex) const {
    const auto found = Probabilities.find(groupIndex);
    return found == Probabilities.end() ? 0 : found->second;
}

// The highest group comes first. Goods of all groups join those before them, so none below 0.
void LuckyGoodsCfgData::PostInit() {
    // Sorts a copy, so the order of the table itself stays. The stable sort keeps goods of one
    // group in table order.
    Goods goods = DataList();
    std::ranges::stable_sort(goods, std::ranges::greater(), &LuckyGoodsCfgItem::Group);
    const auto add = [](auto& group, LuckyGoodsCfgItem* item) {
        group.first.push_back(item);
        group.second.push_back(static_cast<float>(item->Weight));
    };
    for (LuckyGoodsCfgItem* item : goods) {
        // Goods of group 0 join the groups that exist by then and get no group of their own. With
        // groups 2 and 1 present they end up in both; with no other goods there is no group at
        // all.
        if (item->Group != 0) add(CategoryProbList[item->Group], item);
        else
            for (auto group = CategoryProbList.begin(); group != CategoryProbList.end(); ++group) add(group.value(), item);
    }
    GroupCnt = static_cast<std::int32_t>(CategoryProbList.size());

    // Needs complete groups, as each chance is a share of the final total. Own weights 30 and 50
    // with a shared 20 make 100, so the shared goods get 0.2 there and may get another chance in
    // another group. A total of 0 gives chances of 0 instead of dividing by it.
    for (const auto& [id, group] : CategoryProbList) {
        const auto total = static_cast<float>(std::accumulate(group.second.begin(), group.second.end(), 0.0));
        for (std::size_t i = 0; i < group.first.size(); ++i)
            group.first[i]->Probabilities[id] = total == 0 ? 0 : group.second[i] / total;
    }
}

// The pointer leads into CategoryProbList, so it is good while the table lives and its groups are
// not rebuilt.
const LuckyGoodsCfgData::Goods* LuckyGoodsCfgData::GetGroupList(std::int32_t groupIndex) const {
    const auto found = CategoryProbList.find(groupIndex);
    return found == CategoryProbList.end() ? nullptr : &found->second.first;
}

std::optional<LuckyGoodsCfgData::Goods> LuckyGoodsCfgData::GetRandomList(std::int32_t groupIndex, std::int32_t chooseCnt) const {
    const auto found = CategoryProbList.find(groupIndex);
    if (found == CategoryProbList.end()) return std::nullopt;
    const auto& [goods, weights] = found->second;
    return RandomUtils::RandomChoose(goods, weights, chooseCnt, true);
}

// The number is taken whatever the prefix. This has to run before IAPCfgItem, because ProductId is
// 0 until then.
void StoreGiveCfgItem::PostInit() {
    IsIap = ResId.starts_with("IAP_");
    IsTicketGoods = ResId.starts_with("Ticket_");
    ProductId = ResUtils::NumberInResId(ResId, 1);
}

::Dorrik::IAPCfgItem* StoreGiveCfgItem::IAPCfgItem() const {
    // Only a pack that was found is remembered; after a null result the next call searches again.
    // The field is mutable so that this constant method can fill it.
    if (!_iapCfgItem) _iapCfgItem = CfgProvider::Installed().IAPCfgData->GetById(ProductId);
    return _iapCfgItem;
}

}  // namespace Dorrik
