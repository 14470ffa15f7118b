/*
 * Turns model values into the text to show: the values go into the holes of a format, keys between
 * dollar signs are replaced by their translations, and a modifier may change the result. Both
 * OnChange methods take these steps, for one value or for several, while LocalizeBinding has no
 * values and shows its text on creation. LocalizedFormat settles whether translation comes before
 * or after filling, since a key may itself contain a hole.
 */
#include "ui/bindings/text_bindings.hpp"

#include <algorithm>

#include "platform/basics/text.hpp"

namespace Dorrik::UIBinding {

namespace {

// "{0}", "{12}": braces with only digits between them.
bool HasHole(std::string_view text) {
    for (std::size_t open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
        const std::size_t end = text.find_first_not_of("0123456789", open + 1);
        // In "{}" the search stops right after the brace, so end equals open + 1 and it isn't a
        // hole.
        if (end != text.npos && end > open + 1 && text[end] == '}') return true;
    }
    return false;
}

// A hole between two dollar signs of one line.
bool HasHoleInKey(std::string_view format) {
    while (!format.empty()) {
        const std::string_view line = format.substr(0, format.find('\n'));
        const std::size_t first = line.find('$'), last = line.rfind('$');
        // Looks from the first dollar sign to the last, so a hole between two keys, as in "$a$ {0}
        // $b$", counts too. That only makes Fill translate after filling.
        if (first != last && HasHole(line.substr(first, last - first))) return true;
        // Drops the line with its break. The last line has no break, and removing more than is
        // left would be undefined, hence the limit.
        format.remove_prefix(std::min(line.size() + 1, format.size()));
    }
    return false;
}

}  // namespace

std::string LocalizedFormat::Fill(const std::string& format, std::span<const platform::Value> values) {
    const auto localize = [](const std::string& text) { return TextBinding::LocalizeFormat(text, TextBinding::I18NModifier); };
    // Decided on the first call. "$hp$: {0}" is translated once, kept and from then on only
    // filled, whatever format is passed later. With "$item_{0}$" nothing is kept: each call fills
    // first, so that 3 gives "$item_3$", and then looks up item_3.
    if (!_formatTextProcessed && !HasHoleInKey(format)) _localizedFormat = localize(format);
    _formatTextProcessed = true;
    return _localizedFormat ? platform::Format(*_localizedFormat, values) : localize(platform::Format(format, values));
}

// Copies the text up to a dollar sign, then replaces the key up to the next one, and repeats with
// the rest. "$hp$: 5$$" becomes the translation of hp followed by ": 5$", since an empty key
// stands for the sign itself. Without I18N the key is shown. A sign without a partner ends the
// result there.
std::string TextBinding::LocalizeFormat(std::string_view text, const TextCallback& I18N) {
    std::string result;
    for (;;) {
        const std::size_t open = text.find('$');
        result += text.substr(0, open);
        if (open == text.npos) return result;
        const std::size_t close = text.find('$', open + 1);
        if (close == text.npos) return result;
        const std::string key(text.substr(open + 1, close - open - 1));
        result += key.empty() ? "$" : I18N ? I18N(key) : key;
        text.remove_prefix(close + 1);
    }
}

std::string TextBinding::ModifierText(::Dorrik::UIBinding::Modifier modifier, std::string value,
                                      const TextCallback& customModifier) {
    switch (modifier) {
        using enum ::Dorrik::UIBinding::Modifier;
        case ToUppercase: return platform::ToUpper(value);
        case ToLowercase: return platform::ToLower(value);
        // Custom without a callback leaves the text as it is.
        case Custom: return customModifier ? customModifier(value) : value;
        case None: break;
    }
    return value;
}

void TextBinding::OnChange(bool forceChange) {
    if (!Property) return;
    const platform::Value value = Property->GetValue<std::optional<std::string>>();
    // The modifier comes last, so it also changes the translated parts, and the keys are looked up
    // as they were written.
    const std::string text = ModifierText(Modifier, _format.Fill(Format, {&value, 1}), CustomModifier);
    PropertyBinding::ApplyNewValue(*this, text, forceChange, [this](const std::string& shown) { ApplyNewValue(shown); });
}

// Fills one format from all of _vals, which must hold the current values by the time this runs, as
// no property is read here.
void MultiTextBinding::OnChange(bool forceChange) {
    const std::string text = TextBinding::ModifierText(Modifier, _format.Fill(Format, _vals), CustomModifier);
    PropertyBinding::ApplyNewValue(*this, text, forceChange, [this](const std::string& shown) { ApplyNewValue(shown); });
}

void LocalizeBinding::WhenCreated() {
    const std::string text = TextBinding::LocalizeFormat(Format, TextBinding::I18NModifier);
    ApplyValue(TextBinding::ModifierText(Modifier, text, CustomModifier));
}

}  // namespace Dorrik::UIBinding
