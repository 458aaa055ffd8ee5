using System.Linq;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>A group of bundles: what a download fetches, or what is missing. No record stands in it twice.</summary>
public sealed class ZoAssetBundleInfoList
{
    public List<ZoAssetBundleInfo> BundleInfoList { get; } = [];

    public int Count => BundleInfoList.Count;

    public bool Empty => Count == 0;

    public long Size => BundleInfoList.Sum(info => (long)info.FileSize.Value);

    public long CompressedSize => BundleInfoList.Sum(info => (long)info.CompressedFileSize.Value);

    public ZoAssetBundleInfo Get(int index) => BundleInfoList[index];

    public void Clear() => BundleInfoList.Clear();

    /// <summary>The very record: one read separately with equal values is another.</summary>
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
