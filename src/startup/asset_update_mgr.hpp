// Brings the content package up to date when the game starts:
//
//     std::make_shared<AssetUpdateMgr>(step)->Start();
//
// It is a state machine. Its usual way is the order in which the states stand here; a failure enters its state again when the
// step wants another try. The work that is under way keeps the manager alive.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "platform/content/assets.hpp"
#include "platform/scene/task.hpp"
#include "startup/resource_package_utils.hpp"
#include "startup/state_machine.hpp"
#include "startup/update_step.hpp"

namespace Dorrik {

class AssetUpdateStateNode : public SM::StateNode {
public:
    std::shared_ptr<IAssetUpdateStep> Step;

    void OnEnter(const platform::Value& param) final;

protected:
    // What the state does, up to its change to the next one. An error ends the update there; the player is told, and the console.
    virtual platform::Task<> Work(platform::Value param) = 0;
    // The manifest is missing or unusable. The player decides whether it is fetched again.
    platform::Task<> OfferAnotherManifest(std::string error);
};

// Prepares the package from the built-in copy and what was downloaded before. Gets the play mode.
class FsmInitApp : public AssetUpdateStateNode {
    platform::Task<> Work(platform::Value playMode) override;
    // What the step answers with the local version's content; none when that can't be used.
    platform::Task<std::optional<bool>> OpenLocalVersion();
};

// Asks the state server, and the player about an upgrade of the application.
class FsmCheckServerState : public AssetUpdateStateNode {
    platform::Task<> Work(platform::Value) override;
    // False when the player goes to the store.
    platform::Task<bool> Check();
};

// Chooses the version to install.
class FsmUpdatePackageVersion : public AssetUpdateStateNode {
    platform::Task<> Work(platform::Value) override;
};

// Fetches that version's manifest.
class FsmUpdatePackageManifest : public AssetUpdateStateNode {
    platform::Task<> Work(platform::Value) override;
};

// Finds out what is to be downloaded. Gets the content that the manifest describes. After a failed download it is entered without
// that, and fetches the manifest anew: it may be what was wrong.
class FsmCreateDownloader : public AssetUpdateStateNode {
public:
    static constexpr int DownloadingMaxNum = 10;
    static constexpr int FailedTryAgain = 3;
    static inline const std::vector<std::string> DownloadTags{"mainAsset"};

private:
    platform::Task<> Work(platform::Value content) override;
};

// Gets the downloader.
class FsmDownloadFiles : public AssetUpdateStateNode {
    platform::Task<> Work(platform::Value downloader) override;
    // Whether what is being completed is the installed version, and the server doesn't have it any more.
    platform::Task<bool> IsLost();
    void Report(std::int64_t currentBytes, std::int64_t totalBytes);

    std::int64_t _lastDownloadBytes = 0;
    std::int64_t _lastTime = 0;  // in milliseconds
};

// Switches to the new version, which from then on is the installed one.
class FsmDownloadOver : public AssetUpdateStateNode {
    platform::Task<> Work(platform::Value) override;
};

// Unloads what was loaded of the old version. Its files stay.
class FsmClearPackageCache : public AssetUpdateStateNode {
    platform::Task<> Work(platform::Value) override;
};

class FsmAssetUpdateDone : public AssetUpdateStateNode {
    platform::Task<> Work(platform::Value) override;
};

class AssetUpdateMgr : public platform::Object {
public:
    explicit AssetUpdateMgr(const std::shared_ptr<IAssetUpdateStep>& step);
    void Start(PlayMode playMode = PlayMode::Host);

private:
    SM::StateMachine _stateMachine{this};
};

}  // namespace Dorrik
