/*
 * Checks HTTP requests against a demo server in this process, against RawServer, which sends
 * prepared answers as they are, and against an openssl server in a process of its own. SendHttp
 * returns a task; Finish waits for it and gives the answer or throws the failure, which ErrorOf
 * turns into text. The tests go from plain answers through time limits, odd answers, kept
 * connections and redirects to certificates. Those that end the program or change its environment
 * run in child processes.
 */
#include "platform/network/http.hpp"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>

#include "demo/http_server.hpp"
#include "platform/device/files.hpp"
#include "support/game_test.hpp"
#include "support/raw_server.hpp"
#include "support/temporary_folder.hpp"

using namespace platform;
using testing::HasSubstr;

class HttpTest : public GameTest {
protected:
    HttpTest() { ReplaceFile(Folder / "a.txt", "some text", false); }

    Task<HttpResponse> Get(const std::string& name, double timeout = 0, double stall = 0) {
        return SendHttp({.Url = Server.Address() + name, .Timeout = timeout, .StallTimeout = stall});
    }
    // Gives "none" on success. An error of another type isn't caught, so the test also fails when
    // the wrong kind comes.
    template <class Error>
    std::string ErrorOf(const Task<HttpResponse>& task) {
        try {
            Finish(task);
        } catch (const Error& error) { return error.Message(); }
        return "none";
    }

    // Must be declared before Server, which is given its path.
    TemporaryFolder Folder;
    demo::HttpServer Server{Folder.Path()};
};

TEST_F(HttpTest, AnswersArriveOnTheMainThread) {
    Server.Answer("/echo", [](std::string_view body) { return "you said " + std::string(body); });
    // The query is sent to the server, the part behind # is not.
    const auto file = Get("a.txt?t=1#here");
    const auto echo =
        SendHttp({.Method = "POST", .Url = Server.Address() + "echo", .Headers = {{"connection", "Close"}}, .Body = "hello"});
    const HttpResponse answer = Finish(file);
    EXPECT_EQ(answer.Body, "some text");
    EXPECT_EQ(answer.StatusLine(), "HTTP/1.1 200 OK");
    EXPECT_EQ(*answer.Header("content-length"), "9");
    EXPECT_EQ(Finish(echo).Body, "you said hello");
    // Both requests are under way together, so their order isn't fixed.
    EXPECT_THAT(Server.Requests(), testing::UnorderedElementsAre("GET /a.txt?t=1", "POST /echo"));
}

TEST_F(HttpTest, FailuresSayWhatHappened) {
    // A status of 404 is an error, too. Its message leaves out the query, which may hold something
    // private.
    EXPECT_THAT(ErrorOf<HttpError>(Get("none?secret=1")),
                testing::AllOf(HasSubstr("HTTP/1.1 404"), testing::Not(HasSubstr("secret"))));
    // The connection ends after 4 of the 9 bytes, which must not pass for a whole answer.
    Server.Misbehave("a.txt", {.BreakAfter = 4});
    EXPECT_THAT(ErrorOf<HttpError>(Get("a.txt")), HasSubstr("a.txt: "));
    Server.Refuse();
    EXPECT_THAT(ErrorOf<HttpError>(Get("a.txt")), HasSubstr("refused"));
}

TEST_F(HttpTest, EndsInTime) {
    Server.Misbehave("a.txt", {.Delay = 60});
    // First the limit for the whole request, then the one for a time without progress.
    EXPECT_NE(ErrorOf<TimedOutError>(Get("a.txt", 0.05)), "none");
    EXPECT_NE(ErrorOf<TimedOutError>(Get("a.txt", 0, 0.05)), "none");
    std::stop_source stop;
    const auto cancelled = SendHttp({.Url = Server.Address() + "a.txt"}, stop.get_token());
    RunFrames(2);
    EXPECT_FALSE(cancelled.IsDone());
    stop.request_stop();
    EXPECT_NE(ErrorOf<CancelledError>(cancelled), "none");
    // A token that is already stopped cancels a request made later.
    EXPECT_NE(ErrorOf<CancelledError>(SendHttp({.Url = Server.Address() + "a.txt"}, stop.get_token())), "none");
}

TEST_F(HttpTest, TakesNoMoreThanItWants) {
    Server.Answer("/long", [](std::string_view) { return std::string(1000, 'x'); });
    const auto ask = [&](std::int64_t largest) {
        return SendHttp({.Method = "POST", .Url = Server.Address() + "long", .LargestBody = largest});
    };
    // The limit is inclusive: 1000 bytes fit into 1000 but not into 999.
    EXPECT_EQ(Finish(ask(1000)).Body.size(), 1000u);
    EXPECT_THAT(ErrorOf<HttpError>(ask(999)), HasSubstr("limit"));
}

TEST_F(HttpTest, TakesAnswersAsServersGiveThem) {
    // The megabyte of x stands where a line end is due, so that a reader without a limit would go
    // on collecting.
    const std::string chunked = "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n", endless(1 << 20, 'x');
    const struct {
        std::string Answer, Outcome;
    } cases[] = {
        {"HTTP/1.1 200\r\nContent-Length: 2\r\n\r\nhi", "hi"},
        {"HTTP/1.1 500\r\nContent-Length: 0\r\n\r\n", "HTTP/1.1 500"},
        {"HTTP/1.1 x00\r\nContent-Length: 0\r\n\r\n", "bad status"},
        {"HTTP/1.1 100 Continue\r\n\r\nHTTP/1.1 103\r\nLink: x\r\n\r\n" + RawServer::Ok("late"), "late"},
        {chunked + "2;a=b\r\nhi\r\n0\r\nX: y\r\n\r\n", "hi"},
        {chunked + "2;" + endless, "overflow"},
        {chunked + "2\r\nhi\r\n0\r\nX: " + endless, "overflow"},
    };
    // In turn: no reason phrase, an error status, a status that is no number, interim answers to
    // be skipped, a chunk with an extension and a trailer, and an endless extension and trailer.
    for (const auto& [answer, outcome] : cases) {
        RawServer server([&](const std::string&) { return answer; });
        const auto asked = SendHttp({.Url = "http://" + server.Address()});
        // Waits without throwing, so that asked.Get() can give the body or the error below.
        RunUntilDone(asked);
        std::string came;
        try {
            came = asked.Get().Body;
        } catch (const HttpError& error) { came = error.Message(); }
        EXPECT_THAT(came, HasSubstr(outcome));
    }
}

TEST_F(HttpTest, KeepsConnectionsThatAreUseful) {
    std::atomic<int> ignored = 0;
    RawServer server([&](const std::string&) -> std::optional<std::string> {
        // Counts down only while above zero; returning nothing leaves the request unanswered.
        if (ignored > 0 && ignored-- > 0) return std::nullopt;
        return RawServer::Ok("hi");
    });
    // Requests that are given this object share its open connections.
    const auto connections = KeepHttpConnections();
    const auto ask = [&](double stall = 0) {
        return SendHttp({.Url = "http://" + server.Address(), .StallTimeout = stall, .Connections = connections});
    };
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Finish(ask()).Body, "hi");
    EXPECT_EQ(server.Connections(), 1);
    server.Drop();
    // The kept connection is gone, which the caller must not notice: the request succeeds over a
    // second one.
    EXPECT_EQ(Finish(ask()).Body, "hi");
    EXPECT_EQ(server.Connections(), 2);

    // A server that takes a second request and never answers it gets only first ones from then on.
    ignored = 1;
    EXPECT_NE(ErrorOf<TimedOutError>(ask(0.05)), "none");
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Finish(ask()).Body, "hi");
    // The request that timed out used connection 2 again. The two after it open one each, which
    // makes 4; with reuse it would have been 3.
    EXPECT_EQ(server.Connections(), 4);
}

TEST_F(HttpTest, FinishesBeforeItTells) {
    std::string received;
    HttpRequest request{.Url = Server.Address() + "a.txt"};
    request.Receive = [&](const HttpResponse&, std::string_view piece) { received += piece; };
    // Runs after the last piece and before the task is done, so its exception becomes the outcome
    // of the request.
    request.Finish = [&] { received += ", whole"; };
    Finish(SendHttp(request));
    EXPECT_EQ(received, "some text, whole");
    request.Finish = [] { throw FormatError("damaged"); };
    EXPECT_EQ(ErrorOf<FormatError>(SendHttp(request)), "damaged");
}

// A byte now and then keeps no transfer alive.
TEST_F(HttpTest, ATrickleIsAStall) {
    ReplaceFile(Folder / "large", std::string(20000, 'x'), false);
    // In the half second allowed, about 25 of the 20000 bytes arrive; that is too few to count as
    // progress.
    Server.SetBytesPerSecond(50);
    EXPECT_NE(ErrorOf<TimedOutError>(Get("large", 0, 0.5)), "none");
}

// A slow transfer isn't a stalled one.
TEST_F(HttpTest, GivesTheBodyPieceByPiece) {
    const std::string content(20000, 'x');
    ReplaceFile(Folder / "large", content, false);
    // The body takes about 0.8 seconds, longer than the stall limit of 0.5, but bytes keep coming.
    Server.SetBytesPerSecond(25000);
    std::string received;
    int pieces = 0;
    HttpRequest request{.Url = Server.Address() + "large", .StallTimeout = 0.5};
    request.Receive = [&](const HttpResponse& head, std::string_view piece) {
        EXPECT_EQ(head.Status, 200);
        // The first call comes with the head alone and an empty piece; later ones always bring
        // bytes.
        EXPECT_EQ(piece.empty(), pieces == 0);
        received += piece;
        ++pieces;
    };
    // What Receive was given isn't collected in Body as well.
    EXPECT_EQ(Finish(SendHttp(request)).Body, "");
    EXPECT_EQ(received, content);
    EXPECT_GT(pieces, 5);

    // An exception from Receive ends the request and reaches the caller unchanged.
    request.Receive = [](const HttpResponse&, std::string_view) { throw FormatError("unwanted"); };
    EXPECT_EQ(ErrorOf<FormatError>(SendHttp(request)), "unwanted");
}

TEST_F(HttpTest, RefusesWhatIsNoAddress) {
    for (const char* url : {"", "a.txt", "ftp://host/a", "http://", "http://:80/", "http://me@host/", "http://ho st/",
                            "http://host:x/", "http://host:123456/", "http://[::1/", "http://host\r\nX: 1/"})
        EXPECT_NE(ErrorOf<ArgumentError>(SendHttp({.Url = url})), "none") << url;
    // A line break in a value would begin a further header, so it is refused.
    EXPECT_NE(ErrorOf<ArgumentError>(SendHttp({.Url = Server.Address(), .Headers = {{"a", "b\r\nc: d"}}})), "none");
    // In a path, such characters are escaped instead. The file doesn't exist, hence the HttpError,
    // which isn't of interest here.
    ErrorOf<HttpError>(Get("a b\r\nX: é"));
    // The one request that arrived: those refused above were not sent.
    EXPECT_THAT(Server.Requests(), testing::ElementsAre("GET /a%20b%0D%0AX:%20%C3%A9"));
}

TEST_F(HttpTest, FollowsRedirectsWhereAsked) {
    RawServer moving([&](const std::string& request) {
        const std::string status = request.substr(request.find('/') + 1, 3);  // the path says how it is redirected
        // 302 leads to a path on the same server, 307 from there to the other server, and 303 to
        // /done.
        const std::string place = status == "302" ? "/307" : status == "307" ? Server.Address() + "echo" : "/done";
        // The first nine characters hold the method and path, as in "GET /done".
        if (status == "don") return RawServer::Ok(request.substr(0, 9));
        return "HTTP/1.1 " + status + " Moved\r\nContent-Length: 0\r\nLocation: " + place + "\r\n\r\n";
    });
    Server.Answer("/echo", [](std::string_view body) { return "you said " + std::string(body); });
    const auto post = [&](const std::string& path, int redirects) {
        return SendHttp({.Method = "POST", .Url = "http://" + moving.Address() + path, .Body = "hi", .Redirects = redirects});
    };
    // Method and body survive both the 302 and the 307, whereas the 303 below turns the POST into
    // a GET.
    EXPECT_EQ(Finish(post("/302", 2)).Body, "you said hi");
    EXPECT_EQ(Finish(post("/303", 1)).Body, "GET /done");
    // When the allowed redirects are used up, the next one is reported as an error.
    EXPECT_THAT(ErrorOf<HttpError>(post("/302", 1)), HasSubstr("307 Moved"));
    EXPECT_THAT(ErrorOf<HttpError>(post("/302", 0)), HasSubstr("302 Moved"));
}

using HttpDeathTest = HttpTest;

TEST_F(HttpDeathTest, TheProgramEndsWithoutWaiting) {
    // Starts the program anew for the child instead of just forking, since a fork would not carry
    // over the other threads.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // The request is still waiting for its answer when the child exits. If the exit waited too,
    // the alarm would kill the child after 10 seconds and the exit code would not be 0.
    EXPECT_EXIT(
        {
            alarm(10);
            Server.Misbehave("a.txt", {.Delay = 60});
            Get("a.txt");
            RunFrames(3);
            std::exit(0);
        },
        testing::ExitedWithCode(0), "");
}

// Asks a web server that isn't ours, whose certificate is made out to "localhost".
class SecureHttpDeathTest : public HttpTest {
protected:
    static pid_t Start(std::vector<std::string> words) {
        std::vector<char*> arguments;
        // The pointers lead into words, a copy that lives until the end of the call. The list has
        // to end with a null pointer.
        for (std::string& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        posix_spawn_file_actions_t quiet;
        posix_spawn_file_actions_init(&quiet);
        // Output and errors are thrown away, as the death tests search stderr for the message of
        // the request.
        for (const int output : {1, 2}) posix_spawn_file_actions_addopen(&quiet, output, "/dev/null", O_WRONLY, 0);
        pid_t process = 0;
        EXPECT_EQ(posix_spawnp(&process, words[0].c_str(), &quiet, nullptr, arguments.data(), environ), 0);
        posix_spawn_file_actions_destroy(&quiet);
        return process;
    }

    // The status of a process that ends with what the request came to.
    [[noreturn]] void AskAndExit(const std::string& host, bool trusted, const std::string& page = "page") {
        // With -HTTP, openssl sends a file as the complete answer, so the head is part of the
        // file.
        ReplaceFile(Folder / "page", "HTTP/1.1 200 OK\r\n\r\n", false);
        ReplaceFile(Folder / "moved", "HTTP/1.1 302 Found\r\nLocation: " + Server.Address() + "\r\n\r\n", false);
        // The openssl process inherits this folder; the change stays within the child process of
        // the death test.
        std::filesystem::current_path(Folder.Path());  // what the server shows
        const std::string certificate = Folder / "certificate.pem", key = Folder / "key.pem",
                          port = std::to_string(Server.Port());
        // Waits until openssl has ended, so that key and certificate exist before the server needs
        // them.
        waitpid(Start({"openssl", "req", "-x509", "-newkey", "ed25519", "-nodes", "-subj", "/CN=localhost", "-addext",
                       "subjectAltName=DNS:localhost", "-keyout", key, "-out", certificate}),
                nullptr, 0);
        // OpenSSL takes its trusted certificates from the file named here.
        if (trusted) setenv("SSL_CERT_FILE", certificate.c_str(), 1);
        // Stops the demo server from listening, which leaves its port to openssl.
        Server.Refuse();
        const pid_t peer = Start({"openssl", "s_server", "-accept", port, "-cert", certificate, "-key", key, "-HTTP"});
        std::string error;
        // Until openssl listens, connections are refused, so the request is repeated up to 500
        // times. Any other outcome, success included, ends the loop.
        for (int i = 0; i < 500; ++i) {
            error = ErrorOf<HttpError>(SendHttp({.Url = "https://" + host + ":" + port + "/" + page, .Redirects = 1}));
            if (error.find("refused") == error.npos) break;  // the server has started
        }
        kill(peer, SIGTERM);
        waitpid(peer, nullptr, 0);
        // EXPECT_EXIT compares stderr with its pattern, and the exit code tells success from
        // failure.
        std::fputs(error.c_str(), stderr);
        std::exit(error == "none" ? 0 : 1);
    }
};

TEST_F(SecureHttpDeathTest, OnlyWithATrustedCertificateOfThatHost) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(AskAndExit("localhost", true), testing::ExitedWithCode(0), "");
    // The certificate is known here, but it names localhost and not the numeric address.
    EXPECT_EXIT(AskAndExit("127.0.0.1", true), testing::ExitedWithCode(1), "certificate");
    EXPECT_EXIT(AskAndExit("localhost", false), testing::ExitedWithCode(1), "certificate");
}

TEST_F(SecureHttpDeathTest, IsNotLedAwayFromASecureServer) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // One redirect is allowed, yet the one from https to plain http isn't followed and is reported
    // as an error.
    EXPECT_EXIT(AskAndExit("localhost", true, "moved"), testing::ExitedWithCode(1), "302 Found");
}
