// Puts this machine into another time zone until the end of the scope: MachineTimeZone zone("<+08>-8").
#pragma once

#include <cstdlib>
#include <ctime>
#include <optional>
#include <string>

class MachineTimeZone {
public:
    explicit MachineTimeZone(const char* zone) {
        if (const char* before = std::getenv("TZ")) _before = before;
        setenv("TZ", zone, 1);
        tzset();
    }
    ~MachineTimeZone() {
        if (_before) setenv("TZ", _before->c_str(), 1);
        else unsetenv("TZ");
        tzset();
    }
    MachineTimeZone(const MachineTimeZone&) = delete;

private:
    std::optional<std::string> _before;
};
