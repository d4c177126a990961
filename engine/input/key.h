#pragma once
#include <string_view>

namespace engine {

/// Letters and digits are their own lower-case character codes: `Key::Code('a')`.
struct Key {
    enum Code : int {
        None = 0,
        Backspace = 8,
        Tab = 9,
        Enter = 13,
        Escape = 27,
        Space = ' ',
        Delete = 127,
        Left = 256,
        Right,
        Up,
        Down,
        Home,
        End,
        Shift,
        Control,
        Alt,
        RightButton,  ///< of the mouse, which is at `Input::position()`
        Count
    };
    /// "left", "space", "a" …; None when there is no such key.
    static Code named(std::string_view name);
};

}  // namespace engine
