/*
 * Hands a text to a named object of the current scene on the main thread: its components that are
 * a MessageReceiver are asked one after the other, and the console hears of it when none takes the
 * text.
 */
#include "platform/scene/messages.hpp"

#include "platform/basics/console.hpp"
#include "platform/basics/main_thread.hpp"
#include "platform/scene/world.hpp"

namespace platform {

void SendSceneMessage(std::string object, std::string method, std::string text) {
    MainThread::Run([object = std::move(object), method = std::move(method), text = std::move(text)] {
        bool taken = false;
        if (const SceneObject* const found = World::Current().Find(object)) {
            const std::vector components(found->Components().begin(), found->Components().end());  // a receiver may change them
            // Each receiver is asked, also after one has taken the message.
            for (const auto& component : components)
                if (auto* const receiver = CastTo<MessageReceiver>(component.get())) taken |= receiver->Receive(method, text);
        }
        if (!taken) Console::Error("Nobody takes the message " + method + " for " + object + ".");
    });
}

}  // namespace platform
