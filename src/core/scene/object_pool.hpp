// Scene objects that are used again instead of being created and destroyed.
#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "platform/scene/routine.hpp"
#include "platform/scene/scene.hpp"

namespace Dorrik {

// The waiting instances of one template, without limit.
class ObjectPool {
public:
    explicit ObjectPool(platform::SceneObject& original) : Template(&original) {}

    const platform::Handle<platform::SceneObject> Template;

    std::int32_t Count() const { return static_cast<std::int32_t>(_pool.size()); }
    // The instance that waited longest, its components started again; a new copy when none waits. The pose is in world space.
    platform::SceneObject& Instantiate(platform::SceneObject* parent, platform::Vec3 position, platform::Quaternion rotation);
    // Switches the instance off and puts it under the manager, where it waits.
    void Recycle(platform::SceneObject& instance);

private:
    std::deque<platform::Handle<platform::SceneObject>> _pool;
    std::unordered_set<const platform::SceneObject*> _parked;  // the same ones
};

// One pool for each template. The manager lives in the scene in which it was first needed, and the waiting instances go with it.
class ObjectPoolManager : public platform::Component {
public:
    static ObjectPoolManager& Inst();

    static platform::SceneObject& CreatePooled(platform::SceneObject& original, platform::Vec3 position,
                                               platform::Quaternion rotation) {
        return CreatePooled(original, nullptr, position, rotation);
    }
    static platform::SceneObject& CreatePooled(platform::SceneObject& original, platform::SceneObject* parent,
                                               platform::Vec3 position, platform::Quaternion rotation);

    // Hands the instance back, at once or after so many seconds of game time. One that no pool made is destroyed.
    static void DestroyPooled(platform::SceneObject& instance);
    static void DestroyPooled(platform::SceneObject& instance, float delay);

    void WhenStarted() override { Owner().Transform().SetPosition({0, 0, 5000}); }
    void WhenQuitting() override { _instance = nullptr; }

private:
    std::unordered_map<const platform::SceneObject*, ObjectPool> _template2Pool;  // the pool keeps its template alive
    // Weak, so that an instance which the game destroyed frees what it held.
    std::map<std::weak_ptr<platform::Object>, ObjectPool*, std::owner_less<>> _instance2Pool;

    static inline platform::Handle<ObjectPoolManager> _instance;
};

// A fixed number of copies of one template, made beforehand.
class ObjectRecycler {
public:
    ObjectRecycler(const platform::SceneObject& original, std::int32_t maxObjects);

    // A free copy, still switched off; null when all are taken.
    platform::SceneObject* NextFree();
    // Does nothing with an object that is none of the copies.
    void FreeObject(platform::SceneObject& instance);

private:
    std::vector<platform::Handle<platform::SceneObject>> _objectStore;
    std::vector<bool> _availableObjects;
    std::int32_t _nextFreeLoopStart = 0;  // no free copy lies before it
};

}  // namespace Dorrik
