/*
 * Pins what a Value remembers and what it turns into. The exact stored type decides Is, TryGet and
 * equality, while the To functions convert between types and give nullopt where no result fits.
 */
#include "platform/basics/value.hpp"

#include <gmock/gmock.h>

#include <limits>

#include "platform/basics/enum_samples.hpp"

using namespace platform;

namespace {
struct Animal : Object {};
struct Dog : Animal {};
}  // namespace

TEST(Value, KeepsItsExactType) {
    const Value five(5);
    EXPECT_EQ(*five.TryGet<std::int32_t>(), 5);
    EXPECT_FALSE(five.Is<std::int64_t>());
    EXPECT_FALSE(five.Is<float>());
    EXPECT_TRUE(Value(5LL).Is<std::int64_t>());
    // long and long long are distinct types in C++, and both must arrive as std::int64_t.
    EXPECT_TRUE(Value(5L).Is<std::int64_t>());
    EXPECT_NE(Value(5), Value(5L));
    EXPECT_EQ(Value(Fruit::Pear).TryGet<Fruit>(), Fruit::Pear);
    EXPECT_TRUE(Value(static_cast<const char*>(nullptr)).IsNone());
    EXPECT_FALSE(Value("").IsNone());
}

TEST(Value, FindsAnObjectByItsBase) {
    const auto dog = std::make_shared<Dog>();
    const Value value(dog);
    EXPECT_EQ(value.TryGet<Animal>(), dog);
    // The search goes from an object's real type to its bases: a Dog is found as an Animal, a mere
    // Animal isn't found as a Dog.
    EXPECT_EQ(Value(std::make_shared<Animal>()).TryGet<Dog>(), nullptr);
    EXPECT_EQ(Value(dog), value);
    // Objects are compared by identity, so another Dog is different.
    EXPECT_NE(Value(std::make_shared<Dog>()), value);
}

TEST(Value, ConvertsWhereItMakesSense) {
    EXPECT_EQ(Value(2.5).ToInt64(), 2);
    // 2.5 gives 2 and 3.5 gives 4: halves go to the even neighbour here, unlike in Format.
    EXPECT_EQ(Value(3.5f).ToInt64(), 4);
    EXPECT_EQ(Value(std::numeric_limits<double>::quiet_NaN()).ToInt64(), std::nullopt);
    EXPECT_EQ(Value(1e19).ToInt64(), std::nullopt);
    // 1e19 lies above the signed 64-bit range, which ends near 9.2e18, but within the unsigned
    // one.
    EXPECT_EQ(Value(1e19).ToUInt64(), 10'000'000'000'000'000'000u);
    EXPECT_EQ(Value(-1).ToUInt64(), std::nullopt);
    EXPECT_EQ(Value(" TRUE ").ToBool(), true);
    EXPECT_EQ(Value("1").ToBool(), std::nullopt);
    EXPECT_EQ(Value(std::numeric_limits<double>::quiet_NaN()).ToBool(), true);
    EXPECT_EQ(Value(" 12 ").ToInt64(), 12);
    EXPECT_EQ(Value(true).ToDouble(), 1);
    EXPECT_EQ(Value(Vec3{}).ToDouble(), std::nullopt);
}

TEST(Value, HasAText) {
    EXPECT_EQ(Value(true).ToText(), "True");
    EXPECT_EQ(Value(0.00001f).ToText(), "1E-05");
    EXPECT_EQ(Value(Fruit::Pear).ToText(), "Pear");
    EXPECT_EQ(Value(static_cast<Fruit>(9)).ToText(), "9");
    EXPECT_EQ(Value(Vec2{1, 2.5}).ToText(), "(1.00, 2.50)");
    EXPECT_EQ(Value().ToText(), "");
}
