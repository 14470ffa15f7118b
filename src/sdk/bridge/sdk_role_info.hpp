// The player's role, as the game submits it to the account SDK of a store or a network.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "platform/basics/members.hpp"
#include "sdk/records/shared.hpp"

namespace Dorrik::QuilpSDK {

// Plain data whose Members list gives each field its JSON name, such as roleId for RoleId. A new
// field reaches the JSON only when it is added there as well.
struct SDKRoleInfo {
    std::optional<std::string> SdkAccountId, SdkAccountKey, RoleId, RoleName;
    std::int32_t RoleLevel = 0;
    std::optional<std::string> ServerId, ServerName;
    std::int64_t CreateTime = 0;
    // Further entries by name; null when there are none.
    std::shared_ptr<TextMap> Ext;

    // `auto&` binds to a const object as well as to a changeable one, so one list can serve both
    // writing and reading.
    static void Members(auto& self, auto&& v) {
        using Json = platform::JsonName;
        v("SdkAccountId", self.SdkAccountId, Json{"sdkAccountId"});
        // Kept out of logs, unlike the account id above.
        v("SdkAccountKey", self.SdkAccountKey, Json{"sdkAccountKey"}, platform::NotLogged{});
        v("RoleId", self.RoleId, Json{"roleId"}), v("RoleName", self.RoleName, Json{"roleName"});
        v("RoleLevel", self.RoleLevel, Json{"roleLevel"}), v("ServerId", self.ServerId, Json{"serverId"});
        v("ServerName", self.ServerName, Json{"serverName"}), v("CreateTime", self.CreateTime, Json{"createTime"});
        v("Ext", self.Ext, Json{"ext"});
    }
};

}  // namespace Dorrik::QuilpSDK
