/*
 * Works out the channel from the application's identifier, unless GameConfig has already settled
 * it, and derives the platform from the channel. The steps depend on their order: the platform is
 * read from the channel, and the printout comes last so that it shows both.
 */
#include "startup/runtime_game_config.hpp"

#include <algorithm>
#include <string_view>
#include <utility>

#include "core/device/build_identity.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/device.hpp"

namespace Dorrik {

namespace {

// The identifier must match exactly. The spelling of the channel matters beyond this table, since
// SetUpPlatform looks at how it begins: "GooglePlay_Dorrik" leads to GooglePlay,
// "Overseas_rustore" to Overseas.
constexpr std::pair<std::string_view, const char*> IdentifierChannelMap[] = {
    {"com.dorrikworks.wrg3d", "GooglePlay_Dorrik"},
    {"com.dorrikworks.wrg3d.ru", "Overseas_rustore"},
    {"com.dorrikworks.wrg3d.samsung", "Overseas_samsung"},
    {"com.dorrikworks.wrg.official", "official"},
    {"com.dorrikworks.wrg.taptap", "taptap"},
    {"com.dorrikworks.wrg.kuaibao", "kuaibao"},
    {"com.dorrikworks.wrg.douyin", "douyin"},
    {"com.dorrikworks.wrg.huawei", "huawei"},
    {"com.dorrikworks.wrg.honor", "honor"},
    {"com.dorrikworks.wrg.vivo", "vivo"},
    {"com.dorrikworks.wrg.mi", "mi"},
    {"com.dorrikworks.wrg.aligames", "uc"},
    {"com.tencent.tmgp.wrg", "yyb"},
    {"com.dorrikworks.wrg.baidu", "baidu"},
    {"com.dorrikworks.wrg.mz", "meizu"},
    {"com.dorrikworks.wrg.qihoo", "qihoo"},
    {"com.dorrikworks.wrg.lenovo", "lenovo"},
};

}  // namespace

void RuntimeGameConfigMgr::UpdateGameConfig() {
    SetUpChannelId();
    SetUpPlatform();
    GameConfig::PrintInfo();
}

void RuntimeGameConfigMgr::SetUpChannelId() {
    if (GameConfig::SetupChannelId()) return;
    std::string_view identifier = platform::Device::Current().ApplicationId;
    // A blank identifier is treated like the first entry, which gives "GooglePlay_Dorrik".
    if (platform::IsBlank(identifier)) identifier = "com.dorrikworks.wrg3d";
    const auto* found = std::ranges::find(IdentifierChannelMap, identifier, &std::pair<std::string_view, const char*>::first);
    // "Undefined" matches none of the names or prefixes in SetUpPlatform, so an unlisted
    // identifier ends up with the China platform.
    GameConfig::SetChannelId(found == std::end(IdentifierChannelMap) ? "Undefined" : found->second);
}

void RuntimeGameConfigMgr::SetUpPlatform() {
    const std::string channel = GameConfig::ChannelId();
    const auto is = [](const char* id) { return GameConfig::IsChannel(id); };
    // Four channels are compared as whole names, the rest by prefix, so that anything may follow
    // the prefix. A new channel that fits none of these becomes China without a warning.
    GameConfig::SetPlatform(is("official") || is("taptap") || is("kuaibao") || is("douyin") ? Platform::Official
                            : channel.starts_with("AppStore")                               ? Platform::AppStore
                            : channel.starts_with("GooglePlay")                             ? Platform::GooglePlay
                            : channel.starts_with("Amazon")                                 ? Platform::Amazon
                            : channel.starts_with("Overseas")                               ? Platform::Overseas
                                                                                            : Platform::China);
}

}  // namespace Dorrik
