// Bindings that run a method of the model when the player clicks a button.
#pragma once

#include <functional>

#include "ui/bindings/command_bindings.hpp"
#include "ui/bindings/widget_binding.hpp"

namespace Dorrik::UIBinding::Widgets {

// Hears the button of its object. Base is a binding with an Action.
template <class Base>
class ClickBinding : public On<Base, HasButton> {
public:
    bool Block = false;  // while true, clicks do nothing

    void WhenCreated() override {
        if (this->Button) this->Button->Clicked.Add({this, &ClickBinding::Clicked});
    }
    void WhenDestroyed() override {
        On<Base, HasButton>::WhenDestroyed();
        if (const auto& button = this->Button.Shared()) button->Clicked.Remove({this, &ClickBinding::Clicked});
    }

    static void Members(auto& self, auto&& v) { On<Base, HasButton>::Members(self, v), v("Block", self.Block); }

protected:
    virtual void OnClick() = 0;  // there is an Action, and nothing blocks it

    // In seconds of real time since the start.
    static float Now();
    // False for a click that comes too soon after the last one that was taken. One that is taken makes the sound.
    bool Accept(float interval, const std::function<void()>& sound) {
        if (Now() - _lastClickTime < interval) return false;
        _lastClickTime = Now();
        if (sound) sound();
        return true;
    }

    float _lastClickTime = 0;

private:
    void Clicked() {
        if (this->Action && !Block) OnClick();
    }
};

class UiOnClickBinding : public ClickBinding<ActionBinding> {
public:
    static inline std::function<void()> SoundAction;  // for all of them; the game sets it at its start

    float ClickInterval = 0.5f;

    static void Members(auto& self, auto&& v) { ClickBinding::Members(self, v), v("ClickInterval", self.ClickInterval); }

protected:
    void OnClick() override;
};

// Of a view in a list: the click goes to the item that it shows.
class UiClickItemBinding : public UiOnClickBinding {
public:
    void WhenValidated() override {
        UiOnClickBinding::WhenValidated();
        Path = "ClickItem";
    }
};

// An error of the action goes to the console.
class UiOnClickParamsBinding : public ClickBinding<ParamsActionBinding> {
public:
    static inline std::function<void()> SoundAction;  // a sound of its own

    float ClickInterval = 0.5f;

    static void Members(auto& self, auto&& v) { ClickBinding::Members(self, v), v("ClickInterval", self.ClickInterval); }

protected:
    void OnClick() override;
};

// Needs two clicks; with a ClickDuration of 0 each one counts.
class UiDoubleClickBinding : public ClickBinding<ActionBinding> {
public:
    float ClickDuration = 0.5f;  // at most between the two

    static void Members(auto& self, auto&& v) { ClickBinding::Members(self, v), v("ClickDuration", self.ClickDuration); }

protected:
    void OnClick() override;
};

}  // namespace Dorrik::UIBinding::Widgets
