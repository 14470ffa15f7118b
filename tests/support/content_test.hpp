// A test with a content package: a built-in copy, and a server with newer versions that also is the state server.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "demo/http_server.hpp"
#include "startup/resource_package_utils.hpp"
#include "startup/server_state_checker.hpp"
#include "support/game_test.hpp"
#include "support/phone_dialogs.hpp"
#include "support/run_until.hpp"
#include "support/temporary_folder.hpp"
#include "tools/content/package_builder.hpp"

class ContentTest : public GameTest {
protected:
    using Utils = Dorrik::ResourcePackageUtils;

    ContentTest() {
        Device->ResourceFolder = Folder / "application";
        Device->DataFolder = Folder / "data";
        Dorrik::ServerStateChecker::URL = Server.Address() + "state";
        Utils::AssetCDN = Server.Address();
        Utils::PackageVersion = Utils::LocalPackageVersion = Utils::BuiltinPackageVersion = "";
        Server.Answer("/state", [this](std::string_view) { return State; });
    }
    ~ContentTest() override { platform::AssetPackages::Shutdown(); }

    // An asset for the main content, in a bundle of its own.
    static content::SourceBundle Asset(const std::string& key, std::string text, std::vector<std::string> tags = {}) {
        tags.push_back("mainAsset");
        return {key, {{key, "Assets/" + key + ".txt", std::move(text), std::move(tags)}}};
    }
    void BuildIn(const std::string& version, const std::vector<content::SourceBundle>& bundles) {
        content::WritePackage(Folder / "application/DefaultPackage", "DefaultPackage", version, bundles, SIGNING_KEY);
    }
    void Publish(const std::string& version, const std::vector<content::SourceBundle>& bundles) {
        content::WritePackage(Folder / "remote", "DefaultPackage", version, bundles, SIGNING_KEY);
    }

    TemporaryFolder Folder;
    std::string State = "{}";  // the state server's answer
    demo::HttpServer Server{Folder / "remote"};
    PhoneDialogs Dialogs;
};
