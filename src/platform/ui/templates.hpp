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

#include "platform/scene/scene.hpp"

namespace platform {

// The template's root, for World::Instantiate. A text that is no template is a JsonError that names the place.
std::shared_ptr<SceneObject> ReadTemplate(std::string_view json);

// A template that makes the same tree. An error for a reference that leads out of it or that no path can tell from another.
std::string WriteTemplate(const SceneObject& root);

}  // namespace platform
