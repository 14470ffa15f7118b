// The pixel sizes of large textures before they were packed: an asset that is filled while the game is made.
#pragma once

#include <string>

#include "platform/basics/geometry.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

// Letter case doesn't matter in names.
class TextureOriginalSizeData {
public:
    platform::OrderedMap<std::string, platform::Vec2> Data;  // by names in upper case

    // (0, 0) where none is stored.
    platform::Vec2 GetSize(const std::string& name) const;
    // Refuses textures below 100 pixels in both directions, with an error line.
    void Add(const std::string& key, platform::Vec2 size);
    // By names.
    void Sort();

    static void Members(auto& self, auto&& v) { v("Data", self.Data); }
};

}  // namespace Dorrik
