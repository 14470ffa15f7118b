// An update of many small files at 60 frames a second: from a server on this machine, and from one as far away as a phone's.
#include <benchmark/benchmark.h>

#include <thread>

#include "demo/http_server.hpp"
#include "platform/content/assets.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"
#include "support/temporary_folder.hpp"
#include "tools/content/package_builder.hpp"

using namespace platform;

namespace {

// Measures how long a package takes to fetch its bundles over HTTP into an empty data folder.
// Update publishes v1 without files as the application's own content and v2 with the wanted number
// of files on the server, then initializes the package, asks for v2 and downloads it. Server both
// serves the files and tells the package their addresses. Finish waits for a task by running
// frames of the current World, so that has to exist first.
struct Server : demo::HttpServer, RemoteAddresses {
    using HttpServer::HttpServer;
    std::string GetRemoteMainURL(const std::string& name) override { return Address() + name; }
    std::string GetRemoteFallbackURL(const std::string& name) override { return Address() + name; }
};

template <class T>
T Finish(const Task<T>& task) {
    // Sleeps until fixed points in time, 16,667 microseconds apart, so a frame of 10 ms is
    // followed by a pause of under 7, and after one of 20 ms the next starts at once.
    for (auto next = std::chrono::steady_clock::now(); !task.IsDone(); std::this_thread::sleep_until(next)) {
        World::Current().Frame(1.0 / 60);
        next += std::chrono::microseconds(16667);
    }
    return task.Get();
}

void Update(benchmark::State& state) {
    const auto publish = [](const std::string& folder, const std::string& version, std::int64_t files) {
        std::vector<content::SourceBundle> bundles;
        for (std::int64_t i = 0; i < files; ++i) {
            const std::string name = "File" + std::to_string(i);
            // The name at the end makes the content of each file differ.
            bundles.push_back({name, {{name, name, std::string(2000, 'x') + name, {"mainAsset"}}}});
        }
        content::WritePackage(folder, "Package", version, bundles, SIGNING_KEY);
    };
    const TemporaryFolder folder;
    publish(folder / "application/Package", "v1", 0);
    publish(folder / "remote", "v2", state.range(0));
    const auto device = std::make_shared<Device>();
    device->ResourceFolder = folder / "application";
    Device::Use(device);
    const auto server = std::make_shared<Server>(folder / "remote");
    server->SetConnectionDelay(static_cast<double>(state.range(1)) / 1000);
    server->Misbehave(".bundle", {.Delay = static_cast<double>(state.range(2)) / 1000});

    World world;
    for (auto _ : state) {
        // New for each round, so no file is there already. It is removed after the Shutdown below.
        const TemporaryFolder data;
        device->DataFolder = data.Path();
        AssetPackages::Initialize();
        AssetPackage& package = AssetPackages::Create("Package");
        Finish(package.Initialize({{}, {{server, nullptr}}}));
        const auto downloader = Finish(package.PreDownloadContent("v2", 0)).Content->CreateDownloader({"mainAsset"}, 10, 1);
        if (const Outcome outcome = Finish(downloader->Download()); !outcome.Succeeded)
            state.SkipWithError(outcome.Error.c_str());
        AssetPackages::Shutdown();
    }
}
// Real time is what counts, as the sleeping in Finish takes no processor time.
BENCHMARK(Update)
    ->ArgNames({"files", "ms_a_connection", "ms_a_request"})
    ->Args({5000, 0, 0})
    ->Args({500, 100, 50})
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();

}  // namespace
