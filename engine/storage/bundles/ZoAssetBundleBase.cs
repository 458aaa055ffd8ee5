using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>One bundle: the possible paths of its file and the assets that it contains.</summary>
public abstract class ZoAssetBundleBase
{
    protected ZoAssetBundleBase(ZoAssetBundleInfo info)
    {
        ZoAssert.AssertIsNotNull(info);
        Info = info;
        string name = info.FileNameWithoutExtension;
        InAppPath = new(ZoHostFolderTypes.StreamingAssets, ZoAssetBundleManager.FolderRelativeToStreamingAssets, name, ZoAssetBundleInfo.FileExtension);
        DownloadedStagingPath = new(ZoHostFolderTypes.TemporaryCachePath, ZoAssetBundleManager.DownloadedBundlesFolderName, name, ZoAssetBundleInfo.FileExtension);
        DownloadedPath = new(ZoHostFolderTypes.PersistentDataPath, ZoAssetBundleManager.DownloadedBundlesFolderName, name, ZoAssetBundleInfo.FileExtension);
    }

    /// <summary>The copy shipped in the package.</summary>
    public ZoHostFilePath InAppPath { get; }

    /// <summary>The path to which a download is written.</summary>
    public ZoHostFilePath DownloadedStagingPath { get; }

    /// <summary>The path of the finished download, which takes precedence over the shipped copy.</summary>
    public ZoHostFilePath DownloadedPath { get; }

    public ZoAssetBundleInfo Info { get; }

    public virtual bool IsLoading { get; protected set; }

    public string Id => Info.Id.ValueNotNull;

    public string FileName => Info.FileName;

    public string FileNameWithoutExtension => Info.FileNameWithoutExtension;

    public List<string> Dependencies => Info.BundleDependencies;

    public bool IsManifestBundle => Info.IsManifestBundle;

    public bool PreloadsAllAssets => Info.PreloadsAllAssets;

    public bool RetainsPreloadedAssets => Info.RetainsPreloadedAssets;

    public bool SuppressUnload => Info.SuppressUnload;

    public bool WarmsShaderVariantCollections => Info.WarmsShaderVariantCollections;

    /// <summary>The path below the content server's address.</summary>
    public string RemotePath => RemotePathDirectory + "/" + FileName;

    public string RemotePathDirectory => "AssetBundles/" + ZoAssetBundleUtils.GetActivePlatformId();

    public abstract bool IsLoaded { get; }

    public abstract T? LoadAsset<T>(string assetPath) where T : HostObject;

    public abstract HostObject[] LoadAllAssets(Type? type);

    public abstract void LoadFromCache();

    public abstract ZoYieldInstruction LoadFromCacheAsync();

    public abstract void Unload(bool unloadAllLoadedObjects);

    public abstract void ClearRetainedAssetsReferences();
}
