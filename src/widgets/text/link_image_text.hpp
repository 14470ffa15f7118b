// The text of chat messages and notices, with links that can be clicked and emoji. See chat_markup.hpp for what it understands.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/animation_player.hpp"
#include "widgets/text/chat_markup.hpp"
#include "widgets/text/custom_text.hpp"
#include "widgets/text/text_emoji_item.hpp"

namespace Dorrik::CustomUI {

class LinkImageText : public CustomText, public platform::ClickHandler {
public:
    using AniEmojiCheck = std::function<bool(std::int32_t emojiId)>;
    using AniClipLoader = std::function<std::shared_ptr<platform::AnimationClip>(std::int32_t emojiId)>;

    // The game calls it before any emoji is shown: what is copied for each of them, and which animated ones there are. Until then the
    // tags of emoji are plain text. Nothing here plays the clips.
    static void SetAniEmojiDel(std::shared_ptr<platform::SceneObject> emojiTemplate, AniEmojiCheck checkAniEmojiValid,
                               AniClipLoader aniEmojiAniClipLoader);
    // A TextEmojiItem that hangs on the middle of its parent.
    static inline std::shared_ptr<platform::SceneObject> TextEmojiItemTemplate;

    // A link was clicked: its name, and its address or, without one, its text.
    platform::Event<const std::string&, const std::string&> onHrefClick;

    float EmojiOffsetY = 0, aniEmojiOffsetY = 0;  // upward
    // Where the text itself stands, by whether it holds emoji.
    float AnchorOffsetYWhenEmoji = 0, AnchorOffsetYWhenNoEmoji = 0;
    float aniEmojiSize = 150;

    // Emoji are never smaller than the letters, nor animated ones than static ones.
    float EmojiSize() const;
    void SetEmojiSize(float size);
    float AniEmojiSize() const;

    platform::UiRectangle& EmojiRoot();
    const std::vector<HrefInfo>& Links() const { return _markup.Links; }
    std::string GetTranslationSourceText() const;

    static bool IsPureEmojiText(std::string_view sourceText);  // no other than static ones
    static bool IsLinkText(const std::string& sourceText,
                           const std::function<std::optional<std::string>(const std::string&)>& linkConverter = nullptr);

    void MarkVertices() override;

    float PreferredWidth() const override;
    float PreferredHeight() const override;
    float GetPreferredHeightOnWidth(float targetWidth) const;
    // Before the text comes onto a canvas of that scale.
    float GetPreferredWidthWithoutCanvas(float scaleFactor) const { return Measure(0, scaleFactor).x; }
    float GetPreferredHeightWithoutCanvas(float scaleFactor) const { return Measure(0, scaleFactor).y; }
    float GetPreferredHeightOnWidthWithoutCanvas(float targetWidth, float scaleFactor) const {
        return Measure(targetWidth, scaleFactor).y;
    }

    void WhenValidated() override { ReadText(); }
    void WhenClicked(const platform::PointerEvent& event) override;

    static void Members(auto& self, auto&& v) {
        CustomText::Members(self, v);
        v("EmojiSize", self._emojiSize), v("EmojiOffsetY", self.EmojiOffsetY);
        v("aniEmojiSize", self.aniEmojiSize), v("aniEmojiOffsetY", self.aniEmojiOffsetY);
        v("AnchorOffsetYWhenEmoji", self.AnchorOffsetYWhenEmoji), v("AnchorOffsetYWhenNoEmoji", self.AnchorOffsetYWhenNoEmoji);
        v("EmojiRoot", self._emojiRoot), v("EmojiItems", self._items), v("ClickedLink", self._bubbleRectObj);
    }

protected:
    void FillMesh(platform::MeshBuilder& mesh) override;

private:
    void ReadText();
    void ShowEmoji();
    TextEmojiItem& ItemFor(std::size_t emoji);
    platform::TextSettings OutputSettings(platform::Vec2 extents) const;
    platform::Vec2 Measure(float width, float scaleFactor) const;

    void PlaceEmoji(const Placement& place, platform::MeshBuilder& mesh);
    void DrawLinks(const Placement& place, platform::MeshBuilder& mesh);
    const std::vector<platform::UiVertex>& Underscore();
    void AddUnderline(platform::MeshBuilder& mesh, const platform::Rect& box, std::string_view linkColor);

    static inline AniEmojiCheck _checkAniEmojiValid;
    static inline AniClipLoader _aniEmojiAniClipLoader;

    float _emojiSize = 0;
    std::optional<float> _anchoredY;  // as last set here; a layout may have moved the text since
    ChatMarkup _markup;
    platform::TextLayout _underscore;
    platform::Handle<platform::UiRectangle> _emojiRoot;
    std::vector<platform::Handle<TextEmojiItem>> _items;     // one for each emoji, and some left from longer texts
    platform::Handle<platform::SceneObject> _bubbleRectObj;  // where the last clicked link was
};

}  // namespace Dorrik::CustomUI
