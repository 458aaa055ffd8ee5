using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>A bundle at run time: not loaded, loading in the background, or loaded.</summary>
public sealed class ZoAssetBundle(ZoAssetBundleInfo info) : ZoAssetBundleBase(info)
{
    private Operation<Bundle>? _asyncOperation;
    private HostObject[]? _loadedAssets;
    private Bundle? _bundle;
    private ZoHostFilePath _loadPath;

    /// <summary>Whether to ignore a downloaded copy that can neither be opened nor deleted.</summary>
    private bool _ignoresDownload;

    public Bundle? Bundle
    {
        get
        {
            TakeFinishedLoad();
            return _bundle;
        }
    }

    public override bool IsLoaded => Bundle is not null;

    public override bool IsLoading
    {
        get
        {
            TakeFinishedLoad();
            return base.IsLoading;
        }
    }

    /// <summary>The path of the downloaded copy, or of the shipped one if there is no download.</summary>
    public ZoHostFilePath GetLoadPath(bool assertExists)
    {
        if (!_ignoresDownload && ZoFileUtils.FileExists(DownloadedPath))
        {
            ZoDebug.LogProd("Runtime Asset Bundle path is downloaded path: " + DownloadedPath);
            return DownloadedPath;
        }
        if (assertExists && !ZoFileUtils.FileExists(InAppPath))
            throw new FileNotFoundException("Asset Bundle not found! path " + DownloadedPath);
        return InAppPath;
    }

    /// <summary>Loads the bundle before returning. If it is already being loaded in the background, waits for that.</summary>
    public override void LoadFromCache()
    {
        if (IsLoaded)
            return;
        if (IsLoading)
        {
            OnFinishedLoading();
            return;
        }

        BeginLoading("Loading (sync): {0} from path: {1}");
        try
        {
            _bundle = TakeOrReplace(() => ZoFileUtils.LoadAssetBundle(_loadPath));
        }
        catch (Exception failure)
        {
            IsLoading = false;
            ReportFailure(failure);
            if (ZoPackageDamage.IsOptionalBundle(Id))
                return;
            throw;
        }
        OnFinishedLoading();
    }

    public override ZoYieldInstruction LoadFromCacheAsync()
    {
        if (IsLoaded || IsLoading)
            return ZoYield.ContinueImmediately;

        BeginLoading("Loading (async): {0} from path: {1}");
        try
        {
            _asyncOperation = ZoFileUtils.LoadAssetBundleAsync(_loadPath);
        }
        catch
        {
            IsLoading = false;
            throw;
        }
        return ZoYield.WaitForAsyncOperation(_asyncOperation, TakeFinishedLoad);
    }

    /// <summary>Loads all assets, or only those of one type. They stay in memory until the bundle is unloaded.</summary>
    public override HostObject[] LoadAllAssets(Type? type)
    {
        ZoAssert.AssertIsTrue(IsLoaded, "Cannot load all assets from an unloaded asset bundle: {0}", Id);
        return _loadedAssets = [.. Bundle?.LoadAll(type) ?? []];
    }

    public override T? LoadAsset<T>(string assetPath) where T : class
    {
        ZoAssert.AssertIsNotNullOrEmpty(assetPath);
        ZoAssert.AssertIsTrue(IsLoaded, "Cannot load asset from an unloaded asset bundle: {0}", Id);
        ZoAssert.AssertIsFalse(Bundle is { HoldsScenes: true }, "Cannot load asset from a streamed scene asset bundle: {0}", Id);
        var asset = Bundle?.Load<T>(assetPath);
        ZoAssert.AssertIsNotNull(asset, "Could not find asset \"{0}\" in asset bundle {1}", assetPath, Id);
        return asset;
    }

    public override void Unload(bool unloadAllLoadedObjects)
    {
        ClearRetainedAssetsReferences();
        Bundle?.Close(unloadAllLoadedObjects);
        _bundle = null;
    }

    public override void ClearRetainedAssetsReferences() => _loadedAssets = null;

    private void BeginLoading(string message)
    {
        _loadPath = GetLoadPath(assertExists: true);
        IsLoading = true;
        ZoDebug.LogProdAssetBundles(message, FileName, _loadPath);
    }

    /// <summary>
    /// Loads the shipped copy if the downloaded one can't be opened. A damaged download is deleted, so that it is requested
    /// again.
    /// </summary>
    private Bundle TakeOrReplace(Func<Bundle> load)
    {
        try
        {
            return load();
        }
        catch (Exception failure) when (_loadPath == DownloadedPath)
        {
            ZoDebug.LogException(failure);
            _ignoresDownload = !IsDamage(failure) || !TryDeleteDownload();
            if (!ZoFileUtils.FileExists(InAppPath))
                throw;
            return ZoFileUtils.LoadAssetBundle(InAppPath);
        }
    }

    private void ReportFailure(Exception failure)
    {
        if (ZoPackageDamage.IsOptionalBundle(Id))
            ZoDebug.LogException(failure);
        else
            ZoPackageDamage.Report(FileName, failure);
    }

    private static bool IsDamage(Exception? failure)
    {
        while (failure is not (null or InvalidDataException))
            failure = failure.InnerException;
        return failure is not null;
    }

    private bool TryDeleteDownload()
    {
        try
        {
            return ZoFileUtils.DeleteFileIfExists(DownloadedPath, verbose: true);
        }
        catch (Exception refused) when (Files.IsUnavailable(refused))
        {
            return false;
        }
    }

    /// <summary>
    /// Takes over a finished background load at once. The code that waits for it may come much later in its chain, or be stopped.
    /// </summary>
    private void TakeFinishedLoad()
    {
        if (_asyncOperation is { IsDone: true })
            OnFinishedLoading();
    }

    private void OnFinishedLoading()
    {
        if (_asyncOperation is { } operation)
        {
            _asyncOperation = null;
            try
            {
                _bundle = TakeOrReplace(() => operation.Result);
            }
            catch (Exception failure)
            {
                ReportFailure(failure);
            }
        }
        IsLoading = false;
        if (IsManifestBundle)
            return;

        ZoAssert.AssertIsNotNull(_bundle, "Bundle is null after loading completed.");
        if (_bundle is null)
            return;
        ZoDebug.LogProdAssetBundles("Finished loading asset bundle: {0}", FileName);
        if (PreloadsAllAssets && !_bundle.HoldsScenes)
        {
            ZoDebug.LogProdAssetBundles("Preloading all assets in bundle: {0}", FileName);
            LoadAllAssets(null);
        }
    }
}
