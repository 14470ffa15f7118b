// The field's settings, and the assignment of a whole text.
#include "widgets/input/emoji_input_field.hpp"

#include <algorithm>
#include <utility>

#include "platform/basics/flag_scope.hpp"
#include "platform/basics/text.hpp"
#include "platform/scene/component_registry.hpp"
#include "widgets/input/set_property_utility.hpp"
#include "widgets/text/emoji_setting.hpp"

namespace Dorrik::CustomUI {

// Keeps the field's settings in step with one another and filters the text that comes in. A
// content type decides the input type, keyboard and validation, and a change to one of these turns
// it into Custom; if there is a label, EnforceSingleLine then brings the field back to a single
// line of Standard content. The setters call each other in a circle that ends because each acts
// just on a changed value. Whole texts are filtered by Clean, insertions by Append and Validated,
// with m_OnValidateInput asked before the built-in Validate.
void EmojiInputField::SetText(std::string_view value) { Assign(platform::ToUtf16(value)); }

void EmojiInputField::Clean(std::u16string& text) {
    // A zero is the validator's sign for no character, so it can't be part of the text.
    std::erase(text, u'\0');
    if (!multiLine()) std::erase_if(text, [](char16_t c) { return c == u'\n' || c == u'\t'; });
    if (!m_OnValidateInput && m_CharacterValidation == InputValidation::None) return Shorten(text);

    // The built-in check becomes the field's validator and stays so, which means later calls no
    // longer take the short way out above.
    if (!m_OnValidateInput) m_OnValidateInput = Validator(this, &EmojiInputField::Validate);
    _caretPosition = _caretSelectPosition = static_cast<std::int32_t>(text.size());
    // Comes before the validation, so what is cut off here doesn't return when the validator
    // refuses other characters.
    Shorten(text);
    std::u16string valid;
    for (const char16_t c : text)
        if (const char16_t taken = m_OnValidateInput(valid, static_cast<std::int32_t>(valid.size()), c)) valid += taken;
    text = std::move(valid);
}

void EmojiInputField::Append(std::u16string_view input) {
    std::u16string plain(input);
    // Characters beyond U+FFFF come as two surrogates, and both halves go: U+1F600 is D83D DE00
    // and leaves nothing. Symbols with a single unit, such as U+2764, stay.
    std::erase_if(plain, [](char16_t c) { return c >= 0xD800 && c < 0xE000; });
    InputField::Append(plain);
}

char16_t EmojiInputField::Validated(char16_t c, std::int32_t position) {
    // While a validator is set, Validate and with it m_CharacterValidation aren't consulted.
    return m_OnValidateInput ? m_OnValidateInput(_text, position, c) : Validate(_text, position, c);
}

void EmojiInputField::InsertEmoji(std::int32_t emojiIndex, bool isAniEmoji) {
    const std::u16string tag = platform::ToUtf16(EmojiSetting::GetEmojiText(emojiIndex, isAniEmoji));
    const std::int32_t limit = _characterLimit > 0 ? std::min(_characterLimit, k_MaxTextLength) : k_MaxTextLength;
    // A tag goes in whole or not at all, as a part of one would be mere text. With a limit of 20,
    // the four characters of "/05E" fit after 16 but not after 17. A limit of 0 or less leaves
    // k_MaxTextLength.
    if (_readOnly || Length() + static_cast<std::int32_t>(tag.size()) > limit) return;
    // Makes InPlaceEditing answer true during the insertion, even where a screen keyboard does the
    // editing.
    const platform::FlagScope inserting(_emojiInserting);
    // The saved position is used once and reset to 0, which stands for none. It is clamped because
    // the text may have become shorter since.
    if (_caretPositionBeforeDeactive > 0) _caretPosition = Clamped(std::exchange(_caretPositionBeforeDeactive, 0));
    if (_caretSelectionPositionBeforeDeactive > 0)
        _caretSelectPosition = Clamped(std::exchange(_caretSelectionPositionBeforeDeactive, 0));
    Append(tag);
    if (_keyboard) _keyboard->SetText(Text());  // or its old text would wipe out the emoji
}

platform::ScreenKeyboardRequest EmojiInputField::KeyboardRequest() const {
    // The base request comes first, so that the two values set after it win.
    platform::ScreenKeyboardRequest request = InputField::KeyboardRequest();
    request.Kind = static_cast<std::int32_t>(m_KeyboardType);
    request.Autocorrects = m_InputType == InputType::AutoCorrect;
    return request;
}

void EmojiInputField::SetTextComponent(platform::Label* value) {
    if (value == textComponent()) return;
    // Has to come first, since EnforceSingleLine works on the new label and does nothing without
    // one.
    InputField::SetTextComponent(value);
    EnforceSingleLine();
}

void EmojiInputField::SetContentType(InputContentType value) {
    if (SetPropertyUtility::SetStruct(m_ContentType, value)) EnforceContentType();
}

void EmojiInputField::EnforceContentType() {
    const auto set = [this](InputType type, InputKeyboard keyboard, InputValidation validation) {
        m_InputType = type;
        m_KeyboardType = keyboard;
        m_CharacterValidation = validation;
    };
    switch (m_ContentType) {
        case InputContentType::Standard: set(InputType::Standard, InputKeyboard::Default, InputValidation::None); break;
        case InputContentType::Autocorrected: set(InputType::AutoCorrect, InputKeyboard::Default, InputValidation::None); break;
        case InputContentType::IntegerNumber: set(InputType::Standard, InputKeyboard::NumberPad, InputValidation::Integer); break;
        case InputContentType::DecimalNumber:
            set(InputType::Standard, InputKeyboard::NumbersAndPunctuation, InputValidation::Decimal);
            break;
        case InputContentType::Alphanumeric:
            set(InputType::Standard, InputKeyboard::AsciiCapable, InputValidation::Alphanumeric);
            break;
        case InputContentType::Name: set(InputType::Standard, InputKeyboard::NamePhonePad, InputValidation::Name); break;
        case InputContentType::EmailAddress:
            set(InputType::Standard, InputKeyboard::EmailAddress, InputValidation::EmailAddress);
            break;
        case InputContentType::Password: set(InputType::Password, InputKeyboard::Default, InputValidation::None); break;
        case InputContentType::Pin: set(InputType::Password, InputKeyboard::NumberPad, InputValidation::Integer); break;
        // Keeps the three settings as they are, so SetInputType and its like don't lose the value
        // they have just stored at this step.
        case InputContentType::Custom: break;
    }
    const bool anyLines = m_ContentType == InputContentType::Standard || m_ContentType == InputContentType::Autocorrected ||
                          m_ContentType == InputContentType::Custom;
    // Assigned directly: SetLineType would turn these content types into Custom.
    if (!anyLines) m_LineType = InputLineType::SingleLine;
    EnforceSingleLine();
}

void EmojiInputField::SetLineType(InputLineType value) {
    if (!SetPropertyUtility::SetStruct(m_LineType, value)) return;
    // Standard and Autocorrected go with any line type. The others imply a single line, so a
    // different choice makes them Custom.
    if (m_ContentType != InputContentType::Standard && m_ContentType != InputContentType::Autocorrected) SetToCustom();
    EnforceSingleLine();
}

void EmojiInputField::SetInputType(InputType value) {
    if (SetPropertyUtility::SetStruct(m_InputType, value)) SetToCustom();
}
void EmojiInputField::SetKeyboardType(InputKeyboard value) {
    if (SetPropertyUtility::SetStruct(m_KeyboardType, value)) SetToCustom();
}
void EmojiInputField::SetCharacterValidation(InputValidation value) {
    if (SetPropertyUtility::SetStruct(m_CharacterValidation, value)) SetToCustom();
}

void EmojiInputField::SetToCustom() { SetContentType(InputContentType::Custom); }

// With a label, SetContentType(Pin) first stores the settings of Pin, then comes here, and the
// nested SetContentType(Standard) replaces them. The inner call finds both values unchanged and
// ends the circle.
void EmojiInputField::EnforceSingleLine() {
    if (!_textComponent) return;
    SetLineType(InputLineType::SingleLine);
    SetContentType(InputContentType::Standard);
    _textComponent->SetAlignment(platform::TextAnchor::MiddleLeft);
    _textComponent->SetHorizontalOverflow(platform::HorizontalOverflow::Overflow);
}

void EmojiInputField::SetPlaceholder(platform::Graphic* value) { SetPropertyUtility::SetClass(Placeholder, value); }
void EmojiInputField::SetOnValidateInput(Validator value) { SetPropertyUtility::SetClass(m_OnValidateInput, std::move(value)); }
void EmojiInputField::SetAsteriskChar(char16_t value) {
    // The shown mask is made of this character, so the label has to be rebuilt.
    if (SetPropertyUtility::SetClass(m_AsteriskChar, {value})) UpdateLabel();
}

void EmojiInputField::SetCaretBlinkRate(float value) {
    if (SetPropertyUtility::SetStruct(_caretBlinkRate, value)) SetCaretActive();
}
void EmojiInputField::SetCaretWidth(std::int32_t value) {
    if (SetPropertyUtility::SetStruct(_caretWidth, value)) MarkGeometryAsDirty();
}
platform::Color EmojiInputField::caretColor() const {
    // The condition is the whole "or": the field's own colour is used if it is asked for or if
    // there is no label to take one from.
    return m_CustomCaretColor || !_textComponent ? m_CaretColor : _textComponent->Color();
}
void EmojiInputField::SetCaretColor(platform::Color value) {
    if (SetPropertyUtility::SetColor(m_CaretColor, value)) MarkGeometryAsDirty();
}
void EmojiInputField::SetCustomCaretColor(bool value) {
    if (SetPropertyUtility::SetStruct(m_CustomCaretColor, value)) MarkGeometryAsDirty();
}
void EmojiInputField::SetSelectionColor(platform::Color value) {
    if (SetPropertyUtility::SetColor(_selectionColor, value)) MarkGeometryAsDirty();
}

// With this validator in place Clean checks each character even when the validation is None.
void EmojiInputField::WhenCreated() { SetOnValidateInput(&EmojiInputField::MyOnValidateInput); }

// Exists for its constructor, which runs during static initialisation; nothing refers to it by
// name.
static const platform::RegisterComponents<EmojiInputField> registered;

}  // namespace Dorrik::CustomUI
