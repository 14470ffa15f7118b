/*
 * Splits a moment into the calendar fields and milliseconds of the device's local time and writes
 * them by a pattern. The constructor does the conversion once; ToString then takes the pattern run
 * by run, a run being one letter repeated.
 */
#include "platform/log/local_time.hpp"

#include <fmt/format.h>

#include <cstdlib>
#include <iterator>

namespace platform {

namespace {

// The sign is written apart from the digits, since less than an hour west has zero whole hours:
// -30 gives "-00:30", 330 gives "+05:30".
std::string OffsetText(long minutes) {
    return fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
}

}  // namespace

LocalTime::LocalTime(std::chrono::system_clock::time_point moment) {
    // Rounding down, not towards zero, keeps the rest from 0 to 999 ms before 1970 too: -0.25 s is
    // second -1 and 750 ms.
    const auto second = std::chrono::floor<std::chrono::seconds>(moment);
    const std::time_t unixTime = second.time_since_epoch().count();
    localtime_r(&unixTime, &_fields);
    _milliseconds = static_cast<int>(std::chrono::floor<std::chrono::milliseconds>(moment - second).count());
}

std::string LocalTime::ToString(std::string_view pattern) const {
    std::string text;
    while (!pattern.empty()) {
        const char letter = pattern.front();
        const std::string_view run = pattern.substr(0, pattern.find_first_not_of(letter));
        pattern.remove_prefix(run.size());
        const auto number = [&](int value) { fmt::format_to(std::back_inserter(text), "{:0{}}", value, run.size()); };
        switch (letter) {
            case 'y': number(_fields.tm_year + 1900); break;
            case 'M': number(_fields.tm_mon + 1); break;
            case 'd': number(_fields.tm_mday); break;
            case 'H': number(_fields.tm_hour); break;
            case 'm': number(_fields.tm_min); break;
            case 's': number(_fields.tm_sec); break;
            case 'f': number(_milliseconds); break;
            case 'z': text += OffsetText(_fields.tm_gmtoff / 60); break;
            default: text += run;
        }
    }
    return text;
}

}  // namespace platform
