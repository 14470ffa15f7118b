// Makes the test's device an Android phone and holds the dialogs that the phone would show.
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "platform/device/device.hpp"
#include "platform/device/java_dialogs.hpp"

class PhoneDialogs {
public:
    PhoneDialogs() {
        platform::Device::Current().Kind = platform::DeviceKind::Android;
        platform::Java::Use(_java);
        platform::ShowDialogsOf(*_java, [this](platform::JavaDialog dialog) {
            _shown = dialog.Title + ": " + dialog.Message;
            for (const auto& button : dialog.Buttons) _shown += " [" + button.Text + "]";
            _latest = std::move(dialog);
        });
    }
    ~PhoneDialogs() { platform::Java::Use(nullptr); }
    PhoneDialogs(const PhoneDialogs&) = delete;

    // What was shown since the last call: "Title: message [positive] [negative]".
    std::string Take() { return std::exchange(_shown, {}); }
    // On the latest dialog: 0 is the positive button, 1 the negative one.
    void Press(std::size_t button) { _latest.Buttons.at(button).Press(); }

private:
    std::shared_ptr<platform::ScriptedJava> _java = std::make_shared<platform::ScriptedJava>();
    platform::JavaDialog _latest;
    std::string _shown;
};
