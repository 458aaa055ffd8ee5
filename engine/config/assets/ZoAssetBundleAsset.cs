/*
 * Loads an asset out of the bundle that the lookup table names for its GUID. The base class asks
 * the shared cache first and calls LoadAssetInternal on a miss, which resolves Path through
 * TrySetPath, loads the bundle with its dependencies and reads the asset from it. Path is kept
 * between calls until the GUID changes or a load fails. Validation works on AssetPath of the base
 * class instead, so it needs no loaded bundle.
 */
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>
/// Refers to an asset inside an asset bundle. Using it loads the bundle, so a loading screen should load the bundle earlier.
/// </summary>
public class ZoAssetBundleAsset<T> : ZoClientAsset<T> where T : HostObject
{
    private const string SceneExtension = ".host";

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

    /// <summary>The path with its bundle, unset until it is needed.</summary>
    public ZoHostFilePath Path { get; private set; }

    public void TrySetPath(out string? error)
    {
        error = null;
        // A path that is already set is reused without an error, so the table is asked again only
        // after a reset.
        if (!Path.IsUnset())
            return;
        Path = ZoAssetDatabase.GuidToAssetPath(Guid, allowNone: false, out error);
        if (Path.AssetBundleName is not null)
            return;
        Path = default;
        error = "Asset is not assigned to an asset bundle.";
    }

    /// <summary>Whether the bundle and the bundles it depends on exist.</summary>
    public bool CanBeLoaded
    {
        get
        {
            TrySetPath(out string? error);
            return error is null && ZoAssetBundleManager.Instance.CanBundleBeLoaded(Path.AssetBundleName!, checkDependencies: true);
        }
    }

    public void UnloadAssetBundle(bool includeDependencies, bool unloadAllLoadedObjects)
    {
    }

    public override void SetValueInternal(string? value, ZoValueSource source)
    {
        // Compared before the base call, because afterwards Guid would already return the new
        // value. Setting the same GUID again keeps the resolved path.
        if (value != Guid)
            Path = default;
        base.SetValueInternal(value, source);
    }

    public override string? DoCustomPathValidation()
    {
        // An empty reference has no path to check, so it passes here.
        if (IsNullReference())
            return null;
        if (AssetPath.FileExtension == SceneExtension)
            return "Asset cannot be a scene.";
        if (AssetPath.IsUnset())
            return "Asset path is not valid.";
        return string.IsNullOrEmpty(AssetPath.AssetBundleName)
            ? "Asset is not inside of an asset bundle or is in a bundle that is not marked as AllowDynamicContentLoading in the scheme."
            : null;
    }

    protected override T? LoadAssetInternal(out string? error)
    {
        TrySetPath(out error);
        // TryLoadAsset catches this and keeps the message as LoadError.
        if (error is not null)
            throw new InvalidOperationException(error);
        try
        {
            var bundles = ZoAssetBundleManager.Instance;
            var info = bundles.LoadFromCache(Path.AssetBundleName!, includeDependencies: true);
            return bundles.GetBundle(info).LoadAsset<T>(Path.GetPath());
        }
        catch (Exception e)
        {
            // Forgets the path, so that the next attempt looks it up again.
            Path = default;
            error = e.Message;
            return null;
        }
    }
}
