#include "core/scene/texture_original_sizes.hpp"

#include <map>

#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik {

platform::Vec2 TextureOriginalSizeData::GetSize(const std::string& name) const {
    const auto found = Data.find(platform::ToUpper(name));
    return found == Data.end() ? platform::Vec2() : found->second;
}

void TextureOriginalSizeData::Add(const std::string& key, platform::Vec2 size) {
    if (size.x < 100 && size.y < 100) platform::Console::Error(key + "小图不要加进来");
    else Data[platform::ToUpper(key)] = size;
}

void TextureOriginalSizeData::Sort() {
    const std::map<std::string, platform::Vec2> sorted(Data.begin(), Data.end());
    Data = {sorted.begin(), sorted.end()};
}

}  // namespace Dorrik
