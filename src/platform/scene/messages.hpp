// How native code of the device calls back: with a text for an object of the scene, both object and method by name.
#pragma once

#include <string>
#include <string_view>

namespace platform {

// A component that takes such texts implements this too.
class MessageReceiver {
public:
    virtual ~MessageReceiver() = default;
    // False when it has no method of that name.
    virtual bool Receive(std::string_view method, const std::string& text) = 0;
};

// From the main thread it arrives before this returns, from any other one in the next frame. A message that nobody takes and an
// error of the receiver are written to the console.
void SendSceneMessage(std::string object, std::string method, std::string text);

}  // namespace platform
