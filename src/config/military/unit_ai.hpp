// How units act on their own: ranges, and which enemies they prefer.
#pragma once

#include <array>
#include <cstdint>

#include "config/core/table.hpp"
#include "config/core/unit_attributes.hpp"

namespace Dorrik {

struct UnitAICfgItem : Row<UnitAICfgItem> {
    std::int32_t Id{};
    float Rng1{};                                                     // in which it attacks unasked
    float Rng2{};                                                     // in which it fights back
    float Rng3{};                                                     // in which it follows
    platform::OrderedMap<std::int32_t, std::int32_t> AttackPriority;  // unit tags by rank, the smallest first
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("rng1", self.Rng1), v("rng2", self.Rng2), v("rng3", self.Rng3);
        v("attackPriority", self.AttackPriority);
    }

    static constexpr std::int32_t CfgPriorityCapacity = 1000;
    void PostInit();

    float ActiveAttackRange() const { return Rng1; }
    float FightBackRange() const { return Rng2; }
    float MaxChaseRange() const { return Rng3; }
    // The more the unit prefers such enemies, the higher; 0 for those not listed. An IndexOutOfRangeError for what is no tag.
    std::int32_t GetPriority(std::int32_t unitTag) const;

private:
    std::array<std::int32_t, UnitTag::MaxTag> _priorityArr{};
};

// Null for a unit without a row.
struct UnitAICfgData : MapTable<UnitAICfgItem> {
    UnitAICfgItem* GetUnitAi(std::int32_t id) const { return GetOrDefault(id); }
};
struct UnitAIPlusCfgData : MapTable<UnitAICfgItem> {
    UnitAICfgItem* GetUnitAi(std::int32_t id) const { return GetOrDefault(id); }
};

}  // namespace Dorrik
