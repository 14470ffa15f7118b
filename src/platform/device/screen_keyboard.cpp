/*
 * Holds the process's one opener, which Use replaces; Open gives null while there is none.
 */
#include "platform/device/screen_keyboard.hpp"

#include <utility>

namespace platform {

namespace {
ScreenKeyboard::Opener inUse;
}

void ScreenKeyboard::Use(Opener opener) { inUse = std::move(opener); }
bool ScreenKeyboard::IsSupported() { return inUse != nullptr; }
std::shared_ptr<ScreenKeyboard> ScreenKeyboard::Open(const ScreenKeyboardRequest& request) {
    return inUse ? inUse(request) : nullptr;
}

}  // namespace platform
