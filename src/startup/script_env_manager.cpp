/*
 * Owns a Lua environment that is created on first use, and lets its scripts wait by means of
 * routines on this component. A script's call to YieldAndCallback finds the holder through a weak
 * pointer and starts a routine, which calls the Lua function once the wait is over. Construct
 * keeps the object across scenes and runs a first script, which creates the environment.
 */
#include "startup/script_env_manager.hpp"

#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/device/resources.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik {

using platform::Console;
using platform::LuaEnvironment;
using platform::Routine;

namespace {

// Both arguments are taken by value, so the suspended routine owns them until the callback has
// run.
template <class Awaited>
Routine CallAfter(Awaited awaited, std::function<void()> callback) {
    co_yield std::move(awaited);
    callback();
}

}  // namespace

const std::shared_ptr<LuaEnvironment>& ScriptEnvManager::Env() {
    if (_luaEnv) return _luaEnv;
    _luaEnv = CreateLuaEnv();
    // The environment must not keep its holder alive.
    _luaEnv->Define("YieldAndCallback", [weak = weak_from_this()](const platform::ValueList& arguments) {
        const auto holder = std::static_pointer_cast<ScriptEnvManager>(weak.lock());
        // The count is tested first and the function next, so the first argument is read only when
        // there are two.
        const auto callback = arguments.size() == 2 ? arguments[1].TryGet<platform::LuaFunction>() : nullptr;
        const auto wait = callback ? arguments[0].TryGet<platform::Wait>() : nullptr;
        if (!callback || (!wait && !arguments[0].IsNone()))
            throw platform::ArgumentError("YieldAndCallback takes a wait or nil, and a function.");
        // Without a living holder no routine can run: the function is not called, and the script
        // gets no error.
        if (!platform::IsMissing(holder.get())) holder->YieldAndCallback(wait, [callback] { (*callback)(); });
        return platform::ValueList();
    });
    return _luaEnv;
}

std::shared_ptr<LuaEnvironment> ScriptEnvManager::CreateLuaEnv() {
    auto environment = std::make_shared<LuaEnvironment>();
    environment->AddLoader(CustomLuaLoader);
    return environment;
}

std::optional<std::string> ScriptEnvManager::CustomLuaLoader(std::string& fileName) {
    // For "ui/main" this tries "ui/main" and then "lua/ui/main"; the first that loads wins.
    for (const char* folder : {"", "lua/"})
        if (auto script = platform::LoadResource(folder + fileName)) return script;
    Console::Error(platform::Format("{0}文件不存在!", {fileName}));
    return std::nullopt;
}

void ScriptEnvManager::Construct() {
    Owner().Name = "ScriptEnvManager";
    Owner().KeepAcrossScenes();
    Init();
}

void ScriptEnvManager::Init() {
    try {
        // An exception is logged here, so that a failing script doesn't break off Construct.
        Env()->Run("print('lua env ready')", "chunk");
    } catch (const std::exception& error) { Console::Exception(error, this); }
}

void ScriptEnvManager::EachFrame() {
    const auto now = static_cast<float>(platform::World::Current().Clock.UnscaledTime);
    // Ticks come more than a second apart, in unscaled time, so slowing the game down doesn't
    // delay them.
    if (now - _lastUpdateTime <= 1) return;
    _lastUpdateTime = now;
    // Asks the field and not Env(), which would create a new environment right after Unload.
    if (_luaEnv) _luaEnv->Tick();
}

void ScriptEnvManager::YieldAndCallback(std::shared_ptr<platform::Wait> to_yield, std::function<void()> callback) {
    platform::StartRoutine(*this, CallAfter(std::move(to_yield), std::move(callback)));
}

void ScriptEnvManager::YieldAndCallback(Routine to_yield, std::function<void()> callback) {
    platform::StartRoutine(*this, CallAfter(std::move(to_yield), std::move(callback)));
}

static const platform::RegisterComponents<ScriptEnvManager> registered;

}  // namespace Dorrik
