// Serves a folder with game content, as the content and state server of a client that runs meanwhile:
//
//     demo FOLDER CLIENT [OPTION...]
//
// The client also gets a settings file with the server's addresses. What it ends with is the result.
#include <spawn.h>
#include <sys/wait.h>

#include <csignal>
#include <cstdio>
#include <cstring>
#include <string>
#include <vector>

#include "demo/http_server.hpp"
#include "platform/data/json.hpp"
#include "platform/device/files.hpp"

namespace {

struct Addresses {
    std::string StateServer, ContentServer;
    static void Members(auto& self, auto&& v) { v("StateServer", self.StateServer), v("ContentServer", self.ContentServer); }
};

constexpr const char* state = R"({"url": {"ServerList": [{"id": "demo", "url": "127.0.0.1:7001", "timeZone": "UTC"}]}})";

volatile pid_t client = 0;

// Ctrl-C reaches the client by itself, which then quits. A request to end is passed on.
void LeaveSignalsToTheClient() {
    std::signal(SIGINT, [](int) {});
    std::signal(SIGTERM, [](int signal) {
        if (client) kill(client, signal);
    });
}

}  // namespace

int main(int count, char** texts) {
    if (count < 3) {
        std::fputs("demo FOLDER CLIENT [OPTION...]\n", stderr);
        return 2;
    }
    const std::string folder = texts[1];
    demo::HttpServer server(folder);
    server.Answer("/state", [](std::string_view) { return state; });
    std::string settings = platform::JoinPath(folder, "settings.json");
    platform::ReplaceFile(settings, platform::ToJson(Addresses{server.Address() + "state", server.Address()}), false);

    std::string option = "--settings";
    std::vector<char*> arguments{texts[2], option.data(), settings.data()};
    arguments.insert(arguments.end(), texts + 3, texts + count + 1);  // with the null at the end
    LeaveSignalsToTheClient();
    pid_t started;
    if (const int error = posix_spawnp(&started, texts[2], nullptr, nullptr, arguments.data(), environ)) {
        std::fprintf(stderr, "%s: %s\n", texts[2], std::strerror(error));
        return 1;
    }
    client = started;
    int status = 0;
    while (waitpid(started, &status, 0) < 0 && errno == EINTR) {}
    return WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
}
