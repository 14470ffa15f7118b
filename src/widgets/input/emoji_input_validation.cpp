// Which characters may stand in the field's text.
#include <wctype.h>

#include <algorithm>

#include "widgets/input/emoji_input_field.hpp"

namespace Dorrik::CustomUI {

namespace {

bool IsDigit(char16_t c) { return c >= u'0' && c <= u'9'; }
// ASCII alone: an é or a full-width digit fails here, though InName takes such letters.
bool IsLetterOrDigit(char16_t c) { return IsDigit(c) || (c >= u'A' && c <= u'Z') || (c >= u'a' && c <= u'z'); }

// 0 beyond the ends.
char16_t At(std::u16string_view text, std::int32_t position) {
    return position >= 0 && static_cast<std::size_t>(position) < text.size() ? text[static_cast<std::size_t>(position)] : u'\0';
}

bool SeparatesNames(char16_t c) { return c == u' ' || c == u'\''; }

// Capitals at the start of each name and nowhere else, one space or apostrophe between two.
char16_t InName(std::u16string_view text, std::int32_t pos, char16_t ch) {
    // Made at the first call and kept, so what counts as a letter doesn't hang on the locale the
    // process has set.
    static const locale_t letters = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    const char16_t before = At(text, pos - 1);
    if (iswalpha_l(ch, letters)) {
        // After an apostrophe neither this line nor the next applies, so a letter keeps the case
        // it was typed in: behind "O'" both b and B stand. At the start or behind a space, b
        // becomes B; inside "An" a typed N becomes n.
        if (iswlower_l(ch, letters) && (pos == 0 || before == u' ')) return static_cast<char16_t>(towupper_l(ch, letters));
        if (iswupper_l(ch, letters) && pos > 0 && !SeparatesNames(before)) return static_cast<char16_t>(towlower_l(ch, letters));
        return ch;
    }
    // Looks at the character before the new one and at the one it pushes back: a space typed at 3
    // into "Ann Lee" is refused because a space already stands there. Behind the end At gives 0,
    // which separates nothing, so a space may follow the last letter.
    const bool fits = !SeparatesNames(before) && !SeparatesNames(At(text, pos));
    const bool allowed = ch == u' ' || (ch == u'\'' && text.find(u'\'') == text.npos);
    return fits && allowed ? ch : u'\0';
}

bool FitsAddress(std::u16string_view text, std::int32_t pos, char16_t ch, std::u16string_view specialCharacters) {
    if (IsLetterOrDigit(ch) || specialCharacters.find(ch) != specialCharacters.npos) return true;
    if (ch == u'@') return text.find(u'@') == text.npos;
    if (ch != u'.') return false;
    // The lower bound of 0 matters for empty text, where -1 would hand std::clamp a range with its
    // ends crossed. A dot appended to "a." has position 2 and last 1, so both lookups read the
    // closing dot and it is refused.
    const std::int32_t last = std::max(static_cast<std::int32_t>(text.size()) - 1, 0);
    return At(text, std::clamp(pos, 0, last)) != u'.' && At(text, std::clamp(pos + 1, 0, last)) != u'.';
}

}  // namespace

// Halves of surrogate pairs are refused, so a character above U+FFFF, which comes as two of them,
// doesn't get in. One that fits a single unit, such as U+263A, passes.
char16_t EmojiInputField::MyOnValidateInput(std::u16string_view, std::int32_t, char16_t addedChar) {
    return addedChar >= 0xD800 && addedChar <= 0xDFFF ? u'\0' : addedChar;
}

// Gives back the character to insert, which for names may differ in case from the typed one, or 0
// to refuse it.
char16_t EmojiInputField::Validate(std::u16string_view text, std::int32_t pos, char16_t ch) {
    if (m_CharacterValidation == InputValidation::None || !Enabled()) return ch;
    bool valid = false;
    switch (m_CharacterValidation) {
        case InputValidation::Integer:
        case InputValidation::Decimal: {
            // Caret and selection end come in either order and are equal when nothing is selected.
            // The list form of minmax returns values, so no reference to the temporaries is left
            // behind.
            const auto [first, last] = std::minmax({caretPositionInternal(), caretSelectPositionInternal()});
            // A selection from the start takes the sign with it. In "-5" a 7 typed at 0 is
            // refused, but with both characters selected it passes.
            const bool isNegative = text.starts_with(u'-'), replacesStart = first == 0 && last > 0;
            if (pos == 0 && isNegative && !replacesStart) break;  // nothing stands before the sign
            valid = IsDigit(ch) || (ch == u'-' && (pos == 0 || first == 0)) ||
                    (ch == u'.' && m_CharacterValidation == InputValidation::Decimal && text.find(u'.') == text.npos);
            break;
        }
        case InputValidation::Alphanumeric: valid = IsLetterOrDigit(ch); break;
        case InputValidation::Name: return InName(text, pos, ch);
        case InputValidation::EmailAddress: valid = FitsAddress(text, pos, ch, kEmailSpecialCharacters); break;
        default: break;
    }
    return valid ? ch : u'\0';
}

}  // namespace Dorrik::CustomUI
