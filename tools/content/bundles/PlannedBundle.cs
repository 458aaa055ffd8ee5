using System.Linq;

namespace Lumbrel.Content.Bundles;

/// <summary>
/// Which assets lie together. What the first picture needs is in `Start.uab`, which the host opens by itself; each scene
/// and each other top folder of `Assets/` has a bundle of its own.
/// </summary>
/// <param name="Id">`art`, `scenes-menu`; "Start" for the first.</param>
/// <param name="Scene">The scene's path, if it holds one: `Scenes/Menu.host`.</param>
/// <param name="Assets">Baked where there is something to bake, else as written; by path.</param>
internal sealed record PlannedBundle(string Id, string? Scene, IReadOnlyList<ContentFile> Assets)
{
    private const string First = "Start";

    /// <summary>What the host reads as it was written. All else goes through a step that bakes it.</summary>
    private static readonly string[] _readAsWritten = [".prefab", ".host", ".clip", ".settings"];

    public bool IsFirst => Id == First;

    /// <summary>The engine layer looks for bundles in a folder named after the platform that the game was made for first.</summary>
    public string PackagePath => IsFirst ? "Start.uab" : $"BuildArtifacts/AssetBundles/Android/{Id}.uab";

    public static bool IsReadAsWritten(ContentFile file) => _readAsWritten.Contains(Path.GetExtension(file.Path));

    public static List<PlannedBundle> PlanAll(Workshop workshop)
    {
        var assets = new SortedDictionary<string, ContentFile>(StringComparer.Ordinal);
        foreach (ContentFile file in workshop.Authored)
            if (IsReadAsWritten(file) && !file.Path.StartsWith("StreamingAssets/", StringComparison.Ordinal) && !file.Path.StartsWith("Resources/", StringComparison.Ordinal))
                assets[file.Path] = file;
        foreach (ContentFile file in workshop.Made)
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

    /// <summary>The name that configuration calls an asset by: its path, without what every path has, in small letters with `-`.</summary>
    public static string GuidOf(string path)
    {
        if (path.StartsWith("StreamingAssets/", StringComparison.Ordinal))
            path = path["StreamingAssets/".Length..];
        return Path.ChangeExtension(path, null).Replace('/', '-').ToLowerInvariant();
    }
}
