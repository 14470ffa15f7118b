/*
 * Keeps the text of the field and passes its changes on. The text is UTF-16 inside and UTF-8 for
 * callers, with the latest conversion kept for reuse. SetText shortens a text and hands it to
 * Assign, which stores it, corrects the caret, and then tells the keyboard, the listeners and the
 * label in this order. The field also listens to its label, to follow when that is drawn anew.
 */
#include "platform/ui/input_field.hpp"

#include <algorithm>
#include <utility>

#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"

namespace platform {

void WriteJsonForm(JsonWriter& json, const InputText& text) { json.Text(ToUtf8(text)); }
void ReadJsonForm(const Value& json, InputText& text) {
    std::string read;
    ReadJson(json, read);
    text = ToUtf16(read);
}

std::string InputField::Text() const {
    // Listeners get the whole text with each letter of a long one that is pasted: only what is new at its end is converted.
    const bool hasGrown = _text.size() >= _converted.size() && std::equal(_converted.begin(), _converted.end(), _text.begin());
    // After "ab" a text "abc" converts only the "c"; "xb" starts from nothing.
    if (!hasGrown) _converted.clear(), _utf8.clear();
    _utf8 += ToUtf8(std::u16string_view(_text).substr(_converted.size()));
    // Only after the conversion, which needs the old length to find where the new part begins.
    _converted.append(_text, _converted.size());
    return _utf8;
}

void InputField::SetText(std::string_view text) {
    std::u16string value = ToUtf16(text);
    Shorten(value);
    Assign(std::move(value));
}

void InputField::Shorten(std::u16string& text) const {
    const auto limit = static_cast<std::size_t>(_characterLimit);
    if (_characterLimit <= 0 || text.size() <= limit) return;
    // A second half of a surrogate pair just past the limit means that the cut would split it.
    // With a limit of 3, two letters and a pair are cut to 2 units.
    const bool splitsLetter = text[limit] >= 0xDC00 && text[limit] < 0xE000;
    text.resize(splitsLetter ? limit - 1 : limit);
}

void InputField::Assign(std::u16string value, std::optional<std::int32_t> caret) {
    // This also ends the recursion when a listener writes the same text back.
    if (value == _text) return;
    Clean(value);
    _text = std::move(value);
    if (caret) _caretPosition = _caretSelectPosition = *caret;
    if (_caretPosition > Length()) _caretPosition = _caretSelectPosition = Length();
    _caretPosition = Clamped(_caretPosition);
    _caretSelectPosition = Clamped(_caretSelectPosition);
    if (_keyboard) _keyboard->SetText(Text());
    // Text and caret are in place by now, so a listener that reads them gets the new state.
    SendOnValueChanged();
    UpdateLabel();
    if (_text.empty()) _caretPositionBeforeDeactive = _caretSelectionPositionBeforeDeactive = 0;
}

void InputField::SetCharacterLimit(std::int32_t limit) {
    if (std::exchange(_characterLimit, std::max(limit, 0)) != _characterLimit) UpdateLabel();
}

void InputField::SendOnValueChanged() {
    // Without listeners the conversion to UTF-8 is spared.
    if (Changed.Count()) Changed(Text());
}

std::u16string InputField::compositionString() const {
    return isFocused() ? ToUtf16(Ui::Current().Composition().Text) : std::u16string();
}

void InputField::SetTextComponent(Label* label) {
    _textComponent = label;
    if (!IsActive()) return;
    Listen(label);
    UpdateLabel();
}

// To the same label once.
void InputField::Listen(Label* label) {
    StopListening();
    _heard = label;
    if (!label) return;
    label->VerticesMarked.Add({this, &InputField::WhenLabelDrawn});
    label->MaterialMarked.Add({this, &InputField::UpdateCaretMaterial});
}

void InputField::StopListening() {
    // Goes by the label that was really listened to, as SetTextComponent has already replaced the
    // other handle.
    if (_heard) {
        _heard->VerticesMarked.Remove({this, &InputField::WhenLabelDrawn});
        _heard->MaterialMarked.Remove({this, &InputField::UpdateCaretMaterial});
    }
    _heard = nullptr;
}

void InputField::WhenLabelDrawn() {
    MarkGeometryAsDirty();
    UpdateLabel();
}

float InputField::PreferredWidth() const {
    if (!_textComponent) return 0;
    return MeasureText(_text, _textComponent->Settings({})).x / _textComponent->PixelsPerUnit();
}

float InputField::PreferredHeight() const {
    if (!_textComponent) return 0;
    // The height depends on where lines break, so the label's present width is given as room.
    const Vec2 room{_textComponent->Rectangle().Size().x, 0};
    return MeasureText(_text, _textComponent->Settings(room)).y / _textComponent->PixelsPerUnit();
}

}  // namespace platform
