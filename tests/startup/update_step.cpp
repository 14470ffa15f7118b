/*
 * Puts the update step's questions to a simulated phone and checks both the wording of the dialogs
 * and the answers that come back. A question is a task that stays open while its dialog waits for
 * a button; where no dialog is needed, it is done at once. The last test installs small content
 * packages to see when an update demands a restart, and that the game quits only after the player
 * confirms.
 */
#include "startup/update_step.hpp"

#include "platform/network/http.hpp"
#include "support/content_test.hpp"

using namespace testing;
using platform::Reachability;
using platform::Task;

namespace Dorrik {

class DefaultAssetUpdateStepTest : public ContentTest {
protected:
    // What the dialog says, and the answer of the given button.
    struct Answered {
        std::string Dialog;
        bool Answer;
        bool operator==(const Answered&) const = default;
    };
    // No frame runs between the press and Get, so the press itself has to complete the task.
    Answered Press(const Task<bool>& question, std::size_t button) {
        EXPECT_FALSE(question.IsDone());
        Dialogs.Press(button);
        return {Dialogs.Take(), question.Get()};
    }
    DefaultAssetUpdateStep Step;
};

TEST_F(DefaultAssetUpdateStepTest, AsksWithDialogsOfThePhone) {
    const auto error = std::make_exception_ptr(platform::HttpError("refused"));
    EXPECT_EQ(Press(Step.VersionOptionalUpdate(""), 0), (Answered{"提示: 有新版本下载! [更新] [忽略]", false}));
    EXPECT_EQ(Press(Step.VersionOptionalUpdate(""), 1), (Answered{"提示: 有新版本下载! [更新] [忽略]", true}));
    EXPECT_EQ(Press(Step.ConnectGatewayFailed(error), 0),
              (Answered{"提示: 无法连接到网关服务器,获取网关信息失败 refused [关闭] [重试]", false}));
    EXPECT_EQ(Press(Step.ConnectGatewayFailed(error), 1).Answer, true);
    EXPECT_EQ(Press(Step.DownloadAssetFilesFailed(""), 1), (Answered{"资源更新: 文件下载出现错误,请重试 [关闭] [重试]", true}));

    // This dialog has a single button, so index 0 retries and yields true, while in the dialogs
    // with two buttons 0 yields false.
    const auto version = Step.UpdatePackageVersionFailed("");
    Dialogs.Press(0);
    EXPECT_TRUE(version.Get());
    EXPECT_EQ(Dialogs.Take(), "提示: 更新资源版本失败,请重试!  [重试]");
    const auto upgrade = Step.VersionMandatoryUpdate("");
    EXPECT_FALSE(upgrade.IsDone());
    Dialogs.Press(0);
    EXPECT_TRUE(upgrade.IsDone());
    EXPECT_EQ(Dialogs.Take(), "提示: 有新版本下载! [更新]");
}

TEST_F(DefaultAssetUpdateStepTest, AsksBeforeLargeDownloads) {
    struct Case {
        Reachability Network;
        std::int64_t Bytes;
        const char* Dialog;
    };
    // The limits are inclusive: on mobile data 5 * 1024 * 1024 = 5242880 bytes ask and one byte
    // less does not; on a local network the same holds for 10485760. Without a network, 3 MiB
    // already ask, in the words for WiFi.
    for (const auto& [network, bytes, dialog] :
         {Case{Reachability::MobileData, 5242879, ""},
          {Reachability::MobileData, 5242880,
           "资源更新: 本次更新资源大小：5.00MB，您目前使用的是移动网络，请关注您的数据流量。 [关闭] [下载]"},
          {Reachability::LocalNetwork, 10485759, ""},
          {Reachability::LocalNetwork, 10485760,
           "资源更新: 本次更新资源大小：10.00MB，您目前连接的是WiFi，可放心更新游戏资源 [关闭] [下载]"},
          {Reachability::None, 3145728,
           "资源更新: 本次更新资源大小：3.00MB，您目前连接的是WiFi，可放心更新游戏资源 [关闭] [下载]"}}) {
        Device->Network = network;
        const auto answer = Step.AssetDownloadPrompt(bytes);
        EXPECT_EQ(Dialogs.Take(), dialog);
        // An empty text means that no dialog came up. A press would then throw or reach the dialog
        // of an earlier case, so the task must be done without one.
        if (*dialog) Dialogs.Press(1);
        EXPECT_TRUE(answer.Get());
    }
    // With a limit of 0 a single byte is enough to ask.
    platform::Preferences::Current().SetInt("AssetUpdatePromptLimitForMobile", 0);
    Device->Network = Reachability::MobileData;
    EXPECT_FALSE(Press(Step.AssetDownloadPrompt(1), 0).Answer);
}

TEST_F(DefaultAssetUpdateStepTest, TheContentMayDemandARestart) {
    // Writes the bundles as the built-in version v1 and starts the package system anew, so that a
    // second call replaces the content of the first under the same version.
    const auto install = [&](const std::vector<content::SourceBundle>& bundles) {
        BuildIn("v1", bundles);
        platform::AssetPackages::Shutdown();
        platform::AssetPackages::Initialize();
        auto& package = platform::AssetPackages::Create(Utils::PackageName);
        EXPECT_TRUE(Finish(*Utils::GetInitializationOperation(package, PlayMode::Offline)).Succeeded);
        EXPECT_TRUE(Finish(package.ActivateManifest("v1", 1)).Succeeded);
    };
    install({Asset("Text", "[1]")});
    // The package holds no RestartVersionData yet, which means no restart and logs nothing: the
    // line taken below is the only one.
    EXPECT_FALSE(Finish(DefaultAssetUpdateStep::CheckRestartGame("2024-05-01-0", "2024-05-03-0")));
    // The text is no such object, so the typed load returns null and logs why, while loading it as
    // a plain asset still gives its bytes.
    EXPECT_EQ(DefaultAssetUpdateStep::LoadAsset<RestartVersionData>("Text"), nullptr);
    EXPECT_EQ(Finish(DefaultAssetUpdateStep::LoadAssetAsync<platform::Asset>("Text"))->Bytes, "[1]");
    EXPECT_THAT(TakeTexts(), ElementsAre(StartsWith("The asset Text is no Dorrik.RestartVersionData: ")));

    install({Asset("RestartVersionData", R"({"Versions": ["2024-05-02-0"]})")});
    // The listed version 05-02 lies between 05-01 and 05-03, so this update passes it.
    EXPECT_TRUE(Finish(DefaultAssetUpdateStep::CheckRestartGame("2024-05-01-0", "2024-05-03-0")));
    // A version that does not have the form of a date gives no restart.
    EXPECT_FALSE(Finish(DefaultAssetUpdateStep::CheckRestartGame("beta", "2024-05-03-0")));
    EXPECT_EQ(TakeLines().size(), 1u);

    Finish(Step.UpdatePackageManifestSuccess("2024-05-01-0", "2024-05-03-0"));
    EXPECT_EQ(Dialogs.Take(), "提示: 游戏需要重启 [确定]");
    EXPECT_FALSE(World.IsQuitting());
    Dialogs.Press(0);
    EXPECT_TRUE(World.IsQuitting());
}

}  // namespace Dorrik
