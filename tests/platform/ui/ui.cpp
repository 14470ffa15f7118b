#include "platform/ui/ui.hpp"

#include "platform/ui/button.hpp"
#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Failing : public Component, public ClickHandler {
public:
    void WhenClicked(const PointerEvent&) override { throw InvalidOperationError("broken"); }
};

class UiTest : public GameTest {
protected:
    UiTest() : Object(World.Create("button")), Button(Object.Add<platform::Button>()), Ui(platform::Ui::Current()) {
        Button.Clicked.Add([this] { ++Clicks; });
    }
    int Clicks = 0;
    SceneObject& Object;
    platform::Button& Button;
    platform::Ui& Ui;
};

}  // namespace

TEST_F(UiTest, AClickGoesToTheNearestHandlerAndSelectsItFirst) {
    SceneObject& label = World.Create("label", &World.Create("frame", &Object));
    SceneObject* selected = nullptr;
    Button.Clicked.Add([&] { selected = Ui.Selected(); });
    Ui.Click(label);
    EXPECT_EQ(Clicks, 1);
    EXPECT_EQ(selected, &Object);

    Ui.Press(nullptr);
    EXPECT_EQ(Ui.Selected(), nullptr);
    Ui.Select(&label);
    World.DestroyNow(label);
    EXPECT_EQ(Ui.Selected(), nullptr);
}

TEST_F(UiTest, OnlyAWholeLeftClickOnAWorkingButtonCounts) {
    SceneObject& other = World.Create("other");
    other.Add<platform::Button>();
    Ui.Press(&Object);
    Ui.Release(&other);
    Ui.Release(&Object);
    Ui.Press(&Object);
    Ui.Release(nullptr);
    Ui.Click(Object, {.Position = {}, .Button = PointerButton::Right});
    Button.SetInteractable(false);
    Ui.Click(Object);
    Button.SetInteractable(true);
    Button.SetEnabled(false);
    Ui.Click(Object);
    EXPECT_EQ(Clicks, 0);
    EXPECT_EQ(Ui.Selected(), nullptr);  // a disabled button handles nothing
}

TEST_F(UiTest, AHandlerMayFailOrDestroyItsObject) {
    Object.Add<Failing>();
    Button.Clicked.Add([&] { World.DestroyNow(Object); });
    Ui.Click(Object);
    EXPECT_EQ(Clicks, 1);
    EXPECT_THAT(TakeTexts(), ElementsAre());

    SceneObject& second = World.Create("second");
    second.Add<Failing>();
    second.Add<platform::Button>().Clicked.Add([this] { ++Clicks; });
    Ui.Click(second);
    EXPECT_EQ(Clicks, 2);
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("broken")));
}
