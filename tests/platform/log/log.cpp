/*
 * Checks how templates are filled, which events pass the minimum level, and what enrichers, line
 * layouts and failing sinks do. Keep installs a sink that collects events in the fixture; Message
 * logs one text through it and returns the result. The configuration is shared by the whole
 * program, so the fixture resets it at the end.
 */
#include "platform/log/log.hpp"

#include <gmock/gmock.h>

#include <list>
#include <map>
#include <thread>

#include "support/game_test.hpp"

using namespace testing;
using namespace platform;

namespace {

struct Session {
    std::int64_t Id = 7;
    std::string Token = "secret";
    std::optional<std::string> Region;
    std::shared_ptr<Session> Next;
    static void Members(auto& self, auto&& v) {
        // NotLogged keeps Token out of the structure that {@...} writes.
        v("Id", self.Id), v("Token", self.Token, NotLogged{}), v("Region", self.Region), v("Next", self.Next);
    }
    std::string ToString() const { return "Session " + std::to_string(Id); }
};

// Without a ToString, a plain hole shows the name of the type.
struct Named {
    static void Members(auto&, auto&&) {}
};

}  // namespace

class LogTest : public GameTest {
protected:
    // Keeps the events instead of showing them.
    std::vector<LogEvent> Events;
    void Keep(std::vector<LogEnricher> enrichers = {}) {
        Log::Configure({std::move(enrichers), {[this](const LogEvent& event) { Events.push_back(event); }}});
    }
    // The sink from Keep holds a pointer to this fixture and must not outlive it.
    ~LogTest() override { Log::Configure({}); }

    template <class... A>
    std::string Message(std::string_view text, const A&... values) {
        Keep();
        Log::Information(text, values...);
        return Events.back().Message();
    }
};

TEST_F(LogTest, FillsHolesWithTexts) {
    const char* none = nullptr;
    EXPECT_EQ(Message("{A} {B} {C} {D}", 5, 2.5f, "text", true), "5 2.5 text True");
    // A null text is written as null; vectors get two decimals here, unlike the plain float above.
    EXPECT_EQ(Message("{A} {B} {C}", LogLevel::Debug, none, Vec2{1, 2}), "Debug null (1.00, 2.00)");
    EXPECT_EQ(Message("{Session} {Named}", Session(), std::make_shared<Named>()), "Session 7 (anonymous namespace).Named");
    EXPECT_EQ(Message("{Languages}", std::vector<std::string>{"en", "zh"}), R"(["en","zh"])");
}

TEST_F(LogTest, TheAtSignTakesTheStructure) {
    Session session;
    session.Next = std::make_shared<Session>();
    // Token is missing, while an absent Region and a null Next are written as null.
    EXPECT_EQ(Message("{@S}", session), R"({"Id":7,"Region":null,"Next":{"Id":7,"Region":null,"Next":null}})");
    EXPECT_EQ(Message("{@S}", std::map<int, std::list<Session>>{{3, {Session()}}}),
              R"({"3":[{"Id":7,"Region":null,"Next":null}]})");
    EXPECT_EQ(Message("{@A} {@B}", Vec3{1, 2, 3.5f}, Vec2{1, 2}), R"({"x":1.0,"y":2.0,"z":3.5} {"x":1.0,"y":2.0})");
    // A single text at the top stands without quotes, and the decimal below keeps its last zero.
    EXPECT_EQ(Message("{@Id}", Ulid()), "00000000000000000000000000");
    EXPECT_EQ(Message("{@Prices}", std::vector{*Decimal::Parse("12.50")}), "[12.50]");

    const auto circle = std::make_shared<Session>();
    // A record that contains itself must not be followed without end, so the text has to stay
    // short.
    circle->Next = circle;
    EXPECT_LT(Message("{@S}", circle).size(), 1000u);
    // Breaks the circle; otherwise the shared pointer would keep its own record alive forever.
    circle->Next = nullptr;
}

TEST_F(LogTest, TextThatIsNoHoleStays) {
    // Doubled braces give single ones. {B} has no value and stays as it is, like braces that
    // enclose no name.
    EXPECT_EQ(Message("{{A}} {A} {B} } {", 1), "{A} 1 {B} } {");
    EXPECT_EQ(Message(R"({"a":[{"b":1}]} {A})", 2), R"({"a":[{"b":1}]} 2)");
}

TEST_F(LogTest, WritesFromTheMinimumLevelOn) {
    Keep();
    Log::Level.SetMinimumLevel(LogLevel::Error);
    Log::Verbose("1"), Log::Debug("2"), Log::Information("3"), Log::Warning("4"), Log::Error("5"), Log::Fatal("6");
    ASSERT_EQ(Events.size(), 2u);
    EXPECT_EQ(Events[0].Template, "5");
    // Above Fatal, so nothing is written any more.
    Log::Level.SetMinimumLevel(static_cast<LogLevel>(99));  // stored by hand
    Log::Fatal("7");
    EXPECT_EQ(Events.size(), 2u);
}

TEST_F(LogTest, GoesToTheConsoleUntilConfigured) {
    Log::Information("plain {Count}", 1);
    Log::Warning("warned");
    Log::Error(std::make_exception_ptr(std::out_of_range("far")), "failed");
    const auto lines = TakeLines();
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_EQ(lines[0], (Line{Console::Kind::Info, "plain 1"}));
    EXPECT_EQ(lines[1], (Line{Console::Kind::Warning, "warned"}));
    EXPECT_EQ(lines[2], (Line{Console::Kind::Error, "failed\nstd.out_of_range: far"}));
}

TEST_F(LogTest, EnrichersAddProperties) {
    Keep({LogContext::Enrich, EnrichWithThreadId});
    {
        // The inner User hides the outer one, and the event's own Step wins over the one from the
        // context.
        const LogContext outer("User", 1), inner("User", 2), other("Step", "load");
        Log::Information("{Step}", "own");
    }
    // Runs after the contexts have ended, so User is gone, and on another thread, so ThreadId
    // differs.
    std::thread([] { Log::Information("elsewhere"); }).join();
    EXPECT_EQ(*Events[0].Find("User"), platform::Value(2));
    EXPECT_EQ(Events[0].Message(), "own");
    EXPECT_EQ(Events[1].Find("User"), nullptr);
    EXPECT_NE(*Events[0].Find("ThreadId"), *Events[1].Find("ThreadId"));
}

TEST_F(LogTest, MakesLines) {
    LogEvent event{{}, LogLevel::Warning, "{Name} is {@Where}", "", {}};
    event.Set("Name", "Ann");
    event.Set("Where", ValueMap{{"x", 1}});
    event.Set("Frame", 12);
    event.Set("Build", "a \"b\"");
    event.Set("Rank", 3);
    // {Properties} takes what neither the message nor the layout names: Build and Rank, but not
    // Name, Where or Frame. An unknown hole such as {Missing} gives nothing.
    EXPECT_EQ(event.ToLine("[{Frame}] [{Level:u3}] {Message:lj} {Properties}{NewLine}{Exception}{Missing}"),
              "[12] [WRN] Ann is {\"x\":1} {\"Build\":\"a \\\"b\\\"\",\"Rank\":3}\n");
    event.Exception = "Error: no\n   at Main";
    // The exception brings its own line end, which the layout doesn't ask for.
    EXPECT_EQ(event.ToLine("{Message:lj}{NewLine}{Exception}"), "Ann is {\"x\":1}\nError: no\n   at Main\n");
}

TEST_F(LogTest, AFailingSinkDoesNotReachTheCaller) {
    // The sink's exception has to end up as a line on the console instead of leaving
    // Log::Information.
    Log::Configure({{}, {[](const LogEvent&) { throw InvalidOperationError("full"); }}});
    Log::Information("x");
    EXPECT_THAT(TakeTexts(), ElementsAre(HasSubstr("full")));
}
