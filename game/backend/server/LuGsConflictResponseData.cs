/*
 * Turns the server's answer about other devices into a LuGsConflictData. Decode has to run before
 * ConflictData is read, because the first read parses the raw JSON and keeps the result for good.
 */
using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

public sealed class LuGsConflictResponseData(string? error) : LuGsResponseData("LuGsSyncResponseData", error)
{
    /// <summary>Expected to be an object of entries by their keys, but the server decides.</summary>
    public readonly ZoJsonValue escapedPlayerDataJsonByADK = new(ZoValidityChecks.Optional);

    private LuGsConflictData? _conflictData;
    /// <summary>
    /// Needed beside _conflictData because null is a valid result, which would otherwise be parsed
    /// again on each read.
    /// </summary>
    private bool _isParsed;

    /// <summary>Null if there is no readable entry.</summary>
    public LuGsConflictData? ConflictData
    {
        get
        {
            if (!_isParsed)
                _conflictData = Parse();
            _isParsed = true;
            return _conflictData;
        }
    }

    public void Decode(ZoServerHttpResponse response)
    {
        if (!response.IsError)
            TryDecodeBody(response);
        // An error sent in the body takes precedence over the message of the request.
        if (string.IsNullOrEmpty(error.Value) && response.ErrorMessage.Length > 0)
            error.Value = response.ErrorMessage;
    }

    public override string ToString() => ConflictData is null
        ? "There is no player data available for the provided ADKs"
        : "ADK Conflict resolution data" + string.Concat(ConflictData.Select(static entry => "  {ADK=" + entry.Key + " Data=" + entry.Value + "}"));

    private LuGsConflictData? Parse()
    {
        if (escapedPlayerDataJsonByADK.IsNullOrUndefined || escapedPlayerDataJsonByADK.Value is not ZoJsonObject entries)
            return null;
        var result = new LuGsConflictData();
        foreach (var (key, value) in entries)
        {
            // The key names the entry's ZoClientConfigFile, so it has to be usable as a file name.
            if (!ZoConfigUtils.IsFileName(key))
                continue;
            var entry = new LuConflictDataResponseEntry(key);
            if (value is ZoJsonObject)
                entry.Decode(value, ZoValueSource.Downloaded);
            // An invalid entry is left out without affecting the others.
            if (entry.IsDataValid)
                result[key] = entry;
        }
        return result.Count > 0 ? result : null;
    }
}
