using System.Runtime.InteropServices;
using SDL;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>Shows the player a message before or after the game.</summary>
internal static partial class Notice
{
    private const int OutputHandle = -11, ErrorHandle = -12, ParentProcess = -1;

    /// <summary>Writes an error to the standard error and, unless a terminal shows that, also opens a message box.</summary>
    /// <param name="hasPlayer">False if nobody could close the box.</param>
    public static unsafe void ShowError(string title, string text, bool hasPlayer)
    {
        FindConsole();
        string lines = text.Replace(": ", ":\n", StringComparison.Ordinal); // X11's message box doesn't wrap
        if (!IsReadInTerminal(text) && hasPlayer)
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, lines, null);
    }

    /// <summary>Writes a text that was asked for on the command line to the standard output. Without one it opens a message box.</summary>
    public static unsafe void ShowHelp(string title, string text)
    {
        if (FindConsole())
            Console.WriteLine(text);
        else
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text, null);
    }

    /// <summary>Writes the text to the standard error, which may be closed or lead into a file on a full disk.</summary>
    private static bool IsReadInTerminal(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
            return !Console.IsErrorRedirected;
        }
        catch (Exception e) when (Files.IsUnavailable(e))
        {
            return false;
        }
    }

    /// <summary>
    /// Windows gives a program with a window no console. That of the parent process is attached only for a last message, because
    /// closing a console also ends the programs attached to it.
    /// </summary>
    private static bool FindConsole() =>
        !OperatingSystem.IsWindows() || IsOpen(OutputHandle) || IsOpen(ErrorHandle) || AttachConsole(ParentProcess);

    private static bool IsOpen(int handle) => GetFileType(GetStdHandle(handle)) != 0;

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int handle);

    [LibraryImport("kernel32")]
    private static partial int GetFileType(nint handle);
}
