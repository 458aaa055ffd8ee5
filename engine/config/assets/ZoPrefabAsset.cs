using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>Refers to an object template.</summary>
public class ZoPrefabAsset : ZoAssetBundleAsset<SceneObject>
{
    public ZoPrefabAsset(string? defaultGuid, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultGuid, checks)
    {
    }

    public ZoPrefabAsset(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoPrefabAsset(string? defaultGuid, ZoValidator? validator) : base(defaultGuid, validator)
    {
    }

    public ZoPrefabAsset(ZoValidator? validator) : base(validator)
    {
    }
}
