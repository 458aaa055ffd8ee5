/*
 * Joins conditions and payloads built from a level file. Each record goes through
 * ProcessMoveResults, which first updates all conditions, then refreshes the goal display data if
 * this event is the current goal, and finally runs the payloads and resets the conditions if all
 * were met. For look-ahead games, MakeCopyForAI gives the copy its own conditions, so simulated
 * moves don't change the real progress.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A scripted event of a level. It fires its payloads at the first record after which all its conditions are met.</summary>
public sealed class LuGameEvent(List<LuEventCondition> conditions, List<LuEventPayload> payloads)
{
    public string Name { get; private set; } = "";

    /// <summary>Inactive events don't receive any records.</summary>
    public bool Active { get; set; } = true;

    /// <summary>Whether the event can fire only once between two turn starts.</summary>
    public bool LimitFiring { get; private set; }

    /// <summary>
    /// Set here on firing but not cleared here; while it stays true, an event with LimitFiring
    /// can't fire again.
    /// </summary>
    public bool FiredThisTurn { get; set; }

    public static LuGameEvent MakeFromConfig(string key, LuConfigEvent configEvent)
    {
        var conditions = new List<LuEventCondition>();
        // A union without a value stops the loading with an exception, because dropping a
        // condition silently would let the event fire too easily.
        foreach (var union in configEvent.Conditions)
            conditions.Add(union.Value?.MakeRuntimeObject() ?? throw WithoutValue(union));
        var payloads = new List<LuEventPayload>();
        foreach (var union in configEvent.Payloads)
            payloads.Add(union.Value?.MakeRuntimeObject() ?? throw WithoutValue(union));
        return new LuGameEvent(conditions, payloads) { Name = key, Active = configEvent.Active, LimitFiring = configEvent.LimitFiring };
    }

    /// <summary>Payloads only contain configured values, so copies share them.</summary>
    public LuGameEvent MakeCopyForAI(Dictionary<object, object> originalsAndCopies)
    {
        // The dictionary maps each original to its one copy, so an event reached twice during
        // copying yields the same object.
        if (originalsAndCopies.TryGetValue(this, out var known))
            return (LuGameEvent)known;
        var copiedConditions = new List<LuEventCondition>(conditions.Count);
        foreach (var condition in conditions)
            copiedConditions.Add(condition.MakeCopyForAI(originalsAndCopies));
        var copy = new LuGameEvent(copiedConditions, payloads)
        {
            Name = Name,
            Active = Active,
            LimitFiring = LimitFiring,
            FiredThisTurn = FiredThisTurn,
        };
        originalsAndCopies[this] = copy;
        return copy;
    }

    public void ProcessMoveResults(LuMoveResults resultToCheck, LuGameLogic logic)
    {
        if (!Active)
            return;

        // Every condition receives every record, even after one that isn't met.
        bool allMet = true;
        // Both halves are needed: a latched condition returns false for an unrelated record while
        // WasMet is true, and a level start condition returns true while its WasMet stays false.
        // The operators & and | don't short-circuit, so no condition misses a record.
        foreach (var condition in conditions)
            allMet &= condition.CheckForMet(resultToCheck, logic, this) | condition.WasMet(logic);
        // Stands after the loop so that conditions keep counting during a turn in which the event
        // has already fired.
        if (LimitFiring && FiredThisTurn)
            return;
        // Has to come before the reset below, or the goal data would show zero progress at the
        // moment the goal is reached.
        if (ReferenceEquals(logic.LevelDefinition.GetNamedEvent(logic.GoalEventName), this))
            logic.UpdateGoalProgressData(this);
        if (!allMet)
            return;

        foreach (var payload in payloads)
            payload.Run(resultToCheck, Name, logic);
        // Starts the next round from zero; otherwise counters and latches would still be met at
        // the next record.
        foreach (var condition in conditions)
            condition.ResetProgress();
        FiredThisTurn = true;
    }

    private static InvalidDataException WithoutValue(ZoValue union) => new($"{union.KeyPath} is of no kind that events know.");

    public int GetNumberOfConditions() => conditions.Count;
    public LuEventCondition GetCondition(int index) => conditions[index];
    public List<LuEventCondition>.Enumerator GetConditionEnumerator() => conditions.GetEnumerator();
    /// <summary>
    /// Counting conditions use this position to say which subgoal advanced; a condition of another
    /// event, or of a copy, gives -1.
    /// </summary>
    public int GetIndexOfCondition(LuEventCondition condition) => conditions.IndexOf(condition);
    public int GetNumberOfPayloads() => payloads.Count;
    public LuEventPayload GetPayload(int index) => payloads[index];
}
