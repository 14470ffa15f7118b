// What is drawn on top of the picture of a camera: features add passes, and these record commands for a graphics device.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "platform/rendering/camera.hpp"
#include "platform/rendering/renderer.hpp"
#include "platform/rendering/rendering.hpp"

namespace platform {

// A texture that the device draws into. Shaders find it under its name from TakeTexture to ReleaseTexture.
class RenderTexture : public Texture {
public:
    std::int32_t DepthBits = 0;
    bool RandomWrite = false;  // whether compute kernels may write to it
};

// A program for the device that draws nothing by itself. Its values are those for the next dispatch.
class ComputeProgram : public LoadedAsset {
public:
    using Value = std::variant<bool, std::int32_t, float, Matrix4, std::vector<Vec4>, std::shared_ptr<RenderTexture>>;

    std::string Name;
    std::vector<std::string> Kernels;
    std::map<std::int32_t, Value> Values;  // by ShaderPropertyId

    void Set(std::string_view property, Value value) { Values.insert_or_assign(ShaderPropertyId(property), std::move(value)); }
    // -1 when there is no such kernel.
    std::int32_t FindKernel(std::string_view name) const;
};

struct TakeTexture {
    std::shared_ptr<RenderTexture> Texture;
};
struct ReleaseTexture {
    std::shared_ptr<RenderTexture> Texture;
};
// Makes it the target of the draws that follow, and wipes colour, depth and stencil.
struct ClearTarget {
    std::shared_ptr<RenderTexture> Target;
    platform::Color Color;
};
// With the renderer's own mesh and material.
struct DrawRenderer {
    const platform::Renderer* Renderer;
};
// Draws the source over the whole target: through a material, which gets it as its main texture, or as a plain copy.
struct Blit {
    std::shared_ptr<RenderTexture> Source, Target;
    std::shared_ptr<const platform::Material> Material;
    std::int32_t Pass = 0;
};
struct Dispatch {
    std::shared_ptr<const ComputeProgram> Program;
    std::int32_t Kernel = 0;
    std::int32_t GroupsX = 1, GroupsY = 1, GroupsZ = 1;
};
// Names what stands between the two, for who measures the device.
struct BeginScope {
    std::string Name;
};
struct EndScope {
    std::string Name;
};
using RenderCommand = std::variant<TakeTexture, ReleaseTexture, ClearTarget, DrawRenderer, Blit, Dispatch, BeginScope, EndScope>;

// Commands in the order in which the device runs them.
class CommandList {
public:
    std::string Name;
    std::vector<RenderCommand> Commands;

    void Add(RenderCommand command) { Commands.push_back(std::move(command)); }
    // These keep material and program as they are now: what is set afterwards is for later commands.
    void Copy(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target,
              const Material* material = nullptr, std::int32_t pass = 0);
    void Run(const ComputeProgram& program, std::int32_t kernel, std::int32_t groupsX, std::int32_t groupsY,
             std::int32_t groupsZ = 1);
    // Records within a scope, which ends even when that throws.
    void InScope(std::string_view name, const std::function<void()>& record);
};

struct CameraFrame;

class GraphicsDevice {
public:
    virtual ~GraphicsDevice() = default;
    virtual bool HasCompute() const = 0;
    virtual bool HasReversedDepth() const = 0;  // whether near points have the larger depth
    // Before the passes of a camera run. Their shaders read its depth or colours where that is asked for.
    virtual void Begin(const CameraFrame& frame, bool readsDepth, bool readsColor) = 0;
    // Runs the commands before it returns, or keeps what it needs of them. Renderers live only until then.
    virtual void Run(const CommandList& commands) = 0;

    // What the frames are drawn on. Null, as at first, when there is none: then no pass is recorded.
    static std::shared_ptr<GraphicsDevice>& Current();
};

// The picture of one camera in one frame.
struct CameraFrame {
    const platform::Camera& Camera;
    std::shared_ptr<RenderTexture> Target;  // the camera's colours, with their depth
    GraphicsDevice& Device;
};

// When a pass runs, lower ones first. Any number between these will do.
namespace pass_event {
inline constexpr std::int32_t AfterTransparents = 500;
}

class RenderPass {
public:
    std::int32_t Event = pass_event::AfterTransparents;
    // What its shaders read of the camera's picture.
    bool NeedsDepth = false, NeedsColor = false;

    virtual ~RenderPass() = default;
    // Around Execute, for each camera. CleanUp runs even when one of the others threw.
    virtual void Configure(const CameraFrame&) {}
    virtual void Execute(const CameraFrame& frame) = 0;
    virtual void CleanUp(const CameraFrame&) {}
};

class RenderFeature {
public:
    virtual ~RenderFeature() = default;
    // Adds the passes for this camera. They have to live until the frame is drawn.
    virtual void AddPasses(const CameraFrame& frame, std::vector<RenderPass*>& passes) = 0;

    // Makes its passes, when it is added; lets go of them, when it is removed.
    virtual void Create() {}
    virtual void Dispose(bool /*disposing*/) {}

    // For all cameras. They are asked in the order in which they were added.
    static void Add(std::shared_ptr<RenderFeature> feature);
    static void Remove(const std::shared_ptr<RenderFeature>& feature);
};

// Draws the passes of every active camera, by Depth, on the current device.
void RenderCameras();

}  // namespace platform
