using System.Globalization;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>
/// The base of a player's profile: a file that the game writes and that is synchronised with a server as far as its values allow.
/// Saving replaces the whole file. A damaged profile, also one with a single unreadable value, is first kept under another name. A
/// profile that is locked by another program is read later and isn't overwritten until then.
/// </summary>
public abstract class ZoPlayerData : ZoConfigFile
{
    public const string PlayerDataFolderName = "PlayerData";

    private const string DamagedFileExtension = ".damaged";

    private readonly ZoHostFilePath _mainPath;
    private readonly ZoHostFilePath _testPath;
    private bool _isSavedCopyUnread;

    protected ZoPlayerData(string playerId, ZoValidityChecks checks, string folderName) : base(ZoConfigUtils.CheckFileName(playerId), checks, folderName)
    {
        _mainPath = new ZoHostFilePath(ZoHostFolderTypes.PersistentDataPath, folderName, playerId, FileExtension);
        _testPath = new ZoHostFilePath(ZoHostFolderTypes.TemporaryCachePath, folderName + "Test", playerId, FileExtension);
        SyncRequestCachePath = new ZoHostFilePath(ZoHostFolderTypes.PersistentDataPath, folderName + "Sync", playerId, FileExtension);
        SyncResponseStagingPath = new ZoHostFilePath(ZoHostFolderTypes.TemporaryCachePath, folderName + "Sync", playerId, FileExtension);
    }

    protected ZoPlayerData(string fileName, string relativePath) : this(fileName, ZoValidityChecks.Default, RelativePathToLastFolderName(relativePath))
    {
    }

    public string PlayerId => Key;
    public override bool SyncEnabled => true;
    public override ZoHostFilePath MainPath => _mainPath;
    public override ZoHostFilePath TestPath => _testPath;
    public ZoHostFilePath SyncRequestCachePath { get; set; }
    public ZoHostFilePath SyncResponseStagingPath { get; set; }

    public override void LoadCombined(ZoValidationMode mode, bool verbose)
    {
        LoadSavedCopy(verbose);
        TryLoadLocalCopy(_testPath, ZoValueSource.LocalTest, verbose);
    }

    /// <summary>Saves the profile if it has changed. Returns whether it was saved.</summary>
    /// <exception cref="IOException">The file can't be written, or another program locks the saved profile and it was never
    /// read.</exception>
    public bool SaveIfDirty()
    {
        bool hasChanged = IsFromSource(ZoValueSource.UnsavedChanges);
        if (_isSavedCopyUnread)
            LoadSavedCopyLate();
        if (!hasChanged)
            return false;
        if (_isSavedCopyUnread)
            throw new IOException($"The profile of player={PlayerId} isn't saved while the saved one can't be read.");
        Save(_mainPath, ZoValueSource.Any, compact: true, verbose: true);
        SetDidPersistData(ZoValueSource.AppBundle);
        return true;
    }

    /// <summary>
    /// Tries again to read a profile that was locked when the game began. Its values replace those of the meantime, which mostly are
    /// defaults; overrides keep what the player achieved.
    /// </summary>
    protected virtual void LoadSavedCopyLate() => LoadSavedCopy(verbose: true);

    public bool HasCachedSyncRequest() => ZoFileUtils.FileExists(SyncRequestCachePath);
    public bool HasStagedSyncResponse() => ZoFileUtils.FileExists(SyncResponseStagingPath);
    public bool DeleteCachedSyncRequest(bool verbose) => DeleteSyncFile(SyncRequestCachePath, "cached sync request", verbose);
    public bool DeleteStagedSyncResponse(bool verbose) => DeleteSyncFile(SyncResponseStagingPath, "staged sync response", verbose);

    public void DeleteAllLocalFiles()
    {
        ZoDebug.LogProd("Deleting all Player Data files for player=" + PlayerId);
        ZoFileUtils.DeleteFileIfExists(_mainPath, verbose: true);
        ZoFileUtils.DeleteFileIfExists(SyncResponseStagingPath, verbose: true);
        ZoFileUtils.DeleteFileIfExists(SyncRequestCachePath, verbose: true);
        ZoFileUtils.DeleteFileIfExists(_testPath, verbose: true);
    }

    public void EditorOnly_CreateMetaFile(string path, Type type)
    {
    }

    /// <summary>Older versions saved undefined values as null. A null under an unknown name is skipped: it would end the reading.</summary>
    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        if (node is ZoJsonObject saved)
        {
            var members = new ZoJsonObject();
            foreach (var (key, member) in saved)
            {
                if (member is not ZoJsonNull || ContainsKey(key))
                    members.Add(key, member);
            }
            node = members;
        }
        base.DecodeInternal(node, source);
    }

    /// <summary>Values that are never uploaded are kept when the server's copy replaces the profile.</summary>
    protected override void PrepareForReplaceOnDecode(ZoValueSource source)
    {
        var kept = Encode(ZoValueSource.SyncExplicitlyDisabled);
        base.PrepareForReplaceOnDecode(source);
        MergeRule = ZoMergeRule.MergeChildren;
        Decode(kept, ZoValueSource.AppBundle);
        MergeRule = ZoMergeRule.Replace;
    }

    private static string RelativePathToLastFolderName(string relativePath) => Path.GetFileName(Path.TrimEndingDirectorySeparator(relativePath));

    private void LoadSavedCopy(bool verbose)
    {
        DecodeException = null; // of an earlier attempt: the file may be gone by now
        TryLoadLocalCopy(_mainPath, ZoValueSource.AppBundle, verbose);
        _isSavedCopyUnread = Files.IsUnavailable(DecodeException?.InnerException);
        bool isUseless = DecodeException is not null;
        if (_isSavedCopyUnread || (!isUseless && IterateValues(static value => value.DecodeException is null)))
            return;
        ZoDebug.LogError("The profile of player={0} can't be read completely and is kept aside: {1}", PlayerId, DecodeException?.Message ?? "some values became defaults");
        DecodeException = null;
        try
        {
            KeepDamagedCopy();
            if (isUseless && SavedFile.TryReturnToOlder(_mainPath.GetPath()))
                LoadSavedCopy(verbose);
        }
        catch (Exception e) when (Files.IsUnavailable(e))
        {
            _isSavedCopyUnread = isUseless; // it must not be overwritten until it is kept
            ZoDebug.LogException(e);
        }
    }

    /// <summary>The name has the time of the file, so that a profile that nobody changes is kept once.</summary>
    private void KeepDamagedCopy()
    {
        var time = File.GetLastWriteTimeUtc(SavedFile.Find(_mainPath.GetPath()));
        string name = PlayerId + time.ToString("-yyyyMMdd-HHmmss", CultureInfo.InvariantCulture);
        ZoFileUtils.CopyFile(_mainPath, new ZoHostFilePath(_mainPath.FolderType, _mainPath.RelativeFolders, name, DamagedFileExtension), verbose: true);
    }

    private bool DeleteSyncFile(ZoHostFilePath path, string what, bool verbose)
    {
        bool existed = ZoFileUtils.DeleteFileIfExists(path, verbose);
        if (verbose)
            ZoDebug.LogProd("Player Data Sync: Delete " + what + " for player={0}", PlayerId);
        return existed;
    }
}
