// How players and squads present themselves: avatars, portraits and emoji.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "enums/AvatarUnlockType.hpp"
#include "enums/PageNo.hpp"
#include "enums/SquadAvatarObtainType.hpp"

namespace Dorrik {

struct AvatarCfgDataItem : Row<AvatarCfgDataItem> {
    std::int32_t Id{};
    std::optional<ResAmount> Price;
    AvatarUnlockType CondId{};
    std::int32_t CondVal{};  // what the condition asks for
    PageNo PageId{};
    DkDateTimeDuration Time;

    bool IsActive(std::int64_t nowTime, platform::TimeZone zone) const { return Time.Between(nowTime, zone); }
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("price", self.Price), v("condId", self.CondId), v("condVal", self.CondVal), v("pageId", self.PageId);
        v("time", self.Time);
    }
};

struct AvatarCfgItem : Row<AvatarCfgItem> {
    std::vector<AvatarCfgDataItem> AvatarList;
    std::vector<AvatarCfgDataItem> AvatarBoxList;  // their frames
    static void Members(auto& self, auto&& v) { v("AvatarList", self.AvatarList), v("AvatarBoxList", self.AvatarBoxList); }
};

// The text of an avatar is the id of its frame followed by its own: "10011001".
struct AvatarCfgData : OneTable<AvatarCfgItem> {
    static constexpr std::int32_t DefaultFrontId = 1001;
    static constexpr std::int32_t DefaultBackId = 1001;
    static constexpr std::int32_t DefaultAvatarId = 10011001;

    void PostInit();

    // Null where there is none.
    const AvatarCfgDataItem* GetAvatarCfgDataItem(std::int32_t id) const;
    const AvatarCfgDataItem* GetAvatarBoxCfgDataItem(std::int32_t id) const;

    // A free one in the default frame, and one for diamonds in a frame for diamonds.
    std::string GetRandomFreeAvatar() const;
    std::string GetRandomDiamondAvatar() const;

private:
    std::vector<std::int32_t> _freeAvatars, _diamondAvatars, _diamondAvatarBoxes;
};

struct CharaImgCfgItem : Row<CharaImgCfgItem> {
    std::int32_t Id{};
    std::int32_t Type{};  // 1 for a free one
    ResAmount Price;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("type", self.Type), v("price", self.Price); }
};

struct CharaImgCfgData : MapTable<CharaImgCfgItem> {
    // The id of a free one.
    std::int32_t GetRandomCharaImg() const;
};

struct ChatEmojiCfgItem : Row<ChatEmojiCfgItem> {
    std::int32_t PackageId{};
    std::int32_t EmojiId{};
    std::int32_t FrameCnt{};
    std::int32_t Type{};
    PageNo UI{};
    DkDateTimeDuration Time;

    bool IsActive(std::int64_t nowTime, platform::TimeZone zone) const { return Time.Between(nowTime, zone); }
    static void Members(auto& self, auto&& v) {
        v("PackageId", self.PackageId), v("EmojiId", self.EmojiId), v("FrameCnt", self.FrameCnt), v("Type", self.Type);
        v("UI", self.UI), v("Time", self.Time);
    }
};

// An animated emoji in a chat text: "/1234AE".
struct AniEmojiMatch {
    std::size_t Index;        // of the slash in the text, in bytes
    std::string_view Digits;  // in that text
    bool operator==(const AniEmojiMatch&) const = default;
};

struct ChatEmojiCfgData : MapTable<ChatEmojiCfgItem, &ChatEmojiCfgItem::EmojiId> {
    static constexpr std::int32_t MaxUseCnt = 2;

    std::vector<ChatEmojiCfgItem*> GetChatEmojiLisByPackageId(std::int32_t packageId) const;
    // Null for a package without emoji.
    ChatEmojiCfgItem* GetFirstChatEmojiLisByPackageId(std::int32_t packageId) const;
    // The first emoji of every package.
    std::vector<ChatEmojiCfgItem*> GetAllChatEmojiPackageIdList() const;

    bool CheckEmojiValid(std::int32_t emojiId) const { return DataMap().contains(emojiId); }
    ChatEmojiCfgItem* GetEmojiCfgItem(std::int32_t emojiId) const { return GetOrDefault(emojiId); }

    static bool HasAniEmoji(std::string_view text) { return !MatchAniEmoji(text).empty(); }
    static std::vector<AniEmojiMatch> MatchAniEmoji(std::string_view text);
};

struct SquadAvatarCfgDataItem : Row<SquadAvatarCfgDataItem> {
    std::int32_t Id{};
    SquadAvatarObtainType ObtainType{};
    std::string ResId;  // of its picture

    bool IsFree() const { return ObtainType == SquadAvatarObtainType::None; }
    bool IsUnLockBuyRepResId() const { return ObtainType == SquadAvatarObtainType::RepositoryProp; }
    // As that of an icon, also for a background.
    std::string GetForegroundResId() const { return "XDTB_" + std::to_string(Id); }
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("obtainType", self.ObtainType); }
};

struct SquadAvatarCfgItem : Row<SquadAvatarCfgItem> {
    std::vector<SquadAvatarCfgDataItem> ForegroundList;
    std::vector<SquadAvatarCfgDataItem> BackgroundList;
    std::vector<std::string> Color;  // "FF8800"
    static void Members(auto& self, auto&& v) {
        v("ForegroundList", self.ForegroundList), v("BackgroundList", self.BackgroundList), v("color", self.Color);
    }
};

// The avatar of a squad is one number: icon + 100 * colour + 10000 * background.
struct SquadAvatarCfgData : OneTable<SquadAvatarCfgItem> {
    static std::int32_t GetSquadAvatarId(std::int32_t icon, std::int32_t iconClrIdx, std::int32_t backIconIdx) {
        return icon + iconClrIdx * 100 + backIconIdx * 10000;
    }
    static void ParseSquadAvatarId(std::int32_t avatarId, std::int32_t& icon, std::int32_t& iconClrIdx,
                                   std::int32_t& backIconIdx);

    void PostInit();

    // Null where there is none.
    const SquadAvatarCfgDataItem* GetSquadAvatarForegroundCfgDataItem(std::int32_t id) const;
    const SquadAvatarCfgDataItem* GetSquadAvatarBackgroundCfgDataItem(std::int32_t id) const;

    const std::vector<platform::Color>& ForegroundColors() const { return _foregroundColors; }
    std::int32_t FreeForegroundCount() const { return _freeForegroundCount; }
    std::int32_t FreeBackgroundCount() const { return _freeBackgroundCount; }
    // The first or last colour for an index beyond them.
    platform::Color GetSquadPatternColor(std::int32_t index) const;

    // Of a free icon, and any colour and background. Each is a place in its list, counted from 1.
    std::int32_t RandomSquadAvatar() const;

private:
    std::vector<platform::Color> _foregroundColors;
    std::int32_t _freeForegroundCount = 0;
    std::int32_t _freeBackgroundCount = 0;
};

}  // namespace Dorrik
