// What the client asks of Android itself. On other devices every operation does nothing or gives the fixed answer named here.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/device/java.hpp"

namespace Dorrik {

class Android {
public:
    static constexpr std::int32_t ButtonPositive = -1;
    static constexpr std::int32_t ButtonNegative = -2;
    static constexpr std::int32_t ButtonNeutral = -3;

    // None away from Android.
    static std::optional<std::string> GetWifiSSID();
    // An entry of the application's manifest; none where there is no such key.
    static std::optional<std::string> GetMetaData(const std::string& key);
    static std::string GetLanguage();  // "en" away from Android
    static std::string GetCountry();   // "US" away from Android
    // The id of the device's time zone. Away from Android this is a JavaError.
    static std::string GetCurrentTimeZone();

    // A dialog of the device. The delegate gets the id of the chosen button, on the device's own thread; a dialog that was
    // cancelled reports ButtonPositive. An empty or absent `negative` leaves out the second button.
    static void ShowDialog(const std::string& title, const std::string& message, const std::string& positive,
                           const std::optional<std::string>& negative, bool cancelable,
                           std::function<void(std::int32_t)> dialogDelegate);
    static void ShowToast(const std::string& text);
    // The application's page in the device's settings. Away from Android this is a JavaError.
    static void OpenSettings();
};

// The application's own key-value store on Android. Away from it every operation is a JavaError.
class AndroidPrefs {
public:
    // The Java editor: the caller puts its values and commits them.
    static platform::JavaRef Edit();
    static bool HasKey(const std::string& key);
    static std::optional<std::string> GetString(const std::string& key, const std::optional<std::string>& defaultValue);
    static std::int32_t GetInt(const std::string& key, std::int32_t defaultValue);
    static std::int64_t GetLong(const std::string& key, std::int64_t defaultValue);
    static float GetFloat(const std::string& key, float defaultValue);
    static bool GetBool(const std::string& key, bool defaultValue);
};

class AndroidNotchTool {
public:
    static bool IsNotchScreen();
};

// The same for the other kind of phone, for which this client is not built: nothing happens.
class IOSNativeAlert {
public:
    enum class ButtonStyle : std::int32_t { Default, Cancel, Destructive };
    enum class AlertStyle : std::int32_t { Sheet, Alert };
    struct AlertButton {
        std::string Title;
        std::function<void()> Callback;
        ButtonStyle Style;
    };
    using Buttons = std::vector<AlertButton>;

    static void ShowAlertMessage(const std::string& title, const std::string& message) {
        ShowAlertMessage(title, message, OkButton());
    }
    static void ShowSheetMessage(const std::string& title, const std::string& message) {
        ShowSheetMessage(title, message, OkButton());
    }
    static void ShowAlertMessage(const std::string& title, const std::string& message, const Buttons& buttons) {
        CallNativeAlertMessage(AlertStyle::Alert, title, message, buttons);
    }
    static void ShowSheetMessage(const std::string& title, const std::string& message, const Buttons& buttons) {
        CallNativeAlertMessage(AlertStyle::Sheet, title, message, buttons);
    }
    static void CallNativeAlertMessage(AlertStyle, const std::string&, const std::string&, const Buttons&) {}
    static void ShowToast(const std::string&, bool) {}
    static std::optional<std::string> GetCurrentTimeZone() { return std::nullopt; }

private:
    static Buttons OkButton() { return {{"Ok", {}, ButtonStyle::Default}}; }
};

}  // namespace Dorrik
