/*
 * Checks that files are replaced whole, by way of a neighbour ending in ".new", and which paths
 * count as files.
 */
#include "platform/device/files.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"
#include "support/temporary_folder.hpp"

namespace platform {

TEST(Files, AreReplacedWhole) {
    const TemporaryFolder folder;
    const std::string path = folder / "new/folder/file";
    ReplaceFile(path, "a long text");
    ReplaceFile(path, "short");
    EXPECT_EQ(ReadFile(path), "short");
    EXPECT_FALSE(FileExists(path + ".new"));
}

TEST(Files, CanBelongToTheUserAlone) {
    const TemporaryFolder folder;
    const std::string path = folder / "file";
    // A leftover with ordinary permissions must not pass them on to the private file.
    ReplaceFile(path + ".new", "left by a kill");
    ReplacePrivateFile(path, "secret");
    EXPECT_EQ(ReadFile(path), "secret");
    EXPECT_EQ(std::filesystem::status(path).permissions(), std::filesystem::perms(0600));
}

TEST(Files, AreNoFoldersAndNoHalfPaths) {
    const TemporaryFolder folder;
    const std::string path = folder / "file";
    ReplaceFile(path, "");
    EXPECT_TRUE(FileExists(path));
    EXPECT_FALSE(FileExists(folder.Path()));
    // The explicit length keeps the zero byte in the string. The system would end the path there
    // and reach the existing file instead.
    const std::string behindZero = path + std::string("\0.txt", 5);
    EXPECT_FALSE(FileExists(behindZero));
    EXPECT_THROW(ReadFile(behindZero), FileError);
    EXPECT_THROW(ReplaceFile(behindZero, ""), FileError);
    EXPECT_TRUE(FileExists(path));
}

}  // namespace platform
