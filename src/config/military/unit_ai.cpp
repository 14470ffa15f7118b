/*
 * Turns a row's ranked unit tags into an array of priorities by tag.
 */
#include "config/military/unit_ai.hpp"

#include "config/core/item_at.hpp"

namespace Dorrik {

void UnitAICfgItem::PostInit() {
    // Subtracting the rank makes lower ranks score higher.
    for (const auto& [rank, unitTag] : AttackPriority) ItemAt(_priorityArr, unitTag) = CfgPriorityCapacity - rank;
}

std::int32_t UnitAICfgItem::GetPriority(std::int32_t unitTag) const { return ItemAt(_priorityArr, unitTag); }

}  // namespace Dorrik
