/*
 * Decides when the image is seen and which points of the pointer count as hits. Visibility and the
 * enabled state both end in UpdateHitArea, which switches an extra child graphic that catches hits
 * beyond the rectangle. AcceptsHit then undoes hitScale on the point and tests it against the
 * sprite, the collider or the plain rectangle.
 */
#include "widgets/pictures/advanced_image.hpp"

#include <fmt/format.h>

#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik::CustomUI {

using platform::Rect;
using platform::UiRectangle;
using platform::Vec2;

namespace {

float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

// Compares the squared distance with 1e-10, so a scale within about 0.00001 of one counts as
// unscaled.
bool IsOne(Vec2 scale) { return Dot(scale - Vec2{1, 1}, scale - Vec2{1, 1}) < 1e-10f; }

}  // namespace

void AdvancedImage::WhenCreated() {
    Image::WhenCreated();
    // The child is made only here, so a scale above one that is set later changes AcceptsHit but
    // adds no area outside the rectangle.
    if (TakesHits() && (hitScale.x > 1 || hitScale.y > 1)) CreatExpandHitArea();
}

void AdvancedImage::WhenEnabled() {
    Image::WhenEnabled();
    UpdateVisible();
}

void AdvancedImage::WhenDisabled() {
    Image::WhenDisabled();
    UpdateHitArea();
}

void AdvancedImage::SetVisible(bool value) {
    if (m_Visible == value) return;
    m_Visible = value;
    UpdateVisible();
    // Hiding needs no new mesh, as Hidden alone takes care of it.
    if (value) MarkVertices();
}

void AdvancedImage::SetTakesHits(bool takes) {
    Image::SetTakesHits(takes);
    if (_expandGraphic) _expandGraphic->SetTakesHits(takes);
}

void AdvancedImage::UpdateVisible() {
    Hidden = !m_Visible;
    UpdateHitArea();
}

// Only what is seen can be hit.
void AdvancedImage::UpdateHitArea() {
    // The child is an object of its own, so hiding this image would not stop it from taking hits.
    if (_expandGraphic) _expandGraphic->SetEnabled(Enabled() && m_Visible);
}

void AdvancedImage::CreatExpandHitArea() {
    // A child that is already held, such as one restored through Members, is used again, and its
    // settings are renewed below.
    if (!_expandGraphic)
        _expandGraphic = &platform::World::Current()
                              .Create(fmt::format("Expand Hit Area For ({})", Owner().Name), &Owner())
                              .Add<EmptyGraphic>();
    _expandGraphic->Owner().Layer = Owner().Layer;
    _expandGraphic->SetTakesHits(TakesHits());
    UpdateHitArea();

    const Vec2 size = Rectangle().Size();
    UiRectangle& area = _expandGraphic->Rectangle();
    area.SetPivot({0.5f, 0.5f});
    area.SetAnchorMin({0.5f, 0.5f});
    area.SetAnchorMax({0.5f, 0.5f});
    // Moves the child's middle so that the point at hitPivot stays in place. With size 100, scale
    // 2 and pivot 0, it moves by 0.5 * 100 * 1 = 50 and is 200 wide, so both left edges coincide.
    area.SetAnchoredPosition((Vec2{0.5f, 0.5f} - hitPivot) * size * (hitScale - Vec2{1, 1}));
    area.SetSizeDelta(size * hitScale);
    area.SetLocalRotation(platform::Quaternion::Identity());
    area.SetLocalScale({1, 1, 1});
}

bool AdvancedImage::AcceptsHit(Vec2 screenPoint, const platform::Camera* camera) const {
    const bool scaled = !IsOne(hitScale);
    // Whoever asks has looked at the rectangle of what was hit, which may be a child that lies outside this one.
    if (!useSpriteHitArea && !hitArea && !scaled) return true;
    const Rect area = Rectangle().Area();
    Vec2 point = Rectangle().FromScreen(screenPoint, camera);
    if (scaled) {
        const Vec2 fixed = Vec2{area.x, area.y} + hitPivot * Rectangle().Size();
        // Instead of enlarging each shape, the point is drawn towards the fixed one. In an area
        // from 0 to 100 with pivot 0.5 and scale 2, a hit at 140 becomes 50 + 90 / 2 = 95, which
        // is inside.
        point = fixed + (point - fixed) * Vec2{1 / hitScale.x, 1 / hitScale.y};
    }
    // Sprite and collider are alternatives: one match is enough. Once either is asked for, the
    // rectangle alone no longer accepts a hit.
    if (useSpriteHitArea && IsRaycastSprite(point)) return true;
    if (hitArea) {
        // The collider may belong to another object, so the point goes through world space into
        // that object's own.
        const platform::Vec3 there = hitArea->Owner().Transform().ToLocal(Rectangle().ToWorld({point.x, point.y, 0}));
        if (hitArea->Contains({there.x, there.y})) return true;
    }
    return !useSpriteHitArea && !hitArea && Contains(area, point);
}

// The sprite lies as it is drawn from its own mesh: its middle at the pivot.
bool AdvancedImage::IsRaycastSprite(Vec2 point) const {
    if (!Sprite()) return false;
    const Rect area = AspectPreserved(SnappedArea());
    if (!Sprite()->HasOutline()) return Contains(area, point);
    const Rect outline = Sprite()->Outline();
    // Scales from the drawn area to the sprite's units. With a width of 200 and an outline from -1
    // to 1, x = 50 becomes 50 / 200 * 2 - 1 + 1 = 0.5.
    const Vec2 inSprite{point.x / area.width * outline.width + outline.x + outline.width / 2,
                        point.y / area.height * outline.height + outline.y + outline.height / 2};
    const auto corner = [&](std::size_t i) { return Sprite()->Vertices[static_cast<std::size_t>(Sprite()->Triangles[i])]; };
    for (std::size_t i = 0; i < Sprite()->Triangles.size(); i += 3)
        if (PointinTriangle(corner(i), corner(i + 1), corner(i + 2), inSprite)) return true;
    return false;
}

bool AdvancedImage::PointinTriangle(Vec2 a, Vec2 b, Vec2 c, Vec2 p) {
    // Writes p as a + alongC * (c - a) + alongB * (b - a); it is inside when neither share is
    // negative and their sum is at most 1. For a (0,0), b (4,0), c (0,4) and p (1,1) both shares
    // are 0.25. The order of the corners doesn't matter.
    const Vec2 e0 = c - a, e1 = b - a, e2 = p - a;
    const float d00 = Dot(e0, e0), d01 = Dot(e0, e1), d02 = Dot(e0, e2), d11 = Dot(e1, e1), d12 = Dot(e1, e2);
    const float k = 1 / (d00 * d11 - d01 * d01);
    // Not a number, which fails every test, when the triangle has no area.
    const float alongC = (d11 * d02 - d01 * d12) * k, alongB = (d00 * d12 - d01 * d02) * k;
    return 0 <= alongC && alongC <= 1 && 0 <= alongB && alongB <= 1 && alongC + alongB <= 1;
}

static const platform::RegisterComponents<AdvancedImage> registered;

}  // namespace Dorrik::CustomUI
