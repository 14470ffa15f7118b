/*
 * Loads assets by type and path and shares each one as long as somebody holds it. LoadAsset hands
 * a reader for its type to detail::LoadAsset, which looks for a living object, else fetches the
 * file and lets the reader build one. Readers may load further assets on the way, as a material
 * does with its textures. A reader reports damage by throwing or by returning null, and both end
 * in a warning and a null result.
 */
#include "platform/rendering/loaded_asset.hpp"

#include <algorithm>
#include <cstdint>
#include <map>
#include <unordered_map>
#include <utility>
#include <vector>

#include "platform/basics/console.hpp"
#include "platform/basics/html_color.hpp"
#include "platform/device/resources.hpp"
#include "platform/rendering/font.hpp"
#include "platform/rendering/passes.hpp"
#include "platform/rendering/rendering.hpp"

namespace platform {

namespace {

// Replaced by UseAssetFiles, and never empty, since null is turned into LoadResource there.
AssetFiles files = LoadResource;

// Weak, so that the table keeps no asset alive. An entry whose asset is gone stays and is filled
// again by the next load.
std::unordered_map<std::string, std::weak_ptr<LoadedAsset>>& Loaded() {
    static std::unordered_map<std::string, std::weak_ptr<LoadedAsset>> loaded;
    return loaded;
}

// Whoever holds the asset of that path.
std::weak_ptr<LoadedAsset>& Known(std::string_view type, const std::string& path) {
    // A picture may be wanted as a texture and as a sprite.
    return Loaded()[std::string(type) + " " + path];
}

// The textures are given by path and loaded while the JSON is read; the colours stay text until
// Read parses them.
struct MaterialFile {
    std::string Shader;
    std::vector<std::string> Keywords;
    std::map<std::string, float> Numbers;
    std::map<std::string, std::string> Colors;
    std::map<std::string, std::shared_ptr<Texture>> Textures;
    static void Members(auto& self, auto&& v) {
        v("Shader", self.Shader), v("Keywords", self.Keywords), v("Numbers", self.Numbers);
        v("Colors", self.Colors), v("Textures", self.Textures);
    }
};

struct MeshFile {
    std::vector<Vec3> Vertices;
    std::vector<Vec2> TextureCoordinates;
    std::vector<std::int32_t> Triangles;
    static void Members(auto& self, auto&& v) {
        v("Vertices", self.Vertices), v("TextureCoordinates", self.TextureCoordinates), v("Triangles", self.Triangles);
    }
};

struct ComputeProgramFile {
    std::vector<std::string> Kernels;
    static void Members(auto& self, auto&& v) { v("Kernels", self.Kernels); }
};

// The first parameter of each Read only selects the overload by type. It is null and never used.
std::shared_ptr<Texture> Read(Texture*, std::string file, const std::string& path) { return Texture::FromPng(file, path); }

std::shared_ptr<Sprite> Read(Sprite*, std::string file, const std::string& path) {
    // A file that is no PNG gives no texture and is read as JSON below.
    if (auto texture = Texture::FromPng(file, path)) {
        std::weak_ptr<LoadedAsset>& known = Known(TypeName<Texture>(), path);
        // When the texture of this path is already in use, the sprite takes that one and the new
        // copy is dropped. Otherwise the new one is entered here, so that a later load as a
        // texture finds it.
        if (const auto shared = known.lock()) texture = std::static_pointer_cast<Texture>(shared);
        // detail::LoadAsset sets the path of the sprite only, and without its own the texture
        // would be written as none.
        texture->AssetPath = path;
        known = texture;
        return Sprite::Of(std::move(texture));
    }
    const auto sprite = std::make_shared<Sprite>();
    FillFromJson(file, *sprite);
    // Put this way round, it refuses NaN as well.
    if (!(sprite->PixelsPerUnit > 0)) throw FormatError("PixelsPerUnit must be above 0.");
    return sprite;
}

std::shared_ptr<Material> Read(Material*, std::string file, const std::string& path) {
    const auto read = FromJson<MaterialFile>(file);
    const auto material = std::make_shared<Material>();
    material->Name = path;
    material->Shader = read.Shader;
    // Listed keywords are switched on; the others stay as a new material has them.
    for (const std::string& keyword : read.Keywords) material->Keywords.Set(keyword, true);
    for (const auto& [property, number] : read.Numbers) material->Set(property, number);
    for (const auto& [property, texture] : read.Textures) material->Set(property, texture);
    for (const auto& [property, text] : read.Colors) {
        const auto color = ParseHtmlColor(text);
        if (!color) throw FormatError(text + " is no colour.");
        material->Set(property, *color);
    }
    return material;
}

std::shared_ptr<Mesh> Read(Mesh*, std::string file, const std::string& path) {
    auto read = FromJson<MeshFile>(file);
    // Signed and wide, so that it compares with the indices without conversion.
    const auto count = static_cast<std::int64_t>(read.Vertices.size());
    if (!read.TextureCoordinates.empty() && read.TextureCoordinates.size() != read.Vertices.size())
        throw FormatError("There is one texture coordinate for each vertex, or none at all.");
    // With 4 vertices the indices 0 to 3 will do. This has to be known before the normals are
    // calculated, which follows the indices into the vertices.
    if (read.Triangles.size() % 3 != 0 || std::ranges::any_of(read.Triangles, [&](auto i) { return i < 0 || i >= count; }))
        throw FormatError("A triangle has three of the vertices.");
    const auto mesh = std::make_shared<Mesh>();
    mesh->Name = path;
    mesh->Vertices = std::move(read.Vertices);
    mesh->TextureCoordinates = std::move(read.TextureCoordinates);
    mesh->Triangles = std::move(read.Triangles);
    mesh->RecalculateNormals();
    mesh->RecalculateBounds();
    return mesh;
}

// Bytes that hold no font give null, which is reported with the general reason.
std::shared_ptr<Font> Read(Font*, std::string file, const std::string&) { return OpenFont(std::move(file)); }

std::shared_ptr<ComputeProgram> Read(ComputeProgram*, std::string file, const std::string& path) {
    const auto program = std::make_shared<ComputeProgram>();
    program->Name = path;
    program->Kernels = FromJson<ComputeProgramFile>(file).Kernels;
    return program;
}

}  // namespace

void UseAssetFiles(AssetFiles source) {
    files = source ? std::move(source) : LoadResource;
    // Assets in use live on with their holders, but the next load of the same path reads from the
    // new source and gives another object.
    Loaded().clear();
}

std::shared_ptr<LoadedAsset> detail::LoadAsset(std::string_view type, const std::string& path, AssetReader read) {
    // The reader may add entries to the table while this reference is held. That is allowed, as an
    // unordered_map keeps its elements in place when it grows.
    std::weak_ptr<LoadedAsset>& known = Known(type, path);
    if (auto asset = known.lock()) return asset;
    std::shared_ptr<LoadedAsset> asset;
    std::string reason = "it can't be read";
    try {
        if (auto file = files(path)) asset = read(std::move(*file), path);
        else reason = "it isn't there";
    } catch (const Exception& error) { reason = error.Message(); }
    // Nothing is remembered of a failure, so each further load tries again and warns again.
    if (!asset) {
        Console::Warning("No " + std::string(type) + " from " + path + ": " + reason);
        return nullptr;
    }
    // Set before anyone gets the asset, as WriteJsonForm writes this path.
    asset->AssetPath = path;
    known = asset;
    return asset;
}

template <class T>
std::shared_ptr<T> LoadAsset(const std::string& path) {
    const auto read = [](std::string file, const std::string& path) -> std::shared_ptr<LoadedAsset> {
        return Read(static_cast<T*>(nullptr), std::move(file), path);
    };
    // The type's name is part of the key, so what is found under it was made by the reader for T.
    return std::static_pointer_cast<T>(detail::LoadAsset(TypeName<T>(), path, read));
}

// The header only declares the template for these types, so each needs its line here, or its
// callers don't link.
template std::shared_ptr<Texture> LoadAsset(const std::string&);
template std::shared_ptr<Sprite> LoadAsset(const std::string&);
template std::shared_ptr<Material> LoadAsset(const std::string&);
template std::shared_ptr<Mesh> LoadAsset(const std::string&);
template std::shared_ptr<Font> LoadAsset(const std::string&);
template std::shared_ptr<ComputeProgram> LoadAsset(const std::string&);

}  // namespace platform
