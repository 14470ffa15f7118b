/*
 * Drives the asset update step as the start of the game would, against a package built for the
 * test, and checks what the player gets to see. A test lays out the package with Install or Begin,
 * calls the step, reads the confirmation page through Dialog, answers with Press and then looks at
 * the task's result. The loading page is watched as well, since a question or a download may stop
 * its bar. The last two tests follow the hand-over to code modules, which report their names to a
 * list shared by the whole file.
 */
#include "startup/asset_update_step.hpp"

#include "core/device/build_identity.hpp"
#include "core/texts/language_manager.hpp"
#include "core/time/time.hpp"
#include "platform/content/code_modules.hpp"
#include "platform/device/files.hpp"
#include "platform/device/preferences.hpp"
#include "platform/network/http.hpp"
#include "platform/ui/ui.hpp"
#include "support/content_test.hpp"

using namespace testing;
using platform::Reachability;
using platform::Task;

// Called by the modules that tests load.
static std::vector<std::string> loadedModules;
// C linkage keeps the name unmangled, so that modules can bind to it. The order of the entries is
// the order in which the modules reported.
extern "C" void NoteModule(const char* name) { loadedModules.push_back(name); }

namespace Dorrik {

// The constructor sets up only the scene and the step. The package waits for Install, so a test
// can still change ConfirmPage or add bundles of its own.
class AssetUpdateStepTest : public ContentTest {
protected:
    AssetUpdateStepTest() {
        platform::SceneObject& screen = World.Create("Screen");
        screen.Add<platform::UiRectangle>();
        for (const char* name : {"BaseParent", "PopParent"}) World.Create(name, &screen);
        Step = std::make_shared<AssetUpdateStep>(*screen.Get<platform::UiRectangle>());
    }

    static std::string File(const char* name) { return platform::ReadFile(std::string(CONTENT "/") + name); }

    // The demo's pages, with these assets beside them.
    void Install(std::vector<content::SourceBundle> bundles = {}) {
        bundles.push_back(Asset("ui_template_BuiltinLoadingPage", File("pages/BuiltinLoadingPage.json")));
        bundles.push_back(Asset("ui_template_BuiltinConfirmPage", ConfirmPage));
        bundles.push_back({"English",
                           {{"language_English",
                             "Assets/Languages/English.json",
                             File("languages/English.json"),
                             {"mainAsset", "supportLanguage"}}}});
        BuildIn("v1", bundles);
        platform::AssetPackages::Initialize();
        auto& package = platform::AssetPackages::Create(Utils::PackageName);
        // Finish sees the initialization through before the manifest is activated. A failed ASSERT
        // returns from this helper only; the calling test runs on.
        ASSERT_TRUE(Finish(*Utils::GetInitializationOperation(package, PlayMode::Offline)).Succeeded);
        ASSERT_TRUE(Finish(package.ActivateManifest("v1", 1)).Succeeded);
    }
    // The start of the game with that.
    void Begin(std::vector<content::SourceBundle> bundles = {}) {
        Install(std::move(bundles));
        ASSERT_TRUE(Finish(Step->PackageInitSuccess()));
        EXPECT_EQ(Dialog(), "");
        // Drops the console lines of the start, so that a later TakeTexts holds only what the test
        // itself caused.
        TakeLines();
    }

    // What the player is asked: "Title: content [button] [button]".
    std::string Dialog() const {
        const auto* page = World.Find<BuiltinConfirmPage>();
        // Any text built below contains a colon, so an empty result can only mean that no page was
        // found.
        if (!page) return "";
        std::string text = page->TitleText->Text() + ": " + page->ContentText->Text();
        for (const auto& label : {page->CancelButtonText, page->OKButtonText, page->CenterButtonText})
            if (label->Owner().IsActive()) text += " [" + label->Text() + "]";
        return text;
    }
    // Presses the button of that text; the dialog is gone then.
    void Press(const std::string& text) {
        // Needs an open dialog, because the page is dereferenced at once. The first active button
        // with this text ends the method; FAIL is reached only if none matches.
        const auto* page = World.Find<BuiltinConfirmPage>();
        for (const auto& label : {page->CancelButtonText, page->OKButtonText, page->CenterButtonText})
            if (label->Owner().IsActive() && label->Text() == text) return platform::Ui::Current().Click(label->Owner());
        FAIL() << "No button " << text;
    }
    // Valid only while the page exists. Once PreprocessClearPackage has removed it, use World.Find
    // and expect null.
    BuiltinLoadingPage& Loading() { return *World.Find<BuiltinLoadingPage>(); }
    // Whether the bar moves by itself.
    bool IsRunning() {
        // The first frame keeps a change that shows only in the next frame from counting as
        // movement. The bar is then compared across one more frame, so each call moves a running
        // bar on by two frames.
        Time::deltaTime = 0.1f;
        RunFrames(1);
        const float before = Loading().ProgressBar->AnchorMax().x;
        RunFrames(1);
        return Loading().ProgressBar->AnchorMax().x != before;
    }

    std::string ConfirmPage = File("pages/BuiltinConfirmPage.json");
    std::shared_ptr<AssetUpdateStep> Step;
};

TEST_F(AssetUpdateStepTest, AsksWithItsOwnPages) {
    Begin();
    ASSERT_TRUE(Finish(Step->PackageInitSuccess()));  // again, as after a version that can't be used
    RunFrames(1);
    // Still one child after two calls of PackageInitSuccess: the second call must not leave
    // another loading page behind.
    EXPECT_EQ(World.Find("BaseParent")->Children().size(), 1u);
    EXPECT_TRUE(IsRunning());
    const auto error = std::make_exception_ptr(platform::HttpError("refused"));
    // Answer is what the task yields once Button is pressed; Stops tells whether the bar stands
    // still while the question is open.
    struct Case {
        std::function<Task<bool>()> Ask;
        const char *Dialog, *Button;
        bool Answer, Stops;
    };
    // True means that the start goes on: Cancel declines the optional version and yields true, OK
    // yields false. The OK row comes last because it leaves the bar standing, while the download
    // row expects a bar that is already moving when its question opens.
    for (const auto& [ask, dialog, button, answer, stops] :
         {Case{[&] { return Step->VersionOptionalUpdate(""); },
               "New version: There is a new version of the game. Install it now? [Cancel] [OK]", "Cancel", true, true},
          {[&] { return Step->ConnectGatewayFailed(error); }, "Notice: The server can't be reached.\nrefused [Try again]",
           "Try again", true, true},
          {[&] { return Step->UpdatePackageVersionFailed(""); },
           "Notice: The list of new content could not be loaded. [Try again]", "Try again", true, true},
          {[&] { return Step->UpdatePackageManifestFailed(""); },
           "Notice: The list of new content could not be loaded. [Try again]", "Try again", true, true},
          {[&] { return Step->DownloadAssetFilesFailed(""); }, "Notice: The download broke off. [Try again]", "Try again", true,
           false},
          {[&] { return Step->VersionOptionalUpdate(""); },
           "New version: There is a new version of the game. Install it now? [Cancel] [OK]", "OK", false, true}}) {
        const auto question = ask();
        EXPECT_EQ(Dialog(), dialog);
        EXPECT_EQ(IsRunning(), !stops);
        // IsRunning has played two frames by now, so this also shows that the question doesn't
        // close by itself.
        EXPECT_FALSE(question.IsDone());
        Press(button);
        EXPECT_EQ(question.Get(), answer);
        EXPECT_EQ(Dialog(), "");
        EXPECT_EQ(IsRunning(), answer);
    }
    const auto upgrade = Step->VersionMandatoryUpdate("");
    EXPECT_EQ(Dialog(), "New version: Please install the new version of the game. [OK]");
    Press("OK");
    EXPECT_TRUE(upgrade.IsDone());
}

TEST_F(AssetUpdateStepTest, NeedsAWholeConfirmationPage) {
    const std::string member = R"("OkButton": "Ok",)";
    // The search must match the page's JSON to the letter; otherwise find returns npos and erase
    // throws std::out_of_range. The change has to come before Install, which packs the text into
    // the bundle.
    ConfirmPage.erase(ConfirmPage.find(member), member.size());
    Install();
    try {
        Finish(Step->PackageInitSuccess());
        // Reached only if nothing was thrown; without it the test would pass on a page that was
        // accepted.
        ADD_FAILURE();
    } catch (const platform::FileError& error) { EXPECT_EQ(error.Message(), "The confirmation page lacks its OkButton."); }
}

TEST_F(AssetUpdateStepTest, AsksBeforeItUsesMobileData) {
    Begin();
    struct Case {
        Reachability Network;
        std::int64_t Bytes;
        const char* Dialog;
    };
    // The limit for mobile data is 5 * 1024 * 1024 = 5242880 bytes and belongs to the asking side:
    // one byte less passes silently. A local network isn't asked about even 2^40 bytes, while an
    // unknown connection is asked about a single one.
    for (const auto& [network, bytes, dialog] :
         {Case{Reachability::MobileData, 5242879, ""},
          {Reachability::MobileData, 5242880,
           "New content: 5.00MB will be downloaded over your mobile data plan. [Cancel] [Download]"},
          {Reachability::LocalNetwork, 1ll << 40, ""},
          {Reachability::None, 1, "New content: 1B will be downloaded. [Cancel] [Download]"}}) {
        Device->Network = network;
        const auto answer = Step->AssetDownloadPrompt(bytes);
        EXPECT_EQ(Dialog(), dialog);
        // An empty dialog text starts with the terminating zero, so nothing is pressed and the
        // task must already hold true.
        if (*dialog) Press("Download");
        EXPECT_TRUE(answer.Get());
    }
    // The preference replaces the default limit. With 0 even one byte raises the question, which
    // Press needs in order to find a button.
    platform::Preferences::Current().SetInt("AssetUpdatePromptLimitForMobile", 0);
    Device->Network = Reachability::MobileData;
    const auto answer = Step->AssetDownloadPrompt(1);
    Press("Cancel");
    EXPECT_FALSE(answer.Get());
}

TEST_F(AssetUpdateStepTest, ShowsTheDownload) {
    Begin();
    // The arguments are bytes done, bytes in all and bytes per second: 1572864 / 6291456 = 0.25,
    // and 1572864 / 1048576 = 1.50MB.
    Step->DownloadProgress(1572864, 6291456, 2048);
    EXPECT_THAT(TakeTexts(), ElementsAre("progress:0.25, 1.50MB 6.00MB 2.00KB/s"));
    EXPECT_EQ(Loading().LoadingText->Text(), "Downloading 1.50MB of 6.00MB (2.00KB/s)");
    // No frame has run since the call, so the step itself must have set the bar.
    EXPECT_EQ(Loading().ProgressBar->AnchorMax().x, 0.25f);
    EXPECT_FALSE(IsRunning());
    Step->UpdatePackageManifest("v2");
    EXPECT_EQ(Loading().LoadingText->Text(), "Looking for new content");
    EXPECT_TRUE(IsRunning());
}

TEST_F(AssetUpdateStepTest, HandsOverToTheLoadedLogic) {
    const auto module = [](const char* file) { return content::Sign(platform::ReadFile(file), SIGNING_KEY); };
    // Second is packed before First on purpose: the order of HotUpdateDlls must decide, as Second
    // reports the help of First. Forged carries the same tag as Metadata but no signature.
    Begin({Asset("GameVersion", R"({"_version": "1.2.3"})"), Asset("HotUpdateDlls", R"(["First", "Second"])"),
           Asset("Second", module(SECOND_MODULE)), Asset("First", module(FIRST_MODULE)), Asset("Forged", "metadata", {"aot"}),
           Asset("Metadata", content::Sign("metadata", SIGNING_KEY), {"aot"}), Asset("EntryPoint", R"({"Name": "Logic"})")});
    EXPECT_EQ(ServerStateChecker::Inst()->GameVersion, "1.2.3");

    // The page may be gone by now.
    Finish(Step->PreprocessClearPackage());
    RunFrames(1);
    EXPECT_EQ(World.Find<BuiltinLoadingPage>(), nullptr);
    Utils::LocalPackageVersion = "v1";
    Step->AssetUpdateDone();
    // The mark is set as soon as the hand-over begins and outlasts the creation of Logic. It falls
    // only within the next three frames, so a crash in between still counts.
    EXPECT_TRUE(Utils::BrokeWhenOpened());  // if the game went down now
    RunUntil([&] { return World.Find("Logic"); });
    EXPECT_TRUE(Utils::BrokeWhenOpened());
    RunFrames(3);
    EXPECT_FALSE(Utils::BrokeWhenOpened());
    EXPECT_THAT(loadedModules, ElementsAre("first", "second, with the help of first"));
    EXPECT_THAT(platform::CodeModules::Metadata(), ElementsAre("Metadata"));
    // Metadata with a bad signature is noted and passed over; a bad module, as in the next test,
    // ends the hand-over.
    EXPECT_THAT(TakeTexts(), Contains("LoadMetadataForAOTAssembly:Forged. ret:1"));
}

TEST_F(AssetUpdateStepTest, ABadModuleStopsTheHandOver) {
    Begin({Asset("HotUpdateDlls", R"(["Forged"])"), Asset("Forged", platform::ReadFile(FIRST_MODULE)),
           Asset("EntryPoint", R"({"Name": "Logic"})")});
    // The list is static and outlives the fixture, so names from an earlier test would spoil the
    // check for an empty list.
    loadedModules.clear();
    Utils::BuiltinPackageVersion = "v0";
    Step->AssetUpdateDone();
    std::vector<std::string> lines;
    // The lines are gathered over several frames, and the wait ends when the newest one names the
    // ModuleError.
    RunUntil([&] {
        for (std::string& line : TakeTexts()) lines.push_back(std::move(line));
        return !lines.empty() && lines.back().find("ModuleError") != std::string::npos;
    });
    EXPECT_EQ(Dialog(),
              "Notice: The game must start again.\nThe code module Forged can't be loaded: its signature is wrong. [Close]");
    // After the failure the stored version is the built-in one, v0.
    EXPECT_EQ(platform::Preferences::Current().GetString("LocalPackageVersion"), "v0");
    // Thirty more frames give a hand-over that wrongly went on the time to show itself.
    RunFrames(30);
    EXPECT_EQ(World.Find("Logic"), nullptr);
    EXPECT_THAT(loadedModules, ElementsAre());
    Press("Close");
    EXPECT_TRUE(World.IsQuitting());
}

}  // namespace Dorrik
