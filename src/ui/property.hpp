// Observable values: what a model shows on the screen, one value each.
//
//     IntProperty Gold{100};
//     Property<std::string> Title;
//
//     Gold.OnChange.Add({this, &Shop::GoldChanged});  // void GoldChanged(bool forceChange)
//     Gold.SetValue(90);
//
// Any of them can be read and written as another type: bool, numbers and texts convert into each other, and what doesn't
// convert is the wanted type's default, without an error. A text is std::string, or std::optional<std::string> where none differs
// from empty; objects are shared pointers; platform::Value takes anything.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <variant>

#include "platform/basics/delegate.hpp"
#include "platform/basics/flag_scope.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik::UIBinding {

using NotifyPropertyChanged = platform::Event<bool>::Handler;

template <class T = void>
class Property;

// Whatever its type.
template <>
class Property<void> {
public:
    static constexpr bool IsLive = true;

    // After a new value was stored, on the thread that set it. Forced changes reach also who ignores changes for now.
    platform::Event<bool> OnChange;

    virtual ~Property() = default;
    Property(const Property&) = delete;
    Property& operator=(const Property&) = delete;

    template <class R>
    R GetValue() const;
    // A value that equals the stored one changes nothing, forced or not. While the handlers of a change run, only a forced one is
    // taken.
    void SetValue(const platform::Value& value, bool forceChange = false) { Write(value, forceChange); }

protected:
    // Where the value lies when it is a number. Most of what changes often is one, and widgets read it without a detour.
    using NumberPlace = std::variant<std::monostate, const bool*, const std::uint8_t*, const std::int16_t*, const std::int32_t*,
                                     const std::int64_t*, const float*, const double*>;

    explicit Property(NumberPlace number) : _number(number) {}
    void ValueChanged(bool forceChange) { OnChange(forceChange); }

    virtual platform::Value Read() const = 0;
    virtual void Write(const platform::Value& value, bool forceChange) = 0;

private:
    // Apart from GetValue, which stays short enough to be inlined.
    template <class R>
    [[gnu::noinline]] R Converted() const;

    const NumberPlace _number;
};

namespace detail {

// None for all that isn't bool, a number, an enumeration or a text.
std::optional<std::string> TextOf(const platform::Value& value);

template <class T>
inline constexpr bool isShared = false;
template <class T>
inline constexpr bool isShared<std::shared_ptr<T>> = true;

template <class R>
R ConvertTo(const platform::Value& value) {
    if constexpr (std::is_same_v<R, platform::Value>) {
        return value;
    } else if constexpr (std::is_same_v<R, bool>) {
        return value.ToBool().value_or(false);
    } else if constexpr (std::is_integral_v<R>) {
        const auto number = value.ToInt64();
        return number && std::in_range<R>(*number) ? static_cast<R>(*number) : R();
    } else if constexpr (std::is_floating_point_v<R>) {
        if (const auto* whole = value.TryGet<std::int64_t>()) return static_cast<R>(*whole);  // rounded once
        return static_cast<R>(value.ToDouble().value_or(0));
    } else if constexpr (std::is_same_v<R, std::optional<std::string>>) {
        return TextOf(value);
    } else if constexpr (std::is_same_v<R, std::string>) {
        return TextOf(value).value_or(std::string());
    } else if constexpr (isShared<R>) {
        return value.TryGet<typename R::element_type>();
    } else {
        const auto held = value.TryGet<R>();
        return held ? *held : R();
    }
}

// Exact, but that a float or a colour that is no number equals itself.
template <class T>
bool IsSame(const T& a, const T& b) {
    if constexpr (std::is_floating_point_v<T>) return a == b || (a != a && b != b);
    else return a == b;
}
bool IsSame(platform::Color a, platform::Color b);
bool IsSame(platform::Quaternion a, platform::Quaternion b);
bool IsSame(const platform::Value& a, const platform::Value& b);

}  // namespace detail

template <class R>
R Property<void>::Converted() const {
    return detail::ConvertTo<R>(Read());
}

template <class R>
R Property<void>::GetValue() const {
    if constexpr (std::is_same_v<R, double>) {
        return std::visit(
            [this]<class N>(N number) {
                if constexpr (std::is_pointer_v<N>) return static_cast<double>(*number);
                else return Converted<double>();
            },
            _number);
    } else {
        return Converted<R>();
    }
}

template <class T>
class Property : public Property<> {
public:
    Property() : Property(T()) {}
    explicit Property(T value) : Property<>(PlaceOf(&Value)), Value(std::move(value)) {}

    bool IsOfType(const std::type_info& type) const { return type == typeid(T); }

    using Property<>::GetValue;
    const T& GetValue() const { return Value; }
    operator T() const { return Value; }

    void SetValue(const T& value, bool forceChange = false) {
        if (_changing && !forceChange) return;
        const platform::FlagScope changing(_changing);
        if (!(isValue ? IsValueDifferent(value) : !detail::IsSame(Value, value))) return;
        Value = value;
        ValueChanged(forceChange);
    }
    template <class R>
        requires(!std::is_same_v<R, T>)
    void SetValue(const R& value, bool forceChange = false) { Write(value, forceChange); }

protected:
    // Asked for numbers, vectors and the like; never for texts and objects.
    virtual bool IsValueDifferent(const T& value) const { return !detail::IsSame(Value, value); }

    platform::Value Read() const override { return Value; }
    void Write(const platform::Value& value, bool forceChange) override {
        if (_changing && !forceChange) return;
        SetValue(detail::ConvertTo<T>(value), forceChange);
    }

    T Value;

private:
    static NumberPlace PlaceOf(const T* value) {
        if constexpr (std::is_constructible_v<NumberPlace, const T*>) return value;
        else return {};
    }

    static constexpr bool isValue = std::is_arithmetic_v<T> || std::is_enum_v<T> || platform::ValueStructure<T>;
    bool _changing = false;
};

using BoolProperty = Property<bool>;
using ByteProperty = Property<std::uint8_t>;
using ShortProperty = Property<std::int16_t>;
using IntProperty = Property<std::int32_t>;
using LongProperty = Property<std::int64_t>;

// The others take no notice of a change too small to see.
#define DORRIK_PROPERTY(Name, T)                              \
    class Name final : public Property<T> {                   \
    public:                                                   \
        using Property::Property;                             \
                                                              \
    protected:                                                \
        bool IsValueDifferent(const T& value) const override; \
    }

DORRIK_PROPERTY(FloatProperty, float);
DORRIK_PROPERTY(DoubleProperty, double);
DORRIK_PROPERTY(ColorProperty, platform::Color);
DORRIK_PROPERTY(Vector2Property, platform::Vec2);
DORRIK_PROPERTY(Vector3Property, platform::Vec3);
DORRIK_PROPERTY(Vector4Property, platform::Vec4);
DORRIK_PROPERTY(QuaternionProperty, platform::Quaternion);

#undef DORRIK_PROPERTY

}  // namespace Dorrik::UIBinding
