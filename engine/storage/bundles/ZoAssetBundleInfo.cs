/*
 * Holds the manifest's data about one bundle and derives its file names, dependency ids and
 * loading rules. The long constructor fills the record and marks its values as coming from the app
 * bundle, while the empty one leaves the defaults. File names and dependency ids are computed on
 * first read and then kept, so Id, Hash and Dependencies must be complete before that.
 */
using System.Globalization;
using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>The manifest's data about one bundle.</summary>
public sealed class ZoAssetBundleInfo : ZoDictionary
{
    public const string EmptyHash = "";
    public const string FileExtension = ".uab";

    /// <summary>An underscore and 32 digits.</summary>
    private const int HashSuffixLength = 33;

    [NotEditableInInspector] public readonly ZoReadOnlyString Hash = new(EmptyHash, ZoValidityChecks.Optional);
    /// <summary>
    /// A double holds every uint exactly, up to 4294967295, which is beyond the range of an int, so
    /// the cast in Crc loses nothing.
    /// </summary>
    [NotEditableInInspector] private readonly ZoReadOnlyDouble _crc = new(0, ZoValidityChecks.Positive);
    [NotEditableInInspector] public readonly ZoReadonlyInt FileSize = new(-1);
    /// <summary>
    /// The constructor takes no compressed size and only marks the source, so this stays -1 in
    /// records built that way.
    /// </summary>
    [NotEditableInInspector] public readonly ZoReadonlyInt CompressedFileSize = new(-1);
    [NotEditableInInspector] public readonly ZoReadOnlyString Md5 = new(ZoValidityChecks.Optional);
    [NotEditableInInspector] public readonly ZoReadOnlyString Id = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyBool IncludedInApp = new(false);
    public readonly ZoReadOnlyBool AllowDynamicLoadingOfAssets = new(false);
    public readonly ZoEnum<ZoAssetBundleHints> Hints = new(ZoAssetBundleHints.None, ZoEnumType.Flags, ZoValidityChecks.Optional);
    [NotEditableInInspector] public readonly ZoReadOnlyString ScenePath = new(ZoValidityChecks.Optional);
    [NotEditableInInspector] public readonly ZoList<ZoReadOnlyString> Dependencies = new(ZoValidityChecks.Optional);
    [NotEditableInInspector] public readonly ZoDictionary MetaData = new(ZoValidityChecks.Optional);

    private string? _fileNameWithoutExtension;
    private string? _fileName;
    private List<string>? _bundleDependencies;

    public ZoAssetBundleInfo()
    {
    }

    public ZoAssetBundleInfo(
        string assetBundleId,
        string hash,
        string? scenePath,
        ZoDictionary? metaData,
        IEnumerable<string>? dependencies,
        bool includedInApp,
        bool allowDynamicContentLoading,
        ZoAssetBundleHints hints,
        int fileSize,
        uint crc,
        string? md5)
    {
        ZoAssert.AssertIsNotNull(assetBundleId);
        ZoAssert.AssertIsNotNull(hash);
        const ZoValueSource Shipped = ZoValueSource.AppBundle;
        // The id may arrive as the name of a built file, so the hash is cut off here.
        // FileNameWithoutExtension adds it again, and without the cut it would appear twice.
        Id.SetValueInternal(BareBundleId(assetBundleId, hash), Shipped);
        Hash.SetValueInternal(hash, Shipped);
        ScenePath.SetValueInternal(scenePath, Shipped);
        IncludedInApp.SetValueInternal(includedInApp, Shipped);
        AllowDynamicLoadingOfAssets.SetValueInternal(allowDynamicContentLoading, Shipped);
        Hints.SetValueInternal(hints, Shipped);
        FileSize.SetValueInternal(fileSize, Shipped);
        CompressedFileSize.SetSource(Shipped);
        _crc.SetValueInternal(crc, Shipped);
        Md5.SetValueInternal(md5, Shipped);
        if (metaData is not null)
            MetaData.Decode(metaData.Encode(ZoValueSource.Any), Shipped);
        MetaData.SetSource(Shipped);
        foreach (string dependency in dependencies ?? [])
            Dependencies.AddChild(new ZoReadOnlyString(dependency, ZoValidityChecks.NotEmpty), Shipped);
        Dependencies.SetSource(Shipped);
        SetSource(Shipped);
    }

    /// <summary>The checksum written by the build. Loading doesn't compare it.</summary>
    public uint Crc => (uint)_crc.Value;

    /// <summary>Whether this is a platform's list of bundles rather than a bundle.</summary>
    public bool IsManifestBundle => ZoAssetBundleUtils.IsSupportedManifestBundleId(Id.Value);

    /// <summary>
    /// A platform's list of bundles keeps its plain name even if it has a hash. For other bundles,
    /// id "music" and hash "ab12" give the name "music_ab12".
    /// </summary>
    public bool IsAppendHashToFilename => !IsManifestBundle && Hash.Value is not (null or EmptyHash);

    public string FileNameWithoutExtension => _fileNameWithoutExtension ??= IsAppendHashToFilename ? Id.Value + "_" + Hash.Value : Id.Value ?? "";

    public string FileName => _fileName ??= FileNameWithoutExtension + FileExtension;

    public bool IsStreamingSceneBundle => !string.IsNullOrEmpty(ScenePath.Value);

    /// <summary>
    /// Each caller gets the same list, so a removal, as in ZoPackageDamage, lasts for later checks
    /// but leaves Dependencies unchanged. Null values are dropped.
    /// </summary>
    public List<string> BundleDependencies => _bundleDependencies ??= [.. Dependencies.Select(dependency => dependency.Value).OfType<string>()];

    /// <summary>
    /// One of the given flags is enough. Hints of 4 therefore preload the assets and also suppress
    /// unloading, while hints of 1 only suppress unloading.
    /// </summary>
    public bool PreloadsAllAssets => Has(ZoAssetBundleHints.PreloadAllAssets | ZoAssetBundleHints.RetainPreloadedAssets);

    public bool RetainsPreloadedAssets => Has(ZoAssetBundleHints.RetainPreloadedAssets);

    public bool SuppressUnload => Has(ZoAssetBundleHints.KeepMounted | ZoAssetBundleHints.RetainPreloadedAssets);

    public bool WarmsShaderVariantCollections => Has(ZoAssetBundleHints.WarmUpShaderVariantCollections);

    /// <summary>The id without the hash in the name of a built file.</summary>
    public static string BareBundleId(string assetBundleId, string hash)
    {
        // The character before the hash is a separator and goes too: in "music_ab12" the hash
        // "ab12" is at 6, so the first 5 characters remain. At 0 there is no room for a separator
        // and at -1 there is no hash, so the id stays whole.
        int at = hash == EmptyHash ? -1 : assetBundleId.IndexOf(hash, StringComparison.Ordinal);
        return at > 0 ? assetBundleId[..(at - 1)] : assetBundleId;
    }

    public static string PathToBundleId(string assetBundlePath)
    {
        // Only the length decides, as the hash isn't known here: "Sounds_" and 32 digits make 39
        // characters, of which 6 remain. A name of 33 characters or fewer stays whole.
        string name = Path.GetFileNameWithoutExtension(assetBundlePath);
        return name.Length > HashSuffixLength ? name[..^HashSuffixLength] : name;
    }

    /// <summary>Whether the bundle contains this scene. Always false for bundles without a scene.</summary>
    public bool MatchesScenePath(string? scenePath) =>
        ScenePath.Value == scenePath || (string.IsNullOrEmpty(scenePath) && string.IsNullOrEmpty(ScenePath.Value));

    public override string ToString()
    {
        string text = string.Create(CultureInfo.InvariantCulture, $"{Id.Value} ({Hash.Value}) [{(IncludedInApp.Value ? "in-app" : "external")}] Size: {FileSize.Value} ");
        return Dependencies.Count == 0 ? text : text + "Dep: " + Dependencies.Count.ToString(CultureInfo.InvariantCulture);
    }

    private bool Has(ZoAssetBundleHints any) => (Hints.Value & any) != 0;
}
