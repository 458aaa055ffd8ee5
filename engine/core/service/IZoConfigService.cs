namespace Zorlane.Engine.Core;

/// <param name="error">Null if the fetch succeeded.</param>
public delegate void OnFetchConfigs(IZoServerConfigData[] configs, Exception? error);

/// <summary>Delivers newer configuration files. Each fetch calls back once, on any thread.</summary>
public interface IZoConfigService : IDisposable
{
    string Name();
    void FetchConfigs(OnFetchConfigs onFetchConfigs);
    void FetchConfigs(string[] configIdArray, OnFetchConfigs onFetchConfigs);
    void FetchConfigsSince(DateTime sinceDate, OnFetchConfigs onFetchConfigs);
    void FetchConfigsSince(DateTime sinceDate, string[] configIdArray, OnFetchConfigs onFetchConfigs);
}
