/*
 * Works out where boxes, points and curves lie, on the screen or in space, and changes a few
 * rendering settings. Both measures of a box on the screen project its corners through one helper
 * and then cut the result to the picture. Both lists of curve points come from one walk along the
 * curve and differ in where they put each point. A component at the end passes its layer distances
 * to the camera on its object.
 */
#include "core/scene/render_utils.hpp"

#include <algorithm>
#include <limits>

#include "core/values/math_util.hpp"
#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/value.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik {

using platform::Camera;
using platform::Vec2;
using platform::Vec3;

namespace {

// The smallest area of the camera's picture with all corners in it, in pixels from its lower left.
struct PixelArea {
    // The limits start inside out, so that the first corner replaces them all.
    Vec2 Min{std::numeric_limits<float>::infinity(), std::numeric_limits<float>::infinity()};
    Vec2 Max{-std::numeric_limits<float>::infinity(), -std::numeric_limits<float>::infinity()};

    PixelArea(const Camera& camera, Vec2 size, const platform::Bounds& bounds) {
        const platform::Matrix4 worldToClip = camera.WorldToClip();
        for (const Vec3 corner : bounds.Corners()) {
            const Vec2 pixel = Camera::ClipToViewport(worldToClip, corner) * size;
            Min = {std::min(Min.x, pixel.x), std::min(Min.y, pixel.y)};
            Max = {std::max(Max.x, pixel.x), std::max(Max.y, pixel.y)};
        }
    }
};

// Hands out the curve's points in turn.
template <class F>
void WalkSpline(Vec3 start, Vec3 end, Vec3 control, float step, F&& take) {
    // A smaller step would be lost in rounding before it reaches the end.
    if (!(step >= std::numeric_limits<float>::epsilon())) throw platform::ArgumentOutOfRangeError("step", step);
    take(start);
    // A step of 0.25 gives points at 0, 0.25, 0.5, 0.75 and 1; a step of 1 or more leaves just the
    // two ends. The end is added separately because the steps need not meet it.
    for (float t = step; t < 1; t += step) take(RenderUtils::GetSplineCurvePoint(start, end, control, t));
    take(end);
}

}  // namespace

bool RenderUtils::LineSegmentInterPlane(const platform::Plane& plane, Vec3 p0, Vec3 p1, Vec3 p2, Vec3& interPoint) {
    interPoint = {};
    // A point in the plane counts as not in front of it. Ends on different sides also mean that
    // the segment isn't parallel to the plane, so the divisor below isn't zero.
    if ((plane.DistanceTo(p1) > 0) == (plane.DistanceTo(p2) > 0)) return false;
    // The quotient is the share of the way from p1 to p2. For the plane y = 0, with p1 at height 3
    // and p2 at height -1, it is -3 / -4, three quarters of the way.
    interPoint = p1 + (p2 - p1) * (Dot(p0 - p1, plane.Normal) / Dot(p2 - p1, plane.Normal));
    return true;
}

bool RenderUtils::IsPointInConvexPolygon(Vec2 point, std::span<const Vec2> verts) {
    if (verts.size() < 3) return false;
    // Positive when the point is to the left of the edge from corner i to the next, negative to
    // the right. The remainder joins the last corner to the first.
    const auto side = [&](std::size_t i) { return Vector2Cross(verts[(i + 1) % verts.size()] - verts[i], point - verts[i]); };
    const float first = side(0);
    for (std::size_t i = 0; i < verts.size(); ++i) {
        const float each = side(i);
        if (each == 0) return true;
        if ((each > 0) != (first > 0)) return false;
    }
    return true;
}

bool RenderUtils::IsInViewport(const Camera* renderCam, Vec3 worldPos) {
    if (IsMissing(renderCam)) return false;
    const Vec2 place = renderCam->WorldToViewport(worldPos);
    return 0 < place.x && place.x < 1 && 0 < place.y && place.y < 1;
}

float RenderUtils::CalcHeightInScreen(const Camera& cam, const platform::Bounds& bounds) {
    const auto height = static_cast<float>(cam.PixelHeight());
    const PixelArea area(cam, {1, height}, bounds);
    return (std::min(area.Max.y, height) - std::max(area.Min.y, 0.0f)) / height;
}

float RenderUtils::GetRelativeHeight(const platform::Bounds& bounds, const Camera* camera, bool& inCamera, bool debug) {
    inCamera = !IsMissing(camera) && camera->Enabled() && BoundsEx::IsBoundsInCamera(bounds, *camera);
    if (!inCamera) return 0;
    const platform::Rect pixels = camera->PixelRect();
    const float width = pixels.width, height = pixels.height;
    // The result is 0 here although inCamera stays true.
    if (width <= 1 || height <= 1) return 0;
    const PixelArea area(*camera, {width, height}, bounds);
    const float minX = std::clamp(area.Min.x, 0.0f, width), maxX = std::clamp(area.Max.x, 0.0f, width);
    const float minY = std::clamp(area.Min.y, 0.0f, height), maxY = std::clamp(area.Max.y, 0.0f, height);
    if (debug)
        platform::Console::Info(
            platform::Format("包围盒屏幕位置, minX: {0}, maxX: {1}, minY: {2}, maxY: {3}", {minX, maxX, minY, maxY}));
    // In a picture of 1000 by 500, a box from 900 to 1200 across is cut at 1000 and takes 0.1 of
    // the width; if it is 250 high, the answer is 0.5.
    return std::max((maxX - minX) / width, (maxY - minY) / height);
}

std::shared_ptr<platform::Mesh> RenderUtils::CreateTerrainQuad(std::string name, float width, float height) {
    const auto mesh = std::make_shared<platform::Mesh>();
    const float x = width / 2, z = height / 2;
    mesh->Name = std::move(name);
    mesh->Vertices = {{-x, 0, -z}, {x, 0, -z}, {-x, 0, z}, {x, 0, z}};
    mesh->TextureCoordinates = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    // The triangles share the diagonal from corner 0 to corner 3. The order of their corners
    // decides which side is the front, and the normals are worked out from them.
    mesh->Triangles = {0, 3, 1, 3, 0, 2};
    mesh->RecalculateNormals();
    mesh->RecalculateBounds();
    return mesh;
}

Vec3 RenderUtils::GetSplineCurvePoint(Vec3 startPoint, Vec3 endPoint, Vec3 controlPoint, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    const float u = 1 - t;
    // The weights add up to 1: at t = 0.5 each end counts a quarter and the control point half.
    return startPoint * (u * u) + controlPoint * (2 * t * u) + endPoint * (t * t);
}

std::vector<Vec3> RenderUtils::GetSplineCurvePointList(Vec3 startPoint, Vec3 endPoint, Vec3 controlPoint, float step) {
    std::vector<Vec3> points;
    WalkSpline(startPoint, endPoint, controlPoint, step, [&](Vec3 point) { points.push_back(point); });
    return points;
}

std::int32_t RenderUtils::GetSplineCurvePointListNonAlloc(Vec3 startPoint, Vec3 endPoint, Vec3 controlPoint, float step,
                                                          std::span<Vec3> result) {
    std::size_t count = 0;
    WalkSpline(startPoint, endPoint, controlPoint, step, [&](Vec3 point) {
        // The points before this one are already in the array when it throws.
        if (count == result.size()) throw platform::IndexOutOfRangeError("The array is too short for the points of the curve.");
        result[count++] = point;
    });
    return static_cast<std::int32_t>(count);
}

Vec3 RenderUtils::GetPointVerticalToLineOnXZ(Vec3 start, Vec3 end, bool clockWise) {
    // The work is done in two dimensions with z in the place of y, so the height of the end has no
    // influence.
    const Vec2 beside = MathUtil::GetVerticalVec({end.x - start.x, end.z - start.z}, clockWise);
    return {start.x + beside.x, start.y, start.z + beside.y};
}

void RenderUtils::ActiveCurveFog(bool active) { platform::RenderSettings::Current().Keywords.Set("CURVE_FOG_ON", active); }

void RenderUtils::SetShadowDistance(float distance) {
    auto* const pipeline = dynamic_cast<platform::StandardPipelineSettings*>(platform::RenderSettings::Current().Pipeline.get());
    if (pipeline) pipeline->ShadowDistance = distance;
}

std::string RenderUtils::GetChildPath(const platform::Transform& root, const platform::Transform& child) {
    std::string path = child.Owner().Name;
    if (&child == &root) return path;
    // If the root isn't above the child, the walk goes on to the top and the path holds all the
    // names on the way.
    for (const auto* above = child.Owner().Parent(); above && above != &root.Owner(); above = above->Parent())
        path = above->Name + "/" + path;
    return path;
}

void ShaderPropertyUtils::LogAllPropertyId() {
    platform::Console::Info("LogAllPropertyId");
// Prints the name of the field, not of the shader property. A new entry in the list appears here
// by itself.
#define DORRIK_LINE(field, name) platform::Console::Info(#field ":" + std::to_string(field));
    DORRIK_SHADER_PROPERTIES(DORRIK_LINE)
#undef DORRIK_LINE
}

void CamLayerCullDistances::SetCullDistances() {
    if (!_camera) return;
    // The copy below doesn't check the room in its target, so the count has to match beforehand.
    if (LayerCullDistances.size() != platform::Camera::LayerCount)
        throw platform::ArgumentError("There is one distance for each layer.", "LayerCullDistances");
    std::ranges::copy(LayerCullDistances, _camera->LayerCullDistances.begin());
}

void CamLayerCullDistances::WhenValidated() {
    // A list of the wrong length is replaced by zeros as a whole, not cut or filled up.
    if (LayerCullDistances.size() != platform::Camera::LayerCount) LayerCullDistances.assign(platform::Camera::LayerCount, 0);
}

void CamLayerCullDistances::WhenCreated() {
    // The camera has to be found first, because SetCullDistances does nothing without one.
    _camera = Owner().Get<Camera>();
    SetCullDistances();
}

static const platform::RegisterComponents<CamLayerCullDistances> registered;

}  // namespace Dorrik
