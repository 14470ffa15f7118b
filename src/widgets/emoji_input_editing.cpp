// The caret, and what typing changes.
#include <algorithm>

#include "platform/basics/flag_scope.hpp"
#include "widgets/emoji_input_field.hpp"
#include "widgets/emoji_setting.hpp"

namespace Dorrik::CustomUI {

using platform::FlagScope;

// Length() itself is allowed: it is the place after the last unit.
std::int32_t EmojiInputField::Clamped(std::int32_t position) const { return std::clamp(position, 0, Length()); }

// The place behind the text that the input method is still composing: a caret at 4 with 3 units in
// composition gives 7. Drawing and moving use this, while edits of m_Text use the plain members.
std::int32_t EmojiInputField::caretPositionInternal() const {
    return m_CaretPosition + static_cast<std::int32_t>(compositionString().size());
}
std::int32_t EmojiInputField::caretSelectPositionInternal() const {
    return m_CaretSelectPosition + static_cast<std::int32_t>(compositionString().size());
}

void EmojiInputField::SetCaretPosition(std::int32_t value) {
    SetSelectionAnchorPosition(value);
    SetSelectionFocusPosition(value);
}
// Ignored during a composition, like its counterpart below, so that the place it belongs to
// doesn't shift.
void EmojiInputField::SetSelectionAnchorPosition(std::int32_t value) {
    if (compositionString().empty()) m_CaretPosition = Clamped(value);
}
void EmojiInputField::SetSelectionFocusPosition(std::int32_t value) {
    if (compositionString().empty()) m_CaretSelectPosition = Clamped(value);
}

// m_CaretSelectPosition is the end that moves and m_CaretPosition the anchor; with shift the
// anchor stays and a selection opens between them. Callers may pass a position out of range, as
// MoveLeft does with -1 at the beginning, since it is clamped here.
void EmojiInputField::MoveCaret(std::int32_t position, bool shift) {
    m_CaretSelectPosition = Clamped(position);
    if (!shift) m_CaretPosition = m_CaretSelectPosition;
}

void EmojiInputField::SelectAll() {
    m_CaretPosition = Length();
    m_CaretSelectPosition = 0;
}

void EmojiInputField::MoveTextStart(bool shift) {
    MoveCaret(0, shift);
    UpdateLabel();
}

void EmojiInputField::MoveTextEnd(bool shift) {
    MoveCaret(Length(), shift);
    UpdateLabel();
}

// Starts one past the caret and returns the place after the separator found. With a blank as
// separator, "ab cd" and a caret at 0 give 3, the place before the c.
std::int32_t EmojiInputField::FindtNextWordBegin() const {
    const std::int32_t from = caretSelectPositionInternal() + 1;
    if (from >= Length()) return Length();
    const std::size_t separator = m_Text.find_first_of(kSeparators, static_cast<std::size_t>(from));
    return separator == m_Text.npos ? Length() : static_cast<std::int32_t>(separator) + 1;
}

// Starts two before the caret, to step over a separator directly in front of it. In "ab cd" a
// caret at 5 goes to 3, and from 3 the search starts at 1, finds none and gives 0.
std::int32_t EmojiInputField::FindtPrevWordBegin() const {
    const std::int32_t from = caretSelectPositionInternal() - 2;
    if (from < 0) return 0;
    const std::size_t separator = m_Text.find_last_of(kSeparators, static_cast<std::size_t>(from));
    return separator == m_Text.npos ? 0 : static_cast<std::int32_t>(separator) + 1;
}

void EmojiInputField::MoveLeft(bool shift, bool ctrl) {
    // Without shift, a selection collapses to its left edge, and the caret goes no further.
    if (hasSelection() && !shift) return MoveCaret(std::min(caretPositionInternal(), caretSelectPositionInternal()), false);
    MoveCaret(ctrl ? FindtPrevWordBegin() : caretSelectPositionInternal() - 1, shift);
}

void EmojiInputField::MoveRight(bool shift, bool ctrl) {
    if (hasSelection() && !shift) return MoveCaret(std::max(caretPositionInternal(), caretSelectPositionInternal()), false);
    MoveCaret(ctrl ? FindtNextWordBegin() : caretSelectPositionInternal() + 1, shift);
}

// Unlike MoveLeft, this goes on after collapsing the selection: the move up starts from its left
// edge. A field of a single line has no line above, so the caret goes to the beginning.
void EmojiInputField::MoveUp(bool shift, bool goToFirstChar) {
    if (hasSelection() && !shift) MoveCaret(std::min(caretPositionInternal(), caretSelectPositionInternal()), false);
    MoveCaret(multiLine() ? LineUpCharacterPosition(caretSelectPositionInternal(), goToFirstChar) : 0, shift);
}

void EmojiInputField::MoveDown(bool shift, bool goToLastChar) {
    if (hasSelection() && !shift) MoveCaret(std::max(caretPositionInternal(), caretSelectPositionInternal()), false);
    MoveCaret(multiLine() ? LineDownCharacterPosition(caretSelectPositionInternal(), goToLastChar) : Length(), shift);
}

// The anchor may lie behind the moving end, as after SelectAll, so the two are put in order first.
std::u16string EmojiInputField::GetSelectedString() const {
    const auto [begin, end] = std::minmax({m_CaretPosition, m_CaretSelectPosition});
    return m_Text.substr(static_cast<std::size_t>(begin), static_cast<std::size_t>(end - begin));
}

// Removes begin up to, but not including, end; both must lie within the text, in that order. The
// new text goes through Assign together with begin, where the caret belongs afterwards.
void EmojiInputField::Cut(std::int32_t begin, std::int32_t end) {
    std::u16string rest = m_Text;
    rest.erase(static_cast<std::size_t>(begin), static_cast<std::size_t>(end - begin));
    Assign(std::move(rest), begin);
}

// Neither sends the change nor updates the label; Backspace, ForwardSpace and Insert do that after
// calling it.
void EmojiInputField::Delete() {
    if (m_ReadOnly || !hasSelection()) return;
    Cut(std::min(m_CaretPosition, m_CaretSelectPosition), std::max(m_CaretPosition, m_CaretSelectPosition));
}

void EmojiInputField::Backspace() {
    if (m_ReadOnly || (!hasSelection() && m_CaretPosition < 1)) return;
    if (hasSelection()) Delete();
    else Cut(m_CaretPosition - 1, m_CaretPosition);
    SendOnValueChanged();
    UpdateLabel();
}

void EmojiInputField::ForwardSpace() {
    if (m_ReadOnly || (!hasSelection() && m_CaretPosition >= Length())) return;
    if (hasSelection()) Delete();
    else Cut(m_CaretPosition, m_CaretPosition + 1);
    SendOnValueChanged();
    UpdateLabel();
}

void EmojiInputField::Insert(char16_t c) {
    if (m_ReadOnly) return;
    // The selection goes before the limit is checked, so that a full field can be typed over: with
    // a limit of 5 and 2 of 5 units selected, 3 remain and the new one fits.
    Delete();
    if (m_CharacterLimit > 0 && Length() >= m_CharacterLimit) return;
    m_Text.insert(static_cast<std::size_t>(m_CaretPosition), 1, c);
    MoveCaret(m_CaretPosition + 1, false);
    SendOnValueChanged();
    UpdateLabel();
}

// Where there is a screen keyboard, typed input is turned away here; emoji still pass, because
// InsertEmoji sets the flag.
bool EmojiInputField::InPlaceEditing() const { return _emojiInserting || !platform::ScreenKeyboard::IsSupported(); }

// A handler set from outside replaces the built-in check instead of adding to it. A result of 0
// drops the character.
char16_t EmojiInputField::Validated(char16_t c, std::int32_t position) {
    return m_OnValidateInput ? m_OnValidateInput(m_Text, position, c) : Validate(m_Text, position, c);
}

void EmojiInputField::Append(std::u16string_view input) {
    if (m_ReadOnly || !InPlaceEditing()) return;
    {
        // The flag covers only the loop; the block ends before the label is updated for the whole
        // input.
        const FlagScope appending(_appending);
        for (const char16_t c : input)
            if (c >= u' ' || c == u'\t' || c == u'\r' || c == u'\n') Append(c);
    }
    UpdateLabel();
}

void EmojiInputField::Append(char16_t input) {
    // Units are taken one at a time, so characters that need a surrogate pair are dropped whole
    // rather than split.
    const bool isSurrogate = input >= 0xD800 && input <= 0xDFFF;
    if (isSurrogate || m_ReadOnly || Length() >= k_MaxTextLength || !InPlaceEditing()) return;
    // Checked for the left edge of the selection, since that is where the character lands once
    // Insert has deleted it.
    if (const char16_t valid = Validated(input, std::min(m_CaretPosition, m_CaretSelectPosition))) Insert(valid);
}

void EmojiInputField::InsertEmoji(std::int32_t emojiIndex, bool isAniEmoji) {
    const std::u16string tag = platform::ToUtf16(EmojiSetting::GetEmojiText(emojiIndex, isAniEmoji));
    const std::int32_t limit = m_CharacterLimit > 0 ? std::min(m_CharacterLimit, k_MaxTextLength) : k_MaxTextLength;
    // Checked for the whole tag, because Append would otherwise stop in the middle of it: with 17
    // units, a limit of 20 and a tag of 4, nothing is inserted.
    if (m_ReadOnly || Length() + static_cast<std::int32_t>(tag.size()) > limit) return;
    const FlagScope inserting(_emojiInserting);
    // The places kept from before the field lost its activity are used once and set back to 0,
    // which stands for none, so that a second emoji follows the first. They are clamped, as the
    // text may be shorter by now.
    if (caretPositionBeforeDeactive > 0) m_CaretPosition = Clamped(std::exchange(caretPositionBeforeDeactive, 0));
    if (caretSelectionPositionBeforeDeactive > 0)
        m_CaretSelectPosition = Clamped(std::exchange(caretSelectionPositionBeforeDeactive, 0));
    Append(tag);
    if (m_Keyboard) m_Keyboard->SetText(text());  // or its old text would wipe out the emoji
}

}  // namespace Dorrik::CustomUI
