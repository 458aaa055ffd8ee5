using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

/// <summary>The server's version of a profile and the action to take with it.</summary>
public sealed class LuGsSyncResponseData(string? error) : LuGsResponseData("LuGsSyncResponseData", error)
{
    public const string ServerErrorAnotherDeviceUpdatedFirst = "Another_Device_Updated_First";
    public const string ServerErrorAccountWasReset = "Account_Was_Reset";

    public readonly ZoString escapedPlayerDataJson = new(ZoValidityChecks.Optional);
    public readonly ZoString playerDataId = new(ZoValidityChecks.NotEmpty | ZoValidityChecks.Optional);
    public readonly ZoInt resetId = new(ZoValidityChecks.Positive | ZoValidityChecks.Optional);
    public readonly ZoStringBackedEnum<ZoSyncAction> action = new(ZoEnumType.Sequential, ZoValidityChecks.Optional);

    private readonly EscapedProfile _profile = new();

    public LuPlayerData? PlayerData => _profile.Read(escapedPlayerDataJson.Value);

    public string GetUnescapedPlayerData() => EscapedProfile.Unescape(escapedPlayerDataJson.Value ?? "");

    /// <summary>
    /// A failed request is an error even if its body doesn't contain one. Otherwise it would count as "nothing has changed".
    /// </summary>
    public void Decode(ZoServerHttpResponse response)
    {
        if (!TryDecodeBody(response) || (response.IsError && !IsError))
            error.Value = response.ErrorMessage;
    }
}
