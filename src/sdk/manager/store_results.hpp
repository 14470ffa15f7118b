// What paying in the device's store and asking for its products ends with.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "platform/data/json.hpp"
#include "sdk/manager/product_info.hpp"
#include "sdk/records/api_result.hpp"
#include "sdk/records/shared.hpp"

namespace Dorrik::QuilpSDK {

struct SDKPayResult : ApiResult {
    using ApiResult::ApiResult;
    // A text stays as it is, anything else becomes its JSON.
    explicit SDKPayResult(const platform::Value& data) : Data(data.Is<std::string>() ? data.ToText() : platform::ToJson(data)) {}

    std::optional<std::string> Data;

    static void Members(auto& self, auto&& v) { ApiResult::Members(self, v), v("Data", self.Data, platform::NotLogged{}); }
};

struct SDKRequestProductResult : ApiResult {
    using ApiResult::ApiResult;
    explicit SDKRequestProductResult(std::shared_ptr<SharedItems<ProductInfo>> productInfos)
        : ProductInfos(std::move(productInfos)) {}

    std::shared_ptr<SharedItems<ProductInfo>> ProductInfos;

    static void Members(auto& self, auto&& v) {
        ApiResult::Members(self, v), v("ProductInfos", self.ProductInfos, platform::JsonName{"data"});
    }
};

}  // namespace Dorrik::QuilpSDK
