// Bindings of labels and input fields.
#pragma once

#include <string>

#include "platform/basics/errors.hpp"
#include "ui/bindings/text_bindings.hpp"
#include "ui/bindings/value_bindings.hpp"
#include "ui/bindings/widget_binding.hpp"

namespace Dorrik::UIBinding::Widgets {

// One way only: the model's text goes to the label, and reading it back throws.
class UiTextBinding : public ShowOn<TextBinding, HasLabel> {
public:
    std::string GetValue() override { throw platform::NotImplementedError("A label isn't read back."); }

protected:
    void ApplyNewValue(const std::string& newValue) override {
        if (IsThere(Label, "Label Is Null")) Label->SetText(newValue);
    }
};

class UiLocalizeBinding : public On<LocalizeBinding, HasLabel> {
public:
    // Replaces ApplyValue itself, not ApplyNewValue as the neighbours do.
    void ApplyValue(const std::string& newValue) override {
        if (IsThere(Label, "Label Is Null")) Label->SetText(newValue);
    }
};

class UiMultiTextBinding : public On<MultiTextBinding, HasLabel> {
protected:
    void ApplyNewValue(const std::string& newValue) override {
        // A missing label is passed over here without the message that the two classes above hand
        // to IsThere.
        if (Label) Label->SetText(newValue);
    }
};

// What the player types goes into the model as it stands in the field, with all that the format has added.
class UiInputBinding : public ExchangeWith<TextBinding, HasInput, const std::string&> {
public:
    void WhenValidated() override {
        ExchangeWith::WhenValidated();
        // Set after the base has validated, so a direction stored in the template can't turn off
        // the way back to the model.
        BindingDirection = ::Dorrik::UIBinding::BindingDirection::TwoWay;
    }
    // Empty without a field.
    std::string GetValue() override { return Input ? Input->Text() : std::string(); }

protected:
    void ApplyNewValue(const std::string& newValue) override {
        if (!IsThere(Input, "Input Is Null")) return;
        // Raised just for the time of SetText, so that a change coming from the model can be told
        // from the player's typing. It has to stand before the call, and it drops when the scope
        // ends.
        const platform::FlagScope writing(IsValueChangeFromMode);
        Input->SetText(newValue);
    }
};

class UiInputCharacterLimitBinding : public ShowOn<IntBinding, HasInput> {
protected:
    void ApplyNewValue(std::int32_t limit) override {
        if (Input) Input->SetCharacterLimit(limit);
    }
};

class UiInputPlaceholderBinding : public ShowOn<TextBinding, HasInput> {
public:
    std::string GetValue() override { throw platform::NotImplementedError("A placeholder isn't read back."); }

protected:
    void ApplyNewValue(const std::string& newValue) override {
        // The placeholder may be another kind of widget. No field, no placeholder and one that
        // isn't a Label all give null, and then nothing is written.
        auto* label = Input ? dynamic_cast<platform::Label*>(Input->Placeholder.Get()) : nullptr;
        if (label) label->SetText(newValue);
    }
};

}  // namespace Dorrik::UIBinding::Widgets
