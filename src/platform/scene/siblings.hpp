// The children of one object, or the roots of the scene, in their order.
#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <vector>

namespace platform {

class SceneObject;

// Each object knows its place, so that it is found at once. One that leaves makes an empty place; these are closed when the row is
// next looked at, so that thousands can go one after another.
class Siblings {
public:
    std::span<const std::shared_ptr<SceneObject>> All() const {
        if (_empty > 0) Close();
        return std::span(_places).subspan(_first);
    }
    void Add(std::shared_ptr<SceneObject> object);
    // The next two do nothing with an object that isn't in the row.
    void Remove(const SceneObject& object);
    // False when it stands there already. Beyond the last place is the last place.
    bool Move(const SceneObject& object, int index);
    // The number of all when it isn't in the row.
    int IndexOf(const SceneObject& object) const;

private:
    bool Has(const SceneObject& object) const;
    void Close() const;
    void Number(std::size_t from, std::size_t to) const;

    mutable std::vector<std::shared_ptr<SceneObject>> _places;
    mutable std::size_t _first = 0;  // those before it have left
    mutable std::size_t _empty = 0;  // places behind it
};

}  // namespace platform
