// Draws the fog of war over the picture of every game camera.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "platform/rendering/passes.hpp"

namespace Dorrik::WarFog {

class WarFogRenderPass : public platform::RenderPass {
public:
    static constexpr const char* k_WarFogPostProcessingTag = "WarFogRender";

    explicit WarFogRenderPass(std::int32_t event) {
        Event = event;
        NeedsDepth = NeedsColor = true;
    }
    void Execute(const platform::CameraFrame& frame) override;

private:
    void Render(platform::CommandList& cmd, const platform::CameraFrame& frame);

    // Made when first needed.
    std::unique_ptr<platform::Material> BlurMat, BlendMat;
};

class WarFogRenderFeature : public platform::RenderFeature {
public:
    std::int32_t Event = platform::pass_event::AfterTransparents;  // when the pass runs; read by Create
    std::unique_ptr<WarFogRenderPass> warFogPass;

    void Create() override { warFogPass = std::make_unique<WarFogRenderPass>(Event); }
    void Dispose(bool /*disposing*/) override { warFogPass = nullptr; }

    // None without a WarFogDataMgr, and while that has the fog closed.
    void AddPasses(const platform::CameraFrame& frame, std::vector<platform::RenderPass*>& passes) override;
};

}  // namespace Dorrik::WarFog
