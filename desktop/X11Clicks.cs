using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>
/// Removes duplicate clicks. Under X11 with a window manager, each press and each release arrives twice. SDL ignores the copies,
/// but not those of a click so short that its release comes before the copy of its press, as when a touchpad is tapped. A copy has
/// the time of its original, which no second press can have.
/// </summary>
internal static unsafe class X11Clicks
{
    private const int GenericEvent = 35, ButtonPress = 4, ButtonRelease = 5;

    // Each notch of a wheel is a click, too, and several of them may have the same time.
    private const int FirstWheelButton = 4, LastWheelButton = 7;

    private static (nuint Time, int Button) _lastPress, _lastRelease;

    public static void RemoveCopies() => SDL_SetX11EventHook(&IsNew, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool IsNew(nint _, nint e)
    {
        if (*(int*)e != GenericEvent || ((EventCookie*)e)->Data is var click && click == null
            || click->Kind is not (ButtonPress or ButtonRelease) || click->Button is >= FirstWheelButton and <= LastWheelButton)
        {
            return true;
        }
        ref var last = ref click->Kind == ButtonPress ? ref _lastPress : ref _lastRelease;
        bool isNew = last != (click->Time, click->Button);
        last = (click->Time, click->Button);
        return isNew;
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
        public readonly nuint Time;
        private readonly int _device, _source;
        public readonly int Button;
    }
}
