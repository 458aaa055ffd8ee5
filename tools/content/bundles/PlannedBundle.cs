using System.Linq;

namespace Lumbrel.Content.Bundles;

/// <summary>
/// The assets of one bundle. Everything for the first picture is in `Start.uab`, which the host opens by itself. Each scene and
/// each other top folder of `Assets/` has its own bundle.
/// </summary>
/// <param name="Id">`art`, `scenes-menu`; "Start" for the first.</param>
/// <param name="Scene">The path of its scene, if any: `Scenes/Menu.host`.</param>
/// <param name="Assets">Sorted by path. Converted files are used where they exist, otherwise the authored ones.</param>
internal sealed record PlannedBundle(string Id, string? Scene, IReadOnlyList<ContentFile> Assets)
{
    private const string First = "Start";

    /// <summary>File types that the host reads in their authored form. All others are converted by a step.</summary>
    private static readonly string[] _readAsWritten = [".prefab", ".host", ".clip", ".settings"];

    public bool IsFirst => Id == First;

    /// <summary>The engine layer searches for bundles in a folder named after the game's first platform.</summary>
    public string PackagePath => IsFirst ? "Start.uab" : $"BuildArtifacts/AssetBundles/Android/{Id}.uab";

    public static bool IsReadAsWritten(ContentFile file) => _readAsWritten.Contains(Path.GetExtension(file.Path));

    public static List<PlannedBundle> PlanAll(Workshop workshop)
    {
        var assets = new SortedDictionary<string, ContentFile>(StringComparer.Ordinal);
        foreach (var file in workshop.Authored)
            if (IsReadAsWritten(file) && !file.Path.StartsWith("StreamingAssets/", StringComparison.Ordinal) && !file.Path.StartsWith("Resources/", StringComparison.Ordinal))
                assets[file.Path] = file;
        foreach (var file in workshop.Made)
            if (!workshop.Ships(file) && !file.Path.EndsWith(Pictures.PictureStep.Extension, StringComparison.Ordinal))
                assets[file.Path] = file;

        return [.. assets.Values.GroupBy(IdOf).OrderBy(bundle => bundle.Key, StringComparer.Ordinal)
            .Select(bundle => new PlannedBundle(bundle.Key, SceneIn(bundle), [.. bundle]))];
    }

    private static string IdOf(ContentFile file)
    {
        string folder = file.Path[..Math.Max(0, file.Path.IndexOf('/'))];
        if (folder is "Start" or "Fonts")
            return First;
        return file.Path.EndsWith(".host", StringComparison.Ordinal) ? GuidOf(file.Path) : folder.ToLowerInvariant();
    }

    private static string? SceneIn(IGrouping<string, ContentFile> bundle) =>
        bundle.Key == First ? null : bundle.FirstOrDefault(file => file.Path.EndsWith(".host", StringComparison.Ordinal))?.Path;

    /// <summary>The GUID of an asset in configuration: its path without the common beginning, in lower case and with `-`.</summary>
    public static string GuidOf(string path)
    {
        if (path.StartsWith("StreamingAssets/", StringComparison.Ordinal))
            path = path["StreamingAssets/".Length..];
        return Path.ChangeExtension(path, null).Replace('/', '-').ToLowerInvariant();
    }
}
