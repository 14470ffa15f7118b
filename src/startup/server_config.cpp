/*
 * Sorts incoming server addresses into a list of game servers and a map of extra addresses, and
 * answers lookups from them. Both are shared by all callers: SetServerAddress writes them, and the
 * lookups see whatever it stored last. Addresses without a scheme are completed by VerifyUri,
 * which relies on IsURL.
 */
#include "startup/server_config.hpp"

#include <algorithm>

#include "core/device/build_identity.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/letter_case.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/preferences.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

using platform::Preferences;
using platform::Value;

namespace {

bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool IsWordCharacter(char c) {
    // Bytes from 0x80 up are parts of UTF-8 characters, so a host may begin with a letter beyond
    // ASCII. Without the cast they would be negative where char is signed.
    const bool isBeyondAscii = static_cast<unsigned char>(c) >= 0x80;
    return IsLetter(c) || (c >= '0' && c <= '9') || c == '_' || isBeyondAscii;
}

std::shared_ptr<ServerUrl> ReadServer(const Value& record) {
    ServerUrl given;
    // The record is read twice. This pass only gets the constructor's arguments, from which Uri
    // and DisplayName are derived; the second puts the record's own fields on top. With Id "s1"
    // and no DisplayName, the name stays "s1".
    platform::ReadJson(record, given);
    auto server = std::make_shared<ServerUrl>(given.Id, given.Url, given.TimeZone, given.IsTest);
    platform::ReadJson(record, *server);  // what the record leaves out stays as the constructor has it
    return server;
}

ServerConfig::ServerList ReadServerList(const Value& records) {
    std::vector<Value> list;
    platform::ReadJson(records, list);
    ServerConfig::ServerList servers;
    for (const Value& record : list) {
        auto server = ReadServer(record);
        // A later record with the same Id replaces the earlier one.
        servers[server->Id] = std::move(server);
    }
    return servers;
}

}  // namespace

// Uri needs url before Url takes it, and Id copies id before DisplayName takes it. Members are
// initialized in the order of their declaration, so the class must declare them in that order.
ServerUrl::ServerUrl(std::string id, std::string url, std::string timeZone, bool isTest)
    : Uri(ServerConfig::GetUri(url)),
      Id(id),
      DisplayName(std::move(id)),
      Url(std::move(url)),
      TimeZone(std::move(timeZone)),
      IsTest(isTest) {}

std::string ServerUrl::ToString() const {
    const std::string name = DisplayName + (platform::Device::Current().IsDebugBuild ? "(" + Url + ")" : "");
    return name + " " + TimeZone + (IsTest ? " 测试服 " : "");
}

void ServerConfig::SetServerAddress(const Value& url) {
    if (const auto* addresses = url.TryGet<platform::ValueMap>()) {
        for (const auto& [name, value] : *addresses) {
            if (platform::EqualIgnoringCase(name, "serverlist")) {
                // The list is replaced as a whole, while extra addresses are set one by one: a
                // name that a later update leaves out keeps its old address.
                ServerUrls = ReadServerList(value);
            } else {
                std::string address;
                platform::ReadJson(value, address);
                ExtraServerAddress[name] = GetUri(address);
            }
        }
    } else {
        platform::Log::Error("Invalid server address: {Url}", url);
    }
    platform::Log::Debug("Server address updated: {@ServerList} {@ServerAddress}", ServerUrls, ExtraServerAddress);
}

std::string ServerConfig::VerifyUri(std::string_view uriString) {
    return (IsURL(uriString) ? "" : "tcp://") + std::string(uriString);
}

bool ServerConfig::IsURL(std::string_view input) {
    constexpr std::string_view separator = "://";
    const auto scheme = static_cast<std::size_t>(std::ranges::find_if_not(input, IsLetter) - input.begin());
    const std::size_t host = scheme + separator.size();
    return scheme > 0 && input.substr(scheme).starts_with(separator) && host < input.size() && IsWordCharacter(input[host]);
}

const ServerUrl& ServerConfig::BuildServer() {
    const std::string id = GameConfig::ServerId().value_or("");
    const auto found = ServerUrls.find(id);
    // There is no fallback here, unlike in GetServerAddress. The returned reference points into
    // the list, so don't keep it across a call of SetServerAddress.
    if (found == ServerUrls.end()) throw platform::KeyNotFoundError("The build's server isn't listed: " + id);
    return *found->second;
}

bool ServerConfig::TryGetExtraServerAddress(const std::string& server, std::optional<std::string>& address) {
    const auto found = ExtraServerAddress.find(server);
    const bool known = found != ExtraServerAddress.end();
    // An unknown name empties the caller's address, so no earlier value is left in it.
    address = known ? std::optional(found->second.ToString()) : std::nullopt;
    return known;
}

std::shared_ptr<ServerUrl> ServerConfig::GetServerAddress(const std::string& server) {
    auto found = platform::IsBlank(server) ? ServerUrls.end() : ServerUrls.find(server);
    // A blank or unknown name gets the first server of the list, so an empty list is what leads to
    // null.
    if (found == ServerUrls.end()) found = ServerUrls.begin();
    return found == ServerUrls.end() ? nullptr : found->second;
}

std::string ServerConfig::SelectedServer() { return Preferences::Current().GetString(SelectedServerKey); }
void ServerConfig::SetSelectedServer(const std::string& id) { Preferences::Current().SetString(SelectedServerKey, id); }

}  // namespace Dorrik
