/*
 * Drives the scene frame by frame and owns the end of objects and components. A frame moves the
 * clock, starts new components, runs their frame hooks along with sequences, posted work, waits
 * and routines, then draws and buries. Components enter the schedule through WentLive and are
 * dropped lazily once they are off. Destroy only queues; DestroyNow runs the ending hooks and puts
 * the dead in a graveyard, which keeps their memory valid until Bury. One world can exist at a
 * time, reached through Current().
 */
#include "platform/scene/world.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/main_thread.hpp"
#include "platform/device/preferences.hpp"
#include "platform/scene/routine.hpp"
#include "platform/scene/task.hpp"
#include "platform/scene/tween.hpp"

namespace platform {

namespace {

World* current = nullptr;

using ComponentList = std::vector<std::shared_ptr<Component>>;

}  // namespace

// Which components have something to do in a frame, in execution order. Those that were switched off are dropped at the next
// pass, so that switching thousands of them costs nothing more.
struct World::Schedule {
    // Holds what has gone live without having started; Frame empties it.
    ComponentList ToStart;
    // New entries wait here, so InFrame and LateInFrame don't change while a pass walks them.
    ComponentList Added;
    ComponentList InFrame;
    ComponentList LateInFrame;
    // Set when a pass meets a component that is off, so that Merge searches the lists only when
    // there is something to drop.
    bool Dirty = false;

    // _scheduled means that a component stands in Added or in the frame lists. One switched off
    // and on again between merges keeps the mark and isn't entered twice.
    void Merge() {
        if (std::exchange(Dirty, false)) {
            const auto isOff = [](const std::shared_ptr<Component>& component) { return !component->_live; };
            // The marks are cleared before anything is erased. A component that is dropped can
            // then be entered again when it next goes live.
            for (const auto& component : InFrame) component->_scheduled &= component->_live;
            for (const auto& component : LateInFrame) component->_scheduled &= component->_live;
            std::erase_if(InFrame, isOff);
            std::erase_if(LateInFrame, isOff);
        }
        if (Added.empty()) return;
        const auto order = [](const std::shared_ptr<Component>& component) { return component->Type().ExecutionOrder; };
        for (const auto& component : std::exchange(Added, {})) {
            if (!component->_live) {
                component->_scheduled = false;
                continue;
            }
            if (component->Type().InFrame) InFrame.push_back(component);
            if (component->Type().LateInFrame) LateInFrame.push_back(component);
        }
        // Stable, so components with equal execution order keep the order in which they were
        // added.
        std::ranges::stable_sort(InFrame, {}, order);
        std::ranges::stable_sort(LateInFrame, {}, order);
    }

    // Whether a component is live is asked right before its hook, so one switched off earlier in
    // the same pass is skipped, and again after it, in case the hook switched it off.
    void Pass(const ComponentList& list, void (Component::*hook)()) {
        for (const auto& component : list) {
            if (component->_live) component->Run(hook);
            Dirty |= !component->_live;
        }
    }
};

World::World()
    : _schedule(std::make_unique<Schedule>()),
      _routines(std::make_unique<RoutineRunner>()),
      _waits(std::make_unique<FrameWaits>()),
      _sequences(std::make_unique<class Sequences>()) {
    // Checked before current is set, so a failed second world leaves the running one in place.
    if (current) throw InvalidOperationError("There is a world already.");
    current = this;
    MainThread::Adopt();
}

// The order matters. Objects go first, while routines, waits and sequences still exist for their
// hooks. Tasks are abandoned before the waits they may stand in are freed. current is cleared
// last, so that code run by these steps still finds a world.
World::~World() {
    while (!Roots().empty()) DestroyNow(*Roots().back());
    // Templates are held weakly here; those that nobody keeps any more are already gone.
    for (const auto& original : _templates)
        if (const auto kept = original.lock()) DestroyNow(*kept);
    Bury();
    _routines.reset();
    AbandonTasks();
    MainThread::Discard();
    _waits.reset();
    _sequences.reset();
    _parts.clear();
    current = nullptr;
}

World& World::Current() {
    if (!current) throw InvalidOperationError("No world is running.");
    return *current;
}

bool World::Exists() { return current != nullptr; }

void World::Advance(double seconds) {
    ++Clock.FrameCount;
    Clock.UnscaledDeltaTime = seconds;
    Clock.UnscaledTime += seconds;
    Clock.DeltaTime = seconds * Clock.TimeScale;
    Clock.Time += Clock.DeltaTime;
    // Each frame counts for a fifth: after 0.02, a frame of 0.04 gives 0.024. The first frame has
    // nothing before it and counts whole.
    Clock.SmoothDeltaTime = Clock.FrameCount == 1 ? Clock.DeltaTime : Clock.SmoothDeltaTime * 0.8 + Clock.DeltaTime * 0.2;
    // A fixed step of 0 or less turns fixed steps off and keeps the division below from going
    // wrong.
    if (Clock.FixedDeltaTime <= 0) return;
    // However long the pause was, waiting routines see one fixed step a frame at most; the clock takes all of them.
    const double steps = std::floor((Clock.Time - Clock.FixedTime) / Clock.FixedDeltaTime);
    if (steps < 1) return;
    Clock.FixedTime += steps * Clock.FixedDeltaTime;
    Clock.FixedUnscaledTime = Clock.UnscaledTime;
    _routines->Run(Wait::Kind::FixedStep);
}

void World::Frame(double seconds) {
    Advance(seconds);
    // Goes by index and copies the pointer, because a start hook may lengthen the list and move
    // its elements.
    for (std::size_t i = 0; i < _schedule->ToStart.size(); ++i) {  // those that they make start now too
        const auto component = _schedule->ToStart[i];
        // One that is off by now is dropped unstarted; WentLive enters it again when it comes
        // back. The second check covers one that was entered twice.
        if (!component->_live || component->_started) continue;
        component->_started = true;
        component->Run(&Component::WhenStarted);
    }
    _schedule->ToStart.clear();
    // After the starts, so that components which have just gone live get their frame hook in this
    // same frame.
    _schedule->Merge();
    _schedule->Pass(_schedule->InFrame, &Component::EachFrame);
    _sequences->Advance();
    // Results from pool threads arrive here. A wait that a resumed task begins now carries this
    // frame's number, so the poll below leaves it for a later frame.
    MainThread::RunPosted();
    _waits->Poll();
    _routines->Run(Wait::Kind::NextFrame);
    _schedule->Pass(_schedule->LateInFrame, &Component::EachFrameLate);
    Drawing.Each([](const Event<>::Handler& draw) {
        try {
            draw();
        } catch (...) { Console::Exception(std::current_exception()); }
    });
    _routines->Run(Wait::Kind::EndOfFrame);
    // Near the very end, so that what was doomed during the frame stays usable until the hooks and
    // drawing are over.
    Bury();
    Preferences::Current().WriteChanges();
}

SceneObject& World::Create(std::string name, SceneObject* parent) {
    // A child gets the same type of transform as its parent, a root the plain one.
    const auto object = SceneObject::Make(std::move(name), parent ? parent->Transform().Type() : TypeOf<Transform>());
    object->Place(parent);
    object->RefreshActive();
    object->TellParent();
    return *object;
}

std::shared_ptr<SceneObject> World::CreateTemplate(std::string name) {
    auto made = SceneObject::Make(std::move(name), TypeOf<Transform>());
    // Clearing expired entries at each new template keeps the list from growing with dead ones.
    std::erase_if(_templates, [](const auto& original) { return original.expired(); });
    _templates.push_back(made);
    return made;
}

// Works in two steps: first the whole tree is built and each original is mapped to its copy, then
// the contents are copied with that map at hand. Placing, validating and activating follow once
// the contents are there.
SceneObject& World::Copy(const SceneObject& original, SceneObject* parent, std::optional<std::pair<Vec3, Quaternion>> pose) {
    if (original._destroyed) throw InvalidOperationError("A destroyed object can't be copied: " + original.Name);
    Copies copies;
    std::vector<std::pair<const Component*, Component*>> components;
    std::vector<SceneObject*> objects;
    const auto make = [&](const auto& self, const SceneObject& from) -> std::shared_ptr<SceneObject> {
        const auto object = SceneObject::Make(from.Name, from.Transform().Type());
        static_cast<SceneLabels&>(*object) = from;
        object->_active = from._active;
        objects.push_back(object.get());
        copies.emplace(&from, object.get());
        for (const auto& component : from._components) {
            // The first component is the transform, which the new object already has; the others
            // are attached in the same order.
            Component& copy = component == from._components.front() ? object->Transform() : object->Attach(component->Type());
            copy._enabled = component->_enabled;
            copies.emplace(component.get(), &copy);
            components.emplace_back(component.get(), &copy);
        }
        for (const auto& child : from.Children()) {
            // What is about to be destroyed isn't copied.
            if (child->_doomed) continue;
            const auto copy = self(self, *child);
            copy->_parent = object.get();
            object->_children.Add(copy);
        }
        return object;
    };
    const auto root = make(make, original);
    // Must wait for the complete map, since a component may refer to one that comes later in the
    // tree.
    for (const auto& [from, copy] : components)
        if (from->Type().Copy) from->Type().Copy(*from, *copy, copies);

    root->Place(parent);
    for (SceneObject* object : objects) object->Transform().WhenPlaced();
    // Set after placing and before the validation hooks, which thus see the final pose.
    if (pose) {
        root->Transform().SetPosition(pose->first);
        root->Transform().SetRotation(pose->second);
    }
    for (const auto& [from, copy] : components) copy->Run(&Component::WhenValidated);
    root->RefreshActive();
    root->TellParent();
    return *root;
}

void World::LoadScene(std::string name) {
    // A copy of the row, since destroying takes roots out of it. One that a hook has destroyed
    // meanwhile is passed over by DestroyNow.
    const std::vector<std::shared_ptr<SceneObject>> before(Roots().begin(), Roots().end());
    for (const auto& root : before)
        if (!root->_kept) DestroyNow(*root);
    _scene = std::move(name);
}

SceneObject* World::Find(std::string_view name) const {
    SceneObject* found = nullptr;
    VisitActive([&](SceneObject& object) {
        if (object.Name == name) found = &object;
        return found != nullptr;
    });
    return found;
}

void World::WentLive(Component& component) {
    const auto shared = std::static_pointer_cast<Component>(component.shared_from_this());
    // Entered each time it goes live until it has started; Frame sorts out repeats.
    if (!component._started) _schedule->ToStart.push_back(shared);
    if (!component._scheduled && (component.Type().InFrame || component.Type().LateInFrame)) {
        component._scheduled = true;
        _schedule->Added.push_back(shared);
    }
}

void World::Destroy(SceneObject& object) {
    if (object._doomed || object._destroyed) return;
    // The mark keeps an object from being queued twice, and Copy leaves out children that have it.
    object._doomed = true;
    _doomed.push_back(object.shared_from_this());
}

void World::Destroy(Component& component) {
    // May be queued more than once; DestroyNow ignores a component that is already ending or
    // destroyed.
    if (!component._destroyed) _doomed.push_back(component.shared_from_this());
}

// Ends a whole tree, parents before children. The list of the tree grows while it is walked: each
// object in turn runs its components' ending hooks, then its children leave its row and join the
// list. The marks for destroyed are set only after all hooks have run.
void World::DestroyNow(SceneObject& object) {
    if (object._ending) return;
    const bool ran = !object.IsTemplate();  // what never began has nothing to end
    // Held until the last line, as a hook might otherwise let go of the parent's last holder.
    const auto parent = object._parent ? object._parent->shared_from_this() : nullptr;
    std::vector<std::shared_ptr<SceneObject>> tree;
    // It leaves its row first, so that a hook that empties the row comes to an end.
    const auto begin = [&](SceneObject& each) {
        tree.push_back(std::static_pointer_cast<SceneObject>(each.shared_from_this()));
        each._doomed = each._ending = true;
        each.Siblings().Remove(each);
    };
    const auto beginBelow = [&](const SceneObject& each) {
        while (!each.Children().empty()) begin(*each.Children().front());
    };
    begin(object);
    // Switched off before its children are taken from it and before any ending hook runs.
    object._active = false;
    object.RefreshActive();
    int roundsLeft = 100;  // one that makes another like itself as it ends would never be done
    for (std::size_t i = 0; i < tree.size(); ++i) {
        // A copy, because a hook may add or remove components of this object.
        const auto components = tree[i]->_components;
        for (const auto& component : components)
            if (ran && !component->_destroyed && !std::exchange(component->_ending, true))
                component->Run(&Component::WhenDestroyed);
        beginBelow(*tree[i]);
        // What hooks have put under those that had their turn goes too.
        if (i + 1 == tree.size() && roundsLeft-- > 0)
            for (std::size_t earlier = 0; earlier < i; ++earlier) beginBelow(*tree[earlier]);
    }
    // Until here the hooks could still reach the parent. The graveyard now holds each object, so
    // references to it stay valid until Bury.
    for (const auto& each : tree) {
        each->_parent = nullptr;
        each->_destroyed = true;
        for (const auto& component : each->_components) component->_destroyed = true;
        _graveyard.push_back(each);
    }
    if (parent) static_cast<SceneObject&>(*parent).TellChildrenChanged();
}

void World::DestroyNow(Component& component) {
    if (component._destroyed || component._ending) return;
    // Only DestroyNow of the whole object ends a transform.
    if (&component == component._owner->_transform) throw InvalidOperationError("An object can't be without its transform.");
    // Set before the hooks, so that one which destroys this component again returns at once.
    component._ending = true;
    // Holds the component after it is erased from its owner's list, until the graveyard has it.
    const auto kept = std::static_pointer_cast<Component>(component.shared_from_this());
    component.SetEnabled(false);
    component.Run(&Component::WhenDestroyed);
    component._destroyed = true;
    std::erase(component._owner->_components, kept);
    _graveyard.push_back(kept);
}

// Hooks may doom more, which goes at once too.
void World::Bury() {
    // By index and with a copied pointer, since hooks may lengthen the queue while it is worked
    // through.
    for (std::size_t i = 0; i < _doomed.size(); ++i) {
        const auto doomed = _doomed[i];
        if (auto* object = dynamic_cast<SceneObject*>(doomed.get())) DestroyNow(*object);
        else DestroyNow(static_cast<Component&>(*doomed));
    }
    _doomed.clear();
    // Taken out first: whatever dies while these are dropped goes into a fresh graveyard and waits
    // for the next call.
    for (const auto& dead : std::exchange(_graveyard, {})) {
        if (auto* object = dynamic_cast<SceneObject*>(dead.get())) {
            for (const auto& component : object->_components) component->DropDead();
        } else {
            auto& component = static_cast<Component&>(*dead);
            component.DropDead();
            component._owner = &SceneObject::Gone();  // removed alone: its object no longer knows it
        }
    }
}

void World::Quit(int exitCode) {
    // Later calls change nothing, so the first exit code stays.
    if (std::exchange(_quitting, true)) return;
    _exitCode = exitCode;
    // Collected before any hook runs, since hooks may change the tree. The list also keeps each
    // component alive until its turn. Inactive objects are included.
    std::vector<std::shared_ptr<Component>> all;
    const auto collect = [&](const auto& self, const SceneObject& object) -> void {
        for (const auto& component : object._components)
            if (component->_created) all.push_back(component);
        for (const auto& child : object.Children()) self(self, *child);
    };
    for (const auto& root : Roots()) collect(collect, *root);
    for (const auto& component : all) component->Run(&Component::WhenQuitting);
}

}  // namespace platform
