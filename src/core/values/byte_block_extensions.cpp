#include "core/values/byte_block_extensions.hpp"

#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik {

namespace {
constexpr std::int32_t absentText = 0x7FFFFFFF;
}

void ByteBlockExtensions::Write(Buffer& buffer, const std::optional<std::string_view>& text) {
    if (!text) return buffer.Write(absentText);
    if (text->size() >= absentText) throw platform::ArgumentOutOfRangeError("text");
    buffer.Write(static_cast<std::int32_t>(text->size()));
    buffer.WriteBytes(*text);
}

void ByteBlockExtensions::Read(Buffer& buffer, std::optional<std::string>& text) {
    text = std::nullopt;
    const auto length = buffer.Read<std::int32_t>();
    if (length == absentText) return;
    const std::string_view bytes = buffer.ReadBytes(static_cast<std::size_t>(length));  // a negative length is beyond every end
    platform::AssignUtf8(text.emplace(), bytes);
}

void ByteBlockExtensions::Read(Buffer& buffer, std::string& text) {
    std::optional<std::string> read;
    Read(buffer, read);
    text = std::move(read).value_or("");
}

platform::Vec2 ByteBlockExtensions::ReadVector2(Buffer& buffer) {
    const auto x = buffer.Read<float>();
    return {x, buffer.Read<float>()};
}

platform::Vec3 ByteBlockExtensions::ReadVector3(Buffer& buffer) {
    const auto [x, y] = ReadVector2(buffer);
    return {x, y, buffer.Read<float>()};
}

void ByteBlockExtensions::Write(Buffer& buffer, const Ulid& id) {
    buffer.WriteBytes({reinterpret_cast<const char*>(id.Bytes.data()), id.Bytes.size()});
}

void ByteBlockExtensions::Read(Buffer& buffer, Ulid& id) {
    std::ranges::copy(buffer.ReadBytes(id.Bytes.size()), id.Bytes.begin());
}

void ByteBlockExtensions::Read(Buffer& buffer, std::optional<Ulid>& id) {
    id = std::nullopt;
    if (buffer.ReadPresence()) Read(buffer, id.emplace());
}

}  // namespace Dorrik
