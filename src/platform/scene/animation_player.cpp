/*
 * Advances the clip played last by the time of each frame, kept as a fraction of its length, and
 * passes its pose function the resulting seconds.
 */
#include "platform/scene/animation_player.hpp"

#include <algorithm>
#include <cmath>

#include "platform/scene/world.hpp"

namespace platform {

AnimationClip* AnimationPlayer::Find(std::string_view name) {
    const auto found = _clips.find(name);
    return found == _clips.end() ? nullptr : &found->second;
}

void AnimationPlayer::Play(std::string_view name) {
    _clip = Find(name);
    _playing = _clip != nullptr;
    if (_clip) _clip->NormalizedTime = 0;
}

void AnimationPlayer::Sample() {
    if (!_clip || !_clip->Pose) return;
    const float time = _clip->NormalizedTime;
    // At 2.25 with a length of 4, a looping clip is posed at 1 second, any other at 4.
    const float part = _clip->Loops ? time - std::floor(time) : std::clamp(time, 0.0f, 1.0f);
    _clip->Pose(Owner(), _clip->Length > 0 ? part * _clip->Length : 0);
}

void AnimationPlayer::EachFrame() {
    if (!_playing) return;
    const auto passed = static_cast<float>(World::Current().Clock.DeltaTime);
    _clip->NormalizedTime = _clip->Length > 0 ? _clip->NormalizedTime + passed / _clip->Length : 1;
    // Sample still follows in the frame that ends the clip, so it comes to rest exactly at its
    // end.
    _playing = _clip->Loops || _clip->NormalizedTime < 1;
    Sample();
}

}  // namespace platform
