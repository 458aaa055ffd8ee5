using System.Globalization;
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Counts up to a required number and reports each unit while its event is the current goal.</summary>
public abstract class LuCountingEventCondition(int requirement) : LuEventCondition
{
    protected int Progress { get; set; }
    protected int Requirement { get; set; } = requirement;

    public override float GetProgress() => Progress;
    public override float GetRequiredProgress() => Requirement;
    public override void ResetProgress() => Progress = 0;

    /// <summary>Adds one unit. The unit that completes the condition is the last reported one.</summary>
    protected bool CountOne(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
    {
        int oldProgress = Progress;
        bool wasMetBefore = WasMet(logic);
        Progress++;
        if (!wasMetBefore)
            ReportProgress(oldProgress, 1, results, logic, owningEvent);
        return WasMet(logic);
    }

    protected void ReportProgress(int oldProgress, int amount, LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
    {
        if (!ReferenceEquals(logic.LevelDefinition.GetNamedEvent(logic.GoalEventName), owningEvent))
            return;
        var record = LuMoveResultsGoalProgress.GetFromPool(0f, owningEvent.Name, owningEvent.GetIndexOfCondition(this), oldProgress, Progress);
        logic.Board.AddScoreForGoalProgress(amount, record);
        results.AddResultingAction(record);
    }

    protected float Remaining(float partialProgress) => MathF.Max(Requirement - partialProgress, 0f);

    /// <summary>"Match 3 Red Gems": the verb, the remaining number and the piece's name. The short text is only the number.</summary>
    protected string CountText(string verb, float partialProgress, bool useShortText, LuConfigViewTable viewTable)
    {
        float remaining = Remaining(partialProgress);
        return useShortText ? Whole(remaining) : $"{verb} {Number(remaining)} {GetPieceName(viewTable, remaining > 1f)}";
    }

    protected string GetPieceName(LuConfigViewTable viewTable, bool plural)
    {
        var piece = GetGemForCondition()?.GetTopmostPiece();
        return piece is null ? "" : viewTable.GetNameForGemPiece(piece, plural);
    }

    protected static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
    protected static string Whole(float value) => ((int)value).ToString(CultureInfo.InvariantCulture);
}
