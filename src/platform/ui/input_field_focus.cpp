// How an edit begins and ends, and how the field follows an on-screen keyboard meanwhile.
#include <utility>

#include "platform/basics/text.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/input_field.hpp"

namespace platform {

// The range starts as the whole text; the refresh at the end narrows it to what fits.
void InputField::WhenEnabled() {
    Selectable::WhenEnabled();
    _drawStart = 0;
    _drawEnd = Length();
    UpdateCaretMaterial();
    Listen(_textComponent.Get());
    UpdateLabel();
}

void InputField::WhenDisabled() {
    // The member is emptied before Stop is called, so nothing that runs from there finds the old
    // routine.
    if (_blinkRoutine) std::exchange(_blinkRoutine, nullptr)->Stop();
    _updateDrag = false;
    DeactivateInputField();
    StopListening();
    if (_caretRect)
        if (auto* const renderer = _caretRect->Owner().Get<CanvasRenderer>()) renderer->Clear();
    _mesh = nullptr;
    Selectable::WhenDisabled();
}

// Selecting only asks for an edit. It begins in EachFrameLate.
void InputField::WhenSelected() {
    Selectable::WhenSelected();
    ActivateInputField();
}

void InputField::WhenDeselected() {
    DeactivateInputField();
    Selectable::WhenDeselected();
}

void InputField::WhenClicked(const PointerEvent& event) {
    if (event.Button == PointerButton::Left) ActivateInputField();
}

void InputField::WhenSubmitted() {
    if (IsActive() && Interactable() && !isFocused()) _shouldActivateNextUpdate = true;
}

// The first press is shown as such and sets the flag; from then on each state is shown as
// Highlighted, until DeactivateInputField clears the flag. The field so keeps its look while the
// pointer comes and goes during an edit.
void InputField::ShowState(State state, bool atOnce) {
    if (_hasDoneFocusTransition) state = State::Highlighted;
    else if (state == State::Pressed) _hasDoneFocusTransition = true;
    Selectable::ShowState(state, atOnce);
}

// Leaves a request for EachFrameLate instead of beginning the edit here. If the edit is on but its
// keyboard has become inactive, that keyboard is brought back with the present text, and the edit
// goes on with its _originalText unchanged.
void InputField::ActivateInputField() {
    if (!_textComponent || !_textComponent->Font() || !IsActive() || !Interactable()) return;
    if (isFocused() && _keyboard && !_keyboard->IsActive()) {
        _keyboard->SetActive(true);
        _keyboard->SetText(Text());
        return;
    }
    _shouldActivateNextUpdate = true;
}

bool InputField::shouldHideMobileInput() const { return !Device::Current().IsMobile(); }

ScreenKeyboardRequest InputField::KeyboardRequest() const {
    ScreenKeyboardRequest request;
    request.Text = Text();
    request.MultiLine = multiLine();
    request.HidesLetters = Mask() != 0;
    request.HidesInputLine = shouldHideMobileInput();
    return request;
}

// Runs once at the start of an edit, from EachFrameLate. With a screen keyboard the caret goes to
// the end of the text; otherwise the whole text is selected, so that the first letter typed
// replaces it.
void InputField::ActivateInputFieldInternal() {
    Ui& ui = Ui::Current();
    ui.Select(&Owner());
    _caretPositionBeforeDeactive = _caretSelectionPositionBeforeDeactive = 0;  // the caret is here again
    if (ScreenKeyboard::IsSupported()) {
        _keyboard = ScreenKeyboard::Open(KeyboardRequest());
        MoveTextEnd(false);
    } else {
        ui.SetCompositionMode(Composition::Mode::On);
        SelectAll();
    }
    _allowInput = true;
    // What a canceled edit goes back to. The flag has to be cleared along with it, or an earlier
    // Escape would undo this edit too.
    _originalText = _text;
    _wasCanceled = false;
    SetCaretVisible();
    UpdateLabel();
}

void InputField::DeactivateInputField() {
    // Before the check for the focus, so that a field deselected before its edit began doesn't
    // begin it later.
    _shouldActivateNextUpdate = false;
    if (!isFocused()) return;
    _hasDoneFocusTransition = false;
    _allowInput = false;
    if (Placeholder) Placeholder->SetEnabled(_text.empty());
    if (_textComponent && Interactable()) {
        // The old text returns before EditEnded is called, which therefore gets the text that
        // stays. The keyboard and both caret positions are also put away by then.
        if (_wasCanceled) Assign(_originalText);
        if (_keyboard) std::exchange(_keyboard, nullptr)->SetActive(false);
        _caretPositionBeforeDeactive = std::exchange(_caretPosition, 0);
        _caretSelectionPositionBeforeDeactive = std::exchange(_caretSelectPosition, 0);
        EditEnded(Text());
        Ui::Current().SetCompositionMode(Composition::Mode::Automatic);
    }
    UpdateLabel();
}

void InputField::EachFrameLate() {
    if (_shouldActivateNextUpdate) {
        // Noted beforehand, as beginning the edit changes the answer. An edit that has just begun
        // leaves the rest of the work to the next frame.
        const bool begins = !isFocused();
        if (begins) ActivateInputFieldInternal();
        _shouldActivateNextUpdate = false;  // selecting the field has set it again
        if (begins) return;
    }
    if (!isFocused()) return;
    if (InPlaceEditing()) return MouseDragOutsideRect();
    AssignPositioningIfNeeded();
    // An edit that is neither in place nor has a keyboard has no source of input left, so it ends.
    if (_keyboard) FollowKeyboard();
    else WhenDeselected();
}

void InputField::FollowKeyboard() {
    using Status = ScreenKeyboard::Status;
    // The status is read once more at the end, when DeactivateInputField may have emptied
    // _keyboard; this copy still refers to it.
    const auto keyboard = _keyboard;  // listeners may end the edit
    if (keyboard->CurrentStatus() == Status::Done) {
        if (!_readOnly) SetText(keyboard->Text());
        return WhenDeselected();
    }
    const std::u16string typed = ToUtf16(keyboard->Text());
    if (typed == _text) {
        UpdateCaretFromKeyboard();
    } else if (_readOnly) {
        // A read-only field takes nothing over and puts its own text back on the keyboard.
        keyboard->SetText(Text());
    } else {
        // The text is built anew from all that the keyboard holds, so each character passes
        // Validated again and Length() is the place where it would stand. The old text is kept to
        // tell whether anything changed.
        const std::u16string before = std::exchange(_text, InputText());
        bool submits = false;
        for (char16_t c : typed) {
            if (c == u'\r' || c == u'\x3') c = u'\n';
            c = Validated(c, Length());
            if (c == u'\n' && multiLine() && ReturnEndsEdit()) submits = true;
            else if (c) _text += c;
        }
        // Before the caret is set, which goes to the end of what remains. The keyboard's own
        // selection then replaces it, if there is one.
        Shorten(_text);
        MoveCaret(Length(), false);
        UpdateCaretFromKeyboard();
        // Characters that were dropped, replaced or cut off must vanish from the keyboard too, or
        // the next frame would find the texts different again.
        if (_text != typed) keyboard->SetText(Text());
        // A Return that submits isn't part of the text: "ab" followed by it stays "ab", and no
        // change is sent.
        if (!submits || _text != before) SendOnValueChanged();
        UpdateLabel();
        if (submits) return WhenDeselected();
    }
    if (keyboard->CurrentStatus() == Status::Done) WhenDeselected();
}

// The keyboard gives a start and a length: 2 and 3 become anchor 2 and focus 5. Both are clamped,
// because its text may still be longer than the one kept here. An unchanged selection returns
// early, so that the blinking doesn't start over in each frame.
void InputField::UpdateCaretFromKeyboard() {
    const auto selection = _keyboard->Selection();
    if (!selection) return;
    const std::int32_t anchor = Clamped(selection->Start), focus = Clamped(selection->Start + selection->Length);
    if (anchor == _caretPosition && focus == _caretSelectPosition) return;
    _caretPosition = anchor;
    _caretSelectPosition = focus;
    _blinkStartTime = World::Current().Clock.UnscaledTime;
    UpdateLabel();
}

}  // namespace platform
