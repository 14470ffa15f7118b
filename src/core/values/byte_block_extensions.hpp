// How the game's own values lie in a byte buffer. What Write puts there, the Read of the same type takes back:
//
//     ByteBlockExtensions::Write(buffer, scores);
//     std::optional<std::vector<std::int32_t>> scores;
//     ByteBlockExtensions::Read(buffer, scores);
//
// Lists, packages and optional values follow a byte that tells whether they are there.
#pragma once

#include <algorithm>
#include <concepts>
#include <optional>
#include <ranges>
#include <string>
#include <string_view>
#include <vector>

#include "platform/basics/geometry.hpp"
#include "platform/data/byte_buffer.hpp"
#include "platform/data/ulid.hpp"

namespace Dorrik {

// An object that writes and reads its own content.
template <class T>
concept Package = std::default_initializable<T> && requires(const T& written, T& read, platform::ByteBuffer& buffer) {
    written.Pack(buffer);
    read.Unpack(buffer);
};

class ByteBlockExtensions {
    using Buffer = platform::ByteBuffer;
    using Vec2 = platform::Vec2;
    using Vec3 = platform::Vec3;
    using Ulid = platform::Ulid;

    template <class T, class... Others>
    static constexpr bool IsOneOf = (std::same_as<T, Others> || ...);
    template <class T>
    static constexpr bool IsNumber =
        IsOneOf<T, std::uint8_t, bool, std::int16_t, std::uint16_t, std::int32_t, std::int64_t, float, double>;
    template <class T>
    static constexpr bool IsItem = IsOneOf<T, std::string, std::optional<std::string>, Vec3, std::int32_t>;
    template <class T>
    static constexpr bool IsPackage = Package<T>;
    template <class T>
    static constexpr bool IsPackage<std::optional<T>> = Package<T>;

public:
    template <class Number>
        requires IsNumber<Number>
    static void Write(Buffer& buffer, Number value) { buffer.Write(value); }
    template <class Number>
        requires IsNumber<Number>
    static void Read(Buffer& buffer, Number& value) { value = buffer.Read<Number>(); }

    // The length in 32 bits, then UTF-8. An absent text has a length of its own.
    static void Write(Buffer& buffer, const std::optional<std::string_view>& text);
    static void Read(Buffer& buffer, std::optional<std::string>& text);
    // An absent text leaves this one empty.
    static void Read(Buffer& buffer, std::string& text);

    static void Write(Buffer& buffer, Vec2 vector) { buffer.Write(vector.x), buffer.Write(vector.y); }
    static void Write(Buffer& buffer, Vec3 vector) { buffer.Write(vector.x), buffer.Write(vector.y), buffer.Write(vector.z); }
    static void Read(Buffer& buffer, Vec2& vector) { vector = ReadVector2(buffer); }
    static void Read(Buffer& buffer, Vec3& vector) { vector = ReadVector3(buffer); }
    static Vec2 ReadVector2(Buffer& buffer);
    static Vec3 ReadVector3(Buffer& buffer);

    static void Write(Buffer& buffer, const Ulid& id);
    static void Read(Buffer& buffer, Ulid& id);

    template <Package T>
    static void Write(Buffer& buffer, const T& package) {
        buffer.WritePresence(true);
        package.Pack(buffer);
    }
    // None for an absent package.
    template <Package T>
    static std::optional<T> Read(Buffer& buffer) {
        if (!buffer.ReadPresence()) return std::nullopt;
        std::optional<T> package(std::in_place);
        package->Unpack(buffer);
        return package;
    }

    // Lists of texts, vectors, 32-bit integers and packages. One of packages is read by hand: presence, count, then each package.
    template <std::ranges::random_access_range List>
        requires(IsItem<std::ranges::range_value_t<List>> || IsPackage<std::ranges::range_value_t<List>>)
    static void Write(Buffer& buffer, const List& list) {
        buffer.WritePresence(true);
        buffer.WriteCount(static_cast<std::uint32_t>(std::ranges::size(list)));
        for (const auto& item : list) Write(buffer, item);
    }
    template <class Item>
        requires IsItem<Item>
    static void Read(Buffer& buffer, std::optional<std::vector<Item>>& list) {
        list = std::nullopt;
        if (!buffer.ReadPresence()) return;
        std::uint32_t count = buffer.ReadCount();
        std::vector<Item> read;
        read.reserve(std::min<std::size_t>(count, buffer.Left() / 4));  // an item takes four bytes at least
        for (; count > 0; --count) Read(buffer, read.emplace_back());
        list = std::move(read);
    }

    // Identifiers, packages and lists that may be absent.
    template <class T>
        requires(!std::convertible_to<T, std::string_view>)
    static void Write(Buffer& buffer, const std::optional<T>& value) {
        if (!value) return buffer.WritePresence(false);
        if constexpr (std::same_as<T, Ulid>) buffer.WritePresence(true);
        Write(buffer, *value);
    }
    static void Read(Buffer& buffer, std::optional<Ulid>& id);

    // The next bytes as they are; the view holds until the buffer is written to.
    static void Read(Buffer& buffer, std::string_view& bytes, std::size_t len) { bytes = buffer.ReadBytes(len); }
    static void Read(Buffer& buffer, std::string& bytes, std::size_t len) { bytes = buffer.ReadBytes(len); }
};

}  // namespace Dorrik
