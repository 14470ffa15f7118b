// A curve over time, given by its keys.
#pragma once

#include <algorithm>
#include <span>
#include <vector>

#include "platform/object.hpp"

namespace platform {

struct CurveKey {
    float Time{};
    float Value{};
    float InTangent{};
    float OutTangent{};
    bool operator==(const CurveKey&) const = default;
};

class AnimationCurve : public Object {
public:
    // In order of time.
    std::span<const CurveKey> Keys() const { return _keys; }

    // False when there is a key at that time already, which stays.
    bool AddKey(CurveKey key) {
        const auto place = std::ranges::lower_bound(_keys, key.Time, {}, &CurveKey::Time);
        if (place != _keys.end() && place->Time == key.Time) return false;
        _keys.insert(place, key);
        return true;
    }

private:
    std::vector<CurveKey> _keys;
};

}  // namespace platform
