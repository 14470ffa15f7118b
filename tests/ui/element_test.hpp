// Bindings on widgets of their own, as they come out of a template.
#pragma once

#include <memory>

#include "support/game_test.hpp"
#include "ui/bindings.hpp"
#include "ui/model_members.hpp"

// What paths can name.
struct TestModel : platform::Object {
    Dorrik::UIBinding::IntProperty Value{3}, Low{1}, High{5};
    std::string Heard;
    void Hear(const platform::ValueList& arguments) { Heard = arguments.at(0).ToText(); }

    static void Members(auto& self, auto&& v) {
        v("Value", self.Value), v("Low", self.Low), v("High", self.High), v("Hear", &TestModel::Hear);
    }
};

class ElementTest : public GameTest {
protected:
    template <class W>
    W& Widget() {
        return World.Create("widget").Add<W>();
    }

    // Validated before it is created.
    template <class B>
    B& Add(platform::SceneObject& object) {
        object.SetActive(false);
        B& binding = object.Add<B>();
        binding.WhenValidated();
        object.SetActive(true);
        return binding;
    }
    template <class B>
    B& Add(platform::Component& widget) {
        return Add<B>(widget.Owner());
    }

    template <class B, class T>
    B& Bind(B& binding, const std::shared_ptr<T>& property) {
        binding.Property = property;
        binding.OnBinding();
        return binding;
    }
    // Bound to a value of its own.
    template <class B, class V>
    B& Show(B& binding, V value) {
        return Bind(binding, std::make_shared<Dorrik::UIBinding::Property<V>>(value));
    }
};
