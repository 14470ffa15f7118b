#include "startup/update_step.hpp"

#include "platform/basics/text.hpp"
#include "platform/device/device.hpp"
#include "platform/device/preferences.hpp"
#include "startup/application.hpp"
#include "startup/native_alert.hpp"
#include "startup/resource_package_utils.hpp"

namespace Dorrik {

using platform::Reachability;
using platform::Task;
using platform::TaskSource;

namespace {

Task<bool> Ask(const std::string& title, const std::string& message, const std::string& positive, bool positiveAnswer,
               const std::string& negative) {
    const TaskSource<bool> answer;
    NativeAlert::Show(
        title, message, positive, [answer, positiveAnswer] { answer.SetResult(positiveAnswer); }, negative,
        [answer, positiveAnswer] { answer.SetResult(!positiveAnswer); });
    return answer.Task();
}

Task<bool> OfferRetry(const std::string& message) {
    const TaskSource<bool> answer;
    NativeAlert::Show("提示", message, "重试", [answer] { answer.SetResult(true); });
    return answer.Task();
}

}  // namespace

Task<bool> DefaultAssetUpdateStep::PackageInitSuccess() { co_return true; }

Task<> DefaultAssetUpdateStep::VersionMandatoryUpdate(std::string) {
    const TaskSource<> pressed;
    NativeAlert::Show("提示", "有新版本下载!", "更新", [pressed] { pressed.SetResult(); });
    return pressed.Task();
}

Task<bool> DefaultAssetUpdateStep::VersionOptionalUpdate(std::string) {
    return Ask("提示", "有新版本下载!", "更新", false, "忽略");
}

Task<bool> DefaultAssetUpdateStep::ConnectGatewayFailed(std::exception_ptr e) {
    return Ask("提示", "无法连接到网关服务器,获取网关信息失败 " + MessageOf(e), "关闭", false, "重试");
}

Task<bool> DefaultAssetUpdateStep::UpdatePackageVersionFailed(std::string) { return OfferRetry("更新资源版本失败,请重试! "); }
Task<bool> DefaultAssetUpdateStep::UpdatePackageManifestFailed(std::string) { return OfferRetry("更新资源清单失败,请重试!"); }

Task<bool> DefaultAssetUpdateStep::AssetDownloadPrompt(std::int64_t totalDownloadBytes) {
    const auto& preferences = platform::Preferences::Current();
    const std::int32_t wifiLimit = preferences.GetInt("AssetUpdatePromptLimitForWifi", 10 << 20);
    const std::int32_t mobileLimit = preferences.GetInt("AssetUpdatePromptLimitForMobile", 5 << 20);
    const Reachability network = platform::Device::Current().Network;

    const char* text = "本次更新资源大小：{0}，您目前连接的是WiFi，可放心更新游戏资源";
    bool asks = network != Reachability::LocalNetwork || totalDownloadBytes >= wifiLimit;
    if (network == Reachability::MobileData) {
        text = "本次更新资源大小：{0}，您目前使用的是移动网络，请关注您的数据流量。";
        asks = totalDownloadBytes >= mobileLimit;
    }
    if (!asks) co_return true;
    const std::string size = GetShownSize(static_cast<double>(totalDownloadBytes));
    co_return co_await Ask("资源更新", platform::Format(text, {size}), "关闭", false, "下载");
}

Task<bool> DefaultAssetUpdateStep::DownloadAssetFilesFailed(std::string) {
    return Ask("资源更新", "文件下载出现错误,请重试", "关闭", false, "重试");
}

// The update goes on behind the dialog.
Task<> DefaultAssetUpdateStep::UpdatePackageManifestSuccess(std::string oldVersion, std::string newVersion) {
    if (co_await CheckRestartGame(oldVersion, newVersion))
        NativeAlert::Show("提示", "游戏需要重启", "确定", DorrikApplication::Quit);
}

Task<> DefaultAssetUpdateStep::PreprocessClearPackage() { co_return; }
Task<> DefaultAssetUpdateStep::PostprocessClearPackage() { co_return; }

std::string DefaultAssetUpdateStep::GetShownSize(double size) { return ResourcePackageUtils::GetHumanReadableByteSize(size); }

Task<bool> DefaultAssetUpdateStep::CheckRestartGame(std::string oldVersion, std::string newVersion) {
    constexpr const char* key = "RestartVersionData";
    if (!Package().IsLocationValid(key)) co_return false;
    const auto data = co_await LoadAssetAsync<RestartVersionData>(key);
    try {
        co_return data && data->NeedRestart(oldVersion, newVersion);
    } catch (const platform::FormatError& error) { platform::Console::Exception(error); }
    co_return false;
}

platform::AssetPackage& DefaultAssetUpdateStep::Package() {
    platform::AssetPackage* const package = ResourcePackageUtils::DefaultPackage();
    if (!package) throw platform::InvalidOperationError("The content package isn't there yet.");
    return *package;
}

std::string DefaultAssetUpdateStep::MessageOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) { return known.what(); } catch (...) {
        return {};
    }
}

}  // namespace Dorrik
