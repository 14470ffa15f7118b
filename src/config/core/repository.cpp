/*
 * Answers what an item row means beyond its columns, such as its chest, colour and expiry, and
 * builds the ids of numbered items. The table's PostInit reads the rows, so it must run once they
 * are loaded. Chest and DisplayColor ask other tables through CfgProvider::Installed() at first
 * use and keep the answer in the row, so a table set has to be installed by then. Lookups by
 * number first form the id in RepositoryUtils and then search the table with it.
 */
#include "config/core/repository.hpp"

#include <fmt/format.h>

#include <limits>

#include "config/core/cfg_provider.hpp"
#include "config/core/display_colors.hpp"
#include "config/core/res_utils.hpp"
#include "config/economy/exchanges.hpp"
#include "config/military/weapon_crafting.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

void RepositoryCfgItem::PostInit() { OnlyUseInBattle = Id.starts_with("CLDK_"); }

ArmsCoatTimeLimitType RepositoryCfgItem::ArmsCoatTimeLimitType() const {
    const auto parts = platform::Split(Id, '_');
    if (parts[0] != "TZ") return {};
    // "TZ_110111_7" splits into three parts, and the last gives 7 days. A missing third part, or
    // one that is no number, counts as 0 days.
    return ArmsCoatUtils::DayToCoatTimeType(parts.size() > 2 ? platform::ParseInteger<std::int32_t>(parts[2]).value_or(0) : 0);
}

const ChestCfgItem* RepositoryCfgItem::Chest() const {
    // The outer optional tells whether the question was asked, the pointer inside what came of it.
    // An item that is no chest thus keeps its null and is not looked up again.
    if (!_chest) {
        const bool isBox = platform::Split(Id, '_')[0] == "BOX";
        _chest = isBox ? CfgProvider::Installed().ChestCfgData->GetOrDefault(ChestCfgData::GetBoxId(Id)) : nullptr;
    }
    return *_chest;
}
bool RepositoryCfgItem::IsChooseBox() const { return Chest() && Chest()->IsChooseBox(); }
bool RepositoryCfgItem::IsOptionArmsBox() const { return Chest() && Chest()->IsOptionArmsBox(); }

std::int32_t RepositoryCfgItem::DisplayColor() const {
    if (!_displayColor) _displayColor = CfgProvider::Installed().ResTypeCfgData->GetDisplayColor(Id);
    return *_displayColor;
}

std::int64_t RepositoryCfgItem::ExpireTimeLong() const {
    if (!ExpireTime) throw platform::InvalidOperationError("The item " + Id + " has no time of expiry.");
    return platform::ToUnixSeconds(ExpireTime->ZonedDateTime().ToInstant());
}
std::int32_t RepositoryCfgItem::GetLeftExpireTime(std::int64_t servetTimeNow) const {
    // Negative once the time has passed. Like ExpireTimeLong, it throws for an item without an
    // expiry.
    return static_cast<std::int32_t>(ExpireTimeLong() - servetTimeNow);
}
// ExpireTime is tested first because ExpireTimeLong throws without one, so an item that keeps
// forever is simply not expired.
bool RepositoryCfgItem::IsExpire(std::int64_t servetTimeNow) const { return ExpireTime && ExpireTimeLong() < servetTimeNow; }

void RepositoryCfgData::PostInit() {
    for (RepositoryCfgItem* row : DataList())
        if (row->ExpireTime) CanExpireCfgDict[row->Id] = row;
    // The row counts in minutes, so a MaxAmount of 10 gives 600 seconds.
    MaxAccelTime = Get("accelTime").MaxAmount * 60;
}

RepositoryCfgItem* RepositoryCfgData::GetOrDefault(const std::string& id, bool logWhenNotFound) const {
    RepositoryCfgItem* row = GetOrDefault(id);
    if (!row && logWhenNotFound) platform::Log::Warning("RepositoryCfgData.GetOrDefault: {Key} not found", id);
    return row;
}

bool RepositoryCfgData::IsValidRes(ResType resType) const {
    return IsValidRes(std::string(ResTypeExtensions::ToDisplayFast(resType)));
}

std::int32_t RepositoryCfgData::GetResOrder(const std::string& id) const {
    const RepositoryCfgItem* row = GetOrDefault(id);
    return row ? row->Order : std::numeric_limits<std::int32_t>::max();
}

std::int32_t RepositoryCfgData::SellPrice(const std::string& id, std::int32_t amount) const {
    const RepositoryCfgItem* row = GetOrDefault(id);
    return row ? row->SellPrice * amount : 0;
}

RepositoryCfgItem* RepositoryCfgData::GetBlueprintCfgItem(std::int32_t number) const {
    return GetOrDefault(RepositoryUtils::GetBlueprintResId(number));
}
RepositoryCfgItem* RepositoryCfgData::GetPartsCfgItem(std::int32_t number) const {
    return GetOrDefault(RepositoryUtils::GetPartsResId(number));
}
RepositoryCfgItem* RepositoryCfgData::GetWeaponItem(std::int32_t number) const {
    return GetOrDefault(RepositoryUtils::GetWeaponResId(number));
}

std::string RepositoryUtils::GetBlueprintResId(std::int32_t id) { return fmt::format("BP_{}", id); }
std::string RepositoryUtils::GetPartsResId(std::int32_t id) { return fmt::format("CL_{}", id); }
std::string RepositoryUtils::GetWeaponResId(std::int32_t id) { return fmt::format("WP_{}", id); }
std::string RepositoryUtils::GetArmCardResId(std::int32_t id) { return fmt::format("BK_{}", id); }
// Zeros fill the left side: 7 gives "JNS_007", while 1234 keeps its four digits.
std::string RepositoryUtils::GetSkillManualResId(std::int32_t id) { return fmt::format("JNS_{:0>3}", id); }
std::string RepositoryUtils::GetSkillDebrisResId(std::int32_t id) { return fmt::format("JNSCJ_{}", id); }
std::string RepositoryUtils::GetBoxResId(std::int32_t id) { return fmt::format("BOX_{}", id); }
std::string RepositoryUtils::GetDBResId(std::int32_t id) { return fmt::format("DB_{}", id); }
std::string RepositoryUtils::GetCoatResId(const std::string& id) { return "TZ_" + id; }
std::string RepositoryUtils::GetSJBKResId(std::int32_t id) { return fmt::format("SJBKDJ_{}", id); }

bool RepositoryUtils::IsGeneralWeaponBlueprint(std::int32_t blueprintId) {
    const WeaponCraftCfgItem* recipe = CfgProvider::Installed().WeaponCraftCfgData->GetWeaponMiscItemByBlueprint(blueprintId);
    // A blueprint without a recipe gives false, just as one for a specific weapon does, so false
    // alone does not show that a recipe exists.
    return recipe && !recipe->IsSpecificWeapon();
}

}  // namespace Dorrik
