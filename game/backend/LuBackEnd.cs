/*
 * Brings up the game's services from the constructor of a single object. LuMain calls Start, which
 * reads Instance for that effect alone. The order matters where one step uses another: the server
 * settings are initialised before GetServerSettings reads them, and the CDN addresses are set
 * before ZoConfigManager starts.
 */
using System.Linq;
using Lumbrel.Flow;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

/// <summary>Starts the services in their order and runs the background tasks. Puzzles don't belong here.</summary>
public sealed partial class LuBackEnd
{
    public const string Name = "LuBackEnd";

    private static readonly ZoOnePerHost<LuBackEnd> One = new(static () => new LuBackEnd());

    private LuBackEnd()
    {
        ZoMasterLoopRunner.Instance.StartLoop(MonitorTasks, "Background Task Manager", immediateFirstStep: false, ZoLoopPhase.Update);
        LuServerSettingsManager.Intialize();
        ZoConfigService.Instance.Initialize(null);
        ZoConfigManager.Touch();
        // Without settings the start goes on, and the two CDN properties keep the values they had.
        if (GetServerSettings() is { } settings)
            (ZoConfigManager.Instance.Cdn, ZoConfigManager.Instance.CdnFallback) = (settings.DownloadableAssets, settings.DownloadableAssetsFallback);
        ZoConfigManager.Start();
        LuSkillzMatchDelegate.Touch();
        LuAnalytics.Touch();
        LuPlayerManager.Start();
    }

    public static LuBackEnd Instance => One.Instance;

    public static void Start() => _ = Instance;

    public static void Log(string message) => ZoDebug.LogProd("LuBackEnd - " + message);

    /// <summary>
    /// Null gives an empty text, an empty dictionary only the heading. One header A with the value
    /// 1 gives HTTP Headers : A = 1 and a line break.
    /// </summary>
    public static string KeyValueStringDictionaryToString(IReadOnlyDictionary<string, string>? headers)
        => headers is null ? "" : "HTTP Headers : " + string.Concat(headers.Select(static header => $"{header.Key} = {header.Value}\n"));

    /// <summary>Returns null and logs a line if there are none. The game continues without servers.</summary>
    internal static LuServerSettingsManager.LuServerSettings? GetServerSettings()
    {
        // The cast gives null both for missing settings and for settings of another type, so
        // either case logs the error.
        var settings = ZoServerSettingsManager.GetCurrentSettings() as LuServerSettingsManager.LuServerSettings;
        if (settings is null)
            ZoDebug.LogError("LuBackEnd - The server environment is unknown, expected one of LOCAL, TEST, DEV, QA, STAGE and PROD in BuildArtifacts/Server.zoconfig");
        return settings;
    }

    public void StartNetworkMonitoring()
    {
    }
}
