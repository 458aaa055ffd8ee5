using System.Numerics;
using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// The rules of one puzzle. Every step of a move is a method that changes the boards at once and returns a tree of results. The
/// same seed, level and actions play the same game, so the order of random draws is part of every step.
/// </summary>
public sealed partial class LuGameLogic
{
    public const int DefaultMinimumMatchSize = 3;
    public const float GemDropSpeed = 10f;
    public const float CoreMatchDelay = 0f;
    public const float NonCoreMatchDelay = 0.07f;
    public const float BurstDelay = 0.25f;
    public const float DefaultHintDuration = 7f;
    public const float DefaultShootSpeed = 40f;

    internal const int BoardColumns = 7;
    internal const int BoardRows = 8;

    private ZoRandomGenerator _randomState;
    private int _minMatchSize = DefaultMinimumMatchSize;

    public LuGameLogic(LuPuzzleFacts? facts = null, ILuPuzzleReports? reports = null)
    {
        Facts = facts ?? LuPuzzleFacts.None;
        Reports = reports ?? ILuPuzzleReports.Silent;
        _randomState = new ZoRandomGenerator();
        GemGenerator = new LuGemGenerator(this);
        Board = new LuBoard(BoardColumns, BoardRows) { Reports = Reports };
        Reels = new LuBoard(BoardColumns, 1);
        LevelDefinition = new LuLevelDefinition();
    }

    /// <summary>Makes a look-ahead copy. Members that aren't copied here start anew, and the copy reports nothing.</summary>
    private LuGameLogic(LuGameLogic source)
    {
        Facts = source.Facts;
        Reports = ILuPuzzleReports.Silent;

        // One map for all parts, so that objects shared by two parts are shared in the copy, too.
        var originalsAndCopies = new Dictionary<object, object>(capacity: 256);
        Board = source.Board.MakeCopyForAI(originalsAndCopies);
        Reels = source.Reels.MakeCopyForAI(originalsAndCopies);
        LevelDefinition = source.LevelDefinition.MakeCopyForAI(originalsAndCopies);
        CopyQueue(source, source.QueuedPatterns_LevelStart, QueuedPatterns_LevelStart);
        CopyQueue(source, source.QueuedPatterns_BeforePieceDrop, QueuedPatterns_BeforePieceDrop);
        CopyQueue(source, source.QueuedPatterns_WaitForAction, QueuedPatterns_WaitForAction);

        CurrentSpot = source.CurrentSpot;
        SpinsRemaining = source.SpinsRemaining;
        SpinsBought = source.SpinsBought;
        HasPerformedOneSpin = source.HasPerformedOneSpin;
        _hasFiredLaserForThisSpin = source._hasFiredLaserForThisSpin;
        _hasDonePostMatchActions = source._hasDonePostMatchActions;
        _hasAccumulatedPostMatchActions = source._hasAccumulatedPostMatchActions;
        _doubleLaser = source._doubleLaser;
        NextGoalEventName = source.NextGoalEventName;
        GoalEventName = source.GoalEventName;
        foreach (var stage in source._postMoveStages)
            _postMoveStages.Add(stage.MakeCopy());

        _randomState = new ZoRandomGenerator(source._randomState);
        _disableAnalytics = true;
        GemGenerator = source.GemGenerator.MakeCopyForAI(originalsAndCopies, this);
    }

    public LuPuzzleFacts Facts { get; }

    public ILuPuzzleReports Reports { get; }

    /// <summary>The main board, 7 columns by 8 rows.</summary>
    public LuBoard Board { get; }

    /// <summary>One gem per column, shot into that column.</summary>
    public LuBoard Reels { get; }

    public LuLevelDefinition LevelDefinition { get; private set; }

    public LuGemGenerator GemGenerator { get; }

    /// <summary>The one stream from which the rules and behaviours draw.</summary>
    public ref ZoRandomGenerator RandomState => ref _randomState;

    public int Seed { get; private set; }

    public LuProgressSpot? CurrentSpot { get; private set; }

    /// <summary>Whether a player plays this puzzle, as opposed to a simulation.</summary>
    public bool ReallyPlaying { get; set; }

    public bool HasCompletedLevel { get; set; }

    /// <summary>The smallest core match that is a legal shot.</summary>
    public int MinMatchSize
    {
        get => _minMatchSize;
        set
        {
            _minMatchSize = value;
            InvalidatePotentialMatchCache();
        }
    }

    /// <summary>How many pieces of a match must count toward a burst for the match to earn one.</summary>
    public int MinPowerupSize { get; set; } = 7;

    public int PausesRemaining { get; set; }
    public bool LimitNumPauses { get; private set; }
    public int ContinuesUsed { get; private set; }

    public bool InfiniteSpins { get; set; }
    public bool InfiniteHammers { get; set; }
    public bool InfiniteShifters { get; set; }

    public int KeysCollected { get; set; }

    /// <summary>The square that the hint points at; <see cref="ZoPointInt2d.Min"/> when there is none.</summary>
    public ZoPointInt2d HintTarget { get; set; } = ZoPointInt2d.Min;

    public float HintTime { get; set; } = DefaultHintDuration;
    public LuEventPayloadOverrideHint.PositionMode HintPositionMode { get; set; }
    public LuEventPayloadOverrideHint.TimeMode HintTimeMode { get; set; }

    // Values that level events override, until an event changes them again or the next level loads.
    public float ShootSpeed { get; set; } = DefaultShootSpeed;
    public LuConfigPattern? ReelOverridePattern { get; set; }
    public LuConfigGemPiece? OverriddenBurst { get; set; }
    public bool DisableBurstCreation { get; set; }
    public ZoPointInt2d OverriddenLaserTarget { get; set; } = ZoPointInt2d.Min;
    public bool DisableReelLaser { get; set; }
    public bool OverrideBoardPosition { get; set; }
    public Vector3 OverriddenBoardPosition { get; set; }
    public bool DelayBoosts { get; set; }
    public bool ApplyBoostsNow { get; set; }
    public float SuperwildTendrilAngle { get; set; }

    /// <summary>Seeds all random draws. Called once, before the level loads.</summary>
    public void SetSeed(int seed)
    {
        Seed = seed;
        _randomState = new ZoRandomGenerator(seed);
    }

    /// <summary>Makes a copy on which a step can be tried out. This puzzle and its random streams don't change.</summary>
    public LuGameLogic MakeCopyForAI() => new(this);

    private void CopyQueue(LuGameLogic source, List<QueuedPattern> queue, List<QueuedPattern> copy)
    {
        foreach (var pattern in queue)
            copy.Add(pattern with { TargetBoard = pattern.TargetBoard == source.Board ? Board : Reels });
    }

    /// <summary>
    /// Called after each change of the board: discards the known matches and reports the results to the level's events.
    /// </summary>
    private void ShowChangeToEvents(LuMoveResults results)
    {
        FireStrayBursts(results);
        InvalidatePotentialMatchCache();
        LevelDefinition.ProcessMoveResults(results, this);
    }

    /// <summary>
    /// Fires bursts that were damaged outside of a firing, for example as part of a big object, within the same step.
    /// </summary>
    private void FireStrayBursts(LuMoveResults results)
    {
        var directions = Board.GrabPendingBursts();
        if (directions.Count > 0)
            new LuBurstFiring(this, results).Run(directions);
    }
}
