/*
 * Keeps the tree of scene objects and the life cycle of their components in step. A new parent or
 * a flipped switch leads to RefreshActive, which first carries the new state down the tree and
 * then runs the hooks that have become due. Hooks may change the tree and the lists of components,
 * so they run over copies that also keep the components alive. Poses are stored relative to the
 * parent and worked out on demand by climbing to the root.
 */
#include "platform/scene/scene.hpp"

#include <algorithm>

#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/scene/world.hpp"

namespace platform {

std::size_t detail::NextCast() {
    static std::size_t last = 0;
    return last++;
}

// An error in one object's code must not stop the others.
void Component::Run(void (Component::*hook)()) {
    try {
        (this->*hook)();
    } catch (...) { Console::Exception(std::current_exception(), this); }
}

void Component::SetEnabled(bool enabled) {
    _enabled = enabled;
    Refresh();
}

// What is dead often refers to what died with it, and they would keep each other in memory.
void Component::DropDead() {
    if (_type->DropDead) _type->DropDead(*this);
}

// Brings the life cycle to where the component and its object now are.
void Component::Refresh() {
    if (!_created && _owner->_activeInTree && !_ending && !_destroyed) {
        // Set before the hook runs: a hook that switches its component or object comes back into
        // Refresh and must not be created twice.
        _created = true;
        Run(&Component::WhenCreated);
    }
    // Worked out only now, because WhenCreated may have disabled the component or switched off its
    // object.
    const bool live = _created && _enabled && _owner->_activeInTree && !_ending && !_destroyed;
    if (live == _live) return;
    _live = live;
    Run(live ? &Component::WhenEnabled : &Component::WhenDisabled);
    if (live) World::Current().WentLive(*this);
}

const Transform* Transform::Parent() const {
    const SceneObject* parent = Owner().Parent();
    return parent ? &parent->Transform() : nullptr;
}

// Nothing is cached, so each call multiplies its way up to the root.
Affine Transform::LocalToWorld() const {
    const Affine local = Affine::Of(LocalPosition(), _rotation, _scale);
    const Transform* parent = Parent();
    return parent ? parent->LocalToWorld() * local : local;
}

// Under a parent at x = 10 with scale 2, a local x of 3 gives 16; SetPosition takes 16 back to 3.
Vec3 Transform::Position() const {
    const Transform* parent = Parent();
    return parent ? parent->ToWorld(LocalPosition()) : LocalPosition();
}

void Transform::SetPosition(Vec3 position) {
    const Transform* parent = Parent();
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

Quaternion Transform::Rotation() const {
    const Transform* parent = Parent();
    return parent ? parent->Rotation() * _rotation : _rotation;
}

void Transform::SetRotation(Quaternion rotation) {
    const Transform* parent = Parent();
    // Undoes the parent's turn on the left, since Rotation puts the parent's on the left too.
    _rotation = parent ? Inverse(parent->Rotation()) * rotation : rotation;
}

void Transform::TellResized() {
    const std::vector<std::shared_ptr<Component>> components(Owner().Components().begin(), Owner().Components().end());
    for (const auto& component : components)
        if (component->_live) component->Run(&Component::WhenResized);
}

std::shared_ptr<SceneObject> SceneObject::Make(std::string name, const ComponentType& transform) {
    auto object = std::make_shared<SceneObject>();
    object->Name = std::move(name);
    // The transform is the first component, and Add relies on that when another takes its place.
    object->_transform = &static_cast<class Transform&>(object->Attach(transform));
    return object;
}

// Those who outlive the object, held by someone's handle, must not point at what is gone.
SceneObject::~SceneObject() {
    for (const auto& component : _components) {
        component->_owner = &Gone();
        component->_destroyed = true;  // a template is never destroyed before it goes
    }
    // Only after all are marked, so that handles from one of them to another already count as
    // dead.
    for (const auto& component : _components) component->DropDead();
    for (const auto& child : _children.All()) {
        child->_parent = nullptr;
        // Someone may still hold the child. Without this mark it would pass for an active object
        // at the root.
        child->_apart = true;
    }
}

SceneObject& SceneObject::Gone() {
    // Never deleted, so that Owner stays valid however late a component is asked for it.
    static SceneObject* const gone = [] {
        auto* object = new SceneObject;
        object->_destroyed = true;
        auto transform = std::make_shared<class Transform>();
        transform->_owner = object;
        transform->_type = &TypeOf<class Transform>();
        transform->_destroyed = true;
        object->_transform = transform.get();
        object->_components.push_back(std::move(transform));
        return object;
    }();
    return *gone;
}

class Siblings& SceneObject::Siblings() const {
    return _parent ? _parent->_children : World::Current()._roots;
}

void SceneObject::SetParent(SceneObject* parent, KeepPose keep) {
    if (_ending || parent == _parent) return;
    // A ring of parents would make every climb to the root endless.
    for (const SceneObject* above = parent; above; above = above->_parent)
        if (above == this) throw InvalidOperationError("An object can't be put under itself: " + Name);
    const Vec3 position = _transform->Position();
    const Quaternion rotation = _transform->Rotation();

    // The row may hold the last pointer to this object, and a hook below may let go of the old
    // parent, so both are held until the end.
    const auto self = shared_from_this(), before = _parent ? _parent->shared_from_this() : nullptr;
    // Siblings goes by _parent, so the object must leave its old row before Place sets the new
    // one.
    Siblings().Remove(*this);
    Place(parent);
    // Only position and rotation are kept. The local scale stays as it is, so under a parent of
    // scale 2 the object becomes twice as large.
    if (keep == KeepPose::World) {
        _transform->SetPosition(position);
        _transform->SetRotation(rotation);
    }
    RefreshActive();
    if (before) static_cast<SceneObject&>(*before).TellChildrenChanged();
    TellParent();
}

void SceneObject::Place(SceneObject* parent) {
    _parent = parent;
    _apart = false;
    Siblings().Add(std::static_pointer_cast<SceneObject>(shared_from_this()));
    _transform->WhenPlaced();
}

int SceneObject::SiblingIndex() const { return Siblings().IndexOf(*this); }

void SceneObject::SetSiblingIndex(int index) {
    if (Siblings().Move(*this, index)) TellParent();
}

void SceneObject::TellChildrenChanged() {
    if (!_watched) return;
    // The list is copied as a hook may add components, and _live is read just before each call as
    // an earlier hook may have disabled the next one.
    const auto components = _components;
    for (const auto& component : components)
        if (component->_live && component->_type->WatchesChildren) component->Run(&Component::WhenChildrenChanged);
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
    const auto slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    // For "Body/Title" this looks for "Body" and asks it for "Title". The first child of that name
    // decides: a second "Body" is not searched, even when only that one has a "Title".
    for (const auto& child : Children())
        if (child->Name == name) return slash == path.npos ? child.get() : child->FindChild(path.substr(slash + 1));
    return nullptr;
}

void SceneObject::SetActive(bool active) {
    if (_ending) return;
    const bool before = std::exchange(_active, active);
    RefreshActive();
    if (active != before) TellParent();
}

// Reads the parent's state in the tree, not its switch, so a parent must be brought up to date
// before its children.
bool SceneObject::ShouldBeActive() const { return _active && !_ending && (_parent ? _parent->_activeInTree : !_apart); }

void SceneObject::RefreshActive() {
    if (ShouldBeActive() == _activeInTree) return;

    // Hooks may change the tree, so they run over a list of their own, when the whole tree knows its new state.
    std::vector<std::shared_ptr<Component>> changed;
    const auto spread = [&](const auto& self, SceneObject& object) -> void {
        object._activeInTree = object.ShouldBeActive();
        // Adds one only when switched off: from 3 it goes to 4 and stays there when switched on,
        // so a routine begun at 3 ends.
        object._timesOff += !object._activeInTree;
        changed.insert(changed.end(), object._components.begin(), object._components.end());
        // A child whose state stays the same is skipped with all below it, such as one that is
        // switched off itself.
        for (const auto& child : object.Children())
            if (child->_activeInTree != child->ShouldBeActive()) self(self, *child);
    };
    spread(spread, *this);

    // A pass of its own, so that WhenCreated has run for the whole list before the next loop
    // enables anything. The conditions are read afresh for each component, as an earlier hook may
    // have switched off or destroyed it.
    for (const auto& component : changed) {
        if (component->_created || component->_ending || component->_destroyed || !component->_owner->_activeInTree) continue;
        component->_created = true;
        component->Run(&Component::WhenCreated);
    }
    for (const auto& component : changed) component->Refresh();
}

Component& SceneObject::Add(const ComponentType& type) {
    if (!type.Make) throw ArgumentError("An abstract component can't be added: " + std::string(type.Name));
    if (_destroyed) throw InvalidOperationError("A destroyed object takes no component: " + Name);
    if (&type == &TypeOf<class Transform>() || &type == &_transform->Type()) return *_transform;
    // Only exactly the needed class counts, not one derived from it. Through the recursion, what
    // that class needs itself comes first.
    if (type.Needs && std::ranges::find(_components, type.Needs, &Component::_type) == _components.end()) Add(*type.Needs);
    Component& component = Attach(type);
    if (auto* transform = dynamic_cast<class Transform*>(&component)) {
        transform->SetLocalPosition(_transform->LocalPosition());
        transform->SetLocalRotation(_transform->LocalRotation());
        transform->SetLocalScale(_transform->LocalScale());
        _transform->_destroyed = true;
        // With [old, A, new] the new transform is copied to the front, giving [new, A, new], and
        // the last entry is then dropped. The old one goes to the world instead of being freed
        // here, as a caller may still be using a reference to it.
        World::Current()._graveyard.push_back(std::exchange(_components.front(), _components.back()));
        _components.pop_back();
        _transform = transform;
        _transform->WhenPlaced();
    }
    // On an active object this runs WhenCreated and WhenEnabled before Add returns; on an inactive
    // one they wait until it is switched on.
    component.Refresh();
    return component;
}

// Runs no hook, so Make can use it on an object that stands nowhere yet, and Add can settle the
// transform first.
Component& SceneObject::Attach(const ComponentType& type) {
    const std::shared_ptr<Component> component = type.Make();
    component->_owner = this;
    component->_type = &type;
    _watched |= type.WatchesChildren;
    _components.push_back(component);
    return *component;
}

void SceneObject::StartAgain() {
    const auto components = _components;
    // A component that has not started yet is left out.
    for (const auto& component : components)
        if (component->_started) component->Run(&Component::WhenStarted);
}

void SceneObject::KeepAcrossScenes() {
    if (_parent) {
        Console::Warning("Only an object at the root can be kept across scenes: " + Name, this);
        return;
    }
    _kept = true;
}

// Asked upwards each time, so a child that moves away from a doomed parent is no longer doomed
// through it.
bool SceneObject::IsDoomed() const { return _doomed || (_parent && _parent->IsDoomed()); }

}  // namespace platform
