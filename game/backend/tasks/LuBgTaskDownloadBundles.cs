/*
 * Looks up the bundles missing for the build's criteria when the task starts, then succeeds at
 * once if there are none, fails if there are no server settings, or starts a group download. The
 * download's callback promotes the group and looks for missing bundles again before it sets a
 * result. The time-out can set a successful result first, so it and the callback both check that
 * Result is still null.
 */
using System.Globalization;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

/// <summary>
/// Downloads the bundles that this build needs and installs them. After the time-out the game continues without them.
/// </summary>
public sealed class LuBgTaskDownloadBundles : LuBackgroundTask
{
    private readonly LuDownloadCriteria _criteria = new() { BuildNumber = ZoAppConfig.Instance.BuildNumber };
    /// <summary>
    /// Evaluated once, on first use in StartTaskInternal; null means that nothing is missing.
    /// </summary>
    private readonly Lazy<ZoAssetBundleInfoList?> _files;
    private ZoDownloadBundleGroupRequest? _download;

    public LuBgTaskDownloadBundles()
    {
        ZoAssert.IsTrue(ZoPlayerManager.Instance.IsPlayerValid);
        _files = new(() => LuDlcManager.Instance.GetMissingBundlesForDownloadCriteria(_criteria));
    }

    internal protected override void StartTaskInternal()
    {
        if (_files.Value is not { } files)
            SetResult(new LuBackgroundTaskResult());
        else if (LuBackEnd.GetServerSettings() is not { } settings)
            SetResult(new LuBackgroundTaskResult("There is no server to download from"));
        else
            _download = LuDlcManager.Instance.StartDownload(files, settings.DownloadableAssets.ServerUrl!, settings.DownloadableAssetsFallback.ServerUrl, (response, _) => OnDownloaded(response));
        string count = _files.Value is { } missing ? "  Files = " + missing.Count.ToString(CultureInfo.InvariantCulture) : "  No download required";
        SummaryString = "Downloading asset bundles (" + _criteria + ")" + count;
        base.StartTaskInternal();
    }

    internal protected override void OnTimerTimeout()
    {
        // The handlers run first, so a result they set is kept by the check below.
        OnTimeout?.Invoke(this);
        if (Result is null)
            SetResult(new LuBackgroundTaskResult());
    }

    /// <summary>
    /// Without a download the first factor is 1, so only the timer counts.
    /// </summary>
    protected override float ProgressInternal() => (_download?.GetProgress() ?? 1) * GetTimerProgress();

    /// <summary>Bundles that arrive after the time-out are still installed.</summary>
    private void OnDownloaded(ZoDownloadBundleGroupResponse response)
    {
        // The first failure wins. The last test queries again, because _files keeps the list from
        // before the download.
        string? error = null;
        if (response.IsError)
            error = response.ErrorMessage ?? "";
        else if (!LuDlcManager.Instance.PromoteDownloadedGroup(response))
            error = "Download promotion failed";
        else if (LuDlcManager.Instance.GetMissingBundlesForDownloadCriteria(_criteria) is not null)
            error = "Missing downloads for criteria remain";
        if (Result is null)
            SetResult(error is null ? new LuBackgroundTaskResult() : new LuBackgroundTaskResult(error));
    }
}
