using System.Linq;

namespace Lumbrel.Backend;

/// <summary>The profiles of several devices, by their app data keys.</summary>
public sealed class LuGsConflictData : Dictionary<string, LuConflictDataResponseEntry>
{
    public int CountWithPlayerData => Values.Count(IsPlayed);

    /// <summary>The only profile that was played with. Null if there is none, or if the player has to choose.</summary>
    public LuConflictDataResponseEntry? GetAutoResolveConflictEntry(string? forRaveId)
    {
        var played = Values.Where(entry => IsPlayed(entry) && (forRaveId is null || entry.PlayerData!.PlayerId == forRaveId)).Take(2).ToList();
        return played.Count == 1 ? played[0] : null;
    }

    private static bool IsPlayed(LuConflictDataResponseEntry entry) => !entry.IsNullEntry && !entry.IsDefaultPlayerEntry;
}
