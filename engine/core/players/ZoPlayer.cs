using Zorlane.Engine.Config;

namespace Zorlane.Engine.Core;

/// <summary>The player whose profile the game reads and writes. The profile is loaded on first use.</summary>
public class ZoPlayer
{
    /// <summary>The id of a player without an account.</summary>
    public const string DefaultPlayerId = "local";

    public const string DefaultPlayerName = "Anonymous";

    private ZoPlayerData? _data;

    public ZoPlayer(string playerId, bool authenticated, Type playerDataType)
    {
        ZoAssert.AssertIsNotNull(playerId);
        ZoAssert.AssertIsNotNull(playerDataType);
        ZoAssert.AssertIsTrue(
            playerDataType.IsAssignableTo(typeof(ZoPlayerData)), "Type must be assignable to ZoPlayerData.  Found={0}", playerDataType);
        PlayerId = ZoConfigUtils.CheckFileName(playerId); // also the name of the profile's file
        Authenticated = authenticated;
        PlayerDataType = playerDataType;
    }

    public string PlayerId { get; }
    public bool Authenticated { get; }
    public Type PlayerDataType { get; }
    public bool IsDefaultPlayer => PlayerId == DefaultPlayerId;
    public bool IsDataEmpty => _data is null;
    public ZoPlayerData Data => _data ??= LoadData();

    public T GetData<T>() where T : ZoPlayerData
    {
        ZoAssert.AssertIsTrue(Data is T, "Invalid data type: {0}", typeof(T));
        return (T)Data;
    }

    public ZoPlayerData LoadData()
    {
        object created = ZoReflectionUtils.CreateInstance(PlayerDataType, PlayerId);
        ZoAssert.AssertIsTrue(created is ZoPlayerData, "Could not create player data of type={0} for playerId={1}", PlayerDataType, PlayerId);
        var data = (ZoPlayerData)created;
        data.LoadCombined(ZoValidationMode.Fix, verbose: true);
        return data;
    }

    public void ReloadData() => _data = LoadData();

    /// <summary>Returns whether there was something to save.</summary>
    public bool SaveIfDirty() => Data.SaveIfDirty();

    /// <summary>Writes a copy of the profile for another player.</summary>
    public void SaveAs(string newPlayerId) => Data.Save(Data.MainPath.CopyWithFileName(ZoConfigUtils.CheckFileName(newPlayerId)));

    /// <summary>Deletes all data of the player that is stored on this machine.</summary>
    public void ResetPlayerLocally()
    {
        Data.DeleteAllLocalFiles();
        _data = null;
    }

    public override string ToString() =>
        "Id = " + PlayerId + " " + (Authenticated ? "[auth]" : "[guest]") + " Summary = " + (_data?.ToString() ?? "null");
}
