// How units act on their own: ranges, and which enemies they prefer.
#pragma once

#include <cstdint>

#include "config/core/table.hpp"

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
};

struct UnitAICfgData : MapTable<UnitAICfgItem> {};
struct UnitAIPlusCfgData : MapTable<UnitAICfgItem> {};

}  // namespace Dorrik
