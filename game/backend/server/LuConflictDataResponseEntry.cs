/*
 * Holds one device's stored profile as the server sends it: a version, a time and the profile as
 * escaped JSON. The text has to be decoded before PlayerData is read, because the first successful
 * read keeps its object and later changes of the text don't reach it. IsNullEntry and
 * IsDefaultPlayerEntry go through PlayerData and follow the same rule, while LastUpdated is worked
 * out again on each read.
 */
using System.Globalization;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

/// <summary>The profile stored on the server by one device.</summary>
public sealed class LuConflictDataResponseEntry(string key) : ZoClientConfigFile(key, ClientConfigFolderName)
{
    /// <summary>The limits are the years 1 and 9999, relative to 1970.</summary>
    private const long FirstMillisecond = -62_135_596_800_000;
    private const long LastMillisecond = 253_402_300_799_999;

    public readonly ZoInt version = new();
    public readonly ZoString lastUpdated = new();
    public readonly ZoString escapedPlayerDataJson = new();

    private readonly EscapedProfile _profile = new();

    public LuPlayerData? PlayerData => _profile.Read(escapedPlayerDataJson.Value);

    /// <summary>
    /// Also true for an empty text, because Read then creates no profile.
    /// </summary>
    public bool IsNullEntry => PlayerData is null or { IsNullOrUndefined: true };

    /// <summary>Whether the profile was never played with.</summary>
    public bool IsDefaultPlayerEntry => PlayerData is { } data && data.PlayerName.Value == LuPlayerData.DefaultPlayerName && data.PuzzlesCompleted.Value == 0;

    public bool IsDataValid
    {
        get
        {
            Validate(ZoValidationMode.Silent, force: true);
            return DecodeException is null && IsValid();
        }
    }

    /// <summary>Servers send a date or milliseconds since 1970.</summary>
    public DateTime LastUpdated
    {
        get
        {
            string? text = lastUpdated.Value;
            // A time without an offset is read as UTC, and one with an offset is converted to UTC.
            if (DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date))
                return date;
            // The range is checked before the conversion. For example, 1000000000000 gives 9
            // September 2001, 01:46:40 UTC.
            if (long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long milliseconds) && milliseconds is >= FirstMillisecond and <= LastMillisecond)
                return milliseconds.FromEpochTimeMillisecondsToDate();
            ZoDebug.WarnProd("Error parsing lastUpdated field : lastUpdated=" + text.ToStringNullSafe());
            // A missing or unreadable time counts as the present moment.
            return LuPlayerManager.Calendar.GetUtcNow().UtcDateTime;
        }
    }

    public override string ToString() => IsNullEntry
        ? "<Empty>"
        : string.Create(CultureInfo.InvariantCulture, $"Player Id = {PlayerData!.PlayerId}  Version = {version.Value}  Last updated = {LastUpdated}  Player data = {PlayerData}");
}
