// What rules ask a table's rows when no key tells: all go by the order of the rows.
#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <vector>

namespace Dorrik {

// Null where none matches.
template <class R, class Matches>
R* FirstRow(const std::vector<R*>& rows, Matches matches) {
    const auto found = std::ranges::find_if(rows, [&](const R* row) { return matches(*row); });
    return found == rows.end() ? nullptr : *found;
}

template <class R, class Matches>
std::vector<R*> AllRows(const std::vector<R*>& rows, Matches matches) {
    std::vector<R*> matching;
    std::ranges::copy_if(rows, std::back_inserter(matching), [&](const R* row) { return matches(*row); });
    return matching;
}

// Among rows that stand inside another. Null where there is none.
template <class R>
const R* FindById(const std::vector<R>& rows, std::int32_t id) {
    const auto found = std::ranges::find(rows, id, &R::Id);
    return found == rows.end() ? nullptr : &*found;
}

// For the lists of ids that rows have.
template <class T>
bool Contains(const std::vector<T>& list, T value) {
    return std::ranges::find(list, value) != list.end();
}

// For the counts and shares that a map has by key.
template <class Map>
typename Map::mapped_type ValueOr0(const Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? 0 : found->second;
}

// The highest value of a member, or the least that it may be.
template <class R>
std::int32_t Highest(const std::vector<R*>& rows, std::int32_t R::*member, std::int32_t least = 0) {
    for (const R* row : rows) least = std::max(least, row->*member);
    return least;
}

// Levels begin at 1.
constexpr std::int32_t ClampLevel(std::int32_t level, std::int32_t maxLevel) { return level < 1 ? 1 : std::min(level, maxLevel); }

// Of rows that stand by rising score the last one that a score reaches; null below the first.
template <class R>
R* LastReached(const std::vector<R*>& rows, std::int32_t R::*from, std::int32_t score) {
    const auto above = std::ranges::find_if(rows, [&](const R* row) { return row->*from > score; });
    return above == rows.begin() ? nullptr : *std::prev(above);
}

}  // namespace Dorrik
