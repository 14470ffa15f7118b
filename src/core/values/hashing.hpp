// MD5 and SHA-1 of texts and files, in the letter case that each of these texts has always had.
#pragma once

#include <cstdint>
#include <istream>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace Dorrik {

// Of a text this takes the UTF-8 bytes.
class HashUtils {
public:
    static std::string Md5(std::string_view strToEncrypt);     // 32 lower-case digits
    static std::string Md516L(std::string_view strToEncrypt);  // the 16 in the middle of them
    static std::string Sha1(std::string_view strToEncrypt);    // 40 upper-case digits

    static std::string Md5(std::span<const std::uint8_t> bytes) { return Md5(AsText(bytes)); }
    static std::string Md516L(std::span<const std::uint8_t> bytes) { return Md516L(AsText(bytes)); }
    static std::string Sha1(std::span<const std::uint8_t> bytes) { return Sha1(AsText(bytes)); }

private:
    static std::string_view AsText(std::span<const std::uint8_t> bytes) {
        return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
    }
};

class FileHashUtils {
public:
    enum class HashMethod : std::int32_t { SHA1, MD5 };

    // Upper-case digits; empty where there is no such file.
    static std::string MD5File(const std::string& fileName) { return HashFile(fileName, HashMethod::MD5); }
    static std::string SHA1File(const std::string& fileName) { return HashFile(fileName, HashMethod::SHA1); }
    static std::string HashFile(const std::string& fileName, HashMethod hashMethod);

    // The digest's bytes of all that is left in the stream; none for an unknown method.
    static std::optional<std::string> HashData(std::istream& stream, HashMethod hashMethod);
    static std::string ByteArrayToHexString(std::string_view buf);
};

}  // namespace Dorrik
