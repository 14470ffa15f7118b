// Brings the bundles of a content version into the cache.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/content/assets.hpp"
#include "platform/content/package_format.hpp"

namespace platform {

// What a download needs of its package. A bundle lies in the folder under its digest.
struct DownloadPlan {
    std::vector<ManifestBundle> Files;
    std::string Folder;
    std::shared_ptr<RemoteAddresses> Addresses;
    std::function<void(const ManifestBundle& file)> Arrived;  // checked and in its place
    int ParallelFiles = 1;
    int AttemptsPerFile = 1;
};

std::shared_ptr<Downloader> MakeDownloader(DownloadPlan plan);

}  // namespace platform
