using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

public sealed partial class LuGameLogic
{
    /// <summary>What a tap on a square does.</summary>
    public enum MoveType { Illegal, ShootGem, TriggerTappable }

    /// <summary>Whether a level event forces an element of the interface on or off, or leaves it to the game.</summary>
    public enum UIElementState { Enabled, Programmatic, Disabled }

    /// <summary>Whether a subgoal counts what the mixes keep making, or what stands on the board.</summary>
    public enum ProgressPattern { CollectionLevel, PreplacedObjectLevel }

    /// <summary>The actions of obstacles between turns, in this order.</summary>
    public enum PostMoveStage { Chomp, HopUp, SpawnFrog, SpreadVines, LavaMaker, SpreadLava, IceMaker, SpreadIce, SwapBursts }

    /// <summary>Acts once for all pieces that scheduled it for a stage.</summary>
    public delegate LuMoveResults? PostMoveAction(List<object> parameters, LuGameLogic logic);

    /// <summary>One square of a match. A core point belongs to the coloured group; any other is only next to it.</summary>
    public readonly record struct MatchPoint(LuGemGroup? GemGroup, bool CoreMatch, ZoPointInt2d Position);

    /// <summary>A square that a projectile hits, with the delay after the start of the parent result.</summary>
    public readonly record struct BurstPoint(ZoPointInt3d Position, float TimeOffset, LuMoveResults? ParentResult);

    /// <summary>A pattern that a level event has queued for later.</summary>
    public sealed record QueuedPattern(
        string PatternName, ZoPointInt2d Offset, ZoPointInt2d BoardSlideDistance, LuBoard TargetBoard, float AnimationTime, bool EaseIn, bool EaseOut);

    /// <summary>How good a spin must be, and how often it is tried.</summary>
    public sealed record SpinQualities(
        int NumberOfAttempts, int MaximumColorSamples, int MinimumGoodMoves, int MinimumNumberOfReels, bool WarnIfThisRuleReached);

    /// <summary>How the kinds of bursts are weighted for matches up to a size.</summary>
    public sealed record PowerupQualities(int MaxNumberOfGems, float DynamiteWeight, float RocketWeight, float SuperwildWeight);
}
