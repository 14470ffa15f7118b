// Whatever players write: links, emoji, sprites and tags from the text to the mesh. The first byte chooses how the text is laid out.
#include <cmath>
#include <cstdlib>

#include "platform/basics/console.hpp"
#include "platform/scene/world.hpp"
#include "support/even_font.hpp"
#include "widgets/text/emoji_setting.hpp"
#include "widgets/text/image_text.hpp"
#include "widgets/text/link_image_text.hpp"
#include "widgets/text/rich_text.hpp"

using namespace Dorrik::CustomUI;

namespace {

// Shown in one frame, and nothing of it is drawn far away.
template <class T>
T& Show(platform::World& world, std::string_view text, int choice) {
    T& label = world.Create("text").Add<T>();
    // Each choice is read from its own bit, so they combine freely: 5 is 1 + 4, centred text that
    // wraps and has best fit on.
    label.SetAlignment(choice & 1 ? platform::TextAnchor::MiddleCenter : platform::TextAnchor::UpperLeft);
    label.SetHorizontalOverflow(choice & 2 ? platform::HorizontalOverflow::Overflow : platform::HorizontalOverflow::Wrap);
    label.SetBestFit(choice & 4);
    // Left out at compile time for a T that does not derive from CustomText.
    if constexpr (std::is_base_of_v<CustomText, T>) label.UseEllipsis = choice & 8;
    if constexpr (std::is_same_v<T, RichText>) {
        label.m_AtlasTexture = platform::Texture::White();
        label.m_UiMode = ERichTextMode::ERTM_UI;
    }
    label.SetText(std::string(text));
    world.Frame(0.1);
    // The bound grows with the text, because a long line that may overflow reaches far by right: 9
    // bytes allow 100000 units to either side, an empty text 10000.
    const auto farthest = 10000 * static_cast<float>(text.size() + 1);
    // The comparison is negated as a whole so that a NaN aborts too; it fails every comparison and
    // would slip through a plain test for too large.
    for (const platform::Vec3 vertex : label.DrawnMesh->Vertices)
        if (!(std::abs(vertex.x) < farthest && std::abs(vertex.y) < farthest)) std::abort();
    return label;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    if (size == 0) return 0;
    const int choice = data[0];
    const std::string_view text(data + 1, size - 1);

    // An error in a frame would only be written there.
    platform::Console::Redirect([](platform::Console::Kind kind, std::string_view, const platform::Object*) {
        // The abort turns an exception that was merely logged into a crash, which the fuzzer
        // notices.
        if (kind == platform::Console::Kind::Exception) std::abort();
    });
    platform::World world;
    platform::Label::DefaultFont = std::make_shared<EvenFont>();
    EmojiSetting::Current = std::make_shared<EmojiSetting>();
    const auto item = world.CreateTemplate("Emoji");
    item->Add<TextEmojiItem>();
    // Even ids are accepted and odd ones refused, so that one text can take both ways.
    LinkImageText::SetAniEmojiDel(
        item, [](std::int32_t id) { return id % 2 == 0; }, nullptr);
    const auto sprite = platform::Sprite::Of(platform::Texture::White());
    ImageText::SpriteLoader = [&](const std::string&) { return sprite; };

    const auto& chat = Show<LinkImageText>(world, text, choice);
    // A link's range must begin at 0 or later, must not end before it begins, and must stay within
    // the last count of quads.
    for (const HrefInfo& link : chat.Links())
        if (link.startIndex < 0 || link.endIndex < link.startIndex || link.endIndex > chat.Layout().QuadsBefore().back())
            std::abort();
    Show<ImageText>(world, text, choice);
    Show<RichText>(world, text, choice);

    // These hooks are static and outlive the call, while the loader refers to the local sprite;
    // they must be gone before it is.
    LinkImageText::SetAniEmojiDel(nullptr, nullptr, nullptr);
    ImageText::SpriteLoader = nullptr;
    platform::Label::DefaultFont = nullptr;
    return 0;
}
