/*
 * Checks bindings between models and widgets the user can operate: toggle, dropdown, slider and
 * scroll view. A test binds a model, looks at the widget, then changes the widget and looks at the
 * model. Toggle and dropdown report immediately, whereas slider and scroll view are given a frame
 * first.
 */
#include "ui/bindings/selection_bindings.hpp"

#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using namespace Dorrik::UIBinding::Widgets;
using testing::ElementsAre;

using SelectionBindingsTest = ElementTest;

TEST_F(SelectionBindingsTest, AToggleReportsItsRawState) {
    auto& toggle = Widget<platform::Toggle>();
    const auto model = std::make_shared<BoolProperty>(false);
    int changes = 0;
    model->OnChange.Add([&](bool) { ++changes; });
    auto& binding = toggle.Owner().Add<UiToggleBinding>();
    binding.Invert = true;
    Bind(binding, model);
    // Invert works on the way to the view only: the model's false shows as on.
    EXPECT_TRUE(toggle.IsOn());
    EXPECT_EQ(changes, 0);
    toggle.SetIsOn(false);
    EXPECT_EQ(changes, 0);  // the model had that already
    toggle.SetIsOn(true);
    EXPECT_TRUE(model->GetValue());
    // The toggle reported true unchanged. Showing that value inverted would switch it off again,
    // so the report must not come back to the view.
    EXPECT_TRUE(toggle.IsOn());
    EXPECT_EQ(changes, 1);
}

TEST_F(SelectionBindingsTest, ADropdownReportsWhateverItsDirection) {
    auto& dropdown = Widget<platform::Dropdown>();
    const auto model = std::make_shared<IntProperty>(3);
    auto& binding = Bind(dropdown.Owner().Add<UiDropdownBinding>(), model);
    // The direction says model to view, yet the user's choice below still reaches the model.
    EXPECT_EQ(binding.BindingDirection, BindingDirection::ModelToViewOnly);
    EXPECT_EQ(dropdown.Value(), 3);  // before there are options
    dropdown.SetValue(2);
    EXPECT_EQ(model->GetValue(), 2);
}

TEST_F(SelectionBindingsTest, ASliderShowsAShareOfTheRange) {
    auto& slider = Widget<platform::Slider>();
    auto& binding = Add<UiSliderBinding>(slider);
    const auto max = std::make_shared<IntProperty>(200);
    const auto model = std::make_shared<DoubleProperty>(50);
    binding.MaxProperty = max;
    Bind(binding, model);
    // The slider stays between 0 and 1 and shows 50 of 200 as 0.25; moved to 0.5, it reports 0.5 *
    // 200 = 100.
    EXPECT_EQ(slider.Value(), 0.25f);
    slider.SetValue(0.5f);
    RunFrames(1);
    EXPECT_EQ(model->GetValue(), 100);
    max->SetValue(400);  // of the model, not of the slider
    EXPECT_EQ(slider.MaxValue(), 1);
    EXPECT_EQ(slider.Value(), 0.25f);
    RunFrames(1);
    // The new range moved the slider from 0.5 to 0.25, but 0.25 * 400 is still 100, so the model
    // must not drift.
    EXPECT_EQ(model->GetValue(), 100);
}

TEST_F(SelectionBindingsTest, ASliderOfWholeNumbersTakesTheRangeAfterTheValue) {
    auto& slider = Widget<platform::Slider>();
    // Set before the binding is added, which then turns out not to normalize.
    slider.SetWholeNumbers(true);
    slider.SetMaxValue(10);
    auto& binding = Add<UiSliderBinding>(slider);
    EXPECT_FALSE(binding.Normalize);
    const auto min = std::make_shared<IntProperty>(0), max = std::make_shared<IntProperty>(10);
    binding.MinProperty = min;
    binding.MaxProperty = max;
    const auto model = std::make_shared<IntProperty>(15);
    Bind(binding, model);
    // The value 15 is applied while the slider still ends at 10, so it is cut to 10, and only then
    // does the end move to 20. The next change of the range applies 15 again, and now it fits.
    max->SetValue(20);
    EXPECT_EQ(slider.Value(), 10);
    EXPECT_EQ(slider.MaxValue(), 20);
    min->SetValue(2);
    EXPECT_EQ(slider.MinValue(), 2);
    EXPECT_EQ(slider.Value(), 15);
    // Unbinding must also let go of the two range properties, not just of the model.
    binding.OnUnBinding();
    EXPECT_EQ(min->OnChange.Count() + max->OnChange.Count(), 0u);
}

TEST_F(SelectionBindingsTest, AScrollViewFollowsAndReports) {
    auto& view = Widget<platform::ScrollView>();
    auto& content = static_cast<platform::UiRectangle&>(World.Create("content", &view.Owner()).Transform());
    content.SetSize({100, 300});
    view.Content = &content;
    auto& binding = Add<UiScrollRectNormalizedPositionBinding>(view);
    binding.Horizontal = false;
    const auto model = std::make_shared<FloatProperty>(1);
    Bind(binding, model);
    // For this content a y of -100 stands for 1 and a y of 100 for 0.
    EXPECT_EQ(content.AnchoredPosition().y, -100);
    content.SetAnchoredPosition({0, 100});
    RunFrames(1);
    EXPECT_EQ(model->GetValue(), 0);
}

TEST_F(SelectionBindingsTest, WithoutTheirWidgetSomeTellTheConsole) {
    auto& object = World.Create("bare");
    auto& toggle = Show(Add<UiToggleBinding>(object), true);
    EXPECT_TRUE(toggle.GetValue());
    // Showing and reading the toggle leave two messages between them. Taking them here empties the
    // list, so the check below sees only what came later: dropdown and slider stay silent.
    EXPECT_THAT(TakeTexts(), ElementsAre("Toggle Is Null", "Toggle Is Null"));
    Show(Add<UiDropdownBinding>(object), 1);
    Show(Add<UiSliderBinding>(object), 1);
    Show(Add<UiScrollRectNormalizedPositionBinding>(object), 1);
    EXPECT_THAT(TakeTexts(), ElementsAre("ScrollRect Is Null"));
}
