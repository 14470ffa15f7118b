// The terminal in place of the screen, for the start of the game: it shows the loading page and every dialog, and its keyboard
// presses the buttons. Without a terminal a question gets the answer that goes on, and what only ends the game ends it as a
// failure.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/device/java_dialogs.hpp"
#include "startup/builtin_pages.hpp"

namespace Dorrik {

class Terminal {
public:
    // Makes the device the phone that the start of the game expects.
    Terminal();
    ~Terminal();
    Terminal(const Terminal&) = delete;

    // Whether someone can answer.
    static bool IsAttended();

    // Once a frame. The pages of the start stand below its object, which is null when the game has destroyed it.
    void Update(const platform::SceneObject* start);

private:
    using Buttons = std::vector<platform::JavaDialog::Button>;

    void ShowProgress(const BuiltinLoadingPage& page);
    void ShowQuestion(const BuiltinConfirmPage& page);
    // `goesOn` is the place of the button that goes on with the game, where there is one.
    void Ask(const std::string& text, Buttons buttons, std::optional<std::size_t> goesOn);
    void ReadKeyboard();

    std::string _progress;
    Buttons _buttons;  // that wait to be pressed
    std::string _typed;
};

}  // namespace Dorrik
