/*
 * Moves a mesh by writing stored vertex positions into it, blended between neighbouring samples
 * and, during a change, between two animations. WhenStarted gives the object its own mesh and
 * picks the first animation; until then Blend refuses everything. After that EachFrame decides
 * whether to measure, to process, both or neither. Measure sets how long to wait between two
 * steps, and Process moves the animation on by the time that has passed and rewrites the vertices.
 */
#include "widgets/map/pc2_parser.hpp"

#include <algorithm>
#include <cmath>
#include <string>

#include "core/scene/render_utils.hpp"
#include "platform/basics/console.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"
#include "widgets/map/camera_mgr.hpp"

using platform::Vec3;

namespace {

constexpr double Never = 1e9;

Vec3 Between(Vec3 from, Vec3 to, float share) { return from + (to - from) * share; }

// An animation at one moment, which mostly lies between two samples.
class Moment {
public:
    // Numbers beyond the last sample wrap around: with 30 samples, frame 29.25 lies between
    // samples 29 and 0 with a share of 0.25. Needs a sampleCount above 0, which Playable ensures,
    // and an animation that outlives it, as it only points into the positions.
    Moment(const PC2Animation& animation, double frame, std::size_t vertexCount) {
        const double whole = std::floor(frame);
        const auto sample = [&](double number) {
            const double turn = std::fmod(number, animation.sampleCount);
            const auto index = static_cast<std::size_t>(turn < 0 ? turn + animation.sampleCount : turn);
            return animation.vertices.data() + index * vertexCount;
        };
        _from = sample(whole), _to = sample(whole + 1);
        _share = static_cast<float>(frame - whole);
    }
    Vec3 operator[](std::size_t vertex) const { return Between(_from[vertex], _to[vertex], _share); }

private:
    const Vec3 *_from, *_to;
    float _share;
};

}  // namespace

std::shared_ptr<PC2Animation> PC2Parser::Playable(std::int32_t index) const {
    if (!_mesh || index < 0 || static_cast<std::size_t>(index) >= pc2Animations.size()) return nullptr;
    const auto& animation = pc2Animations[static_cast<std::size_t>(index)];
    if (!animation || animation->sampleCount <= 0) return nullptr;
    const std::size_t needed = static_cast<std::size_t>(animation->sampleCount) * _mesh->Vertices.size();
    return animation->vertices.size() >= needed ? animation : nullptr;
}

void PC2Parser::WhenStarted() {
    Owner().Transform().Turn(rotationAdjustment);
    _renderer = Owner().Get<platform::MeshRenderer>();
    if (!_renderer->Mesh) {
        platform::Console::Error("There is no mesh to animate.", this);
        return;
    }
    // Process overwrites the vertices, so without a copy all other users of this mesh would move
    // too.
    _mesh = std::make_shared<platform::Mesh>(*_renderer->Mesh);
    _mesh->AssetPath.clear();
    _renderer->Mesh = _mesh;
    for (std::int32_t i = 0; i < std::ssize(pc2Animations); ++i)
        if (!Playable(i))
            platform::Console::Error("Animation " + std::to_string(i) + " has too few positions for its mesh.", this);
    // Null if it can't be played. Then nothing moves until a Blend succeeds, and its target is
    // shown without a transition.
    _current = _target = Playable(startingAnimationIndex);
    _currentFrame = std::max(frameOffset, 0);
    _lastTime = platform::World::Current().Clock.Time;
}

bool PC2Parser::Blend(std::int32_t index, float duration) {
    if (_current != _target) return false;
    const auto target = Playable(index);
    if (!target) return false;
    _target = target;
    _blendTime = duration;
    _blendStartTime = platform::World::Current().Clock.Time;
    return true;
}

void PC2Parser::EachFrame() {
    const double now = platform::World::Current().Clock.Time;
    // Measuring has a clock of its own, since an object whose interval is Never could otherwise
    // not start moving again.
    const bool measures = now - _lastMeasureTime > 1;
    if (!_target || (!measures && now - _lastProcessTime < _interval)) return;
    const platform::Camera* const camera = Dorrik::CameraMgr::Exist() ? Dorrik::CameraMgr::Inst()->CurrentCamera() : nullptr;
    if (!camera || !camera->Enabled() || !_renderer || !_renderer->IsSeen()) return;
    if (measures) {
        _lastMeasureTime = now;
        Measure(*camera);
    }
    // Asked again, because a frame may have come this far only to measure, and Measure may just
    // have changed the interval.
    if (now - _lastProcessTime < _interval) return;
    _lastProcessTime = now;
    Process(now);
}

void PC2Parser::Measure(const platform::Camera& camera) {
    bool inCamera = false;
    currentRadio = Dorrik::RenderUtils::GetRelativeHeight(_renderer->WorldBounds(), &camera, inCamera, false);
    if (currentRadio == 0) _interval = Never;
    else _interval = 1.0 / (currentRadio < SlowRadio ? SlowFramerate : framerate);
}

void PC2Parser::Process(double now) {
    // Counts time, not calls: after a slow step of 0.2 seconds at 24 samples a second it moves on
    // by 4.8 samples.
    _currentFrame += (now - _lastTime) * framerate;
    _lastTime = now;

    const double blended = now - _blendStartTime;
    // A duration of 0 ends here at once, so the division by _blendTime below isn't reached with
    // it.
    if (!_current || !(blended < _blendTime)) _current = _target;

    std::vector<Vec3>& vertices = _mesh->Vertices;
    const Moment current(*_current, _currentFrame, vertices.size());
    if (_current == _target) {
        for (std::size_t i = 0; i < vertices.size(); ++i) vertices[i] = current[i];
    } else {
        const Moment target(*_target, _currentFrame, vertices.size());
        const auto share = static_cast<float>(blended / _blendTime);
        for (std::size_t i = 0; i < vertices.size(); ++i) vertices[i] = Between(current[i], target[i], share);
    }
    _mesh->RecalculateBounds();
    _mesh->RecalculateNormals();
}

static const platform::RegisterComponents<PC2Parser> registered;
