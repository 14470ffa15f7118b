/*
 * Tests bindings that turn a value into a yes or no, and what they do with the answer. Lamp
 * records each answer it is told to show, so the tests see how often a check led to one.
 * References come as plain fields, as properties that are followed, or as paths looked up in a
 * model. The last test covers bindings that move, scale and hide an object.
 */
#include "ui/bindings/boolean_bindings.hpp"

#include <cmath>
#include <limits>

#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using testing::ElementsAre;
using Check = BooleanBinding::CHECK_TYPE;

namespace {

class Lamp : public BooleanBinding {
public:
    std::vector<bool> Shown;

protected:
    void ApplyNewValue(bool val) override { Shown.push_back(val); }
};

using Text = std::optional<std::string>;

}  // namespace

using BooleanBindingsTest = ElementTest;

// Between leaves out both ends: with 1 to 5, 4.9 passes and 5 doesn't. For BitTrue, 5 is binary
// 101, so bits 0 and 2 are set; bit 32 wraps round to bit 0, 6.9 is cut to 6, and bit 31 gives
// false even for the smallest integer, where it is set. In compares exactly but finds NaN, which
// equals nothing with ==. An unset StringReference equals null, not an empty text.
TEST_F(BooleanBindingsTest, TenChecks) {
    const double nan = std::nan("");
    const struct {
        Check Type;
        platform::Value Value;
        bool Result;
        double Reference = 0, Min = 0, Max = 0;
        Text StringReference = {};
        std::vector<double> In = {};
    } cases[] = {
        {Check::Boolean, 2, true},
        {Check::Boolean, "no bool", false},
        {Check::EqualToReference, 3, true, 3},
        {Check::EqualToReference, 4, false, 3},
        {Check::EqualToReference, "3", true, 3},
        {Check::GreaterThanReference, 3, false, 3},
        {Check::GreaterThanReference, 3.1, true, 3},
        {Check::LessThanReference, 3, false, 3},
        {Check::LessThanReference, 2.9, true, 3},
        {Check::Between, 1, false, 0, 1, 5},
        {Check::Between, 5, false, 0, 1, 5},
        {Check::Between, 4.9, true, 0, 1, 5},
        {Check::Between, 0, false},
        {Check::EqualToString, "a", true, 0, 0, 0, "a"},
        {Check::EqualToString, "A", false, 0, 0, 0, "a"},
        {Check::EqualToString, nullptr, true},
        {Check::EqualToString, "", false},
        {Check::IsEmpty, nullptr, true},
        {Check::IsEmpty, "", true},
        {Check::IsEmpty, " ", false},
        {Check::IsEven, 0, true},
        {Check::IsEven, -2, true},
        {Check::IsEven, -3, false},
        {Check::BitTrue, 5, true, 0},
        {Check::BitTrue, 5, false, 1},
        {Check::BitTrue, 5, true, 2},
        {Check::BitTrue, 5, true, 32},
        {Check::BitTrue, 6.9, true, 1},
        {Check::BitTrue, std::numeric_limits<std::int32_t>::min(), false, 31},
        {Check::In, 2.5, true, 0, 0, 0, {}, {1, 2.5}},
        {Check::In, 2.4999, false, 0, 0, 0, {}, {1, 2.5}},
        {Check::In, nan, true, 0, 0, 0, {}, {nan}},
        {Check::In, 1, false},
        {Check(10), true, false},
    };
    for (const auto& each : cases) {
        Lamp& lamp = Add<Lamp>(World.Create("lamp"));
        lamp.CheckType = each.Type;
        lamp.Reference = each.Reference;
        lamp.ReferenceMin = each.Min;
        lamp.ReferenceMax = each.Max;
        lamp.StringReference = each.StringReference;
        lamp.InReference = each.In;
        EXPECT_FALSE(lamp.GetValue());  // without a value
        Show(lamp, each.Value);
        // The difference of the two addresses is the row's index, printed on failure; it needs
        // each to be a reference into cases.
        EXPECT_THAT(lamp.Shown, ElementsAre(each.Result)) << &each - cases;
    }
}

TEST_F(BooleanBindingsTest, InvertChangesOnlyWhatIsShown) {
    Lamp& lamp = Add<Lamp>(World.Create("lamp"));
    lamp.Invert = true;
    Show(lamp, true);
    EXPECT_THAT(lamp.Shown, ElementsAre(false));
    EXPECT_TRUE(lamp.GetValue());
}

TEST_F(BooleanBindingsTest, ReferencesFollowTheModel) {
    const auto max = std::make_shared<IntProperty>(5);
    Lamp& lamp = Add<Lamp>(World.Create("lamp"));
    lamp.CheckType = Check::Between;
    lamp.ReferenceMaxRef = max;
    Show(lamp, 7);
    // The value stays 7. Only the upper limit moves from 5 to 10, which is enough to run the check
    // again.
    max->SetValue(10);
    EXPECT_THAT(lamp.Shown, ElementsAre(false, true));
    lamp.OnUnBinding();
    EXPECT_EQ(max->OnChange.Count(), 0u);
    // The last limit was copied into the field and stays there after unbinding.
    EXPECT_EQ(lamp.ReferenceMax, 10);
}

TEST_F(BooleanBindingsTest, PathsNameTheReferences) {
    const auto model = std::make_shared<TestModel>();
    Lamp& lamp = Add<Lamp>(World.Create("lamp"));
    lamp.Path = "Value";
    lamp.ReferencePath = lamp.ReferenceMinPath = "Low";
    lamp.ReferenceMaxPath = "High";
    lamp.CheckType = Check::Between;
    // Connect has to come before OnBinding: it finds the properties behind the paths that binding
    // then follows.
    ASSERT_TRUE(lamp.Connect(ModelMembers(*model)));
    lamp.OnBinding();
    // Low is the lower limit, and raising it to 3 turns the answer from true to false.
    model->Low.SetValue(3);
    EXPECT_THAT(lamp.Shown, testing::Contains(true));
    EXPECT_FALSE(lamp.Shown.back());
    EXPECT_EQ(lamp.Reference, 3);
    EXPECT_EQ(lamp.ReferenceMax, 5);
}

TEST_F(BooleanBindingsTest, ATextReferenceIsReplacedButNeverFilled) {
    for (const Text& before : {Text(), Text("")}) {
        Lamp& lamp = Add<Lamp>(World.Create("lamp"));
        lamp.PropertyType = BindingPropertyType::StringType;
        lamp.CheckType = Check::EqualToString;
        lamp.StringReference = before;
        lamp.ReferenceRef = std::make_shared<Property<std::string>>("Ada");
        Show(lamp, std::string("Ada"));
        // Only a lamp that already had a text reference, even an empty one, takes over Ada. The
        // other keeps none, so its check fails.
        EXPECT_EQ(lamp.StringReference, before ? Text("Ada") : before);
        EXPECT_THAT(lamp.Shown, ElementsAre(before.has_value()));
    }
}

TEST_F(BooleanBindingsTest, MoveScaleAndHideTheirObject) {
    auto& parent = World.Create("parent");
    // With the parent at 100, local and world positions differ, so each check would fail for the
    // wrong space.
    parent.Transform().SetLocalPosition({100, 0, 0});
    auto& object = World.Create("object", &parent);
    auto& place = Add<ActivePositionBinding>(object);
    place.ActivePosition = {1, 2, 3};
    Show(place, true);
    EXPECT_EQ(object.Transform().LocalPosition(), (platform::Vec3{1, 2, 3}));
    place.Space = Space::World;
    place.OnBinding();
    EXPECT_EQ(object.Transform().Position(), (platform::Vec3{1, 2, 3}));

    auto& scale = Add<ActiveScaleBinding>(object);
    scale.InactiveScale = {2, 2, 2};
    Show(scale, false);
    EXPECT_EQ(object.Transform().LocalScale(), (platform::Vec3{2, 2, 2}));

    const auto visible = std::make_shared<BoolProperty>(false);
    Bind(Add<ActiveBinding>(object), visible);
    EXPECT_FALSE(object.IsActive());
    // The binding sits on the object it has just switched off and must still hear the change that
    // switches it on again.
    visible->SetValue(true);
    EXPECT_TRUE(object.IsActive());
}
