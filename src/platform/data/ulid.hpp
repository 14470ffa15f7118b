// A 128-bit identifier whose order is that of its making: 48 bits of milliseconds, then 80 random bits.
#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

struct Ulid {
    std::array<std::uint8_t, 16> Bytes{};  // the most significant first, as in every binary form

    static Ulid New();
    static Ulid New(std::int64_t unixMilliseconds);
    // The 26 characters of the standard text, in either letter case; none for anything else.
    static std::optional<Ulid> Parse(std::string_view text);

    std::int64_t UnixMilliseconds() const;
    std::string ToString() const;
    auto operator<=>(const Ulid&) const = default;

    static void Members(auto& self, auto&& v) { v("Bytes", self.Bytes); }
    static constexpr bool IsValueStructure = true;
};

}  // namespace platform

template <>
struct std::hash<platform::Ulid> {
    std::size_t operator()(const platform::Ulid& id) const {
        return std::hash<std::string_view>()({reinterpret_cast<const char*>(id.Bytes.data()), id.Bytes.size()});
    }
};
