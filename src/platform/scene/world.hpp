// The running game: its scenes, its clock and its frame loop. There is one at a time, and all of it belongs to the main thread.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <utility>
#include <vector>

#include "platform/basics/delegate.hpp"
#include "platform/scene/scene.hpp"

namespace platform {

class RoutineRunner;
class FrameWaits;
class Sequences;

// Engine time in seconds. It moves only from frame to frame, so all readers of one frame agree.
struct FrameClock {
    std::int32_t FrameCount = 0;
    float TimeScale = 1;           // may be set; 0 stands still
    float FixedDeltaTime = 0.02f;  // may be set
    double Time = 0;
    double DeltaTime = 0;
    double UnscaledTime = 0;
    double UnscaledDeltaTime = 0;
    double SmoothDeltaTime = 0;
    double FixedTime = 0;  // of the latest fixed step
    double FixedUnscaledTime = 0;
};

class World {
public:
    World();
    // Destroys every object, then every task and routine still waiting.
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    // The world that runs now. Without one this is an error.
    static World& Current();
    static bool Exists();

    FrameClock Clock;

    // One frame, `seconds` of real time after the one before: fixed steps, WhenStarted of new components, EachFrame,
    // animations, work posted by other threads, tasks, routines, EachFrameLate, what listeners of Drawing rebuild, routines that
    // wait for the end of the frame, and last the destruction of what was doomed in it.
    void Frame(double seconds);
    // Called once a frame when everything has moved, to bring the screen up to date.
    Event<> Drawing;

    // Under a rectangle of the user interface the new object has one too.
    SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    // The root of a template: an object apart from every scene. Nothing runs on it and on what is put under it.
    std::shared_ptr<SceneObject> CreateTemplate(std::string name);
    // A copy of a template or of a living object with all below it, at the same place relative to its own parent. Components
    // keep their listed members; what they referred to inside the original they refer to inside the copy.
    SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr) { return Copy(original, parent, {}); }
    // The same at a place in the world.
    SceneObject& Instantiate(const SceneObject& original, SceneObject* parent, Vec3 position, Quaternion rotation) {
        return Copy(original, parent, std::pair(position, rotation));
    }

    const std::string& ActiveScene() const { return _scene; }
    // Destroys the objects of the scene before, but for those that are kept, and starts an empty one.
    void LoadScene(std::string name);
    std::span<const std::shared_ptr<SceneObject>> Roots() const { return _roots.All(); }

    // The first active object of that name, or the first component of that class on an active object; null when there is none.
    SceneObject* Find(std::string_view name) const;
    template <class T>
    T* Find() const {
        T* found = nullptr;
        VisitActive([&](SceneObject& object) { return (found = object.Get<T>()) != nullptr; });
        return found;
    }

    // At the end of this frame; until then the object works on, but searches don't find it.
    void Destroy(SceneObject& object);
    void Destroy(Component& component);
    // Before this returns, but for what is being destroyed already: a hook may ask for that again. Whoever holds the object can
    // still read its fields.
    void DestroyNow(SceneObject& object);
    void DestroyNow(Component& component);

    // Runs WhenQuitting everywhere and ends the frame loop. Only the first call counts.
    void Quit(int exitCode = 0);
    bool IsQuitting() const { return _quitting; }
    int ExitCode() const { return _exitCode; }

    RoutineRunner& Routines() { return *_routines; }
    FrameWaits& Waits() { return *_waits; }
    class Sequences& Sequences() {
        return *_sequences;
    }
    // What a room above this one keeps for the running game: made when first asked for, and gone with the world.
    template <class T>
    T& Part() {
        for (const auto& [type, part] : _parts)
            if (type == typeid(T)) return *static_cast<T*>(part.get());
        return *std::static_pointer_cast<T>(_parts.emplace_back(typeid(T), std::make_shared<T>()).second);
    }

private:
    friend class Component;
    friend class SceneObject;
    struct Schedule;

    // Walks active objects that aren't doomed, parents first, until the visitor returns true.
    template <class F>
    bool VisitActive(F&& visit) const {
        for (const auto& root : Roots())
            if (VisitActive(*root, visit)) return true;
        return false;
    }
    template <class F>
    static bool VisitActive(SceneObject& object, F& visit) {
        if (!object.IsActive() || object._doomed) return false;
        if (visit(object)) return true;
        for (const auto& child : object.Children())
            if (VisitActive(*child, visit)) return true;
        return false;
    }
    SceneObject& Copy(const SceneObject& original, SceneObject* parent, std::optional<std::pair<Vec3, Quaternion>> pose);
    void Advance(double seconds);
    void WentLive(Component& component);
    void Bury();

    std::string _scene;
    Siblings _roots;
    std::unique_ptr<Schedule> _schedule;
    std::unique_ptr<RoutineRunner> _routines;
    std::unique_ptr<FrameWaits> _waits;
    std::unique_ptr<class Sequences> _sequences;
    std::vector<std::pair<std::type_index, std::shared_ptr<void>>> _parts;
    std::vector<std::weak_ptr<SceneObject>> _templates;  // one that refers to itself would outlive everything
    std::vector<std::shared_ptr<Object>> _doomed;
    std::vector<std::shared_ptr<Object>> _graveyard;
    bool _quitting = false;
    int _exitCode = 0;
};

}  // namespace platform
