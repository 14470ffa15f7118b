// What the server proxies share. The build writes them from data/server_calls.tsv: a class for each server, whose functions call
// the operations of the same names, and one with the same functions for any client.
//
//     UserServer server(&client);
//     std::optional<LoginResult> answer = co_await server.LoginWithSessionAsync(appId, session, extraData);
//
// Each operation has a form that waits on the calling thread, and a task for the main thread. An answer `null` is none.
#pragma once

#include <optional>
#include <string>

#include "platform/network/remote_calls.hpp"

namespace Dorrik::QuilpSDK {

using OptionalText = std::optional<std::string>;
using OptionalInvokeOption = std::optional<platform::InvokeOption>;

// The client, or one in its place whose calls all fail as those on a missing object do.
platform::RemoteClient& Existing(platform::RemoteClient* client);
// The client of a server, or one whose calls say that it was never set.
platform::RemoteClient* ClientOf(const platform::RemoteServer& server);

}  // namespace Dorrik::QuilpSDK
