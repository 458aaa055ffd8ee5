namespace Zorlane.Engine.Core;

/// <summary>Forwards calls to the configuration service that is in use.</summary>
public sealed class ZoConfigService : IZoConfigService
{
    private static readonly ZoOnePerHost<ZoConfigService> One = new(() => new ZoConfigService());

    private IZoConfigService? _peer;

    public static ZoConfigService Instance => One.Instance;

    public IZoConfigService PeerNotNull
    {
        get
        {
            ZoAssert.AssertIsNotNull(_peer, "ZoConfigService has not been initialized.");
            return _peer!;
        }
    }

    public IZoConfigService Service => PeerNotNull;
    public string ServiceName => PeerNotNull.Name();

    public static bool Enabled() => true;

    public void Initialize(IZoConfigService? peer) => SetPeer(peer);

    /// <summary>Replaces the service in use; null removes it.</summary>
    public void SetPeer(IZoConfigService? peer)
    {
        DisposePeer();
        _peer = peer ?? new ZoNoopConfigService();
    }

    public void DisposePeer()
    {
        _peer?.Dispose();
        _peer = null;
    }

    public void Dispose() => DisposePeer();

    public string Name() => PeerNotNull.Name();

    public void FetchConfigs(OnFetchConfigs onFetchConfigs) => PeerNotNull.FetchConfigs(onFetchConfigs);

    public void FetchConfigs(string[] configIdArray, OnFetchConfigs onFetchConfigs) => PeerNotNull.FetchConfigs(configIdArray, onFetchConfigs);

    public void FetchConfigsSince(DateTime sinceDate, OnFetchConfigs onFetchConfigs) => PeerNotNull.FetchConfigsSince(sinceDate, onFetchConfigs);

    public void FetchConfigsSince(DateTime sinceDate, string[] configIdArray, OnFetchConfigs onFetchConfigs) =>
        PeerNotNull.FetchConfigsSince(sinceDate, configIdArray, onFetchConfigs);

    public int GetPeerHashCode() => ((object?)_peer ?? this).GetHashCode();
}
