// Runs a client together with all servers that it talks to. The folder has the game's newest content:
//
//     demo FOLDER CLIENT [OPTION...]
//
// The client also gets a settings file with the servers' addresses, from a folder beside that one. What it ends with is the result.
#include <spawn.h>
#include <sys/wait.h>

#include <csignal>
#include <cstdio>
#include <cstring>
#include <string>
#include <vector>

#include "demo/servers.hpp"

namespace {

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
    const demo::Servers servers(texts[1]);
    std::string settings = servers.WriteSettings(texts[1] + std::string(".settings"));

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
