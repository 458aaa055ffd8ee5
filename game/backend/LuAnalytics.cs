/*
 * Turns game events into records along two paths. The level, tutorial, screen and share methods
 * build key and value pairs and pass them through Send to the host's analytics service. Custom,
 * spin limit and currency events build a ZoJsonDictionary, which HandOff completes with the level
 * data and gives to CheckHeartbeatAndLogEvent, where it ends. Apart from that, a loop started in
 * DoAwake samples the frame rate for the Fps getters, and PuzzleLoadStart and PuzzleLoadStop,
 * called in that order, time the loading of a puzzle.
 */
using System.Globalization;
using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Backend;

/// <summary>Reports the players' actions to the analytics service.</summary>
public sealed partial class LuAnalytics : ZoSingletonEngineBehaviour<LuAnalytics>
{
    /// <summary>
    /// Upper limit for the samples in _fpsData. Each covers at least one second of frame time, so a
    /// full queue spans five minutes or slightly more.
    /// </summary>
    private const int SecondsToAverage = 300;

    private readonly Queue<float> _fpsData = new();
    private int _frames;
    private float _deltaTime;
    private DateTime _puzzleLoadStartTime;
    private TimeSpan _puzzleLoadTime;

    /// <summary>
    /// Max, Min and Average throw on an empty queue of floats, so the getters return 0 until the
    /// first sample is stored.
    /// </summary>
    public float GetMaxFps() => _fpsData.Count == 0 ? 0f : _fpsData.Max();
    public float GetMinFps() => _fpsData.Count == 0 ? 0f : _fpsData.Min();
    public float GetAverageFps() => _fpsData.Count == 0 ? 0f : _fpsData.Average();

    public void PuzzleLoadStart() => _puzzleLoadStartTime = LuPlayerManager.Calendar.GetUtcNow().UtcDateTime;
    /// <summary>
    /// Needs a PuzzleLoadStart before it. Without one the start is still DateTime.MinValue, and the
    /// result spans some two thousand years.
    /// </summary>
    public void PuzzleLoadStop() => _puzzleLoadTime = LuPlayerManager.Calendar.GetUtcNow().UtcDateTime - _puzzleLoadStartTime;
    /// <summary>
    /// Two decimals with a point, and commas between thousands, whatever the device's language:
    /// 1234.5 seconds give 1,234.50. Before the first measurement the result is 0.00.
    /// </summary>
    public string GetPuzzleLoadTime() => _puzzleLoadTime.TotalSeconds.ToString("N2", CultureInfo.InvariantCulture);

    public void LogLevelStart(string levelName, int levelNumber, int complexity, int totalPlays, int player1ID, int player2ID, int randomSeed)
        => Send("levelStart", levelName, [
            new("levelIndex", LevelIndex(complexity, levelNumber)),
            new("totalPlays", totalPlays),
            new("player1", player1ID),
            new("player2", player2ID),
            new("randomSeed", randomSeed),
        ]);

    /// <summary>
    /// The three level end events differ only in their kind, and SendLevelEnd builds the same
    /// entries for them. The counts are ints passed by position, so the compiler wouldn't notice if
    /// two of them were swapped.
    /// </summary>
    public void LogLevelComplete(
        string levelName, int levelNumber, int complexity, int score, int subScore_timeLeft, int subScore_spinsLeft,
        int spinsBought, int reelClears, int player1ID, int player2ID, int randomSeed)
        => SendLevelEnd("levelComplete", levelName, LevelIndex(complexity, levelNumber), score, subScore_timeLeft, subScore_spinsLeft,
            spinsBought, reelClears, player1ID, player2ID, randomSeed);

    public void LogLevelFail(
        string levelName, int levelNumber, int complexity, int score, int subScore_timeLeft, int subScore_spinsLeft,
        int spinsBought, int reelClears, int player1ID, int player2ID, int randomSeed)
        => SendLevelEnd("levelFail", levelName, LevelIndex(complexity, levelNumber), score, subScore_timeLeft, subScore_spinsLeft,
            spinsBought, reelClears, player1ID, player2ID, randomSeed);

    public void LogLevelQuit(
        string levelName, int levelNumber, int complexity, int score, int subScore_timeLeft, int subScore_spinsLeft,
        int spinsBought, int reelClears, int player1ID, int player2ID, int randomSeed)
        => SendLevelEnd("levelQuit", levelName, LevelIndex(complexity, levelNumber), score, subScore_timeLeft, subScore_spinsLeft,
            spinsBought, reelClears, player1ID, player2ID, randomSeed);

    public void LogLevelLike(string levelName, int levelNumber, int complexity, int score)
        => Send("custom", "level_like", [
            new("levelName", levelName),
            new("levelIndex", LevelIndex(complexity, levelNumber)),
            new("score", score),
        ]);

    public void LogFirstInteraction(string actionId) => Send("firstInteraction", actionId, []);
    public void LogTutorialStart() => Send("tutorialStart", null, []);
    public void LogTutorialStep(int stepId) => Send("tutorialStep", null, [new("step", stepId)]);
    public void LogTutorialComplete() => Send("tutorialComplete", null, []);
    public void LogTutorialSkip() => Send("tutorialSkip", null, []);
    public void LogScreenVisited(string screenName) => Send("screenVisit", screenName, []);
    public void LogSocialShare(string shareType, string socialNetwork)
        => Send("socialShare", null, [new("shareType", shareType), new("socialNetwork", socialNetwork)]);

    public void LogCustomEvent(string eventName, ZoJsonDictionary? levelData)
        => HandOff(eventName, levelData, AttachGenericPayloads(GenericTags));

    public void LogBadSpinLimitReached(ZoJsonDictionary levelData)
        => HandOff("bad_spin_limit", levelData, AttachGenericPayloads(GenericTags));

    public void LogCurrencyAdded(
        string currencyType, int amount, string location, int transactionId, ZoJsonDictionary? levelData, ZoJsonDictionary? purchaseData)
    {
        var payload = AttachGenericPayloads(GenericTags);
        payload.SetDictionary("currency", MakeCurrency(currencyType, "gain", amount, location, "", "", transactionId));
        if (purchaseData is not null)
            payload.SetDictionary("purchase", purchaseData);
        HandOff("currency", levelData, payload);
    }

    public void LogCurrencyRemoved(
        string currencyType, int amount, string location, string powerupName, int powerupQuantity, int transactionId, ZoJsonDictionary? levelData)
    {
        var payload = AttachGenericPayloads(GenericTags);
        payload.SetDictionary("currency", MakeCurrency(currencyType, "loss", amount, location, powerupName, Text(powerupQuantity), transactionId));
        HandOff("currency", levelData, payload);
    }

    /// <summary>
    /// Returns a new dictionary on each call, so that callers such as LogCurrencyAdded can add
    /// entries without touching another event's payload. It starts empty whatever the tags.
    /// </summary>
    public ZoJsonDictionary AttachGenericPayloads(ulong tags) => new();

    /// <summary>Receives structured records. They never leave the device.</summary>
    public void CheckHeartbeatAndLogEvent(string eventName, int level, ZoJsonDictionary additionalDetails)
    {
    }

    protected override string GetSingletonRuntimeObjectName() => "_Analytics";

    protected override void DoAwake() => Run(CountFrames());

    protected override void OnPause(bool paused)
    {
        // Only a return to the game matters here. If the social service isn't ready, ActivateApp
        // is handed to Start as its callback instead of being called at once.
        if (paused)
            return;
        var social = Host.Services.Social;
        if (social.IsReady)
            social.ActivateApp();
        else
            social.Start(social.ActivateApp);
    }

    private static ulong GenericTags => GetEnvironmentAnalyticsTags() | GetPlayerStatsAnalyticsTags() | GetInventoryAnalyticsTags();

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Complexity 2 and level 15 give 2_15. The separator keeps 1 and 23 apart from 12 and 3.
    /// </summary>
    private static string LevelIndex(int complexity, int levelNumber) => Text(complexity) + "_" + Text(levelNumber);

    private static ZoJsonDictionary MakeCurrency(
        string name, string action, int amount, string location, string powerupName, string powerupValue, int transactionId)
    {
        var currency = new ZoJsonDictionary();
        currency.SetString("name", name);
        currency.SetString("tid", Text(transactionId));
        currency.SetString("action", action);
        // The direction is shown by the action, gain or loss, and not by a sign. Removing 50 coins
        // stores the value 50.
        currency.SetString("value", Text(amount));
        currency.SetString("location", location);
        currency.SetString("power_up_name", powerupName);
        currency.SetString("power_up_value", powerupValue);
        return currency;
    }

    private void HandOff(string eventName, ZoJsonDictionary? levelData, ZoJsonDictionary payload)
    {
        // Without level data the key is left out altogether. The payload passed in is changed, not
        // copied.
        if (levelData is not null)
            payload.SetDictionary("level_data", levelData);
        CheckHeartbeatAndLogEvent(eventName, 0, payload);
    }

    private void SendLevelEnd(
        string kind, string levelName, string levelIndex, int score, int timeLeft, int spinsLeft, int spinsBought, int reelClears,
        int player1ID, int player2ID, int randomSeed)
        => Send(kind, levelName, [
            new("levelIndex", levelIndex),
            new("score", score),
            new("subscore_spinsLeft", spinsLeft),
            new("subscore_timeLeft", timeLeft),
            new("spinsBought", spinsBought),
            new("reelClears", reelClears),
            new("player1", player1ID),
            new("player2", player2ID),
            new("randomSeed", randomSeed),
        ]);

    private void Send(string kind, string? name, KeyValuePair<string, object>[] values) => Host.Services.Analytics.Send(kind, name, values);

    private IEnumerator<Wait> CountFrames()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            // The frame that finds a full second stores the sample and is itself left out of both
            // counts, so the ratio isn't distorted. With frames of 0.25 seconds, four are counted
            // up to 1.0, and the fifth stores 4 / 1.0 = 4 frames per second. The divisor is
            // therefore at least 1.
            if (_deltaTime < 1f)
            {
                _frames++;
                _deltaTime += Host.Clock.Delta;
                continue;
            }
            // Drops the oldest sample, so that the getters describe a sliding window and the queue
            // stops growing at 300.
            if (_fpsData.Count == SecondsToAverage)
                _fpsData.Dequeue();
            _fpsData.Enqueue(_frames / _deltaTime);
            _frames = 0;
            _deltaTime = 0f;
        }
    }
}
