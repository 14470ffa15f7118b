// What the renderer draws with: meshes, materials, and the settings that hold for the whole scene.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "platform/basics/geometry.hpp"
#include "platform/basics/object.hpp"
#include "platform/rendering/texture.hpp"

namespace platform {

class Mesh : public LoadedAsset {
public:
    std::string Name;
    std::vector<Vec3> Vertices;
    // One for each vertex, or none at all.
    std::vector<Vec2> TextureCoordinates;
    std::vector<Vec3> Normals;
    std::vector<Vec4> Tangents;
    std::vector<Color32> Colors;
    // Further texture coordinates, for whatever the shader makes of them.
    std::array<std::vector<Vec4>, 3> MoreCoordinates;
    std::vector<std::int32_t> Triangles;  // three vertices each, clockwise as seen from the front
    ::platform::Bounds Bounds;

    // Adds the other mesh as it looks from that place. A channel that one of the two lacks is zero there.
    // The bounds grow by what is added.
    void Append(const Mesh& other, const Affine& place);

    // Both from the vertices and triangles as they now are. A vertex that several triangles share leans to the larger ones.
    void RecalculateNormals();
    void RecalculateBounds();
};

// Switches that choose between the variants of a shader, by name.
class ShaderKeywords {
public:
    void Set(std::string_view keyword, bool on);
    bool IsOn(std::string_view keyword) const { return _on.contains(keyword); }

private:
    std::set<std::string, std::less<>> _on;
};

// The number by which shaders know a property. It holds until the process ends, and any thread may ask.
std::int32_t ShaderPropertyId(std::string_view name);

class Material : public LoadedAsset {
public:
    using Property = std::variant<float, std::int32_t, Vec4, Color, Matrix4, std::shared_ptr<Texture>>;

    std::string Name;
    std::string Shader;  // its name in the content
    ShaderKeywords Keywords;
    std::int32_t RenderQueue = -1;  // what has a lower number is drawn first; -1 is that of the shader

    void Set(std::int32_t propertyId, Property value) { _properties.insert_or_assign(propertyId, std::move(value)); }
    void Set(std::string_view property, Property value) { Set(ShaderPropertyId(property), std::move(value)); }
    // Null where it was never set, or to another kind of value.
    template <class T>
    const T* Find(std::int32_t propertyId) const {
        const auto found = _properties.find(propertyId);
        return found == _properties.end() ? nullptr : std::get_if<T>(&found->second);
    }
    template <class T>
    const T* Find(std::string_view property) const {
        return Find<T>(ShaderPropertyId(property));
    }

    // Draws the user interface: vertex colour times texture.
    static const std::shared_ptr<Material>& ForUi();

private:
    std::map<std::int32_t, Property> _properties;
};

// How the frame is put together. Pipelines differ in what can be set; this is the base of their settings.
class PipelineSettings : public Object {};

class StandardPipelineSettings : public PipelineSettings {
public:
    float ShadowDistance = 50;
};

// Belongs to the main thread.
struct RenderSettings {
    ShaderKeywords Keywords;  // for all materials
    float FogDensity = 0.01f;
    std::shared_ptr<PipelineSettings> Pipeline = std::make_shared<StandardPipelineSettings>();

    static RenderSettings& Current();
};

}  // namespace platform
