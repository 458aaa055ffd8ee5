using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>One thing that must hold before a level event fires; as part of the current goal it is a subgoal.</summary>
public abstract class LuEventCondition
{
    /// <summary>The copy for a look-ahead game: configured values are shared, progress is its own.</summary>
    public LuEventCondition MakeCopyForAI(Dictionary<object, object> originalsAndCopies)
    {
        if (originalsAndCopies.TryGetValue(this, out var known))
            return (LuEventCondition)known;
        var copy = (LuEventCondition)MemberwiseClone();
        originalsAndCopies[this] = copy;
        return copy;
    }

    /// <summary>Looks at one record of a step, updates the progress and tells whether the condition is met now.</summary>
    public abstract bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent);

    public abstract bool WasMet(LuGameLogic logic);
    public abstract float GetProgress();
    public abstract float GetRequiredProgress();

    /// <summary>The condition as a subgoal's text, for the given progress instead of the real one.</summary>
    public abstract string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable);

    public string GetGoalText(bool useShortText, LuConfigViewTable viewTable) => GetGoalText(GetProgress(), useShortText, viewTable);

    /// <summary>A sample gem that shows what the condition is about.</summary>
    public abstract LuGemGroup? GetGemForCondition();

    /// <summary>Called after the owning event fired.</summary>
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

    /// <summary>The members and numbers that every condition's own comparator shares.</summary>
    protected enum Comparison { Greater, Less, GreaterEqual, LessEqual, Equal }
}
