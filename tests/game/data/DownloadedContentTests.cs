/*
 * Checks which asset bundles count as needed, which of them are reported as missing, and that
 * notifications have unique Ids. The bundle criteria are tested on decoded meta data alone, and
 * then through the managers of a restarted game with two added bundles.
 */
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Lumbrel.Tests.Data;

public sealed class DownloadedContentTests
{
    /// <summary>
    /// A missing or null MaxBuild sets no limit, but 0 is a limit like any other and shuts out
    /// build 1. A bundle outside its builds can still be needed for its puzzle: 12 has reached 10,
    /// 9 has not.
    /// </summary>
    [TestCase("{}", 500, 0, true, false)]
    [TestCase("""{ "MaxBuild": 400 }""", 500, 0, false, false)]
    [TestCase("""{ "MaxBuild": 400 }""", 300, 0, true, false)]
    [TestCase("""{ "MaxBuild": null }""", 9999, 0, true, false)]
    [TestCase("""{ "MinBuild": 600, "Puzzle": 10 }""", 500, 12, false, true)]
    [TestCase("""{ "MinBuild": 600, "Puzzle": 10 }""", 500, 9, false, false)]
    [TestCase("""{ "MinBuild": 0, "MaxBuild": 0 }""", 1, 0, false, false)]
    public void BundleIsNeededForBuildOrPuzzle(string values, int build, int puzzle, bool forBuild, bool forPuzzle)
    {
        var data = new LuAssetBundleMetaData();
        data.Decode(ZoJsonNode.Parse(values)!, ZoValueSource.Downloaded);
        var criteria = new LuDownloadCriteria { BuildNumber = build, Puzzle = puzzle };
        Assert.That((data.IsDownloadRequiredForBuildNumber(criteria), data.IsDownloadRequiredForPuzzle(criteria)), Is.EqualTo((forBuild, forPuzzle)));
        Assert.That(data.DoesMeetCriteria(criteria), Is.EqualTo(forBuild || forPuzzle));
    }

    [Test]
    public void FindsWhatTheDeviceLacks()
    {
        // The restart comes first, so that the bundles are added to the new manager and the errors
        // belong to this test.
        var host = TestPackage.Restart();
        var bundles = ZoAssetBundleManager.Instance.Bundles;
        foreach (var (id, name) in new[] { ("far", "Far"), ("nameless", null) })
        {
            var data = new ZoDictionary();
            if (name is not null)
                data.Add("BundleName", new ZoReadOnlyString(name), ZoValueSource.AppBundle, definesParent: true);
            var info = new ZoAssetBundleInfo(id, "", null, data, null, false, true, ZoAssetBundleHints.None, 100, 0, null);
            bundles.Add(id, info, ZoValueSource.AppBundle, definesParent: true);
        }
        var missing = LuDlcManager.Instance.GetMissingBundlesForDownloadCriteria(new LuDownloadCriteria { BuildNumber = 1 });
        Assert.That(missing?.ToString(), Is.EqualTo("far.uab"));
        // Both bundles count towards the totals, 2 * 100 = 200, although the nameless one is
        // reported as an error and left out of the missing ones.
        Assert.That((LuDlcManager.Instance.ExternalBundleTotalCount, LuDlcManager.Instance.ExternalBundleTotalSize), Is.EqualTo((2, 200L)));
        Assert.That(host.Errors, Has.Some.Contains("Meta data invalid for bundle: nameless.uab"));
    }

    /// <summary>
    /// These numbers depend on the table having 16 entries. With 15 Ids the last entry gets 15 % 15
    /// = 0, the Id of the first, so a new notification means raising both.
    /// </summary>
    [TestCase(16, null)]
    [TestCase(15, "Each notification must have a unique Id.  Found duplicates of Id=0")]
    public void NotificationsHaveIdsOfTheirOwn(int differentIds, string? expected)
    {
        var table = new LuLocalNotifications();
        for (int i = 0; i < table.Count; i++)
            ((ZoLocalNotification)table.Values[i]).Id.SetValueInternal(i % differentIds, ZoValueSource.AppBundle);
        Assert.That(table.DoCustomValidation(), Is.EqualTo(expected));
    }
}
