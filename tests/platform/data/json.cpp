/*
 * Checks writing, reading, partial filling, indenting, exact fractions and error messages of the
 * JSON code. The sample types describe themselves through Members, which hands each name and field
 * to a visitor v, with optional markers that change how a field is treated. The constant text is
 * the expected form of a default Everything and serves both the writing and the reading test.
 */
#include "platform/data/json.hpp"

#include <gmock/gmock.h>

#include "platform/basics/enum_samples.hpp"

using namespace platform;

namespace {

struct Point {
    int X{}, Y{};
    // One template serves reading and writing, since self may be const or not. The order of the
    // calls is the order in the output.
    static void Members(auto& self, auto&& v) { v("X", self.X), v("Y", self.Y); }
};

struct Everything {
    bool Flag = true;
    // This is 2^53 + 1, which a double cannot hold, so a detour through one would show.
    std::int64_t Big = 9'007'199'254'740'993;
    float Ratio = 0.1f;
    std::string Name = "a\"\\\n\x01é";
    std::optional<std::string> Note;
    Fruit Favourite = Fruit::Pear;
    std::vector<Point> Points{{1, 2}};
    // The keys are out of order on purpose: the output keeps the order of insertion.
    OrderedMap<int, std::string> Names{{2, "two"}, {1, "one"}};
    std::shared_ptr<Point> Target;
    std::string Secret = "s";
    int Renamed = 7;
    static void Members(auto& self, auto&& v) {
        v("Flag", self.Flag), v("Big", self.Big), v("Ratio", self.Ratio), v("Name", self.Name), v("Note", self.Note);
        v("Favourite", self.Favourite), v("Points", self.Points), v("Names", self.Names), v("Target", self.Target);
        v("Secret", self.Secret, JsonIgnored{}), v("Renamed", self.Renamed, JsonName{"new_name"});
        // This is a computed value without a field behind it. It is written, and its entry in the
        // input changes nothing when read.
        v("Double", self.Renamed * 2);
    }
};

struct Payment {
    Value Plain, Data;
    float Number{};
    static void Members(auto& self, auto&& v) {
        v("Plain", self.Plain), v("Data", self.Data, JsonExactNumbers{}), v("Number", self.Number);
    }
};

constexpr const char* text =
    R"({"Flag":true,"Big":9007199254740993,"Ratio":0.1,"Name":"a\"\\\n\u0001é","Note":null,"Favourite":2,"Points":[{"X":1,"Y":2}],)"
    R"("Names":{"2":"two","1":"one"},"Target":null,"new_name":7,"Double":14})";

}  // namespace

TEST(Json, WritesMembersInOrder) { EXPECT_EQ(ToJson(Everything()), text); }

TEST(Json, ReadsWhatItWrote) {
    // The fields start out different from the text, so each has to be really read. Note and Target
    // hold something that null must clear, while Secret must survive.
    Everything blank{false, 0, 0, "", "x", Fruit::Apple, {}, {}, std::make_shared<Point>(), "kept", 0};
    FillFromJson(text, blank);
    EXPECT_EQ(blank.Secret, "kept");
    blank.Secret = "s";
    EXPECT_EQ(ToJson(blank), text);
}

TEST(Json, FillsWhatIsThereAndKeepsTheRest) {
    Everything object;
    // The lower-case "flag" still finds Flag, unknown members are skipped, and an enum may be
    // given by name. Names is replaced, not merged, and the null Target gets a new Point.
    FillFromJson(R"({"flag": false, "Unknown": [1, {}], "Favourite": "Apple", "Target": {"Y": 5}, "Names": {"3": "three"}})",
                 object);
    EXPECT_FALSE(object.Flag);
    EXPECT_EQ(object.Favourite, Fruit::Apple);
    EXPECT_EQ(object.Target->Y, 5);
    EXPECT_EQ(object.Names.size(), 1u);
    EXPECT_EQ(object.Big, 9'007'199'254'740'993);
}

TEST(Json, Indents) {
    EXPECT_EQ(ToJson(std::vector<Point>{{1, 2}}, JsonStyle::Indented), "[\n  {\n    \"X\": 1,\n    \"Y\": 2\n  }\n]");
    EXPECT_EQ(ToJson(ValueMap{{"a", ValueList()}, {"b", 1.0}}, JsonStyle::Indented), "{\n  \"a\": [],\n  \"b\": 1.0\n}");
}

TEST(Json, KeepsTheDigitsOfFractionsWhereAsked) {
    constexpr const char* json = R"({"a":[12.50,1e5,0.1234567890123456789,7],"b":18446744073709551616})";
    // Exact keeps fractions, exponents and whole numbers beyond 64 bits as they were written, yet
    // they still convert to double.
    const Value exact = ParseJson(json, JsonFractions::Exact);
    EXPECT_EQ(ToJson(exact), json);
    EXPECT_EQ(exact.TryGet<ValueMap>()->at("b").ToDouble(), 0x1p64);
    EXPECT_EQ(ParseJson("[12.50]"), Value(ValueList{12.5}));

    // Only Data carries the marker, so its 1.50 keeps the zero that Plain and Number lose.
    const auto payment = FromJson<Payment>(R"({"Plain":{"x":[1.50]},"Data":{"x":[1.50]},"Number":2.50})");
    EXPECT_EQ(ToJson(payment), R"({"Plain":{"x":[1.5]},"Data":{"x":[1.50]},"Number":2.5})");
    EXPECT_EQ(payment.Plain, Value(ValueMap{{"x", ValueList{1.5}}}));
}

TEST(Json, SaysWhatDoesNotFit) {
    Everything object;
    try {
        FillFromJson(R"({"Points": [{"X": 3000000000}]})", object);
        FAIL();
    } catch (const JsonError& error) {
        // The message gives the path of member names to the value, which is above the int limit of
        // 2147483647.
        EXPECT_EQ(error.Message(), "Points: X: Expected a whole number in range, found 3000000000.");
    }
    for (const char* bad : {"", "{", "[1,]", "{} {}", "\"\xFF\"", "nul"}) EXPECT_THROW(ParseJson(bad), JsonError) << bad;
    // Nesting this deep must end in an error before recursion could exhaust the stack.
    EXPECT_THROW(ParseJson(std::string(100'000, '[')), JsonError);
}
