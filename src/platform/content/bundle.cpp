#include "platform/content/bundle.hpp"

#include <algorithm>
#include <unordered_map>

#include "platform/basics/errors.hpp"
#include "platform/content/package_format.hpp"
#include "platform/device/mapped_file.hpp"

namespace platform {

struct Bundle::Content {
    explicit Content(const std::string& path) : File(path) {}
    MappedFile File;
    std::unordered_map<std::string_view, std::string_view> Assets;
};

std::shared_ptr<Bundle> Bundle::Open(const BundleFile& file, std::size_t offset) {
    const auto content = std::make_shared<Content>(file.Path);
    std::string_view bytes = content->File.Bytes();
    bytes.remove_prefix(std::min(offset, bytes.size()));
    if (BundleCrc(bytes) != file.Crc) throw FileError("The bundle " + file.Name + " is damaged.");
    try {
        content->Assets = ReadBundle(bytes);
    } catch (const FormatError&) { throw FileError(file.Name + " is no bundle."); }
    const auto bundle = std::make_shared<Bundle>();
    bundle->_content = content;
    return bundle;
}

std::optional<std::string_view> Bundle::Find(std::string_view path) const {
    const auto found = _content->Assets.find(path);
    return found == _content->Assets.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace platform
