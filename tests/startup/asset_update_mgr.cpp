/*
 * Runs the asset update from its start to its end against a server that can publish, fail and
 * recover. ScriptedStep stands where the game's dialogs would be: it notes what it is asked and
 * gives prepared answers, so a whole run can be compared as one list of calls. Within a test each
 * Start is another launch of the game, and the folders and preferences carry over from one to the
 * next. Most tests publish some content, break something, start, and then look at the text that
 * loads and the version recorded as installed.
 */
#include "startup/asset_update_mgr.hpp"

#include <map>

#include "platform/device/files.hpp"
#include "platform/device/preferences.hpp"
#include "support/content_test.hpp"

using namespace testing;
using platform::Task;

namespace Dorrik {

namespace {

// Writes down what it is asked, and answers as told or else yes.
struct ScriptedStep : IAssetUpdateStep {
    // An entry is the call followed by its detail, such as "manifest 2024-06-01-0".
    // DownloadProgress leaves no entry, since its number of calls isn't fixed.
    std::vector<std::string> Calls;
    // The key is the call without its detail, including a trailing space where there is one:
    // "installed ", "may upgrade ".
    std::map<std::string, std::vector<bool>> Answers;  // by operation, the last one first
    // Lets a test repair or change the server between a failure and the next try.
    std::function<void()> BeforeRetry = [] {};
    bool Done = false;
    bool Dies = false;  // at the next start, as if that took the game down

    Task<bool> Answer(const char* call, const std::string& detail = {}) {
        Calls.push_back(call + detail);
        std::vector<bool>& answers = Answers[call];
        // Read before it is removed. With no answer left it is yes, so a single {false} refuses
        // once and later questions are agreed to.
        const bool answer = answers.empty() || answers.back();
        if (!answers.empty()) answers.pop_back();
        co_return answer;
    }
    Task<bool> Failed(const char* call) {
        // Comes before the answer, because the update may try again as soon as it has that.
        BeforeRetry();
        return Answer(call);
    }

    Task<bool> PackageInitSuccess() override {
        // The exchange clears the flag, so only one start hangs. It waits for a task that nothing
        // completes and gets no further, like a process that was ended.
        if (std::exchange(Dies, false)) co_await platform::TaskSource<>().Task();
        // Throws if the content has no "Text", and does so before "start" is noted. A version that
        // can't start therefore leaves no entry in Calls.
        DefaultAssetUpdateStep::LoadAsset<platform::Asset>("Text");  // the start needs it
        co_return co_await Answer("start");
    }
    void CheckVersionState() override { Calls.push_back("check"); }
    // The answer is dropped, since a mandatory upgrade leaves no choice.
    Task<> VersionMandatoryUpdate(std::string url) override { co_await Answer("must upgrade ", url); }
    Task<bool> VersionOptionalUpdate(std::string url) override { return Answer("may upgrade ", url); }
    Task<bool> ConnectGatewayFailed(std::exception_ptr) override { return Failed("check failed"); }
    Task<bool> UpdatePackageVersionFailed(std::string) override { return Failed("version failed"); }
    void UpdatePackageManifest(std::string version) override { Calls.push_back("manifest " + version); }
    Task<bool> UpdatePackageManifestFailed(std::string) override { return Failed("manifest failed"); }
    Task<bool> AssetDownloadPrompt(std::int64_t) override { return Answer("download?"); }
    Task<bool> DownloadAssetFilesFailed(std::string) override { return Failed("download failed"); }
    void DownloadProgress(std::int64_t bytes, std::int64_t total, double speed) override {
        EXPECT_LE(bytes, total);
        // The upper bound catches a division by a time of nearly zero, and a speed that isn't a
        // number fails both comparisons.
        EXPECT_TRUE(speed >= 0 && speed < 1e12) << speed;
    }
    Task<> UpdatePackageManifestSuccess(std::string oldVersion, std::string newVersion) override {
        // Answering no here means an exception, which is how a test brings in an error that has no
        // question of its own.
        if (!co_await Answer("installed ", newVersion + " over " + oldVersion)) throw platform::FileError("unreadable");
    }
    Task<> PreprocessClearPackage() override { co_await Answer("unload"); }
    Task<> PostprocessClearPackage() override { co_await Answer("unloaded"); }
    void AssetUpdateDone() override { Done = true; }
};

// Collects the addresses that are opened, in place of leaving for a store.
struct PhoneWithStore : platform::Device {
    std::vector<std::string> Opened;
    void OpenUrl(const std::string& url) override { Opened.push_back(url); }
};

// Versions are compared by the time in their names. The built-in one lies in the middle, so that a
// server can offer older or newer content.
const std::string older = "2024-04-01-0", builtIn = "2024-05-01-0", newer = "2024-06-01-0";

}  // namespace

class AssetUpdateMgrTest : public ContentTest {
protected:
    using Calls = std::vector<std::string>;

    // Every test begins with an application that brings its own content.
    AssetUpdateMgrTest() { BuildIn(builtIn, {Asset("Text", "built in")}); }

    // One start of the game, to the end of the update or of the game. Gives what the step was asked.
    Calls Start(PlayMode mode = PlayMode::Host) {
        // Packages and PackageVersion are static and would carry over from the launch before,
        // which a real new process wouldn't see.
        platform::AssetPackages::Shutdown();
        Utils::PackageVersion = "";
        Step->Calls.clear();
        Step->Done = false;
        // Nothing here holds on to the manager after this line; the running update has to keep it
        // alive.
        std::make_shared<AssetUpdateMgr>(Step)->Start(mode);
        // A refused question quits the game and never sets Done, so both ends have to be watched.
        RunUntil([&] { return Step->Done || World.IsQuitting(); });
        return Step->Calls;
    }
    // The errors that the player's answer follows are also in the console.
    Calls StartWithErrors() {
        Calls calls = Start();
        // This also empties the console, so texts of such a start can't be examined afterwards.
        EXPECT_FALSE(TakeLines().empty());
        return calls;
    }
    static std::string Installed() { return platform::Preferences::Current().GetString("LocalPackageVersion"); }
    static std::string Text() { return std::string(DefaultAssetUpdateStep::LoadAsset<platform::Asset>("Text")->Bytes); }

    std::shared_ptr<ScriptedStep> Step = std::make_shared<ScriptedStep>();
};

TEST_F(AssetUpdateMgrTest, NothingNew) {
    Publish(builtIn, {Asset("Text", "built in")});
    // With equal versions there is neither a download question nor an "installed" call.
    EXPECT_THAT(Start(), ElementsAre("start", "check", "manifest " + builtIn));
    EXPECT_EQ(Text(), "built in");
    EXPECT_THAT(TakeTexts(), Contains("没有需要更新的文件,直接进入下载完成状态!"));
}

TEST_F(AssetUpdateMgrTest, InstallsNewerContent) {
    Publish(newer, {Asset("Text", "newer"), {"Extra", {{"Extra", "Assets/Extra.txt", "extra", {"extra"}}}}});
    // The tags are added to a list that already has "mainAsset", and the list keeps the
    // repetition, as the log text below shows. The files are still counted once: two of them.
    Utils::AddExtraDownloadTags({"mainAsset", "extra"});
    EXPECT_THAT(Start(), ElementsAre("start", "check", "manifest " + newer, "download?",
                                     "installed " + newer + " over " + builtIn, "unload", "unloaded"));
    EXPECT_THAT(TakeTexts(), IsSupersetOf(Calls{R"(DownloadTags:["mainAsset","mainAsset","extra"])", "发现2个文件需要下载!",
                                                "远端资源版本构建时间晚于本地资源版本构建时间,更新,使用远端资源版本:" + newer}));
    EXPECT_EQ(Text(), "newer");
    EXPECT_EQ(Installed(), newer);

    // From then on it serves, whatever the server has.
    Server.Misbehave(".version", {.Status = 404});
    // Without an answer about the version, the installed one is used and nothing is asked.
    EXPECT_THAT(Start(), ElementsAre("start", "check", "manifest " + newer));
    EXPECT_EQ(Text(), "newer");
    Server.Behave();
    // Older content on the server doesn't replace newer content on the device.
    Publish(older, {Asset("Text", "older")});
    EXPECT_THAT(Start(), ElementsAre("start", "check", "manifest " + newer));
    EXPECT_EQ(Text(), "newer");
}

TEST_F(AssetUpdateMgrTest, CachedFilesAreNotAskedFor) {
    // The version is new but the file's content is the built-in one. Nothing has to be fetched, so
    // "download?" is left out, yet the version still changes and is installed.
    Publish(newer, {Asset("Text", "built in")});
    EXPECT_THAT(Start(), ElementsAre("start", "check", "manifest " + newer, "installed " + newer + " over " + builtIn, "unload",
                                     "unloaded"));
    EXPECT_EQ(Installed(), newer);
}

TEST_F(AssetUpdateMgrTest, TheStateServerMayNameTheContent) {
    Publish(newer, {Asset("Text", "newer")});
    // Published last, so the server's own version file names the older content. The state server's
    // word wins, and that file isn't even requested.
    Publish(older, {Asset("Text", "older")});
    State = R"({"assetVersion": ")" + newer + R"("})";
    Start();
    EXPECT_EQ(Text(), "newer");
    EXPECT_THAT(Server.Requests(), Not(Contains(HasSubstr(".version"))));
}

TEST_F(AssetUpdateMgrTest, OfflineTheBuiltInContentServes) {
    Publish(newer, {Asset("Text", "newer")});
    EXPECT_THAT(Start(PlayMode::Offline), ElementsAre("start", "check", "manifest " + builtIn));
    EXPECT_EQ(Text(), "built in");
    // The version check still takes place offline, but no request goes out for the package.
    EXPECT_THAT(Server.Requests(), Not(Contains(HasSubstr("DefaultPackage"))));
}

TEST_F(AssetUpdateMgrTest, AStrangeVersionServesForOneRun) {
    // "beta" has no time in it to compare. It serves, but the next start takes what the server
    // has, although that is only the built-in version.
    Publish("beta", {Asset("Text", "beta")});
    StartWithErrors();
    EXPECT_EQ(Text(), "beta");
    EXPECT_EQ(Installed(), "beta");
    Publish(builtIn, {Asset("Text", "built in")});
    StartWithErrors();
    EXPECT_EQ(Text(), "built in");
    EXPECT_EQ(Installed(), builtIn);
}

TEST_F(AssetUpdateMgrTest, ALostVersionGivesWayToTheBuiltInOne) {
    Publish(newer, {Asset("Text", "newer")});
    Start();
    // The files are gone while the preferences still name the newer version. With the server
    // silent too, only the built-in content is left, and the record has to follow it.
    std::filesystem::remove_all(Folder / "data");
    Server.Misbehave(".version", {.Status = 404});
    Start();
    EXPECT_EQ(Text(), "built in");
    EXPECT_EQ(Installed(), builtIn);
}

// An application with older content was installed over the one that had brought the newer files.
TEST_F(AssetUpdateMgrTest, AVersionWhoseFilesAreNowhereGivesWayToTheBuiltInOne) {
    // The newer files come with the application here, so they needn't be in the cache. Once the
    // application is replaced below, "More" in its newer form is found only on the server.
    BuildIn(newer, {Asset("Text", "same"), Asset("More", "newer")});
    Publish(newer, {Asset("Text", "same"), Asset("More", "newer")});
    Start();
    std::filesystem::remove_all(Folder / "application");
    BuildIn(builtIn, {Asset("Text", "same"), Asset("More", "built in")});
    const auto more = [] { return std::string(DefaultAssetUpdateStep::LoadAsset<platform::Asset>("More")->Bytes); };

    // What can't be reached for a moment isn't lost.
    Server.Misbehave(".version", {.Status = 404});
    Server.Misbehave(".manifest", {.Status = 500});
    Server.Misbehave(".bundle", {.Status = 500, .Times = 3});
    // The three bad answers for the bundle end in one question. After a failed download the
    // manifest is fetched again without a "manifest" call; it shows here only because that fetch
    // fails as well and is then repeated.
    EXPECT_THAT(StartWithErrors(), ElementsAre("start", "check", "manifest " + newer, "download?", "download failed",
                                               "manifest failed", "manifest " + newer, "download?"));
    EXPECT_EQ(more(), "newer");
    Server.Behave();

    std::filesystem::remove_all(Folder / "remote");
    // Now the files are neither on the server nor in the cache nor in the application. The update
    // goes back to the built-in version without asking the player to try again.
    std::filesystem::remove_all(Folder / "data/packages/DefaultPackage/bundles");
    EXPECT_THAT(StartWithErrors(), ElementsAre("start", "check", "manifest " + newer, "download?", "manifest " + builtIn,
                                               "installed " + builtIn + " over " + newer, "unload", "unloaded"));
    EXPECT_EQ(more(), "built in");
    EXPECT_EQ(Installed(), builtIn);
}

TEST_F(AssetUpdateMgrTest, AVersionThatCannotStartGivesWayToTheBuiltInOne) {
    // A version without "Text". It can be installed, because this launch was started by the
    // built-in content, but the next launch can't start with it.
    Publish(newer, {});
    Start();
    EXPECT_EQ(Installed(), newer);
    Server.Misbehave(".version", {.Status = 404});
    // Just one "start" appears: the attempt with the broken version failed before it could be
    // noted.
    EXPECT_THAT(StartWithErrors(), ElementsAre("start", "check", "manifest " + builtIn));
    EXPECT_EQ(Installed(), builtIn);

    Server.Behave();
    Start();
    // A broken version doesn't stand in the way of a later one, which is installed in the same
    // launch that meets the errors.
    Publish("2024-07-01-0", {Asset("Text", "mended")});
    StartWithErrors();
    EXPECT_EQ(Text(), "mended");
}

TEST_F(AssetUpdateMgrTest, AVersionThatTakesTheGameDownGivesWayToTheBuiltInOne) {
    // Reads the preferences from their file again, as a new process would. Whatever wasn't written
    // by then is lost.
    const auto reopen = [&] { platform::Preferences::Use(std::make_shared<platform::Preferences>(Folder / "preferences")); };
    reopen();
    Publish(newer, {Asset("Text", "newer")});
    Start();
    // The good launches get some frames after their end, unlike the one that dies below.
    RunFrames(3);
    Server.Misbehave(".version", {.Status = 404});
    reopen();
    Start();
    EXPECT_EQ(Text(), "newer");
    RunFrames(3);

    Step->Dies = true;
    platform::AssetPackages::Shutdown();
    // Start of the fixture can't be used, as it would wait for an end that never comes. Waiting
    // for Dies to be cleared shows that the step was entered.
    std::make_shared<AssetUpdateMgr>(Step)->Start();
    RunUntil([&] { return !Step->Dies; });
    reopen();
    // All this launch knows is in the preferences file, so the attempt must have been recorded
    // there before it was made.
    Start();
    EXPECT_EQ(Text(), "built in");

    Server.Behave();
    // The version isn't barred for good: once the server offers it again it is installed and
    // serves.
    Start();
    EXPECT_EQ(Text(), "newer");
}

TEST_F(AssetUpdateMgrTest, AVersionIsMendedWithoutANewNumber) {
    // Removes the files of "More" from what was published and leaves the manifest that names them.
    const auto loseFiles = [](const std::string& folder) {
        for (const auto& file : std::filesystem::directory_iterator(folder))
            if (file.path().filename().string().starts_with("More")) std::filesystem::remove(file);
    };
    const auto more = [] { return std::string(DefaultAssetUpdateStep::LoadAsset<platform::Asset>("More")->Bytes); };
    // Always the same version number, so that only the content tells one publication from another.
    const auto publish = [&](const std::string& text) { Publish(newer, {Asset("Text", "newer"), Asset("More", text)}); };
    publish("half uploaded");
    loseFiles(Folder / "remote");
    // The whole content is there by the time the download is tried again, and the manifest has to
    // be fetched anew to notice.
    Step->BeforeRetry = [&] { publish("whole"); };
    EXPECT_THAT(StartWithErrors(), IsSupersetOf(Calls{"download failed", "installed " + newer + " over " + builtIn}));
    EXPECT_EQ(more(), "whole");

    // The installed one lacks a file that the server no longer has.
    loseFiles(Folder / "remote");
    // In the cache the bundle is recognised by how its content ends.
    for (const auto& file : std::filesystem::directory_iterator(Folder / "data/packages/DefaultPackage/bundles"))
        if (platform::ReadFile(file.path()).ends_with("whole")) std::filesystem::remove(file);
    Step->BeforeRetry = [&] { publish("mended"); };
    EXPECT_THAT(StartWithErrors(),
                ElementsAre("start", "check", "manifest " + newer, "download?", "download failed", "download?"));
    EXPECT_EQ(more(), "mended");

    // The game's logic could not be entered.
    Utils::ForgetLocalPackageVersion();
    EXPECT_EQ(Installed(), builtIn);
    publish("signed anew");
    Start();
    EXPECT_EQ(more(), "signed anew");
}

TEST_F(AssetUpdateMgrTest, AFullDeviceStillPlays) {
    const std::string preferences = Folder / "preferences", cache = Folder / "data/packages/DefaultPackage/";
    // A folder with something in it takes the place of each temporary file, so these files can't
    // be written. The bundles themselves still can.
    for (const std::string& file :
         {preferences, cache + "application", cache + "manifests/" + builtIn, cache + "manifests/" + newer})
        std::filesystem::create_directories(file + ".new/taken");  // where it would be written
    Publish(newer, {Asset("Text", "newer")});
    // The second round repeats the whole update, since the first could not record that it had
    // installed anything.
    for (int start = 0; start < 2; ++start) {
        platform::Preferences::Use(std::make_shared<platform::Preferences>(preferences));
        EXPECT_THAT(StartWithErrors(), Contains("unloaded"));
        EXPECT_TRUE(Step->Done);
        EXPECT_EQ(Text(), "newer");
    }
}

TEST_F(AssetUpdateMgrTest, ThePlayerGetsToKnowOfAnyOtherError) {
    Publish(newer, {Asset("Text", "newer")});
    // Makes the step throw after the download, at a point where no question is foreseen.
    Step->Answers["installed "] = {false};
    std::make_shared<AssetUpdateMgr>(Step)->Start();
    std::string dialog;
    // The run ends neither with Done nor by quitting while the dialog is open, so the test waits
    // for its text.
    RunUntil([&] { return !(dialog = Dialogs.Take()).empty(); });
    EXPECT_EQ(dialog, "错误: 资源更新失败,关闭游戏,重新打开! [关闭]");
    EXPECT_THAT(TakeTexts(), Contains(HasSubstr("unreadable")));
}

TEST_F(AssetUpdateMgrTest, TriesAgainAfterAFailure) {
    Publish(newer, {Asset("Text", "newer")});
    // Refuses connections altogether, which already fails the first check; the hook opens the
    // server again and "check" is repeated.
    Server.Refuse();
    Step->BeforeRetry = [&] { Server.Accept(); };
    EXPECT_THAT(Start(), ElementsAre("start", "check", "check failed", "check", "manifest " + newer, "download?",
                                     "installed " + newer + " over " + builtIn, "unload", "unloaded"));
    Step->BeforeRetry = [&] { Server.Behave(); };
    Publish("2024-07-01-0", {Asset("Text", "even newer")});
    Server.Misbehave(".version", {.Status = 500});
    EXPECT_THAT(StartWithErrors(), IsSupersetOf(Calls{"version failed", "manifest 2024-07-01-0"}));
    Publish("2024-08-01-0", {Asset("Text", "newer still")});
    Server.Misbehave(".manifest", {.Status = 500});
    // The last three are "installed", "unload" and "unloaded".
    EXPECT_THAT(StartWithErrors(), ElementsAre("start", "check", "manifest 2024-08-01-0", "manifest failed",
                                               "manifest 2024-08-01-0", "download?", _, _, _));
    Publish("2024-09-01-0", {Asset("Text", "newest")});
    // The connection breaks after 10 bytes, so a bundle that arrived in part must not be taken for
    // a whole one.
    Server.Misbehave(".bundle", {.BreakAfter = 10});
    EXPECT_THAT(StartWithErrors(),
                ElementsAre("start", "check", "manifest 2024-09-01-0", "download?", "download failed", "download?", _, _, _));
    EXPECT_EQ(Text(), "newest");
}

struct Refusal {
    // Serves both as the key of the answer and as the call expected last.
    const char* Question;
    // The part of a request that has to fail for the question to come up.
    const char* FailingFile;
};
class RefusalTest : public AssetUpdateMgrTest, public WithParamInterface<Refusal> {};

TEST_P(RefusalTest, Quits) {
    Publish(newer, {Asset("Text", "newer")});
    Server.Misbehave(GetParam().FailingFile, {.Status = 500});
    Step->Answers[GetParam().Question] = {false};
    // Nothing may be asked or done after the refusal, and the version on record stays the built-in
    // one.
    EXPECT_EQ(Start().back(), GetParam().Question);
    EXPECT_TRUE(World.IsQuitting());
    EXPECT_EQ(Installed(), builtIn);
    TakeLines();
}

// "nothing" matches no request: the download question comes up without any failure.
INSTANTIATE_TEST_SUITE_P(AfterEachQuestion, RefusalTest,
                         Values(Refusal{"check failed", "/state"}, Refusal{"version failed", ".version"},
                                Refusal{"manifest failed", ".manifest"}, Refusal{"download failed", ".bundle"},
                                Refusal{"download?", "nothing"}));

TEST_F(AssetUpdateMgrTest, TheApplicationMayBeUpgraded) {
    const auto phone = std::make_shared<PhoneWithStore>();
    // The cast assigns only the base part, so the phone takes over the folders and settings that
    // the fixture had prepared.
    static_cast<platform::Device&>(*phone) = *Device;
    platform::Device::Use(phone);
    Publish(builtIn, {Asset("Text", "built in")});
    State = R"({"versionState": {"Upgrade": true, "Url": "store"}})";
    // Yes means playing on without the upgrade, so the store stays closed. No, further down, opens
    // it.
    EXPECT_THAT(Start(), ElementsAre("start", "check", "may upgrade store", "manifest " + builtIn));
    EXPECT_TRUE(phone->Opened.empty());

    const auto opens = [&] {
        platform::AssetPackages::Shutdown();
        phone->Opened.clear();
        Step->Done = false;
        std::make_shared<AssetUpdateMgr>(Step)->Start();
        RunUntil([&] { return !phone->Opened.empty(); });
        // Some more frames, to see that the store is opened once and that the update doesn't go on
        // behind it.
        RunFrames(5);
        EXPECT_THAT(phone->Opened, ElementsAre("store"));
        EXPECT_FALSE(Step->Done);
        return Step->Calls.back();
    };
    Step->Answers["may upgrade "] = {false};
    EXPECT_EQ(opens(), "may upgrade store");
    // When mandatory, the store opens whatever the step answers.
    State = R"({"versionState": {"Upgrade": true, "Mandatory": true, "Url": "store"}})";
    EXPECT_EQ(opens(), "must upgrade store");
}

TEST_F(AssetUpdateMgrTest, WithoutAPackageTheGameEnds) {
    std::filesystem::remove_all(Folder / "application");
    std::make_shared<AssetUpdateMgr>(Step)->Start();
    std::string dialog;
    RunUntil([&] { return !(dialog = Dialogs.Take()).empty(); });
    EXPECT_EQ(dialog, "错误: 资源初始化失败,关闭游戏,重新打开! [关闭]");
    // The only button closes the game, and up to here the step hasn't been called at all.
    Dialogs.Press(0);
    EXPECT_TRUE(World.IsQuitting());
    EXPECT_TRUE(Step->Calls.empty());
    TakeLines();

    Device->IsEditor = true;
    std::make_shared<AssetUpdateMgr>(Step)->Start(PlayMode::EditorSimulate);
    // No frame has run since Start, so the text is written within that call.
    EXPECT_THAT(TakeTexts(), Contains(HasSubstr("playMode")));
}

}  // namespace Dorrik
