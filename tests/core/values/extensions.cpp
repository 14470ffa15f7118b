/*
 * Exercises the Extensions helpers that read loosely typed maps, merge them, parse vectors and
 * colours from text, convert values to a requested type and search text. The lookups take a
 * fallback, and the tests pin down which inputs use it, which give a zero value and which throw.
 * ConvertToBaseType behaves differently: on failure it returns its input unchanged and reports to
 * the console. Its tests therefore drain the captured output with TakeTexts or TakeLines, so that
 * each check counts only the messages since the last one.
 */
#include "core/values/extensions.hpp"

#include <map>

#include "enums/CachePlayerInfoFlag.hpp"
#include "enums/Platform.hpp"
#include "platform/basics/errors.hpp"
#include "support/game_test.hpp"

using platform::Value;
using platform::ValueMap;
using testing::AllOf, testing::Each, testing::ElementsAre, testing::Field, testing::SizeIs;

namespace Dorrik {

namespace {

// Base and derived type for the pointer lookups: a stored Sword may be read as an Item, but a
// stored Item may not be read as a Sword.
struct Item : platform::Object {};
struct Sword : Item {};

// Turns the cast error into its message so that the exact wording can be compared. Other
// exceptions pass through and fail the test, and a call that succeeds yields a text that matches
// no expected message.
template <class F>
std::string ErrorOf(F&& call) {
    try {
        call();
    } catch (const platform::InvalidCastError& error) { return error.Message(); }
    return "no error";
}

}  // namespace

class ExtensionsTest : public GameTest {};

TEST_F(ExtensionsTest, ReadsMapsOfNumbers) {
    const std::map<std::uint8_t, float> map{{1, 2.5f}};
    EXPECT_EQ(Extensions::Get(map, 1, 9), 2.5f);
    EXPECT_EQ(Extensions::Get(map, 2, 9), 9);
}

TEST_F(ExtensionsTest, ReadsLooseMapsAsTheExactType) {
    const auto sword = std::make_shared<Sword>();
    // The stored types matter as much as the values: a plain 5 is kept as int, while 1 << 31 is
    // 2147483648, one more than an int can hold.
    const ValueMap map{
        {"int", 5},        {"long", std::int64_t(5)}, {"huge", std::int64_t(1) << 31},   {"minus", -1}, {"text", "five"},
        {"none", Value()}, {"sword", sword},          {"item", std::make_shared<Item>()}};
    EXPECT_EQ(Extensions::Get<std::int32_t>(map, "int", 0), 5);
    EXPECT_EQ(Extensions::Get<std::int32_t>(map, "absent", 7), 7);
    // The key exists but its value is empty, so the result is zero; the fallback 7 is for absent
    // keys.
    EXPECT_EQ(Extensions::Get<std::int32_t>(map, "none", 7), 0);
    // With two template arguments the first is the key type and the second the result type. The
    // stored long is accepted because 5 fits an int.
    EXPECT_EQ((Extensions::Get<std::string, std::int32_t>(map, "long", 0)), 5);
    EXPECT_EQ(Extensions::Get<std::uint8_t>(map, "long", 0), 5);
    EXPECT_EQ(Extensions::Get<std::uint8_t>(map, "int", 0), 5);
    EXPECT_EQ(Extensions::Get<std::string>(map, "text", ""), "five");
    EXPECT_EQ(Extensions::Get<std::shared_ptr<Item>>(map, "sword", nullptr), sword);
    EXPECT_EQ(Extensions::Get<platform::Handle<Item>>(map, "sword", nullptr), sword.get());
    EXPECT_EQ(Extensions::Get<Value>(map, "text", {}), Value("five"));

    // Narrowing is checked by range, not by type alone. The message names the stored type first
    // and the requested one second.
    EXPECT_EQ(ErrorOf([&] { Extensions::Get<std::int32_t>(map, "huge", 0); }), "Can not Cast from long to int");
    EXPECT_EQ(ErrorOf([&] { Extensions::Get<std::uint8_t>(map, "huge", 0); }), "Can not Cast from long to byte");
    EXPECT_EQ(ErrorOf([&] { Extensions::Get<std::uint8_t>(map, "minus", 0); }), "Can not Cast from int to byte");
    EXPECT_THROW(Extensions::Get<std::string>(map, "int", ""), platform::InvalidCastError);
    // Widening is refused although 5 would fit: a stored int cannot be read as a long, while a
    // stored long can be read as an int.
    EXPECT_THROW(Extensions::Get<std::int64_t>(map, "int", 0), platform::InvalidCastError);
    EXPECT_THROW(Extensions::Get<std::shared_ptr<Sword>>(map, "item", nullptr), platform::InvalidCastError);

    // SafeGet returns the default for a wrong type, an empty value and an absent key alike, where
    // Get throws on a wrong type.
    EXPECT_EQ((Extensions::SafeGet<std::string, std::string>(map, "text", "default")), "five");
    for (const char* key : {"int", "none", "absent"})
        EXPECT_EQ((Extensions::SafeGet<std::string, std::string>(map, key, "default")), "default") << key;
}

TEST_F(ExtensionsTest, ReadsLooseMapsWithConversion) {
    const std::map<std::int32_t, Value> map{{1, "12"}, {2, 2.5f}, {3, 3.5},   {4, "abc"},     {5, Value()},
                                            {6, 256},  {7, true}, {8, 1e300}, {9, ValueMap()}};
    // Halves round to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. An empty value gives 0,
    // while unreadable text, a number out of range, a nested map and the absent key 10 give the
    // fallback -7.
    const std::pair<int, int> expected[] = {{1, 12},  {2, 2}, {3, 4},  {4, -7}, {5, 0},
                                            {6, 256}, {7, 1}, {8, -7}, {9, -7}, {10, -7}};
    for (const auto& [key, number] : expected) EXPECT_EQ(Extensions::GetInt(map, key, -7), number) << key;
    // 256 is one too large for a byte, so the fallback is returned instead of a wrapped 0.
    EXPECT_EQ(Extensions::GetByte(map, 6, 9), 9);
    EXPECT_EQ(Extensions::GetLong(map, 1, 0), 12);
    EXPECT_EQ(Extensions::GetFloat(map, 2, 0), 2.5f);
    // 1e300 is beyond the range of float, so the fallback is used; as a double the same entry
    // reads normally.
    EXPECT_EQ(Extensions::GetFloat(map, 8, -1), -1);
    EXPECT_EQ(Extensions::GetDouble(map, 8, 0), 1e300);
}

TEST_F(ExtensionsTest, ReadsEnumerations) {
    const ValueMap map{{"name", "Amazon"}, {"number", 3}, {"member", Platform::AppStore}, {"bad", "amazon"}, {"none", Value()}};
    const auto get = [&](const char* key) { return Extensions::GetEnum<std::string, Platform>(map, key, Platform::Overseas); };
    EXPECT_EQ(get("name"), Platform::Amazon);
    EXPECT_EQ(get("number"), Platform::China);
    EXPECT_EQ(get("member"), Platform::AppStore);
    // Names are matched with their case, so "amazon" is unknown and falls back.
    EXPECT_EQ(get("bad"), Platform::Overseas);
    EXPECT_EQ(get("absent"), Platform::Overseas);
    // An empty value under an existing key does not use the fallback Overseas.
    EXPECT_EQ(get("none"), Platform::Official);
}

TEST_F(ExtensionsTest, MergesMaps) {
    const ValueMap more{{"a", 2}, {"b", 3}};
    ValueMap kept{{"a", 1}}, replaced{{"a", 1}};
    Extensions::Merge(kept, more, false);
    Extensions::Merge(replaced, more, true);
    EXPECT_EQ(kept, (ValueMap{{"a", 1}, {"b", 3}}));
    EXPECT_EQ(replaced, (ValueMap{{"a", 2}, {"b", 3}}));
    // Both merges report the shared key once, whether its value was kept or replaced, so the
    // message does not tell which happened.
    EXPECT_THAT(TakeTexts(), ElementsAre("duplicate key : a", "duplicate key : a"));
}

TEST_F(ExtensionsTest, VisitsEachElement) {
    std::vector<int> numbers{1, 2, 3};
    Extensions::ForEach(numbers, [](int& number) { number *= 2; });
    EXPECT_THAT(numbers, ElementsAre(2, 4, 6));
}

TEST_F(ExtensionsTest, ReadsVectorsFromTexts) {
    using platform::Vec2, platform::Vec3;
    for (const char* text : {"(1,2,3)", "1,2,3", "1 , 2 , 3", "(1.00, 2.00, 3.00)", "((1,2,3))"})
        EXPECT_EQ(Extensions::ToVector3(text), (Vec3{1, 2, 3})) << text;
    // Anything but exactly three parts gives the zero vector, not a partly filled one.
    for (const char* text : {"1,2", "1,2,3,4", "", "()", "("}) EXPECT_EQ(Extensions::ToVector3(text), Vec3()) << text;
    // A bracket without its partner stays attached to the 1, which then cannot be read and becomes
    // 0; the 2 is unaffected.
    EXPECT_EQ(Extensions::ToVector2("(1,2"), (Vec2{0, 2}));
    EXPECT_EQ(Extensions::ToVector2("1,5e2"), (Vec2{1, 500}));
    // Commas always separate here, so this is three parts, not 1000 and 2.
    EXPECT_EQ(Extensions::ToVector2("1,000,2"), Vec2());
    EXPECT_EQ(Extensions::ToVector2(",-.5"), (Vec2{0, -0.5f}));
    EXPECT_EQ(Extensions::ToVector4("1,2,3,4"), (platform::Vec4{1, 2, 3, 4}));
}

TEST_F(ExtensionsTest, ReadsRotationsAndColoursFromTexts) {
    using platform::Color, platform::Color32, platform::Quaternion;
    EXPECT_EQ(Extensions::ToQuaternion(""), Quaternion::Identity());
    // With four parts present, an unreadable one counts as 0 and the others are still used.
    EXPECT_EQ(Extensions::ToQuaternion("0,0,0,x"), Quaternion());
    EXPECT_EQ(Extensions::ToColor("1,x,1,1"), (Color{1, 0, 1, 1}));
    EXPECT_EQ(Extensions::ToColor("1,1,1"), Color::White());
    EXPECT_EQ(Extensions::ToColor32("255,128,0,256"), (Color32{255, 128, 0, 0}));
    // The -1 becomes 0, not 255, so parts out of range are dropped instead of wrapped. 1.5 is no
    // whole number and gives 0 too.
    EXPECT_EQ(Extensions::ToColor32("-1, 1 ,0,1.5"), (Color32{0, 1, 0, 0}));
    EXPECT_EQ(Extensions::ToColor32("1"), (Color32{255, 255, 255, 255}));
    const Quaternion rotation{1, 2, 3, 4};
    EXPECT_EQ(Extensions::ToQuaternion(Extensions::ToVector4(rotation)), rotation);
}

TEST_F(ExtensionsTest, ConvertsToBaseTypes) {
    using Extensions::ConvertToBaseType;
    EXPECT_EQ(ConvertToBaseType<std::int32_t>("3"), Value(3));
    EXPECT_EQ(ConvertToBaseType<std::uint16_t>(2.5), Value(std::uint16_t(2)));
    // This is 2^64 - 1, the largest value of the type; a detour through double or a signed type
    // would lose it.
    EXPECT_EQ(ConvertToBaseType<std::uint64_t>("18446744073709551615"), Value(~std::uint64_t()));
    // Here a comma groups digits, unlike in the vector texts, where it separates.
    EXPECT_EQ(ConvertToBaseType<float>("1,000.5"), Value(1000.5f));
    EXPECT_EQ(ConvertToBaseType<char16_t>("钱"), Value(u'钱'));
    EXPECT_EQ(ConvertToBaseType<bool>("tRUE"), Value(true));
    EXPECT_EQ(ConvertToBaseType<std::string>(1.5), Value("1.5"));
    EXPECT_EQ(ConvertToBaseType<platform::Vec3>("(1,2,3)"), Value(platform::Vec3{1, 2, 3}));
    EXPECT_EQ(ConvertToBaseType<Platform>("Amazon"), Value(Platform::Amazon));
    EXPECT_EQ(ConvertToBaseType<std::int32_t>(Value()), Value());
    const Value curve = ConvertToBaseType<platform::AnimationCurve>(R"([{"time":1,"value":2,"outTangent":0,"inTangent":0}])");
    EXPECT_EQ(curve.TryGet<platform::AnimationCurve>()->Keys().front().Value, 2);
    // Confirms that the conversions above were silent, and leaves nothing behind that would upset
    // the counts below.
    EXPECT_TRUE(TakeLines().empty());

    // A type without a conversion is reported as a plain text, while the failed conversions below
    // are logged as exceptions.
    EXPECT_EQ(ConvertToBaseType<platform::Color>("1,1,1,1"), Value("1,1,1,1"));
    EXPECT_THAT(TakeTexts(), ElementsAre("platform.Color not support "));
    EXPECT_EQ(ConvertToBaseType<std::int32_t>("x"), Value("x"));
    EXPECT_EQ(ConvertToBaseType<char16_t>("ab"), Value("ab"));
    // 200 is above 127, the largest value of a signed byte.
    EXPECT_EQ(ConvertToBaseType<std::int8_t>(200), Value(200));
    EXPECT_EQ(ConvertToBaseType<Platform>("Nowhere"), Value("Nowhere"));
    EXPECT_EQ(ConvertToBaseType<platform::AnimationCurve>("{"), Value("{"));
    const auto lines = TakeLines();
    EXPECT_THAT(lines, AllOf(SizeIs(5), Each(Field(&Line::Kind, platform::Console::Kind::Exception))));
}

TEST_F(ExtensionsTest, ConvertsSetsOfFlags) {
    const auto& members = platform::EnumInfo<CachePlayerInfoFlag>::Table.Members;
    // The names come from the enum's own table, so the test need not change when members are
    // renamed.
    const std::string two = std::string(members[1].Name) + ", " + std::string(members[2].Name);
    EXPECT_EQ(Extensions::ConvertToBaseType<CachePlayerInfoFlag>(two),
              Value(static_cast<CachePlayerInfoFlag>(members[1].Value | members[2].Value)));
    // The trailing comma leaves an empty name, which spoils the whole text: the two valid names
    // are not kept.
    EXPECT_EQ(Extensions::ConvertToBaseType<CachePlayerInfoFlag>(two + ","), Value(two + ","));
    EXPECT_EQ(TakeLines().size(), 1u);
}

TEST_F(ExtensionsTest, FindsAllOccurrences) {
    const auto indexes = [](const char* text, const char* value) {
        std::vector<std::size_t> found;
        for (const std::size_t index : Extensions::AllIndexesOf(text, value)) found.push_back(index);
        return found;
    };
    // Matches do not overlap: after the one at 0 the search goes on at 2, so the one at 1 is
    // skipped.
    EXPECT_THAT(indexes("aaaa", "aa"), ElementsAre(0, 2));
    EXPECT_THAT(indexes("Aaba", "a"), ElementsAre(1, 3));
    EXPECT_THAT(indexes("abc", "d"), ElementsAre());
    // Indexes count UTF-16 units, not bytes: the first character takes one, and the emoji takes
    // two, at 2 and 3, which puts the last x at 4.
    EXPECT_THAT(indexes("钱x😀x", "x"), ElementsAre(1, 4));
    // The call itself succeeds with an empty search text; the error comes when iteration begins.
    const auto empty = Extensions::AllIndexesOf("abc", "");
    EXPECT_THROW(empty.begin(), platform::ArgumentError);
}

TEST_F(ExtensionsTest, TextsAndNumbers) {
    EXPECT_EQ(Extensions::ToHexString("\x0A\xFF"), "0AFF");
    EXPECT_EQ(Extensions::ToHexString(""), "");
    EXPECT_TRUE(Extensions::IsNullOrWhiteSpace(std::nullopt));
    // U+3000, the ideographic space, counts as white space too.
    EXPECT_TRUE(Extensions::IsNullOrWhiteSpace(std::string(" \u3000")));
    EXPECT_FALSE(Extensions::IsNullOrWhiteSpace("a "));
    EXPECT_TRUE(Extensions::IsTrue(1));
    EXPECT_TRUE(Extensions::IsFalse(std::uint8_t(0)));
    // 2 is neither true nor false, so one helper is not the negation of the other.
    EXPECT_FALSE(Extensions::IsTrue(2));
    EXPECT_FALSE(Extensions::IsFalse(2));
}

}  // namespace Dorrik
