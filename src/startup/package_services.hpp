// What the content package needs to know of the game: where its files are downloaded from, and how a bundle file is opened.
#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <string>
#include <string_view>

#include "platform/content/assets.hpp"

namespace Dorrik {

class RemoteServices : public platform::RemoteAddresses {
public:
    std::string GetRemoteMainURL(const std::string& fileName) override;
    std::string GetRemoteFallbackURL(const std::string& fileName) override { return GetRemoteMainURL(fileName); }
    // A base without a slash at its end loses its last segment; a whole address as the second text replaces the base.
    static std::string CombineUriToString(std::string_view baseUri, std::string_view relativeOrAbsoluteUri);
};

class GameDecryptionServices : public platform::BundleOpener {
public:
    // Every bundle file begins with as many bytes; what they say doesn't matter.
    static constexpr std::array<std::byte, 50> HeaderData{};
    static constexpr std::size_t GetFileOffset() { return HeaderData.size(); }

    std::shared_ptr<platform::Bundle> LoadBundle(const platform::BundleFile& file) override;
    platform::Task<std::shared_ptr<platform::Bundle>> LoadBundleAsync(const platform::BundleFile& file) override;
    // There is no other way to open one.
    std::shared_ptr<platform::Bundle> LoadBundleFallback(const platform::BundleFile&) { return nullptr; }
    // Both are a NotImplementedError: the package has bundles only.
    std::string ReadFileData(const platform::BundleFile& file);
    std::string ReadFileText(const platform::BundleFile& file);
};

}  // namespace Dorrik
