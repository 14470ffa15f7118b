// What can be typed into an EmojiInputField, and how.
#pragma once

#include <cstdint>

#include "platform/basics/enums.hpp"

namespace Dorrik::CustomUI {

// A common purpose of a field. All but Custom decide the settings below.
enum class InputContentType : std::int32_t {
    // Counting starts at 0 and goes up by one, so a member put in between would shift those after
    // it away from the numbers in the EnumInfo table below.
    Standard,
    Autocorrected,
    IntegerNumber,
    DecimalNumber,
    Alphanumeric,
    Name,
    EmailAddress,
    Password,
    // Masked like Password, but with the number pad and integer validation.
    Pin,
    Custom
};
// Password makes the label show mask characters and keeps the selected text from being copied.
enum class InputType : std::int32_t { Standard, AutoCorrect, Password };
// None lets Clean skip the pass over single characters, provided that the field has no validator
// either.
enum class InputValidation : std::int32_t { None, Integer, Decimal, Alphanumeric, Name, EmailAddress };
// Whether there can be several lines, and whether Return begins one or ends the edit.
enum class InputLineType : std::int32_t { SingleLine, MultiLineSubmit, MultiLineNewline };
// The device's own numbers for the keys that its on-screen keyboard shows. There are more.
enum class InputKeyboard : std::int32_t {
    // The values are written out because KeyboardRequest hands them on as plain numbers; a changed
    // one would ask for another keyboard.
    Default = 0,
    AsciiCapable = 1,
    NumbersAndPunctuation = 2,
    NumberPad = 4,
    NamePhonePad = 6,
    EmailAddress = 7
};

}  // namespace Dorrik::CustomUI

namespace platform {

// The specialisations stand in the namespace of their template, and after the enums, whose names
// they need.
template <>
struct EnumInfo<Dorrik::CustomUI::InputContentType> {
    // The numbers are written by hand and nothing here compares them with the enum, so a new
    // member has to be added in both places.
    static constexpr EnumMember Members[] = {{"Standard", 0, "Standard"},
                                             {"Autocorrected", 1, "Autocorrected"},
                                             {"IntegerNumber", 2, "IntegerNumber"},
                                             {"DecimalNumber", 3, "DecimalNumber"},
                                             {"Alphanumeric", 4, "Alphanumeric"},
                                             {"Name", 5, "Name"},
                                             {"EmailAddress", 6, "EmailAddress"},
                                             {"Password", 7, "Password"},
                                             {"Pin", 8, "Pin"},
                                             {"Custom", 9, "Custom"}};
    // Refers to Members, which is why that comes first. As static constexpr members both are
    // implicitly inline, so several sources can include this header.
    static constexpr EnumTable Table{"Dorrik.CustomUI.InputContentType", Members};
};
template <>
struct EnumInfo<Dorrik::CustomUI::InputType> {
    static constexpr EnumMember Members[] = {
        {"Standard", 0, "Standard"}, {"AutoCorrect", 1, "AutoCorrect"}, {"Password", 2, "Password"}};
    static constexpr EnumTable Table{"Dorrik.CustomUI.InputType", Members};
};
template <>
struct EnumInfo<Dorrik::CustomUI::InputValidation> {
    static constexpr EnumMember Members[] = {{"None", 0, "None"},       {"Integer", 1, "Integer"},
                                             {"Decimal", 2, "Decimal"}, {"Alphanumeric", 3, "Alphanumeric"},
                                             {"Name", 4, "Name"},       {"EmailAddress", 5, "EmailAddress"}};
    static constexpr EnumTable Table{"Dorrik.CustomUI.InputValidation", Members};
};
template <>
struct EnumInfo<Dorrik::CustomUI::InputLineType> {
    static constexpr EnumMember Members[] = {
        {"SingleLine", 0, "SingleLine"}, {"MultiLineSubmit", 1, "MultiLineSubmit"}, {"MultiLineNewline", 2, "MultiLineNewline"}};
    static constexpr EnumTable Table{"Dorrik.CustomUI.InputLineType", Members};
};
template <>
struct EnumInfo<Dorrik::CustomUI::InputKeyboard> {
    // The values skip 3 and 5, so a place in this table isn't a value: NumberPad stands at index 3
    // but is 4.
    static constexpr EnumMember Members[] = {
        {"Default", 0, "Default"},     {"AsciiCapable", 1, "AsciiCapable"}, {"NumbersAndPunctuation", 2, "NumbersAndPunctuation"},
        {"NumberPad", 4, "NumberPad"}, {"NamePhonePad", 6, "NamePhonePad"}, {"EmailAddress", 7, "EmailAddress"}};
    static constexpr EnumTable Table{"Dorrik.CustomUI.InputKeyboard", Members};
};

}  // namespace platform
