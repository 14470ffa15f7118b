/*
 * Holds the checks and messages behind the Messenger templates, which call them around each change
 * of the event table and before each broadcast. A listener with the wrong arguments is an
 * exception when added but only a line in the log when removed. OnListenerRemoved takes out events
 * that have lost their last listener, and OnBroadcasting relies on that when it takes an entry as
 * proof of a listener.
 */
#include "core/services/messenger.hpp"

#include <fmt/format.h>

#include "platform/basics/console.hpp"

using platform::Console;

namespace {

// As the log has always named the kinds of callbacks: "Callback", "Callback`1" ...
std::string CallbackName(std::size_t argumentCount) {
    // Tells the number of arguments, not their types: a listener for one integer and one for one
    // string get the same name.
    return argumentCount == 0 ? "Callback" : fmt::format("Callback`{}", argumentCount);
}

}  // namespace

// Must not return: OnListenerAdding goes on to use the result of its cast, which is null when it
// comes here.
void MessengerInternal::FailListener(std::string_view eventType, std::size_t current, std::size_t added) {
    throw ListenerException(
        fmt::format("Attempting to add listener with inconsistent signature for event type {}. Current listeners have "
                    "type {} and listener being added has type {}",
                    eventType, CallbackName(current), CallbackName(added)));
}

void MessengerInternal::ReportExisting(std::string_view eventType, std::size_t argumentCount) {
    Console::Error(fmt::format("Attempting to add listener with exist callback {} for event type {}", CallbackName(argumentCount),
                               eventType));
}

void MessengerInternal::ReportNotRemovable(std::string_view eventType, std::size_t argumentCount) {
    const auto found = EventTable.find(eventType);
    // The order matters: an unknown event has no entry to look into, and a null entry has no
    // ArgumentCount to report.
    if (found == EventTable.end())
        Console::Error(fmt::format("Attempting to remove listener for type {} but Messenger doesn't know about this event type.",
                                   eventType));
    else if (!found->second)
        Console::Error(
            fmt::format("Attempting to remove listener with for event type {} but current listener is null.", eventType));
    else
        Console::Error(
            fmt::format("Attempting to remove listener with inconsistent signature for event type {}. Current listeners "
                        "have type {} and listener being removed has type {}",
                        eventType, CallbackName(found->second->ArgumentCount), CallbackName(argumentCount)));
}

// Called after every attempt to remove, even a refused one. RemoveListener sets the entry to null
// once no listener is left, and only such an entry is erased.
void MessengerInternal::OnListenerRemoved(std::string_view eventType) {
    const auto found = EventTable.find(eventType);
    if (found != EventTable.end() && !found->second) EventTable.erase(found);
}

void MessengerInternal::OnBroadcasting(std::string_view eventType, MessengerMode mode) {
    if (mode == MessengerMode::RequireListener && !EventTable.contains(eventType))
        throw BroadcastException(fmt::format("Broadcasting message {} but no listener found.", eventType));
}

MessengerInternal::BroadcastException MessengerInternal::CreateBroadcastSignatureException(std::string_view eventType) {
    return BroadcastException(
        fmt::format("Broadcasting message {} but listeners have a different signature than the broadcaster.", eventType));
}
