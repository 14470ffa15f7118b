#include "config/economy/activity_rows.hpp"

namespace Dorrik {

std::unique_ptr<BaseExchangeCfgItem> BaseExchangeCfgItem::ReadFamily(TableBuffer& buffer) {
    return buffer.ReadOneOf<BaseExchangeCfgItem, ExchangeCfgItem, ActivityExchangeCfgItem>();
}

}  // namespace Dorrik
