#include "startup/resource_package_utils.hpp"

#include "platform/device/preferences.hpp"
#include "support/game_test.hpp"

using namespace testing;
using platform::FormatError;
using platform::Preferences;

namespace Dorrik {

using PackageUtils = ResourcePackageUtils;

class ResourcePackageUtilsTest : public GameTest {};

TEST(ContentVersion, IsComparedAsPointInTime) {
    struct Case {
        const char *A, *B;
        int Order;
    };
    for (const auto& [a, b, order] : {Case{"2024-05-01-600", "2024-05-01-90", 1},
                                      {"2024-05-01-90", "2024-05-01-600", -1},
                                      {"2024-05-01-60", "2024-05-01-060", -1},
                                      {"2024-05-01-1500", "2024-05-02-59", 1},
                                      {"beta", "beta", 0}})
        EXPECT_EQ(PackageUtils::CompareVersion(a, b), order) << a << " " << b;
    for (const char* wrong : {"beta", "", "2024-5-01-1", "2024-05-01-", "2024-05-01", "2024-05-01-1x", "2024-13-01-1",
                              "2024-02-30-1", "2024-05-01-99999999999"})
        EXPECT_THROW(PackageUtils::CompareVersion(wrong, "2024-05-01-1"), FormatError) << wrong;
    try {
        PackageUtils::CompareVersion("beta", "2024-05-01-1");
    } catch (const FormatError& error) { EXPECT_EQ(error.Message(), "版本格式不正确 versionA:beta,versionB:2024-05-01-1"); }
    using namespace std::chrono;
    EXPECT_EQ(PackageUtils::ConvertPackageVersionToDate("2024-05-01-1500"), sys_days(May / 2 / 2024) + hours(1));
    EXPECT_EQ(PackageUtils::ConvertPackageVersionToDate("2024-5-1-0-rest"), sys_days(May / 1 / 2024));
    EXPECT_THROW(PackageUtils::ConvertPackageVersionToDate("2024-05-01"), FormatError);
}

TEST(ContentVersion, MayDemandARestart) {
    const RestartVersionData data{{"2024-05-02-0"}};
    EXPECT_TRUE(data.NeedRestart("2024-05-01-0", "2024-05-03-0"));
    EXPECT_FALSE(data.NeedRestart("2024-05-02-0", "2024-05-03-0"));
    EXPECT_TRUE(data.NeedRestart("2024-05-03-0", "2024-05-02-0"));
    EXPECT_FALSE(RestartVersionData().NeedRestart("beta", "beta"));
    EXPECT_THROW(data.NeedRestart("beta", "2024-05-03-0"), FormatError);
}

TEST_F(ResourcePackageUtilsTest, TheLaterVersionIsTheInstalledOne) {
    EXPECT_EQ(PackageUtils::GetLocalPackageVersion(""), "");
    EXPECT_FALSE(Preferences::Current().HasKey("LocalPackageVersion"));
    for (const auto& [builtIn, installed] :
         {std::pair{"2024-05-01-0", "2024-05-01-0"}, {"2024-04-01-0", "2024-05-01-0"}, {"2024-06-01-0", "2024-06-01-0"}}) {
        EXPECT_EQ(PackageUtils::GetLocalPackageVersion(builtIn), installed);
        EXPECT_EQ(Preferences::Current().GetString("LocalPackageVersion"), installed);
    }
    EXPECT_THROW(PackageUtils::GetLocalPackageVersion("beta"), FormatError);
}

TEST(ByteSize, IsShownShort) {
    for (const auto& [size, text] :
         {std::pair{0.0, "0B"}, {1024.0, "1024B"}, {1025.0, "1.00KB"}, {1048576.0, "1024.00KB"}, {1572864.0, "1.50MB"}})
        EXPECT_EQ(PackageUtils::GetHumanReadableByteSize(size), text);
}

TEST_F(ResourcePackageUtilsTest, RemembersExtraTags) {
    EXPECT_EQ(PackageUtils::GetExtraDownloadTags(), std::nullopt);
    PackageUtils::AddExtraDownloadTags({"a"});
    PackageUtils::AddExtraDownloadTags({"b", "a"});
    EXPECT_EQ(Preferences::Current().GetString("ExtraDownloadTags"), R"(["a","b"])");
    EXPECT_THAT(*PackageUtils::GetExtraDownloadTags(), ElementsAre("a", "b"));
    Preferences::Current().SetString("ExtraDownloadTags", "a, b");
    EXPECT_EQ(PackageUtils::GetExtraDownloadTags(), std::nullopt);
    EXPECT_EQ(TakeLines().size(), 1u);
}

TEST_F(ResourcePackageUtilsTest, SwitchesAreReadOnce) {
    const char* const key = "AssetPackage/Tools/HostPlayMode";
    Preferences::Current().SetInt(key, 2);
    EXPECT_TRUE(PackageUtils::HostPlayMode());
    Preferences::Current().SetInt(key, 0);
    EXPECT_TRUE(PackageUtils::HostPlayMode());
    PackageUtils::SetHostPlayMode(false);
    EXPECT_FALSE(PackageUtils::HostPlayMode());
    EXPECT_EQ(Preferences::Current().GetInt(key, 7), 0);
    EXPECT_TRUE(PackageUtils::SimulateBuildEveryTime());
}

TEST_F(ResourcePackageUtilsTest, ContentComesFromTheAddressInForce) {
    PackageUtils::AssetCDN = "http://content.example/files/";
    EXPECT_EQ(PackageUtils::RemoteServices->GetRemoteMainURL("a.bundle"), "http://content.example/files/a.bundle");
    PackageUtils::SetUseCustomCdnForAssetUpdate(true);
    EXPECT_EQ(PackageUtils::RemoteServices->GetRemoteFallbackURL("a.bundle"), "http://content.example/files/a.bundle");
    Preferences::Current().SetString("CustomCDN", "http://custom.example/files");
    EXPECT_EQ(PackageUtils::RemoteServices->GetRemoteMainURL("a.bundle"), "http://custom.example/a.bundle");
    EXPECT_EQ(PackageUtils::RemoteServices->GetRemoteFallbackURL("http://other.example/b"), "http://other.example/b");
    PackageUtils::SetUseCustomCdnForAssetUpdate(false);
    EXPECT_THROW(RemoteServices::CombineUriToString("no address", "a"), FormatError);
}

}  // namespace Dorrik
