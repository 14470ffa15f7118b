/*
 * Packs assets into bundle files, lists them in a signed manifest and then names the version as
 * the current one. Bundles are written first, the manifest second and the version file last, so
 * whoever reads the version finds what it refers to. An error on the way leaves the version file
 * as it was, though some bundles may already lie in the folder.
 */
#include "tools/content/package_builder.hpp"

#include <openssl/evp.h>
#include <openssl/pem.h>

#include <filesystem>
#include <memory>
#include <set>

#include "platform/basics/errors.hpp"
#include "platform/content/package_format.hpp"
#include "platform/device/files.hpp"

namespace content {

using namespace platform;

namespace {

// Every bundle file begins with it; the client skips it.
std::string Header() {
    std::string header = "Dorrik content bundle\n";
    // The text has 22 characters, and zero bytes fill the rest.
    header.resize(50);
    return header;
}

}  // namespace

void WritePackage(const std::string& folder, const std::string& package, const std::string& version,
                  const std::vector<SourceBundle>& bundles, const std::string& keyFile) {
    std::filesystem::create_directories(folder);
    PackageManifest manifest{.Version = version, .Bundles = {}, .Assets = {}};
    std::set<std::string> keys;
    for (const SourceBundle& source : bundles) {
        std::vector<std::pair<std::string, std::string>> files;
        for (const SourceAsset& asset : source.Assets) {
            // Keys must be unique in the whole package, not just in their bundle.
            if (!keys.insert(asset.Key).second) throw DuplicateKeyError(asset.Key);
            files.emplace_back(asset.Path, asset.Bytes);
            // The bundle itself is added to the manifest after this loop, so the present size is
            // the index it will get.
            manifest.Assets.push_back({asset.Key, asset.Path, static_cast<std::uint32_t>(manifest.Bundles.size()), asset.Tags});
        }
        const std::string bundle = WriteBundle(files), file = Header() + bundle;
        const Sha256Digest digest = Sha256(file);
        // The name holds half of the digest's hex digits. Changed content therefore gets a new
        // file beside the old one, which earlier versions still use.
        const std::string name = source.Name + "_" + HexText(digest).substr(0, 32) + ".bundle";
        // Size and digest count the header in, the checksum does not.
        manifest.Bundles.push_back({name, static_cast<std::int64_t>(file.size()), digest, BundleCrc(bundle)});
        if (!IsPlainName(name)) throw ArgumentError("A bundle can't be called " + source.Name + ".");
        ReplaceFile(JoinPath(folder, name), file, false);
    }
    const std::string content = WriteManifest(manifest);
    // Only its exceptions matter, and they must come before anything refers to this version.
    ReadManifest(content);  // what the client would refuse shows here
    ReplaceFile(JoinPath(folder, ManifestFileName(package, version)), Sign(content, keyFile), false);
    ReplaceFile(JoinPath(folder, VersionFileName(package)), version, false);
}

std::string Sign(std::string_view content, const std::string& keyFile) {
    const std::string pem = ReadFile(keyFile);
    // The buffer is read in place and not copied, so pem has to live as long as this.
    const std::unique_ptr<BIO, decltype(&BIO_free)> text(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())), BIO_free);
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(PEM_read_bio_PrivateKey(text.get(), nullptr, nullptr, nullptr),
                                                                  EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // An Ed25519 signature has 64 bytes.
    unsigned char signature[64];
    std::size_t size = sizeof signature;
    // Ed25519 does its own hashing, so no digest is named, and it signs the content in one call. A
    // key that can't be read is null and ends the condition before it is used.
    if (!key || EVP_PKEY_id(key.get()) != EVP_PKEY_ED25519 ||
        EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key.get()) != 1 ||
        EVP_DigestSign(context.get(), signature, &size, reinterpret_cast<const unsigned char*>(content.data()), content.size()) !=
            1)
        throw FileError(keyFile + " is no private Ed25519 key.");
    // The signature follows the unchanged content, so 100 bytes become 164.
    return std::string(content).append(reinterpret_cast<const char*>(signature), size);
}

}  // namespace content
