// The field's settings, and the assignment of a whole text.
#include "widgets/emoji_input_field.hpp"

#include <algorithm>
#include <utility>

#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/component_registry.hpp"
#include "widgets/set_property_utility.hpp"

namespace Dorrik::CustomUI {

// Holds the field's settings and takes in whole texts. SetText hands its value to Assign, which
// cleans it, cuts it to the limit, lets the validator judge it, settles the caret, passes the
// result to an open keyboard, tells the listeners and refreshes the label. Content type, line
// type, input type, keyboard and validation depend on each other, so their setters call one
// another until nothing changes; with a label the chain leads to a plain single line.
void WriteJsonForm(platform::JsonWriter& json, const InputText& text) { json.Text(platform::ToUtf8(text)); }
void ReadJsonForm(const platform::Value& json, InputText& text) {
    std::string read;
    platform::ReadJson(json, read);
    text = platform::ToUtf16(read);
}

std::string EmojiInputField::text() const { return platform::ToUtf8(m_Text); }

void EmojiInputField::SetText(std::string_view value) { Assign(platform::ToUtf16(value)); }

void EmojiInputField::Assign(std::u16string value, std::optional<std::int32_t> caret) {
    // Compared before cleaning: the same text again changes nothing, not even the caret, while one
    // that only cleaning makes equal still reaches the listeners.
    if (value == m_Text) return;
    std::erase(value, u'\0');
    if (!multiLine()) std::erase_if(value, [](char16_t c) { return c == u'\n' || c == u'\t'; });

    // Without a limit the whole length stands in. The limit counts characters offered, not those
    // that pass: with 3, "a1b2c" and a validator that takes letters only, "a1b" is tried and "ab"
    // remains.
    const std::size_t limit = m_CharacterLimit > 0 ? static_cast<std::size_t>(m_CharacterLimit) : value.size();
    if (m_OnValidateInput || m_CharacterValidation != InputValidation::None) {
        m_Text.clear();
        if (!m_OnValidateInput) m_OnValidateInput = Validator(this, &EmojiInputField::Validate);
        // Set for the full value and brought back below if fewer characters pass: 5 offered and 3
        // kept gives 5 here, then 3.
        m_CaretPosition = m_CaretSelectPosition = static_cast<std::int32_t>(value.size());
        for (const char16_t c : std::u16string_view(value).substr(0, limit))
            if (const char16_t valid = m_OnValidateInput(m_Text, Length(), c)) m_Text += valid;
    } else {
        // The smaller of the two, since resize would fill up a shorter text with zeros.
        value.resize(std::min(value.size(), limit));
        m_Text = std::move(value);
    }
    if (caret) m_CaretPosition = m_CaretSelectPosition = *caret;
    if (m_CaretPosition > Length()) m_CaretPosition = m_CaretSelectPosition = Length();
    // The test above looks at the anchor alone; a focus past the end with the anchor still inside
    // is dealt with here.
    m_CaretSelectPosition = Clamped(m_CaretSelectPosition);
    // An open keyboard has a text of its own. Left as it was, FollowKeyboard would take it for
    // typing and put it back into the field.
    if (m_Keyboard) m_Keyboard->SetText(text());
    // A listener may call SetText from here; the comparison at the top ends such a round once the
    // text no longer changes.
    SendOnValueChanged();
    UpdateLabel();
    if (m_Text.empty()) caretPositionBeforeDeactive = caretSelectionPositionBeforeDeactive = 0;
}

void EmojiInputField::Send(const TextEvent& event) const {
    if (event.Count()) event(text());
}

std::u16string EmojiInputField::compositionString() const {
    return isFocused() ? platform::ToUtf16(platform::Ui::Current().Composition().Text) : std::u16string();
}

void EmojiInputField::SetTextComponent(platform::Label* value) {
    if (!SetPropertyUtility::SetClass(m_TextComponent, value)) return;
    if (IsActive()) Listen(value);
    EnforceSingleLine();
}

// Of the same label once.
void EmojiInputField::Listen(platform::Label* label) {
    // The previous label is let go first, so its marks no longer reach this field; a null label
    // leaves it listening to none.
    StopListening();
    _heard = label;
    if (!label) return;
    label->VerticesMarked.Add({this, &EmojiInputField::WhenLabelDrawn});
    label->MaterialMarked.Add({this, &EmojiInputField::UpdateCaretMaterial});
}

void EmojiInputField::StopListening() {
    if (_heard) {
        _heard->VerticesMarked.Remove({this, &EmojiInputField::WhenLabelDrawn});
        _heard->MaterialMarked.Remove({this, &EmojiInputField::UpdateCaretMaterial});
    }
    _heard = nullptr;
}

void EmojiInputField::WhenLabelDrawn() {
    MarkGeometryAsDirty();
    UpdateLabel();
}

void EmojiInputField::SetContentType(InputContentType value) {
    if (SetPropertyUtility::SetStruct(m_ContentType, value)) EnforceContentType();
}

void EmojiInputField::EnforceContentType() {
    // Writes the members directly: their setters would turn the type into Custom in the middle of
    // the switch.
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
        case InputContentType::Custom: break;
    }
    // The other types force a single line: MultiLineSubmit under Pin becomes SingleLine. It is
    // written directly because SetLineType would turn Pin into Custom.
    const bool anyLines = m_ContentType == InputContentType::Standard || m_ContentType == InputContentType::Autocorrected ||
                          m_ContentType == InputContentType::Custom;
    if (!anyLines) m_LineType = InputLineType::SingleLine;
    EnforceSingleLine();
}

void EmojiInputField::SetLineType(InputLineType value) {
    if (!SetPropertyUtility::SetStruct(m_LineType, value)) return;
    // A type tied to one line can't stay with another line type. Without a label, Password set to
    // MultiLineSubmit becomes Custom and keeps InputType::Password.
    if (m_ContentType != InputContentType::Standard && m_ContentType != InputContentType::Autocorrected) SetToCustom();
    EnforceSingleLine();
}

// With a label, Standard set to InputType::Password goes to Custom, EnforceSingleLine leads back
// to Standard, and that sets InputType::Standard again. If the type is Custom already, SetToCustom
// finds no change and the new value stays.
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

// Calls setters that call it again. This ends because a setter returns when its value is already
// there: from MultiLineSubmit under Standard, the first setter makes the line single and comes
// back here, where both find nothing to do.
void EmojiInputField::EnforceSingleLine() {
    if (!m_TextComponent) return;
    SetLineType(InputLineType::SingleLine);
    SetContentType(InputContentType::Standard);
    m_TextComponent->SetAlignment(platform::TextAnchor::MiddleLeft);
    m_TextComponent->SetHorizontalOverflow(platform::HorizontalOverflow::Overflow);
}

void EmojiInputField::SetPlaceholder(platform::Graphic* value) { SetPropertyUtility::SetClass(m_Placeholder, value); }
void EmojiInputField::SetOnValidateInput(Validator value) { SetPropertyUtility::SetClass(m_OnValidateInput, std::move(value)); }
void EmojiInputField::SetCharacterLimit(std::int32_t value) {
    if (SetPropertyUtility::SetStruct(m_CharacterLimit, std::max(value, 0))) UpdateLabel();
}
void EmojiInputField::SetAsteriskChar(char16_t value) {
    if (SetPropertyUtility::SetClass(m_AsteriskChar, {value})) UpdateLabel();
}

bool EmojiInputField::shouldHideMobileInput() const { return !platform::Device::Current().IsMobile() || m_HideMobileInput; }

void EmojiInputField::SetCaretBlinkRate(float value) {
    if (SetPropertyUtility::SetStruct(m_CaretBlinkRate, value)) SetCaretActive();
}
void EmojiInputField::SetCaretWidth(std::int32_t value) {
    if (SetPropertyUtility::SetStruct(m_CaretWidth, value)) MarkGeometryAsDirty();
}
// The field's own colour also serves when there is no label to take one from.
platform::Color EmojiInputField::caretColor() const {
    return m_CustomCaretColor || !m_TextComponent ? m_CaretColor : m_TextComponent->Color();
}
void EmojiInputField::SetCaretColor(platform::Color value) {
    if (SetPropertyUtility::SetColor(m_CaretColor, value)) MarkGeometryAsDirty();
}
void EmojiInputField::SetCustomCaretColor(bool value) {
    if (SetPropertyUtility::SetStruct(m_CustomCaretColor, value)) MarkGeometryAsDirty();
}
void EmojiInputField::SetSelectionColor(platform::Color value) {
    if (SetPropertyUtility::SetColor(m_SelectionColor, value)) MarkGeometryAsDirty();
}

// Measures the text itself, not asterisks or a composition. The division turns pixels into layout
// units: 300 at 2 per unit is 150.
float EmojiInputField::PreferredWidth() const {
    if (!m_TextComponent) return 0;
    return platform::MeasureText(m_Text, m_TextComponent->Settings({})).x / m_TextComponent->PixelsPerUnit();
}

float EmojiInputField::PreferredHeight() const {
    if (!m_TextComponent) return 0;
    const platform::Vec2 room{m_TextComponent->Rectangle().Size().x, 0};
    return platform::MeasureText(m_Text, m_TextComponent->Settings(room)).y / m_TextComponent->PixelsPerUnit();
}

// From here on Assign takes its validating branch, and leaves Validate aside as long as a
// validator is set.
void EmojiInputField::WhenCreated() { SetOnValidateInput(&EmojiInputField::MyOnValidateInput); }

static const platform::RegisterComponents<EmojiInputField> registered;

}  // namespace Dorrik::CustomUI
