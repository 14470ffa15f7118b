// Numbers by a format, as holes of texts name it: "{0:F2}", "{0:#,##0.0万}". Text forms of other values don't change.
#pragma once

#include <string>
#include <string_view>

namespace platform {

class Value;

// Either a letter with digits behind it (D, F, G, N, P or X), or a pattern:
//
//     0        a digit that always shows
//     #        a digit that is left out where it would be a zero at either end
//     ,        between digits: groups of three; behind the last whole one: in thousands
//     %        in hundredths
//     'a' \a   the letter itself, as for all letters that mean nothing here
//     ;        between the forms for positive numbers, negative ones (which then bring their own sign) and zero
//
// A half goes away from zero, as people round the number that they read: 2.675 is 2.68. Anything else is a FormatError.
std::string FormatNumber(const Value& number, std::string_view format);

// At most so many significant digits, "1E-05" and "1E+07" beyond the plain range.
std::string GeneralNumber(double number, int digits);

}  // namespace platform
