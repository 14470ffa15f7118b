// The constants of the game world that the configuration sets: costs, limits, times, rates. There is one row of them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/core/res_amount.hpp"
#include "config/core/table.hpp"
#include "enums/ArmyType.hpp"
#include "platform/basics/geometry.hpp"

namespace Dorrik {

// One field for each constant, with the numbers at 0 until a row is read. A new constant needs
// both a declaration and an entry in Members, or no visitor will see it. CityAreaSizeInt is the
// exception, as PostInit computes it.
struct MiscItem : Row<MiscItem> {
    // A ResAmount holds the resource along with the amount, so the configuration can change what
    // is charged as well as how much.
    ResAmount ChangeAliasCost;
    std::int32_t OneDiamondAccTime{};   // the speed-up that a diamond is worth
    std::int32_t BuildAccPriceScale{};  // factors of the price of a speed-up, by its kind
    std::int32_t TrainAccPriceScale{};
    std::int32_t RebuildAccPriceScale{};

    // The times from here on are bare integers. The type carries no unit, so code that uses one
    // has to agree with the table on it.
    std::int32_t RapidMovePrepTime{};
    std::int32_t RapidMoveDuration{};
    float RapidMoveAddSpeed{};
    std::int32_t TroopEncampNeedTime{};
    std::int32_t DemobTroopNeedTime{};
    std::int32_t TroopMergeNeedTime{};
    std::int32_t TroopSplitNeedTime{};

    std::int32_t OfficerMaxLen{};
    std::int32_t OfficerMaxLevel{};
    // With OfficerMaxLen at 50 and 10 here, one expansion makes room for 60.
    std::int32_t ExpandOfficerLen{};  // on top of OfficerMaxLen
    ResAmount ExpandOfficerCost;
    // The position in the list is the slot, so the order of the entries matters, and a short list
    // leaves the later slots without a value. Check the size before indexing.
    std::vector<std::int32_t> SkillSlotUnlock;                   // by slot
    // Keyed and not indexed, so qualities may have gaps, and a lookup must be ready for a quality
    // without an entry.
    platform::OrderedMap<std::int32_t, std::int32_t> RetireRwd;  // by the quality of the officer

    std::int32_t AvatarBoxExpireTime{};
    std::vector<std::int32_t> DefaultAvatar;
    std::vector<std::int32_t> DefaultCharacter;
    // This and the other length limits are plain counts. Whoever checks a text must know whether
    // bytes or characters are meant: in UTF-8 a common Chinese character takes 3 bytes.
    std::int32_t MaxAliasLength{};
    std::int32_t MaxMottoLength{};
    std::int32_t MaxSquadNameLength{};
    std::int32_t MaxLegionNameLength{};
    std::int32_t MaxLegionDescLength{};

    std::int32_t SkillBookSynthesizeCount{};
    // This map and the next are separate and share only the type of their keys. Nothing in the row
    // makes sure that a key of one is also in the other, so look up each on its own.
    platform::OrderedMap<std::int32_t, std::int32_t> SynthManualSkillCnt;
    platform::OrderedMap<std::int32_t, std::int32_t> SynthManualSkillCost;

    ResAmount CreateSquadCost;
    std::int32_t CreateSquadExp{};
    ResAmount ChangeSquadNameCost;
    std::int32_t MaxWeaponsCnt{};
    std::int32_t MaxFriends{};
    std::int32_t MaxBlackList{};
    // A bare amount, unlike CreateSquadCost: the resource is not part of the value and cannot be
    // changed here.
    std::int32_t CreateLegionCost{};
    float RebuildCostRate{};

    std::int32_t PlayerFavorCoordLimit{};
    std::int32_t SquadFavorCoordLimit{};
    std::int32_t FreeChatLimitCount{};
    ResAmount ChatCost;

    // The five prices carry no resource of their own; RecruitCost joins the chosen one with the
    // resource id its caller passes.
    std::int32_t OfficerRecruitOnceDiamond{};  // these five: see RecruitCost
    // Set on its own and not derived from the full price, so a change to OfficerRecruitOnceDiamond
    // leaves this one as it was.
    std::int32_t OfficerRecruitOnceDiamondHalf{};
    // The price of all five together: RecruitCost returns it as it is, without multiplying, and
    // does so even when half the price is asked for.
    std::int32_t OfficerRecruitFiveDiamond{};
    // Chosen for recruit 1 when the resource is "JGDL". That test comes first in RecruitCost, so
    // the half price is never looked at for it.
    std::int32_t OfficerRecruitOnceJGDL{};
    std::int32_t OfficerRecruitFiveJGDL{};
    std::int32_t HalfPriceRecruitTimeOffset{};
    std::int32_t OfficerRecruitFiveProtectCnt{};
    std::int32_t OfficerRecruitHalfProtectCnt{};
    std::int32_t OfficerRecruitProtectCnt{};

    std::int32_t WarOrderWeeklyTaskCnt{};
    std::int32_t LuxuryWarOrderUpgradeLevel{};
    float WarOrderGoldGiftRebate{};
    float WarOrderLuxuryGiftRebate{};
    // The resource comes with this price, while the two rebates above are bare factors.
    ResAmount WarOrderPriceOneLevel;

    std::int32_t ActWarFrontDurationDay{};
    std::int32_t ActDailyDurationDay{};
    std::int32_t ActRebateDurationDay{};
    std::int32_t ActivityScoreTicketAmt{};

    std::int32_t ProtectCoolTime1{};  // these three: see GetCityProtectPropCd
    std::int32_t ProtectCoolTime2{};
    // Also the fallback: GetCityProtectPropCd returns this one for each id other than "BHK_1" and
    // "BHK_2".
    std::int32_t ProtectCoolTime3{};

    std::int32_t SonarScanInterval{};
    std::int32_t DestroyerSonarActiveDuration{};
    std::int32_t SonarScanCmdCd{};
    std::int32_t SonarScanRange{};
    float SonarScanSucProb{};

    std::int32_t SubmarineRecoverOxygenInterval{};
    float SubmarineRecoverOxygenRate{};
    float SubmarineDiveOxygenThreshold{};
    float SubmarineDiveMoveSpeedDecrease{};
    float SubmarineDiveViewRangeDecrease{};
    std::int32_t SubmarineAmbushPrepareTime{};
    std::int32_t SubmarineAmbushCmdCd{};
    std::int32_t SubmarineAmbushDuration{};
    float SubmarineAmbushAddAtkRange{};
    float SubmarineAmbushAddDamageRate{};
    float SubmarineAmbushAddConsumeRate{};

    std::int32_t ForestShelterTiming{};
    // Infantry and submarines have separate ambush constants and share none, so a change for one
    // leaves the other alone.
    std::int32_t InfantryAmbushBuffDuration{};
    std::int32_t InfantryAmbushCmdCd{};
    float InfantryAmbushAddAttackRange{};
    float InfantryAmbushAddAttack2Armor{};

    float OccupyHqGetPopuRate{};
    float FacilityRecoverHpRate{};
    std::int32_t FacilityAutoRepairWait{};
    std::int32_t FacilityAutoRepairInterval{};
    // Separate from FacilityRecoverHpRate above; neither value is derived from the other.
    float FacilityAutoRepairRate{};

    float MoraleFullAddAttack{};
    float MoraleFullAddMoveSpeed{};
    float MoraleFullAddArmor{};
    float FleeLoseHpPerMin{};
    float BridgeMoveSpeedDecrease{};

    std::int32_t LoadSingleCarrierBasedAircraftNeedTime{};
    std::int32_t AircraftCarrierLoadPrepareTime{};
    std::int32_t CarrierBasedAircraftGroupCount{};
    // An integer, unlike the other fields here that are called rates, so a fraction such as 0.5
    // can't be set.
    std::int32_t CarrierBasedAircraftGroupRate{};
    std::int32_t CarrierBasedAircraftFlyDuration{};

    // RecycleRewardDebrisCnt picks one of these three by quality. Another quality needs a field,
    // an entry in Members and a case in that method; without the case it yields 0.
    std::int32_t DisassembleSkillBook3DebrisCnt{};
    std::int32_t DisassembleSkillBook4DebrisCnt{};
    std::int32_t DisassembleSkillBook5DebrisCnt{};
    std::int32_t SynthesisSkillBookNeedDebrisCnt{};
    platform::OrderedMap<std::int32_t, std::int32_t> ArmsCardExchange2Gold;

    std::int32_t SquadCoolTime{};
    ResAmount RemovePreferRegionStrategyCost;
    // The number of groups and the members of a group are limited by separate values, so raising
    // one does not raise the other.
    std::int32_t ChatGroupLimit{};
    std::int32_t ChatGroupMemberLimit{};
    std::int32_t MaxGroupNameLength{};
    std::int32_t MaxEquipHonorMedalCnt{};
    std::int32_t SendBattleFieldBubbleTimeOffset{};

    ResAmount LegionInviteCost;
    // Chat, invitations, mail titles and mail texts each have a limit of their own. Raising this
    // one does not lengthen the other three.
    std::int32_t SendChatTextLimit{};
    std::int32_t LegionWorldInviteTextLimit{};
    std::int32_t LegionMailTitleTextLimit{};
    std::int32_t LegionMailContextTextLimit{};
    ResAmount ChangeLegionAvatarCost;

    std::int32_t ForgetOfficerSkillGold{};
    // A whole number, so a ratio such as 2.5 can't be expressed. The maximum is a separate value
    // and does not follow when the ratio changes.
    std::int32_t ExchangeDiamondByTicketRatio{};
    std::int32_t ExchangeDiamondByTicketMax{};
    std::int32_t MonthlyCardStackLimitCnt{};

    std::int32_t OfficerHonorDailyRwd{};
    std::int32_t OfficerHonorLegionContribution{};
    std::int32_t OfficerMaxHonor{};
    std::int32_t TodayLegionContributionRwdLimit{};
    platform::OrderedMap<std::int32_t, std::int32_t> OfficerHonorMonthlyCard;
    std::int32_t JoinedLegionLeagueTimeLimit{};
    std::int32_t MiniGameRegularScoreLimit{};

    // Built like the pair for tickets, with a whole ratio and a maximum of its own, but set
    // independently of it.
    std::int32_t ExchangeSilverByDiamondRatio{};
    std::int32_t ExchangeSilverByDiamondMax{};

    // Keeps its fractions as read. PostInit takes CityAreaSizeInt from it once, so a later change
    // here does not reach the whole-number copy until PostInit runs again.
    platform::Vec2 CityAreaSize;
    std::int32_t CityBuilderCount{};
    std::int32_t MaxHeadquartersNameLength{};
    std::int32_t MaxFavorCoordCommentLength{};
    std::int32_t FreeAccTime{};  // what takes less is sped up for free
    std::int32_t AutoAllocCapitalTime{};

    // One rate for each kind of owner: a neutral city, a player's and an AI player's. They are
    // independent, so a change meant for all three has to be made three times.
    float OccupyNpcCityGetResRate{};
    float OccupyPlayerCityGetResRate{};
    float OccupyAiPlayerCityGetResRate{};
    // These three stand beside OccupyHqGetPopuRate further up. None of the four is computed from
    // another, so make sure which one a piece of code reads before changing it.
    float OccupyNpcHqGetPopuRate{};
    float OccupyPlayerHqGetPopuRate{};
    float OccupyAiPlayerHqGetPopuRate{};

    std::int32_t FamousCitySupportTroopRefreshInterval{};
    // GetUnlockOfficerArmyTypeMask walks this map and sets bits only for the types it finds. A
    // type that should be open from a score of 0 therefore needs an entry of 0; leaving it out
    // does not open it.
    platform::OrderedMap<ArmyType, std::int32_t> RecruitRegularScoreLimit;  // from this score on their officers can be recruited
    // A list, so one mail can carry several resources. Nothing here joins entries of the same
    // resource.
    std::vector<ResAmount> WelcomeMailRewards;
    std::int32_t MaxHistoryRankLimit{};
    std::int32_t MaxDailyAiAssistantChatCount{};
    std::vector<std::int32_t> NewbieWarFrontDuration;
    std::int32_t LuckyLotteryPityCount{};

    // One value for all regions, whereas the legion league below has its time set by region.
    std::int32_t LadderPrepareTime{};
    // GetLegionLeaguePrepareTime answers 0 for a region that is not listed.
    platform::OrderedMap<std::string, std::int32_t> LegionLeaguePrepareTime;   // by server region, like the next two
    // Parsed once, by MiscCfgData::PostInit, so a text changed afterwards has no effect on
    // GetDailyGroupMatchHourLimit. The text is split at its first dash, and one without a dash
    // ends that PostInit with a FormatError.
    platform::OrderedMap<std::string, std::string> DailyGroupMatchHourLimits;  // "8-22"
    // Stays text: GetLadderMatchCron hands out a copy of it without parsing it.
    platform::OrderedMap<std::string, std::string> LadderMatchCron;

    ResAmount FirstShareReward;
    std::vector<platform::Vec3> BattlePeriodProtection;
    // Keyed by text, with a fractional threshold for each key.
    platform::OrderedMap<std::string, float> TopPayingPlayerThreshold;

    // CityAreaSize without fractions.
    platform::Vec2Int CityAreaSizeInt;

    // Must run after CityAreaSize has been read, as it computes CityAreaSizeInt from it. It
    // changes no other field.
    void PostInit();
    // The strings are the names a visitor works with and equal the names of the fields. Renaming a
    // field alone keeps its string and so the name seen outside; changing the string changes that
    // name, and the configuration has to follow.
    static void Members(auto& self, auto&& v) {
        // The comma operator runs the calls from left to right, so a visitor meets the constants
        // in the order written here, which is the order of their declarations. Add new ones at the
        // matching place, in case a visitor goes by position.
        v("ChangeAliasCost", self.ChangeAliasCost), v("OneDiamondAccTime", self.OneDiamondAccTime);
        v("BuildAccPriceScale", self.BuildAccPriceScale), v("TrainAccPriceScale", self.TrainAccPriceScale);
        v("RebuildAccPriceScale", self.RebuildAccPriceScale), v("RapidMovePrepTime", self.RapidMovePrepTime);
        v("RapidMoveDuration", self.RapidMoveDuration), v("RapidMoveAddSpeed", self.RapidMoveAddSpeed);
        v("TroopEncampNeedTime", self.TroopEncampNeedTime), v("DemobTroopNeedTime", self.DemobTroopNeedTime);
        v("TroopMergeNeedTime", self.TroopMergeNeedTime), v("TroopSplitNeedTime", self.TroopSplitNeedTime);
        v("OfficerMaxLen", self.OfficerMaxLen), v("OfficerMaxLevel", self.OfficerMaxLevel);
        v("ExpandOfficerLen", self.ExpandOfficerLen), v("ExpandOfficerCost", self.ExpandOfficerCost);
        // Lists and maps go to the visitor by the same call as plain numbers, so a visitor has to
        // accept every type used in this row: integers, floats, ResAmount, vectors, maps and the
        // platform's vector types.
        v("SkillSlotUnlock", self.SkillSlotUnlock), v("RetireRwd", self.RetireRwd);
        v("AvatarBoxExpireTime", self.AvatarBoxExpireTime), v("DefaultAvatar", self.DefaultAvatar);
        v("DefaultCharacter", self.DefaultCharacter), v("MaxAliasLength", self.MaxAliasLength);
        v("MaxMottoLength", self.MaxMottoLength), v("MaxSquadNameLength", self.MaxSquadNameLength);
        v("MaxLegionNameLength", self.MaxLegionNameLength), v("MaxLegionDescLength", self.MaxLegionDescLength);
        v("SkillBookSynthesizeCount", self.SkillBookSynthesizeCount), v("SynthManualSkillCnt", self.SynthManualSkillCnt);
        v("SynthManualSkillCost", self.SynthManualSkillCost), v("CreateSquadCost", self.CreateSquadCost);
        v("CreateSquadExp", self.CreateSquadExp), v("ChangeSquadNameCost", self.ChangeSquadNameCost);
        v("MaxWeaponsCnt", self.MaxWeaponsCnt), v("MaxFriends", self.MaxFriends), v("MaxBlackList", self.MaxBlackList);
        v("CreateLegionCost", self.CreateLegionCost), v("RebuildCostRate", self.RebuildCostRate);
        v("PlayerFavorCoordLimit", self.PlayerFavorCoordLimit), v("SquadFavorCoordLimit", self.SquadFavorCoordLimit);
        v("FreeChatLimitCount", self.FreeChatLimitCount), v("ChatCost", self.ChatCost);
        // The recruit prices are passed one by one under their own names. Which of them applies is
        // decided later, in RecruitCost.
        v("OfficerRecruitOnceDiamond", self.OfficerRecruitOnceDiamond);
        v("OfficerRecruitOnceDiamondHalf", self.OfficerRecruitOnceDiamondHalf);
        v("OfficerRecruitFiveDiamond", self.OfficerRecruitFiveDiamond), v("OfficerRecruitOnceJGDL", self.OfficerRecruitOnceJGDL);
        v("OfficerRecruitFiveJGDL", self.OfficerRecruitFiveJGDL);
        v("HalfPriceRecruitTimeOffset", self.HalfPriceRecruitTimeOffset);
        v("OfficerRecruitFiveProtectCnt", self.OfficerRecruitFiveProtectCnt);
        v("OfficerRecruitHalfProtectCnt", self.OfficerRecruitHalfProtectCnt);
        v("OfficerRecruitProtectCnt", self.OfficerRecruitProtectCnt), v("WarOrderWeeklyTaskCnt", self.WarOrderWeeklyTaskCnt);
        v("LuxuryWarOrderUpgradeLevel", self.LuxuryWarOrderUpgradeLevel);
        v("WarOrderGoldGiftRebate", self.WarOrderGoldGiftRebate), v("WarOrderLuxuryGiftRebate", self.WarOrderLuxuryGiftRebate);
        v("WarOrderPriceOneLevel", self.WarOrderPriceOneLevel), v("ActWarFrontDurationDay", self.ActWarFrontDurationDay);
        v("ActDailyDurationDay", self.ActDailyDurationDay), v("ActRebateDurationDay", self.ActRebateDurationDay);
        v("ActivityScoreTicketAmt", self.ActivityScoreTicketAmt), v("ProtectCoolTime1", self.ProtectCoolTime1);
        v("ProtectCoolTime2", self.ProtectCoolTime2), v("ProtectCoolTime3", self.ProtectCoolTime3);
        v("SonarScanInterval", self.SonarScanInterval), v("DestroyerSonarActiveDuration", self.DestroyerSonarActiveDuration);
        v("SonarScanCmdCd", self.SonarScanCmdCd), v("SonarScanRange", self.SonarScanRange);
        v("SonarScanSucProb", self.SonarScanSucProb), v("SubmarineRecoverOxygenInterval", self.SubmarineRecoverOxygenInterval);
        v("SubmarineRecoverOxygenRate", self.SubmarineRecoverOxygenRate);
        v("SubmarineDiveOxygenThreshold", self.SubmarineDiveOxygenThreshold);
        v("SubmarineDiveMoveSpeedDecrease", self.SubmarineDiveMoveSpeedDecrease);
        v("SubmarineDiveViewRangeDecrease", self.SubmarineDiveViewRangeDecrease);
        v("SubmarineAmbushPrepareTime", self.SubmarineAmbushPrepareTime), v("SubmarineAmbushCmdCd", self.SubmarineAmbushCmdCd);
        v("SubmarineAmbushDuration", self.SubmarineAmbushDuration);
        v("SubmarineAmbushAddAtkRange", self.SubmarineAmbushAddAtkRange);
        v("SubmarineAmbushAddDamageRate", self.SubmarineAmbushAddDamageRate);
        v("SubmarineAmbushAddConsumeRate", self.SubmarineAmbushAddConsumeRate);
        v("ForestShelterTiming", self.ForestShelterTiming), v("InfantryAmbushBuffDuration", self.InfantryAmbushBuffDuration);
        v("InfantryAmbushCmdCd", self.InfantryAmbushCmdCd), v("InfantryAmbushAddAttackRange", self.InfantryAmbushAddAttackRange);
        v("InfantryAmbushAddAttack2Armor", self.InfantryAmbushAddAttack2Armor);
        v("OccupyHqGetPopuRate", self.OccupyHqGetPopuRate), v("FacilityRecoverHpRate", self.FacilityRecoverHpRate);
        v("FacilityAutoRepairWait", self.FacilityAutoRepairWait);
        v("FacilityAutoRepairInterval", self.FacilityAutoRepairInterval);
        v("FacilityAutoRepairRate", self.FacilityAutoRepairRate), v("MoraleFullAddAttack", self.MoraleFullAddAttack);
        v("MoraleFullAddMoveSpeed", self.MoraleFullAddMoveSpeed), v("MoraleFullAddArmor", self.MoraleFullAddArmor);
        v("FleeLoseHpPerMin", self.FleeLoseHpPerMin), v("BridgeMoveSpeedDecrease", self.BridgeMoveSpeedDecrease);
        v("LoadSingleCarrierBasedAircraftNeedTime", self.LoadSingleCarrierBasedAircraftNeedTime);
        v("AircraftCarrierLoadPrepareTime", self.AircraftCarrierLoadPrepareTime);
        v("CarrierBasedAircraftGroupCount", self.CarrierBasedAircraftGroupCount);
        v("CarrierBasedAircraftGroupRate", self.CarrierBasedAircraftGroupRate);
        v("CarrierBasedAircraftFlyDuration", self.CarrierBasedAircraftFlyDuration);
        // Each quality is a name of its own and not an entry of a map, which is why
        // RecycleRewardDebrisCnt needs a switch.
        v("DisassembleSkillBook3DebrisCnt", self.DisassembleSkillBook3DebrisCnt);
        v("DisassembleSkillBook4DebrisCnt", self.DisassembleSkillBook4DebrisCnt);
        v("DisassembleSkillBook5DebrisCnt", self.DisassembleSkillBook5DebrisCnt);
        v("SynthesisSkillBookNeedDebrisCnt", self.SynthesisSkillBookNeedDebrisCnt);
        v("ArmsCardExchange2Gold", self.ArmsCardExchange2Gold), v("SquadCoolTime", self.SquadCoolTime);
        v("RemovePreferRegionStrategyCost", self.RemovePreferRegionStrategyCost), v("ChatGroupLimit", self.ChatGroupLimit);
        v("ChatGroupMemberLimit", self.ChatGroupMemberLimit), v("MaxGroupNameLength", self.MaxGroupNameLength);
        v("MaxEquipHonorMedalCnt", self.MaxEquipHonorMedalCnt);
        v("SendBattleFieldBubbleTimeOffset", self.SendBattleFieldBubbleTimeOffset), v("LegionInviteCost", self.LegionInviteCost);
        v("SendChatTextLimit", self.SendChatTextLimit), v("LegionWorldInviteTextLimit", self.LegionWorldInviteTextLimit);
        v("LegionMailTitleTextLimit", self.LegionMailTitleTextLimit);
        v("LegionMailContextTextLimit", self.LegionMailContextTextLimit);
        v("ChangeLegionAvatarCost", self.ChangeLegionAvatarCost), v("ForgetOfficerSkillGold", self.ForgetOfficerSkillGold);
        v("ExchangeDiamondByTicketRatio", self.ExchangeDiamondByTicketRatio);
        v("ExchangeDiamondByTicketMax", self.ExchangeDiamondByTicketMax);
        v("MonthlyCardStackLimitCnt", self.MonthlyCardStackLimitCnt), v("OfficerHonorDailyRwd", self.OfficerHonorDailyRwd);
        v("OfficerHonorLegionContribution", self.OfficerHonorLegionContribution), v("OfficerMaxHonor", self.OfficerMaxHonor);
        v("TodayLegionContributionRwdLimit", self.TodayLegionContributionRwdLimit);
        v("OfficerHonorMonthlyCard", self.OfficerHonorMonthlyCard);
        v("JoinedLegionLeagueTimeLimit", self.JoinedLegionLeagueTimeLimit);
        v("MiniGameRegularScoreLimit", self.MiniGameRegularScoreLimit);
        v("ExchangeSilverByDiamondRatio", self.ExchangeSilverByDiamondRatio);
        // Only the size with fractions is passed on. CityAreaSizeInt is left out because PostInit
        // would overwrite whatever a visitor stored in it.
        v("ExchangeSilverByDiamondMax", self.ExchangeSilverByDiamondMax), v("CityAreaSize", self.CityAreaSize);
        v("CityBuilderCount", self.CityBuilderCount), v("MaxHeadquartersNameLength", self.MaxHeadquartersNameLength);
        v("MaxFavorCoordCommentLength", self.MaxFavorCoordCommentLength), v("FreeAccTime", self.FreeAccTime);
        v("AutoAllocCapitalTime", self.AutoAllocCapitalTime), v("OccupyNpcCityGetResRate", self.OccupyNpcCityGetResRate);
        v("OccupyPlayerCityGetResRate", self.OccupyPlayerCityGetResRate);
        v("OccupyAiPlayerCityGetResRate", self.OccupyAiPlayerCityGetResRate);
        v("OccupyNpcHqGetPopuRate", self.OccupyNpcHqGetPopuRate), v("OccupyPlayerHqGetPopuRate", self.OccupyPlayerHqGetPopuRate);
        v("OccupyAiPlayerHqGetPopuRate", self.OccupyAiPlayerHqGetPopuRate);
        v("FamousCitySupportTroopRefreshInterval", self.FamousCitySupportTroopRefreshInterval);
        v("RecruitRegularScoreLimit", self.RecruitRegularScoreLimit), v("WelcomeMailRewards", self.WelcomeMailRewards);
        v("MaxHistoryRankLimit", self.MaxHistoryRankLimit), v("MaxDailyAiAssistantChatCount", self.MaxDailyAiAssistantChatCount);
        v("NewbieWarFrontDuration", self.NewbieWarFrontDuration), v("LuckyLotteryPityCount", self.LuckyLotteryPityCount);
        v("LadderPrepareTime", self.LadderPrepareTime), v("LegionLeaguePrepareTime", self.LegionLeaguePrepareTime);
        // The hour ranges pass through here as text. Their parsed form belongs to MiscCfgData,
        // outside this list.
        v("DailyGroupMatchHourLimits", self.DailyGroupMatchHourLimits), v("LadderMatchCron", self.LadderMatchCron);
        v("FirstShareReward", self.FirstShareReward), v("BattlePeriodProtection", self.BattlePeriodProtection);
        v("TopPayingPlayerThreshold", self.TopPayingPlayerThreshold);
    }
};

// The table over the one row. Its methods use the constants by their bare names, as members that
// OneTable brings in from MiscItem. Its PostInit hides the one of MiscItem and does not call it,
// so both have to run: the row's for CityAreaSizeInt and this one for the hours of the group
// matches.
struct MiscCfgData : OneTable<MiscItem> {
    // Recruit 1 is a single officer, any other five at once. Half the price there is only for single ones and not in "JGDL".
    ResAmount RecruitCost(std::int32_t recruitId, const std::string& resId, bool halfPrice) const;
    // What taking a skill book apart gives.
    std::int32_t RecycleRewardDebrisCnt(std::int32_t quality) const;
    // How long a city can't be protected again after this item.
    std::int32_t GetCityProtectPropCd(const std::string& propId) const;

    // The first and the last hour; the whole day for a region that sets none.
    std::pair<std::int32_t, std::int32_t> GetDailyGroupMatchHourLimit(const std::string& serverRegion) const;
    // Empty for a region without an entry, so a caller can tell a missing schedule from one that
    // is set to an empty text.
    std::optional<std::string> GetLadderMatchCron(const std::string& serverRegion) const;
    // 0 for a region without an entry, which looks the same as a region that sets 0.
    std::int32_t GetLegionLeaguePrepareTime(const std::string& serverRegion) const;

    // A bit for each army type whose officers can be recruited, by the constants that are installed.
    std::int32_t GetUnlockOfficerArmyTypeMask(std::int32_t regularScore) const;

    // Needs DailyGroupMatchHourLimits to be filled. It stops with a FormatError at the first range
    // it can't read, and the regions before that one are then already stored.
    void PostInit();

private:
    // The parsed form of DailyGroupMatchHourLimits: "8-22" is held as the pair 8 and 22. Only
    // regions that set a range have an entry; for the others GetDailyGroupMatchHourLimit answers 0
    // and 23 without storing anything.
    platform::OrderedMap<std::string, std::pair<std::int32_t, std::int32_t>> _dailyGroupMatchHours;
};

}  // namespace Dorrik
