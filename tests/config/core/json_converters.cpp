/*
 * Tests three converters that each turn a value into one JSON string and back. Written and Read
 * pass through the JSON writer and parser, so the quotes are part of the expected texts. Input can
 * fail because it is no string, because its text can't be read, or because the value type refuses
 * what was read, and the exceptions differ accordingly.
 */
#include "config/core/json_converters.hpp"

#include <gmock/gmock.h>

using namespace testing;

namespace Dorrik {

namespace {

template <class Converter, class T>
std::string Written(const T& value) {
    platform::JsonWriter writer;
    Converter().WriteJson(writer, value);
    return writer.Take();
}
template <class Converter>
auto Read(std::string_view json) {
    return Converter().ReadJson(platform::ParseJson(json));
}

}  // namespace

TEST(JsonConverters, AnAmountIsOneText) {
    EXPECT_EQ(Written<ResAmountConverter>(ResAmount("gold", 5)), R"("gold:5")");
    EXPECT_EQ(Written<ResAmountConverter>(ResAmount()), R"(":0")");
    // A space and a plus sign before the number are accepted. 3000000000 doesn't fit into 32 bits,
    // so Num has to be wider.
    const ResAmount read = Read<ResAmountConverter>(R"("gold: +3000000000")");
    EXPECT_EQ(read.ResId, "gold");
    EXPECT_EQ(read.Num, 3000000000);
    // There must be exactly one colon with a number behind it, and the JSON value must be a
    // string.
    for (const char* json : {R"("gold")", R"("gold:x")", R"("gold:1:2")", "5", "null"})
        EXPECT_THROW(Read<ResAmountConverter>(json), platform::JsonError) << json;
    // The text can be read, so this isn't a JsonError: the amount itself may not be negative.
    EXPECT_THROW(Read<ResAmountConverter>(R"("gold:-1")"), platform::ArgumentOutOfRangeError);
}

TEST(JsonConverters, ATaskRecordIsOneTextWithNumbers) {
    // The leading zero of the name is lost, as the number 10101 is written.
    EXPECT_EQ(Written<TaskRecordConverter>(TaskRecord(TD::TD_010101, -1)), R"("10101:-1")");
    EXPECT_EQ(Read<TaskRecordConverter>(R"("101:3")"), TaskRecord(101, 3));
    EXPECT_THAT([] { Read<TaskRecordConverter>("5"); }, ThrowsMessage<platform::JsonError>("Invalid token type for TaskRecord"));
    // Names aren't read back, only numbers, and the message then repeats the text.
    EXPECT_THAT([] { Read<TaskRecordConverter>(R"("TD_010101:3")"); },
                ThrowsMessage<platform::JsonError>("Invalid token type for TaskRecord TD_010101:3"));
    EXPECT_THAT([] { Read<TaskRecordConverter>(R"("0:3")"); }, ThrowsMessage<platform::ArgumentError>("tt can't be 0"));
}

TEST(JsonConverters, AUlidIsItsStandardText) {
    constexpr const char* text = R"("01ARZ3NDEKTSV4RRFFQ69G5FAV")";
    EXPECT_EQ(Written<UlidConverter>(Read<UlidConverter>(text)), text);
    // One character short of the 26 that a ULID has.
    EXPECT_THROW(Read<UlidConverter>(R"("01ARZ3NDEKTSV4RRFFQ69G5FA")"), platform::FormatError);
    EXPECT_THAT([] { Read<UlidConverter>("null"); }, ThrowsMessage<platform::JsonError>("Invalid token type for ULID"));
}

}  // namespace Dorrik
