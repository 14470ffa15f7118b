/*
 * Answers which functions a regular score opens and what score a function needs, by walking the
 * rows in table order. Rows with another require type are passed over throughout.
 */
#include "config/core/function_unlocks.hpp"

namespace Dorrik {

// The member pointer picks the column to compare, so one search serves both directions: score by
// function and function by score.
template <class T>
const FunctionUnLockCfgItem* FunctionUnLockCfgData::FindByScore(T FunctionUnLockCfgItem::*member, T value) const {
    for (const FunctionUnLockCfgItem* row : DataList())
        if (row->RequireType == FunctionUnLockRequireType::RegularScore && row->*member == value) return row;
    return nullptr;
}

std::vector<FunctionUnLockType> FunctionUnLockCfgData::GetUnLockTypes(std::int32_t regularScore) const {
    std::vector<FunctionUnLockType> types;
    for (const FunctionUnLockCfgItem* row : DataList())
        if (row->RequireType == FunctionUnLockRequireType::RegularScore && row->RequireAmt <= regularScore)
            types.push_back(row->UnLockType);
    return types;
}

std::int32_t FunctionUnLockCfgData::GetUnLockRequire(FunctionUnLockType lockType) const {
    const auto* row = FindByScore(&FunctionUnLockCfgItem::UnLockType, lockType);
    return row ? row->RequireAmt : 0;
}

FunctionUnLockType FunctionUnLockCfgData::GetFunctionUnlockType(std::int32_t regularScore) const {
    const auto* row = FindByScore(&FunctionUnLockCfgItem::RequireAmt, regularScore);
    return row ? row->UnLockType : FunctionUnLockType::None;
}

bool FunctionUnLockCfgData::CheckUnLocked(FunctionUnLockType lockType, std::int32_t regularScore,
                                          std::int32_t& needRegularScore) const {
    const auto* row = FindByScore(&FunctionUnLockCfgItem::UnLockType, lockType);
    needRegularScore = row ? row->RequireAmt : 0;
    // The row must exist as well: with the 0 set above alone, a function without one would count
    // as open for any score from 0 up.
    return row && regularScore >= row->RequireAmt;
}

}  // namespace Dorrik
