using System.IO.Compression;

namespace Lumbrel.Content.Bundles;

/// <summary>
/// Packs the assets into bundles. These are uncompressed ZIP archives, so any tool can open them and the game can read them
/// quickly.
/// </summary>
internal sealed class BundleStep : IStep
{
    /// <summary>The earliest date in a ZIP archive. Real dates would make equal content differ.</summary>
    private static readonly DateTimeOffset _anyTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public void Plan(Workshop workshop)
    {
        foreach (var bundle in PlannedBundle.PlanAll(workshop))
            workshop.Add(new Job(this, bundle.Assets, made => Make(bundle, made)) { Settings = bundle.Id });
    }

    private static void Make(PlannedBundle bundle, JobOutput made)
    {
        foreach (var asset in bundle.Assets)
            if (!asset.Path.Contains('/'))
                made.Fault(asset, 0, "", "lies in no folder; put it into one below Assets, which names its bundle");
        made.Ship(bundle.PackagePath, Pack(bundle.Assets));
    }

    private static byte[] Pack(IEnumerable<ContentFile> assets)
    {
        var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var asset in assets)
            {
                var entry = archive.CreateEntry("Assets/" + asset.Path, CompressionLevel.NoCompression);
                entry.LastWriteTime = _anyTime;
                using var target = entry.Open();
                target.Write(asset.ReadBytes());
            }
        }
        return stream.ToArray();
    }
}
