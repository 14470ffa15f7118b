// What the player sees and decides while the content is updated. The update itself (asset_update_mgr.hpp) shows nothing: it calls
// a step at each point of its way and waits for the answer.
#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <string>
#include <type_traits>

#include "platform/basics/console.hpp"
#include "platform/basics/object.hpp"
#include "platform/content/assets.hpp"
#include "platform/data/json.hpp"
#include "platform/scene/task.hpp"
#include "platform/ui/templates.hpp"

namespace Dorrik {

class IAssetUpdateStep : public platform::Object {
public:
    template <class T = void>
    using Task = platform::Task<T>;

    // The built-in or stored content can be used from here on. False ends the update.
    virtual Task<bool> PackageInitSuccess() = 0;

    virtual void CheckVersionState() = 0;
    // The application must be upgraded; the store opens when this is done.
    virtual Task<> VersionMandatoryUpdate(std::string url) = 0;
    // It may be: true goes on without, false opens the store.
    virtual Task<bool> VersionOptionalUpdate(std::string url) = 0;

    // After each failure true tries again and false quits.
    virtual Task<bool> ConnectGatewayFailed(std::exception_ptr e) = 0;
    virtual Task<bool> UpdatePackageVersionFailed(std::string error) = 0;
    virtual void UpdatePackageManifest(std::string version) = 0;
    virtual Task<bool> UpdatePackageManifestFailed(std::string error) = 0;

    // True downloads, false quits.
    virtual Task<bool> AssetDownloadPrompt(std::int64_t totalDownloadBytes) = 0;
    virtual Task<bool> DownloadAssetFilesFailed(std::string error) = 0;
    virtual void DownloadProgress(std::int64_t downloadBytes, std::int64_t totalBytes,
                                  double downloadSpeed) = 0;  // bytes per second

    // The new content is installed. The update goes on when this is done.
    virtual Task<> UpdatePackageManifestSuccess(std::string oldVersion, std::string newVersion) = 0;
    // Around the unloading of everything that was loaded of the old content.
    virtual Task<> PreprocessClearPackage() = 0;
    virtual Task<> PostprocessClearPackage() = 0;
    virtual void AssetUpdateDone() = 0;
};

// Asks with dialogs of the phone.
class DefaultAssetUpdateStep : public IAssetUpdateStep {
public:
    Task<bool> PackageInitSuccess() override;
    void CheckVersionState() override {}
    Task<> VersionMandatoryUpdate(std::string url) override;
    Task<bool> VersionOptionalUpdate(std::string url) override;
    Task<bool> ConnectGatewayFailed(std::exception_ptr e) override;
    Task<bool> UpdatePackageVersionFailed(std::string error) override;
    void UpdatePackageManifest(std::string) override {}
    Task<bool> UpdatePackageManifestFailed(std::string error) override;
    Task<bool> AssetDownloadPrompt(std::int64_t totalDownloadBytes) override;
    Task<bool> DownloadAssetFilesFailed(std::string error) override;
    void DownloadProgress(std::int64_t, std::int64_t, double) override {}
    Task<> UpdatePackageManifestSuccess(std::string oldVersion, std::string newVersion) override;
    Task<> PreprocessClearPackage() override;
    Task<> PostprocessClearPackage() override;
    void AssetUpdateDone() override {}

    static std::string GetShownSize(double size);

    // An asset of the content package: a platform::Asset as it is, a platform::SceneObject as a template to instantiate, and any
    // type with a member list from its JSON. Null when the asset is something else; an unknown key is a FileError.
    template <class T>
    static std::shared_ptr<T> LoadAsset(const std::string& key) {
        return As<T>(key, Package().Load(key));
    }
    template <class T>
    static Task<std::shared_ptr<T>> LoadAssetAsync(std::string key) {
        co_return As<T>(key, co_await Package().LoadAsync(key));
    }

    // Whether the game must start anew after this change of its content. Versions that can't be compared demand nothing.
    static Task<bool> CheckRestartGame(std::string oldVersion, std::string newVersion);

protected:
    static platform::AssetPackage& Package();
    static std::string MessageOf(const std::exception_ptr& error);

private:
    template <class T>
    static std::shared_ptr<T> As(const std::string& key, std::shared_ptr<platform::Asset> asset) {
        if constexpr (std::is_same_v<T, platform::Asset>) {
            return asset;
        } else {
            try {
                if constexpr (std::is_same_v<T, platform::SceneObject>) return platform::ReadTemplate(asset->Bytes);
                else return std::make_shared<T>(platform::FromJson<T>(asset->Bytes));
            } catch (const platform::JsonError& error) {
                platform::Console::Error("The asset " + key + " is no " + std::string(platform::TypeName<T>()) + ": " +
                                         error.Message());
                return nullptr;
            }
        }
    }
};

}  // namespace Dorrik
