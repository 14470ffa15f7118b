// Alert dialogs of a scripted Java side: whoever stands in for the device's screen gets each as plain data.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "platform/device/java_scripted.hpp"

namespace platform {

struct JavaDialog {
    struct Button {
        std::string Text;
        std::function<void()> Press;
    };
    std::string Title;
    std::string Message;
    std::vector<Button> Buttons;  // the positive one first
};

void ShowDialogsOf(ScriptedJava& java, std::function<void(JavaDialog dialog)> show);

}  // namespace platform
