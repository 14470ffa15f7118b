/*
 * Checks the briefs of players, legions and conversations that the client caches: their bytes, how
 * an update is merged, and when a brief is stale and should be fetched again. Many members travel
 * with an Assigned flag that tells whether the sender filled them in, and Update takes over such a
 * member only if its flag is set. Staleness depends on the time since the last update and on the
 * hit count.
 */
#include "records/cached_briefs.hpp"

#include "platform/data/records.hpp"
#include "platform/log/log_capture.hpp"
#include "support/bytes.hpp"
#include "support/game_test.hpp"

using namespace testing;
using platform::Deserialize;
using platform::Serialize;

namespace Dorrik {

class CachedBriefs : public GameTest {
protected:
    CachedBriefs() {
        // The device clock reads Now on every call, so a test moves time by changing that number
        // of seconds.
        Device->Now = [this] { return std::chrono::system_clock::time_point(std::chrono::seconds(Now)); };
    }

    std::int64_t Now = 1'700'000'000;
};

TEST_F(CachedBriefs, HaveTheirMembersInWireOrder) {
    CachedPlayerInfo player;
    player.PlayerId = 7, player.UserAlias = "b", player.OnlineState = OnlineState::Online;
    player.LegionIdAssigned = true, player.LegionId = 9;
    player.CombatPowerAssigned = true, player.CombatPower = {{BattleCountry::None, 5}, {BattleCountry::DG, 6}};
    player.MiniExp = 8, player.HitCount = 3;
    // A flag byte goes before each optional value, and the value is written even when the flag is
    // 0, as the final 00 08000000 for MiniExp shows. HitCount is local bookkeeping: it is not sent
    // and reads back as 0.
    const std::string bytes = Bytes(
        "1C 0700000000000000 FEFFFFFF 01000000 62 FFFFFFFF 01 01 0900000000000000 00 00000000 00 FFFFFFFF 00 00000000"
        "00 00000000 00 00000000 01 02000000 00000000 05000000 01000000 06000000"
        "00 00000000 00 00000000 00 00000000 00 00000000 00 08000000");
    EXPECT_EQ(Serialize(player), bytes);
    const auto read = Deserialize<CachedPlayerInfo>(bytes);
    EXPECT_EQ(read.DisplayCombatPower(), 5);
    EXPECT_EQ(read.GetCombatPower(BattleCountry::DG), 6);
    EXPECT_EQ(read.GetCombatPower(BattleCountry::SL), 0);
    EXPECT_EQ(CachedPlayerInfo().DisplayCombatPower(), 0);
    EXPECT_EQ(read.HitCount, 0);

    CachedConvInfo conversation;
    conversation.ConvId.Bytes = {0x01, 0x8B, 0xCF, 0xE5, 0x6B, 0xE7};  // 1,700,000,000,999 ms
    conversation.MemberInfoList = {{7, 1}, {8, 2}};
    // The creation time is written in seconds although the object stores only the id: its first
    // six bytes hold 1,700,000,000,999 ms, and the 999 ms are dropped.
    const std::string written = Bytes(
        "05 018BCFE56BE700000000000000000000 0000000000000000 FFFFFFFF 00F1536500000000"
        "02000000 0700000000000000 0100000000000000 0800000000000000 0200000000000000");
    EXPECT_EQ(Serialize(conversation), written);
    EXPECT_FALSE(
        platform::Capture<platform::CaptureAs::Structure>(conversation).TryGet<platform::ValueMap>()->contains("CreateAt"));
    EXPECT_TRUE(conversation.Contains(8));
    // The ids are the keys of the member list; 1 occurs only as a value.
    EXPECT_FALSE(conversation.Contains(1));
    EXPECT_FALSE(CachedConvInfo().Contains(0));
    // The time comes from the id, whatever was sent.
    Deserialize(Bytes("04 018BCFE56BE700000000000000000000 0000000000000000 FFFFFFFF FFFFFFFFFFFFFFFF"), conversation);
    EXPECT_EQ(conversation.CreateAt(), 1'700'000'000);
    EXPECT_EQ(conversation.MemberInfoList->size(), 2u);
}

TEST_F(CachedBriefs, ALegionCountsTheMembersThatWereSent) {
    const auto read = [](std::string_view list) {
        // The message states a member count of 5 with its flag cleared and ends where the member
        // list begins, so each case supplies its own list.
        return Deserialize<CachedLegionInfo>(
            Bytes("16 0900000000000000 FFFFFFFF 00000000 00 00 FFFFFFFF 00 05000000"
                  "00 00000000 00 00000000 00 00000000 00 00000000 00 0000000000000000"
                  "00 FFFFFFFF" +
                  std::string(list)));
    };
    auto legion = read("01 02000000 0100000000000000 0200000000000000");
    EXPECT_TRUE(legion.MemberCountAssigned);
    EXPECT_EQ(legion.MemberCount, 2);
    // A null list, even one flagged as assigned, and a list that was not assigned leave the count
    // of 5 as sent. Otherwise the length of the list replaces it and sets the flag.
    for (const char* const nothing : {"01 FFFFFFFF", "00 00000000"}) {
        legion = read(nothing);
        EXPECT_FALSE(legion.MemberCountAssigned) << nothing;
        EXPECT_EQ(legion.MemberCount, 5) << nothing;
    }
}

TEST_F(CachedBriefs, TakeOverWhatWasAssigned) {
    CachedLegionInfo legion;
    legion.LegionId = 9, legion.Name = "old", legion.CommanderId = 4, legion.CommanderIdAssigned = true;
    CachedLegionInfo news;
    news.LegionId = 9, news.Deleted = true, news.CommanderId = 5;
    news.CommanderNameAssigned = true, news.CommanderName = "name";
    legion.Update(news);
    // The name has no flag to guard it, so an absent one overwrites "old". The commander id keeps
    // 4 because the 5 came without its flag.
    EXPECT_EQ(legion.Name, std::nullopt);
    EXPECT_TRUE(legion.Deleted);
    EXPECT_EQ(legion.CommanderId, 4);
    EXPECT_TRUE(legion.CommanderIdAssigned);
    EXPECT_EQ(legion.CommanderName, "name");
    EXPECT_TRUE(legion.CommanderNameAssigned);
    EXPECT_FALSE(legion.DescAssigned);

    CachedConvInfo conversation, renamed;
    conversation.MemberInfoList.emplace(), renamed.Name = "new";
    conversation.Update(renamed);
    EXPECT_EQ(conversation.Name, "new");
    // The conversation's list is taken over as it is, even when the update has none.
    EXPECT_EQ(conversation.MemberInfoList, std::nullopt);
}

TEST_F(CachedBriefs, GrowStaleByAge) {
    CachedPlayerInfo player;
    player.Update({});
    Now += 600;
    EXPECT_FALSE(player.Dirty());
    Now += 1;
    EXPECT_TRUE(player.Dirty());
    Now -= 601;
    // The clock is back at the time of the update, yet the brief stays dirty: once found stale, it
    // remains so until the next Update.
    EXPECT_TRUE(player.Dirty());
    player.Update({});
    EXPECT_FALSE(player.Dirty());
    player.SetDirty();
    EXPECT_TRUE(player.Dirty());
}

TEST_F(CachedBriefs, GrowStaleByUse) {
    const auto check = [this](auto brief, std::int32_t limit) {
        brief.HitCount = 1;
        brief.Update({});
        EXPECT_EQ(brief.HitCount, 0);
        // Hits wear off with time: a second after the update, a count at the limit drops by one
        // and the brief is still fresh. Reaching the limit again while the clock stands still
        // makes it dirty.
        brief.HitCount = limit, Now += 1;
        EXPECT_FALSE(brief.Dirty());
        EXPECT_EQ(brief.HitCount, limit - 1);
        Now += 1;
        EXPECT_FALSE(brief.Dirty());
        brief.HitCount = limit;
        EXPECT_TRUE(brief.Dirty());
    };
    check(CachedPlayerInfo(), 5);
    check(CachedLegionInfo(), 5);
    check(CachedConvInfo(), 10);

    CachedPlayerInfo neverUpdated;
    // Never having been updated does not make a brief stale by itself. At the limit the first
    // check still passes and the second one fails, though no time goes by.
    EXPECT_FALSE(neverUpdated.Dirty());
    neverUpdated.HitCount = 5;
    EXPECT_FALSE(neverUpdated.Dirty());
    EXPECT_TRUE(neverUpdated.Dirty());
}

}  // namespace Dorrik
