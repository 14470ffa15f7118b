// A dialog of the phone itself, for when the game has no pages yet. Away from phones nothing is shown.
#pragma once

#include <functional>
#include <string>

namespace Dorrik {

class NativeAlert {
public:
    using Action = std::function<void()>;

    // Both return at once. The pressed button's action, which may be empty, runs on the main thread.
    static void Show(const std::string& title, const std::string& msg, const std::string& button, Action action);
    static void Show(const std::string& title, const std::string& msg, const std::string& positive, Action positiveAction,
                     const std::string& negative, Action negativeAction);
};

}  // namespace Dorrik
