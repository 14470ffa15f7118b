// The files in which a content package keeps its assets.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/scene/task.hpp"

namespace platform {

struct BundleFile {
    std::string Name;
    std::string Path;
    std::uint32_t Crc = 0;
};

// An open bundle: its assets' bytes by path.
class Bundle {
public:
    // Reads the bundle that begins `offset` bytes into the file and checks its CRC. A damaged one is a FileError.
    static std::shared_ptr<Bundle> Open(const BundleFile& file, std::size_t offset);
    // Null when the bundle has no such asset. The bytes live as long as the bundle.
    std::optional<std::string_view> Find(std::string_view path) const;

private:
    struct Content;
    std::shared_ptr<const Content> _content;
};

// Opens the files of a package that its build has given a header or another wrapping.
class BundleOpener {
public:
    virtual ~BundleOpener() = default;
    virtual std::shared_ptr<Bundle> LoadBundle(const BundleFile& file) = 0;
    virtual Task<std::shared_ptr<Bundle>> LoadBundleAsync(const BundleFile& file) = 0;
};

}  // namespace platform
