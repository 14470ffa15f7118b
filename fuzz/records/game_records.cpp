#include <cstdlib>
#include <string>

#include "platform/data/records.hpp"
#include "records/battlefields.hpp"

using namespace Dorrik;

namespace {

void RunRules(const BattleInfo& battle) {
    const std::int64_t playerId = battle.PlayerInfos && !battle.PlayerInfos->empty() ? battle.PlayerInfos->back().PlayerId : 0;
    battle.ContainPlayer(playerId);
    battle.Server();
    battle.DisplayLeftTime();
}

// Whatever a server sent can be worked with, and written and read again.
template <class T>
void Check(const std::string& bytes) {
    T record;
    try {
        platform::Deserialize(bytes, record);
    } catch (const platform::Exception&) { return; }
    RunRules(record);
    const std::string written = platform::Serialize(record);
    if (platform::Serialize(platform::Deserialize<T>(written)) != written) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    Check<BattleInfo>(std::string(data, size));
    return 0;
}
