using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>The object that is there for the whole run: starts the game and passes on focus, pause and quitting.</summary>
public sealed class ZoApplication
{
    private static Thread? _mainThread;

    public static bool IsEditor => false;

    /// <summary>Whether the caller runs on the thread that started the game; false before the start.</summary>
    public static bool IsMainThread => Thread.CurrentThread == _mainThread;

    public static string ProductName => IsMainThread ? GameHost.Current.Facts.Product : "";
}
