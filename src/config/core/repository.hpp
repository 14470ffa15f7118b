// The items that players keep: what each is for, its limits and price. An item's key is its resource id.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "config/core/dk_date_time.hpp"
#include "config/core/table.hpp"
#include "enums/ArmsCoatTimeLimitType.hpp"
#include "enums/ResType.hpp"

namespace Dorrik {

struct ChestCfgItem;
struct Weapon;

struct RepositoryCfgItem : Row<RepositoryCfgItem> {
    std::string Id;
    std::int32_t Tag{};
    std::int32_t Usage{};
    std::int32_t MaxAmount{};
    std::int32_t SellPrice{};
    std::int32_t Order{};
    std::int32_t EffectId{};
    std::int32_t EffectValue{};
    std::int32_t EffectDuration{};
    std::optional<DkDateTime> ExpireTime;
    bool CanOverLimit{};
    std::string GainWay;

    bool OnlyUseInBattle = false;

    bool CanOp() const { return Usage != 0; }
    bool CanSingleUse() const { return Usage == 1; }
    bool CanPatchUse() const { return Usage == 2; }
    bool CanDecompose() const { return Usage == 7; }
    bool UseInStoreLuckyPage() const { return Usage == 10; }
    bool CanSynthSkill() const { return Usage == 11; }
    bool CanBpCraft() const { return Usage == 12; }
    bool CanRecycle() const { return Usage == 13; }
    bool RecruitOfficer() const { return Usage == 14; }
    bool CanUse() const { return CanSingleUse() || CanPatchUse() || UseInStoreLuckyPage() || RecruitOfficer(); }
    bool CanSell() const { return SellPrice > 0; }
    bool HavExpireTime() const { return ExpireTime.has_value(); }
    bool IsGMK() const { return Id.starts_with("GMK_"); }

    // Of a coat ("TZ_110111_7"), else 0. An ArgumentOutOfRangeError for a number of days that coats don't have.
    ::Dorrik::ArmsCoatTimeLimitType ArmsCoatTimeLimitType() const;

    // These keep the answer of the table set that was installed when they were first asked.
    bool IsChooseBox() const;
    bool IsOptionArmsBox() const;
    std::int32_t DisplayColor() const;

    // In Unix seconds. An error for an item that keeps forever or has a relative time.
    std::int64_t ExpireTimeLong() const;
    std::int32_t GetLeftExpireTime(std::int64_t servetTimeNow) const;
    // Not yet at the very second.
    bool IsExpire(std::int64_t servetTimeNow) const;

    void PostInit();
    static void Members(auto& self, auto&& v) {
        v("id", self.Id), v("tag", self.Tag), v("usage", self.Usage), v("maxAmount", self.MaxAmount);
        v("sellPrice", self.SellPrice), v("order", self.Order), v("effectId", self.EffectId);
        v("effectValue", self.EffectValue), v("effectDuration", self.EffectDuration), v("expireTime", self.ExpireTime);
        v("canOverLimit", self.CanOverLimit), v("gainWay", self.GainWay);
    }

private:
    // Null for an item that is no chest.
    const ChestCfgItem* Chest() const;

    mutable std::optional<const ChestCfgItem*> _chest;
    mutable std::optional<std::int32_t> _displayColor;
};

struct RepositoryCfgData : MapTable<RepositoryCfgItem> {
    // The items that don't keep forever.
    platform::OrderedMap<std::string, RepositoryCfgItem*> CanExpireCfgDict;
    // The most seconds of speed-up that a player can hold.
    std::int32_t MaxAccelTime = 0;

    using MapTable::GetOrDefault;
    RepositoryCfgItem* GetOrDefault(const std::string& id, bool logWhenNotFound) const;
    RepositoryCfgItem* GetRepoCfgRes(const std::string& id) const { return GetOrDefault(id); }
    bool IsValidRes(const std::string& id) const { return GetOrDefault(id) != nullptr; }
    bool IsValidRes(ResType resType) const;
    // What the table lacks comes last.
    std::int32_t GetResOrder(const std::string& id) const;
    // 0 for what the table lacks.
    std::int32_t SellPrice(const std::string& id, std::int32_t amount) const;

    // By the number in their ids; null for an unknown one.
    RepositoryCfgItem* GetBlueprintCfgItem(std::int32_t number) const;
    RepositoryCfgItem* GetPartsCfgItem(std::int32_t number) const;
    RepositoryCfgItem* GetWeaponItem(std::int32_t number) const;

    void PostInit();
};

// How much of an item there is.
struct RepositoryItemData {
    std::int32_t Amount = 0;
    std::vector<std::pair<std::int32_t, std::int32_t>> AmountDict;
    ::Dorrik::Weapon* Weapon = nullptr;

    RepositoryItemData() = default;
    RepositoryItemData(std::int32_t amount) : Amount(amount) {}
    operator std::int32_t() const { return Amount; }
};

// The resource ids of numbered items.
class RepositoryUtils {
public:
    static std::string GetBlueprintResId(std::int32_t id);
    static std::string GetPartsResId(std::int32_t id);
    static std::string GetWeaponResId(std::int32_t id);
    static std::string GetArmCardResId(std::int32_t id);
    static std::string GetSkillManualResId(std::int32_t id);  // of three digits at least
    static std::string GetSkillDebrisResId(std::int32_t id);
    static std::string GetBoxResId(std::int32_t id);
    static std::string GetDBResId(std::int32_t id);
    static std::string GetCoatResId(const std::string& id);
    static std::string GetSJBKResId(std::int32_t id);

    static bool IsWeaponBlueprint(std::string_view resId) { return resId.starts_with("BP_"); }
    // Whether the blueprint is for weapons of many troop types, in the installed configuration.
    static bool IsGeneralWeaponBlueprint(std::int32_t blueprintId);
};

}  // namespace Dorrik
