namespace Lumbrel.Rules;

/// <summary>What happens between a move and the next: pieces at the bottom, obstacles that act, patterns that waited.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>Lets a piece act in a stage after this move.</summary>
    public void SchedulePostMoveAction(PostMoveStage stage, PostMoveAction actionToTake, LuGemPiece source, object parameters) => throw new NotImplementedException();

    /// <summary>A piece that is gone doesn't act any more.</summary>
    public void PostMoveSourceDestroyed(LuGemPiece piece) => throw new NotImplementedException();

    /// <summary>
    /// Runs the stages up to the first that needs a drop; none when nothing happened. A drop can be needed all the same, and
    /// the stages after it run with the next call.
    /// </summary>
    public LuMoveResults? CheckPostMoveActions(out bool needsPieceDrop) => throw new NotImplementedException();

    /// <summary>Lets pieces leave at the bottom; none when nothing happened.</summary>
    public LuMoveResults? MatchAtBottom() => throw new NotImplementedException();

    /// <summary>Applies the first waiting pattern for the main board, or for the reels; none when none waits.</summary>
    public LuMoveResults? DequeueOnePattern(List<QueuedPattern> patterns, bool boardPattern) => throw new NotImplementedException();
}
