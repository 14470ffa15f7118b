/*
 * Checks the server's clock and zone and the zone of the system. The server's time is a timestamp
 * carried forward by Time::realtimeSinceStartup, with the device's clock as the fallback. The
 * system's zone comes from the device, or on Android from Java, unless one has been chosen. The
 * fixture derives from TimeManager to call its members directly, and its destructor takes back
 * what a test has set so that the next one starts without it.
 */
#include "core/time/time_manager.hpp"

#include "core/time/time.hpp"
#include "platform/device/java_scripted.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class TimeManagerTest : public GameTest, protected TimeManager {
protected:
    TimeManagerTest() {
        Device->TimeZoneId = [] { return std::string("Europe/Berlin"); };
    }
    ~TimeManagerTest() override {
        SetServerTimestamp(0);
        SetServerZoneId({});
        _systemTimeZoneId.clear();
    }
};

TEST_F(TimeManagerTest, TheServersClockMovesWithTheFrames) {
    constexpr std::int64_t t = 1'704'067'200'000;
    // As long as no server timestamp is set, the device's clock answers.
    Device->Now = [] { return std::chrono::system_clock::time_point(std::chrono::seconds(77)); };
    EXPECT_EQ(ServerTimestampL(), 77);

    Time::realtimeSinceStartup = 10;
    SetServerTimestamp(t);
    // 2.5 seconds after the timestamp was set, so 2500 ms are added; the whole-second reading cuts
    // the half off.
    Time::realtimeSinceStartup = 12.5;
    EXPECT_EQ(ServerTimestampMs(), t + 2500);
    EXPECT_EQ(ServerTimestampMsL(), t + 2500);
    EXPECT_EQ(ServerTimestamp(), t / 1000 + 2.5);
    EXPECT_EQ(ServerTimestampL(), t / 1000 + 2);

    // Zero means no server time, which brings the device's 77 seconds back.
    SetServerTimestamp(0);
    EXPECT_EQ(ServerTimestampMsL(), 77'000);
}

TEST_F(TimeManagerTest, TheServersZone) {
    SetServerTimestamp(1'704'067'200'000);  // midnight in UTC
    EXPECT_THROW(ServerTimeZone(), platform::KeyNotFoundError);
    EXPECT_EQ(BJT().Local(), std::chrono::local_days(std::chrono::year(2024) / 1 / 1) + std::chrono::hours(8));
    // An unknown zone is accepted here and fails only when it is used.
    SetServerZoneId("Nowhere");
    EXPECT_THROW(ServerZonedDateTime(), platform::KeyNotFoundError);
    SetServerZoneId("America/New_York");
    EXPECT_THAT(TakeTexts(), Contains(AllOf(HasSubstr("SetServerZoneId"), HasSubstr("America/New_York"))));
    // New York is five hours behind UTC in winter, so midnight there is still 19:00 of the day
    // before.
    EXPECT_EQ(ServerZonedDateTime().Local(), std::chrono::local_days(std::chrono::year(2023) / 12 / 31) + std::chrono::hours(19));
}

TEST_F(TimeManagerTest, TheSystemZoneFollowsTheDevice) {
    EXPECT_EQ(SystemTimeZoneId(), "Europe/Berlin");
    World.LoadScene("Other");
    // Drops the messages so far, so that the next check shows that frames without a change of zone
    // log nothing.
    TakeTexts();
    RunFrames(2);
    EXPECT_THAT(TakeTexts(), IsEmpty());
    Device->TimeZoneId = [] { return std::string("Asia/Tokyo"); };
    RunFrames(2);
    EXPECT_THAT(TakeTexts(), ElementsAre(AllOf(HasSubstr("SystemTimeZoneId"), HasSubstr("Asia/Tokyo"))));
    EXPECT_EQ(SystemTimeZone(), GetTimeZone("Asia/Tokyo"));
}

TEST_F(TimeManagerTest, AndroidKnowsItsZoneBest) {
    const auto java = std::make_shared<platform::ScriptedJava>();
    platform::Java::Use(java);
    Device->Kind = platform::DeviceKind::Android;
    const char* const id = "java.util.TimeZone.getDefault().getID";
    java->Answer(id, "Asia/Shanghai");
    EXPECT_EQ(SystemTimeZoneId(), "Asia/Shanghai");
    // Without an answer, or with a bare offset in place of a zone's name, the device's own zone is
    // used.
    for (const platform::Value& unusable : {platform::Value(), platform::Value("GMT+08:00")}) {
        java->Answer(id, unusable);
        // Clears the zone found before, so that the next reading asks Java again.
        SetSystemTimeZone({});
        EXPECT_EQ(SystemTimeZoneId(), "Europe/Berlin");
    }
    // Use is static, so the scripted Java has to be taken out before another test runs.
    platform::Java::Use(nullptr);
}

TEST_F(TimeManagerTest, AChosenZoneStays) {
    EnsureExist();
    // An unknown name isn't kept as a choice: the device's zone still answers. A known one
    // outlasts a change of the device's zone.
    SetSystemTimeZone("Nowhere");
    EXPECT_EQ(SystemTimeZoneId(), "Europe/Berlin");
    SetSystemTimeZone("Asia/Tokyo");
    Device->TimeZoneId = [] { return std::string("Asia/Shanghai"); };
    RunFrames(1);
    EXPECT_EQ(SystemTimeZoneId(), "Asia/Tokyo");
}

}  // namespace Dorrik
