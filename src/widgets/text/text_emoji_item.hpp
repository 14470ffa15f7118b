// One emoji in a chat text: a picture over the place that the text keeps free for it.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "platform/scene/tween.hpp"
#include "widgets/pictures/plain_widgets.hpp"

namespace Dorrik::CustomUI {

// Plays an animated emoji. Its frames are the sprites "Emoji_1234_01", "Emoji_1234_02" and so on of ImageText::SpriteLoader.
class EmojiImageAni : public CustomImage {
public:
    // How many frames an emoji has. The game sets it; without it, each shows its first one.
    static inline std::function<std::int32_t(std::int32_t emojiId)> FrameCountLoader;

    // False for an id below 1: nothing changes then. An emoji that is playing already goes on.
    bool SetAniEmojiId(std::int32_t emojiId);
    // Leaves it at the frame that it shows.
    void KillAni();

    void WhenDestroyed() override { KillAni(); }

protected:
    void FillMesh(platform::MeshBuilder& mesh) override;

private:
    void ShowFrame(std::int32_t emojiId, std::int32_t frame);

    std::shared_ptr<platform::Sequence> _anim;
    std::int32_t _played = 0;  // the id of what is playing
};

class TextEmojiItem : public platform::Component {
public:
    using Needs = platform::UiRectangle;

    platform::Handle<CustomRawImage> emoji;  // for static ones
    platform::Handle<EmojiImageAni> aniEmoji;

    // Shows one of the two and hides the other.
    void SetAnimEmojiActive(bool active);
    void SetSize(platform::Vec2 size) { Rectangle().SetSizeDelta(size); }
    void SetAnchorPos(platform::Vec2 anchorPos) { Rectangle().SetAnchoredPosition(anchorPos); }

    static void Members(auto& self, auto&& v) { v("emoji", self.emoji), v("aniEmoji", self.aniEmoji); }

private:
    platform::UiRectangle& Rectangle() const { return static_cast<platform::UiRectangle&>(Owner().Transform()); }
};

}  // namespace Dorrik::CustomUI
