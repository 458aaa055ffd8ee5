using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>A record that is stored as a JSON text file. Several files may be laid over one another in it.</summary>
public abstract class ZoJsonFile : ZoDictionary
{
    public const int FormatIndent = 4;
    public const string FileExtension = ".zoconfig";

    protected ZoJsonFile(string key, ZoValidityChecks checks) : base(checks) => SetKey(key);

    /// <summary>The size of the whole file's text in memory, after <see cref="SetByteWeight"/>.</summary>
    public int ByteWeight { get; private set; }

    public bool TryLoadAdditive(ZoHostFilePath path, ZoValueSource source, bool verbose) => TryLoadAdditive(path, source, verbose, out _);

    /// <summary>Lays one copy over the current values; answers whether there is such a file, readable JSON or not.</summary>
    public bool TryLoadAdditive(ZoHostFilePath path, ZoValueSource source, bool verbose, out ZoJsonNode? node)
    {
        node = null;
        bool exists = ZoFileUtils.FileExists(path);
        if (verbose)
            ZoDebug.LogProd((exists ? "Loading json file from path=" : "Skipping additive load; no json file found at path=") + path);
        if (exists)
            node = LoadAdditive(path, source);
        return exists;
    }

    /// <summary>A copy outside the package that can't be read is passed over like one that doesn't parse: it must not stop the game from starting.</summary>
    protected bool TryLoadLocalCopy(ZoHostFilePath path, ZoValueSource source, bool verbose)
    {
        try
        {
            return TryLoadAdditive(path, source, verbose);
        }
        catch (Exception e)
        {
            ZoDebug.LogError(e.Message);
            DecodeException = e;
            return true;
        }
    }

    public ZoJsonNode? LoadAdditive(ZoHostFilePath path, ZoValueSource source)
    {
        string json = ZoFileUtils.LoadTextFile(path);
        return json.Length == 0 ? null : DecodeJson(json, source);
    }

    /// <summary>Lays a JSON text over the current values. One that doesn't parse changes nothing; its error is kept.</summary>
    public ZoJsonNode? DecodeJson(string json, ZoValueSource source)
    {
        var node = DecodeJson(json, KeyPath, out var error);
        if (node is null)
            DecodeException = error;
        else
            Decode(node, source);
        return node;
    }

    public void Save(ZoHostFilePath path, ZoValueSource source = ZoValueSource.Any, bool compact = false, bool verbose = false)
    {
        ZoFileUtils.EnsureFolderPathExistsForFile(path);
        ZoFileUtils.WriteTextFile(path, Encode(source).ToText(compact ? 0 : FormatIndent), verbose);
    }

    public override ZoJsonNode Encode(ZoValueSource source) => base.Encode(source) ?? new ZoJsonObject();

    public void SetByteWeight() => ByteWeight = Encode(ZoValueSource.Any).ToText().Length * sizeof(char);
}
