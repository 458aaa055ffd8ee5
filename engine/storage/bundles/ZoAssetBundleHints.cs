namespace Zorlane.Engine.Storage;

/// <summary>How to treat a bundle after loading it.</summary>
[Flags]
public enum ZoAssetBundleHints
{
    None = 0,

    /// <summary>Automatic unloading skips it.</summary>
    KeepMounted = 1,

    /// <summary>All its assets are loaded together with it.</summary>
    PreloadAllAssets = 2,

    /// <summary>Both of the above, and its assets also stay in memory.</summary>
    RetainPreloadedAssets = 4,

    WarmUpShaderVariantCollections = 8,
}
