// Tips and broadcast notices from the game servers.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "platform/basics/members.hpp"

namespace Dorrik {

// Plain integer constants instead of an enum, so S2CTipsMsg::MsgType can hold a number that isn't
// listed here without a conversion.
struct S2CTipsMsgType {
    static constexpr std::int32_t NormalMsg = 0;
    static constexpr std::int32_t TradeSuccess = 1000;
    static constexpr std::int32_t HospitalFull = 1010;
    static constexpr std::int32_t TickVoiceByAdmin = 2000;
    static constexpr std::int32_t TickVoiceBySelf = 2001;
    static constexpr std::int32_t TickVoiceByTimeOut = 2002;
    static constexpr std::int32_t CountDownTime = 3000;
};

struct S2CTipsMsg {
    std::int32_t MsgType{};  // of S2CTipsMsgType
    std::optional<std::string> Msg;

    S2CTipsMsg() = default;
    // Explicit, so a bare number doesn't silently become a message; without a text, Msg stays
    // absent rather than empty.
    explicit S2CTipsMsg(std::int32_t msgType, std::optional<std::string> msg = {}) : MsgType(msgType), Msg(std::move(msg)) {}
    // Visitors learn of the fields from this list alone, so a new field has to be added here to be
    // visited.
    static void Members(auto& self, auto&& v) { v("MsgType", self.MsgType), v("Msg", self.Msg); }
};

// A player drew coats for arms in the lottery.
class ArmsCoatLotteryNoticeMsg {
public:
    std::int64_t PlayerId{};
    std::optional<std::string> Alias;
    std::optional<std::vector<std::string>> ResIdList;

    // The alias comes before the id here, while the fields are declared and initialised with the
    // id first.
    ArmsCoatLotteryNoticeMsg(std::optional<std::string> alias, std::int64_t playerId,
                             std::optional<std::vector<std::string>> resIdList)
        : PlayerId(playerId), Alias(std::move(alias)), ResIdList(std::move(resIdList)) {}
    static void Members(auto& self, auto&& v) {
        v("PlayerId", self.PlayerId), v("Alias", self.Alias), v("ResIdList", self.ResIdList);
    }

private:
    // Lets platform::MemberAccess reach the private default constructor. Other code has to give
    // all three values.
    friend platform::MemberAccess;
    ArmsCoatLotteryNoticeMsg() = default;
};

// A player recruited officers.
class RecruitOfficerNoticeMsg {
public:
    std::int64_t PlayerId{};
    std::optional<std::string> Alias;
    std::optional<std::vector<std::int32_t>> OfficerList;

    // Takes its arguments in the same order as ArmsCoatLotteryNoticeMsg, but the list holds
    // numbers instead of strings.
    RecruitOfficerNoticeMsg(std::optional<std::string> alias, std::int64_t playerId,
                            std::optional<std::vector<std::int32_t>> officerList)
        : PlayerId(playerId), Alias(std::move(alias)), OfficerList(std::move(officerList)) {}
    static void Members(auto& self, auto&& v) {
        v("PlayerId", self.PlayerId), v("Alias", self.Alias), v("OfficerList", self.OfficerList);
    }

private:
    // As above, an empty notice can be made through MemberAccess but not by ordinary callers.
    friend platform::MemberAccess;
    RecruitOfficerNoticeMsg() = default;
};

}  // namespace Dorrik
