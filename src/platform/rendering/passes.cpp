/*
 * Draws the passes of all features over each active camera. RenderCameras sorts the cameras, and
 * for each one Render collects the passes, sorts them, tells the device what they read and runs
 * them in turn. Passes record into a CommandList, whose commands hold copies of materials and
 * programs. The list of features and the current device are shared by the whole program.
 */
#include "platform/rendering/passes.hpp"

#include <algorithm>
#include <utility>

#include "platform/basics/console.hpp"

namespace platform {

namespace {

std::vector<std::shared_ptr<RenderFeature>>& Features() {
    static std::vector<std::shared_ptr<RenderFeature>> features;
    return features;
}

// An error in one step is written and stops no other camera, feature or pass.
void Try(const auto& step) {
    try {
        step();
    } catch (...) { Console::Exception(std::current_exception()); }
}

void Render(const Camera& camera, GraphicsDevice& device) {
    const auto target = std::make_shared<RenderTexture>();
    target->Name = "Camera";
    target->Width = camera.PixelWidth();
    target->Height = camera.PixelHeight();
    target->DepthBits = 32;
    // Without any pixels no feature is asked.
    if (target->Width <= 0 || target->Height <= 0) return;

    const CameraFrame frame{camera, target, device};
    std::vector<RenderPass*> passes;
    // The copy also keeps the features alive until this camera is done.
    const auto features = Features();  // they may change it
    for (const auto& feature : features) Try([&] { feature->AddPasses(frame, passes); });
    // Passes with the same Event stay in the order in which they were added.
    std::ranges::stable_sort(passes, {}, &RenderPass::Event);
    // Needs the complete list, so NeedsDepth and NeedsColor have to be set before Configure.
    device.Begin(frame, std::ranges::any_of(passes, &RenderPass::NeedsDepth),
                 std::ranges::any_of(passes, &RenderPass::NeedsColor));
    for (RenderPass* pass : passes) {
        // When Configure throws, Execute is skipped.
        Try([&] {
            pass->Configure(frame);
            pass->Execute(frame);
        });
        Try([&] { pass->CleanUp(frame); });
    }
}

}  // namespace

std::int32_t ComputeProgram::FindKernel(std::string_view name) const {
    // The position in Kernels is the kernel's number; of equal names the first counts.
    const auto found = std::ranges::find(Kernels, name);
    return found == Kernels.end() ? -1 : static_cast<std::int32_t>(found - Kernels.begin());
}

void CommandList::Copy(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target,
                       const Material* material, std::int32_t pass) {
    Add(Blit{source, target, material ? std::make_shared<const Material>(*material) : nullptr, pass});
}

void CommandList::Run(const ComputeProgram& program, std::int32_t kernel, std::int32_t groupsX, std::int32_t groupsY,
                      std::int32_t groupsZ) {
    Add(Dispatch{std::make_shared<const ComputeProgram>(program), kernel, groupsX, groupsY, groupsZ});
}

void CommandList::InScope(std::string_view name, const std::function<void()>& record) {
    Add(BeginScope{std::string(name)});
    try {
        record();
    } catch (...) {
        // Recorded before the error goes on, so that scopes around this one still pair up.
        Add(EndScope{std::string(name)});
        throw;
    }
    Add(EndScope{std::string(name)});
}

std::shared_ptr<GraphicsDevice>& GraphicsDevice::Current() {
    static std::shared_ptr<GraphicsDevice> device;
    return device;
}

void RenderFeature::Add(std::shared_ptr<RenderFeature> feature) {
    // Runs first, so that a feature whose Create throws isn't listed. The feature must not be
    // null.
    feature->Create();
    Features().push_back(std::move(feature));
}

void RenderFeature::Remove(const std::shared_ptr<RenderFeature>& feature) {
    const auto removed = feature;  // the argument may be the list's own
    // One that was added twice loses both entries but is disposed once. One that isn't listed is
    // left alone.
    if (std::erase(Features(), removed) > 0) removed->Dispose(true);
}

void RenderCameras() {
    // Held until the end, so that the device survives being replaced during a frame.
    const std::shared_ptr<GraphicsDevice> device = GraphicsDevice::Current();
    if (!device) return;
    const std::span<Camera* const> active = Camera::Active();
    // A copy, as sorting must not touch the cameras' own list. Those with the same Depth keep its
    // order.
    std::vector<Camera*> cameras(active.begin(), active.end());
    std::ranges::stable_sort(cameras, {}, &Camera::Depth);
    for (const Camera* camera : cameras) Try([&] { Render(*camera, *device); });
}

}  // namespace platform
