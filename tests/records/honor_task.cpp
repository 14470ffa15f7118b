/*
 * Checks a player's honour record: its bytes, the medals owned and shown, and the rewards
 * collected, which are kept as bits of a 64-bit mask indexed by level. Lists that were not sent
 * count as empty and are made when needed.
 */
#include "records/honor_task.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace Dorrik::Profile;
using namespace testing;

TEST(HonorTask, HasItsMembersInWireOrder) {
    EXPECT_EQ(platform::Serialize(HonorTask()), Bytes("05 00000000 00000000 00000000 0000000000000000 00000000"));
    HonorTask honours;
    (*honours.Task)[1] = 2, honours.Medals->push_back(std::make_shared<HonorMedalInfo>(3, 4)), honours.Honor = 5;
    honours.ReceiveMask = 6, (*honours.Shown)[7] = 8;
    EXPECT_EQ(platform::Serialize(honours), Bytes("05 01000000 01000000 02000000 01000000 02 03000000 04000000 05000000"
                                                  "0600000000000000 01000000 07000000 08000000"));
}

TEST(HonorTask, HangsMedalsOnTheWall) {
    HonorTask honours;
    honours.GetOrCreateMedalInfo(5)->Cnt = 1;
    honours.Medals->push_back(nullptr);
    const auto medal = honours.GetOrCreateMedalInfo(9);
    EXPECT_EQ(honours.GetOrCreateMedalInfo(9), medal);
    EXPECT_EQ(medal->Cnt, 0);
    EXPECT_TRUE(honours.ExistMedal(5));
    EXPECT_FALSE(honours.ExistMedal(6));

    // Shown maps a medal id to its place. Medal 12 is not owned and is left off the wall; medal 5
    // is owned but not shown. Place 0 asks whether the medal is shown anywhere.
    honours.Shown = {{9, 3}, {12, 2}};
    EXPECT_THAT(honours.GetShowedMedalWall(), ElementsAre(medal));
    EXPECT_TRUE(honours.IsMedalShown(9, 0));
    EXPECT_TRUE(honours.IsMedalShown(9, 3));
    EXPECT_FALSE(honours.IsMedalShown(9, 2));
    EXPECT_FALSE(honours.IsMedalShown(5, 0));
}

TEST(HonorTask, WhatWasNotSentIsEmpty) {
    auto honours = platform::Deserialize<HonorTask>(Bytes("02 FFFFFFFF FFFFFFFF"));
    EXPECT_EQ(honours.Shown, std::nullopt);
    EXPECT_FALSE(honours.IsMedalShown(0, 0));
    EXPECT_THAT(honours.GetShowedMedalWall(), IsEmpty());
    // Adding a medal must first create the list, which arrived as null.
    honours.GetOrCreateMedalInfo(7);
    EXPECT_TRUE(honours.ExistMedal(7));
}

TEST(HonorTask, RemembersCollectedRewards) {
    HonorTask honours;
    honours.SetHonorRewardReceived(3);
    EXPECT_EQ(honours.ReceiveMask, 8);
    honours.SetHonorRewardReceived(40);
    honours.SetHonorRewardReceived(63);
    // Level 3 is bit 3, hence the mask 8 above. Levels outside 0 to 63 must read as not received:
    // a shift that wraps at 64 would take 67 for 3 and -1 for 63.
    for (std::int32_t level = -1; level <= 72; ++level)
        EXPECT_EQ(honours.IsHonorRewardReceived(level), level == 3 || level == 40 || level == 63) << level;
    // Setting is stricter than asking: a level without a bit throws.
    for (const std::int32_t level : {-1, 64})
        EXPECT_THROW(honours.SetHonorRewardReceived(level), platform::ArgumentOutOfRangeError);
}
