namespace Zorlane.Engine.Core;

/// <summary>Used if there is no service: every fetch returns at once with no files.</summary>
public sealed class ZoNoopConfigService : IZoConfigService
{
    public const string ClassName = nameof(ZoNoopConfigService);

    private static readonly IZoServerConfigData[] Empty = [];

    public string Name() => ClassName;

    public override int GetHashCode() => ClassName.GetHashCode(StringComparison.Ordinal);

    public void Dispose() { }

    public void FetchConfigs(OnFetchConfigs onFetchConfigs) => Answer(onFetchConfigs);

    public void FetchConfigs(string[] configIdArray, OnFetchConfigs onFetchConfigs) => Answer(onFetchConfigs);

    public void FetchConfigsSince(DateTime sinceDate, OnFetchConfigs onFetchConfigs) => Answer(onFetchConfigs);

    public void FetchConfigsSince(DateTime sinceDate, string[] configIdArray, OnFetchConfigs onFetchConfigs) => Answer(onFetchConfigs);

    private static void Answer(OnFetchConfigs onFetchConfigs)
    {
        ZoAssert.AssertIsNotNull(onFetchConfigs);
        onFetchConfigs(Empty, null);
    }
}
