// The bubbles that players can have on the battlefield.
#pragma once

#include <cstdint>
#include <optional>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"

namespace Dorrik {

struct BattlefieldBubbleCfgItem : Row<BattlefieldBubbleCfgItem> {
    std::int32_t Id{};
    std::int32_t Quality{};
    std::optional<ResAmount> Price;  // none for a free one
    std::int32_t Type{};
    std::int32_t UI{};        // how it looks
    DkDateTimeDuration Time;  // when it is active

    // At a time in Unix seconds. The zone matters to windows without one of their own.
    bool IsActive(std::int64_t nowTime, platform::TimeZone zone) const { return Time.Between(nowTime, zone); }

    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("quality", self.Quality), v("price", self.Price), v("type", self.Type), v("uI", self.UI);
        v("time", self.Time);
    }
};

struct BattlefieldBubbleCfgData : MapTable<BattlefieldBubbleCfgItem> {};

}  // namespace Dorrik
