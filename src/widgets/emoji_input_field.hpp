// A field into which the player types a message with emoji.
//
// An emoji in the text is a tag ("/05E") that InsertEmoji puts in; those of the device's own keyboard are refused. The field keeps its
// text and shows as much of it as fits through a label, around the caret, which it draws in an object of its own under the label. On
// a device with an on-screen keyboard that keyboard edits the text, and the field follows it; elsewhere keys and pointer edit it here.
//
// Positions count UTF-16 units of the text. While an input method composes, they count the composed text too, which is shown at the
// caret but isn't part of the text yet.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/device/screen_keyboard.hpp"
#include "platform/scene/routine.hpp"
#include "platform/ui/button.hpp"
#include "platform/ui/label.hpp"
#include "platform/ui/layout_sizes.hpp"
#include "widgets/emoji_input_settings.hpp"

namespace Dorrik::CustomUI {

class EmojiInputField : public platform::Selectable,
                        public platform::ClickHandler,
                        public platform::DragHandler,
                        public platform::SubmitHandler,
                        public platform::KeyHandler,
                        public platform::LayoutSizes,
                        public platform::Rebuildable {
public:
    enum class EditState { Continue, Finish };
    // Gives the character that is to stand at this position of the text in place of the typed one; 0 for none.
    using Validator = platform::Delegate<char16_t(std::u16string_view text, std::int32_t charIndex, char16_t addedChar)>;
    using TextEvent = platform::Event<const std::string&>;

    TextEvent onEndEdit;
    TextEvent onValueChanged;
    TextEvent& onValueChange = onValueChanged;  // its second name

    std::string text() const;
    // Each character has to pass the validator. The caret comes to the end.
    void SetText(std::string_view value);

    // A field with a label is a plain one with a single line: any change of the label, the content type, the line type, the input
    // type, the keyboard or the validation makes it one. What a template says holds until then.
    platform::Label* textComponent() const { return m_TextComponent.Get(); }
    void SetTextComponent(platform::Label* value);
    InputContentType contentType() const { return m_ContentType; }
    void SetContentType(InputContentType value);
    InputLineType lineType() const { return m_LineType; }
    void SetLineType(InputLineType value);
    bool multiLine() const { return m_LineType != InputLineType::SingleLine; }
    InputType inputType() const { return m_InputType; }
    void SetInputType(InputType value);
    InputKeyboard keyboardType() const { return m_KeyboardType; }
    void SetKeyboardType(InputKeyboard value);
    InputValidation characterValidation() const { return m_CharacterValidation; }
    void SetCharacterValidation(InputValidation value);

    // Shown while the field is empty.
    platform::Graphic* placeholder() const { return m_Placeholder.Get(); }
    void SetPlaceholder(platform::Graphic* value);
    const Validator& onValidateInput() const { return m_OnValidateInput; }
    void SetOnValidateInput(Validator value);
    // In UTF-16 units; 0 is none. A text that is there already stays.
    std::int32_t characterLimit() const { return m_CharacterLimit; }
    void SetCharacterLimit(std::int32_t value);
    bool readOnly() const { return m_ReadOnly; }
    void SetReadOnly(bool value) { m_ReadOnly = value; }
    // Stands for each character of a password.
    char16_t asteriskChar() const { return m_AsteriskChar.empty() ? u'*' : m_AsteriskChar[0]; }
    void SetAsteriskChar(char16_t value);
    // Whether the field shows the text itself while an on-screen keyboard is open, not the keyboard's own line.
    bool shouldHideMobileInput() const;
    void SetShouldHideMobileInput(bool value) { m_HideMobileInput = value; }

    // In blinks a second; at 0 the caret stands still.
    float caretBlinkRate() const { return m_CaretBlinkRate; }
    void SetCaretBlinkRate(float value);
    std::int32_t caretWidth() const { return m_CaretWidth; }
    void SetCaretWidth(std::int32_t value);
    // The label's unless the field has one of its own.
    platform::Color caretColor() const;
    void SetCaretColor(platform::Color value);
    bool customCaretColor() const { return m_CustomCaretColor; }
    void SetCustomCaretColor(bool value);
    platform::Color selectionColor() const { return m_SelectionColor; }
    void SetSelectionColor(platform::Color value);

    bool isFocused() const { return m_AllowInput; }
    // The latest edit was given up: its text is as it was before.
    bool wasCanceled() const { return m_WasCanceled; }
    // An edit begins in the next frame.
    void ActivateInputField();
    void DeactivateInputField();
    void ProcessEvent(const platform::KeyEvent& e) { KeyPressed(e); }

    // The selection reaches from the anchor to the focus, where the caret is. Setting the caret's position moves both.
    std::int32_t caretPosition() const { return caretSelectPositionInternal(); }
    void SetCaretPosition(std::int32_t value);
    std::int32_t selectionAnchorPosition() const { return caretPositionInternal(); }
    void SetSelectionAnchorPosition(std::int32_t value);
    std::int32_t selectionFocusPosition() const { return caretSelectPositionInternal(); }
    void SetSelectionFocusPosition(std::int32_t value);
    void SelectAll();
    void MoveTextStart(bool shift);
    void MoveTextEnd(bool shift);

    // At the caret or, when the field isn't being edited, where that was at the end of the latest edit.
    void InsertEmoji(std::int32_t emojiIndex, bool isAniEmoji);
    // Shows the current text at once.
    void ForceLabelUpdate() { UpdateLabel(); }

    // Refuses halves of surrogate pairs, and so the device's own emoji. Every field begins with it.
    static char16_t MyOnValidateInput(std::u16string_view text, std::int32_t charIndex, char16_t addedChar);

    float PreferredWidth() const override;
    float PreferredHeight() const override;
    std::int32_t LayoutPriority() const override { return 1; }

    void WhenCreated() override;
    void WhenEnabled() override;
    void EachFrameLate() override;
    void WhenDisabled() override;
    void WhenPressed(const platform::PointerEvent& event) override;
    void WhenClicked(const platform::PointerEvent& event) override;
    void WhenDragBegins(const platform::PointerEvent& event) override;
    void WhenDragged(const platform::PointerEvent& event) override;
    void WhenDragEnds(const platform::PointerEvent& event) override;
    void WhenSelected() override;
    void WhenDeselected() override;
    void WhenSubmitted() override;
    void WhenTyped(std::span<const platform::KeyEvent> keys) override;

    static void Members(auto& self, auto&& v) {
        Selectable::Members(self, v);
        v("m_ContentType", self.m_ContentType), v("m_InputType", self.m_InputType), v("m_AsteriskChar", self.m_AsteriskChar);
        v("m_KeyboardType", self.m_KeyboardType), v("m_LineType", self.m_LineType);
        v("m_HideMobileInput", self.m_HideMobileInput), v("m_CharacterValidation", self.m_CharacterValidation);
        v("m_CharacterLimit", self.m_CharacterLimit), v("m_CaretColor", self.m_CaretColor);
        v("m_CustomCaretColor", self.m_CustomCaretColor), v("m_SelectionColor", self.m_SelectionColor);
        v("m_Text", self.m_Text), v("m_CaretBlinkRate", self.m_CaretBlinkRate), v("m_CaretWidth", self.m_CaretWidth);
        v("m_ReadOnly", self.m_ReadOnly), v("m_TextComponent", self.m_TextComponent), v("m_Placeholder", self.m_Placeholder);
        v("caretRect", self.caretRect);  // so that the copy of a used field takes the copy of this object for its own
    }

protected:
    static constexpr std::u16string_view kSeparators = u" .,\t\r\n";
    static constexpr float kHScrollSpeed = 0.05f, kVScrollSpeed = 0.1f;  // seconds for a step while dragging outside
    static constexpr std::u16string_view kEmailSpecialCharacters = u"!#$%&'*+-/=?^_`{|}~";
    static constexpr std::int32_t k_MaxTextLength = 16382;  // for typing

    // emoji_input_field.cpp
    std::u16string compositionString() const;
    void SendOnValueChanged() const { Send(onValueChanged); }
    void SendOnEndEdit() const { Send(onEndEdit); }

    // emoji_input_validation.cpp: what the character validation makes of a typed character.
    char16_t Validate(std::u16string_view text, std::int32_t pos, char16_t ch);

    // emoji_input_editing.cpp
    std::int32_t caretPositionInternal() const;
    std::int32_t caretSelectPositionInternal() const;
    void MoveCaret(std::int32_t position, bool shift);  // with shift the anchor stays
    bool hasSelection() const { return m_CaretPosition != m_CaretSelectPosition; }
    std::u16string GetSelectedString() const;
    std::int32_t FindtNextWordBegin() const;
    std::int32_t FindtPrevWordBegin() const;
    void MoveLeft(bool shift, bool ctrl);
    void MoveRight(bool shift, bool ctrl);
    void MoveUp(bool shift, bool goToFirstChar = true);
    void MoveDown(bool shift, bool goToLastChar = true);
    void Delete();
    void Backspace();
    void ForwardSpace();
    void Insert(char16_t c);
    // As if typed. Without effect while an on-screen keyboard does the editing.
    virtual void Append(std::u16string_view input);
    virtual void Append(char16_t input);
    bool InPlaceEditing() const;

    // emoji_input_label.cpp
    void UpdateLabel();
    void SetDrawRangeToContainCaretPosition(std::int32_t caretPos);
    static std::int32_t GetLineEndPosition(const platform::TextLayout& layout, std::int32_t line);
    std::int32_t LineUpCharacterPosition(std::int32_t originalPos, bool goToFirstChar) const;
    std::int32_t LineDownCharacterPosition(std::int32_t originalPos, bool goToLastChar) const;
    // Of a point in the label's space. Before the first line is -1.
    std::int32_t GetUnclampedCharacterLineFromPosition(platform::Vec2 pos) const;
    std::int32_t GetCharacterIndexFromPosition(platform::Vec2 pos) const;

    // emoji_input_caret.cpp
    void MarkGeometryAsDirty();
    void Rebuild(platform::RebuildStage stage) override;
    void UpdateCaretMaterial();
    void AssignPositioningIfNeeded();
    void GenerateCaret(platform::MeshBuilder& mesh, platform::Vec2 roundingOffset) const;
    void GenerateHightlight(platform::MeshBuilder& mesh, platform::Vec2 roundingOffset) const;
    void SetCaretVisible();
    void SetCaretActive();
    platform::Routine CaretBlink();

    // emoji_input_focus.cpp
    void ActivateInputFieldInternal();
    void FollowKeyboard();
    void UpdateCaretFromKeyboard();
    void ShowState(State state, bool atOnce) override;

    // emoji_input_keys.cpp
    EditState KeyPressed(const platform::KeyEvent& e);
    bool IsValidChar(char16_t c) const;
    bool MayDrag(const platform::PointerEvent& event) const;
    platform::Routine MouseDragOutsideRect(platform::PointerEvent event);

private:
    void Send(const TextEvent& event) const;
    void EnforceContentType();
    void EnforceSingleLine();
    void SetToCustom();
    void Listen(platform::Label* label);
    void StopListening();
    void WhenLabelDrawn();
    // Without a caret's position it comes to the end.
    void Assign(std::u16string value, std::optional<std::int32_t> caret = {});
    void Cut(std::int32_t begin, std::int32_t end);
    std::int32_t Clamped(std::int32_t position) const;
    std::int32_t Length() const { return static_cast<std::int32_t>(m_Text.size()); }
    char16_t Validated(char16_t c, std::int32_t position);
    void FitLine(std::int32_t caretPos);
    void FitLines(std::int32_t caretPos);
    std::int32_t IndexUnder(const platform::PointerEvent& event) const;

    InputContentType m_ContentType = InputContentType::Standard;
    InputType m_InputType = InputType::Standard;
    InputText m_AsteriskChar = u"*";
    InputKeyboard m_KeyboardType = InputKeyboard::Default;
    InputLineType m_LineType = InputLineType::SingleLine;
    bool m_HideMobileInput = false;
    InputValidation m_CharacterValidation = InputValidation::None;
    std::int32_t m_CharacterLimit = 0;
    platform::Color m_CaretColor{50 / 255.0f, 50 / 255.0f, 50 / 255.0f, 1};
    bool m_CustomCaretColor = false;
    platform::Color m_SelectionColor{168 / 255.0f, 206 / 255.0f, 1, 192 / 255.0f};
    InputText m_Text;
    float m_CaretBlinkRate = 0.85f;
    std::int32_t m_CaretWidth = 1;
    bool m_ReadOnly = false;
    platform::Handle<platform::Label> m_TextComponent;
    platform::Handle<platform::Graphic> m_Placeholder;
    Validator m_OnValidateInput;

    // Of the text alone, without what is being composed.
    std::int32_t m_CaretPosition = 0, m_CaretSelectPosition = 0;  // anchor and focus
    std::int32_t caretPositionBeforeDeactive = 0, caretSelectionPositionBeforeDeactive = 0;
    std::int32_t m_DrawStart = 0, m_DrawEnd = 0;  // what the label shows
    platform::TextLayout m_InputTextCache;        // of the whole text
    platform::Handle<platform::Label> _heard;     // whose marks it listens to
    bool m_PreventFontCallback = false;           // the label is being refreshed
    bool _appending = false;                      // and will be refreshed once at the end
    bool _emojiInserting = false;

    platform::Handle<platform::UiRectangle> caretRect;
    std::shared_ptr<platform::Mesh> m_Mesh;
    bool m_CaretVisible = false;
    double m_BlinkStartTime = 0;
    std::shared_ptr<platform::RunningRoutine> m_BlinkRoutine;

    bool m_AllowInput = false;
    bool m_ShouldActivateNextUpdate = false;
    bool m_WasCanceled = false;
    bool m_HasDoneFocusTransition = false;
    std::u16string m_OriginalText;  // at the start of the edit
    std::shared_ptr<platform::ScreenKeyboard> m_Keyboard;
    bool m_UpdateDrag = false, m_DragPositionOutOfBounds = false;
    std::shared_ptr<platform::RunningRoutine> m_DragRoutine;
};

}  // namespace Dorrik::CustomUI
