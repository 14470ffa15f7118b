/*
 * Reads and writes ISO 8601 dates, with JSON forms on top that use the same text. Parse moves a
 * Scanner through the text once: date, time, fraction, offset. The local time stays as written and
 * the offset is kept beside it, never added in, so ToString can give back the same zone.
 */
#include "platform/data/date_time.hpp"

#include <fmt/format.h>

#include "platform/data/json.hpp"

namespace platform {

namespace {

using namespace std::chrono;

// Takes a text apart from its beginning.
struct Scanner {
    // What hasn't been read yet. A failed Skip or Number leaves it as it was, which the steps in
    // Parse rely on.
    std::string_view Left;

    bool Skip(char c) {
        const bool found = Left.starts_with(c);
        // Removes one character or none, as the bool counts as 1 or 0.
        Left.remove_prefix(found);
        return found;
    }
    // Exactly so many digits; -1 for anything else.
    int Number(std::size_t digits) {
        if (Left.size() < digits) return -1;
        int number = 0;
        for (const char c : Left.substr(0, digits)) {
            if (c < '0' || c > '9') return -1;
            number = number * 10 + (c - '0');
        }
        Left.remove_prefix(digits);
        return number;
    }
};

bool IsBelow(int number, int end) { return number >= 0 && number < end; }

}  // namespace

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    Scanner scan{text};
    const int year = scan.Number(4);
    if (!scan.Skip('-')) return std::nullopt;
    const int month = scan.Number(2);
    if (!scan.Skip('-')) return std::nullopt;
    const int day = scan.Number(2);
    // Also catches the -1 of a failed Number.
    if (year < 1 || month < 1 || day < 1) return std::nullopt;
    const year_month_day date = std::chrono::year(year) / month / day;
    // Refuses days that the month lacks, such as 2023-02-29.
    if (!date.ok()) return std::nullopt;
    DateTime result{local_days(date)};
    // A date alone means midnight, with no offset.
    if (scan.Left.empty()) return result;

    if (!scan.Skip('T')) return std::nullopt;
    const int hour = scan.Number(2);
    if (!scan.Skip(':')) return std::nullopt;
    // Missing seconds are 0, but a colon without two digits behind it gives -1, which the range
    // check refuses.
    const int minute = scan.Number(2), second = scan.Skip(':') ? scan.Number(2) : 0;
    if (!IsBelow(hour, 24) || !IsBelow(minute, 60) || !IsBelow(second, 60)) return std::nullopt;
    result.Local += hours(hour) + minutes(minute) + seconds(second);
    if (scan.Skip('.')) {
        int unit = 100, digit = scan.Number(1);
        if (digit < 0) return std::nullopt;
        // ".25" adds 2 * 100 and 5 * 10 milliseconds. After three digits the unit is 0, so further
        // ones are read but cut off, not rounded. The failed Number that ends the loop leaves the
        // zone in place.
        for (; digit >= 0; digit = scan.Number(1), unit /= 10) result.Local += milliseconds(digit * unit);
    }

    if (scan.Skip('Z')) {
        result.Offset = minutes(0);
    } else if (const bool west = scan.Left.starts_with('-'); scan.Skip('-') || scan.Skip('+')) {
        // Takes "+08:00", "+0800" and "+08". The sign was looked at before it was skipped and
        // applies to hours and minutes together: "-05:30" is -330 minutes.
        const int offsetHour = scan.Number(2);
        scan.Skip(':');
        const int offsetMinute = scan.Left.empty() ? 0 : scan.Number(2);
        if (!IsBelow(offsetHour, 24) || !IsBelow(offsetMinute, 60)) return std::nullopt;
        result.Offset = (hours(offsetHour) + minutes(offsetMinute)) * (west ? -1 : 1);
    }
    // Anything left over makes the whole text invalid.
    return scan.Left.empty() ? std::optional(result) : std::nullopt;
}

std::string DateTime::ToString() const {
    // Rounds down, not towards zero, so that times before 1970 keep a time of day that isn't
    // negative.
    const auto days = floor<std::chrono::days>(Local);
    const year_month_day date(days);
    const hh_mm_ss time(Local - days);
    std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", int(date.year()), unsigned(date.month()),
                                   unsigned(date.day()), time.hours().count(), time.minutes().count(), time.seconds().count());
    if (time.subseconds().count() != 0) {
        text += fmt::format(".{:03}", time.subseconds().count());
        // 250 milliseconds end as ".25" and 40 as ".04". A digit other than 0 is certain here, so
        // the point stays.
        text.erase(text.find_last_not_of('0') + 1);
    }
    // An unknown offset doesn't equal zero and adds nothing, while UTC is written as "Z". Other
    // offsets are split by their absolute value, so that the sign appears once.
    if (Offset == minutes(0)) text += 'Z';
    else if (Offset)
        text += fmt::format("{}{:02}:{:02}", *Offset < minutes(0) ? '-' : '+', abs(*Offset) / hours(1),
                            (abs(*Offset) % hours(1)).count());
    return text;
}

void WriteJsonForm(JsonWriter& json, const DateTime& value) { json.Text(value.ToString()); }

void ReadJsonForm(const Value& json, DateTime& value) {
    const auto* text = json.TryGet<std::string>();
    const auto read = text ? DateTime::Parse(*text) : std::nullopt;
    // JsonMismatch always throws, so the value is set only from a date that was read.
    if (!read) detail::JsonMismatch(json, "a date");
    value = *read;
}

}  // namespace platform
