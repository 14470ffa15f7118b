#include "startup/script_env_manager.hpp"

#include "platform/basics/errors.hpp"
#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;
using platform::Value;

namespace Dorrik {

class ScriptEnvManagerTest : public GameTest {
protected:
    ScriptEnvManagerTest() { Device->ResourceFolder = Folder.Path(); }

    std::string Run(std::string_view script) { return Manager.Env()->Run(script, "chunk").at(0).ToText(); }

    const TemporaryFolder Folder;
    ScriptEnvManager& Manager = World.Create("any").Add<ScriptEnvManager>();
};

TEST_F(ScriptEnvManagerTest, IsReadyAndStays) {
    EXPECT_THAT(TakeTexts(), ElementsAre("lua env ready"));
    World.LoadScene("Next");
    EXPECT_EQ(World.Find("ScriptEnvManager"), &Manager.Owner());
    const auto old = Manager.Env();
    EXPECT_EQ(Manager.Env(), old);
    Manager.Unload();
    EXPECT_NE(Manager.Env(), old);
    EXPECT_THAT(TakeTexts(), IsEmpty());
}

TEST_F(ScriptEnvManagerTest, ReadsModulesFromTheResources) {
    platform::ReplaceFile(Folder / "both", "return 'root'", false);
    platform::ReplaceFile(Folder / "lua/both", "return 'lua'", false);
    platform::ReplaceFile(Folder / "lua/a.b", "return 'a.b'", false);
    EXPECT_EQ(Run("return require('both') .. require('a.b')"), "roota.b");
    const TemporaryFolder outside;
    platform::ReplaceFile(outside / "secret", "return 'secret'", false);
    const std::string way = outside.Path().substr(outside.Path().rfind('/') + 1) + "/secret";
    for (const std::string& name : {std::string("missing"), "../" + way, "../../" + way, outside / "secret"}) {
        EXPECT_THROW(Run("return require('" + name + "')"), platform::LuaError) << name;
        EXPECT_EQ(TakeTexts().back(), name + "文件不存在!");
    }
}

TEST_F(ScriptEnvManagerTest, TicksOnceASecond) {
    Run("setmetatable({}, {__gc = function() collected = true end}) collectgarbage('stop') return 1");
    const auto isCollectedInFramesOf = [this](double seconds) {
        for (int i = 0; i < 1000; ++i) World.Frame(seconds);
        return Run("return collected") == "True";
    };
    EXPECT_FALSE(isCollectedInFramesOf(0.001));
    EXPECT_TRUE(isCollectedInFramesOf(0.6));
}

TEST_F(ScriptEnvManagerTest, CallsBackAfterAWait) {
    int calls = 0;
    Manager.YieldAndCallback(nullptr, [&] { ++calls; });
    EXPECT_EQ(calls, 0);
    RunFrames(1);
    EXPECT_EQ(calls, 1);

    const auto twoFrames = []() -> platform::Routine {
        co_yield platform::NextFrame();
        co_yield platform::NextFrame();
    };
    Manager.YieldAndCallback(twoFrames(), [&] { ++calls; });
    RunFrames(1);
    EXPECT_EQ(calls, 1);
    RunFrames(1);
    EXPECT_EQ(calls, 2);
}

TEST_F(ScriptEnvManagerTest, ScriptsCanWait) {
    Manager.Env()->Define("seconds", [](const platform::ValueList& arguments) {
        return platform::ValueList{platform::Seconds(static_cast<float>(*arguments.at(0).ToDouble()))};
    });
    Run("YieldAndCallback(nil, function() frame = true end) YieldAndCallback(seconds(1), function() second = true end) return 1");
    RunFrames(1);
    EXPECT_EQ(Run("return tostring(frame) .. tostring(second)"), "truenil");
    World.Frame(1);
    EXPECT_EQ(Run("return second"), "True");
    EXPECT_THROW(Run("YieldAndCallback(1, function() end)"), platform::LuaError);
    EXPECT_THROW(Run("YieldAndCallback(nil)"), platform::LuaError);

    Run("YieldAndCallback(nil, function() error('late') end) return 1");
    TakeLines();
    RunFrames(1);
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("chunk:1: late")));
}

}  // namespace Dorrik
