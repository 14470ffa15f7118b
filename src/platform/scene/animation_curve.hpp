// A curve over time, given by its keys.
#pragma once

#include <algorithm>
#include <initializer_list>
#include <span>
#include <vector>

#include "platform/basics/object.hpp"

namespace platform {

struct CurveKey {
    float Time{};
    float Value{};
    float InTangent{};
    float OutTangent{};
    bool operator==(const CurveKey&) const = default;
    static void Members(auto& self, auto&& v) {
        v("Time", self.Time), v("Value", self.Value), v("InTangent", self.InTangent), v("OutTangent", self.OutTangent);
    }
};

class AnimationCurve : public Object {
public:
    AnimationCurve() = default;
    AnimationCurve(std::initializer_list<CurveKey> keys) {
        for (const CurveKey& key : keys) AddKey(key);
    }

    // In order of time.
    std::span<const CurveKey> Keys() const { return _keys; }

    // False when there is a key at that time already, which stays.
    bool AddKey(CurveKey key) {
        const auto place = std::ranges::lower_bound(_keys, key.Time, {}, &CurveKey::Time);
        if (place != _keys.end() && place->Time == key.Time) return false;
        _keys.insert(place, key);
        return true;
    }

    // Smooth between the keys, as their tangents say, and level before the first and after the last; 0 without keys.
    float ValueAt(float time) const;

    static void Members(auto& self, auto&& v) { v("Keys", self._keys); }

private:
    std::vector<CurveKey> _keys;
};

}  // namespace platform
