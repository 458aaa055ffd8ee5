using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>Refers to an asset inside an asset bundle.</summary>
public class ZoAssetBundleAsset<T> : ZoClientAsset<T> where T : HostObject
{
    public ZoAssetBundleAsset(string? defaultGuid, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultGuid, checks)
    {
    }

    public ZoAssetBundleAsset(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoAssetBundleAsset(string? defaultGuid, ZoValidator? validator) : base(defaultGuid, validator)
    {
    }

    public ZoAssetBundleAsset(ZoValidator? validator) : base(validator)
    {
    }

    /// <summary>The path inside the bundle; unset until it is needed.</summary>
    public ZoHostFilePath Path { get; private set; }

    /// <summary>Whether the bundle is at hand; cheap, since every lookup of a piece's view asks.</summary>
    public bool CanBeLoaded => throw new NotImplementedException();

    protected override T? LoadAssetInternal(out string? error) => throw new NotImplementedException();
}
