/*
 * Runs the content update as a chain of states, each a coroutine that ends by changing to the next
 * state, by quitting, or by stopping where it is. FsmInitApp has to come first, since it creates
 * the default package and finds the built-in and local versions that later states read from
 * PackageUtils. From there the chosen version, its manifest and the downloader lead to
 * FsmDownloadOver, which activates the version. What only the next state needs is handed over as
 * its parameter. On most failures the step is asked whether to try again or quit.
 */
#include "startup/asset_update_mgr.hpp"

#include <algorithm>
#include <exception>

#include "core/time/time.hpp"
#include "core/values/list_utils.hpp"
#include "platform/basics/console.hpp"
#include "platform/content/package_files.hpp"
#include "platform/data/json.hpp"
#include "platform/rendering/loaded_asset.hpp"
#include "platform/scene/world.hpp"
#include "startup/application.hpp"
#include "startup/native_alert.hpp"
#include "startup/server_state_checker.hpp"

namespace Dorrik {

using platform::AssetPackage;
using platform::Console;
using platform::Handle;
using platform::Object;
using platform::Task;
using platform::Value;
using PackageUtils = ResourcePackageUtils;

namespace {

constexpr double timeout = 60;

void Quit() { platform::World::Current().Quit(); }

void ShowFatalError(const char* message) { NativeAlert::Show("错误", message, "关闭", Quit); }

// The status is found in the text of the error. An error without these words, an empty one
// included, gives false.
bool SaysNotFound(const std::string& error) { return error.find("HTTP/1.1 404") != error.npos; }

// Makes the stored version the local one, unless it is no version at all, is gone, or took the game down last time.
Task<> FindLocalVersion(AssetPackage& package) {
    // A stored version that can't be parsed throws FormatError and so ends at
    // ForgetLocalPackageVersion, like one that broke or is gone. Any other error leaves this
    // function and ends the update.
    try {
        PackageUtils::LocalPackageVersion = PackageUtils::GetLocalPackageVersion(PackageUtils::BuiltinPackageVersion);
        const bool isBroken = PackageUtils::BrokeWhenOpened();
        if (!isBroken && co_await package.IsInstalled(PackageUtils::LocalPackageVersion)) co_return;
        Console::Warning("The content version " + PackageUtils::LocalPackageVersion +
                         (isBroken ? " was not opened to its end last time." : " is no longer here."));
    } catch (const platform::FormatError& error) { Console::Exception(error); }
    PackageUtils::ForgetLocalPackageVersion();
}

// Nothing else holds the manager, and with it the machine and its states. An error that a state has no answer to ends the update,
// and the player gets to know.
Task<> KeepUntilDone(Handle<Object>, Task<> work) {
    // The handle is a by-value parameter and so lives in this coroutine's frame until the work is
    // over. Without it the manager could go while a state still waits, and the state with it.
    try {
        co_await work;
    } catch (...) {
        ShowFatalError("资源更新失败,关闭游戏,重新打开!");
        throw;
    }
}

}  // namespace

// The task isn't awaited, so entering a state doesn't wait for its work. A ChangeState inside Work
// can enter the next state while the old Work is still running, which is why no Work does anything
// after it.
void AssetUpdateStateNode::OnEnter(const Value& param) {
    const Handle<Object> owner = _machine->Owner;
    KeepUntilDone(owner, Work(param));
}

// Used by the states that fetch, read or activate a manifest. Another try starts at
// FsmUpdatePackageManifest with PackageVersion unchanged, so the same version is fetched again.
Task<> AssetUpdateStateNode::OfferAnotherManifest(std::string error) {
    Console::Error(error);
    if (co_await Step->UpdatePackageManifestFailed(error)) _machine->ChangeState<FsmUpdatePackageManifest>();
    else Quit();
}

Task<> FsmInitApp::Work(Value playMode) {
    Console::Info("FsmInitApp");
    platform::AssetPackages::Initialize();
    if (!PackageUtils::DefaultPackage())
        platform::AssetPackages::SetDefault(platform::AssetPackages::Create(PackageUtils::PackageName));
    AssetPackage& package = *PackageUtils::DefaultPackage();
    platform::UseAssetFiles(platform::ReadPackageFile);

    const auto mode = playMode.TryGet<PlayMode>();
    const auto initialization = mode ? PackageUtils::GetInitializationOperation(package, *mode) : std::nullopt;
    // Reached when the parameter holds no play mode, or one without an initialization.
    // KeepUntilDone shows the alert and throws the error on.
    if (!initialization)
        throw platform::ArgumentError("There is no content package in this mode: " + playMode.ToText(), "playMode");
    if (const auto initialized = co_await *initialization; !initialized.Succeeded) {
        Console::Error(initialized.Error);
        co_return ShowFatalError("资源初始化失败,关闭游戏,重新打开!");
    }

    // Has to be known before FindLocalVersion, which passes it on as the fallback for the stored
    // version.
    PackageUtils::BuiltinPackageVersion = co_await package.ReadBuiltInVersion();
    co_await FindLocalVersion(package);
    // There are three answers: true goes on, false leaves the update here because the step wants
    // no more, and none means that the version couldn't be opened. If local "1.2" fails and "1.0"
    // is built in, 1.2 is forgotten and there is a second try. If the built-in version itself
    // fails, there is nothing to fall back on, and the alert follows.
    std::optional<bool> goesOn = co_await OpenLocalVersion();
    if (!goesOn && PackageUtils::LocalPackageVersion != PackageUtils::BuiltinPackageVersion) {
        PackageUtils::ForgetLocalPackageVersion();
        goesOn = co_await OpenLocalVersion();
    }
    if (!goesOn) co_return ShowFatalError("加载本地资源包失败,清除缓存,重新打开!");
    if (*goesOn) _machine->ChangeState<FsmCheckServerState>();
}

Task<std::optional<bool>> FsmInitApp::OpenLocalVersion() {
    std::string failure;
    // NoteOpened follows only when the manifest was activated and the step has returned. If the
    // game dies in between, FindLocalVersion learns of it through BrokeWhenOpened at the next
    // launch. The step is inside the pair on purpose, as it is the first to use the content.
    PackageUtils::NoteOpening();
    try {
        const auto activated =
            co_await PackageUtils::DefaultPackage()->ActivateManifest(PackageUtils::LocalPackageVersion, timeout);
        if (activated.Succeeded) {
            const bool goesOn = co_await Step->PackageInitSuccess();
            PackageUtils::NoteOpened();
            co_return goesOn;
        }
        // A std::exception from the step counts the same as a failed activation, so the caller
        // gives up this version as well.
        failure = activated.Error;
    } catch (const std::exception& error) { failure = error.what(); }
    Console::Error("加载本地资源包失败 " + failure);
    co_return std::nullopt;
}

Task<> FsmCheckServerState::Work(Value) {
    // C++ allows no co_await inside a catch block, so the error is kept here and the step is asked
    // about it afterwards.
    std::exception_ptr failure;
    bool goesOn = false;
    try {
        goesOn = co_await Check();
    } catch (...) { failure = std::current_exception(); }
    if (!failure) {
        // When the check says false, the player was sent to the store, and the machine stays in
        // this state without further work.
        if (goesOn) _machine->ChangeState<FsmUpdatePackageVersion>();
    } else if (co_await Step->ConnectGatewayFailed(failure)) {
        _machine->ChangeState<FsmCheckServerState>();
    } else {
        Quit();
    }
}

Task<bool> FsmCheckServerState::Check() {
    Step->CheckVersionState();
    ServerStateChecker& checker = *ServerStateChecker::Inst();
    co_await checker.Check(3, true, false);

    bool mandatory;
    std::optional<std::string> store;
    // Both variables have a meaning only after this returned true; mandatory isn't set before.
    if (!checker.IsVersionUpgrade(mandatory, store)) co_return true;
    const std::string url = store.value_or("");
    // A mandatory upgrade always goes on to the store once the step has returned. For an optional
    // one, true means that the player carries on with the present application.
    if (mandatory) co_await Step->VersionMandatoryUpdate(url);
    else if (co_await Step->VersionOptionalUpdate(url)) co_return true;
    DorrikApplication::OpenURL(url);
    co_return false;
}

Task<> FsmUpdatePackageVersion::Work(Value) {
    // A version that is already chosen is kept, and the server isn't asked. FsmDownloadFiles
    // clears it when it needs a new answer.
    if (PackageUtils::PackageVersion.empty()) {
        const auto requested = co_await PackageUtils::DefaultPackage()->RequestVersion(true, timeout);
        if (requested.Succeeded) {
            PackageUtils::ChooseVersion(requested.Version);
        } else if (SaysNotFound(requested.Error)) {
            // A 404 isn't put to the step: ChooseVersion gets no server version, and the update
            // goes on with what it chooses.
            PackageUtils::ChooseVersion(std::nullopt);
        } else {
            Console::Error(requested.Error);
            if (co_await Step->UpdatePackageVersionFailed(requested.Error)) _machine->ChangeState<FsmUpdatePackageVersion>();
            else Quit();
            co_return;
        }
    }
    _machine->ChangeState<FsmUpdatePackageManifest>();
}

Task<> FsmUpdatePackageManifest::Work(Value) {
    Step->UpdatePackageManifest(PackageUtils::PackageVersion);
    const auto fetched = co_await PackageUtils::DefaultPackage()->PreDownloadContent(PackageUtils::PackageVersion, timeout);
    // The content goes along as the parameter, so FsmCreateDownloader has no need to fetch the
    // manifest a second time.
    if (fetched.Succeeded) _machine->ChangeState<FsmCreateDownloader>(fetched.Content);
    else co_await OfferAnotherManifest(fetched.Error);
}

Task<> FsmCreateDownloader::Work(Value given) {
    auto content = given.TryGet<platform::PreDownload>();
    if (!content) {
        const auto fetched =
            co_await PackageUtils::DefaultPackage()->PreDownloadContentAnew(PackageUtils::PackageVersion, timeout);
        if (!fetched.Succeeded) co_return co_await OfferAnotherManifest(fetched.Error);
        content = fetched.Content;
    }
    std::vector<std::string> tags = DownloadTags;
    const auto extra = PackageUtils::GetExtraDownloadTags().value_or(std::vector<std::string>());
    tags.insert(tags.end(), extra.begin(), extra.end());
    Console::Info("DownloadTags:" + platform::ToJson(tags));

    // An extra tag may repeat a fixed one: "mainAsset" with the extras "mainAsset" and "voice"
    // gives two tags here, though the line above logs three.
    const auto downloader = content->CreateDownloader(ListUtils::WithoutDuplicates(tags), DownloadingMaxNum, FailedTryAgain);
    // With nothing to download the player isn't asked, but FsmDownloadOver still follows, because
    // the manifest has yet to be activated.
    if (downloader->FileCount == 0) {
        Console::Info("没有需要更新的文件,直接进入下载完成状态!");
        co_return _machine->ChangeState<FsmDownloadOver>();
    }
    Console::Info("发现" + std::to_string(downloader->FileCount) + "个文件需要下载!");
    if (co_await Step->AssetDownloadPrompt(downloader->TotalBytes)) _machine->ChangeState<FsmDownloadFiles>(downloader);
    else Quit();
}

Task<> FsmDownloadFiles::Work(Value given) {
    const auto downloader = given.TryGet<platform::Downloader>();
    // The same node serves every try, so the values of the last download must go; otherwise the
    // first speed would be measured against them.
    _lastDownloadBytes = 0;
    _lastTime = TimeEngine::UnixTimeMilliseconds();
    // The callback holds a bare pointer to this node, which stays alive during the download
    // because KeepUntilDone holds the manager.
    downloader->Progress = [this](std::int64_t currentBytes, std::int64_t totalBytes) { Report(currentBytes, totalBytes); };
    const auto downloaded = co_await downloader->Download();
    if (downloaded.Succeeded) co_return _machine->ChangeState<FsmDownloadOver>();
    Console::Error(downloaded.Error);
    // IsLost costs a request, so it is asked only after a 404.
    if (SaysNotFound(downloaded.Error) && co_await IsLost()) {
        Console::Warning("The content version " + PackageUtils::LocalPackageVersion +
                         " lacks files that the server no longer has.");
        PackageUtils::ForgetLocalPackageVersion();
        // Without this, FsmUpdatePackageVersion would find the lost version still chosen and go
        // straight on with it.
        PackageUtils::PackageVersion.clear();
        co_return _machine->ChangeState<FsmUpdatePackageVersion>();
    }
    if (co_await Step->DownloadAssetFilesFailed(downloaded.Error)) _machine->ChangeState<FsmCreateDownloader>();
    else Quit();
}

Task<bool> FsmDownloadFiles::IsLost() {
    const std::string version = PackageUtils::PackageVersion;
    // With local "1.2" and built-in "1.0", only 1.2 can be lost; for 1.3 or 1.0 the answer is
    // false without a request. If the server still has the manifest of 1.2, just a file is
    // missing, and the step decides about another try.
    if (version != PackageUtils::LocalPackageVersion || version == PackageUtils::BuiltinPackageVersion) co_return false;
    co_return SaysNotFound((co_await PackageUtils::DefaultPackage()->PreDownloadContentAnew(version, timeout)).Error);
}

void FsmDownloadFiles::Report(std::int64_t currentBytes, std::int64_t totalBytes) {
    const std::int64_t now = TimeEngine::UnixTimeMilliseconds();
    // At least 1 ms is counted, so two reports in the same millisecond, or a clock set back, can't
    // divide by zero or give a negative speed. From 3,000,000 to 5,000,000 bytes in 500 ms makes
    // 4,000,000 bytes a second.
    const double seconds = static_cast<double>(std::max<std::int64_t>(now - _lastTime, 1)) / 1000;
    const std::int64_t bytes = std::max<std::int64_t>(currentBytes - _lastDownloadBytes, 0);  // less when a file begins anew
    Step->DownloadProgress(currentBytes, totalBytes, static_cast<double>(bytes) / seconds);
    _lastDownloadBytes = currentBytes;
    _lastTime = now;
}

Task<> FsmDownloadOver::Work(Value) {
    AssetPackage& package = *PackageUtils::DefaultPackage();
    // Copied before the activation, after which ActiveVersion would give the new version.
    const std::string old = package.ActiveVersion();
    const bool isNew = old != PackageUtils::PackageVersion;
    if (isNew) Console::Info("更新清单文件之前的清单版本:" + old);
    // Also for the active version, whose manifest may have been fetched anew.
    const auto activated = co_await package.ActivateManifest(PackageUtils::PackageVersion, timeout);
    if (!activated.Succeeded) co_return co_await OfferAnotherManifest(activated.Error);
    if (!isNew) co_return _machine->ChangeState<FsmAssetUpdateDone>();
    Console::Info("更新清单文件之后的清单版本:" + package.ActiveVersion());
    // Stored only after the activation succeeded, so an update that is broken off before this
    // leaves the earlier version for the next launch. When the version didn't change, this and the
    // unloading are skipped.
    PackageUtils::SaveLocalPackageVersion();
    co_await Step->UpdatePackageManifestSuccess(old, PackageUtils::PackageVersion);
    _machine->ChangeState<FsmClearPackageCache>();
}

Task<> FsmClearPackageCache::Work(Value) {
    co_await Step->PreprocessClearPackage();
    // Awaited between the two calls of the step, so the step can let go of assets before and load
    // again after.
    co_await PackageUtils::DefaultPackage()->UnloadAllAssets();
    co_await Step->PostprocessClearPackage();
    _machine->ChangeState<FsmAssetUpdateDone>();
}

Task<> FsmAssetUpdateDone::Work(Value) {
    Step->AssetUpdateDone();
    // No change of state follows, so the work ends and KeepUntilDone lets go of the manager. The
    // co_return is what makes this function a coroutine.
    co_return;
}

AssetUpdateMgr::AssetUpdateMgr(const std::shared_ptr<IAssetUpdateStep>& step) {
    _stateMachine.AddNode<FsmInitApp>();
    _stateMachine.AddNode<FsmCheckServerState>();
    _stateMachine.AddNode<FsmUpdatePackageVersion>();
    _stateMachine.AddNode<FsmUpdatePackageManifest>();
    _stateMachine.AddNode<FsmClearPackageCache>();
    _stateMachine.AddNode<FsmCreateDownloader>();
    _stateMachine.AddNode<FsmDownloadFiles>();
    _stateMachine.AddNode<FsmDownloadOver>();
    _stateMachine.AddNode<FsmAssetUpdateDone>();
    // The cast is unchecked, so each node added above must derive from AssetUpdateStateNode. All
    // share one step. The order of adding doesn't set the order of the states; their ChangeState
    // calls do.
    for (const auto& node : _stateMachine.GetNodes()) static_cast<AssetUpdateStateNode&>(*node).Step = step;
}

void AssetUpdateMgr::Start(PlayMode playMode) { _stateMachine.Run<FsmInitApp>(playMode); }

}  // namespace Dorrik
