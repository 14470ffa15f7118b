#include "core/values/easing.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>

#include "platform/data/json.hpp"

namespace Dorrik {

namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr float overshoot = 1.70158f;
constexpr float overshootInOut = overshoot * 1.525f;
constexpr float period = 0.3f;

// The sine of the elastic curves.
float Swing(float value) { return std::sin((value - period / 4) * (2 * pi) / period); }

}  // namespace

float EasingUtils::Easing(float start, float end, float value, EaseType easeType) {
    using Curve = float (*)(float, float, float);
    static constexpr Curve curves[] = {
        // in the order of the members
        easeInQuad,    easeOutQuad,    easeInOutQuad,  easeInCubic,      easeOutCubic,    easeInOutCubic, easeInQuart,
        easeOutQuart,  easeInOutQuart, easeInQuint,    easeOutQuint,     easeInOutQuint,  easeInSine,     easeOutSine,
        easeInOutSine, easeInExpo,     easeOutExpo,    easeInOutExpo,    easeInCirc,      easeOutCirc,    easeInOutCirc,
        linear,        spring,         easeInBounce,   easeOutBounce,    easeInOutBounce, easeInBack,     easeOutBack,
        easeInOutBack, easeInElastic,  easeOutElastic, easeInOutElastic,
    };
    const auto index = static_cast<std::uint32_t>(easeType);
    return (index < std::size(curves) ? curves[index] : linear)(start, end, value);
}

float EasingUtils::easeInQuad(float start, float end, float value) { return (end - start) * value * value + start; }
float EasingUtils::easeOutQuad(float start, float end, float value) { return -(end - start) * value * (value - 2) + start; }
float EasingUtils::easeInOutQuad(float start, float end, float value) {
    const float half = (end - start) / 2;
    value *= 2;
    if (value < 1) return half * value * value + start;
    value -= 1;
    return -half * (value * (value - 2) - 1) + start;
}

float EasingUtils::easeInCubic(float start, float end, float value) { return (end - start) * value * value * value + start; }
float EasingUtils::easeOutCubic(float start, float end, float value) {
    value -= 1;
    return (end - start) * (value * value * value + 1) + start;
}
float EasingUtils::easeInOutCubic(float start, float end, float value) {
    const float half = (end - start) / 2;
    value *= 2;
    if (value < 1) return half * value * value * value + start;
    value -= 2;
    return half * (value * value * value + 2) + start;
}

float EasingUtils::easeInQuart(float start, float end, float value) {
    return (end - start) * value * value * value * value + start;
}
float EasingUtils::easeOutQuart(float start, float end, float value) {
    value -= 1;
    return -(end - start) * (value * value * value * value - 1) + start;
}
float EasingUtils::easeInOutQuart(float start, float end, float value) {
    const float half = (end - start) / 2;
    value *= 2;
    if (value < 1) return half * value * value * value * value + start;
    value -= 2;
    return -half * (value * value * value * value - 2) + start;
}

float EasingUtils::easeInQuint(float start, float end, float value) {
    return (end - start) * value * value * value * value * value + start;
}
float EasingUtils::easeOutQuint(float start, float end, float value) {
    value -= 1;
    return (end - start) * (value * value * value * value * value + 1) + start;
}
float EasingUtils::easeInOutQuint(float start, float end, float value) {
    const float half = (end - start) / 2;
    value *= 2;
    if (value < 1) return half * value * value * value * value * value + start;
    value -= 2;
    return half * (value * value * value * value * value + 2) + start;
}

float EasingUtils::easeInSine(float start, float end, float value) {
    const float change = end - start;
    return -change * std::cos(value * (pi / 2)) + change + start;
}
float EasingUtils::easeOutSine(float start, float end, float value) { return (end - start) * std::sin(value * (pi / 2)) + start; }
float EasingUtils::easeInOutSine(float start, float end, float value) {
    return -(end - start) / 2 * (std::cos(pi * value) - 1) + start;
}

float EasingUtils::easeInExpo(float start, float end, float value) { return (end - start) * std::exp2(10 * (value - 1)) + start; }
float EasingUtils::easeOutExpo(float start, float end, float value) {
    return (end - start) * (1 - std::exp2(-10 * value)) + start;
}
float EasingUtils::easeInOutExpo(float start, float end, float value) {
    const float half = (end - start) / 2;
    value *= 2;
    if (value < 1) return half * std::exp2(10 * (value - 1)) + start;
    value -= 1;
    return half * (2 - std::exp2(-10 * value)) + start;
}

float EasingUtils::easeInCirc(float start, float end, float value) {
    return -(end - start) * (std::sqrt(1 - value * value) - 1) + start;
}
float EasingUtils::easeOutCirc(float start, float end, float value) {
    value -= 1;
    return (end - start) * std::sqrt(1 - value * value) + start;
}
float EasingUtils::easeInOutCirc(float start, float end, float value) {
    const float half = (end - start) / 2;
    value *= 2;
    if (value < 1) return -half * (std::sqrt(1 - value * value) - 1) + start;
    value -= 2;
    return half * (std::sqrt(1 - value * value) + 1) + start;
}

float EasingUtils::linear(float start, float end, float value) { return start + (end - start) * std::clamp(value, 0.0f, 1.0f); }

float EasingUtils::spring(float start, float end, float value) {
    value = std::clamp(value, 0.0f, 1.0f);
    const float left = 1 - value;
    const float swing = std::sin(value * pi * (0.2f + 2.5f * value * value * value)) * std::pow(left, 2.2f);
    return start + (end - start) * ((swing + value) * (1 + 1.2f * left));
}

float EasingUtils::easeInBounce(float start, float end, float value) {
    const float change = end - start;
    return change - easeOutBounce(0, change, 1 - value) + start;
}

// Four parabolas, each lower than the one before.
float EasingUtils::easeOutBounce(float start, float end, float value) {
    const float change = end - start;
    if (value < 1 / 2.75f) return change * (7.5625f * value * value) + start;
    if (value < 2 / 2.75f) {
        value -= 1.5f / 2.75f;
        return change * (7.5625f * value * value + 0.75f) + start;
    }
    if (value < 2.5 / 2.75) {
        value -= 2.25f / 2.75f;
        return change * (7.5625f * value * value + 0.9375f) + start;
    }
    value -= 2.625f / 2.75f;
    return change * (7.5625f * value * value + 0.984375f) + start;
}

float EasingUtils::easeInOutBounce(float start, float end, float value) {
    const float change = end - start;
    if (value < 0.5f) return easeInBounce(0, change, value * 2) * 0.5f + start;
    return easeOutBounce(0, change, value * 2 - 1) * 0.5f + change * 0.5f + start;
}

float EasingUtils::easeInBack(float start, float end, float value) {
    return (end - start) * value * value * ((overshoot + 1) * value - overshoot) + start;
}
float EasingUtils::easeOutBack(float start, float end, float value) {
    value -= 1;
    return (end - start) * (value * value * ((overshoot + 1) * value + overshoot) + 1) + start;
}
float EasingUtils::easeInOutBack(float start, float end, float value) {
    const float half = (end - start) / 2;
    value *= 2;
    if (value < 1) return half * (value * value * ((overshootInOut + 1) * value - overshootInOut)) + start;
    value -= 2;
    return half * (value * value * ((overshootInOut + 1) * value + overshootInOut) + 2) + start;
}

float EasingUtils::easeInElastic(float start, float end, float value) {
    const float change = end - start;
    if (value == 0) return start;
    if (value == 1) return start + change;
    value -= 1;
    return -(change * std::exp2(10 * value) * Swing(value)) + start;
}
float EasingUtils::easeOutElastic(float start, float end, float value) {
    const float change = end - start;
    if (value == 0) return start;
    if (value == 1) return start + change;
    return change * std::exp2(-10 * value) * Swing(value) + change + start;
}
float EasingUtils::easeInOutElastic(float start, float end, float value) {
    const float change = end - start;
    if (value == 0) return start;
    value *= 2;
    if (value == 2) return start + change;
    value -= 1;
    if (value < 0) return -0.5f * (change * std::exp2(10 * value) * Swing(value)) + start;
    return change * std::exp2(-10 * value) * Swing(value) * 0.5f + change + start;
}

float EasingUtils::clerp(float start, float end, float value) {
    const float change = end - start;
    if (change < -180) return start + (360 - start + end) * value;
    if (change > 180) return start - (360 - end + start) * value;
    return start + change * value;
}

float EasingUtils::punch(float amplitude, float value) {
    if (value == 0 || value == 1) return 0;
    return amplitude * std::exp2(-10 * value) * std::sin(value * (2 * pi) / period);
}

std::shared_ptr<platform::AnimationCurve> AnimationCurveUtility::FromJson(std::string_view json) {
    using Numbers = platform::OrderedMap<std::string, float>;
    const auto keys = platform::FromJson<std::optional<std::vector<std::optional<Numbers>>>>(json);
    if (!keys) return nullptr;
    auto curve = std::make_shared<platform::AnimationCurve>();
    for (const auto& key : *keys) {
        if (!key) continue;
        const auto number = [&](const char* name) {
            const auto found = key->find(name);
            if (found == key->end()) throw platform::KeyNotFoundError("A key of the curve has no \"" + std::string(name) + "\".");
            return found->second;
        };
        curve->AddKey({number("time"), number("value"), number("inTangent"), number("outTangent")});
    }
    return curve;
}

}  // namespace Dorrik
