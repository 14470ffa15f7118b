/*
 * Moves the tweens of each playing sequence along by the frame's game or real time. A tween that
 * is finished, has failed or has lost its target gives up its Apply, and an empty Apply counts as
 * done. When none is left to run, the sequence stops and calls its completion. Ended sequences are
 * taken from the list after the pass.
 */
#include "platform/scene/tween.hpp"

#include <cmath>
#include <limits>
#include <utility>

#include "platform/basics/console.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"

namespace platform {

namespace {

bool TargetIsGone(const Tween& tween) {
    // A tween that was given no target can't lose it.
    if (!tween.Target.Shared() || tween.Target) return false;
    const TweenSettings& settings = TweenSettings::Current();
    if (!settings.SafeMode || (settings.ReportsInEditor && Device::Current().IsEditor))
        Console::Warning("The target of an animation is gone.", tween.Target.Shared().get());
    return true;
}

}  // namespace

std::shared_ptr<Sequence> Sequence::Play(std::vector<Tween> tweens, std::function<void()> completed, Time time) {
    World& world = World::Current();
    const auto sequence = std::make_shared<Sequence>();
    sequence->_tweens = std::move(tweens);
    sequence->_completed = std::move(completed);
    sequence->_time = time;
    sequence->_begunInFrame = world.Clock.FrameCount;
    world.Sequences()._playing.push_back(sequence);
    return sequence;
}

void Sequence::Advance(double seconds) {
    _elapsed += seconds;
    bool done = true;
    for (std::size_t i = 0; i < _tweens.size() && _playing; ++i) {
        Tween& tween = _tweens[i];
        if (!tween.Apply) continue;
        double passed = _elapsed - tween.Delay;
        // With a duration of 2, 5 seconds passed become 1, half way. Infinity, which comes from
        // Complete, is left as it is, so that a repeating tween ends too.
        if (tween.Repeats && passed > 0 && tween.Duration > 0 && std::isfinite(passed))
            passed = std::fmod(passed, tween.Duration);
        // A duration of 0 ends as soon as the delay is over, and the division below is then not
        // reached.
        const bool ends = passed >= tween.Duration;
        done &= ends;
        if (passed < 0) continue;
        // Held here while it runs, so a nested Complete can't enter it again. If it throws it
        // isn't put back, and the tween is over.
        auto apply = std::exchange(tween.Apply, nullptr);  // what it calls may end the sequence
        if (TargetIsGone(tween)) continue;
        try {
            apply(tween.Ease.ValueAt(ends ? 1 : static_cast<float>(passed / tween.Duration)));
            if (!ends) tween.Apply = std::move(apply);
        } catch (...) { Console::Exception(std::current_exception(), tween.Target.Get()); }
    }
    if (!done || !_playing) return;
    // Cleared before the callback, so that Complete called from there does nothing.
    _playing = false;
    try {
        if (_completed) _completed();
    } catch (...) { Console::Exception(std::current_exception()); }
}

void Sequence::Complete() {
    // Infinite time puts every tween past its delay and duration.
    if (_playing) Advance(std::numeric_limits<double>::infinity());
}

void Sequence::Kill() { _playing = false; }

void Sequences::Advance() {
    const FrameClock& clock = World::Current().Clock;
    // Those that begin meanwhile wait for the next frame.
    for (std::size_t i = 0, count = _playing.size(); i < count; ++i) {
        // A copy, since a callback may play another sequence and make the vector move its
        // elements.
        const auto sequence = _playing[i];
        if (sequence->_playing && sequence->_begunInFrame != clock.FrameCount)
            sequence->Advance(sequence->_time == Sequence::Time::Real ? clock.UnscaledDeltaTime : clock.DeltaTime);
    }
    std::erase_if(_playing, [](const auto& sequence) { return !sequence->_playing; });
}

}  // namespace platform
