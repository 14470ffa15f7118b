// The caret, and what typing changes.
#include <algorithm>

#include "platform/basics/flag_scope.hpp"
#include "platform/ui/input_field.hpp"

namespace platform {

namespace {

// Of a letter that takes two units.
bool IsFirstHalf(char16_t c) { return c >= 0xD800 && c < 0xDC00; }
// The upper and lower bounds of the two tests meet at 0xDC00, so a unit is never both halves.
bool IsSecondHalf(char16_t c) { return c >= 0xDC00 && c < 0xE000; }

}  // namespace

// True only when the position stands strictly inside the text and cuts a pair. The range is
// checked before the units are read, so 0, Length() and positions outside of the text are harmless
// and give false.
bool InputField::SplitsLetter(std::int32_t position) const {
    const auto at = static_cast<std::size_t>(position);
    return position > 0 && position < Length() && IsFirstHalf(_text[at - 1]) && IsSecondHalf(_text[at]);
}

// Forces a position into 0..Length() and, where it would cut a letter of two units, moves it on to
// the end of that letter. With a pair in units 3 and 4, position 4 becomes 5. MoveRight and
// ForwardSpace rely on this: they add 1 and still get past the whole letter.
std::int32_t InputField::Clamped(std::int32_t position) const {
    position = std::clamp(position, 0, Length());
    return SplitsLetter(position) ? position + 1 : position;
}

// The start of the letter before a position: with a pair in units 3 and 4, Before(5) finds 4
// inside the pair and gives 3. For 0 it gives -1, so callers clamp the result or check for the
// start first.
std::int32_t InputField::Before(std::int32_t position) const { return SplitsLetter(position - 1) ? position - 2 : position - 1; }

// The caret in the text as LayOut shows it, where the composition is put in at _caretPosition; the
// caret thus stands behind what is being composed.
std::int32_t InputField::caretPositionInternal() const {
    return _caretPosition + static_cast<std::int32_t>(compositionString().size());
}
std::int32_t InputField::caretSelectPositionInternal() const {
    return _caretSelectPosition + static_cast<std::int32_t>(compositionString().size());
}

void InputField::SetCaretPosition(std::int32_t value) {
    SetSelectionAnchorPosition(value);
    SetSelectionFocusPosition(value);
}
// Ignored while an input method composes, since LayOut puts the composition in at _caretPosition
// and would otherwise show it elsewhere.
void InputField::SetSelectionAnchorPosition(std::int32_t value) {
    if (compositionString().empty()) _caretPosition = Clamped(value);
}
void InputField::SetSelectionFocusPosition(std::int32_t value) {
    if (compositionString().empty()) _caretSelectPosition = Clamped(value);
}

// The focus moves in any case, the anchor only without shift, which is how a selection grows from
// where it began. The label isn't refreshed here; that is left to the callers.
void InputField::MoveCaret(std::int32_t position, bool shift) {
    _caretSelectPosition = Clamped(position);
    if (!shift) _caretPosition = _caretSelectPosition;
}

// The focus goes to the start rather than the end because ForceLabelUpdate keeps the focus in
// view: a text too long for the label then shows its beginning.
void InputField::SelectAll() {
    _caretPosition = Length();
    _caretSelectPosition = 0;
}

void InputField::MoveTextStart(bool shift) {
    MoveCaret(0, shift);
    UpdateLabel();
}

void InputField::MoveTextEnd(bool shift) {
    MoveCaret(Length(), shift);
    UpdateLabel();
}

// Looks from one unit past the focus and stops behind the separator it finds. In "ab cd", with the
// blank as separator, it goes from 0 to 3, and from there to Length().
std::int32_t InputField::FindtNextWordBegin() const {
    const std::int32_t from = caretSelectPositionInternal() + 1;
    if (from >= Length()) return Length();
    const std::size_t separator = _text.find_first_of(kSeparators, static_cast<std::size_t>(from));
    return separator == _text.npos ? Length() : static_cast<std::int32_t>(separator) + 1;
}

// Starts two units back, as the unit right before the focus may be the separator at which the last
// jump ended: in "ab cd" it goes from 3 to 0. The check for a negative start is needed because the
// cast would turn it into a huge index.
std::int32_t InputField::FindtPrevWordBegin() const {
    const std::int32_t from = caretSelectPositionInternal() - 2;
    if (from < 0) return 0;
    const std::size_t separator = _text.find_last_of(kSeparators, static_cast<std::size_t>(from));
    return separator == _text.npos ? 0 : static_cast<std::int32_t>(separator) + 1;
}

// Without shift, a selection closes at its left end and the move is over, with ctrl or not: a
// selection from 2 to 5 leaves the caret at 2, not at 1.
void InputField::MoveLeft(bool shift, bool ctrl) {
    if (hasSelection() && !shift) return MoveCaret(std::min(caretPositionInternal(), caretSelectPositionInternal()), false);
    MoveCaret(ctrl ? FindtPrevWordBegin() : Before(caretSelectPositionInternal()), shift);
}

void InputField::MoveRight(bool shift, bool ctrl) {
    if (hasSelection() && !shift) return MoveCaret(std::max(caretPositionInternal(), caretSelectPositionInternal()), false);
    MoveCaret(ctrl ? FindtNextWordBegin() : caretSelectPositionInternal() + 1, shift);
}

// Unlike in MoveLeft, closing the selection doesn't end the move: the line step then starts from
// its left end. A single line has no line above, so the caret goes to 0.
void InputField::MoveUp(bool shift, bool goToFirstChar) {
    if (hasSelection() && !shift) MoveCaret(std::min(caretPositionInternal(), caretSelectPositionInternal()), false);
    MoveCaret(multiLine() ? LineUpCharacterPosition(caretSelectPositionInternal(), goToFirstChar) : 0, shift);
}

void InputField::MoveDown(bool shift, bool goToLastChar) {
    if (hasSelection() && !shift) MoveCaret(std::max(caretPositionInternal(), caretSelectPositionInternal()), false);
    MoveCaret(multiLine() ? LineDownCharacterPosition(caretSelectPositionInternal(), goToLastChar) : Length(), shift);
}

std::u16string InputField::GetSelectedString() const {
    // Either end may be the anchor. The braces choose the overload of std::minmax that returns
    // values instead of references.
    const auto [begin, end] = std::minmax({_caretPosition, _caretSelectPosition});
    return _text.substr(static_cast<std::size_t>(begin), static_cast<std::size_t>(end - begin));
}

// Needs 0 <= begin <= end: erase throws for a begin past the end of the text, and a negative
// length would turn into a huge one.
void InputField::Cut(std::int32_t begin, std::int32_t end) {
    std::u16string rest = _text;
    rest.erase(static_cast<std::size_t>(begin), static_cast<std::size_t>(end - begin));
    Assign(std::move(rest), begin);
}

void InputField::Delete() {
    if (_readOnly || !hasSelection()) return;
    Cut(std::min(_caretPosition, _caretSelectPosition), std::max(_caretPosition, _caretSelectPosition));
}

void InputField::Backspace() {
    if (_readOnly || (!hasSelection() && _caretPosition < 1)) return;
    if (hasSelection()) Delete();
    else Cut(Before(_caretPosition), _caretPosition);
    WhenDeleted();
}

void InputField::ForwardSpace() {
    if (_readOnly || (!hasSelection() && _caretPosition >= Length())) return;
    // At a pair in units 3 and 4, + 1 lands inside it and Clamped gives 5, so both halves go
    // together.
    if (hasSelection()) Delete();
    else Cut(_caretPosition, Clamped(_caretPosition + 1));
    WhenDeleted();
}

// The selection goes first, so that it doesn't count against the limit: with a limit of 10 and ten
// units, 3 of them selected, two more still fit. A letter of two units goes in whole or not at
// all. A limit of 0 means none.
void InputField::Insert(std::u16string_view letter) {
    if (_readOnly) return;
    Delete();
    const auto size = static_cast<std::int32_t>(letter.size());
    if (_characterLimit > 0 && Length() + size > _characterLimit) return;
    _text.insert(static_cast<std::size_t>(_caretPosition), letter);
    // Only after the insertion, since MoveCaret clamps to the present length.
    MoveCaret(_caretPosition + size, false);
    SendOnValueChanged();
    UpdateLabel();
}

// A result of 0 tells the callers to drop the character, as happens to tabs and line breaks in a
// single line.
char16_t InputField::Validated(char16_t c, std::int32_t) {
    const bool breaksLine = c == u'\t' || c == u'\r' || c == u'\n';
    return breaksLine && !multiLine() ? u'\0' : c;
}

// The outermost call sets _appending, calls itself for the work and refreshes the label once after
// the flag's scope has ended. Under WhenTyped the flag is set already, so a paste goes straight to
// the loop and the refresh is left to WhenTyped.
void InputField::Append(std::u16string_view input) {
    if (_readOnly || !InPlaceEditing()) return;
    if (!_appending) {
        {
            const FlagScope appending(_appending);
            Append(input);
        }
        return UpdateLabel();
    }
    for (std::size_t i = 0; i < input.size(); ++i) {
        const char16_t c = input[i];
        // A whole pair goes in with one Insert, so the text never holds half of it in between. A
        // half without its partner goes on to the other Append, which drops it.
        if (IsFirstHalf(c) && i + 1 < input.size() && IsSecondHalf(input[i + 1])) {
            if (Length() < k_MaxTextLength) Insert(input.substr(i, 2));
            ++i;
        } else if (c >= u' ' || c == u'\t' || c == u'\r' || c == u'\n') {
            Append(c);
        }
    }
}

void InputField::Append(char16_t input) {
    if (IsFirstHalf(input) || IsSecondHalf(input) || _readOnly || Length() >= k_MaxTextLength || !InPlaceEditing()) return;
    if (const char16_t valid = Validated(input, std::min(_caretPosition, _caretSelectPosition))) Insert({&valid, 1});
}

}  // namespace platform
