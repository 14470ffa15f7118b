// Bytes as people write them: Bytes("02 0700 FF").
#pragma once

#include <string>
#include <string_view>

inline std::string Bytes(std::string_view digits) {
    // Or-ing 32 makes a capital letter small: 'F' becomes 'f', which gives 5 + 10 = 15.
    const auto value = [](char c) { return c <= '9' ? c - '0' : (c | 32) - 'a' + 10; };
    std::string bytes;
    // The first digit of a pair while it waits for its second; -1 when none waits.
    int high = -1;
    for (const char c : digits) {
        if (c == ' ') continue;
        if (high < 0) high = value(c);
        else bytes += static_cast<char>(high << 4 | value(c)), high = -1;
    }
    return bytes;
}
