// The names of the 32 layers by which cameras and pointers tell scene objects apart.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace platform {

class Layers {
public:
    static constexpr std::int32_t Count = 32;

    // Empty for a layer without a name and for what is no layer.
    static std::string NameOf(std::int32_t layer) { return layer >= 0 && layer < Count ? _names[layer] : std::string(); }
    // -1 when no layer has that name.
    static std::int32_t NumberOf(std::string_view name) {
        const auto found = name.empty() ? _names.end() : std::ranges::find(_names, name);
        return found == _names.end() ? -1 : static_cast<std::int32_t>(found - _names.begin());
    }
    static void SetName(std::int32_t layer, std::string name) { _names.at(layer) = std::move(name); }

private:
    static inline std::array<std::string, Count> _names{"Default", "TransparentFX"};
};

}  // namespace platform
