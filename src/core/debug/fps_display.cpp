/*
 * Averages the frame rate over each UpdateInterval and draws it as a label while the component is
 * enabled. EachFrame collects the rates and publishes their mean in FPS, which Draw reads when the
 * world draws.
 */
#include "core/debug/fps_display.hpp"

#include <algorithm>

#include "platform/basics/text.hpp"
#include "platform/basics/value.hpp"
#include "platform/device/device.hpp"
#include "platform/rendering/immediate_gui.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

using platform::World;

void FPSDisplay::WhenEnabled() { World::Current().Drawing.Add({this, &FPSDisplay::Draw}); }
void FPSDisplay::WhenDisabled() { World::Current().Drawing.Remove({this, &FPSDisplay::Draw}); }

void FPSDisplay::EachFrame() {
    const platform::FrameClock& clock = World::Current().Clock;
    const auto seconds = static_cast<float>(clock.DeltaTime);
    if (seconds <= 0) return;  // while time stands still, frames tell no rate
    _timeLeft -= seconds;
    // The result is a mean of rates, not frames over time: at scale 1, frames of 0.01 s and 0.04 s
    // give (100 + 25) / 2 = 62.5.
    _accum += clock.TimeScale / seconds;
    ++_frames;
    if (_timeLeft > 0) return;
    FPS = _accum / static_cast<float>(_frames);
    _timeLeft = UpdateInterval;
    _accum = 0;
    _frames = 0;
}

void FPSDisplay::Draw() {
    platform::LabelStyle style{.FontSize = 15, .Anchor = platform::LabelAnchor::UpperCenter, .Clips = false};
    const std::size_t rating = FPS < 10 ? 2 : FPS < 28 ? 1 : 0;
    // A rate of 5 has rating 2; with only two colours it takes index 1.
    if (!Colors.empty()) style.Color = Colors[std::min(rating, Colors.size() - 1)];
    const float middle = static_cast<float>(platform::Device::Current().Screen.Width) / 2;
    // The rectangle has no width, so the unclipped text is centred on the middle.
    platform::ImmediateGui::Label({middle, 0, 0, 0}, platform::Format("{0:F2}", {FPS}), style);
}

static const platform::RegisterComponents<FPSDisplay> registered;

}  // namespace Dorrik
