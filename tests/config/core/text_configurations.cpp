// The configurations that are read from JSON texts, and their collection.
#include "config/core/app_cfg.hpp"
#include "config/core/audio_config_data.hpp"
#include "config/core/cfg_data_collection.hpp"
#include "config/core/game_analysis_cfg_data.hpp"
#include "platform/basics/random.hpp"
#include "platform/data/json.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

using platform::IndexOutOfRangeError;
using platform::KeyNotFoundError;
using platform::NullReferenceError;
using platform::Vec2;
using platform::Vec4;

// Loads one text into a fresh AppCfg before each test. The tests rely on its gaps: MusterScales is
// absent, BulletScales is empty, and several terrains and formations have no entry.
class AppCfgTest : public Test {
protected:
    AppCfg Config;
    void SetUp() override {
        Config.LoadConfig(R"({
            "DefaultViewAngle": 45.5, "IgnoreViewRange": true, "WhiteBoundaryHideCamTilt": 3, "Unknown": [],
            "CameraTiltArgs": {"1": ["10,1", "20, 3,9"], "常规1号场景": ["5.5,-2"]}, "ArrowScales": "0.5,2",
            "BombScales": [1, 2, 3], "BulletScales": [], "TroopRuntimeLodPercentage": [0.5, 0.2, 0.05],
            "BfCameraFarPlane": {"新手场景": [100]}, "BfCameraNearPlane": {"天梯场景": [1]},
            "BfCameraMoveRange": {"新手场景": [1, 2, 3, 4], "天梯场景": [1]},
            "ChipViewScale": {"营": [1], "团": [2, 2.5]}, "HudScreenOffset": {"0": [7], "1101": [8, 9]}})");
    }
};

TEST_F(AppCfgTest, TakesItsPropertiesFromTheFile) {
    EXPECT_EQ(Config.DefaultViewAngle, 45.5f);
    EXPECT_TRUE(Config.IgnoreViewRange);
    EXPECT_EQ(Config.WhiteBoundaryHideCamTilt, 3);
    EXPECT_EQ(Config.ArrowScalesVec, (Vec2{0.5f, 2}));
    EXPECT_EQ(Config.MusterScales, std::nullopt);

    // A second load changes just what its text names: the angle stays 45.5 and the earlier
    // ArrowScales still satisfies the load. What it does name is replaced whole, so 新手场景 loses its
    // tilts.
    Config.LoadConfig(R"({"BombScales": [4], "CameraTiltArgs": {}})");
    EXPECT_EQ(Config.DefaultViewAngle, 45.5f);
    EXPECT_THAT(*Config.BombScales, ElementsAre(4));
    EXPECT_THROW(Config.GetCameraTiltArgs(TerrainName::新手场景), KeyNotFoundError);
}

TEST_F(AppCfgTest, RefusesATextWithoutTheTwoPairSettings) {
    // A fresh AppCfg is loaded on each call, because settings kept from an earlier load would hide
    // that one is missing.
    const auto load = [](std::optional<std::string> text) { return [=] { AppCfg().LoadConfig(text); }; };
    EXPECT_THROW(load(std::nullopt)(), platform::JsonError);
    EXPECT_THROW(load("[]")(), platform::JsonError);
    EXPECT_THROW(load(R"({"CameraTiltArgs": {}})")(), NullReferenceError);
    EXPECT_THROW(load(R"({"ArrowScales": "1,2"})")(), NullReferenceError);
    // Two numbers are needed: "1" has no second part to read, and the "x" in the next case is not
    // a number.
    EXPECT_THROW(load(R"({"CameraTiltArgs": {}, "ArrowScales": "1"})")(), IndexOutOfRangeError);
    EXPECT_THROW(load(R"({"CameraTiltArgs": {}, "ArrowScales": "1,x"})")(), platform::FormatError);
}

TEST_F(AppCfgTest, KeepsTiltsInsideTheirLists) {
    // Tilts outside the list are moved to its nearest end: in [1, 2, 3], -1 takes the first scale
    // and 9 the last.
    for (const auto& [tilt, scale] : {std::pair(-1, 1.0f), {0, 1.0f}, {1, 2.0f}, {9, 3.0f}})
        EXPECT_EQ(Config.GetBombScale(tilt), scale);
    // An empty list has no end to move to, which gives an index error; a list absent from the text
    // gives a null error instead.
    EXPECT_THROW(Config.GetBulletScale(0), IndexOutOfRangeError);
    EXPECT_THROW(Config.GetMusterScale(0), NullReferenceError);

    // 加强团 uses the entry 团, where tilt 5 is moved to the last value, 2.5.
    EXPECT_EQ(Config.GetChipViewScale(5, TroopFormation::加强团), 2.5f);
    EXPECT_EQ(Config.GetChipViewScale(5, TroopFormation{77}), 1);
    EXPECT_THROW(Config.GetChipViewScale(0, TroopFormation::军), KeyNotFoundError);
    EXPECT_EQ(Config.GetHudScreenOffset(1101, 1), 9);
    // 1102 has no entry and takes that of "0", whose single value 7 also answers for index 1.
    EXPECT_EQ(Config.GetHudScreenOffset(1102, 1), 7);
}

TEST_F(AppCfgTest, KnowsTheCameraOfEachTerrain) {
    EXPECT_THAT(Config.GetCameraTiltArgs(TerrainName::常规1号场景), ElementsAre(Vec2{5.5f, -2}));
    // A terrain without its own entry uses that of 新手场景, here the two tilts under the key "1". If
    // that is missing too, the lookup throws, as the near planes show.
    EXPECT_EQ(Config.CameraTiltArgsCount(TerrainName::天梯场景), 2);
    EXPECT_EQ(Config.GetCameraTiltCfg(8, TerrainName::新手场景), (platform::Vec3{20, 3, 0}));
    // The distance is measured to the second number of each tilt, 1 and 3. The angle 2 is equally
    // far from both and the first wins; 2.1 is nearer to 3.
    EXPECT_EQ(Config.GetNearestCameraTiltIndex(2, TerrainName::新手场景), 0);
    EXPECT_EQ(Config.GetNearestCameraTiltIndex(2.1f, TerrainName::新手场景), 1);
    EXPECT_THAT(Config.BfCameraFarPlanes(TerrainName::天梯场景), ElementsAre(100));
    EXPECT_THROW(Config.BfCameraNearPlanes(TerrainName::新手场景), KeyNotFoundError);

    Vec4 range{9, 9, 9, 9};
    // Move ranges do not fall back to 新手场景, and a failed lookup still overwrites the result with
    // zeros. A caller must not expect its old value to survive.
    EXPECT_FALSE(Config.TryGetBattlefieldCameraMoveRange(TerrainName::常规1号场景, range));
    EXPECT_EQ(range, Vec4());
    EXPECT_TRUE(Config.TryGetBattlefieldCameraMoveRange(TerrainName::新手场景, range));
    EXPECT_EQ(range, (Vec4{1, 2, 3, 4}));
    EXPECT_THROW(Config.TryGetBattlefieldCameraMoveRange(TerrainName::天梯场景, range), IndexOutOfRangeError);
}

TEST_F(AppCfgTest, ShowsFewerDetailsOfSmallTroops) {
    // The level is the index of the first threshold in [0.5, 0.2, 0.05] that the share reaches, so
    // 0.5 itself is level 0. Below them all it is the list's length, 3.
    for (const auto& [share, level] : {std::pair(0.6f, 0), {0.5f, 0}, {0.3f, 1}, {0.1f, 2}, {0.01f, 3}})
        EXPECT_EQ(Config.GetTroopRuntimeLodIndex(share), level) << share;
}

TEST(AudioConfigData, TakesEntriesApart) {
    AudioConfigData config;
    // An entry is clip, volume and mixer, split at commas, with alternative clips split at "|". A
    // missing or unreadable volume becomes 0, a fourth part is ignored, and keys starting with
    // "//" are skipped.
    config.LoadConfig(R"({"all": "a|b|c,0.8,Music", "name": "x", "loud": "click,loud", "more": "click,1,Sfx,extra", "none": "",
                          "//note": "text"})");
    const auto entry = [&](const char* id) {
        const AudioClipCfgItem& clip = *config.GetConfig(id);
        return std::tuple(clip.ClipId(), clip.ClipName(), clip.Volume(), clip.MixerName());
    };
    using Text = std::optional<std::string>;
    EXPECT_EQ(entry("all"), std::tuple("all", Text("a"), 0.8f, Text("Music")));
    EXPECT_EQ(entry("name"), std::tuple("name", Text("x"), 0, Text()));
    EXPECT_EQ(entry("loud"), std::tuple("loud", Text("click"), 0, Text()));
    EXPECT_EQ(entry("more"), std::tuple("more", Text("click"), 1, Text("Sfx")));
    EXPECT_EQ(entry("none"), std::tuple("none", Text(), 0, Text()));
    EXPECT_FALSE(config.IsAudioExist("//note"));
    EXPECT_EQ(config.GetConfig("missing"), nullptr);

    std::set<Text> played;
    // ConfirmClip picks one of the alternatives at random, and ClipName then returns it. With even
    // odds, 200 draws miss one of three clips with a chance below 1e-34.
    for (int i = 0; i < 200; ++i) {
        config.GetConfig("all")->ConfirmClip();
        played.insert(config.GetConfig("all")->ClipName());
    }
    EXPECT_THAT(played, ElementsAre("a", "b", "c"));
    config.GetConfig("none")->ConfirmClip();
    EXPECT_EQ(config.GetConfig("none")->ClipName(), std::nullopt);

    EXPECT_THROW(config.LoadConfig(R"({"a": ["b"]})"), platform::JsonError);
    EXPECT_THROW(config.LoadConfig(R"({"a": null})"), NullReferenceError);
    config.LoadConfig(R"({"new": "x"})");
    // A null text is no error here: it empties the dictionary, including what the load before had
    // put in.
    config.LoadConfig(std::nullopt);
    EXPECT_TRUE(config.ConfigDict.empty());
}

class TextConfigurationsTest : public GameTest {
protected:
    // The collection and its provider are static and outlive a test. Without this, a later test
    // could get a cached configuration or call a provider lambda whose captured locals are gone.
    ~TextConfigurationsTest() override {
        CfgDataCollection::UnloadAll();
        CfgDataCollection::CfgContentProvider = nullptr;
    }
};

TEST_F(TextConfigurationsTest, GameAnalysisIsTextsWithoutTheHeadLine) {
    GameAnalysisCfgData config;
    // The headLine key is skipped before its value matters, since an array could not become a
    // text; the number 3 is kept as "3".
    config.LoadConfig(R"({"headLine": ["x"], "a": "x", "b": 3})");
    EXPECT_THAT(config.DataDic, ElementsAre(Pair("a", "x"), Pair("b", "3")));
    std::optional<std::string> value;
    EXPECT_TRUE(config.TryGetValue("b", value));
    EXPECT_EQ(value, "3");
    EXPECT_FALSE(config.TryGetValue("c", value));
    EXPECT_EQ(value, std::nullopt);

    EXPECT_THROW(config.LoadConfig(R"({"a": null})"), NullReferenceError);
    config.LoadConfig(std::nullopt);
    EXPECT_TRUE(config.DataDic.empty());
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("配置文件错误 gameAnalysis")));
}

TEST_F(TextConfigurationsTest, TheCollectionLoadsEachOnce) {
    EXPECT_THROW(CfgDataCollection::GetTextCfg<AudioConfigData>(), NullReferenceError);
    std::vector<std::string> asked;
    std::string text = "[";
    // The captures are by reference, so changing text between calls changes what the next load
    // reads.
    CfgDataCollection::CfgContentProvider = [&](const std::string& name) { return asked.push_back(name), text; };
    EXPECT_THROW(CfgDataCollection::GetTextCfg<AudioConfigData>(), platform::JsonError);
    text = R"({"a": "b"})";
    const auto first = CfgDataCollection::GetTextCfg<AudioConfigData>();
    EXPECT_TRUE(first->IsAudioExist("a"));
    EXPECT_EQ(CfgDataCollection::GetTextCfg<AudioConfigData>(), first);
    // Two requests for three calls: the failed load left nothing cached, so the next call asked
    // again, and the third got the stored object.
    EXPECT_THAT(asked, ElementsAre("audioConfig", "audioConfig"));
    CfgDataCollection::UnloadAll();
    EXPECT_NE(CfgDataCollection::GetTextCfg<AudioConfigData>(), first);

    // The provider set above serves texts; reading bytes does not use it and still throws.
    EXPECT_THROW(CfgDataCollection::ReadFileBytesContent("roads"), NullReferenceError);
}

}  // namespace Dorrik
