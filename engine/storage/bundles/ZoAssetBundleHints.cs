namespace Zorlane.Engine.Storage;

/// <summary>How a bundle wants to be held once it is loaded.</summary>
[Flags]
public enum ZoAssetBundleHints
{
    None = 0,

    /// <summary>Automatic unloading spares it.</summary>
    KeepMounted = 1,

    /// <summary>All its assets are loaded with it.</summary>
    PreloadAllAssets = 2,

    /// <summary>Both, and the assets stay in memory, too.</summary>
    RetainPreloadedAssets = 4,

    WarmUpShaderVariantCollections = 8,
}
