// The player's role in the game, as the game submits it to the account server. What isn't set isn't sent.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "platform/basics/members.hpp"
#include "sdk/records/shared.hpp"

namespace Dorrik::QuilpSDK {

struct RoleBalanceInfo {
    std::optional<std::string> BalanceId, Balance;

    static void Members(auto& self, auto&& v) {
        constexpr platform::JsonOmittedWhenEmpty ifSet;
        v("BalanceId", self.BalanceId, ifSet), v("Balance", self.Balance, ifSet);
    }
};

struct RoleInfo {
    std::optional<std::string> RoleId, PlayerId, RoleName, RoleLevel, ServerId, CreateTime;
    std::shared_ptr<SharedItems<RoleBalanceInfo>> Balance;
    std::shared_ptr<TextMap> ExtraData;

    // Whether both are the same role, whatever else they tell of it.
    bool Equals(const RoleInfo* other) const { return other && RoleId == other->RoleId && ServerId == other->ServerId; }

    static void Members(auto& self, auto&& v) {
        constexpr platform::JsonOmittedWhenEmpty ifSet;
        v("RoleId", self.RoleId, ifSet), v("PlayerId", self.PlayerId, ifSet), v("RoleName", self.RoleName, ifSet);
        v("RoleLevel", self.RoleLevel, ifSet), v("ServerId", self.ServerId, ifSet), v("CreateTime", self.CreateTime, ifSet);
        v("Balance", self.Balance, ifSet), v("ExtraData", self.ExtraData, ifSet);
    }
};

}  // namespace Dorrik::QuilpSDK
