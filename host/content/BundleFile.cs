namespace Zorlane.Host;

/// <summary>The assets of one bundle file. They stay usable when the file is closed, and are found again when it is reopened.</summary>
internal sealed class BundleFile(string path) : AssetStore
{
    private Archive? _archive;
    private (DateTime, long) _stamp;

    public string Path { get; } = path;

    public bool IsOpen => _archive is not null;

    public override IEnumerable<string> Paths => _archive?.Names ?? [];

    public void Open()
    {
        if (IsOpen)
            return;
        _archive = new Archive(Path);
        var file = new FileInfo(Path);
        var stamp = (file.LastWriteTimeUtc, file.Length);
        // The file was replaced: assets from the old one must not be found in it.
        if (_stamp != stamp && _stamp != default)
            LetGoOfAll(forGood: true);
        _stamp = stamp;
    }

    public void Close()
    {
        _archive?.Dispose();
        _archive = null;
    }

    public override bool Has(string path) => _archive is not null && _archive.Has(path);

    public override ReadOnlyMemory<byte> ReadStart(string path, int length) =>
        _archive is not null ? _archive.ReadStart(path, length) : base.ReadStart(path, length);

    public override byte[] Read(string path)
    {
        if (_archive is not null)
            return _archive.Read(path);
        // An asset whose data was freed is read again, although the bundle is closed.
        using var again = new Archive(Path);
        return again.Read(path);
    }
}
