// The parties of a battle: their actor numbers tell neutral and other NPCs, AI players and people apart, and a tag says who only
// watches.
#pragma once

#include <array>
#include <cstdint>

#include "enums/PlayerBattleTag.hpp"

namespace Dorrik {

// An actor number alone tells the kind of its owner, by the range it lies in: 0 is the neutral
// NPC, anything below 500 counts as an NPC, 501 to 999 are AI players, and people start at 1001.
// Moving a bound changes what existing numbers mean.
struct ActorUtils {
    static constexpr std::int32_t MaxTotalActorCount = 200;
    static constexpr std::int32_t MaxActorNr = 1500;
    static constexpr std::int32_t MinVirtualPlayerActorNr = 500;
    static constexpr std::int32_t MinRealPlayerActorNr = 1000;
    static constexpr std::int32_t NeutralNpcActorNr = 0;
    static constexpr std::int32_t NpcActorNr = 1;
    static constexpr std::int32_t Tag_BattlePlayer = 0;
    static constexpr std::int32_t Tag_NormalSpectator = 1;
    static constexpr std::int32_t Tag_AdvSpectator = 2;
    // Both spectator bits together, 1 | 2.
    static constexpr std::int32_t TagMaskSpectator = 3;
    static constexpr std::array FixedNpcActorNrArr{NeutralNpcActorNr, NpcActorNr};

    // The two least numbers of players belong to nobody.
    static constexpr bool IsNeutralNpc(std::int32_t actorNr) { return actorNr == NeutralNpcActorNr; }
    // True for the neutral NPC as well, so ask IsNeutralNpc first where the two differ.
    static constexpr bool IsNpc(std::int32_t actorNr) { return actorNr < MinVirtualPlayerActorNr; }
    static constexpr bool IsVirtualPlayer(std::int32_t actorNr) {
        return actorNr > MinVirtualPlayerActorNr && actorNr < MinRealPlayerActorNr;
    }
    static constexpr bool IsRealPlayer(std::int32_t actorNr) { return actorNr > MinRealPlayerActorNr; }
    static constexpr bool IsPlayer(std::int32_t actorNr) { return IsVirtualPlayer(actorNr) || IsRealPlayer(actorNr); }

    // Either bit is enough, and bits outside the mask don't count: 1, 2 and 3 are spectators, 4 is
    // not.
    static constexpr bool IsSpectator(std::int32_t playerTag) { return (playerTag & TagMaskSpectator) != 0; }
    static constexpr bool IsSpectator(PlayerBattleTag playerTag) { return IsSpectator(static_cast<std::int32_t>(playerTag)); }
    // Tests one bit, so 3 passes too. Whoever passes here also passes IsSpectator, whose mask
    // contains this bit.
    static constexpr bool IsAdvSpectator(std::int32_t playerTag) { return (playerTag & Tag_AdvSpectator) != 0; }
    static constexpr bool IsAdvSpectator(PlayerBattleTag playerTag) {
        return IsAdvSpectator(static_cast<std::int32_t>(playerTag));
    }
};

struct SpectatorUtils {
    static constexpr std::int32_t MaxSpectatorCount = 6;

    static constexpr bool IsSpectator(PlayerBattleTag playerTag) { return ActorUtils::IsSpectator(playerTag); }
};

}  // namespace Dorrik
