/*
 * Turns an enumeration's undefined number into an exception about the argument "states".
 */
#include "config/enums/extensions.hpp"

#include "platform/value.hpp"

namespace Dorrik {

void ThrowUndefinedValue(const platform::EnumTable& table, std::int64_t value) {
    throw platform::ArgumentOutOfRangeError("states", platform::EnumValue{&table, value});
}

}  // namespace Dorrik
