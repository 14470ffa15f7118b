// HTTP requests with a limit in the game's own time, which stands still while the game is paused.
#pragma once

#include "platform/network/http.hpp"

namespace Dorrik {

// Without an answer within the scaled seconds this ends with a CancelledError.
platform::Task<platform::HttpResponse> SendHttpWithin(double seconds, platform::HttpRequest request);

}  // namespace Dorrik
