using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>Marks the file that manages A/B tests. Variants aren't merged into it.</summary>
public interface IZoABTestManager;

/// <summary>
/// The enabled A/B tests. Loading it writes the files of their variants and records which configuration file each of them
/// changes.
/// </summary>
public sealed class ZoEnabledABTests : ZoSingletonClientConfigFile<ZoEnabledABTests>, IZoABTestManager
{
    public const string SaveFileName = "EnabledABTests";

    public readonly ZoOrderedSet<ZoClientConfigFileAsset<ZoABTest>> Tests = new(ZoValidityChecks.Optional);

    private readonly Dictionary<string, List<string>> _variantMap = new(StringComparer.Ordinal);
    private readonly List<string> _segmentIds = [];

    public ZoEnabledABTests() : base(SaveFileName, ZoValidityChecks.Optional, "BuildArtifacts")
    {
    }

    public string SegmentIdsAsCsv => string.Join(',', _segmentIds);
    public int SegmentCount => _segmentIds.Count;

    public static void Reload()
    {
        Unload();
        Touch();
    }

    /// <summary>The GUIDs of the variants of a configuration file, in the order of merging, or null.</summary>
    public List<string>? VariantForGuid(string guid) => _variantMap.GetValueOrDefault(guid);

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        _segmentIds.Clear();
        base.DecodeInternal(node, source);
        foreach (var reference in Tests)
            AddTest(reference);
    }

    private void AddTest(ZoClientConfigFileAsset<ZoABTest> reference)
    {
        if (!ZoConfigUtils.IsFileName(reference.Guid))
            return;

        ZoAssetDatabaseLookupTable.Instance.AddDynamicallyCreatedFile(reference.Guid!, reference.Guid!, FileExtension);
        if (reference.Value is not { SegmentId.Value: { } segment } test)
            return;

        if (_segmentIds.Contains(segment))
        {
            ZoDebug.LogError("A/B segment is repeated: " + segment);
            return;
        }
        _segmentIds.Add(segment);
        foreach (var variant in test.Variants)
            AddVariant(variant);
        reference.UnloadAsset();
    }

    private void AddVariant(ZoABVariant variant)
    {
        if (variant.MapsToGuid.Value is not { } file || variant.VariantGuid.Value is not { } guid || !ZoConfigUtils.IsFileName(guid))
            return;
        if (!_variantMap.TryGetValue(file, out var variants))
            _variantMap[file] = variants = [];
        if (!variants.Contains(guid))
            variants.Add(guid);
    }
}
