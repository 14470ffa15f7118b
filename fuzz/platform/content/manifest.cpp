#include <cstdlib>

#include "platform/basics/errors.hpp"
#include "platform/content/package_format.hpp"

// Whatever reads names nothing but plain files, and writes as what reads the same.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    platform::PackageManifest manifest;
    try {
        manifest = platform::ReadManifest({data, size});
    } catch (const platform::FormatError&) { return 0; }
    for (const platform::ManifestBundle& bundle : manifest.Bundles)
        if (bundle.Name.find('/') != std::string::npos) std::abort();
    const std::string written = platform::WriteManifest(manifest);
    if (platform::WriteManifest(platform::ReadManifest(written)) != written) std::abort();
    return 0;
}
