using System.Globalization;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

/// <summary>The profile that one device left on the server.</summary>
public sealed class LuConflictDataResponseEntry(string key) : ZoClientConfigFile(key, ClientConfigFolderName)
{
    public readonly ZoInt version = new();
    public readonly ZoString lastUpdated = new();
    public readonly ZoString escapedPlayerDataJson = new();

    private readonly EscapedProfile _profile = new();

    public LuPlayerData? PlayerData => _profile.Read(escapedPlayerDataJson.Value);

    public bool IsNullEntry => PlayerData is null or { IsNullOrUndefined: true };

    /// <summary>A profile that nobody has played with.</summary>
    public bool IsDefaultPlayerEntry => PlayerData is { } data && data.PlayerName.Value == LuPlayerData.DefaultPlayerName && data.PuzzlesCompleted.Value == 0;

    public bool IsDataValid
    {
        get
        {
            Validate(ZoValidationMode.Silent, force: true);
            return DecodeException is null && IsValid();
        }
    }

    /// <summary>Servers write a date, or milliseconds since 1970.</summary>
    public DateTime LastUpdated
    {
        get
        {
            const long mostMilliseconds = 253402300799999; // the end of the year 9999
            string? text = lastUpdated.Value;
            if (DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date))
                return date;
            if (long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long milliseconds) && Math.Abs(milliseconds) <= mostMilliseconds / 4)
                return milliseconds.FromEpochTimeMillisecondsToDate();
            ZoDebug.WarnProd("Error parsing lastUpdated field : lastUpdated=" + text.ToStringNullSafe());
            return LuPlayerManager.Calendar.GetUtcNow().UtcDateTime;
        }
    }

    public override string ToString() => IsNullEntry
        ? "<Empty>"
        : string.Create(CultureInfo.InvariantCulture, $"Player Id = {PlayerData!.PlayerId}  Version = {version.Value}  Last updated = {LastUpdated}  Player data = {PlayerData}");
}
