/*
 * Clicks a button at chosen times and checks which clicks reach the bound command. Click sets the
 * world's unscaled clock before it raises the button's event, so the gaps between clicks are exact
 * and no test has to wait. AddCommand installs an action that stores the current click time in
 * Run, which the tests then compare with the times they clicked.
 */
#include "ui/bindings/click_bindings.hpp"

#include "platform/basics/errors.hpp"
#include "platform/ui/ui.hpp"
#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using namespace Dorrik::UIBinding::Widgets;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class ClickBindingsTest : public ElementTest {
protected:
    // The sounds are static and may hold references to a test's locals, so they must not outlive
    // the test.
    ~ClickBindingsTest() override { UiOnClickBinding::SoundAction = UiOnClickParamsBinding::SoundAction = nullptr; }

    template <class B>
    B& AddCommand() {
        B& binding = Add<B>(Button);
        // The parameter pack lets one lambda serve actions with and without arguments.
        binding.Action = [this](auto&&...) { Run.push_back(At); };
        return binding;
    }
    // At a real time in seconds.
    void Click(double time) {
        At = time;
        World.Clock.UnscaledTime = time;
        Button.Clicked();
    }

    platform::Button& Button = Widget<platform::Button>();
    std::vector<double> Run;
    double At = 0;
};

}  // namespace

TEST_F(ClickBindingsTest, ClicksInQuickSuccessionCountOnce) {
    auto& binding = AddCommand<UiOnClickBinding>();
    std::vector<std::size_t> runBeforeSound;
    UiOnClickBinding::SoundAction = [&] { runBeforeSound.push_back(Run.size()); };
    // 0.25 is too close to time zero and 10.3 too close to 10, while 10.5, exactly half a second
    // after 10, counts again.
    for (const double time : {0.25, 10.0, 10.3, 10.5}) Click(time);
    binding.Block = true;
    // A blocked click starts no new wait, or the one at 11.25 would be lost.
    Click(11);
    binding.Block = false;
    Click(11.25);
    binding.OnUnBinding();
    Click(12);
    EXPECT_THAT(Run, ElementsAre(10, 10.5, 11.25));
    // The sound comes before the command: at the first sound nothing has run yet.
    EXPECT_THAT(runBeforeSound, ElementsAre(0, 1, 2));
    World.DestroyNow(binding);
    EXPECT_EQ(Button.Clicked.Count(), 0u);
}

TEST_F(ClickBindingsTest, AnItemsViewNamesTheItemsClick) {
    auto& binding = Button.Owner().Add<UiClickItemBinding>();
    binding.Path = "Other";
    binding.WhenValidated();
    EXPECT_EQ(binding.Path, "ClickItem");
}

TEST_F(ClickBindingsTest, ArgumentsComeAlongAndErrorsGoToTheConsole) {
    auto& binding = Add<UiOnClickParamsBinding>(Button);
    UiOnClickBinding::SoundAction = [] { FAIL() << "The sound of other clicks."; };
    binding.Params = {{SupportType::Int, "42"}};
    std::vector<platform::Value> got;
    binding.Action = [&](const platform::ValueList& arguments) {
        got = arguments;
        throw platform::InvalidOperationError("broken");
    };
    Click(10);
    EXPECT_THAT(got, ElementsAre(42));
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("broken")));
    // The text is read as a number only when a click counts, so two clicks this close leave one
    // message.
    binding.Params = {{SupportType::Int, "x"}};
    Click(10.4);
    Click(10.5);
    EXPECT_EQ(TakeTexts().size(), 1u);
}

TEST_F(ClickBindingsTest, DoubleClicks) {
    auto& binding = AddCommand<UiDoubleClickBinding>();
    // A gap of 0.3 makes a pair and 0.5 does not. The click at 10.5 begins a new pair, although it
    // follows 10.3 closely, because a finished pair is used up.
    for (const double time : {10.0, 10.3, 10.5, 10.7, 20.0, 20.5}) Click(time);
    EXPECT_THAT(Run, ElementsAre(10.3, 10.7));
    // Without a time to wait for a partner, both clicks at 30 run the command.
    binding.ClickDuration = 0;
    Click(30);
    Click(30);
    EXPECT_EQ(Run.size(), 4u);
}
