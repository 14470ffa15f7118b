// Callbacks that can be compared, and lists of them.
#pragma once

#include <algorithm>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "platform/errors.hpp"

namespace platform {

template <class Signature>
class Delegate;

// A function, a method with its object, or any callable. Two delegates are equal when they call the same function on the same
// object; a lambda equals only copies of its own delegate. The object must outlive the delegate or be taken off first.
template <class R, class... A>
class Delegate<R(A...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    Delegate(R (*function)(A...)) {
        if (function) Bind(function, nullptr, [](const Delegate& self, A... arguments) -> R {
            return self.Kept<R (*)(A...)>()(std::forward<A>(arguments)...);
        });
    }

    template <class T, class Base>
        requires std::is_base_of_v<Base, T>
    Delegate(T* target, R (Base::*method)(A...)) {
        Bind(method, static_cast<Base*>(target), CallMethod<Base>);
    }

    template <class F>
        requires(!std::is_same_v<std::remove_cvref_t<F>, Delegate> && !std::is_convertible_v<F, R (*)(A...)> &&
                 std::is_invocable_r_v<R, F&, A...>)
    Delegate(F&& callable) : _state(std::make_shared<std::remove_cvref_t<F>>(std::forward<F>(callable))) {
        _target = _state.get();
        _call = [](const Delegate& self, A... arguments) -> R {
            return std::invoke(*static_cast<std::remove_cvref_t<F>*>(self._target), std::forward<A>(arguments)...);
        };
    }

    explicit operator bool() const { return _call != nullptr; }

    R operator()(A... arguments) const {
        if (!_call) throw NullReferenceError("An empty delegate was called.");
        return _call(*this, std::forward<A>(arguments)...);
    }

    bool operator==(const Delegate& other) const {
        return _call == other._call && _target == other._target && std::memcmp(_function, other._function, sizeof(_function)) == 0;
    }

private:
    template <class T>
    static R CallMethod(const Delegate& self, A... arguments) {
        return (static_cast<T*>(self._target)->*self.Kept<R (T::*)(A...)>())(std::forward<A>(arguments)...);
    }
    template <class F>
    void Bind(F function, void* target, R (*call)(const Delegate&, A...)) {
        static_assert(sizeof(F) <= sizeof(_function));
        std::memcpy(_function, &function, sizeof(F));
        _target = target;
        _call = call;
    }
    template <class F>
    F Kept() const {
        F function;
        std::memcpy(&function, _function, sizeof(F));
        return function;
    }

    R (*_call)(const Delegate&, A...) = nullptr;
    void* _target = nullptr;
    unsigned char _function[2 * sizeof(void*)] = {};
    std::shared_ptr<void> _state;
};

// Subscribers in the order they came. A call runs over the list as it was when the call began.
template <class... A>
class Event {
public:
    using Handler = Delegate<void(A...)>;

    void Add(Handler handler) {
        if (!handler) return;
        auto changed = _handlers ? std::make_shared<List>(*_handlers) : std::make_shared<List>();
        changed->push_back(std::move(handler));
        _handlers = std::move(changed);
    }

    // Takes off the last equal one; false when there is none.
    bool Remove(const Handler& handler) {
        if (!_handlers) return false;
        const auto found = std::find(_handlers->rbegin(), _handlers->rend(), handler);
        if (found == _handlers->rend()) return false;
        auto changed = std::make_shared<List>(*_handlers);
        changed->erase(changed->begin() + (_handlers->rend() - found - 1));
        _handlers = changed->empty() ? nullptr : std::move(changed);
        return true;
    }

    void Clear() { _handlers = nullptr; }
    std::size_t Count() const { return _handlers ? _handlers->size() : 0; }
    bool Contains(const Handler& handler) const {
        return _handlers && std::ranges::find(*_handlers, handler) != _handlers->end();
    }

    void operator()(A... arguments) const {
        if (!_handlers) return;
        const auto handlers = _handlers;
        for (const Handler& handler : *handlers) handler(arguments...);
    }

private:
    using List = std::vector<Handler>;
    std::shared_ptr<const List> _handlers;
};

}  // namespace platform
