/*
 * Pins the byte layout of area lists and appointments, in which an absent collection is FFFFFFFF
 * and an empty one a zero count, and what a shorter message leaves in place.
 */
#include "records/battle_presets.hpp"

#include <gmock/gmock.h>

#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace Dorrik;
using namespace testing;
using platform::Deserialize;
using platform::Serialize;

TEST(BattlePresets, HaveTheirMembersInWireOrder) {
    EXPECT_EQ(Serialize(AreaList{{}, 1, 2, 3}), Bytes("04 FFFFFFFF 01000000 02000000 03000000"));
    EXPECT_EQ(Serialize(AreaList{{{5}}, 0, 0, 0}), Bytes("04 01000000 05000000 00000000 00000000 00000000"));
    EXPECT_EQ(Serialize(AppointInfo()), Bytes("04 00000000 FFFFFFFF 00000000 00000000"));
    EXPECT_EQ(Serialize(AppointInfo{1, "b", 2, {{{3, 4}}}}),
              Bytes("04 01000000 FEFFFFFF 01000000 62 02000000 01000000 03000000 04000000"));
}

TEST(BattlePresets, OfficersThatWereNotSentStay) {
    const std::string bytes = Bytes("03 01000000 FFFFFFFF 02000000");
    // The message has three members and ends before Officers. An existing object keeps its
    // officers, whereas a fresh read gives no map at all, not the empty one of a default object.
    AppointInfo info{0, {}, 0, {{{3, 4}}}};
    Deserialize(bytes, info);
    EXPECT_EQ(info.PresetId, 2);
    EXPECT_THAT(info.Officers, Optional(ElementsAre(Pair(3, 4))));
    EXPECT_EQ(Deserialize<AppointInfo>(bytes).Officers, std::nullopt);
}
