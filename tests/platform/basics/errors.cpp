/*
 * Checks that a stack trace names an exported function but gives a static one as module and
 * offset; the appended dots keep both calls from becoming tail calls without frames.
 */
#include "platform/basics/errors.hpp"

#include <gmock/gmock.h>

using namespace platform;

__attribute__((noinline)) static std::string StackOfHiddenFunction() { return Exception().StackTrace() + "."; }
__attribute__((noinline, visibility("default"))) std::string StackOfNamedFunction() { return StackOfHiddenFunction() + "."; }

TEST(Errors, StacksNameFunctionsOrTheirPlace) {
    EXPECT_THAT(StackOfNamedFunction(),
                testing::ContainsRegex("^   at platform_tests\\+0x[0-9a-f]+\n   at StackOfNamedFunction"));
}
