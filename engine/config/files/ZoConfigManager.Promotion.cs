/*
 * Swaps staged configuration into the folder that ZoClientConfigFile.CreateDownloadedFilePath
 * points to, and builds the paths of the staging folders. PromotePendingConfig drives the swap:
 * staged downloads are unpacked or copied under their GUIDs into a temporary folder, the
 * previously promoted files are deleted, and then the temporary files and those of the service are
 * moved in. Only then are the loaded assets dropped. The readiness flags and the contents of the
 * folders are the state that this shares with the fetching code.
 */
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

public sealed partial class ZoConfigManager
{
    public const string ConfigServiceStagingFolderName = "ConfigStage";
    public const string DownloadedConfigStagingFolderName = "ConfigStageCdn";
    public const string DownloadedConfigTempPromotionFolderName = "ConfigCdnTmp";

    private const string AnyConfigFile = "*" + ZoJsonFile.FileExtension;

    /// <summary>
    /// Makes the staged configuration the current one, between two screens. All loaded files are dropped, so that the next use
    /// reads the new ones.
    /// </summary>
    public void PromotePendingConfig()
    {
        if (!IsConfigReadyForPromotion)
            return;
        // Cleared before the preparation, so that after a broken archive nothing is promoted until
        // another fetch has set the flag again.
        IsDownloadedConfigsReadyForPromotion = false;
        // A failure leaves before anything current is deleted: the promoted files stay in use, and
        // the service's staged files and their flag wait for the next attempt.
        if (!PrepareDownloadedConfigsForPromotion())
            return;

        _isConfigServiceReadyForPromotion = false;
        // Runs even if nothing was staged, so that a file which neither source supplies any longer
        // doesn't linger from an earlier promotion.
        CleanDownloadedConfigs();
        // The service's files come second, because they replace downloaded ones.
        PromoteConfigsToPersistentStorage(GetCdnTempStagingPathList());
        PromoteConfigsToPersistentStorage(GetConfigServiceStagingFileList());

        ZoLocalizationManager.Instance.ResetCachedText();
        ZoAssetDatabase.UnloadAllAssets();
        // CleanDownloadedConfigs may have reloaded the tests already, but the new files weren't in
        // place then, so they are read again after the moves.
        ZoEnabledABTests.Reload();
    }

    /// <summary>
    /// Unpacks and copies the downloaded files, each under its GUID. If several have the same GUID, the first one counts.
    /// </summary>
    public bool PrepareDownloadedConfigsForPromotion()
    {
        // Existing files in this folder win over later ones with the same GUID, so leftovers of an
        // earlier run would keep newer downloads out.
        CleanCdnTempFolder();
        var staged = GetDownloadedConfigStagingPathList();
        if (staged is null || staged.Count == 0)
            return true;

        Log("Promoting pending from downloaded configs.  Count = " + staged.Count);
        foreach (string file in staged)
        {
            if (Path.GetExtension(file) != ZoArchive.FileExtension)
                CopyForPromotion(file);
            else if (!ExtractForPromotion(file))
                return false;
        }
        return true;
    }

    /// <summary>
    /// Moves each file to the path of its GUID, which also empties the source folder, so a second
    /// call finds nothing to promote. A null or empty list does nothing.
    /// </summary>
    public void PromoteConfigsToPersistentStorage(List<string>? paths)
    {
        if (paths is null || paths.Count == 0)
            return;

        Log("Promoting pending configs.  Count = " + paths.Count);
        foreach (string path in paths)
        {
            string guid = ServerKeyToGuid(path);
            var target = ZoClientConfigFile.CreateDownloadedFilePath(guid);
            Log("  promoting config : " + target + " (" + guid.WrapInQuotes() + ")");
            ZoFileUtils.EnsureFolderPathExistsForFile(target);
            ZoFileUtils.MoveFile(path, target.GetPath());
        }
    }

    /// <summary>The GUID for a service's key: the key itself, or the GUID of the configuration file with this name.</summary>
    public string ServerKeyToGuid(string path)
    {
        string key = Path.GetFileNameWithoutExtension(path);
        // A known GUID is returned as it is, and so is a key that matches neither a GUID nor a
        // file name. Only a file name with a known GUID is translated.
        if (ZoAssetDatabaseLookupTable.Instance.ContainsGuid(key) || ZoAssetDatabase.FileNameToGuid(key) is not { } guid)
            return key;
        Log("Server key=" + key + " was a Filename that maps to GUID=" + guid);
        return guid;
    }

    public void CleanConfigServiceStagingFolder() => ZoFileUtils.DeleteFilesInPathList(GetConfigServiceStagingFileList());
    public static void CleanCdnTempFolder() => ZoFileUtils.DeleteFilesInPathList(GetCdnTempStagingPathList());

    /// <summary>Deletes all staged downloads except the given files.</summary>
    public static void CleanStagedDownloadedConfigs(List<string>? filesToKeep)
    {
        foreach (string file in GetDownloadedConfigStagingPathList() ?? [])
        {
            if (filesToKeep is null || !filesToKeep.Contains(Path.GetFileName(file)))
                ZoFileUtils.DeleteFileIfExists(file);
        }
    }

    /// <summary>
    /// Deletes the promoted files, not the staged ones. The name "temp" only serves to obtain the
    /// folder and needs no file behind it.
    /// </summary>
    public static void CleanDownloadedConfigs()
    {
        string folder = Path.GetDirectoryName(ZoClientConfigFile.CreateDownloadedFilePath("temp").GetPath())!;
        if (!Directory.Exists(folder))
            return;
        Log("Cleaning local config folder");
        ZoFileUtils.DeleteFilesInPathList(ZoFileUtils.FindFiles(folder, includeSubfolders: false, AnyConfigFile));
        ZoEnabledABTests.Reload();
    }

    public static List<string>? GetConfigServiceStagingFileList() => FindIn(ConfigServiceStagingFolderName, AnyConfigFile);
    public static List<string>? GetCdnTempStagingPathList() => FindIn(DownloadedConfigTempPromotionFolderName, AnyConfigFile);

    /// <summary>The staged files, archives before single files.</summary>
    public static List<string>? GetDownloadedConfigStagingPathList() =>
        ZoFileUtils.StripHiddenFromPathList(FindIn(DownloadedConfigStagingFolderName, "*" + ZoArchive.FileExtension, AnyConfigFile));

    public static ZoHostFilePath CreateConfigServiceStagingFilePath(string file) => CreateStagingPath(ConfigServiceStagingFolderName, file);
    public static ZoHostFilePath CreateDownloadedConfigStagingFilePath(string file) => CreateStagingPath(DownloadedConfigStagingFolderName, file);
    public static ZoHostFilePath CreateDownloadedConfigTempFilePath(string file) => CreateStagingPath(DownloadedConfigTempPromotionFolderName, file);

    /// <summary>An empty name gives the folder itself.</summary>
    private static ZoHostFilePath CreateStagingPath(string folder, string file)
    {
        // Keys and file names come from servers, so a name with a slash or ".." throws here before
        // it can lead out of the staging folder.
        if (file.Length > 0)
            ZoConfigUtils.CheckFileName(file);
        string extension = Path.GetExtension(file);
        // A service key "abc" gets the JSON file extension, without which the search for
        // AnyConfigFile would miss it. A name with an extension, such as that of an archive, keeps
        // its own.
        if (file.Length > 0 && extension.Length == 0)
            extension = ZoJsonFile.FileExtension;
        return new ZoHostFilePath(ZoHostFolderTypes.TemporaryCachePath, folder, Path.GetFileNameWithoutExtension(file), extension);
    }

    /// <summary>
    /// Returns null if the folder doesn't exist yet, which callers must tell apart from a list
    /// without entries.
    /// </summary>
    private static List<string>? FindIn(string folder, params string[] patterns)
    {
        string path = CreateStagingPath(folder, "").GetPath();
        return Directory.Exists(path) ? ZoFileUtils.FindFiles(path, includeSubfolders: false, patterns) : null;
    }

    private static bool ExtractForPromotion(string archive)
    {
        string folder = CreateDownloadedConfigTempFilePath("").GetPath();
        var files = new List<string>();
        // Without overwriting, the archive unpacked first keeps its version of a GUID. Naming the
        // files by GUID lets them meet the single files that CopyForPromotion adds under the same
        // names.
        string? hash = ZoArchive.Extract(archive, folder, new ZoArchiveReaderOptions { OverwriteDestination = false, GuidAsFilename = true, Verbose = true }, files);
        if (hash is not null && files.TrueForAll(HoldsConfiguration))
        {
            Log("Successfully extracted files from archive (hash=" + hash + ") from " + archive + " to folder " + folder);
            return true;
        }
        Log("Error extracting files from archive " + archive + " to folder " + folder);
        // With the archive gone, TakeMissing counts it as missing and the next fetch requests it
        // again. The temporary folder is emptied too, as it may hold files from this archive and
        // from earlier ones.
        ZoFileUtils.DeleteFileIfExists(archive);
        CleanCdnTempFolder();
        return false;
    }

    /// <summary>
    /// Copies instead of moving, because TakeMissing compares the download list with the names in
    /// the staging folder. A moved file would be downloaded again.
    /// </summary>
    private void CopyForPromotion(string file)
    {
        string guid = ServerKeyToGuid(file);
        var target = CreateDownloadedConfigTempFilePath(guid + ZoJsonFile.FileExtension);
        // An archive or an earlier single file has already supplied this GUID. Archives are
        // handled first, so their version wins over that of a single file.
        if (ZoFileUtils.FileExists(target))
            return;
        Log("  Copying config : " + target + " (" + guid.WrapInQuotes() + ")");
        ZoFileUtils.EnsureFolderPathExistsForFile(target);
        ZoFileUtils.CopyFile(file, target.GetPath());
    }
}
