/*
 * Collects requests to refresh a graphic and carries them out later. Changes go through Mark,
 * which asks Ui for a stage; Rebuild then does the work for that stage and leaves the results in
 * DrawnMesh, DrawnTexture and DrawnMaterial. Snapped and SnappedArea move points onto whole pixels
 * for canvases that want it.
 */
#include "platform/ui/graphic.hpp"

#include <cmath>
#include <utility>

#include "platform/basics/color_bytes.hpp"
#include "platform/ui/layout.hpp"

namespace platform {

void Graphic::SetColor(platform::Color color) {
    if (color == _color) return;
    _color = color;
    MarkVertices();
}

void Graphic::SetMaterial(std::shared_ptr<platform::Material> material) {
    if (material == _material) return;
    _material = std::move(material);
    MarkMaterial();
}

void Graphic::MarkAll() {
    MarkLayout();
    MarkVertices();
    MarkMaterial();
}

void Graphic::WhenResized() {
    // A resize that comes while layouts run asks for no further layout, only for new vertices.
    if (!LayoutsRun()) MarkLayout();
    MarkVertices();
}

// MarkLayout does nothing for an inactive graphic, so the layout is asked for directly.
void Graphic::WhenDisabled() { MarkForLayout(Owner()); }

void Graphic::MarkLayout() {
    if (!IsActive()) return;
    MarkForLayout(Owner());
    LayoutMarked();
}

void Graphic::Mark(RebuildStage stage, const Event<>& marked) {
    if (!IsActive()) return;
    Ui::Current().Ask(*this, stage);
    marked();
}

void Graphic::Rebuild(RebuildStage stage) {
    if (stage == RebuildStage::Vertices) RebuildVertices();
    else if (stage == RebuildStage::Material) RebuildMaterial();
}

void Graphic::RebuildVertices() {
    MeshBuilder mesh;
    const Vec2 size = Rectangle().Size();
    // Turned inside out, the graphic gets no quad, but the mesh still goes on to ShowMesh and
    // replaces the old one.
    if (size.x >= 0 && size.y >= 0) FillMesh(mesh);
    for (std::size_t i = 0; i < Owner().Components().size(); ++i)
        if (const auto component = Owner().Components()[i]; component->IsActive())
            if (auto* const effect = CastTo<MeshEffect>(component.get())) effect->ModifyMesh(mesh);
    DrawnTexture = MainTexture();
    ShowMesh(mesh);
}

void Graphic::RebuildMaterial() { DrawnMaterial = Material(); }

void Graphic::FillMesh(MeshBuilder& mesh) { mesh.AddQuad(Rectangle().Area(), {0, 0, 1, 1}, ToColor32(_color)); }

void Graphic::ShowMesh(const MeshBuilder& mesh) {
    if (!DrawnMesh) DrawnMesh = std::make_shared<Mesh>();
    mesh.Fill(*DrawnMesh);
}

Vec2 Graphic::Snapped(Vec2 point) const {
    const platform::Canvas* const canvas = Canvas();
    if (!canvas || !canvas->PixelPerfect) return point;
    const platform::Camera* const camera = canvas->Camera.Get();
    const Vec2 onScreen = Camera::ToScreen(camera, Rectangle().ToWorld({point.x, point.y, 0}));
    const Vec2 snapped = Rectangle().FromScreen({std::round(onScreen.x), std::round(onScreen.y)}, camera);
    // A popup grows from nothing: the part of a pixel by which something moves while it is small would be a long way afterwards.
    const Vec2 moved = (snapped - point) * canvas->ScaleFactor();
    // Rounding moves a point by at most 0.5; the rest leaves room for float errors. In a popup at
    // scale 0.1, 0.4 pixels on the screen count as 4 here with a ScaleFactor of 1, so the point
    // stays unsnapped.
    constexpr float most = 0.51f;  // of a pixel, on each axis
    return std::abs(moved.x) <= most && std::abs(moved.y) <= most ? snapped : point;
}

Rect Graphic::SnappedArea() const {
    const Rect area = Rectangle().Area();
    // Each corner is rounded for itself, so the width can change: 10.4 to 20.6 becomes 10 to 21.
    const Vec2 min = Snapped({area.x, area.y}), max = Snapped({area.x + area.width, area.y + area.height});
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}

}  // namespace platform
