/*
 * Pins down the byte layout that ByteBlockExtensions writes to a ByteBuffer and reads back, since
 * data already written can only be read if it stays the same. Written shows the bytes of a value,
 * and ExpectForm compares them with the expected digits and then reads those digits back. Order
 * serves as a type that packs itself. The last test feeds in bytes that are cut short or out of
 * place, which have to end in an error.
 */
#include "core/values/byte_block_extensions.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"
#include "support/bytes.hpp"

namespace Dorrik {

using platform::ByteBuffer;
using platform::Ulid;
using platform::Vec2;
using platform::Vec3;
using Blocks = ByteBlockExtensions;

namespace {

// Pack and Unpack handle only the content; the presence byte before it comes from Write and Read.
struct Order {
    std::int32_t Number = 0;
    void Pack(ByteBuffer& buffer) const { Blocks::Write(buffer, Number); }
    void Unpack(ByteBuffer& buffer) { Blocks::Read(buffer, Number); }
    bool operator==(const Order&) const = default;
};

template <class T>
std::string Written(const T& value) {
    ByteBuffer buffer;
    Blocks::Write(buffer, value);
    return buffer.Bytes();
}

// The value lies as these bytes, and reading takes all of them back.
template <class T>
void ExpectForm(const T& value, std::string_view digits) {
    EXPECT_EQ(Written(value), Bytes(digits));
    ByteBuffer buffer(Bytes(digits));
    T read{};
    Blocks::Read(buffer, read);
    EXPECT_EQ(read, value);
    // Bytes left over would shift whatever is read next from the same buffer.
    EXPECT_EQ(buffer.Left(), 0u) << digits;
}

}  // namespace

TEST(ByteBlockExtensions, LaysOutEveryKind) {
    ExpectForm(std::uint8_t{200}, "C8");
    ExpectForm(true, "01");
    // Numbers lie with their lowest byte first.
    ExpectForm(std::int16_t{-2}, "FEFF");
    ExpectForm(std::uint16_t{0x1234}, "3412");
    ExpectForm(std::int32_t{-2}, "FEFFFFFF");
    ExpectForm(std::int64_t{1} << 40, "0000000000010000");
    ExpectForm(1.5f, "0000C03F");
    ExpectForm(-2.0, "00000000000000C0");
    ExpectForm(Vec2{1, 2}, "0000803F 00000040");
    ExpectForm(Vec3{1, 2, 0}, "0000803F 00000040 00000000");

    using Text = std::optional<std::string>;
    // Four bytes of length, counted in UTF-8 bytes and not in characters, so 中 has 3. The length
    // 0x7FFFFFFF marks a missing text, which keeps it apart from an empty one; a real text of that
    // size is therefore refused.
    ExpectForm(Text("value"), "05000000 76616C7565");
    ExpectForm(Text("中"), "03000000 E4B8AD");
    ExpectForm(Text(""), "00000000");
    ExpectForm(Text(), "FFFFFF7F");
    EXPECT_EQ(Written("value"), Written(std::string("value")));

    const Ulid id{{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16}};
    ExpectForm(id, "0102030405060708090A0B0C0D0E0F10");
    // Being optional costs one byte in front: 01 for a value, 00 for none.
    ExpectForm(std::optional(id), "01 0102030405060708090A0B0C0D0E0F10");
    ExpectForm(std::optional<Ulid>(), "00");

    using Numbers = std::optional<std::vector<std::int32_t>>;
    // A list has its presence byte, then the count, then the elements one after another. Texts
    // among them need no presence byte, because their length already tells whether they are
    // missing.
    ExpectForm(Numbers({1, 2}), "01 02 01000000 02000000");
    ExpectForm(Numbers(std::vector<std::int32_t>()), "01 00");
    ExpectForm(Numbers(), "00");
    ExpectForm(std::optional(std::vector<Text>{"a", std::nullopt}), "01 02 01000000 61 FFFFFF7F");
    ExpectForm(std::optional(std::vector<std::string>{"a"}), "01 01 01000000 61");
    ExpectForm(std::optional(std::vector<Vec3>{{1, 2, 0}}), "01 01 0000803F 00000040 00000000");
    EXPECT_EQ(Written(std::array{1, 2}), Written(Numbers({1, 2})));
}

TEST(ByteBlockExtensions, PackagesWriteThemselves) {
    EXPECT_EQ(Written(Order{7}), Bytes("01 07000000"));
    // The three 01 are the list's presence, the count and the presence of the package itself.
    EXPECT_EQ(Written(std::vector<Order>{{7}}), Bytes("01 01 01 07000000"));
    const std::string list = Written(std::vector<std::optional<Order>>{Order{7}, std::nullopt});
    EXPECT_EQ(list, Bytes("01 02 01 07000000 00"));

    // Reads the list by hand, which shows that its elements lie there just as single packages
    // would.
    ByteBuffer buffer(list);
    EXPECT_TRUE(buffer.ReadPresence());
    EXPECT_EQ(buffer.ReadCount(), 2u);
    EXPECT_EQ(Blocks::Read<Order>(buffer), Order{7});
    EXPECT_EQ(Blocks::Read<Order>(buffer), std::nullopt);
}

TEST(ByteBlockExtensions, RefusesBrokenBytes) {
    // The value passed in only selects the type to read.
    const auto reads = []<class T>(std::string_view digits, T value) {
        ByteBuffer buffer(Bytes(digits));
        Blocks::Read(buffer, value);
    };
    // The message for a presence byte that is neither 00 nor 01, a sign that reading has started
    // at the wrong place.
    constexpr auto misplaced = "标识既非Null，也非NotNull，可能是流位置发生了错误。";
    EXPECT_THAT([&] { reads("02", std::optional<Ulid>()); }, testing::ThrowsMessage<platform::FormatError>(misplaced));
    EXPECT_THAT([&] { reads("02", std::optional<std::vector<Vec3>>()); },
                testing::ThrowsMessage<platform::FormatError>(misplaced));

    EXPECT_THROW(reads("010203", 0), platform::IndexOutOfRangeError);
    // The text claims three bytes where two are left; below, the length and then the count claim
    // far more than the buffer holds.
    EXPECT_THROW(reads("03000000 6161", std::optional<std::string>()), platform::IndexOutOfRangeError);
    EXPECT_THROW(reads("FFFFFFFF 6161", std::optional<std::string>()), platform::IndexOutOfRangeError);
    EXPECT_THROW(reads("01 FFFFFFFF0F 01000000", std::optional<std::vector<std::int32_t>>()), platform::IndexOutOfRangeError);
    // The size is refused before a byte is looked at.
    EXPECT_THROW(Written(std::string_view("", 0x7FFFFFFF)), platform::ArgumentOutOfRangeError);
}

}  // namespace Dorrik
