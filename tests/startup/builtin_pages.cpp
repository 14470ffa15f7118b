/*
 * Plays the loading page and the confirmation page frame by frame, without the update step. The
 * widgets are made by hand and assigned to the pages' fields, which are then checked after frames
 * or clicks. Play sets the frame time anew for each frame, so the bar's positions can be worked
 * out exactly.
 */
#include "startup/builtin_pages.hpp"

#include "core/time/time.hpp"
#include "platform/ui/ui.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class BuiltinPagesTest : public GameTest {
protected:
    template <class T>
    T& Make(const char* name) {
        return World.Create(name).Add<T>();
    }
    // Frames of a tenth of a second in which the clock snapshot runs along.
    void Play(int frames) {
        for (int i = 0; i < frames; ++i) {
            Time::deltaTime = 0.1f;
            RunFrames(1);
        }
    }
};

TEST_F(BuiltinPagesTest, TheBarMovesByItself) {
    auto& page = Make<BuiltinLoadingPage>("Loading");
    page.LoadingText = &Make<platform::Label>("Text");
    page.ProgressBar = &Make<platform::UiRectangle>("Bar");
    const auto shown = [&] { return page.ProgressBar->AnchorMax().x; };

    Play(1);
    EXPECT_EQ(page.LoadingText->Text(), "Loading");
    // The bar gains 0.2 a second: 0.02 after one frame of 0.1 seconds, 0.1 after five.
    EXPECT_NEAR(shown(), 0.02, 1e-5);
    Play(4);
    EXPECT_NEAR(shown(), 0.1, 1e-5);
    page.SetDownloadProgress(0.5f, "half");
    Play(1);
    EXPECT_EQ(shown(), 0.5f);
    EXPECT_EQ(page.LoadingText->Text(), "half");
    // Starts again from 0 and, without a text, keeps the old one. The -1 below keeps the position
    // instead, so the next frame gives 0.02 + 0.02 = 0.04.
    page.ResumeLoadProgress(0);
    Play(1);
    EXPECT_NEAR(shown(), 0.02, 1e-5);
    EXPECT_EQ(page.LoadingText->Text(), "half");
    page.ResumeLoadProgress(-1, "on");
    Play(1);
    EXPECT_NEAR(shown(), 0.04, 1e-5);
    EXPECT_EQ(page.LoadingText->Text(), "on");

    page.StopLoadProgress();
    // Values outside 0 to 1 are clamped, and only the x anchor moves.
    page.SetProgress(1.7f);
    EXPECT_EQ(shown(), 1);
    page.SetProgress(-1);
    EXPECT_EQ(shown(), 0);
    EXPECT_EQ(page.ProgressBar->AnchorMax().y, 0.5f);
}

TEST_F(BuiltinPagesTest, TheBarRunsToItsEnd) {
    auto& page = Make<BuiltinLoadingPage>("Loading");  // without widgets
    page.ProgressBar = &Make<platform::UiRectangle>("Bar");
    // LoadingText is null here, so the page must manage without a label.
    page.SetDownloadProgress(0.5f);
    const auto wait = page.Wait(1, 0.8f);
    Play(3);
    EXPECT_LT(page.ProgressBar->AnchorMax().x, 1);
    Play(1);
    EXPECT_FLOAT_EQ(page.ProgressBar->AnchorMax().x, 1);
    Play(5);
    // The bar was full after 0.4 seconds, yet the wait is still open at 0.9 and done by 1.1: its
    // first argument is the time in seconds.
    EXPECT_FALSE(wait.IsDone());
    Play(2);
    EXPECT_TRUE(wait.IsDone());
    EXPECT_TRUE(page.Wait(1, 0.8f).IsDone());
    EXPECT_TRUE(page.Wait(2, 0).IsDone());
}

TEST_F(BuiltinPagesTest, AsksOneThingAfterTheOther) {
    auto& page = Make<BuiltinConfirmPage>("Confirm");
    for (auto* button : {&page.CancelButton, &page.OkButton, &page.CenterButton}) *button = &Make<platform::Button>("Button");
    for (auto* label : {&page.CancelButtonText, &page.OKButtonText, &page.CenterButtonText, &page.TitleText, &page.ContentText})
        *label = &Make<platform::Label>("Label");
    page.Owner().SetActive(false);

    std::vector<std::string> pressed;
    // The inner lambda copies what, a parameter that is gone once notes returns, but refers to
    // pressed, which outlives the clicks.
    const auto notes = [&](const char* what) { return [&pressed, what] { pressed.push_back(what); }; };
    page.Show("Title", "Content", "Centre", [&] {
        pressed.push_back("centre");
        // Asks again from inside the callback. The page must therefore hide before it calls back;
        // hiding afterwards would close this second question.
        page.Show("Next", "?", "No", notes("no"), "Yes", notes("yes"));
    });
    EXPECT_TRUE(page.Owner().IsActive());
    EXPECT_FALSE(page.OkButton->Owner().IsActive());
    EXPECT_EQ(page.TitleText->Text() + page.ContentText->Text() + page.CenterButtonText->Text(), "TitleContentCentre");

    platform::Ui::Current().Click(page.CenterButton->Owner());
    EXPECT_TRUE(page.Owner().IsActive());
    EXPECT_FALSE(page.CenterButton->Owner().IsActive());
    EXPECT_EQ(page.TitleText->Text() + page.CancelButtonText->Text() + page.OKButtonText->Text(), "NextNoYes");
    platform::Ui::Current().Click(page.OkButton->Owner());
    EXPECT_THAT(pressed, ElementsAre("centre", "yes"));
    EXPECT_FALSE(page.Owner().IsActive());

    // The callback may be empty; the click then just closes the page.
    page.Show("", "", "Centre", {});
    platform::Ui::Current().Click(page.CenterButton->Owner());
    EXPECT_FALSE(page.Owner().IsActive());
}

}  // namespace Dorrik
