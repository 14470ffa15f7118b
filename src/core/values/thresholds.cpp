/*
 * Reads ranges from text, draws random values from them and tests angles against a pair of
 * directions. Both text constructors split at the separator, turn each half into a number and
 * finish with Validate, so "5,1" ends as the range from 1 to 1.
 */
#include "core/values/thresholds.hpp"

#include <algorithm>
#include <cmath>

#include "platform/basics/errors.hpp"
#include "platform/basics/random.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

Threshold::Threshold(std::string_view str, std::string_view separator) {
    if (str.empty()) throw platform::IndexOutOfRangeError("The text of a range is empty.");
    if (str.front() == '(' && str.back() == ')') {
        // In a text of nothing but parentheses the search gives npos, which min cuts to the
        // length, as remove_prefix must not go past the end.
        str.remove_prefix(std::min(str.find_first_not_of("()"), str.size()));
        str = str.substr(0, str.find_last_not_of("()") + 1);
    }
    const auto at = str.find(separator);
    if (at == str.npos || str.find(separator, at + separator.size()) != str.npos) return;
    Min = static_cast<float>(platform::ParseNumber(str.substr(0, at)).value_or(0));
    Max = static_cast<float>(platform::ParseNumber(str.substr(at + separator.size())).value_or(0));
    Validate();
}

float Threshold::Random() const { return platform::Random::Between(Min, Max); }
std::string Threshold::ToString(std::string_view format) const { return platform::Format(format, {Min, Max}); }

template <class Integer>
IntegerThreshold<Integer>::IntegerThreshold(std::string_view s, std::string_view separator) {
    const auto at = s.find(separator);
    if (at == s.npos) throw platform::IndexOutOfRangeError("The text of a range has no separator.");
    this->Min = platform::ParseInteger<Integer>(s.substr(0, at)).value_or(0);
    this->Max = platform::ParseInteger<Integer>(s.substr(at + separator.size())).value_or(0);
    this->Validate();
}

template <class Integer>
std::string IntegerThreshold<Integer>::ToString(std::string_view format) const {
    return platform::Format(format, {this->Min, this->Max});
}

// The template's bodies stand in this source file, so other files link against these two
// instantiations.
template struct IntegerThreshold<std::int32_t>;
template struct IntegerThreshold<std::int64_t>;

std::int32_t IntThreshold::Random() const { return platform::Random::Between(Min, Max); }

namespace {

// From one direction to the other the shorter way, over -180 up to 180.
float DeltaAngle(float from, float to) {
    const float turn = to - from;
    // From 350 to 10 the turn is -340, floor gives -1 and delta is 20. From 10 to 350 it is 340,
    // returned as -20.
    const float delta = std::clamp(turn - std::floor(turn / 360) * 360, 0.0f, 360.0f);
    return delta > 180 ? delta - 360 : delta;
}

}  // namespace

bool AngleThreshold::InRange(float angle) const {
    // Distances need no special case at 360: for 350 and 20 the span is 30, so 5 is inside (15 and
    // 15) and 340 outside (10 and 40).
    const float span = std::abs(DeltaAngle(Angle1, Angle2));
    return std::abs(DeltaAngle(Angle1, angle)) <= span && std::abs(DeltaAngle(Angle2, angle)) <= span;
}

}  // namespace Dorrik
