/*
 * Turns a provider's viewers into a short list of sight circles and feeds it to the compute kernel
 * that makes the fog mask. EachFrameLate runs the cycle: Fetch asks and sorts, Cull drops covered
 * circles over one or more frames, Publish replaces the list that Viewers and Render use. Sorting
 * by radius ties these steps together, as Cull relies on it. Apart from that, fades move
 * CurrentAlpha, and a finished fade-out sets a bit that closes the fog.
 */
#include "widgets/map/war_fog_data_mgr.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/scene/render_utils.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik::WarFog {

namespace {

void SortBySight(std::span<platform::Vec4> viewers) { std::ranges::sort(viewers, std::ranges::greater(), &platform::Vec4::w); }

// Whether all that the one sees is seen by the other too.
bool LiesInside(const platform::Vec4& inner, const platform::Vec4& outer) {
    // Height plays no part. Squaring loses the sign of the difference, so the outer radius must
    // not be the smaller one, which the sorting ensures. With radii 3 and 10, a circle 5 away is
    // inside (25 <= 49), one 8 away isn't (64 > 49).
    const float x = inner.x - outer.x, z = inner.z - outer.z, radius = inner.w - outer.w;
    return x * x + z * z <= radius * radius;
}

}  // namespace

void WarFogDataMgr::Construct() { CurrentAlpha = m_Settings.FogAlpha; }

void WarFogDataMgr::Release() {
    if (fadeTweener) fadeTweener->Kill();
    fadeTweener = nullptr;  // each holds the other
    RequireDataFunc = nullptr;
}

void WarFogDataMgr::RegisterDataProvider(DataProvider provider, std::int32_t maxDataCount) {
    RequireDataFunc = std::move(provider);
    _requireData.assign(std::size_t(std::max(maxDataCount, 0)), {});
    // With both at 0 the next frame fetches, whatever was left of the old cycle. The published
    // viewers stay until the new one is through.
    _lastRequireDataFrame = currentRequireDataInterval = 0;
    processIndex = validDataCount = requiredDataCount = 0;
}

void WarFogDataMgr::EachFrameLate() {
    if (!RequireDataFunc) return;
    const std::int32_t frame = platform::World::Current().Clock.FrameCount;
    // With 1200 viewers the interval is 2: if they are fetched in frame 10, frame 11 culls 1199
    // down to 700, frame 12 culls the rest and publishes, and frame 13 fetches again.
    const std::int32_t lastFrame = _lastRequireDataFrame + currentRequireDataInterval;
    if (frame > lastFrame) Fetch(frame);
    else if (frame < lastFrame) Cull(processIndex, std::max(processIndex - BatchDataCount + 1, 0));
    else {
        Cull(processIndex, 0);
        Publish();
    }
}

void WarFogDataMgr::Fetch(std::int32_t frame) {
    const std::int32_t capacity = static_cast<std::int32_t>(_requireData.size());
    // The provider gets the vector with the values of the last cycle still in it, so it has to
    // write each viewer in full. A count beyond the capacity is cut down to it.
    requiredDataCount = std::clamp(RequireDataFunc(_requireData), 0, capacity);
    const auto fetched = std::span(_requireData).first(std::size_t(requiredDataCount));
    for (Viewer& viewer : fetched)
        if (std::isnan(viewer.w)) viewer.w = 0;  // has no place in any order
    SortBySight(fetched);
    // Stays 0 without viewers; Cull then stops at its check against requiredDataCount.
    processIndex = std::max(requiredDataCount - 1, 0);
    validDataCount = 0;
    _lastRequireDataFrame = frame;
    currentRequireDataInterval = std::clamp(requiredDataCount / BatchDataCount, 1, MaxRequireDataFrameInterval);
}

void WarFogDataMgr::Cull(std::int32_t from, std::int32_t to) {
    // The smallest circles come first, so that those they are compared with still have their radius.
    for (std::int32_t i = from; i >= to && i < requiredDataCount; --i, --processIndex) {
        // Compared only with the circles before it, so of several equal ones the first remains.
        Viewer& viewer = _requireData[std::size_t(i)];
        bool survives = true;
        // In pieces that have no way out inside, so that the processor takes several at once.
        for (std::int32_t j = 0; j < i && survives; j += 64) {
            const Viewer self = viewer;
            int inside = 0;
            for (std::int32_t k = j; k < std::min(j + 64, i); ++k) inside |= LiesInside(self, _requireData[std::size_t(k)]);
            survives = inside == 0;
        }
        if (survives) ++validDataCount;
        else viewer.w = 0;
    }
}

void WarFogDataMgr::Publish() {
    // Dropped viewers have radius 0 by now and move behind the survivors. If more than 1024
    // survive, the largest are kept.
    SortBySight(std::span(_requireData).first(std::size_t(requiredDataCount)));
    ValidDataCountForBuffer = std::min(validDataCount, static_cast<std::int32_t>(_viewerData.size()));
    const auto rest = std::copy_n(_requireData.begin(), ValidDataCountForBuffer, _viewerData.begin());
    std::fill(rest, _viewerData.end(), Viewer{});
}

// The reasons are independent: with camera and debug set the flag is 5, and removing the camera's
// leaves 4, so the fog stays closed. A flag of 0 changes nothing, which FadeIn uses.
void WarFogDataMgr::ModifyWarFogClosedFlag(std::int32_t flag, bool isAdd) {
    if (isAdd) _warFogClosedFlag |= flag;
    else _warFogClosedFlag &= ~flag;
}

void WarFogDataMgr::FadeOut() {
    if (WarFogClosed()) return;
    CompleteFade();
    Fade(m_Settings.FogAlpha, 1, WarFogClosedFlag_Camera);
}

void WarFogDataMgr::FadeIn() {
    CompleteFade();  // may close the fog
    // Must follow CompleteFade: a fade-out brought to its end sets this very bit, and the fog
    // would stay closed.
    ModifyWarFogClosedFlag(WarFogClosedFlag_Camera, false);
    Fade(1, m_Settings.FogAlpha, 0);
}

void WarFogDataMgr::Fade(float from, float to, std::int32_t closedFlag) {
    auto fade =
        platform::TweenTo<float>([from] { return from; }, [this](float alpha) { CurrentAlpha = alpha; }, to, m_Settings.FadeTime);
    fade.Target = this;
    fadeTweener = platform::Sequence::Play({std::move(fade)}, [this, closedFlag] {
        fadeTweener = nullptr;
        ModifyWarFogClosedFlag(closedFlag, true);
    });
}

void WarFogDataMgr::CompleteFade() {
    // The local copy keeps the sequence alive while its own callback empties fadeTweener.
    if (const auto fade = fadeTweener) fade->Complete();
}

bool WarFogDataMgr::Render(platform::CommandList& cmd, const platform::CameraFrame& frame,
                           const std::shared_ptr<platform::RenderTexture>& maskResult) {
    const std::int32_t kernel = cShader ? cShader->FindKernel("WarFogMain") : -1;
    // A missing program counts as a missing kernel. This comes before any value is set, so a
    // refusal leaves the program as it was.
    if (kernel < 0 || !frame.Device.HasCompute() || Viewers().empty()) return false;

    using Ids = ShaderPropertyUtils;
    const platform::Camera& camera = frame.Camera;
    const std::int32_t width = maskResult->Width, height = maskResult->Height;
    auto& values = cShader->Values;
    values[Ids::ReversedZId] = frame.Device.HasReversedDepth();
    values[Ids::WarFogViewerDataId] = std::vector(Viewers().begin(), Viewers().end());
    values[Ids::WarFogVisibleCountId] = ValidDataCountForBuffer;
    values[Ids::MapWidthId] = MapSize.x;
    values[Ids::MapHeightId] = MapSize.y;
    values[Ids::CameraFarPlaneId] = camera.FarClipPlane;
    values[Ids::CameraNearPlaneId] = camera.NearClipPlane;
    values[Ids::Camera2worldMatrixId] = platform::Matrix4{} * camera.Owner().Transform().LocalToWorld();
    values[Ids::TanFovId] = camera.Projection().m[1][1];
    values[Ids::WarFogAlphaId] = CurrentAlpha;
    values[Ids::WarFogTextureWidthId] = static_cast<float>(width);
    values[Ids::WarFogTextureHeightId] = static_cast<float>(height);
    values[Ids::WarFogResultId] = maskResult;
    // The kernel works on squares of 8 pixels.
    if (width >= 8 && height >= 8) cmd.Run(*cShader, kernel, width / 8, height / 8);
    return true;
}

static const platform::RegisterComponents<WarFogDataMgr> registered;

}  // namespace Dorrik::WarFog
