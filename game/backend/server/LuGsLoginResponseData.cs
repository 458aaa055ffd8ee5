/*
 * Holds the answer to a login, whose session id and key go into the headers of later requests. Its
 * own fields are optional, so their absence alone doesn't make the answer an error.
 */
using System.Net;
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

public sealed class LuGsLoginResponseData(string? error) : LuGsResponseData("LuGsLoginResponseData", error)
{
    public readonly ZoBool newUser = new(ZoValidityChecks.Optional);
    public readonly ZoBool clientUpdateRequired = new(ZoValidityChecks.Optional);
    public readonly ZoInt minBuild = new(ZoValidityChecks.Optional);
    public readonly ZoInt sessionId = new(ZoValidityChecks.Optional);
    public readonly ZoString sessionKey = new(ZoValidityChecks.Optional);
    public readonly ZoBool dailyBonusAvailable = new(ZoValidityChecks.Optional);
    public readonly ZoInt dailyBonusStreak = new(ZoValidityChecks.Optional);
    public readonly ZoInt vintrellAccountId = new(ZoValidityChecks.Optional);
    public readonly ZoString vintrellSessionId = new(ZoValidityChecks.Optional);
    public readonly ZoInt vintrellSessionKey = new(ZoValidityChecks.Optional);

    public void Decode(ZoServerHttpResponse response)
    {
        // Without a body, the message of the request becomes the error. A body that reports an
        // error keeps its own, and an otherwise good body with a status other than 200 gets the
        // status name, such as "Created" for 201.
        if (!TryDecodeBody(response))
            error.Value = response.ErrorMessage;
        else if (!IsError && response.HttpStatus != HttpStatusCode.OK)
            error.Value = response.HttpStatus.ToString();
    }
}
