// What the device's native SDK layer answers.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "enums/QuilpSDKErrorCode.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik::QuilpSDK {

class QuilpSDKResult {
public:
    std::int32_t Code = 0;  // 0 is success
    platform::Value Data;   // any JSON; the message of a failure

    QuilpSDKResult() = default;
    QuilpSDKResult(QuilpSDKErrorCode errorCode, std::string message)
        : Code(static_cast<std::int32_t>(errorCode)), Data(std::move(message)) {}

    bool Success() const { return Code == 0; }
    static const QuilpSDKResult SuccessResult;

    // A text as it is, other data as compact JSON; none without data.
    std::optional<std::string> DataText() const;

    static void Members(auto& self, auto&& v) {
        v("Code", self.Code, platform::JsonName{"code"});
        v("Data", self.Data, platform::JsonName{"data"}, platform::JsonExactNumbers{}, platform::NotLogged{});
        v("Success", self.Success(), platform::JsonIgnored{});
    }
};

inline const QuilpSDKResult QuilpSDKResult::SuccessResult{QuilpSDKErrorCode{}, "Success"};

}  // namespace Dorrik::QuilpSDK
