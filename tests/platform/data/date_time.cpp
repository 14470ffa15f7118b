/*
 * Checks which ISO 8601 texts DateTime reads, how it writes them back and how it appears in JSON.
 * A table pairs each text with its value and its normalized form.
 */
#include "platform/data/date_time.hpp"

#include <gmock/gmock.h>

#include "platform/data/json.hpp"

using platform::DateTime;
using namespace std::chrono_literals;

TEST(DateTime, ReadsAndWritesIsoTexts) {
    const auto noon = std::chrono::local_days(2024y / 2 / 29) + 12h + 30min;
    // A time without an offset stays distinct from one with Z, whose offset is zero. Digits beyond
    // milliseconds are cut, not rounded: .2509999 becomes 250 ms and is written as .25.
    const struct {
        const char* Text;
        DateTime Value;
        const char* Written;
    } cases[] = {
        {"2024-02-29", {std::chrono::local_days(2024y / 2 / 29)}, "2024-02-29T00:00:00"},
        {"2024-02-29T12:30", {noon}, "2024-02-29T12:30:00"},
        {"2024-02-29T12:30:45Z", {noon + 45s, 0min}, "2024-02-29T12:30:45Z"},
        {"2024-02-29T12:30:45.2509999+08:00", {noon + 45250ms, 8h}, "2024-02-29T12:30:45.25+08:00"},
        {"2024-02-29T12:30:00-0330", {noon, -210min}, "2024-02-29T12:30:00-03:30"},
    };
    for (const auto& [text, value, written] : cases) {
        EXPECT_EQ(DateTime::Parse(text), value) << text;
        EXPECT_EQ(value.ToString(), written);
    }
    EXPECT_EQ(DateTime().ToString(), "0001-01-01T00:00:00");
    // Among these are a leap day in a common year, the year zero, hour 24 and parts that are begun
    // but not completed.
    for (const char* bad :
         {"", "2023-02-29", "2024-13-01", "0000-01-01", "2024-1-1", "2024-02-29T", "2024-02-29T24:00:00", "2024-02-29T12",
          "2024-02-29T12:30:", "2024-02-29T12:30:00.", "2024-02-29T12:30:00+8", "2024-02-29 x"})
        EXPECT_EQ(DateTime::Parse(bad), std::nullopt) << bad;
}

TEST(DateTime, IsATextInJson) {
    using Optional = std::optional<DateTime>;
    // Null is accepted only through the optional.
    EXPECT_EQ(platform::FromJson<Optional>("null"), std::nullopt);
    EXPECT_EQ(platform::ToJson(platform::FromJson<Optional>("\"2024-02-29T12:30:00Z\"")), "\"2024-02-29T12:30:00Z\"");
    EXPECT_THROW(platform::FromJson<DateTime>("5"), platform::JsonError);
}
