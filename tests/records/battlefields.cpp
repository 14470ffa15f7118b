/*
 * Checks what a battle tells about itself from the updates the server sends: who takes part, how
 * much room is left, the players' levels and countries, the time remaining and the server address.
 * BattleInfo takes in a BattleUpdateInfo through Combine, which recounts the players, and most
 * answers build on those counts or on the player list. Capacity and levels also need the mode and
 * grade tables, so InstallMode must run before they are asked for.
 */
#include "records/battlefields.hpp"

#include "config/military/battle_grades.hpp"
#include "config/military/battle_modes.hpp"
#include "core/time/time.hpp"
#include "core/time/time_manager.hpp"
#include "platform/data/json.hpp"
#include "platform/data/records.hpp"
#include "platform/log/log_capture.hpp"
#include "support/bytes.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

PlayerBattleBriefInfo Player(std::int64_t id, PlayerBattleTag tag, bool isReal,
                             PlayerBattleStatus status = PlayerBattleStatus::Normal) {
    PlayerBattleBriefInfo player;
    player.PlayerId = id, player.Tag = tag, player.IsRealPlayer = isReal, player.PlayerBattleStatus = status;
    return player;
}

// So many people and AI players take part, and as many watch.
BattleUpdateInfo Update(const std::string& battleId, int people, int aiPlayers, int spectators) {
    BattleUpdateInfo update;
    update.BattleId = battleId;
    // Ids start at 0, 100 and 200, so the three kinds stay distinct up to a hundred of each.
    // Spectators are real players too and differ only by their tag.
    for (int i = 0; i < people; ++i) update.PlayerInfos->push_back(Player(i, PlayerBattleTag::BattlePlayer, true));
    for (int i = 0; i < aiPlayers; ++i) update.PlayerInfos->push_back(Player(100 + i, PlayerBattleTag::BattlePlayer, false));
    for (int i = 0; i < spectators; ++i) update.PlayerInfos->push_back(Player(200 + i, PlayerBattleTag::NormalSpectator, true));
    return update;
}

BattleInfo Battle(const std::string& id = "b") {
    BattleInfo battle;
    battle.BattleId = id, battle.BattleCfgId = 1;
    return battle;
}

// Installs the mode with id 1, which is the one Battle() refers to, and two grades for it, the
// second reached at 100 experience. Calling it again with other limits serves the next case.
void InstallMode(std::int32_t maxPlayer, std::int32_t groupCapacity, std::int32_t realPerGroup) {
    BattleCfg mode;
    mode.Id = 1, mode.MaxPlayer = maxPlayer;
    mode.BirthGroupCapacity = groupCapacity, mode.BirthGroupRealPlayerCount = realPerGroup;
    BattleGrade first, second;
    first.BattleId = second.BattleId = 1;
    first.Level = 1, second.Level = 2, second.Exp = 100;
    TestTables().With(&Tables::BattleCfgData, mode).With(&Tables::BattleGradeCfgData, first, second).Install();
}

}  // namespace

// The startup clock and the server time are static and outlive a test, so both are set before each
// test and put back to zero after it.
class BattlefieldsTest : public GameTest {
protected:
    BattlefieldsTest() {
        Time::realtimeSinceStartup = 0;
        TimeManager::SetServerTimestamp(1'700'000'000'000);
    }
    ~BattlefieldsTest() override {
        Time::realtimeSinceStartup = 0;
        TimeManager::SetServerTimestamp(0);
    }
};

TEST(Battlefields, PlayersTravelAsTheyLieInMemory) {
    BattleUpdateInfo update;
    update.BattleId = "b", update.StartTime = 2, update.BattlefieldStage = BattlefieldStage::Closed, update.LeftTime = 1;
    PlayerBattleBriefInfo player = Player(7, PlayerBattleTag::AdvSpectator, true, PlayerBattleStatus::Surrender);
    player.BattleCountry = static_cast<BattleCountry>(3), player.Exp = 4, player.IsMaster = true, player.JoinedLegionId = 5;
    update.PlayerInfos->push_back(player);
    // A player has no member count in front: its 48 bytes are the struct itself, padding included.
    // The one-byte tag 04 is followed by three zero bytes so that the country lies on a multiple
    // of four. Reordering or resizing a field therefore changes the message.
    EXPECT_EQ(platform::Serialize(update),
              Bytes("0C FEFFFFFF 01000000 62 0200000000000000 01000000"
                    "0700000000000000 04 000000 03000000 01 000000 04000000 01 00000000000000 0500000000000000 02 00000000000000"
                    "00000000 00000000 0000000000000000 0000000000000000 00000000 0000803F 02 00 00000000"));

    JoinBattlePlayerInfo join(7, static_cast<BattleCountry>(3), 1.0f, true);
    join.LegionId = 5;
    EXPECT_EQ(platform::Serialize(join), Bytes("0700000000000000 03000000 00000000 0500000000000000 00 01 0000 0000803F"));
}

TEST_F(BattlefieldsTest, CountWhoIsThere) {
    auto battle = platform::Deserialize<BattleInfo>(platform::Serialize(Battle()));
    EXPECT_EQ(battle.BattleCfgId, 1);
    battle.Combine(Update("b", 3, 2, 1));
    // The spectator is a real player as well but counts only as a spectator.
    EXPECT_EQ(battle.RealPlayerCount, 3);
    EXPECT_EQ(battle.AIPlayerCount, 2);
    EXPECT_EQ(battle.SpectatorCount, 1);

    // The counts must also be there after reading a battle from bytes, without another Combine.
    auto read = platform::Deserialize<BattleInfo>(platform::Serialize(battle));
    EXPECT_EQ(read.RealPlayerCount, 3);
    EXPECT_EQ(read.SpectatorCount, 1);

    EXPECT_THAT([&] { battle.Combine(Update("c", 1, 1, 1)); },
                ThrowsMessage<platform::ArgumentError>(HasSubstr("Cannot combine BattleUpdateInfo with different BattleId")));
    // The refused update must not have touched the counts.
    EXPECT_EQ(battle.RealPlayerCount, 3);

    const auto withoutPlayers = platform::Deserialize<BattleInfo>(Bytes("01 FFFFFFFF"));
    EXPECT_EQ(withoutPlayers.PlayerInfos, nullptr);
    EXPECT_FALSE(withoutPlayers.ContainPlayer(1));
}

TEST_F(BattlefieldsTest, HaveRoomForPeople) {
    struct Case {
        std::int32_t MaxPlayer, GroupCapacity, RealPerGroup, MaxRealPlayers;
    };
    // Without a group capacity all places are open to people. Otherwise each full group takes its
    // share, and the remaining places form a smaller group with at most that share: 10 places in
    // groups of 4 with 3 people give 2 * 3 + 2 = 8, and with 1 person 2 * 1 + 1 = 3.
    for (const Case& one : {Case{10, 0, 3, 10}, {10, 4, 3, 8}, {12, 4, 3, 9}, {10, 4, 1, 3}}) {
        InstallMode(one.MaxPlayer, one.GroupCapacity, one.RealPerGroup);
        EXPECT_EQ(Battle().MaxRealPlayerCount(), one.MaxRealPlayers) << one.MaxPlayer << ' ' << one.RealPerGroup;
    }

    InstallMode(10, 0, 0);
    BattleInfo battle = Battle();
    battle.Combine(Update("b", 5, 4, 3));
    // AI players count towards a full battle but take no slot from people: 5 + 4 is below 10, and
    // 10 - 5 leaves 5 slots. Spectators count for neither.
    EXPECT_FALSE(battle.IsFull());
    EXPECT_EQ(battle.AvailableSlots(), 5);
    battle.TempAddRealPlayerCount(3);
    EXPECT_EQ(battle.AvailableSlots(), 2);
    // New numbers from the server replace the three people added provisionally, so 10 - 6 leaves 4
    // slots. The battle is full all the same, since 6 + 4 reaches 10.
    battle.Combine(Update("b", 6, 4, 0));
    EXPECT_EQ(battle.AvailableSlots(), 4);
    EXPECT_TRUE(battle.IsFull());
}

TEST_F(BattlefieldsTest, KnowTheirPlayers) {
    InstallMode(10, 0, 0);
    BattleInfo battle = Battle();
    *battle.PlayerInfos = {Player(1, {}, true), Player(2, {}, true, PlayerBattleStatus::Exile),
                           Player(3, {}, true, static_cast<PlayerBattleStatus>(5))};
    battle.PlayerInfos->at(1).Exp = 100;
    battle.PlayerInfos->at(1).BattleCountry = BattleCountry::MG;
    EXPECT_TRUE(battle.ContainPlayer(2));
    // An exiled player still belongs to the battle, one with status 5 no longer does. Given
    // several ids, one match is enough.
    EXPECT_FALSE(battle.ContainPlayer(3));
    EXPECT_TRUE(battle.ContainPlayer({9, 1}));
    EXPECT_FALSE(battle.ContainPlayer({9, 3}));
    EXPECT_EQ(battle.GetPlayerBattleLevel(1), 1);
    EXPECT_EQ(battle.GetPlayerBattleLevel(2), 2);
    EXPECT_EQ(battle.GetBattleCountry(2), BattleCountry::MG);
    EXPECT_THROW(battle.GetBattleCountry(9), platform::KeyNotFoundError);
    battle.BattleCfgId = 5;
    EXPECT_THROW(battle.GetPlayerBattleLevel(1), platform::KeyNotFoundError);
    // Once the battle is closed, nobody counts as being in it, not even player 1 who was found
    // before.
    battle.BattlefieldStage = BattlefieldStage::Closed;
    EXPECT_FALSE(battle.ContainPlayer(1));
}

TEST_F(BattlefieldsTest, ShowTheTimeThatIsLeft) {
    BattleInfo battle = Battle();
    battle.LeftTime = 120;
    // Reading a battle notes the startup clock, here 0, and the display counts down from there:
    // 120 - 30 gives 90. Past the end it stays at 0.
    battle.OnDeserialized();
    Time::realtimeSinceStartup = 30;
    EXPECT_EQ(battle.DisplayLeftTime(), 90);
    Time::realtimeSinceStartup = 500;
    EXPECT_EQ(battle.DisplayLeftTime(), 0);
}

TEST_F(BattlefieldsTest, TimesBeyondTheCalendarAreItsEnds) {
    BattleInfo battle;
    // Any 64-bit number may arrive as the start time. Values that the calendar cannot hold are
    // moved to its first or last second instead of overflowing.
    for (const auto& [sent, shown] : {std::pair(5L, 5L), {INT64_MIN, -377673580800}, {INT64_MAX, 253402300799}}) {
        battle.StartTime = sent;
        EXPECT_EQ(platform::ToUnixSeconds(battle.StartDateTime().ToInstant()), shown);
    }
}

TEST(Battlefields, KeepTheServerOutOfJsonButNotOfTheLog) {
    BattleInfo battle;
    battle.Host = "host", battle.Port = 7000, battle.BattlefieldStage = BattlefieldStage::Closed;
    EXPECT_EQ(platform::ToJson(battle),
              R"({"BattleId":null,"StartTime":0,"PlayerInfos":[],"SquadCount":0,"RPCMessageQueueCount":0,"RunningTime":0.0,)"
              R"("LeftTime":0.0,"BattlefieldStage":2,"MatchEnd":false,"MatchCombatPower":0.0,"BattleCfgId":0,"GitSha":null,)"
              R"("CmdLineArgs":null,"GroupIds":null,"LegionLeagueBattleId":0,"LegionLeagueBattleStage":0,"LegionLeagueType":0,)"
              R"("LastRunTime":0,"SlaveServerId":0})");
    // The log shows host and port joined as Server, which the JSON above leaves out.
    const platform::Value logged = platform::Capture<platform::CaptureAs::Structure>(battle);
    EXPECT_EQ(logged.TryGet<platform::ValueMap>()->at("Server"), platform::Value("host:7000"));
    EXPECT_EQ(logged.TryGet<platform::ValueMap>()->at("Finished"), platform::Value(true));
}

TEST(Battlefields, HaveAServerAddress) {
    BattleInfo battle;
    // An address needs both a host that is not empty and a port; with either missing there is
    // none.
    EXPECT_EQ(battle.Server(), std::nullopt);
    battle.Host = "host";
    EXPECT_EQ(battle.Server(), std::nullopt);
    battle.Port = 7000;
    EXPECT_EQ(battle.Server(), "host:7000");
    battle.Host = "";
    EXPECT_EQ(battle.Server(), std::nullopt);
}

}  // namespace Dorrik
