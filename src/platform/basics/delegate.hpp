// Callbacks that can be compared, and lists of them.
#pragma once

#include <algorithm>
#include <atomic>
#include <cstring>
#include <functional>
#include <memory>
#include <thread>
#include <utility>
#include <vector>

#include "platform/basics/errors.hpp"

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
        if (function)
            Bind(function, nullptr, [](const Delegate& self, A... arguments) -> R {
                return self.Kept<R (*)(A...)>()(std::forward<A>(arguments)...);
            });
    }

    template <class T, class Base>
        requires(std::is_base_of_v<Base, T>)
    Delegate(T* target, R (Base::*method)(A...)) { Bind(method, static_cast<Base*>(target), CallMethod<Base>); }

    template <class F>
        requires(std::is_class_v<std::remove_cvref_t<F>> && !std::is_same_v<std::remove_cvref_t<F>, Delegate> &&
                 std::is_invocable_r_v<R, F&, A...>)
    Delegate(F&& callable) {
        if constexpr (std::is_convertible_v<F, R (*)(A...)>) {  // a lambda that holds nothing
            *this = static_cast<R (*)(A...)>(callable);
            return;
        }
        _state = std::make_shared<std::remove_cvref_t<F>>(std::forward<F>(callable));
        _target = _state.get();
        _call = [](const Delegate& self, A... arguments) -> R {
            return std::invoke(*static_cast<std::remove_cvref_t<F>*>(self._target), std::forward<A>(arguments)...);
        };
    }

    explicit operator bool() const { return _call != nullptr; }

    R operator()(A... arguments) const {
        if (!_call) Fail();
        return _call(*this, std::forward<A>(arguments)...);
    }

    bool operator==(const Delegate& other) const {
        return _call == other._call && _target == other._target &&
               std::memcmp(_function, other._function, sizeof(_function)) == 0;
    }

private:
    [[noreturn, gnu::cold]] static void Fail() { throw NullReferenceError("An empty delegate was called."); }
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

// Subscribers in the order they came. A call runs over the list as it was when the call began. Any thread may add and remove.
template <class... A>
class Event {
public:
    using Handler = Delegate<void(A...)>;

    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;
    // In place of all that were there; an empty handler leaves none.
    Event& operator=(Handler handler) {
        Clear();
        Add(std::move(handler));
        return *this;
    }

    void Add(Handler handler) {
        if (!handler) return;
        {
            const Lock lock(_busy);
            if (IsAlone()) return _handlers->push_back(std::move(handler));
        }
        Change([&](List& handlers) { handlers.push_back(handler); });
    }

    // Takes off the last equal one; false when there is none.
    bool Remove(const Handler& handler) {
        if (!handler) return false;
        Handler gone;  // what it holds may do anything as it goes
        {
            const Lock lock(_busy);
            if (IsAlone()) {
                const auto found = std::find(_handlers->rbegin(), _handlers->rend(), handler);
                if (found == _handlers->rend()) return false;
                gone = std::exchange(*found, Handler());
                // Empty places are closed only when they are many, so that thousands can go one after another.
                if (++_empty > _handlers->size() / 2) {
                    std::erase(*_handlers, Handler());
                    _empty = 0;
                }
                return true;
            }
        }
        bool removed = false;
        Change([&](List& handlers) {
            const auto found = std::find(handlers.rbegin(), handlers.rend(), handler);
            removed = found != handlers.rend();
            if (removed) handlers.erase(std::next(found).base());
        });
        return removed;
    }

    void Clear() {
        Handlers gone;
        const Lock lock(_busy);
        _handlers.swap(gone);
        _empty = 0;
    }
    std::size_t Count() const {
        const auto handlers = Current();
        return handlers ? handlers->size() - static_cast<std::size_t>(std::ranges::count(*handlers, Handler())) : 0;
    }
    bool Contains(const Handler& handler) const {
        const auto handlers = Current();
        return handler && handlers && std::ranges::find(*handlers, handler) != handlers->end();
    }

    void operator()(A... arguments) const {
        Each([&](const Handler& handler) { handler(arguments...); });
    }
    // Hands over one handler after the other, for a caller that goes on when one has failed.
    template <class F>
    void Each(const F& call) const {
        const auto handlers = Current();
        if (!handlers) return;
        for (const Handler& handler : *handlers)
            if (handler) call(handler);
    }

private:
    using List = std::vector<Handler>;
    using Handlers = std::shared_ptr<List>;  // changed in place while no call runs over it

    // Held while the pointer is read or replaced, or one handler comes or goes: shorter than any wait.
    class Lock {
    public:
        explicit Lock(std::atomic_flag& busy) : _busy(busy) {
            while (_busy.test_and_set(std::memory_order_acquire)) std::this_thread::yield();
        }
        ~Lock() { _busy.clear(std::memory_order_release); }
        Lock(const Lock&) = delete;

    private:
        std::atomic_flag& _busy;
    };

    bool IsAlone() const {
        if (!_handlers || _handlers.use_count() != 1) return false;
        std::atomic_thread_fence(std::memory_order_acquire);
        return true;
    }

    std::shared_ptr<const List> Current() const {
        const Lock lock(_busy);
        return _handlers;
    }

    // On a copy, and once more on the newer list when another thread was faster. Nothing of a handler runs under the lock.
    template <class F>
    void Change(const F& change) {
        for (;;) {
            const std::shared_ptr<const List> before = Current();
            auto changed = before ? std::make_shared<List>(*before) : std::make_shared<List>();
            std::erase(*changed, Handler());
            change(*changed);
            Handlers after = std::move(changed);
            const Lock lock(_busy);
            if (_handlers != before) continue;
            _handlers.swap(after);
            _empty = 0;
            return;
        }
    }

    Handlers _handlers;
    std::size_t _empty = 0;
    mutable std::atomic_flag _busy;
};

}  // namespace platform
