// What the renderer draws with: meshes, materials, and the settings that hold for the whole scene.
#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/basics/geometry.hpp"
#include "platform/basics/object.hpp"

namespace platform {

class Mesh : public Object {
public:
    std::string Name;
    std::vector<Vec3> Vertices;
    std::vector<Vec2> TextureCoordinates;  // one for each vertex
    std::vector<Vec3> Normals;             // one for each vertex
    std::vector<std::int32_t> Triangles;   // three vertices each, clockwise as seen from the front
    ::platform::Bounds Bounds;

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

class Material : public Object {
public:
    std::string Name;
    ShaderKeywords Keywords;
};

// The number by which shaders know a property. It holds until the process ends, and any thread may ask.
std::int32_t ShaderPropertyId(std::string_view name);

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
