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
        string path = System.IO.Path.GetRelativePath(folder, fullPath).Replace('\\', '/');
        return new ContentFile(path, HashOf(File.ReadAllBytes(fullPath)), fullPath);
    }

    public byte[] ReadBytes() => File.ReadAllBytes(FullPath);

    public string ReadText() => File.ReadAllText(FullPath);

    /// <summary>Reads JSON as authors write it, with comments and trailing commas.</summary>
    public JsonDocument ReadJson() => JsonDocument.Parse(ReadText(), _authoredJson);

    /// <summary>Returns the fault with its line if the file should be JSON or XML but isn't.</summary>
    public ContentFault? FindFault()
    {
        string extension = System.IO.Path.GetExtension(Path);
        try
        {
            if (extension == ".svg")
                XDocument.Load(FullPath);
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

    internal static string HashOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content));
}
