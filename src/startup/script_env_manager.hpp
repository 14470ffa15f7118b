// Keeps the Lua environment in which the game's logic runs its scripts. A scene or the logic places this component.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "core/services/singletons.hpp"
#include "platform/content/lua.hpp"
#include "platform/scene/routine.hpp"

namespace Dorrik {

class ScriptEnvManager : public ComponentSingleton<ScriptEnvManager> {
public:
    // Made at first use. Its scripts can wait: YieldAndCallback(wait, function() ... end), where nil waits for the next frame.
    const std::shared_ptr<platform::LuaEnvironment>& Env();
    // One of its own for the caller, which finds modules like the holder's.
    static std::shared_ptr<platform::LuaEnvironment> CreateLuaEnv();
    // The built-in resource of that name, or else the one in the folder "lua".
    static std::optional<std::string> CustomLuaLoader(std::string& fileName);

    // Runs the first script, which tells that Lua works.
    void Init();
    // The next use makes a new environment. Who still holds the old one can go on with it.
    void Unload() { _luaEnv = nullptr; }

    // Calls back when the wait, or the whole routine, is over. No wait is one frame.
    void YieldAndCallback(std::shared_ptr<platform::Wait> to_yield, std::function<void()> callback);
    void YieldAndCallback(platform::Routine to_yield, std::function<void()> callback);

    void Construct() override;
    void Release() override {}
    void EachFrame() override;

private:
    std::shared_ptr<platform::LuaEnvironment> _luaEnv;
    float _lastUpdateTime = 0;
};

}  // namespace Dorrik
