// Rows that the tables of operating activities share. Each names its activity; those of activity 0 are the default set.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "config/core/task_items.hpp"

namespace Dorrik {

struct ActivityTaskCfgItem : Row<ActivityTaskCfgItem, BaseTaskCfgItem> {
    std::int32_t ActId{};
    std::optional<std::int32_t> ExtType;
    static void Members(auto& self, auto&& v) {
        BaseTaskCfgItem::Members(self, v);
        v("ActId", self.ActId), v("extType", self.ExtType);
    }
};

// Resources for others, read from a list of several kinds as std::unique_ptr<BaseExchangeCfgItem>.
struct BaseExchangeCfgItem : FamilyRow {
    std::int32_t Id{};
    std::vector<ResAmount> ExchangeRes;  // what the player gets
    std::vector<ResAmount> RequireRes;
    std::int32_t LimitCnt{};

    static std::unique_ptr<BaseExchangeCfgItem> ReadFamily(TableBuffer& buffer);
    static void Members(auto& self, auto&& v) {
        v("Id", self.Id), v("ExchangeRes", self.ExchangeRes), v("RequireRes", self.RequireRes), v("LimitCnt", self.LimitCnt);
    }
};

struct ExchangeCfgItem : Row<ExchangeCfgItem, BaseExchangeCfgItem> {};

struct ActivityExchangeCfgItem : Row<ActivityExchangeCfgItem, BaseExchangeCfgItem> {
    std::int32_t ActId{};
    static void Members(auto& self, auto&& v) {
        BaseExchangeCfgItem::Members(self, v);
        v("ActId", self.ActId);
    }
};

}  // namespace Dorrik
