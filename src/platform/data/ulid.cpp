/*
 * Makes 16-byte identifiers from a clock reading and random bytes, and turns them into
 * 26-character text and back. Both text directions pass through one 128-bit integer, five bits a
 * character, most significant first, so ids and their texts sort alike.
 */
#include "platform/data/ulid.hpp"

#include <algorithm>
#include <chrono>
#include <random>

namespace platform {

namespace {
constexpr std::string_view alphabet = "0123456789ABCDEFGHJKMNPQRSTVWXYZ";
}

Ulid Ulid::New() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return New(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

Ulid Ulid::New(std::int64_t unixMilliseconds) {
    // One generator per thread, seeded at its first use, so making an id takes no lock.
    thread_local std::mt19937_64 random{std::random_device{}()};
    Ulid id;
    // Shifts run 40, 32, down to 0; bits above the 48th are dropped.
    for (std::size_t i = 0; i < 6; ++i) id.Bytes[i] = static_cast<std::uint8_t>(unixMilliseconds >> (40 - 8 * i));
    std::ranges::generate(id.Bytes.begin() + 6, id.Bytes.end(), [] { return static_cast<std::uint8_t>(random()); });
    return id;
}

std::int64_t Ulid::UnixMilliseconds() const {
    std::int64_t time = 0;
    for (std::size_t i = 0; i < 6; ++i) time = time << 8 | Bytes[i];
    return time;
}

// 26 characters of five bits are two bits more than there are; the first character is at most 7.
std::string Ulid::ToString() const {
    std::string text(26, '0');
    unsigned __int128 bits = 0;
    for (const std::uint8_t byte : Bytes) bits = bits << 8 | byte;
    for (auto place = text.rbegin(); place != text.rend(); ++place, bits >>= 5)
        *place = alphabet[static_cast<std::size_t>(bits & 31)];
    return text;
}

std::optional<Ulid> Ulid::Parse(std::string_view text) {
    if (text.size() != 26 || text[0] > '7') return std::nullopt;
    unsigned __int128 bits = 0;
    for (const char c : text) {
        // Lower case is folded first: 'a' is 97, less 32 gives 'A', digit 10. I, L, O and U aren't
        // in the alphabet and fail.
        const auto digit = alphabet.find(c >= 'a' && c <= 'z' ? static_cast<char>(c - 32) : c);
        if (digit == alphabet.npos) return std::nullopt;
        bits = bits << 5 | digit;
    }
    Ulid id;
    for (auto byte = id.Bytes.rbegin(); byte != id.Bytes.rend(); ++byte, bits >>= 8) *byte = static_cast<std::uint8_t>(bits);
    return id;
}

}  // namespace platform
