/*
 * Carries a profile to the server together with its id, the id of the previous data, a reset
 * number and the kind of sync. The constructor with parameters fills these fields; adk isn't among
 * them and stays unset until it is assigned.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>Contains the profile, or its changes, as JSON in a text.</summary>
public sealed class LuGsSyncRequestData() : LuGsRequestData("LuGSSyncRequestData")
{
    public const string Endpoint = "playerData/sync/v1";

    public readonly ZoString adk = new();
    public readonly ZoString escapedPlayerDataJson = new(ZoValidityChecks.Optional);
    public readonly ZoString syncPlayerDataId = new();
    public readonly ZoString prevPlayerDataId = new();
    public readonly ZoInt resetId = new();
    public readonly ZoStringBackedEnum<ZoSyncAction> action = new(ZoEnumType.Sequential, ZoValidityChecks.Optional);

    public LuGsSyncRequestData(string syncPlayerDataId, string playerDataJson, ZoSyncAction action, string? prevPlayerDataId, int resetId) : this()
    {
        escapedPlayerDataJson.Value = playerDataJson;
        this.syncPlayerDataId.Value = syncPlayerDataId;
        this.action.Value = action;
        // Null leaves the field unset instead of assigning null to it.
        if (prevPlayerDataId is not null)
            this.prevPlayerDataId.Value = prevPlayerDataId;
        this.resetId.Value = resetId;
    }
}
