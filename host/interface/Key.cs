namespace Zorlane.Host;

/// <summary>The keys of a keyboard. A key that types a character has that character's code.</summary>
public enum Key
{
    Backspace = 8, Tab = 9, Return = 13, Escape = 27, Space = 32, Quote = 39, Comma = 44, Minus, Period, Slash,
    Digit0 = 48, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Semicolon = 59, Equal = 61,
    LeftBracket = 91, Backslash, RightBracket, Backquote = 96,
    A = 97, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Delete = 127,

    Keypad0 = 256, Keypad1, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9,
    KeypadPeriod, KeypadDivide, KeypadMultiply, KeypadMinus, KeypadPlus, KeypadEnter, KeypadEqual,
    Up, Down, Right, Left, Insert, Home, End, PageUp, PageDown,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, F13, F14, F15, F16, F17, F18, F19, F20, F21, F22, F23, F24,
    CapsLock, NumLock, ScrollLock, LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt, LeftSuper, RightSuper,
    Menu, PrintScreen, Pause, Help, Clear, Select, Sleep,
    VolumeUp, VolumeDown, Mute, MediaPlay, MediaStop, MediaNext, MediaPrevious,
    BrowserBack, BrowserForward, BrowserHome, BrowserSearch, BrowserRefresh,
}
