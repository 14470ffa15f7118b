/*
 * Checks the byte format of the tables from both sides: TableBuffer reads it and BlobWriter writes
 * it. The expected bytes are spelled as hex digits, which Bytes turns into a string. ReadWhole
 * also checks that nothing is left over, so a value that is right but took the wrong number of
 * bytes still fails. The tests for reading, for early ends and for writing share the bytes of one
 * Sample.
 */
#include "config/core/table_buffer.hpp"

#include <gmock/gmock.h>

#include "support/bytes.hpp"
#include "support/table_blob.hpp"

using namespace testing;

namespace Dorrik {

namespace {

template <class T>
T ReadWhole(std::string_view digits) {
    const std::string bytes = Bytes(digits);
    TableBuffer buffer(bytes);
    const T value = buffer.Read<T>();
    EXPECT_EQ(buffer.Size(), 0u) << digits;
    return value;
}

// A number at the end of its blob is read another way than one with more behind it.
template <class T>
T ReadNumber(std::string_view digits) {
    const T value = ReadWhole<T>(digits);
    // The eight extra bytes must all be left after the read, which shows that a number never takes
    // bytes that belong to what follows.
    const std::string followed = Bytes(digits) + std::string(8, '\xAB');
    TableBuffer buffer(followed);
    EXPECT_EQ(buffer.Read<T>(), value) << digits;
    EXPECT_EQ(buffer.Size(), 8u) << digits;
    return value;
}

struct Sample {
    std::int32_t Id{};
    std::optional<std::int32_t> Extra;
    std::string Name;
    std::vector<float> Sizes;
    platform::OrderedMap<std::int32_t, bool> Flags;
    std::int32_t Last{};
    // Not among the Members, so it takes no bytes. PostInit can compute it only after Id has been
    // read.
    std::int32_t Twice = 0;
    void PostInit() { Twice = Id * 2; }
    static void Members(auto& self, auto&& v) {
        // The computed member takes no bytes either: in sampleBytes the 05 of id is followed at
        // once by the 01 of extra.
        v("id", self.Id), v("computed", self.Id + 1), v("extra", self.Extra), v("name", self.Name), v("sizes", self.Sizes);
        v("flags", self.Flags), v("last", self.Last);
    }
};

// In order: id 5; a 01 for an extra that is present, then 300; a text of two bytes, "Hi"; one
// float, 1.5, lowest byte first; two flags, 7 false and 3 true; last 9.
constexpr const char* sampleBytes = "05  01 812C  02 4869  01 0000C03F  02 07 00 03 01  09";

}  // namespace

// The first byte tells the length. From five bytes on the two widths go different ways.
TEST(TableBuffer, ReadsCompactNumbers) {
    // The leading bits of the first byte give the length and its other bits are the highest of the
    // number. 812C starts with 10, so it has two bytes, and 0x01 before 0x2C makes 300. In
    // F100000000 the 1 lies above 32 bits: the long keeps it and gets 4294967296, the int drops it
    // and gets 0.
    const struct {
        const char* Digits;
        std::int32_t Int;
        std::int64_t Long;
    } both[] = {
        {"00", 0, 0},
        {"7F", 127, 127},
        {"812C", 300, 300},
        {"8005", 5, 5},  // longer than it needs to be
        {"BFFF", 16383, 16383},
        {"C04000", 16384, 16384},
        {"DFFFFF", 2097151, 2097151},
        {"E0200000", 2097152, 2097152},
        {"EFFFFFFF", 268435455, 268435455},
        {"F010000000", 268435456, 268435456},
        {"F100000000", 0, 4294967296},
    };
    for (const auto& number : both) {
        EXPECT_EQ(ReadNumber<std::int32_t>(number.Digits), number.Int) << number.Digits;
        EXPECT_EQ(ReadNumber<std::int64_t>(number.Digits), number.Long) << number.Digits;
    }
    EXPECT_EQ(ReadNumber<std::int32_t>("F0FFFFFFFF"), -1);
    // As an int this takes five bytes even though it starts with FF. Read as a long, FF announces
    // eight more bytes.
    EXPECT_EQ(ReadNumber<std::int32_t>("FFFFFFFFFE"), -2);
    EXPECT_EQ(ReadNumber<std::int64_t>("F7FFFFFFFF"), 0x7FFFFFFFF);
    EXPECT_EQ(ReadNumber<std::int64_t>("FBFFFFFFFFFF"), 0x3FFFFFFFFFF);
    EXPECT_EQ(ReadNumber<std::int64_t>("FDFFFFFFFFFFFF"), 0x1FFFFFFFFFFFF);
    EXPECT_EQ(ReadNumber<std::int64_t>("FEFFFFFFFFFFFFFF"), 0xFFFFFFFFFFFFFF);
    EXPECT_EQ(ReadNumber<std::int64_t>("FF0123456789ABCDEF"), 0x0123456789ABCDEF);
    EXPECT_EQ(ReadNumber<std::int64_t>("FFFFFFFFFFFFFFFFFF"), -1);
}

TEST(TableBuffer, ReadsTextsAndTruthValues) {
    EXPECT_EQ(ReadWhole<std::string>("03 E59BA2"), "团");
    EXPECT_EQ(ReadWhole<std::string>("00"), "");
    // A length of -1 gives an empty text, not an error.
    EXPECT_EQ(ReadWhole<std::string>("F0FFFFFFFF"), "");
    EXPECT_EQ(ReadWhole<std::string>("03 41 FF 42"),
              "A\uFFFD"
              "B");
    EXPECT_TRUE(ReadWhole<bool>("02"));
    EXPECT_FALSE(ReadWhole<bool>("00"));
}

TEST(TableBuffer, ReadsRecordsAndThenLetsThemInitialise) {
    const auto sample = ReadWhole<Sample>(sampleBytes);
    EXPECT_EQ(sample.Id, 5);
    EXPECT_EQ(sample.Extra, 300);
    EXPECT_EQ(sample.Name, "Hi");
    EXPECT_THAT(sample.Sizes, ElementsAre(1.5f));
    // The map keeps the order of the blob, so 7 stays before 3.
    EXPECT_THAT(sample.Flags, ElementsAre(Pair(7, false), Pair(3, true)));
    EXPECT_EQ(sample.Twice, 10);
    EXPECT_EQ(ReadWhole<Sample>("05 00 00 00 00 00").Extra, std::nullopt);
}

TEST(TableBuffer, EndsAreErrors) {
    const std::string whole = Bytes(sampleBytes);
    // No shorter piece of the sample may pass as a whole one. A list can end early when its count
    // is cut to the bytes left, but then the number behind it is missing.
    for (std::size_t size = 0; size < whole.size(); ++size) {
        TableBuffer buffer(std::string_view(whole).substr(0, size));
        EXPECT_THROW(buffer.Read<Sample>(), TableError) << size;
    }
    const std::string number = Bytes("C040");
    TableBuffer buffer(number);
    EXPECT_THROW(buffer.ReadInt(), TableError);
    EXPECT_THROW(buffer.ReadLong(), TableError);
    // C0 promises three bytes and there are two. A failed read takes nothing, so both are still
    // there after two attempts.
    EXPECT_EQ(buffer.Size(), 2u);
}

TEST(TableBuffer, DamagedCountsAreCutToTheBytesLeft) {
    // 83E8 is 1000, cut to 3 because three bytes are left.
    EXPECT_THAT(ReadWhole<std::vector<std::int32_t>>("83E8 01 02 03"), ElementsAre(1, 2, 3));
    // Four bytes are left, so the count becomes 4, but 8103 is one number of two bytes. The fourth
    // element finds nothing to read.
    EXPECT_THROW(ReadWhole<std::vector<std::int32_t>>("83E8 01 02 8103"), TableError);
    EXPECT_THROW(ReadWhole<std::vector<std::int32_t>>("F0FFFFFFFF"), platform::ArgumentError);
    EXPECT_THROW((ReadWhole<platform::OrderedMap<std::int32_t, std::int32_t>>("02 01 05 01 06")), platform::DuplicateKeyError);
}

// The writer that other tests make their blobs with.
TEST(BlobWriter, WritesTheShortestForms) {
    const auto bytes = [](const auto& value) { return BlobWriter().Put(value).Bytes; };
    EXPECT_EQ(bytes(127), Bytes("7F"));
    EXPECT_EQ(bytes(300), Bytes("812C"));
    EXPECT_EQ(bytes(16384), Bytes("C04000"));
    EXPECT_EQ(bytes(268435455), Bytes("EFFFFFFF"));
    // A negative int takes five bytes and a negative long nine, so the type of the value decides
    // the form.
    EXPECT_EQ(bytes(-2), Bytes("F0FFFFFFFE"));
    EXPECT_EQ(bytes(std::int64_t{1} << 32), Bytes("F100000000"));
    EXPECT_EQ(bytes(std::int64_t{0xFFFFFFFFFFFFFF}), Bytes("FEFFFFFFFFFFFFFF"));
    EXPECT_EQ(bytes(std::int64_t{-2}), Bytes("FFFFFFFFFFFFFFFFFE"));
    const std::string sample = Bytes(sampleBytes);
    TableBuffer buffer(sample);
    // The 01 in front is the number of rows. Neither the computed member nor Twice is written, so
    // the rest equals the bytes that were read.
    EXPECT_EQ(TableBlob(buffer.Read<Sample>()), Bytes("01") + sample);
}

}  // namespace Dorrik
