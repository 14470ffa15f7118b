// What objects look like in debug output: one line for scene objects, "{a=1, b=[2, 3]}" for maps and lists, and a line a member
// for everything else with a member list.
//
//     Log::Debug("Selected: {Object}", Extensions::ToStringExt(troop));
//
// A type with a ToString is written by it. What is marked NotLogged or Obsolete is left out. Static members are listed like
// others, in a function of their own:
//
//     static void StaticMembers(auto&& v) { v("Count", Count); }
#pragma once

#include <concepts>
#include <exception>
#include <optional>
#include <ranges>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <variant>
#include <vector>

#include "platform/basics/console.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/type_name.hpp"
#include "platform/basics/value.hpp"
#include "platform/data/json.hpp"
#include "platform/log/log_capture.hpp"
#include "platform/rendering/camera.hpp"
#include "platform/scene/animation_curve.hpp"
#include "platform/scene/physics_body.hpp"
#include "platform/scene/scene.hpp"
#include "platform/ui/rectangle.hpp"

namespace Dorrik {

namespace Extensions {

// "null" for none and for a destroyed object.
template <class T>
std::string ToStringExt(const T& origin);

// The text that AnimationCurveUtility::FromJson reads.
std::string ToJson(const platform::AnimationCurve& curve);

}  // namespace Extensions

class ExtensionsHelper {
public:
    // Objects held in members are written the same way to a depth of `depth`, below it by their own text.
    template <class T>
    static std::string ObjectToString(const T& obj, int depth);
    // The static members of T.
    template <class T>
    static std::string ObjectToString();
    // With `includeTypes` each key and value follows the name of its type: "{(text)a=(int)1}".
    template <class T>
    static std::string DictionaryToString(const T& dictionary, bool includeTypes);
    template <class T>
    static std::string ListToString(const T& list, bool includeTypes);
};

namespace debug_text {

std::string SceneText(const platform::Transform& transform);
std::string SceneText(const platform::UiRectangle& rectangle);
std::string SceneText(const platform::SceneObject& object);
std::string SceneText(const platform::Camera& camera);
std::string SceneText(const platform::PhysicsBody& body);
// The one line of an object that is exactly of one of these classes, the JSON of a curve, nothing for others.
std::optional<std::string> KnownText(const platform::Object& object);

// Pointers, handles and optional values, but not texts.
template <class T>
concept Referring = !std::is_convertible_v<const T&, std::string_view> && requires(const T& value) {
    static_cast<bool>(value), *value;
};
template <class T>
concept SceneKind = requires(const T& object) {
    SceneText(object);
};
template <class T>
concept MapLike = platform::detail::MapLike<T>;
template <class T>
concept ListLike = std::ranges::range<const T> && !MapLike<T> && !std::is_convertible_v<const T&, std::string_view>;
template <class T>
concept HasToString = requires(const T& object) {
    { object.ToString() } -> std::convertible_to<std::string_view>;
};
template <class T>
concept HasStaticMembers = requires {
    T::StaticMembers(platform::detail::IgnoreMembers{});
};
// Types of the language and of the platform, which are not taken apart.
template <class T>
inline constexpr bool isForeign =
    !std::is_class_v<T> || platform::TypeName<T>().starts_with("std.") || platform::TypeName<T>().starts_with("platform.");

// Calls `use` with what a pointer, handle, optional or loose value holds, or with nullptr where it holds nothing.
template <class T, class Use>
std::string WithTarget(const T& value, const Use& use) {
    if constexpr (std::is_same_v<T, std::monostate> || std::is_null_pointer_v<T>) {
        return use(nullptr);
    } else if constexpr (std::is_same_v<T, platform::Value>) {
        return std::visit([&](const auto& held) { return WithTarget(held, use); }, value.Held());
    } else if constexpr (Referring<T>) {
        return value ? WithTarget(*value, use) : use(nullptr);
    } else if constexpr (std::is_base_of_v<platform::Object, T>) {
        return value.IsDestroyed() ? use(nullptr) : use(value);
    } else {
        return use(value);
    }
}

// Keeps an object that contains itself from being written for ever.
class Nesting {
public:
    Nesting(const void* object, std::string_view type);
    ~Nesting() { _open.pop_back(); }
    Nesting(const Nesting&) = delete;
    bool IsRepeated() const { return _repeated; }

private:
    static thread_local std::vector<std::pair<const void*, std::string_view>> _open;
    bool _repeated;
};

template <class T>
std::string TypeText(const T& value) {
    return WithTarget(value, []<class U>(const U& target) {
        if constexpr (std::is_null_pointer_v<U>) return std::string(platform::SimpleName(platform::TypeName<platform::Object>()));
        else if constexpr (MapLike<U>) return std::string("map");
        else if constexpr (ListLike<U>) return std::string("list");
        else if constexpr (std::is_convertible_v<const U&, platform::Value>)
            return std::string(platform::SimpleName(platform::Value(target).TypeText()));
        else return std::string(platform::SimpleName(platform::TypeName(typeid(target))));
    });
}

// What a value says of itself; nothing for none.
template <class T>
std::string OwnText(const T& value) {
    return platform::Capture<platform::CaptureAs::Text>(value).ToText();
}

// The text of a map's or list's element.
template <class T>
std::string ElementText(const T& value, bool includeTypes) {
    return WithTarget(value, [&]<class U>(const U& target) {
        if constexpr (MapLike<U>) return ExtensionsHelper::DictionaryToString(target, includeTypes);
        else if constexpr (ListLike<U>) return ExtensionsHelper::ListToString(target, includeTypes);
        else return Extensions::ToStringExt(target);
    });
}

// What a pointer, handle or optional is declared to hold.
template <class T>
struct Declared {
    using Type = T;
};
template <Referring T>
struct Declared<T> : Declared<std::remove_cvref_t<decltype(*std::declval<const T&>())>> {};

template <class T>
std::string MemberText(const T& value, int depth) {
    return WithTarget(value, [&]<class U>(const U& target) -> std::string {
        using Type = typename Declared<T>::Type;
        if constexpr (std::is_null_pointer_v<U>)
            return isForeign<Type> && !SceneKind<Type> && !std::is_same_v<Type, platform::AnimationCurve> ? "" : "null";
        else if constexpr (SceneKind<U>) return SceneText(target);
        else if constexpr (std::is_same_v<U, platform::AnimationCurve>) return Extensions::ToJson(target);
        else if constexpr (MapLike<U> || ListLike<U>) return ElementText(target, false);
        else return ExtensionsHelper::ObjectToString(target, depth - 1);
    });
}

// The members that hold a class's only instance.
bool IsInstance(std::string_view name, bool isField);

template <class T>
std::string MemberLines(const T& object, int depth) {
    const Nesting nesting(&object, platform::TypeName<T>());
    if (nesting.IsRepeated()) return "...";
    // The list hands out fields by reference and what is computed by value.
    std::string fields, properties;
    const auto add = [&]<class M, class... Options>(std::string_view name, M&& member, Options...) {
        constexpr bool isField = !platform::ComputedMember<M>;
        using platform::HasOption, platform::NotLogged, platform::Obsolete;
        if constexpr (!HasOption<NotLogged, Options...> && !HasOption<Obsolete, Options...>) {
            if (IsInstance(name, isField)) return;
            std::string text = "null";
            try {
                text = MemberText(member, depth);
            } catch (...) { platform::Console::Exception(std::current_exception()); }
            (isField ? fields : properties) += std::string(name) + "=" + text + "\n";
        }
    };
    try {
        T::Members(object, add);
        if constexpr (HasStaticMembers<T>) T::StaticMembers(add);
    } catch (...) { platform::Console::Exception(std::current_exception()); }
    return std::string(platform::SimpleName(platform::TypeName(typeid(object)))) + "\n" + fields + properties;
}

// The elements between two brackets; what was written before an error stays.
template <class T, class Write>
std::string Bracketed(const T& container, char open, char close, const Write& write) {
    const Nesting nesting(&container, platform::TypeName<T>());
    if (nesting.IsRepeated()) return "...";
    std::string text(1, open);
    try {
        for (const auto& element : container) {
            if (text.size() > 1) text += ", ";
            write(text, element);
        }
        text += close;
    } catch (...) { platform::Console::Exception(std::current_exception()); }
    return text;
}

}  // namespace debug_text

template <class T>
std::string ExtensionsHelper::ObjectToString(const T& obj, int depth) {
    using namespace debug_text;
    return WithTarget(obj, [&]<class U>(const U& target) -> std::string {
        if constexpr (std::is_null_pointer_v<U>) {
            return "null";
        } else {
            if constexpr (std::is_base_of_v<platform::Object, U>)
                if (auto text = depth < 1 ? std::nullopt : KnownText(target)) return *std::move(text);
            if constexpr (platform::Described<U> && !platform::ValueStructure<U> && !HasToString<U> && !isForeign<U>)
                if (depth >= 1) return MemberLines(target, depth);
            return OwnText(target);
        }
    });
}

template <class T>
std::string ExtensionsHelper::ObjectToString() {
    std::string text = std::string(platform::SimpleName(platform::TypeName<T>())) + "\n";
    if constexpr (debug_text::HasStaticMembers<T>) {
        try {
            T::StaticMembers([&](std::string_view name, const auto& member, auto...) {
                text += std::string(name) + "=" + debug_text::OwnText(member) + "\n";
            });
        } catch (...) { platform::Console::Exception(std::current_exception()); }
    }
    return text;
}

template <class T>
std::string ExtensionsHelper::DictionaryToString(const T& dictionary, bool includeTypes) {
    using namespace debug_text;
    return WithTarget(dictionary, [&]<class U>(const U& target) -> std::string {
        if constexpr (MapLike<U>) {
            return Bracketed(target, '{', '}', [&](std::string& text, const auto& entry) {
                const auto& [key, value] = entry;
                if (includeTypes) text += "(" + TypeText(key) + ")";
                text += OwnText(key) + "=";
                if (includeTypes) text += "(" + TypeText(value) + ")";
                text += ElementText(value, includeTypes);
            });
        } else {
            return Extensions::ToStringExt(target);
        }
    });
}

template <class T>
std::string ExtensionsHelper::ListToString(const T& list, bool includeTypes) {
    using namespace debug_text;
    return WithTarget(list, [&]<class U>(const U& target) -> std::string {
        if constexpr (ListLike<U>) {
            return Bracketed(target, '[', ']', [&](std::string& text, const auto& element) {
                if (includeTypes) text += "(" + TypeText(element) + ")";
                text += ElementText(element, includeTypes);
            });
        } else {
            return Extensions::ToStringExt(target);
        }
    });
}

template <class T>
std::string Extensions::ToStringExt(const T& origin) {
    using namespace debug_text;
    return WithTarget(origin, []<class U>(const U& target) -> std::string {
        if constexpr (SceneKind<U>) return SceneText(target);
        else if constexpr (MapLike<U>) return ExtensionsHelper::DictionaryToString(target, false);
        else if constexpr (ListLike<U>) return ExtensionsHelper::ListToString(target, false);
        else return ExtensionsHelper::ObjectToString(target, 1);
    });
}

}  // namespace Dorrik
