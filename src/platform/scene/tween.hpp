// Animations that take a value to another one.
//
//     auto fade = TweenTo<float>([&] { return group.Alpha; }, [&](float alpha) { group.Alpha = alpha; }, 0, 0.3f);
//     Sequence::Play({fade}, [] { ... });
#pragma once

#include <cmath>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <vector>

#include "platform/scene/animation_curve.hpp"

namespace platform {

struct TweenSettings {
    std::int32_t TweenCapacity = 200;  // so many are expected of both; nothing is set aside for them
    std::int32_t SequenceCapacity = 50;
    bool ReportsInEditor = false;
    bool SafeMode = true;  // an animation whose target is gone ends quietly

    static TweenSettings& Current() {
        static TweenSettings settings;
        return settings;
    }
};

// The way of one value. It does nothing until a sequence plays it.
struct Tween {
    float Delay = 0;                                  // in seconds
    float Duration = 0;                               // in seconds, without the delay
    bool Repeats = false;                             // begins anew at its end, without the delay, until it is killed
    AnimationCurve Ease{{0, 0, 1, 1}, {1, 1, 1, 1}};  // from the share of the time to the share of the way
    std::function<void(float share)> Apply;           // called first when the delay is over
    Handle<Object> Target;                            // where there is one, the tween ends with it
};

// From the value that `get` has when the tween starts. Works for numbers and vectors.
template <class T>
Tween TweenTo(std::type_identity_t<std::function<T()>> get, std::type_identity_t<std::function<void(T)>> set,
              std::type_identity_t<T> end, float duration) {
    const auto apply = [get = std::move(get), set = std::move(set), end, start = std::optional<T>()](float share) mutable {
        if (!start) start = get();
        if (share == 1) set(end);
        else if constexpr (std::is_integral_v<T>)
            set(static_cast<T>(std::llround(std::lerp(double(*start), double(end), share))));
        else set(*start + (end - *start) * share);
    };
    Tween tween;
    tween.Duration = duration;
    tween.Apply = apply;
    return tween;
}

// Tweens that run side by side, each after its own delay. Whoever plays them need not keep the sequence.
class Sequence {
public:
    enum class Time { Game, Real };  // real time doesn't follow the time scale

    // Moves from the next frame on. `completed` is called once all tweens are at their end, and never after Kill.
    static std::shared_ptr<Sequence> Play(std::vector<Tween> tweens, std::function<void()> completed, Time time = Time::Game);

    bool IsPlaying() const { return _playing; }
    // Takes everything to its end now.
    void Complete();
    // Leaves everything where it is.
    void Kill();

private:
    friend class Sequences;
    void Advance(double seconds);

    std::vector<Tween> _tweens;
    std::function<void()> _completed;
    Time _time = Time::Game;
    std::int32_t _begunInFrame = 0;
    double _elapsed = 0;
    bool _playing = true;
};

// All that play in a world.
class Sequences {
public:
    void Advance();

private:
    friend class Sequence;
    std::vector<std::shared_ptr<Sequence>> _playing;
};

}  // namespace platform
