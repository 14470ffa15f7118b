/*
 * Takes values from the blob for TableBuffer, checking the bytes left before using them, so that a
 * blob that ends early gives a TableError instead of a read past its end.
 */
#include "config/core/table_buffer.hpp"

#include "platform/basics/text.hpp"

namespace Dorrik {

void TableBuffer::Fail() { throw TableError(); }

std::uint64_t TableBuffer::ReadCompactByBytes(int longest) {
    if (_at == _end) Fail();
    const auto first = static_cast<std::uint8_t>(*_at);
    const int length = std::min(std::countl_one(first) + 1, longest);
    if (Size() < static_cast<std::size_t>(length)) Fail();
    // The mask drops the length bits: for 0x81 0x2C the length is 2, 0x81 & 0x3F leaves 1, and 1
    // << 8 | 0x2C makes 300.
    std::uint64_t value = first & 0xFF >> length;
    for (int i = 1; i < length; ++i) value = value << 8 | static_cast<std::uint8_t>(_at[i]);
    _at += length;
    return value;
}

float TableBuffer::ReadFloat() {
    float value;
    if (Size() < sizeof value) Fail();
    std::memcpy(&value, _at, sizeof value);
    _at += sizeof value;
    return value;
}

bool TableBuffer::ReadBool() {
    if (_at == _end) Fail();
    return *_at++ != 0;
}

void TableBuffer::Read(std::string& value) {
    const std::int32_t size = ReadSize();
    // A negative size gives an empty text too.
    if (size < 1) return value.clear();
    if (static_cast<std::size_t>(size) > Size()) Fail();
    platform::AssignUtf8(value, {_at, static_cast<std::size_t>(size)});
    _at += size;
}

std::size_t TableBuffer::ReadCount() {
    const std::int32_t count = ReadSize();
    if (count < 0) throw platform::ArgumentOutOfRangeError("count", count);
    return std::min(static_cast<std::size_t>(count), Size());
}

}  // namespace Dorrik
