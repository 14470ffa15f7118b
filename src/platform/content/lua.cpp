#include "platform/content/lua.hpp"

#include <fmt/format.h>

#include <list>
#include <lua.hpp>

#include "platform/basics/console.hpp"

namespace platform {

namespace {

constexpr const char* objectType = "platform.Object";

std::string_view TextAt(lua_State* lua, int index) {
    std::size_t length = 0;
    const char* text = lua_tolstring(lua, index, &length);
    return {text, length};
}

// Runs C++ for a script. Lua must not see a C++ error, and its own must pass.
template <class F>
int Guarded(lua_State* lua, F work) {
    std::string failure;
    try {
        return work();
    } catch (const std::exception& error) { failure = error.what(); }
    return luaL_error(lua, "%s", failure.c_str());
}

int DropObject(lua_State* lua) {
    std::destroy_at(static_cast<std::shared_ptr<Object>*>(lua_touserdata(lua, 1)));
    return 0;
}

int Print(lua_State* lua) {
    std::string line;
    for (int i = 1; i <= lua_gettop(lua); ++i) {
        std::size_t length = 0;
        const char* text = luaL_tolstring(lua, i, &length);
        line.append(i == 1 ? "" : "\t").append(text, length);
        lua_pop(lua, 1);
    }
    return Guarded(lua, [&] { return Console::Info(line), 0; });
}

int AddCallStack(lua_State* lua) {
    luaL_traceback(lua, lua, luaL_tolstring(lua, 1, nullptr), 1);
    return 1;
}

}  // namespace

struct LuaEnvironment::State : std::enable_shared_from_this<State> {
    lua_State* const Lua = luaL_newstate();
    int Searchers = LUA_NOREF;  // Lua's list of who is asked for a module
    // Scripts hold their addresses.
    std::list<Loader> Loaders;
    std::list<Function> Functions;

    State() {
        if (!Lua) throw std::bad_alloc();
        *static_cast<State**>(lua_getextraspace(Lua)) = this;  // threads of the script get a copy
        luaL_openlibs(Lua);
        lua_register(Lua, "print", Print);
        luaL_newmetatable(Lua, objectType);
        lua_pushcfunction(Lua, DropObject);
        lua_setfield(Lua, -2, "__gc");
        lua_pushboolean(Lua, false);
        lua_setfield(Lua, -2, "__metatable");  // a script that got at __gc could drop an object twice

        lua_getglobal(Lua, "package");
        lua_getfield(Lua, -1, "searchers");
        for (auto last = luaL_len(Lua, -1); last > 1; --last) {  // the first knows what was given to Lua beforehand
            lua_pushnil(Lua);
            lua_seti(Lua, -2, last);
        }
        Searchers = luaL_ref(Lua, LUA_REGISTRYINDEX);
        lua_settop(Lua, 0);
    }
    ~State() { lua_close(Lua); }

    static State& Of(lua_State* lua) { return **static_cast<State**>(lua_getextraspace(lua)); }

    Value Take(lua_State* lua, int index) {
        switch (lua_type(lua, index)) {
            case LUA_TNIL: return {};
            case LUA_TBOOLEAN: return lua_toboolean(lua, index) != 0;
            case LUA_TNUMBER:
                if (lua_isinteger(lua, index)) return lua_tointeger(lua, index);
                return lua_tonumber(lua, index);
            case LUA_TSTRING: return TextAt(lua, index);
            case LUA_TFUNCTION:
                lua_pushvalue(lua, index);
                return std::shared_ptr<LuaFunction>(new LuaFunction(shared_from_this(), luaL_ref(lua, LUA_REGISTRYINDEX)));
            case LUA_TUSERDATA:
                if (void* const object = luaL_testudata(lua, index, objectType))
                    return *static_cast<std::shared_ptr<Object>*>(object);
        }
        return fmt::format("{}: {}", luaL_typename(lua, index), lua_topointer(lua, index));
    }
    ValueList TakeFrom(lua_State* lua, int first) {
        ValueList values;
        for (int i = first; i <= lua_gettop(lua); ++i) values.push_back(Take(lua, i));
        return values;
    }

    void Push(lua_State* lua, const Value& value) {
        if (!lua_checkstack(lua, 4)) throw OverflowError("Lua's stack is full.");
        if (value.IsNone()) {
            lua_pushnil(lua);
        } else if (const auto function = value.TryGet<LuaFunction>(); function && function->_state.get() == this) {
            lua_rawgeti(lua, LUA_REGISTRYINDEX, function->_reference);
        } else if (auto object = value.TryGet<Object>()) {
            new (lua_newuserdatauv(lua, sizeof(object), 0)) std::shared_ptr<Object>(std::move(object));
            luaL_setmetatable(lua, objectType);
        } else if (const bool* truth = value.TryGet<bool>()) {
            lua_pushboolean(lua, *truth);
        } else if (value.Is<float>() || value.Is<double>()) {
            lua_pushnumber(lua, *value.ToDouble());
        } else if (const auto whole = value.ToInt64(); whole && !value.Is<std::string>()) {
            lua_pushinteger(lua, *whole);
        } else {
            const std::string text = value.ToText();
            lua_pushlstring(lua, text.data(), text.size());
        }
    }

    // Calls the function that lies under its arguments on the stack, and takes all of them off.
    ValueList Call(int arguments) {
        const int place = lua_gettop(Lua) - arguments;
        lua_pushcfunction(Lua, AddCallStack);
        lua_insert(Lua, place);
        const int status = lua_pcall(Lua, arguments, LUA_MULTRET, place);
        if (status != LUA_OK) Fail(place);
        ValueList results = TakeFrom(Lua, place + 1);
        lua_settop(Lua, place - 1);
        return results;
    }
    [[noreturn]] void Fail(int place) {
        const std::string message(TextAt(Lua, -1));
        lua_settop(Lua, place - 1);
        throw LuaError(message);
    }

    static int CallFunction(lua_State* lua) {
        return Guarded(lua, [lua] {
            const auto& function = *static_cast<Function*>(lua_touserdata(lua, lua_upvalueindex(1)));
            State& state = Of(lua);
            const ValueList results = function(state.TakeFrom(lua, 1));
            for (const Value& result : results) state.Push(lua, result);
            return static_cast<int>(results.size());
        });
    }
    static int Search(lua_State* lua) {
        return Guarded(lua, [lua] {
            const auto& loader = *static_cast<Loader*>(lua_touserdata(lua, lua_upvalueindex(1)));
            std::string name(TextAt(lua, 1));
            const auto script = loader(name);
            if (!script) return lua_pushliteral(lua, "the client has none of that name"), 1;
            if (Load(lua, *script, "@" + name) != LUA_OK) throw LuaError(std::string(TextAt(lua, -1)));
            lua_pushlstring(lua, name.data(), name.size());
            return 2;
        });
    }
    // Text only: Lua trusts compiled scripts blindly.
    static int Load(lua_State* lua, std::string_view script, const std::string& name) {
        return luaL_loadbufferx(lua, script.data(), script.size(), name.c_str(), "t");
    }
};

LuaEnvironment::LuaEnvironment() : _state(std::make_shared<State>()) {}

void LuaEnvironment::AddLoader(Loader loader) {
    lua_State* const lua = _state->Lua;
    lua_rawgeti(lua, LUA_REGISTRYINDEX, _state->Searchers);
    lua_pushlightuserdata(lua, &_state->Loaders.emplace_back(std::move(loader)));
    lua_pushcclosure(lua, State::Search, 1);
    lua_rawseti(lua, -2, static_cast<lua_Integer>(lua_rawlen(lua, -2)) + 1);
    lua_pop(lua, 1);
}

void LuaEnvironment::Define(const std::string& name, Function function) {
    lua_State* const lua = _state->Lua;
    lua_pushglobaltable(lua);
    lua_pushlstring(lua, name.data(), name.size());
    lua_pushlightuserdata(lua, &_state->Functions.emplace_back(std::move(function)));
    lua_pushcclosure(lua, State::CallFunction, 1);
    lua_rawset(lua, -3);  // scripts may have forbidden new globals
    lua_pop(lua, 1);
}

ValueList LuaEnvironment::Run(std::string_view script, const std::string& chunkName) {
    const auto state = _state;  // the script may make the last holder of this environment let go
    lua_State* const lua = state->Lua;
    const int place = lua_gettop(lua) + 1;
    if (State::Load(lua, script, "=" + chunkName) != LUA_OK) {
        luaL_traceback(lua, lua, lua_tostring(lua, -1), 0);
        state->Fail(place);
    }
    return state->Call(0);
}

void LuaEnvironment::Tick() { lua_gc(_state->Lua, LUA_GCSTEP, 0); }

ValueList LuaFunction::operator()(const ValueList& arguments) const {
    lua_State* const lua = _state->Lua;
    const auto state = _state;
    lua_rawgeti(lua, LUA_REGISTRYINDEX, _reference);
    for (const Value& argument : arguments) state->Push(lua, argument);
    return state->Call(static_cast<int>(arguments.size()));
}

LuaFunction::~LuaFunction() { luaL_unref(_state->Lua, LUA_REGISTRYINDEX, _reference); }

}  // namespace platform
