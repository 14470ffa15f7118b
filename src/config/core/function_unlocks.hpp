// The functions of the game that open when a player's regular score reaches an amount.
#pragma once

#include <cstdint>
#include <vector>

#include "config/core/table.hpp"
#include "enums/FunctionUnLockRequireType.hpp"
#include "enums/FunctionUnLockType.hpp"

namespace Dorrik {

struct FunctionUnLockCfgItem : Row<FunctionUnLockCfgItem> {
    std::int32_t Id{};
    FunctionUnLockType UnLockType{};
    FunctionUnLockRequireType RequireType{};
    std::int32_t RequireAmt{};
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("UnLockType", self.UnLockType), v("RequireType", self.RequireType);
        v("RequireAmt", self.RequireAmt);
    }
};

// Of several rows for a function the first one counts.
struct FunctionUnLockCfgData : IdTable<FunctionUnLockCfgItem> {
    // Of all rows that the score reaches, so a function may come twice.
    std::vector<FunctionUnLockType> GetUnLockTypes(std::int32_t regularScore) const;
    // The score that a function needs; 0 for one without a row.
    std::int32_t GetUnLockRequire(FunctionUnLockType lockType) const;
    // What opens at exactly this score, or None.
    FunctionUnLockType GetFunctionUnlockType(std::int32_t regularScore) const;
    // A function without a row stays locked, and needs 0.
    bool CheckUnLocked(FunctionUnLockType lockType, std::int32_t regularScore, std::int32_t& needRegularScore) const;

private:
    // The first row by score that has this value in the member; null where there is none.
    template <class T>
    const FunctionUnLockCfgItem* FindByScore(T FunctionUnLockCfgItem::*member, T value) const;
};

}  // namespace Dorrik
