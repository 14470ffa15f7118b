/*
 * Feeds pointer, keyboard and rebuild requests to the Ui and checks who hears of them, and in what
 * order. The fixture counts the clicks on one button, while Listener components write down their
 * calls as text. Presses, moves and releases take effect at once; typed keys, rebuilds and tints
 * wait for a frame. The Ui keeps the selection and what each finger holds between calls, so the
 * order of steps inside a test matters.
 */
#include "platform/ui/ui.hpp"

#include <random>

#include "platform/basics/text.hpp"
#include "platform/ui/button.hpp"
#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Stands for a handler that goes wrong, to show that the others on the same object are still
// called.
class Failing : public Component, public ClickHandler {
public:
    void WhenClicked(const PointerEvent&) override { throw InvalidOperationError("broken"); }
};

// Writes down what it hears.
class Listener : public Component,
                 public PressHandler,
                 public DragHandler,
                 public SelectHandler,
                 public SubmitHandler,
                 public KeyHandler,
                 public Rebuildable {
public:
    std::vector<std::string> Heard;
    // Empties the list as it hands it over, so each check sees only what came since the last one.
    std::vector<std::string> Take() { return std::exchange(Heard, {}); }
    void Ask(RebuildStage stage) { platform::Ui::Current().Ask(*this, stage); }

    void WhenPressed(const PointerEvent&) override { Heard.push_back("pressed"); }
    void WhenReleased(const PointerEvent&) override { Heard.push_back("released"); }
    void WhenDragBegins(const PointerEvent&) override { Heard.push_back("drag begins"); }
    void WhenDragged(const PointerEvent& event) override { Heard.push_back("dragged to " + NumberText(event.Position.x)); }
    void WhenDragEnds(const PointerEvent&) override { Heard.push_back("drag ends"); }
    void WhenSelected() override { Heard.push_back("selected"); }
    void WhenDeselected() override { Heard.push_back("deselected"); }
    void WhenSubmitted() override { Heard.push_back("submitted"); }
    void WhenTyped(std::span<const KeyEvent> keys) override {
        std::u16string text;
        // A key without a character is written as 0, so it stays visible in the text. Characters
        // are UTF-16 units, and an emoji comes as two of them; the whole text is therefore joined
        // before it is converted.
        for (const KeyEvent& key : keys) text += key.Character ? key.Character : u'0';
        Heard.push_back("typed " + ToUtf8(text));
    }

protected:
    void Rebuild(RebuildStage stage) override {
        Heard.push_back("stage " + std::to_string(static_cast<int>(stage)));
        // Asks from inside the rebuild. Overlay is still to come in this frame, but Layout and
        // Vertices have had their turn and must wait for the next one; otherwise this would never
        // end.
        if (stage == RebuildStage::Vertices) Ask(RebuildStage::Layout), Ask(RebuildStage::Overlay), Ask(RebuildStage::Vertices);
    }
};

class UiTest : public GameTest {
protected:
    // The members hide the types of the same name, hence platform:: in front of them. Object must
    // stay declared before Button, because members are initialised in the order of their
    // declaration and Button is added to Object.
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
    // Two levels below the button and without a handler of its own, so the click has to climb to
    // the button's object.
    SceneObject& label = World.Create("label", &World.Create("frame", &Object));
    SceneObject* selected = nullptr;
    Button.Clicked.Add([&] { selected = Ui.Selected(); });
    Ui.Click(label);
    EXPECT_EQ(Clicks, 1);
    EXPECT_EQ(selected, &Object);

    Ui.Press(nullptr);
    EXPECT_EQ(Ui.Selected(), nullptr);
    // Selecting directly doesn't climb: the label itself is selected, and destroying it must clear
    // the selection.
    Ui.Select(&label);
    World.DestroyNow(label);
    EXPECT_EQ(Ui.Selected(), nullptr);
}

TEST_F(UiTest, OnlyAWholeLeftClickOnAWorkingButtonCounts) {
    SceneObject& other = World.Create("other");
    other.Add<platform::Button>();
    Ui.Press(&Object);
    Ui.Release(&other);
    // The release over the other button has already ended the press, so this one has nothing to
    // complete.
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
    // Runs after the counter but before Failing, which was added later. Once the object is gone
    // Failing must not be called, so no message appears.
    Button.Clicked.Add([&] { World.DestroyNow(Object); });
    Ui.Click(Object);
    EXPECT_EQ(Clicks, 1);
    EXPECT_THAT(TakeTexts(), ElementsAre());

    SceneObject& second = World.Create("second");
    // Here Failing comes first: its exception is logged, and the button still gets its click.
    second.Add<Failing>();
    second.Add<platform::Button>().Clicked.Add([this] { ++Clicks; });
    Ui.Click(second);
    EXPECT_EQ(Clicks, 2);
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("broken")));
}

TEST_F(UiTest, TheSelectedObjectHearsOfTheKeyboard) {
    Listener& field = World.Create("field").Add<Listener>();
    Ui.Type("lost");
    // Keys typed while nothing is selected are dropped in this frame, so the field selected next
    // doesn't get them.
    RunFrames(1);
    Ui.Press(&field.Owner());
    EXPECT_THAT(field.Take(), ElementsAre("selected", "pressed"));
    Ui.Type("h\U0001F600");
    Ui.Compose("ni");
    EXPECT_EQ(Ui.Composition().Text, "ni");
    Ui.Submit();
    RunFrames(2);
    // Submitting is heard at once and the typed keys only in the frame, though they came first.
    // The second frame brings nothing more, so keys are delivered once. The text being composed
    // isn't typed, and the last 0 is a key without a character.
    EXPECT_THAT(field.Take(), ElementsAre("submitted", "typed h\U0001F6000"));
    Ui.Select(&Object);
    Ui.Type("x");
    Ui.Submit();
    RunFrames(1);
    EXPECT_THAT(field.Take(), ElementsAre("deselected"));
}

TEST_F(UiTest, ADragIsNoClickOnWhatLiesAbove) {
    Listener& row = World.Create("row", &Object).Add<Listener>();
    Ui.Press(&row.Owner(), {.Position = {100, 0}});
    Ui.Move({.Position = {105, 0}});
    Ui.Release(&row.Owner());
    EXPECT_THAT(row.Take(), ElementsAre("selected", "pressed", "released"));
    // The row handles presses but no clicks, so the click goes on to the button above it.
    EXPECT_EQ(Clicks, 1);  // the finger only slipped

    Ui.Press(&row.Owner(), {.Position = {100, 0}});
    Ui.Move({.Position = {150, 0}});
    // Only 1 pixel from the start again, but a drag that has begun stays a drag, and its release
    // is no click.
    Ui.Move({.Position = {101, 0}});
    EXPECT_EQ(Ui.PointerPosition, (Vec2{101, 0}));
    Ui.Release(&row.Owner());
    EXPECT_THAT(row.Take(), ElementsAre("pressed", "drag begins", "dragged to 150", "dragged to 101", "released", "drag ends"));
    EXPECT_EQ(Clicks, 1);
}

TEST_F(UiTest, AFingerSlipsFurtherOnADenseScreen) {
    Listener& row = World.Create("row", &Object).Add<Listener>();
    Device->Dpi = 460;
    // 20 pixels at 460 per inch are only about 1.1 mm, so this still counts as a click, while 50
    // pixels on the usual test screen begin a drag.
    Ui.Press(&row.Owner(), {.Position = {100, 0}});
    Ui.Move({.Position = {120, 0}});  // as far as 4 pixels of a common screen
    Ui.Release(&row.Owner());
    EXPECT_EQ(Clicks, 1);
}

TEST_F(UiTest, EachFingerPressesForItself) {
    Listener& row = World.Create("row").Add<Listener>();
    Ui.Press(&Object, {.Position = {0, 0}, .Finger = 1});
    Ui.Press(&row.Owner(), {.Position = {100, 0}, .Finger = 2});
    Ui.Move({.Position = {150, 0}, .Finger = 2});
    // The pointer position belongs to the finger that pressed first. When that one is lifted, it
    // passes to finger 2 at 150.
    EXPECT_EQ(Ui.PointerPosition, Vec2{});  // the first finger rests
    EXPECT_EQ(Button.CurrentState(), Selectable::State::Pressed);
    Ui.Press(&row.Owner(), {.Position = {200, 0}, .Finger = 3});
    Ui.Move({.Position = {250, 0}, .Finger = 3});  // another one drags the row already
    Ui.Release(&Object, {.Position = {}, .Finger = 1});
    EXPECT_EQ(Ui.PointerPosition, (Vec2{150, 0}));
    EXPECT_EQ(Clicks, 1);
    EXPECT_EQ(Button.CurrentState(), Selectable::State::Normal);
    EXPECT_THAT(row.Take(), ElementsAre("selected", "pressed", "drag begins", "dragged to 150", "pressed"));
    Ui.Release(nullptr, {.Position = {}, .Finger = 2});
    // Finger 2 has let go of the row, so finger 3, which was still pressing it, can begin its own
    // drag now.
    Ui.Move({.Position = {260, 0}, .Finger = 3});
    Ui.Release(nullptr, {.Position = {}, .Finger = 3});
    EXPECT_THAT(row.Take(), ElementsAre("released", "drag ends", "drag begins", "dragged to 260", "released", "drag ends"));
}

TEST_F(UiTest, WhateverFingersDoNothingStaysPressed) {
    // The engine's numbers are fixed by the standard, and the remainder is used because the
    // library's distributions may differ between platforms. So each run makes the same moves.
    std::mt19937 random(1);
    const auto any = [&](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
    Listener& list = World.Create("list").Add<Listener>();
    Listener& row = World.Create("row", &list.Owner()).Add<Listener>();
    auto& inRow = World.Create("button", &row.Owner()).Add<platform::Button>();
    SceneObject* const objects[] = {nullptr, &Object, &list.Owner(), &row.Owner(), &inRow.Owner()};
    for (int round = 0; round < 200; ++round) {
        for (int step = 0; step < 30; ++step) {
            PointerEvent event{.Position = {static_cast<float>(any(50)), 0}, .Finger = any(3)};
            if (any(5) == 0) event.Button = PointerButton::Right;
            SceneObject* const hit = objects[any(std::size(objects))];
            switch (any(7)) {
                case 0:
                case 1: Ui.Press(hit, event); break;
                case 2: Ui.Release(hit, event); break;
                case 3: inRow.SetEnabled(!inRow.Enabled()); break;
                // Covers 4 to 6, so moves are the most frequent step and drags come about often
                // enough.
                default: Ui.Move(event);
            }
        }
        // Lifts every finger with both buttons, whatever is still held; releasing something that
        // isn't pressed must do no harm.
        for (int finger = 0; finger < 3; ++finger)
            for (const auto button : {PointerButton::Left, PointerButton::Right})
                Ui.Release(nullptr, {.Position = {}, .Button = button, .Finger = finger});
        // A far move after all releases: it must not begin or continue a drag.
        Ui.Move({.Position = {1000, 0}});
        for (const auto* const button : {&Button, &inRow}) ASSERT_NE(button->CurrentState(), Selectable::State::Pressed) << round;
        for (Listener* const listener : {&list, &row}) {
            int pressed = 0, drags = 0;
            for (const std::string& heard : listener->Take()) {
                // Adds 1 for a press and takes 1 away for a release, so 0 at the end means that
                // each press was answered. Drags are checked after each entry too, as two must
                // never overlap.
                pressed += (heard == "pressed") - (heard == "released");
                drags += (heard == "drag begins") - (heard == "drag ends");
                ASSERT_TRUE(drags == 0 || drags == 1) << round;
                ASSERT_TRUE(drags == 1 || !heard.starts_with("dragged")) << round;
            }
            ASSERT_EQ(pressed, 0) << round;
            ASSERT_EQ(drags, 0) << round;
        }
    }
}

TEST_F(UiTest, RebuildsInStages) {
    Listener& a = World.Create("a").Add<Listener>();
    a.Ask(RebuildStage::Overlay);
    a.Ask(RebuildStage::Layout);
    a.Ask(RebuildStage::Layout);
    RunFrames(1);
    // Stages run in their own order, not in that of the requests, and a stage asked for twice runs
    // once.
    EXPECT_THAT(a.Take(), ElementsAre("stage 0", "stage 3"));
    a.Ask(RebuildStage::Vertices);
    RunFrames(1);
    EXPECT_THAT(a.Take(), ElementsAre("stage 1", "stage 3"));
    RunFrames(1);  // what came too late for the frame before
    EXPECT_THAT(a.Take(), ElementsAre("stage 0", "stage 1", "stage 3"));
    a.SetEnabled(false);
    RunFrames(1);
    EXPECT_THAT(a.Take(), ElementsAre());
}

TEST_F(UiTest, AWidgetTintsItsGraphicByItsState) {
    Graphic& graphic = Object.Add<Graphic>();
    Button.Tints = {{1, 1, 1, 1}, {0, 1, 1, 1}, {0, 0, 1, 1}, {0, 0, 0, 1}, 0.2f};
    Ui.Press(&Object);
    RunFrames(1);
    // The fade takes 0.2 s and a frame 0.1 s, so the tint is halfway from (1, 1, 1) to (0, 0, 1).
    // The three frames used further down are enough to finish any fade.
    EXPECT_EQ(graphic.Tint, (Color{0.5f, 0.5f, 1, 1}));
    RunFrames(1);
    EXPECT_EQ(graphic.Tint, Button.Tints.Pressed);
    Ui.Release(&Object);
    RunFrames(3);
    // The released button is still selected and so stays highlighted until the selection is
    // cleared.
    EXPECT_EQ(graphic.Tint, Button.Tints.Highlighted);
    Ui.Select(nullptr);
    RunFrames(3);
    EXPECT_EQ(graphic.Tint, Button.Tints.Normal);
    Button.SetInteractable(false);
    RunFrames(3);
    EXPECT_EQ(graphic.Tint, Button.Tints.Disabled);
}
