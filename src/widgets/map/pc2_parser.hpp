// Meshes that move by stored positions of their vertices, without bones.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "platform/rendering/camera.hpp"
#include "platform/rendering/loaded_asset.hpp"
#include "platform/rendering/renderer.hpp"

// One animation, shared by all who play it. Templates name it by the path of its file.
class PC2Animation : public platform::LoadedAsset {
public:
    std::int32_t vertexCount = 0;  // as stored; a player goes by its own mesh
    std::int32_t sampleCount = 0;
    std::vector<platform::Vec3> vertices;  // sample after sample, each in the order of the mesh's vertices

    static void Members(auto& self, auto&& v) {
        v("vertexCount", self.vertexCount), v("sampleCount", self.sampleCount), v("vertices", self.vertices);
    }
};

// Plays them on the mesh of its object, round and round. What is small in the picture of the current camera moves in coarser
// steps, and what isn't in it stands still; either way the animation is where it would be by now.
class PC2Parser : public platform::Component {
public:
    using Needs = platform::MeshRenderer;

    std::int32_t framerate = 24;   // samples a second
    std::int32_t frameOffset = 0;  // where it starts
    std::int32_t startingAnimationIndex = 0;
    platform::Vec3 rotationAdjustment;  // turns the object once, at the start
    std::vector<std::shared_ptr<PC2Animation>> pc2Animations;
    float SlowRadio = 0.05f;  // the share of the picture below which it counts as small
    std::int32_t SlowFramerate = 5;
    float currentRadio = 0;  // its share when last measured

    // Goes over to another animation within so many seconds. False while it is still going over to one, and for an animation that
    // isn't there or has too few positions for the mesh.
    bool Blend(std::int32_t index, float duration);

    void WhenStarted() override;
    void EachFrame() override;
    static void Members(auto& self, auto&& v) {
        v("framerate", self.framerate), v("frameOffset", self.frameOffset);
        v("startingAnimationIndex", self.startingAnimationIndex), v("rotationAdjustment", self.rotationAdjustment);
        v("pc2Animations", self.pc2Animations), v("SlowRadio", self.SlowRadio), v("SlowFramerate", self.SlowFramerate);
    }

private:
    std::shared_ptr<PC2Animation> Playable(std::int32_t index) const;
    void Measure(const platform::Camera& camera);
    void Process(double now);

    platform::Handle<platform::MeshRenderer> _renderer;
    std::shared_ptr<platform::Mesh> _mesh;            // its own; null before the start
    std::shared_ptr<PC2Animation> _current, _target;  // the same but while it goes over from one to the other
    double _currentFrame = 0;
    // All in seconds of the game's time.
    double _interval = 0;  // between two changes of the mesh
    double _blendStartTime = 0, _blendTime = 0;
    double _lastTime = 0;  // up to which _currentFrame counts
    double _lastMeasureTime = 0, _lastProcessTime = 0;
};
