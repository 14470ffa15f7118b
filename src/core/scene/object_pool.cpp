/*
 * Keeps switched-off objects ready for their next use, in two ways. The manager finds or makes the
 * pool of a template, notes which pool an instance came from, and by that note sends it back when
 * it is given up. The recycler fills its slots in the constructor and afterwards just marks them
 * taken or free.
 */
#include "core/scene/object_pool.hpp"

#include <algorithm>

#include "platform/basics/console.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

using platform::Handle;
using platform::Quaternion;
using platform::SceneObject;
using platform::Vec3;
using platform::World;

SceneObject& ObjectPool::Instantiate(SceneObject* parent, Vec3 position, Quaternion rotation) {
    while (!_pool.empty()) {
        const Handle<SceneObject> instance = _pool.front();
        _pool.pop_front();
        // Without this, Recycle would take the instance's next return for a repeated one and
        // ignore it.
        _parked.erase(instance.Shared().get());
        if (!instance || instance->IsDoomed()) continue;  // someone destroyed it while it waited
        // The parent comes first, so that the world pose set below holds under the new one.
        instance->SetParent(parent);
        instance->Transform().SetPosition(position);
        instance->Transform().SetRotation(rotation);
        instance->SetActive(true);
        instance->StartAgain();
        return *instance;
    }
    return World::Current().Instantiate(*Template, parent, position, rotation);
}

void ObjectPool::Recycle(SceneObject& instance) {
    // The insertion is test and entry in one. A second return of a waiting instance stops here;
    // otherwise the queue would hold it twice and two callers would get the same object.
    if (instance.IsDestroyed() || !_parked.insert(&instance).second) return;
    instance.SetActive(false);
    instance.SetParent(&ObjectPoolManager::Inst().Owner());
    _pool.emplace_back(&instance);
}

ObjectPoolManager& ObjectPoolManager::Inst() {
    if (!_instance) _instance = World::Current().Find<ObjectPoolManager>();
    if (!_instance) _instance = &World::Current().Create("ObjectPoolManager").Add<ObjectPoolManager>();
    return *_instance;
}

SceneObject& ObjectPoolManager::CreatePooled(SceneObject& original, SceneObject* parent, Vec3 position, Quaternion rotation) {
    ObjectPoolManager& manager = Inst();
    ObjectPool& pool = manager._template2Pool.try_emplace(&original, original).first->second;
    SceneObject& instance = pool.Instantiate(parent, position, rotation);
    // The map of pools doesn't move its elements when it grows, so this pointer stays good.
    manager._instance2Pool[instance.weak_from_this()] = &pool;
    return instance;
}

void ObjectPoolManager::DestroyPooled(SceneObject& instance) {
    if (!_instance) return;
    const auto pool = _instance->_instance2Pool.find(instance.weak_from_this());
    if (pool != _instance->_instance2Pool.end()) {
        pool->second->Recycle(instance);
    } else {
        platform::Console::Warning("Destroying non-pooled object " + instance.Name, &instance);
        World::Current().Destroy(instance);
    }
}

void ObjectPoolManager::DestroyPooled(SceneObject& instance, float delay) {
    if (!_instance) return;
    // It has no captures, since the lambda is gone when the wait ends; its arguments live on in
    // the coroutine.
    const auto later = [](Handle<SceneObject> waiting, float seconds) -> platform::Routine {
        co_yield platform::Seconds(seconds);
        if (waiting) DestroyPooled(*waiting);
    };
    platform::StartRoutine(*_instance, later(&instance, delay));
}

ObjectRecycler::ObjectRecycler(const SceneObject& original, std::int32_t maxObjects) {
    for (std::int32_t i = 0; i < maxObjects; ++i) {
        const auto& pose = original.Transform();
        SceneObject& copy = World::Current().Instantiate(original, nullptr, pose.Position(), pose.Rotation());
        copy.SetActive(false);
        _objectStore.emplace_back(&copy);
        _availableObjects.push_back(true);
    }
}

SceneObject* ObjectRecycler::NextFree() {
    const auto count = static_cast<std::int32_t>(_objectStore.size());
    // Starts at the slot found last, which is marked as taken by now, and passes over copies that
    // were destroyed.
    for (; _nextFreeLoopStart < count; ++_nextFreeLoopStart) {
        const auto slot = static_cast<std::size_t>(_nextFreeLoopStart);
        if (!_availableObjects[slot] || !_objectStore[slot]) continue;
        _availableObjects[slot] = false;
        return _objectStore[slot].Get();
    }
    return nullptr;
}

void ObjectRecycler::FreeObject(SceneObject& instance) {
    const auto found = std::ranges::find(_objectStore, &instance);
    if (found == _objectStore.end()) return;
    const auto slot = static_cast<std::int32_t>(found - _objectStore.begin());
    // With the search at 5, freeing slot 2 moves it back to 2, while freeing slot 7 leaves it at
    // 5.
    _nextFreeLoopStart = std::min(_nextFreeLoopStart, slot);
    instance.SetActive(false);
    _availableObjects[static_cast<std::size_t>(slot)] = true;
}

}  // namespace Dorrik
