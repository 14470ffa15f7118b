// How an edit begins and ends, and how the field follows an on-screen keyboard meanwhile.
#include <utility>

#include "platform/scene/world.hpp"
#include "widgets/emoji_input_field.hpp"

namespace Dorrik::CustomUI {

using platform::Ui;

// Runs an edit from beginning to end. Selection, a click or a submit only sets a flag;
// EachFrameLate sees it, and ActivateInputFieldInternal then selects the field, opens the
// on-screen keyboard if there is one and keeps the text for a cancelled edit. Meanwhile
// FollowKeyboard copies the keyboard's text and selection into the field. DeactivateInputField
// ends the edit, restores a cancelled text and tells the listeners. m_AllowInput marks a running
// edit, and m_Keyboard is the keyboard it uses.
void EmojiInputField::WhenEnabled() {
    Selectable::WhenEnabled();
    m_DrawStart = 0;
    m_DrawEnd = Length();
    UpdateCaretMaterial();
    Listen(m_TextComponent.Get());
    UpdateLabel();
}

void EmojiInputField::WhenDisabled() {
    if (m_BlinkRoutine) std::exchange(m_BlinkRoutine, nullptr)->Stop();
    if (m_DragRoutine) std::exchange(m_DragRoutine, nullptr)->Stop();
    m_UpdateDrag = false;
    // Ends a running edit while the field still listens to its label, and before the caret's mesh
    // is dropped.
    DeactivateInputField();
    StopListening();
    if (caretRect)
        if (auto* const renderer = caretRect->Owner().Get<platform::CanvasRenderer>()) renderer->Clear();
    m_Mesh = nullptr;
    Selectable::WhenDisabled();
}

void EmojiInputField::WhenSelected() {
    Selectable::WhenSelected();
    ActivateInputField();
}

void EmojiInputField::WhenDeselected() {
    DeactivateInputField();
    Selectable::WhenDeselected();
}

void EmojiInputField::WhenClicked(const platform::PointerEvent& event) {
    if (event.Button == platform::PointerButton::Left) ActivateInputField();
}

void EmojiInputField::WhenSubmitted() {
    if (IsActive() && Interactable() && !isFocused()) m_ShouldActivateNextUpdate = true;
}

void EmojiInputField::ShowState(State state, bool atOnce) {
    // After the first Pressed every state shows as Highlighted, so the field keeps that look
    // during the edit, until DeactivateInputField clears the flag.
    if (m_HasDoneFocusTransition) state = State::Highlighted;
    else if (state == State::Pressed) m_HasDoneFocusTransition = true;
    Selectable::ShowState(state, atOnce);
}

void EmojiInputField::ActivateInputField() {
    if (!m_TextComponent || !m_TextComponent->Font() || !IsActive() || !Interactable()) return;
    if (isFocused() && m_Keyboard && !m_Keyboard->IsActive()) {
        m_Keyboard->SetActive(true);
        m_Keyboard->SetText(text());
        return;
    }
    m_ShouldActivateNextUpdate = true;
}

void EmojiInputField::ActivateInputFieldInternal() {
    Ui& ui = Ui::Current();
    ui.Select(&Owner());
    caretPositionBeforeDeactive = caretSelectionPositionBeforeDeactive = 0;  // the caret is here again
    if (platform::ScreenKeyboard::IsSupported()) {
        platform::ScreenKeyboardRequest request;
        request.Text = text();
        // The enumerator's number goes out as it is, so the order of InputKeyboard must agree with
        // the numbers the platform takes.
        request.Kind = static_cast<std::int32_t>(m_KeyboardType);
        request.Autocorrects = m_InputType == InputType::AutoCorrect;
        request.MultiLine = multiLine();
        request.HidesLetters = m_InputType == InputType::Password;
        request.HidesInputLine = shouldHideMobileInput();
        m_Keyboard = platform::ScreenKeyboard::Open(request);
        MoveTextEnd(false);
    } else {
        ui.SetCompositionMode(platform::Composition::Mode::On);
        SelectAll();
    }
    m_AllowInput = true;
    m_OriginalText = m_Text;
    m_WasCanceled = false;
    SetCaretVisible();
    UpdateLabel();
}

void EmojiInputField::DeactivateInputField() {
    if (!isFocused()) return;
    m_HasDoneFocusTransition = false;
    // Cleared before any listener runs: one that disables the field comes back to this method and
    // must find the edit over.
    m_AllowInput = false;
    if (m_Placeholder) m_Placeholder->SetEnabled(m_Text.empty());
    if (m_TextComponent && Interactable()) {
        // Before the positions are saved, since Assign moves the caret, and while the keyboard is
        // still held, so that it gets the old text too.
        if (m_WasCanceled) Assign(m_OriginalText);
        if (m_Keyboard) std::exchange(m_Keyboard, nullptr)->SetActive(false);
        caretPositionBeforeDeactive = std::exchange(m_CaretPosition, 0);
        caretSelectionPositionBeforeDeactive = std::exchange(m_CaretSelectPosition, 0);
        SendOnEndEdit();
        Ui::Current().SetCompositionMode(platform::Composition::Mode::Automatic);
    }
    MarkGeometryAsDirty();
}

void EmojiInputField::EachFrameLate() {
    if (m_ShouldActivateNextUpdate) {
        const bool begins = !isFocused();
        if (begins) ActivateInputFieldInternal();
        m_ShouldActivateNextUpdate = false;  // selecting the field has set it again
        if (begins) return;
    }
    if (InPlaceEditing() || !isFocused()) return;
    AssignPositioningIfNeeded();
    if (m_Keyboard) FollowKeyboard();
    else WhenDeselected();
}

void EmojiInputField::FollowKeyboard() {
    using Status = platform::ScreenKeyboard::Status;
    const auto keyboard = m_Keyboard;  // listeners may end the edit
    if (keyboard->CurrentStatus() == Status::Done) {
        if (!m_ReadOnly) SetText(keyboard->Text());
        return WhenDeselected();
    }
    const std::u16string typed = platform::ToUtf16(keyboard->Text());
    if (typed == m_Text) {
        UpdateCaretFromKeyboard();
    } else if (m_ReadOnly) {
        keyboard->SetText(text());
    } else {
        // The text is built anew, so that each character is judged against those that passed
        // before it.
        const std::u16string before = std::exchange(m_Text, InputText());
        bool submits = false;
        for (char16_t c : typed) {
            if (c == u'\r' || c == u'\x3') c = u'\n';
            c = Validated(c, Length());
            // A newline that passes submits and isn't kept, but the loop goes on: "hi\nyo" leaves
            // "hiyo" and submits.
            if (c == u'\n' && m_LineType == InputLineType::MultiLineSubmit) submits = true;
            else if (c) m_Text += c;
        }
        // Cut after validation, unlike in Assign: with 3 and letters only, "a1b2c" gives "abc".
        if (m_CharacterLimit > 0 && Length() > m_CharacterLimit) m_Text.resize(static_cast<std::size_t>(m_CharacterLimit));
        MoveCaret(Length(), false);
        UpdateCaretFromKeyboard();
        // Otherwise a refused character would stay in the keyboard and the texts would differ
        // again in the next frame.
        if (m_Text != typed) keyboard->SetText(text());
        // Submitting "hi" unchanged sends no change, only the end of the edit.
        if (!submits || m_Text != before) SendOnValueChanged();
        UpdateLabel();
        if (submits) return WhenDeselected();
    }
    if (keyboard->CurrentStatus() == Status::Done) WhenDeselected();
}

void EmojiInputField::UpdateCaretFromKeyboard() {
    const auto selection = m_Keyboard->Selection();
    if (!selection) return;
    // Start 2 and length 3 give anchor 2 and focus 5. Clamped, since the keyboard may still count
    // characters the field has refused.
    const std::int32_t anchor = Clamped(selection->Start), focus = Clamped(selection->Start + selection->Length);
    if (anchor == m_CaretPosition && focus == m_CaretSelectPosition) return;
    m_CaretPosition = anchor;
    m_CaretSelectPosition = focus;
    m_BlinkStartTime = platform::World::Current().Clock.UnscaledTime;
    UpdateLabel();
}

}  // namespace Dorrik::CustomUI
