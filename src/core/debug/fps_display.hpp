// The frame rate, shown at the top of the screen.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/scene/scene.hpp"

namespace Dorrik {

class FPSDisplay : public platform::Component {
public:
    float FPS = 0;
    float UpdateInterval = 0.5f;  // seconds between two updates
    // For a good, a middling and a poor rate; the last also stands for those that are missing.
    std::vector<platform::Color> Colors{{0, 1, 0, 1}, {1, 235.0f / 255, 4.0f / 255, 1}, {1, 0, 0, 1}};

    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    static void Members(auto& self, auto&& v) { v("UpdateInterval", self.UpdateInterval), v("Colors", self.Colors); }

private:
    void Draw();

    float _timeLeft = 0;
    float _accum = 0;  // of the rates of the frames since the last update
    std::int32_t _frames = 0;
};

}  // namespace Dorrik
