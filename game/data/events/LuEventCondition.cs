using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>One condition for a level event. In the current goal it is also a subgoal.</summary>
public abstract class LuEventCondition
{
    /// <summary>Creates the copy for a look-ahead game. It shares the configured values and has its own progress.</summary>
    public LuEventCondition MakeCopyForAI(Dictionary<object, object> originalsAndCopies)
    {
        if (originalsAndCopies.TryGetValue(this, out var known))
            return (LuEventCondition)known;
        var copy = (LuEventCondition)MemberwiseClone();
        originalsAndCopies[this] = copy;
        return copy;
    }

    /// <summary>Checks one record of a step, updates the progress and returns whether the condition is met now.</summary>
    public abstract bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent);

    public abstract bool WasMet(LuGameLogic logic);
    public abstract float GetProgress();
    public abstract float GetRequiredProgress();

    /// <summary>The text of the condition as a subgoal, for the given progress instead of the real one.</summary>
    public abstract string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable);

    public string GetGoalText(bool useShortText, LuConfigViewTable viewTable) => GetGoalText(GetProgress(), useShortText, viewTable);

    /// <summary>A sample gem that illustrates the condition, if it is about gems.</summary>
    public virtual LuGemGroup? GetGemForCondition() => null;

    /// <summary>Called after the owning event has fired.</summary>
    public virtual void ResetProgress()
    {
    }

    protected static bool Compare(int progress, Comparison comparison, int requirement) => comparison switch
    {
        Comparison.Greater => progress > requirement,
        Comparison.Less => progress < requirement,
        Comparison.GreaterEqual => progress >= requirement,
        Comparison.LessEqual => progress <= requirement,
        Comparison.Equal => progress == requirement,
        _ => false,
    };

    /// <summary>The shared members and numbers of every condition's own comparator.</summary>
    protected enum Comparison { Greater, Less, GreaterEqual, LessEqual, Equal }
}
