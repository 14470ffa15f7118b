// The AI assistant that players can ask during a battle: its chat, and the tips that it gives by itself.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "enums/AaAutoEvtType.hpp"
#include "enums/UnitCategory.hpp"
#include "platform/basics/geometry.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

struct AiChatRequest {
    std::optional<std::string> AskContent;
    platform::Vec3 CameraFocusPos{};
    std::int32_t CameraTilt{};
    std::optional<std::vector<std::int32_t>> SelectedTargetList;
    static void Members(auto& self, auto&& v) {
        v("AskContent", self.AskContent), v("CameraFocusPos", self.CameraFocusPos), v("CameraTilt", self.CameraTilt);
        v("SelectedTargetList", self.SelectedTargetList);
    }
};

struct AiChatResponse {
    static constexpr std::uint8_t Mode_Normal = 0;
    static constexpr std::uint8_t Mode_Debug = 255;

    std::int32_t QueryId{};                    // of AiQueryId
    std::optional<std::string> AnswerContent;  // or one of the answer tags of AiAssistantUtils
    std::uint8_t Mode = Mode_Normal;
    std::optional<std::string> RawAnswerContent;  // stays here

    bool IsDebug() const { return Mode == Mode_Debug; }
    static void Members(auto& self, auto&& v) {
        v("QueryId", self.QueryId), v("AnswerContent", self.AnswerContent), v("Mode", self.Mode);
    }
};

// A question with its answers, in the history of the chat.
struct AiChatRecord {
    std::int32_t Id{};
    float Timestamp{};
    std::shared_ptr<AiChatRequest> Request;
    std::optional<std::vector<std::shared_ptr<AiChatResponse>>> Response;
    static void Members(auto& self, auto&& v) {
        v("Id", self.Id), v("Timestamp", self.Timestamp), v("Request", self.Request), v("Response", self.Response);
    }
};

// The player's situation, as the assistant gets it.
struct AiChatBattlefieldStatus {
    std::int32_t CapitalLevel{};
    std::int32_t SteelOutput{}, MoneyOutput{}, OilOutput{};
    std::int32_t SteelLimit{}, MoneyLimit{}, OilLimit{};
    std::int32_t TotalPopu{};
    std::int32_t HqCount{};
    std::int32_t TrainingTroopAmount{}, TroopAmount{}, TroopPopu{};
    std::int32_t ResFacilityCount{};
    std::int32_t TerritoryScore{};
    float BattleScore{};
    std::int32_t Exp{};
    std::int32_t BattleCfgId{};
    static void Members(auto& self, auto&& v) {
        v("CapitalLevel", self.CapitalLevel);
        v("SteelOutput", self.SteelOutput), v("MoneyOutput", self.MoneyOutput), v("OilOutput", self.OilOutput);
        v("SteelLimit", self.SteelLimit), v("MoneyLimit", self.MoneyLimit), v("OilLimit", self.OilLimit);
        v("TotalPopu", self.TotalPopu), v("HqCount", self.HqCount), v("TrainingTroopAmount", self.TrainingTroopAmount);
        v("TroopAmount", self.TroopAmount), v("TroopPopu", self.TroopPopu), v("ResFacilityCount", self.ResFacilityCount);
        v("TerritoryScore", self.TerritoryScore), v("BattleScore", self.BattleScore), v("Exp", self.Exp);
        v("BattleCfgId", self.BattleCfgId);
    }
};

// The kinds of question that the assistant recognises.
struct AiQueryId {
    static constexpr std::int32_t None = 0, Id_001 = 1, Id_002 = 2, Id_003 = 3, Id_004 = 4, Id_005 = 5, Id_006 = 6, Id_007 = 7,
                                  Id_008 = 8, Id_009 = 9, Id_010 = 10;
};

struct AiQueryIdAlias {
    static constexpr std::int32_t 其它情况 = AiQueryId::None;
    static constexpr std::int32_t 问如何建造城市 = AiQueryId::Id_001;
    static constexpr std::int32_t 问如何建造部队 = AiQueryId::Id_002;
    static constexpr std::int32_t 下一步计划 = AiQueryId::Id_003;
    static constexpr std::int32_t 问天气情况 = AiQueryId::Id_004;
    static constexpr std::int32_t 善意的打招呼 = AiQueryId::Id_005;
    static constexpr std::int32_t 不友好的打招呼 = AiQueryId::Id_006;
    static constexpr std::int32_t 无意义的闲聊 = AiQueryId::Id_007;
    static constexpr std::int32_t 兵种或部队的特性 = AiQueryId::Id_008;
    static constexpr std::int32_t 小队的作用 = AiQueryId::Id_009;
    static constexpr std::int32_t 能否攻击或战胜目标 = AiQueryId::Id_010;
};

// An event on which the assistant gives a tip by itself.
struct AaAutoTipEvt {
    std::int32_t EvtType{};  // of AaAutoEvtType
    std::int32_t EvtParam{};
    static void Members(auto& self, auto&& v) { v("EvtType", self.EvtType), v("EvtParam", self.EvtParam); }
};

struct AiAssistantUtils {
    static constexpr std::int32_t MaxDisplayChatHistoryCount = 50;
    static constexpr std::int64_t AiAssistantPlayerId = 1;
    static constexpr std::int32_t AutoTipsRegularScoreThreshold = 1000;
    // Answers that stand for a text of the client.
    static constexpr const char* DailyChatCntExceedResp = "#!RespTag_DailyChatCntExceed";
    static constexpr const char* RespContentOverflow = "#!RespTag_RespContentOverflow";

    // The tip on the first troop of a category.
    static const platform::OrderedMap<UnitCategory, AaAutoEvtType> CategoryToTipTypeMap;

    static bool IsAiAssistantPlayer(std::int64_t playerId) { return playerId == AiAssistantPlayerId; }
    // Of several categories, the first in the map counts.
    static AaAutoEvtType GetTroopTipCategory(UnitCategory unitCategory);
};

}  // namespace Dorrik
