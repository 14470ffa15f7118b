// What can be typed into an EmojiInputField, and how.
#pragma once

#include <cstdint>

#include "platform/basics/enums.hpp"

namespace Dorrik::CustomUI {

// A common purpose of a field. All but Custom decide the settings below.
enum class InputContentType : std::int32_t {
    Standard,
    Autocorrected,
    IntegerNumber,
    DecimalNumber,
    Alphanumeric,
    Name,
    EmailAddress,
    Password,
    Pin,
    Custom
};
enum class InputType : std::int32_t { Standard, AutoCorrect, Password };
enum class InputValidation : std::int32_t { None, Integer, Decimal, Alphanumeric, Name, EmailAddress };
// Whether there can be several lines, and whether Return begins one or ends the edit.
enum class InputLineType : std::int32_t { SingleLine, MultiLineSubmit, MultiLineNewline };
// The device's own numbers for the keys that its on-screen keyboard shows. There are more.
enum class InputKeyboard : std::int32_t {
    Default = 0,
    AsciiCapable = 1,
    NumbersAndPunctuation = 2,
    NumberPad = 4,
    NamePhonePad = 6,
    EmailAddress = 7
};

}  // namespace Dorrik::CustomUI

namespace platform {

template <>
struct EnumInfo<Dorrik::CustomUI::InputContentType> : PlainEnumInfo<Dorrik::CustomUI::InputContentType> {};
template <>
struct EnumInfo<Dorrik::CustomUI::InputType> : PlainEnumInfo<Dorrik::CustomUI::InputType> {};
template <>
struct EnumInfo<Dorrik::CustomUI::InputValidation> : PlainEnumInfo<Dorrik::CustomUI::InputValidation> {};
template <>
struct EnumInfo<Dorrik::CustomUI::InputLineType> : PlainEnumInfo<Dorrik::CustomUI::InputLineType> {};
template <>
struct EnumInfo<Dorrik::CustomUI::InputKeyboard> : PlainEnumInfo<Dorrik::CustomUI::InputKeyboard> {};

}  // namespace platform
