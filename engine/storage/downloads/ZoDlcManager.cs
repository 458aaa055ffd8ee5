/*
 * Starts group downloads of asset bundles, tracks them until they are complete and installs their
 * files in persistent storage. StartDownload hands a request to the server and adds it to a list,
 * which an update loop empties as requests complete. The response reaches the caller through the
 * callback, and PromoteDownloadedGroup takes it from there: each staged file is copied to a
 * temporary name, checked and moved to its final path. After a full success, files that the
 * manifest doesn't name are deleted. The result waits in a flag for DidPromoteBundles.
 */
using System.Globalization;
using System.Linq;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>
/// Downloads bundles that are missing from the package, and moves them to the folder where the bundle manager looks first. These
/// are separate steps: the code that starts the download also promotes it.
/// </summary>
public class ZoDlcManager
{
    /// <summary>
    /// Holds a request from StartDownload until the first Update after its completion. A non-empty
    /// list means that the tracking loop is running.
    /// </summary>
    private readonly List<ZoDownloadBundleGroupRequest> _activeDownloads = new(16);
    /// <summary>
    /// Every promotion overwrites this, so a failed one also clears an earlier success that nobody
    /// has read yet.
    /// </summary>
    private bool _didPromote;

    public bool IsDownloading => _activeDownloads.Count > 0;

    private static ZoAssetBundleManager Bundles => ZoAssetBundleManager.Instance;

    /// <summary>Whether the last promotion succeeded. Reading this resets it.</summary>
    public bool DidPromoteBundles()
    {
        bool didPromote = _didPromote;
        _didPromote = false;
        return didPromote;
    }

    public ZoDownloadBundleGroupRequest StartDownload(
        ZoAssetBundleInfoList fileList, string url, string? fallbackUrl, ZoServerRequest<ZoDownloadBundleGroupResponse>.OnResponse? responseCallback)
    {
        fileList.Log();
        // The response is logged before the caller's callback runs, so the log has it even if that
        // callback throws.
        var request = new ZoDownloadBundleGroupRequest(fileList, new(ZoHostFolderTypes.TemporaryCachePath, "", "", ""), url, fallbackUrl, (response, wasOptimized) =>
        {
            LogResponse(response);
            responseCallback?.Invoke(response, wasOptimized);
        });
        ZoServer.Instance.StartRequests([request]).Forget();
        // Must be tested before the request is added: an empty list means that no loop would
        // remove it, while a non-empty one already has its loop.
        if (_activeDownloads.Count == 0)
            ZoMasterLoopRunner.Instance.StartLoop(KeepTrack, "ZoDlcManager Update", immediateFirstStep: false, ZoLoopPhase.Update);
        _activeDownloads.Add(request);
        ZoDebug.LogProd("Group download request : " + request);
        return request;
    }

    public ZoYieldInstruction Update()
    {
        _activeDownloads.RemoveAll(static request => request.IsComplete);
        return ZoYield.Continue;
    }

    public static void LogResponse(ZoDownloadBundleGroupResponse downloadGroupResponse)
    {
        ZoDebug.LogProd("File group download response: " + downloadGroupResponse.ErrorMessage);
        int index = 0;
        foreach (var response in downloadGroupResponse.Responses.OfType<ZoDownloadBundleResponse>())
        {
            // The index counts only the bundle responses, from 0, so it can differ from the
            // position in Responses.
            string line = string.Create(CultureInfo.InvariantCulture, $"  [{index++}] {response}");
            if (response.IsError)
                ZoDebug.LogError(line);
            else
                ZoDebug.LogProd(line);
        }
    }

    /// <summary>
    /// Returns true if every bundle of the group is in persistent storage and all bundles that are no longer in the manifest were
    /// deleted.
    /// </summary>
    public bool PromoteDownloadedGroup(ZoDownloadBundleGroupResponse downloadGroupResponse) => _didPromote = TryPromote(downloadGroupResponse);

    private static bool TryPromote(ZoDownloadBundleGroupResponse group)
    {
        // One error rejects the whole group before any file is touched.
        if (group.IsError)
        {
            ZoDebug.LogError("Unable to promote group that contains errors : " + group);
            return false;
        }

        var responses = group.Responses.OfType<ZoDownloadBundleResponse>().ToList();
        // Sums what unpacking adds to the downloads: a bundle of 10 MB that arrived as 4 MB counts
        // as 6 MB, and one without a compressed size counts as 0.
        if (ZoDiskUtils.GetAvailableSpace() < responses.Where(static response => !response.IsError).Sum(static response => GetNeededSpace(response.Download.BundleInfo!)))
        {
            ZoDebug.LogError("Insufficient space to promote asset bundles");
            return false;
        }

        ZoDebug.LogProd("Promoting download group to persistent storage");
        bool isWhole = true;
        // The compound assignment evaluates its right side even when isWhole is already false, so
        // the remaining bundles are still installed after one has failed.
        foreach (var response in responses)
            isWhole &= !response.IsError && TryPromote(response.Download.BundleInfo!);
        ZoDebug.LogProd("Promotion to persistent storage : " + (isWhole ? "Success" : "Failed"));
        // After a partial failure the old files stay, because the new set isn't complete.
        if (isWhole)
            RemoveObsoleteBundles();
        return isWhole;
    }

    /// <summary>The disk space needed in addition to the downloaded file.</summary>
    private static long GetNeededSpace(ZoAssetBundleInfo info) =>
        info.CompressedFileSize.Value > 0 ? (long)info.FileSize.Value - info.CompressedFileSize.Value : 0;

    private static bool TryPromote(ZoAssetBundleInfo info)
    {
        var bundle = Bundles.GetBundle(info);
        string staged = bundle.DownloadedStagingPath.GetPath(), target = bundle.DownloadedPath.GetPath();
        string way = staged + " -> " + target;
        try
        {
            // A missing staged file is no error if the target exists. When bundle A was installed
            // and B failed, a second promotion of the group finds A only at its target and goes on
            // to B.
            if (!ZoFileUtils.FileExists(staged))
            {
                if (ZoFileUtils.FileExists(target))
                    return true;
                ZoDebug.LogError("Download MISSING in staging and persistent folders: " + way);
                return false;
            }
            if (!TryUnpack(info, staged, target))
                return false;
            // The staged file goes last, so until the target is in place it remains available for
            // another try.
            ZoFileUtils.DeleteFileIfExists(staged);
            ZoDebug.LogProd("Download moved: " + way);
            return true;
        }
        catch (Exception failure)
        {
            ZoDebug.LogError("Download move FAILURE: " + failure.Message + " : " + way);
            return false;
        }
    }

    /// <summary>
    /// Installs the bundle only if it is complete and matches the manifest, because from then on it takes precedence over the
    /// shipped copy. Damaged data is deleted, so that the next download fetches it again.
    /// </summary>
    private static bool TryUnpack(ZoAssetBundleInfo info, string staged, string target)
    {
        // The copy gets a temporary name in the target's own folder, so an interrupted copy never
        // stands under the name that is looked up.
        string unpacked = Path.Combine(Path.GetDirectoryName(target)!, "." + Path.GetFileName(target));
        // With a known size the limit is the larger of that size and the staged file's size;
        // otherwise it is half of the free space.
        long most = info.FileSize.Value > 0 ? Math.Max(info.FileSize.Value, ZoFileUtils.FileSize(staged)) : ZoDiskUtils.GetAvailableSpace() / 2;
        var failure = ZoAssetBundleUtils.TryCopy(staged, unpacked, ZoAssetBundleUtils.AssetBundleCopyMethod.Uncompressed, most);
        // The digest is compared with the unpacked copy, not with the staged file, and upper or
        // lower case doesn't matter. Without a digest in the manifest this check is skipped.
        if (failure is null && info.Md5.Value is { Length: > 0 } digest && !digest.Equals(ZoFileUtils.FileMd5(unpacked), StringComparison.OrdinalIgnoreCase))
        {
            failure = new InvalidDataException($"{info.FileName} isn't the bundle that the manifest names.");
            ZoDebug.LogException(failure);
            ZoFileUtils.DeleteFileIfExists(unpacked);
        }
        // Only damaged data costs the staged file. If it stayed, the next download would take it
        // as finished instead of fetching it. After other failures, such as a full disk, it is
        // kept.
        if (failure is InvalidDataException)
            ZoFileUtils.DeleteFileIfExists(staged);
        if (failure is null)
            ZoFileUtils.MoveFile(unpacked, target);
        return failure is null;
    }

    private static void RemoveObsoleteBundles()
    {
        ZoDebug.LogProd("Removing obsolete asset bundles from persistent storage");
        string folder = new ZoHostFilePath(ZoHostFolderTypes.PersistentDataPath, ZoAssetBundleManager.DownloadedBundlesFolderName, "", "").GetPath();
        // Names are compared with the manifest that is loaded now, so the new manifest must be in
        // place before the promotion.
        var known = Bundles.Bundles.Values.OfType<ZoAssetBundleInfo>().Select(static info => info.FileName).ToHashSet();
        var files = Directory.Exists(folder) ? ZoFileUtils.FindFiles(folder, includeSubfolders: false, "*" + ZoAssetBundleInfo.FileExtension) : [];
        foreach (string name in ZoFileUtils.StripPathsFromPathList(files)!.Where(name => !known.Contains(name)).Reverse())
        {
            string path = Path.Combine(folder, name);
            ZoDebug.LogProd("Deleting asset bundle : " + path);
            try
            {
                ZoFileUtils.DeleteFileIfExists(path);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                ZoDebug.LogException(failure); // the file is in use, so the next promotion deletes it
            }
        }
        ZoDebug.LogProd("Completed removing obsolete asset bundles from persistent storage");
    }

    /// <summary>Runs only while there are downloads.</summary>
    private ZoYieldInstruction KeepTrack()
    {
        // The update comes first, so the loop stops in the same step in which the last request is
        // removed. The next StartDownload then finds an empty list and starts a new loop.
        var next = Update();
        return IsDownloading ? next : ZoYield.Stop;
    }
}
