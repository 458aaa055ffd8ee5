using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>
/// Lets each click under X11 arrive once. Each press and each release is reported twice, by the device and by the pointer that all
/// devices move. SDL ignores a second press while the button is down. But a window manager delays the pointer's events, so that a
/// quick click can end before its copy begins, and counts twice. Only the pointer's clicks are in order with its movement, so the
/// device's are removed. Pens are the exception: SDL uses only their own.
/// </summary>
internal static unsafe class X11Clicks
{
    private const int GenericEvent = 35, ButtonPress = 4, ButtonRelease = 5, Motion = 6;
    private const int PrimaryButton = 1;

    /// <summary>Each notch of a wheel is a click of a button, and SDL takes those from the mouse.</summary>
    private const int FirstWheelButton = 4, LastWheelButton = 7;

    /// <summary>The numbers of the device that moved last, of the last pen, and of the device that holds its primary button.</summary>
    private static int _moved, _pen, _holding;

    public static void Repair()
    {
        SDL_SetX11EventHook(&IsWanted, 0);
        SDL_AddEventWatch(&NotePen, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool IsWanted(nint _, nint e)
    {
        if (*(int*)e != GenericEvent)
            return true;
        var input = ((EventCookie*)e)->Data;
        if (input == null)
            return true;
        if (input->Kind == Motion)
            _moved = input->Device;
        if (input->Kind is not (ButtonPress or ButtonRelease) || input->Button is >= FirstWheelButton and <= LastWheelButton)
            return true;
        if (input->Device == input->Source)
            return input->Device == _pen;
        if (input->Button == PrimaryButton && input->Source != _pen)
            FollowPrimary(input->Source, input->Kind == ButtonPress);
        return true;
    }

    /// <summary>Called while SDL processes the movement that <see cref="IsWanted"/> has just let through.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool NotePen(nint _, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_PEN_MOTION)
            _pen = _moved;
        return true;
    }

    /// <summary>
    /// Reports a press that SDL ignores because another program received the button's last release. SDL believes that the button is
    /// still down.
    /// </summary>
    private static void FollowPrimary(int device, bool isDown)
    {
        SDL_Event press = default;
        press.button = new SDL_MouseButtonEvent { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = PrimaryButton, down = true };
        if (isDown && device == _holding && (SDL_GetMouseState(&press.button.x, &press.button.y) & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0)
            SDL_PushEvent(&press);
        if (isDown || device == _holding)
            _holding = isDown ? device : 0;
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

        /// <summary>The pointer, or the device itself.</summary>
        public readonly int Device;

        /// <summary>Always the device.</summary>
        public readonly int Source;

        public readonly int Button;
    }
}
