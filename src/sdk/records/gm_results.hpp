#pragma once
#include "sdk/records/results.hpp"
namespace Dorrik::QuilpSDK::GM {
struct QueryOrdersResult : DataResult<TextMap> {
    using DataResult::DataResult;
};
}  // namespace Dorrik::QuilpSDK::GM
