// Adds the number of the current frame to every log event.
#pragma once

#include <atomic>

#include "core/time/time.hpp"
#include "platform/basics/errors.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

class FrameCountEnricher {
public:
    static constexpr const char* FrameCountPropertyName = "FrameCount";

    // On the writing thread, which may still see the frame before.
    void Enrich(platform::LogEvent& event) const {
        event.Set(FrameCountPropertyName, std::atomic_ref(Time::frameCount).load(std::memory_order_relaxed));
    }
    void operator()(platform::LogEvent& event) const { Enrich(event); }
};

class FrameCountLoggerConfigurationExtensions {
public:
    static platform::LogConfiguration& WithFrameCount(platform::LogConfiguration* enrichmentConfiguration) {
        if (!enrichmentConfiguration) throw platform::ArgumentNullError("enrichmentConfiguration");
        enrichmentConfiguration->Enrichers.push_back(FrameCountEnricher());
        return *enrichmentConfiguration;
    }
};

}  // namespace Dorrik
