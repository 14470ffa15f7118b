/*
 * Holds the checked and variable-length parts of the buffer, built on its fixed-size Read and
 * Write, which move the shared place forward.
 */
#include "platform/data/byte_buffer.hpp"

#include "platform/basics/errors.hpp"

namespace platform {

void ByteBuffer::FailEnd() { throw IndexOutOfRangeError("The buffer ends before the value does."); }

void ByteBuffer::SetPosition(std::size_t position) {
    // The end itself is allowed. Anything beyond would make the subtraction in Left wrap around.
    if (position > _bytes.size()) throw IndexOutOfRangeError("The place is behind the end of the buffer.");
    _position = position;
}

bool ByteBuffer::ReadPresence() {
    // Read as a number, since Read<bool> would take any byte but 0 for true.
    const auto mark = Read<std::uint8_t>();
    if (mark > 1) throw FormatError("标识既非Null，也非NotNull，可能是流位置发生了错误。");
    return mark == 1;
}

void ByteBuffer::WriteCount(std::uint32_t count) {
    // The high bit says that more follows: 300 becomes 0xAC, 0x02.
    for (; count > 127; count >>= 7) Write(static_cast<std::uint8_t>(count | 0x80));
    Write(static_cast<std::uint8_t>(count));
}

std::uint32_t ByteBuffer::ReadCount() {
    // Five bytes carry 35 bits, so the sum needs the wider type for the check against 32 bits to
    // work. Only the fifth byte can exceed them, and then the loop ends in the error.
    std::uint64_t count = 0;
    for (int shift = 0; shift < 35; shift += 7) {
        const auto byte = Read<std::uint8_t>();
        count |= std::uint64_t{byte & 0x7Fu} << shift;
        if (byte < 0x80 && count <= UINT32_MAX) return static_cast<std::uint32_t>(count);
    }
    throw FormatError("A count is longer than 32 bits.");
}

}  // namespace platform
