// A picture that can be flipped, mirrored or drawn as a frame, and that the pointer hits where it should.
//
// Mirrored, only one half or quarter of what is seen is stored: the sprite fills the left half, the upper half or the upper left
// quarter, and its reflection the rest. It is flipped first.
#pragma once

#include "platform/scene/polygon_collider.hpp"
#include "platform/ui/hits.hpp"
#include "platform/ui/image.hpp"
#include "widgets/pictures/plain_widgets.hpp"

namespace Dorrik::CustomUI {

class AdvancedImage : public platform::Image, public platform::HitFilter {
public:
    // What is hit, in place of the rectangle: the collider's shape, or the triangles of the sprite.
    platform::Handle<platform::PolygonCollider> hitArea;
    bool useSpriteHitArea = false;
    // That area is larger by this, around a point in fractions of the rectangle. To reach beyond the rectangle the image must be
    // so from the start.
    platform::Vec2 hitScale{1, 1};
    platform::Vec2 hitPivot{0.5f, 0.5f};

    bool EnabledPopulateMesh() const { return m_EnabledPopulateMesh; }
    void SetEnabledPopulateMesh(bool value) { Set(m_EnabledPopulateMesh, value); }
    // How wide the sides are that are drawn where the center isn't filled, in fractions: left, bottom, right, top.
    platform::Vec4 FillBorders() const { return m_FillBorders; }
    void SetFillBorders(platform::Vec4 value);
    bool HorizontalMirror() const { return m_HorizontalMirror; }
    void SetHorizontalMirror(bool value) { Set(m_HorizontalMirror, value); }
    bool HorizontalFlip() const { return m_HorizontalFlip; }
    void SetHorizontalFlip(bool value) { Set(m_HorizontalFlip, value); }
    bool VerticalMirror() const { return m_VerticalMirror; }
    void SetVerticalMirror(bool value) { Set(m_VerticalMirror, value); }
    bool VerticalFlip() const { return m_VerticalFlip; }
    void SetVerticalFlip(bool value) { Set(m_VerticalFlip, value); }

    // While it isn't, the image keeps its place in the layout.
    bool Visible() const { return m_Visible; }
    void SetVisible(bool value);

    void SetTakesHits(bool takes) override;
    void SetNativeSize() override;
    bool AcceptsHit(platform::Vec2 screenPoint, const platform::Camera* camera) const override;
    // Its edges are part of it. A triangle without an area contains nothing.
    static bool PointinTriangle(platform::Vec2 a, platform::Vec2 b, platform::Vec2 c, platform::Vec2 p);

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    static void Members(auto& self, auto&& v) {
        Image::Members(self, v);
        v("_expandGraphic", self._expandGraphic), v("hitArea", self.hitArea);
        v("hitScale", self.hitScale), v("hitPivot", self.hitPivot);
        v("m_EnabledPopulateMesh", self.m_EnabledPopulateMesh), v("m_FillBorders", self.m_FillBorders);
        v("m_HorizontalMirror", self.m_HorizontalMirror), v("m_HorizontalFlip", self.m_HorizontalFlip);
        v("m_VerticalMirror", self.m_VerticalMirror), v("m_VerticalFlip", self.m_VerticalFlip);
        v("m_Visible", self.m_Visible), v("useSpriteHitArea", self.useSpriteHitArea);
    }

protected:
    void FillMesh(platform::MeshBuilder& mesh) override;
    virtual void UpdateVisible();

private:
    void Set(bool& member, bool value) {
        if (member == value) return;
        member = value;
        MarkVertices();
    }
    void GenerateSimpleSprite(platform::MeshBuilder& mesh, platform::Rect area) const;
    void GenerateSlicedSprite(platform::MeshBuilder& mesh) const;
    void CreatExpandHitArea();
    void UpdateHitArea();
    bool IsRaycastSprite(platform::Vec2 point) const;

    platform::Handle<EmptyGraphic> _expandGraphic;  // a child that takes hits beside the rectangle
    bool m_EnabledPopulateMesh = true;
    platform::Vec4 m_FillBorders;
    bool m_HorizontalMirror = false, m_HorizontalFlip = false;
    bool m_VerticalMirror = false, m_VerticalFlip = false;
    bool m_Visible = true;
};

}  // namespace Dorrik::CustomUI
