/*
 * Turns manifest records into bundle objects and controls when they are loaded and unloaded.
 * Config reads the manifest once, and GetBundle keeps one object per file name, so that callers
 * share its loaded state. A load first checks that the needed files exist, then loads the bundle
 * and after it the dependencies; unloading goes the same way. These walks end at bundles whose
 * state shows that nothing is left to do, while checks remember visited records in BundlesChecked.
 * UnloadAllBundles covers the objects that GetBundle has created.
 */
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>Manages the bundles: reads the manifest on first use, loads bundles with their dependencies, and unloads them.</summary>
public sealed class ZoAssetBundleManager
{
    public const string InAppAssetBundlesRootFoldersRelativeToStreamingAssets = "BuildArtifacts/AssetBundles";
    public const string InAppAssetBundlesRootFolderRelativeToProject = "Assets/StreamingAssets/BuildArtifacts/AssetBundles";
    public const string DownloadedBundlesFolderName = "AssetBundles";

    /// <summary>
    /// Records visited by the current check, so that dependencies that form a circle don't recurse
    /// for ever. Each check clears this shared list first, so two checks must not overlap.
    /// </summary>
    private static readonly ZoAssetBundleInfoList BundlesChecked = new();
    private static readonly ZoOnePerHost<ZoAssetBundleManager> _one = new(() => new ZoAssetBundleManager());

    /// <summary>
    /// Objects stay here after unloading and can be loaded again. The key contains the hash, if the
    /// file name has one, so two versions of a bundle have separate objects.
    /// </summary>
    private readonly Dictionary<string, ZoAssetBundleBase> _bundlesByFileName = [];
    private ZoAssetBundlesClientConfig? _config;

    private ZoAssetBundleManager()
    {
    }

    public static ZoAssetBundleManager Instance => _one.Instance;

    /// <summary>The manifest. A newer one is used from the next start on.</summary>
    public ZoAssetBundlesClientConfig Config
    {
        get
        {
            if (_config is null)
            {
                _config = ZoAssetBundlesClientConfig.LoadFromFile(ZoValidationMode.ThrowErrors, verbose: false);
                // This looks for the file directly, because CanThisBundleBeLoaded would report a
                // missing shipped bundle and end the game. It happens before the manifest is first
                // handed out, so that later checks don't meet a sound bundle that isn't there.
                ZoPackageDamage.LeaveOutMissingSounds(_config, info => ZoFileUtils.FileExists(GetBundle(info).InAppPath));
            }
            return _config;
        }
    }

    public ZoAssetBundlesClientConfig.ZoAssetBundleDict Bundles => Config.AllBundles;

    public string ManifestBundleId => ZoAssetBundleUtils.GetActiveManifestBundleId();

    public string PlatformFolder => ZoAssetBundleUtils.GetActivePlatformId();

    public string AssetBundleFolderRelativeToStreamingAssets => FolderRelativeToStreamingAssets;

    public string AssetBundleFolderRelativeToProject { get; } = InAppAssetBundlesRootFolderRelativeToProject + "/" + ZoAssetBundleUtils.GetActiveManifestBundleId();

    public string ManifestBundlePathRelativeToProject => AssetBundleFolderRelativeToProject;

    public bool SimulateAssetBundles => ZoEditorRuntimePrefs.SimulateAssetBundles;

    public bool SimulateAssetBundleDownloads => ZoEditorRuntimePrefs.AssetbundleServerEnabled;

    /// <summary>
    /// Gives "BuildArtifacts/AssetBundles/Android" on all platforms, because the active manifest id
    /// is the one at AndroidIndex.
    /// </summary>
    internal static string FolderRelativeToStreamingAssets { get; } =
        InAppAssetBundlesRootFoldersRelativeToStreamingAssets + "/" + ZoAssetBundleUtils.GetActiveManifestBundleId();

    public bool HasBundleWithTag(string tag) => Config.HasBundleWithTag(tag);

    public ZoAssetBundleInfo? GetBundleWithTag(string tag) => Config.GetBundleWithTag(tag);

    public bool HasBundleWithScene(string? sceneName) => Config.HasBundleWithScene(sceneName);

    public ZoAssetBundleInfo? GetBundleWithScene(string? scenePath) => Config.GetBundleWithScene(scenePath);

    /// <summary>The shared object for this bundle file.</summary>
    public ZoAssetBundleBase GetBundle(ZoAssetBundleInfo info)
    {
        ZoAssert.AssertIsNotNull(info);
        // The kind of object is chosen once per file name. A later change of SimulateAssetBundles
        // only affects bundles that have no object yet.
        if (!_bundlesByFileName.TryGetValue(info.FileName, out var bundle))
            _bundlesByFileName[info.FileName] = bundle = SimulateAssetBundles ? new ZoSimulatedAssetBundle(info) : new ZoAssetBundle(info);
        return bundle;
    }

    /// <exception cref="Exception">The bundle isn't in the manifest.</exception>
    public ZoAssetBundleInfo LoadFromCache(string assetBundleId, bool includeDependencies)
    {
        ZoAssert.AssertIsNotNull(assetBundleId);
        var info = (assetBundleId is null ? null : Bundles.GetValue(assetBundleId, null)) ?? throw DoesNotExist(assetBundleId);
        LoadFromCache(info, includeDependencies);
        return info;
    }

    /// <summary>
    /// Loads the bundle, then its dependencies. This ends at a bundle that is already loaded, without checking its dependencies
    /// again.
    /// </summary>
    public void LoadFromCache(ZoAssetBundleInfo info, bool includeDependencies)
    {
        // With dependencies, the whole tree is checked before anything is loaded, so a missing
        // file is noticed early. The recursion checks again at each level: if A needs B and B
        // needs C, that's 3, 2 and 1 bundles.
        AssertCanBeLoaded(info, includeDependencies);
        var bundle = GetBundle(info);
        if (bundle.IsLoaded)
            return;

        ZoDebug.LogProdAssetBundles("Start load due to dependency (sync): {0}", bundle.FileName);
        bundle.LoadFromCache();
        if (includeDependencies)
            foreach (string id in bundle.Dependencies)
                LoadFromCache(FindDependency(id), includeDependencies: true);
    }

    /// <summary>Starts all loads at once. The returned instruction waits for the last one.</summary>
    public ZoYieldInstruction LoadFromCacheAsync(ZoAssetBundleInfo info, bool includeDependencies)
    {
        AssertCanBeLoaded(info, includeDependencies);
        // Unlike the synchronous load, this checks the tree only once, as the private overload
        // recurses without a check. If nothing has to be loaded, the caller gets
        // ContinueImmediately back.
        return LoadFromCacheAsync(info, includeDependencies, ZoYield.ContinueImmediately);
    }

    /// <exception cref="Exception">A bundle that should be shipped is missing from the package.</exception>
    public bool CanBundleBeLoaded(ZoAssetBundleInfo info, bool checkDependencies)
    {
        if (!checkDependencies)
            return CanThisBundleBeLoaded(info);
        BundlesChecked.Clear();
        ZoAssetBundleInfoList? missing = null;
        // AddIfMissing must run first, since it fills the list. If A needs B and B's file isn't
        // downloaded yet, it returns true, because B is known, but the list then holds B and the
        // answer is false.
        return AddIfMissing(ref missing, info) && missing is null or { Empty: true };
    }

    /// <inheritdoc cref="CanBundleBeLoaded(ZoAssetBundleInfo, bool)"/>
    public bool CanBundleBeLoaded(string bundleTag, bool checkDependencies) =>
        GetBundleWithTag(bundleTag) is { } info && CanBundleBeLoaded(info, checkDependencies);

    /// <inheritdoc cref="CanBundleBeLoaded(ZoAssetBundleInfo, bool)"/>
    public bool CanThisBundleBeLoaded(ZoAssetBundleInfo info)
    {
        var bundle = GetBundle(info);
        if (!info.IncludedInApp.Value)
            return ZoFileUtils.FileExists(bundle.DownloadedPath);
        if (ZoFileUtils.FileExists(bundle.InAppPath))
            return true;
        // Report ends the game only with the next frame, so the exception keeps the caller from
        // going on until then.
        ZoPackageDamage.Report(bundle.FileName);
        throw new Exception("Expected in-app bundle does not exist! " + bundle.InAppPath);
    }

    /// <summary>
    /// Adds the missing ones of the bundle and its dependencies to the list. Returns null if nothing is missing and no list was
    /// given.
    /// </summary>
    public ZoAssetBundleInfoList? AddBundleToListIfMissing(ZoAssetBundleInfoList? bundleInfoInfoList, ZoAssetBundleInfo bundleInfo)
    {
        BundlesChecked.Clear();
        AddIfMissing(ref bundleInfoInfoList, bundleInfo);
        return bundleInfoInfoList;
    }

    /// <summary>Skips bundles with a hint to keep them loaded.</summary>
    public void AutoUnloadAllBundles(bool unloadAllLoadedObjects)
    {
        if (ZoEditorRuntimePrefs.SuppressUnloadAssetBundles)
            ZoDebug.LogProd("Not unloading asset bundles because the \"Suppress Bundle Unloading By Game Code\" toggle is active in the Asset Database window.");
        else
            UnloadAllBundles(unloadAllLoadedObjects, force: false);
    }

    public void UnloadAllBundles(bool unloadAllLoadedObjects) => UnloadAllBundles(unloadAllLoadedObjects, force: true);

    public void UnloadBundle(string name, bool includeDependencies, bool unloadAllLoadedObjects)
    {
        if (GetBundleWithTag(name) is { } info)
            UnloadBundle(info, includeDependencies, unloadAllLoadedObjects);
    }

    /// <summary>Unloading ends at a bundle that isn't loaded, so its dependencies stay loaded.</summary>
    public void UnloadBundle(ZoAssetBundleInfo info, bool includeDependencies, bool unloadAllLoadedObjects)
    {
        // A dependency is unloaded whether or not another loaded bundle lists it, and hints to
        // keep bundles aren't consulted here.
        var bundle = GetBundle(info);
        if (!bundle.IsLoaded)
            return;

        bundle.Unload(unloadAllLoadedObjects);
        ZoDebug.LogProd($"Unload bundle: {bundle.Id}; Including objects={unloadAllLoadedObjects}; Including dependencies={includeDependencies}");
        if (includeDependencies)
            foreach (string id in bundle.Dependencies)
                if (Config.GetBundleWithFileName(id) is { } dependency)
                    UnloadBundle(dependency, includeDependencies: true, unloadAllLoadedObjects);
    }

    private ZoYieldInstruction LoadFromCacheAsync(ZoAssetBundleInfo info, bool includeDependencies, ZoYieldInstruction before)
    {
        var bundle = GetBundle(info);
        // A bundle that is already being loaded adds nothing, so the result covers only the loads
        // started by this walk.
        if (bundle.IsLoaded || bundle.IsLoading)
            return before;

        ZoDebug.LogProdAssetBundles("Start load due to dependency (async): {0}", bundle.FileName);
        before += bundle.LoadFromCacheAsync();
        if (includeDependencies)
            foreach (string id in bundle.Dependencies)
                before = LoadFromCacheAsync(FindDependency(id), includeDependencies: true, before);
        return before;
    }

    /// <summary>Returns false if a dependency isn't in the manifest, because then it can't be downloaded either.</summary>
    private bool AddIfMissing(ref ZoAssetBundleInfoList? missing, ZoAssetBundleInfo info)
    {
        if (BundlesChecked.Contains(info))
            return true;
        BundlesChecked.Add(info);
        if (!CanThisBundleBeLoaded(info))
            (missing ??= new()).Add(info);

        // The walk goes on after an unknown id, and &= still makes the call when the flag is
        // already false, so later dependencies still reach the list. Records that are already in
        // the list are skipped together with their dependencies.
        bool areAllKnown = true;
        foreach (string id in info.BundleDependencies)
        {
            var dependency = Bundles.GetValue(id, null);
            if (dependency is null)
                areAllKnown = false;
            else if (missing is null || !missing.Contains(dependency))
                areAllKnown &= AddIfMissing(ref missing, dependency);
        }
        return areAllKnown;
    }

    private void UnloadAllBundles(bool unloadAllLoadedObjects, bool force)
    {
        foreach (var bundle in _bundlesByFileName.Values)
        {
            // Without force there are three cases. A bundle that doesn't suppress unloading is
            // unloaded. One that does stays loaded, but its references to retained assets are
            // cleared. One that also retains its preloaded assets is left untouched.
            if (force || !bundle.SuppressUnload)
                bundle.Unload(unloadAllLoadedObjects);
            else if (!bundle.RetainsPreloadedAssets)
                bundle.ClearRetainedAssetsReferences();
        }
    }

    private void AssertCanBeLoaded(ZoAssetBundleInfo info, bool includeDependencies)
    {
        ZoAssert.AssertIsNotNull(info);
        ZoAssert.IsTrue(
            CanBundleBeLoaded(info, includeDependencies),
            "Requested asset bundle or one of its dependencies is not available for loading : {0}",
            info.Id);
    }

    /// <summary>
    /// AddIfMissing looks a dependency up by its key in the manifest, but this compares ids, so a
    /// record's key must equal its Id.
    /// </summary>
    private ZoAssetBundleInfo FindDependency(string id) => Config.GetBundleWithFileName(id) ?? throw DoesNotExist(id);

    private static Exception DoesNotExist(string? id) => new("Asset Bundle does not exist: name=" + id.ToStringNullSafe());
}
