/*
 * Gives a result's data as one optional text, whichever kind of JSON value the layer sent.
 */
#include "sdk/bridge/quilp_sdk_result.hpp"

#include "platform/data/json.hpp"

namespace Dorrik::QuilpSDK {

std::optional<std::string> QuilpSDKResult::DataText() const {
    if (Data.IsNone()) return std::nullopt;
    const auto* text = Data.TryGet<std::string>();
    return text ? *text : platform::ToJson(Data);
}

}  // namespace Dorrik::QuilpSDK
