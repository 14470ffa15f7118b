/*
 * Writes engine objects as readable text for debugging. KnownText picks the writer by the object's
 * exact type and returns nullopt for the rest, so a caller can tell an unknown type from an empty
 * text. Scene objects become one line of named values, and curves become a JSON array. Nesting
 * keeps a stack of the objects being written on the current thread, which reveals cycles and
 * chains that run too deep.
 */
#include "core/debug/debug_text.hpp"

#include <algorithm>
#include <cmath>

#include "platform/basics/letter_case.hpp"
#include "platform/basics/text.hpp"
#include "platform/scene/layers.hpp"

namespace Dorrik {

std::string Extensions::ToJson(const platform::AnimationCurve& curve) {
    // Steps in a curve have infinite tangents, for which JSON has no number.
    const auto number = [](float value) {
        return std::isfinite(value) ? platform::NumberText(value) : '"' + platform::NumberText(value) + '"';
    };
    std::string text = "[";
    for (const platform::CurveKey& key : curve.Keys()) {
        // A size of 1 means that only the bracket is there, so the first key gets no comma. A
        // curve without keys gives "[]".
        if (text.size() > 1) text += ',';
        text += R"({"time":)" + number(key.Time) + R"(,"value":)" + number(key.Value);
        text += R"(,"outTangent":)" + number(key.OutTangent) + R"(,"inTangent":)" + number(key.InTangent) + "}";
    }
    return text + "]";
}

namespace debug_text {

using platform::Format, platform::TypeName;

std::string SceneText(const platform::Transform& transform) {
    return Format("name:{0}({1}), position:{2}, eulerAngles:{3}, localPosition:{4}, localEulerAngles:{5}, localScale:{6}",
                  {transform.Owner().Name, TypeName(typeid(transform)), transform.Position(), transform.EulerAngles(),
                   transform.LocalPosition(), transform.LocalRotation().ToEuler(), transform.LocalScale()});
}

std::string SceneText(const platform::UiRectangle& rectangle) {
    // The cast picks the overload for Transform. Without it this function would call itself
    // without end.
    return SceneText(static_cast<const platform::Transform&>(rectangle)) +
           Format(", anchorMax:{0}, anchorMin:{1}, offsetMax:{2}, offsetMin:{3}, sizeDelta:{4}",
                  {rectangle.AnchorMax(), rectangle.AnchorMin(), rectangle.OffsetMax(), rectangle.OffsetMin(),
                   rectangle.SizeDelta()});
}

std::string SceneText(const platform::SceneObject& object) {
    return Format("name:{0}({1}), activeInHierarchy:{2}, activeSelf:{3}, tag:{4}, layer:{5}, isStatic:{6}, hideFlags:{7}",
                  {object.Name, TypeName(typeid(object)), object.IsActive(), object.ActiveSelf(), object.Tag,
                   platform::Layers::NameOf(object.Layer), object.IsStatic, object.HideFlags});
}

std::string SceneText(const platform::Camera& camera) {
    return Format(
        "name:{0}({1}), fieldOfView:{2}, nearClipPlane:{3}, farClipPlane:{4}, aspect:{5}, orthographic:{6}, "
        "orthographicSize:{7}, rect:{8}, pixelRect:{9}, pixelHeight:{10}, pixelWidth:{11}, cullingMask:{12}, "
        "depth:{13}, clearFlags:{14}",
        {camera.Owner().Name, TypeName(typeid(camera)), camera.FieldOfView, camera.NearClipPlane, camera.FarClipPlane,
         camera.Aspect(), camera.Orthographic, camera.OrthographicSize, camera.ViewRect.ToString(), camera.PixelRect().ToString(),
         camera.PixelHeight(), camera.PixelWidth(), camera.CullingMask, camera.Depth, camera.ClearFlags});
}

std::string SceneText(const platform::PhysicsBody& body) {
    // The body has no place of its own here; position and rotation come from the transform of its
    // owner.
    const platform::Transform& place = body.Owner().Transform();
    return Format(
        "name:{0}({1}), position:{2}, rotation:{3} mass:{4}, drag:{5}, angularDrag:{6}, velocity:{7}, angularVelocity:{8}, "
        "centerOfMass:{9}, freezeRotation:{10}, isKinematic:{11}, interpolation:{12}, useGravity:{13}, worldCenterOfMass:{14}, "
        "constraints:{15}, detectCollisions:{16},collisionDetectionMode:{17}",
        {body.Owner().Name, TypeName(typeid(body)), place.Position(), place.Rotation(), body.Mass, body.Drag, body.AngularDrag,
         body.Velocity, body.AngularVelocity, body.CenterOfMass, body.FreezeRotation(), body.IsKinematic, body.Interpolation,
         body.UseGravity, body.WorldCenterOfMass(), body.Constraints, body.DetectCollisions, body.CollisionDetectionMode});
}

// Null for derived classes too, unlike a dynamic_cast: a UiRectangle doesn't pass as a Transform.
// The static_cast is valid because the types have just been found equal.
template <class T>
static const T* Exactly(const platform::Object& object) {
    return typeid(object) == typeid(T) ? static_cast<const T*>(&object) : nullptr;
}

// As the types must match exactly, at most one branch applies and their order doesn't matter. An
// object of a class derived from one of these gets nullopt.
std::optional<std::string> KnownText(const platform::Object& object) {
    if (auto* transform = Exactly<platform::Transform>(object)) return SceneText(*transform);
    if (auto* rectangle = Exactly<platform::UiRectangle>(object)) return SceneText(*rectangle);
    if (auto* sceneObject = Exactly<platform::SceneObject>(object)) return SceneText(*sceneObject);
    if (auto* camera = Exactly<platform::Camera>(object)) return SceneText(*camera);
    if (auto* body = Exactly<platform::PhysicsBody>(object)) return SceneText(*body);
    if (auto* curve = Exactly<platform::AnimationCurve>(object)) return Extensions::ToJson(*curve);
    return std::nullopt;
}

// One stack per thread, so no lock is needed, and an object being written on another thread
// doesn't count as repeated. The entries hold views, so the type names must outlive them.
thread_local std::vector<std::pair<const void*, std::string_view>> Nesting::_open;

Nesting::Nesting(const void* object, std::string_view type) {
    constexpr std::size_t deepest = 100;  // a chain that never closes must not exhaust the stack
    // Checked before the push, or each object would find itself. The type belongs to the
    // comparison because an object and its first member can share an address. With 100 entries
    // open, the next one counts as repeated even if it is new.
    _repeated = _open.size() >= deepest || std::ranges::find(_open, std::pair(object, type)) != _open.end();
    // Pushed even when repeated, so that each construction adds exactly one entry.
    _open.emplace_back(object, type);
}

// Compares whole names, and the underscore must fit the kind: "_Instance" passes as a field but
// not otherwise, "Instance" the other way round.
bool IsInstance(std::string_view name, bool isField) {
    using platform::EqualIgnoringCase;
    return isField ? EqualIgnoringCase(name, "_inst") || EqualIgnoringCase(name, "_instance")
                   : EqualIgnoringCase(name, "inst") || EqualIgnoringCase(name, "instance");
}

}  // namespace debug_text

}  // namespace Dorrik
