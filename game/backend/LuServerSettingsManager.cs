/*
 * Builds the addresses of six environments, each with a game server, a content server and a
 * fallback for content, and hands them to the engine's ZoServerSettingsManager under upper-case
 * names. The static fields are filled before Intialize can run, so it only has to register them
 * and then look up the current settings. Make derives five of the sets from a pattern, and Local
 * is written out by hand.
 */
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

/// <summary>The addresses of the game's server environments. The host names are placeholders until a deployment sets its own.</summary>
public static class LuServerSettingsManager
{
    /// <summary>
    /// Only the downloads come from the local machine. The game server has the same address as that
    /// of Dev.
    /// </summary>
    public static readonly LuServerSettings Local = new("https://game-dev.lumbrel.invalid/lumbrel-dev/", "http://localhost:8080/", "http://127.0.0.1:8080/");
    public static readonly LuServerSettings Test = Make("test", "lumbrel-test");
    public static readonly LuServerSettings Dev = Make("dev", "lumbrel-dev");
    public static readonly LuServerSettings QA = Make("qa", "lumbrel-qa");
    /// <summary>
    /// Stage and Prod share the path /lumbrel/ and differ only in the environment part of the host
    /// names.
    /// </summary>
    public static readonly LuServerSettings Stage = Make("stage", "lumbrel");
    public static readonly LuServerSettings Prod = Make("prod", "lumbrel");

    /// <summary>
    /// Guards the registration alone. A repeated call of Intialize skips the AddSetting block but
    /// still looks up the current settings.
    /// </summary>
    private static bool _isRegistered;

    /// <summary>Registers the environments once per process and selects the current one.</summary>
    public static void Intialize()
    {
        if (!_isRegistered)
        {
            _isRegistered = true;
            ZoServerSettingsManager.AddSetting("LOCAL", Local);
            ZoServerSettingsManager.AddSetting("TEST", Test);
            ZoServerSettingsManager.AddSetting("DEV", Dev);
            ZoServerSettingsManager.AddSetting("QA", QA);
            ZoServerSettingsManager.AddSetting("STAGE", Stage);
            ZoServerSettingsManager.AddSetting("PROD", Prod);
        }
        _ = ZoServerSettingsManager.GetCurrentSettings();
    }

    /// <summary>
    /// The slash at the end of each address matters, because relative endpoints are resolved
    /// against it and would otherwise replace the product segment.
    /// </summary>
    private static LuServerSettings Make(string environment, string product) => new(
        $"https://game-{environment}.lumbrel.invalid/{product}/",
        $"https://content-{environment}.lumbrel.invalid/assets/{product}/",
        $"https://content-{environment}-2.lumbrel.invalid/assets/{product}/");

    /// <summary>The three addresses of one environment.</summary>
    public sealed class LuServerSettings(string gameServer, string downloadableAssets, string downloadableAssetsFallback) : IZoServerSettings
    {
        public readonly ZoServerSettings GameServer = new() { ServerUrl = gameServer };
        private readonly ZoServerSettings _downloadableAssets = new() { ServerUrl = downloadableAssets };
        private readonly ZoServerSettings _downloadableAssetsFallback = new() { ServerUrl = downloadableAssetsFallback };

        public ZoServerSettings DownloadableAssets => _downloadableAssets;
        public ZoServerSettings DownloadableAssetsFallback => _downloadableAssetsFallback;

        public override string ToString()
            => $"Downloads CDN: {_downloadableAssets}\nDownloads Fallback: {_downloadableAssetsFallback}\nGame Server: {GameServer}\n";
    }
}
