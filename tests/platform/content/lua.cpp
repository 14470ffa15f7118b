/*
 * Runs small scripts in a LuaEnvironment and checks what crosses the border to C++: results,
 * errors, modules, functions and objects. Texts and ErrorOf wrap Run, one turning the results into
 * text and the other catching the LuaError. A fixture holds one environment, so globals, loaders
 * and defined functions last from one script to the next within a test.
 */
#include "platform/content/lua.hpp"

#include "support/game_test.hpp"

using namespace testing;

namespace platform {

class LuaTest : public GameTest {
protected:
    const std::shared_ptr<LuaEnvironment> Lua = std::make_shared<LuaEnvironment>();

    // Values appear as ToText writes them, so a Lua true is compared with "True" below.
    std::vector<std::string> Texts(std::string_view script) {
        std::vector<std::string> texts;
        for (const Value& value : Lua->Run(script, "chunk")) texts.push_back(value.ToText());
        return texts;
    }
    std::string ErrorOf(std::string_view script) {
        try {
            Lua->Run(script, "chunk");
        } catch (const LuaError& error) { return error.Message(); }
        return "none";
    }
};

TEST_F(LuaTest, GivesWhatScriptsReturn) {
    // Lua gets the escape for a zero byte inside the string. The expected string states its length
    // of 3, as it would otherwise end at that zero.
    EXPECT_THAT(Lua->Run("return 7, 0.5, 'a\\0b', true, nil", "chunk"),
                ElementsAre(Value(std::int64_t{7}), Value(0.5), Value(std::string("a\0b", 3)), Value(true), Value()));
    EXPECT_THAT(Lua->Run("x = 1", "chunk"), IsEmpty());
    // A table has no text of its own here, so that none of its functions runs unguarded.
    EXPECT_THAT(Texts("return x, setmetatable({}, {__tostring = function() error('no') end})"),
                ElementsAre("1", StartsWith("table: ")));
    Lua->Run("print(1, 'b', nil)", "chunk");
    EXPECT_THAT(TakeTexts(), ElementsAre("1\tb\tnil"));
}

TEST_F(LuaTest, ErrorsTellWhereTheyHappened) {
    // The error is raised on the first line and the call stands on the second, so message and
    // traceback name different lines.
    EXPECT_THAT(ErrorOf("local function inner() error('broken') end\ninner()"),
                AllOf(StartsWith("chunk:1: broken\nstack traceback:\n"), HasSubstr("chunk:2: in main chunk")));
    EXPECT_THAT(ErrorOf("return ("), StartsWith("chunk:1: unexpected symbol near <eof>\nstack traceback:"));
    EXPECT_THAT(ErrorOf("error({})"), StartsWith("table: "));
    // The addition after the call keeps it from being a tail call, which would reuse its frame and
    // never fill the stack.
    EXPECT_THAT(ErrorOf("local function f() return f() + 1 end f()"), HasSubstr("stack overflow"));
    EXPECT_THAT(ErrorOf("\x1bLua"), HasSubstr("attempt to load a binary chunk"));
    // The environment stays usable after all the errors above.
    EXPECT_THAT(Texts("return 1"), ElementsAre("1"));
}

TEST_F(LuaTest, AsksItsLoadersForModules) {
    Lua->AddLoader([](std::string& name) { return name == "one" ? std::optional("return {value = 1}") : std::nullopt; });
    // The loader gets the name by reference. What it appends becomes the chunk name in errors, so
    // 'two' is reported as two.lua.
    Lua->AddLoader([](std::string& name) -> std::optional<std::string> {
        if (name == "bad") throw FileError("unreadable");
        name += ".lua";
        return "error('here')";
    });
    // The second comparison holds because require keeps the first result. Running the source again
    // would make a different table.
    EXPECT_THAT(Texts("return require('one').value, require('one') == require('one')"), ElementsAre("1", "True"));
    EXPECT_THAT(ErrorOf("require 'two'"), StartsWith("two.lua:1: here"));
    // An exception thrown by a loader reaches the caller as a LuaError with its message.
    EXPECT_THAT(ErrorOf("require 'bad'"), HasSubstr("unreadable"));
    EXPECT_THAT(Texts("return #package.searchers"), ElementsAre("3"));  // none looks for files
}

TEST_F(LuaTest, CallsBothWays) {
    const Handle<Component> object(&World.Create("object").Add<Component>());
    std::shared_ptr<LuaFunction> kept;
    Lua->Define("give", [&](const ValueList&) { return ValueList{object, 2.5f, 1u, "text"}; });
    Lua->Define("take", [&](const ValueList& arguments) {
        EXPECT_EQ(arguments.at(0), Value(object));
        kept = arguments.at(1).TryGet<LuaFunction>();
        return ValueList{kept};
    });
    Lua->Define("fail", [](const ValueList&) -> ValueList { throw ArgumentError("refused"); });

    // The function comes back from C++ as the same Lua function, not as a new wrapper, so
    // comparing it with f gives true.
    EXPECT_THAT(Texts("local o, a, b, c = give() local f = function(x) return x + 1, c end return take(o, f) == f, a, b"),
                ElementsAre("True", "2.5", "1"));
    // The function outlives the chunk that made it and still holds its captured c: 41 gives 42 and
    // "text".
    EXPECT_THAT((*kept)({41}), ElementsAre(Value(std::int64_t{42}), Value("text")));
    EXPECT_THAT(ErrorOf("fail()"), HasSubstr("refused"));
    // A C++ exception becomes a Lua error that scripts can catch themselves.
    EXPECT_THAT(Texts("return pcall(fail)"), ElementsAre("False", "refused"));
    EXPECT_THAT(Texts("return getmetatable(give())"), ElementsAre("False"));
    // Define has to get past this guard, which stops scripts from adding globals.
    Lua->Run("setmetatable(_G, {__newindex = function() error('no new globals') end})", "chunk");
    Lua->Define("late", [](const ValueList&) { return ValueList{7}; });
    EXPECT_THAT(Texts("return late()"), ElementsAre("7"));
}

TEST_F(LuaTest, LetsGoOfWhatScriptsNoLongerUse) {
    struct Thing : Object {};
    auto thing = std::make_shared<Thing>();
    const std::weak_ptr<Thing> watched = thing;
    // The pointer is moved out, so after the call only the Lua side keeps the object alive.
    Lua->Define("give", [&](const ValueList&) { return ValueList{std::move(thing)}; });
    Lua->Run("local held = give()", "chunk");
    EXPECT_FALSE(watched.expired());
    // Garbage is collected over several ticks. The limit ends the loop if the object is never
    // released.
    for (int i = 0; i < 1000 && !watched.expired(); ++i) Lua->Tick();
    EXPECT_TRUE(watched.expired());
}

}  // namespace platform
