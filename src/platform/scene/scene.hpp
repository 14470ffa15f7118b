// What a screen or a battlefield is made of: objects in a tree, and the components that give them behaviour.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/basics/enums.hpp"
#include "platform/basics/geometry.hpp"
#include "platform/basics/object.hpp"
#include "platform/basics/type_name.hpp"
#include "platform/scene/references.hpp"
#include "platform/scene/siblings.hpp"

namespace platform {

class SceneObject;
class World;
struct ComponentType;

// The base of all behaviour. The hooks run in the order they are listed here; a class overrides those it needs, and one that
// overrides no per-frame hook costs nothing in a frame. An error that leaves a hook is written to the console and ends only
// that call. A class with `static constexpr int ExecutionOrder` runs before those of a higher one in every frame; others have 0.
class Component : public Object {
public:
    virtual void WhenValidated() {}  // after a template or a copy has set the members
    virtual void WhenCreated() {}    // once, as soon as the object is active; at once when added to an active object
    virtual void WhenEnabled() {}
    virtual void WhenStarted() {}  // before the first frame
    virtual void EachFrame() {}
    virtual void EachFrameLate() {}  // after EachFrame of all others
    virtual void WhenResized() {}    // while enabled, each time its object's rectangle got another size
    // While enabled, each time a child of its object came, went, was switched on or off, or got another place among them.
    virtual void WhenChildrenChanged() {}
    virtual void WhenDisabled() {}
    virtual void WhenDestroyed() {}  // always, also when the object never was active
    virtual void WhenQuitting() {}

    // The object that carries it. For whoever still holds a destroyed component this may be an empty, destroyed object.
    SceneObject& Owner() const { return *_owner; }
    const ComponentType& Type() const { return *_type; }

    bool Enabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    // Enabled, and on an active object.
    bool IsActive() const { return _live; }
    bool IsDestroyed() const override { return _destroyed; }

protected:
    // Runs one of its own functions; an error is written to the console.
    void Run(void (Component::*hook)());

private:
    friend class SceneObject;
    friend class Transform;
    friend class World;
    void Refresh();
    void DropDead();

    SceneObject* _owner = nullptr;
    const ComponentType* _type = nullptr;
    bool _enabled = true;
    bool _created = false;    // WhenCreated has run
    bool _live = false;       // between WhenEnabled and WhenDisabled
    bool _started = false;    // WhenStarted has run
    bool _scheduled = false;  // the world has it in its list of per-frame hooks
    bool _ending = false;     // its destruction has begun
    bool _destroyed = false;
};

// What the world must know of a component's class; one for each, made at first use.
struct ComponentType {
    std::string_view Name;
    std::shared_ptr<Component> (*Make)();
    int ExecutionOrder;
    bool InFrame;
    bool LateInFrame;
    bool WatchesChildren;
    const ComponentType* Needs;  // a class that the object must carry first: `using Needs = Other;` in the component
    void (*Copy)(const Component& original, Component& copy, const Copies& copies);  // the listed members
    void (*DropDead)(Component& component);  // listed handles to what was destroyed become empty; both are null without a list
    mutable std::vector<std::ptrdiff_t> Parts{};  // where a component of this class has its T, by the number that CastTo<T> has
};

namespace detail {
// In the source: the client and all modules that it loads count as one, however a module was built.
std::size_t NextCast();
}  // namespace detail

// Like dynamic_cast, but each class of components is searched for a T only once.
template <class T>
T* CastTo(Component* component) {
    constexpr std::ptrdiff_t unknown = PTRDIFF_MIN, none = PTRDIFF_MIN + 1;
    static const std::size_t number = detail::NextCast();
    if (!component) return nullptr;
    auto& parts = component->Type().Parts;
    if (number >= parts.size()) parts.resize(number + 1, unknown);
    std::ptrdiff_t& part = parts[number];
    if (part == unknown) {
        T* const found = dynamic_cast<T*>(component);
        part = found ? reinterpret_cast<const char*>(found) - reinterpret_cast<const char*>(component) : none;
    }
    return part == none ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(component) + part);
}

// Where an object stands. Angles are in degrees.
class Transform : public Component {
public:
    virtual Vec3 LocalPosition() const { return _position; }
    virtual void SetLocalPosition(Vec3 position) { _position = position; }
    Quaternion LocalRotation() const { return _rotation; }
    void SetLocalRotation(Quaternion rotation) { _rotation = rotation; }
    Vec3 LocalScale() const { return _scale; }
    void SetLocalScale(Vec3 scale) { _scale = scale; }

    Vec3 Position() const;
    void SetPosition(Vec3 position);
    Quaternion Rotation() const;
    void SetRotation(Quaternion rotation);
    Vec3 EulerAngles() const { return Rotation().ToEuler(); }
    void SetEulerAngles(Vec3 degrees) { SetRotation(Quaternion::FromEuler(degrees)); }

    // The object has come under another one, or a template or a copy has set the members.
    virtual void WhenPlaced() {}

    Affine LocalToWorld() const;
    Vec3 ToWorld(Vec3 point) const { return LocalToWorld().Point(point); }
    Vec3 ToLocal(Vec3 point) const { return LocalToWorld().Inverse().Point(point); }
    // Turns further, about its own axes.
    void Turn(Vec3 degrees) { _rotation = Normalized(_rotation * Quaternion::FromEuler(degrees)); }
    Vec3 Right() const { return Rotation() * Vec3{1, 0, 0}; }
    Vec3 Up() const { return Rotation() * Vec3{0, 1, 0}; }
    Vec3 Forward() const { return Rotation() * Vec3{0, 0, 1}; }

    static void Members(auto& self, auto&& v) {
        v("Position", self._position), v("Rotation", self._rotation), v("Scale", self._scale);
    }

protected:
    // Runs WhenResized of the object's components.
    void TellResized();

    Vec3 _position;

private:
    const Transform* Parent() const;

    Quaternion _rotation = Quaternion::Identity();
    Vec3 _scale{1, 1, 1};
};

template <class T>
const ComponentType& TypeOf() {
    static const ComponentType type = [] {
        ComponentType made{TypeName<T>(), nullptr, 0, false, false, false, nullptr, nullptr, nullptr};
        // A hook that can't be named here is the class's own, and private.
        made.InFrame = !requires { requires std::is_same_v<decltype(&T::EachFrame), void (Component::*)()>; };
        made.LateInFrame = !requires { requires std::is_same_v<decltype(&T::EachFrameLate), void (Component::*)()>; };
        made.WatchesChildren = !requires { requires std::is_same_v<decltype(&T::WhenChildrenChanged), void (Component::*)()>; };
        if constexpr (!std::is_abstract_v<T>) made.Make = []() -> std::shared_ptr<Component> { return std::make_shared<T>(); };
        if constexpr (requires { T::ExecutionOrder; }) made.ExecutionOrder = T::ExecutionOrder;
        if constexpr (requires { typename T::Needs; }) made.Needs = &TypeOf<typename T::Needs>();
        if constexpr (Described<T>) {
            made.Copy = [](const Component& original, Component& copy, const Copies& copies) {
                CopyMembers(static_cast<const T&>(original), static_cast<T&>(copy), copies);
            };
            made.DropDead = [](Component& component) {
                VisitHandles(static_cast<T&>(component), [](auto& handle) {
                    if (!handle) handle = nullptr;
                });
            };
        }
        return made;
    }();
    return type;
}

enum class KeepPose { World, Local };

// What editor tools leave out.
enum class HideFlags : std::int32_t { None = 0, NotInspected = 2, NotSavedInEditor = 4, NotSavedInBuild = 16 };
template <>
struct EnumInfo<HideFlags> : PlainEnumInfo<HideFlags> {};

// By what code that didn't make an object tells it apart. Copies and templates keep these.
struct SceneLabels {
    std::string Tag = "Untagged";
    std::int32_t Layer = 0;  // its name is in layers.hpp
    bool IsStatic = false;   // never moves
    ::platform::HideFlags HideFlags{};

    static void Members(auto& self, auto&& v) {
        v("Tag", self.Tag), v("Layer", self.Layer), v("IsStatic", self.IsStatic), v("HideFlags", self.HideFlags);
    }
};

class SceneObject : public Object, public SceneLabels {
public:
    ~SceneObject() override;

    std::string Name;

    SceneObject* Parent() const { return _parent; }
    // The last child from then on; a null parent is the root of the scene. An object can't go under itself.
    void SetParent(SceneObject* parent, KeepPose keep = KeepPose::World);
    std::span<const std::shared_ptr<SceneObject>> Children() const { return _children.All(); }
    int SiblingIndex() const;
    // Beyond the last place is the last place.
    void SetSiblingIndex(int index);
    // A descendant by the names on the way to it, "Body/Title"; null when there is none.
    SceneObject* FindChild(std::string_view path) const;

    bool ActiveSelf() const { return _active; }
    // False as soon as one object above is not active.
    bool IsActive() const { return _activeInTree; }
    void SetActive(bool active);

    class Transform& Transform() const {
        return *_transform;
    }

    // A class derived from Transform takes the place of the object's own; one that is there already is returned.
    template <class T>
    T& Add() {
        return static_cast<T&>(Add(TypeOf<T>()));
    }
    Component& Add(const ComponentType& type);

    // The first component that is a T or derived from it, else null. T may be any class, also an abstract one.
    template <class T>
    T* Get() const {
        for (const auto& component : _components)
            if (auto* found = CastTo<T>(component.get())) return found;
        return nullptr;
    }
    // The same on this object or, without one here, on the nearest above it.
    template <class T>
    T* GetHereOrAbove() const {
        for (const SceneObject* object = this; object; object = object->_parent)
            if (T* found = object->Get<T>()) return found;
        return nullptr;
    }
    std::span<const std::shared_ptr<Component>> Components() const { return _components; }

    // Runs WhenStarted of every component once more, for an object that is used again.
    void StartAgain();

    // Stays when another scene is loaded. Only an object at the root can be kept; its children stay with it.
    void KeepAcrossScenes();

    bool IsDestroyed() const override { return _destroyed; }
    // Waiting for the end of the frame to be destroyed, alone or with an object above.
    bool IsDoomed() const;

private:
    friend class World;
    friend class Component;
    friend class RoutineRunner;
    friend class Siblings;
    static SceneObject& Gone();
    // An object with its transform, not yet anywhere.
    static std::shared_ptr<SceneObject> Make(std::string name, const ComponentType& transform);
    Component& Attach(const ComponentType& type);
    void Place(SceneObject* parent);
    // Part of a template, not of a scene.
    bool IsTemplate() const { return _parent ? _parent->IsTemplate() : _apart; }
    bool ShouldBeActive() const;
    void RefreshActive();
    class Siblings& Siblings() const;
    void TellChildrenChanged();
    void TellParent() {
        if (_parent && _parent->_watched) _parent->TellChildrenChanged();
    }

    SceneObject* _parent = nullptr;
    std::size_t _place = 0;  // kept by Siblings
    class Siblings _children;
    std::vector<std::shared_ptr<Component>> _components;
    class Transform* _transform = nullptr;
    bool _active = true;
    bool _activeInTree = false;
    bool _apart = true;  // without a parent: in no scene, but the root of a template; nothing below it runs
    bool _kept = false;
    bool _watched = false;  // a component wants to know of changes among the children
    bool _doomed = false;
    bool _ending = false;  // its destruction has begun: it stands in no row any more
    bool _destroyed = false;
    std::uint32_t _timesOff = 0;  // how often it was switched off, which ends its routines
};

}  // namespace platform
