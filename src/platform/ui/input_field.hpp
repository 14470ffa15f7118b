// A field into which the player types a text.
//
// It keeps its text and shows as much of it as fits through a label, around the caret, which it draws in an object of its own under
// the label. On a device with an on-screen keyboard that keyboard edits the text, and the field follows it; elsewhere keys and pointer
// edit it here.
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

namespace platform {

class JsonWriter;
class Value;

// UTF-16, in which positions are counted. In templates it is a text like any other.
struct InputText : std::u16string {
    using basic_string::basic_string;
    using basic_string::operator=;
};
void WriteJsonForm(JsonWriter& json, const InputText& text);
void ReadJsonForm(const Value& json, InputText& text);

class InputField : public Selectable,
                   public ClickHandler,
                   public DragHandler,
                   public SubmitHandler,
                   public KeyHandler,
                   public LayoutSizes,
                   public Rebuildable {
public:
    enum class EditState { Continue, Finish };

    Event<const std::string&> Changed;  // with every keystroke, and inside every write of another text
    Event<const std::string&> EditEnded;
    Handle<Graphic> Placeholder;  // shown while the field is empty

    std::string Text() const;
    // What goes beyond the limit is cut off.
    virtual void SetText(std::string_view text);
    // In UTF-16 units; 0 is none. A text that is there already stays.
    std::int32_t CharacterLimit() const { return _characterLimit; }
    void SetCharacterLimit(std::int32_t limit);
    // The label that shows the text.
    Label* textComponent() const { return _textComponent.Get(); }
    virtual void SetTextComponent(Label* label);

    bool isFocused() const { return _allowInput; }
    // The latest edit was given up: its text is as it was before.
    bool wasCanceled() const { return _wasCanceled; }
    // An edit begins in the next frame.
    void ActivateInputField();
    void DeactivateInputField();
    void ProcessEvent(const KeyEvent& e) { KeyPressed(e); }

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

    // Shows the current text at once.
    void ForceLabelUpdate();

    float PreferredWidth() const override;
    float PreferredHeight() const override;
    std::int32_t LayoutPriority() const override { return 1; }

    void WhenEnabled() override;
    void EachFrameLate() override;
    void WhenDisabled() override;
    void WhenPressed(const PointerEvent& event) override;
    void WhenClicked(const PointerEvent& event) override;
    void WhenDragBegins(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnds(const PointerEvent& event) override;
    void WhenSelected() override;
    void WhenDeselected() override;
    void WhenSubmitted() override;
    void WhenTyped(std::span<const KeyEvent> keys) override;

    static void Members(auto& self, auto&& v) {
        Selectable::Members(self, v);
        v("Text", self._text), v("CharacterLimit", self._characterLimit);
        v("Label", self._textComponent), v("Placeholder", self.Placeholder);
        v("Caret", self._caretRect);  // so that the copy of a used field takes the copy of this object for its own
    }

protected:
    static constexpr std::u16string_view kSeparators = u" .,\t\r\n";
    static constexpr float kHScrollSpeed = 0.05f, kVScrollSpeed = 0.1f;  // seconds for a step while dragging outside
    static constexpr std::int32_t k_MaxTextLength = 16382;               // for typing

    // What kinds of fields differ in.
    virtual bool multiLine() const { return false; }
    virtual bool ReturnEndsEdit() const { return true; }
    // Stands for each character of a password; 0 elsewhere.
    virtual char16_t Mask() const { return 0; }
    // Whether the field shows the text itself while an on-screen keyboard is open, not the keyboard's own line.
    virtual bool shouldHideMobileInput() const;
    virtual ScreenKeyboardRequest KeyboardRequest() const;
    virtual platform::Color caretColor() const { return _textComponent ? _textComponent->Color() : platform::Color::White(); }
    // The character that is to stand at this position in place of the typed one; 0 for none.
    virtual char16_t Validated(char16_t c, std::int32_t position);
    // Before a text is assigned whole.
    virtual void Clean(std::u16string& /*text*/) {}
    // The player has deleted something: its change was told already.
    virtual void WhenDeleted() {}

    // input_field.cpp
    std::u16string compositionString() const;
    void SendOnValueChanged();
    std::int32_t Length() const { return static_cast<std::int32_t>(_text.size()); }
    // To the limit.
    void Shorten(std::u16string& text) const;
    // Without a caret's position it comes to the end.
    void Assign(std::u16string value, std::optional<std::int32_t> caret = {});

    // input_field_editing.cpp
    std::int32_t caretPositionInternal() const;
    std::int32_t caretSelectPositionInternal() const;
    std::int32_t Clamped(std::int32_t position) const;
    void MoveCaret(std::int32_t position, bool shift);  // with shift the anchor stays
    bool hasSelection() const { return _caretPosition != _caretSelectPosition; }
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
    void Insert(std::u16string_view letter);
    // As if typed. Without effect while an on-screen keyboard does the editing.
    virtual void Append(std::u16string_view input);
    virtual void Append(char16_t input);
    virtual bool InPlaceEditing() const { return !ScreenKeyboard::IsSupported(); }

    // input_field_label.cpp
    // Once for all that is typed or pasted together.
    void UpdateLabel() {
        if (!_appending) ForceLabelUpdate();
    }
    void SetDrawRangeToContainCaretPosition(std::int32_t caretPos);
    static std::int32_t GetLineEndPosition(const TextLayout& layout, std::int32_t line);
    std::int32_t LineUpCharacterPosition(std::int32_t originalPos, bool goToFirstChar);
    std::int32_t LineDownCharacterPosition(std::int32_t originalPos, bool goToLastChar);
    // Of a point in the label's space. Before the first line is -1.
    std::int32_t GetUnclampedCharacterLineFromPosition(Vec2 pos) const;
    std::int32_t GetCharacterIndexFromPosition(Vec2 pos) const;

    // input_field_caret.cpp
    void MarkGeometryAsDirty();
    void Rebuild(RebuildStage stage) override;
    void UpdateCaretMaterial();
    void AssignPositioningIfNeeded();
    void GenerateCaret(MeshBuilder& mesh, Vec2 roundingOffset) const;
    void GenerateHightlight(MeshBuilder& mesh, Vec2 roundingOffset) const;
    void SetCaretVisible();
    void SetCaretActive();
    Routine CaretBlink();

    // input_field_focus.cpp
    void ActivateInputFieldInternal();
    void FollowKeyboard();
    void UpdateCaretFromKeyboard();
    void ShowState(State state, bool atOnce) override;

    // input_field_keys.cpp
    EditState KeyPressed(const KeyEvent& e);
    bool IsValidChar(char16_t c) const;
    bool MayDrag(const PointerEvent& event) const;
    void MouseDragOutsideRect();

    InputText _text;
    Handle<Label> _textComponent;
    std::int32_t _characterLimit = 0;
    bool _readOnly = false;
    float _caretBlinkRate = 0.85f;  // in blinks a second; at 0 the caret stands still
    std::int32_t _caretWidth = 1;
    platform::Color _selectionColor{168 / 255.0f, 206 / 255.0f, 1, 192 / 255.0f};
    Handle<UiRectangle> _caretRect;

    // Of the text alone, without what is being composed.
    std::int32_t _caretPosition = 0, _caretSelectPosition = 0;  // anchor and focus
    // Where these were when the latest edit ended.
    std::int32_t _caretPositionBeforeDeactive = 0, _caretSelectionPositionBeforeDeactive = 0;
    std::shared_ptr<ScreenKeyboard> _keyboard;

private:
    void Listen(Label* label);
    void StopListening();
    void WhenLabelDrawn();
    void Cut(std::int32_t begin, std::int32_t end);
    // In the middle of a letter that takes two units.
    bool SplitsLetter(std::int32_t position) const;
    std::int32_t Before(std::int32_t position) const;
    // The whole text as it would be shown.
    std::u16string LayOut();
    void FitLine(std::int32_t caretPos);
    void FitLines(std::int32_t caretPos);
    std::int32_t IndexUnder(const PointerEvent& event) const;

    mutable std::u16string _converted;  // the text when it was last asked for
    mutable std::string _utf8;          // and what it was then

    std::int32_t _drawStart = 0, _drawEnd = 0;  // what the label shows
    TextLayout _inputTextCache;                 // of the whole text
    Handle<Label> _heard;                       // whose marks it listens to
    bool _preventFontCallback = false;          // the label is being refreshed
    bool _appending = false;                    // and will be refreshed once at the end

    std::shared_ptr<Mesh> _mesh;
    bool _caretVisible = false;
    double _blinkStartTime = 0;
    std::shared_ptr<RunningRoutine> _blinkRoutine;

    bool _allowInput = false;
    bool _shouldActivateNextUpdate = false;
    bool _wasCanceled = false;
    bool _hasDoneFocusTransition = false;
    std::u16string _originalText;  // at the start of the edit

    bool _updateDrag = false;
    PointerEvent _dragged;    // the latest place of the finger that selects
    double _scrollsNext = 0;  // while that is outside of the label
};

}  // namespace platform
