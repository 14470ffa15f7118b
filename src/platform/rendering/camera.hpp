// Through what the scene is seen, and where its points stand on the screen.
#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "platform/basics/enums.hpp"
#include "platform/scene/scene.hpp"

namespace platform {

// What a camera wipes before it draws.
enum class CameraClear : std::int32_t { Skybox, Color, Depth, Nothing };
template <>
struct EnumInfo<CameraClear> : PlainEnumInfo<CameraClear> {};

// Who looks through a camera. Effects of the game stay out of the pictures that an editor makes for itself.
enum class CameraKind : std::int32_t { Game, SceneView, Preview };
template <>
struct EnumInfo<CameraKind> : PlainEnumInfo<CameraKind> {};

// A line into the scene.
struct Ray {
    Vec3 Origin;
    Vec3 Direction;  // of any length
};

// Looks along the z axis of its object.
class Camera : public Component {
public:
    static constexpr int LayerCount = 32;

    CameraKind Kind = CameraKind::Game;
    float FieldOfView = 60;  // from the lower to the upper edge, in degrees
    float NearClipPlane = 0.3f;
    float FarClipPlane = 1000;
    bool Orthographic = false;
    float OrthographicSize = 5;     // half the height of what an orthographic camera sees
    Rect ViewRect{0, 0, 1, 1};      // its part of the screen, from 0 to 1 with y upward
    std::int32_t CullingMask = -1;  // one bit for each layer it shows
    float Depth = 0;                // cameras draw in this order
    CameraClear ClearFlags = CameraClear::Skybox;
    std::array<float, LayerCount> LayerCullDistances{};  // how far single layers are seen; 0 is up to the far plane

    // Those that draw: enabled, on active objects. In no order.
    static std::span<Camera* const> Active();

    Rect PixelRect() const;
    std::int32_t PixelWidth() const;
    std::int32_t PixelHeight() const;
    float Aspect() const;  // width by height

    // From the camera's own space to clip space.
    Matrix4 Projection() const;
    // From the scene to clip space: what is seen has x, y and z between -w and w.
    Matrix4 WorldToClip() const;
    // Whether some of the box may be in the picture.
    bool Sees(const Bounds& box) const;
    // From 0 to 1 over the camera's part of the screen, with y upward. What lies behind the camera comes out mirrored.
    Vec2 WorldToViewport(Vec3 point) const { return ClipToViewport(WorldToClip(), point); }
    // In pixels of the screen, with y upward. Without a camera the scene itself is measured in these.
    static Vec2 ToScreen(const Camera* camera, Vec3 point);
    // Through all that is seen at that point of the screen.
    static Ray RayThrough(const Camera* camera, Vec2 screenPoint);
    // WorldToViewport for many points, with the matrix computed once.
    static Vec2 ClipToViewport(const Matrix4& worldToClip, Vec3 point);

    void WhenEnabled() override;
    void WhenDisabled() override;
    static void Members(auto& self, auto&& v) {
        v("Kind", self.Kind);
        v("FieldOfView", self.FieldOfView), v("NearClipPlane", self.NearClipPlane), v("FarClipPlane", self.FarClipPlane);
        v("Orthographic", self.Orthographic), v("OrthographicSize", self.OrthographicSize), v("ViewRect", self.ViewRect);
        v("CullingMask", self.CullingMask), v("Depth", self.Depth), v("ClearFlags", self.ClearFlags);
    }
};

}  // namespace platform
