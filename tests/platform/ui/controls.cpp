/*
 * Checks toggles, sliders and dropdowns, first through setters and direct clicks, then on pages
 * built from JSON templates. Page makes the objects and runs a frame; presses, moves and taps then
 * go in as screen points. The control under the point changes its value, tells its listeners and
 * updates the parts it was given, such as a fill, a knob or a caption. The steps of a test build
 * on each other, because the controls keep their state between them.
 */
#include "platform/ui/controls.hpp"

#include "platform/ui/canvas.hpp"
#include "platform/ui/hits.hpp"
#include "platform/ui/templates.hpp"
#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;

using ControlsTest = GameTest;

// The first click turns it on. Setting it on again is no change, and the last click finds it not
// interactable, so one notice is heard.
TEST_F(ControlsTest, AToggleFollowsClicksAndTellsOfChangesOnly) {
    Toggle& toggle = World.Create("toggle").Add<Toggle>();
    std::vector<bool> heard;
    toggle.Changed.Add([&](bool on) { heard.push_back(on); });
    platform::Ui::Current().Click(toggle.Owner());
    toggle.SetIsOn(true);
    toggle.SetInteractable(false);
    platform::Ui::Current().Click(toggle.Owner());
    EXPECT_THAT(heard, ElementsAre(true));
}

TEST_F(ControlsTest, ASliderStaysBetweenItsEnds) {
    Slider& slider = World.Create("slider").Add<Slider>();
    slider.SetValue(7);
    EXPECT_EQ(slider.Value(), 1);
    slider.SetMaxValue(10);
    slider.SetValue(3.7f);
    // The present value is fitted at once: 3.7 becomes 4 here, and the new lower end lifts it to 6
    // below.
    slider.SetWholeNumbers(true);
    EXPECT_EQ(slider.Value(), 4);
    slider.SetMinValue(6);
    EXPECT_EQ(slider.Value(), 6);
}

TEST_F(ControlsTest, AToggleShowsItsMark) {
    Toggle& toggle = World.Create("toggle").Add<Toggle>();
    Graphic& mark = World.Create("mark", &toggle.Owner()).Add<Graphic>();
    toggle.Mark = &mark;
    // Enabling the toggle anew brings the mark, assigned just before, into line with its state.
    toggle.SetEnabled(false);
    toggle.SetEnabled(true);
    EXPECT_FALSE(mark.IsActive());
    // The mark handles no clicks itself; the click passes up to the toggle above it.
    platform::Ui::Current().Click(mark.Owner());
    EXPECT_TRUE(mark.IsActive());
}

// On a screen of 400 x 400 pixels, from a template.
class ShownControlsTest : public GameTest {
protected:
    ShownControlsTest() { Device->Screen = {400, 400, 60}; }
    SceneObject& Page(std::string_view json) {
        const auto page = ReadTemplate(json);
        SceneObject& made = World.Instantiate(*page);
        RunFrames(1);
        return made;
    }
    void Tap(Vec2 point) {
        PressAt(point);
        ReleaseAt(point);
        // The frame lets a list that was opened or closed settle before the next tap or look-up.
        RunFrames(1);
    }
};

TEST_F(ShownControlsTest, ASliderFollowsTheFingerAndKeys) {
    // Fill and Knob name their objects by paths from the page. The slider's image is 220 wide and
    // so reaches 10 beyond the track at either end.
    SceneObject& page = Page(R"({"Name": "Page", "Components": [{"Type": "platform.Canvas"}], "Children": [
      {"Name": "Slider", "Components": [
        {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 220, "y": 20}}},
        {"Type": "platform.Image"},
        {"Type": "platform.Slider", "Members": {
          "MaxValue": 10, "Value": 2, "Fill": "Slider/Track/Fill", "Knob": "Slider/Track/Knob"}}],
       "Children": [{"Name": "Track", "Components": [
         {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 200, "y": 10}}}],
        "Children": [
         {"Name": "Fill", "Components": [{"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 0, "y": 10}}}]},
         {"Name": "Knob", "Components": [
           {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 20, "y": 20}}}, {"Type": "platform.Image"}]}]}]}]})");
    auto& slider = *page.FindChild("Slider")->Get<Slider>();
    const auto& fill = *page.FindChild("Slider/Track/Fill")->Get<UiRectangle>();
    const auto& knob = *page.FindChild("Slider/Track/Knob")->Get<UiRectangle>();
    EXPECT_EQ(fill.Size(), (Vec2{40, 10}));  // the track reaches from 100 to 300
    EXPECT_EQ(knob.Position(), (Vec3{140, 200, 0}));

    // A press on the track sets the value: (250 - 100) / 200 of 10 is 7.5. The moves after it
    // ignore the height and stop at the ends, even far outside the slider.
    PressAt({250, 200});
    EXPECT_FLOAT_EQ(slider.Value(), 7.5f);
    Ui& ui = Ui::Current();
    ui.Move({.Position = {200, 300}});
    EXPECT_FLOAT_EQ(slider.Value(), 5);
    ui.Move({.Position = {900, 200}});
    EXPECT_FLOAT_EQ(slider.Value(), 10);
    EXPECT_EQ(fill.Size().x, 200);
    ReleaseAt({900, 200});

    PressAt({295, 200});  // beside the middle of the knob, which doesn't jump
    EXPECT_EQ(slider.Value(), 10);
    // The press was 5 to the left of the knob's middle at 300, and that offset is kept: the middle
    // goes to 280, which stands for 9.
    ui.Move({.Position = {275, 200}});
    EXPECT_FLOAT_EQ(slider.Value(), 9);
    ReleaseAt({275, 200});

    // The key reaches the slider that was pressed last and takes off 1.
    ui.Type({.Code = Key::Left, .CommandName = {}});
    RunFrames(1);
    EXPECT_FLOAT_EQ(slider.Value(), 8);
    slider.SetInteractable(false);
    PressAt({100, 200});
    ui.Type({.Code = Key::Left, .CommandName = {}});
    RunFrames(1);
    EXPECT_FLOAT_EQ(slider.Value(), 8);
}

TEST_F(ShownControlsTest, ADropdownOpensAListOfItsOptions) {
    SceneObject& page = Page(R"({"Name": "Page", "Components": [{"Type": "platform.Canvas"}], "Children": [
      {"Name": "Dropdown", "Components": [
        {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 100, "y": 20}}},
        {"Type": "platform.Image"},
        {"Type": "platform.Dropdown", "Members": {
          "Options": [{"Text": "small"}, {"Text": "medium"}, {"Text": "large"}], "Value": 1, "Caption": "Dropdown/Caption",
          "List": "Dropdown/List", "Item": "Dropdown/List/Item", "ItemText": "Dropdown/List/Item/Text"}}],
       "Children": [
        {"Name": "Caption", "Components": [{"Type": "platform.Label"}]},
        {"Name": "List", "Active": false, "Components": [{"Type": "platform.UiRectangle", "Members": {
          "AnchorMin": {"x": 0, "y": 0}, "AnchorMax": {"x": 1, "y": 0}, "Pivot": {"x": 0.5, "y": 1},
          "SizeDelta": {"x": 0, "y": 30}}}],
         "Children": [{"Name": "Item", "Components": [
           {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 100, "y": 30}}}, {"Type": "platform.Image"},
           {"Type": "platform.Toggle", "Members": {"Mark": "Dropdown/List/Item/Mark"}}],
          "Children": [{"Name": "Mark", "Components": [{"Type": "platform.Image", "Members": {"TakesHits": false}}]},
                       {"Name": "Text", "Components": [{"Type": "platform.Label", "Members": {"TakesHits": false}}]}]}]}]},
      {"Name": "Below", "Components": [
        {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 400, "y": 400}}},
        {"Type": "platform.Image"}, {"Type": "platform.Toggle"}]}]})");
    // Below covers the whole screen. Behind the dropdown, it would be switched by a tap that the
    // curtain let through.
    page.FindChild("Below")->SetSiblingIndex(0);
    auto& dropdown = *page.FindChild("Dropdown")->Get<Dropdown>();
    auto& below = *page.FindChild("Below")->Get<Toggle>();
    const auto& caption = *page.FindChild("Dropdown/Caption")->Get<Label>();
    std::vector<int> heard;
    dropdown.Changed.Add([&](int index) { heard.push_back(index); });
    EXPECT_EQ(caption.Text(), "medium");

    Tap({200, 200});
    // The open list stands under a curtain that is a child of the page, not of the dropdown.
    const SceneObject* const list = page.FindChild("Dropdown Curtain/List");
    ASSERT_TRUE(list);
    std::string shown;
    for (const auto& item : list->Children()) {
        shown += item->FindChild("Mark")->Get<Image>()->IsActive() ? "*" : "";
        shown += item->FindChild("Text")->Get<Label>()->Text() + " ";
    }
    EXPECT_EQ(shown, "small *medium large ");
    // Items are 30 high and count down from 190: the third spans 100 to 130, so 125 picks index 2.
    // The curtain goes with the choice, so `list` must not be read after this tap.
    Tap({200, 185 - 60});  // the list hangs on the lower edge, at 190
    EXPECT_THAT(heard, ElementsAre(2));
    EXPECT_EQ(caption.Text(), "large");
    EXPECT_EQ(page.FindChild("Dropdown Curtain"), nullptr);

    Tap({200, 200});
    // The curtain takes this tap and closes the list, so Below stays off.
    Tap({20, 20});  // beside it
    EXPECT_EQ(page.FindChild("Dropdown Curtain"), nullptr);
    EXPECT_FALSE(below.IsOn());
    Tap({200, 200});
    // Choosing the present option closes the list without a notice.
    Tap({200, 185 - 60});  // the same again
    EXPECT_THAT(heard, ElementsAre(2));
    EXPECT_EQ(page.FindChild("Dropdown Curtain"), nullptr);

    // The dropdown now spans 40 to 60, too low for a list of 90 beneath it. The list is moved up
    // to span 0 to 90, its first item from 60 to 90, so 75 picks index 0.
    page.FindChild("Dropdown")->Get<UiRectangle>()->SetAnchoredPosition({0, -150});
    Tap({200, 50});
    Tap({200, 75});  // all three stand on the lower edge of the screen
    EXPECT_THAT(heard, ElementsAre(2, 0));
    page.FindChild("Dropdown")->Get<UiRectangle>()->SetAnchoredPosition({});

    Tap({200, 200});
    // The open list still has its third item, but index 2 no longer names an option, so the tap
    // must change nothing.
    dropdown.Options.pop_back();
    Tap({200, 185 - 60});  // the one that is gone
    EXPECT_THAT(heard, ElementsAre(2, 0));

    Tap({200, 200});
    // Switching the dropdown off closes its list, and Open does nothing while it is off. Without
    // options a tap opens no list either, and the caption goes blank.
    dropdown.Owner().SetActive(false);
    EXPECT_EQ(page.FindChild("Dropdown Curtain"), nullptr);
    dropdown.Open();
    EXPECT_EQ(page.FindChild("Dropdown Curtain"), nullptr);
    dropdown.Options.clear();
    dropdown.Owner().SetActive(true);
    Tap({200, 200});
    EXPECT_EQ(page.FindChild("Dropdown Curtain"), nullptr);
    EXPECT_EQ(caption.Text(), "");
}
