/*
 * Checks that a file in the active default package hides the installed file of the same name,
 * while other names still fall back to the installed one. The test writes a package to a temporary
 * folder, reads once without it, then creates, initializes and activates it before reading again.
 */
#include "platform/content/package_files.hpp"

#include "platform/content/assets.hpp"
#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/temporary_folder.hpp"
#include "tools/content/package_builder.hpp"

using namespace platform;

using PackageFilesTest = GameTest;

namespace {

struct Opener : BundleOpener {
    std::shared_ptr<Bundle> LoadBundle(const BundleFile& file) override { return Bundle::Open(file, 50); }
    Task<std::shared_ptr<Bundle>> LoadBundleAsync(const BundleFile& file) override { co_return LoadBundle(file); }
};

}  // namespace

TEST_F(PackageFilesTest, ComeBeforeTheApplicationsOwn) {
    const TemporaryFolder folder;
    Device->ResourceFolder = folder.Path();
    Device->DataFolder = folder / "data";
    content::WritePackage(folder / "Main", "Main", "v1", {{"Icons", {{"Gold.json", "Assets/Gold.json", "packed", {}}}}},
                          SIGNING_KEY);
    // Gold.json exists both packed and installed, Iron.json only installed and Tin.json nowhere,
    // which covers the three outcomes below.
    for (const char* name : {"Gold.json", "Iron.json"}) ReplaceFile(folder / name, "installed");
    EXPECT_EQ(ReadPackageFile("Gold.json"), "installed");

    AssetPackages::Initialize();
    AssetPackage& package = AssetPackages::Create("Main");
    AssetPackages::SetDefault(package);
    // The manifest is activated only after initialization has finished, hence the assertion on
    // each step.
    ASSERT_TRUE(Finish(package.Initialize({{std::make_shared<Opener>()}, {}})).Succeeded);
    ASSERT_TRUE(Finish(package.ActivateManifest("v1", 5)).Succeeded);
    EXPECT_EQ(ReadPackageFile("Gold.json"), "packed");
    EXPECT_EQ(ReadPackageFile("Iron.json"), "installed");
    EXPECT_EQ(ReadPackageFile("Tin.json"), std::nullopt);
    AssetPackages::Shutdown();
}
