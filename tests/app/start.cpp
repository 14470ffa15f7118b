// The whole client as a program of its own, against a server that has newer content.
#include <fcntl.h>
#include <gmock/gmock.h>
#include <signal.h>
#include <spawn.h>
#include <stdlib.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <functional>
#include <string>
#include <thread>
#include <vector>

#include "demo/servers.hpp"
#include "platform/basics/errors.hpp"
#include "platform/device/files.hpp"
#include "support/temporary_folder.hpp"

using namespace testing;

namespace {

// Runs a program to its end, as a person at a terminal would or without anyone.
class Program {
public:
    Program(std::vector<std::string> arguments, bool hasTerminal) {
        int output[2];
        // This end of a pseudo terminal stays with the test: what is written to it reaches the
        // child as typed input. O_NOCTTY keeps the test from taking it as its own controlling
        // terminal.
        _keyboard = posix_openpt(O_RDWR | O_NOCTTY | O_CLOEXEC);
        // The other end can be opened only after grantpt and unlockpt, so both come before the
        // spawn.
        if (pipe2(output, O_CLOEXEC) != 0 || grantpt(_keyboard) != 0 || unlockpt(_keyboard) != 0)
            throw platform::FileError("no terminal");
        posix_spawn_file_actions_t files;
        posix_spawn_file_actions_init(&files);
        // Without a terminal the child reads /dev/null, which is at its end at once, so a question
        // gets no answer.
        posix_spawn_file_actions_addopen(&files, 0, hasTerminal ? ptsname(_keyboard) : "/dev/null", O_RDWR | O_NOCTTY, 0);
        // Both pipe ends close on exec, but the copies made as 1 and 2 don't, so the child keeps
        // just these. Normal output and errors arrive mixed in one stream.
        posix_spawn_file_actions_adddup2(&files, output[1], 1);
        posix_spawn_file_actions_adddup2(&files, output[1], 2);
        std::vector<char*> texts;
        // The pointers lead into the strings of arguments, which outlive the call. posix_spawn
        // needs a null pointer at the end of the list and takes the first text as a path, without
        // a search in PATH.
        for (std::string& argument : arguments) texts.push_back(argument.data());
        texts.push_back(nullptr);
        const int failed = posix_spawn(&_process, texts[0], &files, nullptr, texts.data(), environ);
        posix_spawn_file_actions_destroy(&files);
        // If the parent kept this writing end open, Read would wait forever instead of coming to
        // the end of the output.
        close(output[1]);
        _output = output[0];
        if (failed) throw platform::FileError("can't start " + arguments[0]);
    }
    // Only closes the descriptors. The child is neither ended nor reaped here, so a run has to go
    // through Wait.
    ~Program() {
        close(_output);
        close(_keyboard);
    }
    // A copy would close the same descriptors a second time.
    Program(const Program&) = delete;

    // In the terminal's usual line mode the child gets the text only once a newline follows.
    void Type(const std::string& text) {
        EXPECT_EQ(write(_keyboard, text.data(), text.size()), static_cast<ssize_t>(text.size()));
    }
    void Interrupt() { kill(_process, SIGINT); }
    void Kill() { kill(_process, SIGKILL); }

    // The next output; empty at the end.
    std::string Read() {
        char buffer[4096];
        // Waits until there is output. The end gives 0 and an error -1; both turn into the empty
        // string that ends the callers' loops. A piece may stop in the middle of a line.
        const ssize_t length = read(_output, buffer, sizeof buffer);
        return std::string(buffer, length > 0 ? static_cast<std::size_t>(length) : 0);
    }
    int Wait() {
        int status = 0;
        waitpid(_process, &status, 0);
        // An exit status is 0 or more, and a death by signal is the signal's negative number:
        // SIGKILL gives -9.
        return WIFEXITED(status) ? WEXITSTATUS(status) : -WTERMSIG(status);
    }

private:
    pid_t _process = 0;
    int _output = -1;
    int _keyboard = -1;
};

// Runs a helper program that must succeed. Its output is read to the end before Wait, since a full
// pipe would block the child while the test waits for it. A failed ASSERT_EQ leaves only this
// function; the calling test goes on.
void Execute(const std::vector<std::string>& arguments) {
    Program program(arguments, false);
    std::string output;
    for (std::string piece; !(piece = program.Read()).empty();) output += piece;
    ASSERT_EQ(program.Wait(), 0) << output;
}

// Asks about once a millisecond, so it gives up after 20 seconds at the earliest. Giving up
// records a failure but doesn't stop the caller.
void WaitUntil(const std::function<bool()>& holds) {
    for (int i = 0; i < 20000; ++i) {
        if (holds()) return;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ADD_FAILURE() << "It did not come about.";
}

class StartTest : public Test {
protected:
    // When the text shows up, something happens.
    struct Event {
        std::string Text;
        std::function<void(Program&)> Happens;
    };
    // The text is the question to wait for. before runs in the test's process ahead of the key
    // press, so a server is already changed when the client acts on the answer.
    static Event Press(
        std::string text, int button, std::function<void()> before = [] {}) {
        return {std::move(text), [button, before](Program& client) {
                    before();
                    client.Type(std::to_string(button) + "\n");
                }};
    }
    static Event Interrupt(std::string text) { return {std::move(text), &Program::Interrupt}; }

    // The content and the settings are put in place before a test can call Start. State is then
    // cut down to an empty object; a test that needs what the servers began with puts
    // WithGameServer back.
    StartTest() {
        Publish();
        Servers.WriteSettings(Folder.Path());
        State = "{}";
    }

    // The demo's content, with another text for a part of its recipe.
    void Publish(const std::string& key = SIGNING_KEY, const std::string& part = "", const std::string& instead = "") {
        std::string recipe = platform::ReadFile(SOURCES "/recipe.json");
        // With the defaults, find gives 0 for the empty part and nothing changes. A part that the
        // recipe doesn't have gives npos, and replace then throws std::out_of_range, so a test
        // can't go on with an unchanged recipe by mistake.
        recipe.replace(recipe.find(part), part.size(), instead);
        platform::ReplaceFile(Folder / "recipe.json", recipe);
        // The version is the same at each call, so a test can publish other content under a number
        // that the client has already seen.
        Execute({CONTENT_TOOL, Folder / "recipe.json", "2025-02-01-0", Folder / "content", "--key", key, SOURCES "/versions/new",
                 SOURCES, MODULES, Folder.Path()});
    }

    // One run of the client on this device. Gives its exit status; what it wrote is in Output. Events come in their order.
    int Start(const std::vector<Event>& events = {}, bool hasTerminal = true) {
        // The data folder stays from one Start to the next within a test, so a later run meets
        // what an earlier one left behind.
        Program client({CLIENT, "--settings", Folder / "settings.json", "--resources", DEMO "/application", "--data",
                        Folder / "data", "--seconds", Seconds},
                       hasTerminal);
        Output.clear();
        // The search goes on behind the last text found. That way the same text can be awaited
        // twice, and no event is set off by output from before its predecessor.
        std::size_t seen = 0;
        auto next = events.begin();
        for (std::string piece; !(piece = client.Read()).empty();) {
            Output += piece;
            // Searches the whole Output and not just the piece, because a text may be split
            // between two reads. One piece can also set off several events in a row.
            for (std::size_t found; next != events.end() && (found = Output.find(next->Text, seen)) != Output.npos; ++next) {
                seen = found + next->Text.size();
                next->Happens(client);
            }
        }
        // An event left over means that its text never showed up, even if the client ended well.
        EXPECT_EQ(next, events.end()) << Output;
        return client.Wait();
    }

    // Members are initialised in this order, and the servers take a path inside the folder, so the
    // folder comes first.
    TemporaryFolder Folder;
    demo::Servers Servers{Folder / "content"};
    demo::HttpServer& Server = Servers.Http;
    // A copy, made before the constructor's body overwrites State.
    const std::string WithGameServer = Servers.State;
    std::string& State = Servers.State;
    std::string Seconds = "0.1";  // in the game's logic
    std::string Output;
};

// The greeting tells which content a run ended up with.
constexpr const char *older = "Welcome to version 1.0.0!", *newer = "Welcome to version 1.1.0!";

}  // namespace

TEST_F(StartTest, InstallsNewerContentOnce) {
    EXPECT_EQ(Start(), 0) << Output;
    EXPECT_THAT(Output, AllOf(HasSubstr("Downloading "), HasSubstr("[##########] "), HasSubstr(newer)));
    // The second run has the same data folder and must find the content there.
    EXPECT_EQ(Start(), 0) << Output;
    EXPECT_THAT(Output, AllOf(Not(HasSubstr("Downloading ")), HasSubstr(newer)));
}

TEST_F(StartTest, ShowsTheHomePage) {
    EXPECT_EQ(Start({}, false), 0) << Output;
    EXPECT_THAT(Output, AllOf(HasSubstr("HomePage:  [Gold: 100]  [Barracks]  [Build]\n"),
                              HasSubstr("HomePage:  [Gold: 40]  [Barracks]  [Factory]  [Build]\n")));
    EXPECT_THAT(Output, Not(HasSubstr("Texts stay empty")));
}

TEST_F(StartTest, LostFilesAreDownloadedAgain) {
    EXPECT_EQ(Start({}, false), 0) << Output;
    // Only the bundles go. The rest of the data folder stays, so the client has to notice by
    // itself that they are missing.
    for (const auto& file : std::filesystem::directory_iterator(Folder / "data/packages/DefaultPackage/bundles"))
        std::filesystem::remove(file);
    EXPECT_EQ(Start({}, false), 0) << Output;
    EXPECT_THAT(Output, AllOf(HasSubstr("Downloading "), HasSubstr(newer)));
}

TEST_F(StartTest, GoesOnWithoutPublishedContent) {
    // Without a version to be had, a new device still starts, with the older greeting.
    Server.Misbehave(".version", {.Status = 404});
    EXPECT_EQ(Start({}, false), 0) << Output;
    EXPECT_THAT(Output, HasSubstr(older));
}

TEST_F(StartTest, TriesAgain) {
    // The faults are met one after the other: while connections are refused, no bundle can break
    // off. Each is lifted just before its 1 is typed, so the same run gets through.
    Server.Refuse();
    Server.Misbehave(".bundle", {.BreakAfter = 100});
    EXPECT_EQ(Start({Press("The server can't be reached.", 1, [&] { Server.Accept(); }),
                     Press("The download broke off.", 1, [&] { Server.Behave(); })}),
              0)
        << Output;
    EXPECT_THAT(Output, HasSubstr(newer));
}

// The refusal that TriesAgain gets over ends this run with status 1, as nobody can press a button.
TEST_F(StartTest, AFailureEndsARunThatNobodyWatches) {
    Server.Refuse();
    EXPECT_EQ(Start({}, false), 1);
    EXPECT_THAT(Output, HasSubstr("The server can't be reached."));
}

// An optional upgrade has two buttons and OK is the second; a mandatory one has only OK, which is
// then the first. The client takes SIGINT as a normal end with status 0; a death by that signal
// would come out of Wait as -2.
TEST_F(StartTest, OffersUpgrades) {
    State = R"({"versionState": {"Upgrade": true, "Url": "http://store.example"}})";
    EXPECT_EQ(Start({}, false), 0) << Output;
    EXPECT_THAT(Output, AllOf(HasSubstr("[1] Cancel  [2] OK"), HasSubstr(newer)));
    const std::string store = "Open in a browser: http://store.example";
    EXPECT_EQ(Start({Press("[2] OK", 2), Interrupt(store)}), 0) << Output;
    State = R"({"versionState": {"Upgrade": true, "Mandatory": true, "Url": "http://store.example"}})";
    EXPECT_EQ(Start({Press("[1] OK", 1), Interrupt(store)}), 0) << Output;
    EXPECT_THAT(Output, Not(HasSubstr("Welcome")));
}

TEST_F(StartTest, RefusesForeignContent) {
    Execute({"/usr/bin/openssl", "genpkey", "-algorithm", "ed25519", "-out", Folder / "foreign.pem"});
    // The content itself is complete, but signed with a key that the client doesn't expect.
    Publish(Folder / "foreign.pem");
    EXPECT_EQ(Start({}, false), 1) << Output;
    EXPECT_THAT(Output, AllOf(HasSubstr("a wrong signature"), Not(HasSubstr("Welcome to"))));
    // The right key signs the content while the client waits at its question, so one run sees both
    // the refusal and the success.
    EXPECT_EQ(Start({Press("The list of new content could not be loaded.", 1, [&] { Publish(); })}), 0) << Output;
    EXPECT_THAT(Output, HasSubstr(newer));
}

TEST_F(StartTest, LogicThatCannotBeEnteredIsMendedUnderItsNumber) {
    // Takes the signing of one entry out of the recipe. The list of content is still accepted, so
    // the refusal comes later than with a foreign key and offers nothing but Close.
    Publish(SIGNING_KEY, R"("Key": "Shop", "Sign": true)", R"("Key": "Shop")");
    EXPECT_EQ(Start({Press("its signature is wrong.  [1] Close", 1)}), 0) << Output;
    EXPECT_THAT(Output, Not(HasSubstr("Welcome to")));
    // The number is still 2025-02-01-0, so the next run must not take an equal version as proof
    // that it has the right files.
    Publish();
    EXPECT_EQ(Start(), 0) << Output;
    EXPECT_THAT(Output, HasSubstr(newer));
}

TEST_F(StartTest, StartsAnewWhenTheContentDemandsIt) {
    // Names the very version that Publish uses. The file is written first, as the recipe is about
    // to refer to it.
    platform::ReplaceFile(Folder / "RestartVersionData.json", R"({"Versions": ["2025-02-01-0"]})");
    const std::string first = R"({ "File": "GameVersion.json" })";
    // Adds an entry by replacing an existing one with itself and the new one.
    Publish(SIGNING_KEY, first, first + R"(, { "File": "RestartVersionData.json" })");
    EXPECT_EQ(Start({Press("The game must start again.", 1)}), 0) << Output;
    EXPECT_THAT(Output, Not(HasSubstr("Welcome to")));
    // The demand holds for one run only; the second must get through to the greeting.
    EXPECT_EQ(Start(), 0) << Output;
    EXPECT_THAT(Output, HasSubstr(newer));
}

// Each kill comes when a server has done its part and the client hasn't heard of it.
TEST_F(StartTest, AKillAtAnyStepLosesNoPaidOrder) {
    State = WithGameServer;
    // Long enough for the events to end each run, and not its own time.
    Seconds = "60";
    const auto requests = [&](const std::string& path) { return std::ranges::count(Server.Requests(), "POST " + path); };
    const std::string pending = Folder / "data/uncompletedOrderNos.json";
    const std::string verify = "/quilpsdk_server/iap/verifysdkpaydata", deliver = "/game/delivery",
                      acknowledge = "/quilpsdk_server/iap/consumeorder";
    int order = 0;
    for (const std::string& step : {verify, deliver, acknowledge}) {
        // Each round uses two orders: 1 and 2 for the first step, then 3 and 4, then 5 and 6. The
        // odd one is cut off by the kill, the even one is bought by the run that follows.
        const std::string killed = std::to_string(++order), next = std::to_string(++order);
        // The request arrives and is counted, but its answer is held back, which leaves time for
        // the kill.
        Server.Misbehave(step, {.Delay = 60});
        // Earlier rounds have made such requests too, so only a rise above this count shows that
        // the step was reached.
        const auto before = requests(step);
        EXPECT_EQ(Start({{"Paid order " + killed,
                          [&](Program& client) {
                              WaitUntil([&] { return requests(step) > before; });
                              client.Kill();
                          }}}),
                  -SIGKILL)
            << Output;
        EXPECT_THAT(platform::ReadFile(pending), HasSubstr(R"("OrderNo": ")" + killed + '"'));

        Server.Behave();
        EXPECT_EQ(Start({{"Delivered order " + next,
                          [&](Program& client) {
                              // An empty list means that the order cut off before and the new one
                              // are both settled; an interrupt ahead of that would prove nothing.
                              WaitUntil([&] { return platform::ReadFile(pending) == "[]"; });
                              client.Interrupt();
                          }}}),
                  0)
            << Output;
    }
    EXPECT_THAT(Output, HasSubstr("The store offers 60 gems for $0.99"));
    // Order 3 is sent for delivery twice and still handed out once.
    EXPECT_THAT(Servers.Game.HandedOut(), UnorderedElementsAre("1", "2", "3", "4", "5", "6"));
    EXPECT_EQ(requests(deliver), 7);  // again where the game server's answer was lost
    // One for each order: order 5 was cut off after its acknowledgement had arrived, and the next
    // run doesn't send it again.
    EXPECT_EQ(requests(acknowledge), 6);
}
