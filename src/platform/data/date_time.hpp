// A date and time of day as servers write it in JSON: ISO 8601, "2024-05-01T12:30:45.25+08:00".
#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

class JsonWriter;
class Value;

struct DateTime {
    // As the text shows them, whatever zone that is in.
    std::chrono::local_time<std::chrono::milliseconds> Local = std::chrono::local_days(std::chrono::year(1) / 1 / 1);
    // East of UTC when positive; none where the text doesn't say.
    std::optional<std::chrono::minutes> Offset{};

    // The time, its seconds and what follows them may be missing. None for any other text and for days that no calendar has.
    static std::optional<DateTime> Parse(std::string_view text);
    std::string ToString() const;
    bool operator==(const DateTime&) const = default;
};

void WriteJsonForm(JsonWriter& json, const DateTime& value);
void ReadJsonForm(const Value& json, DateTime& value);

}  // namespace platform
