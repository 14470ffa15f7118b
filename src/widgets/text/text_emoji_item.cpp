/*
 * Swaps the sprites of an emoji frame by frame on a repeating tween, and lets a text item switch
 * between its still and its animated picture. Starting an emoji ends the running sequence, shows
 * frame 1 at once and builds a new sequence only if there are several frames and the component is
 * enabled. The tween's callback holds a bare this, so the sequence must be killed before the
 * component goes.
 */
#include "widgets/text/text_emoji_item.hpp"

#include <utility>

#include "platform/basics/text.hpp"
#include "platform/scene/component_registry.hpp"
#include "widgets/text/image_text.hpp"

namespace Dorrik::CustomUI {

bool EmojiImageAni::SetAniEmojiId(std::int32_t emojiId) {
    if (emojiId < 1) return false;
    // KillAni leaves _played as it was, so the id counts only together with a sequence that is
    // playing.
    if (_anim && _anim->IsPlaying() && _played == emojiId && Enabled()) return true;
    KillAni();
    ShowFrame(emojiId, 1);
    const std::int32_t frames = FrameCountLoader ? FrameCountLoader(emojiId) : 1;
    if (frames <= 1 || !Enabled()) return true;

    platform::Tween tween = platform::TweenTo<std::int32_t>(
        [] { return 1; }, [this, emojiId](std::int32_t frame) { ShowFrame(emojiId, frame); }, frames, 2.2f);
    tween.Delay = 0.15f;
    tween.Repeats = true;
    tween.Target = this;
    _anim = platform::Sequence::Play({std::move(tween)}, nullptr, platform::Sequence::Time::Real);
    _played = emojiId;
    return true;
}

void EmojiImageAni::KillAni() {
    // The member is emptied before Kill runs, so whatever Kill may call back finds no sequence
    // here.
    if (_anim) std::exchange(_anim, nullptr)->Kill();
}

void EmojiImageAni::ShowFrame(std::int32_t emojiId, std::int32_t frame) {
    SetSprite(ImageText::SpriteLoader ? ImageText::SpriteLoader(platform::Format("Emoji_{0}_{1:D2}", {emojiId, frame}))
                                      : nullptr);
}

// An image without a picture would be a white area.
void EmojiImageAni::FillMesh(platform::MeshBuilder& mesh) {
    if (Sprite()) CustomImage::FillMesh(mesh);
}

void TextEmojiItem::SetAnimEmojiActive(bool active) {
    if (aniEmoji) aniEmoji->Owner().SetActive(active);
    if (emoji) emoji->Owner().SetActive(!active);
}

static const platform::RegisterComponents<EmojiImageAni, TextEmojiItem> registered;

}  // namespace Dorrik::CustomUI
