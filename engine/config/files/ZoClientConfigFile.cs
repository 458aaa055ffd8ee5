using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>
/// A shipped file that later copies can change: a build artefact, a download, a local test copy, variants of A/B tests. Each copy
/// is merged into the result of the earlier ones. The game only reads the file.
/// </summary>
public abstract class ZoClientConfigFile : ZoConfigFile
{
    public const string ClientConfigFolderName = "Config";

    private static readonly ZoOnePerHost<Dictionary<string, ZoJsonNode>> _jsonNodeCache = new(() => []);

    private readonly ZoHostFilePath _testPath;
    private ZoHostFilePath? _downloadedPathWithGuid;

    protected ZoClientConfigFile(string fileName, ZoValidityChecks checks, string relativeFolders) : base(fileName, checks, relativeFolders)
    {
        TestFolderName = relativeFolders + "Test";
        AppBundlePath = new ZoHostFilePath(ZoHostFolderTypes.StreamingAssets, relativeFolders, fileName, FileExtension);
        DownloadedPathWithFileName = CreateDownloadedFilePath(fileName);
        _testPath = new ZoHostFilePath(ZoHostFolderTypes.PersistentDataPath, TestFolderName, fileName, FileExtension);
    }

    protected ZoClientConfigFile(string fileName, string relativeFolders) : this(fileName, ZoValidityChecks.Default, relativeFolders)
    {
    }

    public override bool IsReadonly => true;
    public override ZoHostFilePath MainPath => AppBundlePath;
    public override ZoHostFilePath TestPath => _testPath;

    public string TestFolderName { get; set; }
    public ZoHostFilePath AppBundlePath { get; set; }

    /// <summary>The copy written by the build, unset for most files.</summary>
    public ZoHostFilePath BuildArtifactsPath { get; set; }

    public ZoHostFilePath DownloadedPathWithFileName { get; set; }

    /// <summary>Unset if the file has no GUID. It is looked up late, so that creating a file object needs no lookup table.</summary>
    public ZoHostFilePath DownloadedPathWithGuid
    {
        get => _downloadedPathWithGuid ??= ZoAssetDatabase.FileNameToGuid(Key) is { } guid && ZoConfigUtils.IsFileName(guid) ? CreateDownloadedFilePath(guid) : default;
        set => _downloadedPathWithGuid = value;
    }

    /// <summary>Whether the parsed package copy is kept. Useful for files that are loaded more than once.</summary>
    protected virtual bool CacheJsonNode => false;

    public bool HasGuidFilePath() => !DownloadedPathWithGuid.IsUnset();

    public static ZoHostFilePath CreateDownloadedFilePath(string fileName) =>
        new(ZoHostFolderTypes.PersistentDataPath, ClientConfigFolderName, fileName, FileExtension);

    public override void LoadCombined(ZoValidationMode mode, bool verbose)
    {
        LoadRaw(verbose);
        Validate(mode); // has no effect without force
    }

    public void LoadRaw(bool verbose)
    {
        LoadPackageCopy(verbose);
        if (!BuildArtifactsPath.IsUnset())
            TryLoadAdditive(BuildArtifactsPath, ZoValueSource.AppBundle, verbose);

        if (verbose && DownloadedPathWithGuid.IsUnset())
            ZoDebug.LogProd("Skipping additive load; no downloaded path with GUID for file=" + AppBundlePath);
        if (DownloadedPathWithGuid.IsUnset() || !TryLoadLocalCopy(DownloadedPathWithGuid, ZoValueSource.Downloaded, verbose))
            TryLoadLocalCopy(DownloadedPathWithFileName, ZoValueSource.Downloaded, verbose);

        TryLoadLocalCopy(TestPath, ZoValueSource.LocalTest, verbose);
        LoadVariants(verbose);
    }

    private void LoadPackageCopy(bool verbose)
    {
        var known = CacheJsonNode && !ZoApplication.IsEditor ? _jsonNodeCache.Instance : null;
        string path = AppBundlePath.GetPath();
        if (known is not null && known.TryGetValue(path, out var node))
        {
            Decode(node, ZoValueSource.AppBundle);
            return;
        }

        bool exists = TryLoadAdditive(AppBundlePath, ZoValueSource.AppBundle, verbose, out node);
        if (node is not null)
            known?[path] = node;
        else if (exists || ZoAssetDatabase.FileNameToGuid(AppBundlePath.FileName) is not null)
            ZoPackageDamage.Report(path, exists ? DecodeException : null);
    }

    private void LoadVariants(bool verbose)
    {
        if (this is IZoABTestManager || ZoAssetDatabase.FileNameToGuid(AppBundlePath.FileName) is not { } guid)
            return;
        foreach (string variant in ZoEnabledABTests.Instance.VariantForGuid(guid) ?? [])
            TryLoadLocalCopy(DownloadedPathWithFileName.CopyWithFileName(variant), ZoValueSource.Downloaded, verbose);
    }
}
