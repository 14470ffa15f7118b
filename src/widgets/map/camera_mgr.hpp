// The cameras of the game, by kind. One of them at a time shows the world, with others beside it on request; the camera of the
// user interface always stays on.
#pragma once

#include <cstdint>

#include "core/services/singletons.hpp"
#include "enums/CamType.hpp"
#include "platform/rendering/camera.hpp"
#include "platform/scene/animation_player.hpp"

namespace Dorrik {

class CameraMgr : public ComponentSingleton<CameraMgr> {
public:
    using Camera = platform::Camera;

    static constexpr std::int32_t CameraCnt = static_cast<std::int32_t>(CamType::StoreLuckyBoxCamera) + 1;

    platform::Handle<Camera> uiCamera;  // found by its name where it isn't set
    platform::Handle<Camera> mainCamera, detailCamera, miniMapCamera, exhibitionCamera, rigCamera, storeLuckyBoxCamera;
    // The flight into a battle: what it is made from, and what was made.
    platform::Handle<platform::SceneObject> movieCameraTemplate;
    platform::Handle<platform::Transform> movieCameraParent;
    platform::Handle<Camera> movieCamera;
    platform::Handle<platform::AnimationPlayer> movieAnimator;

    // Also without a manager. Null when there is none, as for the other cameras.
    static Camera* UICamera();
    Camera* GetCamera(CamType cameraType) const;
    static bool IsActive(CamType cameraType);

    // What was last switched to. A kind without a camera is kept as the kind alone.
    CamType CurrentCameraType() const { return _currentCameraType; }
    Camera* CurrentCamera() const { return _currentCamera.Get(); }
    // By kind, this also starts the flight of the movie camera and broadcasts MSG_SwitchWatchCamera.
    void SwitchCamera(CamType camType);
    void SwitchCamera(Camera* newCamera);

    // Switches a camera beside the current one, which itself is refused. By kind, this also broadcasts MSG_ActiveWatchCamera.
    void SetSubCamera(CamType camType, bool active);
    void SetSubCamera(Camera* activeCamera, bool active);

    // From where the main camera stands.
    void PlayEnterBattleMovie();

    bool IsBattleMapCamera() const { return IsMainCamera() || IsDetailCamera() || IsMovieCamera(); }
    bool IsMainCamera() const { return _currentCameraType == CamType::MainCamera; }
    bool IsDetailCamera() const { return _currentCameraType == CamType::DetailCamera; }
    bool IsMiniCamera() const { return _currentCameraType == CamType::MiniMapCamera; }
    bool IsMovieCamera() const { return _currentCameraType == CamType::MovieCamera; }

    void Construct() override;
    void Release() override {}
    static void Members(auto& self, auto&& v) {
        v("uiCamera", self.uiCamera), v("mainCamera", self.mainCamera), v("detailCamera", self.detailCamera);
        v("miniMapCamera", self.miniMapCamera), v("exhibitionCamera", self.exhibitionCamera), v("rigCamera", self.rigCamera);
        v("storeLuckyBoxCamera", self.storeLuckyBoxCamera), v("movieCameraTemplate", self.movieCameraTemplate);
    }

private:
    // All but that of the user interface.
    template <class F>
    void VisitManaged(F&& visit) const {
        for (std::int32_t kind = 1; kind < CameraCnt; ++kind)
            if (Camera* const camera = GetCamera(static_cast<CamType>(kind))) visit(*camera);
    }

    CamType _currentCameraType = CamType::UICamera;
    platform::Handle<Camera> _currentCamera;
};

}  // namespace Dorrik
