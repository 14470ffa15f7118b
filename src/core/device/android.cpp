/*
 * Reaches Android's Java classes through the platform's bridge: device facts, dialogs, toasts, the
 * settings page, shared preferences and the notch query. Java objects needed repeatedly are
 * bundled in structs that Fetched builds at first use and keeps, and work on views goes through
 * OnUiThread. Off Android, some calls return a fallback or do nothing, while those that go
 * straight to AndroidJava or Fetched throw a JavaError, so a new method has to choose one of the
 * two.
 */
#include "core/device/android.hpp"

#include "platform/basics/errors.hpp"
#include "platform/device/device.hpp"

namespace Dorrik {

using platform::Device;
using platform::Java;
using platform::JavaRef;
using platform::Value;

namespace {

Java& AndroidJava() {
    if (!Device::Current().IsAndroid()) throw platform::JavaError("This works on Android only.");
    return Java::Current();
}

// Java objects that are fetched once, at the first use, and kept. A new bridge starts afresh.
template <class T>
const T& Fetched() {
    // Both statics exist once for each T, so every bundle is built and renewed independently of
    // the others.
    static const Java* from = nullptr;
    static std::optional<T> kept;
    Java& java = AndroidJava();
    if (from != &java || !kept) {
        // Comes before the assignment to from: if the constructor throws, kept is left empty and
        // the next call tries again. Rebuilding destroys the old bundle, so a reference from
        // Fetched must not be held across a change of bridge.
        kept.emplace(java);
        from = &java;
    }
    return *kept;
}

struct Application {
    JavaRef PackageManager, CurrentActivity, Context, WifiManager;
    std::string PackageName;
    JavaRef MetaData;  // null when the manifest has none

    // The order matters, as later lookups use earlier results: the context comes from the
    // activity, and the package name from the context.
    explicit Application(Java& java) {
        PackageManager = java.Class("android.content.pm.PackageManager");
        CurrentActivity = java.CurrentActivity();
        Context = java.CallForObject(CurrentActivity, "getApplicationContext");
        WifiManager = java.CallForObject(Context, "getSystemService", {"wifi"});
        const JavaRef manager = java.CallForObject(CurrentActivity, "getPackageManager");
        PackageName = java.Call(Context, "getPackageName").ToText();
        // Android fills in metaData only when this flag is passed to getApplicationInfo; without
        // it the field would be null even for a manifest that has entries.
        const Value withMetaData = java.Field(PackageManager, "GET_META_DATA");
        const JavaRef info = java.CallForObject(manager, "getApplicationInfo", {PackageName, withMetaData});
        MetaData = java.Field(info, "metaData").TryGet<platform::JavaObject>();
    }
};

struct SharedPreferences {
    JavaRef Default;
    explicit SharedPreferences(Java& java)
        : Default(java.CallForObject(java.Class("android.preference.PreferenceManager"), "getDefaultSharedPreferences",
                                     {java.CurrentActivity()})) {}
};

struct NotchTools {
    JavaRef Window, FullScreenTools;
    explicit NotchTools(Java& java)
        : Window(java.CallForObject(java.CurrentActivity(), "getWindow")),
          FullScreenTools(java.CallForObject(java.Class("NotchTools"), "getFullScreenTools")) {}
};

std::string FromLocale(const char* method) {
    Java& java = AndroidJava();
    return java.Call(java.CallForObject(java.Class("java.util.Locale"), "getDefault"), method).ToText();
}

// When called from another thread, runOnUiThread only queues the work and returns, so work must
// own what it uses and capture no locals of its caller by reference. The bridge is looked up again
// when the work runs.
void OnUiThread(std::function<void(Java&)> work) {
    Java& java = AndroidJava();
    java.Call(java.CurrentActivity(), "runOnUiThread",
              {java.Implement("java.lang.Runnable", [work = std::move(work)](auto, auto) {
                  work(Java::Current());
                  return Value();
              })});
}

// Wraps each argument in a Value, in the order of the Java method's parameters. There is no
// fallback off Android, where Fetched throws, so this holds for the AndroidPrefs methods too.
template <class... A>
Value FromPreferences(const char* method, const A&... arguments) {
    return Java::Current().Call(Fetched<SharedPreferences>().Default, method, {Value(arguments)...});
}

}  // namespace

std::optional<std::string> Android::GetWifiSSID() {
    if (!Device::Current().IsAndroid()) return std::nullopt;
    Java& java = Java::Current();
    // Android puts a readable network name in double quotes, and nothing in this method strips
    // them.
    return Java::AsText(java.Call(java.CallForObject(Fetched<Application>().WifiManager, "getConnectionInfo"), "getSSID"));
}

std::optional<std::string> Android::GetMetaData(const std::string& key) {
    // The platform check has to stay first, because Fetched throws elsewhere. A bundle's getString
    // gives null for a missing key and also for an entry that isn't a string, such as a number in
    // the manifest.
    if (!Device::Current().IsAndroid() || !Fetched<Application>().MetaData) return std::nullopt;
    return Java::AsText(Java::Current().Call(Fetched<Application>().MetaData, "getString", {key}));
}

std::string Android::GetLanguage() { return Device::Current().IsAndroid() ? FromLocale("getLanguage") : "en"; }
std::string Android::GetCountry() { return Device::Current().IsAndroid() ? FromLocale("getCountry") : "US"; }

std::string Android::GetCurrentTimeZone() {
    Java& java = AndroidJava();
    // The ID is a zone name such as "Europe/Berlin", not an offset.
    return java.Call(java.CallForObject(java.Class("java.util.TimeZone"), "getDefault"), "getID").ToText();
}

void Android::ShowDialog(const std::string& title, const std::string& message, const std::string& positive,
                         const std::optional<std::string>& negative, bool cancelable,
                         std::function<void(std::int32_t)> dialogDelegate) {
    if (!Device::Current().IsAndroid()) return;
    // Copies every parameter, since the dialog may be built after ShowDialog has returned.
    OnUiThread([=](Java& java) {
        // Makes a new listener for each button. The reference capture is fine as clicked is used
        // only within this work, but the listener outlives it and therefore holds its own copy of
        // the delegate.
        const auto clicked = [&] {
            return java.Implement("android.content.DialogInterface$OnClickListener", [=](auto, Java::Arguments arguments) {
                // The second argument of onClick is the button: -1 for the positive one, -2 for
                // the negative one. The delegate runs on the UI thread.
                if (dialogDelegate) dialogDelegate(Java::As<std::int32_t>(arguments[1]));
                return Value();
            });
        };
        const JavaRef builder = java.New("android.app.AlertDialog$Builder", {java.CurrentActivity()});
        java.Call(builder, "setTitle", {title});
        java.Call(builder, "setMessage", {message});
        java.Call(builder, "setPositiveButton", {positive, clicked()});
        java.Call(builder, "setCancelable", {cancelable});
        // Without a text the dialog has just the positive button.
        if (negative && !negative->empty()) java.Call(builder, "setNegativeButton", {*negative, clicked()});
        if (cancelable) {
            const auto cancelled = java.Implement("android.content.DialogInterface$OnCancelListener", [=](auto, auto) {
                if (dialogDelegate) dialogDelegate(ButtonPositive);
                return Value();
            });
            java.Call(builder, "setOnCancelListener", {cancelled});
        }
        java.Call(java.CallForObject(builder, "create"), "show");
    });
}

void Android::ShowToast(const std::string& text) {
    if (!Device::Current().IsAndroid()) return;
    const JavaRef toasts = Java::Current().Class("android.widget.Toast");
    // The class and the context are fetched on the calling thread and copied into the work, which
    // may run later.
    OnUiThread([toasts, text, context = Fetched<Application>().Context](Java& java) {
        const JavaRef javaText = java.New("java.lang.String", {text});
        const JavaRef toast = java.CallForObject(toasts, "makeText", {context, javaText, java.Field(toasts, "LENGTH_SHORT")});
        java.Call(toast, "show");
    });
}

void Android::OpenSettings() {
    constexpr std::int32_t inNewTask = 0x10000000;
    Java& java = AndroidJava();
    const JavaRef activity = java.CurrentActivity();
    const Value packageName = java.Call(activity, "getPackageName");
    // Builds a URI of the form "package:com.example.game", without a fragment, which tells the
    // settings page whose details to show.
    const JavaRef uri = java.CallForObject(java.Class("android.net.Uri"), "fromParts", {"package", packageName, nullptr});
    const JavaRef intent = java.New("android.content.Intent", {"android.settings.APPLICATION_DETAILS_SETTINGS", uri});
    java.Call(intent, "addCategory", {"android.intent.category.DEFAULT"});
    java.Call(intent, "setFlags", {inNewTask});
    java.Call(activity, "startActivity", {intent});
}

// Changes made through the returned editor take effect only once the caller calls its apply or
// commit.
JavaRef AndroidPrefs::Edit() { return FromPreferences("edit").TryGet<platform::JavaObject>(); }
bool AndroidPrefs::HasKey(const std::string& key) { return Java::As<bool>(FromPreferences("contains", key)); }
std::optional<std::string> AndroidPrefs::GetString(const std::string& key, const std::optional<std::string>& defaultValue) {
    return Java::AsText(FromPreferences("getString", key, defaultValue));
}
// The getter has to match the type that was stored: getInt on a key saved as a long makes Java
// throw a ClassCastException instead of returning the default.
std::int32_t AndroidPrefs::GetInt(const std::string& key, std::int32_t defaultValue) {
    return Java::As<std::int32_t>(FromPreferences("getInt", key, defaultValue));
}
std::int64_t AndroidPrefs::GetLong(const std::string& key, std::int64_t defaultValue) {
    return Java::As<std::int64_t>(FromPreferences("getLong", key, defaultValue));
}
float AndroidPrefs::GetFloat(const std::string& key, float defaultValue) {
    return Java::As<float>(FromPreferences("getFloat", key, defaultValue));
}
bool AndroidPrefs::GetBool(const std::string& key, bool defaultValue) {
    return Java::As<bool>(FromPreferences("getBoolean", key, defaultValue));
}

bool AndroidNotchTool::IsNotchScreen() {
    if (!Device::Current().IsAndroid()) return false;
    // The check above has to come first, as Fetched would throw off Android instead of answering
    // false.
    const NotchTools& tools = Fetched<NotchTools>();
    return Java::As<bool>(Java::Current().Call(tools.FullScreenTools, "isNotchScreen", {tools.Window}));
}

}  // namespace Dorrik
