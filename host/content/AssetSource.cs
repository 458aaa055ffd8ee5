namespace Zorlane.Host;

/// <summary>One asset's file, as its reader gets it.</summary>
internal sealed class AssetSource(Assets assets, string path, ReadOnlyMemory<byte> bytes)
{
    /// <summary>"Assets/Clips/unfold.clip".</summary>
    public string Path { get; } = path;

    public ReadOnlyMemory<byte> Bytes { get; } = bytes;

    /// <summary>Another asset, by its path as content writes it, without "Assets/". If it isn't there, that is a fault, told with the line.</summary>
    public T? Load<T>(string reference, int line, string place) where T : HostObject => throw new NotImplementedException();

    /// <summary>The class that content calls by this name.</summary>
    public Type? FindClass(string name) => throw new NotImplementedException();

    /// <summary>Says what is wrong and what would be right. The reading goes on.</summary>
    public void Fault(int line, string place, string message) => assets.Report(new ContentFault(Path, line, place, message));
}
