using System.Linq;
using Lumbrel.Flow;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

/// <summary>Everything outside the puzzle: brings the services up in their order and runs the background tasks.</summary>
public sealed partial class LuBackEnd
{
    public const string Name = "LuBackEnd";

    private static readonly ZoOnePerHost<LuBackEnd> One = new(static () => new LuBackEnd());

    private LuBackEnd()
    {
        LuServerSettingsManager.Intialize();
        ZoConfigService.Instance.Initialize(null);
        LuSkillzMatchDelegate.Touch();
        LuAnalytics.Touch();
        LuPlayerManager.Start();
    }

    public static LuBackEnd Instance => One.Instance;

    public static void Start() => _ = Instance;

    public static void Log(string message) => ZoDebug.LogProd("LuBackEnd - " + message);

    public static string KeyValueStringDictionaryToString(IReadOnlyDictionary<string, string>? headers)
        => headers is null ? "" : "HTTP Headers : " + string.Concat(headers.Select(static header => $"{header.Key} = {header.Value}\n"));

    public void StartNetworkMonitoring()
    {
    }
}
