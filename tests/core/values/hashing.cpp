/*
 * Compares the hash helpers with known digests and pins down the letter case each one writes. A
 * missing file or a folder yields an empty string, while a stream that breaks throws.
 */
#include "core/values/hashing.hpp"

#include <gmock/gmock.h>

#include <sstream>
#include <vector>

#include "platform/basics/errors.hpp"
#include "platform/device/files.hpp"
#include "support/temporary_folder.hpp"

namespace Dorrik {

using HashMethod = FileHashUtils::HashMethod;

TEST(HashUtils, EachTextHasItsForm) {
    EXPECT_EQ(HashUtils::Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    // The middle 16 of the 32 digits: eight are cut from each end of the full digest.
    EXPECT_EQ(HashUtils::Md516L("abc"), "3cd24fb0d6963f7d");
    EXPECT_EQ(HashUtils::Sha1("abc"), "A9993E364706816ABA3E25717850C26C9CD0D89D");
    EXPECT_EQ(HashUtils::Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(HashUtils::Md5(std::vector<std::uint8_t>{'a', 'b', 'c'}), HashUtils::Md5("abc"));
}

TEST(FileHashUtils, HashesWholeFiles) {
    const TemporaryFolder folder;
    platform::ReplaceFile(folder / "abc", "abc");
    EXPECT_EQ(FileHashUtils::MD5File(folder / "abc"), "900150983CD24FB0D6963F7D28E17F72");
    EXPECT_EQ(FileHashUtils::SHA1File(folder / "abc"), "A9993E364706816ABA3E25717850C26C9CD0D89D");
    EXPECT_EQ(FileHashUtils::MD5File(folder / "missing"), "");
    EXPECT_EQ(FileHashUtils::MD5File(folder.Path()), "");
    // 2 names no hash method. HashFile throws for it, whereas HashData, below, returns no value.
    EXPECT_THROW(FileHashUtils::HashFile(folder / "abc", HashMethod(2)), platform::ArgumentError);

    // The published digest of a million times "a", which needs more than one read.
    platform::ReplaceFile(folder / "long", std::string(1'000'000, 'a'));
    EXPECT_EQ(FileHashUtils::SHA1File(folder / "long"), "34AA973CD4C4DAA4F61EEB2BDBAD27316534016F");
}

TEST(FileHashUtils, ABrokenStreamIsAnError) {
    std::istringstream stream("abc");
    EXPECT_EQ(FileHashUtils::HashData(stream, HashMethod(2)), std::nullopt);
    // The bad bit simulates a failing read, which must not pass for the end of the data and give a
    // digest.
    stream.setstate(std::ios::badbit);
    EXPECT_THROW(FileHashUtils::HashData(stream, HashMethod::MD5), platform::FileError);
}

}  // namespace Dorrik
