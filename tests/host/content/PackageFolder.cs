using System.IO.Compression;
using System.Text;

namespace Zorlane.Host.Tests;

/// <summary>A package for one test, gone with it.</summary>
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
        using var archive = ZipFile.Open(file, ZipArchiveMode.Create);
        foreach (var (name, text) in entries)
        {
            // One of the two ways that tools pack.
            using var stream = archive.CreateEntry(name, text.Length % 2 == 0 ? CompressionLevel.NoCompression : CompressionLevel.Optimal).Open();
            stream.Write(Encoding.UTF8.GetBytes(text));
        }
        return file;
    }

    /// <summary>A white PNG.</summary>
    public static byte[] MakePicture(int width, int height)
    {
        var pixels = new byte[height * (1 + 4 * width)];
        for (int row = 0; row < height; row++)
            pixels.AsSpan(row * (1 + 4 * width) + 1, 4 * width).Fill(255);
        using var packed = new MemoryStream();
        using (var stream = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            stream.Write(pixels);
        return [0x89, .. "PNG\r\n\x1a\n"u8, .. MakeChunk("IHDR", [0, 0, 0, (byte)width, 0, 0, 0, (byte)height, 8, 6, 0, 0, 0]), .. MakeChunk("IDAT", packed.ToArray()), .. MakeChunk("IEND", [])];

        // Without a valid check sum: nobody here looks at it.
        static byte[] MakeChunk(string name, byte[] content) => [0, 0, (byte)(content.Length >> 8), (byte)content.Length, .. Encoding.ASCII.GetBytes(name), .. content, 0, 0, 0, 0];
    }

    public void Dispose() => Directory.Delete(Location, recursive: true);
}
