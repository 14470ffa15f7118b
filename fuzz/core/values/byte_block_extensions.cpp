/*
 * Reads arbitrary bytes as an optional message with optional members, then writes, reads and
 * writes it again to compare the two writings.
 */
#include "core/values/byte_block_extensions.hpp"

#include <cstdlib>

#include "platform/basics/errors.hpp"

namespace {

using Dorrik::ByteBlockExtensions;

struct Message {
    std::optional<std::string> Name;
    std::optional<std::vector<std::optional<std::string>>> Texts;
    std::optional<std::vector<platform::Vec3>> Places;
    std::optional<std::vector<std::int32_t>> Numbers;
    std::optional<platform::Ulid> Id;

    // Pack and Unpack both go through this list, so the order of writing and reading can't differ.
    void Visit(auto&& visit) { visit(Name), visit(Texts), visit(Places), visit(Numbers), visit(Id); }
    void Pack(platform::ByteBuffer& buffer) const {
        // Visit is not const because Unpack fills the members through it. The cast is harmless
        // here, as the lambda takes each member as const.
        const_cast<Message*>(this)->Visit([&](const auto& member) { ByteBlockExtensions::Write(buffer, member); });
    }
    void Unpack(platform::ByteBuffer& buffer) {
        Visit([&](auto& member) { ByteBlockExtensions::Read(buffer, member); });
    }
};

}  // namespace

// Whatever reads must write and read again as the same bytes.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    platform::ByteBuffer input(std::string(data, size)), written, again;
    std::optional<Message> read;
    try {
        read = ByteBlockExtensions::Read<Message>(input);
    } catch (const platform::Exception&) { return 0; }
    ByteBlockExtensions::Write(written, read);
    written.SetPosition(0);
    ByteBlockExtensions::Write(again, ByteBlockExtensions::Read<Message>(written));
    // The second read must also use up everything that was written.
    if (written.Bytes() != again.Bytes() || written.Left() != 0) std::abort();
    return 0;
}
