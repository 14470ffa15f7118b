/*
 * Tests times read from table texts, the window between two of them, and a pair of timestamps. The
 * texts pass through a blob and a TableBuffer, so errors show up while reading. A time with an
 * offset is a fixed instant; one without becomes an instant only with the zone that the caller
 * passes. Several tests write the one instant mayMorning in different zones.
 */
#include "config/core/dk_date_time.hpp"

#include <gmock/gmock.h>

#include "config/core/table_buffer.hpp"
#include "support/table_blob.hpp"

using namespace testing;

namespace Dorrik {

namespace {

const platform::TimeZone utc = platform::TimeZone::Fixed(std::chrono::hours(0));
const platform::TimeZone east = platform::TimeZone::Fixed(std::chrono::hours(8));
constexpr std::int64_t mayMorning = 1'714'528'800;  // 2024-05-01T02:00:00Z

// Puts the texts into a blob one after the other and reads them as one T, so a duration takes its
// start first and then its end.
template <class T, class... Texts>
T Parse(const Texts&... texts) {
    BlobWriter blob;
    (blob.Put(texts), ...);
    return TableBuffer(blob.Bytes).Read<T>();
}

// Gives an empty text if nothing is thrown, so a missing error fails the comparison with the
// expected message.
std::string MessageOf(auto action) {
    try {
        action();
    } catch (const platform::Exception& error) { return error.what(); }
    return {};
}

}  // namespace

TEST(DkDateTime, AbsoluteTimesHaveTheirZone) {
    const auto time = Parse<DkDateTime>("2024-05-01T10:00:00+08:00");
    EXPECT_TRUE(time.IsAbsoluteTime());
    // 10:00 at +08:00 is 02:00 UTC. The zone passed in must not move it.
    EXPECT_EQ(time.GetUnixTime(utc), mayMorning);
    EXPECT_EQ(time.ZonedDateTime().Offset(), std::chrono::hours(8));
    EXPECT_EQ(time.ZonedDateTime().ToInstant(), platform::FromUnixSeconds(mayMorning));
    // The minus holds for the minutes of the offset too: 22:30 plus 3:30 is 02:00 UTC on the next
    // day.
    EXPECT_EQ(Parse<DkDateTime>("2024-04-30T22:30:00-03:30").GetUnixTime(utc), mayMorning);
    EXPECT_EQ(MessageOf([&] { time.CombineWithZone(utc); }), "只能使用相对时间组合时区");
    EXPECT_EQ(MessageOf([&] { time.LocalDateTime(); }), "当前时间为绝对时间,无法获取LocalDateTime");
    EXPECT_EQ(time.ToString(), "{ DateTimeString:2024-05-01T10:00:00+08:00,}");
    EXPECT_EQ(time.GetTypeId(), -2085451663);
}

TEST(DkDateTime, RelativeTimesTakeAnyZone) {
    const auto time = Parse<DkDateTime>("2024-05-01T10:00:00");
    EXPECT_FALSE(time.IsAbsoluteTime());
    // 10:00 is 02:00 UTC in the eastern zone; taken as UTC, the same text is eight hours later.
    EXPECT_EQ(time.GetUnixTime(east), mayMorning);
    EXPECT_EQ(time.GetUnixTime(utc), mayMorning + 8 * 3600);
    EXPECT_EQ(MessageOf([&] { time.ZonedDateTime(); }), "当前时间为相对时间,无法获取ZonedDateTime");

    // Clocks in Berlin jumped from 2 to 3 on 31 March and back from 3 to 2 on 27 October.
    const auto berlin = platform::TimeZone::Get("Europe/Berlin");
    // This local time was skipped. It moves on by the missing hour to 03:30 at +02:00.
    EXPECT_EQ(Parse<DkDateTime>("2024-03-31T02:30:00").GetUnixTime(berlin), 1'711'848'600);  // 01:30Z
    // This local time came twice. The first one counts, still at +02:00.
    EXPECT_EQ(Parse<DkDateTime>("2024-10-27T02:30:00").GetUnixTime(berlin), 1'729'989'000);  // 00:30Z
}

TEST(DkDateTime, RefusesOtherTexts) {
    // These fail by their form: a space for the T, no seconds, a Z, or an offset without its
    // colon. The message repeats the text.
    for (const char* text : {"", "2024-05-01 10:00:00", "2024-05-01T10:00", "2024-05-01T10:00:00Z", "2024-05-01T10:00:00+0800"})
        EXPECT_EQ(MessageOf([&] { Parse<DkDateTime>(text); }), std::string("DateTimeString格式错误(") + text + ")");
    // These have the right form but impossible values, such as 29 February in 2023, hour 24 or 60
    // minutes in an offset, and fail with another kind of error.
    for (const char* text : {"2024-13-01T10:00:00", "2023-02-29T10:00:00", "2024-05-01T24:00:00", "2024-05-01T10:60:00",
                             "0000-05-01T10:00:00", "2024-05-01T10:00:00+15:00", "2024-05-01T10:00:00+08:60"})
        EXPECT_THROW(Parse<DkDateTime>(text), platform::FormatError) << text;
}

TEST(DkDateTimeDuration, HoldsBothItsEnds) {
    // The start is relative and the end absolute, so a zone moves only the start. In the eastern
    // zone the window lasts ten seconds.
    const auto window = Parse<DkDateTimeDuration>("2024-05-01T10:00:00", "2024-05-01T02:00:10+00:00");
    const auto start = mayMorning, end = mayMorning + 10;
    EXPECT_EQ(window.GetStartEndUnixTime(east), std::pair(start, end));
    const struct {
        std::int64_t Time;
        bool BeforeStart, AfterEnd;
    } times[] = {{start - 1, true, false}, {start, false, false}, {end, false, false}, {end + 1, false, true}};
    for (const auto& [time, beforeStart, afterEnd] : times) {
        EXPECT_EQ(window.IsBeforeStart(time, east), beforeStart);
        EXPECT_EQ(window.IsOnOrAfterStart(time, east), !beforeStart);
        EXPECT_EQ(window.IsAfterEnd(time, east), afterEnd);
        EXPECT_EQ(window.IsOnOrBeforeEnd(time, east), !afterEnd);
        EXPECT_EQ(window.Between(time, east), !beforeStart && !afterEnd);
    }
    // The end counts as a whole second: 999 milliseconds past it are still inside.
    const platform::Instant lastMoment = platform::FromUnixSeconds(end) + std::chrono::milliseconds(999);
    EXPECT_TRUE(window.Between(lastMoment, east));
    EXPECT_TRUE(window.Between(platform::ZonedDateTime(lastMoment, utc), east));
    // UTC puts the start at mayMorning + 28800, while the end stays at mayMorning + 10.
    EXPECT_FALSE(window.Between(start, utc));  // there it ends before it starts
    EXPECT_EQ(window.GetTypeId(), 201210149);
}

TEST(TimestampDuration, ComparesAndHashes) {
    EXPECT_EQ((TimestampDuration{1, 2}), (TimestampDuration{1, 2}));
    EXPECT_NE((TimestampDuration{1, 2}), (TimestampDuration{2, 1}));
    // The hash starts at 17 and for each value multiplies by 31 and adds it: 17 * 31 * 31 = 16337
    // for zeros, and (17 * 31 + 1) * 31 + 2 = 16370 for 1 and 2.
    EXPECT_EQ((TimestampDuration{0, 0}).GetHashCode(), 16337);
    EXPECT_EQ((TimestampDuration{1, 2}).GetHashCode(), 16370);
}

}  // namespace Dorrik
