using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Backend;

/// <summary>Gives access to the current player and its profile.</summary>
public sealed partial class LuPlayerManager
{
    public const string Name = "LuPlayerManager";

    private static readonly ZoOnePerHost<LuPlayerManager> One = new(static () => new LuPlayerManager());

    private string? _lastPlayerIdOnStartup;

    public static LuPlayerManager Instance => One.Instance;

    /// <summary>The device's clock for dates. Tests use their own.</summary>
    public static TimeProvider Calendar => GameHost.Current.Clock.Calendar;

    public static ZoPlayer CurrentPlayer => ZoPlayerManager.Instance.CurrentPlayer;
    public static LuPlayerData Data => (LuPlayerData)CurrentPlayer.Data;
    public static bool IsAuthenticated => true;

    public static void Start() => Instance._lastPlayerIdOnStartup = ZoPlayerManager.GetLastPlayerId();

    public static void SaveCurrentPlayer() => ZoApplication.Instance.SaveCurrentPlayer();

    /// <summary>Does nothing, because the profile stays on the device. The calls mark the moments for a later implementation.</summary>
    public static void TrySchedulePlayerDataSync(bool dirtyDataOnly, bool ignoreThrottle, bool suppressSend)
    {
    }

    public static void Log(string message)
    {
    }

    public static void LogWarning(string message)
    {
    }

    public static void LogError(string message) => ZoDebug.LogError("LuPlayerManager: " + message);
}
