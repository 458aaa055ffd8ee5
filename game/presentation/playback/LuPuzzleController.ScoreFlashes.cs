using System.Globalization;
using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows the numbers that float over the board where points were earned.</summary>
public sealed partial class LuPuzzleController
{
    /// <summary>All flashes that were taken from their pools and not returned yet.</summary>
    private readonly HashSet<LuScoreFlashView> _allScoreFlashViews = [];

    // By the time at which they appear.
    private readonly SortedList<float, LuScoreFlashView> _futureScoreFlashes = new(new DuplicateKeyComparer());
    private Lap _scoreFlashLap;
    private ZoLoopHandle? _scoreFlashMakingLoop;

    /// <summary>Shows points at a position in the world after a delay. Scores above the limits of all flashes aren't shown.</summary>
    public void AddScoreFlash(int score, Vector3 position, float delay, bool fromGoal)
    {
        if (score == 0 || ChooseFlash(score, fromGoal) is not { } template)
            return;
        var instance = ZoPrefabPoolManager.Take(template, _puzzleBoard.Transform);
        if (instance.Get<LuScoreFlashView>() is not { } flash)
        {
            ZoDebug.LogError("The score flash {0} has no LuScoreFlashView on its root.", template.Name);
            ZoPrefabPoolManager.Release(instance);
            return;
        }
        flash.Text.Text = score.ToString(CultureInfo.InvariantCulture);
        flash.Transform.Position = position;
        _allScoreFlashViews.Add(flash);
        if (delay <= 0f)
        {
            flash.Animate(this);
            return;
        }

        flash.Object.Active = false;
        if (_futureScoreFlashes.Count == 0)
            _scoreFlashLap = Lap.Start();
        _futureScoreFlashes.Add(_scoreFlashLap.Now + delay, flash);
        _scoreFlashMakingLoop ??= ZoMasterLoopRunner.Instance
            .StartLoop(ShowFutureScoreFlashes, "Show future score flashes", immediateFirstStep: false, ZoLoopPhase.Update).CreateHandle();
    }

    /// <summary>Returns a flash to its pool. The flash requests this itself when it has been shown.</summary>
    public void RemoveScoreFlash(LuScoreFlashView scoreFlash)
    {
        if (_allScoreFlashViews.Remove(scoreFlash))
            ZoPrefabPoolManager.Release(scoreFlash.Object);
    }

    public void RemoveAllScoreFlashes()
    {
        foreach (var flash in _allScoreFlashViews)
        {
            if (!flash.IsAlive())
                continue;
            flash.StopAnimation();
            ZoPrefabPoolManager.Release(flash.Object);
        }
        _allScoreFlashViews.Clear();
        _futureScoreFlashes.Clear();
    }

    private SceneObject? ChooseFlash(int score, bool fromGoal)
    {
        if (fromGoal)
            return _puzzleBoard.GoalScoreFlashPrefab;
        bool isDoubled = Logic.Board.VictoryMode;
        int baseScore = isDoubled ? score / 2 : score;
        foreach (var option in isDoubled ? _puzzleBoard.DoubledScoreFlashes : _puzzleBoard.NormalScoreFlashes)
        {
            if (option.BaseScore >= baseScore)
                return option.FlashPrefab;
        }
        return null;
    }

    private ZoYieldInstruction ShowFutureScoreFlashes()
    {
        while (_futureScoreFlashes.Count > 0)
        {
            if (_scoreFlashLap.Now < _futureScoreFlashes.GetKeyAtIndex(0))
                return ZoYield.Continue;
            var flash = _futureScoreFlashes.GetValueAtIndex(0);
            _futureScoreFlashes.RemoveAt(0);
            flash.Object.Active = true;
            flash.Animate(this);
        }
        ZoLoopHandle.Release(ref _scoreFlashMakingLoop);
        return ZoYield.Stop;
    }

    /// <summary>Allows several entries with the same key in a sorted list, the last one first.</summary>
    public sealed class DuplicateKeyComparer : IComparer<float>
    {
        public int Compare(float x, float y) => x < y ? -1 : 1;
    }
}
