// Assignments that tell whether they changed anything.
#pragma once

#include <type_traits>
#include <utility>

#include "platform/basics/geometry.hpp"

namespace Dorrik::CustomUI {

struct SetPropertyUtility {
    template <class T>
    static bool SetStruct(T& currentValue, std::type_identity_t<T> newValue) {
        if (currentValue == newValue) return false;
        currentValue = std::move(newValue);
        return true;
    }
    // For references: both none is no change.
    template <class T>
    static bool SetClass(T& currentValue, std::type_identity_t<T> newValue) {
        return SetStruct(currentValue, std::move(newValue));
    }
    static bool SetColor(platform::Color& currentValue, platform::Color newValue) { return SetStruct(currentValue, newValue); }
};

}  // namespace Dorrik::CustomUI
