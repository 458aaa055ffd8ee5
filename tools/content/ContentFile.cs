using System.Linq;
using System.Security.Cryptography;
using System.Text.Json;
using System.Xml;
using System.Xml.Linq;
using Zorlane.Host;

namespace Lumbrel.Content;

/// <summary>A file with its path and content, written by an author under `Assets/` or made by an earlier round.</summary>
public sealed class ContentFile(string path, string hash, string fullPath)
{
    /// <summary>The content of an authored file when it was hashed. Its author may save it again at any time.</summary>
    private byte[]? _authored;

    private static readonly JsonDocumentOptions _authoredJson = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private static readonly string[] _jsonExtensions = [".clip", ".font", ".host", ".json", ".prefab", ".settings", ".zoconfig"];

    /// <summary>The path below `Assets/` or the package, with `/`: `Art/gems/gem-red.svg`.</summary>
    public string Path { get; } = path;

    public string Hash { get; } = hash;

    public string FullPath { get; } = fullPath;

    /// <summary>`gem-red` for `Art/gems/gem-red.svg`.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public static ContentFile Authored(string folder, string fullPath)
    {
        byte[] content = Zorlane.Host.Files.WhenFree(fullPath, File.ReadAllBytes);
        return new ContentFile(System.IO.Path.GetRelativePath(folder, fullPath).Replace('\\', '/'), HashOf(content), fullPath) { _authored = content };
    }

    /// <summary>Reads all files below a folder. Those that vanish meanwhile are left out: some editors delete a file to save it.</summary>
    public static List<ContentFile> AllAuthored(string folder) => [.. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        .AsParallel().Select(file => FindAuthored(folder, file)).OfType<ContentFile>().OrderBy(file => file.Path, StringComparer.Ordinal)];

    public byte[] ReadBytes() => _authored ?? File.ReadAllBytes(FullPath);

    public string ReadText() => new StreamReader(Open()).ReadToEnd();

    public Stream Open() => new MemoryStream(ReadBytes(), writable: false);

    /// <summary>Reads JSON as authors write it, with comments and trailing commas.</summary>
    public JsonDocument ReadJson() => JsonDocument.Parse(ReadText(), _authoredJson);

    /// <summary>Returns the fault with its line if the file should be JSON or XML but isn't.</summary>
    public ContentFault? FindFault()
    {
        string extension = System.IO.Path.GetExtension(Path);
        try
        {
            if (extension == ".svg")
                XDocument.Load(Open());
            else if (_jsonExtensions.Contains(extension))
                Node.Read(ReadBytes());
            return null;
        }
        catch (XmlException e)
        {
            return new ContentFault(Path, e.LineNumber, "", e.Message);
        }
        catch (JsonException e)
        {
            return ContentFault.Unreadable(Path, e);
        }
    }

    /// <summary>
    /// All values of an authored JSON file, outer ones first. Empty for invalid JSON, because the code that needs the file
    /// reports the error.
    /// </summary>
    internal List<Node> ReadValues()
    {
        try
        {
            List<Node> values = [Node.Read(ReadBytes())];
            for (int i = 0; i < values.Count; i++)
                values.AddRange([.. values[i].Items, .. values[i].Members.Select(static member => member.Value)]);
            return values;
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public override string ToString() => Path;

    private static ContentFile? FindAuthored(string folder, string fullPath)
    {
        try
        {
            return Authored(folder, fullPath);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    internal static string HashOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content));
}
