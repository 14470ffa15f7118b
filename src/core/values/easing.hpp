// Easing curves, for code that animates numbers by hand, and the text form of animation curves.
#pragma once

#include <memory>
#include <string_view>

#include "enums/EaseType.hpp"
#include "platform/scene/animation_curve.hpp"

namespace Dorrik {

// Each curve leads from `start` at a `value` of 0 to `end` at 1. Only `linear` and `spring` stay within these; the others
// follow their formula beyond.
class EasingUtils {
public:
    using EaseType = ::Dorrik::EaseType;

    // Linear for what is no member.
    static float Easing(float start, float end, float value, EaseType easeType);

    static float easeInQuad(float start, float end, float value);
    static float easeOutQuad(float start, float end, float value);
    static float easeInOutQuad(float start, float end, float value);
    static float easeInCubic(float start, float end, float value);
    static float easeOutCubic(float start, float end, float value);
    static float easeInOutCubic(float start, float end, float value);
    static float easeInQuart(float start, float end, float value);
    static float easeOutQuart(float start, float end, float value);
    static float easeInOutQuart(float start, float end, float value);
    static float easeInQuint(float start, float end, float value);
    static float easeOutQuint(float start, float end, float value);
    static float easeInOutQuint(float start, float end, float value);
    static float easeInSine(float start, float end, float value);
    static float easeOutSine(float start, float end, float value);
    static float easeInOutSine(float start, float end, float value);
    // These three miss their ends by a thousandth of the way or less.
    static float easeInExpo(float start, float end, float value);
    static float easeOutExpo(float start, float end, float value);
    static float easeInOutExpo(float start, float end, float value);
    // Not a number where the value lies beyond the circle.
    static float easeInCirc(float start, float end, float value);
    static float easeOutCirc(float start, float end, float value);
    static float easeInOutCirc(float start, float end, float value);
    static float linear(float start, float end, float value);
    static float spring(float start, float end, float value);
    static float easeInBounce(float start, float end, float value);
    static float easeOutBounce(float start, float end, float value);
    static float easeInOutBounce(float start, float end, float value);
    static float easeInBack(float start, float end, float value);
    static float easeOutBack(float start, float end, float value);
    static float easeInOutBack(float start, float end, float value);
    static float easeInElastic(float start, float end, float value);
    static float easeOutElastic(float start, float end, float value);
    static float easeInOutElastic(float start, float end, float value);

    // Between two angles in degrees, along the shorter arc. The result may lie outside a full turn.
    static float clerp(float start, float end, float value);
    // Swings that fade out; 0 at both ends.
    static float punch(float amplitude, float value);
};

class AnimationCurveUtility {
public:
    // Reads what Extensions::ToJson writes: a list of objects with "time", "value", "inTangent" and "outTangent".
    // None for the text "null". What does not fit is an error.
    static std::shared_ptr<platform::AnimationCurve> FromJson(std::string_view json);
};

}  // namespace Dorrik
