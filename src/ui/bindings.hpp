// The bases of all bindings that show observable values on an element of the screen and write the player's input back.
//
//     class LevelBinding : public GenericBinding<std::int32_t> {
//     public:
//         std::int32_t GetValue() override { return _bar.Level; }
//     protected:
//         void ApplyNewValue(std::int32_t level) override { _bar.Show(level); }
//     };
//
// The element gets the value when the binding is bound and after every change. What the binding itself writes into the model with
// SetValue doesn't come back to it.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "enums/UIBinding/BindingDirection.hpp"
#include "platform/basics/main_thread.hpp"
#include "ui/model_view.hpp"
#include "ui/property.hpp"

namespace Dorrik::UIBinding {

struct BindingDirectionExtensions {
    // Whether the element's changes are written into the model.
    static constexpr bool NeedsViewTracking(BindingDirection val) {
        return val == BindingDirection::TwoWay || val == BindingDirection::ViewToModelOnly;
    }
    // Whether the model's changes are shown.
    static constexpr bool NeedsViewUpdate(BindingDirection val) {
        return val == BindingDirection::TwoWay || val == BindingDirection::ModelToViewOnly;
    }
};

class PropertyBinding : public BaseBinding {
public:
    ::Dorrik::UIBinding::BindingDirection BindingDirection = ::Dorrik::UIBinding::BindingDirection::ModelToViewOnly;

    // While true, only forced changes of the model reach the element.
    bool IgnoreChanges() const { return ignoreChanges; }

    void OnBinding() override {
        Binding();
        OnChange(false);
    }
    void OnUnBinding() override { UnBinding(); }

    // What every binding does with a new value: the rules of ignored changes and of the main thread.
    template <class T, class F>
    static void ApplyNewValue(PropertyBinding& binding, const T& newValue, bool forceChange, const F& applyNewValue) {
        if (binding.ignoreChanges && !forceChange) return;
        if (binding.needDispatchToMainThread) ApplyOnMainThread(binding, newValue, applyNewValue);
        else applyNewValue(newValue);
    }

    static void Members(auto& self, auto&& v) { BaseBinding::Members(self, v), v("BindingDirection", self.BindingDirection); }

protected:
    void SetIgnoreChanges(bool ignore) { ignoreChanges = ignore; }

    virtual void OnChange(bool forceChange) = 0;  // the model changed: show it
    virtual void Binding() {}
    virtual void UnBinding() {}

    // Hears of the changes of a value, which may be missing. Unfollow also ends what was begun twice.
    static void Follow(const std::shared_ptr<Property<>>& value, const NotifyPropertyChanged& handler) {
        if (value) value->OnChange.Add(handler);
    }
    static void Unfollow(const std::shared_ptr<Property<>>& value, const NotifyPropertyChanged& handler) {
        while (value && value->OnChange.Remove(handler)) {}
    }

    bool ignoreChanges = false;

private:
    template <class T, class F>
    [[gnu::cold]] static void ApplyOnMainThread(PropertyBinding& binding, const T& newValue, const F& applyNewValue) {
        platform::MainThread::Run([alive = platform::Handle<PropertyBinding>(&binding), newValue, applyNewValue] {
            if (alive) applyNewValue(newValue);
        });
    }
};

// Of one observable value.
class SingleBinding : public PropertyBinding {
public:
    std::shared_ptr<::Dorrik::UIBinding::Property<>> Property;  // assigned only while the binding isn't bound
    std::string Path;                                           // the model's member

    bool Connect(const ModelMembers& model) override;

    using PropertyBinding::ApplyNewValue;
    // With the bound value read as a T; nothing happens without one.
    template <class T, class F>
    static void ApplyNewValue(SingleBinding& binding, bool forceChange, const F& applyNewValue) {
        if (const auto* property = binding.Property.get())
            PropertyBinding::ApplyNewValue(binding, property->template GetValue<T>(), forceChange, applyNewValue);
    }

    // For callers that don't know the kind of binding; a binding that has such a value declares its own.
    template <class T>
    void ApplyNewValue(const T&) {}
    template <class T>
    void ApplyMaxValue(const T&) {}
    template <class T>
    void ApplyMinValue(const T&) {}
    template <class T>
    void ApplyReferenceValue(const T&) {}
    std::optional<std::string> GetStringValue() const { return std::nullopt; }
    float GetFloatValue() const { return 0; }
    std::int32_t GetIntValue() const { return 0; }
    double GetDoubleValue() const { return 0; }

    static void Members(auto& self, auto&& v) { PropertyBinding::Members(self, v), v("Path", self.Path); }

protected:
    // Another value of the model that the binding depends on: the one that its path names, or one that was assigned.
    struct FurtherValue {
        const std::string& Path;
        std::shared_ptr<::Dorrik::UIBinding::Property<>>& Property;
    };
    // A change of any of them counts as a change of the bound value.
    virtual std::vector<FurtherValue> FurtherValues() { return {}; }

    void Binding() override;
    void UnBinding() override;
    // Writes the element's value into the model.
    virtual void SetValue(const platform::Value& value);
};

// Of one observable value that the element shows as a T.
template <class T, class Base = SingleBinding>
class ValueBinding : public Base {
protected:
    void OnChange(bool forceChange) override {
        SingleBinding::ApplyNewValue<T>(*this, forceChange, [this](const T& value) { ApplyNewValue(value); });
    }
    virtual void ApplyNewValue(T value) = 0;  // show it
};

// The same, and the element's value can be read.
template <class T = void>
class GenericBinding;

template <>
class GenericBinding<void> : public SingleBinding {};

template <class T>
class GenericBinding : public ValueBinding<T, GenericBinding<>> {
public:
    virtual T GetValue() = 0;  // what the element shows
};

// Of several observable values at once.
class MultiBinding : public PropertyBinding {
public:
    std::vector<std::string> Paths;                                            // the model's members
    std::vector<std::shared_ptr<::Dorrik::UIBinding::Property<>>> Properties;  // in the order of Paths; as many, or none is bound

    bool Connect(const ModelMembers& model) override;

    static void Members(auto& self, auto&& v) { PropertyBinding::Members(self, v), v("Paths", self.Paths); }

protected:
    void Binding() override;
    void UnBinding() override;
    ::Dorrik::UIBinding::Property<>* GetProperty(std::int32_t index) const;
    virtual void SetValue(std::int32_t index, const platform::Value& value);

    platform::ValueList _vals;  // the current values, one a path

private:
    void Changed(bool forceChange);
    void ReadValues();

    bool _bound = false;
};

// For what can give a number or a text in any of these types.
class IGetValueMethod {
public:
    virtual ~IGetValueMethod() = default;
    virtual double GetDoubleValue() = 0;
    virtual std::int32_t GetIntValue() = 0;
    virtual float GetFloatValue() = 0;
    virtual std::int64_t GetLongValue() = 0;
    virtual std::optional<std::string> GetStringValue() = 0;
    virtual std::uint8_t GetByteValue() = 0;
    virtual std::int16_t GetShortValue() = 0;
    virtual bool GetBoolValue() = 0;
};

}  // namespace Dorrik::UIBinding
