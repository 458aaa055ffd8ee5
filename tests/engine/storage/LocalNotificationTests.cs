using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Tests;

/// <summary>The tests start at noon on the first of June.</summary>
public sealed class LocalNotificationTests : HostTest
{
    private Peer _peer = null!;

    [SetUp]
    public void MakePeer() => _peer = new Peer();

    [TestCase("""{ "TriggerTime": "1.00:00:00" }""", "02 12:00")]
    [TestCase("""{ "TriggerTime": "1.10:30:00", "EarliestTimeOfDay": "09:00", "LatestTimeOfDay": "21:00" }""", "02 21:00")]
    [TestCase("""{ "TriggerTime": "19:00:00", "EarliestTimeOfDay": "09:00" }""", "02 09:00")]
    public void KeepsToTheWindowOfTheDay(string values, string expected) =>
        Assert.That(Read(values).GetIdealTriggerTimeUtc().ToString("dd HH:mm"), Is.EqualTo(expected));

    /// <summary>The first notification is planned for 15:00. The second needs a distance of two hours.</summary>
    [TestCase(14, 17, "To soon before pending, id=1")]
    [TestCase(15, 17, "Same time as pending, id=1")]
    [TestCase(16, 17, "To soon after pending, id=1")]
    [TestCase(13, 13, "")]
    public void KeepsItsDistance(int wanted, int expected, string reason)
    {
        var manager = Start("""{ "Id": 1 }""", """{ "Id": 2, "MinTimeBetweenMessages": "02:00:00" }""");
        manager.TryScheduleNotification(manager.SaveData[0].Notification, At(15));
        manager.TryScheduleNotification(manager.SaveData[1].Notification, At(wanted));
        Assert.That(_peer.Scheduled, Is.EqualTo(new[] { (1, At(15)), (2, At(expected)) }));
        Assert.That(_log.Has("adjustmentReason=" + reason), Is.EqualTo(reason.Length > 0));
    }

    [Test]
    public void RemembersWhatWasShown()
    {
        var manager = Start("""{ "Id": 7, "TriggerTime": "00:01:00", "MaxViews": 2 }""");
        var data = manager.SaveData[0];
        for (int view = 1; view <= 2; view++)
        {
            manager.TryScheduleNotification(data.Notification);
            manager.TryScheduleNotification(data.Notification); // already planned
            _host.Step(seconds: 61);
            manager.TryScheduleNotification(data.Notification); // finds that it was already shown
            Assert.That((data.ViewCount, data.IsScheduled(), data.HasBeenShown()), Is.EqualTo((view, false, true)));
        }
        manager.TryScheduleNotification(data.Notification);
        Assert.That(_peer.Scheduled, Has.Count.EqualTo(2));
        Assert.That(_log.Has("Not scheduling. Max views has been reached"));

        var stored = ZoLocalNotificationSaveData.Load(data.Notification);
        Assert.That((stored.ViewCount, stored.PrevTriggerTimeUtc, stored.IsScheduled()), Is.EqualTo((2, data.PrevTriggerTimeUtc, false)));
        _host.Host.Preferences.Set("zln_TriggerTime_7", "soon");
        Assert.That(ZoLocalNotificationSaveData.Load(data.Notification).ViewCount, Is.Zero, "unreadable");
        _host.Host.Preferences.Set("zln_TriggerTime_7", "0001-01-01T08:00:00.0000000Z");
        Assert.That(ZoLocalNotificationSaveData.Load(data.Notification).IsScheduled(), Is.False, "none, written in another time zone");
    }

    [Test]
    public void CancelledOnesAreFreeAgain()
    {
        var manager = Start("""{ "Id": 1, "TriggerTime": "01:00:00" }""");
        var notification = manager.SaveData[0].Notification;
        manager.TryScheduleNotification(notification);
        manager.CancelNotification(notification);
        Assert.That((manager.SaveData[0].IsScheduled(), _peer.Cancelled), Is.EqualTo((false, 1)));
        Assert.That(() => manager.CancelNotification(Read("""{ "Id": 9 }""")), Throws.Exception.With.Message.StartsWith("Could not find save data for notification=Id=9"));
        Assert.That(ZoLocalNotificationSaveData.GetPlayerPrefKey("ViewCount", 7, "P"), Is.EqualTo("zln_ViewCount_P_7"));
    }

    [Test]
    public void AWindowMustNotEndBeforeItBegins()
    {
        Assert.That(Read("""{ "EarliestTimeOfDay": "10:00", "LatestTimeOfDay": "09:00" }""").DoCustomValidation(), Is.EqualTo("EarliestTimeOfDay > LatestTimeOfDay"));
        Assert.That(Read("""{ "MaxViews": 0 }""").GetSummaryString(), Is.EqualTo("Disabled"));
    }

    private static DateTime At(int hour) => new(2026, 6, 1, hour, 0, 0, DateTimeKind.Utc);

    private ZoLocalNotificationManager Start(params string[] notifications)
    {
        var table = new ZoDictionary();
        foreach (string values in notifications)
            table.Add("n" + table.Count, Read(values), ZoValueSource.AppBundle, definesParent: true);
        ZoLocalNotificationManager.Instance.Initialize(table, _peer);
        return ZoLocalNotificationManager.Instance;
    }

    private static ZoLocalNotification Read(string values)
    {
        var notification = new ZoLocalNotification();
        notification.Decode(ZoJsonNode.Parse(values)!, ZoValueSource.AppBundle);
        return notification;
    }

    private sealed class Peer : IZoLocalNotificationPeer
    {
        public List<(int Id, DateTime Time)> Scheduled { get; } = [];
        public int Cancelled { get; private set; }

        public void ScheduleNotification(ZoLocalNotification notification, DateTime triggerTimeUtc, string? playerNameKey, string? playerName) =>
            Scheduled.Add((notification.Id.Value, triggerTimeUtc));

        public void CancelNotification(ZoLocalNotification notification) => Cancelled++;
    }
}
