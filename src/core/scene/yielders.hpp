// Wait objects for routines that are made once and used by all, so that waiting costs no memory:
//
//     co_yield Yielders::GetWaitForSeconds(0.5f);
#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "platform/scene/routine.hpp"

namespace Dorrik {

// Waits so many seconds of real time from its first poll. Used again, it waits as long again.
class MyWaitForSecondsRealtime : public platform::Wait {
public:
    float waitTime;

    explicit MyWaitForSecondsRealtime(float time) : Wait(Kind::Custom), waitTime(time) {}
    virtual bool keepWaiting();
    virtual void Reset() { m_WaitUntilTime = -1; }
    bool KeepWaiting() final { return keepWaiting(); }

private:
    float m_WaitUntilTime = -1;  // negative while no wait has begun
};

class Yielders {
public:
    using Wait = std::shared_ptr<platform::Wait>;

    static inline bool Enabled = true;               // when false, every wait object is a new one
    static inline std::int32_t InternalCounter = 0;  // so many were asked for

    static Wait EndOfFrame();
    static Wait FixedStep();
    // Game time. Durations up to 0.01 apart share one object.
    static Wait GetWaitForSeconds(float seconds);
    // Always a new object.
    static Wait GetWaitForSecondsRealtime(float seconds);
    static void ClearWaitForSeconds() { WaitForSecondsYielders.clear(); }

private:
    // Orders durations, those within the tolerance being equal.
    struct FloatComparer {
        static constexpr float Tolerance = 0.01f;
        bool operator()(float a, float b) const { return b - a > Tolerance; }
    };

    static inline const Wait _endOfFrame = platform::EndOfFrame();
    static inline const Wait _fixedStep = platform::FixedStep();
    static inline std::map<float, Wait, FloatComparer> WaitForSecondsYielders;
};

}  // namespace Dorrik
