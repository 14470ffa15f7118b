// What a chat message costs from its text to its mesh: one of a thousand letters, and one ten times as long.
#include <benchmark/benchmark.h>

#include "platform/device/files.hpp"
#include "platform/scene/world.hpp"
#include "widgets/text/emoji_setting.hpp"
#include "widgets/text/link_image_text.hpp"

namespace {

using namespace Dorrik::CustomUI;

void ShowChatText(benchmark::State& state, std::string_view piece) {
    platform::World world;
    EmojiSetting::Current = std::make_shared<EmojiSetting>();
    const auto item = world.CreateTemplate("Emoji");
    item->Add<TextEmojiItem>();
    LinkImageText::SetAniEmojiDel(
        item, [](std::int32_t) { return true; }, nullptr);
    platform::Label::DefaultFont = platform::OpenFont(platform::ReadFile("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));

    std::string texts[2];  // in turn, or nothing would be laid out again
    while (texts[0].size() + piece.size() <= static_cast<std::size_t>(state.range(0))) texts[0] += piece;
    texts[1] = texts[0] + ".";
    LinkImageText& text = world.Create("text").Add<LinkImageText>();
    std::size_t turn = 0;
    for (auto _ : state) {
        text.SetText(texts[turn = 1 - turn]);
        world.Frame(0.02);
    }
    platform::Label::DefaultFont = nullptr;
    LinkImageText::SetAniEmojiDel(nullptr, nullptr, nullptr);
    EmojiSetting::Current = nullptr;
}

BENCHMARK_CAPTURE(ShowChatText, Message, "<a href=player:#00FF00 url=1>Tom</a> attacks at <b>dawn</b> /05E /1234AE, ")
    ->Arg(1000)
    ->Arg(10000);
BENCHMARK_CAPTURE(ShowChatText, UnclosedLinks, "<a href=x>")->Arg(1000)->Arg(10000);
BENCHMARK_CAPTURE(ShowChatText, UnclosedAddresses, "<a href=x url=")->Arg(1000)->Arg(10000);

}  // namespace
