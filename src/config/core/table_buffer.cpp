#include "config/core/table_buffer.hpp"

#include "platform/basics/text.hpp"

namespace Dorrik {

void TableBuffer::Fail() { throw TableError(); }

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
