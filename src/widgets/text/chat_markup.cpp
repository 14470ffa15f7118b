/*
 * Turns a chat text into what is shown: links become coloured text and emoji become quad tags.
 * Reader goes through the UTF-16 units from left to right; Step tries a link at an opening
 * bracket, an emoji at a slash, and copies what is neither. Output and ForTranslation grow side by
 * side, but only Output gets the quads. Places are noted as offsets in Output and turned into quad
 * counts by CountQuads, which has to wait until Output is complete. HasLink and WithoutStaticEmoji
 * use the same matching without any settings.
 */
#include "widgets/text/chat_markup.hpp"

#include <algorithm>
#include <cmath>
#include <optional>

#include "platform/basics/html_color.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik::CustomUI {

namespace {

using platform::IsWhite;
using Units = std::u16string_view;

bool IsDigit(char16_t unit) { return unit >= '0' && unit <= '9'; }

// Where the next one stands, for places that only grow: the text is searched once in all.
class Finder {
public:
    Finder(Units text, Units wanted) : _text(text), _wanted(wanted), _found(text.find(wanted)) {}

    // Places must not go back: an earlier one would get the old answer and miss a match in
    // between. Once nothing is left, npos stays and no search is repeated.
    std::size_t From(std::size_t place) {
        if (_found < place) _found = _text.find(_wanted, place);
        return _found;
    }

private:
    Units _text, _wanted;
    std::size_t _found;
};

struct Link {
    Units Name, Url, Text;  // the name with its colour
    std::size_t End = 0;
};

class LinkReader {
public:
    explicit LinkReader(Units text) : _text(text), _ends(text, u"</a>"), _brackets(text, u">") {}

    std::optional<Link> At(std::size_t begin) {
        constexpr Units opening = u"<a", key = u"href=", urlKey = u" url=";
        const Units rest = _text.substr(begin);
        if (rest.size() < 8 || !rest.starts_with(opening) || !IsWhite(rest[2]) || !rest.substr(3).starts_with(key))
            return std::nullopt;
        const std::size_t nameBegin = begin + 8;
        std::size_t nameEnd = nameBegin;
        while (nameEnd < _text.size() && _text[nameEnd] != '>' && !IsWhite(_text[nameEnd])) ++nameEnd;
        if (nameEnd == nameBegin) return std::nullopt;

        const bool hasUrl = _text.substr(nameEnd).starts_with(urlKey);
        const std::size_t urlBegin = hasUrl ? nameEnd + urlKey.size() : nameEnd;
        // A url runs up to the next bracket and may hold spaces. Without one, the name itself must
        // end at the bracket, or this is no link.
        const std::size_t bracket = hasUrl ? _brackets.From(urlBegin) : nameEnd;
        if (bracket >= _text.size() || _text[bracket] != '>') return std::nullopt;
        const std::size_t end = _ends.From(bracket + 1);
        if (end == Units::npos) return std::nullopt;
        // For a link at 0 with the name tom:#FF0000 and the text Hi, the name begins at 8, the
        // bracket is at 19, the closing tag at 22, and End is 26.
        return Link{_text.substr(nameBegin, nameEnd - nameBegin), _text.substr(urlBegin, bracket - urlBegin),
                    _text.substr(bracket + 1, end - bracket - 1), end + 4};
    }

private:
    Units _text;
    Finder _ends, _brackets;
};

// The number in a tag of a slash, so many digits and these letters.
std::optional<std::int32_t> EmojiNumber(Units text, std::size_t digits, Units letters) {
    // The length is checked first, so that neither the slash nor the digits are read past the end.
    // With four digits and AE, /0012AE gives 12.
    if (text.size() < 1 + digits + letters.size() || text[0] != '/') return std::nullopt;
    std::int32_t number = 0;
    for (const char16_t digit : text.substr(1, digits)) {
        if (!IsDigit(digit)) return std::nullopt;
        number = number * 10 + (digit - '0');
    }
    if (!text.substr(1 + digits).starts_with(letters)) return std::nullopt;
    return number;
}
std::optional<std::int32_t> StaticEmoji(Units text) { return EmojiNumber(text, 2, u"E"); }
std::optional<std::int32_t> AnimatedEmoji(Units text) { return EmojiNumber(text, 4, u"AE"); }
// Slash, digits and letters: 1 + 2 + 1 and 1 + 4 + 2. These must change along with the counts
// above.
constexpr std::size_t staticTag = 4, animatedTag = 7;

class Reader {
public:
    Reader(Units text, const ChatMarkupSettings& settings) : _text(text), _settings(settings), _links(text) {
        // As many square places as come closest to its width, and never one alone.
        const float ratio = settings.EmojiSize > 0 ? std::nearbyint(settings.AniEmojiSize / settings.EmojiSize) : 0;
        // Sizes of 100 and 24 give a ratio of 4, so four quads of 25 each. Anything that rounds
        // below 3 gets two, also when EmojiSize is zero.
        _aniQuads = ratio < 3 ? 2 : platform::SaturatedInt32(ratio);
        _quad = QuadTag(settings.EmojiSize);
        _aniQuad = QuadTag(settings.AniEmojiSize / static_cast<float>(_aniQuads));
    }

    ChatMarkup Read() {
        for (std::size_t at = 0; at < _text.size();) at = Step(at);
        CountQuads();
        return std::move(_read);
    }

private:
    static std::u16string QuadTag(float size) { return platform::ToUtf16("<quad size=" + platform::NumberText(size) + " />"); }

    // The place after what begins here.
    std::size_t Step(std::size_t at) {
        if (_text[at] == '<') {
            // A link is taken whole, so an emoji tag within its text stays as written. A bracket
            // that opens no link is copied like any other unit.
            if (const auto link = _links.At(at)) {
                Add(*link);
                return link->End;
            }
        } else if (_text[at] == '/') {
            const Units rest = _text.substr(at);
            if (const auto index = StaticEmoji(rest); index && _settings.HasStaticEmoji) {
                // A number that is too high shows the last emoji: with a MaxEmojiIndex of 40, /99E
                // becomes 40.
                AddEmoji({false, std::clamp(*index, 0, std::max(_settings.MaxEmojiIndex, 0)), 0, 1}, _quad);
                return at + staticTag;
            }
            if (const auto id = AnimatedEmoji(rest); id && *id > 0 && _settings.HasAniEmoji && _settings.HasAniEmoji(*id)) {
                AddEmoji({true, *id, 0, _aniQuads}, _aniQuad);
                return at + animatedTag;
            }
        }
        _read.Output += _text[at];
        _read.ForTranslation += _text[at];
        return at + 1;
    }

    void Add(const Link& link) {
        HrefInfo info;
        const std::string name = platform::ToUtf8(link.Name);
        const auto pieces = platform::Split(name, ':');
        info.name = pieces[0];
        // A second piece that is no visible colour is dropped, and the link keeps the colour
        // HrefInfo starts with.
        if (pieces.size() > 1 && IsColorStr(pieces[1])) info.color = pieces[1];
        info.url = platform::ToUtf8(link.Url);
        info.text = platform::ToUtf8(link.Text);
        const std::u16string opening = u"<color=" + platform::ToUtf16(info.color) + u">";
        // Taken before anything is appended, and past the opening tag, so that the place covers
        // the link's text without its tags.
        const std::size_t begin = _read.Output.size() + opening.size();
        _linkPlaces.push_back({begin, begin + link.Text.size()});
        for (std::u16string* const text : {&_read.Output, &_read.ForTranslation})
            (*text += opening).append(link.Text) += u"</color>";
        _read.Links.push_back(std::move(info));
    }

    void AddEmoji(const ChatEmoji& emoji, Units quad) {
        const auto begin = _read.Output.size();
        for (std::int32_t i = 0; i < emoji.Quads; ++i) _read.Output += quad;
        // One space however many quads there are, so offsets in Output don't fit this text.
        _read.ForTranslation += u' ';
        _read.Emoji.push_back(emoji);
        _emojiPlaces.push_back(begin);
        if (emoji.Quads > 1)
            _read.Together.push_back({static_cast<std::int32_t>(begin), static_cast<std::int32_t>(_read.Output.size())});
    }

    void CountQuads() {
        if (_read.Links.empty() && _read.Emoji.empty()) return;
        const std::vector<std::int32_t> before = platform::QuadsBefore(_read.Output);
        for (std::size_t i = 0; i < _linkPlaces.size(); ++i) {
            // Add appends to both lists at once, so the same index means the same link.
            _read.Links[i].startIndex = before[_linkPlaces[i].first];
            _read.Links[i].endIndex = before[_linkPlaces[i].second];
        }
        for (std::size_t i = 0; i < _emojiPlaces.size(); ++i) _read.Emoji[i].FirstQuad = before[_emojiPlaces[i]];
    }

    Units _text;
    const ChatMarkupSettings& _settings;
    LinkReader _links;
    std::int32_t _aniQuads = 0;
    std::u16string _quad, _aniQuad;
    ChatMarkup _read;
    std::vector<std::pair<std::size_t, std::size_t>> _linkPlaces;  // in the output, as those of the emoji
    std::vector<std::size_t> _emojiPlaces;
};

}  // namespace

ChatMarkup ReadChatMarkup(std::string_view text, const ChatMarkupSettings& settings) {
    // Reader only keeps views of the converted text, which lives until the end of this statement.
    // Reading must therefore finish within it.
    return Reader(platform::ToUtf16(text), settings).Read();
}

bool IsColorStr(std::string_view lnkColor) {
    const auto color = platform::ParseHtmlColor(lnkColor);
    return color && color->a != 0;
}

bool HasLink(std::string_view text) {
    const std::u16string units = platform::ToUtf16(text);
    LinkReader links(units);
    for (std::size_t at = 0; (at = units.find(u'<', at)) != units.npos; ++at)
        if (links.At(at)) return true;
    return false;
}

std::string WithoutStaticEmoji(std::string_view text) {
    const std::u16string units = platform::ToUtf16(text);
    std::u16string rest;
    for (std::size_t at = 0; at < units.size();) {
        // Any two digits count, whatever MaxEmojiIndex is: Hi/05E! becomes Hi!, while animated
        // tags stay.
        if (StaticEmoji(Units(units).substr(at))) at += staticTag;
        else rest += units[at++];
    }
    return platform::ToUtf8(rest);
}

}  // namespace Dorrik::CustomUI
