// The keyboard that a phone shows on its screen. It edits a text of its own, which the field that opened it follows.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "platform/basics/object.hpp"

namespace platform {

struct ScreenKeyboardRequest {
    std::string Text;       // to begin with
    std::int32_t Kind = 0;  // which keys it shows, by the device's own number
    bool Autocorrects = false;
    bool MultiLine = false;
    bool HidesLetters = false;    // for passwords
    bool HidesInputLine = false;  // the field itself shows the text
};

// An open one.
class ScreenKeyboard : public Object {
public:
    enum class Status { Visible, Done, Cancelled, LostFocus };
    struct Range {
        std::int32_t Start = 0, Length = 0;  // in UTF-16 units
    };

    virtual std::string Text() const = 0;
    virtual void SetText(std::string text) = 0;
    virtual Status CurrentStatus() const = 0;
    // None on devices that don't tell it.
    virtual std::optional<Range> Selection() const { return std::nullopt; }
    virtual bool IsActive() const = 0;
    virtual void SetActive(bool active) = 0;

    using Opener = std::function<std::shared_ptr<ScreenKeyboard>(const ScreenKeyboardRequest& request)>;
    // How this device opens one. Null, as at first: it has none, and fields are edited in place.
    static void Use(Opener opener);
    static bool IsSupported();
    static std::shared_ptr<ScreenKeyboard> Open(const ScreenKeyboardRequest& request);
};

}  // namespace platform
