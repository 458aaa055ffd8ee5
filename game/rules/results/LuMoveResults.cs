using System.Globalization;
using System.Text;

namespace Lumbrel.Rules;

/// <summary>
/// A record of one thing that a step of the rules did, with the records of its consequences. The caller of the step disposes the
/// root, which returns all records of the tree to their pools; none may be used after that.
/// </summary>
public abstract class LuMoveResults : IDisposable
{
    private readonly List<LuMoveResults> _resultingActions = [];

    public LuMoveResults? Parent { get; set; }

    /// <summary>Seconds from the parent's start to this one's.</summary>
    public float DeltaTime { get; set; }

    /// <summary>Seconds from the start of the tree.</summary>
    public float TotalTime => Parent is null ? DeltaTime : DeltaTime + Parent.TotalTime;

    /// <summary>Seconds from the start of an ancestor; NaN when the record is no ancestor.</summary>
    public float GetTimeSince(LuMoveResults ancestor)
    {
        if (this == ancestor)
            return 0f;
        return Parent is null ? float.NaN : Parent.GetTimeSince(ancestor) + DeltaTime;
    }

    /// <summary>
    /// Adds a record below this one, behind those that start no later. It is not removed from the list of a former parent.
    /// </summary>
    public void AddResultingAction(LuMoveResults resultingAction)
    {
        int index = _resultingActions.Count;
        while (index > 0 && _resultingActions[index - 1].DeltaTime > resultingAction.DeltaTime)
            index--;
        _resultingActions.Insert(index, resultingAction);
        resultingAction.Parent = this;
    }

    /// <summary>Adds the result of a behaviour below this record; null means that nothing happened.</summary>
    public void AddIfAny(LuMoveResults? answer)
    {
        if (answer is not null)
            AddResultingAction(answer);
    }

    public int GetNumberOfResultingActions() => _resultingActions.Count;

    public LuMoveResults ResultingAction(int index) => _resultingActions[index];

    /// <summary>The records of one kind directly below this one, in a list of their own, so the tree may change meanwhile.</summary>
    public List<T> GetResultingActions<T>() where T : LuMoveResults
    {
        var found = new List<T>();
        foreach (var child in _resultingActions)
        {
            if (child is T wanted)
                found.Add(wanted);
        }
        return found;
    }

    /// <summary>Removes all records below this one without disposing them.</summary>
    public void DetachResultingActions() => _resultingActions.Clear();

    public void DetachAction(int index) => _resultingActions.RemoveAt(index);

    public void DetachAction(LuMoveResults child) => _resultingActions.Remove(child);

    /// <summary>Moves all records from below another one to below this one.</summary>
    public void TakeResultingActionsFrom(LuMoveResults source)
    {
        foreach (var child in source._resultingActions)
            AddResultingAction(child);
        source.DetachResultingActions();
    }

    /// <summary>This record and all below it, in the order of playback.</summary>
    public List<LuMoveResults> GetFlattenedResultTree()
    {
        var flat = new List<LuMoveResults>(1 + _resultingActions.Count) { this };
        for (int head = 0; head < flat.Count; head++)
        {
            if (flat[head]._resultingActions.Count > 0)
                flat.AddRange(flat[head]._resultingActions);
        }
        StableSort(flat);
        return flat;
    }

    /// <summary>
    /// Sorts by total time, but not stably: records of equal time can change places when an earlier one is swapped past them.
    /// Events and playback depend on this order, so don't use another sort.
    /// </summary>
    public static void StableSort(List<LuMoveResults> listToSort)
    {
        var times = listToSort.Count <= 256 ? stackalloc float[listToSort.Count] : new float[listToSort.Count];
        bool isSorted = true;
        for (int i = 0; i < times.Length; i++)
        {
            times[i] = listToSort[i].TotalTime;
            isSorted &= i == 0 || times[i - 1] <= times[i];
        }
        if (isSorted)
            return;

        for (int i = 0; i < times.Length - 1; i++)
        {
            for (int j = i + 1; j < times.Length; j++)
            {
                if (times[i] <= times[j])
                    continue;
                (times[i], times[j]) = (times[j], times[i]);
                (listToSort[i], listToSort[j]) = (listToSort[j], listToSort[i]);
            }
        }
    }

    /// <summary>The nearest entry with this reason, from this record upwards.</summary>
    public LuMoveResults? GetStateEntryAncestor(LuMoveResultsStateEntry.Reason reason)
    {
        for (var node = this; node is not null; node = node.Parent)
        {
            if (node is LuMoveResultsStateEntry entry && entry.Initiator == reason)
                return node;
        }
        return null;
    }

    /// <summary>Whether this record or one below it damaged or destroyed a piece of the group.</summary>
    public bool HasDamagedGemGroup(LuGemGroup group)
    {
        if (this is LuMoveResultsGemPieceDestroyed destroyed && destroyed.DestroyedGemGroup == group
            || this is LuMoveResultsGemPieceDamaged damaged && damaged.DamagedGemGroup == group)
        {
            return true;
        }
        foreach (var child in _resultingActions)
        {
            if (child.HasDamagedGemGroup(group))
                return true;
        }
        return false;
    }

    /// <summary>Returns this record and all below it to their pools.</summary>
    public void Dispose()
    {
        if (IsPooled)
            return;
        IsPooled = true;
        foreach (var child in _resultingActions)
            child.Dispose();
        _resultingActions.Clear();
        Parent = null;
        ReturnToPool();
        GC.SuppressFinalize(this);
    }

    /// <summary>The record in one line.</summary>
    public virtual string GetSpecificString() => "";

    /// <summary>The whole tree, one line per record.</summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        AppendTo(text, indentLevel: 0);
        return text.ToString();
    }

    /// <summary>Whether the record lies in its pool.</summary>
    private protected bool IsPooled { get; set; }

    private protected abstract void ReturnToPool();

    private void AppendTo(StringBuilder text, int indentLevel)
    {
        text.Append(' ', 4 * indentLevel).Append(GetSpecificString());
        text.Append(CultureInfo.InvariantCulture, $" @{DeltaTime} ({TotalTime} total)");
        foreach (var child in _resultingActions)
        {
            text.Append('\n');
            child.AppendTo(text, indentLevel + 1);
        }
    }
}
