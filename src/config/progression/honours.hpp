// Medals, honour levels, bulletins, and notices outside the game.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "config/core/task_items.hpp"
#include "enums/ExternalNoticeType.hpp"
#include "enums/NoticeSettingType.hpp"
#include "enums/TD.hpp"

namespace Dorrik {

struct HonorMedalCfgItem : Row<HonorMedalCfgItem>, II18NKey {
    std::int32_t Id{};
    TD TargetType{};
    std::vector<std::int32_t> LimitBattle;
    std::vector<std::int32_t> TargetAmount;  // of each step
    std::int32_t MedalType{};
    std::vector<std::int32_t> Quality;
    std::vector<std::int32_t> Point;
    std::string I18NKey;

    // The index of the last step that the amount reaches, or -1.
    std::int32_t CalcAchieveTargetNum(std::int32_t amt) const;

    std::pair<TD, std::string> GetI18NKey() const override { return II18NKey::GetI18NKey(TargetType, I18NKey); }
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("targetType", self.TargetType), v("limitBattle", self.LimitBattle);
        v("targetAmount", self.TargetAmount), v("medalType", self.MedalType), v("quality", self.Quality), v("point", self.Point);
        v("I18NKey", self.I18NKey);
    }
};

struct HonorMedalCfgData : MapTable<HonorMedalCfgItem> {
    // 0 for an unknown medal.
    std::int32_t CalcAchieveTargetNum(std::int32_t medalId, std::int32_t amt) const;
    std::vector<HonorMedalCfgItem*> GetHonorMedals(const std::vector<std::int32_t>& medalType) const;
};

struct HonorRewardCfgItem : Row<HonorRewardCfgItem> {
    std::int32_t Id{};      // the level
    std::int32_t Target{};  // the honour from which it holds
    std::vector<ResAmount> Rwd;
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("target", self.Target), v("rwd", self.Rwd); }
};

struct HonorRewardCfgData : MapTable<HonorRewardCfgItem> {
    std::int32_t MaxLevel = 0;
    void PostInit();

    // Levels stand by rising honour. The ceiling is what the next level asks for, or the last one where there is no next.
    std::int32_t GetLevel(std::int32_t honorPoint, std::int32_t& honorPointCeiling) const;
};

struct BulletinCfgDataItem : Row<BulletinCfgDataItem> {
    std::int32_t Id{};
    std::string Tag;
    DkDateTimeDuration Time;
    std::int32_t Layout{};
    std::int32_t HideAfterCheck{};
    bool ShowOutside{};
    bool ShowInside{};
    std::vector<std::string> Channels;  // "*" and an empty text stand for all, "~official" keeps it from that one
    std::vector<ResAmount> Rewards;

    bool IsActive(std::int64_t timestamp, platform::TimeZone userDateTimeZone) const {
        return Time.Between(timestamp, userDateTimeZone);
    }
    bool CheckChannel(std::string_view channelId) const;

    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("tag", self.Tag), v("time", self.Time), v("layout", self.Layout);
        v("hideAfterCheck", self.HideAfterCheck), v("showOutside", self.ShowOutside), v("showInside", self.ShowInside);
        v("channels", self.Channels), v("Rewards", self.Rewards);
    }
};

struct BulletinCfgData : MapTable<BulletinCfgDataItem> {};

struct ExternalNoticeCfgItem : Row<ExternalNoticeCfgItem> {
    std::int32_t Id{};
    std::optional<DkDateTime> Time;
    ExternalNoticeType NoticeType{};
    NoticeSettingType SettingType{};  // the switch with which players turn it off
    std::string TitleKey;
    std::string ContentKey;
    std::vector<std::string> Channels;
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("Time", self.Time), v("noticeType", self.NoticeType), v("settingType", self.SettingType);
        v("titleKey", self.TitleKey), v("contentKey", self.ContentKey), v("channels", self.Channels);
    }
};

struct ExternalNoticeCfgData : MapTable<ExternalNoticeCfgItem> {
    // The first of its type, or null. Notices of activities are many, so asking for one is an error.
    ExternalNoticeCfgItem* GetByNoticeType(ExternalNoticeType noticeType) const;
};

}  // namespace Dorrik
