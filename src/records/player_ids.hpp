// What the numbers of players and their avatars mean, and the short tag that players know each other by.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

#include "records/hashids.hpp"

namespace Dorrik {

struct TagUtils {
    // Every client and server that exchange tags have the same salt.
    static Hashids EncoderWith(std::string salt);
    static inline Hashids TagEncoder = EncoderWith("demo");

    // Empty for a negative id.
    static std::string Encode(std::int64_t id) { return TagEncoder.Encode(id); }
    // A FormatError for a text that is no tag.
    static std::int64_t Decode(std::string_view playerTag);
    // The id is 0 for a text that is no tag.
    static bool IsTag(std::string_view tag, std::int64_t& id);
};

struct PlayerIdUtils {
    static inline std::pair<std::int32_t, std::int32_t> VirtualPlayerIdRange{1000, 10000};

    static bool IsVirtualPlayer(std::int64_t playerId) {
        return playerId > VirtualPlayerIdRange.first && playerId < VirtualPlayerIdRange.second;
    }
    // Virtual players count too.
    static bool IsValidPlayerId(std::int64_t playerId) { return playerId > VirtualPlayerIdRange.first; }
};

struct AvatarUtils {
    static constexpr std::int32_t BoxEffectTotalCount = 3;

    static void ParseUserAvatarId(std::int32_t avatarId, std::int32_t& avatar, std::int32_t& box) {
        box = avatarId / 10000, avatar = avatarId % 10000;
    }
    static void ParseLegionAvatarId(std::int32_t legionId, std::int32_t& flagId, std::int32_t& patternId) {
        flagId = legionId / 100, patternId = legionId % 100;
    }
    // Empty for one without an effect.
    static std::string GetUserAvatarBoxEffectName(std::int32_t boxId);
    static std::string GetLegionAvatarFlagEffectName(std::int32_t flagId);
};

}  // namespace Dorrik
