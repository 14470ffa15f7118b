/*
 * Checks the bindings of labels and input fields, above all the two-way one between a field and a
 * string property. A change from either side runs through the other side's change event, so the
 * binding must keep it from coming back as a second write. The remaining tests cover formatted
 * text, the character limit, the placeholder and what happens on an object without the widget.
 */
#include "ui/bindings/label_bindings.hpp"

#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using namespace Dorrik::UIBinding::Widgets;
using testing::ElementsAre;

using TextWidgetsTest = ElementTest;

TEST_F(TextWidgetsTest, LabelsShowTheText) {
    auto& label = Widget<platform::Label>();
    Show(Add<UiTextBinding>(label), 5);
    EXPECT_EQ(label.Text(), "5");
    // While the object is inactive the format can be set before the new component starts;
    // activating it then shows the text.
    label.Owner().SetActive(false);
    auto& fixed = label.Owner().Add<UiLocalizeBinding>();
    fixed.Format = "$title$";
    fixed.WhenValidated();
    label.Owner().SetActive(true);
    EXPECT_EQ(label.Text(), "title");
    auto& several = Add<UiMultiTextBinding>(label);
    several.Paths = {"A"};
    // The number in the braces is an index into Properties, so {0} becomes 7.
    several.Properties = {std::make_shared<IntProperty>(7)};
    several.Format = "<{0}>";
    several.OnBinding();
    EXPECT_EQ(label.Text(), "<7>");
}

TEST_F(TextWidgetsTest, WhatThePlayerTypesReachesTheModelOnce) {
    auto& field = Widget<platform::InputField>();
    auto& binding = field.Owner().Add<UiInputBinding>();  // never in a template
    EXPECT_EQ(binding.BindingDirection, BindingDirection::TwoWay);
    const auto name = std::make_shared<Property<std::string>>("A");
    std::vector<std::string> stored;
    // Added before Bind, so that a write back to the model during binding would be recorded as
    // well.
    name->OnChange.Add([&](bool) { stored.push_back(name->GetValue()); });
    Bind(binding, name);
    EXPECT_EQ(field.Text(), "A");
    field.SetText("AB");
    EXPECT_THAT(stored, ElementsAre("AB"));
    name->SetValue("C");
    EXPECT_EQ(binding.GetValue(), "C");
    // One entry per change: "C" goes into the field, but the field's own event doesn't store it
    // again.
    EXPECT_THAT(stored, ElementsAre("AB", "C"));

    // An error on the way must not leave the field mute.
    field.Changed.Add([](const std::string& text) {
        if (text == "bad") throw platform::InvalidOperationError("broken");
    });
    // The error passes through the binding to whoever set the value.
    EXPECT_THROW(name->SetValue("bad"), platform::InvalidOperationError);
    field.SetText("D");
    EXPECT_EQ(name->GetValue(), "D");

    World.DestroyNow(binding);
    // Once the binding is destroyed, typing no longer reaches the model.
    field.SetText("E");
    EXPECT_EQ(name->GetValue(), "D");
}

TEST_F(TextWidgetsTest, LimitAndPlaceholder) {
    auto& field = Widget<platform::InputField>();
    Show(Add<UiInputCharacterLimitBinding>(field), 10);
    EXPECT_EQ(field.CharacterLimit(), 10);
    auto& placeholder = Add<UiInputPlaceholderBinding>(field);
    // The field has no placeholder yet, which is ignored; the second Show finds the label.
    Show(placeholder, std::string("Name"));
    auto& label = Widget<platform::Label>();
    field.Placeholder = &label;
    Show(placeholder, std::string("Name"));
    EXPECT_EQ(label.Text(), "Name");
}

TEST_F(TextWidgetsTest, WithoutTheirWidgetSomeTellTheConsole) {
    auto& object = World.Create("bare");
    Show(Add<UiTextBinding>(object), 1);
    Add<UiLocalizeBinding>(object);
    Show(Add<UiInputBinding>(object), 1);
    // One message for each binding, in the order they were added.
    EXPECT_THAT(TakeTexts(), ElementsAre("Label Is Null", "Label Is Null", "Input Is Null"));
    Show(Add<UiInputCharacterLimitBinding>(object), 1);
    Show(Add<UiInputPlaceholderBinding>(object), 1);
    // The limit and the placeholder do nothing and stay silent.
    EXPECT_THAT(TakeTexts(), ElementsAre());
}
