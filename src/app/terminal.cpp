/*
 * Stands in for the phone's screen and its Java side while the game starts. Dialogs from Java and
 * the confirm page both become a list of buttons in Ask, which prints them and then either keeps
 * them for the keyboard or decides at once. Update drives this once a frame: while buttons wait,
 * it only reads keys, and no further page is asked. The device must be in use before a Terminal is
 * made.
 */
#include "app/terminal.hpp"

#include <poll.h>
#include <unistd.h>

#include <cmath>
#include <utility>

#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/ui.hpp"

namespace Dorrik {

using platform::Console;
using platform::Device;
using platform::Value;
using platform::World;

namespace {

// Searches depth first, an object before its children. An inactive object hides everything below
// it, so a page counts only if all its parents up to the given object are active.
template <class T>
const T* FindShown(const platform::SceneObject* object) {
    if (!object || !object->IsActive()) return nullptr;
    if (const T* here = object->Get<T>()) return here;
    for (const auto& child : object->Children())
        if (const T* below = FindShown<T>(child.get())) return below;
    return nullptr;
}

}  // namespace

Terminal::Terminal() {
    Device::Current().Kind = platform::DeviceKind::Android;
    const auto java = std::make_shared<platform::ScriptedJava>();
    const std::string locale = "java.util.Locale.getDefault()";
    java->Answer("activity.getPackageManager().getApplicationInfo().metaData", Value());
    java->Answer(locale + ".getLanguage", Device::Current().Language);
    java->Answer(locale + ".getCountry", "US");
    // A function, so the time zone is looked up at each question, whereas the language above is
    // fixed here.
    java->Answer("java.util.TimeZone.getDefault().getID", [](auto) { return Value(Device::Current().TimeZoneId()); });
    java->Answer("NotchTools.getFullScreenTools().isNotchScreen", false);
    // These dialogs name no button that goes on, so without a terminal each of them ends the game
    // with exit code 1. The callback holds this object, which is why the destructor takes the Java
    // object out of use.
    platform::ShowDialogsOf(*java, [this](platform::JavaDialog dialog) {
        Ask(dialog.Title + ": " + dialog.Message, std::move(dialog.Buttons), std::nullopt);
    });
    platform::Java::Use(java);
}

Terminal::~Terminal() { platform::Java::Use(nullptr); }

bool Terminal::IsAttended() { return isatty(STDIN_FILENO); }

void Terminal::Update(const platform::SceneObject* start) {
    if (const auto* page = FindShown<BuiltinLoadingPage>(start)) ShowProgress(*page);
    // Waiting buttons come first; otherwise the same confirm page would be printed again in every
    // frame until someone answers.
    if (!_buttons.empty()) ReadKeyboard();
    else if (const auto* page = FindShown<BuiltinConfirmPage>(start)) ShowQuestion(*page);
}

void Terminal::ShowProgress(const BuiltinLoadingPage& page) {
    if (!page.LoadingText || !page.ProgressBar) return;
    // The right anchor of the bar is the share that is done: 0.57 gives 5 marks and 5 spaces.
    const auto tenths = static_cast<std::size_t>(std::floor(page.ProgressBar->AnchorMax().x * 10));
    const std::string line = "[" + std::string(tenths, '#') + std::string(10 - tenths, ' ') + "] " + page.LoadingText->Text();
    // Stores the new line and compares it with the one before, so a bar that stands still prints
    // nothing.
    if (line != std::exchange(_progress, line)) Console::Info(line);
}

void Terminal::ShowQuestion(const BuiltinConfirmPage& page) {
    Buttons buttons;
    std::optional<std::size_t> goesOn;
    const auto add = [&](const platform::Handle<platform::Button>& button, const platform::Handle<platform::Label>& text) {
        // Hidden buttons get no number. If only OK and the centre button are shown, they are 1 and
        // 2.
        if (!button->Owner().ActiveSelf()) return;
        // Taken before the button is added, so the size is the place it is about to get.
        if (page.GoesOn == button) goesOn = buttons.size();
        // Holds its own copy of the handle, because the press may come many frames after this call
        // has returned.
        buttons.push_back({text->Text(), [button] { platform::Ui::Current().Click(button->Owner()); }});
    };
    add(page.CancelButton, page.CancelButtonText);
    add(page.OkButton, page.OKButtonText);
    add(page.CenterButton, page.CenterButtonText);
    Ask(page.TitleText->Text() + ": " + page.ContentText->Text(), std::move(buttons), goesOn);
}

// With a terminal the buttons wait for ReadKeyboard. Without one the press happens inside this
// call, or the world quits with 1.
void Terminal::Ask(const std::string& text, Buttons buttons, std::optional<std::size_t> goesOn) {
    std::string line = text;
    for (std::size_t i = 0; i < buttons.size(); ++i) line += "  [" + std::to_string(i + 1) + "] " + buttons[i].Text;
    Console::Info(line);
    if (IsAttended()) _buttons = std::move(buttons);
    else if (goesOn) buttons[*goesOn].Press();
    else World::Current().Quit(1);
}

void Terminal::ReadKeyboard() {
    pollfd keyboard{STDIN_FILENO, POLLIN, 0};
    char key;
    // A timeout of 0 keeps the frame from waiting. What was typed of an unfinished line stays in
    // _typed for later frames.
    while (poll(&keyboard, 1, 0) > 0 && read(STDIN_FILENO, &key, 1) == 1) {
        if (key != '\n') {
            _typed += key;
            continue;
        }
        // Text that is no number counts as 0 and is passed over like any number without a button;
        // the question stays open.
        const auto number = platform::ParseInteger<std::size_t>(std::exchange(_typed, {})).value_or(0);
        if (number < 1 || number > _buttons.size()) continue;
        // The list is emptied before the press, so that a dialog opened by it can leave its own
        // buttons. Returning here keeps further typed lines for that next question.
        return std::exchange(_buttons, {})[number - 1].Press();
    }
}

}  // namespace Dorrik
