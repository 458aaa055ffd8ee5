namespace Zorlane.Host;

/// <summary>An animation: the values of members over time, and calls at certain times.</summary>
public sealed class Clip : Asset
{
    public float Length { get; internal init; }

    public bool Loops { get; internal init; }

    internal ClipTrack[] Tracks { get; init; } = [];

    internal ClipCall[] Calls { get; init; } = [];

    internal static Clip? Read(AssetSource source)
    {
        var reader = new ClipReader(source.Path, source.FindClass, source.Load<HostObject>, fault => source.Fault(fault.Line, fault.Place, fault.Message));
        return source.ReadNode() is { } node ? reader.Read(node) : null;
    }

    /// <summary>Converts an unclamped time into a time within the clip: looping clips wrap around, others stay at their ends.</summary>
    internal float Place(double time)
    {
        if (!Loops || Length <= 0f)
            return (float)Math.Clamp(time, 0.0, Length);
        double place = Math.IEEERemainder(time, Length);
        return (float)(place < 0.0 ? place + Length : place);
    }

    /// <summary>Makes the calls between two unclamped times. A jump over several rounds makes each call once; playing backwards makes none.</summary>
    internal void Call(SceneObject target, double from, double to)
    {
        if (Calls.Length == 0 || !(to > from))
            return;
        bool repeats = Loops && Length > 0f;
        double start = repeats ? Math.Floor(from / Length) * Length : 0.0;
        to = repeats ? Math.Min(to, from + Length) : to;
        for (int round = 0; round < (repeats ? 2 : 1); round++, start += Length)
        {
            foreach (var call in Calls)
            {
                double at = start + call.Time;
                bool isPassed = (at > from || (at == 0.0 && from == 0.0)) && at <= to;
                if (isPassed && target.IsAlive())
                    target.Send(call.Operation, call.Argument);
            }
        }
    }
}
