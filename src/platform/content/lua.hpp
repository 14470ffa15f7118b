// Lua scripts. Each environment has globals and modules of its own, and all its work is done on the main thread.
//
//     const auto lua = std::make_shared<LuaEnvironment>();
//     lua->Define("shout", [](const ValueList& arguments) { return ValueList{ToUpper(arguments.at(0).ToText())}; });
//     lua->Run("return shout('hello'), 2", "chunk");  // "HELLO" and 2
//
// Values cross over as nil, truth values, numbers, texts and objects. A Lua function arrives as a LuaFunction, and what has no
// form here, such as a table, as a text that only tells its kind.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/basics/errors.hpp"
#include "platform/basics/value.hpp"

namespace platform {

// Its message ends with the script's call stack.
class LuaError : public Exception {
public:
    using Exception::Exception;
};

class LuaEnvironment {
public:
    // The text of a module that a script requires, or none, so that the next loader is asked. A changed name is the one that the
    // module's errors show.
    using Loader = std::function<std::optional<std::string>(std::string& name)>;
    // Its error becomes one of the calling script.
    using Function = std::function<ValueList(const ValueList& arguments)>;

    // With Lua's own libraries; `print` writes to the console. Modules come from the loaders alone, never from a search of files.
    LuaEnvironment();

    void AddLoader(Loader loader);
    // A global function for scripts.
    void Define(const std::string& name, Function function);

    // Runs a script in the global scope and gives what it returns. The name stands in its error messages.
    ValueList Run(std::string_view script, const std::string& chunkName);

    // To be called now and then: it takes the next step of collecting what scripts no longer use.
    void Tick();

private:
    friend class LuaFunction;
    struct State;
    std::shared_ptr<State> _state;
};

// A function of a script. It keeps its environment alive.
class LuaFunction : public Object {
public:
    ValueList operator()(const ValueList& arguments = {}) const;
    ~LuaFunction() override;

private:
    friend struct LuaEnvironment::State;
    LuaFunction(std::shared_ptr<LuaEnvironment::State> state, int reference) : _state(std::move(state)), _reference(reference) {}

    std::shared_ptr<LuaEnvironment::State> _state;
    int _reference;
};

}  // namespace platform
