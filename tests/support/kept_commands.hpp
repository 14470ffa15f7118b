// A graphics device that keeps what it was given, while this lives.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/rendering/passes.hpp"

// Makes Kept the current graphics device, and leaves none behind at the end. A test lets frames
// render, then reads Cameras or calls TakeLines.
class KeptCommands {
public:
    // Draws nothing and only records. A test may change the two flags to pose as a device with
    // other abilities.
    struct Device : platform::GraphicsDevice {
        bool Compute = true, ReversedDepth = false;
        std::vector<platform::CommandList> Lists;
        std::vector<std::string> Cameras;  // their objects' names, with what the passes read
        bool HasCompute() const override { return Compute; }
        bool HasReversedDepth() const override { return ReversedDepth; }
        // A camera on an object Main whose passes read both gives "Main depth color".
        void Begin(const platform::CameraFrame& frame, bool readsDepth, bool readsColor) override {
            Cameras.push_back(frame.Camera.Owner().Name + (readsDepth ? " depth" : "") + (readsColor ? " color" : ""));
        }
        // Copies the list, but the names behind its pointers are read only in TakeLines.
        void Run(const platform::CommandList& commands) override { Lists.push_back(commands); }
    };

    KeptCommands() { platform::GraphicsDevice::Current() = Kept; }
    ~KeptCommands() { platform::GraphicsDevice::Current() = nullptr; }
    KeptCommands(const KeptCommands&) = delete;

    // One line a command of all lists: "Source > Target Shader 0" for a copy through the shader's pass 0.
    std::vector<std::string> TakeLines() {
        std::vector<std::string> lines;
        // The exchange empties the record, so no command is reported twice; its result lives until
        // the loop ends.
        for (const platform::CommandList& list : std::exchange(Kept->Lists, {}))
            for (const platform::RenderCommand& command : list.Commands) lines.push_back(std::visit(Text, command));
        return lines;
    }

    // Only the pointer is const; the device's flags and records can be changed through it.
    const std::shared_ptr<Device> Kept = std::make_shared<Device>();

private:
    // Inherits from all the given lambdas and so offers their call operators as overloads, among
    // which std::visit chooses by the type of the command. A command type that fits none of them
    // does not compile.
    template <class... F>
    struct Cases : F... {
        using F::operator()...;
    };
    static inline const Cases Text{[](const platform::TakeTexture& c) { return "take " + c.Texture->Name; },
                                   [](const platform::ReleaseTexture& c) { return "release " + c.Texture->Name; },
                                   [](const platform::ClearTarget& c) { return "clear " + c.Target->Name; },
                                   [](const platform::DrawRenderer& c) { return "draw " + c.Renderer->Owner().Name; },
                                   [](const platform::Blit& c) {
                                       // Without a material only the two names remain, as in
                                       // "Source > Target".
                                       return c.Source->Name + " > " + c.Target->Name +
                                              (c.Material ? " " + c.Material->Shader + " " + std::to_string(c.Pass) : "");
                                   },
                                   [](const platform::Dispatch& c) {
                                       // For example "dispatch Blur 8x4x1". An index beyond the
                                       // program's kernels throws.
                                       return "dispatch " + c.Program->Kernels.at(static_cast<std::size_t>(c.Kernel)) + " " +
                                              std::to_string(c.GroupsX) + "x" + std::to_string(c.GroupsY) + "x" +
                                              std::to_string(c.GroupsZ);
                                   },
                                   [](const platform::BeginScope& c) { return "begin " + c.Name; },
                                   [](const platform::EndScope& c) { return "end " + c.Name; }};
};
