/*
 * Throws the out-of-range error for a number that its enumeration doesn't define.
 */
#include "config/enums/enum_extensions.hpp"

#include "platform/basics/value.hpp"

namespace Dorrik {

void ThrowUndefinedValue(const platform::EnumTable& table, std::int64_t value) {
    throw platform::ArgumentOutOfRangeError("states", platform::EnumValue{&table, value});
}

}  // namespace Dorrik
