#include "platform/scene/animation_curve.hpp"

namespace platform {

float AnimationCurve::ValueAt(float time) const {
    if (_keys.empty()) return 0;
    if (time <= _keys.front().Time) return _keys.front().Value;
    for (std::size_t i = 1; i < _keys.size(); ++i) {
        const CurveKey &a = _keys[i - 1], &b = _keys[i];
        if (time >= b.Time) continue;
        // The cubic that has the value and the slope of both keys.
        const float length = b.Time - a.Time, t = (time - a.Time) / length, back = t - 1;
        return a.Value * (1 + 2 * t) * back * back + a.OutTangent * length * t * back * back + b.Value * t * t * (3 - 2 * t) +
               b.InTangent * length * t * t * back;
    }
    return _keys.back().Value;
}

}  // namespace platform
