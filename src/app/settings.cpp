/*
 * Reads the settings of one installation and puts each into the static place from which its user
 * takes it. Values that are left out keep what is built in, except those for the SDK, which are
 * replaced as they are. The device must be in use before, because the folder for secrets and the
 * default key path come from it.
 */
#include "app/settings.hpp"

#include <cstdlib>

#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "platform/device/secrets.hpp"
#include "records/player_ids.hpp"
#include "sdk/manager/quilp_sdk_mgr.hpp"
#include "startup/built_in_cert.hpp"
#include "startup/debug_client.hpp"
#include "startup/resource_package_utils.hpp"
#include "startup/server_state_checker.hpp"

namespace Dorrik {

namespace {

// With HOME as /home/ann this is /home/ann/.config/, the application's id and /secrets.key.
// Without HOME it starts at the current folder.
std::string OwnKeyFile() {
    const char* home = std::getenv("HOME");
    return platform::JoinPath(home ? home : ".", ".config/" + platform::Device::Current().ApplicationId + "/secrets.key");
}

}  // namespace

void Settings::Apply(const std::string& file) {
    // Without a file the steps below still run with empty settings, since the secrets have to be
    // set up in any case.
    const auto settings = file.empty() ? Settings() : platform::FromJson<Settings>(platform::ReadFile(file));
    const auto set = [](std::string& target, const std::string& value) {
        if (!value.empty()) target = value;
    };
    set(ServerStateChecker::URL, settings.StateServer);
    set(ResourcePackageUtils::AssetCDN, settings.ContentServer);
    set(DebugClient::DefaultDebugUrl, settings.DebugServer);
    if (!settings.DebugTrustAnchorFile.empty()) DebugClient::TrustAnchor = platform::ReadFile(settings.DebugTrustAnchorFile);
    set(BuiltInCert::StoreFile, settings.CertificateFile);
    set(BuiltInCert::StorePassword, settings.CertificatePassword);
    // The encoder is replaced only for a given salt; an empty one would change every tag.
    if (!settings.PlayerTagSalt.empty()) TagUtils::TagEncoder = TagUtils::EncoderWith(settings.PlayerTagSalt);

    QuilpSDK::QuilpSDKServers& sdk = QuilpSDK::QuilpSDKMgr::Installed;
    // Assigned without a test for empty, so these four do not keep earlier values.
    sdk.IpHost = settings.SdkServer;
    sdk.Hosts = settings.SdkServers;
    sdk.AppId = settings.SdkAppId;
    sdk.AppKey = settings.SdkAppKey;
    if (!settings.SdkPublicKeyFile.empty()) sdk.RsaPublicKeyAsset = platform::ReadFile(settings.SdkPublicKeyFile);

    const std::string secrets = platform::JoinPath(platform::Device::Current().DataFolder, "secrets");
    const std::string key = settings.SecretsKeyFile.empty() ? OwnKeyFile() : settings.SecretsKeyFile;
    platform::Secrets::Use(std::make_shared<platform::Secrets>(secrets, key));
}

}  // namespace Dorrik
