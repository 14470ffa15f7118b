// What templates name by the path of its file: pictures, fonts, materials, meshes, compute programs, and the game's own kinds.
#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/basics/object.hpp"
#include "platform/data/json.hpp"

namespace platform {

class LoadedAsset : public Object {
public:
    std::string AssetPath;  // empty for what the program made itself
};

// Where the files of named assets come from; none for a path that isn't there. At first, and with null,
// these are the resources of the installed application.
using AssetFiles = std::function<std::optional<std::string>(const std::string& path)>;
void UseAssetFiles(AssetFiles files);

class Texture;
class Sprite;
class Material;
class Mesh;
class Font;
class ComputeProgram;

// Every holder of the same path shares one object. What is missing or damaged is null, with a warning.
//   Texture   a PNG file
//   Sprite    a PNG file, all of it, or its members as JSON: {"Texture": "Icons.png", "Area": {"x": 0, "y": 0, "width": 64,
//             "height": 64}, "Border": {"Left": 8, "Bottom": 8, "Right": 8, "Top": 8}}
//   Material  JSON: {"Shader": "UI/Text", "Keywords": ["SOFT"], "Numbers": {"_Width": 2}, "Colors": {"_Tint": "#FF8800"},
//             "Textures": {"_SpriteTex": "Icons.png"}}
//   Mesh      JSON: {"Vertices": [{"x": 0, "y": 0, "z": 0}, ...], "TextureCoordinates": [{"x": 0, "y": 0}, ...],
//             "Triangles": [0, 1, 2, ...]}
//   Font      whatever FreeType reads
//   ComputeProgram  JSON: {"Kernels": ["Main"]}, in the order of the program's own
//   a class of the game that derives from LoadedAsset: its listed members as JSON
template <class T>
std::shared_ptr<T> LoadAsset(const std::string& path);

namespace detail {
using AssetReader = std::shared_ptr<LoadedAsset> (*)(std::string file, const std::string& path);
std::shared_ptr<LoadedAsset> LoadAsset(std::string_view type, const std::string& path, AssetReader read);
}  // namespace detail

// By their names: where this is asked, they may be no more than declared.
template <class T>
inline constexpr bool IsPlatformAsset = std::is_same_v<T, Texture> || std::is_same_v<T, Sprite> || std::is_same_v<T, Material> ||
                                        std::is_same_v<T, Mesh> || std::is_same_v<T, Font> || std::is_same_v<T, ComputeProgram>;
template <class T>
concept IsLoadedAsset = IsPlatformAsset<T> || std::derived_from<T, LoadedAsset>;

template <class T>
    requires(!IsPlatformAsset<T>)
std::shared_ptr<T> LoadAsset(const std::string& path) {
    const auto read = [](std::string file, const std::string&) -> std::shared_ptr<LoadedAsset> {
        const auto asset = std::make_shared<T>();
        FillFromJson(file, *asset);
        return asset;
    };
    return std::static_pointer_cast<T>(detail::LoadAsset(TypeName<T>(), path, read));
}

template <class T>
    requires IsLoadedAsset<T>
void ReadJsonForm(const Value& json, std::shared_ptr<T>& asset) { asset = json.IsNone() ? nullptr : LoadAsset<T>(json.ToText()); }

// What the program made itself has no path and is written as none.
template <class T>
    requires IsLoadedAsset<T>
void WriteJsonForm(JsonWriter& json, const std::shared_ptr<T>& asset) {
    if (asset && !asset->AssetPath.empty()) json.Text(asset->AssetPath);
    else json.Null();
}

}  // namespace platform
