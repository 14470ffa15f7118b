/*
 * Turns a colour name or hexadecimal digits into a Color. Both ways lead through one 32-bit
 * number, red in the highest byte and opacity in the lowest, which FromBytes splits into channels
 * from 0 to 1.
 */
#include "platform/basics/html_color.hpp"

#include <charconv>
#include <cstdint>

#include "platform/basics/letter_case.hpp"

namespace platform {

namespace {

constexpr struct {
    std::string_view Name;
    std::uint32_t Rgb;
} names[]{
    {"aqua", 0x00FFFF},      {"black", 0x000000},   {"blue", 0x0000FF},    {"brown", 0xA52A2A},  {"cyan", 0x00FFFF},
    {"darkblue", 0x00008B},  {"fuchsia", 0xFF00FF}, {"gray", 0x808080},    {"green", 0x008000},  {"grey", 0x808080},
    {"lightblue", 0xADD8E6}, {"lime", 0x00FF00},    {"magenta", 0xFF00FF}, {"maroon", 0x800000}, {"navy", 0x000080},
    {"olive", 0x808000},     {"orange", 0xFFA500},  {"purple", 0x800080},  {"red", 0xFF0000},    {"silver", 0xC0C0C0},
    {"teal", 0x008080},      {"white", 0xFFFFFF},   {"yellow", 0xFFFF00},
};

constexpr Color FromBytes(std::uint32_t rgba) {
    const auto channel = [rgba](int shift) { return static_cast<float>(rgba >> shift & 0xFF) / 255; };
    return {channel(24), channel(16), channel(8), channel(0)};
}

}  // namespace

std::optional<Color> ParseHtmlColor(std::string_view text) {
    for (const auto& [name, rgb] : names)
        if (EqualIgnoringCase(name, text)) return FromBytes(rgb << 8 | 0xFF);

    if (!text.starts_with('#')) return std::nullopt;
    text.remove_prefix(1);
    std::uint32_t digits = 0;
    // An empty rest, a foreign character or an overflow ends here. Leading zeros can still make a
    // text too long without overflow, so the length is checked as well.
    const auto [end, error] = std::from_chars(text.begin(), text.end(), digits, 16);
    if (error != std::errc() || end != text.end()) return std::nullopt;

    const bool isShort = text.size() == 3 || text.size() == 4;
    if (!isShort && text.size() != 6 && text.size() != 8) return std::nullopt;
    if (isShort) {  // each digit stands for two
        std::uint32_t twice = 0;
        // Multiplying by 0x11 doubles a digit: 0xF80 becomes 0xFF8800. With three digits the
        // fourth round adds nothing.
        for (int i = 0; i < 4; ++i) twice |= (digits >> 4 * i & 0xF) * 0x11 << 8 * i;
        digits = twice;
    }
    // Without opacity digits the colour moves up a byte and gets 0xFF: 0xFF8800 becomes
    // 0xFF8800FF.
    const bool isOpaque = text.size() == 3 || text.size() == 6;
    return FromBytes(isOpaque ? digits << 8 | 0xFF : digits);
}

}  // namespace platform
