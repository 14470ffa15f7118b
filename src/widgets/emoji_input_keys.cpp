// Keys and the pointer, where the text is edited in the field itself.
#include "core/yielders.hpp"
#include "platform/device/device.hpp"
#include "widgets/emoji_input_field.hpp"

namespace Dorrik::CustomUI {

using platform::Device;
using platform::Key;
using platform::KeyEvent;
using platform::Rect;
using platform::Vec2;

namespace {

// Turns key events and pointer events into caret moves, selections and edits of the field's text.
// WhenTyped feeds a batch of events through KeyPressed, which either edits or reports that the
// edit is over, and then refreshes the label. Presses and drags pass MayDrag first and are mapped
// to a text index by IndexUnder. A drag that leaves the label starts a routine that goes on
// extending the selection; m_UpdateDrag and m_DragPositionOutOfBounds, set by the drag handlers,
// keep it alive.
bool Contains(const Rect& area, Vec2 point) {
    return point.x >= area.x && point.x < area.x + area.width && point.y >= area.y && point.y < area.y + area.height;
}

}  // namespace

void EmojiInputField::WhenTyped(std::span<const KeyEvent> keys) {
    if (!isFocused()) return;
    for (const KeyEvent& key : keys) {
        if (key.What != KeyEvent::Kind::KeyDown) {
            if (key.CommandName == "SelectAll") SelectAll();
        } else if (KeyPressed(key) == EditState::Finish) {
            // The keys after the finishing one in the same batch are dropped.
            DeactivateInputField();
            break;
        }
    }
    UpdateLabel();
}

EmojiInputField::EditState EmojiInputField::KeyPressed(const KeyEvent& e) {
    const bool shift = e.Modifiers & KeyEvent::Shift, ctrl = e.Modifiers & KeyEvent::Control;
    // Shift or Alt rules the shortcuts out, so Ctrl+Alt+V leaves the switch and is treated as a
    // typed character.
    const bool ctrlOnly = ctrl && !shift && !(e.Modifiers & KeyEvent::Alt);
    const auto copy = [this] {
        Device::Current().SetClipboard(m_InputType == InputType::Password ? "" : platform::ToUtf8(GetSelectedString()));
    };
    switch (e.Code) {
        case Key::Backspace: return Backspace(), EditState::Continue;
        case Key::Delete: return ForwardSpace(), EditState::Continue;
        case Key::Home: return MoveTextStart(shift), EditState::Continue;
        case Key::End: return MoveTextEnd(shift), EditState::Continue;
        case Key::Left: return MoveLeft(shift, ctrl), EditState::Continue;
        case Key::Right: return MoveRight(shift, ctrl), EditState::Continue;
        case Key::Up: return MoveUp(shift), EditState::Continue;
        case Key::Down: return MoveDown(shift), EditState::Continue;
        case Key::A:
            if (!ctrlOnly) break;
            SelectAll();
            return EditState::Continue;
        case Key::C:
            if (!ctrlOnly) break;
            copy();
            return EditState::Continue;
        case Key::V:
            if (!ctrlOnly) break;
            Append(platform::ToUtf16(Device::Current().Clipboard()));
            return EditState::Continue;
        case Key::X:
            if (!ctrlOnly) break;
            copy();
            Delete();
            SendOnValueChanged();
            UpdateLabel();
            return EditState::Continue;
        case Key::Return:
        case Key::KeypadEnter:
            // Leaving the switch lets the key's own character go in below as a line break; in the
            // other line types Return ends the edit.
            if (m_LineType == InputLineType::MultiLineNewline) break;
            return EditState::Finish;
        // Set before the return, so the flag already stands when WhenTyped calls
        // DeactivateInputField.
        case Key::Escape: m_WasCanceled = true; return EditState::Finish;
        case Key::Other: break;
    }

    char16_t c = e.Character;
    if (!multiLine() && (c == u'\t' || c == u'\r' || c == u'\n')) return EditState::Continue;
    // Runs after the single-line check, which has to see the carriage return itself. In a text of
    // several lines a typed break is thus stored as a line feed.
    if (c == u'\r' || c == u'\x3') c = u'\n';
    if (IsValidChar(c)) Append(c);
    else if (c == 0) UpdateLabel();  // an input method composes
    return EditState::Continue;
}

// Tab and line feed pass without a look at the font; any other character needs a label whose font
// has it.
bool EmojiInputField::IsValidChar(char16_t c) const {
    if (c == u'\t' || c == u'\n') return true;
    return c != 0 && c != u'\x7f' && m_TextComponent && m_TextComponent->Font() && m_TextComponent->Font()->Has(c);
}

bool EmojiInputField::MayDrag(const platform::PointerEvent& event) const {
    return IsActive() && Interactable() && event.Button == platform::PointerButton::Left && m_TextComponent && !m_Keyboard;
}

std::int32_t EmojiInputField::IndexUnder(const platform::PointerEvent& event) const {
    const Vec2 point = m_TextComponent->Rectangle().FromScreen(event.Position, event.Camera.Get());
    // The label holds just the shown part of the text, so the start of that part is added: unit 3
    // of a label that begins at 10 is 13 in the whole text. Callers check m_TextComponent through
    // MayDrag.
    return GetCharacterIndexFromPosition(point) + m_DrawStart;
}

void EmojiInputField::WhenPressed(const platform::PointerEvent& event) {
    if (!MayDrag(event)) return;
    Selectable::WhenPressed(event);
    if (!InPlaceEditing()) return WhenSelected();  // which opens the keyboard
    if (isFocused()) MoveCaret(IndexUnder(event), false);
    UpdateLabel();
}

void EmojiInputField::WhenDragBegins(const platform::PointerEvent& event) {
    if (MayDrag(event)) m_UpdateDrag = true;
}
void EmojiInputField::WhenDragEnds(const platform::PointerEvent&) { m_UpdateDrag = false; }

void EmojiInputField::WhenDragged(const platform::PointerEvent& event) {
    if (!MayDrag(event)) return;
    const platform::UiRectangle& label = m_TextComponent->Rectangle();
    // True extends the selection from where it began, while a plain press passes false.
    MoveCaret(IndexUnder(event), true);
    MarkGeometryAsDirty();
    m_DragPositionOutOfBounds = !Contains(label.Area(), label.FromScreen(event.Position, event.Camera.Get()));
    // A running routine is left to go on, so repeated drag events don't add a second one that
    // would double the scrolling.
    if (m_DragPositionOutOfBounds && (!m_DragRoutine || !m_DragRoutine->IsRunning()))
        m_DragRoutine = platform::StartRoutine(*this, MouseDragOutsideRect(event));
}

// The event is taken by value because the routine outlives the call that starts it. Its camera is
// used throughout, but the pointer's position is read anew at each step.
platform::Routine EmojiInputField::MouseDragOutsideRect(platform::PointerEvent event) {
    while (m_UpdateDrag && m_DragPositionOutOfBounds && m_TextComponent) {
        const platform::UiRectangle& label = m_TextComponent->Rectangle();
        const Vec2 point = label.FromScreen(platform::Ui::Current().PointerPosition, event.Camera.Get());
        const Rect area = label.Area();
        // With several lines just the height matters, otherwise just the width: a pointer beside a
        // multi-line label moves nothing, though the loop keeps waiting.
        if (multiLine()) {
            if (point.y > area.y + area.height) MoveUp(true);
            else if (point.y < area.y) MoveDown(true);
        } else {
            if (point.x < area.x) MoveLeft(true, false);
            else if (point.x > area.x + area.width) MoveRight(true, false);
        }
        UpdateLabel();
        // The speed constants serve as the wait between steps, so a larger one scrolls more
        // slowly.
        co_yield Yielders::GetWaitForSecondsRealtime(multiLine() ? kVScrollSpeed : kHScrollSpeed);
    }
}

}  // namespace Dorrik::CustomUI
