/*
 * Chooses the concrete type of an exchange row while reading, and derives a lottery reward's coat
 * id.
 */
#include "config/economy/activity_rows.hpp"

#include "config/core/res_utils.hpp"

namespace Dorrik {

std::unique_ptr<BaseExchangeCfgItem> BaseExchangeCfgItem::ReadFamily(TableBuffer& buffer) {
    return buffer.ReadOneOf<BaseExchangeCfgItem, ExchangeCfgItem, ActivityExchangeCfgItem>();
}

void LotteryRewardCfgItem::PostInit() {
    std::optional<std::string> kind;
    std::int32_t id;
    // The id has no value until parsing succeeds; otherwise CoatId keeps its 0.
    if (ResUtils::IsCoatReward(Reward.ResId) && ResUtils::ParseResId(Reward.ResId, kind, id)) CoatId = id;
}

}  // namespace Dorrik
