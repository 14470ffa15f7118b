// An on-screen keyboard that a test types on.
#pragma once

#include "platform/device/screen_keyboard.hpp"

// Plays the device's on-screen keyboard from plain fields: a test sets Typed, Now or Marked as the
// player would, and the code under test sees them through the overrides. Device registers a
// factory that makes one keyboard per request and keeps the newest in Latest.
class ScriptedKeyboard : public platform::ScreenKeyboard {
public:
    std::string Typed;
    Status Now = Status::Visible;
    std::optional<Range> Marked;
    bool Active = true;
    platform::ScreenKeyboardRequest Request;

    std::string Text() const override { return Typed; }
    void SetText(std::string text) override { Typed = std::move(text); }
    Status CurrentStatus() const override { return Now; }
    std::optional<Range> Selection() const override { return Marked; }
    bool IsActive() const override { return Active; }
    void SetActive(bool active) override { Active = active; }

    // While it lives, the device opens this kind, and the latest one is here.
    struct Device {
        std::shared_ptr<ScriptedKeyboard> Latest;
        Device() {
            platform::ScreenKeyboard::Use([this](const platform::ScreenKeyboardRequest& request) {
                Latest = std::make_shared<ScriptedKeyboard>();
                Latest->Typed = request.Text;
                Latest->Request = request;
                return Latest;
            });
        }
        // The factory holds this, so it must not stay registered once the device is gone.
        ~Device() { platform::ScreenKeyboard::Use(nullptr); }
        Device(const Device&) = delete;
    };
};
