/*
 * Declares the application's settings as fields, many with a default in code. ZoApplication reads
 * some of them in a fixed order at the start: Launch takes LogStackTraceConfig, DoAwake logs the
 * version and build number, and ApplyConfig creates the main class and applies DefaultRefreshRate
 * before the first state exists. The parameterless constructor supplies the usual file name and
 * folder.
 */
using Zorlane.Engine.Config;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>The application's own settings: version, main class, frame pacing, languages, download and request limits.</summary>
public sealed class ZoAppConfig : ZoSingletonClientConfigFile<ZoAppConfig>
{
    public const string SaveFileName = "AppConfig";

    /// <summary>
    /// Shared by the four time limits below, so a change here moves the default of each.
    /// </summary>
    private static readonly TimeSpan _halfMinute = TimeSpan.FromSeconds(30);

    public readonly ZoReadOnlyString BundleVersion = new("0.0.0", ZoValidityChecks.NotEmpty);
    public readonly ZoReadonlyInt BuildNumber = new(0, ZoValidityChecks.Positive);
    /// <summary>
    /// Gets no default here, but the start depends on it: ZoApplication creates the class of this
    /// name and throws if it isn't an IZoMain.
    /// </summary>
    public readonly ZoReadOnlyString MainClass = new();
    /// <summary>
    /// Without a value, ApplyConfig skips setting the refresh rate.
    /// </summary>
    public readonly ZoClientConfigFileAsset<ZoRefreshRate> DefaultRefreshRate = new(ZoValidityChecks.Optional);
    public readonly ZoTimeSpan DownloadRequestTimeout = new(_halfMinute);
    public readonly ZoTimeSpan DownloadReadTimeout = new(_halfMinute);
    public readonly ZoReadonlyInt DownloadRetries = new(3);
    public readonly ZoReadonlyInt DownloadRetriesBeforeFallback = new(2);
    public readonly ZoReadonlyInt MaxSimultaneousDownloads = new(3);
    public readonly ZoTimeSpan DownloadGroupNoProgressTimeout = new(_halfMinute);
    public readonly ZoTimeSpan ServerRequestTimeout = new(_halfMinute);
    public readonly ZoReadonlyInt MinimumFreeMegabytesToLaunch = new(50, ZoValidityChecks.Positive);
    public readonly ZoClientConfigFileAsset<ZoConfigDownloads> ConfigDownloads = new();
    public readonly ZoClientConfigFileAsset<ZoLocalizationConfig> LocalizationConfig = new();
    public readonly ZoAssetBundleAsset<Mixer> AudioMixer = new();
    public readonly ZoOrderedSet<ZoStackTraceLogType> LogStackTraceConfig = new(ZoValidityChecks.Optional);

    public ZoAppConfig() : this(SaveFileName, ZoClientConfigFile.ClientConfigFolderName)
    {
    }

    public ZoAppConfig(string fileName, string folder) : base(fileName, folder)
    {
    }

    /// <summary>
    /// With both defaults the result is "0.0.0 (0)".
    /// </summary>
    public string GetLongBundleVersion() => BundleVersion + " (" + BuildNumber + ")";
}
