/*
 * Checks the profile shown for a player: its wire and JSON forms, the statistics it always
 * carries, and the age after which it counts as dirty. The time of the last update and the dirty
 * mark are local state that neither form contains. Tests move the clock through the fixture, so
 * expiry is checked without waiting.
 */
#include "records/view_user_profile.hpp"

#include "core/time/time_manager.hpp"
#include "platform/data/json.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"
#include "support/game_test.hpp"

using namespace testing;
using platform::Deserialize;
using platform::Serialize;

namespace Dorrik {

// Without a timestamp from a server its clock is the device's.
class ViewUserProfileTest : public GameTest {
protected:
    ViewUserProfileTest() {
        // The clock reads Now on every call, so a test moves time by changing that member.
        Device->Now = [this] { return std::chrono::system_clock::time_point(std::chrono::seconds(Now)); };
    }

    std::int64_t Now = 1'700'000'000;
};

TEST_F(ViewUserProfileTest, HasItsMembersInWireOrder) {
    ViewUserProfile profile;
    profile.SetPlayerId(1), profile.SetUserAlias("b"), profile.SetCharaImg(2), profile.SetLegionId(-1), profile.SetBeZanCnt(4);
    profile.SetCombatPower({{{BattleCountry::DG, 1500}}});
    RegistrationInfo registration;
    registration.Ip = "10.0.0.1", registration.RegisterTime = 5, registration.UId = 6;
    profile.SetRegistrationInfo(std::make_shared<RegistrationInfo>(registration));
    // Null statistics are written as an empty record, 02 with two zeros, and not as the null mark
    // FF.
    profile.SetBattleStats(nullptr);
    profile.SetShowBattleDataRecord(true);
    profile.UpdateNow();
    // 12 is hexadecimal for 18 members. Registration info has only two on the wire, the time 5 and
    // the id 6, so the Ip set above is lost, as the read profile shows. In the combat power one
    // entry has country 1 and DC050000, which is 1500.
    const std::string bytes = Bytes(
        "12 0100000000000000 FEFFFFFF 01000000 62 FFFFFFFF 02000000 FFFFFFFF 02 0500000000000000 06000000"
        "FFFFFFFFFFFFFFFF FFFFFFFF 00000000 00000000 00000000 00000000 00000000"
        "01000000 01000000 DC050000 04000000 FF 02 00000000 00000000 01");
    EXPECT_EQ(Serialize(profile), bytes);

    auto read = Deserialize<ViewUserProfile>(bytes);
    EXPECT_EQ(read.RegistrationInfo()->Ip, std::nullopt);
    EXPECT_EQ(read.GetDisplayCombatPower(BattleCountry::DG), 1500);
    EXPECT_EQ(read.GetDisplayCombatPower(BattleCountry::MG), 0);
    EXPECT_EQ(ViewUserProfile().GetDisplayCombatPower(BattleCountry::DG), 0);
    // The legion id here is -1, and it counts as a legion; only the default 0 is seen to mean
    // none.
    EXPECT_TRUE(read.HasLegion());
    EXPECT_FALSE(ViewUserProfile().HasLegion());
    EXPECT_EQ(read.UpdateAt(), 0);
    read.SetPlayerId(1001);
    EXPECT_EQ(read.PlayerTag(), "MPQ5N1J3R6");
}

TEST_F(ViewUserProfileTest, AlwaysHasStatistics) {
    // Only the player id is sent. The missing statistics must still exist, and the object returned
    // must be the profile's own, so that the 3 set through it stays.
    auto profile = Deserialize<ViewUserProfile>(Bytes("01 0100000000000000"));
    EXPECT_THAT(Serialize(profile), EndsWith(Bytes("FF 02 00000000 00000000 00")));
    profile.BattleStats()->FavorArmsId = 3;
    EXPECT_EQ(profile.BattleStats()->FavorArmsId, 3);

    const auto absent = Deserialize<ViewUserProfile>(Bytes("FF"));
    EXPECT_THAT(Serialize(absent), EndsWith(Bytes("FF 02 00000000 00000000 00")));
    // Moving takes the 3 along, and the source must remain usable: it is written with empty
    // statistics again.
    const ViewUserProfile taken = std::move(profile);
    EXPECT_THAT(Serialize(profile), EndsWith(Bytes("FF 02 00000000 00000000 00")));
    EXPECT_THAT(Serialize(taken), EndsWith(Bytes("FF 02 00000000 03000000 00")));
}

TEST_F(ViewUserProfileTest, IsDirtyForGood) {
    ViewUserProfile profile;
    EXPECT_FALSE(profile.IsDirty());
    profile.UpdateNow();
    // 30 seconds after the update the profile is still fresh, and one second later it isn't.
    Now += 30;
    EXPECT_FALSE(profile.IsDirty());
    Now += 1;
    EXPECT_TRUE(profile.IsDirty());
    // Once seen as dirty it stays so: neither a new update nor reading into it clears the mark.
    // Reading also leaves the update time as it was.
    profile.UpdateNow();
    Deserialize(Bytes("01 0100000000000000"), profile);
    EXPECT_TRUE(profile.IsDirty());
    EXPECT_EQ(profile.UpdateAt(), Now);

    ViewUserProfile marked;
    marked.SetDirty();
    EXPECT_TRUE(marked.IsDirty());
}

TEST_F(ViewUserProfileTest, ShowsNoLocalStateInJson) {
    EXPECT_EQ(
        platform::ToJson(ViewUserProfile()),
        R"({"PlayerId":0,"UserAlias":null,"UserAvatar":null,"CharaImg":0,"Motto":null,"RegistrationInfo":null,"LegionId":0,)"
        R"("LegionName":null,"LegionAvatar":0,"RegularTotalScore":0,"RegularSeasonScore":0,"LadderMaxScore":0,)"
        R"("LadderSeasonScore":0,"CombatPower":null,"BeZanCnt":0,"HonorTask":null,)"
        R"("BattleStats":{"GameModeStatsDatas":[],"FavorArmsId":0},"ShowBattleDataRecord":false})");
}

}  // namespace Dorrik
