using System.IO.Compression;

namespace Zorlane.Host;

/// <summary>An ordinary ZIP file. Callers hold the lock <see cref="Assets.Reading"/>.</summary>
internal sealed class Archive : IDisposable
{
    /// <summary>The highest possible ratio of deflate.</summary>
    internal const int MostFromOneByte = 1032;

    private readonly ZipArchive _zip;

    public Archive(string path)
    {
        var file = Files.WhenFree(path, File.OpenRead);
        try
        {
            _zip = new ZipArchive(file);
            // Reading all entries finds a damaged directory now, not at the first asset.
            foreach (var entry in _zip.Entries)
            {
                if (entry.Length > Math.Min(entry.CompressedLength, file.Length) * MostFromOneByte)
                    throw new InvalidDataException($"{entry.FullName} is listed with an impossible size.");
            }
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

    public byte[] Read(string name)
    {
        var entry = _zip.GetEntry(name)!;
        var content = new byte[entry.Length];
        using var stream = entry.Open();
        stream.ReadExactly(content);
        return content;
    }

    public void Dispose() => _zip.Dispose();
}
