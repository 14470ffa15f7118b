/*
 * Checks the bindings that only show a model's state on a widget: colours, alpha, texts, position,
 * visibility and whether it can be used. Most tests put a binding on the widget's own object, set
 * its options, then bind or show a value and read the widget. Translation goes through a modifier
 * shared by all text bindings, which the fixture clears after a test. The last test covers objects
 * that lack the widget.
 */
#include "ui/bindings/state_bindings.hpp"

#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using namespace Dorrik::UIBinding::Widgets;
using platform::Color;
using testing::ElementsAre;

namespace {

constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};

class StateBindingsTest : public ElementTest {
protected:
    // The modifier is static and one test gives it a lambda that refers to local variables, so it
    // must not outlive the test.
    ~StateBindingsTest() override { TextBinding::I18NModifier = nullptr; }
};

}  // namespace

TEST_F(StateBindingsTest, TakeTheWidgetOfTheirObjectAndOnlyShow) {
    auto& label = Widget<platform::Label>();
    auto& binding = label.Owner().Add<UiActiveColorBinding>();
    binding.BindingDirection = BindingDirection::TwoWay;
    // Both settings are deliberately wrong. Validation replaces the foreign label with the one on
    // the same object and puts the direction back to model to view.
    binding.Graphic = &Widget<platform::Label>();
    binding.WhenValidated();
    EXPECT_EQ(binding.Graphic.Get(), &label);
    EXPECT_EQ(binding.BindingDirection, BindingDirection::ModelToViewOnly);
}

TEST_F(StateBindingsTest, TwoColours) {
    auto& button = Widget<platform::Button>();
    auto& label = button.Owner().Add<platform::Label>();
    auto& color = Add<UiActiveColorBinding>(label);
    color.ActiveColor = red;
    color.DeactiveColor = blue;
    // Inverted, true selects DeactiveColor.
    color.Invert = true;
    Show(color, true);
    EXPECT_EQ(label.Color(), blue);

    // One value drives two things here: false colours the label and also makes the button
    // unusable.
    auto& both = Add<UiButtonColorInteractableBinding>(label);
    both.DeactiveColor = green;
    Show(both, false);
    EXPECT_EQ(label.Color(), green);
    EXPECT_FALSE(button.Interactable());
    Show(Add<UiInteractableBinding>(button), true);
    EXPECT_TRUE(button.Interactable());
}

TEST_F(StateBindingsTest, AlphaKeepsTheColourOfTheBeginning) {
    auto& label = Widget<platform::Label>();
    label.SetColor(red);
    const auto alpha = std::make_shared<DoubleProperty>(0.5);
    Bind(Add<UiGraphicAlphaBinding>(label), alpha);
    EXPECT_EQ(label.Color(), (Color{1, 0, 0, 0.5f}));
    // The binding took red as its base when it was bound. A colour set later is overwritten by the
    // next value, so the label turns red with alpha 0.25, not green.
    label.SetColor(green);
    alpha->SetValue(0.25);
    EXPECT_EQ(label.Color(), (Color{1, 0, 0, 0.25f}));

    auto& active = Add<UiActiveGraphicAlphaBinding>(label);
    // Values beyond the range are cut when shown on a graphic: 3 becomes 1 and -0.2 becomes 0.
    active.ActiveAlpha = 3;
    active.DeactiveAlpha = -0.2f;
    const auto state = std::make_shared<BoolProperty>(true);
    Bind(active, state);
    EXPECT_EQ(label.Color().a, 1);
    state->SetValue(false);
    EXPECT_EQ(label.Color().a, 0);
}

TEST_F(StateBindingsTest, AGroupFades) {
    auto& group = Widget<platform::CanvasGroup>();
    auto& active = Add<UiActiveAlphaBinding>(group);
    active.ActiveAlpha = 3;
    Show(active, true);
    // The two group bindings differ: a configured alpha of 3 is passed on as it is, whereas a
    // model value of 1.5 is cut to 1.
    EXPECT_EQ(group.Alpha, 3);
    Show(Add<UiCanvasGroupAlphaBinding>(group), 1.5);
    EXPECT_EQ(group.Alpha, 1);
}

TEST_F(StateBindingsTest, TwoTextsAreTranslatedOnce) {
    auto& label = Widget<platform::Label>();
    int calls = 0;
    auto& binding = Add<UiActiveTextBinding>(label);  // created before it has its texts
    binding.ActiveText = "$on$!";
    // The counter becomes part of the translation, so a second translation of the same key would
    // show as "on2!".
    TextBinding::I18NModifier = [&](const std::string& key) { return key + std::to_string(++calls); };
    const auto state = std::make_shared<BoolProperty>(true);
    Bind(binding, state);
    EXPECT_EQ(label.Text(), "on1!");
    state->SetValue(false);
    EXPECT_EQ(label.Text(), "");
    // Returning to the first text must bring back the stored translation instead of asking the
    // modifier again.
    state->SetValue(true);
    EXPECT_EQ(label.Text(), "on1!");
}

TEST_F(StateBindingsTest, AnIndexBeyondTheEndShowsTheLast) {
    auto& label = Widget<platform::Label>();
    const auto index = std::make_shared<IntProperty>(1);
    auto& colors = Bind(Add<UiIndexActiveColorBinding>(label), index);
    // With no colours to choose from, the label stays white.
    EXPECT_EQ(label.Color(), Color::White());
    colors.Colors = {red, green, blue};
    TextBinding::I18NModifier = [](const std::string&) { return "Go"; };
    auto& texts = Add<UiIndexActiveTextBinding>(label);
    // A single text with the index at 1: the last one is shown here too.
    texts.Texts = {"$k$!"};
    Bind(texts, index);
    EXPECT_EQ(label.Text(), "Go!");
    // Three colours were given after binding and are still picked up. An index of 7 is beyond the
    // last, 2, and gives blue; -1 gives the first, red.
    const struct {
        int Index;
        Color Shown;
    } cases[] = {{0, red}, {1, green}, {7, blue}, {-1, red}};
    for (const auto& [wanted, shown] : cases) {
        index->SetValue(wanted);
        EXPECT_EQ(label.Color(), shown) << wanted;
    }
}

TEST_F(StateBindingsTest, PlaceVisibilityAndColour) {
    auto& label = Widget<platform::Label>();
    auto& position = Add<UiActiveAnchorPositionBinding>(label);
    position.DeactivePosition = {3, 4};
    Show(position, false);
    EXPECT_EQ(label.Rectangle().AnchoredPosition(), (platform::Vec2{3, 4}));
    Show(Add<UiVisibleBinding>(label), false);
    // Visibility switches the label component off and leaves its object active, so other
    // components on the object go on working.
    EXPECT_FALSE(label.Enabled());
    EXPECT_TRUE(label.Owner().IsActive());
    Show(Add<UiColorBinding>(label), blue);
    EXPECT_EQ(label.Color(), blue);
}

TEST_F(StateBindingsTest, WithoutTheirWidgetSomeTellTheConsole) {
    auto& object = World.Create("bare");
    const auto value = std::make_shared<BoolProperty>(true);
    // The type_identity arguments exist only to let the lambda deduce its list of types. The comma
    // fold adds and binds them from left to right, which the expected order of messages below
    // relies on.
    const auto bind = [&]<class... B>(std::type_identity<B>...) { (Bind(Add<B>(object), value), ...); };
    bind(std::type_identity<UiActiveAlphaBinding>(), std::type_identity<UiActiveColorBinding>(),
         std::type_identity<UiActiveGraphicAlphaBinding>(), std::type_identity<UiActiveTextBinding>(),
         std::type_identity<UiInteractableBinding>(), std::type_identity<UiVisibleBinding>(),
         std::type_identity<UiColorBinding>());
    EXPECT_THAT(TakeTexts(), ElementsAre("CanvasGroup Is Null", "Graphic Is Null", "Graphic Is Null", "Label Is Null",
                                         "Selectable Is Null", "Graphic Is Null", "Graphic Is Null"));
    bind(std::type_identity<UiActiveAnchorPositionBinding>(), std::type_identity<UiButtonColorInteractableBinding>(),
         std::type_identity<UiCanvasGroupAlphaBinding>(), std::type_identity<UiGraphicAlphaBinding>(),
         std::type_identity<UiIndexActiveColorBinding>(), std::type_identity<UiIndexActiveTextBinding>());
    // This second group does without its widgets silently. The first group's messages were already
    // taken above, so an empty list speaks for these six alone.
    EXPECT_THAT(TakeTexts(), ElementsAre());
}
