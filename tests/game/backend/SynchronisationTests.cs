/*
 * Covers the exchange of profiles with the server: building and caching a request, taking in an
 * answer, spacing requests out, and moving an old profile to a named player. A request is built
 * from the current player's data and written to a cache file, and HandleSyncResponse then marks it
 * as known to the server. Later requests hold what changed since that point. Answers with data
 * take another path: they are staged in a file, and TryPromotePlayerData applies or rejects them.
 */
using Lumbrel.Backend;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Tests.Backend;

public sealed class SynchronisationTests : BackendTest
{
    /// <summary>
    /// Read from the manager at each use, so that a test doesn't hold on to an object that a reload
    /// or promotion may have replaced.
    /// </summary>
    private static LuPlayerData Data => LuPlayerManager.Data;

    [Test]
    public void TheFirstRequestSendsAllAndTheNextWhatChanged()
    {
        // No answer has come yet, so there is nothing to compare with: the action is replace and
        // the full data goes out, although changesOnly is true.
        var first = Data.CreateCachedSyncRequest(changesOnly: true);
        Assert.That((first.action.Value, first.Encode(ZoValueSource.Any).ToText()), Is.EqualTo((ZoSyncAction.replace, ZoFileUtils.LoadTextFile(Data.SyncRequestCachePath))));
        Assert.That(first.escapedPlayerDataJson.Value, Does.Contain("Gold").And.Not.Contain("AllTimeBestScore"));
        Assert.That(Data.SyncPlayerDataId.Value, Is.EqualTo(first.syncPlayerDataId.Value));

        // The id and reset number given here return in the next request as prevPlayerDataId and
        // resetId, which tell the server what the merge builds on.
        Data.HandleSyncResponse("server-1", 4);
        Data.SetPlayerName("Ida");
        var second = Data.CreateCachedSyncRequest(changesOnly: true);
        Assert.That((second.action.Value, second.prevPlayerDataId.Value, second.resetId.Value), Is.EqualTo((ZoSyncAction.merge, "server-1", 4)));
        Assert.That(second.escapedPlayerDataJson.Value, Does.Contain("Ida").And.Not.Contain("Gold"));
        Assert.That(second.Encode(ZoValueSource.Any).ToText(), Does.Contain("\"action\":\"merge\""));
    }

    [Test]
    public void ARequestHoldsAllChangesThatTheServerMayNotKnow()
    {
        string Send() => Data.CreateCachedSyncRequest(changesOnly: true).escapedPlayerDataJson.ValueNotNull;
        // Sending and answering once sets the baseline; without it, the next request would be a
        // full one and prove nothing about changes.
        Send();
        Data.HandleSyncResponse("server-1", 4);
        Data.PuzzlesCompleted.Value = 7;
        LuPlayerManager.SaveCurrentPlayer();
        Data.Gold.Value -= 100;
        LuPlayerManager.SaveCurrentPlayer();
        // The two changes were saved separately and are now read back from disk, so the record of
        // what the server lacks has to survive both saving and loading. The 900 is 1000 - 100
        // coins.
        LuPlayerManager.CurrentPlayer.ReloadData();
        var changes = Does.Contain("\"PuzzlesCompleted\":7").And.Contain("\"Seed\":900");
        Assert.That(Send(), changes.And.Not.Contain("PlayerName"));

        Data.SetPlayerName("Ida");
        Assert.That(Send(), Does.Contain("Ida").And.Contain("\"PuzzlesCompleted\":7"), "the request before has no answer yet");

        Data.HandleSyncResponse("server-2", 4);
        Data.SetPlayerName("Zoe");
        string folder = Path.GetDirectoryName(Data.SyncRequestCachePath.GetPath())!;
        // A plain file in place of the cache folder makes the write fail with an IOException.
        Directory.Delete(folder, recursive: true);
        File.WriteAllText(folder, "");
        Assert.That(Send, Throws.InstanceOf<IOException>());
        File.Delete(folder);
        // A request that couldn't be written must not count as sent, or the new name would never
        // reach the server.
        Assert.That(Send(), Does.Contain("Zoe"), "the request before couldn't be written");
    }

    [TestCase("""{ "playerDataId": "s2", "resetId": 5, "escapedPlayerDataJson": "{ \"PuzzlesCompleted\": 9 }" }""", true, 9, "s2")]
    [TestCase("""{ "playerDataId": "s2", "resetId": 5 }""", false, 2, "s2")]
    [TestCase("""{ "error": "Another_Device_Updated_First", "playerDataId": "s2", "escapedPlayerDataJson": "{ \"PuzzlesCompleted\": 9 }" }""", true, 9, "s2")]
    [TestCase("""{ "error": "Account_Was_Reset", "playerDataId": "s2", "escapedPlayerDataJson": "{ \"PuzzlesCompleted\": 1 }" }""", true, 1, "s2")]
    [TestCase("""{ "error": "Account_Was_Reset", "playerDataId": "s2", "escapedPlayerDataJson": "<html>" }""", false, 2, null)]
    [TestCase("""{ "playerDataId": "s2", "escapedPlayerDataJson": "[[[" }""", false, 2, null)]
    [TestCase("""{ "playerDataId": "s2", "escapedPlayerDataJson": "{ \"PuzzlesCompleted\": \"many\", \"Gold\": [1], \"PurchasedOneTimeIAPs\": 5, \"SelectedLevelSet\": {} }" }""", true, 2, "s2")]
    [TestCase("""{ "error": "Internal_Error" }""", false, 2, null)]
    [TestCase("<html>Welcome</html>", false, 2, null)]
    public void AStagedAnswerIsAppliedOnlyWhenItIsGood(string answer, bool isPromoted, int puzzles, string? serverId)
    {
        Data.PuzzlesCompleted.Value = 2;
        Assert.That(LuPlayerManager.Instance.TryPromotePlayerData(skipUnsafePromotion: false), Is.False, "nothing lies ready");
        Stage(answer);
        Assert.That(LuPlayerManager.Instance.TryPromotePlayerData(skipUnsafePromotion: false), Is.EqualTo(isPromoted));
        Assert.That((Data.PuzzlesCompleted.Value, Data.PrevPlayerDataId.Value), Is.EqualTo((puzzles, serverId)));
        // A staged answer is used up even when it is rejected, so a bad one isn't tried again and
        // again.
        Assert.That(Data.HasStagedSyncResponse(), Is.False);
        Assert.That((Data.GetGold(), Data.SelectedLevelSet.Value), Is.EqualTo((1000, LuProgressSpot.LevelSet.Simple)), "what is of the wrong kind changes nothing");
    }

    [Test]
    public void AnUnsafeAnswerMayWait()
    {
        Stage("""{ "error": "Account_Was_Reset" }""");
        Assert.That(LuPlayerManager.Instance.TryPromotePlayerData(skipUnsafePromotion: true), Is.False);
        // Unlike a rejected answer, a postponed one stays staged for a later call that allows
        // unsafe promotion.
        Assert.That(Data.HasStagedSyncResponse());
    }

    [Test]
    public void RequestsKeepTheirDistance()
    {
        var now = LuPlayerManager.Calendar.GetUtcNow().UtcDateTime;
        Assert.That(LuPlayerManager.ThrottleSyncRequest(), Is.False);
        // A time in the future can arise when the device's clock is set back. Were it kept,
        // requests would be held up for a day; set to now, it costs one normal wait.
        Data.TimeOfLastSyncRequest.Value = now.AddDays(1);
        Assert.That((LuPlayerManager.ThrottleSyncRequest(), Data.TimeOfLastSyncRequest.Value), Is.EqualTo((true, now)), "a time to come becomes now");
        _host.Step(frames: 61, seconds: 1);
        Assert.That(LuPlayerManager.ThrottleSyncRequest(), Is.False);
    }

    [TestCase("ida", true)]
    [TestCase("../ida", false)]
    [TestCase("local", false)]
    public void AnOldProfileGoesToItsPlayerOnce(string player, bool isMoved)
    {
        Data.SetPlayerName("Ida");
        LuPlayerManager.SaveCurrentPlayer();
        Assert.That(LuPlayerManager.Instance.CheckFor060To070Upgrade(player), Is.EqualTo(isMoved));
        // The first call has moved the profile away, so a second finds nothing to move; a refused
        // name stays refused.
        Assert.That(LuPlayerManager.Instance.CheckFor060To070Upgrade(player), Is.False);
        Assert.That(ZoPlayerManager.Instance.DoesPlayerExist("ida"), Is.EqualTo(isMoved));
    }

    /// <summary>
    /// Puts an answer where a finished download would leave it. The folder may not exist yet, so it
    /// is made before the file is written.
    /// </summary>
    private static void Stage(string answer)
    {
        ZoFileUtils.EnsureFolderPathExistsForFile(Data.SyncResponseStagingPath);
        ZoFileUtils.WriteTextFile(Data.SyncResponseStagingPath, answer);
    }
}
