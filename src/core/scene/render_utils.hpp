// What render effects and the game's logic ask of cameras, meshes and shaders.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/rendering/camera.hpp"
#include "platform/rendering/rendering.hpp"

namespace Dorrik {

class RenderUtils {
public:
    using Vec2 = platform::Vec2;
    using Vec3 = platform::Vec3;

    // Whether the ends p1 and p2 are on different sides of the plane, and where the segment meets it. p0 is a point of the plane.
    static bool LineSegmentInterPlane(const platform::Plane& plane, Vec3 p0, Vec3 p1, Vec3 p2, Vec3& interPoint);
    static float Vector2Cross(Vec2 vec1, Vec2 vec2) { return vec1.x * vec2.y - vec1.y * vec2.x; }
    // The corners may go either way round. A point on the line through an edge counts as inside, also beyond the edge.
    static bool IsPointInConvexPolygon(Vec2 point, std::span<const Vec2> verts);
    // Only across the screen: a point behind the camera can pass. False without a camera.
    static bool IsInViewport(const platform::Camera* renderCam, Vec3 worldPos);
    // The share of the camera's height that the box covers.
    static float CalcHeightInScreen(const platform::Camera& cam, const platform::Bounds& bounds);
    // How much of the camera's picture the box takes, in width or height, whichever is more: from 0 to 1. It is 0 for a camera
    // that is missing or switched off, and for a box that it can't see.
    static float GetRelativeHeight(const platform::Bounds& bounds, const platform::Camera* camera, bool& inCamera, bool debug);
    // Overlay cameras need nothing done; this stays for its callers.
    static void EnsureOverlayCamera(platform::Camera* /*baseCamera*/) {}

    // Flat and facing up, around the origin.
    static std::shared_ptr<platform::Mesh> CreateTerrainQuad(std::string name, float width, float height);

    // A curve from one point to another, bent toward the control point. t runs from 0 to 1.
    static Vec3 GetSplineCurvePoint(Vec3 startPoint, Vec3 endPoint, Vec3 controlPoint, float t);
    // Its start, a point after each step of t, and its end.
    static std::vector<Vec3> GetSplineCurvePointList(Vec3 startPoint, Vec3 endPoint, Vec3 controlPoint, float step);
    // The same into the caller's array; returns how many there are. An array that is too short is an IndexOutOfRangeError.
    static std::int32_t GetSplineCurvePointListNonAlloc(Vec3 startPoint, Vec3 endPoint, Vec3 controlPoint, float step,
                                                        std::span<Vec3> result);
    // Beside the start, as far from it as the end is, at the same height.
    static Vec3 GetPointVerticalToLineOnXZ(Vec3 start, Vec3 end, bool clockWise);

    // For everything of the user interface that has a colour.
    static void SetAlpha(auto& graphic, float a) {
        platform::Color color = graphic.Color();
        color.a = a;
        graphic.SetColor(color);
    }
    static void ActiveCurveFog(bool active);
    static void ActivateKeyword(platform::Material& mat, std::string_view keyword, bool active) {
        mat.Keywords.Set(keyword, active);
    }
    // Without effect where the pipeline has no such distance.
    static void SetShadowDistance(float distance);
    static float GetCurrentFogDensity() { return platform::RenderSettings::Current().FogDensity; }
    static void SetFogDensity(float density) { platform::RenderSettings::Current().FogDensity = density; }

    // The names from below the root to the child: "Body/Title".
    static std::string GetChildPath(const platform::Transform& root, const platform::Transform& child);
};

// The ids of the shader properties that code sets, by field: ShaderPropertyUtils::ColorId.
#define DORRIK_SHADER_PROPERTIES(PROPERTY)                \
    PROPERTY(BaseMapId, "_BaseMap")                       \
    PROPERTY(BaseColorId, "_BaseColor")                   \
    PROPERTY(EmissionColorId, "_EmissionColor")           \
    PROPERTY(EmissionStrengthId, "_EmissionStrength")     \
    PROPERTY(EmissionScaleId, "_EmissionScale")           \
    PROPERTY(DetailColorId, "_DetailColor")               \
    PROPERTY(MainTexId, "_MainTex")                       \
    PROPERTY(ColorId, "_Color")                           \
    PROPERTY(SmoothnessId, "_Smoothness")                 \
    PROPERTY(ScalePropertyId, "_Scale")                   \
    PROPERTY(TimeXPropertyId, "_TimeX")                   \
    PROPERTY(CutOffPropertyId, "_CutOff")                 \
    PROPERTY(SurfaceTypePropertyID, "_Surface")           \
    PROPERTY(ZWritePropertyID, "_ZWrite")                 \
    PROPERTY(SrcBlendPropertyID, "_SrcBlend")             \
    PROPERTY(DstBlendPropertyID, "_DstBlend")             \
    PROPERTY(WarFogVisibleDataId, "_WarFogVisibleData")   \
    PROPERTY(WarFogVisibleCountId, "_WarFogVisibleCount") \
    PROPERTY(MapWidthId, "MapWidth")                      \
    PROPERTY(MapHeightId, "MapHeight")                    \
    PROPERTY(WarFogAlphaId, "_WarFogAlpha")               \
    PROPERTY(WarFogMaskTexId, "_WarFogMaskTex")           \
    PROPERTY(WarFogMaskBlurSizeId, "_BlurSize")           \
    PROPERTY(WarFogTextureWidthId, "TextureWidth")        \
    PROPERTY(WarFogTextureHeightId, "TextureHeight")      \
    PROPERTY(WarFogResultId, "WarFogResult")              \
    PROPERTY(CameraDepthTextureId, "_CameraDepthTexture") \
    PROPERTY(CameraFarPlaneId, "cameraFarPlane")          \
    PROPERTY(CameraNearPlaneId, "cameraNearPlane")        \
    PROPERTY(Camera2worldMatrixId, "camera2worldMatrix")  \
    PROPERTY(TanFovId, "tanFov")                          \
    PROPERTY(WarFogViewerDataId, "viewerData")            \
    PROPERTY(SelectionCountId, "_SelectionCount")         \
    PROPERTY(SelectionDataId, "_SelectionData")           \
    PROPERTY(BlendTexId, "_BlendTex")                     \
    PROPERTY(BlendTex2Id, "_BlendTex2")                   \
    PROPERTY(MainTexArrayId, "_MainTexArr")               \
    PROPERTY(BlendTexArrayId, "_BlendTexArr")             \
    PROPERTY(AccessoryTexArrayId, "_AccessoryTexArr")     \
    PROPERTY(BlendTexIdxId, "_blendTexIndices")           \
    PROPERTY(TillingTexIdxId, "_tillingIndices")          \
    PROPERTY(AssyTexIdxId, "_accessoryIndices")           \
    PROPERTY(MainBlendTexIndices, "_MainBlendTexIndices") \
    PROPERTY(ChannelTexIndices, "_ChannelTexIndices")     \
    PROPERTY(ChannelTexIndices2, "_ChannelTexIndices2")   \
    PROPERTY(RTexScaleVec, "_RTexScaleVec")               \
    PROPERTY(GTexScaleVec, "_GTexScaleVec")               \
    PROPERTY(BTexScaleVec, "_BTexScaleVec")               \
    PROPERTY(ATexScaleVec, "_ATexScaleVec")               \
    PROPERTY(SmallMainTexId, "_SmallMainTex")             \
    PROPERTY(SmallBlendTexId, "_SmallBlendTex")           \
    PROPERTY(SmallBlendTex2Id, "_SmallBlendTex2")         \
    PROPERTY(ShadowBuffId, "_ShadowBuff")                 \
    PROPERTY(ReversedZId, "Reversed_Z")                   \
    PROPERTY(AlphaMapId, "_AlphaMap")

class ShaderPropertyUtils {
public:
#define DORRIK_FIELD(field, name) static inline const std::int32_t field = platform::ShaderPropertyId(name);
    DORRIK_SHADER_PROPERTIES(DORRIK_FIELD)
#undef DORRIK_FIELD

    // One line each on the console.
    static void LogAllPropertyId();
};

// Gives the camera on its object how far each layer is seen; 0 is up to the far plane.
class CamLayerCullDistances : public platform::Component {
public:
    std::vector<float> LayerCullDistances = std::vector<float>(platform::Camera::LayerCount);

    void SetCullDistances();

    void WhenValidated() override;
    void WhenCreated() override;
    static void Members(auto& self, auto&& v) { v("LayerCullDistances", self.LayerCullDistances); }

private:
    platform::Handle<platform::Camera> _camera;
};

}  // namespace Dorrik
