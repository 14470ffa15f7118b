// Lists, their items and maps that several hold at once: the account state keeps what an answer brought, and flows change it in
// place. Null is absent.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/basics/value.hpp"

namespace Dorrik::QuilpSDK {

template <class T>
using SharedItems = std::vector<std::shared_ptr<T>>;

using TextMap = platform::OrderedMap<std::string, std::optional<std::string>>;

}  // namespace Dorrik::QuilpSDK
