/*
 * Checks that a binding converts the model's value to its own type before showing it, and that a
 * text binding puts a number into a format. Subclasses record the last value they were told to
 * show.
 */
#include "ui/bindings/value_bindings.hpp"

#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;

namespace {

class TextOfNumber : public StringBinding {
public:
    std::string Shown = "nothing";
    std::string GetValue() override { return Shown; }

protected:
    void ApplyNewValue(const std::string& text) override { Shown = text; }
};

// Each of them reads the model in its own type.
template <class Base, class T>
class Showing : public Base {
public:
    T Shown{};

protected:
    void ApplyNewValue(T value) override { Shown = value; }
};

}  // namespace

using ValueBindingsTest = ElementTest;

TEST_F(ValueBindingsTest, ReadTheModelInTheirOwnType) {
    auto& object = World.Create("element");
    // The fraction is cut off. The extra parentheses keep the commas of the template arguments
    // from splitting the macro's arguments.
    EXPECT_EQ((Show(Add<Showing<IntBinding, std::int32_t>>(object), 2.5).Shown), 2);
    // Too large for 32 bits, so a detour through a smaller integer would show.
    EXPECT_EQ((Show(Add<Showing<LongBinding, std::int64_t>>(object), std::string("5000000000")).Shown), 5000000000);
    EXPECT_EQ((Show(Add<Showing<NumericBinding, double>>(object), 0.1f).Shown), double(0.1f));
    const platform::Vec3 place{1, 2, 3};
    EXPECT_EQ((Show(Add<Showing<Vector3Binding, platform::Vec3>>(object), place).Shown), place);
    // A Vec3 is not shortened to its x and y; the result is a default Vec2.
    EXPECT_EQ((Show(Add<Showing<Vector2Binding, platform::Vec2>>(object), place).Shown), platform::Vec2());
}

TEST_F(ValueBindingsTest, ATextIsFormatted) {
    auto& binding = Add<TextOfNumber>(World.Create("label"));
    binding.OnBinding();
    EXPECT_EQ(binding.Shown, "nothing");
    EXPECT_EQ(Show(binding, 12).Shown, "12");
    binding.OnUnBinding();
    binding.Format = "icon_{0} {{x}}";
    // Doubled braces come out as single ones.
    EXPECT_EQ(Show(binding, 12).Shown, "icon_12 {x}");
}
