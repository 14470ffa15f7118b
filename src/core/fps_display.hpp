// The frame rate, shown at the top of the screen.
#pragma once

#include <array>
#include <cstdint>

#include "platform/scene/scene.hpp"

namespace Dorrik {

class FPSDisplay : public platform::Component {
public:
    float FPS = 0;
    float UpdateInterval = 0.5f;  // seconds between two updates
    // For a good, a middling and a poor rate.
    std::array<platform::Color, 3> Colors{{{0, 1, 0, 1}, {1, 235.0f / 255, 4.0f / 255, 1}, {1, 0, 0, 1}}};

    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    static void Members(auto& self, auto&& v) {
        v("UpdateInterval", self.UpdateInterval);
        v("GoodColor", self.Colors[0]), v("MiddlingColor", self.Colors[1]), v("PoorColor", self.Colors[2]);
    }

private:
    void Draw();

    float _timeLeft = 0;
    float _accum = 0;  // of the rates of the frames since the last update
    std::int32_t _frames = 0;
};

}  // namespace Dorrik
