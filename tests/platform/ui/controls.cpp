#include "platform/ui/controls.hpp"

#include "platform/ui/ui.hpp"
#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;

using ControlsTest = GameTest;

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
    slider.SetWholeNumbers(true);
    EXPECT_EQ(slider.Value(), 4);
    slider.SetMinValue(6);
    EXPECT_EQ(slider.Value(), 6);
}

TEST_F(ControlsTest, AnInputFieldCutsLongTexts) {
    InputField& field = World.Create("field").Add<InputField>();
    std::vector<std::string> heard;
    field.Changed.Add([&](const std::string& text) { heard.push_back(text); });
    field.SetText("abcdef");
    field.SetCharacterLimit(3);
    EXPECT_EQ(field.Text(), "abcdef");
    field.SetText("äöüß");
    field.SetText("äöüx");          // the same once it is cut
    field.SetText("ab\U0001F600");  // two units, of which only one would fit
    EXPECT_THAT(heard, ElementsAre("abcdef", "äöü", "ab"));
}
