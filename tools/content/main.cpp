// Builds one version of a content package from source files:
//
//     content RECIPE VERSION OUTPUT --key PRIVATE.PEM FOLDER...
//
// The key signs the version, and the assets that want a signature of their own. The recipe is JSON and says what lies in which
// bundle. Files are looked for in the folders, in their order:
//
//     { "Package": "DefaultPackage",
//       "Bundles": [ { "Name": "base", "Tags": ["mainAsset"], "Assets": [
//           { "File": "Languages/English.txt", "Tags": ["supportLanguage"] },
//           { "File": "logic.so", "Key": "GameLogic", "Sign": true } ] } ] }
//
// A bundle's tags count for all its assets. Without a key of its own an asset has its file's name without extension.
#include <cstdio>
#include <filesystem>

#include "platform/basics/errors.hpp"
#include "platform/data/json.hpp"
#include "platform/device/files.hpp"
#include "tools/content/package_builder.hpp"

namespace {

struct RecipeAsset {
    std::string File;
    std::string Key;
    std::vector<std::string> Tags;
    bool Sign{};
    static void Members(auto& self, auto&& v) {
        v("File", self.File), v("Key", self.Key), v("Tags", self.Tags), v("Sign", self.Sign);
    }
};
struct RecipeBundle {
    std::string Name;
    std::vector<std::string> Tags;
    std::vector<RecipeAsset> Assets;
    static void Members(auto& self, auto&& v) { v("Name", self.Name), v("Tags", self.Tags), v("Assets", self.Assets); }
};
struct Recipe {
    std::string Package = "DefaultPackage";
    std::vector<RecipeBundle> Bundles;
    static void Members(auto& self, auto&& v) { v("Package", self.Package), v("Bundles", self.Bundles); }
};

std::string Read(const std::string& file, const std::vector<std::string>& folders) {
    for (const std::string& folder : folders)
        if (const std::string path = platform::JoinPath(folder, file); platform::FileExists(path))
            return platform::ReadFile(path);
    throw platform::FileError("No folder has " + file + ".");
}

void Build(const std::vector<std::string>& arguments, const std::string& keyFile) {
    const auto recipe = platform::FromJson<Recipe>(platform::ReadFile(arguments[0]));
    const std::vector<std::string> folders(arguments.begin() + 3, arguments.end());
    std::vector<content::SourceBundle> bundles;
    for (const RecipeBundle& bundle : recipe.Bundles) {
        auto& assets = bundles.emplace_back(bundle.Name).Assets;
        for (const RecipeAsset& asset : bundle.Assets) {
            std::vector<std::string> tags = bundle.Tags;
            tags.insert(tags.end(), asset.Tags.begin(), asset.Tags.end());
            std::string bytes = Read(asset.File, folders);
            if (asset.Sign) bytes = content::Sign(bytes, keyFile);
            const std::string key = asset.Key.empty() ? std::filesystem::path(asset.File).stem().string() : asset.Key;
            assets.push_back({key, "Assets/" + asset.File, std::move(bytes), std::move(tags)});
        }
    }
    content::WritePackage(arguments[2], recipe.Package, arguments[1], bundles, keyFile);
}

}  // namespace

int main(int count, char** values) {
    std::vector<std::string> arguments;
    std::string keyFile;
    for (int i = 1; i < count; ++i) {
        if (std::string_view(values[i]) == "--key" && i + 1 < count) keyFile = values[++i];
        else arguments.push_back(values[i]);
    }
    if (arguments.size() < 4 || keyFile.empty()) {
        std::fputs("content RECIPE VERSION OUTPUT --key PRIVATE.PEM FOLDER...\n", stderr);
        return 2;
    }
    try {
        Build(arguments, keyFile);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
