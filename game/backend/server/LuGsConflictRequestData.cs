/*
 * Wraps each given app data key in a ZoString and adds it to the list that forms the request body.
 * No keys give an empty list.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>Requests the profiles of other devices.</summary>
public sealed class LuGsConflictRequestData : LuGsRequestData
{
    public const string Endpoint = "playerData/getPlayerDataForAdks/v2";

    public readonly ZoList<ZoString> adks = new();

    public LuGsConflictRequestData(IEnumerable<string> keys) : base("LuGSSyncRequestData")
    {
        foreach (string key in keys)
            adks.AddChild(new ZoString(key), ZoValueSource.UnsavedChanges);
    }
}
