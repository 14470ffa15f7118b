// Opening a page full of texts for the first time, up to the end of the frame in which it is seen.
#include <benchmark/benchmark.h>

#include "platform/basics/console.hpp"
#include "platform/device/files.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/label.hpp"
#include "ui/page_mgr.hpp"

namespace {

// Times how long a page with many labels takes to open and to pass through its first frame.
// OpenPage builds a template with the labels once, hands it to PageMgr through PageLoader, and
// then shows and destroys the page in turn.
class MailPage : public Dorrik::AbstractPage {
    void OnCreate() override {}
    void OnBringIn() override {}
};

void OpenPage(benchmark::State& state) {
    const auto console = platform::Console::Redirect([](auto...) {});
    platform::World world;
    auto& canvas = world.Create("canvas").Add<platform::Canvas>();
    Dorrik::PageMgr::Init(canvas, static_cast<platform::UiRectangle&>(canvas.Owner().Transform()));
    const auto original = world.CreateTemplate("page");
    original->Add<platform::UiRectangle>();
    original->Add<MailPage>();
    const auto font = platform::OpenFont(platform::ReadFile("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));
    for (int i = 0; i < state.range(0); ++i) {
        auto& label = world.Create("label", original.get()).Add<platform::Label>();
        label.SetFont(font);
        label.SetText("Message " + std::to_string(i));
    }
    // Returns the template whatever name is asked for. It captures a local by reference and is
    // therefore reset before the function ends.
    Dorrik::PageMgr::PageLoader = [&](const std::string&) { return original; };
    for (auto _ : state) {
        Dorrik::AbstractPage* const page = Dorrik::PageMgr::ShowPopPage("MailPage");
        world.Frame(1.0 / 60);
        // Clearing away isn't timed. The page is destroyed and a frame run, so that the next round
        // opens it anew.
        state.PauseTiming();
        world.DestroyNow(page->Owner());
        world.Frame(1.0 / 60);
        state.ResumeTiming();
    }
    Dorrik::PageMgr::PageLoader = nullptr;
    platform::Console::Redirect(console);
}
BENCHMARK(OpenPage)->Arg(300);

}  // namespace
