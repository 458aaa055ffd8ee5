using System.IO.Compression;
using System.Linq;
using System.Text;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Tests;

public class ZoArchiveTests : HostTest
{
    private string Folder => _host.Host.Files.Cache;

    private string Output => Path.Combine(Folder, "out");

    /// <summary>Writes an archive of files that contain their own names, and returns its bytes.</summary>
    private static (byte[] Bytes, string Hash) Pack(params (string Path, string? Guid)[] files)
    {
        var stream = new MemoryStream();
        using var writer = new ZoArchiveWriter(stream);
        foreach (var (path, guid) in files)
            writer.Write(new MemoryStream(Encoding.UTF8.GetBytes(path)), path.Length, path, guid);
        return (stream.ToArray(), writer.GetHash());
    }

    private string? Extract(byte[] bytes, ZoArchiveReaderOptions? options = null, List<string>? extracted = null)
    {
        string file = Path.Combine(Folder, "test.zoa");
        File.WriteAllBytes(file, bytes);
        return ZoArchive.Extract(file, Output, options, extracted);
    }

    private static byte[] Compress(byte[] bytes)
    {
        var stream = new MemoryStream();
        using (var gzip = new GZipStream(stream, CompressionMode.Compress))
            gzip.Write(bytes);
        return stream.ToArray();
    }

    [Test]
    public void ExtractsWhatWasWritten([Values] bool compressed)
    {
        var (bytes, hash) = Pack((@"Config\Main.zoconfig", "abc"), ("Config/Other.zoconfig", null));
        var extracted = new List<string>();
        Assert.That(Extract(compressed ? Compress(bytes) : bytes, extracted: extracted), Is.EqualTo(hash));
        Assert.That(extracted, Is.EqualTo(new[] { Path.Combine(Output, "abc.zoconfig"), Path.Combine(Output, "Config", "Other.zoconfig") }));
        Assert.That(extracted.Select(File.ReadAllText), Is.EqualTo(new[] { @"Config\Main.zoconfig", "Config/Other.zoconfig" }));
        Assert.That(_log.Has("No GUID for file (using filename): Config/Other.zoconfig"));
    }

    [Test]
    public void LeavesWhatIsThereUnlessTold()
    {
        var (bytes, _) = Pack(("a.txt", ""), ("b.txt", ""));
        Directory.CreateDirectory(Output);
        File.WriteAllText(Path.Combine(Output, "a.txt"), "old");
        var extracted = new List<string>();
        Assert.That(Extract(bytes, new() { OverwriteDestination = false }, extracted), Is.Not.Null);
        Assert.That(File.ReadAllText(Path.Combine(Output, "a.txt")), Is.EqualTo("old"));
        Assert.That(extracted, Has.Count.EqualTo(1));

        Assert.That(Extract(bytes), Is.Not.Null);
        Assert.That(File.ReadAllText(Path.Combine(Output, "a.txt")), Is.EqualTo("a.txt"));
        Assert.That(_log.Has("Overwriting existing file: "));
    }

    [TestCase("../escaped.txt", null)]
    [TestCase("a.txt", "../escaped")]
    [TestCase("/tmp/escaped.txt", null)]
    public void RefusesToWriteOutsideItsFolder(string path, string? guid)
    {
        Assert.That(Extract(Pack((path, guid)).Bytes), Is.Null);
        Assert.That(Directory.Exists(Output) || File.Exists(Path.Combine(Folder, "escaped.txt")), Is.False);
    }

    [Test]
    public void AnArchiveThatWasCutOffFailsAndKeepsTheOldFile()
    {
        byte[] bytes = Pack(("first.txt", "1"), ("second.txt", "2")).Bytes;
        Directory.CreateDirectory(Output);
        File.WriteAllText(Path.Combine(Output, "2.txt"), "old");
        int whole = Pack(("first.txt", "1")).Bytes.Length;
        foreach (int length in new[] { 0, 10, whole - 1, whole + 1, (whole + bytes.Length) / 2, bytes.Length - 1 })
            Assert.That(Extract(bytes[..length]), Is.Null, "cut to " + length);
        Assert.That(Extract(bytes[..whole]), Is.Not.Null);
        Assert.That(Directory.GetFiles(Output).Select(Path.GetFileName), Is.EquivalentTo(new[] { "1.txt", "2.txt" }));
        Assert.That(File.ReadAllText(Path.Combine(Output, "2.txt")), Is.EqualTo("old"));
    }

    [Test]
    public void RefusesAnotherVersionAndImpossibleSizes()
    {
        byte[] bytes = Pack(("a.txt", "")).Bytes;
        var version = bytes.ToArray();
        int at = version.AsSpan().IndexOf("Version"u8) + "Version".Length + 2 + 4; // kind, primitive, library; then the number
        version[at] = 2;
        Assert.That(Extract(version), Is.Null);
        Assert.That(_log.Has("Archive version newer - not handled"));

        int size = bytes.Length - "a.txt".Length - 1 - sizeof(long);
        BitConverter.TryWriteBytes(bytes.AsSpan(size), long.MaxValue);
        Assert.That(Extract(bytes), Is.Null);
        Assert.That(_log.Has("Insufficient free space to extract file : "));
        BitConverter.TryWriteBytes(bytes.AsSpan(size), -5L);
        Assert.That(Extract(bytes), Is.Null);
    }
}
