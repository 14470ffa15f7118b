// Bytes that grow as they are written, with one place for reading and writing. Numbers are little-endian.
#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <type_traits>

namespace platform {

class ByteBuffer {
public:
    ByteBuffer() = default;
    // Holds these bytes, with the place at their beginning.
    explicit ByteBuffer(std::string bytes) : _bytes(std::move(bytes)) {}

    const std::string& Bytes() const { return _bytes; }
    std::size_t Position() const { return _position; }
    void SetPosition(std::size_t position);
    // How many bytes are behind the place.
    std::size_t Left() const { return _bytes.size() - _position; }

    // Replaces what is behind the place, and goes on at the end.
    void WriteBytes(std::string_view bytes) {
        _bytes.replace(_position, bytes.size(), bytes);
        _position += bytes.size();
    }
    // The next bytes, until the buffer is written to. Reading more than there is is an IndexOutOfRangeError, here and below.
    std::string_view ReadBytes(std::size_t count) {
        if (count > Left()) FailEnd();
        _position += count;
        return std::string_view(_bytes).substr(_position - count, count);
    }

    template <class Number>
        requires std::is_arithmetic_v<Number>
    void Write(Number number) { WriteBytes({reinterpret_cast<const char*>(&number), sizeof(Number)}); }
    template <class Number>
        requires std::is_arithmetic_v<Number> Number Read() {
            const std::string_view bytes = ReadBytes(sizeof(Number));
            if constexpr (std::is_same_v<Number, bool>) {
                return bytes[0] != 0;
            } else {
                Number number;
                std::memcpy(&number, bytes.data(), sizeof(Number));
                return number;
            }
        }

    // One byte before everything that may be absent. Reading another one than these two is a FormatError.
    void WritePresence(bool isPresent) { Write(isPresent); }
    bool ReadPresence();

    // Small numbers take few bytes: seven bits in each, the lowest first.
    void WriteCount(std::uint32_t count);
    std::uint32_t ReadCount();

private:
    static_assert(std::endian::native == std::endian::little, "Numbers are copied as they lie in memory.");
    [[noreturn]] static void FailEnd();

    std::string _bytes;
    std::size_t _position = 0;
};

}  // namespace platform
