/*
 * Turns a chat text into what is laid out and keeps one TextEmojiItem for each emoji in it.
 * MarkVertices runs ReadText, which fills `_markup`, and then ShowEmoji, which sets up the items
 * from it; the order matters, as the items go by the index in `_markup.Emoji`. The measuring
 * methods read `_markup` too, so they answer for the text as it was last read.
 */
#include "widgets/text/link_image_text.hpp"

#include <algorithm>
#include <utility>

#include "platform/basics/text.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"
#include "widgets/text/emoji_setting.hpp"

namespace Dorrik::CustomUI {

using platform::SceneObject;
using platform::Vec2;

void LinkImageText::SetAniEmojiDel(std::shared_ptr<SceneObject> emojiTemplate, AniEmojiCheck checkAniEmojiValid,
                                   AniClipLoader aniEmojiAniClipLoader) {
    // Shared by all texts of this class. Those already read keep their markup until they are read
    // again.
    TextEmojiItemTemplate = std::move(emojiTemplate);
    _checkAniEmojiValid = std::move(checkAniEmojiValid);
    _aniEmojiAniClipLoader = std::move(aniEmojiAniClipLoader);
}

float LinkImageText::EmojiSize() const { return std::max(_emojiSize, static_cast<float>(FontSize())); }
// The font's size is compared here and again in EmojiSize(), because it may grow later: 20 at a
// font of 24 is stored as 24, and gives 30 once the font is 30.
void LinkImageText::SetEmojiSize(float size) { _emojiSize = std::max(size, static_cast<float>(FontSize())); }
float LinkImageText::AniEmojiSize() const { return std::max(aniEmojiSize, EmojiSize()); }

std::string LinkImageText::GetTranslationSourceText() const { return platform::ToUtf8(_markup.ForTranslation); }

bool LinkImageText::IsPureEmojiText(std::string_view sourceText) { return platform::IsBlank(WithoutStaticEmoji(sourceText)); }

bool LinkImageText::IsLinkText(const std::string& sourceText,
                               const std::function<std::optional<std::string>(const std::string&)>& linkConverter) {
    // A converter that returns nothing leaves the source text to be looked at.
    const auto converted = linkConverter ? linkConverter(sourceText) : std::nullopt;
    return HasLink(converted.value_or(sourceText));
}

void LinkImageText::MarkVertices() {
    CustomText::MarkVertices();  // first, so that the emoji are drawn after they got their places
    ReadText();
    ShowEmoji();
}

void LinkImageText::ReadText() {
    // Without a usable template neither kind of emoji is turned on. ShowEmoji and ItemFor rely on
    // this: they use the template and EmojiSetting::Current without asking again.
    const bool hasTemplate = !platform::IsMissing(TextEmojiItemTemplate.get()) && TextEmojiItemTemplate->Get<TextEmojiItem>();
    ChatMarkupSettings settings;
    settings.EmojiSize = EmojiSize();
    settings.AniEmojiSize = AniEmojiSize();
    settings.HasStaticEmoji = hasTemplate && EmojiSetting::Current;
    if (settings.HasStaticEmoji) settings.MaxEmojiIndex = EmojiSetting::Current->MaxEmojiCount;
    if (hasTemplate) settings.HasAniEmoji = _checkAniEmojiValid;
    _markup = ReadChatMarkup(Text(), settings);
}

void LinkImageText::ShowEmoji() {
    // Items whose object is gone are dropped first, since the rest of the method uses them
    // unchecked. The others may move up, which does no harm as each is set up anew.
    std::erase_if(_items, [](const auto& item) { return !item; });
    for (std::size_t i = 0; i < _markup.Emoji.size(); ++i) {
        const ChatEmoji& emoji = _markup.Emoji[i];
        TextEmojiItem& item = ItemFor(i);
        item.SetAnimEmojiActive(emoji.IsAnimated);
        const float size = emoji.IsAnimated ? AniEmojiSize() : EmojiSize();
        item.SetSize({size, size});
        if (emoji.IsAnimated) {
            if (item.aniEmoji) item.aniEmoji->SetAniEmojiId(emoji.Id);
            continue;
        }
        // The item may have played an animated emoji for an earlier text.
        if (item.aniEmoji) item.aniEmoji->KillAni();
        if (!item.emoji) continue;
        item.emoji->SetTexture(EmojiSetting::Current->EmojiTexture);
        EmojiSetting::Current->SetUV(*item.emoji, emoji.Id);
        item.emoji->SetEnabled(true);
        item.emoji->SetTakesHits(false);
    }
    for (std::size_t i = _markup.Emoji.size(); i < _items.size(); ++i)
        if (_items[i]->aniEmoji) _items[i]->aniEmoji->KillAni();
    const float y = _markup.Emoji.empty() ? AnchorOffsetYWhenNoEmoji : AnchorOffsetYWhenEmoji;
    // Moves the text only when the wanted height differs from the one last set here, or on the
    // first call. A position that a layout gave it in between is thus kept.
    if (std::exchange(_anchoredY, y) != y) Rectangle().SetAnchoredPosition({Rectangle().AnchoredPosition().x, y});
}

platform::UiRectangle& LinkImageText::EmojiRoot() {
    if (!_emojiRoot) {
        SceneObject& root = platform::World::Current().Create("EmojiRoot", &Owner());
        _emojiRoot = static_cast<platform::UiRectangle*>(&root.Transform());
    }
    SceneObject& root = _emojiRoot->Owner();
    if (root.Parent() != &Owner()) root.SetParent(&Owner(), platform::KeepPose::Local);
    // Anchors on opposite corners and no size of its own keep the root exactly as large as the
    // text.
    _emojiRoot->SetAnchorMin({0, 0});
    _emojiRoot->SetAnchorMax({1, 1});
    _emojiRoot->SetSizeDelta({});
    _emojiRoot->SetAnchoredPosition({});
    _emojiRoot->SetLocalRotation(platform::Quaternion::Identity());
    _emojiRoot->SetLocalScale({1, 1, 1});
    return *_emojiRoot;
}

TextEmojiItem& LinkImageText::ItemFor(std::size_t emoji) {
    if (emoji < _items.size()) return *_items[emoji];
    SceneObject& root = EmojiRoot().Owner();
    // Tried only while no item is known. ShowEmoji asks for indices in rising order, so at most
    // one item is lacking and a single copy below is enough.
    if (_items.empty())  // a template may bring some
        for (const auto& child : root.Children())
            if (auto* const item = child->Get<TextEmojiItem>(); item && child->ActiveSelf()) _items.push_back(item);
    if (emoji < _items.size()) return *_items[emoji];
    SceneObject& made = platform::World::Current().Instantiate(*TextEmojiItemTemplate, &root);
    made.Layer = Owner().Layer;
    made.Name = "TextEmojiItem_" + std::to_string(root.Children().size());
    return *_items.emplace_back(made.Get<TextEmojiItem>());
}

platform::TextSettings LinkImageText::OutputSettings(Vec2 extents) const {
    platform::TextSettings settings = Settings(extents);
    settings.RichText = true;  // links and emoji are tags by now
    settings.Together = _markup.Together;
    return settings;
}

Vec2 LinkImageText::Measure(float width, float scaleFactor) const {
    platform::TextSettings settings = OutputSettings({width, 0});
    // Replaces the scale that the settings came with, so a text can be measured for another
    // canvas. The result goes back to units: 300 pixels at a scale of 2 are 150.
    settings.ScaleFactor = scaleFactor;
    return platform::MeasureText(_markup.Output, std::move(settings)) * (1 / scaleFactor);
}

float LinkImageText::PreferredWidth() const { return Measure(0, PixelsPerUnit()).x; }
float LinkImageText::PreferredHeight() const { return GetPreferredHeightOnWidth(Rectangle().Size().x); }
float LinkImageText::GetPreferredHeightOnWidth(float targetWidth) const { return Measure(targetWidth, PixelsPerUnit()).y; }

static const platform::RegisterComponents<LinkImageText> registered;

}  // namespace Dorrik::CustomUI
