/*
 * Keeps the list of enabled cameras in the current world and converts between the scene, clip
 * space and the pixels of the screen. Projection and the object's place make WorldToClip, on which
 * Sees and the way from a point to the screen rest. RayThrough goes the other way without
 * inverting that matrix, so its geometry must change together with Projection.
 */
#include "platform/rendering/camera.hpp"

#include <cmath>
#include <limits>
#include <vector>

#include "platform/basics/text.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"

namespace platform {

namespace {

struct ActiveCameras {
    std::vector<Camera*> List;
    static std::vector<Camera*>& Current() { return World::Current().Part<ActiveCameras>().List; }
};

}  // namespace

// The span points into the list itself and is no longer valid once a camera is enabled or
// disabled, so don't do either while walking through it.
std::span<Camera* const> Camera::Active() { return ActiveCameras::Current(); }
void Camera::WhenEnabled() { ActiveCameras::Current().push_back(this); }
void Camera::WhenDisabled() { std::erase(ActiveCameras::Current(), this); }

Rect Camera::PixelRect() const {
    const Resolution& screen = Device::Current().Screen;
    const auto width = static_cast<float>(screen.Width), height = static_cast<float>(screen.Height);
    // On a screen of 1920 by 1080, a ViewRect of {0.5, 0, 0.5, 1} gives {960, 0, 960, 1080}.
    return {ViewRect.x * width, ViewRect.y * height, ViewRect.width * width, ViewRect.height * height};
}

std::int32_t Camera::PixelWidth() const { return SaturatedInt32(std::round(PixelRect().width)); }
std::int32_t Camera::PixelHeight() const { return SaturatedInt32(std::round(PixelRect().height)); }

float Camera::Aspect() const {
    const Rect pixels = PixelRect();
    return pixels.width / pixels.height;
}

Matrix4 Camera::Projection() const {
    const float depth = FarClipPlane - NearClipPlane;
    // An orthographic picture keeps w at 1, so distance changes no sizes. With a size of 5 and an
    // aspect of 2, x from -10 to 10 and y from -5 to 5 fill it.
    if (Orthographic)
        return {{{1 / (OrthographicSize * Aspect()), 0, 0, 0},
                 {0, 1 / OrthographicSize, 0, 0},
                 {0, 0, 2 / depth, -(FarClipPlane + NearClipPlane) / depth},
                 {0, 0, 0, 1}}};
    // Dividing by 360 halves the angle and turns it into radians: 60 degrees give 1 / tan(30°),
    // about 1.732. The last row makes w the distance along z, and the third maps the near plane to
    // -w and the far plane to w.
    const float zoom = 1 / std::tan(FieldOfView * std::numbers::pi_v<float> / 360);
    return {{{zoom / Aspect(), 0, 0, 0},
             {0, zoom, 0, 0},
             {0, 0, (FarClipPlane + NearClipPlane) / depth, -2 * FarClipPlane * NearClipPlane / depth},
             {0, 0, 1, 0}}};
}

Matrix4 Camera::WorldToClip() const {
    const Transform& place = Owner().Transform();
    // The scale is fixed at 1, so a scaled object doesn't distort what its camera sees.
    return Projection() * Affine::Of(place.Position(), place.Rotation(), {1, 1, 1}).Inverse();
}

bool Camera::Sees(const Bounds& box) const {
    const Matrix4 worldToClip = WorldToClip();
    // A bit for each side of the picture that all corners are beyond.
    int beyond = 0b111111;
    for (const Vec3 corner : box.Corners()) {
        const Vec4 clip = worldToClip * Vec4{corner.x, corner.y, corner.z, 1};
        // A side's bit survives only if every corner is beyond it. A box wholly to the right keeps
        // 0b10 and is not seen; one that reaches from left to right keeps neither bit. A box
        // beside an edge of the view may pass although none of it shows, but one that shows is not
        // dropped.
        beyond &= (clip.x < -clip.w) | (clip.x > clip.w) << 1 | (clip.y < -clip.w) << 2 | (clip.y > clip.w) << 3 |
                  (clip.z < -clip.w) << 4 | (clip.z > clip.w) << 5;
    }
    return beyond == 0;
}

Vec2 Camera::ClipToViewport(const Matrix4& worldToClip, Vec3 point) {
    const Vec4 clip = worldToClip * Vec4{point.x, point.y, point.z, 1};
    // A point beside the camera itself is far off the screen, not nowhere.
    const float w = clip.w == 0 ? std::numeric_limits<float>::min() : clip.w;
    // Moves -1 to 1 onto 0 to 1: x = 2 with w = 4 gives 0.75.
    return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f};
}

Vec2 Camera::ToScreen(const Camera* camera, Vec3 point) {
    if (!camera) return {point.x, point.y};
    const Rect pixels = camera->PixelRect();
    // The middle of a camera with the pixels {960, 0, 960, 1080} comes out at (1440, 540).
    return Vec2{pixels.x, pixels.y} + camera->WorldToViewport(point) * Vec2{pixels.width, pixels.height};
}

Ray Camera::RayThrough(const Camera* camera, Vec2 screenPoint) {
    if (!camera) return {{screenPoint.x, screenPoint.y, 0}, {0, 0, 1}};
    const Rect pixels = camera->PixelRect();
    const Transform& place = camera->Owner().Transform();
    // Half the height of the picture: of all of it, or of what is one unit away.
    const float half =
        camera->Orthographic ? camera->OrthographicSize : std::tan(camera->FieldOfView * std::numbers::pi_v<float> / 360);
    // Turns the pixel into -1 to 1 across the camera's rectangle, then into units of the scene. At
    // 60 degrees the upper edge lies tan(30°), about 0.577, above the middle at distance 1.
    const Vec3 aside = place.Right() * (((screenPoint.x - pixels.x) / pixels.width * 2 - 1) * half * camera->Aspect()) +
                       place.Up() * (((screenPoint.y - pixels.y) / pixels.height * 2 - 1) * half);
    // Orthographic rays are parallel and differ in their origin; the others share the camera's
    // position and differ in direction, which isn't brought to length 1.
    if (camera->Orthographic) return {place.Position() + aside, place.Forward()};
    return {place.Position(), place.Forward() + aside};
}

}  // namespace platform
