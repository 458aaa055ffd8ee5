using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A pattern was laid over a board. The records below say what it destroyed and created.</summary>
public sealed class LuMoveResultsApplyPattern : LuMoveResults<LuMoveResultsApplyPattern>
{
    public LuBoard WhichBoard { get; private set; } = null!;
    public ZoPointInt2d Offset { get; private set; }

    /// <summary>How far the board slides while the pattern comes in, in squares.</summary>
    public ZoPointInt2d BoardSlideDistance { get; private set; }

    /// <summary>Seconds.</summary>
    public float AnimationTime { get; private set; }

    public bool EaseIn { get; private set; }
    public bool EaseOut { get; private set; }
    public LuPattern Pattern { get; private set; } = null!;

    public static LuMoveResultsApplyPattern GetFromPool(
        float deltaTime,
        ZoPointInt2d offset,
        ZoPointInt2d boardSlideDistance,
        LuPattern pattern,
        LuBoard whichBoard,
        float animationTime,
        bool easeIn,
        bool easeOut)
    {
        var record = Take(deltaTime);
        record.Offset = offset;
        record.BoardSlideDistance = boardSlideDistance;
        record.Pattern = pattern;
        record.WhichBoard = whichBoard;
        record.AnimationTime = animationTime;
        record.EaseIn = easeIn;
        record.EaseOut = easeOut;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsApplyPattern)}: Pattern name: {Pattern.Name}, Target Position: {Offset}, Board Slide: {BoardSlideDistance}";
}
