// An item of a list by an index that a caller or a table gives.
#pragma once

#include <cstdint>
#include <string>

#include "platform/basics/errors.hpp"

namespace Dorrik {

// An IndexOutOfRangeError where the list ends before it.
template <class List>
auto& ItemAt(List& list, std::int32_t index) {
    if (index < 0 || static_cast<std::size_t>(index) >= list.size())
        throw platform::IndexOutOfRangeError("There is no item " + std::to_string(index) + ".");
    return list[index];
}

}  // namespace Dorrik
