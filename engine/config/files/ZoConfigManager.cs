/*
 * Runs the fetch from the configuration service and tracks whether a promotion may happen.
 * Application launch and session start call TryStartFetchFromConfigService, whose result reaches
 * OnFetched and is written to the staging folder by Stage. Once all of it is saved, the fetch of
 * the downloadable files follows, since their list may have come with it.
 * IsConfigReadyForPromotion combines the state of both stages, and PromotePendingConfig checks it
 * before it changes anything.
 */
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>
/// Keeps the shipped configuration up to date: fetches newer files from the configuration service, stores them in staging
/// folders, and activates them when the game calls it at a safe point.
/// </summary>
public sealed partial class ZoConfigManager
{
    private static readonly ZoOnePerHost<ZoConfigManager> _one = new(() => new ZoConfigManager());

    /// <summary>
    /// Lives in memory only and is set once a whole batch has been saved. Promotion clears it.
    /// </summary>
    private bool _isConfigServiceReadyForPromotion;

    private ZoConfigManager()
    {
        var application = ZoApplication.Instance;
        application.ApplicationLaunched += OnAppicationLaunched;
        application.ApplicationQuit += OnAppicationQuit;
        application.SessionStarted += OnSessionStarted;
        application.SessionEnded += OnSessionEnded;
        ZoEnabledABTests.Reload();
    }

    public static ZoConfigManager Instance => _one.Instance;

    /// <summary>The content-delivery server of configuration downloads and its fallback.</summary>
    public ZoServerSettings? Cdn { get; set; }
    public ZoServerSettings? CdnFallback { get; set; }

    public bool IsConfigServiceFetchActive { get; private set; }

    /// <summary>
    /// With the service disabled there is nothing to wait for, so this reads true whatever was set,
    /// and a fetch goes straight to the downloads.
    /// </summary>
    public bool IsConfigServiceReadyForPromotion
    {
        get => !ZoConfigService.Enabled() || _isConfigServiceReadyForPromotion;
        set => _isConfigServiceReadyForPromotion = value;
    }

    /// <summary>
    /// Starts as false, so nothing is promoted before a download check has run. The check sets it
    /// to true even when there was nothing to fetch.
    /// </summary>
    public bool IsDownloadedConfigsReadyForPromotion { get; set; }

    /// <summary>
    /// While either fetch is running this stays false, so that promotion can't pick up a
    /// half-filled staging folder.
    /// </summary>
    public bool IsConfigReadyForPromotion =>
        !IsConfigServiceFetchActive && _downloadGroupRequest is null && IsConfigServiceReadyForPromotion && IsDownloadedConfigsReadyForPromotion;

    /// <summary>
    /// The first access creates the manager, which subscribes it to the application's events.
    /// </summary>
    public static void Touch() => _ = Instance;
    public static void Start() => Instance.TryStartFetchFromConfigService();
    public static bool AreCdnConfigDownloadsEnabled() => true;
    public static void Log(string message) => ZoDebug.LogProd(AddLogPrefix(message));
    public static string AddLogPrefix(string message) => "ZoConfigManager : " + message;

    public void TryStartFetchConfigs() => TryStartFetchFromConfigService();

    public void TryStartFetchFromConfigService()
    {
        if (IsConfigServiceFetchActive || !ZoNetwork.Instance.IsNetworkAvailable || ZoConfigService.Instance.Service is ZoNoopConfigService)
            return;

        // A batch that is staged but not yet promoted is kept rather than fetched again; only the
        // downloads are brought up to date.
        if (IsConfigServiceReadyForPromotion)
        {
            TryStartFetchDownloadableConfigs();
            return;
        }

        // The new batch may bring another download list, so the earlier result no longer counts
        // until Stage has started a new check.
        IsDownloadedConfigsReadyForPromotion = false;
        CleanConfigServiceStagingFolder();
        // Set before the request, because OnFetched clears it: in the reverse order, a callback
        // that ran at once would leave the flag stuck at true.
        IsConfigServiceFetchActive = true;
        Log("Fetching configs from server via: " + ZoConfigService.Instance.ServiceName);
        ZoConfigService.Instance.FetchConfigs(OnFetched);
    }

    private void OnFetched(IZoServerConfigData[] configs, Exception? error)
    {
        try
        {
            if (error is null)
                Stage(configs);
            else
                ZoDebug.LogError(AddLogPrefix("Configs fetch from server failed."));
        }
        finally
        {
            // Cleared even if staging throws, as otherwise no further fetch could start.
            IsConfigServiceFetchActive = false;
        }
    }

    private void Stage(IZoServerConfigData[] configs)
    {
        Log("Configs fetched from config service. Saving/staging configs - count = " + configs.Length);
        int saved = 0;
        foreach (var config in configs)
        {
            if (TryStage(config))
                saved++;
        }

        // All or nothing: if 2 of 3 files were saved, the staging folder is emptied and the flag
        // stays false. An empty batch counts as success, since 0 equals 0.
        if (saved == configs.Length)
        {
            Log("Config fetch successful: " + (saved > 0 ? "- promotion pending (count = " + saved + ")" : "<none fetched>"));
            _isConfigServiceReadyForPromotion = true;
            // Must follow the saving, because GetDownloadList looks for the new list among the
            // files just staged.
            TryStartFetchDownloadableConfigs();
        }
        else
        {
            Log("Config fetch failed to save all data");
            CleanConfigServiceStagingFolder();
        }
    }

    /// <summary>
    /// A failed write or an Id that isn't a plain file name is logged and gives false, which makes
    /// Stage discard the whole batch.
    /// </summary>
    private static bool TryStage(IZoServerConfigData config)
    {
        try
        {
            var path = CreateConfigServiceStagingFilePath(config.Id);
            ZoFileUtils.EnsureFolderPathExistsForFile(path);
            Log("Saving/staging config: " + config.Id + " to " + path);
            ZoFileUtils.WriteTextFile(path, config.Value);
            return true;
        }
        catch (Exception e)
        {
            ZoDebug.LogError(AddLogPrefix(e.Message));
            return false;
        }
    }

    private void OnAppicationLaunched(object? sender, EventArgs e) => TryStartFetchFromConfigService();
    /// <summary>
    /// The ready flag doesn't outlive the process, so the service's staged files go as well. Staged
    /// downloads remain and needn't be fetched again.
    /// </summary>
    private void OnAppicationQuit(object? sender, EventArgs e) => CleanConfigServiceStagingFolder();
    private void OnSessionStarted(object? sender, EventArgs e) => TryStartFetchFromConfigService();

    private void OnSessionEnded(object? sender, EventArgs e)
    {
    }
}
