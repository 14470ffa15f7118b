// A field into which the player types a message with emoji.
//
// An emoji in the text is a tag ("/05E") that InsertEmoji puts in; those of the device's own keyboard are refused.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/ui/input_field.hpp"
#include "widgets/input/emoji_input_settings.hpp"

namespace Dorrik::CustomUI {

class EmojiInputField : public platform::InputField {
public:
    // Gives the character that is to stand at this position of the text in place of the typed one; 0 for none.
    using Validator = platform::Delegate<char16_t(std::u16string_view text, std::int32_t charIndex, char16_t addedChar)>;
    using TextEvent = platform::Event<const std::string&>;

    TextEvent& onEndEdit = EditEnded;
    TextEvent& onValueChanged = Changed;
    TextEvent& onValueChange = Changed;  // its second name

    std::string text() const { return Text(); }
    // Each character has to pass the validator. The caret comes to the end.
    void SetText(std::string_view value) override;

    // A field with a label is a plain one with a single line: any change of the label, the content type, the line type, the input
    // type, the keyboard or the validation makes it one. What a template says holds until then.
    void SetTextComponent(platform::Label* value) override;
    InputContentType contentType() const { return m_ContentType; }
    void SetContentType(InputContentType value);
    InputLineType lineType() const { return m_LineType; }
    void SetLineType(InputLineType value);
    bool multiLine() const override { return m_LineType != InputLineType::SingleLine; }
    InputType inputType() const { return m_InputType; }
    void SetInputType(InputType value);
    InputKeyboard keyboardType() const { return m_KeyboardType; }
    void SetKeyboardType(InputKeyboard value);
    InputValidation characterValidation() const { return m_CharacterValidation; }
    void SetCharacterValidation(InputValidation value);

    platform::Graphic* placeholder() const { return Placeholder.Get(); }
    void SetPlaceholder(platform::Graphic* value);
    const Validator& onValidateInput() const { return m_OnValidateInput; }
    void SetOnValidateInput(Validator value);
    std::int32_t characterLimit() const { return CharacterLimit(); }
    bool readOnly() const { return _readOnly; }
    void SetReadOnly(bool value) { _readOnly = value; }
    // Stands for each character of a password.
    char16_t asteriskChar() const { return m_AsteriskChar.empty() || !m_AsteriskChar[0] ? u'*' : m_AsteriskChar[0]; }
    void SetAsteriskChar(char16_t value);
    bool shouldHideMobileInput() const override { return m_HideMobileInput || InputField::shouldHideMobileInput(); }
    void SetShouldHideMobileInput(bool value) { m_HideMobileInput = value; }

    // In blinks a second; at 0 the caret stands still.
    float caretBlinkRate() const { return _caretBlinkRate; }
    void SetCaretBlinkRate(float value);
    std::int32_t caretWidth() const { return _caretWidth; }
    void SetCaretWidth(std::int32_t value);
    // The label's unless the field has one of its own.
    platform::Color caretColor() const override;
    void SetCaretColor(platform::Color value);
    bool customCaretColor() const { return m_CustomCaretColor; }
    void SetCustomCaretColor(bool value);
    platform::Color selectionColor() const { return _selectionColor; }
    void SetSelectionColor(platform::Color value);

    // At the caret or, when the field isn't being edited, where that was at the end of the latest edit.
    void InsertEmoji(std::int32_t emojiIndex, bool isAniEmoji);

    // Refuses halves of surrogate pairs, and so the device's own emoji. Every field begins with it.
    static char16_t MyOnValidateInput(std::u16string_view text, std::int32_t charIndex, char16_t addedChar);

    void WhenCreated() override;

    static void Members(auto& self, auto&& v) {
        Selectable::Members(self, v);
        v("m_ContentType", self.m_ContentType), v("m_InputType", self.m_InputType), v("m_AsteriskChar", self.m_AsteriskChar);
        v("m_KeyboardType", self.m_KeyboardType), v("m_LineType", self.m_LineType);
        v("m_HideMobileInput", self.m_HideMobileInput), v("m_CharacterValidation", self.m_CharacterValidation);
        v("m_CharacterLimit", self._characterLimit), v("m_CaretColor", self.m_CaretColor);
        v("m_CustomCaretColor", self.m_CustomCaretColor), v("m_SelectionColor", self._selectionColor);
        v("m_Text", self._text), v("m_CaretBlinkRate", self._caretBlinkRate), v("m_CaretWidth", self._caretWidth);
        v("m_ReadOnly", self._readOnly), v("m_TextComponent", self._textComponent), v("m_Placeholder", self.Placeholder);
        v("caretRect", self._caretRect);
    }

protected:
    static constexpr std::u16string_view kEmailSpecialCharacters = u"!#$%&'*+-/=?^_`{|}~";

    bool ReturnEndsEdit() const override { return m_LineType != InputLineType::MultiLineNewline; }
    char16_t Mask() const override { return m_InputType == InputType::Password ? asteriskChar() : u'\0'; }
    platform::ScreenKeyboardRequest KeyboardRequest() const override;
    char16_t Validated(char16_t c, std::int32_t position) override;
    void Clean(std::u16string& text) override;
    // Listeners hear of a deletion twice.
    void WhenDeleted() override { SendOnValueChanged(); }
    using InputField::Append;
    void Append(std::u16string_view input) override;
    bool InPlaceEditing() const override { return _emojiInserting || InputField::InPlaceEditing(); }

    // emoji_input_validation.cpp: what the character validation makes of a typed character.
    char16_t Validate(std::u16string_view text, std::int32_t pos, char16_t ch);

private:
    void EnforceContentType();
    void EnforceSingleLine();
    void SetToCustom();

    InputContentType m_ContentType = InputContentType::Standard;
    InputType m_InputType = InputType::Standard;
    platform::InputText m_AsteriskChar = u"*";
    InputKeyboard m_KeyboardType = InputKeyboard::Default;
    InputLineType m_LineType = InputLineType::SingleLine;
    bool m_HideMobileInput = false;
    InputValidation m_CharacterValidation = InputValidation::None;
    platform::Color m_CaretColor{50 / 255.0f, 50 / 255.0f, 50 / 255.0f, 1};
    bool m_CustomCaretColor = false;
    Validator m_OnValidateInput;
    bool _emojiInserting = false;
};

}  // namespace Dorrik::CustomUI
