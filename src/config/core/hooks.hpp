// Whether a row or table has a hook of a certain name.
#pragma once

#include "platform/basics/members.hpp"

namespace Dorrik::detail {

PLATFORM_HOOK(PostInit)
PLATFORM_HOOK(PostResolve)
PLATFORM_HOOK(CacheCfgInit)
PLATFORM_HOOK(PostProviderReady)

}  // namespace Dorrik::detail
