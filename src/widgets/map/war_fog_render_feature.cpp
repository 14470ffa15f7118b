/*
 * Lays the fog of war over a finished camera picture as one render pass. AddPasses offers the pass
 * to game cameras while a manager exists and its fog isn't closed, and Render relies on that check
 * when it dereferences the manager. Execute records all the work in a command list and then hands
 * it to the device. In that list the manager draws a mask, the mask is shrunk and blurred, and the
 * blend material puts it over the camera's target.
 */
#include "widgets/map/war_fog_render_feature.hpp"

#include <algorithm>
#include <cstdint>
#include <string>
#include <utility>

#include "core/scene/render_utils.hpp"
#include "widgets/map/war_fog_data_mgr.hpp"

namespace Dorrik::WarFog {

using platform::CameraFrame;
using platform::CommandList;
using platform::Material;
using platform::RenderTexture;

namespace {

// Records the request in the list and returns the description that later commands refer to. Each
// texture taken here has to be in the release loop at the end of Render.
std::shared_ptr<RenderTexture> Take(CommandList& cmd, std::string name, std::int32_t width, std::int32_t height,
                                    std::int32_t depthBits, bool randomWrite = false) {
    const auto texture = std::make_shared<RenderTexture>();
    texture->Name = std::move(name);
    texture->Width = width;
    texture->Height = height;
    texture->DepthBits = depthBits;
    texture->RandomWrite = randomWrite;
    cmd.Add(platform::TakeTexture{texture});
    return texture;
}

// The shader name is read only when the material is made, so a later change of that setting
// doesn't reach a material that is already there.
Material& MadeOnce(std::unique_ptr<Material>& material, const std::string& shader) {
    if (!material) {
        material = std::make_unique<Material>();
        material->Shader = shader;
    }
    return *material;
}

}  // namespace

void WarFogRenderFeature::AddPasses(const CameraFrame& frame, std::vector<platform::RenderPass*>& passes) {
    if (frame.Camera.Kind == platform::CameraKind::Game && WarFogDataMgr::Exist() && !WarFogDataMgr::Inst()->WarFogClosed())
        passes.push_back(warFogPass.get());
}

void WarFogRenderPass::Execute(const CameraFrame& frame) {
    CommandList cmd;
    cmd.Name = k_WarFogPostProcessingTag;
    cmd.InScope(k_WarFogPostProcessingTag, [&] { Render(cmd, frame); });
    frame.Device.Run(cmd);
}

void WarFogRenderPass::Render(CommandList& cmd, const CameraFrame& frame) {
    using Ids = ShaderPropertyUtils;
    WarFogDataMgr& manager = *WarFogDataMgr::Inst();
    const WarFogEffectSetting& settings = manager.Settings();
    const RenderTexture& screen = *frame.Target;

    // The size is halved DownSample times: 1920 with 2 gives 480. The mask keeps the shift within
    // 0 to 31, and the lower limit of 1 keeps a small screen from giving a texture without width
    // or height.
    const auto reduced = [&](std::int32_t size) { return std::max(size >> (settings.DownSample & 31), 1); };
    const auto blurred = Take(cmd, "WarFogBlurred", reduced(screen.Width), reduced(screen.Height), screen.DepthBits);
    const auto halfBlurred = Take(cmd, "WarFogHalfBlurred", reduced(screen.Width), reduced(screen.Height), screen.DepthBits);
    const auto blended = Take(cmd, "WarFogBlended", screen.Width, screen.Height, screen.DepthBits, screen.RandomWrite);
    const auto mask = Take(cmd, "WarFogMask", screen.Width, screen.Height, 0, true);

    Material& blend = MadeOnce(BlendMat, settings.BlendShader);
    blend.Set(Ids::WarFogAlphaId, settings.FogAlpha);  // a fade is in the mask
    const bool hasMask = manager.Render(cmd, frame, mask);
    // Set in both cases, because the blend below also runs without a mask, and the material keeps
    // its values from one frame to the next.
    blend.Set(Ids::WarFogVisibleCountId, std::int32_t{hasMask});
    if (hasMask) {
        cmd.Copy(mask, blurred);
        Material& blur = MadeOnce(BlurMat, settings.BlurShader);
        // Each round goes to halfBlurred and back, so the result is in blurred after any number of
        // rounds, even none. With BlurSize 0.5 the sizes are 1, 1.5, 2.
        for (std::int32_t i = 0; i < settings.Iteration; ++i) {
            blur.Set(Ids::WarFogMaskBlurSizeId, settings.BlurSize * static_cast<float>(i) + 1);
            cmd.Copy(blurred, halfBlurred, &blur, 0);
            cmd.Copy(halfBlurred, blurred, &blur, 1);
        }
        blend.Set(Ids::WarFogMaskTexId, blurred);
    }
    // The blend reads the target, so it writes to a texture of its own, which is then copied back.
    cmd.Copy(frame.Target, blended, &blend, 0);
    cmd.Copy(blended, frame.Target);

    for (const auto& texture : {blurred, halfBlurred, blended, mask}) cmd.Add(platform::ReleaseTexture{texture});
}

}  // namespace Dorrik::WarFog
