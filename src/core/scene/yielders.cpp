#include "core/scene/yielders.hpp"

#include "platform/scene/world.hpp"

namespace Dorrik {

bool MyWaitForSecondsRealtime::keepWaiting() {
    const auto now = static_cast<float>(platform::World::Current().Clock.UnscaledTime);
    if (m_WaitUntilTime < 0) m_WaitUntilTime = now + waitTime;
    const bool waits = now < m_WaitUntilTime;
    if (!waits) Reset();
    return waits;
}

Yielders::Wait Yielders::EndOfFrame() {
    ++InternalCounter;
    return Enabled ? _endOfFrame : platform::EndOfFrame();
}

Yielders::Wait Yielders::FixedStep() {
    ++InternalCounter;
    return Enabled ? _fixedStep : platform::FixedStep();
}

Yielders::Wait Yielders::GetWaitForSeconds(float seconds) {
    ++InternalCounter;
    if (!Enabled) return platform::Seconds(seconds);
    Wait& wait = WaitForSecondsYielders[seconds];
    if (!wait) wait = platform::Seconds(seconds);
    return wait;
}

Yielders::Wait Yielders::GetWaitForSecondsRealtime(float seconds) {
    ++InternalCounter;
    return std::make_shared<MyWaitForSecondsRealtime>(seconds);
}

}  // namespace Dorrik
