/*
 * Checks how settings objects and loose values are written to the preferences or to a JSON file
 * and read back, damaged text included. The settings classes list their members for a visitor in
 * Members, and their constructors call Open, which loads. Building another object is therefore how
 * the tests read what an earlier one saved. Store is the raw view of the same preferences, used to
 * look at the written form or to plant bad values.
 */
#include "core/device/player_prefs.hpp"

#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;
using platform::Preferences;

namespace Dorrik {

namespace {

// The gap between 0 and 5 tells the two forms apart: the preferences hold a name such as Low,
// while ToJson writes the number, 5 for High.
enum class Quality : std::int32_t { Low, High = 5 };

std::string Prefixed(const std::string& key) { return "p." + key; }

}  // namespace

}  // namespace Dorrik

// A specialization has to stand in a namespace that encloses platform, so Dorrik is closed here
// and opened again. It must also come before the first use that needs it.
template <>
struct platform::EnumInfo<Dorrik::Quality> : platform::PlainEnumInfo<Dorrik::Quality> {};

namespace Dorrik {

namespace {

class Settings : public PlayerPrefs<Settings> {
public:
    std::string Name = "initial";
    std::int32_t Number = 1;
    std::int64_t Long = 2;
    std::uint8_t Byte = 3;
    std::int16_t Short = 4;
    float Float = 5;
    double Double = 6;
    bool Flag = true;
    ::Dorrik::Quality Quality = ::Dorrik::Quality::High;
    std::vector<int> List{7};
    // Open belongs in the body, after the member initializers have run. Any earlier, the loaded
    // values would be overwritten by the initial ones.
    Settings() : PlayerPrefs(Prefixed) { Open(); }
    static void Members(auto& self, auto&& v) {
        v("Name", self.Name), v("Number", self.Number), v("Long", self.Long), v("Byte", self.Byte), v("Short", self.Short);
        v("Float", self.Float), v("Double", self.Double), v("Flag", self.Flag), v("Quality", self.Quality), v("List", self.List);
        // A temporary can be written to JSON but not loaded into. It gets no key in the store and
        // simply follows Number, giving 2 after a reset.
        v("Computed", self.Number * 2);
    }
};

class FileSettings : public SingleJsonPersistentFile<FileSettings> {
public:
    std::string Name = "initial";
    std::vector<int> List{7};
    int Session = 1;
    FileSettings() : SingleJsonPersistentFile("settings.json") { Open(); }
    static void Members(auto& self, auto&& v) {
        // JsonIgnored keeps Session out of the file, and a reset passes over it too.
        v("Name", self.Name), v("List", self.List), v("Session", self.Session, platform::JsonIgnored{});
    }
};

// Its key function fails for one property.
class Failing : public PlayerPrefs<Failing> {
public:
    std::int32_t Bad = 1, Good = 2;
    Failing()
        : PlayerPrefs(
              [](const std::string& key) { return key == "Bad" ? throw platform::InvalidOperationError("no key") : key; }) {
        Open();
    }
    static void Members(auto& self, auto&& v) { v("Bad", self.Bad), v("Good", self.Good); }
};

}  // namespace

class PlayerPrefsTest : public GameTest {
protected:
    Preferences& Store = Preferences::Current();
};

TEST_F(PlayerPrefsTest, EveryTypeHasItsStoredForm) {
    PlayerPrefsWithKeyWrapper prefs;
    prefs.SetBool("bool", true);
    EXPECT_EQ(Store.GetInt("bool"), 1);
    // A stored 2 reads as false, so the check is not simply for a number other than zero.
    Store.SetInt("bool", 2);
    EXPECT_FALSE(prefs.GetBool("bool"));
    EXPECT_TRUE(prefs.GetBool("absent", true));

    prefs.SetLong("long", -5);
    EXPECT_EQ(Store.GetString("long"), "-5");
    EXPECT_EQ(prefs.GetLong("long", 7), -5);
    // Text that is no number gives the caller's default without a log line; otherwise the first
    // count of lines below would be two.
    Store.SetString("long", "abc");
    EXPECT_EQ(prefs.GetLong("long", 7), 7);

    prefs.SetDouble("double", 1.0);
    EXPECT_EQ(Store.GetString("double"), "AAAAAAAA8D8=");
    EXPECT_EQ(prefs.GetDouble("double", 3), 1.0);
    EXPECT_EQ(prefs.GetDouble("absent", 3), 3.0);
    // Neither text yields a double, so the default comes back and one line is logged. TakeLines
    // empties the log, which lets the count start afresh on the second pass.
    for (const char* bad : {"AAAA", "?"}) {
        Store.SetString("double", bad);
        EXPECT_EQ(prefs.GetDouble("double", 3), 3.0);
        EXPECT_EQ(TakeLines().size(), 1u);
    }

    prefs.SetJson("json", std::vector{1, 2});
    EXPECT_EQ(Store.GetString("json"), "[1,2]");
    EXPECT_EQ(prefs.GetJson("json", std::vector{0}), (std::vector{1, 2}));
    EXPECT_EQ(prefs.GetJson("absent", std::vector{0}), std::vector{0});
    EXPECT_TRUE(TakeLines().empty());
    // JSON that breaks off is logged once and gives the default, while the absent key above gave
    // it silently.
    Store.SetString("json", "[1,");
    EXPECT_EQ(prefs.GetJson("json", std::vector{0}), std::vector{0});
    EXPECT_EQ(TakeLines().size(), 1u);
}

TEST_F(PlayerPrefsTest, KnowTheirKeys) {
    Store.SetInt("foreign", 1);
    PlayerPrefsWithKeyWrapper prefs(Prefixed);
    prefs.SetInt("x", 1);
    EXPECT_EQ(Store.GetInt("p.x"), 1);
    // The list of keys is stored under a wrapped key itself but holds the bare names: x, not p.x.
    EXPECT_EQ(Store.GetString("p.AllKeys"), R"(["x"])");

    // Only a change of the keys writes them again.
    Store.SetString("p.AllKeys", "untouched");
    prefs.SetInt("x", 2);
    prefs.DeleteKey("never written");
    EXPECT_EQ(Store.GetString("p.AllKeys"), "untouched");
    prefs.SetFloat("y", 1);
    EXPECT_EQ(Store.GetString("p.AllKeys"), R"(["x","y"])");
    prefs.DeleteKey("y");
    EXPECT_EQ(Store.GetString("p.AllKeys"), R"(["x"])");

    // A new object knows x only from the stored list, and DeleteAll removes what that list names.
    // This is why foreign survives.
    PlayerPrefsWithKeyWrapper later(Prefixed);
    EXPECT_TRUE(later.HasKey("x"));
    later.DeleteAll();
    EXPECT_FALSE(Store.HasKey("p.x"));
    EXPECT_EQ(Store.GetString("p.AllKeys"), "[]");
    EXPECT_TRUE(Store.HasKey("foreign"));
}

TEST_F(PlayerPrefsTest, SettingsAreStoredByProperty) {
    Settings settings;
    settings.Name = "钱", settings.Number = -1, settings.Long = INT64_MIN, settings.Byte = 200, settings.Short = -300;
    settings.Float = 0.5f, settings.Double = 0.1, settings.Flag = false, settings.Quality = Quality::Low, settings.List = {1, 2};
    settings.Save(true);
    EXPECT_EQ(Store.GetInt("p.Byte"), 200);
    EXPECT_EQ(Store.GetString("p.Quality"), "Low");
    EXPECT_FALSE(Store.HasKey("p.Computed"));

    Settings loaded;
    EXPECT_EQ(platform::ToJson(loaded), platform::ToJson(settings));
    // A reset changes the object alone; the saved name is still in the store afterwards.
    loaded.ResetToInitialValues();
    EXPECT_EQ(platform::ToJson(loaded),
              R"({"Name":"initial","Number":1,"Long":2,"Byte":3,"Short":4,"Float":5.0,"Double":6.0,"Flag":true,)"
              R"("Quality":5,"List":[7],"Computed":2})");
    EXPECT_EQ(Store.GetString("p.Name"), "钱");
}

TEST_F(PlayerPrefsTest, WhatCannotBeReadLeavesTheOtherSettingsAlone) {
    // The name of an enum value must match in case: low leaves High standing without a log line.
    // The broken list becomes empty instead of going back to its initial 7, and is logged.
    Store.SetString("p.Quality", "low");
    Store.SetString("p.List", "{");
    Store.SetInt("p.Number", 9);
    const Settings settings;
    EXPECT_EQ(settings.Quality, Quality::High);
    EXPECT_TRUE(settings.List.empty());
    EXPECT_EQ(settings.Number, 9);
    EXPECT_EQ(settings.Name, "initial");
    EXPECT_EQ(TakeLines().size(), 1u);  // of the list alone
}

TEST_F(PlayerPrefsTest, AFailingPropertyIsNamed) {
    Failing failing;
    EXPECT_THAT(TakeTexts(), ElementsAre("Load Error Bad", HasSubstr("no key")));
    // The failure of Bad is logged and does not end the walk through the members, so Good is still
    // written.
    failing.Save(false);
    EXPECT_THAT(TakeTexts(), ElementsAre("Save Error Bad", HasSubstr("no key")));
    EXPECT_EQ(Store.GetInt("Good"), 2);
}

TEST_F(PlayerPrefsTest, SettingsAreKeptInAFile) {
    const TemporaryFolder folder;
    Device->DataFolder = folder.Path();
    const std::string path = folder / "settings.json";

    FileSettings settings;
    EXPECT_FALSE(platform::FileExists(path));
    settings.Name = "new", settings.List = {}, settings.Session = 2;
    settings.Save();
    EXPECT_EQ(platform::ReadFile(path), "{\n  \"Name\": \"new\",\n  \"List\": []\n}");
    EXPECT_EQ(FileSettings().Name, "new");
    settings.ResetToInitialValues();
    EXPECT_EQ(settings.List, std::vector{7});
    EXPECT_EQ(settings.Session, 2);

    settings.Name = "a\xE9";  // a letter cut in two must not cost the other settings
    settings.List = {2};
    settings.Save();
    EXPECT_EQ(FileSettings().Name, "a\uFFFD");
    EXPECT_EQ(FileSettings().List, std::vector{2});

    // A member missing from the file keeps its initial value, and an unknown one is passed over.
    platform::ReplaceFile(path, R"({"List": [1], "Unknown": 1})");
    EXPECT_EQ(FileSettings().Name, "initial");
    EXPECT_EQ(FileSettings().List, std::vector{1});

    // Loading is all or nothing: in the first text Name is valid, yet the bad List puts it back to
    // initial as well.
    for (const char* bad : {R"({"Name": "half", "List": 5})", "{", ""}) {
        platform::ReplaceFile(path, bad);
        const FileSettings reset;
        EXPECT_EQ(reset.Name, "initial");
        EXPECT_EQ(reset.List, std::vector{7});
        EXPECT_EQ(TakeLines().size(), 1u);
    }
}

TEST_F(PlayerPrefsTest, TheFacadeUsesTheWholeStore) {
    Store.SetInt("number", 3);
    DorrikPlayerPrefs::SetString("text", "a");
    EXPECT_EQ(DorrikPlayerPrefs::GetInt("number", 0), 3);
    EXPECT_EQ(DorrikPlayerPrefs::GetString("absent", "b"), "b");
    DorrikPlayerPrefs::DeleteAll();
    EXPECT_FALSE(DorrikPlayerPrefs::HasKey("text"));
    EXPECT_FALSE(Store.HasKey("number"));
}

}  // namespace Dorrik
