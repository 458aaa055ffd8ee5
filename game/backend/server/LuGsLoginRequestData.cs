/*
 * Builds the body of a login from the caller's account values and from the version, locale and
 * time zone that LuGameServer reports at the moment of construction.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

public sealed class LuGsLoginRequestData : LuGsRequestData
{
    public const string Endpoint = "login/v2";

    public readonly ZoString raveAppId = new();
    public readonly ZoString raveUserId = new();
    /// <summary>
    /// The only optional field. It stays unset if the constructor gets no app data key.
    /// </summary>
    public readonly ZoString raveAdk = new(ZoValidityChecks.Optional);
    public readonly ZoString raveAccessToken = new();
    public readonly ZoString clientVersion = new();
    public readonly ZoString clientLocale = new();
    public readonly ZoInt clientTimeZone = new();

    public LuGsLoginRequestData(string appId, string userId, string? appDataKey, string accessToken) : base("LuGSLoginRequestData")
    {
        raveAppId.Value = appId;
        raveUserId.Value = userId;
        raveAccessToken.Value = accessToken;
        if (appDataKey is not null)
            raveAdk.Value = appDataKey;
        clientVersion.Value = LuGameServer.ClientVersionString;
        clientLocale.Value = LuGameServer.ClientLocaleString;
        // Minutes are cut off: an offset of +5:30 is sent as 5.
        clientTimeZone.Value = LuGameServer.ClientTimeZoneOffset;
    }
}
