using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>Connects a puzzle with its player: the match, the player's profile and the analytics.</summary>
internal sealed class LuPuzzlePlayer : ILuPuzzleReports
{
    public static readonly LuPuzzlePlayer Reports = new();

    private LuPuzzlePlayer() { }

    public static LuPuzzleFacts GetFacts()
    {
        var player = LuPlayerManager.Data;
        return new LuPuzzleFacts
        {
            MatchParameters = LuSkillzMatchDelegate.Instance.MatchInfo?.Parameters,
            PuzzleAttempts = player.PuzzleAttempts,
            EnabledBoosts = player.GetEnabledBoosts(),
            TappedBoosts = player.GetTappedBoosts(),
            IsVariableSet = player.TutorialFlags.IsCompleted,
            CountTricks = player.GetPowerupTotal,
            GetPuzzleLoadTime = LuAnalytics.Instance.GetPuzzleLoadTime,
            BundleVersion = ZoAppConfig.Instance.BundleVersion.Value ?? "",
        };
    }

    /// <summary>The lower half of the id of one of the match's players, or 0 if there is none.</summary>
    public static int GetPlayerId(int index) =>
        LuSkillzMatchDelegate.Instance.MatchInfo?.PlayerIds is { } ids && index < ids.Count && ids[index] is { } id ? unchecked((int)id) : 0;

    public void ScoreCounted(int total) => GameHost.Current.Services.Tournament.ReportScore(total);

    public void VariableSet(string name) => LuPlayerManager.Data.TutorialFlags.SetCompleted(name);

    public void TricksGranted(ConsumableType trick, int amount, LuGameLogic logic)
    {
        var spot = logic.CurrentSpot is { Mode: LuProgressSpot.GameMode.MainSequence } main ? main : null;
        LuPlayerManager.Data.AddPowerups(
            trick, amount, spot?.GetLocation() ?? "level", spot?.GetLevelKey() ?? "", isFree: true, logic.GetLevelAnalyticsData(), continueTokenNumber: 0);
    }

    public void CustomEvent(string eventName, LuGameLogic logic) => LuAnalytics.Instance.LogCustomEvent(eventName, logic.GetLevelAnalyticsData());

    public void BadSpinLimitReached(LuGameLogic logic) => LuAnalytics.Instance.LogBadSpinLimitReached(logic.GetLevelAnalyticsData());
}
