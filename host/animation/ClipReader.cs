/*
 * Turns the parsed tree of one clip into a Clip with its tracks, timed calls, length and loop
 * flag. Read hands the "play" steps to ClipFamilies, which uses this reader's own methods for
 * values and faults, and then adds the tracks from "keys" and the calls. A part that can't be read
 * is reported and left out or given a fallback, and the reading goes on. The lists are never
 * cleared, so an instance serves a single Read.
 */
using System.Linq;
using System.Numerics;
using System.Text.Json;

namespace Zorlane.Host;

/// <summary>Reads a clip from an authored file. Faults don't stop the reading, so that one run shows them all.</summary>
/// <param name="file">The file's path, for faults.</param>
/// <param name="findComponent">Returns a component class by its name, or null.</param>
/// <param name="load">Loads an asset by its path below "Assets", for a line and place of this file. Reports a missing asset
/// itself and returns null.</param>
/// <param name="report">Called for each fault.</param>
internal sealed class ClipReader(string file, Func<string, Type?> findComponent, Func<string, int, string, HostObject?> load, Action<ContentFault> report)
{
    private static readonly string[] _words = ["play", "keys", "calls", "loops"];

    private readonly List<ClipTrack> _tracks = [];
    private readonly List<ClipCall> _calls = [];
    /// <summary>
    /// The largest of the end of the steps, the last key's time and the last call's time.
    /// </summary>
    private float _length;

    public Clip Read(Node clip)
    {
        foreach (var (word, value) in clip.Members)
        {
            if (!_words.Contains(word))
                Report(value, "", $"unknown word \"{word}\", expected {string.Join(", ", _words)}");
        }

        var families = new ClipFamilies(this);
        foreach (var step in clip["play"]?.Items ?? [])
            families.Add(step);
        // This comes before "keys" and "calls": _length is overwritten here and only raised by
        // AddKeys and AddCall. Pose combines the tracks in list order, so those from "keys" build
        // on those from "play".
        _tracks.AddRange(families.Tracks);
        _length = families.Length;

        foreach (var (path, members) in clip["keys"]?.Members ?? [])
        {
            foreach (var (name, keys) in members.Members)
                AddKeys(path, name, keys);
        }
        foreach (var call in clip["calls"]?.Items ?? [])
            AddCall(call);

        // Only a literal true makes the clip loop. Calls at the same time stay in file order, as
        // the sort is stable.
        return new Clip
        {
            Loops = clip["loops"]?.Kind == JsonValueKind.True,
            Length = _length,
            Tracks = [.. _tracks],
            Calls = [.. _calls.OrderBy(call => call.Time)],
        };
    }

    public void Report(Node at, string place, string message) => report(new ContentFault(file, at.Line, place, message));

    /// <summary>
    /// Returns null both for a missing node, which is no fault, and for one of another kind, which
    /// is reported. The caller chooses the fallback.
    /// </summary>
    public float? ReadNumber(Node? node, string place)
    {
        if (node?.Kind == JsonValueKind.Number)
            return (float)node.Number;
        if (node is not null)
            Report(node, place, $"expected a number, found {node.Text}");
        return null;
    }

    /// <summary>
    /// A missing node gives the fallback silently, an unknown name gives it with a fault.
    /// </summary>
    public Ease ReadWay(Node? node, string place, Ease otherwise)
    {
        if (node is null)
            return otherwise;
        if (Ease.Named(node.Text) is { } way)
            return way;
        Report(node, place, $"unknown way \"{node.Text}\", expected one of {Ease.Names}");
        return otherwise;
    }

    /// <summary>Reads a value for the member. A point or scale may be one number; for an angle one number turns about z.</summary>
    public ClipValue? ReadValue(Node node, AnimatedMember member, string place)
    {
        if (member is ComponentMember { ValueType: var type } && typeof(HostObject).IsAssignableFrom(type))
        {
            // Null needs no report here, since load has made its own.
            if (load(node.Text, node.Line, place) is not { } thing)
                return null;
            if (type.IsInstanceOfType(thing))
                return new ClipValue(default, thing);
            Report(node, place, $"expected a {type.Name}, \"{node.Text}\" is a {thing.GetType().Name}");
            return null;
        }
        // This goes before the test for colours, so that a text that happens to name a colour
        // stays a text.
        if (member is ComponentMember text && text.ValueType == typeof(string))
            return new ClipValue(default, node.Text);
        // A switch is stored as 1 or 0 in X, where a bool member of a component reads it back with
        // a threshold of 0.5.
        if (node.Kind is JsonValueKind.True or JsonValueKind.False)
            return node.Kind == JsonValueKind.True ? 1f : 0f;
        if (node.Kind == JsonValueKind.String && Color.TryParse(node.Text, out var color))
            return new ClipValue(new Vector4(color.R, color.G, color.B, color.A));
        // The number 2 becomes (2, 2, 1) for a scale, (0, 0, 2) for an angle, and just X = 2 for
        // other members.
        if (node.Kind == JsonValueKind.Number)
        {
            float number = (float)node.Number;
            if (member == AnimatedMember.Scale)
                return new Vector3(number, number, 1f);
            return member == AnimatedMember.Angle ? new Vector3(0f, 0f, number) : number;
        }
        // Numbers left out are 1 for a scale and 0 otherwise: [2, 3] is (2, 3, 1, 1) as a scale
        // but (2, 3, 0, 0) as a place.
        if (node.Items is { Count: > 0 and <= 4 } items && items.All(item => item.Kind == JsonValueKind.Number))
        {
            var numbers = member == AnimatedMember.Scale ? Vector4.One : Vector4.Zero;
            for (int i = 0; i < items.Count; i++)
                numbers[i] = (float)items[i].Number;
            return new ClipValue(numbers);
        }
        Report(node, place, "expected a number, a list of up to four numbers, true, false or a colour");
        return null;
    }

    private void AddKeys(string path, string name, Node keys)
    {
        string place = $"{path} {name}";
        if (FindMember(name) is not { } member)
        {
            Report(keys, place, "no such member, expected at, angle, scale, alpha, active or Component.Member");
            return;
        }
        var read = new List<ClipKey>();
        foreach (var key in keys.Items)
        {
            // A faulty key is dropped alone and the others still form the track. An unknown easing
            // doesn't drop its key, which becomes smooth.
            if (key.Items.Count is not (2 or 3))
                Report(key, place, "expected [time, value] or [time, value, way]");
            else if (ReadNumber(key.Items[0], place) is { } time && ReadValue(key.Items[1], member, place) is { } value)
                read.Add(new ClipKey(time, value, ReadWay(key.Items.ElementAtOrDefault(2), place, Ease.Smooth)));
        }
        // A track must have at least one key, because ClipTrack.Sample reads the first without a
        // check.
        if (read.Count == 0)
            return;
        var ordered = read.OrderBy(key => key.Time).ToArray();
        _tracks.Add(new ClipTrack(path, member, ordered));
        _length = MathF.Max(_length, ordered[^1].Time);
    }

    private AnimatedMember? FindMember(string name)
    {
        // The last dot splits the name, so the class part may hold dots itself: "A.B.Size" is the
        // member "Size" of "A.B".
        int dot = name.LastIndexOf('.');
        if (dot > 0)
            return findComponent(name[..dot]) is { } component ? ComponentMember.Of(component, name[(dot + 1)..]) : null;
        return name switch
        {
            "at" => AnimatedMember.At,
            "angle" => AnimatedMember.Angle,
            "scale" => AnimatedMember.Scale,
            "alpha" => AnimatedMember.Alpha,
            "active" => AnimatedMember.Active,
            _ => null,
        };
    }

    private void AddCall(Node call)
    {
        if (call.Items.Count is not (2 or 3) || ReadNumber(call.Items[0], "calls") is not { } time)
        {
            Report(call, "calls", "expected [time, operation] or [time, operation, text]");
            return;
        }
        _calls.Add(new ClipCall(time, call.Items[1].Text, call.Items.ElementAtOrDefault(2)?.Text));
        // A call after the last key lengthens the clip, so that its time still lies within the
        // length.
        _length = MathF.Max(_length, time);
    }
}
