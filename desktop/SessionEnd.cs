using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>
/// Lets the game save when the player logs off or the system shuts down. Windows ends a program as soon as its window has processed
/// a certain message, and X11's library does so when its server is gone. SDL reports neither of them.
/// </summary>
internal static unsafe partial class SessionEnd
{
    private const int WindowProcedure = -4;
    private const uint EndSession = 0x0016;

    private static Action? _save;
    private static nint _usualProcedure;

    /// <param name="window">The game's window.</param>
    /// <param name="save">Called on the window's thread, at worst in the middle of a frame. Must not throw.</param>
    public static void Watch(SDL_Window* window, Action save)
    {
        _save = save;
        nint handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        if (handle != 0 && Environment.Is64BitProcess) // the 32-bit system has no such function
            _usualProcedure = SetWindowLongPtr(handle, WindowProcedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&Process);
        else if (SDL_GetCurrentVideoDriver() == "x11")
            SetErrorHandler(&LoseDisplay);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint Process(nint window, uint message, nint isEnding, nint reason)
    {
        if (message == EndSession && isEnding != 0)
            _save!();
        return CallWindowProc(_usualProcedure, window, message, isEnding, reason);
    }

    /// <summary>The library ends the process when this method returns.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int LoseDisplay(nint display)
    {
        _save!();
        return 0;
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int index, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);

    [LibraryImport("libX11.so.6", EntryPoint = "XSetIOErrorHandler")]
    private static partial nint SetErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
