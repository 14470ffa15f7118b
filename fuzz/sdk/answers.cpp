// Whatever a server of the account SDK answers and the native layer sends is read into the record, or refused with an error that shows nothing of its JSON.
#include <cstdint>
#include <cstdlib>

#include "platform/network/remote_calls.hpp"
#include "sdk/bridge/quilp_sdk_binding_helper.hpp"
#include "sdk/records/gm_results.hpp"
#include "sdk/records/results.hpp"

using namespace Dorrik::QuilpSDK;

template <class... T>
static void ReadAs(const std::string& body) {
    const auto read = [&]<class R>(std::optional<R>) {
        try {
            platform::ReadAnswer<R>(body);
        } catch (const platform::Exception& error) {
            if (body.starts_with('{') && error.Message().find('{') != std::string::npos) std::abort();
        }
    };
    (read(std::optional<T>()), ...);
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string body(reinterpret_cast<const char*>(data), size);
    ReadAs<std::string, LoginResult, SessionResult, CouponInfoResult, CreateOrderResult, QueryOrderResult,
           QueryDisplayOrderResult, VerifySDKPayDataResult, GM::QueryOrdersResult, QuilpSDKBindingHelper::CallbackResult,
           QuilpSDKBindingHelper::CallbackData>(body);
    return 0;
}
