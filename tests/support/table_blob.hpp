// Writes blobs of configuration tables: TableBlob(row, row) from rows, or piece by piece with BlobWriter.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"

// Appends values to Bytes in the binary form of configuration tables. The Put overloads call one
// another: a list or map writes its size and then its items, a described record its members, until
// numbers, flags and text are reached. Whole numbers, sizes and enums end in PutCompact. TableBlob
// puts a row count before its rows, the same form as a list of them.
class BlobWriter {
public:
    std::string Bytes;

    // The shortest form that holds the number.
    BlobWriter& Put(std::int32_t number) { return PutCompact(static_cast<std::uint32_t>(number), 5); }
    BlobWriter& Put(std::int64_t number) { return PutCompact(static_cast<std::uint64_t>(number), 9); }
    BlobWriter& Put(float number) { return Bytes.append(reinterpret_cast<const char*>(&number), sizeof number), *this; }
    BlobWriter& Put(bool value) { return Bytes += value ? '\1' : '\0', *this; }
    BlobWriter& Put(const std::string& text) { return Put(static_cast<std::int32_t>(text.size())), Bytes += text, *this; }
    // Without this overload a literal would turn into a bool, a conversion that C++ prefers to the
    // one to std::string.
    BlobWriter& Put(const char* text) { return Put(std::string(text)); }
    // No text is written as an empty one, without the flag that other optionals get.
    BlobWriter& Put(const std::optional<std::string>& text) { return Put(text.value_or("")); }
    template <class E>
    requires std::is_enum_v<E> BlobWriter& Put(E value) { return Put(static_cast<std::int32_t>(value)); }
    template <class T>
    BlobWriter& Put(const std::optional<T>& value) {
        Put(value.has_value());
        return value ? Put(*value) : *this;
    }
    template <class T>
    BlobWriter& Put(const std::vector<T>& list) {
        Put(static_cast<std::int32_t>(list.size()));
        for (const T& item : list) Put(item);
        return *this;
    }
    template <class K, class V>
    BlobWriter& Put(const platform::OrderedMap<K, V>& map) {
        Put(static_cast<std::int32_t>(map.size()));
        for (const auto& [key, value] : map) Put(key), Put(value);
        return *this;
    }
    template <platform::Described T>
    BlobWriter& Put(const T& record) {
        T::Members(record, [&]<class M>(std::string_view, M&& member, auto...) {
            if constexpr (!platform::ComputedMember<M>) Put(member);
        });
        return *this;
    }

private:
    // The ones that lead the first byte count the bytes after it, and the number follows highest
    // byte first. 300 needs more than 7 bits, so it takes two bytes: 0x81, 0x2C.
    BlobWriter& PutCompact(std::uint64_t number, int longest) {
        int length = 1;
        while (length < longest && number >> 7 * length) ++length;
        const int ones = length - 1;  // in front of the first byte, then a zero
        for (int i = length - 1; i >= 0; --i) {
            // With nine bytes the first is all ones and carries no part of the number; a shift by
            // 64 would be undefined.
            const std::uint64_t byte = i < 8 ? number >> 8 * i : 0;
            Bytes += static_cast<char>(i == length - 1 ? byte | (0xFF00 >> ones & 0xFF) : byte);
        }
        return *this;
    }
};

template <class... Rows>
std::string TableBlob(const Rows&... rows) {
    BlobWriter blob;
    blob.Put(static_cast<std::int32_t>(sizeof...(rows)));
    (blob.Put(rows), ...);
    return blob.Bytes;
}
