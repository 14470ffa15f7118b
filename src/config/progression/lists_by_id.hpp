// Lists kept under a number, like the rows of each season.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/basics/value.hpp"

namespace Dorrik {

template <class T>
using ListsById = platform::OrderedMap<std::int32_t, std::vector<T>>;

// Null where the id has none.
template <class T>
const std::vector<T>* FindList(const ListsById<T>& lists, std::int32_t id) {
    const auto found = lists.find(id);
    return found == lists.end() ? nullptr : &found->second;
}

}  // namespace Dorrik
