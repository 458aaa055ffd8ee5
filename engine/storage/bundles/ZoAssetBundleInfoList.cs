using System.Linq;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>A group of bundles, such as those to download or those missing. Each record is listed only once.</summary>
public sealed class ZoAssetBundleInfoList
{
    public List<ZoAssetBundleInfo> BundleInfoList { get; } = [];

    public int Count => BundleInfoList.Count;

    public bool Empty => Count == 0;

    public long Size => BundleInfoList.Sum(info => (long)info.FileSize.Value);

    public long CompressedSize => BundleInfoList.Sum(info => (long)info.CompressedFileSize.Value);

    public ZoAssetBundleInfo Get(int index) => BundleInfoList[index];

    public void Clear() => BundleInfoList.Clear();

    /// <summary>Whether the list contains this object. Another record with equal values doesn't count.</summary>
    public bool Contains(ZoAssetBundleInfo bundleInfo) => BundleInfoList.Exists(info => ReferenceEquals(info, bundleInfo));

    public void Add(ZoAssetBundleInfo bundleInfo)
    {
        if (!Contains(bundleInfo))
            BundleInfoList.Add(bundleInfo);
    }

    public void Log()
    {
        ZoDebug.LogProd("Initiating download of file group:");
        foreach (var info in BundleInfoList)
            ZoDebug.LogProd("  " + info.FileName);
    }

    public override string ToString() => string.Join(", ", BundleInfoList.Select(info => info.FileName));
}
