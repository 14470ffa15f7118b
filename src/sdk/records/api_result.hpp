// What every operation of the account SDK answers: a code and a message, and for most operations data. The data is null in a
// failure that the client itself reports, and may be null in any answer of a server.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "enums/QuilpSDKErrorCode.hpp"
#include "platform/basics/members.hpp"

namespace Dorrik::QuilpSDK {

class ApiResult {
public:
    std::int32_t Code = 0;  // 0 is success; failures are members of QuilpSDKErrorCode, or whatever the other side reports
    std::optional<std::string> Msg;

    ApiResult() = default;
    ApiResult(std::int32_t errorCode, std::optional<std::string> msg) : Code(errorCode), Msg(std::move(msg)) {}
    ApiResult(QuilpSDKErrorCode errorCode, std::optional<std::string> msg)
        : ApiResult(static_cast<std::int32_t>(errorCode), std::move(msg)) {}

    bool Successful() const { return Code == 0; }
    static const ApiResult TimeoutResult;

    static void Members(auto& self, auto&& v) {
        v("Code", self.Code, platform::JsonName{"code"}), v("Msg", self.Msg, platform::JsonName{"msg"});
        v("Successful", self.Successful(), platform::JsonIgnored{});
    }
};

inline const ApiResult ApiResult::TimeoutResult{QuilpSDKErrorCode::Timeout, "请求超时"};

// With data, which JSON calls "data". The option says more about it, such as NotLogged.
template <class T, class... Options>
class DataResult : public ApiResult {
public:
    using ApiResult::ApiResult;

    std::shared_ptr<T> Data;

    static void Members(auto& self, auto&& v) {
        ApiResult::Members(self, v), v("Data", self.Data, platform::JsonName{"data"}, Options{}...);
    }
};

}  // namespace Dorrik::QuilpSDK
