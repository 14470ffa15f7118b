/*
 * Finds the model's method for a binding and turns the parameter texts of a template into typed
 * arguments. GetArgs sends each Parameter through ToArgument, which picks the parser by type, and
 * the number parsers end in Fail when a text doesn't fit.
 */
#include "ui/bindings/command_bindings.hpp"

#include <cmath>

#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "ui/utils.hpp"

namespace Dorrik::UIBinding {

namespace {

[[noreturn]] void Fail(const std::string& text, bool isNumber) {
    if (isNumber) throw platform::OverflowError("The argument is out of range: " + text);
    throw platform::FormatError("The argument is no number of its type: " + text);
}

std::int32_t ToInt(const std::string& text) {
    if (const auto number = platform::ParseInteger<std::int32_t>(text)) return *number;
    // Signs, digits and spaces that still parse as a number mean an integer too big for 32 bits:
    // "3000000000" is an OverflowError, but "1.5" has a point and is a FormatError.
    Fail(text, text.find_first_not_of(" +-0123456789") == text.npos && platform::ParseNumber(text).has_value());
}

float ToFloat(const std::string& text) {
    const auto number = platform::ParseNumber(text);
    if (!number) Fail(text, false);
    const auto narrow = static_cast<float>(*number);
    // A text with digits such as 1e300 that turns infinite as a float is an overflow; an infinity
    // written without digits is kept.
    if (std::isinf(narrow) && text.find_first_of("0123456789") != text.npos) Fail(text, true);
    return narrow;
}

platform::Value ToArgument(const Parameter& parameter) {
    const std::string text = parameter.Value.value_or("");
    switch (parameter.Type) {
        case SupportType::Int: return parameter.Value ? ToInt(text) : 0;
        case SupportType::Float: return parameter.Value ? ToFloat(text) : 0.0f;
        case SupportType::String: return parameter.Value;
        case SupportType::Vector3: return Utils::StrToVector3(text);
        case SupportType::Vector2: return Utils::StrToVector2(text);
        case SupportType::Vector4: return Utils::StrToVector4(text);
    }
    return nullptr;
}

}  // namespace

bool ActionBinding::Connect(const ModelMembers& model) {
    // An Action that is set stays, and the answer is false. OnUnBinding clears it, which makes a
    // new Connect possible.
    if (Action) return false;
    Action = model.FindAction(Path);
    return Action != nullptr;
}

bool ParamsActionBinding::Connect(const ModelMembers& model) {
    if (Action) return false;
    Action = model.FindParamsAction(Path);
    return Action != nullptr;
}

platform::ValueList ParamsActionBinding::GetArgs() const {
    platform::ValueList arguments;
    for (const Parameter& parameter : Params) arguments.push_back(ToArgument(parameter));
    return arguments;
}

}  // namespace Dorrik::UIBinding
