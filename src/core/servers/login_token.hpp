// What the player's login token says. The signature is not checked here: this is for showing and choosing, never for trusting.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "platform/basics/members.hpp"

namespace Dorrik {

struct TokenPayload {
    std::int64_t Time = 0;
    std::int64_t ExpireTime = 0;  // in the unit of Time; 0 is never
    std::optional<std::string> UTag;
    std::optional<std::string> ClientId;  // the player's id, in digits
    std::optional<std::string> DeviceId;
    std::int64_t Ip = 0;
    std::optional<std::string> AccountType;
    std::int32_t Age = 0;
    std::optional<std::string> Pi;
    bool RealNameVerified = false;
    std::int32_t AccessLevel = 0;

    // A negative ttl is a token without an end.
    TokenPayload(std::optional<std::string> clientId, std::int32_t accessLevel, std::int64_t startTime, std::int32_t ttl)
        : Time(startTime), ExpireTime(ttl < 0 ? 0 : startTime + ttl), ClientId(std::move(clientId)), AccessLevel(accessLevel) {}

    static void Members(auto& self, auto&& v) {
        using platform::JsonName;
        constexpr platform::JsonOmittedWhenEmpty omitted;
        v("Time", self.Time, JsonName{"t"});
        v("ExpireTime", self.ExpireTime, JsonName{"et"}, omitted);
        v("UTag", self.UTag, JsonName{"utag"});
        v("ClientId", self.ClientId, JsonName{"id"});
        v("DeviceId", self.DeviceId, JsonName{"vid"}, omitted);
        v("Ip", self.Ip, JsonName{"ip"}, omitted);
        v("AccountType", self.AccountType, JsonName{"act"}, omitted);
        v("Age", self.Age, JsonName{"age"}, omitted);
        v("Pi", self.Pi, JsonName{"pi"}, omitted);
        v("RealNameVerified", self.RealNameVerified, JsonName{"rnv"}, omitted);
        v("AccessLevel", self.AccessLevel, JsonName{"acl"}, omitted);
    }
};

class TokenHelper {
public:
    static TokenPayload GetTokenPayloadWithoutVerify(std::string_view token);
    // 0 when the token names no player or not by a number.
    static std::int64_t GetPlayerIdFromToken(std::string_view token);
    static std::int32_t GetAccessLevelFromToken(std::string_view token);
};

}  // namespace Dorrik
