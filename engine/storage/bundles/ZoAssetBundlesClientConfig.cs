/*
 * Loads the manifest and finds its records by id, by the name used in dependency lists, or by
 * scene. Ids use the dictionary's keys, while the other two searches scan the records and take the
 * first match. The Has methods answer quietly, whereas the Get methods assert that a record was
 * found, so ask Has first where absence is normal.
 */
using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>The manifest, which lists every bundle that the game may use. The content build writes it into the package.</summary>
public sealed class ZoAssetBundlesClientConfig : ZoSingletonClientConfigFile<ZoAssetBundlesClientConfig>
{
    public const string SaveFileName = "AssetBundleManifest";

    public readonly ZoReadonlyInt Build = new(0);
    public readonly ZoReadOnlyString Platform = new("");
    [HideContainer] public readonly ZoAssetBundleDict AllBundles = new();

    public ZoAssetBundlesClientConfig() : base(SaveFileName, ZoValidityChecks.Optional, "BuildArtifacts")
    {
    }

    public static ZoAssetBundlesClientConfig LoadFromFile(ZoValidationMode validationMode, bool verbose)
    {
        var manifest = new ZoAssetBundlesClientConfig();
        manifest.LoadCombined(validationMode, verbose);
        return manifest;
    }

    public bool HasBundleWithTag(string id) => AllBundles.ContainsKey(id);

    public ZoAssetBundleInfo? GetBundleWithTag(string id) => Expect(AllBundles.GetValue(id, null), "Could not find asset bundle info for id: {0}", id);

    /// <summary>Whether a bundle has this file name, which is the name used in lists of dependencies.</summary>
    public bool HasBundleWithFileName(string fileName) => FindByName(fileName) is not null;

    /// <inheritdoc cref="HasBundleWithFileName(string)"/>
    public ZoAssetBundleInfo? GetBundleWithFileName(string fileName) =>
        Expect(FindByName(fileName), "Could not find AssetBundleInfo for file name: {0}", fileName);

    public bool HasBundleWithScene(string? sceneName) => FindByScene(sceneName) is not null;

    public ZoAssetBundleInfo? GetBundleWithScene(string? sceneName) =>
        Expect(FindByScene(sceneName), "Could not find streaming scene asset bundle for scene: {0}", sceneName);

    /// <summary>
    /// The name is compared with the id, not with FileName: "music" finds the record with hash
    /// "ab12", but "music_ab12" doesn't.
    /// </summary>
    private ZoAssetBundleInfo? FindByName(string fileName) => AllBundles.Values.FirstOrDefault(info => info.Id.Value == fileName);

    /// <summary>
    /// Null and an empty name count as equal, so either one finds the first record without a scene.
    /// </summary>
    private ZoAssetBundleInfo? FindByScene(string? sceneName) => AllBundles.Values.FirstOrDefault(info => info.MatchesScenePath(sceneName));

    private static ZoAssetBundleInfo? Expect(ZoAssetBundleInfo? found, string message, string? name)
    {
        // Where the assertion doesn't stop the call, null goes on to the caller, which has to
        // handle it, as FindDependency in the manager does by throwing.
        ZoAssert.AssertIsNotNull(found, message, name);
        return found;
    }

    /// <summary>The records by id.</summary>
    public sealed class ZoAssetBundleDict() : ZoDictionary<ZoAssetBundleInfo>(ZoValidityChecks.NotNullChild);
}
