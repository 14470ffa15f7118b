// Bindings that hand one observable value to their element, in the type that the element shows.
//
//     class LevelBinding : public IntBinding {
//         void ApplyNewValue(std::int32_t level) override { ... }
//     };
#pragma once

#include <cstdint>
#include <string>

#include "enums/UIBinding/BindingPropertyType.hpp"
#include "ui/bindings.hpp"

namespace Dorrik::UIBinding {

class ColorBinding : public ValueBinding<platform::Color> {};
class IntBinding : public ValueBinding<std::int32_t> {};
class LongBinding : public ValueBinding<std::int64_t> {};

// Shows one of several looks.
class IndexActiveBinding : public IntBinding {};

class FloatBinding : public ValueBinding<float> {
public:
    virtual float GetValue() = 0;
};

class NumericBinding : public ValueBinding<double> {
public:
    BindingPropertyType PropertyType = BindingPropertyType::FloatType;  // of the model's member

    static void Members(auto& self, auto&& v) { SingleBinding::Members(self, v), v("PropertyType", self.PropertyType); }
};

class Vector2Binding : public ValueBinding<platform::Vec2> {
public:
    platform::Vec2 GetValue() const { return {}; }
};

class Vector3Binding : public ValueBinding<platform::Vec3> {
public:
    platform::Vec3 GetValue() const { return {}; }
};

class StringBinding : public SingleBinding {
public:
    std::string Format = "{0}";  // {0} is the value

    virtual std::string GetValue() = 0;

    static void Members(auto& self, auto&& v) { SingleBinding::Members(self, v), v("Format", self.Format); }

protected:
    void OnChange(bool forceChange) override;
    virtual void ApplyNewValue(const std::string& text) = 0;
};

}  // namespace Dorrik::UIBinding
