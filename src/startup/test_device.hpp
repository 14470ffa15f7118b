// Marks the installations of testers. Such a device says so across its screen, and to the state server.
#pragma once

#include "platform/scene/scene.hpp"

namespace Dorrik {

class TestDevice : public platform::Component {
public:
    // The stored number, which must be 1, or the file in the data folder that makes a test device.
    static constexpr const char* Marker = "test.test";

    static inline bool IsTestDevice = false;
    static inline bool HideTestDeviceShown = false;

    // Called once, before the first scene is loaded.
    static void Init();
    // Looks for a marker. It never takes the mark back.
    static void Check();

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void Draw();
};

}  // namespace Dorrik
