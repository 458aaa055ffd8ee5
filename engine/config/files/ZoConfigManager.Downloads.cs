using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

public sealed partial class ZoConfigManager
{
    /// <summary>Folder of the configuration on the content-delivery server.</summary>
    public const string CdnConfigPath = "Config";

    private ZoDownloadFileGroupRequest? _downloadGroupRequest;

    /// <summary>Receives the reason why nothing was fetched or a fetch failed, or null if all files arrived.</summary>
    public delegate void OnCompletion(Exception? error);

    /// <summary>
    /// Updates the staged downloads to match the list: fetches missing files and deletes files that are no longer listed.
    /// </summary>
    public void TryStartFetchDownloadableConfigs(OnCompletion? callback = null)
    {
        string? reason = null;
        IsDownloadedConfigsReadyForPromotion = true;
        if (_downloadGroupRequest is not null)
            reason = "Config download already active"; // its staged files stay
        else if (GetDownloadList() is not { Count: > 0 } list)
            CleanStagedDownloadedConfigs(filesToKeep: null);
        else if (TakeMissing(list) is not { Count: > 0 } missing)
            reason = "Skipping config download fetch, all current archives already downloaded";
        else
        {
            IsDownloadedConfigsReadyForPromotion = false;
            string? files = missing.Encode(ZoValueSource.Any)?.ToText();
            Log("Downloading configs from CDN : " + Cdn?.ServerUrl + "  " + (files ?? "<empty>"));
            _downloadGroupRequest = StartDownload(missing, Cdn?.ServerUrl ?? "", CdnFallback?.ServerUrl, (response, _) => OnDownloaded(response, callback));
            return;
        }
        callback?.Invoke(new InvalidOperationException(reason ?? "Config download is not necessary"));
    }

    public ZoDownloadFileGroupRequest StartDownload(
        ZoList<ZoString> files, string url, string? fallbackUrl, ZoServerRequest<ZoDownloadFileGroupResponse>.OnResponse callback)
    {
        var request = new ZoDownloadFileGroupRequest(files, new(ZoHostFolderTypes.TemporaryCachePath, "", "", ""), url, fallbackUrl, callback);
        ZoServer.Instance.StartRequests([request]).Forget();
        ZoDebug.LogProd("Group download request : " + request);
        return request;
    }

    /// <summary>
    /// Stages the files that have arrived. Files without configuration are deleted, so that the next fetch requests them again.
    /// </summary>
    public bool StageDownloadedConfigGroup(ZoDownloadFileGroupResponse response)
    {
        Log("Staging downloaded configs");
        bool isWhole = true;
        var staged = new List<string>();
        foreach (var file in response.Responses.OfType<ZoDownloadFileResponse>())
            isWhole &= !file.IsError && TryStageDownload(file.Download.StagedPath, staged);
        Log("Staged configs: [" + (isWhole ? "Success" : "Failed") + "] " + string.Join(",", staged));
        return isWhole;
    }

    /// <summary>The list that the service has just sent takes precedence over the current one.</summary>
    private static ZoOrderedSet<ZoConfigDownloadUrl>? GetDownloadList()
    {
        var shipped = ZoAppConfig.Instance.ConfigDownloads;
        if (shipped.IsNullReference())
            return null;
        var newer = new ZoConfigDownloads();
        return newer.TryLoadAdditive(CreateConfigServiceStagingFilePath(shipped.Guid!), ZoValueSource.Downloaded, verbose: true)
            ? newer.Configs
            : shipped.Value?.Configs;
    }

    /// <summary>
    /// Returns the server paths of the files that aren't staged yet, and deletes staged files that are no longer listed.
    /// </summary>
    private static ZoList<ZoString> TakeMissing(ZoOrderedSet<ZoConfigDownloadUrl> list)
    {
        var staged = GetDownloadedConfigStagingPathList()?.ConvertAll(static path => Path.GetFileName(path)) ?? [];
        var kept = new List<string>();
        var missing = new ZoList<ZoString>();
        foreach (var entry in list)
        {
            if (staged.Contains(entry.ValueNotNull))
                kept.Add(entry.ValueNotNull);
            else
                missing.AddChild(new ZoString(ZoHostFilePath.Combine(CdnConfigPath, entry.ValueNotNull)), ZoValueSource.CodeDefault);
        }
        CleanStagedDownloadedConfigs(kept);
        return missing;
    }

    private void OnDownloaded(ZoDownloadFileGroupResponse response, OnCompletion? callback)
    {
        try
        {
            Log("Downloading configs from CDN complete: " + response);
            IsDownloadedConfigsReadyForPromotion = !response.IsError && StageDownloadedConfigGroup(response);
        }
        finally
        {
            _downloadGroupRequest = null;
        }
        callback?.Invoke(response.ErrorMessage is { } message ? new InvalidOperationException(message) : null);
    }

    private static bool TryStageDownload(string path, List<string> staged)
    {
        string name = Path.GetFileNameWithoutExtension(path);
        bool isFile = name.Length > 0 && Path.HasExtension(path);
        if (isFile && (Path.GetExtension(path) == ZoArchive.FileExtension || HoldsConfiguration(path)))
        {
            var target = CreateDownloadedConfigStagingFilePath(Path.GetFileName(path));
            ZoFileUtils.EnsureFolderPathExistsForFile(target);
            ZoFileUtils.MoveFile(path, target.GetPath(), verbose: true);
            if (!staged.Contains(name))
                staged.Add(name);
            return true;
        }
        ZoFileUtils.DeleteFileIfExists(path);
        return false;
    }

    /// <summary>
    /// A server may send anything, such as a login page. If that were staged, it would count as the file and never be requested
    /// again.
    /// </summary>
    private static bool HoldsConfiguration(string path)
    {
        try
        {
            return ZoJsonNode.Parse(Files.WhenFree(path, File.ReadAllText)) is null or ZoJsonObject; // an empty file changes nothing
        }
        catch (Exception failure)
        {
            ZoDebug.LogError(AddLogPrefix(Path.GetFileName(path) + " is no configuration: " + failure.Message));
            return false;
        }
    }
}
