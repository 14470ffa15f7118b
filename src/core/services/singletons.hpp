// Services that exist once. Component services live on an object of the scene and are reached from anywhere:
//
//     class Invoker : public ComponentSingletonAC<Invoker> { void Construct() override; void Release() override; };
//     Invoker::Inst()->InvokeDelay(...);
//
// A subclass puts its set-up into Construct and its tear-down into Release, and leaves WhenCreated and WhenDestroyed alone.
#pragma once

#include <atomic>
#include <mutex>
#include <string>

#include "platform/basics/console.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

// What both component bases share: one registered object for each concrete class T.
template <class T>
class ComponentSingletonBase : public platform::Component {
public:
    std::string BirthSceneName;
    bool InstInit = false;

    // Once for each object, when an accessor that creates on demand first hands it out.
    virtual void OnInstConstruct() {}
    virtual void Construct() = 0;
    virtual void Release() = 0;

    static bool Exist() { return static_cast<bool>(_instance); }
    static void Destroy() {
        if (Exist()) _instance->ManDestroy();
    }
    // Destroys the component; the object that carried it stays.
    void ManDestroy() { platform::World::Current().Destroy(*this); }
    void InstConstruct() {
        if (InstInit) return;
        OnInstConstruct();
        InstInit = true;
    }

    // A second object of the class sets itself up and leaves the registration alone.
    void WhenCreated() override {
        if (!Exist()) _instance = static_cast<T*>(this);
        BirthSceneName = platform::World::Current().ActiveScene();
        Construct();
    }
    void WhenDestroyed() override {
        Release();
        if (_instance == static_cast<T*>(this)) _instance = nullptr;
    }

protected:
    static T* Registered() { return _instance.Get(); }

    static T* Find() {
        if (!Exist()) _instance = platform::World::Current().Find<T>();
        return Registered();
    }

    static T* FindOrCreate() {
        if (T* found = Find()) return found;
        const std::string name(platform::TypeName<T>());
        platform::Console::Info("No instance of " + name + ", a temporary one is created.");
        _instance = &platform::World::Current().Create("A Temp Instance of " + name).template Add<T>();
        return Registered();
    }

private:
    static inline platform::Handle<T> _instance;
};

// Found in the scene; only InstAC creates one.
template <class T>
class ComponentSingleton : public ComponentSingletonBase<T> {
public:
    static T* Inst() {
        T* const found = ComponentSingleton::Find();
        if (!found)
            platform::Console::Error("No instance of " + std::string(platform::TypeName<T>()) +
                                     ", if you want auto create please use InstAC (AutoCreate) or inherit ComponentSingletonAC");
        return found;
    }

    static T* InstAC() {
        T* const instance = ComponentSingleton::FindOrCreate();
        instance->InstConstruct();
        return instance;
    }

    // In the editor, tells of a class that hides the hooks this base works with.
    void WhenValidated() override {
        if (!platform::Device::Current().IsEditor) return;
        // A hook that can't be named here is the class's own too, and private.
        constexpr bool release = !requires { requires !isOwn<decltype(&T::Release)>; };
        constexpr bool whenDestroyed = !requires { requires !isOwn<decltype(&T::WhenDestroyed)>; };
        constexpr bool construct = !requires { requires !isOwn<decltype(&T::Construct)>; };
        constexpr bool whenCreated = !requires { requires !isOwn<decltype(&T::WhenCreated)>; };
        const std::string name(platform::TypeName<T>());
        if (release && whenDestroyed)
            platform::Console::Error(name + " has both Release and WhenDestroyed; use Release alone.", this);
        if (construct && whenCreated)
            platform::Console::Error(name + " has both Construct and WhenCreated; use Construct alone.", this);
    }

private:
    template <class Hook>
    static constexpr bool isOwn = std::is_same_v<Hook, void (T::*)()>;
};

// Created on demand.
template <class T>
class ComponentSingletonAC : public ComponentSingletonBase<T> {
public:
    static T* Inst() {
        if (T* const registered = ComponentSingletonAC::Registered()) return registered;
        T* const instance = ComponentSingletonAC::FindOrCreate();
        instance->InstConstruct();
        return instance;
    }
};

// A plain object made at first use, from any thread, that lives until the process ends.
template <class T>
class Singleton {
public:
    static T& Inst() {
        if (T* const made = _instance.load(std::memory_order_acquire)) return *made;
        const std::lock_guard lock(_lock);
        if (!_instance.load(std::memory_order_relaxed)) _instance.store(new T(), std::memory_order_release);
        return *_instance.load(std::memory_order_relaxed);
    }
    static bool Exist() { return _instance.load(std::memory_order_acquire) != nullptr; }

private:
    static inline std::atomic<T*> _instance = nullptr;
    static inline std::mutex _lock;
};

// Keeps its object across scene loads.
class DontDestroy : public platform::Component {
public:
    void WhenCreated() override;
};

}  // namespace Dorrik
