// Reads the blob of a configuration table, front to back.
//
// Numbers are compact: the first byte tells how many follow, highest byte first. Texts, lists and maps have their count in
// front, what may be absent a truth value. A record is its members in the order of its list, with nothing around them; once it
// is read, its `PostInit()` runs if it has one.
#pragma once

#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "config/core/hooks.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

// A blob that is not what its table expects.
class TableError : public platform::Exception {
public:
    using Exception::Exception;
};

class TableBuffer {
public:
    // The bytes are not copied. They must stay until the table is read; an owner that is given keeps them.
    explicit TableBuffer(std::string_view bytes, std::shared_ptr<const void> owner = {})
        : _at(bytes.data()), _end(bytes.data() + bytes.size()), _owner(std::move(owner)) {}

    // The number of bytes left.
    std::size_t Size() const { return static_cast<std::size_t>(_end - _at); }

    // Where the bytes end too early these are a TableError, and a number leaves the buffer where it was.
    std::int32_t ReadInt() { return static_cast<std::int32_t>(ReadUint()); }
    std::uint32_t ReadUint() { return static_cast<std::uint32_t>(ReadCompact<5>()); }
    std::int64_t ReadLong() { return static_cast<std::int64_t>(ReadCompact<9>()); }
    std::int32_t ReadSize() { return ReadInt(); }
    float ReadFloat();
    bool ReadBool();
    std::string ReadString() { return Read<std::string>(); }

    void Read(std::int32_t& value) { value = ReadInt(); }
    void Read(std::int64_t& value) { value = ReadLong(); }
    void Read(float& value) { value = ReadFloat(); }
    void Read(bool& value) { value = ReadBool(); }
    void Read(std::string& value);
    // Texts are always there; only the game's own records know absent ones.
    void Read(std::optional<std::string>& value) { Read(value ? *value : value.emplace()); }

    // Any number: nobody checks that it is a member.
    template <class E>
        requires std::is_enum_v<E>
    void Read(E& value) { value = static_cast<E>(ReadInt()); }

    template <class T>
    void Read(std::optional<T>& value) {
        value.reset();
        if (ReadBool()) Read(value.emplace());
    }

    // A row of a family, whose class its type id tells.
    template <class T>
    void Read(std::unique_ptr<T>& value) {
        value = T::ReadFamily(*this);
    }

    template <class T>
    void Read(std::vector<T>& list) {
        const std::size_t count = ReadCount();
        list.clear();
        list.reserve(count);
        for (std::size_t i = 0; i < count; ++i) Read(list.emplace_back());
    }

    template <class K, class V>
    void Read(platform::OrderedMap<K, V>& map) {
        const std::size_t count = ReadCount();
        map.clear();
        map.reserve(count);
        for (std::size_t i = 0; i < count; ++i) {
            K key = Read<K>();
            V value = Read<V>();
            const auto [place, added] = map.try_emplace(std::move(key), std::move(value));
            if (!added) throw platform::DuplicateKeyError(platform::KeyText(place->first));
        }
    }

    template <platform::Described T>
    void Read(T& record) {
        T::Members(record, [&]<class M>(std::string_view, M&& member, auto...) {
            if constexpr (!platform::ComputedMember<M>) Read(member);
        });
        if constexpr (detail::HasPostInit<T>) record.PostInit();
    }

    // The type id in front says which of the rows it is; any other is a TableError.
    template <class Family, class... Rows>
    std::unique_ptr<Family> ReadOneOf() {
        const std::int32_t typeId = ReadInt();
        std::unique_ptr<Family> row;
        (
            [&] {
                if (typeId == Rows::RowTypeId) row = std::make_unique<Rows>(Read<Rows>());
            }(),
            ...);
        if (!row) Fail();
        return row;
    }

    template <class T>
    T Read() {
        T value{};
        Read(value);
        return value;
    }

private:
    [[noreturn]] static void Fail();
    // Of a list or map. Every element takes a byte at least, so a damaged count can't ask for more memory than the blob is worth.
    std::size_t ReadCount();

    // The forms of 32 and 64 bits differ in how long they can get. Lengths alternate at random, so nothing here branches on them.
    template <int Longest>
    std::uint64_t ReadCompact() {
        if (Size() < 8) return ReadCompactByBytes(Longest);
        std::uint64_t bytes;
        std::memcpy(&bytes, _at, 8);
        bytes = __builtin_bswap64(bytes);
        const int length = std::min(std::countl_one(bytes) + 1, Longest);
        if (length > 8) return ReadCompactByBytes(Longest);
        _at += length;
        return bytes << length >> (64 - 7 * length);  // seven bits of each byte are the number's
    }
    std::uint64_t ReadCompactByBytes(int longest);

    const char* _at;
    const char* _end;
    std::shared_ptr<const void> _owner;
};

}  // namespace Dorrik
