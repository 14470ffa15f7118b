/*
 * Plays a client's updates with real files and a local server. Version v1 is built into the
 * application and v2 waits in the remote folder; tests request a version, prepare it, download
 * what is missing, activate it and load its assets. PackageTest sets up the folders and restarts
 * the program's part, DownloadTest adds the server and begins with v1 active, and KilledUpdateTest
 * repeats an update in child processes that die midway. The package registry and the device
 * settings are shared by the process, so each start shuts down the last one first.
 */
#include "platform/content/assets.hpp"

#include <signal.h>
#include <spawn.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <sstream>

#include "demo/http_server.hpp"
#include "platform/content/package_format.hpp"
#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/raw_server.hpp"
#include "support/temporary_folder.hpp"
#include "tools/content/package_builder.hpp"

using namespace platform;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
namespace fs = std::filesystem;

namespace {

const std::string package = "DefaultPackage";

// Both addresses lead to the same place, so it makes no difference to a test which of them is
// asked.
struct Addresses : RemoteAddresses {
    explicit Addresses(std::string base) : Base(std::move(base)) {}
    std::string GetRemoteMainURL(const std::string& name) override { return Base + name; }
    std::string GetRemoteFallbackURL(const std::string& name) override { return Base + name; }
    std::string Base;
};

struct Opener : BundleOpener {
    std::shared_ptr<Bundle> LoadBundle(const BundleFile& file) override { return Bundle::Open(file, 50); }
    Task<std::shared_ptr<Bundle>> LoadBundleAsync(const BundleFile& file) override {
        // The file is captured by copy, because the pool may run this after the caller's reference
        // has ended.
        return OnPool([file] { return Bundle::Open(file, 50); });
    }
};

// The order matters: Publish puts the filling into the second bundle, which has to be Large.
const std::vector<std::string> keys{"Words", "Large", "Same"};
// "Same" has the same text in every version, so its bundle need not be downloaded for an update.
std::string Text(const std::string& version, const std::string& key) { return key == "Same" ? key : key + " of " + version; }

// Three bundles of the main content, one of which never changes, and one of an extra.
void Publish(const std::string& folder, const std::string& version) {
    std::vector<content::SourceBundle> bundles;
    for (const std::string& key : keys)
        bundles.push_back({key, {{key, "Assets/Texts/" + key + ".txt", Text(version, key), {"mainAsset", "text"}}}});
    // The filling is made of the version's last character, so it differs between versions. Its
    // 100000 bytes leave room for tests that break the transfer at 30000 and 60000 or damage byte
    // 70000.
    bundles[1].Assets.push_back({"Filling", "Assets/Filling", std::string(100000, version.back()), {}});
    // It lacks the "mainAsset" tag, so an ordinary download leaves it out.
    bundles.push_back({"Extra", {{"Extra", "Assets/Extra.txt", Text(version, "Extra"), {"extra"}}}});
    content::WritePackage(folder, package, version, bundles, SIGNING_KEY);
}

// Makes manifests that pass the signature check although their bundles can't be had, so that tests
// reach the steps after that check.
std::string Signed(const PackageManifest& manifest) { return content::Sign(WriteManifest(manifest), SIGNING_KEY); }

// A client's life on one device.
class PackageTest : public GameTest {
protected:
    // The device has to point into the temporary folder before a package is created, or tests
    // would work on the default folders.
    PackageTest() {
        Device->ResourceFolder = Folder / "application";
        Device->DataFolder = Folder / "data";
        Publish(Folder / "application/DefaultPackage", "v1");
        Publish(Remote, "v2");
    }
    // This body runs before the members are destroyed, so the packages are closed while their
    // folder still exists.
    ~PackageTest() override { AssetPackages::Shutdown(); }

    // As after a new start of the program.
    AssetPackage& Restart(const std::string& address) {
        // Shutting down first allows a second start within one test; what the new package knows of
        // the old one is to come from the device's files.
        AssetPackages::Shutdown();
        AssetPackages::Initialize();
        AssetPackage& created = AssetPackages::Create(package);
        const auto opener = std::make_shared<Opener>();
        const Outcome outcome =
            Finish(created.Initialize({{opener, true, true}, {{std::make_shared<Addresses>(address), opener}}}));
        EXPECT_EQ(outcome.Error, "");
        return created;
    }
    // Fetches a version's manifest without making it active, and returns a downloader for the
    // bundles with these tags that the device lacks. A FileCount of 0 means that nothing is left
    // to fetch.
    std::shared_ptr<Downloader> Prepare(AssetPackage& from, const std::string& version,
                                        std::vector<std::string> tags = {"mainAsset"}) {
        const auto prepared = Finish(from.PreDownloadContent(version, 5));
        EXPECT_EQ(prepared.Error, "");
        return prepared.Content->CreateDownloader(std::move(tags), 2, 3);
    }
    static void ExpectVersion(AssetPackage& in, const std::string& version) {
        EXPECT_EQ(in.ActiveVersion(), version);
        // Each main asset is loaded, so a version with a missing or mixed-up bundle fails here
        // even if its name is right.
        for (const std::string& key : keys) EXPECT_EQ(in.Load(key)->Bytes, Text(version, key));
    }

    TemporaryFolder Folder;
    // Folder is declared above this member because members are initialized in that order.
    std::string Remote = Folder / "remote";
};

class DownloadTest : public PackageTest {
protected:
    // Activates v1 whatever an earlier start has installed, and needs no request to the server for
    // it.
    AssetPackage& Start() {
        AssetPackage& started = Restart(Server.Address());
        EXPECT_TRUE(Finish(started.ActivateManifest("v1", 5)).Succeeded);
        return started;
    }
    demo::HttpServer Server{Remote};
};

}  // namespace

TEST_F(PackageTest, TheBuiltInCopyServesWithoutANetwork) {
    AssetPackages::Initialize();
    AssetPackage& built = AssetPackages::Create(package);
    EXPECT_EQ(AssetPackages::Find(package), &built);
    EXPECT_EQ(AssetPackages::Find("Other"), nullptr);
    // The empty second list leaves the package without a remote side.
    EXPECT_TRUE(Finish(built.Initialize({{std::make_shared<Opener>()}, {}})).Succeeded);
    EXPECT_EQ(Finish(built.ReadBuiltInVersion()), "v1");
    // Before a manifest is active, no location is known.
    EXPECT_FALSE(built.IsLocationValid("Words"));
    EXPECT_TRUE(Finish(built.ActivateManifest("v1", 5)).Succeeded);
    // The failed activation must leave v1 in place, which ExpectVersion confirms below.
    EXPECT_FALSE(Finish(built.ActivateManifest("v2", 5)).Succeeded);
    // Without a remote side the built-in version is the answer.
    EXPECT_EQ(Finish(built.RequestVersion(true, 5)).Version, "v1");
    EXPECT_FALSE(Finish(built.PreDownloadContent("v2", 5)).Succeeded);
    EXPECT_EQ(Prepare(built, "v1")->FileCount, 0);
    ExpectVersion(built, "v1");

    EXPECT_TRUE(built.IsLocationValid("Words"));
    std::vector<std::string> tagged;
    for (const AssetEntry& entry : built.EntriesWithTag("text")) tagged.push_back(entry.Key + " " + entry.Path);
    EXPECT_THAT(tagged,
                ElementsAre("Words Assets/Texts/Words.txt", "Large Assets/Texts/Large.txt", "Same Assets/Texts/Same.txt"));
    EXPECT_EQ(Finish(built.LoadAsync("Words"))->Name, "Words");
    EXPECT_THROW(built.Load("None"), FileError);
    EXPECT_THROW(Finish(built.LoadAsync("None")), FileError);
}

TEST_F(DownloadTest, BringsANewerVersion) {
    AssetPackage& updated = Start();
    // The line break at the end of the file must not become part of the version.
    ReplaceFile(Remote + "/DefaultPackage.version", "v2\n", false);
    const VersionOutcome newest = Finish(updated.RequestVersion(true, 5));
    EXPECT_EQ(newest.Version, "v2");
    // A single entry also proves that starting with v1 asked the server for nothing.
    EXPECT_THAT(Server.Requests(), ElementsAre(HasSubstr("GET /DefaultPackage.version?")));
    EXPECT_FALSE(Finish(updated.IsInstalled("v2")));

    const auto downloader = Prepare(updated, "v2");
    // Preparing alone must not switch the version in use.
    EXPECT_EQ(updated.ActiveVersion(), "v1");
    EXPECT_EQ(downloader->FileCount, 2);  // one is the same as in the built-in copy
    std::int64_t shown = 0;
    downloader->Progress = [&](std::int64_t done, std::int64_t total) {
        // Each report must be higher than the last, and the final one equals the total.
        EXPECT_GT(done, shown);
        EXPECT_EQ(total, downloader->TotalBytes);
        shown = done;
    };
    EXPECT_TRUE(Finish(downloader->Download()).Succeeded);
    EXPECT_EQ(shown, downloader->TotalBytes);
    EXPECT_GT(shown, 100000);

    // Held across the switch and the unloading, to show that an asset in use keeps its old bytes.
    const auto old = updated.Load("Words");
    EXPECT_TRUE(Finish(updated.ActivateManifest("v2", 5)).Succeeded);
    ExpectVersion(updated, "v2");
    Finish(updated.UnloadAllAssets());
    EXPECT_EQ(old->Bytes, "Words of v1");
    EXPECT_EQ(Finish(updated.LoadAsync("Large"))->Bytes, "Large of v2");
    // Its tag wasn't downloaded, and loading throws instead of fetching it.
    EXPECT_THROW(updated.Load("Extra"), FileError);

    // The next start needs no server.
    Server.Refuse();
    // The server now refuses, so the manifest and the bundles have to come from the device. Asking
    // for the extra as well still counts its one missing file.
    AssetPackage& later = Restart(Server.Address());
    EXPECT_TRUE(Finish(later.ActivateManifest("v2", 5)).Succeeded);
    ExpectVersion(later, "v2");
    EXPECT_EQ(Prepare(later, "v2")->FileCount, 0);
    EXPECT_EQ(Prepare(later, "v2", {"mainAsset", "extra"})->FileCount, 1);
}

TEST_F(DownloadTest, AMissingOrUnusableVersionChangesNothing) {
    AssetPackage& updated = Start();
    // A version becomes part of file names, so one that leads out of the folder is turned down,
    // and the error quotes it.
    ReplaceFile(Remote + "/DefaultPackage.version", "../../v2", false);
    EXPECT_THAT(Finish(updated.RequestVersion(false, 5)).Error, HasSubstr("../../v2"));
    fs::remove(Remote + "/DefaultPackage.version");
    EXPECT_THAT(Finish(updated.RequestVersion(false, 5)).Error, HasSubstr("HTTP/1.1 404"));
    // The copy is rightly signed but says v2 inside, so it must not pass as v3. There is no v4,
    // and the last two aren't usable names.
    fs::copy_file(Remote + "/DefaultPackage_v2.manifest", Remote + "/DefaultPackage_v3.manifest");
    for (const char* version : {"v3", "v4", "../v2", ""}) {
        EXPECT_NE(Finish(updated.PreDownloadContent(version, 5)).Error, "") << version;
        EXPECT_FALSE(Finish(updated.ActivateManifest(version, 5)).Succeeded) << version;
    }
    ExpectVersion(updated, "v1");
}

TEST_F(DownloadTest, OnlyRightlySignedManifestsCount) {
    const std::string served = Remote + "/DefaultPackage_v2.manifest", right = ReadFile(served);
    std::string changed = right;
    changed[changed.size() / 2] ^= 1;
    // The signature is the last 64 bytes of the file.
    const std::string unsignedOne = right.substr(0, right.size() - 64);
    const Sha256Digest digest = Sha256(unsignedOne);
    // A correct digest in the signature's place must not be enough, since it can be made without
    // the key.
    const std::string withDigest = unsignedOne + std::string(digest.begin(), digest.end());

    const std::string cached = Device->DataFolder + "/packages/DefaultPackage/manifests/v2";
    for (const std::string& wrong : {changed, unsignedOne, withDigest, std::string()}) {
        AssetPackage& updated = Start();
        ReplaceFile(served, wrong, false);
        EXPECT_THAT(Finish(updated.PreDownloadContent("v2", 5)).Error, HasSubstr("signature"));
        // Puts the same bytes straight into the cache, because a manifest has to be checked when
        // it is read from there as well as after a download.
        ReplaceFile(cached, wrong, false);
        EXPECT_FALSE(Finish(Start().IsInstalled("v2")));
        TakeLines();
    }
    // This one has a right signature, but it belongs to v1 and lies under the name of v2.
    ReplaceFile(cached, ReadFile(Folder / "application/DefaultPackage/DefaultPackage_v1.manifest"), false);
    EXPECT_FALSE(Finish(Start().IsInstalled("v2")));
}

TEST_F(DownloadTest, AManifestIsFetchedAnewUntilItsVersionIsActive) {
    AssetPackage& updated = Start();
    const std::string served = Remote + "/DefaultPackage_v2.manifest", right = ReadFile(served);
    // The signature is right, but the server has no such bundle, so the download fails. The next
    // Prepare must fetch the corrected manifest instead of using this one again.
    ReplaceFile(served, Signed({"v2", {{"Lost.bundle", 1, {}, 0}}, {{"Lost", "Assets/Lost", 0, {"mainAsset"}}}}), false);
    EXPECT_FALSE(Finish(Prepare(updated, "v2")->Download()).Succeeded);
    ReplaceFile(served, right, false);
    EXPECT_TRUE(Finish(Prepare(updated, "v2")->Download()).Succeeded);
    // A complete download isn't enough to count as installed; activating it is what does that.
    EXPECT_FALSE(Finish(updated.IsInstalled("v2")));
    EXPECT_TRUE(Finish(updated.ActivateManifest("v2", 5)).Succeeded);
    EXPECT_TRUE(Finish(updated.IsInstalled("v2")));
    ExpectVersion(updated, "v2");

    // v2 goes although it is active, the path is without effect, and v1 stays because it is built
    // in.
    updated.Forget("v2");
    updated.Forget("../v2");
    updated.Forget("v1");
    EXPECT_FALSE(Finish(updated.IsInstalled("v2")));
    EXPECT_TRUE(Finish(updated.IsInstalled("v1")));
}

TEST_F(DownloadTest, ALongVersionIsNotRepeated) {
    AssetPackage& updated = Start();
    for (const std::size_t length : {900, 100000}) {
        ReplaceFile(Remote + "/DefaultPackage.version", std::string(length, '?'), false);
        // The error must stay under 200 characters, however long the unusable version is.
        const std::string error = Finish(updated.RequestVersion(false, 5)).Error;
        EXPECT_TRUE(!error.empty() && error.size() < 200) << error;
    }
}

TEST_F(DownloadTest, WhatHasNoRoomIsNotBegun) {
    AssetPackage& updated = Start();
    // 1 << 60 is 1152921504606846976 bytes. The room is checked before the transfer, so the error
    // names this size and the server sees no request for the bundle.
    ReplaceFile(Remote + "/DefaultPackage_v9.manifest",
                Signed({"v9", {{"Huge.bundle", 1ll << 60, {}, 0}}, {{"Huge", "Assets/Huge", 0, {"mainAsset"}}}}), false);
    const auto downloader = Prepare(updated, "v9");
    EXPECT_EQ(downloader->TotalBytes, 1ll << 60);
    EXPECT_THAT(Finish(downloader->Download()).Error, HasSubstr("1152921504606846976 bytes"));
    EXPECT_THAT(Server.Requests(), Not(Contains(HasSubstr("Huge"))));
}

TEST_F(DownloadTest, ABrokenTransferGoesOnWhereItStopped) {
    AssetPackage& updated = Start();
    // The connection breaks twice after 30000 bytes, so the requests ask for the start, then from
    // 30000, then from 60000.
    Server.Misbehave("Large", {.BreakAfter = 30000, .Times = 2});
    const auto downloader = Prepare(updated, "v2");
    EXPECT_TRUE(Finish(downloader->Download()).Succeeded);
    std::vector<std::string> ranges;
    for (const std::string& request : Server.Requests())
        if (request.find("Large") != request.npos) ranges.push_back(request.substr(request.find(".bundle") + 7));
    EXPECT_THAT(ranges, ElementsAre("", " bytes=30000-", " bytes=60000-"));
    EXPECT_TRUE(Finish(updated.ActivateManifest("v2", 5)).Succeeded);
    ExpectVersion(updated, "v2");
}

// Such as one behind a proxy that mixes up what follows a first answer.
TEST_F(DownloadTest, AServerMayServeOnlyOneRequestAConnection) {
    RawServer server([&](const std::string& request) {
        // A file comes only in answer to a request that asks to close the connection; others get
        // an answer that can't pass for the bundle.
        if (request.find("Connection: close") == request.npos) return RawServer::Ok("confused");
        // The path begins after the four characters of "GET " and ends at the next blank; its
        // leading slash joins it to the folder.
        return RawServer::Ok(ReadFile(Remote + request.substr(4, request.find(' ', 4) - 4)));
    });
    AssetPackage& updated = Restart("http://" + server.Address() + "/");
    const Outcome downloaded = Finish(Prepare(updated, "v2")->Download());
    EXPECT_TRUE(downloaded.Succeeded) << downloaded.Error;
}

TEST_F(DownloadTest, OnlyWhatIsRightCounts) {
    AssetPackage& updated = Start();
    std::string large;
    // The file is looked up by the beginning of its name, as the rest of it isn't known here.
    for (const auto& file : fs::directory_iterator(Remote))
        if (file.path().filename().string().starts_with("Large")) large = file.path();
    const std::string right = ReadFile(large);

    // Serves these bytes as the large bundle and expects the download to fail for this reason,
    // with the file's name passed to the Error callback.
    const auto fails = [&](const std::string& served, const std::string& why) {
        ReplaceFile(large, served, false);
        const auto downloader = Prepare(updated, "v2");
        std::string failed;
        downloader->Error = [&](const std::string& name, const std::string&) { failed = name; };
        const Outcome outcome = Finish(downloader->Download());
        EXPECT_FALSE(outcome.Succeeded);
        EXPECT_THAT(outcome.Error, HasSubstr(why));
        EXPECT_EQ(failed, fs::path(large).filename());
    };
    std::string damaged = right;
    // One flipped bit leaves the length as it was, so only a check of the content can notice it.
    damaged[70000] ^= 1;
    fails(damaged, "damaged");
    fails(right + "more", "longer");
    // With only 1000 bytes served, the client asks for a rest that isn't there, which HTTP answers
    // with 416.
    fails(right.substr(0, 1000), "416");

    // What the last try left behind doesn't spoil the next.
    ReplaceFile(large, right, false);
    EXPECT_TRUE(Finish(Prepare(updated, "v2")->Download()).Succeeded);
    EXPECT_TRUE(Finish(updated.ActivateManifest("v2", 5)).Succeeded);
    ExpectVersion(updated, "v2");
}

TEST_F(DownloadTest, ADamagedFileIsDownloadedAgain) {
    AssetPackage& updated = Start();
    EXPECT_TRUE(Finish(Prepare(updated, "v2")->Download()).Succeeded);
    for (const auto& file : fs::directory_iterator(Device->DataFolder + "/packages/DefaultPackage/bundles")) {
        std::string bytes = ReadFile(file.path());
        // The size stays right, so activating still succeeds below and the damage shows only when
        // a bundle is loaded.
        bytes[bytes.size() / 2] ^= 1;
        ReplaceFile(file.path(), bytes, false);
    }
    AssetPackage& later = Restart(Server.Address());
    EXPECT_TRUE(Finish(later.ActivateManifest("v2", 5)).Succeeded);
    EXPECT_THROW(later.Load("Words"), FileError);
    EXPECT_THROW(Finish(later.LoadAsync("Large")), FileError);

    AssetPackage& healed = Start();
    // After the failed loads v2 no longer counts as installed, so preparing it finds files to
    // download again.
    EXPECT_FALSE(Finish(healed.IsInstalled("v2")));
    EXPECT_TRUE(Finish(Prepare(healed, "v2")->Download()).Succeeded);
    EXPECT_TRUE(Finish(healed.ActivateManifest("v2", 5)).Succeeded);
    ExpectVersion(healed, "v2");
}

TEST_F(DownloadTest, InstallingAnotherApplicationClearsTheCache) {
    AssetPackage& updated = Start();
    EXPECT_TRUE(Finish(Prepare(updated, "v2")->Download()).Succeeded);
    EXPECT_TRUE(Finish(updated.ActivateManifest("v2", 5)).Succeeded);
    EXPECT_TRUE(Finish(Restart(Server.Address()).IsInstalled("v2")));
    // The restart before this kept v2, so it is the changed application version that clears the
    // cache. v1 comes with the application and remains.
    Device->ApplicationVersion = "2.0.0";
    AssetPackage& later = Restart(Server.Address());
    EXPECT_FALSE(Finish(later.IsInstalled("v2")));
    EXPECT_TRUE(Finish(later.IsInstalled("v1")));
    EXPECT_EQ(Prepare(later, "v2")->FileCount, 2);
}

// The program is killed before each change that it makes to a file, one run for each, while it updates to the newest version.
// Every time, what the next start finds must work without a server.
namespace {

// Atomic, because files may be changed from more than one thread.
std::atomic<int> changesToLive = 0;  // 0 lives on

// Counts down and kills the process before the change with that number is made. SIGKILL can't be
// caught, so no clean-up runs, as in a real crash. The system call is made directly, because
// calling the C library's function of that name would end up here again.
long Change(auto... call) {
    if (changesToLive > 0 && --changesToLive == 0) kill(getpid(), SIGKILL);
    return syscall(call...);
}

}  // namespace

// These three definitions stand in for the C library's, so with the counter at 0 they must act
// just like them. syscall sets errno and returns -1 on failure, as callers expect.
extern "C" int rename(const char* from, const char* to) noexcept { return static_cast<int>(Change(SYS_rename, from, to)); }
extern "C" int unlinkat(int folder, const char* name, int flags) noexcept {
    return static_cast<int>(Change(SYS_unlinkat, folder, name, flags));
}
extern "C" ssize_t pwrite(int file, const void* bytes, std::size_t size, off_t place) {
    return Change(SYS_pwrite64, file, bytes, size, place);
}

class KilledUpdateTest : public DownloadTest {
protected:
    // The rest of the client's part in it: the installed version is remembered when it is active.
    std::string Installed() const { return JoinPath(Device->DataFolder, "installed"); }
    // Starts the remembered version, or v1 if none is remembered or its files are no longer
    // complete.
    AssetPackage& StartInstalled(const std::string& address) {
        AssetPackage& started = Restart(address);
        std::string version = FileExists(Installed()) ? ReadFile(Installed()) : "v1";
        if (!Finish(started.IsInstalled(version))) version = "v1";
        EXPECT_TRUE(Finish(started.ActivateManifest(version, 5)).Succeeded);
        return started;
    }
    void Update(const std::string& address, const std::string& version) {
        AssetPackage& updated = StartInstalled(address);
        EXPECT_TRUE(Finish(Prepare(updated, version)->Download()).Succeeded);
        EXPECT_TRUE(Finish(updated.ActivateManifest(version, 5)).Succeeded);
        // Written last, so a program that dies earlier still finds the old version's name at its
        // next start.
        ReplaceFile(Installed(), version);
    }
    // The status of a program that updates in the folder and dies at that change.
    static int RunAndKill(const std::string& folder, const std::string& address, const std::string& application, int change) {
        // The child is this same test program, told to run only the disabled test below.
        const std::string program = fs::read_symlink("/proc/self/exe");
        std::vector<std::string> words{program, "--gtest_also_run_disabled_tests",
                                       "--gtest_filter=KilledUpdateTest.DISABLED_TheKilledProgram"};
        // This is the child's whole environment. The fields are split at blanks there, so none of
        // them may contain one.
        std::vector<std::string> settings{"UPDATE=" + folder + " " + address + " " + application + " " + std::to_string(change)};
        // posix_spawn wants arrays that end in a null pointer. They point into the strings, which
        // must stay alive and unchanged until the call returns.
        const auto pointers = [](std::vector<std::string>& texts) {
            std::vector<char*> list;
            for (std::string& text : texts) list.push_back(text.data());
            list.push_back(nullptr);
            return list;
        };
        posix_spawn_file_actions_t quiet;
        posix_spawn_file_actions_init(&quiet);
        posix_spawn_file_actions_addopen(&quiet, 1, "/dev/null", 1, 0);
        pid_t process = 0;
        EXPECT_EQ(posix_spawn(&process, program.c_str(), &quiet, nullptr, pointers(words).data(), pointers(settings).data()), 0);
        posix_spawn_file_actions_destroy(&quiet);
        int status = 0;
        waitpid(process, &status, 0);
        return status;
    }
};

TEST_F(KilledUpdateTest, DISABLED_TheKilledProgram) {
    const char* settings = std::getenv("UPDATE");
    // Without the variable there is nothing to update, so running the disabled tests by hand does
    // no harm.
    if (!settings) GTEST_SKIP() << "The next test starts this one.";
    std::istringstream words(settings);
    std::string address;
    int change = 0;
    words >> Device->DataFolder >> address >> Device->ApplicationVersion >> change;
    // Set only now, so that the files written by the fixture's set-up aren't counted.
    changesToLive = change;
    Update(address, "v3");
    // The fixture deletes its files afterwards, and that must not set off the kill. An update with
    // fewer changes than the number thus ends normally.
    changesToLive = 0;
}

TEST_F(KilledUpdateTest, LeavesAVersionThatStarts) {
    Update(Server.Address(), "v2");
    Publish(Remote, "v3");
    const std::string before = Device->DataFolder;
    // Another application clears the cache first, and falls back to its built-in copy.
    for (const auto& [application, fallback] : {std::pair("1.0.0", "v2"), std::pair("2.0.0", "v1")}) {
        int change = 1;
        // The number rises until a child outlives its update. Stopping at the first failure keeps
        // a broken child from making this loop endless.
        for (bool finished = false; !finished && !HasFailure(); ++change) {
            SCOPED_TRACE("application " + std::string(application) + ", killed at change " + std::to_string(change));
            TemporaryFolder trial;
            // Each trial begins with a copy of the same installed v2, so no run inherits what a
            // killed one left behind.
            fs::copy(before, trial.Path(), fs::copy_options::recursive);
            const int status = RunAndKill(trial.Path(), Server.Address(), application, change);
            finished = WIFEXITED(status);
            // A child that ends by itself must also have passed its checks, which an exit status
            // of 0 tells.
            EXPECT_EQ(status, finished ? 0 : SIGKILL);
            Device->DataFolder = trial.Path();
            Device->ApplicationVersion = application;
            // Stands for a start without a server, so everything has to come from the device.
            AssetPackage& next = StartInstalled("http://127.0.0.1:1/");
            // Even a kill at the last change must leave the fallback, because that change is the
            // one that puts v3 into the installed file.
            ExpectVersion(next, finished ? "v3" : fallback);
        }
        // change ends one past the run that finished, so more than 8 means that at least seven
        // runs were killed. Fewer would suggest that changes no longer pass through the counted
        // functions.
        EXPECT_GT(change, 8);
    }
}
