using Zorlane.Host;

namespace Zorlane.Engine.Storage;

public static class ZoDiskUtils
{
    /// <summary>The free bytes on the disk with the saved data. The host counts in whole, decimal megabytes.</summary>
    public static long GetAvailableSpace() => GameHost.Current.Files.FreeMegabytes * 1_000_000;
}
