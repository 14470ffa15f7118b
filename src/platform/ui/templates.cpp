/*
 * Turns JSON into a template's tree of objects, and such a tree back into JSON. Reading takes
 * several passes: the text becomes plain entries, Build makes the objects and components from them
 * and puts the members of the components aside, and these are read once the whole tree stands,
 * since a member may refer to an object that comes later. Settle then goes through the finished
 * tree. Writing is one walk from the root. In both directions a PathsFrom scope on the root is
 * open while members are converted.
 */
#include "platform/ui/templates.hpp"

#include <utility>
#include <vector>

#include "platform/rendering/camera.hpp"
#include "platform/rendering/renderer.hpp"
#include "platform/scene/animation_player.hpp"
#include "platform/scene/box_collider.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/scene/physics_body.hpp"
#include "platform/scene/polygon_collider.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/button.hpp"
#include "platform/ui/canvas.hpp"
#include "platform/ui/canvas_scaler.hpp"
#include "platform/ui/content_size_fitter.hpp"
#include "platform/ui/controls.hpp"
#include "platform/ui/drag_gesture.hpp"
#include "platform/ui/grid_layout_group.hpp"
#include "platform/ui/input_field.hpp"
#include "platform/ui/label.hpp"
#include "platform/ui/rect_mask.hpp"
#include "platform/ui/scroll_view.hpp"

namespace platform {

namespace {

struct ComponentEntry {
    std::string Type;
    bool Enabled = true;
    // Stays unread JSON, because only the class that Type names knows how to read it.
    Value Contents;
    static void Members(auto& self, auto&& v) { v("Type", self.Type), v("Enabled", self.Enabled), v("Members", self.Contents); }
};

struct ObjectEntry : SceneLabels {
    std::string Name;
    bool Active = true;
    std::vector<ComponentEntry> Components;
    std::vector<ObjectEntry> Children;
    static void Members(auto& self, auto&& v) {
        SceneLabels::Members(self, v);
        v("Name", self.Name), v("Active", self.Active), v("Components", self.Components), v("Children", self.Children);
    }
};

// Members that Build has put aside. Json points into the ObjectEntry that was read, so that entry
// has to outlive the list and must not change meanwhile.
struct UnreadMembers {
    const detail::RegisteredComponent* Type;
    const Value* Json;
    SceneObject* Object;
    Component* Target;
};

void Build(const ObjectEntry& entry, SceneObject& object, std::vector<UnreadMembers>& unread) {
    static_cast<SceneLabels&>(object) = entry;
    for (const ComponentEntry& component : entry.Components) {
        const detail::RegisteredComponent& type = detail::Registration(component.Type);
        Component& made = object.Add(*type.Type);
        made.SetEnabled(component.Enabled);
        // Without a "Members" key nothing is put aside, and the component keeps the values it was
        // made with.
        if (!component.Contents.IsNone()) unread.push_back({&type, &component.Contents, &object, &made});
    }
    for (const ObjectEntry& child : entry.Children) Build(child, World::Current().Create(child.Name, &object), unread);
    object.SetActive(entry.Active);
}

// A parent comes before its children, so a transform is told after the ones above it.
void Settle(const SceneObject& object) {
    object.Transform().WhenPlaced();
    for (const auto& child : object.Children()) Settle(*child);
}

// The keys must stay those that the Members of ObjectEntry and ComponentEntry read, or
// ReadTemplate can't take the text back.
void Write(JsonWriter& json, const SceneObject& object) {
    json.BeginObject();
    json.Key("Name"), json.Text(object.Name);
    json.Key("Active"), json.Bool(object.ActiveSelf());
    SceneLabels::Members(object, [&](std::string_view name, const auto& label) { json.Key(name), WriteJson(json, label); });
    json.Key("Components"), json.BeginArray();
    for (const auto& component : object.Components()) {
        const std::string_view type = component->Type().Name;
        json.BeginObject();
        json.Key("Type"), json.Text(type);
        json.Key("Enabled"), json.Bool(component->Enabled());
        json.Key("Members"), detail::Registration(type).Write(json, *component);
        json.EndObject();
    }
    json.EndArray();
    json.Key("Children"), json.BeginArray();
    for (const auto& child : object.Children()) Write(json, *child);
    json.EndArray();
    json.EndObject();
}

}  // namespace

std::shared_ptr<SceneObject> ReadTemplate(std::string_view json) {
    const auto entry = FromJson<ObjectEntry>(json);
    const auto made = World::Current().CreateTemplate(entry.Name);
    std::vector<UnreadMembers> unread;
    Build(entry, *made, unread);

    const detail::PathsFrom scope(*made);
    for (const UnreadMembers& members : unread) {
        try {
            // A plain transform may since have given way to a rectangle that another component needs.
            members.Type->Read(*members.Json, members.Target->IsDestroyed() ? members.Object->Transform() : *members.Target);
        } catch (const JsonError& error) {
            // Says where the text is wrong: for a button on an object named Ok the message starts
            // with "Ok, platform.Button: ", followed by what the reader found. Other exceptions
            // pass unchanged.
            throw JsonError(members.Object->Name + ", " + std::string(members.Type->Type->Name) + ": " + error.Message());
        }
    }
    // Comes last, because the members read above may still change places and sizes.
    Settle(*made);
    return made;
}

std::string WriteTemplate(const SceneObject& object) {
    const detail::PathsFrom scope(object);
    JsonWriter json(JsonStyle::Indented);
    Write(json, object);
    return json.Take();
}

// Named here, so that every program that reads templates has them.
static const RegisterComponents<Transform, UiRectangle, Canvas, CanvasGroup, Label, Image, RawImage, Button, Toggle, Slider,
                                Dropdown, InputField, ScrollView, RectMask, CanvasScaler, LayoutElement, GridLayoutGroup,
                                ContentSizeFitter, CanvasRenderer, MeshRenderer, SpriteRenderer, Camera, BoxCollider,
                                PolygonCollider, PhysicsBody, AnimationPlayer, DragGesture>
    registered;

}  // namespace platform
