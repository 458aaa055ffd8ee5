/*
 * Keeps one current player and stores its id and authentication flag in the host's preferences.
 * The player is loaded on the first read of CurrentPlayer, from the stored id or else as the
 * default guest. SwitchPlayers saves the old player, loads the new one and only then updates the
 * preferences. PromoteDefaultPlayer first moves the guest's profile to a new id and then switches
 * to it.
 */
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Holds the current player and remembers it for the next start.</summary>
public sealed class ZoPlayerManager
{
    public const string Name = nameof(ZoPlayerManager);
    public const string PlayerPrefsLastPlayerId = "LastPlayerId";
    public const string PlayerPrefsLastPlayerAuth = "LastPlayerAuth";

    private static readonly ZoOnePerHost<ZoPlayerManager> One = new(() => new ZoPlayerManager());

    private ZoPlayer? _currentPlayer;

    private ZoPlayerManager() { }

    public static ZoPlayerManager Instance => One.Instance;

    /// <summary>Whether a player is already loaded. Reading this doesn't load one.</summary>
    public bool IsPlayerValid => _currentPlayer is not null;

    public string? CurrentPlayerId => _currentPlayer?.PlayerId;

    /// <summary>
    /// Reading this can load a player and write to the log; IsPlayerValid and CurrentPlayerId look
    /// without loading.
    /// </summary>
    public ZoPlayer CurrentPlayer => _currentPlayer ??= LoadLastPlayer();

    /// <summary>
    /// Read from the current host at each use, not kept in a field.
    /// </summary>
    private static Preferences Preferences => GameHost.Current.Preferences;

    /// <summary>Null if there was no player, or if the preferences contain a text that can't be a player's id.</summary>
    public static string? GetLastPlayerId() => Preferences.Get(PlayerPrefsLastPlayerId, "") is var id && ZoConfigUtils.IsFileName(id) ? id : null;

    public static void SetLastPlayerId(string? id)
    {
        Preferences.Set(PlayerPrefsLastPlayerId, id ?? "");
        Preferences.Save();
    }

    /// <summary>
    /// A missing entry counts as not authenticated.
    /// </summary>
    public static bool GetLastPlayerAuth() => Preferences.Get(PlayerPrefsLastPlayerAuth, 0) != 0;

    public static void SetLastPlayerAuth(bool authenticated)
    {
        Preferences.Set(PlayerPrefsLastPlayerAuth, authenticated ? 1 : 0);
        Preferences.Save();
    }

    /// <summary>
    /// Only creates the player; the current player and the preferences stay as they are.
    /// </summary>
    public ZoPlayer LoadPlayer(string playerId, bool authenticated)
    {
        Log("Loading player : " + playerId);
        var player = ZoApplication.Instance.Main!.CreatePlayerWithId(playerId, authenticated);
        ZoAssert.AssertIsNotNull(player, "Invalid player");
        return player;
    }

    /// <summary>
    /// Builds a temporary player to learn the path. Reading its Data loads the profile, so this
    /// costs more than a plain file check.
    /// </summary>
    public bool DoesPlayerExist(string playerId) =>
        ZoFileUtils.FileExists(ZoApplication.Instance.Main!.CreatePlayerWithId(playerId, authenticated: false).Data.MainPath);

    /// <summary>Saves the current player and continues as another one.</summary>
    public void SwitchPlayers(string playerId, bool authenticated)
    {
        string from = _currentPlayer is null ? "<none> " : "from " + _currentPlayer.PlayerId + " ";
        string to = "to '" + playerId + "'";
        // With no current player the id is null, so the switch goes ahead.
        if (CurrentPlayerId == playerId)
        {
            Log("Skipping switching player " + from + to);
            return;
        }

        Log("Switching player " + from + to);
        if (_currentPlayer is not null)
        {
            Log("Old player : " + _currentPlayer);
            _currentPlayer.SaveIfDirty();
        }
        // Cleared first, so that a failed load leaves no current player. The preferences are
        // unchanged at that point, and the next read of CurrentPlayer loads from them.
        _currentPlayer = null;
        _currentPlayer = LoadPlayer(playerId, authenticated);
        Log("New player - " + _currentPlayer);
        SetLastPlayerId(playerId);
        SetLastPlayerAuth(authenticated);
    }

    /// <summary>Copies the profile of the player without an account to the account that was just opened.</summary>
    public void PromoteDefaultPlayer(string newPlayerId, bool authenticated)
    {
        var player = CurrentPlayer;
        if (!player.IsDefaultPlayer)
            throw new InvalidOperationException("Invalid player exception: Cannot promote CurrentPlayer because player is not the default");

        var newPath = player.Data.MainPath.CopyWithFileName(ZoConfigUtils.CheckFileName(newPlayerId));
        // Brings the file up to date before it is copied.
        player.SaveIfDirty();
        if (ZoFileUtils.FileExists(player.Data.MainPath)) // a profile that was never saved has no file yet
            ZoFileUtils.CopyFile(player.Data.MainPath, newPath, verbose: true);
        // Writes the profile from memory to the new id, so the new player gets a file even if the
        // guest never had one. This must come before the reset, which deletes the guest's files
        // and drops the loaded data.
        player.SaveAs(newPlayerId);
        player.ResetPlayerLocally();
        SwitchPlayers(newPlayerId, authenticated);
    }

    private static void Log(string message) => ZoDebug.LogProd(Name + " : " + message);

    private ZoPlayer LoadLastPlayer()
    {
        string? lastId = GetLastPlayerId();
        string id = lastId ?? ZoPlayer.DefaultPlayerId;
        // The flag only counts together with a usable id: a stored 1 without one still gives the
        // player "local" as a guest.
        bool authenticated = lastId is not null && GetLastPlayerAuth();
        Log("***** On demand player load.   PlayerId = " + id + (authenticated ? " (auth)" : " (guest)"));
        return LoadPlayer(id, authenticated);
    }
}
