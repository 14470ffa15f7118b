#include "startup/server_config.hpp"

#include "core/device/build_identity.hpp"
#include "platform/basics/errors.hpp"
#include "platform/data/json.hpp"
#include "platform/log/log.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class ServerConfigTest : public GameTest {
protected:
    ServerConfigTest() {
        ServerConfig::ServerUrls.clear();
        ServerConfig::ExtraServerAddress.clear();
    }
    static void Set(std::string_view json) { ServerConfig::SetServerAddress(platform::ParseJson(json)); }
    static std::vector<std::string> Ids() {
        std::vector<std::string> ids;
        for (const auto& [id, server] : ServerConfig::ServerUrls) ids.push_back(id);
        return ids;
    }
    static std::string Extra(const std::string& name) {
        std::optional<std::string> address;
        EXPECT_EQ(ServerConfig::TryGetExtraServerAddress(name, address), address.has_value());
        return address.value_or("none");
    }
};

TEST_F(ServerConfigTest, FillsWhatARecordLeavesOut) {
    Set(R"({"serverlist": [{"id": "s1", "url": "10.0.0.5:7001", "timeZone": "Asia/Shanghai"},
                           {"id": "s2", "url": "ws://b", "timeZone": "UTC", "name": "Two", "available": false, "test": true}]})");
    const ServerUrl& first = *ServerConfig::ServerUrls.at("s1");
    EXPECT_EQ(first.DisplayName, "s1");
    EXPECT_TRUE(first.Available && !first.IsTest);
    EXPECT_EQ(first.Uri.ToString(), "tcp://10.0.0.5:7001");
    EXPECT_EQ(first.ToString(), "s1 Asia/Shanghai");
    const ServerUrl& second = *ServerConfig::ServerUrls.at("s2");
    EXPECT_FALSE(second.Available);
    EXPECT_EQ(second.ToString(), "Two UTC 测试服 ");
    Device->IsDebugBuild = true;
    EXPECT_EQ(second.ToString(), "Two(ws://b) UTC 测试服 ");
    EXPECT_EQ(platform::ToJson(second),
              R"({"id":"s2","name":"Two","url":"ws://b","available":false,"timeZone":"UTC","test":true})");
}

TEST_F(ServerConfigTest, AListReplacesTheOldOneAndAddressesStay) {
    Set(R"({"ServerList": [{"id": "a", "url": "a"}], "chat": "ws://10.0.0.6:7002", "web": "https://x/y"})");
    Set(R"({"ServerList": [{"id": "b", "url": "old"}, {"id": "c", "url": "c"}, {"id": "b", "url": "new"}], "web": "z:1"})");
    EXPECT_THAT(Ids(), ElementsAre("b", "c"));
    EXPECT_EQ(ServerConfig::ServerUrls.at("b")->Url, "new");
    EXPECT_EQ(Extra("chat"), "ws://10.0.0.6:7002");
    EXPECT_EQ(Extra("web"), "tcp://z:1");
    EXPECT_EQ(Extra("none"), "none");
}

TEST_F(ServerConfigTest, AnErrorEndsItAndKeepsTheOldList) {
    Set(R"({"ServerList": [{"id": "a", "url": "a"}]})");
    for (const char* list : {R"([{"id": "b", "url": "b"}, {"id": "c"}])", "null", "7", R"([{"id": "b", "url": "b:x"}])"})
        EXPECT_THROW(Set(R"({"first": "f", "ServerList": )" + std::string(list) + R"(, "last": "l"})"), platform::Exception)
            << list;
    EXPECT_THAT(Ids(), ElementsAre("a"));
    EXPECT_EQ(Extra("first"), "tcp://f");
    EXPECT_EQ(Extra("last"), "none");
    for (const char* address : {"null", "{}", "\"\"", "\"a b\""})
        EXPECT_THROW(Set(R"({"web": )" + std::string(address) + "}"), platform::Exception) << address;
}

TEST_F(ServerConfigTest, LogsWhatItGot) {
    platform::Log::Level.SetMinimumLevel(platform::LogLevel::Debug);
    Set("\"text\"");
    Set(R"({"ServerList": [{"id": "a", "url": "a"}], "chat": "c"})");
    EXPECT_THAT(TakeTexts(), ElementsAre("Invalid server address: text", "Server address updated: {} {}",
                                         AllOf(HasSubstr(R"("Url":"a")"), HasSubstr(R"({"chat":"tcp://c"})"))));
}

TEST_F(ServerConfigTest, TellsWholeAddressesFromHosts) {
    for (const char* url : {"ws://h", "a://_", "http://1.2", "tcp://a:1/b", "x://é"})
        EXPECT_TRUE(ServerConfig::IsURL(url)) << url;
    for (const char* host : {"", "h", "10.0.0.5:1", "://h", "ws://", "ws:/h", "w1://h", "ws://-h", " ws://h"})
        EXPECT_FALSE(ServerConfig::IsURL(host)) << host;
}

TEST_F(ServerConfigTest, FindsServers) {
    EXPECT_EQ(ServerConfig::GetServerAddress("a"), nullptr);
    GameConfig::SetServerId("b");
    EXPECT_THROW(ServerConfig::ServerAddress(), platform::KeyNotFoundError);
    Set(R"({"ServerList": [{"id": "a", "url": "a"}, {"id": "b", "url": "ws://host:7"}, {"id": " ", "url": "c"}]})");
    EXPECT_EQ(ServerConfig::ServerAddress(), "ws://host:7");
    EXPECT_EQ(ServerConfig::ServerHost(), "host");
    EXPECT_EQ(ServerConfig::ServerPort(), 7);
    GameConfig::SetServerId("a");
    EXPECT_EQ(ServerConfig::ServerPort(), -1);
    GameConfig::SetServerId({});
    EXPECT_THROW(ServerConfig::ServerHost(), platform::KeyNotFoundError);

    EXPECT_EQ(ServerConfig::GetServerAddress("b")->Id, "b");
    for (const char* other : {"", " ", "x"}) EXPECT_EQ(ServerConfig::GetServerAddress(other)->Id, "a") << other;
}

TEST_F(ServerConfigTest, RemembersTheChoice) {
    EXPECT_EQ(ServerConfig::SelectedServer(), "");
    ServerConfig::SetSelectedServer("s1");
    EXPECT_EQ(platform::Preferences::Current().GetString("Dorrik.SelectedServer"), "s1");
    EXPECT_EQ(ServerConfig::SelectedServer(), "s1");
}

}  // namespace Dorrik
