using System.Numerics;
using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// The rules of one puzzle: every step of a move is a method that changes the boards at once and answers with a tree of
/// results. The same seed, level and actions play the same game, so the order of random draws is part of every step.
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

    private ZoRandomGenerator _randomState = new();

    public LuGameLogic(LuPuzzleFacts? facts = null, ILuPuzzleReports? reports = null)
    {
        Facts = facts ?? LuPuzzleFacts.None;
        Reports = reports ?? ILuPuzzleReports.Silent;
        Board = new LuBoard(7, 8) { Reports = Reports };
        Reels = new LuBoard(7, 1);
        GemGenerator = new LuGemGenerator(this);
    }

    public LuPuzzleFacts Facts { get; }

    public ILuPuzzleReports Reports { get; }

    /// <summary>The main board, 7 columns by 8 rows.</summary>
    public LuBoard Board { get; private set; }

    /// <summary>One gem a column, shot into that column.</summary>
    public LuBoard Reels { get; private set; }

    public LuLevelDefinition LevelDefinition { get; private set; } = new();

    public LuGemGenerator GemGenerator { get; private set; }

    /// <summary>The one stream from which the rules and behaviours draw.</summary>
    public ref ZoRandomGenerator RandomState => ref _randomState;

    public int Seed { get; private set; }

    public LuProgressSpot? CurrentSpot { get; private set; }

    /// <summary>A copy that tries a step out: nothing of it reaches the player, the profile or the tournament.</summary>
    public bool IsLookAhead { get; private set; }

    /// <summary>Set for the puzzle that a player really plays.</summary>
    public bool ReallyPlaying { get; set; }

    public bool HasCompletedLevel { get; set; }

    /// <summary>The smallest core match that is a legal shot.</summary>
    public int MinMatchSize { get; set; } = DefaultMinimumMatchSize;

    /// <summary>How many pieces must count toward a burst for a match to earn one.</summary>
    public int MinPowerupSize { get; set; } = 7;

    public int SpinsRemaining { get; private set; }
    public int SpinsBought { get; private set; }
    public int SpinsMade { get; private set; }
    public int NumReelClears { get; set; }
    public bool HasPerformedOneSpin { get; private set; }

    /// <summary>The next spin is free and starts by itself.</summary>
    public bool SpinAtNextOpportunity { get; set; }

    public int PausesRemaining { get; set; }
    public bool LimitNumPauses { get; private set; }
    public int ContinuesUsed { get; private set; }

    public bool InfiniteSpins { get; set; }
    public bool InfiniteHammers { get; set; }
    public bool InfiniteShifters { get; set; }

    /// <summary>The event that is the current goal; empty when all goals are met.</summary>
    public string GoalEventName { get; set; } = "";

    /// <summary>The goal that the end of the move makes current.</summary>
    public string NextGoalEventName { get; set; } = "";

    public bool PresentGoal { get; set; } = true;
    public int KeysCollected { get; set; }

    /// <summary>The square that the hint points at; <see cref="ZoPointInt2d.Min"/> without one.</summary>
    public ZoPointInt2d HintTarget { get; set; } = ZoPointInt2d.Min;

    public float HintTime { get; set; } = DefaultHintDuration;
    public LuEventPayloadOverrideHint.PositionMode HintPositionMode { get; set; }
    public LuEventPayloadOverrideHint.TimeMode HintTimeMode { get; set; }

    public UIElementState SpinButtonState { get; private set; } = UIElementState.Programmatic;
    public UIElementState HammerButtonState { get; private set; } = UIElementState.Programmatic;
    public UIElementState ShifterButtonState { get; private set; } = UIElementState.Programmatic;
    public UIElementState QuitButtonState { get; private set; } = UIElementState.Programmatic;
    public UIElementState MenuButtonState { get; private set; } = UIElementState.Programmatic;

    /// <summary>One state a square, by column and row.</summary>
    public UIElementState[,] BoardButtonStates { get; private set; } = new UIElementState[0, 0];

    // What level events override until they change it again or the next level loads.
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

    /// <summary>Reels favour wilds.</summary>
    public bool DynamicUserReliefOn { get; private set; }

    /// <summary>Fixes all that chance decides; called once, before the level loads.</summary>
    public void SetSeed(int seed)
    {
        Seed = seed;
        _randomState = new ZoRandomGenerator(seed);
    }

    public void LoadLevel(LuProgressSpot levelSpot) => throw new NotImplementedException();

    /// <summary>A copy on which a step can be tried out; this puzzle and its streams stay as they are.</summary>
    public LuGameLogic MakeCopyForAI() => throw new NotImplementedException();
}
