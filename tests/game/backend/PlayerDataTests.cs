/*
 * Exercises the rules by which a player's profile counts goods, keeps best scores, survives a
 * failed save and merges values from another copy. SetUp gives each test a fresh LuPlayerData, and
 * the tests about saving read the file back through a second instance, so that what they find must
 * have come from disk. The expected totals rest on what a new profile holds: 1000 coins, 3 hammers
 * and 3 shifters.
 */
using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Host.Tests;

namespace Lumbrel.Tests.Backend;

public sealed class PlayerDataTests : BackendTest
{
    private LuPlayerData _data = null!;

    [SetUp]
    public void MakeProfile() => _data = new LuPlayerData("somebody");

    [Test]
    public void CountersNeverFallBelowNothing()
    {
        // Five uses against the 3 hammers at the start: the total stops at 0, while the counter of
        // used hammers goes on to 5.
        for (int i = 0; i < 5; i++)
            _data.DecrementPowerups(ConsumableType.Hammer, "", "", null, 0);
        _data.AddPowerups(ConsumableType.Shifter, 2, "", "", isFree: false, null, 0);
        // Gold added this way raises the purchase count to 2 but leaves the balance at 1000;
        // AddGold is what changes the balance.
        _data.AddPowerups(ConsumableType.Gold, 9, "", "", isFree: false, null, 0);

        Assert.That(_data.GetPowerupTotal(ConsumableType.Hammer), Is.Zero);
        Assert.That(_data.GetPowerupsUsed().GetString("hammers"), Is.EqualTo("5"));
        Assert.That(_data.GetPowerupTotal(ConsumableType.Shifter), Is.EqualTo(5));
        Assert.That((_data.GetGold(), _data.GetPowerupPurchaseCount()), Is.EqualTo((1000, 2)));
    }

    [Test]
    public void BoughtCoinsCountWithTheirPriceInCents()
    {
        var purchase = new ZoJsonDictionary();
        // The price is text in cents, so "199" adds 1.99 to the amount spent. The check allows a
        // tolerance because a float can't hold 1.99 exactly.
        purchase.SetString("price", "199");
        _data.AddGold(250, "store", 1, null, purchase);
        Assert.That((_data.GetGold(), _data.GetIapPurchaseCount()), Is.EqualTo((1250, 1)));
        Assert.That(_data.GetIapPurchaseAmount(), Is.EqualTo(1.99f).Within(0.001f));
    }

    [Test]
    public void ADaysFirstScoreIsItsBest()
    {
        // The tuple runs from left to right: 500 also becomes the day's best, so 400 fails against
        // both records.
        Assert.That((_data.UpdateAllTimeBestScore(500), _data.UpdateAllTimeBestScore(400), _data.UpdateDailyBestScore(400)), Is.EqualTo((true, false, false)));

        // With the stamp a day back, the stored 500 no longer counts for today. So 400 is
        // accepted, 450 beats it, and an equal 450 is no new record.
        _data.TimeOfDailyBestScore.Value = _host.Host.Clock.Calendar.GetUtcNow().UtcDateTime.AddDays(-1);
        Assert.That((_data.UpdateDailyBestScore(400), _data.UpdateDailyBestScore(450), _data.UpdateDailyBestScore(450)), Is.EqualTo((true, true, false)));
    }

    [TestCase(5000, 0, 5000, 5000, TestName = "A record made while the saved profile was locked stays")]
    [TestCase(300, 0, 1000, 400, TestName = "The saved records stay if they are higher")]
    [TestCase(300, 1, 1000, 300, TestName = "The best score of an earlier day is replaced")]
    public void RecordsOutlastALockedProfile(int score, int daysAgo, int best, int bestToday)
    {
        // Sets the day's best to 400 and stamps its time, which the shift by daysAgo below needs.
        // The next line then raises the all-time record alone to 1000.
        _data.UpdateAllTimeBestScore(400);
        _data.AllTimeBestScore.Value = 1000;
        _data.TimeOfDailyBestScore.Value = _data.TimeOfDailyBestScore.Value.AddDays(-daysAgo);
        _data.Save(_data.MainPath);

        _data = new LuPlayerData("somebody");
        using (var busy = new BusyFile(_data.MainPath.GetPath(), pauses: int.MaxValue))
        {
            _data.LoadCombined(ZoValidationMode.Fix, verbose: false);
            _data.UpdateAllTimeBestScore(score);
            Assert.That(_data.SaveIfDirty, Throws.InstanceOf<IOException>());
        }
        // Once the file is free, the save has to merge the score with the records on disk. A 300
        // loses to today's 400 but replaces a 400 from yesterday, and the all-time 1000 stays in
        // both cases.
        _data.SaveIfDirty();
        _data = new LuPlayerData("somebody");
        _data.LoadCombined(ZoValidationMode.Fix, verbose: false);
        Assert.That((_data.AllTimeBestScore.Value, _data.DailyBestScore.Value), Is.EqualTo((best, bestToday)));
    }

    [Test]
    public void ResetsAreSaved()
    {
        _data.Hammers.Value = 0;
        _data.Save(_data.MainPath);
        _data.SetDidPersistData(ZoValueSource.AppBundle);
        // Refilling the hammers from 0 to 3 has to count as a change of its own, or SaveIfDirty
        // would return false and the file would keep 0.
        _data.RefreshTricks();
        Assert.That(_data.SaveIfDirty(), Is.True);
        var again = new LuPlayerData("somebody");
        again.LoadCombined(ZoValidationMode.Silent, verbose: false);
        Assert.That(again.GetPowerupTotal(ConsumableType.Hammer), Is.EqualTo(3));
    }

    [Test]
    public void AFlagStaysSetWhenCopiesMerge()
    {
        _data.TutorialFlags.SetCompleted("SeenSpin");
        // Flags merge like a logical "or": a false from another copy can't clear SeenSpin, and a
        // true sets SeenBurst for good, whichever source comes later.
        _data.TutorialFlags.Decode(ZoValue.DecodeJson("""{ "SeenSpin": false, "SeenBurst": true }""", "", out _), ZoValueSource.Downloaded);
        _data.TutorialFlags.Decode(ZoValue.DecodeJson("""{ "SeenBurst": false }""", "", out _), ZoValueSource.LocalTest);
        Assert.That((_data.TutorialFlags.IsCompleted("SeenSpin"), _data.TutorialFlags.IsCompleted("SeenBurst")), Is.EqualTo((true, true)));
        Assert.That(_data.TutorialFlags.IsCompleted("SeenNothing"), Is.False);
    }

    [TestCase("2024-05-01", "2024-06-01", "2024-05-01", TestName = "The earlier install date wins")]
    [TestCase("2024-06-01", "2024-05-01", "2024-05-01", TestName = "Also when it comes later")]
    [TestCase("2024-06-01", "0001-01-01", "2024-06-01", TestName = "An unknown date changes nothing")]
    [TestCase("0001-01-01", "2024-06-01", "2024-06-01", TestName = "Any date is better than none")]
    public void InstallDatesMerge(string stored, string merged, string expected)
    {
        var date = new LuInstallDate { Value = Day(stored) };
        date.Decode(new ZoJsonString(ZoDateTime.ToIso8601Utc(Day(merged))), ZoValueSource.Downloaded);
        Assert.That(date.Value, Is.EqualTo(Day(expected)));
    }

    /// <summary>
    /// Parse leaves the kind unspecified for a text without a zone. SpecifyKind marks it as UTC
    /// without moving the time, so the result doesn't depend on the machine's zone.
    /// </summary>
    private static DateTime Day(string text) => DateTime.SpecifyKind(DateTime.Parse(text, System.Globalization.CultureInfo.InvariantCulture), DateTimeKind.Utc);
}
