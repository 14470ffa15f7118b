// Small helpers of the bindings: vectors as text, and the way up the tree.
#pragma once

#include <string>
#include <string_view>

#include "core/scene/scene_extensions.hpp"
#include "platform/scene/scene.hpp"

namespace Dorrik::UIBinding::Utils {

// "1.5,2" or "(1.5,2)". A component that is no number is 0; so are all of them when their count is another.
platform::Vec2 StrToVector2(std::string_view str);
platform::Vec3 StrToVector3(std::string_view str);
platform::Vec4 StrToVector4(std::string_view str);

// On the nearest object above that has one, not on the object itself; null when there is none.
template <class T>
T* GetParentComponent(const platform::Transform& transform) {
    const auto* parent = transform.Owner().Parent();
    return parent ? parent->GetHereOrAbove<T>() : nullptr;
}

using Extensions::GetDisplayHierarchy;

}  // namespace Dorrik::UIBinding::Utils
