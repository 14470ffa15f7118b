// Settings of the account SDK as assets. They hold what a deployment enters there.
#pragma once

#include <string>

#include "platform/basics/members.hpp"

namespace Dorrik::QuilpSDK {

struct QuilpSDKSetting {
    std::string IpHost = "127.0.0.1:8090", AppId, AppKey;

    static void Members(auto& self, auto&& v) {
        v("IpHost", self.IpHost), v("AppId", self.AppId), v("AppKey", self.AppKey, platform::NotLogged{});
    }
};

// For the native layer of the other kind of phone.
struct QuilpSDKIOSSetting {
    std::string WeChatAppId, WeChatUniversalLink, QQAppId, OneKeyLoginSecret;

    static void Members(auto& self, auto&& v) {
        v("WeChatAppId", self.WeChatAppId), v("WeChatUniversalLink", self.WeChatUniversalLink), v("QQAppId", self.QQAppId);
        v("OneKeyLoginSecret", self.OneKeyLoginSecret, platform::NotLogged{});
    }
};

}  // namespace Dorrik::QuilpSDK
