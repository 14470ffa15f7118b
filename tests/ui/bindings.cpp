/*
 * Tests how bindings carry values between properties of the model and elements of the view. Gauge
 * and Summary stand for elements: they record what they are told to show, and Enter changes the
 * value from their side. A binding gets its property first and then OnBinding, which shows the
 * current value and subscribes to changes until OnUnBinding or the object's destruction.
 */
#include "ui/bindings.hpp"

#include <thread>

#include "support/game_test.hpp"

using namespace Dorrik::UIBinding;
using testing::ElementsAre;

namespace {

class Gauge : public GenericBinding<int> {
public:
    std::vector<int> Shown;
    int GetValue() override { return Shown.empty() ? 0 : Shown.back(); }
    void Enter(int value) { SetValue(value); }  // as the player would
    using BaseBinding::SetNeedDispatchToMainThread;
    using PropertyBinding::SetIgnoreChanges;

protected:
    void ApplyNewValue(int value) override { Shown.push_back(value); }
};

class Summary : public MultiBinding {
public:
    std::vector<std::string> Shown;
    void Enter(int index, int value) { SetValue(index, value); }

protected:
    void OnChange(bool forceChange) override {
        std::string text;
        // Joins the values in the order of Properties, each with a semicolon after it: Ada and 5
        // give "Ada;5;".
        for (const auto& value : _vals) text += value.ToText() + ";";
        ApplyNewValue(*this, text, forceChange, [this](const std::string& shown) { Shown.push_back(shown); });
    }
};

class BindingTest : public GameTest {
protected:
    template <class B = Gauge>
    B& Add() {
        return World.Create("element").Add<B>();
    }
    Gauge& Bound(const std::shared_ptr<Property<>>& property) {
        Gauge& gauge = Add();
        gauge.Property = property;
        gauge.OnBinding();
        return gauge;
    }
};

}  // namespace

TEST(BindingDirection, SaysWhichWayValuesGo) {
    using enum BindingDirection;
    using Direction = BindingDirectionExtensions;
    // The last value is none of the three directions above it and must let nothing through either
    // way.
    const struct {
        BindingDirection Value;
        bool Tracks, Shows;
    } cases[] = {{TwoWay, true, true},
                 {ModelToViewOnly, false, true},
                 {ViewToModelOnly, true, false},
                 {BindingDirection(3), false, false}};
    for (const auto& [value, tracks, shows] : cases) {
        EXPECT_EQ(Direction::NeedsViewTracking(value), tracks);
        EXPECT_EQ(Direction::NeedsViewUpdate(value), shows);
    }
}

TEST_F(BindingTest, ShowsTheModelFromBindingToUnbinding) {
    const auto level = std::make_shared<LongProperty>(5);
    Gauge& gauge = Bound(level);
    EXPECT_EQ(gauge.BindingDirection, BindingDirection::ModelToViewOnly);
    level->SetValue(7);
    gauge.OnUnBinding();
    level->SetValue(8);
    EXPECT_THAT(gauge.Shown, ElementsAre(5, 7));
    EXPECT_EQ(gauge.Property, nullptr);
    gauge.OnBinding();  // without a property
    gauge.Enter(9);
    EXPECT_THAT(gauge.Shown, ElementsAre(5, 7));

    Gauge& twice = Bound(level);
    // Binding twice subscribes twice: 8 and 9 are both shown two times, and the destruction below
    // has to remove both subscriptions.
    twice.OnBinding();
    level->SetValue(9);
    EXPECT_THAT(twice.Shown, ElementsAre(8, 8, 9, 9));
    World.DestroyNow(twice.Owner());
    EXPECT_EQ(level->OnChange.Count(), 0u);
}

TEST_F(BindingTest, WhatABindingWritesReachesOnlyTheOthers) {
    const auto level = std::make_shared<IntProperty>(2);
    Gauge &slider = Bound(level), &label = Bound(level);
    // The slider doesn't hear of its own change, while the label bound to the same property does.
    slider.Enter(3);
    EXPECT_EQ(level->GetValue(), 3);
    EXPECT_THAT(slider.Shown, ElementsAre(2));
    EXPECT_THAT(label.Shown, ElementsAre(2, 3));

    // While it writes, a binding ignores changes; a listener that throws must not leave it that
    // way, or it would miss later ones.
    const NotifyPropertyChanged fails([](bool) { throw platform::FormatError("no"); });
    level->OnChange.Add(fails);
    EXPECT_THROW(slider.Enter(4), platform::FormatError);
    EXPECT_FALSE(slider.IgnoreChanges());
}

TEST_F(BindingTest, IgnoresAllButForcedChanges) {
    const auto level = std::make_shared<IntProperty>(1);
    Gauge& gauge = Bound(level);
    gauge.SetIgnoreChanges(true);
    level->SetValue(2);
    level->SetValue(3, true);
    EXPECT_THAT(gauge.Shown, ElementsAre(1, 3));
}

TEST_F(BindingTest, AChangeFromAnotherThreadIsShownOnTheMainThread) {
    const auto level = std::make_shared<IntProperty>(1);
    Gauge &gauge = Add(), &gone = Add();
    for (Gauge* each : {&gauge, &gone}) {
        each->SetNeedDispatchToMainThread(true);
        each->Property = level;
        each->OnBinding();
    }
    std::thread([&] {
        level->SetValue(2);
        level->SetValue(3);
    }).join();
    // Both changes are waiting, since no frame has run. The next frame shows 2 and then 3, not
    // just the latest, and drops those for the destroyed gauge, which held keeps readable.
    EXPECT_THAT(gauge.Shown, ElementsAre(1));
    const platform::Handle<Gauge> held(&gone);
    World.DestroyNow(gone.Owner());
    RunFrames(1);
    EXPECT_THAT(gauge.Shown, ElementsAre(1, 2, 3));
    EXPECT_THAT(held->Shown, ElementsAre(1));
    // On the main thread a change is shown at once, without a frame.
    level->SetValue(4);
    EXPECT_THAT(gauge.Shown, ElementsAre(1, 2, 3, 4));
}

TEST_F(BindingTest, SeveralValuesComeTogether) {
    const auto gold = std::make_shared<IntProperty>(5);
    const auto name = std::make_shared<Property<std::string>>("Ada");
    Summary& summary = Add<Summary>();
    summary.Paths = {"Name", "Gold"};
    summary.Properties = {name, gold};
    summary.OnBinding();
    gold->SetValue(6);
    EXPECT_THAT(summary.Shown, ElementsAre("Ada;5;", "Ada;6;"));
    summary.Enter(1, 7);
    // Only 0 and 1 are valid indexes here; these two are ignored without an error.
    for (const int outside : {-1, 2}) summary.Enter(outside, 8);
    EXPECT_EQ(gold->GetValue(), 7);
    EXPECT_FALSE(summary.IgnoreChanges());
    // The 7 it wrote itself isn't shown back, but it is kept: the next change of the name shows
    // "Bo;7;".
    EXPECT_EQ(summary.Shown.size(), 2u);
    name->SetValue("Bo");
    EXPECT_EQ(summary.Shown.back(), "Bo;7;");
    summary.OnUnBinding();
    EXPECT_EQ(gold->OnChange.Count(), 0u);

    summary.Paths.push_back("Level");
    // Nothing may be subscribed to while a path has no property.
    summary.OnBinding();
    EXPECT_EQ(gold->OnChange.Count(), 0u);  // a path without a value
}
