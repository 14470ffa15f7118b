/*
 * Keeps the registered component types by name, and translates between objects and their paths
 * while a template is read or written. PathsFrom sets the root that Referenced and PathTo work
 * from, so one must be alive around their calls.
 */
#include "platform/scene/component_registry.hpp"

#include <unordered_map>
#include <utility>

namespace platform {

namespace {

std::unordered_map<std::string_view, detail::RegisteredComponent>& Registered() {
    // Built at first use, so that static objects of other files can register in whatever order
    // they are initialized.
    static std::unordered_map<std::string_view, detail::RegisteredComponent> types;
    return types;
}

// The template that paths are relative to.
const SceneObject* root = nullptr;

}  // namespace

namespace detail {

// The key only views the name, whose characters must outlive the entry.
void Register(const RegisteredComponent& component) { Registered().insert_or_assign(component.Type->Name, component); }

const RegisteredComponent& Registration(std::string_view type) {
    const auto found = Registered().find(type);
    if (found == Registered().end()) throw JsonError("No component is registered as " + std::string(type) + ".");
    return found->second;
}

// Remembering the previous root allows nesting, as long as the inner one ends first.
PathsFrom::PathsFrom(const SceneObject& object) : _before(std::exchange(root, &object)) {}
PathsFrom::~PathsFrom() { root = _before; }

SceneObject& Referenced(const Value& path) {
    const auto* text = path.TryGet<std::string>();
    if (!text) JsonMismatch(path, "the path of an object");
    if (!root) throw JsonError("Only a template can refer to an object: " + *text);
    SceneObject* found = text->empty() ? const_cast<SceneObject*>(root) : root->FindChild(*text);
    if (!found) throw JsonError("The template has no object " + *text + ".");
    return *found;
}

std::string PathTo(const SceneObject& object) {
    std::string path;
    for (const SceneObject* step = &object; step && step != root; step = step->Parent())
        path = path.empty() ? step->Name : step->Name + '/' + path;
    // Looks the path up again, because siblings may share a name and the path may then lead to
    // another one. The root itself has the empty path.
    if (!root || &Referenced(path) != &object) throw JsonError("No path of the template leads to " + object.Name + " alone.");
    return path;
}

void NoSuchComponent(const Value& path, std::string_view type) {
    throw JsonError("The object \"" + path.ToText() + "\" of the template has no " + std::string(type) + " that it could be.");
}

}  // namespace detail

}  // namespace platform
