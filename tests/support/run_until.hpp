// Frames as fast as the clock goes, until what other threads do has come about.
#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "platform/scene/world.hpp"

template <class Condition>
void RunUntil(Condition holds) {
    using Clock = std::chrono::steady_clock;
    for (const auto end = Clock::now() + std::chrono::seconds(20); !holds();) {
        if (Clock::now() > end) return ADD_FAILURE() << "It did not come about.";
        platform::World::Current().Frame(0.001);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}
