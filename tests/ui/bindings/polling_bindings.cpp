/*
 * Checks bindings for elements that give no sign when their value changes, so that it has to be
 * read again every frame. The knobs stand in for such elements: a test moves Position by hand,
 * runs a frame and looks at the model. The other way needs no frame, because a change of the model
 * is applied at once. Further tests map values between a model's range and the element's, and bind
 * an object's position, scale and rotation.
 */
#include "ui/bindings/polling_bindings.hpp"

#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using platform::Vec3;
using testing::ElementsAre;

namespace {

// An element that doesn't tell when it changes.
template <class Base>
class Knob : public Base {
public:
    double Position = 0.7;
    // Shows whether the binding polls at all, which the value alone can't tell.
    int Reads = 0;
    double GetValue() override {
        ++Reads;
        return Position;
    }
};

class FreeKnob : public Knob<PollingNumericBinding> {
protected:
    void ApplyNewPollingValue(double value) override { Position = value; }
};

class RangeKnob : public Knob<PollingCustomBoundsNumericBinding> {
protected:
    void ApplyNewPollingCustomBoundsValue(double value) override { Position = value; }
};

class Bar : public AbstractProgressBar {
public:
    // Only stores the value, so the test can read the share exactly as it was handed over.
    void SetValue(float value) override { _value = value; }
    ::Dorrik::UIBinding::BindingDirection BindingDirection() const override {
        // The full name is needed because the method of the same name hides the type inside the
        // class.
        return ::Dorrik::UIBinding::BindingDirection::TwoWay;
    }
};

}  // namespace

class PollingBindingsTest : public ElementTest {
protected:
    const std::shared_ptr<DoubleProperty> Model = std::make_shared<DoubleProperty>(0.2);
};

TEST_F(PollingBindingsTest, ValuesGoBothWays) {
    FreeKnob& knob = Bind(Add<FreeKnob>(World.Create("knob")), Model);
    EXPECT_EQ(knob.Position, 0.2);
    int writes = 0;
    Model->OnChange.Add([&](bool) { ++writes; });
    RunFrames(2);
    // A difference this small counts as rounding and isn't written. The next step brings it to
    // 2.5e-7, which is enough.
    knob.Position += 5e-8;
    RunFrames(1);
    EXPECT_EQ(writes, 0);
    knob.Position += 2e-7;
    // Two frames but one write: the second frame finds the value unchanged.
    RunFrames(2);
    EXPECT_EQ(writes, 1);
    EXPECT_EQ(Model->GetValue(), knob.Position);
    Model->SetValue(0.9);
    RunFrames(1);
    EXPECT_EQ(knob.Position, 0.9);
    // The second write is the test's own; the knob's new position isn't sent back.
    EXPECT_EQ(writes, 2);
}

TEST_F(PollingBindingsTest, TheFirstValueMayBeTheElements) {
    FreeKnob& knob = Add<FreeKnob>(World.Create("knob"));
    // Has to be set before binding, which decides there and then whose value counts.
    knob.InitialValue = BindingInitialValue::TakeFromView;
    Bind(knob, Model);
    EXPECT_EQ(Model->GetValue(), 0.7);
    EXPECT_EQ(knob.Position, 0.7);
    Model->SetValue(0.1);
    // Taking the first value from the element doesn't stop the model's later changes.
    EXPECT_EQ(knob.Position, 0.1);
}

TEST_F(PollingBindingsTest, OneWayOnly) {
    FreeKnob& fromView = Add<FreeKnob>(World.Create("knob"));
    fromView.BindingDirection = BindingDirection::ViewToModelOnly;
    Bind(fromView, Model);
    // The model's 0.2 is never shown, and a frame later the element's value has replaced it.
    EXPECT_EQ(fromView.Position, 0.7);
    RunFrames(1);
    EXPECT_EQ(Model->GetValue(), 0.7);
    // Otherwise this knob would go on writing to the model that the next one shares.
    fromView.OnUnBinding();

    FreeKnob& toView = Add<FreeKnob>(World.Create("knob"));
    toView.BindingDirection = BindingDirection::ModelToViewOnly;
    Bind(toView, Model);
    // Counted after binding, so that only reads by the frames matter.
    const int reads = toView.Reads;
    toView.Position = 0.3;
    RunFrames(2);
    EXPECT_EQ(toView.Reads, reads);
    EXPECT_EQ(Model->GetValue(), 0.7);
}

TEST_F(PollingBindingsTest, MapTheModelsRange) {
    // Normalized values are the share of the range: 50 of 0 to 200 shows as 0.25, and an entered
    // 0.5 is written as 100. Nothing is clamped, so 250 shows as 1.25 and -0.5 becomes -100.
    // Without Normalize the numbers pass unchanged. A range of no length can't be divided by and
    // gives 0 both ways. From -10 to 10, the value 0 lies in the middle.
    const struct {
        double Min, Max;
        bool Normalize;
        double Data, Shown, Entered, Written;
    } cases[] = {
        {0, 200, true, 50, 0.25, 0.5, 100}, {0, 200, true, 250, 1.25, -0.5, -100}, {0, 200, false, 50, 50, 0.5, 0.5},
        {10, 10, true, 50, 0, 0.5, 0},      {-10, 10, true, 0, 0.5, 1, 10},
    };
    for (const auto& each : cases) {
        RangeKnob& knob = Add<RangeKnob>(World.Create("knob"));
        knob.Min = each.Min;
        knob.Max = each.Max;
        knob.Normalize = each.Normalize;
        const auto model = std::make_shared<DoubleProperty>(each.Data);
        Bind(knob, model);
        EXPECT_EQ(knob.Position, each.Shown);
        knob.Position = each.Entered;
        RunFrames(1);
        EXPECT_EQ(model->GetValue(), each.Written);
    }
}

TEST_F(PollingBindingsTest, AnEndThatMovesShowsTheValueAnew) {
    const auto max = std::make_shared<IntProperty>(200);
    RangeKnob& knob = Add<RangeKnob>(World.Create("knob"));
    knob.MaxProperty = max;
    Show(knob, 50);
    EXPECT_EQ(knob.Position, 0.25);
    // The value stays at 50, but its share of the shorter range is 0.5. The binding therefore
    // listens to the ends as well as to the value.
    max->SetValue(100);
    EXPECT_EQ(knob.Position, 0.5);
    knob.OnUnBinding();
    // The end may outlive the binding, so its listener must go too.
    EXPECT_EQ(max->OnChange.Count(), 0u);
}

TEST_F(PollingBindingsTest, TheElementsFirstValueIsMappedToTheModelsEnds) {
    RangeKnob& knob = Add<RangeKnob>(World.Create("knob"));
    // The ends must be read before the first value is taken: 0.5 between 100 and 200 gives 150.
    // With ends not yet read, the model would get a wrong number.
    knob.InitialValue = BindingInitialValue::TakeFromView;
    knob.MinProperty = std::make_shared<IntProperty>(100);
    knob.MaxProperty = std::make_shared<IntProperty>(200);
    knob.Position = 0.5;
    Bind(knob, Model);
    EXPECT_EQ(Model->GetValue(), 150);
    EXPECT_EQ(knob.Position, 0.5);
}

TEST_F(PollingBindingsTest, PathsNameTheEnds) {
    const auto model = std::make_shared<TestModel>();
    RangeKnob& knob = Add<RangeKnob>(World.Create("knob"));
    knob.Path = "Value";
    knob.MinPath = "Low";
    knob.MaxPath = "High";
    // Connect finds the properties for all three paths before OnBinding reads them; without them
    // the rest has nothing to check.
    ASSERT_TRUE(knob.Connect(ModelMembers(*model)));
    knob.OnBinding();
    EXPECT_EQ(knob.Position, 0.5);
}

TEST_F(PollingBindingsTest, ABarShowsItsShare) {
    auto& object = World.Create("bar");
    auto& without = Add<ProgressBarBinding>(object);
    // No bar is on the object yet, which must not be an error.
    Show(without, 4);
    Bar& bar = object.Add<Bar>();
    auto& binding = Add<ProgressBarBinding>(object);
    EXPECT_EQ(binding.BindingDirection, BindingDirection::TwoWay);
    binding.Max = 10;
    Show(binding, 4);
    // 4 of 10 is the share 0.4.
    EXPECT_EQ(bar.Value(), 0.4f);
}

TEST_F(PollingBindingsTest, ThePlaceOfAnObject) {
    auto& parent = World.Create("parent");
    // A moved parent makes world and local positions differ, so a binding that used the wrong one
    // would fail.
    parent.Transform().SetLocalPosition({5, 0, 0});
    auto& object = World.Create("object", &parent);
    platform::Transform& transform = object.Transform();
    const auto bind = [&]<class B>(B& binding, Vec3 value) {
        const auto model = std::make_shared<Vector3Property>(value);
        Bind(binding, model);
        return model;
    };

    auto& position = Add<PositionBinding>(object);
    position.Offset = {0, 100, 0};
    const auto place = bind(position, {10, 20, 0});
    // The offset is added to the model's value, and the result is a world position: x is 10 in
    // spite of the parent's 5.
    EXPECT_EQ(transform.Position(), (Vec3{10, 120, 0}));
    transform.SetPosition({11, 120, 0});
    RunFrames(1);
    EXPECT_EQ(place->GetValue(), (Vec3{11, 120, 0}));
    // Ends the polling of the position before another binding moves the same object.
    position.OnUnBinding();

    auto& local = Add<LocalPositionBinding>(object);
    local.Scale = {2, 1, 1};
    bind(local, {1, 1, 1});
    // The scale multiplies each axis, and the parent's place plays no part.
    EXPECT_EQ(transform.LocalPosition(), (Vec3{2, 1, 1}));

    auto& scale = Add<ScaleBinding>(object);
    scale.Scale = {2, 2, 1};
    bind(scale, {1, 1, 1});
    EXPECT_EQ(transform.LocalScale(), (Vec3{2, 2, 1}));

    parent.Transform().SetLocalRotation(platform::Quaternion::FromEuler({0, 0, 30}));
    bind(Add<LocalRotationBinding>(object), {0, 0, 40});
    // The local 40 degrees add to the parent's 30. The comparison allows a small error because
    // angles are converted to a quaternion and back.
    EXPECT_NEAR(transform.EulerAngles().z, 70, 1e-3);
    bind(Add<RotationBinding>(object), {0, 0, 40});
    // Here 40 is the rotation in the world, which leaves 10 relative to the parent.
    EXPECT_NEAR(transform.LocalRotation().ToEuler().z, 10, 1e-3);
}
