// How players and squads present themselves: avatars, portraits, emoji, and the parts of squad names.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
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

struct AvatarCfgData : OneTable<AvatarCfgItem> {};

struct CharaImgCfgItem : Row<CharaImgCfgItem> {
    std::int32_t Id{};
    std::int32_t Type{};  // 1 for a free one
    ResAmount Price;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("type", self.Type), v("price", self.Price); }
};

struct CharaImgCfgData : MapTable<CharaImgCfgItem> {};

struct ChatEmojiCfgItem : Row<ChatEmojiCfgItem> {
    std::int32_t PackageId{};
    std::int32_t EmojiId{};
    std::int32_t FrameCnt{};
    std::int32_t Type{};
    PageNo UI{};
    DkDateTimeDuration Time;
    static void Members(auto& self, auto&& v) {
        v("PackageId", self.PackageId), v("EmojiId", self.EmojiId), v("FrameCnt", self.FrameCnt), v("Type", self.Type);
        v("UI", self.UI), v("Time", self.Time);
    }
};

struct ChatEmojiCfgData : MapTable<ChatEmojiCfgItem, &ChatEmojiCfgItem::EmojiId> {};

struct SquadAvatarCfgDataItem : Row<SquadAvatarCfgDataItem> {
    std::int32_t Id{};
    SquadAvatarObtainType ObtainType{};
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

struct SquadAvatarCfgData : OneTable<SquadAvatarCfgItem> {};

// What the two parts of a name may be.
struct SquadNameCfgItem : Row<SquadNameCfgItem> {
    std::vector<std::string> Seg1List;
    std::vector<std::string> Seg2List;
    static void Members(auto& self, auto&& v) { v("Seg1List", self.Seg1List), v("Seg2List", self.Seg2List); }
};

struct ChinaSquadNameCfgData : OneTable<SquadNameCfgItem> {};
struct GlobalSquadNameCfgData : OneTable<SquadNameCfgItem> {};

}  // namespace Dorrik
