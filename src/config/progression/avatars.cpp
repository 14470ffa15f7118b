/*
 * Looks up and randomly picks the avatars and portraits of players and squads, and finds animated
 * emoji in chat text. PostInit of the player and squad avatar tables prepares id lists, colours
 * and counts, and their random picks draw on these, so it has to run first. Portraits and emoji
 * are instead searched in their rows at each call. A player's avatar is joined as text, frame
 * first, while a squad's is packed into the decimal digits of one number.
 */
#include "config/progression/avatars.hpp"

#include <algorithm>

#include "config/core/random_utils.hpp"
#include "config/core/row_search.hpp"
#include "platform/basics/html_color.hpp"

namespace Dorrik {

namespace {

// The price must match either way: with hasPrice false, an item that has a price is left out.
std::vector<std::int32_t> IdsOf(const std::vector<AvatarCfgDataItem>& items, AvatarUnlockType condition, bool hasPrice) {
    std::vector<std::int32_t> ids;
    for (const AvatarCfgDataItem& item : items)
        if (item.CondId == condition && item.Price.has_value() == hasPrice) ids.push_back(item.Id);
    return ids;
}

// Nothing separates the two ids, and the frame must come first.
std::string AvatarText(std::int32_t boxId, std::int32_t avatarId) { return std::to_string(boxId) + std::to_string(avatarId); }

std::int32_t RandomPlace(std::size_t count) {
    if (count == 0) throw platform::IndexOutOfRangeError("A part of squad avatars has nothing to choose from.");
    // Shifts the draw to places counted from 1, so a count of 5 gives 1 to 5.
    return platform::Random::Below(static_cast<std::int32_t>(count)) + 1;
}

// Sets the pictures, and returns how many are free.
std::int32_t Prepare(std::vector<SquadAvatarCfgDataItem>& items, std::string_view picture) {
    // ResId is not among the Members that are read, so it has to be filled in here; icon 7 gets
    // "XDTB_7".
    for (SquadAvatarCfgDataItem& item : items) item.ResId = std::string(picture) + std::to_string(item.Id);
    return static_cast<std::int32_t>(std::ranges::count_if(items, &SquadAvatarCfgDataItem::IsFree));
}

}  // namespace

void AvatarCfgData::PostInit() {
    _freeAvatars = IdsOf(AvatarList, AvatarUnlockType::None, false);
    _diamondAvatars = IdsOf(AvatarList, AvatarUnlockType::Diamond, true);
    _diamondAvatarBoxes = IdsOf(AvatarBoxList, AvatarUnlockType::Diamond, true);
}

const AvatarCfgDataItem* AvatarCfgData::GetAvatarCfgDataItem(std::int32_t id) const { return FindById(AvatarList, id); }
const AvatarCfgDataItem* AvatarCfgData::GetAvatarBoxCfgDataItem(std::int32_t id) const { return FindById(AvatarBoxList, id); }

std::string AvatarCfgData::GetRandomFreeAvatar() const {
    return AvatarText(DefaultBackId, RandomUtils::AvgRandomChoose(_freeAvatars));
}

std::string AvatarCfgData::GetRandomDiamondAvatar() const {
    // Drawn in its own statement because C++ leaves the order of evaluating arguments open; this
    // way the avatar is always drawn before the frame.
    const std::int32_t avatar = RandomUtils::AvgRandomChoose(_diamondAvatars);
    return AvatarText(RandomUtils::AvgRandomChoose(_diamondAvatarBoxes), avatar);
}

std::int32_t CharaImgCfgData::GetRandomCharaImg() const {
    return RandomUtils::AvgRandomChoose(AllRows(DataList(), [](const CharaImgCfgItem& row) { return row.Type == 1; }))->Id;
}

std::vector<ChatEmojiCfgItem*> ChatEmojiCfgData::GetChatEmojiLisByPackageId(std::int32_t packageId) const {
    return AllRows(DataList(), [&](const ChatEmojiCfgItem& row) { return row.PackageId == packageId; });
}

ChatEmojiCfgItem* ChatEmojiCfgData::GetFirstChatEmojiLisByPackageId(std::int32_t packageId) const {
    return FirstRow(DataList(), [&](const ChatEmojiCfgItem& row) { return row.PackageId == packageId; });
}

std::vector<ChatEmojiCfgItem*> ChatEmojiCfgData::GetAllChatEmojiPackageIdList() const {
    // Keeps a row only if it is itself the first of its package, compared by address. With
    // packages 1, 1, 2 the first and third rows remain. Each row starts a new search, so the work
    // can grow with the square of the row count.
    return AllRows(DataList(),
                   [&](const ChatEmojiCfgItem& row) { return GetFirstChatEmojiLisByPackageId(row.PackageId) == &row; });
}

// Finds each slash followed by exactly four digits and "AE". "/1234AE" matches, but "/12345AE"
// doesn't, as "5A" follows the fourth digit. The Digits point into the given text, which must
// outlive the matches.
std::vector<AniEmojiMatch> ChatEmojiCfgData::MatchAniEmoji(std::string_view text) {
    constexpr std::size_t digitCount = 4;
    std::vector<AniEmojiMatch> matches;
    // Goes on just after the slash, matched or not, so "//1234AE" is found at index 1.
    for (std::size_t slash = text.find('/'); slash != text.npos; slash = text.find('/', slash + 1)) {
        // May be shorter than four characters, or empty when the slash ends the text.
        const std::string_view digits = text.substr(slash + 1, digitCount);
        const bool areDigits = std::ranges::all_of(digits, [](char c) { return c >= '0' && c <= '9'; });
        // The size test is needed because all_of is true for empty digits. It must also precede
        // the second substr, which throws if it starts beyond the end of the text.
        if (areDigits && digits.size() == digitCount && text.substr(slash + 1 + digitCount).starts_with("AE"))
            matches.push_back({slash, digits});
    }
    return matches;
}

// Undoes GetSquadAvatarId: 30205 gives background 3, colour 2 and icon 5. This works only while
// icon and colour stay below 100, since a larger one carries into the next part.
void SquadAvatarCfgData::ParseSquadAvatarId(std::int32_t avatarId, std::int32_t& icon, std::int32_t& iconClrIdx,
                                            std::int32_t& backIconIdx) {
    backIconIdx = avatarId / 10000;
    iconClrIdx = avatarId / 100 % 100;
    icon = avatarId % 100;
}

void SquadAvatarCfgData::PostInit() {
    _freeForegroundCount = Prepare(ForegroundList, "XDTB_");
    _freeBackgroundCount = Prepare(BackgroundList, "XDBJ_");
    // A text that can't be read becomes white instead of being dropped, so the colours keep the
    // positions they have in Color.
    for (const std::string& digits : Color)
        _foregroundColors.push_back(platform::ParseHtmlColor("#" + digits).value_or(platform::Color::White()));
}

const SquadAvatarCfgDataItem* SquadAvatarCfgData::GetSquadAvatarForegroundCfgDataItem(std::int32_t id) const {
    return FindById(ForegroundList, id);
}
const SquadAvatarCfgDataItem* SquadAvatarCfgData::GetSquadAvatarBackgroundCfgDataItem(std::int32_t id) const {
    return FindById(BackgroundList, id);
}

platform::Color SquadAvatarCfgData::GetSquadPatternColor(std::int32_t index) const {
    // With no colours the upper bound below would be -1, and clamp requires that it is not less
    // than the lower.
    if (_foregroundColors.empty()) throw platform::IndexOutOfRangeError("Squad avatars have no colours.");
    // With four colours, index 9 gives the last one and -1 the first.
    return _foregroundColors[std::clamp(index, 0, static_cast<std::int32_t>(_foregroundColors.size()) - 1)];
}

std::int32_t SquadAvatarCfgData::RandomSquadAvatar() const {
    // Draws among the first _freeForegroundCount places, so the free icons have to stand at the
    // head of ForegroundList, with ids that equal their places.
    const std::int32_t icon = RandomPlace(_freeForegroundCount);
    const std::int32_t color = RandomPlace(_foregroundColors.size());
    // The number of backgrounds is that of the whole list, so ones that aren't free can come out
    // too.
    return GetSquadAvatarId(icon, color, RandomPlace(BackgroundList.size()));
}

}  // namespace Dorrik
