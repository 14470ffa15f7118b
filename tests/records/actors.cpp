/*
 * Checks how plain numbers are sorted into NPCs, virtual players and real players, and which
 * battle tags count as watching, mostly at the borders where one kind ends and the next begins.
 */
#include "records/actors.hpp"

#include <gtest/gtest.h>

using Dorrik::ActorUtils;
using Dorrik::PlayerBattleTag;

TEST(ActorUtils, NumbersTellWhoActs) {
    struct Case {
        std::int32_t Number;
        bool IsNpc, IsVirtualPlayer, IsRealPlayer;
    };
    // Up to 499 a number is an NPC, from 501 to 999 a virtual player and from 1001 on a real one.
    // The borders 500 and 1000 belong to nobody, so code must not take "no NPC" for "a player".
    for (const Case& actor : {Case{-5, true, false, false},
                              {0, true, false, false},
                              {499, true, false, false},
                              {500, false, false, false},
                              {501, false, true, false},
                              {999, false, true, false},
                              {1000, false, false, false},
                              {1001, false, false, true}}) {
        EXPECT_EQ(ActorUtils::IsNeutralNpc(actor.Number), actor.Number == 0);
        EXPECT_EQ(ActorUtils::IsNpc(actor.Number), actor.IsNpc) << actor.Number;
        EXPECT_EQ(ActorUtils::IsVirtualPlayer(actor.Number), actor.IsVirtualPlayer) << actor.Number;
        EXPECT_EQ(ActorUtils::IsRealPlayer(actor.Number), actor.IsRealPlayer) << actor.Number;
        EXPECT_EQ(ActorUtils::IsPlayer(actor.Number), actor.IsVirtualPlayer || actor.IsRealPlayer) << actor.Number;
    }
}

TEST(ActorUtils, TagsTellWhoWatches) {
    EXPECT_FALSE(ActorUtils::IsSpectator(PlayerBattleTag::BattlePlayer));
    EXPECT_TRUE(ActorUtils::IsSpectator(PlayerBattleTag::AdvSpectator));
    EXPECT_FALSE(ActorUtils::IsAdvSpectator(PlayerBattleTag::NormalSpectator));
    // The plain Spectator tag counts as advanced as well; only NormalSpectator watches without
    // being so.
    EXPECT_TRUE(ActorUtils::IsAdvSpectator(PlayerBattleTag::Spectator));
    EXPECT_FALSE(ActorUtils::IsSpectator(4));
    EXPECT_TRUE(ActorUtils::IsSpectator(5));
    EXPECT_TRUE(Dorrik::SpectatorUtils::IsSpectator(PlayerBattleTag::NormalSpectator));
}
