#include "app/settings.hpp"

#include "platform/data/json.hpp"
#include "platform/device/files.hpp"
#include "records/player_ids.hpp"
#include "startup/built_in_cert.hpp"
#include "startup/debug_client.hpp"
#include "startup/resource_package_utils.hpp"
#include "startup/server_state_checker.hpp"

namespace Dorrik {

void Settings::Apply(const std::string& file) {
    const auto settings = platform::FromJson<Settings>(platform::ReadFile(file));
    const auto set = [](std::string& target, const std::string& value) {
        if (!value.empty()) target = value;
    };
    set(ServerStateChecker::URL, settings.StateServer);
    set(ResourcePackageUtils::AssetCDN, settings.ContentServer);
    set(DebugClient::DefaultDebugUrl, settings.DebugServer);
    if (!settings.DebugTrustAnchorFile.empty()) DebugClient::TrustAnchor = platform::ReadFile(settings.DebugTrustAnchorFile);
    set(BuiltInCert::StoreFile, settings.CertificateFile);
    set(BuiltInCert::StorePassword, settings.CertificatePassword);
    if (!settings.PlayerTagSalt.empty()) TagUtils::TagEncoder = TagUtils::EncoderWith(settings.PlayerTagSalt);
}

}  // namespace Dorrik
