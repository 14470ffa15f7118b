// All servers that a client talks to, on one address of this machine.
#pragma once

#include <string>

#include "demo/game_server.hpp"
#include "demo/http_server.hpp"
#include "demo/sdk_servers.hpp"

namespace demo {

class Servers {
public:
    // The content server serves that folder.
    explicit Servers(std::string contentFolder);

    // Into the folder, which should be none that is served: keys are in it. Gives the name of the client's settings file.
    std::string WriteSettings(const std::string& folder) const;

    GameServer Game;
    SdkServers Sdk{Game};
    std::string State;  // what the state server answers; at first, where the game server is
    HttpServer Http;    // ends before those that answer on it
};

}  // namespace demo
