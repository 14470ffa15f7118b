// Bindings of an element that the player activates with a method of the model.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "enums/UIBinding/SupportType.hpp"
#include "ui/model_view.hpp"

namespace Dorrik::UIBinding {

class CommandBinding : public BaseBinding {
public:
    std::string Path;  // the model's method

    void OnBinding() override {}
    void OnUnBinding() override {}

    static void Members(auto& self, auto&& v) { BaseBinding::Members(self, v), v("Path", self.Path); }
};

class ActionBinding : public CommandBinding {
public:
    std::function<void()> Action;

    bool Connect(const ModelMembers& model) override;
    void OnUnBinding() override { Action = nullptr; }
};

// An argument as it is written in a template.
struct Parameter {
    SupportType Type{};
    std::optional<std::string> Value;

    static void Members(auto& self, auto&& v) { v("Type", self.Type), v("Value", self.Value); }
};

class ParamsActionBinding : public CommandBinding {
public:
    std::function<void(const platform::ValueList&)> Action;
    std::vector<Parameter> Params;

    bool Connect(const ModelMembers& model) override;
    void OnUnBinding() override { Action = nullptr; }

    static void Members(auto& self, auto&& v) { CommandBinding::Members(self, v), v("Params", self.Params); }

protected:
    // A text that is no number is a FormatError, a number that its type can't hold an OverflowError; no text is 0.
    platform::ValueList GetArgs() const;
};

}  // namespace Dorrik::UIBinding
