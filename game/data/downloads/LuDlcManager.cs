/*
 * Works out which bundles to download and how large the bundles outside the app are.
 * GetMissingBundlesForDownloadCriteria goes through the manifest, reads each bundle's data through
 * a cache and lets the bundle manager collect those that are missing. The totals are computed
 * together on first use and kept until UpdateExternalBundleInfo runs again.
 */
using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Data;

/// <summary>Finds the bundles that the game needs and the device doesn't have.</summary>
public sealed class LuDlcManager : ZoDlcManager
{
    /// <summary>
    /// Can't be 0, because a manifest without external bundles has a valid count of 0.
    /// </summary>
    private const int NotComputed = -1;
    private static readonly ZoOnePerHost<LuDlcManager> One = new(static () => new LuDlcManager());

    /// <summary>
    /// Maps bundle ids to valid data only. Invalid data isn't remembered, so it is read and logged
    /// again at each request.
    /// </summary>
    private readonly Dictionary<string, LuAssetBundleMetaData> _metaDataCache = [];
    private int _externalBundleTotalCount = NotComputed;
    private long _externalBundleTotalCompressedSize = NotComputed;
    private long _externalBundleTotalSize = NotComputed;

    private LuDlcManager()
    {
    }

    public static LuDlcManager Instance => One.Instance;

    public int ExternalBundleTotalCount => Computed(ref _externalBundleTotalCount);
    public long ExternalBundleTotalCompressedSize => Computed(ref _externalBundleTotalCompressedSize);
    public long ExternalBundleTotalSize => Computed(ref _externalBundleTotalSize);

    private static IEnumerable<ZoAssetBundleInfo> Bundles => ZoAssetBundleManager.Instance.Bundles.Values;

    /// <summary>Collects the bundles that aren't shipped. This happens once, so call it again after changing the manifest.</summary>
    public void UpdateExternalBundleInfo()
    {
        var external = Bundles.Where(static info => !info.IncludedInApp.Value).ToList();
        _externalBundleTotalCount = external.Count;
        // The sizes are widened before adding: two bundles of 1.5 billion bytes make 3 billion,
        // more than an int can hold.
        _externalBundleTotalSize = external.Sum(static info => (long)info.FileSize.Value);
        _externalBundleTotalCompressedSize = external.Sum(static info => (long)info.CompressedFileSize.Value);
    }

    /// <summary>
    /// Returns null both for no bundle and for invalid data, so callers must test the result.
    /// </summary>
    public LuAssetBundleMetaData? GetAssetBundleMetaData(ZoAssetBundleInfo? bundleInfo)
    {
        if (bundleInfo is null)
            return null;
        if (_metaDataCache.TryGetValue(bundleInfo.Id.ValueNotNull, out var known))
            return known;

        var data = new LuAssetBundleMetaData();
        if (!data.InitializeFromDictionary(bundleInfo.MetaData))
        {
            ZoDebug.LogError("Meta data invalid for bundle: " + bundleInfo.FileName);
            return null;
        }
        return _metaDataCache[bundleInfo.Id.ValueNotNull] = data;
    }

    /// <summary>The missing bundles with their dependencies, or null if the device has all of them.</summary>
    public ZoAssetBundleInfoList? GetMissingBundlesForDownloadCriteria(LuDownloadCriteria criteria)
    {
        ZoAssetBundleInfoList? missing = null;
        foreach (var info in Bundles)
        {
            // Shipped bundles are considered whatever the criteria say, but a bundle without valid
            // data is skipped even if shipped. The list starts as null, so the returned one must
            // be assigned back.
            if (GetAssetBundleMetaData(info) is { } data && (data.DoesMeetCriteria(criteria) || info.IncludedInApp.Value))
                missing = ZoAssetBundleManager.Instance.AddBundleToListIfMissing(missing, info);
        }
        if (missing is null or { Empty: true })
            return null;
        _ = ExternalBundleTotalCount; // counted now, so that the totals describe the same manifest
        return missing;
    }

    /// <summary>
    /// The total is passed by reference because UpdateExternalBundleInfo may change the field
    /// during this call. Passed by value, the first read would return -1.
    /// </summary>
    private T Computed<T>(ref T total)
    {
        // The count stands for all three totals, since they are set together.
        if (_externalBundleTotalCount == NotComputed)
            UpdateExternalBundleInfo();
        return total;
    }
}
