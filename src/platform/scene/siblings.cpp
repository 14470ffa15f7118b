/*
 * Keeps a row of objects in a vector of places, where each object stores its own place so that
 * finding it needs no search. Removing leaves a null, and nulls at either end are trimmed at once.
 * Those in the middle are counted in _empty until All() or Add() has them closed.
 */
#include "platform/scene/siblings.hpp"

#include <algorithm>

#include "platform/scene/scene.hpp"

namespace platform {

void Siblings::Add(std::shared_ptr<SceneObject> object) {
    // Closing only when more than half the places are empty keeps adding cheap: 6 empty of 10
    // closes to 4, while 5 of 10 waits.
    if (2 * (_first + _empty) > _places.size()) Close();
    object->_place = _places.size();
    _places.push_back(std::move(object));
}

void Siblings::Remove(const SceneObject& object) {
    if (!Has(object)) return;
    // If this is the last holder, the object dies on return, when the counts are right again.
    const auto kept = std::move(_places[object._place]);  // until the row is in order
    ++_empty;
    for (; _places.size() > _first && !_places.back(); --_empty) _places.pop_back();
    for (; _first < _places.size() && !_places[_first]; --_empty) ++_first;
}

bool Siblings::Move(const SceneObject& object, int index) {
    if (!Has(object)) return false;
    // All() closes the gaps first, so _first plus the index is a real place. In a row of 3, index
    // 9 becomes 2.
    const auto last = std::ssize(All()) - 1;
    const std::size_t from = object._place, to = _first + static_cast<std::size_t>(std::clamp<std::ptrdiff_t>(index, 0, last));
    const auto at = [this](std::size_t place) { return _places.begin() + static_cast<std::ptrdiff_t>(place); };
    if (from == to) return false;
    if (from < to) std::rotate(at(from), at(from + 1), at(to + 1));
    else std::rotate(at(to), at(from), at(from + 1));
    Number(std::min(from, to), std::max(from, to) + 1);
    return true;
}

int Siblings::IndexOf(const SceneObject& object) const {
    const auto all = All();
    return static_cast<int>(Has(object) ? object._place - _first : all.size());
}

bool Siblings::Has(const SceneObject& object) const {
    // An object that has left keeps its old number, so the pointer must match too.
    return object._place < _places.size() && _places[object._place].get() == &object;
}

void Siblings::Close() const {
    // Objects before the first gap keep their places and need no new number.
    const auto firstEmpty = _first > 0 ? _places.begin() : std::ranges::find(_places, nullptr);
    const auto from = static_cast<std::size_t>(firstEmpty - _places.begin());
    std::erase(_places, nullptr);
    _first = _empty = 0;
    Number(from, _places.size());
}

void Siblings::Number(std::size_t from, std::size_t to) const {
    for (std::size_t place = from; place < to; ++place) _places[place]->_place = place;
}

}  // namespace platform
