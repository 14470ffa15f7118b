// The profile of a player as others see it.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "enums/BattleCountry.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"
#include "records/battle_stats.hpp"
#include "records/honor_task.hpp"

namespace Dorrik {

// Part of ViewUserProfile, which holds it by shared pointer; the pointer is null until one is set
// or read.
struct RegistrationInfo {
    std::optional<std::string> Ip;  // is never sent
    std::int64_t RegisterTime{};
    std::int32_t UId{};
    static void Members(auto& self, auto&& v) {
        // The marker goes to the visitor along with Ip, and it is the visitor that acts on it. The
        // other two fields carry no marker.
        v("Ip", self.Ip, platform::NotInRecords{}), v("RegisterTime", self.RegisterTime), v("UId", self.UId);
    }
};

// What a holder of a profile may use without knowing the class behind it. Most of it reads; the
// like count and the dirty flag can also be changed from here. The getters that return references
// give access to the object's own fields, so a reference must not outlive the profile.
class IViewUserProfile {
public:
    virtual ~IViewUserProfile() = default;

    virtual std::int64_t PlayerId() const = 0;
    virtual const std::optional<std::string>& UserAlias() const = 0;
    virtual const std::optional<std::string>& UserAvatar() const = 0;
    virtual std::int32_t CharaImg() const = 0;
    virtual const std::optional<std::string>& Motto() const = 0;
    // See TagUtils.
    virtual std::string PlayerTag() const = 0;
    // The type is written with its full name because the method of the same name hides it inside
    // the class. The same goes for BattleStats below.
    virtual const std::shared_ptr<::Dorrik::RegistrationInfo>& RegistrationInfo() const = 0;
    virtual std::int64_t LegionId() const = 0;
    // Derived from LegionId, where 0 means no legion. An implementation that supplies the id gets
    // this answer with it.
    virtual bool HasLegion() const { return LegionId() != 0; }
    virtual const std::optional<std::string>& LegionName() const = 0;
    virtual std::int32_t LegionAvatar() const = 0;
    virtual std::int32_t RegularTotalScore() const = 0;
    virtual std::int32_t RegularSeasonScore() const = 0;
    virtual std::int32_t LadderMaxScore() const = 0;
    virtual std::int32_t LadderSeasonScore() const = 0;
    // 0 for a country without one.
    virtual std::int32_t GetDisplayCombatPower(BattleCountry battleCountry) const = 0;
    virtual std::int32_t BeZanCnt() const = 0;  // likes
    // Changes the local count only; in ViewUserProfile it neither stamps the profile nor marks it
    // dirty.
    virtual void SetBeZanCnt(std::int32_t value) = 0;
    virtual const std::shared_ptr<Profile::HonorTask>& HonorTask() const = 0;
    // Never null.
    virtual const std::shared_ptr<::Dorrik::BattleStats>& BattleStats() = 0;
    // Whether to ask the server again: for good once it was set or half a minute has passed since the profile was stamped.
    virtual bool IsDirty() = 0;
    virtual bool ShowBattleDataRecord() const = 0;
    // There is no counterpart that clears the mark.
    virtual void SetDirty() = 0;
};

// The stored form of a profile. Setters just replace a field, without checks and without touching
// the stamp, so whoever fills a profile calls UpdateNow or SetUpdateAt if it should age. Nothing
// here locks, and even reading the statistics may create them, so sharing one between threads
// needs care.
class ViewUserProfile : public IViewUserProfile {
public:
    using CombatPowers = std::optional<platform::OrderedMap<BattleCountry, std::int32_t>>;

    std::int64_t PlayerId() const override { return _playerId; }
    const std::optional<std::string>& UserAlias() const override { return _userAlias; }
    const std::optional<std::string>& UserAvatar() const override { return _userAvatar; }
    std::int32_t CharaImg() const override { return _charaImg; }
    const std::optional<std::string>& Motto() const override { return _motto; }
    std::string PlayerTag() const override;
    const std::shared_ptr<::Dorrik::RegistrationInfo>& RegistrationInfo() const override { return _registrationInfo; }
    std::int64_t LegionId() const override { return _legionId; }
    const std::optional<std::string>& LegionName() const override { return _legionName; }
    std::int32_t LegionAvatar() const override { return _legionAvatar; }
    std::int32_t RegularTotalScore() const override { return _regularTotalScore; }
    std::int32_t RegularSeasonScore() const override { return _regularSeasonScore; }
    std::int32_t LadderMaxScore() const override { return _ladderMaxScore; }
    std::int32_t LadderSeasonScore() const override { return _ladderSeasonScore; }
    // Gives the map as it is, absent or not, whereas GetDisplayCombatPower answers 0 both for an
    // absent map and for a missing country.
    const CombatPowers& CombatPower() const { return _combatPower; }
    std::int32_t GetDisplayCombatPower(BattleCountry battleCountry) const override;
    std::int32_t BeZanCnt() const override { return _beZanCnt; }
    const std::shared_ptr<Profile::HonorTask>& HonorTask() const override { return _honorTask; }
    // The reference is to the field itself, so a later SetBattleStats changes what it shows. Copy
    // the pointer to keep the old statistics.
    const std::shared_ptr<::Dorrik::BattleStats>& BattleStats() override { return StatsOrEmpty(); }
    bool ShowBattleDataRecord() const override { return _showBattleDataRecord; }

    void SetPlayerId(std::int64_t value) { _playerId = value; }
    void SetUserAlias(std::optional<std::string> value) { _userAlias = std::move(value); }
    void SetUserAvatar(std::optional<std::string> value) { _userAvatar = std::move(value); }
    void SetCharaImg(std::int32_t value) { _charaImg = value; }
    void SetMotto(std::optional<std::string> value) { _motto = std::move(value); }
    void SetRegistrationInfo(std::shared_ptr<::Dorrik::RegistrationInfo> value) { _registrationInfo = std::move(value); }
    void SetLegionId(std::int64_t value) { _legionId = value; }
    void SetLegionName(std::optional<std::string> value) { _legionName = std::move(value); }
    void SetLegionAvatar(std::int32_t value) { _legionAvatar = value; }
    void SetRegularTotalScore(std::int32_t value) { _regularTotalScore = value; }
    void SetRegularSeasonScore(std::int32_t value) { _regularSeasonScore = value; }
    void SetLadderMaxScore(std::int32_t value) { _ladderMaxScore = value; }
    void SetLadderSeasonScore(std::int32_t value) { _ladderSeasonScore = value; }
    void SetCombatPower(CombatPowers value) { _combatPower = std::move(value); }
    void SetBeZanCnt(std::int32_t value) override { _beZanCnt = value; }
    void SetHonorTask(std::shared_ptr<Profile::HonorTask> value) { _honorTask = std::move(value); }
    // Null for empty ones.
    void SetBattleStats(std::shared_ptr<::Dorrik::BattleStats> value) { _battleStats = std::move(value); }
    void SetShowBattleDataRecord(bool value) { _showBattleDataRecord = value; }

    // When the profile was stamped, in seconds on the server's clock; 0 for never. It then doesn't age.
    std::int64_t UpdateAt() const { return _updateAt; }
    // Setting 0 stops the ageing, but a profile that is already dirty stays so.
    void SetUpdateAt(std::int64_t value) { _updateAt = value; }
    void UpdateNow();
    bool IsDirty() override;
    // Works without a stamp too: IsDirty returns the flag even when _updateAt is 0.
    void SetDirty() override { _isDirty = true; }

    // The stamp and the dirty flag are left out, so a visitor can't carry them over. A newly made
    // profile filled through this list starts unstamped and clean, and ages only after it is
    // stamped.
    static void Members(auto& self, auto&& v) {
        v("PlayerId", self._playerId), v("UserAlias", self._userAlias), v("UserAvatar", self._userAvatar);
        v("CharaImg", self._charaImg), v("Motto", self._motto), v("RegistrationInfo", self._registrationInfo);
        v("LegionId", self._legionId), v("LegionName", self._legionName), v("LegionAvatar", self._legionAvatar);
        v("RegularTotalScore", self._regularTotalScore), v("RegularSeasonScore", self._regularSeasonScore);
        v("LadderMaxScore", self._ladderMaxScore), v("LadderSeasonScore", self._ladderSeasonScore);
        v("CombatPower", self._combatPower), v("BeZanCnt", self._beZanCnt), v("HonorTask", self._honorTask);
        // Goes through StatsOrEmpty so that the visitor meets an object instead of null. The
        // visitor gets the pointer itself by reference and may replace it. The member is visited
        // under its field name, while its JSON name is BattleStats.
        v("_battleStats", self.StatsOrEmpty(), platform::JsonName{"BattleStats"});
        v("ShowBattleDataRecord", self._showBattleDataRecord);
    }

private:
    // Made when they are first asked for, which writing does too.
    std::shared_ptr<::Dorrik::BattleStats>& StatsOrEmpty() const;

    std::int64_t _playerId{};
    std::optional<std::string> _userAlias;
    std::optional<std::string> _userAvatar;
    std::int32_t _charaImg{};
    std::optional<std::string> _motto;
    std::shared_ptr<::Dorrik::RegistrationInfo> _registrationInfo;
    // 0 stands for no legion, which HasLegion relies on.
    std::int64_t _legionId{};
    std::optional<std::string> _legionName;
    std::int32_t _legionAvatar{};
    std::int32_t _regularTotalScore{};
    std::int32_t _regularSeasonScore{};
    std::int32_t _ladderMaxScore{};
    std::int32_t _ladderSeasonScore{};
    // An optional around the map, so a profile without combat powers differs from one with an
    // empty map.
    CombatPowers _combatPower;
    std::int32_t _beZanCnt{};
    std::shared_ptr<Profile::HonorTask> _honorTask;
    // Mutable because StatsOrEmpty fills it in from const methods, among them the visit of a const
    // profile by Members.
    mutable std::shared_ptr<::Dorrik::BattleStats> _battleStats;
    bool _showBattleDataRecord{};
    // Compared with TimeManager::ServerTimestampL, so a value given to SetUpdateAt must come from
    // the same clock.
    std::int64_t _updateAt = 0;
    // Once true it stays true for the life of the object, unless the whole profile is assigned
    // anew.
    bool _isDirty = false;
};

}  // namespace Dorrik
