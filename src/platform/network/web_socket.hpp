// A link to a web-socket server. Everything it tells arrives on the main thread, in the component's own step.
//
//     link.MessageReceived.Add({this, &Console::OnMessage});
//     link.Connect({.Url = "wss://debug.example.org:5385", .TrustAnchor = pem});
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/basics/delegate.hpp"
#include "platform/basics/enums.hpp"
#include "platform/scene/scene.hpp"

namespace platform {

enum class WebSocketState : std::int32_t { Invalid, Connecting, Connected, Disconnecting, Disconnected };

template <>
struct EnumInfo<WebSocketState> : PlainEnumInfo<WebSocketState> {};

struct WebSocketConfiguration {
    std::string Url;  // ws or wss
    // A certificate or a public key (PEM) that the server of a wss address must prove to have, or a certificate of who certifies
    // it. Without one the device's own authorities decide.
    std::string TrustAnchor{};
    double PingInterval = 0;  // seconds between two ping messages; 0 is none
    std::string PingMessage{};
};

struct WebSocketMessage {
    bool IsBinary = false;
    std::string Content;
};

class WebSocketClient : public Component {
public:
    // No two changes are told in one frame, so that who looks once a frame misses none.
    Event<WebSocketClient&, WebSocketState, WebSocketState> StateChanged;  // from the old to the new one
    Event<WebSocketClient&, const WebSocketMessage&> MessageReceived;

    WebSocketState State() const { return _state; }
    // Connected over TLS to a server that was verified against the configuration's trust anchor.
    bool IsServerAuthenticated() const { return _state == WebSocketState::Connected && _authenticates; }

    // Makes one attempt, in place of the link there was. A bad address or anchor is a FormatError.
    void Connect(WebSocketConfiguration configuration);
    // Texts go out in their order. Without a connection they are dropped.
    void Send(std::string text);

    void EachFrame() override;
    void WhenDestroyed() override;

private:
    class Link;
    void ChangeState(WebSocketState state);

    std::shared_ptr<Link> _link;
    WebSocketState _state = WebSocketState::Invalid;
    bool _authenticates = false;
};

}  // namespace platform
