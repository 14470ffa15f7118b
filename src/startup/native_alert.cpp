/*
 * Shows a dialog through the Android or iOS bridge, chosen by the kind of the current device; on
 * other kinds both branches are passed over. Android answers with a button number that the lambdas
 * here turn into an action, while iOS gets each action together with its button.
 */
#include "startup/native_alert.hpp"

#include "core/device/android.hpp"
#include "platform/basics/main_thread.hpp"
#include "platform/device/device.hpp"

namespace Dorrik {

namespace {

using platform::DeviceKind;

// Calling an empty std::function would throw, so an empty action ends here.
void RunOnMainThread(const NativeAlert::Action& action) {
    if (action) platform::MainThread::Run(action);
}

DeviceKind Kind() { return platform::Device::Current().Kind; }

}  // namespace

void NativeAlert::Show(const std::string& title, const std::string& msg, const std::string& button, Action action) {
    if (Kind() == DeviceKind::Android) {
        // There is one button, so its number is ignored. The action is captured by value because
        // the answer comes after this call has returned.
        Android::ShowDialog(title, msg, button, std::nullopt, false, [action](std::int32_t) { RunOnMainThread(action); });
    } else if (Kind() == DeviceKind::Ios) {
        IOSNativeAlert::ShowAlertMessage(title, msg, {{button, action, IOSNativeAlert::ButtonStyle::Default}});
    }
}

void NativeAlert::Show(const std::string& title, const std::string& msg, const std::string& positive, Action positiveAction,
                       const std::string& negative, Action negativeAction) {
    if (Kind() == DeviceKind::Android) {
        Android::ShowDialog(title, msg, positive, negative, false, [positiveAction, negativeAction](std::int32_t button) {
            // A number that matches neither button runs nothing.
            if (button == Android::ButtonPositive) RunOnMainThread(positiveAction);
            if (button == Android::ButtonNegative) RunOnMainThread(negativeAction);
        });
    } else if (Kind() == DeviceKind::Ios) {
        constexpr auto style = IOSNativeAlert::ButtonStyle::Default;
        IOSNativeAlert::ShowAlertMessage(title, msg, {{positive, positiveAction, style}, {negative, negativeAction, style}});
    }
}

}  // namespace Dorrik
