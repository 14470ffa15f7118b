/*
 * Checks which cameras are shown while a manager switches between them, and which messages it
 * sends. The fixture counts two messages and builds a manager with its cameras on demand.
 * SwitchCamera chooses the camera that shows the world, SetSubCamera turns others on or off beside
 * it, and the camera of the interface can be changed by neither. The last test follows a movie
 * camera that starts its flight from the place of the main camera.
 */
#include "widgets/map/camera_mgr.hpp"

#include "core/services/messenger.hpp"
#include "support/game_test.hpp"
#include "support/near.hpp"

using namespace testing;

namespace Dorrik {

using platform::Camera;
using platform::Vec3;

class CameraMgrTest : public GameTest {
protected:
    CameraMgrTest() {
        Messenger<>::AddListener(MessengerName::MSG_SwitchWatchCamera, {this, &CameraMgrTest::WhenSwitched});
        Messenger<>::AddListener(MessengerName::MSG_ActiveWatchCamera, {this, &CameraMgrTest::WhenActivated});
    }
    ~CameraMgrTest() override {
        // The same pairs of object and method as in the constructor. Without this the messenger
        // would keep a pointer to a fixture that is gone.
        Messenger<>::RemoveListener(MessengerName::MSG_SwitchWatchCamera, {this, &CameraMgrTest::WhenSwitched});
        Messenger<>::RemoveListener(MessengerName::MSG_ActiveWatchCamera, {this, &CameraMgrTest::WhenActivated});
    }
    // What is shown is recorded while the message is sent, so a test can tell that the cameras had
    // been switched before it went out.
    void WhenSwitched() { ++Switched, ShownWhenSwitched = Shown(); }
    void WhenActivated() { ++Activated; }

    Camera& Make(const char* name) { return World.Create(name).Add<Camera>(); }
    // A manager whose object becomes active with its members set, as that of a scene.
    CameraMgr& MakeManager(platform::SceneObject* movie = nullptr) {
        auto& object = World.Create("Cameras");
        object.SetActive(false);
        auto& manager = object.Add<CameraMgr>();
        manager.mainCamera = &Make("Main");
        manager.detailCamera = &Make("Detail");
        manager.miniMapCamera = &Make("MiniMap");
        manager.movieCameraTemplate = movie;
        // Activation comes last because the manager then works with the members it finds: the
        // movie camera has been made from its template when this returns.
        object.SetActive(true);
        return manager;
    }
    static std::vector<CamType> Shown() {
        std::vector<CamType> shown;
        // Goes by the values of the enum, so expected lists must be in that order, not in the
        // order of switching.
        for (int kind = 0; kind < CameraMgr::CameraCnt; ++kind)
            if (CameraMgr::IsActive(CamType(kind))) shown.push_back(CamType(kind));
        return shown;
    }

    int Switched = 0, Activated = 0;
    std::vector<CamType> ShownWhenSwitched;
};

TEST_F(CameraMgrTest, FindsTheCameraOfTheInterface) {
    EXPECT_EQ(CameraMgr::UICamera(), nullptr);
    Camera& ui = Make("UICamera");
    // Found by the name of its object, even without a manager. IsActive does need one.
    EXPECT_EQ(CameraMgr::UICamera(), &ui);
    EXPECT_FALSE(CameraMgr::IsActive(CamType::UICamera));  // no manager

    auto& manager = MakeManager();
    EXPECT_EQ(manager.GetCamera(CamType::UICamera), &ui);
    ui.Owner().Name = "renamed";
    // Once found the camera is kept, as its new name would no longer lead to it.
    EXPECT_EQ(CameraMgr::UICamera(), &ui);
    EXPECT_TRUE(CameraMgr::IsActive(CamType::UICamera));
    // A number that has no camera gives null.
    EXPECT_EQ(manager.GetCamera(CamType(8)), nullptr);
}

TEST_F(CameraMgrTest, ShowsTheWorldThroughOneCamera) {
    Camera& ui = Make("UICamera");
    auto& manager = MakeManager();
    EXPECT_EQ(manager.detailCamera->FarClipPlane, 4000);
    EXPECT_EQ(manager.CurrentCameraType(), CamType::UICamera);

    manager.SwitchCamera(CamType::DetailCamera);
    EXPECT_THAT(Shown(), ElementsAre(CamType::UICamera, CamType::DetailCamera));
    EXPECT_EQ(manager.CurrentCamera(), manager.detailCamera);
    EXPECT_TRUE(manager.IsDetailCamera() && manager.IsBattleMapCamera());

    // There is none of this kind, and that of the interface isn't switched.
    manager.SwitchCamera(CamType::ExhibitionCamera);
    manager.SwitchCamera(&ui);
    EXPECT_EQ(manager.CurrentCamera(), manager.detailCamera);
    // The kind asked for is remembered even if no camera belongs to it, so kind and camera differ
    // here. IsBattleMapCamera goes by the kind, while the detail camera goes on showing the world.
    EXPECT_EQ(manager.CurrentCameraType(), CamType::ExhibitionCamera);
    EXPECT_FALSE(manager.IsBattleMapCamera());
    EXPECT_THAT(Shown(), ElementsAre(CamType::UICamera, CamType::DetailCamera));
    // Three calls, but two messages.
    EXPECT_EQ(Switched, 2);
}

TEST_F(CameraMgrTest, SwitchesOthersBesideIt) {
    Make("UICamera");
    auto& manager = MakeManager();
    manager.SwitchCamera(CamType::MainCamera);
    manager.SetSubCamera(CamType::MiniMapCamera, true);
    EXPECT_THAT(Shown(), ElementsAre(CamType::UICamera, CamType::MainCamera, CamType::MiniMapCamera));
    manager.SetSubCamera(CamType::UICamera, false);
    EXPECT_THAT(Shown(), ElementsAre(CamType::UICamera, CamType::MainCamera, CamType::MiniMapCamera));
    // Two calls, two messages, although the second left the cameras as they were.
    EXPECT_EQ(Activated, 2);

    // Makes sure that the two texts checked next come from the refused calls.
    EXPECT_THAT(TakeTexts(), IsEmpty());
    manager.SetSubCamera(CamType::MainCamera, false);
    // The camera that shows the world is refused by its kind and by its pointer alike. It stays
    // on, and the count of messages stays at 2.
    manager.SetSubCamera(manager.mainCamera.Get(), false);
    EXPECT_THAT(TakeTexts(), ElementsAre("不可以操作当前主相机", HasSubstr("不可以操作当前主相机")));
    EXPECT_TRUE(CameraMgr::IsActive(CamType::MainCamera));
    EXPECT_EQ(Activated, 2);
}

TEST_F(CameraMgrTest, FliesIntoTheBattle) {
    const auto movie = World.CreateTemplate("Rig");
    // Away from zero, so that the check of the parent's position below shows that the manager
    // moves its copy to zero.
    movie->Transform().SetLocalPosition({7, 7, 7});
    auto& lens = World.Create("Lens", movie.get());
    lens.Add<Camera>();
    lens.Add<platform::AnimationPlayer>().Add("开场相机动画",
                                              {.Length = 1, .Pose = [](platform::SceneObject& object, float seconds) {
                                                   // 100 along the lens's own z axis for each second.
                                                   object.Transform().SetLocalPosition({0, 0, seconds * 100});
                                               }});
    auto& manager = MakeManager(movie.get());
    ASSERT_TRUE(manager.movieCamera);
    EXPECT_EQ(manager.movieCameraParent->LocalPosition(), Vec3{});
    manager.mainCamera->Owner().Transform().SetPosition({50, 0, 0});
    manager.mainCamera->Owner().Transform().SetEulerAngles({0, 90, 0});  // along +x
    RunFrames(2);
    // The animation must wait for the switch; two frames would have moved the lens already.
    EXPECT_EQ(manager.movieCamera->Owner().Transform().LocalPosition(), Vec3{});

    manager.SwitchCamera(CamType::MovieCamera);
    // This test makes no camera for the interface, so the movie camera is alone.
    EXPECT_THAT(ShownWhenSwitched, ElementsAre(CamType::MovieCamera));
    // The flight begins where the main camera stands, and with its direction: the lens's z axis
    // now points along the world's x.
    EXPECT_THAT(manager.movieCamera->Owner().Transform().Position(), Near(Vec3{50, 0, 0}));
    RunFrames(5);
    // Five frames of 0.1 seconds each: 50 + 0.5 * 100 = 100.
    EXPECT_THAT(manager.movieCamera->Owner().Transform().Position(), Near(Vec3{100, 0, 0}, 1e-3f));
    manager.SwitchCamera(CamType::MovieCamera);
    RunFrames(1);
    // Switching to the same camera again restarts the flight at 50, and one frame adds 10. Without
    // the restart it would be at 110.
    EXPECT_THAT(manager.movieCamera->Owner().Transform().Position(), Near(Vec3{60, 0, 0}, 1e-3f));
}

}  // namespace Dorrik
