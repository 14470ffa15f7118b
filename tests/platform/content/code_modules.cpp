/*
 * Loads signed modules into the running test program and checks which are accepted, which are
 * refused and why. A module that runs calls NoteModule back in this program, which fills the
 * shared noted and stack for the tests to read. The program also supplies its own memfd_create, so
 * that one test can alter a module's bytes in the middle of a load.
 */
#include "platform/content/code_modules.hpp"

#include <gmock/gmock.h>
#include <sys/syscall.h>
#include <unistd.h>

#include "platform/device/files.hpp"
#include "tools/content/package_builder.hpp"

using namespace platform;
using testing::ElementsAre;

namespace {

std::vector<std::string> noted;
std::string stack;  // of the last call

std::string Signed(const std::string& content) { return content::Sign(content, SIGNING_KEY); }

// Only a ModuleError becomes text. Another exception escapes and fails the calling test.
std::string WhyRefused(const std::string& name, const std::string& bytes) {
    try {
        CodeModules::Load(name, bytes);
    } catch (const ModuleError& error) { return error.Message(); }
    return "loaded";
}

}  // namespace

// C linkage and default visibility keep the plain name exported, so that a module can find it in
// the program.
extern "C" __attribute__((visibility("default"))) void NoteModule(const char* name) {
    noted.push_back(name);
    stack = Exception().StackTrace();
}

TEST(CodeModules, SeeTheProgramAndEachOther) {
    const std::string first = Signed(ReadFile(FIRST_MODULE)), second = Signed(ReadFile(SECOND_MODULE));
    // Second needs FirstAnswer, so it is refused until First has been loaded. The order of the
    // calls below matters.
    EXPECT_THAT(WhyRefused("Second", second), testing::AllOf(testing::HasSubstr("Second"), testing::HasSubstr("FirstAnswer")));
    CodeModules::Load("First", first);
    CodeModules::Load("Second", second);
    EXPECT_THAT(noted, ElementsAre("first", "second, with the help of first"));
    EXPECT_THAT(stack, testing::HasSubstr("at memfd:Second"));
}

TEST(CodeModules, OnlyWithTheRightSignature) {
    const std::string module = ReadFile(FIRST_MODULE), rightlySigned = Signed(module);
    std::string changed = rightlySigned, shortened = rightlySigned;
    changed[100] ^= 1;
    shortened.erase(0, 1);
    // An earlier test may have left its entries here.
    noted.clear();
    // The last sample is one byte shorter than the 64 bytes of a signature.
    for (const std::string& bytes : {module, changed, shortened, std::string(), std::string(63, 'x')})
        EXPECT_THAT(WhyRefused("Logic", bytes), testing::HasSubstr("signature"));
    EXPECT_THAT(WhyRefused("Text", Signed("no module")), testing::HasSubstr("Text"));
    EXPECT_TRUE(noted.empty());
}

// The module lies in a file that someone changes after its first bytes were looked at.
static std::string* changing = nullptr;
extern "C" int memfd_create(const char* name, unsigned flags) noexcept {
    // This is the last byte before the 64 of the signature, so the content no longer matches it.
    if (changing) changing->at(changing->size() - 65) ^= 1;
    return static_cast<int>(syscall(SYS_memfd_create, name, flags));
}

TEST(CodeModules, WhatIsLoadedIsWhatWasChecked) {
    std::string module = Signed(ReadFile(FIRST_MODULE));
    changing = &module;
    EXPECT_THAT(WhyRefused("Changed", module), testing::HasSubstr("signature"));
    // The module is local to the test, and a later memfd_create would otherwise write through a
    // dangling pointer.
    changing = nullptr;
}

TEST(CodeModules, MetadataIsVerifiedAndRecorded) {
    EXPECT_EQ(CodeModules::RegisterMetadata("core", Signed("metadata")), 0);
    EXPECT_EQ(CodeModules::RegisterMetadata("core", Signed("more of it")), 0);
    // A wrong signature gives 1, rightly signed but empty content gives 2, and neither name is
    // recorded. The name registered twice is listed once.
    EXPECT_EQ(CodeModules::RegisterMetadata("forged", "metadata" + std::string(64, 'x')), 1);
    EXPECT_EQ(CodeModules::RegisterMetadata("empty", Signed("")), 2);
    EXPECT_THAT(CodeModules::Metadata(), ElementsAre("core"));
}
