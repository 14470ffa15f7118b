/*
 * Joins and measures meshes, and holds what all drawing shares: the numbers of shader properties,
 * the material of the user interface and the render settings. These three are made at first use.
 * Append and RecalculateBounds both take their box from Widened.
 */
#include "platform/rendering/rendering.hpp"

#include <algorithm>
#include <mutex>
#include <span>
#include <unordered_map>

namespace platform {

namespace {

Bounds Widened(Vec3 min, Vec3 max, std::span<const Vec3> points) {
    for (const Vec3& v : points) {
        min = {std::min(min.x, v.x), std::min(min.y, v.y), std::min(min.z, v.z)};
        max = {std::max(max.x, v.x), std::max(max.y, v.y), std::max(max.z, v.z)};
    }
    return {(min + max) * 0.5f, max - min};
}

}  // namespace

void Mesh::Append(const Mesh& other, const Affine& place) {
    const std::size_t before = Vertices.size(), after = before + other.Vertices.size();
    const auto append = [&](auto& channel, const auto& added) {
        // A channel that both lack stays empty. Otherwise the first resize fills the gap before
        // the added part with zeros, and the last one the gap after it: 4 vertices without colours
        // and 3 with them make 4 zeros and then the 3.
        if (channel.empty() && added.empty()) return;
        channel.resize(before);
        channel.insert(channel.end(), added.begin(), added.end());
        channel.resize(after);
    };
    append(Vertices, other.Vertices);
    append(TextureCoordinates, other.TextureCoordinates);
    append(Normals, other.Normals);
    append(Tangents, other.Tangents);
    append(Colors, other.Colors);
    for (std::size_t i = 0; i < MoreCoordinates.size(); ++i) append(MoreCoordinates[i], other.MoreCoordinates[i]);
    for (std::size_t i = before; i < after; ++i) {
        Vertices[i] = place.Point(Vertices[i]);
        if (!Normals.empty()) Normals[i] = place.Direction(Normals[i]);
        if (Tangents.empty()) continue;
        Vec4& tangent = Tangents[i];
        const Vec3 turned = place.Direction({tangent.x, tangent.y, tangent.z});
        tangent = {turned.x, turned.y, turned.z, tangent.w};
    }
    // The added triangles count from their own first vertex: with 4 vertices before them, 2
    // becomes 6.
    for (const std::int32_t vertex : other.Triangles) Triangles.push_back(vertex + static_cast<std::int32_t>(before));
    // An empty mesh has no box worth growing: its default one would pull the origin in.
    if (before == 0) RecalculateBounds();
    else Bounds = Widened(Bounds.Min(), Bounds.Max(), std::span(Vertices).subspan(before));
}

void Mesh::RecalculateNormals() {
    Normals.assign(Vertices.size(), {});
    for (std::size_t i = 0; i + 2 < Triangles.size(); i += 3) {
        const auto a = std::size_t(Triangles[i]), b = std::size_t(Triangles[i + 1]), c = std::size_t(Triangles[i + 2]);
        // The length of the cross product is twice the triangle's area, which gives larger
        // triangles more weight. An index outside the vertices makes at() throw.
        const Vec3 face = Cross(Vertices.at(b) - Vertices.at(a), Vertices.at(c) - Vertices.at(a));
        for (const std::size_t vertex : {a, b, c}) Normals[vertex] = Normals[vertex] + face;
    }
    // A vertex without triangles keeps a zero normal, as dividing by its length would give no
    // number.
    for (Vec3& normal : Normals)
        if (const float length = Length(normal); length > 0) normal = normal * (1 / length);
}

void Mesh::RecalculateBounds() {
    Bounds = {};
    if (!Vertices.empty()) Bounds = Widened(Vertices.front(), Vertices.front(), Vertices);
}

void ShaderKeywords::Set(std::string_view keyword, bool on) {
    if (on) _on.emplace(keyword);
    else if (const auto found = _on.find(keyword); found != _on.end()) _on.erase(found);
}

std::int32_t ShaderPropertyId(std::string_view name) {
    static std::mutex lock;
    static std::unordered_map<std::string, std::int32_t> ids;
    const std::lock_guard guard(lock);
    // The size is read before the insertion, so numbers start at 1, and a known name keeps the one
    // it has.
    return ids.try_emplace(std::string(name), static_cast<std::int32_t>(ids.size() + 1)).first->second;
}

const std::shared_ptr<Material>& Material::ForUi() {
    static const auto material = [] {
        const auto made = std::make_shared<Material>();
        made->Name = made->Shader = "UI/Default";
        return made;
    }();
    return material;
}

RenderSettings& RenderSettings::Current() {
    static RenderSettings settings;
    return settings;
}

}  // namespace platform
