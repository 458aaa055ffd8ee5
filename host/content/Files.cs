namespace Zorlane.Host;

public sealed class Files
{
    internal Files(HostDevices devices)
    {
    }

    public string Package { get; } = default!;
    public string Persistent { get; } = default!;
    public string Cache { get; } = default!;
    public string Program { get; } = default!;
    public bool Has(string packagePath) => throw null!;
    public bool HasFolder(string packagePath) => throw null!;
    public string ReadText(string packagePath) => throw null!;
    public void Rescan() => throw null!;
    public static void Replace(string file, ReadOnlySpan<byte> content) => throw null!;
    public string? FindResource(string pathWithoutExtension) => throw null!;
    public long FreeMegabytes { get; } = default!;
}
