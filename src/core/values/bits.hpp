// Bits of numbers: fields, flags and their digits. Bit 0 is the lowest; a position beyond the number's width counts on from 0.
#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

namespace Dorrik {

class BitMaskUtils {
public:
    static bool IsBitTrue(std::int64_t mask, std::int32_t index) { return (mask >> (index & 63) & 1) != 0; }
    // Beyond the top of the mask its sign goes on.
    static std::int64_t TakeBit(std::int64_t mask, std::int32_t index, std::int32_t length) {
        return mask >> (index & 63) & ((std::int64_t(1) << (length & 63)) - 1);
    }
    // The original with the low bits of the new value in the field.
    static std::int32_t ReplaceBit(std::int32_t originalValue, std::int32_t newValue, std::int32_t offset, std::int32_t length) {
        const std::int32_t field = ((1 << (length & 31)) - 1) << (offset & 31);
        return (newValue << (offset & 31) & field) | (originalValue & ~field);
    }
    // Negative masks count as empty.
    static std::int32_t CountMaskBit(std::int32_t mask) { return mask > 0 ? std::popcount(static_cast<std::uint32_t>(mask)) : 0; }
};

template <class T>
concept FlagMask = std::same_as<T, std::int32_t> || std::same_as<T, std::int64_t>;

class MaskFlagUtils {
public:
    template <FlagMask T>
    static bool HasMaskFlag(T mask, std::int32_t flagIndex) {
        return (mask & Flag<T>(flagIndex)) != 0;
    }
    template <FlagMask T>
    [[nodiscard]] static T SetMaskFlag(T mask, std::int32_t flagIndex) {
        return mask | Flag<T>(flagIndex);
    }
    // In the caller's mask.
    template <FlagMask T>
    static void SetMaskFlag(T* mask, std::int32_t flagIndex) {
        *mask |= Flag<T>(flagIndex);
    }
    template <FlagMask T>
    [[nodiscard]] static T ClearMaskFlag(T mask, std::int32_t flagIndex) {
        return mask & ~Flag<T>(flagIndex);
    }

private:
    template <class T>
    static T Flag(std::int32_t index) {
        return T(1) << (index & (8 * sizeof(T) - 1));
    }
};

class ConvertHelper {
public:
    // Eight digits a byte, the highest bit first: "00000101".
    static std::string ByteArrayToBinString(std::string_view bytes);
    // What is left after the last eight digits is ignored. Anything but digits 0 and 1 is a FormatError.
    static std::string BinStringByteArray(std::string_view binStr);
};

}  // namespace Dorrik
