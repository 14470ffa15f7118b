/*
 * Drives the coroutines that components start. A new one runs at once up to its first wait; from
 * then on the frame loop calls Run with a moment, IsDue compares that with what each routine waits
 * for, and Resume carries it on to its next wait. An empty stack means that a routine is over,
 * whether it finished, failed, was stopped or lost its object, and Run then drops it from the
 * list.
 */
#include "platform/scene/routine.hpp"

#include "platform/basics/console.hpp"
#include "platform/scene/world.hpp"

namespace platform {

std::shared_ptr<RunningRoutine> StartRoutine(Component& owner, Routine routine) {
    return World::Current().Routines().Start(owner, std::move(routine));
}

std::shared_ptr<RunningRoutine> RoutineRunner::Start(Component& owner, Routine routine) {
    auto running = std::make_shared<RunningRoutine>();
    running->_owner = std::static_pointer_cast<Component>(owner.shared_from_this());
    running->_timesOff = owner.Owner()._timesOff;
    running->_stack.push_back(std::move(routine));
    _running.push_back(running);
    Resume(*running);
    return running;
}

void RoutineRunner::Run(Wait::Kind moment) {
    const std::size_t count = _running.size();  // those started meanwhile have had their turn
    bool ended = false;
    for (std::size_t i = 0; i < count; ++i) {
        // A copy of the pointer, since a resumed routine may start another and so move the list's
        // storage.
        const auto routine = _running[i];
        const SceneObject& object = routine->_owner->Owner();
        // The count also catches an object that was switched off and on again between two runs,
        // which IsActive alone would miss.
        const bool orphaned = routine->_owner->IsDestroyed() || !object.IsActive() || object._timesOff != routine->_timesOff;
        try {
            if (orphaned || routine->_stopped) routine->_stack.clear();
            else if (IsDue(*routine, moment)) Resume(*routine);
        } catch (...) {  // of a custom wait
            Console::Exception(std::current_exception(), routine->_owner.get());
            routine->_stack.clear();
        }
        ended |= !routine->IsRunning();
    }
    if (ended) std::erase_if(_running, [](const auto& routine) { return !routine->IsRunning(); });
}

bool RoutineRunner::IsDue(const RunningRoutine& routine, Wait::Kind moment) {
    const FrameClock& clock = World::Current().Clock;
    const Wait::Kind kind = routine._wait ? routine._wait->GetKind() : Wait::Kind::NextFrame;
    if (kind == moment && moment != Wait::Kind::NextFrame) return true;
    // A wait lasts at least until the next frame: one begun in frame 7 is not due in frame 7, even
    // with Seconds(0).
    if (moment != Wait::Kind::NextFrame || routine._since == clock.FrameCount) return false;
    switch (kind) {
        case Wait::Kind::NextFrame: return true;
        case Wait::Kind::Seconds: return clock.Time >= routine._until;
        case Wait::Kind::Custom: return !routine._wait->KeepWaiting();
        default: return false;
    }
}

void RoutineRunner::Resume(RunningRoutine& routine) {
    // Goes on without a pause when a nested routine begins or ends, so nesting costs no frame.
    while (!routine._stack.empty()) {
        const auto frame = routine._stack.back()._frame;
        auto& promise = frame.promise();
        promise.Next = nullptr;
        frame.resume();
        // An error ends the whole stack: the outer routines can't catch what a nested one throws.
        if (promise.Error) {
            Console::Exception(promise.Error, routine._owner.get());
            routine._stack.clear();
        } else if (frame.done()) {
            routine._stack.pop_back();
        } else if (promise.Nested) {
            routine._stack.push_back(std::move(*promise.Nested));
            promise.Nested.reset();
        } else {
            const FrameClock& clock = World::Current().Clock;
            routine._wait = promise.Next;
            routine._since = clock.FrameCount;
            routine._until = clock.Time + (routine._wait ? routine._wait->Duration() : 0);
            return;
        }
    }
}

}  // namespace platform
