// What is seen in the user interface. A graphic is brought up to date once a frame, when everything has moved, and only in the
// respects in which it was marked since: the size it wants in layouts, its vertices, its material.
#pragma once

#include <memory>

#include "platform/basics/delegate.hpp"
#include "platform/rendering/mesh_builder.hpp"
#include "platform/ui/canvas.hpp"
#include "platform/ui/ui.hpp"

namespace platform {

class Graphic : public Component, public Rebuildable, public CanvasDrawing {
public:
    using Needs = UiRectangle;

    // Whether the pointer can hit it.
    bool TakesHits() const { return _takesHits; }
    virtual void SetTakesHits(bool takes) { _takesHits = takes; }

    platform::Color Color() const { return _color; }
    virtual void SetColor(platform::Color color);
    // Without one of its own, that of the user interface.
    const std::shared_ptr<platform::Material>& Material() const { return _material ? _material : Material::ForUi(); }
    virtual void SetMaterial(std::shared_ptr<platform::Material> material);
    // Never null. It is taken together with the vertices, whose texture coordinates lie in it.
    virtual std::shared_ptr<platform::Texture> MainTexture() const { return Texture::White(); }

    UiRectangle& Rectangle() const { return static_cast<UiRectangle&>(Owner().Transform()); }
    // The nearest one above, or null.
    platform::Canvas* Canvas() const { return Owner().GetHereOrAbove<platform::Canvas>(); }
    // On a canvas that wants it, the nearest point that is a whole pixel of the screen; else the point itself.
    Vec2 Snapped(Vec2 point) const;
    Rect SnappedArea() const;

    // The requests. Without effect while the graphic is not active: it is marked whole when that changes.
    virtual void MarkLayout();
    virtual void MarkVertices() { Mark(RebuildStage::Vertices, VerticesMarked); }
    virtual void MarkMaterial() { Mark(RebuildStage::Material, MaterialMarked); }
    void MarkAll();
    // Raised with every request.
    Event<> LayoutMarked, VerticesMarked, MaterialMarked;

    void WhenEnabled() override { MarkAll(); }
    void WhenResized() override;
    void WhenDisabled() override;  // a graphic that overrides this calls it too

    static void Members(auto& self, auto&& v) {
        v("Color", self._color), v("Material", self._material), v("TakesHits", self._takesHits);
    }

protected:
    // Makes the mesh anew, lets the mesh effects of the object change it, and shows it.
    virtual void RebuildVertices();
    virtual void RebuildMaterial();

    // The mesh is empty, and its origin is the rectangle's pivot. Not asked while the rectangle is turned inside out.
    virtual void FillMesh(MeshBuilder& mesh);
    // The last step: hands the mesh to the canvas.
    virtual void ShowMesh(const MeshBuilder& mesh);

    // What a mark asks for. The layouts that count on the graphic come first, and what they mark is drawn in the same frame.
    void Rebuild(RebuildStage stage) override;

private:
    void Mark(RebuildStage stage, const Event<>& marked);

    platform::Color _color = platform::Color::White();
    std::shared_ptr<platform::Material> _material;
    bool _takesHits = true;
};

// Changes the mesh of the graphic on its object before it is shown. Several do so in the order of the components.
class MeshEffect : public Component {
public:
    virtual void ModifyMesh(MeshBuilder& mesh) = 0;

    // Null when there is none.
    platform::Graphic* Graphic() const { return Owner().Get<platform::Graphic>(); }

    void WhenEnabled() override { MarkGraphic(); }
    void WhenDisabled() override { MarkGraphic(); }

protected:
    void MarkGraphic() const {
        if (platform::Graphic* const graphic = Graphic()) graphic->MarkVertices();
    }
};

}  // namespace platform
