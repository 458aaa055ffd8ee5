using System.IO.Compression;
using System.Text;

namespace Zorlane.Host.Tests;

/// <summary>A package for one test, deleted afterwards.</summary>
internal sealed class PackageFolder : IDisposable
{
    public string Location { get; } = Directory.CreateTempSubdirectory("package-").FullName;

    public PackageFolder Add(string path, string text) => Add(path, Encoding.UTF8.GetBytes(text));

    public PackageFolder Add(string path, ReadOnlySpan<byte> content)
    {
        string file = Path.Combine(Location, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
        return this;
    }

    public string AddBundle(string path, params (string Path, string Text)[] entries)
    {
        string file = Path.Combine(Location, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var archive = ZipFile.Open(file, ZipArchiveMode.Create);
        foreach (var (name, text) in entries)
        {
            // Tools use one of these two kinds of compression.
            using var stream = archive.CreateEntry(name, text.Length % 2 == 0 ? CompressionLevel.NoCompression : CompressionLevel.Optimal).Open();
            stream.Write(Encoding.UTF8.GetBytes(text));
        }
        return file;
    }

    public void Dispose() => Directory.Delete(Location, recursive: true);
}
