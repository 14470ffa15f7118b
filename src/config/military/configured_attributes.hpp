// What the rows of units and facilities make of their configured attributes.
#pragma once

#include <cstdint>

#include "config/core/unit_attributes.hpp"

namespace Dorrik {

// An attribute that doesn't exist is an ArgumentOutOfRangeError, where AttrWrapper itself would skip it.
AttrWrapper ConfiguredAttributes(const AttrWrapper::AttrMap& attributes);

// By slot, 0 to 3. A negative weapon closes its slot.
using DefaultWeapons = platform::OrderedMap<std::int32_t, std::int32_t>;
DefaultWeapons DefaultWeaponsOf(const AttrWrapper& attributes);

}  // namespace Dorrik
