/*
 * Builds the download address of a content file and opens bundle files behind their header. The
 * base address is chosen anew on each call, so a change of the switch or of the stored address
 * counts from the next file on.
 */
#include "startup/package_services.hpp"

#include "platform/device/preferences.hpp"
#include "platform/network/uri.hpp"
#include "startup/resource_package_utils.hpp"

namespace Dorrik {

using platform::Bundle;
using platform::BundleFile;

std::string RemoteServices::GetRemoteMainURL(const std::string& fileName) {
    const auto& preferences = platform::Preferences::Current();
    // The switch alone isn't enough: without a stored address the usual base stays in use.
    const bool custom =
        ResourcePackageUtils::UseCustomCdnForAssetUpdate() && preferences.HasKey(ResourcePackageUtils::CustomCdnKey);
    return CombineUriToString(custom ? preferences.GetString(ResourcePackageUtils::CustomCdnKey) : ResourcePackageUtils::AssetCDN,
                              fileName);
}

std::string RemoteServices::CombineUriToString(std::string_view baseUri, std::string_view relativeOrAbsoluteUri) {
    return platform::ResolveUri(baseUri, relativeOrAbsoluteUri);
}

std::shared_ptr<Bundle> GameDecryptionServices::LoadBundle(const BundleFile& file) { return Bundle::Open(file, GetFileOffset()); }

platform::Task<std::shared_ptr<Bundle>> GameDecryptionServices::LoadBundleAsync(const BundleFile& file) {
    // The file is captured by value, since the task may still run when the caller's reference is
    // gone.
    return platform::OnPool([file] { return Bundle::Open(file, GetFileOffset()); });
}

std::string GameDecryptionServices::ReadFileData(const BundleFile&) { throw platform::NotImplementedError(); }
std::string GameDecryptionServices::ReadFileText(const BundleFile&) { throw platform::NotImplementedError(); }

}  // namespace Dorrik
