/*
 * Compares the binary form of values and records with bytes written out in hexadecimal, and reads
 * such bytes back with Deserialize. Each structure at the top shows off one feature; its Members
 * function hands the fields to a visitor, so one list sets the order for writing and reading.
 * Numbers stand with their lowest byte first. Lists, maps and texts begin with a four-byte length,
 * and a record that isn't a value structure with one byte for its member count. FailureOf turns a
 * refused read into its message.
 */
#include "platform/data/records.hpp"

#include <gmock/gmock.h>

#include <chrono>

#include "platform/basics/enum_samples.hpp"
#include "platform/data/ulid.hpp"
#include "support/bytes.hpp"

using namespace platform;

namespace {

// As a value structure it is written the way it lies in memory, without a member count. Seven zero
// bytes after State fill it up to a multiple of 8.
struct Flags {  // 64-bit id, 8-bit state: 16 bytes
    std::int64_t Id{};
    std::uint8_t State{};
    bool operator==(const Flags&) const = default;
    static void Members(auto& self, auto&& v) { v("Id", self.Id), v("State", self.State); }
    static constexpr bool IsValueStructure = true;
};

struct Inner {
    std::int16_t A{};
    static void Members(auto& self, auto&& v) { v("A", self.A); }
};

struct Outer {
    std::uint8_t First = 1;
    std::string Name;
    std::int32_t Second{};
    bool Third{};
    Fruit Kind{};
    std::optional<Inner> Nested;
    std::vector<Inner> List;
    static void Members(auto& self, auto&& v) {
        // Computed is a temporary, not a field: writing puts out 34 12, and reading takes these
        // two bytes from the input but leaves nothing of them in the record.
        v("First", self.First), v("Name", self.Name), v("Computed", std::int16_t{0x1234}), v("Second", self.Second);
        v("Third", self.Third), v("Kind", self.Kind), v("Nested", self.Nested), v("List", self.List);
    }
};

struct Switches {
    std::int8_t First = 1, Second = 2;
    static void Members(auto& self, auto&& v) { v("First", self.First), v("Second", self.Second); }
};

struct Owner {
    std::shared_ptr<Switches> Mine = std::make_shared<Switches>();
    Switches Plain;
    static void Members(auto& self, auto&& v) { v("Mine", self.Mine), v("Plain", self.Plain); }
};

// Twice and Reads aren't named in Members, so they are not in the bytes and show what
// OnDeserialized did. That method is private, hence the friend declaration for MemberAccess.
class Counted {
public:
    std::int8_t Value{};
    int Twice = 0, Reads = 0;
    static void Members(auto& self, auto&& v) { v("Value", self.Value); }

private:
    friend MemberAccess;
    void OnDeserialized() { Twice = Value * 2, ++Reads; }
};

struct Sheltered {
    std::int8_t A = 1, Here = 2, B = 3;
    static void Members(auto& self, auto&& v) { v("A", self.A), v("Here", self.Here, NotInRecords{}), v("B", self.B); }
};

struct Crowd {
    std::uint8_t One{};
    static void Members(auto& self, auto&& v) {
        for (int i = 0; i < 250; ++i) v("One", self.One);
    }
};

// Gives "none" if reading succeeds. An exception other than RecordError isn't caught here and
// fails the test.
template <class T>
std::string FailureOf(std::string_view bytes) {
    try {
        Deserialize<T>(bytes);
        return "none";
    } catch (const RecordError& error) { return error.Message(); }
}

constexpr const char* endReached = "Sequence reached end, reader can not provide more buffer.";

}  // namespace

TEST(Records, ValuesAreWrittenAsStated) {
    using Text = std::optional<std::string>;
    // The first number is the complement of the byte count, ~3 = -4 = FCFFFFFF, the second counts
    // UTF-16 units. For "é" the two differ: two bytes give FDFFFFFF, one unit gives 01000000.
    EXPECT_EQ(Serialize(std::string("abc")), Bytes("FCFFFFFF 03000000 616263"));
    // In UTF-16 form there is one length, which isn't negative, so its sign tells the reader which
    // form follows. -1 stands for an absent text.
    EXPECT_EQ(Serialize(std::string("abc"), TextForm::Utf16), Bytes("03000000 6100 6200 6300"));
    EXPECT_EQ(Serialize(std::string("é")), Bytes("FDFFFFFF 01000000 C3A9"));
    EXPECT_EQ(Serialize(Text()), Bytes("FFFFFFFF"));
    EXPECT_EQ(Serialize(Text(""), TextForm::Utf16), Bytes("00000000"));
    EXPECT_EQ(Serialize(std::vector<std::int32_t>{1, 2}), Bytes("02000000 01000000 02000000"));
    EXPECT_EQ(Serialize(std::vector<bool>{true, false}), Bytes("02000000 01 00"));
    EXPECT_EQ(Serialize(std::optional<std::vector<std::int32_t>>()), Bytes("FFFFFFFF"));
    EXPECT_EQ(Serialize(Vec3{1, 0, -2}), Bytes("0000803F 00000000 000000C0"));
    EXPECT_EQ(Serialize(Flags{7, 2}), Bytes("0700000000000000 02 00000000000000"));
    EXPECT_EQ(Serialize(std::shared_ptr<Inner>()), Bytes("FF"));
}

TEST(Records, PairsOfFixedWidthLieLikeAStructure) {
    using Narrow = OrderedMap<std::int64_t, std::int32_t>;
    using Wide = OrderedMap<std::int32_t, std::int64_t>;
    // Four zero bytes fill the pair up to 16, since the 64-bit key is aligned to 8. In Wide the
    // gap lies between key and value.
    EXPECT_EQ(Serialize(Narrow{{5, 9}}), Bytes("01000000 0500000000000000 09000000 00000000"));
    EXPECT_EQ(Serialize(Wide{{5, 9}}), Bytes("01000000 05000000 00000000 0900000000000000"));
    // Whatever stands in the gap is ignored on reading.
    EXPECT_EQ(Deserialize<Wide>(Bytes("01000000 05000000 AAAAAAAA 0900000000000000")).at(5), 9);
    using Named = OrderedMap<std::string, std::int32_t>;
    EXPECT_EQ(Serialize(Named{{"x", 9}}), Bytes("01000000 FEFFFFFF 01000000 78 09000000"));
    EXPECT_THROW(Deserialize<Narrow>(Bytes("02000000 0500000000000000 09000000 00000000 0500000000000000 09000000 00000000")),
                 DuplicateKeyError);
}

TEST(Records, AMapTakesNoLongerWhateverItsKeys) {
    // The shift leaves the low 20 or 44 bits of the keys zero, which would crowd a hash table that
    // looks at low bits alone. The largest key, 99999 << 44, still fits into 64 bits.
    for (const int shift : {0, 20, 44}) {
        OrderedMap<std::int64_t, std::int8_t> map;
        for (std::int64_t i = 0; i < 100'000; ++i) map.emplace(i << shift, 0);
        const std::string bytes = Serialize(map);
        const auto begin = std::chrono::steady_clock::now();
        EXPECT_EQ(Deserialize<decltype(map)>(bytes).size(), map.size());
        EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(20)) << shift;
    }
}

TEST(Records, ARecordBothWays) {
    Outer outer{3, "x", -1, true, Fruit::Pear, Inner{2}, {{4}, {5}}};
    // 08 counts the visited members, Computed included. After First and Name come 3412 for
    // Computed, -1, Third, Kind as one byte, the nested record with its own count, and the list of
    // two records.
    const std::string bytes = Bytes("08 03 FEFFFFFF01000000 78 3412 FFFFFFFF 01 02 01 0200 02000000 01 0400 01 0500");
    EXPECT_EQ(Serialize(outer), bytes);
    const Outer read = Deserialize<Outer>(bytes);
    EXPECT_EQ(Serialize(read), bytes);
}

TEST(Records, MissingMembersKeepTheirValues) {
    Outer outer{3, "x", 8, true, Fruit::Pear, Inner{2}, {}};
    Deserialize(Bytes("02 09 FFFFFFFF"), outer);
    EXPECT_EQ(outer.First, 9);
    EXPECT_EQ(outer.Name, "");
    EXPECT_EQ(outer.Second, 8);
    EXPECT_EQ(outer.Nested->A, 2);
}

// Whatever the constructors gave, also where a constructor made the record in question.
TEST(Records, ARecordThatTheReaderMakesBeginsWithZeroes) {
    const std::string sent = Bytes("01 01 05");
    EXPECT_EQ(Deserialize<Switches>(Bytes("00")).Second, 0);
    const auto owner = Deserialize<Owner>(sent);
    EXPECT_EQ(owner.Mine->First, 5);
    EXPECT_EQ(owner.Mine->Second, 0);
    EXPECT_EQ(owner.Plain.Second, 0);
    EXPECT_EQ(Deserialize<std::vector<Switches>>(Bytes("01000000 01 05")).at(0).Second, 0);
    EXPECT_EQ((Deserialize<OrderedMap<std::string, Switches>>(Bytes("01000000 00000000 01 05")).at("").Second), 0);

    // Here the caller made the record, so Second keeps the 2 from its initializer instead of
    // becoming 0.
    Owner known;
    Deserialize(sent, known);
    EXPECT_EQ(known.Mine->First, 5);
    EXPECT_EQ(known.Mine->Second, 2);
}

TEST(Records, TheAfterReadStepRunsAfterEachRead) {
    auto counted = Deserialize<std::vector<Counted>>(Bytes("02000000 01 05 01 06"));
    EXPECT_EQ(counted[0].Twice, 10);
    EXPECT_EQ(counted[1].Twice, 12);
    Deserialize(Bytes("00"), counted[0]);
    EXPECT_EQ(counted[0].Reads, 2);
    std::shared_ptr<Counted> absent;
    Deserialize(Bytes("FF"), absent);
    EXPECT_EQ(absent, nullptr);
}

TEST(Records, MembersCanStayOutside) {
    // The member left out isn't counted either, so B comes second in the bytes. On reading, Here
    // keeps its initial 2 and isn't zeroed as a missing member would be.
    EXPECT_EQ(Serialize(Sheltered()), Bytes("02 01 03"));
    const auto read = Deserialize<Sheltered>(Bytes("02 07 09"));
    EXPECT_EQ(read.Here, 2);
    EXPECT_EQ(read.B, 9);
}

TEST(Records, MapsCanHaveIdsAsKeys) {
    using Scores = OrderedMap<Ulid, std::int32_t>;
    const std::string pair = "000102030405060708090A0B0C0D0E0F 07000000";
    const auto scores = Deserialize<Scores>(Bytes("01000000" + pair));
    EXPECT_EQ(scores.begin()->first.Bytes[15], 15);
    EXPECT_EQ(scores.begin()->second, 7);
    EXPECT_EQ(Serialize(scores), Bytes("01000000" + pair));
    EXPECT_THROW(Deserialize<Scores>(Bytes("02000000" + pair + pair)), DuplicateKeyError);
}

TEST(Records, DamagedBytesAreRefused) {
    EXPECT_EQ(FailureOf<Flags>(Bytes("07")), endReached);
    EXPECT_EQ(FailureOf<Inner>(Bytes("01 07")), endReached);
    EXPECT_EQ(FailureOf<Inner>(""), endReached);
    EXPECT_THAT(
        FailureOf<Inner>(Bytes("FA 0700")),
        testing::EndsWith("Inner property count is 1 but binary's header maked as 250, can't deserialize about versioning."));
    // A length is first held against the bytes that remain: 5 exceeds 4. The 4 below passes, but
    // four UTF-16 units need 8 bytes, so reading runs into the end.
    EXPECT_EQ(FailureOf<std::string>(Bytes("05000000 61006200")), "Length header size is larger than buffer size, length: 5.");
    EXPECT_EQ(FailureOf<std::string>(Bytes("04000000 61006200")), endReached);
    // Both bytes are there, so what is refused is the claim that they hold 2147483647 units; the
    // message gives the byte count.
    EXPECT_EQ(FailureOf<std::string>(Bytes("FDFFFFFF FFFFFF7F 6161")),
              "Length header size is larger than buffer size, length: 2.");
    EXPECT_EQ(FailureOf<std::string>(Bytes("00000080 01000000 61")), endReached);
    EXPECT_EQ(FailureOf<std::vector<std::int32_t>>(Bytes("FEFFFFFF")),
              "Length header size is larger than buffer size, length: -2.");
    EXPECT_EQ(FailureOf<std::vector<std::int32_t>>(Bytes("02000000 01000000")), endReached);
    EXPECT_EQ(FailureOf<std::vector<Inner>>(Bytes("FFFFFF7F")),
              "Length header size is larger than buffer size, length: 2147483647.");
}

TEST(Records, TooManyMembersAreRefused) { EXPECT_THROW(Serialize(Crowd()), RecordError); }
