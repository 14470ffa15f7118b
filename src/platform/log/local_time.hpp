// A moment as the device's own clock shows it, for lines and file names that people read.
#pragma once

#include <chrono>
#include <ctime>
#include <string>
#include <string_view>

namespace platform {

class LocalTime {
public:
    explicit LocalTime(std::chrono::system_clock::time_point moment = std::chrono::system_clock::now());

    // Runs of y, M, d, H, m, s and f (milliseconds) are numbers, padded with zeros to the length of the run; zzz is the distance
    // from UTC, "+08:00". All else stands for itself: "yyyy-MM-dd HH:mm:ss.fff zzz".
    std::string ToString(std::string_view pattern) const;

private:
    std::tm _fields{};
    int _milliseconds;
};

}  // namespace platform
