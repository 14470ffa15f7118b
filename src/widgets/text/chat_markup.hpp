// What chat texts hold beside plain text, and the text that is laid out for it:
//
//     <a href=player:#00FF00 url=12345>Tom</a>   a link with its name, and a colour and an address where wanted
//     /05E                                       a static emoji by its two digits
//     /1234AE                                    an animated one by its four digits
//
// The tags of the text layout stay, and what they surround is read too. Anything unfinished is plain text. The texts come from other
// players: the time taken grows with their length alone, whatever they hold.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/rendering/text_layout.hpp"

namespace Dorrik::CustomUI {

struct HrefInfo {
    std::int32_t startIndex = 0, endIndex = 0;  // its quads in the layout: the first, and the one after the last
    std::string name, color = "blue", url, text;
    std::vector<platform::Rect> boxes;  // where it was drawn: one for each line
};

struct ChatEmoji {
    bool IsAnimated = false;
    std::int32_t Id = 0;         // of an animated emoji, else its cell in the texture
    std::int32_t FirstQuad = 0;  // the empty quads that keep its place
    std::int32_t Quads = 1;
};

struct ChatMarkup {
    std::u16string Output;          // for the layout
    std::u16string ForTranslation;  // the same with a space for each emoji
    std::vector<HrefInfo> Links;
    std::vector<ChatEmoji> Emoji;
    std::vector<platform::TextRange> Together;  // of the output: animated emoji, which take several quads
};

struct ChatMarkupSettings {
    float EmojiSize = 0, AniEmojiSize = 0;             // in units
    bool HasStaticEmoji = false;                       // else their tags are text
    std::int32_t MaxEmojiIndex = 0;                    // stands for all above it
    std::function<bool(std::int32_t id)> HasAniEmoji;  // tags of those that aren't there are text
};

ChatMarkup ReadChatMarkup(std::string_view text, const ChatMarkupSettings& settings);

bool IsColorStr(std::string_view lnkColor);
bool HasLink(std::string_view text);
std::string WithoutStaticEmoji(std::string_view text);

}  // namespace Dorrik::CustomUI
