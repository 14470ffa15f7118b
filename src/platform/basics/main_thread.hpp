// The way back to the main thread, where the whole game runs.
#pragma once

#include <functional>

namespace platform {

class MainThread {
public:
    static bool IsCurrent();

    // Runs the work in the next frame, in the order of posting. Any thread may call it.
    static void Post(std::function<void()> work);
    // At once on the main thread, else posted. An error is written to the console.
    static void Run(std::function<void()> work);

private:
    friend class World;
    static void Adopt();
    static void RunPosted();
    static void Discard();
};

}  // namespace platform
