// The part of the text that the label shows, and which character stands where in it.
#include <algorithm>

#include "platform/basics/flag_scope.hpp"
#include "widgets/emoji_input_field.hpp"

namespace Dorrik::CustomUI {

using platform::TextCursor;
using platform::TextLayout;
using platform::TextLine;

namespace {

// Chooses which part of the text fits the label and translates between positions and characters.
// UpdateLabel lays out the whole text in m_InputTextCache, lets FitLine or FitLines move the range
// from m_DrawStart up to but not including m_DrawEnd so that it takes in the caret, and gives the
// label that part alone. Moves by a line read the cache and give indices into the whole text,
// whereas hits by the pointer read the label's own layout and give indices into the shown part.
// Heights grow upwards, so lower lines have smaller values.
std::int32_t LastLine(const TextLayout& layout) { return static_cast<std::int32_t>(layout.Lines().size()) - 1; }
const TextLine& LineAt(const TextLayout& layout, std::int32_t line) { return layout.Lines()[static_cast<std::size_t>(line)]; }
const TextCursor& CursorAt(const TextLayout& layout, std::int32_t unit) {
    return layout.Cursors()[static_cast<std::size_t>(unit)];
}

float BottomOf(const TextLayout& layout, std::int32_t line) {
    const TextLine& at = LineAt(layout, line);
    // The last line has no line after it, so its leading is given back: Top -20, Height 20 and
    // Leading 2 end at -38 instead of -40.
    return at.Top - at.Height + (line == LastLine(layout) ? at.Leading : 0);
}

// The first unit of the range that stands at least that far right, or else the one at its end.
std::int32_t FirstAtRight(const TextLayout& layout, std::int32_t begin, std::int32_t end, float x) {
    while (begin < end && CursorAt(layout, begin).Position.x < x) ++begin;
    return begin;
}

}  // namespace

void EmojiInputField::UpdateLabel() {
    platform::Label* const label = m_TextComponent.Get();
    // The flag set below stops a nested call, should changing the label lead back here.
    if (!label || !label->Font() || m_PreventFontCallback || _appending) return;
    const platform::FlagScope refreshing(m_PreventFontCallback);

    std::u16string shown = m_Text;
    // The unfinished input goes into the copy at the caret; m_Text stays as it is. It comes before
    // the mask and the placeholder check, so it is masked too and hides the placeholder.
    shown.insert(static_cast<std::size_t>(m_CaretPosition), compositionString());
    if (m_InputType == InputType::Password) shown.assign(shown.size(), asteriskChar());
    if (m_Placeholder) m_Placeholder->SetEnabled(shown.empty());
    if (!isFocused()) {
        m_DrawStart = 0;
        m_DrawEnd = Length();
    }
    if (!shown.empty()) {
        platform::TextSettings settings = label->Settings(label->Rectangle().Size());
        // Lines below the label must be in the layout as well, since FitLines picks from all of
        // them.
        settings.Vertical = platform::VerticalOverflow::Overflow;
        m_InputTextCache.Update(shown, settings);
        // Needs the cache just updated, and has to come before the cut, which uses the range it
        // sets.
        SetDrawRangeToContainCaretPosition(caretSelectPositionInternal());
        shown = shown.substr(static_cast<std::size_t>(m_DrawStart), static_cast<std::size_t>(m_DrawEnd - m_DrawStart));
        SetCaretVisible();
    }
    label->SetText(platform::ToUtf8(shown));
    MarkGeometryAsDirty();
    platform::MarkForLayout(Owner());
}

void EmojiInputField::SetDrawRangeToContainCaretPosition(std::int32_t caretPos) {
    if (m_InputTextCache.Lines().empty()) return;
    const auto fit = multiLine() ? &EmojiInputField::FitLines : &EmojiInputField::FitLine;
    (this->*fit)(caretPos);
    if (isFocused() && caretPos > m_DrawEnd) (this->*fit)(caretPos);  // the range was that of another text
}

// Works in one of two directions. With advances of 10, a room of 45, a range of 0 to 4 and the
// caret at 6, it starts at 6 and takes units on the left until 40 is used, which gives 2 to 6. A
// caret further left keeps the old start, or becomes the start itself, and the range grows to the
// right.
void EmojiInputField::FitLine(std::int32_t caretPos) {
    const std::int32_t end = m_InputTextCache.VisibleUnits();
    const float room = m_InputTextCache.Extents().x;
    const auto advance = [this](std::int32_t unit) { return CursorAt(m_InputTextCache, unit).Advance; };
    float width = 0;
    m_DrawEnd = std::min(m_DrawEnd, end);
    // A caret right at the end of a scrolled range also fills from the right, so deleting there
    // brings hidden units back on the left: 2 to 6 becomes 1 to 5.
    if (caretPos > m_DrawEnd || (caretPos == m_DrawEnd && m_DrawStart > 0)) {
        m_DrawStart = m_DrawEnd = caretPos;
        while (m_DrawStart > 0 && width + advance(m_DrawStart - 1) <= room) width += advance(--m_DrawStart);
    } else {
        m_DrawStart = m_DrawEnd = std::min(m_DrawStart, caretPos);
    }
    while (m_DrawEnd < end && (width += advance(m_DrawEnd)) <= room) ++m_DrawEnd;
}

void EmojiInputField::FitLines(std::int32_t caretPos) {
    const TextLayout& layout = m_InputTextCache;
    const float room = layout.Extents().y;
    const std::int32_t caretLine = layout.LineOf(caretPos);
    std::int32_t first = caretLine, last = caretLine;
    float bottom = BottomOf(layout, caretLine);
    if (caretPos <= m_DrawEnd) {
        if (caretPos >= m_DrawStart) first = last = layout.LineOf(m_DrawStart);
        const float top = LineAt(layout, first).Top;
        bottom = BottomOf(layout, last);
        while (last < LastLine(layout) && top - (bottom = BottomOf(layout, last + 1)) <= room) ++last;
    }
    while (first > 0 && LineAt(layout, first - 1).Top - bottom <= room) --first;
    m_DrawStart = LineAt(layout, first).Begin;
    m_DrawEnd = GetLineEndPosition(layout, last);
}

// The unit before the next line's start is left out: if that line begins at 12, this one ends at
// 11. Without lines LastLine is -1, so no line is read.
std::int32_t EmojiInputField::GetLineEndPosition(const TextLayout& layout, std::int32_t line) {
    line = std::max(line, 0);
    return line < LastLine(layout) ? LineAt(layout, line + 1).Begin - 1 : layout.VisibleUnits();
}

std::int32_t EmojiInputField::LineUpCharacterPosition(std::int32_t originalPos, bool goToFirstChar) const {
    const TextLayout& layout = m_InputTextCache;
    if (originalPos >= static_cast<std::int32_t>(layout.Cursors().size())) return 0;
    const std::int32_t line = layout.LineOf(originalPos);
    if (line == 0) return goToFirstChar ? 0 : originalPos;
    // Keeps the column by its x, not by its count of characters. A shorter line above gives its
    // end.
    return FirstAtRight(layout, LineAt(layout, line - 1).Begin, LineAt(layout, line).Begin - 1,
                        CursorAt(layout, originalPos).Position.x);
}

std::int32_t EmojiInputField::LineDownCharacterPosition(std::int32_t originalPos, bool goToLastChar) const {
    const TextLayout& layout = m_InputTextCache;
    // Past the last visible unit there is no cursor to take a column from, so the caret goes to
    // the end of the text.
    if (originalPos >= layout.VisibleUnits()) return Length();
    const std::int32_t line = layout.LineOf(originalPos);
    if (line == LastLine(layout)) return goToLastChar ? Length() : originalPos;
    return FirstAtRight(layout, LineAt(layout, line + 1).Begin, GetLineEndPosition(layout, line + 1),
                        CursorAt(layout, originalPos).Position.x);
}

// Gives -1 above the first line and the number of lines below the last, which the caller has to
// handle. Between a bottom at -20 and a top at -24 the border is -22: -21 belongs to the upper
// line, -23 to the lower.
std::int32_t EmojiInputField::GetUnclampedCharacterLineFromPosition(platform::Vec2 pos) const {
    if (!multiLine()) return 0;
    const float y = pos.y * m_TextComponent->PixelsPerUnit();
    float bottomBefore = 0;
    std::int32_t number = 0;
    for (const TextLine& line : m_TextComponent->Layout().Lines()) {
        // Between two lines it is the nearer one.
        if (y > line.Top) return y > line.Top - (line.Top - bottomBefore) / 2 ? number - 1 : number;
        if (y > line.Top - line.Height) return number;
        bottomBefore = line.Top - line.Height;
        ++number;
    }
    return number;
}

std::int32_t EmojiInputField::GetCharacterIndexFromPosition(platform::Vec2 pos) const {
    const TextLayout& layout = m_TextComponent->Layout();
    const std::int32_t line = GetUnclampedCharacterLineFromPosition(pos);
    if (layout.Lines().empty() || line < 0) return 0;
    if (line > LastLine(layout)) return layout.VisibleUnits();
    const std::int32_t end = std::min(GetLineEndPosition(layout, line), layout.VisibleUnits());
    const float x = pos.x * m_TextComponent->PixelsPerUnit();
    for (std::int32_t unit = LineAt(layout, line).Begin; unit < end; ++unit) {
        const TextCursor& cursor = CursorAt(layout, unit);
        // The nearer edge of the character decides. For one at 10 with an advance of 8, 13 gives
        // this unit and 15 goes on to the next.
        if (x - cursor.Position.x < cursor.Position.x + cursor.Advance - x) return unit;
    }
    return end;
}

}  // namespace Dorrik::CustomUI
