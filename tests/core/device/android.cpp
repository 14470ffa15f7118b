#include "core/device/android.hpp"

#include "platform/basics/errors.hpp"
#include "platform/device/java_scripted.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

using platform::Java;
using platform::ScriptedJava;
using platform::Value;

class AndroidTest : public GameTest {
protected:
    AndroidTest() {
        Device->Kind = platform::DeviceKind::Android;
        Java::Use(Bridge);
    }
    ~AndroidTest() override { Java::Use(nullptr); }
    std::shared_ptr<ScriptedJava> Bridge = std::make_shared<ScriptedJava>();
};

TEST_F(AndroidTest, ReadsTheManifest) {
    Bridge->Answer("activity.getApplicationContext().getPackageName", "com.example");
    Bridge->Answer("android.content.pm.PackageManager.GET_META_DATA", 128);
    const std::string metaData = "activity.getPackageManager().getApplicationInfo().metaData";
    Bridge->Answer(metaData + ".getString",
                   [](Java::Arguments arguments) { return arguments[0] == Value("Known") ? Value("x") : Value(); });
    EXPECT_EQ(Android::GetMetaData("Known"), "x");
    EXPECT_THAT(Bridge->TakeCalls(),
                ElementsAre("activity.getApplicationContext()", "activity.getApplicationContext().getSystemService(wifi)",
                            "activity.getPackageManager()", "activity.getApplicationContext().getPackageName()",
                            "activity.getPackageManager().getApplicationInfo(com.example, 128)", metaData + ".getString(Known)"));
    EXPECT_EQ(Android::GetMetaData("Unknown"), std::nullopt);

    const auto other = std::make_shared<ScriptedJava>();
    other->Answer(metaData, Value());
    Java::Use(other);
    EXPECT_EQ(Android::GetMetaData("Known"), std::nullopt);
}

TEST_F(AndroidTest, ShowsADialog) {
    std::vector<Value> listeners;
    const auto keep = [&](Java::Arguments arguments) {
        listeners.push_back(arguments.back());
        return Value();
    };
    const std::string builder = "android.app.AlertDialog$Builder";
    for (const char* method : {".setPositiveButton", ".setNegativeButton", ".setOnCancelListener"})
        Bridge->Answer(builder + method, keep);
    std::vector<int> chosen;
    Android::ShowDialog("Title", "Message", "Yes", "No", true, [&](int button) { chosen.push_back(button); });
    EXPECT_THAT(Bridge->TakeCalls(),
                ElementsAre("activity.runOnUiThread(java.lang.Runnable)", "new " + builder + "(activity)",
                            builder + ".setTitle(Title)", builder + ".setMessage(Message)",
                            builder + ".setPositiveButton(Yes, android.content.DialogInterface$OnClickListener)",
                            builder + ".setCancelable(True)",
                            builder + ".setNegativeButton(No, android.content.DialogInterface$OnClickListener)",
                            builder + ".setOnCancelListener(android.content.DialogInterface$OnCancelListener)",
                            builder + ".create()", builder + ".create().show()"));
    ScriptedJava::Invoke(listeners.at(0), "onClick", {Value(), -1});
    ScriptedJava::Invoke(listeners.at(1), "onClick", {Value(), -2});
    ScriptedJava::Invoke(listeners.at(2), "onCancel", {Value()});
    EXPECT_THAT(chosen, ElementsAre(-1, -2, -1));

    Android::ShowDialog("Title", "Message", "Yes", "", false, {});
    EXPECT_THAT(Bridge->TakeCalls(), Not(Contains(AnyOf(HasSubstr("setNegativeButton"), HasSubstr("setOnCancelListener")))));
}

TEST_F(AndroidTest, ToastsAndSettings) {
    Android::ShowToast("Hello");
    EXPECT_THAT(Bridge->TakeCalls(), Contains("android.widget.Toast.makeText(activity.getApplicationContext(), java.lang.String, "
                                              "android.widget.Toast.LENGTH_SHORT)"));
    Bridge->Answer("activity.getPackageName", "com.example");
    Android::OpenSettings();
    EXPECT_THAT(
        Bridge->TakeCalls(),
        ElementsAre("activity.getPackageName()", "android.net.Uri.fromParts(package, com.example, null)",
                    "new android.content.Intent(android.settings.APPLICATION_DETAILS_SETTINGS, android.net.Uri.fromParts())",
                    "android.content.Intent.addCategory(android.intent.category.DEFAULT)",
                    "android.content.Intent.setFlags(268435456)", "activity.startActivity(android.content.Intent)"));
}

TEST_F(AndroidTest, ReadsTheDevice) {
    Bridge->Answer("java.util.TimeZone.getDefault().getID", "Asia/Shanghai");
    Bridge->Answer("java.util.Locale.getDefault().getLanguage", "zh");
    Bridge->Answer("NotchTools.getFullScreenTools().isNotchScreen", true);
    const std::string preferences = "android.preference.PreferenceManager.getDefaultSharedPreferences()";
    Bridge->Answer(preferences + ".getInt", [](Java::Arguments arguments) { return arguments[1]; });
    EXPECT_EQ(Android::GetCurrentTimeZone(), "Asia/Shanghai");
    EXPECT_EQ(Android::GetLanguage(), "zh");
    EXPECT_TRUE(AndroidNotchTool::IsNotchScreen());
    EXPECT_EQ(AndroidPrefs::GetInt("Count", 5), 5);
}

TEST_F(AndroidTest, ElsewhereJavaIsNotTouched) {
    Device->Kind = platform::DeviceKind::Desktop;
    EXPECT_EQ(Android::GetLanguage(), "en");
    EXPECT_EQ(Android::GetCountry(), "US");
    EXPECT_EQ(Android::GetMetaData("Known"), std::nullopt);
    EXPECT_EQ(Android::GetWifiSSID(), std::nullopt);
    EXPECT_FALSE(AndroidNotchTool::IsNotchScreen());
    Android::ShowToast("x");
    EXPECT_THROW(Android::GetCurrentTimeZone(), platform::JavaError);
    EXPECT_THROW(Android::OpenSettings(), platform::JavaError);
    EXPECT_TRUE(Bridge->TakeCalls().empty());
}

}  // namespace Dorrik
