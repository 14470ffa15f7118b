// Bindings of elements that don't tell when they change: each frame they read the element, and write what changed into the model.
//
//     class WidthBinding : public PollingNumericBinding {
//     public:
//         double GetValue() override { return _bar.Width; }
//     protected:
//         void ApplyNewPollingValue(double width) override { _bar.Width = width; }
//     };
#pragma once

#include <cmath>

#include "enums/UIBinding/BindingInitialValue.hpp"
#include "enums/UIBinding/Space.hpp"
#include "ui/bindings/numeric_bindings.hpp"

namespace Dorrik::UIBinding {

namespace detail {
inline bool IsMoved(double from, double to) { return std::abs(from - to) > 1e-7; }
bool IsMoved(platform::Vec2 from, platform::Vec2 to);
bool IsMoved(platform::Vec3 from, platform::Vec3 to);
}  // namespace detail

// What they have in common. The bases differ in the operation through which the model's value comes.
template <class Base, class T>
class PollingBinding : public Base {
public:
    // Which side supplies the first value.
    BindingInitialValue InitialValue = BindingInitialValue::TakeFromModel;

    virtual T GetValue() = 0;  // what the element holds

    void WhenValidated() override { this->BindingDirection = BindingDirection::TwoWay; }
    void EachFrame() override {
        if (!_needPolling) return;
        const T value = GetValue();
        if (!detail::IsMoved(_prevValue, value)) return;
        _prevValue = value;
        SetModelValue(value);
    }

    static void Members(auto& self, auto&& v) { Base::Members(self, v), v("InitialValue", self.InitialValue); }

protected:
    void Binding() override {
        Base::Binding();
        _needPolling = BindingDirectionExtensions::NeedsViewTracking(this->BindingDirection);
        if (InitialValue != BindingInitialValue::TakeFromView) return;
        _inited = true;
        _prevValue = GetValue();
        SetModelValue(_prevValue);
    }
    void TakeModelValue(T value) {
        if (!_inited && InitialValue == BindingInitialValue::TakeFromView) return;
        _inited = true;
        if (!BindingDirectionExtensions::NeedsViewUpdate(this->BindingDirection)) return;
        ApplyNewPollingValue(value);
        _prevValue = GetValue();  // as the element holds it, or the next frame would write it back
    }
    virtual void SetModelValue(T value) { this->SetValue(value); }
    virtual void ApplyNewPollingValue(T value) = 0;  // write it to the element

private:
    bool _inited = false;
    bool _needPolling = false;
    T _prevValue{};
};

class PollingNumericBinding : public PollingBinding<NumericBinding, double> {
protected:
    void ApplyNewValue(double val) override { TakeModelValue(val); }
};

class PollingVector2Binding : public PollingBinding<Vector2Binding, platform::Vec2> {
protected:
    void ApplyNewValue(platform::Vec2 val) override { TakeModelValue(val); }
};

class PollingVector3Binding : public PollingBinding<Vector3Binding, platform::Vec3> {
protected:
    void ApplyNewValue(platform::Vec3 val) override { TakeModelValue(val); }
};

// The element's values are the mapped ones.
class PollingCustomBoundsNumericBinding : public PollingBinding<CustomBoundsNumericBinding, double> {
protected:
    void ApplyNewCustomBoundsValue(double val) override { TakeModelValue(val); }
    void SetModelValue(double val) override { SetCustomBoundsNumericValue(val); }
    void ApplyNewPollingValue(double val) final { ApplyNewPollingCustomBoundsValue(val); }
    virtual void ApplyNewPollingCustomBoundsValue(double val) = 0;
};

// Those of an object's own place. What they read is as the object has it: Offset and Scale aren't taken out again.
class PositionBinding : public PollingVector3Binding {
public:
    platform::Vec3 Offset, Scale{1, 1, 1};
    ::Dorrik::UIBinding::Space Space = ::Dorrik::UIBinding::Space::World;

    platform::Vec3 GetValue() override;

    static void Members(auto& self, auto&& v) {
        PollingVector3Binding::Members(self, v), v("Offset", self.Offset), v("Scale", self.Scale), v("Space", self.Space);
    }

protected:
    void ApplyNewPollingValue(platform::Vec3 value) override;
};

class LocalPositionBinding : public PollingVector3Binding {
public:
    platform::Vec3 Offset, Scale{1, 1, 1};

    platform::Vec3 GetValue() override { return Owner().Transform().LocalPosition(); }

    static void Members(auto& self, auto&& v) {
        PollingVector3Binding::Members(self, v), v("Offset", self.Offset), v("Scale", self.Scale);
    }

protected:
    void ApplyNewPollingValue(platform::Vec3 value) override;
};

// In degrees.
class RotationBinding : public PollingVector3Binding {
public:
    ::Dorrik::UIBinding::Space Space = ::Dorrik::UIBinding::Space::World;

    platform::Vec3 GetValue() override;

    static void Members(auto& self, auto&& v) { PollingVector3Binding::Members(self, v), v("Space", self.Space); }

protected:
    void ApplyNewPollingValue(platform::Vec3 value) override;
};

class LocalRotationBinding : public PollingVector3Binding {
public:
    platform::Vec3 GetValue() override { return Owner().Transform().LocalRotation().ToEuler(); }

protected:
    void ApplyNewPollingValue(platform::Vec3 value) override {
        Owner().Transform().SetLocalRotation(platform::Quaternion::FromEuler(value));
    }
};

class ScaleBinding : public PollingVector3Binding {
public:
    platform::Vec3 Scale{1, 1, 1};

    platform::Vec3 GetValue() override { return Owner().Transform().LocalScale(); }

    static void Members(auto& self, auto&& v) { PollingVector3Binding::Members(self, v), v("Scale", self.Scale); }

protected:
    void ApplyNewPollingValue(platform::Vec3 value) override;
};

}  // namespace Dorrik::UIBinding
