// Templates as JSON: a tree of objects, their components by full type name, and the members of these.
//
//     {
//       "Name": "ConfirmPage",
//       "Components": [{"Type": "Dorrik.ConfirmPage", "Members": {"OkButton": "Buttons/Ok"}}],
//       "Children": [{"Name": "Buttons", "Active": false, "Children": [
//         {"Name": "Ok", "Components": [{"Type": "platform.Button"}]}]}]
//     }
//
// A member that is a Handle refers to an object of the same template by its path from the root, or to the first component of the
// handle's class there; the empty path is the root itself.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/json.hpp"
#include "platform/scene.hpp"

namespace platform {

// The template's root, for World::Instantiate. A text that is no template is a JsonError that names the place.
std::shared_ptr<SceneObject> ReadTemplate(std::string_view json);

// A template that makes the same tree. An error for a reference that leads out of it or that no path can tell from another.
std::string WriteTemplate(const SceneObject& root);

namespace detail {

struct RegisteredComponent {
    const ComponentType* Type;
    void (*Read)(const Value& json, Component& component);
    void (*Write)(JsonWriter& json, const Component& component);
};
void Register(const RegisteredComponent& component);

template <class T>
void ReadMembers(const Value& json, Component& component) {
    if constexpr (Described<T>) ReadJson(json, static_cast<T&>(component));
}
template <class T>
void WriteMembers(JsonWriter& json, const Component& component) {
    if constexpr (Described<T>) WriteJson(json, static_cast<const T&>(component));
    else json.BeginObject(), json.EndObject();
}

// Between a path and an object of the template that is being read or written.
SceneObject& Referenced(const Value& path);
std::string PathTo(const SceneObject& object);
[[noreturn]] void NoSuchComponent(const Value& path, std::string_view type);

}  // namespace detail

// Makes component classes known to templates by their names. Every file with such classes, also in a loaded module, has one of
// these at the end: `static const RegisterComponents<ConfirmPage, LoadingPage> registered;` The latest of a name counts.
template <class... T>
struct RegisterComponents {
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
