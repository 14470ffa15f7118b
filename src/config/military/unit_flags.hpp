// Sets of flags that tell about units can be joined and cut.
#pragma once

#include <concepts>
#include <type_traits>

#include "enums/BfCmd.hpp"
#include "enums/UnitCategory.hpp"
#include "enums/UnitSpecCmd.hpp"

namespace Dorrik {

template <class E>
concept UnitFlags = std::same_as<E, UnitCategory> || std::same_as<E, UnitSpecCmd> || std::same_as<E, BfCmd>;

template <UnitFlags E>
constexpr E operator|(E one, E other) {
    return static_cast<E>(static_cast<std::underlying_type_t<E>>(one) | static_cast<std::underlying_type_t<E>>(other));
}
template <UnitFlags E>
constexpr E operator&(E one, E other) {
    return static_cast<E>(static_cast<std::underlying_type_t<E>>(one) & static_cast<std::underlying_type_t<E>>(other));
}

}  // namespace Dorrik
