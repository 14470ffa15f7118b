// Keys and the pointer, where the text is edited in the field itself.
#include "platform/basics/flag_scope.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/hits.hpp"
#include "platform/ui/input_field.hpp"

namespace platform {

// Goes through all keys with _appending set and refreshes the label once after the last. Commands
// other than "SelectAll" have no effect.
void InputField::WhenTyped(std::span<const KeyEvent> keys) {
    if (!isFocused()) return;
    {
        const FlagScope appending(_appending);
        for (const KeyEvent& key : keys) {
            if (key.What != KeyEvent::Kind::KeyDown) {
                if (key.CommandName == "SelectAll") SelectAll();
            } else if (KeyPressed(key) == EditState::Finish) {
                // Keys that follow the one that ended the edit are dropped.
                DeactivateInputField();
                break;
            }
        }
    }
    UpdateLabel();
}

// Keys that edit or move return from the switch. Those that break go on to have their character
// typed: A without ctrl is a letter, and Return gives a line break where it doesn't end the edit.
InputField::EditState InputField::KeyPressed(const KeyEvent& e) {
    const bool shift = e.Modifiers & KeyEvent::Shift, ctrl = e.Modifiers & KeyEvent::Control;
    // With alt it is no shortcut: Windows reports AltGr as ctrl and alt together, and that types
    // characters.
    const bool ctrlOnly = ctrl && !shift && !(e.Modifiers & KeyEvent::Alt);
    // A masked field puts an empty text on the clipboard, so that the hidden letters don't show up
    // elsewhere.
    const auto copy = [this] { Device::Current().SetClipboard(Mask() ? "" : ToUtf8(GetSelectedString())); };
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
            Append(ToUtf16(Device::Current().Clipboard()));
            return EditState::Continue;
        case Key::X:
            if (!ctrlOnly) break;
            // The copy comes first, as the selection is gone after Delete.
            copy();
            Delete();
            WhenDeleted();
            return EditState::Continue;
        case Key::Return:
        case Key::KeypadEnter:
            if (!ReturnEndsEdit()) break;
            return EditState::Finish;
        // Only marks the edit as canceled. DeactivateInputField, which WhenTyped calls on Finish,
        // puts the old text back.
        case Key::Escape: _wasCanceled = true; return EditState::Finish;
        case Key::Other: break;
    }

    char16_t c = e.Character;
    if (!multiLine() && (c == u'\t' || c == u'\r' || c == u'\n')) return EditState::Continue;
    // Before the check below, which lets a line feed pass without asking the font, while a
    // carriage return would depend on it.
    if (c == u'\r' || c == u'\x3') c = u'\n';
    if (IsValidChar(c)) Append(c);
    else if (c == 0) UpdateLabel();  // an input method composes
    return EditState::Continue;
}

// Tabs and line feeds need no glyph. Anything else must be in the label's font, so without a label
// or a font no letter is accepted.
bool InputField::IsValidChar(char16_t c) const {
    if (c == u'\t' || c == u'\n') return true;
    return c != 0 && c != u'\x7f' && _textComponent && _textComponent->Font() && _textComponent->Font()->Has(c);
}

// Also makes sure that there is a label, which IndexUnder uses without a check. While a screen
// keyboard is open, that one decides about the caret, so the pointer has no say.
bool InputField::MayDrag(const PointerEvent& event) const {
    return IsActive() && Interactable() && event.Button == PointerButton::Left && _textComponent && !_keyboard;
}

// The label holds only the shown part of the text, so its index counts from _drawStart: index 2 in
// a label that starts at 10 is unit 12.
std::int32_t InputField::IndexUnder(const PointerEvent& event) const {
    const Vec2 point = _textComponent->Rectangle().FromScreen(event.Position, event.Camera.Get());
    return GetCharacterIndexFromPosition(point) + _drawStart;
}

void InputField::WhenPressed(const PointerEvent& event) {
    if (!MayDrag(event)) return;
    Selectable::WhenPressed(event);
    if (!InPlaceEditing()) return WhenSelected();  // which opens the keyboard
    // A press sets the caret only in an edit that is already on. When one begins later,
    // ActivateInputFieldInternal places the caret itself.
    if (isFocused()) MoveCaret(IndexUnder(event), false);
    UpdateLabel();
}

// The event is kept because MouseDragOutsideRect needs a position in frames in which the pointer
// doesn't move.
void InputField::WhenDragBegins(const PointerEvent& event) {
    if (!MayDrag(event)) return;
    _updateDrag = true;
    _dragged = event;
}
void InputField::WhenDragEnds(const PointerEvent&) { _updateDrag = false; }

void InputField::WhenDragged(const PointerEvent& event) {
    if (!MayDrag(event)) return;
    // As with shift held: the anchor stays where the press put it, and the focus follows the
    // pointer.
    MoveCaret(IndexUnder(event), true);
    MarkGeometryAsDirty();
    _dragged = event;
}

// Goes on selecting while the finger rests outside of the label.
void InputField::MouseDragOutsideRect() {
    const double now = World::Current().Clock.UnscaledTime;
    // Until _scrollsNext nothing happens, so the pace doesn't depend on the frame rate. Unscaled
    // time keeps it going while the game's own time is slowed or stopped.
    if (!_updateDrag || now < _scrollsNext || !_textComponent) return;
    const UiRectangle& label = _textComponent->Rectangle();
    const Vec2 point = label.FromScreen(_dragged.Position, _dragged.Camera.Get());
    const Rect area = label.Area();
    // Inside of the label, WhenDragged alone moves the focus.
    if (Contains(area, point)) return;
    if (multiLine()) {
        // Here y grows upwards, so a pointer past the upper edge selects towards the first line.
        // The refresh below then scrolls the focus into view.
        if (point.y > area.y + area.height) MoveUp(true);
        else if (point.y < area.y) MoveDown(true);
    } else {
        if (point.x < area.x) MoveLeft(true, false);
        else if (point.x > area.x + area.width) MoveRight(true, false);
    }
    UpdateLabel();
    // The two constants are the time between steps: a larger one scrolls more slowly.
    _scrollsNext = now + (multiLine() ? kVScrollSpeed : kHScrollSpeed);
}

}  // namespace platform
