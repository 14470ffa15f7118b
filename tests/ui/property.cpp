/*
 * Checks when a Property reports a change, how it converts on writing and reading, and what
 * happens when handlers set it again or throw. The named types such as FloatProperty allow small
 * differences, while the plain template compares exactly. Most checks go through Changes, which
 * counts notifications, or Read, which reads through the untyped base. A value has to be stored
 * before the handlers run, as several handlers read it back.
 */
#include "ui/property.hpp"

#include <gmock/gmock.h>

#include <cmath>
#include <limits>

#include "platform/basics/errors.hpp"

using namespace Dorrik::UIBinding;
using platform::Color;
using platform::Quaternion;
using platform::Value;
using platform::Vec2;
using platform::Vec3;
using platform::Vec4;
using MaybeText = std::optional<std::string>;

namespace {

// Has no content, so two of them differ just by being different objects.
struct Thing : platform::Object {};

// Whether setting the value changes the property, and tells so exactly once.
template <class P, class T>
bool Changes(P& property, const T& value, bool force = false) {
    int calls = 0;
    // Kept in a variable because Remove needs the same handler that Add was given. It also checks
    // that the force flag of SetValue arrives unchanged.
    const NotifyPropertyChanged count([&](bool forced) {
        EXPECT_EQ(forced, force);
        ++calls;
    });
    property.OnChange.Add(count);
    property.SetValue(value, force);
    property.OnChange.Remove(count);
    EXPECT_LE(calls, 1);
    return calls == 1;
}

template <class T>
T Read(const auto& property) {
    // Goes through the base Property<>, whose GetValue<T> converts, and not through the typed
    // GetValue of the derived class.
    return static_cast<const Property<>&>(property).template GetValue<T>();
}

}  // namespace

TEST(Property, TellsOfEachStoredChange) {
    IntProperty gold(5);
    // Force does not turn an equal value into a change.
    EXPECT_FALSE(Changes(gold, 5, true));
    EXPECT_TRUE(Changes(gold, 6));
    EXPECT_TRUE(Changes(gold, 7, true));
    int seen = 0;
    // The handler reads the property itself, so seen becomes 8 only if the value is stored before
    // the call.
    gold.OnChange.Add([&](bool) { seen = gold; });
    gold.SetValue(8);
    EXPECT_EQ(seen, 8);
}

TEST(Property, TakesNoNoticeOfChangesTooSmallToSee) {
    constexpr float nan = std::numeric_limits<float>::quiet_NaN();
    FloatProperty number(1);
    EXPECT_FALSE(Changes(number, 1.0000001f));
    // The ignored value is not stored either, so the next one is again compared with exactly 1.
    EXPECT_EQ(number.GetValue(), 1);
    EXPECT_TRUE(Changes(number, 1.00001f));
    EXPECT_TRUE(Changes(number, nan));
    // NaN differs even from itself here, so setting it a second time is reported again.
    EXPECT_TRUE(Changes(number, nan));
    EXPECT_TRUE(Changes(number, 0.0f));
    EXPECT_FALSE(Changes(number, 1e-45f));  // fewer than eight of the smallest steps

    DoubleProperty wide(1);
    // The difference is lost at float precision, where 1.000000001 becomes 1, although a double
    // could hold it.
    EXPECT_FALSE(Changes(wide, 1.000000001));
    EXPECT_EQ(wide.GetValue(), 1);
    EXPECT_TRUE(Changes(wide, 1e39));  // beyond what a float can tell apart
    // Equal doubles, yet reported again: 1e39 lies above the largest float, about 3.4e38.
    EXPECT_TRUE(Changes(wide, 1e39));

    Vector3Property place;
    EXPECT_FALSE(Changes(place, Vec3{0.000001f, 0, 0}));
    EXPECT_TRUE(Changes(place, Vec3{0, 0, 0.00001f}));  // the limit itself is a change
    Vector2Property flat;
    EXPECT_TRUE(Changes(flat, Vec2{0, 0.00002f}));
    Vector4Property deep;
    EXPECT_TRUE(Changes(deep, Vec4{0, 0, 0, 0.00002f}));
    ColorProperty color;
    EXPECT_FALSE(Changes(color, Color{0, 0, 0, 0.000005f}));
    EXPECT_TRUE(Changes(color, Color{0, 0, 0, 0.00002f}));

    QuaternionProperty rotation;
    EXPECT_TRUE(Changes(rotation, Quaternion{}));
    EXPECT_TRUE(Changes(rotation, Quaternion{0, 0, 0, 1}));
    EXPECT_FALSE(Changes(rotation, Quaternion{0, 0, 0, 1}));
    // The negated quaternion describes the same rotation, but the sign counts and it is reported
    // as a change.
    EXPECT_TRUE(Changes(rotation, Quaternion{0, 0, 0, -1}));
}

TEST(Property, ComparesExactlyWhereTheTypeHasNoTestOfItsOwn) {
    constexpr float nan = std::numeric_limits<float>::quiet_NaN();
    Property<float> number(1);
    // The very next float after 1, a step that FloatProperty ignores.
    EXPECT_TRUE(Changes(number, std::nextafter(1.0f, 2.0f)));
    EXPECT_TRUE(Changes(number, nan));
    // Unlike FloatProperty, the plain template takes NaN as equal to NaN. Vec2 below does not
    // follow this, but Color does.
    EXPECT_FALSE(Changes(number, nan));
    Property<Vec2> place(Vec2{nan, 0});
    EXPECT_TRUE(Changes(place, Vec2{nan, 0}));
    Property<Color> color(Color{nan, 0, 0, 1});
    EXPECT_FALSE(Changes(color, Color{nan, 0, 0, 1}));

    Property<MaybeText> text;
    EXPECT_FALSE(Changes(text, nullptr));
    // Null and the empty text are different values, so going from one to the other is a change.
    EXPECT_TRUE(Changes(text, ""));
    EXPECT_TRUE(Changes(text, "abc"));
    EXPECT_FALSE(Changes(text, std::string("abc")));
    EXPECT_TRUE(Changes(text, nullptr));

    const auto thing = std::make_shared<Thing>();
    Property<std::shared_ptr<Thing>> object;
    EXPECT_TRUE(Changes(object, thing));
    EXPECT_FALSE(Changes(object, thing));
    // Pointers are compared by identity: a second Thing is a change though it looks the same.
    EXPECT_TRUE(Changes(object, std::make_shared<Thing>()));

    Property<Value> anything;
    EXPECT_TRUE(Changes(anything, nan));
    EXPECT_FALSE(Changes(anything, nan));
    EXPECT_TRUE(Changes(anything, 5));
    // The number is the same, but an int and a long long inside a Value are different types.
    EXPECT_TRUE(Changes(anything, 5LL));
}

TEST(Property, IsWrittenFromOtherTypes) {
    const struct {
        Value Given;
        // Text may have spaces around it and a sign, but a fraction or letters give 0. Halves
        // round to the even neighbour: 2.5 to 2, 3.5 to 4. Numbers beyond the range of int, such
        // as 3e9, give 0.
        int Stored;
    } cases[] = {{" 42 ", 42}, {"+42", 42}, {"4.2", 0}, {"abc", 0},      {2.5, 2},     {3.5, 4},
                 {-2.5, -2},   {3e9, 0},    {true, 1},  {Vec2{1, 2}, 0}, {Value(), 0}, {std::int64_t{1} << 40, 0}};
    for (const auto& [given, stored] : cases) {
        // Starts at 7, so an expected 0 proves that it was written and not just left over.
        IntProperty number(7);
        static_cast<Property<>&>(number).SetValue(given);
        EXPECT_EQ(number.GetValue(), stored) << given.ToText();
    }
    IntProperty number(7);
    // "abc" converts to 0, so the first call changes 7 to 0 and the second finds 0 already there.
    EXPECT_TRUE(Changes(number, "abc"));
    EXPECT_FALSE(Changes(number, "abc"));
    EXPECT_TRUE(Changes(number, 2.5));
    EXPECT_EQ(number.GetValue(), 2);
    ByteProperty byte;
    byte.SetValue(255);
    EXPECT_EQ(byte.GetValue(), 255);
    // One above the range of a byte gives 0 instead of keeping the 255 from before.
    byte.SetValue(256);
    EXPECT_EQ(byte.GetValue(), 0);
    Property<std::string> title;
    title.SetValue(12);
    EXPECT_EQ(title.GetValue(), "12");
}

TEST(Property, IsReadAsOtherTypes) {
    EXPECT_EQ(Read<MaybeText>(FloatProperty(0.1f)), "0.1");
    // A float is written with seven significant digits and a double with fifteen. Small and large
    // numbers switch to an exponent: 0.0001 is still written out, 0.00001 is not, and 12345678 is
    // rounded to 1.234568E+07.
    EXPECT_EQ(Read<MaybeText>(FloatProperty(1 / 3.0f)), "0.3333333");
    EXPECT_EQ(Read<MaybeText>(FloatProperty(0.00001f)), "1E-05");
    EXPECT_EQ(Read<MaybeText>(FloatProperty(0.0001f)), "0.0001");
    EXPECT_EQ(Read<MaybeText>(FloatProperty(12345678)), "1.234568E+07");
    EXPECT_EQ(Read<MaybeText>(DoubleProperty(1 / 3.0)), "0.333333333333333");
    EXPECT_EQ(Read<MaybeText>(DoubleProperty(1e15)), "1E+15");
    EXPECT_EQ(Read<MaybeText>(BoolProperty(true)), "True");
    EXPECT_EQ(Read<MaybeText>(IntProperty(-5)), "-5");
    EXPECT_EQ(Read<int>(BoolProperty(true)), 1);
    EXPECT_FALSE(Read<bool>(IntProperty(0)));
    EXPECT_EQ(Read<double>(IntProperty(3)), 3);
    // Floats near 2^60 are 2^37 apart, so 2^36 is exactly half a step and the added 1 tips it
    // upwards. Going through a double would lose that 1, and the tie would then round down to
    // 2^60.
    EXPECT_EQ(Read<float>(LongProperty((std::int64_t{1} << 60) + (std::int64_t{1} << 36) + 1)), 0x1.000002p60f);  // rounded once
    EXPECT_EQ(Read<float>(DoubleProperty(1e300)), std::numeric_limits<float>::infinity());

    const Vector2Property place(Vec2{1, 2});
    // Where no conversion exists, reading gives null, zero or a default value and does not throw.
    EXPECT_EQ(Read<MaybeText>(place), std::nullopt);
    EXPECT_EQ(Read<float>(place), 0);
    EXPECT_EQ(Read<double>(place), 0);
    EXPECT_EQ(Read<Vec2>(place), (Vec2{1, 2}));
    EXPECT_EQ(Read<Vec2>(IntProperty(1)), Vec2());
    EXPECT_EQ(Read<Value>(IntProperty(1)), Value(1));

    const Property<Value> anything(Value("42")), nothing;
    // A Value is converted by what it holds, here the text "42", and an empty one reads as 0 or
    // null.
    EXPECT_EQ(Read<int>(anything), 42);
    EXPECT_EQ(Read<double>(anything), 42);
    EXPECT_EQ(Read<int>(nothing), 0);
    EXPECT_EQ(Read<MaybeText>(nothing), std::nullopt);

    const auto thing = std::make_shared<Thing>();
    // Pointers can be read as a base type; asking a number for a pointer gives null.
    EXPECT_EQ(Read<std::shared_ptr<platform::Object>>(Property<std::shared_ptr<Thing>>(thing)), thing);
    EXPECT_EQ(Read<std::shared_ptr<Thing>>(IntProperty(1)), nullptr);
    EXPECT_EQ(Read<MaybeText>(Property<std::shared_ptr<Thing>>(thing)), std::nullopt);

    EXPECT_TRUE(FloatProperty().IsOfType(typeid(float)));
    EXPECT_FALSE(FloatProperty().IsOfType(typeid(double)));
    // The declared type counts, not the content: this property holds text but is of type Value.
    EXPECT_FALSE(anything.IsOfType(typeid(std::string)));
}

TEST(Property, OnlyAForcedChangeIsTakenDuringAnother) {
    IntProperty number;
    std::string heard;
    number.OnChange.Add([&](bool) {
        heard += "a" + std::to_string(number);
        // An ordinary change from inside a handler is dropped, so the second handler still sees 1
        // and the result is "a1b1".
        if (number == 1) number.SetValue(5);
        // A forced change runs both handlers at once, adding "a3b3" after "a2". The outer round
        // then goes on to the second handler, which reads 3 and adds another "b3".
        if (number == 2) number.SetValue(3, true);
    });
    number.OnChange.Add([&](bool) {
        heard += "b" + std::to_string(number);
        if (heard == "a2a3b3b3") number.SetValue(4);  // the forced one has ended the silence
    });
    number.SetValue(1);
    EXPECT_EQ(heard, "a1b1");
    heard.clear();
    number.SetValue(2);
    EXPECT_EQ(heard, "a2a3b3b3a4b4");
}

TEST(Property, WorksOnAfterAHandlerFailed) {
    IntProperty number;
    const NotifyPropertyChanged fails([](bool) { throw platform::FormatError("no"); });
    number.OnChange.Add(fails);
    EXPECT_THROW(number.SetValue(1), platform::FormatError);
    // The exception reaches the caller, but the value was stored before.
    EXPECT_EQ(number.GetValue(), 1);
    number.OnChange.Remove(fails);
    // The failed round must not leave the property believing that it is still notifying, or this
    // change would go unreported.
    EXPECT_TRUE(Changes(number, 2));
}
