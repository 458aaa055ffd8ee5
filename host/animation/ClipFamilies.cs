/*
 * Turns the steps under a clip's "play" into tracks of keys. ClipReader calls Add for the steps in
 * file order and then takes Tracks and Length; Add calls back into the reader for numbers,
 * easings, values and faults. Steps follow one another through _now, while the words inside one
 * step share its start and duration and so run together. Keys gather by path and word and are
 * sorted only when Tracks is read.
 */
using System.Linq;
using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// Reads the steps of a clip: "pop", "fade", "fly" and so on, one after the other. The same word on the same object continues the
/// same track; different words add up, so something can pop while it flies.
/// </summary>
internal sealed class ClipFamilies(ClipReader reader)
{
    private static readonly string[] _settings = ["for", "when", "on", "ease"];

    private readonly Dictionary<(string Path, string Word), (AnimatedMember Member, List<ClipKey> Keys)> _tracks = [];
    /// <summary>
    /// The end of the step added last, where a step without "when" begins.
    /// </summary>
    private float _now;

    /// <summary>
    /// The sort is stable. Where a step begins at the very time the one before it on the track
    /// ended, its first key stays behind that end key, and ClipTrack.Sample takes the later of the
    /// two.
    /// </summary>
    public IEnumerable<ClipTrack> Tracks =>
        _tracks.Select(track => new ClipTrack(track.Key.Path, track.Value.Member, [.. track.Value.Keys.OrderBy(key => key.Time)]));

    /// <summary>
    /// The latest end of a step; with "when", that needn't be the last step's.
    /// </summary>
    public float Length { get; private set; }

    public void Add(Node step)
    {
        string path = step["on"]?.Text ?? ".";
        float start = reader.ReadNumber(step["when"], path) ?? _now;
        float duration = 0f;
        // Without "for" the step still goes through with 0 seconds, so that its other faults show
        // too.
        if (step["for"] is { } length)
            duration = reader.ReadNumber(length, path) ?? 0f;
        else
            reader.Report(step, path, "a step needs its seconds: \"for\": 0.2");
        // Null leaves the choice to the usual easing of the word.
        var way = step["ease"] is { } ease ? reader.ReadWay(ease, path, Ease.Smooth) : (Ease?)null;

        foreach (var (word, value) in step.Members)
        {
            if (!_settings.Contains(word))
                Add(path, word, value, start, duration, way);
        }
        _now = start + duration;
        Length = MathF.Max(Length, _now);
    }

    private void Add(string path, string word, Node value, float start, float duration, Ease? way)
    {
        string place = $"{path} {word}";
        if (FindMember(word) is not { } member)
        {
            reader.Report(value, place, "unknown word, expected move, turn, scale, fade, pop, pulse, hop, shake, fly, for, when, on or ease");
            return;
        }
        if (!_tracks.TryGetValue((path, word), out var track))
            _tracks[(path, word)] = track = (member, []);

        // Before its first key a step changes nothing, whatever its ease.
        void Key(float share, ClipValue to, Ease usual) =>
            track.Keys.Add(new ClipKey(start + share * duration, to, share == 0f ? Ease.Step : way ?? usual));

        if (word is "move" or "turn" or "scale" or "fade")
        {
            if (value.Items.Count != 2)
                reader.Report(value, place, "expected [from, to]");
            else if (reader.ReadValue(value.Items[0], member, place) is { } from && reader.ReadValue(value.Items[1], member, place) is { } to)
            {
                Key(0f, from, Ease.Step);
                Key(1f, to, Ease.Smooth);
            }
        }
        else if (word == "fly")
        {
            if (reader.ReadValue(value, member, place) is not { } to)
                return;
            // A second fly starts from the key added last on this track: after a fly to (3, 0, 0),
            // one to (3, 2, 0) only rises.
            Key(0f, track.Keys.Count > 0 ? track.Keys[^1].Value : Vector3.Zero, Ease.Step);
            Key(1f, to, Ease.In);
        }
        else if (reader.ReadNumber(value, place) is { } size)
            AddSwing(word, size, Key);
    }

    /// <summary>Adds the keys of a movement that ends where it began.</summary>
    private static void AddSwing(string word, float size, Action<float, ClipValue, Ease> key)
    {
        var grown = new Vector3(size, size, 1f);
        switch (word)
        {
            case "pop":
                key(0f, Vector3.One, Ease.Step);
                key(0.4f, grown, Ease.Out);
                key(1f, Vector3.One, Ease.Smooth);
                break;
            case "pulse":
                key(0f, Vector3.One, Ease.Step);
                key(0.5f, grown, Ease.Smooth);
                key(1f, Vector3.One, Ease.Smooth);
                break;
            // Out gives x * (2 - x) and In gives x * x, so the path is the parabola of a thrown
            // thing, at rest for a moment at the top.
            case "hop":
                key(0f, Vector3.Zero, Ease.Step);
                key(0.5f, new Vector3(0f, size, 0f), Ease.Out);
                key(1f, Vector3.Zero, Ease.In);
                break;
            // With size 8 the stops are 8, -6, 4, -2 and 0.
            case "shake":
                key(0f, Vector3.Zero, Ease.Step);
                key(0.12f, new Vector3(size, 0f, 0f), Ease.Out);
                key(0.36f, new Vector3(-0.75f * size, 0f, 0f), Ease.Smooth);
                key(0.6f, new Vector3(0.5f * size, 0f, 0f), Ease.Smooth);
                key(0.82f, new Vector3(-0.25f * size, 0f, 0f), Ease.Smooth);
                key(1f, Vector3.Zero, Ease.Smooth);
                break;
        }
    }

    private static AnimatedMember? FindMember(string word) => word switch
    {
        "move" or "fly" or "hop" or "shake" => AnimatedMember.At,
        "turn" => AnimatedMember.Angle,
        "scale" or "pop" or "pulse" => AnimatedMember.Scale,
        "fade" => AnimatedMember.Alpha,
        _ => null,
    };
}
