using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>Shows the player a message before or after the game: on the console that started it, or else in a message box.</summary>
internal static partial class Notice
{
    private const string MacApplication = ".app/Contents/";
    private const int OutputHandle = -11, ErrorHandle = -12, ParentProcess = -1;

    public static unsafe void Show(string title, string text, bool isError = true)
    {
        if (HasConsole())
            (isError ? Console.Error : Console.Out).WriteLine(text);
        else
            SDL_ShowSimpleMessageBox(isError ? SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR : SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text, null);
    }

    /// <summary>
    /// Windows gives a program with a window no console. That of the parent process is attached only for a last message, because
    /// closing a console also ends the programs attached to it.
    /// </summary>
    private static bool HasConsole()
    {
        if (OperatingSystem.IsWindows())
            return IsOpen(OutputHandle) || IsOpen(ErrorHandle) || AttachConsole(ParentProcess);
        return !OperatingSystem.IsMacOS() || !AppContext.BaseDirectory.Contains(MacApplication, StringComparison.Ordinal);
    }

    private static bool IsOpen(int handle) => GetFileType(GetStdHandle(handle)) != 0;

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int handle);

    [LibraryImport("kernel32")]
    private static partial int GetFileType(nint handle);
}
