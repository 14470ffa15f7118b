#pragma once

#include "platform/basics/flag_scope.hpp"

namespace Dorrik {

using platform::FlagScope;

}  // namespace Dorrik
