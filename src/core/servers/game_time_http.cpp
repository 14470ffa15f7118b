#include "core/servers/game_time_http.hpp"

#include <stop_token>

#include "core/services/task_extension.hpp"
#include "platform/scene/world.hpp"

namespace Dorrik {

using platform::Task;

namespace {

Task<> StopAfter(double seconds, std::stop_source stop, Task<platform::HttpResponse> answer) {
    const double end = platform::World::Current().Clock.Time + seconds;
    co_await platform::WaitUntil([answer, end] { return answer.IsDone() || platform::World::Current().Clock.Time >= end; });
    stop.request_stop();
}

}  // namespace

Task<platform::HttpResponse> SendHttpWithin(double seconds, platform::HttpRequest request) {
    const std::stop_source stop;
    const auto answer = platform::SendHttp(std::move(request), stop.get_token());
    TaskExtension::Forget(StopAfter(seconds, stop, answer));
    co_return co_await answer;
}

}  // namespace Dorrik
