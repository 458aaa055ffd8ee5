/*
 * Sends requests to the game-state server and holds the login response on which they depend.
 * Creating the instance starts the Monitor loop and subscribes to the start of a session, which
 * asks for the minimum build; Touch reads Instance just for these effects. DoRequest adds the
 * common headers and passes the call to DoGenericRequest, which builds the address and starts the
 * request without waiting for it. The login states set and clear _loginResponse, and
 * IsPlayerLoggedIn, CanSendToSessionEndpoint and GetCommonHttpHeaders follow from it.
 */
using System.Globalization;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Lumbrel.Backend;

/// <summary>
/// The client of the game-state server. It stores the session and its headers and retries the login again and again. There is no
/// login service yet, so each attempt fails at once and nothing is sent.
/// </summary>
public sealed partial class LuGameServer
{
    public const string Name = "LuGameServer";
    /// <summary>
    /// The key of the stored number. With another key, MinBuildNumber would read 0 until the server
    /// answers again.
    /// </summary>
    public const string PlayerPrefsMinBuildNumber = "MinBuildNumber";
    public const string LuGsHeaderDeviceId = "Device-Id";
    public const string LuGsHeaderSessionId = "sessionId";
    public const string LuGsHeaderSessionKey = "sessionKey";
    public const string LuGsHeaderVersion = "Version";
    public const string LuGsHeaderLanguage = "Accept-Language";
    public const string GetMinBuildNumberEndpoint = "login/getMinimumBuild/v1";

    private static readonly ZoOnePerHost<LuGameServer> One = new(static () => new LuGameServer());

    private readonly string? _gameServerUri;
    /// <summary>
    /// Null while there is no session. OnLogin stores a response here and removes it again if it is
    /// an error.
    /// </summary>
    private LuGsLoginResponseData? _loginResponse;
    /// <summary>
    /// Starts at the year 1, so the first request passes the minimum interval.
    /// </summary>
    private DateTime _timeOfLastMinBuildNumberRequest;

    /// <summary>
    /// Without server settings the address is null, and DoRequest then uses an empty base.
    /// </summary>
    private LuGameServer() : this(LuBackEnd.GetServerSettings()?.GameServer.ServerUrl)
    {
    }

    internal LuGameServer(string? gameServerUri)
    {
        _gameServerUri = gameServerUri;
        ZoMasterLoopRunner.Instance.StartLoop(Monitor, "Game Server Monitor Loop", immediateFirstStep: false, ZoLoopPhase.Update);
        ZoApplication.Instance.SessionStarted += (_, _) => RequestMinBuildNumber();
    }

    public delegate void OnGsResponse(ZoServerHttpResponse response, bool wasOptimized);

    public static LuGameServer Instance => One.Instance;

    public static string ClientDeviceId => ZoApplication.Instance.GetInstallId();
    /// <summary>
    /// A bundle version of 1.4 and a build number of 27 give "1.4.27".
    /// </summary>
    public static string ClientVersionString => string.Create(CultureInfo.InvariantCulture, $"{ZoAppConfig.Instance.BundleVersion.Value}.{ZoAppConfig.Instance.BuildNumber.Value}");
    public static string ClientLocaleString => ZoLocalizationManager.Instance.CurrentLanguageInfo.LanguageId.ValueNotNull;

    /// <summary>In whole hours.</summary>
    public static int ClientTimeZoneOffset => LuPlayerManager.Calendar.GetLocalNow().Offset.Hours;

    public bool IsPlayerLoggedIn => _loginResponse is { IsError: false };

    /// <summary>The oldest build that the server accepts, if it has reported one.</summary>
    public int MinBuildNumber
    {
        // Returns 0 as long as no number has been stored.
        get => GameHost.Current.Preferences.Get(PlayerPrefsMinBuildNumber, 0);
        set
        {
            // Set alone isn't relied on to keep the number; Save follows each change.
            GameHost.Current.Preferences.Set(PlayerPrefsMinBuildNumber, value);
            GameHost.Current.Preferences.Save();
        }
    }

    private static LuServerSettingsConfig Settings => LuServerSettingsConfig.Current;

    public static void Touch() => _ = Instance;

    public static string AddLogPrefix(string message) => "LuGameServer: " + message;

    public static void LogVerbose(string message, string? notification = null) =>
        ZoDebug.LogProd("LuGameServer - " + message + (notification is null ? "" : "  notification = " + notification));

    /// <summary>
    /// The error is empty exactly when the result is true. The login is checked first, so a client
    /// that is both logged out and offline reports the missing login.
    /// </summary>
    public bool CanSendToSessionEndpoint(out string error)
    {
        error = !IsPlayerLoggedIn ? "Player is not logged in" : ZoNetwork.Instance.IsNetworkAvailable ? "" : "Network is not available";
        return error.Length == 0;
    }

    /// <summary>
    /// Builds a new dictionary on each call, so a caller can add headers without changing those of
    /// other requests. Without a valid session it holds the device id alone.
    /// </summary>
    public Dictionary<string, string> GetCommonHttpHeaders()
    {
        var headers = new Dictionary<string, string> { [LuGsHeaderDeviceId] = ClientDeviceId };
        if (_loginResponse is { IsError: false } login)
        {
            headers[LuGsHeaderSessionId] = login.sessionId.Value.ToString(CultureInfo.InvariantCulture);
            // The key is optional in the login response, so a missing one is sent as an empty
            // value.
            headers[LuGsHeaderSessionKey] = login.sessionKey.Value ?? "";
            headers[LuGsHeaderVersion] = ClientVersionString;
            headers[LuGsHeaderLanguage] = ClientLocaleString;
        }
        return headers;
    }

    public static ZoServerHttpRequest DoGenericRequest(
        string baseUri, ZoServerHttpRequest.RequestType requestType, string endpoint, Dictionary<string, string>? headers, string? jsonData, OnGsResponse? onGsResponse)
    {
        // With a base path of /lumbrel/, the endpoint login/v2 gives /lumbrel/login/v2. Without
        // the slash at the end of the base, "lumbrel" would be replaced. An endpoint that begins
        // with a slash would drop the base path too. A base that isn't an absolute address is
        // simply put in front of the endpoint.
        string address = Uri.TryCreate(baseUri, UriKind.Absolute, out var server) ? new Uri(server, endpoint).AbsoluteUri : baseUri + endpoint;
        var request = new ZoServerHttpRequest(
            address, requestType, headers, "application/json", jsonData, (response, wasOptimized) => onGsResponse?.Invoke(response, wasOptimized));
        // The caller gets the request back at once, for example to cancel it, and receives the
        // answer through onGsResponse.
        ZoServer.Instance.StartRequest(request).Forget();
        return request;
    }

    public ZoServerHttpRequest DoRequest(ZoServerHttpRequest.RequestType requestType, string endpoint, string? jsonData, OnGsResponse? onGsResponse) =>
        DoGenericRequest(_gameServerUri ?? "", requestType, endpoint, GetCommonHttpHeaders(), jsonData, onGsResponse);

    /// <summary>Requests the oldest accepted build, with a minimum time between requests.</summary>
    public void RequestMinBuildNumber()
    {
        var now = LuPlayerManager.Calendar.GetLocalNow().DateTime;
        // After the clock is set back, the stored time lies in the future. With an interval of one
        // hour, a last request at 15:00 and a clock set back to 12:00, the next request would have
        // to wait until 16:00. Resetting the time to now makes that 13:00.
        if (_timeOfLastMinBuildNumberRequest > now)
        {
            ZoDebug.WarnProd("Invalid last min build number request time");
            _timeOfLastMinBuildNumberRequest = now;
        }
        if (now - _timeOfLastMinBuildNumberRequest < Settings.TimeBetweenGetMinBuildNumberRequests.Value)
            return;
        // Recorded before the request is sent, so a failed request also counts and isn't repeated
        // before the interval is over.
        _timeOfLastMinBuildNumberRequest = now;
        DoRequest(ZoServerHttpRequest.RequestType.GET, GetMinBuildNumberEndpoint, jsonData: null, (response, _) => TakeMinBuildNumber(response));
    }

    private void TakeMinBuildNumber(ZoServerHttpResponse response)
    {
        // The number stored earlier stays in force after a failed request.
        if (response.IsError)
            return;
        string? text = response.DataAsString;
        if (string.IsNullOrEmpty(text))
        {
            ZoDebug.LogError(AddLogPrefix("Invalid data returned by " + GetMinBuildNumberEndpoint + "; Data" + text.ToStringNullSafe()));
            return;
        }
        try
        {
            // The body has to be a bare number, and spaces around it are allowed. Parsing comes
            // before the assignment, so a text such as "abc" leaves the stored number unchanged.
            MinBuildNumber = int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            ZoDebug.LogError(AddLogPrefix("Could not parse value returned by " + GetMinBuildNumberEndpoint + "; Data=" + text + "; Error=" + failure.Message));
        }
        catch (Exception failure)
        {
            // Reached by failures other than a bad number, for example one thrown while the
            // preferences are written. They are logged and passed on.
            ZoDebug.LogError(AddLogPrefix("Unexpected error while processing request " + GetMinBuildNumberEndpoint + "; Error=" + failure.Message));
            throw;
        }
    }
}
