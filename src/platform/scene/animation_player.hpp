// Plays clips on an object, one at a time.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <utility>

#include "platform/scene/scene.hpp"

namespace platform {

struct AnimationClip {
    float Length = 0;  // in seconds
    bool Loops = false;
    // Puts the object into the pose at so many seconds from the start.
    std::function<void(SceneObject& object, float seconds)> Pose;

    // Where the clip stands: 0 at its start, 1 at its end. A clip that loops may be beyond.
    float NormalizedTime = 0;
};

class AnimationPlayer : public Component {
public:
    void Add(std::string name, AnimationClip clip) { _clips.insert_or_assign(std::move(name), std::move(clip)); }
    // Null when there is none. A clip stays where it is as long as the player is there.
    AnimationClip* Find(std::string_view name);

    // From its start. With an unknown name nothing plays.
    void Play(std::string_view name);
    bool IsPlaying() const { return _playing; }
    // Applies the pose of the clip played last at once, also when it has ended.
    void Sample();

    void EachFrame() override;
    // Templates get their clips from code; a copy has those of its original.
    static void Members(auto& self, auto&& v) { v("Clips", self._clips, JsonIgnored{}); }

private:
    std::map<std::string, AnimationClip, std::less<>> _clips;
    AnimationClip* _clip = nullptr;
    bool _playing = false;
};

}  // namespace platform
