/*
 * Draws chosen renderers as silhouettes and blends them into the camera's picture. The feature
 * owns a single pass and hands it the target of each camera it serves. The pass then counts on
 * Configure, Execute and CleanUp in this order: textures are taken and renderers asked for, the
 * drawing is run, the textures are released. As one pass serves all these cameras, its members
 * hold the state of the latest.
 */
#include "widgets/map/outline_renderer_feature.hpp"

#include <algorithm>
#include <utility>

using platform::CameraFrame;
using platform::CameraKind;
using platform::CommandList;
using platform::RenderTexture;

namespace Dorrik {

namespace {

std::shared_ptr<RenderTexture> Named(const char* name) {
    auto texture = std::make_shared<RenderTexture>();
    texture->Name = name;
    return texture;
}

}  // namespace

OutlineRendererFeature::OutlineRendererFeature() = default;
OutlineRendererFeature::~OutlineRendererFeature() = default;

// The pass takes the materials now, so a changed one needs another Create, while Iteration is read
// at each blur.
void OutlineRendererFeature::Create() { outline2DPass = std::make_unique<OutlineRendererPass>(settings); }

void OutlineRendererFeature::AddPasses(const CameraFrame& frame, std::vector<platform::RenderPass*>& passes) {
    if (frame.Camera.Kind == CameraKind::SceneView || frame.Camera.Kind == CameraKind::Preview) return;
    outline2DPass->Setup(frame.Target);
    passes.push_back(outline2DPass.get());
}

void OutlineRendererFeature::Dispose(bool disposing) {
    if (outline2DPass) outline2DPass->Dispose();
    RenderFeature::Dispose(disposing);
}

OutlineRendererPass::OutlineRendererPass(std::shared_ptr<const OutlineRendererFeature::Settings> settings)
    : _settings(std::move(settings)),
      _blurMat(_settings->BlurMat),
      _cutMat(_settings->CutMat),
      _blendMat(_settings->BlendMat),
      _outline(Named("_OutlineRendererTex")),
      _temp(Named("_TempBuffer")),
      _temp2(Named("_TempBuffer2")) {
    NeedsDepth = NeedsColor = true;
}

void OutlineRendererPass::Configure(const CameraFrame& frame) {
    CommandList commands;
    // Each copy takes all but its name from the target. The name comes from the texture held so
    // far, which is why the constructor fills in named ones.
    for (Texture* texture : {&_outline, &_temp, &_temp2}) {
        // A new one each time: the device may still hold that of the camera before.
        auto taken = std::make_shared<RenderTexture>(*frame.Target);
        taken->Name = (*texture)->Name;
        *texture = std::move(taken);
        commands.Add(platform::TakeTexture{*texture});
    }
    frame.Device.Run(commands);
    // If there is no setter this stays 0, and Execute leaves early instead of drawing the
    // renderers of the camera before.
    _renderersLength = 0;
    if (!RenderersSetter) return;
    const std::int32_t count = RenderersSetter(_renderers);
    _renderersLength = static_cast<std::size_t>(std::clamp(count, 0, static_cast<std::int32_t>(_renderers.size())));
}

void OutlineRendererPass::Execute(const CameraFrame& frame) {
    if (_renderersLength == 0 || !_blendMat) return;
    CommandList commands;
    commands.Name = k_PassTag;
    commands.InScope(k_PassTag, [&] {
        DrawSilhouettes(frame.Device);
        if (_blurMat) Blur(commands);
        // The blend reads the picture, so it goes into _temp first and is then copied back.
        commands.Copy(_source, _temp, _blendMat.get(), 0);
        commands.Copy(_temp, _source);
    });
    frame.Device.Run(commands);
}

// Run at once, so that the other commands read finished silhouettes.
void OutlineRendererPass::DrawSilhouettes(platform::GraphicsDevice& device) const {
    CommandList commands;
    commands.Add(platform::ClearTarget{_outline, {1, 0, 0, 1}});
    for (std::size_t i = 0; i < _renderersLength; ++i)
        if (const platform::Renderer* renderer = _renderers[i].Get()) commands.Add(platform::DrawRenderer{renderer});
    device.Run(commands);
}

void OutlineRendererPass::Blur(CommandList& commands) {
    commands.Copy(_outline, _temp);
    for (std::int32_t i = 0; i < _settings->Iteration; ++i) {
        commands.Copy(_temp, _temp2, _blurMat.get(), 0);
        commands.Copy(_temp2, _temp, _blurMat.get(), 1);
        // Now _temp2 is the texture that was written last, which is the one the cut reads.
        std::swap(_temp, _temp2);
    }
    if (!_cutMat) return;
    if (_settings->Iteration <= 0) std::swap(_temp, _temp2);  // the cut reads what was copied, as after a blur
    commands.Copy(_temp2, _temp, _cutMat.get(), 0);
    commands.Copy(_temp, _outline);
}

void OutlineRendererPass::CleanUp(const CameraFrame& frame) {
    CommandList commands;
    // Blur may have swapped two of them, but together they are still those that Configure took.
    // The members keep them, since the next Configure needs their names.
    for (const Texture& texture : {_outline, _temp, _temp2}) commands.Add(platform::ReleaseTexture{texture});
    frame.Device.Run(commands);
}

void OutlineRendererPass::Dispose() {
    _blurMat = _cutMat = _blendMat = nullptr;
    RenderersSetter = nullptr;
    _renderers = {};
    _renderersLength = 0;
}

}  // namespace Dorrik
