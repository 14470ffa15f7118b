// What the bindings of widgets have in common: each finds the widget on its own object when a template is instantiated, and says
// which way its values go. A whole binding is then
//
//     class UiColorBinding : public ShowOn<ColorBinding, HasGraphic> {
//         void ApplyNewValue(platform::Color value) override {
//             if (IsThere(Graphic, "Graphic Is Null")) Graphic->SetColor(value);
//         }
//     };
//
// Where a widget may be missing without a word on the console, it is tested as it is: `if (Graphic)`.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string_view>
#include <vector>

#include "platform/basics/console.hpp"
#include "platform/basics/flag_scope.hpp"
#include "platform/ui/canvas.hpp"
#include "platform/ui/controls.hpp"
#include "platform/ui/image.hpp"
#include "platform/ui/input_field.hpp"
#include "platform/ui/label.hpp"
#include "platform/ui/scroll_view.hpp"
#include "ui/bindings.hpp"

namespace Dorrik::UIBinding::Widgets {

// The field for a widget, named after its kind.
#define DORRIK_HAS_WIDGET(Name, Class)                                                              \
    struct Has##Name {                                                                              \
        platform::Handle<platform::Class> Name;                                                     \
        static constexpr auto Field = &Has##Name::Name;                                             \
        static void Members(auto& self, auto&& v) { v(#Name, self.Name, platform::JsonIgnored{}); } \
    }

DORRIK_HAS_WIDGET(Graphic, Graphic);
DORRIK_HAS_WIDGET(CanvasGroup, CanvasGroup);
DORRIK_HAS_WIDGET(Label, Label);
DORRIK_HAS_WIDGET(Image, Image);
DORRIK_HAS_WIDGET(RawImage, RawImage);
DORRIK_HAS_WIDGET(Selectable, Selectable);
DORRIK_HAS_WIDGET(Button, Button);
DORRIK_HAS_WIDGET(Toggle, Toggle);
DORRIK_HAS_WIDGET(Slider, Slider);
DORRIK_HAS_WIDGET(Dropdown, Dropdown);
DORRIK_HAS_WIDGET(Input, InputField);
DORRIK_HAS_WIDGET(ScrollRect, ScrollView);

#undef DORRIK_HAS_WIDGET

// Leaves the direction to its base or to the template.
template <class Base, class... Widgets>
class On : public Base, public Widgets... {
public:
    void WhenValidated() override {
        Base::WhenValidated();
        (Find(this->*Widgets::Field), ...);
    }

    static void Members(auto& self, auto&& v) { Base::Members(self, v), (Widgets::Members(self, v), ...); }

protected:
    // Without the widget, the console tells.
    template <class W>
    bool IsThere(const platform::Handle<W>& widget, std::string_view message) const {
        if (!widget) platform::Console::Error(message, &this->Owner());
        return static_cast<bool>(widget);
    }

private:
    template <class W>
    void Find(platform::Handle<W>& widget) {
        widget = this->Owner().template Get<W>();
    }
};

// Only shows what the model has.
template <class Base, class... Widgets>
class ShowOn : public On<Base, Widgets...> {
public:
    void WhenValidated() override {
        On<Base, Widgets...>::WhenValidated();
        this->BindingDirection = BindingDirection::ModelToViewOnly;
    }
};

// Also writes a T into the model when the widget changes, but for changes that it made itself.
template <class Base, class Widget, class T>
class ExchangeWith : public On<Base, Widget> {
public:
    bool IsValueChangeFromMode = false;  // while it writes into the widget

    void WhenCreated() override {
        this->WhenValidated();  // also without a template
        if (const auto& widget = this->*Widget::Field) widget->Changed.Add({this, &ExchangeWith::ApplyVal});
    }
    void WhenDestroyed() override {
        On<Base, Widget>::WhenDestroyed();
        if (const auto& widget = (this->*Widget::Field).Shared()) widget->Changed.Remove({this, &ExchangeWith::ApplyVal});
    }
    // The widget has a new value.
    void ApplyVal(T value) {
        if (!IsValueChangeFromMode) this->SetValue(value);
    }
};

// The entry for an index; beyond the ends the nearest one. Null when there is none.
template <class T>
const T* Pick(const std::vector<T>& entries, std::int32_t index) {
    if (entries.empty()) return nullptr;
    return &entries[static_cast<std::size_t>(std::clamp<std::int64_t>(index, 0, std::ssize(entries) - 1))];
}

}  // namespace Dorrik::UIBinding::Widgets
