#include "core/values/bits.hpp"

#include "platform/basics/errors.hpp"

namespace Dorrik {

std::string ConvertHelper::ByteArrayToBinString(std::string_view bytes) {
    std::string digits;
    digits.reserve(bytes.size() * 8);
    for (const char byte : bytes)
        for (int bit = 7; bit >= 0; --bit) digits += byte >> bit & 1 ? '1' : '0';
    return digits;
}

std::string ConvertHelper::BinStringByteArray(std::string_view binStr) {
    std::string bytes(binStr.size() / 8, '\0');
    for (std::size_t i = 0; i < bytes.size() * 8; ++i) {
        const char digit = binStr[i];
        if (digit != '0' && digit != '1') throw platform::FormatError("A binary digit is 0 or 1.");
        bytes[i / 8] = static_cast<char>(bytes[i / 8] << 1 | (digit - '0'));
    }
    return bytes;
}

}  // namespace Dorrik
