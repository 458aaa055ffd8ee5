/*
 * Records the progress of one goal condition as its value before and after, with the score it
 * earned. GetFromPool fills a record from the calling thread's pool, and callers may add the score
 * afterwards.
 */
using System.Globalization;

namespace Lumbrel.Rules;

/// <summary>A subgoal progressed.</summary>
public sealed class LuMoveResultsGoalProgress : LuMoveResults<LuMoveResultsGoalProgress>
{
    public int ConditionIndex { get; private set; }
    public string EventName { get; private set; } = null!;
    public float OldProgressValue { get; private set; }
    public float NewProgressValue { get; private set; }
    public int ScoreGained { get; set; }
    public int NewTotalScore { get; set; }

    public static LuMoveResultsGoalProgress GetFromPool(
        float deltaTime,
        string eventName,
        int conditionIndex,
        float oldProgressValue,
        float newProgressValue)
    {
        var record = Take(deltaTime);
        record.EventName = eventName;
        record.ConditionIndex = conditionIndex;
        record.OldProgressValue = oldProgressValue;
        record.NewProgressValue = newProgressValue;
        // The score is no parameter, so a reused record would otherwise keep the one from its last
        // use.
        record.ScoreGained = 0;
        record.NewTotalScore = 0;
        return record;
    }

    /// <summary>
    /// The invariant culture keeps the text the same on every machine: 0.5 is never written as 0,5.
    /// </summary>
    public override string GetSpecificString() =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{nameof(LuMoveResultsGoalProgress)}: Goal Name: {EventName}Condition index: {ConditionIndex} Going from: {OldProgressValue} to: {NewProgressValue}");
}
