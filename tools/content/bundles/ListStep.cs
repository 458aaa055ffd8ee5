using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Lumbrel.Content.Bundles;

/// <summary>
/// Writes the two lists in which the engine layer looks up content: the bundles with their dependencies, and the asset of each
/// GUID.
/// </summary>
internal sealed partial class ListStep : IStep
{
    /// <summary>The list with the asset of each GUID.</summary>
    public const string AssetsFile = "BuildArtifacts/AssetLookupTable.zoconfig";

    private static readonly JsonSerializerOptions _readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public void Plan(Workshop workshop)
    {
        var bundles = PlannedBundle.PlanAll(workshop);
        var bundleOf = bundles.SelectMany(static bundle => bundle.Assets, static (bundle, asset) => (asset.Path, bundle)).ToDictionary();
        ContentFile[] packed = [.. bundles.Select(bundle => workshop.Made.Single(file => file.Path == bundle.PackagePath))];
        ContentFile[] named = [.. workshop.Authored.Concat(workshop.Made.Where(file => !workshop.Ships(file)))
            .Where(file => Path.GetExtension(file.Path) is ".zoconfig" or ".prefab" or ".host" or ".settings")];

        workshop.Add(new Job(this, packed, made => made.Ship("BuildArtifacts/AssetBundleManifest.zoconfig", ListBundles(bundles, bundleOf, packed))));
        workshop.Add(new Job(this, named, made => made.Ship(AssetsFile, ListAssets(bundleOf, named, made)))
        {
            Settings = string.Join('\n', bundles.Select(bundle => bundle.Id)),
        });
    }

    private static byte[] ListBundles(List<PlannedBundle> bundles, Dictionary<string, PlannedBundle> bundleOf, ContentFile[] packed)
    {
        var all = new SortedDictionary<string, object>(StringComparer.Ordinal);
        for (int i = 0; i < bundles.Count; i++)
        {
            var bundle = bundles[i];
            if (bundle.IsFirst)
                continue;
            byte[] content = packed[i].ReadBytes();
            var record = new Dictionary<string, object>
            {
                ["Id"] = bundle.Id,
                ["IncludedInApp"] = true,
                ["AllowDynamicLoadingOfAssets"] = true,
                ["FileSize"] = content.Length,
                ["Md5"] = Convert.ToHexStringLower(MD5.HashData(content)),
                ["Dependencies"] = NeededBy(bundle, bundleOf),
                ["MetaData"] = new Dictionary<string, object> { ["BundleName"] = bundle.Id },
            };
            if (bundle.Scene is not null)
                record["ScenePath"] = "Assets/" + bundle.Scene;
            all[bundle.Id] = record;
        }
        return Write(new { Platform = "Android", AllBundles = all });
    }

    /// <summary>The bundles with the assets that this bundle refers to, except the first, which is always open.</summary>
    private static IEnumerable<string> NeededBy(PlannedBundle bundle, Dictionary<string, PlannedBundle> bundleOf)
    {
        var needed = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var asset in bundle.Assets.Where(PlannedBundle.IsReadAsWritten))
            foreach (Match reference in Reference().Matches(asset.ReadText()))
                if (bundleOf.TryGetValue(reference.Groups[1].Value, out var holder) && holder != bundle && !holder.IsFirst)
                    needed.Add(holder.Id);
        return needed;
    }

    public static byte[] ListAssets(Dictionary<string, PlannedBundle> bundleOf, ContentFile[] named, JobOutput made)
    {
        var paths = new SortedDictionary<string, string>(StringComparer.Ordinal);
        var keys = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var file in named)
        {
            string guid = PlannedBundle.GuidOf(file.Path), path = "Assets/" + file.Path;
            if (!paths.TryAdd(guid, bundleOf.TryGetValue(file.Path, out var bundle) ? $"{bundle.Id}:{path}" : path))
                made.Fault(file, 0, "", $"has the same GUID \"{guid}\" as {paths[guid]}; rename one of them");
            if (file.Path.EndsWith(".zoconfig", StringComparison.Ordinal))
                keys.TryAdd(file.Name, guid);
        }
        return Write(new { LookupTable = paths, ConfigSingletons = new Dictionary<string, string>(), KeyedAssets = keys });
    }

    private static byte[] Write(object list) => Encoding.UTF8.GetBytes(JsonSerializer.Serialize(list, _readable).ReplaceLineEndings("\n") + "\n");

    /// <summary>Finds texts that may be an asset's path, without the part after `#`.</summary>
    [GeneratedRegex("""
        "([^"\\#]+/[^"\\#]+\.[a-z]+)(?:#[^"]*)?"
        """)]
    private static partial Regex Reference();
}
