using System.Globalization;
using System.Numerics;
using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>Builds the starting position from a seed and a level.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>How often patterns may trigger the same payload between two moves; far more than any level needs.</summary>
    private const int MostPatternRepeats = 20;

    /// <summary>
    /// Per payload: the number of patterns applied when it last queued one, and how often patterns have triggered it.
    /// </summary>
    private readonly Dictionary<LuEventPayloadQueuePattern, (int AppliedBefore, int Repeats)> _patternSources = [];

    private int _patternsSinceMove;

    /// <summary>Loads a level. The reels stay empty until the first spin.</summary>
    public void LoadLevel(LuProgressSpot levelSpot)
    {
        var config = levelSpot.GetConfigLevel()
            ?? throw new ArgumentException($"The spot {levelSpot.Mode} {levelSpot.LevelNumber} has no level.", nameof(levelSpot));
        ResetForLevel(levelSpot);
        _tuningVersion = config.TuningVersion.Value ?? "";
        _targetWinRate = config.TargetWinRate;
        LevelDefinition = LuLevelDefinition.MakeFromConfig(config);
        GemGenerator.InitializeRandomGenerators();
        Board.SetBoardGemMixNames(LevelDefinition.BoardMixes);
        SpinsBought = 0;
        int spins = config.InitialSpins + GetMatchParameter("ModifySpins", 0);
        SpinsRemaining = Math.Max(0, GetMatchParameter("OverrideSpins", spins));

        FillBoardWithInitialPieces();
        using (var start = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.LevelStart))
            ShowChangeToEvents(start);
        ApplyPatterns(QueuedPatterns_LevelStart).ForEach(static result => result.Dispose());
        RunLevelStartBehaviors();
        CheckGameOver().Dispose();

        int reliefAttempt = LuGameConfig.Instance.UserRelief_AttemptNumber;
        DynamicUserReliefOn = reliefAttempt >= 0 && Facts.PuzzleAttempts + 1 >= reliefAttempt;
        PresentCoveredPieces();
    }

    /// <summary>Applies queued patterns in order and empties the queue. The caller disposes the results.</summary>
    private List<LuMoveResults> ApplyPatterns(List<QueuedPattern> patterns)
    {
        var results = new List<LuMoveResults>();
        if (patterns.Count == 0)
            return results;

        // A gem that a pattern brings can make an event queue a further one.
        for (int i = 0; i < patterns.Count; i++)
        {
            if (ApplyPattern(patterns[i]) is not { } result)
                continue;
            results.Add(result);
            if (patterns == QueuedPatterns_BeforePieceDrop)
                MarkCreatedPieces(result, firstPresentedIndex: 2);
        }
        patterns.Clear();
        InvalidatePotentialMatchCache();
        UpdateHintTarget();
        return results;
    }

    /// <summary>
    /// Whether a payload may queue its pattern. If patterns, or the checks of the goals between them, trigger it again and again,
    /// the player could never act; it is then ignored until the player's next action. Any number of patterns may be queued at a
    /// time.
    /// </summary>
    internal bool TakesPatternFrom(LuEventPayloadQueuePattern payload, string eventName)
    {
        var (appliedBefore, repeats) = _patternSources.GetValueOrDefault(payload);
        if (appliedBefore != _patternsSinceMove)
        {
            repeats++;
            _patternSources[payload] = (_patternsSinceMove, repeats);
            if (repeats == MostPatternRepeats + 1)
                ZoDebug.LogError($"The level's event \"{eventName}\" queues a pattern again and again before the player can act; it is ignored until then.");
        }
        return repeats <= MostPatternRepeats;
    }

    private LuMoveResults? ApplyPattern(QueuedPattern queued)
    {
        _patternsSinceMove++;
        return LevelDefinition.GetNamedPattern(queued.PatternName)?.Apply(
            queued.TargetBoard, queued.Offset, queued.BoardSlideDistance, queued.AnimationTime, queued.EaseIn, queued.EaseOut, this);
    }

    private void AllowPatternsAgain()
    {
        _patternsSinceMove = 0;
        _patternSources.Clear();
    }

    /// <summary>
    /// Marks pieces that a pattern made before a drop. Pieces that lie deep enough in their group are presented to the player.
    /// </summary>
    private static void MarkCreatedPieces(LuMoveResults pattern, int firstPresentedIndex)
    {
        foreach (var created in pattern.GetResultingActions<LuMoveResultsGemPieceCreated>())
        {
            created.CreatedPiece.AddTag(LuGemPiece.Tag.JustMade);
            created.CreatedPiece.ShouldPresent |= created.IndexInGroup >= firstPresentedIndex;
        }
    }

    private void ResetForLevel(LuProgressSpot levelSpot)
    {
        SpinButtonState = HammerButtonState = ShifterButtonState = QuitButtonState = MenuButtonState = UIElementState.Programmatic;
        BoardButtonStates = new UIElementState[Board.Dimensions.X, Board.Dimensions.Y];
        SetAllBoardButtons(UIElementState.Programmatic);
        ClearQueues();

        OverrideBoardPosition = false;
        OverriddenBoardPosition = Vector3.Zero;
        ShootSpeed = DefaultShootSpeed;
        HintTarget = ZoPointInt2d.Min;
        HintTime = DefaultHintDuration;
        HintPositionMode = LuEventPayloadOverrideHint.PositionMode.Programmatic;
        HintTimeMode = LuEventPayloadOverrideHint.TimeMode.Programmatic;
        DisableBurstCreation = false;
        OverriddenBurst = null;
        ReelOverridePattern = null;
        OverriddenLaserTarget = ZoPointInt2d.Min;
        DisableReelLaser = false;
        MinMatchSize = DefaultMinimumMatchSize;
        ApplyBoostsNow = DelayBoosts = false;
        InfiniteSpins = InfiniteHammers = InfiniteShifters = false;

        SpinAtNextOpportunity = false;
        HasPerformedOneSpin = _hasSpunNothing = _doubleLaser = false;
        _hasFiredLaserForThisSpin = _hasDonePostMatchActions = _hasAccumulatedPostMatchActions = true;
        AllowPatternsAgain();
        _spinWarningsThisAttempt = _hammersUsed = _shiftersUsed = ContinuesUsed = KeysCollected = 0;
        PausesRemaining = LuGameConfig.Instance.NumPausesAllowed;
        LimitNumPauses |= PausesRemaining >= 1;

        Board.MatchSizeForScore = 0;
        Board.VictoryMode = Board.VictoryModeSeen = false;
        Board.CurrentSpot = CurrentSpot = levelSpot;
    }

    /// <summary>Reads a number from the match's parameters: the default if the parameter is missing, 0 if it is no number.</summary>
    private int GetMatchParameter(string name, int absent)
    {
        if (Facts.MatchParameters?.TryGetValue(name, out string? text) != true)
            return absent;
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    /// <summary>
    /// Fills every square from the board mixes. A shuffle decides which column's stream makes a gem; the squares themselves
    /// are always filled in the same order.
    /// </summary>
    private void FillBoardWithInitialPieces()
    {
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
                Board.OrderGem(new ZoPointInt3d(x, y, 0), LuBoard.NoSquare, LevelDefinition.BoardMixes);
        }
        foreach (var (mixNames, form) in Board.GetGemOrders())
        {
            GemGenerator.FillGemOrder(form, mixNames, isBoard: true, wildBias: 1f);
            using var parent = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder);
            for (int k = 0; k < form.Gems.Count; k++)
            {
                var square = new ZoPointInt3d(k / Board.Dimensions.Y, k % Board.Dimensions.Y, 0);
                if (form.Gems[k] is { } gem)
                {
                    Board.InsertGemAt(gem, square);
                    gem.OnSpawned(null, Board, square, parent, this, 0);
                }
                form.Gems[k] = null;
                form.EmissionResults[k]?.Dispose();
            }
        }
        Board.DoneWithGemOrders();
    }

    private void RunLevelStartBehaviors()
    {
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
            {
                foreach (var (z, gem) in Board.GetGemsInSquare(x, y))
                    gem.OnLevelStart(Board, new ZoPointInt3d(x, y, z), ref RandomState)?.Dispose();
            }
        }
    }

    /// <summary>Pieces under another piece are shown to the player when the level begins.</summary>
    private void PresentCoveredPieces()
    {
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
            {
                var gem = Board.GetGemAt(x, y, 0);
                for (int index = 1; index < gem?.GetPieceCount(); index++)
                    gem.GetPieceAt(index).ShouldPresent = true;
            }
        }
    }
}
