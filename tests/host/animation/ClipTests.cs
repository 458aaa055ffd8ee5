/*
 * Tests what clips write to objects, from their JSON text to the values of transforms and
 * components. Show reads a clip, puts it into a graph and connects that to the Animator of the
 * card. Nothing is written until a test calls Evaluate, which first advances the playable by the
 * given seconds and then applies the clip. Paths in clips start at the card, so \".\" is the card
 * itself and \"./Shine\" its child with the Lamp. Many expected values depend on the rest values,
 * which the objects had before a clip wrote to them.
 */
using System.Numerics;

namespace Zorlane.Host.Tests;

/// <summary>A component with a transparency and other members for clips.</summary>
public sealed class Lamp : Component
{
    public float Glow;
    public float Alpha { get; set; } = 1f;
    public Color Tint { get; set; } = Color.White;
    public List<string> Calls { get; } = [];

    /// <summary>
    /// Clips find this by its name although it is private, so renaming it breaks the clips that
    /// call \"Ring\".
    /// </summary>
    private void Ring(string text) => Calls.Add(text);
}

public sealed class ClipTests : HostTest
{
    private SceneObject _root = null!;
    private SceneObject _shine = null!;

    [SetUp]
    public void MakeCard()
    {
        _root = _test.Host.Scenes.Create("Card");
        _shine = _test.Host.Scenes.Create("Shine", _root.Transform);
        _shine.Add<Lamp>();
        _root.Add<Animator>();
    }

    /// <summary>
    /// Returns the playable so that a test can set its time, speed or state before the first
    /// Evaluate. The graph is never started here; only Evaluate moves it.
    /// </summary>
    private Playable Show(string clip, out PlayableGraph graph)
    {
        graph = new PlayableGraph();
        var playable = graph.Add(Clips.Read(clip));
        graph.AddOutput("Animation", _root.Get<Animator>()!).Source = playable;
        return playable;
    }

    /// <summary>
    /// The arguments are the time and the expected distance from rest. Ease \"in\" has covered a
    /// quarter of the way at half time, 4 * 0.25 = 1, and \"step\" holds the start until the end.
    /// In loops of 2 seconds, time 7 becomes 1 and -0.5 becomes 1.5. Steps follow one another, so
    /// at 1.5 the hop is over and the flight half done. The last case lists its keys out of order
    /// and still gets the middle.
    /// </summary>
    [TestCase("""{ "play": [ { "move": [[0, 2], [4, 2]], "for": 2, "ease": "straight" } ] }""", 0.5, 1, 2)]
    [TestCase("""{ "play": [ { "move": [[0, 2], [4, 2]], "for": 2, "ease": "in" } ] }""", 1, 1, 2)]
    [TestCase("""{ "play": [ { "move": [[0, 2], [4, 2]], "for": 2, "ease": "step" } ] }""", 1.99, 0, 2)]
    [TestCase("""{ "play": [ { "move": [[0, 2], [4, 2]], "for": 2 } ] }""", 99, 4, 2, TestName = "Past the end the last value stays")]
    [TestCase("""{ "play": [ { "move": [[0, 0], [4, 0]], "for": 2, "ease": "straight" } ], "loops": true }""", 7, 2, 0, TestName = "A loop wraps around")]
    [TestCase("""{ "play": [ { "move": [[0, 0], [4, 0]], "for": 2, "ease": "straight" } ], "loops": true }""", -0.5, 3, 0, TestName = "A loop wraps backwards")]
    [TestCase("""{ "play": [ { "hop": 1, "for": 1 }, { "fly": [3, 0], "for": 1, "ease": "straight" } ] }""", 0.5, 0, 1)]
    [TestCase("""{ "play": [ { "hop": 1, "for": 1 }, { "fly": [3, 0], "for": 1, "ease": "straight" } ] }""", 1.5, 1.5, 0)]
    [TestCase("""{ "keys": { ".": { "at": [ [1, [2, 3], "straight"], [0, 0] ] } } }""", 0.5, 1, 1.5)]
    public void PlaceAtATime(string clip, double time, double x, double y)
    {
        // A rest position other than zero shows that a clip's places are added to it and don't
        // replace it.
        _root.Transform.LocalPosition = new Vector3(10f, 20f, 5f);
        Show(clip, out var graph).Time = time;
        // A step of zero applies the clip at the time set above without moving on.
        graph.Evaluate(0f);
        var moved = _root.Transform.LocalPosition - new Vector3(10f, 20f, 5f);
        Assert.That(Vector3.Distance(moved, new Vector3((float)x, (float)y, 0f)), Is.LessThan(1e-4f), $"{moved}");
    }

    [Test]
    public void EveryKindOfMemberIsWritten()
    {
        var lamp = _shine.Get<Lamp>()!;
        // Alpha and scale multiply the rest value, 0.5 * 0.5 = 0.25 and 2 * 3 = 6, whereas Glow
        // and Tint replace it. So the rest values here must differ from 1.
        lamp.Alpha = 0.5f;
        _shine.Transform.LocalScale = new Vector3(2f, 2f, 1f);
        // The path to a missing object must not keep the other values from being written.
        Show("""
            { "keys": { "./Shine": { "Lamp.Glow": [[0, 3]], "Lamp.Tint": [[0, "#00ff0000"]], "alpha": [[0, 0.5]], "scale": [[0, 3]], "angle": [[0, 90]], "active": [[0, false]] },
                        "./Nowhere": { "at": [[0, 1]] } } }
            """, out var graph);
        graph.Evaluate(0f);

        Assert.That(lamp.Glow, Is.EqualTo(3f));
        Assert.That(lamp.Tint.IsNear(new Color(0f, 1f, 0f, 0f)));
        Assert.That(lamp.Alpha, Is.EqualTo(0.25f));
        Assert.That(_shine.Transform.LocalScale, Is.EqualTo(new Vector3(6f, 6f, 1f)));
        Assert.That(_shine.Transform.LocalAngles.Z, Is.EqualTo(90f).Within(1e-3f));
        Assert.That(_shine.Active, Is.False);
    }

    [Test]
    public void ValuesThatOnlyThePreviousClipWroteGoBackToRest()
    {
        Show("""{ "play": [ { "fade": [0.2, 0.2], "for": 1, "on": "./Shine" }, { "pop": 2, "for": 1 } ] }""", out var graph);
        // The pop begins when the fade ends, at 1, and reaches its full size 0.4 seconds later.
        graph.Evaluate(1.4f);
        Assert.That(_root.Transform.LocalScale.X, Is.EqualTo(2f).Within(1e-3f));

        graph.AddOutput("Animation", _root.Get<Animator>()!).Source = graph.Add(Clips.Read("""{ "play": [ { "turn": [5, 5], "for": 1 } ] }"""));
        Assert.That(_root.Transform.LocalScale.X, Is.EqualTo(2f).Within(1e-3f), "exchanging the source writes nothing");
        // The new clip writes neither scale nor alpha, so its first evaluation must bring back
        // both, also on the child.
        graph.Evaluate(0f);
        Assert.That(_root.Transform.LocalScale, Is.EqualTo(Vector3.One));
        Assert.That(_shine.Get<Lamp>()!.Alpha, Is.EqualTo(1f));
    }

    [Test]
    public void ValuesChangedByOtherCodeStay()
    {
        Show("""{ "play": [ { "move": [[0, 0], [2, 0]], "for": 1 }, { "turn": [0, 270], "for": 1 }, { "scale": [1, 2], "for": 1 } ] }""", out var graph);
        graph.Evaluate(3f);
        // The clip left the card at x = 2. A different value found later means that other code has
        // moved it, and it becomes the new rest position for the hop. Angle and scale still hold
        // what the clip wrote, 270 and 2, so they go back to 0 and 1.
        _root.Transform.LocalPosition = new Vector3(5f, 0f, 0f);
        graph.AddOutput("Animation", _root.Get<Animator>()!).Source = graph.Add(Clips.Read("""{ "play": [ { "hop": 1, "for": 1 } ] }"""));
        graph.Evaluate(0.5f);
        Assert.That(_root.Transform.LocalPosition, Is.EqualTo(new Vector3(5f, 1f, 0f)), "it rests where it was put");
        Assert.That((_root.Transform.LocalAngles.Z, _root.Transform.LocalScale.X), Is.EqualTo((0f, 1f)));
    }

    /// <summary>
    /// The arguments are the speed, a factor for the step of 0.25 seconds, the expected time and
    /// the x shown. Time may run below zero or far past the end, where the first or last value is
    /// shown. Infinity times a zero step would be NaN, so such a step has to leave the time at 0.
    /// </summary>
    [TestCase(1.0, 1f, 0.25, 0.5f)]
    [TestCase(-1.0, 1f, -1.25, 0f)]
    [TestCase(0.0, 1f, 0.0, 0f)]
    [TestCase(float.MaxValue, 1f, float.MaxValue * 0.25, 2f)]
    [TestCase(float.MaxValue, 0f, 0.0, 0f)]
    [TestCase(double.PositiveInfinity, 0f, 0.0, 0f)]
    public void TimeRunsAtAnySpeed(double speed, float step, double expected, float shown)
    {
        var playable = Show("""{ "play": [ { "move": [[0, 0], [2, 0]], "for": 1, "ease": "straight" } ] }""", out var graph);
        playable.Speed = speed;
        playable.Time = speed < 0 ? -1.0 : 0.0;
        graph.Evaluate(0.25f * step);
        // The tolerance is relative, because a fixed one would mean nothing for times near a
        // quarter of float.MaxValue.
        Assert.That(playable.Time, Is.EqualTo(expected).Within(1e-6).Percent);
        Assert.That(_root.Transform.LocalPosition.X, Is.EqualTo(shown).Within(1e-5f));
    }

    [Test]
    public void APausedPlayableStandsButIsShown()
    {
        var playable = Show("""{ "play": [ { "move": [[0, 0], [2, 0]], "for": 1, "ease": "straight" } ] }""", out var graph);
        playable.State = PlayState.Paused;
        playable.Time = 0.5;
        // Pausing stops only the advance by 0.3; the time set by hand is still applied, and half
        // of the way is x = 1.
        graph.Evaluate(0.3f);
        Assert.That(playable.Time, Is.EqualTo(0.5));
        Assert.That(_root.Transform.LocalPosition.X, Is.EqualTo(1f));
    }

    [Test]
    public void AnObjectWithANewParentIsLeftAlone()
    {
        Show("""{ "play": [ { "move": [[0, 0], [2, 0]], "for": 1, "ease": "straight", "on": "./Shine" } ] }""", out var graph);
        graph.Evaluate(0.25f);
        // The object is no longer below the card, so the second evaluation must not move it on to
        // x = 1.
        _shine.Transform.SetParent(null);
        graph.Evaluate(0.25f);
        Assert.That(_shine.Transform.LocalPosition.X, Is.EqualTo(0.5f));
    }

    /// <summary>
    /// Calls come in the order of their times, not of the list. A step of 50 passes all three and
    /// still makes each call once. The loop is one second long: its steps reach 0.6 (a b), 1.2 (c
    /// a) and 1.9 (b). Steps that don't go forward call nothing, not even the call at time 0.
    /// </summary>
    [TestCase(false, new[] { 0.4f, 0.4f, 0.4f }, "a b c")]
    [TestCase(false, new[] { 50f, 1f }, "a b c")]
    [TestCase(true, new[] { 0.6f, 0.6f, 0.7f }, "a b c a b")]
    [TestCase(false, new[] { 0f, -1f }, "")]
    public void CallsComeOnceOnTheWay(bool loops, float[] steps, string expected)
    {
        // Calls go to the components of the animated object itself, so the Lamp on the child is
        // not enough.
        var lamp = _root.Add<Lamp>();
        Show($$"""{ "calls": [ [0, "Ring", "a"], [1, "Ring", "c"], [0.5, "Ring", "b"] ], "loops": {{(loops ? "true" : "false")}} }""", out var graph);
        foreach (float step in steps)
            graph.Evaluate(step);
        Assert.That(string.Join(' ', lamp.Calls), Is.EqualTo(expected));
    }

    [TestCase("""{ "play": [ { "wobble": 1, "for": 1 } ] }""", ". wobble", "unknown word, expected move")]
    [TestCase("""{ "play": [ { "pop": 1 } ] }""", ".", "a step needs its seconds")]
    [TestCase("""{ "play": [ { "fade": 1, "for": 1 } ] }""", ". fade", "expected [from, to]")]
    [TestCase("""{ "play": [ { "pop": 1, "for": 1, "ease": "slow" } ] }""", ".", "unknown way \"slow\"")]
    [TestCase("""{ "keys": { "./A": { "Lamp.Glut": [[0, 1]] } } }""", "./A Lamp.Glut", "no such member")]
    public void AFaultSaysWhereAndWhatWouldBeRight(string clip, string place, string message)
    {
        var faults = new List<ContentFault>();
        Clips.Read("// a comment\n" + clip, faults);
        Assert.That(faults, Has.Count.EqualTo(1));
        Assert.That((faults[0].Line, faults[0].Place), Is.EqualTo((2, place)));
        Assert.That(faults[0].Message, Does.StartWith(message));
    }

    [Test]
    public void ManyFramesAllocateNothing()
    {
        Show("""{ "play": [ { "hop": 1, "for": 1 }, { "fade": [1, 0], "for": 1, "on": "./Shine" } ], "loops": true, "keys": { "./Shine": { "Lamp.Glow": [[0, 1], [1, 2]] } } }""", out var graph);
        // The first evaluation may allocate, so it stays outside the measurement. The 100 frames
        // then cover 1.6 seconds and so reach both steps.
        graph.Evaluate(0.1f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            graph.Evaluate(0.016f);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }
}
