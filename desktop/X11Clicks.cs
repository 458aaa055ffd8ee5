using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>
/// Removes duplicate clicks. Under X11 each press and each release arrives twice, from the mouse and from the pointer that all mice
/// move. SDL ignores a second press while the button is down. But a window manager delays the pointer's events, so that a quick
/// click can end before its copy begins, and counts twice. Only the pointer's clicks are in order with its movement.
/// </summary>
internal static unsafe class X11Clicks
{
    private const int GenericEvent = 35, ButtonPress = 4, ButtonRelease = 5;

    /// <summary>Each notch of a wheel is a click of a button, and SDL takes those from the mouse.</summary>
    private const int FirstWheelButton = 4, LastWheelButton = 7;

    public static void RemoveCopies() => SDL_SetX11EventHook(&IsWanted, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool IsWanted(nint _, nint e)
    {
        if (*(int*)e != GenericEvent)
            return true;
        var input = ((EventCookie*)e)->Data;
        return input == null || input->Kind is not (ButtonPress or ButtonRelease) || input->Device != input->Source
            || input->Button is >= FirstWheelButton and <= LastWheelButton;
    }

    /// <summary>XGenericEventCookie of Xlib.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly struct EventCookie
    {
        private readonly int _type;
        private readonly nuint _serial;
        private readonly int _isSent;
        private readonly nint _display;
        private readonly int _extension, _kind;
        private readonly uint _cookie;
        public readonly DeviceEvent* Data;
    }

    /// <summary>The beginning of XIDeviceEvent of the X Input Extension.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly struct DeviceEvent
    {
        private readonly int _type;
        private readonly nuint _serial;
        private readonly int _isSent;
        private readonly nint _display;
        private readonly int _extension;
        public readonly int Kind;
        private readonly nuint _time;

        /// <summary>The pointer, or the mouse itself.</summary>
        public readonly int Device;

        /// <summary>Always the mouse.</summary>
        public readonly int Source;

        public readonly int Button;
    }
}
