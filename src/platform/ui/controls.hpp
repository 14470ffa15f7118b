// Widgets that hold a value which the player changes. `Changed` is raised inside the write, whoever writes; a write of the same
// value raises nothing.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/ui/button.hpp"
#include "platform/ui/image.hpp"

namespace platform {

class Toggle : public Selectable, public ClickHandler {
public:
    Event<bool> Changed;

    bool IsOn() const { return _on; }
    void SetIsOn(bool on);

    void WhenClicked(const PointerEvent& event) override {
        if (event.Button == PointerButton::Left && IsActive() && Interactable()) SetIsOn(!_on);
    }

    static void Members(auto& self, auto&& v) { Selectable::Members(self, v), v("IsOn", self._on); }

private:
    bool _on = false;
};

// Its value always lies between its ends.
class Slider : public Selectable {
public:
    float Value() const { return _value; }
    void SetValue(float value);
    float MinValue() const { return _minValue; }
    void SetMinValue(float min);
    float MaxValue() const { return _maxValue; }
    void SetMaxValue(float max);
    bool WholeNumbers() const { return _wholeNumbers; }
    void SetWholeNumbers(bool whole);

    static void Members(auto& self, auto&& v) {
        Selectable::Members(self, v);
        v("MinValue", self._minValue), v("MaxValue", self._maxValue), v("WholeNumbers", self._wholeNumbers);
        v("Value", self._value);
    }

private:
    float _minValue = 0, _maxValue = 1, _value = 0;
    bool _wholeNumbers = false;
};

struct DropdownOption {
    std::string Text;
    std::shared_ptr<Sprite> Image;
    static void Members(auto& self, auto&& v) { v("Text", self.Text), v("Image", self.Image); }
};

class Dropdown : public Selectable {
public:
    Event<std::int32_t> Changed;
    std::vector<DropdownOption> Options;

    // The position of the chosen option. It may be set before the options are there.
    std::int32_t Value() const { return _value; }
    void SetValue(std::int32_t index);

    static void Members(auto& self, auto&& v) {
        Selectable::Members(self, v), v("Options", self.Options), v("Value", self._value);
    }

private:
    std::int32_t _value = 0;
};

class InputField : public Selectable {
public:
    Event<const std::string&> Changed;  // with every keystroke
    Handle<Graphic> Placeholder;        // shown while the field is empty

    const std::string& Text() const { return _text; }
    // What goes beyond the limit is cut off.
    void SetText(std::string text);
    // In UTF-16 units; 0 is none. A text that is there already stays.
    std::int32_t CharacterLimit() const { return _characterLimit; }
    void SetCharacterLimit(std::int32_t limit) { _characterLimit = limit; }

    static void Members(auto& self, auto&& v) {
        Selectable::Members(self, v);
        v("Text", self._text), v("CharacterLimit", self._characterLimit), v("Placeholder", self.Placeholder);
    }

private:
    std::string _text;
    std::int32_t _characterLimit = 0;
};

}  // namespace platform
