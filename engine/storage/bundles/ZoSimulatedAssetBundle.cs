/*
 * Tracks only whether the bundle counts as loaded and touches neither files nor assets.
 * ZoAssetBundleManager creates it while SimulateAssetBundles is on, and then loads and unloads it
 * like a real one.
 */
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>Replaces a bundle that was never built, in an authoring editor. The game doesn't use it.</summary>
public sealed class ZoSimulatedAssetBundle(ZoAssetBundleInfo info) : ZoAssetBundleBase(info)
{
    private bool _isLoaded;

    public override bool IsLoaded => _isLoaded;

    public override void LoadFromCache() => _isLoaded = true;

    public override ZoYieldInstruction LoadFromCacheAsync()
    {
        _isLoaded = true;
        return ZoYield.ContinueImmediately;
    }

    public override void Unload(bool unloadAllLoadedObjects) => _isLoaded = false;

    public override HostObject[] LoadAllAssets(Type? type) => [];

    /// <summary>
    /// A loaded bundle has no asset to give, so callers must accept null. Asking before loading
    /// throws.
    /// </summary>
    public override T? LoadAsset<T>(string assetPath) where T : class =>
        _isLoaded ? null : throw new InvalidOperationException($"Could not load asset \"{assetPath}\". AssetBundle {Id} has not been loaded.");

    public override void ClearRetainedAssetsReferences() { }
}
