/*
 * Scripts the answers to the alert builder's calls so that they collect titles, texts and buttons
 * in one shared JavaDialog, which showing hands over. Only one dialog can be under construction at
 * a time.
 */
#include "platform/device/java_dialogs.hpp"

namespace platform {

void ShowDialogsOf(ScriptedJava& java, std::function<void(JavaDialog dialog)> show) {
    constexpr std::int32_t positive = -1, negative = -2;
    const std::string builder = "android.app.AlertDialog$Builder";
    // Shared, because the handlers outlive this function.
    const auto dialog = std::make_shared<JavaDialog>();
    const auto keepsText = [dialog](std::string JavaDialog::*text) {
        return [dialog, text](Java::Arguments arguments) {
            (*dialog).*text = arguments[0].ToText();
            return Value();
        };
    };
    const auto addsButton = [dialog](std::int32_t id) {
        return [dialog, id](Java::Arguments arguments) {
            // Each button keeps its own listener, so it can be pressed after the dialog was handed
            // over.
            dialog->Buttons.push_back({arguments[0].ToText(), [listener = arguments[1], id] {
                                           ScriptedJava::Invoke(listener, "onClick", {Value(), id});
                                       }});
            return Value();
        };
    };
    java.Answer(builder + ".setTitle", keepsText(&JavaDialog::Title));
    java.Answer(builder + ".setMessage", keepsText(&JavaDialog::Message));
    java.Answer(builder + ".setPositiveButton", addsButton(positive));
    java.Answer(builder + ".setNegativeButton", addsButton(negative));
    // The unscripted create() returns an object named after its call, hence this member name.
    java.Answer(builder + ".create().show", [dialog, show = std::move(show)](auto) {
        // Leaves an empty dialog behind, or the next one would inherit these buttons.
        show(std::exchange(*dialog, {}));
        return Value();
    });
}

}  // namespace platform
