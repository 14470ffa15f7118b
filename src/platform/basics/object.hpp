// The root of everything that is shared by reference: scene objects, components, models, items.
#pragma once

#include <memory>

namespace platform {

class Object : public std::enable_shared_from_this<Object> {
public:
    virtual ~Object() = default;
    // True once the engine has taken the object out of the game. Its fields stay readable while anyone holds it.
    virtual bool IsDestroyed() const { return false; }

protected:
    Object() = default;
    Object(const Object&) : enable_shared_from_this() {}
    Object& operator=(const Object&) { return *this; }
};

// Whether there is nothing to work with: no object, or one that was destroyed.
inline bool IsMissing(const Object* object) { return !object || object->IsDestroyed(); }

// A shared reference that tests as none once its object is destroyed.
template <class T>
class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* object) : _object(object ? std::static_pointer_cast<T>(object->shared_from_this()) : nullptr) {}
    template <class U>
        requires(std::is_convertible_v<U*, T*>)
    Handle(const Handle<U>& other) : _object(other.Shared()) {}

    explicit operator bool() const { return _object && !_object->IsDestroyed(); }
    // The object while it lives, else null.
    T* Get() const { return *this ? _object.get() : nullptr; }
    // Fields may be read through these after the object was destroyed.
    T* operator->() const { return _object.get(); }
    T& operator*() const { return *_object; }
    const std::shared_ptr<T>& Shared() const { return _object; }

    friend bool operator==(const Handle& a, const Handle& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Handle& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Handle& a, std::nullptr_t) { return !a; }

private:
    std::shared_ptr<T> _object;
};

}  // namespace platform
