/*
 * Keeps one managed camera enabled as the current one and switches others beside it. Switching by
 * kind records the kind, finds its camera and hands it to the overload that does the enabling,
 * then starts the movie if asked for and tells the listeners. Construct must have built the movie
 * rig before its flight can play. The camera of the user interface is turned away by both
 * switching methods, so they never disable it.
 */
#include "widgets/map/camera_mgr.hpp"

#include "core/services/messenger.hpp"
#include "platform/log/log.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik {

using platform::Camera;
using platform::SceneObject;

namespace {

// The name by which the animation is played; it must match the one in the animation player.
constexpr std::string_view EnterBattle = "开场相机动画";
// Says that the current main camera may not be operated.
constexpr std::string_view CurrentIsRefused = "不可以操作当前主相机";

// Searches depth first: the object itself, then each child with all below it before the next
// child.
Camera* FirstCamera(const SceneObject& object) {
    if (Camera* const here = object.Get<Camera>()) return here;
    for (const auto& child : object.Children())
        if (Camera* const below = FirstCamera(*child)) return below;
    return nullptr;
}

}  // namespace

void CameraMgr::Construct() {
    if (detailCamera) detailCamera->FarClipPlane = 4000;
    if (!movieCameraTemplate) return;
    SceneObject& rig = platform::World::Current().Instantiate(*movieCameraTemplate, &Owner());
    movieCameraParent = &rig.Transform();
    movieCameraParent->SetLocalPosition({});
    movieCameraParent->SetLocalRotation(platform::Quaternion::Identity());
    movieCameraParent->SetLocalScale({1, 1, 1});
    movieCamera = FirstCamera(rig);
    if (movieCamera) movieAnimator = movieCamera->Owner().Get<platform::AnimationPlayer>();
    // Kept off so that the flight doesn't run before PlayEnterBattleMovie asks for it.
    if (movieAnimator) movieAnimator->SetEnabled(false);
}

Camera* CameraMgr::UICamera() {
    CameraMgr* const manager = Exist() ? Inst() : nullptr;
    if (manager && manager->uiCamera) return manager->uiCamera.Get();
    const SceneObject* const object = platform::World::Current().Find("UICamera");
    Camera* const found = object ? object->Get<Camera>() : nullptr;
    // Kept for later calls. Without a manager there is nowhere to keep it, and each call searches
    // by name again.
    if (manager) manager->uiCamera = found;
    return found;
}

// A new kind needs a case here. CameraCnt must also reach it, or VisitManaged passes it by.
Camera* CameraMgr::GetCamera(CamType cameraType) const {
    switch (cameraType) {
        case CamType::UICamera: return UICamera();
        case CamType::MainCamera: return mainCamera.Get();
        case CamType::DetailCamera: return detailCamera.Get();
        case CamType::MiniMapCamera: return miniMapCamera.Get();
        case CamType::MovieCamera: return movieCamera.Get();
        case CamType::ExhibitionCamera: return exhibitionCamera.Get();
        case CamType::RigCamera: return rigCamera.Get();
        case CamType::StoreLuckyBoxCamera: return storeLuckyBoxCamera.Get();
    }
    return nullptr;
}

bool CameraMgr::IsActive(CamType cameraType) {
    const Camera* const camera = Exist() ? Inst()->GetCamera(cameraType) : nullptr;
    return camera && camera->Enabled();
}

void CameraMgr::SwitchCamera(CamType camType) {
    platform::Log::Debug("SwitchCamera:{CamType}", camType);
    // Set before the lookup, so the kind changes even when the camera is missing and the former
    // one stays enabled.
    _currentCameraType = camType;
    SwitchCamera(GetCamera(camType));
    if (camType == CamType::MovieCamera) PlayEnterBattleMovie();
    // Comes last, so listeners already find the new kind and camera.
    Messenger<>::Broadcast(MessengerName::MSG_SwitchWatchCamera);
}

void CameraMgr::SwitchCamera(Camera* newCamera) {
    if (IsMissing(newCamera) || newCamera == UICamera()) return;
    VisitManaged([&](Camera& camera) { camera.SetEnabled(&camera == newCamera); });
    _currentCamera = newCamera;
}

void CameraMgr::SetSubCamera(CamType camType, bool active) {
    platform::Log::Debug("SetSubCamera:{CamType} {Active}", camType, active);
    // Refused by kind before any lookup, and without a broadcast. The overload below compares the
    // cameras themselves.
    if (camType == _currentCameraType) {
        platform::Console::Error(std::string(CurrentIsRefused));
        return;
    }
    SetSubCamera(GetCamera(camType), active);
    Messenger<>::Broadcast(MessengerName::MSG_ActiveWatchCamera);
}

void CameraMgr::SetSubCamera(Camera* activeCamera, bool active) {
    if (IsMissing(activeCamera) || activeCamera == UICamera()) return;
    if (activeCamera == CurrentCamera()) {
        platform::Log::Error(CurrentIsRefused);
        return;
    }
    // Reaches just the cameras that belong to a kind, and leaves the others as they are.
    VisitManaged([&](Camera& camera) {
        if (&camera == activeCamera) camera.SetEnabled(active);
    });
}

void CameraMgr::PlayEnterBattleMovie() {
    if (!movieCamera) return;
    if (mainCamera && movieCameraParent) {
        const platform::Transform& from = mainCamera->Owner().Transform();
        // The rig is placed, not the camera, so the animation can start from wherever the main
        // camera stands.
        movieCameraParent->SetPosition(from.Position());
        movieCameraParent->SetRotation(from.Rotation());
    }
    if (!movieAnimator) return;
    // Construct switched it off, so it is enabled before it is told to play.
    movieAnimator->SetEnabled(true);
    movieAnimator->Play(EnterBattle);
}

static const platform::RegisterComponents<CameraMgr> registered;

}  // namespace Dorrik
