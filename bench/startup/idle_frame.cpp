// A frame in which nothing happens, with every resident service there.
#include <benchmark/benchmark.h>

#include "core/services/invoker.hpp"
#include "core/texts/language_manager.hpp"
#include "core/time/time_manager.hpp"
#include "platform/basics/console.hpp"
#include "platform/scene/world.hpp"
#include "startup/app_settings.hpp"
#include "startup/script_env_manager.hpp"
#include "startup/server_state_checker.hpp"
#include "startup/test_device.hpp"
#include "ui/page_cache.hpp"

namespace {

// Loads the start scene, brings the resident services into being and then times frames in which
// the benchmark itself changes nothing. Starting all of this stays outside the loop.
void IdleFrame(benchmark::State& state) {
    const auto console = platform::Console::Redirect([](auto...) {});
    {
        // Lives in a block of its own, so that it is destroyed while the console is still
        // silenced; the earlier output is put back only after that.
        platform::World world;
        Dorrik::AppSettings::Init();
        Dorrik::TestDevice::Init();
        world.LoadScene("Start");
        Dorrik::TimeManager::EnsureExist();
        Dorrik::Invoker::Inst();
        Dorrik::LanguageMgr::Inst();
        Dorrik::ServerStateChecker::Inst();
        Dorrik::ScriptEnvManager::InstAC();
        Dorrik::PageCache::InstAC();
        for (auto _ : state) world.Frame(1.0 / 60);
    }
    platform::Console::Redirect(console);
}
BENCHMARK(IdleFrame);

}  // namespace
