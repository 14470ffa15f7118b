// What is typed on a keyboard with keys.
#pragma once

#include <cstdint>
#include <string>

#include "platform/basics/geometry.hpp"

namespace platform {

// Those that widgets tell apart. All others only have their character.
enum class Key : std::uint8_t {
    Other,
    Backspace,
    Delete,
    Home,
    End,
    Left,
    Right,
    Up,
    Down,
    Return,
    KeypadEnter,
    Escape,
    A,
    C,
    V,
    X
};

struct KeyEvent {
    enum class Kind : std::uint8_t { KeyDown, ValidateCommand, ExecuteCommand };
    // Bits of the modifiers.
    static constexpr std::uint8_t Shift = 1, Control = 2, Alt = 4, Command = 8;

    Key Code = Key::Other;
    char16_t Character = 0;  // 0 for keys without one, and while an input method composes
    std::uint8_t Modifiers = 0;
    Kind What = Kind::KeyDown;
    std::string CommandName;  // "SelectAll"
};

// Text that an input method composes from several keys before it is typed.
struct Composition {
    enum class Mode : std::uint8_t { Automatic, On, Off };

    std::string Text;
    Mode Wanted = Mode::Automatic;
    Vec2 CursorPosition;  // where the input method shows its choices, in pixels of the screen from its upper left corner
};

}  // namespace platform
