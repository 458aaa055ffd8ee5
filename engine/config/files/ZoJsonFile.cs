using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>A record that is stored as a JSON text file. Several files can be merged into it, one after another.</summary>
public abstract class ZoJsonFile : ZoDictionary
{
    public const int FormatIndent = 4;
    public const string FileExtension = ".zoconfig";

    protected ZoJsonFile(string key, ZoValidityChecks checks) : base(checks) => SetKey(key);

    /// <summary>The size of the whole file's text in memory, set by <see cref="SetByteWeight"/>.</summary>
    public int ByteWeight { get; private set; }

    public bool TryLoadAdditive(ZoHostFilePath path, ZoValueSource source, bool verbose) => TryLoadAdditive(path, source, verbose, out _);

    /// <summary>Merges one copy into the current values. Returns whether the file exists, even if its JSON is invalid.</summary>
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

    /// <summary>
    /// An unreadable copy outside the package is skipped, like one with invalid JSON, because it must not stop the game from
    /// starting.
    /// </summary>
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

    /// <summary>Merges a JSON text into the current values. Invalid JSON changes nothing, and its error is stored.</summary>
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
