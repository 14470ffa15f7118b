#include "core/values/hashing.hpp"

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>

#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/crypto.hpp"

namespace Dorrik {

using platform::Digest;
using platform::DigestKind;

std::string HashUtils::Md5(std::string_view strToEncrypt) { return platform::ToHex(Digest::Of(DigestKind::Md5, strToEncrypt)); }
std::string HashUtils::Md516L(std::string_view strToEncrypt) { return Md5(strToEncrypt).substr(8, 16); }
std::string HashUtils::Sha1(std::string_view strToEncrypt) {
    return platform::ToHex(Digest::Of(DigestKind::Sha1, strToEncrypt), platform::HexCase::Upper);
}

std::string FileHashUtils::HashFile(const std::string& fileName, HashMethod hashMethod) {
    std::error_code ignored;
    if (!std::filesystem::is_regular_file(fileName, ignored)) return {};
    std::ifstream file(fileName, std::ios::binary);
    if (!file) throw platform::FileError("Could not read " + fileName + ": " + std::strerror(errno));
    const auto digest = HashData(file, hashMethod);
    if (!digest) throw platform::ArgumentOutOfRangeError("hashMethod");
    return ByteArrayToHexString(*digest);
}

std::optional<std::string> FileHashUtils::HashData(std::istream& stream, HashMethod hashMethod) {
    if (hashMethod != HashMethod::MD5 && hashMethod != HashMethod::SHA1) return std::nullopt;
    Digest digest(hashMethod == HashMethod::MD5 ? DigestKind::Md5 : DigestKind::Sha1);
    char buffer[65536];
    do {
        stream.read(buffer, sizeof buffer);
        digest.Add({buffer, static_cast<std::size_t>(stream.gcount())});
    } while (stream);
    if (stream.bad()) throw platform::FileError("Could not read all that was to be hashed.");
    return digest.Finish();
}

std::string FileHashUtils::ByteArrayToHexString(std::string_view buf) { return platform::ToHex(buf, platform::HexCase::Upper); }

}  // namespace Dorrik
