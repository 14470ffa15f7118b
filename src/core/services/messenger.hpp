// Events by name. Who listens and who broadcasts agree on the types of the arguments, up to seven, and name them each time:
//
//     Messenger<std::int32_t>::AddListener(MessengerName::MSG_GuideTrigger, {this, &Guide::WhenTriggered});
//     Messenger<std::int32_t>::Broadcast(MessengerName::MSG_GuideTrigger, step);
//     Messenger<>::Broadcast(MessengerName::MSG_GameOver);
//
// Within Dorrik, Messenger takes the game's own events. ::Messenger takes any text, and a game event is there under its member
// name. Main thread only. Whoever listens takes itself off again; loading a scene changes nothing here.
#pragma once

#include <memory>
#include <ranges>
#include <string>
#include <string_view>

#include "enums/MessengerName.hpp"
#include "platform/basics/delegate.hpp"
#include "platform/basics/value.hpp"

namespace Messegers {

template <class... A>
using Callback = platform::Delegate<void(A...)>;

// The listeners of one event, all with the same arguments.
struct Listeners {
    explicit Listeners(std::size_t argumentCount) : ArgumentCount(argumentCount) {}
    virtual ~Listeners() = default;
    const std::size_t ArgumentCount;
};

template <class... A>
struct ListenersOf : Listeners {
    ListenersOf() : Listeners(sizeof...(A)) {}
    platform::Event<A...> Event;
};

// Lets names be looked up without making a string of them.
struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};
// An event without listeners has no entry; only between OnListenerAdding and the adding itself its entry is null.
using EventTable = platform::OrderedMap<std::string, std::shared_ptr<Listeners>, NameHash, std::equal_to<>>;

}  // namespace Messegers

enum class MessengerMode : std::int32_t { DontRequireListener, RequireListener };

// The table of all events, and what is checked before it changes.
class MessengerInternal {
public:
    // A listener with other arguments than those that are there.
    class ListenerException : public platform::Exception {
        using Exception::Exception;
    };
    // No listener where one is required, or listeners with other arguments.
    class BroadcastException : public platform::Exception {
        using Exception::Exception;
    };

    static constexpr MessengerMode DefaultMode = MessengerMode::DontRequireListener;
    static inline Messegers::EventTable EventTable;

    // Whether to go on and add the listener.
    template <class... A>
    static bool OnListenerAdding(std::string_view eventType, const Messegers::Callback<A...>& listener) {
        if (!listener) throw platform::ArgumentNullError("listener");
        const auto& listeners = EventTable.try_emplace(std::string(eventType)).first->second;
        if (!listeners) return true;
        const auto* same = dynamic_cast<const Messegers::ListenersOf<A...>*>(listeners.get());
        if (!same) FailListener(eventType, listeners->ArgumentCount, sizeof...(A));
        const bool isNew = !same->Event.Contains(listener);
        if (!isNew) ReportExisting(eventType, sizeof...(A));
        return isNew;
    }

    // Whether to go on and remove the listener.
    template <class... A>
    static bool OnListenerRemoving(std::string_view eventType, const Messegers::Callback<A...>&) {
        const auto found = EventTable.find(eventType);
        const bool fits = found != EventTable.end() && dynamic_cast<Messegers::ListenersOf<A...>*>(found->second.get());
        if (!fits) ReportNotRemovable(eventType, sizeof...(A));
        return fits;
    }
    static void OnListenerRemoved(std::string_view eventType);
    static void OnBroadcasting(std::string_view eventType, MessengerMode mode);
    static BroadcastException CreateBroadcastSignatureException(std::string_view eventType);

private:
    [[noreturn]] static void FailListener(std::string_view eventType, std::size_t current, std::size_t added);
    static void ReportExisting(std::string_view eventType, std::size_t argumentCount);
    static void ReportNotRemovable(std::string_view eventType, std::size_t argumentCount);
};

template <class... A>
class Messenger {
    static_assert(sizeof...(A) <= 7, "An event has at most seven arguments.");
    using Listeners = Messegers::ListenersOf<A...>;

public:
    using Callback = Messegers::Callback<A...>;

    // A listener that is there already is reported and not added again.
    static void AddListener(std::string_view eventType, Callback listener) {
        if (!MessengerInternal::OnListenerAdding(eventType, listener)) return;
        auto& listeners = MessengerInternal::EventTable.at(eventType);
        if (!listeners) listeners = std::make_shared<Listeners>();
        static_cast<Listeners&>(*listeners).Event.Add(std::move(listener));
    }

    static void RemoveListener(std::string_view eventType, const Callback& listener) {
        if (MessengerInternal::OnListenerRemoving(eventType, listener)) {
            auto& listeners = MessengerInternal::EventTable.at(eventType);
            auto& event = static_cast<Listeners&>(*listeners).Event;
            event.Remove(listener);
            if (event.Count() == 0) listeners = nullptr;
        }
        MessengerInternal::OnListenerRemoved(eventType);
    }

    // In the order of adding. Who is added or removed meanwhile is so from the next broadcast on; an error of a listener reaches
    // the caller and ends the broadcast.
    static void Broadcast(std::string_view eventType, A... arguments, MessengerMode mode = MessengerInternal::DefaultMode) {
        MessengerInternal::OnBroadcasting(eventType, mode);
        const auto found = MessengerInternal::EventTable.find(eventType);
        if (found == MessengerInternal::EventTable.end()) return;
        const auto listeners = std::dynamic_pointer_cast<Listeners>(found->second);
        if (!listeners) throw MessengerInternal::CreateBroadcastSignatureException(eventType);
        listeners->Event(std::forward<A>(arguments)...);
    }

    // Takes off all listeners, whatever their arguments.
    static void ClearListener(std::string_view eventType) requires(sizeof...(A) == 0) {
        MessengerInternal::EventTable.erase(eventType);
    }
};

// For diagnostics: the table itself, not a copy.
class MessengerHelper {
public:
    static const Messegers::EventTable& GetAllEvent() { return MessengerInternal::EventTable; }
    static auto GetAllEventKeys() { return std::views::keys(GetAllEvent()); }
};

namespace Dorrik {

template <class... A>
class Messenger {
    using ByText = ::Messenger<A...>;

public:
    using Callback = Messegers::Callback<A...>;

    static void AddListener(MessengerName name, Callback listener) { ByText::AddListener(Text(name), std::move(listener)); }
    static void RemoveListener(MessengerName name, const Callback& listener) { ByText::RemoveListener(Text(name), listener); }
    static void Broadcast(MessengerName name, A... arguments) {
        ByText::Broadcast(Text(name), std::forward<A>(arguments)..., MessengerMode::DontRequireListener);
    }

private:
    static std::string_view Text(MessengerName name) { return MessengerNameExtensions::ToStringFast(name); }
};

}  // namespace Dorrik
