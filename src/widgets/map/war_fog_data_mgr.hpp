// Who sees what on the battle map: circles of sight, and the mask that the fog is drawn with.
//
//     WarFogDataMgr::Inst()->RegisterDataProvider([](std::span<platform::Vec4> viewers) { ...; return count; }, 2000);
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "core/services/singletons.hpp"
#include "platform/basics/geometry.hpp"
#include "platform/rendering/passes.hpp"
#include "platform/scene/tween.hpp"

namespace Dorrik::WarFog {

struct WarFogEffectSetting {
    std::string BlurShader, BlendShader;
    float FogAlpha = 0.6f;        // at rest
    std::int32_t DownSample = 4;  // the mask is blurred at the size of the screen shifted right by so many bits
    std::int32_t Iteration = 2;   // of the blur
    float BlurSize = 1;           // by how much the radius of the blur grows with each iteration
    float FadeTime = 1;           // in seconds

    static void Members(auto& self, auto&& v) {
        v("BlurShader", self.BlurShader), v("BlendShader", self.BlendShader), v("FogAlpha", self.FogAlpha);
        v("DownSample", self.DownSample), v("Iteration", self.Iteration), v("BlurSize", self.BlurSize);
        v("FadeTime", self.FadeTime);
    }
};

// Asks for the viewers, drops those whose circle lies inside another one, and publishes the rest. That takes up to five frames
// after the one that asks; until then the previous ones hold.
class WarFogDataMgr : public ComponentSingleton<WarFogDataMgr> {
public:
    // Its place on the ground in x and z, its height in y, the radius of its sight in w.
    using Viewer = platform::Vec4;
    // Writes viewers from the first place on and returns how many.
    using DataProvider = std::function<std::int32_t(std::span<Viewer>)>;

    // Why the fog is off: one bit each.
    static constexpr std::int32_t WarFogClosedFlag_Camera = 1;  // faded out
    static constexpr std::int32_t WarFogClosedFlag_Spectator = 2;
    static constexpr std::int32_t WarFogClosedFlag_Debug = 4;

    static constexpr std::int32_t MaxRequireDataFrameInterval = 5;
    static constexpr std::int32_t BatchDataCount = 500;  // viewers looked at in one frame

    WarFogEffectSetting m_Settings;
    std::shared_ptr<platform::ComputeProgram> cShader;  // has the kernel "WarFogMain"
    float CurrentAlpha = 0;
    platform::Vec2 MapSize;

    const WarFogEffectSetting& Settings() const { return m_Settings; }
    void SetMapSize(platform::Vec2 mapSize) { MapSize = mapSize; }

    // Begins anew with this one.
    void RegisterDataProvider(DataProvider provider, std::int32_t maxDataCount);
    // Those that see something, with the largest circle first.
    std::span<const Viewer> Viewers() const { return {_viewerData.data(), std::size_t(ValidDataCountForBuffer)}; }

    bool WarFogClosed() const { return _warFogClosedFlag > 0; }
    void ModifyWarFogClosedFlag(std::int32_t flag, bool isAdd);
    // To full darkness, which then closes the fog, and back. A running fade is first taken to its end.
    void FadeOut();
    void FadeIn();

    // Records the making of the camera's mask. False when there is none: nobody sees anything, or the device can't compute.
    bool Render(platform::CommandList& cmd, const platform::CameraFrame& frame,
                const std::shared_ptr<platform::RenderTexture>& maskResult);

    void Construct() override;
    void Release() override;
    void EachFrameLate() override;
    static void Members(auto& self, auto&& v) { v("m_Settings", self.m_Settings), v("cShader", self.cShader); }

private:
    void Fetch(std::int32_t frame);
    // Downwards, both included.
    void Cull(std::int32_t from, std::int32_t to);
    void Publish();
    void Fade(float from, float to, std::int32_t closedFlag);
    void CompleteFade();

    std::int32_t _warFogClosedFlag = 0;
    std::shared_ptr<platform::Sequence> fadeTweener;

    std::array<Viewer, 1024> _viewerData{};
    std::int32_t ValidDataCountForBuffer = 0;

    // The cycle that runs.
    DataProvider RequireDataFunc;
    std::vector<Viewer> _requireData;
    std::int32_t _lastRequireDataFrame = 0;
    std::int32_t currentRequireDataInterval = 0;  // frames that it culls in
    std::int32_t processIndex = 0;                // the next to look at
    std::int32_t validDataCount = 0;              // survivors so far
    std::int32_t requiredDataCount = 0;
};

}  // namespace Dorrik::WarFog
