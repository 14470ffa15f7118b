// The part of the text that the label shows, and which character stands where in it.
#include <algorithm>

#include "platform/basics/flag_scope.hpp"
#include "platform/ui/input_field.hpp"

namespace platform {

namespace {

// -1 for a layout without lines, which callers use to tell that a line doesn't exist.
std::int32_t LastLine(const TextLayout& layout) { return static_cast<std::int32_t>(layout.Lines().size()) - 1; }
const TextLine& LineAt(const TextLayout& layout, std::int32_t line) { return layout.Lines()[static_cast<std::size_t>(line)]; }
const TextCursor& CursorAt(const TextLayout& layout, std::int32_t unit) {
    return layout.Cursors()[static_cast<std::size_t>(unit)];
}

// Positions grow upwards, so the bottom is the smaller value. Below the last line no gap is
// needed, hence its leading is given back: a top of 0, a height of 20 and a leading of 4 give -16
// there, but -20 for a line with others below.
float BottomOf(const TextLayout& layout, std::int32_t line) {
    const TextLine& at = LineAt(layout, line);
    return at.Top - at.Height + (line == LastLine(layout) ? at.Leading : 0);
}

// The first unit of the range that stands at least that far right, or else the one at its end.
std::int32_t FirstAtRight(const TextLayout& layout, std::int32_t begin, std::int32_t end, float x) {
    while (begin < end && CursorAt(layout, begin).Position.x < x) ++begin;
    return begin;
}

}  // namespace

// Lays out the whole text with the composition at the caret, not just the part that is shown, and
// returns it. _caretPosition must lie within the text, or insert throws. The mask comes last so
// that it hides the composition too; it replaces unit by unit, so positions stay valid.
std::u16string InputField::LayOut() {
    std::u16string shown = _text;
    shown.insert(static_cast<std::size_t>(_caretPosition), compositionString());
    if (const char16_t mask = Mask()) shown.assign(shown.size(), mask);
    if (_textComponent) {
        TextSettings settings = _textComponent->Settings(_textComponent->Rectangle().Size());
        // Lines below the rectangle must be laid out as well, since FitLines chooses among them.
        settings.Vertical = VerticalOverflow::Overflow;
        _inputTextCache.Update(shown, settings);
    }
    return shown;
}

// Lays out the whole text, picks the range around the focus that fits, and gives only that part to
// the label. The flag keeps a call that comes in meanwhile from starting over.
void InputField::ForceLabelUpdate() {
    Label* const label = _textComponent.Get();
    if (!label || !label->Font() || _preventFontCallback) return;
    const FlagScope refreshing(_preventFontCallback);

    std::u16string shown = LayOut();
    if (Placeholder) Placeholder->SetEnabled(shown.empty());
    // Outside of an edit the range is reset, so the text shows from its start again.
    if (!isFocused()) {
        _drawStart = 0;
        _drawEnd = Length();
    }
    if (!shown.empty()) {
        SetDrawRangeToContainCaretPosition(caretSelectPositionInternal());
        const auto start = static_cast<std::size_t>(_drawStart), end = static_cast<std::size_t>(_drawEnd);
        // Between two lines stands a blank, which isn't shown, or nothing where a word was broken.
        const bool breaksWord =
            multiLine() && end < shown.size() && std::u16string_view(u" \t\r\n").find(shown[end]) == shown.npos;
        // If the next line begins at 10, the range ends at 9. A blank in unit 9 is left out, while
        // a letter there belongs to a broken word and is kept by the + 1.
        shown = shown.substr(start, end - start + (breaksWord ? 1 : 0));
        SetCaretVisible();
    }
    label->SetText(ToUtf8(shown));
    MarkGeometryAsDirty();
    MarkForLayout(Owner());
}

// Leaves the range alone if nothing is laid out. One pass can fall short of the caret: an old
// _drawEnd may lie behind it, though the new text from _drawStart doesn't reach that far. The
// second pass then sees the caret behind the range and scrolls to it.
void InputField::SetDrawRangeToContainCaretPosition(std::int32_t caretPos) {
    if (_inputTextCache.Lines().empty()) return;
    const auto fit = multiLine() ? &InputField::FitLines : &InputField::FitLine;
    (this->*fit)(caretPos);
    if (isFocused() && caretPos > _drawEnd) (this->*fit)(caretPos);  // the range was that of another text
}

// A caret behind the range becomes its right edge, and the range grows to the left while it fits.
// Otherwise the start stays, or moves left to the caret. The last loop fills what room remains on
// the right. With advances of 10, a room of 35, a range that ended at 5 and the caret at 8, units
// 5 to 7 are shown.
void InputField::FitLine(std::int32_t caretPos) {
    const std::int32_t end = _inputTextCache.VisibleUnits();
    const float room = _inputTextCache.Extents().x;
    const auto advance = [this](std::int32_t unit) { return CursorAt(_inputTextCache, unit).Advance; };
    float width = 0;
    // The text may have become shorter since the range was set.
    _drawEnd = std::min(_drawEnd, end);
    if (caretPos > _drawEnd || (caretPos == _drawEnd && _drawStart > 0)) {
        _drawStart = _drawEnd = caretPos;
        while (_drawStart > 0 && width + advance(_drawStart - 1) <= room) width += advance(--_drawStart);
        while (_drawStart < caretPos && advance(_drawStart) == 0) ++_drawStart;  // what belongs to the letter before
    } else {
        _drawStart = _drawEnd = std::min(_drawStart, caretPos);
    }
    while (_drawEnd < end && (width += advance(_drawEnd)) <= room) ++_drawEnd;
}

void InputField::FitLines(std::int32_t caretPos) {
    const TextLayout& layout = _inputTextCache;
    const float room = layout.Extents().y;
    const std::int32_t caretLine = layout.LineOf(caretPos);
    std::int32_t first = caretLine, last = caretLine;
    float bottom = BottomOf(layout, caretLine);
    if (caretPos <= _drawEnd) {
        if (caretPos >= _drawStart) first = last = layout.LineOf(_drawStart);
        const float top = LineAt(layout, first).Top;
        bottom = BottomOf(layout, last);
        while (last < LastLine(layout) && top - (bottom = BottomOf(layout, last + 1)) <= room) ++last;
    }
    while (first > 0 && LineAt(layout, first - 1).Top - bottom <= room) --first;
    _drawStart = LineAt(layout, first).Begin;
    _drawEnd = GetLineEndPosition(layout, last);
}

// One less than where the next line begins, which leaves out the blank between them: if that is
// 10, the line ends at 9. The last line has no such blank and ends with the text.
std::int32_t InputField::GetLineEndPosition(const TextLayout& layout, std::int32_t line) {
    line = std::max(line, 0);
    return line < LastLine(layout) ? LineAt(layout, line + 1).Begin - 1 : layout.VisibleUnits();
}

std::int32_t InputField::LineUpCharacterPosition(std::int32_t originalPos, bool goToFirstChar) {
    // Laid out again, since several keys may be handled before the label is refreshed, and the
    // cache would still hold the earlier text.
    LayOut();
    const TextLayout& layout = _inputTextCache;
    if (originalPos >= static_cast<std::int32_t>(layout.Cursors().size())) return 0;
    const std::int32_t line = layout.LineOf(originalPos);
    if (line == 0) return goToFirstChar ? 0 : originalPos;
    // Looks for the caret's x in the line above. The range ends one unit before this line begins,
    // so a shorter line gives its own end and not the start of this one.
    return FirstAtRight(layout, LineAt(layout, line - 1).Begin, LineAt(layout, line).Begin - 1,
                        CursorAt(layout, originalPos).Position.x);
}

std::int32_t InputField::LineDownCharacterPosition(std::int32_t originalPos, bool goToLastChar) {
    LayOut();
    const TextLayout& layout = _inputTextCache;
    // At the end of the text there is nothing to go down to, and no cursor needs to be read.
    if (originalPos >= layout.VisibleUnits()) return Length();
    const std::int32_t line = layout.LineOf(originalPos);
    if (line == LastLine(layout)) return goToLastChar ? Length() : originalPos;
    return FirstAtRight(layout, LineAt(layout, line + 1).Begin, GetLineEndPosition(layout, line + 1),
                        CursorAt(layout, originalPos).Position.x);
}

// May give -1 above the first line and the number of lines below the last; the caller turns these
// into the start and the end. Between a bottom at -20 and the next top at -24 the border is -22:
// -21 belongs to the upper line, -23 to the lower.
std::int32_t InputField::GetUnclampedCharacterLineFromPosition(Vec2 pos) const {
    if (!multiLine()) return 0;
    // The layout counts in pixels, the position in units of the canvas.
    const float y = pos.y * _textComponent->PixelsPerUnit();
    float bottomBefore = 0;
    std::int32_t number = 0;
    for (const TextLine& line : _textComponent->Layout().Lines()) {
        // Between two lines it is the nearer one.
        if (y > line.Top) return y > line.Top - (line.Top - bottomBefore) / 2 ? number - 1 : number;
        if (y > line.Top - line.Height) return number;
        bottomBefore = line.Top - line.Height;
        ++number;
    }
    return number;
}

std::int32_t InputField::GetCharacterIndexFromPosition(Vec2 pos) const {
    const TextLayout& layout = _textComponent->Layout();
    const std::int32_t line = GetUnclampedCharacterLineFromPosition(pos);
    if (layout.Lines().empty() || line < 0) return 0;
    if (line > LastLine(layout)) return layout.VisibleUnits();
    const std::int32_t end = std::min(GetLineEndPosition(layout, line), layout.VisibleUnits());
    const float x = pos.x * _textComponent->PixelsPerUnit();
    for (std::int32_t unit = LineAt(layout, line).Begin; unit < end; ++unit) {
        const TextCursor& cursor = CursorAt(layout, unit);
        // The nearer edge of the letter decides: for one at 10 with an advance of 8, x = 13 gives
        // the unit itself, while x = 15 goes on to the next.
        if (x - cursor.Position.x < cursor.Position.x + cursor.Advance - x) return unit;
    }
    return end;
}

}  // namespace platform
