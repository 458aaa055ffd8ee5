/*
 * Describes a test as a client configuration file that is itself an item of a keyed set, with the
 * segment's id as its key. Its variants form another keyed set, and decoding them can write
 * further files.
 */
using System.Globalization;

namespace Zorlane.Engine.Config;

/// <summary>One A/B test: its segment of players and the changes that they see.</summary>
public sealed class ZoABTest : ZoClientConfigFile, IZoKeyedItem
{
    public const string TestsConfigBaseFolder = "Assets/Editor/Config/AB_Tests";

    public readonly ZoReadOnlyString SegmentId = new(ZoValidityChecks.NotEmpty);
    public readonly ZoOrderedSet<ZoABVariant> Variants = new(ZoValidityChecks.NotEmpty);

    public ZoABTest() : this("ABTest", TestsConfigBaseFolder)
    {
    }

    public ZoABTest(string fileName, string folder) : base(fileName, folder)
    {
    }

    public string? GetItemKey() => SegmentId.Value;

    public override string GetSummaryString() =>
        SegmentId + " : Variants=" + Variants.Count.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The segment is set as a default that applies at once, so the test has its key as soon as it
    /// is returned. Nothing is saved here.
    /// </summary>
    public static ZoABTest EditorOnly_CreateEditorTest(string fileName, string segmentId)
    {
        var test = new ZoABTest(fileName, TestsConfigBaseFolder);
        test.SegmentId.SetDefault(segmentId, applyNow: true);
        return test;
    }
}
