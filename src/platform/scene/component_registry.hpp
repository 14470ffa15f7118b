// The component classes that templates can name, and how a template refers to objects.
#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "platform/data/json.hpp"
#include "platform/scene/scene.hpp"

namespace platform {

namespace detail {

struct RegisteredComponent {
    const ComponentType* Type;
    void (*Read)(const Value& json, Component& component);
    void (*Write)(JsonWriter& json, const Component& component);
};
void Register(const RegisteredComponent& component);
// An unknown name is a JsonError.
const RegisteredComponent& Registration(std::string_view type);

template <class T>
void ReadMembers(const Value& json, Component& component) {
    if constexpr (Described<T>) ReadJson(json, static_cast<T&>(component));
}
template <class T>
void WriteMembers(JsonWriter& json, const Component& component) {
    if constexpr (Described<T>) WriteJson(json, static_cast<const T&>(component));
    else json.BeginObject(), json.EndObject();
}

// While it lives, paths start at this object.
class PathsFrom {
public:
    explicit PathsFrom(const SceneObject& root);
    ~PathsFrom();
    PathsFrom(const PathsFrom&) = delete;

private:
    const SceneObject* _before;
};
// Between a path and an object of the template that is being read or written.
SceneObject& Referenced(const Value& path);
std::string PathTo(const SceneObject& object);
[[noreturn]] void NoSuchComponent(const Value& path, std::string_view type);

}  // namespace detail

// Makes component classes known to templates by their names. Every file with such classes, also in a loaded module, has one of
// these at the end: `static const RegisterComponents<ConfirmPage, LoadingPage> registered;` The latest of a name counts.
template <class... T>
struct RegisterComponents {
    static_assert((!std::is_abstract_v<T> && ...), "An abstract component can't be made, so no template can name it.");

    RegisterComponents() { (detail::Register({&TypeOf<T>(), detail::ReadMembers<T>, detail::WriteMembers<T>}), ...); }
};

template <class T>
void ReadJsonForm(const Value& json, Handle<T>& reference) {
    if (json.IsNone()) {
        reference = nullptr;
        return;
    }
    SceneObject& object = detail::Referenced(json);
    if constexpr (std::is_same_v<T, SceneObject>) reference = &object;
    else if (!(reference = object.Get<T>())) detail::NoSuchComponent(json, TypeName<T>());
}

template <class T>
void WriteJsonForm(JsonWriter& json, const Handle<T>& reference) {
    if (!reference) return json.Null();
    if constexpr (std::is_same_v<T, SceneObject>) {
        json.Text(detail::PathTo(*reference));
    } else {
        const std::string path = detail::PathTo(reference->Owner());
        if (reference->Owner().template Get<T>() != reference.Get()) detail::NoSuchComponent(path, TypeName<T>());
        json.Text(path);
    }
}

}  // namespace platform
