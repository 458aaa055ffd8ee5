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

    /// <summary>Puts the staged configuration in force, between two screens. Everything that was loaded is forgotten, so that the next use reads the new files.</summary>
    public void PromotePendingConfig()
    {
        if (!IsConfigReadyForPromotion)
            return;
        IsDownloadedConfigsReadyForPromotion = false;
        if (!PrepareDownloadedConfigsForPromotion())
            return;

        _isConfigServiceReadyForPromotion = false;
        CleanDownloadedConfigs();
        // The service comes second: its files replace downloaded ones.
        PromoteConfigsToPersistentStorage(GetCdnTempStagingPathList());
        PromoteConfigsToPersistentStorage(GetConfigServiceStagingFileList());

        ZoLocalizationManager.Instance.ResetCachedText();
        ZoAssetDatabase.UnloadAllAssets();
        ZoEnabledABTests.Reload();
    }

    /// <summary>Unpacks and copies what was downloaded, each file under its GUID. The first that brings a GUID wins.</summary>
    public bool PrepareDownloadedConfigsForPromotion()
    {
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

    /// <summary>The GUID that a service's key means: the key itself, or that of the configuration file with this name.</summary>
    public string ServerKeyToGuid(string path)
    {
        string key = Path.GetFileNameWithoutExtension(path);
        if (ZoAssetDatabaseLookupTable.Instance.ContainsGuid(key) || ZoAssetDatabase.FileNameToGuid(key) is not { } guid)
            return key;
        Log("Server key=" + key + " was a Filename that maps to GUID=" + guid);
        return guid;
    }

    public void CleanConfigServiceStagingFolder() => ZoFileUtils.DeleteFilesInPathList(GetConfigServiceStagingFileList());
    public static void CleanCdnTempFolder() => ZoFileUtils.DeleteFilesInPathList(GetCdnTempStagingPathList());

    /// <summary>Deletes the staged downloads but for those to keep.</summary>
    public static void CleanStagedDownloadedConfigs(List<string>? filesToKeep)
    {
        foreach (string file in GetDownloadedConfigStagingPathList() ?? [])
        {
            if (filesToKeep is null || !filesToKeep.Contains(Path.GetFileName(file)))
                ZoFileUtils.DeleteFileIfExists(file);
        }
    }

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

    /// <summary>Archives before single files.</summary>
    public static List<string>? GetDownloadedConfigStagingPathList() =>
        ZoFileUtils.StripHiddenFromPathList(FindIn(DownloadedConfigStagingFolderName, "*" + ZoArchive.FileExtension, AnyConfigFile));

    public static ZoHostFilePath CreateConfigServiceStagingFilePath(string file) => CreateStagingPath(ConfigServiceStagingFolderName, file);
    public static ZoHostFilePath CreateDownloadedConfigStagingFilePath(string file) => CreateStagingPath(DownloadedConfigStagingFolderName, file);
    public static ZoHostFilePath CreateDownloadedConfigTempFilePath(string file) => CreateStagingPath(DownloadedConfigTempPromotionFolderName, file);

    /// <summary>An empty name stands for the folder itself.</summary>
    private static ZoHostFilePath CreateStagingPath(string folder, string file)
    {
        if (file.Length > 0)
            ZoConfigUtils.CheckFileName(file);
        string extension = Path.GetExtension(file);
        if (file.Length > 0 && extension.Length == 0)
            extension = ZoJsonFile.FileExtension;
        return new ZoHostFilePath(ZoHostFolderTypes.TemporaryCachePath, folder, Path.GetFileNameWithoutExtension(file), extension);
    }

    private static List<string>? FindIn(string folder, params string[] patterns)
    {
        string path = CreateStagingPath(folder, "").GetPath();
        return Directory.Exists(path) ? ZoFileUtils.FindFiles(path, includeSubfolders: false, patterns) : null;
    }

    private static bool ExtractForPromotion(string archive)
    {
        string folder = CreateDownloadedConfigTempFilePath("").GetPath();
        var files = new List<string>();
        string? hash = ZoArchive.Extract(archive, folder, new ZoArchiveReaderOptions { OverwriteDestination = false, GuidAsFilename = true, Verbose = true }, files);
        if (hash is not null && files.TrueForAll(HoldsConfiguration))
        {
            Log("Successfully extracted files from archive (hash=" + hash + ") from " + archive + " to folder " + folder);
            return true;
        }
        Log("Error extracting files from archive " + archive + " to folder " + folder);
        ZoFileUtils.DeleteFileIfExists(archive);
        CleanCdnTempFolder();
        return false;
    }

    private void CopyForPromotion(string file)
    {
        string guid = ServerKeyToGuid(file);
        var target = CreateDownloadedConfigTempFilePath(guid + ZoJsonFile.FileExtension);
        if (ZoFileUtils.FileExists(target))
            return;
        Log("  Copying config : " + target + " (" + guid.WrapInQuotes() + ")");
        ZoFileUtils.EnsureFolderPathExistsForFile(target);
        ZoFileUtils.CopyFile(file, target.GetPath());
    }
}
