/*
 * Turns player tags back into ids through the shared TagEncoder and looks up effect names for
 * avatar parts. Decode throws on a bad tag, while IsTag reports it.
 */
#include "records/player_ids.hpp"

#include "platform/basics/errors.hpp"

namespace Dorrik {

Hashids TagUtils::EncoderWith(std::string salt) {
    // The alphabet leaves out I, O and 0. Changing an argument changes the tags, so both ends must
    // agree on all of them.
    return {std::move(salt), 10, "ABCDEFGHJKLMNPQRSTUVWXYZ123456789", "cfhistuCFHISTU"};
}

std::int64_t TagUtils::Decode(std::string_view playerTag) {
    if (const auto id = TagEncoder.Decode(playerTag)) return *id;
    throw platform::FormatError("'" + std::string(playerTag) + "' is no player tag.");
}

bool TagUtils::IsTag(std::string_view tag, std::int64_t& id) {
    const auto decoded = TagEncoder.Decode(tag);
    // Overwrites the caller's id on failure too; the returned bool is what tells a failure from an
    // id of 0.
    id = decoded.value_or(0);
    return decoded.has_value();
}

std::string AvatarUtils::GetUserAvatarBoxEffectName(std::int32_t boxId) {
    switch (boxId) {
        case 3001: return "UIEffect_3001Ani";
        case 3002: return "UIEffect_3002";
        case 3003: return "UIEffect_3003";
        default: return {};
    }
}

std::string AvatarUtils::GetLegionAvatarFlagEffectName(std::int32_t flagId) {
    switch (flagId) {
        case 51: return "UIEfx_LegionFlag1";
        case 52: return "UIEfx_LegionFlag2";
        case 53: return "UIEfx_LegionFlag3";
        default: return {};
    }
}

}  // namespace Dorrik
