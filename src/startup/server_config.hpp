// The game servers that a player may choose from, and further addresses by name, as the state server last gave them.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/basics/members.hpp"
#include "platform/basics/value.hpp"
#include "platform/network/uri.hpp"

namespace Dorrik {

struct ServerUrl {
    platform::Uri Uri;  // of Url
    std::string Id;
    std::string DisplayName;
    std::string Url;
    bool Available = true;
    std::string TimeZone;
    bool IsTest = false;

    ServerUrl() = default;
    // Shown by its id at first.
    ServerUrl(std::string id, std::string url, std::string timeZone, bool isTest);

    std::string ToString() const;
    static void Members(auto& self, auto&& v) {
        using platform::JsonName;
        v("Id", self.Id, JsonName{"id"}), v("DisplayName", self.DisplayName, JsonName{"name"});
        v("Url", self.Url, JsonName{"url"}), v("Available", self.Available, JsonName{"available"});
        v("TimeZone", self.TimeZone, JsonName{"timeZone"}), v("IsTest", self.IsTest, JsonName{"test"});
    }
};

class ServerConfig {
public:
    // The stored preference that holds the player's choice.
    static constexpr const char* SelectedServerKey = "Dorrik.SelectedServer";

    // Entries are added and replaced, never removed.
    static inline platform::OrderedMap<std::string, platform::Uri> ExtraServerAddress;
    // By id.
    using ServerList = platform::OrderedMap<std::string, std::shared_ptr<ServerUrl>>;
    static inline ServerList ServerUrls;

    // Takes the directory from the state server's answer: the member "ServerList" replaces the list, each other one is an
    // address of its name. An error ends it at that member.
    static void SetServerAddress(const platform::Value& url);

    // An address without a scheme gets "tcp://".
    static platform::Uri GetUri(std::string_view address) { return platform::Uri(VerifyUri(address)); }
    static std::string VerifyUri(std::string_view uriString);
    static bool IsURL(std::string_view input);

    // Of the build's own server. One that isn't listed is a KeyNotFoundError.
    static std::string ServerAddress() { return BuildServer().Uri.ToString(); }
    static std::string ServerHost() { return BuildServer().Uri.Host(); }
    static std::int32_t ServerPort() { return BuildServer().Uri.Port(); }

    static bool TryGetExtraServerAddress(const std::string& server, std::optional<std::string>& address);
    // The first of the list when there is no such server; null when the list is empty.
    static std::shared_ptr<ServerUrl> GetServerAddress(const std::string& server);

    // The id of the server that the player chose; empty before.
    static std::string SelectedServer();
    static void SetSelectedServer(const std::string& id);

private:
    static const ServerUrl& BuildServer();
};

}  // namespace Dorrik
