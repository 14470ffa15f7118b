// Widgets that hold a value which the player changes. `Changed` is raised inside the write, whoever writes; a write of the same
// value raises nothing. What they are made of are objects of the page, which templates name.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/ui/button.hpp"
#include "platform/ui/image.hpp"
#include "platform/ui/label.hpp"

namespace platform {

class Toggle : public Selectable, public ClickHandler {
public:
    Event<bool> Changed;
    Handle<Graphic> Mark;  // seen while it is on

    bool IsOn() const { return _on; }
    void SetIsOn(bool on);

    void WhenClicked(const PointerEvent& event) override {
        if (event.Button == PointerButton::Left && IsActive() && Interactable()) SetIsOn(!_on);
    }
    void WhenEnabled() override;

    static void Members(auto& self, auto&& v) { Selectable::Members(self, v), v("IsOn", self._on), v("Mark", self.Mark); }

private:
    void ShowMark();

    bool _on = false;
};

// Its value always lies between its ends: the least one at the left, the greatest at the right.
class Slider : public Selectable, public DragHandler, public KeyHandler {
public:
    // Both lie in the track, which is their parent: from its left edge to the value, and at the value.
    Handle<UiRectangle> Fill, Knob;

    float Value() const { return _value; }
    void SetValue(float value);
    float MinValue() const { return _minValue; }
    void SetMinValue(float min);
    float MaxValue() const { return _maxValue; }
    void SetMaxValue(float max);
    bool WholeNumbers() const { return _wholeNumbers; }
    void SetWholeNumbers(bool whole);

    void WhenEnabled() override;
    void WhenPressed(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenTyped(std::span<const KeyEvent> keys) override;

    static void Members(auto& self, auto&& v) {
        Selectable::Members(self, v);
        v("MinValue", self._minValue), v("MaxValue", self._maxValue), v("WholeNumbers", self._wholeNumbers);
        v("Value", self._value), v("Fill", self.Fill), v("Knob", self.Knob);
    }

private:
    bool Hears(const PointerEvent& event) const { return event.Button == PointerButton::Left && IsActive() && Interactable(); }
    const UiRectangle& Track() const;
    // Of the way from the left end to the right one.
    float Share() const { return _maxValue > _minValue ? (_value - _minValue) / (_maxValue - _minValue) : 0; }
    float ShareUnder(const PointerEvent& event) const;
    void ShowValue();

    float _grabbed = 0;  // how far beside the value the finger holds the knob
    float _minValue = 0, _maxValue = 1, _value = 0;
    bool _wholeNumbers = false;
};

struct DropdownOption {
    std::string Text;
    std::shared_ptr<Sprite> Image;
    static void Members(auto& self, auto&& v) { v("Text", self.Text), v("Image", self.Image); }
};

// Opens a list of its options, from which the player chooses one.
class Dropdown : public Selectable, public ClickHandler {
public:
    Event<std::int32_t> Changed;
    std::vector<DropdownOption> Options;

    // These show the chosen option.
    Handle<Label> Caption;
    Handle<Image> CaptionImage;
    // What is copied to open it: an inactive object, in which there is one item with its text and image. The open list has an item for
    // each option, one below the other.
    Handle<UiRectangle> List;
    Handle<Toggle> Item;
    Handle<Label> ItemText;
    Handle<Image> ItemImage;

    // The position of the chosen option. It may be set before the options are there.
    std::int32_t Value() const { return _value; }
    void SetValue(std::int32_t index);

    void Open();
    void Close();

    void EachFrameLate() override;
    void WhenDisabled() override;
    void WhenClicked(const PointerEvent& event) override {
        if (event.Button == PointerButton::Left && IsActive() && Interactable()) Open();
    }

    static void Members(auto& self, auto&& v) {
        Selectable::Members(self, v);
        v("Options", self.Options), v("Value", self._value);
        v("Caption", self.Caption), v("CaptionImage", self.CaptionImage);
        v("List", self.List), v("Item", self.Item), v("ItemText", self.ItemText), v("ItemImage", self.ItemImage);
    }

private:
    void FillList(SceneObject& list);
    void Choose(std::int32_t index);

    std::int32_t _value = 0;
    Handle<SceneObject> _curtain;  // while it is open: covers the canvas, and holds the list
};

}  // namespace platform
