// Amounts, ids and the other small records.
#include "config/core/value_records.hpp"

#include <gmock/gmock.h>

#include "config/core/res_amount.hpp"
#include "config/core/table_buffer.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace testing;

namespace Dorrik {

using platform::ArgumentOutOfRangeError;
using platform::Deserialize;
using platform::Serialize;

namespace {

// Compares the fields directly, so that counts which building from an id and a number refuses,
// such as -5, can still be checked.
auto Is(std::optional<std::string> resId, std::int64_t num) {
    return AllOf(Field("ResId", &ResAmount::ResId, resId), Field("Num", &ResAmount::Num, num));
}

// Returns the message of the expected error type. Other types pass through and fail the test, and
// with no error the text returned matches none of the expected messages.
template <class Error>
std::string MessageOf(auto action) {
    try {
        action();
    } catch (const Error& error) { return error.what(); }
    return "no such error";
}

}  // namespace

TEST(ResAmount, ReadsItsText) {
    using Text = std::optional<std::string>;
    // Without a colon the whole text is dropped for "none" and 0. With one, the id is kept even if
    // the count is unreadable: "a:b:3" gives "a" and 0. Blanks and a plus sign are accepted, and
    // so is a negative count.
    const struct {
        Text From;
        const char* ResId;
        std::int64_t Num;
    } texts[] = {
        {"gold:5", "gold", 5}, {"gold", "none", 0},     {"gold:x", "gold", 0},    {":7", "", 7},
        {"a:b:3", "a", 0},     {"gold:-5", "gold", -5}, {"gold: +5 ", "gold", 5}, {{}, "none", 0},
    };
    for (const auto& text : texts) EXPECT_THAT(ResAmount(text.From), Is(text.ResId, text.Num)) << text.From.value_or("none");
    EXPECT_EQ(ResAmount("gold", 5).ToConfigString(), "gold:5");
    EXPECT_EQ(ResAmount("gold", 5).ToString(), "{ resId:gold,num:5,}");
    EXPECT_THAT(ResAmount(ResType::diamond, 3), Is("diamond", 3));
    EXPECT_THAT(ResAmount::Free(), Is("none", 0));
}

TEST(ResAmount, Counts) {
    const ResAmount three("gold", 3), ten("gold", 10);
    EXPECT_THAT(three + ten, Is("gold", 13));
    EXPECT_THAT(ten - three, Is("gold", 7));
    EXPECT_THAT(three * 2, Is("gold", 6));
    // 10 * 0.15 and 3 * 0.5 both come to about 1.5 and give 2, where cutting off would give 1. A
    // product too large for an int, as below, stops at 2147483647.
    EXPECT_THAT(ten * 0.15f, Is("gold", 2));
    EXPECT_THAT(three * 0.5f, Is("gold", 2));
    EXPECT_THAT(ten * 1e30f, Is("gold", 2147483647));

    // Results below zero are refused, here 3 - 10 = -7, although a text may carry a negative
    // count.
    EXPECT_THROW(three - ten, ArgumentOutOfRangeError);
    EXPECT_THROW(three * -1, ArgumentOutOfRangeError);
    EXPECT_THROW(ResAmount("gold", -1), ArgumentOutOfRangeError);
    EXPECT_THROW(ResAmount(ResType{-1}, 1), ArgumentOutOfRangeError);
    EXPECT_EQ(MessageOf<platform::Exception>([&] { three + ResAmount("oil", 1); }), "gold 与 oil 类型不一致");
}

TEST(ResAmount, KnowsWhenItsCountIsTooLong) {
    EXPECT_EQ(ResAmount("gold", 2147483647).Amount(), 2147483647);
    // The count is held in 64 bits, so one more than the largest int can be stored and read with
    // AmountL. Narrowing it, in Amount or in a Reward, throws instead of wrapping; the map keeps
    // the full value.
    const ResAmount large("gold", 2147483648);
    EXPECT_EQ(large.AmountL(), 2147483648);
    EXPECT_EQ(MessageOf<platform::OverflowError>([&] { large.Amount(); }),
              "ResId:gold intNum:-2147483648 Num:2147483648 超过了 int 型上限");
    EXPECT_THROW(Reward{large}, platform::OverflowError);
    const platform::OrderedMap<std::string, std::int64_t> map = large;
    EXPECT_EQ(map.at("gold"), 2147483648);
}

TEST(ResAmount, HasAFormInTablesAndOneInRecords) {
    // The table form holds just the id and the count, the latter in a compact form. The record
    // form below starts with its number of fields and puts another number before the id.
    const std::string blob = Bytes("04 676F6C64 812C");
    TableBuffer buffer(blob);
    EXPECT_THAT(buffer.Read<ResAmount>(), Is("gold", 300));

    EXPECT_EQ(Serialize(ResAmount("gold", 5), platform::TextForm::Utf16),
              Bytes("03 00000000 04000000 67006F006C006400 0500000000000000"));
    // That number is not fixed at 0: for this id it is the 7 at the end.
    EXPECT_EQ(Serialize(ResAmount("TZ_1_7", 5)).substr(0, 5), Bytes("03 07000000"));
    EXPECT_EQ(Serialize(ResAmount()), Bytes("03 00000000 FFFFFFFF 0000000000000000"));
    EXPECT_THAT(Deserialize<ResAmount>(Bytes("03 63000000 01000000 6700 FFFFFFFFFFFFFFFF")), Is("g", -1));
    ResAmount amount("gold", 5);
    // The input announces two fields, so the count, which would be the third, keeps its old value
    // 5.
    Deserialize(Bytes("02 00000000 01000000 6700"), amount);
    EXPECT_THAT(amount, Is("g", 5));
    EXPECT_EQ(Serialize(std::optional<ResAmount>()), Bytes("FF"));
}

TEST(Reward, IsARecordOfTwo) {
    EXPECT_EQ(Serialize(Reward(ResAmount("g", 5)), platform::TextForm::Utf16), Bytes("02 01000000 6700 05000000"));
}

TEST(ValueRecords, HaveTheirFormsAndTexts) {
    OnlineStateChange change;
    change.PlayerId = 1, change.State = OnlineState::Online;
    // This record is written as it lies in memory, with no leading field count: 8 bytes of id, 1
    // of state and 7 of padding, 16 in all.
    EXPECT_EQ(Serialize(change), Bytes("0100000000000000 01 00000000000000"));

    const std::string blob = Bytes("0000803F 00000040 00004040 00008040");
    // The argument carries nothing but the type to read. A new buffer is made on each call, so
    // reading starts at the first float again.
    const auto read = [&]<class T>(std::type_identity<T>) { return TableBuffer(blob).Read<T>(); };
    EXPECT_EQ(read(std::type_identity<vector2>()).ToString(), "{ x:1,y:2,}");
    EXPECT_EQ(ExternalTypeUtil::NewVector3(read(std::type_identity<vector3>())), (platform::Vec3{1, 2, 3}));
    EXPECT_EQ(ExternalTypeUtil::NewVector4(read(std::type_identity<vector4>())), (platform::Vec4{1, 2, 3, 4}));

    arrayBean array;
    array.Arr = {0.5f, 2};
    EXPECT_EQ(array.ToString(), "{ arr:[0.5,2],}");
    EXPECT_EQ(array.GetTypeId(), -1425463895);
    EXPECT_EQ(AmountThreshold().ToString(), "{ min:0,max:0,}");
}

}  // namespace Dorrik
