using System.IO.Compression;

namespace Zorlane.Host;

/// <summary>An ordinary ZIP file. Callers hold the lock <see cref="Assets.Reading"/>.</summary>
internal sealed class Archive : IDisposable
{
    private readonly ZipArchive _zip;
    private readonly long _length;

    public Archive(string path)
    {
        var file = Files.WhenFree(path, File.OpenRead);
        try
        {
            _zip = new ZipArchive(file);
            _length = file.Length;
            // Reading the directory finds damage there now, not at the first asset.
            _ = _zip.Entries;
        }
        catch (Exception e)
        {
            file.Dispose();
            throw new InvalidDataException($"{path} is not a readable bundle: {e.Message}", e);
        }
    }

    public IEnumerable<string> Names
    {
        get
        {
            foreach (var entry in _zip.Entries)
                yield return entry.FullName;
        }
    }

    public bool Has(string name) => _zip.GetEntry(name) is not null;

    /// <summary>Takes memory as the content arrives, because a damaged directory may list any size.</summary>
    public byte[] Read(string name)
    {
        var entry = _zip.GetEntry(name)!;
        using var stream = entry.Open();
        using var content = new MemoryStream((int)Math.Min(entry.Length, _length));
        stream.CopyTo(content);
        return content.Length == content.Capacity ? content.GetBuffer() : content.ToArray();
    }

    /// <summary>Reads at most this many bytes from the beginning.</summary>
    public byte[] ReadStart(string name, int length)
    {
        if (length >= _length)
            return Read(name);
        byte[] start = new byte[length];
        using var stream = _zip.GetEntry(name)!.Open();
        int count = stream.ReadAtLeast(start, length, throwOnEndOfStream: false);
        return count == length ? start : start[..count];
    }

    public void Dispose() => _zip.Dispose();
}
