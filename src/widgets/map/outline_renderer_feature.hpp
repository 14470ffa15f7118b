// The glowing outline around selected objects.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "platform/rendering/passes.hpp"

namespace Dorrik {

class OutlineRendererPass;

class OutlineRendererFeature : public platform::RenderFeature {
public:
    struct Settings {
        std::shared_ptr<platform::Material> BlurMat;   // with two passes; without it there is neither blur nor cut
        std::shared_ptr<platform::Material> CutMat;    // may be missing
        std::shared_ptr<platform::Material> BlendMat;  // without it nothing is drawn
        std::int32_t Iteration = 2;                    // how often it is blurred
    };

    const std::shared_ptr<Settings> settings = std::make_shared<Settings>();
    std::unique_ptr<OutlineRendererPass> outline2DPass;

    OutlineRendererFeature();
    ~OutlineRendererFeature() override;

    void Create() override;
    // For all cameras but those of an editor.
    void AddPasses(const platform::CameraFrame& frame, std::vector<platform::RenderPass*>& passes) override;
    void Dispose(bool disposing) override;
};

// Draws the silhouettes into a texture of their own, blurs them, cuts out their inside, and blends the rest over the picture.
class OutlineRendererPass : public platform::RenderPass {
public:
    using Renderers = std::array<platform::Handle<platform::Renderer>, 100>;

    static constexpr const char* k_PassTag = "OutlineRendererPass";

    // Set by the game's logic: writes the renderers to outline from the first place on and returns how many. Asked for each camera.
    static inline std::function<std::int32_t(Renderers& renderers)> RenderersSetter;

    // The materials are those that the settings have now.
    explicit OutlineRendererPass(std::shared_ptr<const OutlineRendererFeature::Settings> settings);

    void Setup(std::shared_ptr<platform::RenderTexture> source) { _source = std::move(source); }
    void Configure(const platform::CameraFrame& frame) override;
    void Execute(const platform::CameraFrame& frame) override;
    void CleanUp(const platform::CameraFrame& frame) override;
    // Also empties RenderersSetter.
    void Dispose();

private:
    using Texture = std::shared_ptr<platform::RenderTexture>;

    void DrawSilhouettes(platform::GraphicsDevice& device) const;
    void Blur(platform::CommandList& commands);

    std::shared_ptr<const OutlineRendererFeature::Settings> _settings;
    std::shared_ptr<const platform::Material> _blurMat, _cutMat, _blendMat;
    Texture _source, _outline, _temp, _temp2;
    Renderers _renderers;
    std::size_t _renderersLength = 0;
};

}  // namespace Dorrik
