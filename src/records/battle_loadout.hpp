// What a player brings into a battle.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"
#include "records/player_settings.hpp"

namespace Dorrik {

struct ArmsBattleAttr;

// Arms that the player has unlocked. A slot without a weapon of its own has the default one of these arms, from the installed
// configuration; arms without a row there are a KeyNotFoundError when it is needed.
class ArmsInfo {
public:
    static constexpr std::int32_t MaxSlotCount = 4;

    std::int32_t Level{};
    std::int32_t CoatId{};

    std::int32_t GetSlotWeaponId(std::int32_t armsId, std::int32_t slotId) const;
    void SetSlotWeaponId(std::int32_t slotId, std::int32_t weaponId);
    platform::OrderedMap<std::int32_t, std::int32_t> GetAllSlotWeapon(std::int32_t armsId) const;
    // -1 without one. A default weapon is found in its slot even where another has replaced it.
    std::int32_t FindSlotByWeaponId(std::int32_t armsId, std::int32_t weaponId) const;

    static void Members(auto& self, auto&& v) {
        using platform::JsonName;
        v("Level", self.Level, JsonName{"Lv"}), v("_weapon", self._weapon, JsonName{"Weapon"}), v("CoatId", self.CoatId);
    }

private:
    std::optional<std::int32_t> OwnWeapon(std::int32_t slotId) const;

    std::optional<platform::OrderedMap<std::int32_t, std::int32_t>> _weapon;  // of each slot
};

struct SkillInfo {
    std::int32_t CfgId{};
    std::int32_t Level{};
    static void Members(auto& self, auto&& v) { v("CfgId", self.CfgId), v("Level", self.Level); }
};

// Skills stand in their slots, which count from 0. A slot below 0 is an ArgumentOutOfRangeError for those who ask for its skill.
struct OfficerInfo {
    std::int32_t Id{};
    std::int32_t CfgId{};
    std::int32_t Rank{};
    bool Lock{};
    std::optional<std::vector<std::shared_ptr<SkillInfo>>> Skill{std::in_place};

    std::int32_t Quality() const { return CfgId > 3000 ? 5 : CfgId > 2000 ? 4 : 3; }
    std::string ResId() const;

    bool IsSkillSlotUnlocked(std::int32_t slotIndex) const { return slotIndex < SkillCount(); }
    bool IsPreSkillSlotUnlocked(std::int32_t slotIndex) const { return slotIndex - 1 < SkillCount(); }
    // 0 without a skill.
    std::int32_t GetSkillId(std::int32_t slotIndex) const { return SkillIn(slotIndex).CfgId; }
    std::int32_t GetSkillLevel(std::int32_t slotIndex) const { return SkillIn(slotIndex).Level; }
    bool HasSkill(std::int32_t slotIndex) const { return GetSkillId(slotIndex) > 0; }
    // In slot 1 or 2.
    bool HasSkill() const { return HasSkill(1) || HasSkill(2); }
    bool AnySKillUpgrade() const;

    static void Members(auto& self, auto&& v) {
        v("Id", self.Id), v("CfgId", self.CfgId), v("Rank", self.Rank), v("Lock", self.Lock), v("Skill", self.Skill);
    }

private:
    std::int32_t SkillCount() const { return Skill ? static_cast<std::int32_t>(Skill->size()) : 0; }
    SkillInfo SkillIn(std::int32_t slotIndex) const;
};

class BattlePlayerInfo {
public:
    std::optional<std::string> UserAlias;
    std::optional<std::string> UserAvatar;
    std::optional<std::string> ZoneId;
    std::int32_t CityIcon{};
    std::int32_t CityCoat{};
    std::int64_t LegionId{};
    std::int64_t PartyCarnivalEndTime{};
    std::int32_t Language{};
    std::optional<platform::OrderedMap<std::int32_t, std::shared_ptr<ArmsInfo>>> UnlockedArms{std::in_place};
    std::optional<std::vector<std::shared_ptr<OfficerInfo>>> OfficerInfos{std::in_place};
    std::optional<platform::OrderedMap<std::int32_t, std::int32_t>> StrategyLevel{std::in_place};
    std::shared_ptr<::Dorrik::BattleSetting> BattleSetting = std::make_shared<::Dorrik::BattleSetting>();
    std::shared_ptr<::Dorrik::NotificationSetting> NotificationSetting = std::make_shared<::Dorrik::NotificationSetting>();

    // As they were when first asked for: later changes don't show.
    const std::string& UnlockedArmsJson();
    const std::string& OfficerInfosJson();

    static void Members(auto& self, auto&& v) {
        v("UserAlias", self.UserAlias), v("UserAvatar", self.UserAvatar), v("ZoneId", self.ZoneId);
        v("CityIcon", self.CityIcon), v("CityCoat", self.CityCoat), v("LegionId", self.LegionId);
        v("PartyCarnivalEndTime", self.PartyCarnivalEndTime), v("Language", self.Language);
        v("UnlockedArms", self.UnlockedArms), v("OfficerInfos", self.OfficerInfos), v("StrategyLevel", self.StrategyLevel);
        v("BattleSetting", self.BattleSetting), v("NotificationSetting", self.NotificationSetting);
    }

private:
    std::optional<std::string> _unlockedArmsJson;
    std::optional<std::string> _officerInfosJson;
};

}  // namespace Dorrik
