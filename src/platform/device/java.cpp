/*
 * Holds the process's Java bridge, empty until Use sets one; until then Current throws rather than
 * dereference null.
 */
#include "platform/device/java.hpp"

#include "platform/basics/errors.hpp"

namespace platform {

namespace {

std::shared_ptr<Java>& InUse() {
    static std::shared_ptr<Java> java;
    return java;
}

}  // namespace

Java& Java::Current() {
    if (!InUse()) throw JavaError("This device has no Java.");
    return *InUse();
}

void Java::Use(std::shared_ptr<Java> java) { InUse() = std::move(java); }

}  // namespace platform
