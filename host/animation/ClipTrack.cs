namespace Zorlane.Host;

/// <summary>One member of one object over time. The first key's value holds before it, the last key's after it.</summary>
/// <param name="Path">The path from the animator's object: "." for the object itself, else names separated by "/".</param>
/// <param name="Keys">Sorted by time; never empty.</param>
internal sealed record ClipTrack(string Path, AnimatedMember Member, ClipKey[] Keys)
{
    public ClipValue Sample(float time)
    {
        var keys = Keys;
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        if (next == 0)
            return keys[0].Value;
        var before = keys[next - 1];
        if (next == keys.Length || before.Value.Thing is not null)
            return before.Value;

        var after = keys[next];
        float share = after.Way.At((time - before.Time) / (after.Time - before.Time));
        return new ClipValue(before.Value.Numbers + share * (after.Value.Numbers - before.Value.Numbers));
    }
}

/// <summary>A value at a time, and the easing from the previous key to this one.</summary>
internal readonly record struct ClipKey(float Time, ClipValue Value, Ease Way);
