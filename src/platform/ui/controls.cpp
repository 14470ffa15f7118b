#include "platform/ui/controls.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/basics/text.hpp"

namespace platform {

void Toggle::SetIsOn(bool on) {
    if (std::exchange(_on, on) != on) Changed(on);
}

void Slider::SetValue(float value) {
    _value = std::max(std::min(_wholeNumbers ? std::nearbyint(value) : value, _maxValue), _minValue);
}

void Slider::SetMinValue(float min) {
    _minValue = min;
    SetValue(_value);
}

void Slider::SetMaxValue(float max) {
    _maxValue = max;
    SetValue(_value);
}

void Slider::SetWholeNumbers(bool whole) {
    _wholeNumbers = whole;
    SetValue(_value);
}

void Dropdown::SetValue(std::int32_t index) {
    if (std::exchange(_value, index) != index) Changed(index);
}

void InputField::SetText(std::string text) {
    if (_characterLimit > 0) {
        std::u16string units = ToUtf16(text);
        if (const auto limit = static_cast<std::size_t>(_characterLimit); units.size() > limit) {
            const bool splitsPair = units[limit] >= 0xDC00 && units[limit] < 0xE000;
            units.resize(splitsPair ? limit - 1 : limit);
            text = ToUtf8(units);
        }
    }
    if (text == _text) return;
    _text = std::move(text);
    Changed(std::string(_text));  // a handler may write another
}

}  // namespace platform
