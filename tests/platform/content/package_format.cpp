/*
 * Fixes the byte layout of bundles and checks that damaged bundles and manifests are refused with
 * a FormatError. Each test starts from a good sample, then cuts it short or changes one thing.
 */
#include "platform/content/package_format.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace platform;
using testing::Pair;
using testing::UnorderedElementsAre;

TEST(PackageFormat, BundleBytes) {
    // The numbers are little-endian. After the count, each 16-byte entry gives a path length and a
    // content length, then come all paths and after them all contents.
    const std::string bytes = Bytes(
                                  "0200000000000000"                    // two assets
                                  "01000000 00000000 0200000000000000"  // path of 1, content of 2
                                  "02000000 00000000 0000000000000000") +
                              "a"
                              "bc"
                              "xy";
    EXPECT_EQ(WriteBundle({{"a", "xy"}, {"bc", ""}}), bytes);
    EXPECT_THAT(ReadBundle(bytes), UnorderedElementsAre(Pair("a", "xy"), Pair("bc", "")));
    for (std::size_t size = 0; size < bytes.size(); ++size) EXPECT_THROW(ReadBundle(bytes.substr(0, size)), FormatError) << size;
    // This claims 2^61 - 1 assets. At 16 bytes an entry, the size of the table would not fit in 64
    // bits.
    EXPECT_THROW(ReadBundle(Bytes("FFFFFFFFFFFFFF1F")), FormatError);
    EXPECT_EQ(BundleCrc("123456789"), 0xCBF43926u);
}

TEST(PackageFormat, ManifestsAreCheckedBeforeTheyCount) {
    const PackageManifest good{
        "2024-05-01-600", {{"base.bundle", 9, Sha256("x"), 7}}, {{"Key", "Assets/Key.txt", 0, {"mainAsset"}}}};
    const std::string file = WriteManifest(good);
    const PackageManifest read = ReadManifest(file);
    EXPECT_EQ(read.Version, "2024-05-01-600");
    EXPECT_EQ(read.Bundles[0].Digest, good.Bundles[0].Digest);
    EXPECT_EQ(read.Assets[0].Tags, good.Assets[0].Tags);

    for (std::size_t size = 0; size < file.size(); ++size) EXPECT_THROW(ReadManifest(file.substr(0, size)), FormatError) << size;
    // Each change is made to a fresh copy and written out, so it is the reading that must refuse
    // it.
    const auto refused = [&](auto change) {
        PackageManifest manifest = good;
        change(manifest);
        EXPECT_THROW(ReadManifest(WriteManifest(manifest)), FormatError);
    };
    // There is one bundle, so index 1 is just past the end.
    refused([](auto& manifest) { manifest.Assets[0].Bundle = 1; });
    refused([](auto& manifest) { manifest.Bundles[0].Size = -1; });
    // Each size fits alone, but four times 2^62 is 2^64, which wraps to zero in 64 bits.
    refused([](auto& manifest) { manifest.Bundles.assign(4, {"base.bundle", 1ll << 62, {}, 0}); });
    refused([](auto& manifest) { manifest.Version = "../1"; });
    for (const char* name : {"", "..", "../a", "a/b", "/a", "http:a", "a\\b", "a b", "a\n"})
        refused([&](auto& manifest) { manifest.Bundles[0].Name = name; });
}
