using SDL;
using Zorlane.Host;
using static SDL.SDL_Keycode;

namespace Lumbrel.Desktop;

/// <summary>Converts SDL's key codes to the host's keys. Keys that type a character have the same number in both.</summary>
internal static class KeyTable
{
    /// <summary>In the order of <see cref="Key"/>, starting with <see cref="Key.Keypad0"/>.</summary>
    private static readonly SDL_Keycode[] _others =
    [
        SDLK_KP_0, SDLK_KP_1, SDLK_KP_2, SDLK_KP_3, SDLK_KP_4, SDLK_KP_5, SDLK_KP_6, SDLK_KP_7, SDLK_KP_8, SDLK_KP_9, SDLK_KP_PERIOD,
        SDLK_KP_DIVIDE, SDLK_KP_MULTIPLY, SDLK_KP_MINUS, SDLK_KP_PLUS, SDLK_KP_ENTER, SDLK_KP_EQUALS, SDLK_UP, SDLK_DOWN, SDLK_RIGHT,
        SDLK_LEFT, SDLK_INSERT, SDLK_HOME, SDLK_END, SDLK_PAGEUP, SDLK_PAGEDOWN, SDLK_F1, SDLK_F2, SDLK_F3, SDLK_F4, SDLK_F5, SDLK_F6,
        SDLK_F7, SDLK_F8, SDLK_F9, SDLK_F10, SDLK_F11, SDLK_F12, SDLK_F13, SDLK_F14, SDLK_F15, SDLK_F16, SDLK_F17, SDLK_F18, SDLK_F19,
        SDLK_F20, SDLK_F21, SDLK_F22, SDLK_F23, SDLK_F24, SDLK_CAPSLOCK, SDLK_NUMLOCKCLEAR, SDLK_SCROLLLOCK, SDLK_LSHIFT, SDLK_RSHIFT,
        SDLK_LCTRL, SDLK_RCTRL, SDLK_LALT, SDLK_RALT, SDLK_LGUI, SDLK_RGUI, SDLK_APPLICATION, SDLK_PRINTSCREEN, SDLK_PAUSE, SDLK_HELP,
        SDLK_CLEAR, SDLK_SELECT, SDLK_SLEEP, SDLK_VOLUMEUP, SDLK_VOLUMEDOWN, SDLK_MUTE, SDLK_MEDIA_PLAY_PAUSE, SDLK_MEDIA_STOP,
        SDLK_MEDIA_NEXT_TRACK, SDLK_MEDIA_PREVIOUS_TRACK, SDLK_AC_BACK, SDLK_AC_FORWARD, SDLK_AC_HOME, SDLK_AC_SEARCH, SDLK_AC_REFRESH,
    ];

    /// <summary>Returns null for a key that the host doesn't know.</summary>
    public static Key? Find(SDL_Keycode code)
    {
        int place = Array.IndexOf(_others, code);
        if (place >= 0)
            return Key.Keypad0 + place;
        return (uint)code <= (uint)Key.Delete && Enum.IsDefined((Key)code) ? (Key)code : null;
    }
}
