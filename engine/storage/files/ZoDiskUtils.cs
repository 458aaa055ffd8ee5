using Zorlane.Host;

namespace Zorlane.Engine.Storage;

public static class ZoDiskUtils
{
    /// <summary>Free bytes where the game saves. The host counts in whole, decimal megabytes.</summary>
    public static long GetAvailableSpace() => GameHost.Current.Files.FreeMegabytes * 1_000_000;
}
