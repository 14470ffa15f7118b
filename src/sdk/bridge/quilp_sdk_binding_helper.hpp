// Pairs the answers of the device's native SDK layer with the calls that wait for them. The layer sends its answers, each with
// the index of its call, as messages to the object that carries this.
#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/basics/object.hpp"
#include "platform/scene/messages.hpp"
#include "platform/scene/scene.hpp"
#include "platform/scene/task.hpp"
#include "sdk/bridge/quilp_sdk_result.hpp"

namespace Dorrik::QuilpSDK {

class QuilpSDKBindingHelper : public platform::Component, public platform::MessageReceiver {
public:
    struct CallbackResult {
        std::int32_t CallIndex = 0;
        std::shared_ptr<QuilpSDKResult> Result;

        static void Members(auto& self, auto&& v) {
            v("CallIndex", self.CallIndex, platform::JsonName{"i"}), v("Result", self.Result, platform::JsonName{"result"});
        }
    };
    // An event that the native layer raises by itself.
    struct CallbackData {
        std::optional<std::string> Action;
        std::optional<std::vector<std::optional<std::string>>> Params;

        static void Members(auto& self, auto&& v) {
            v("Action", self.Action, platform::JsonName{"action"});
            v("Params", self.Params, platform::JsonName{"params"}, platform::NotLogged{});
        }
    };

    static inline std::function<void(const CallbackData&)> CallbackAction;
    static inline std::int32_t TimeoutMilliseconds = 30000;  // where a call names no time of its own

    static constexpr const char* ResultMethodName = "OnResult";
    static constexpr const char* CallbackMethodName = "OnCallback";
    static constexpr const char* OnShareSucCallbackMethodName = "OnShareSuc";

    // On a new object that stays when scenes change.
    static QuilpSDKBindingHelper& CreateInst();

    // Runs `callMethod`, which starts the native call of that index, and ends with the answer, or with a TimedOutError. The time
    // is the game's: it stands still while the game does. 0 is the time above, a negative one is without end.
    platform::Task<QuilpSDKResult> CallAsync(std::function<void(std::int32_t callIndex)> callMethod,
                                             std::int32_t timeoutMilliseconds);
    // From 1 on.
    std::int32_t GetCallIndex();
    // Forgets a waiting call; false when there is none.
    bool Remove(std::int32_t callIndex) { return _requestToResponses.erase(callIndex) > 0; }

    // The messages. What can't be read is dropped.
    void OnResult(const std::string& jsonResult);
    void OnCallback(const std::string& jsonResult);
    void OnShareSuc();

    void WhenCreated() override;
    bool Receive(std::string_view method, const std::string& text) override;

private:
    platform::Task<> EndAfter(std::int32_t milliseconds, std::int32_t callIndex);

    std::unordered_map<std::int32_t, platform::TaskSource<QuilpSDKResult>> _requestToResponses;
    std::atomic<std::int32_t> _callIndex = 0;
};

}  // namespace Dorrik::QuilpSDK
